/** Copies of an object, each moved, turned and scaled further than the one before. */
import { text } from '@velmora/core/interface/text/current-text';
import { repeaterProblem } from '@velmora/core/objects/geometry/repeaters';
import type { Repeater } from '@velmora/core/objects/records/property-values';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import { InspectorSection, InspectorTitle } from '../../../kit/controls/section.tsx';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { useInspector } from '../frame/context.ts';
import { ownValue } from '../../plans/object-values.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useProperty, useRowEdits } from './row-edits.ts';
import { SelectionNumberRow } from './selection-rows.tsx';

/** Five in a row, so that one sees at once what a repeater does. */
const FRESH = {
  copies: 5,
  position: { x: 120, y: 0 },
  rotation: 0,
  scale: 1,
  anchorPoint: { x: 0.5, y: 0.5 },
  stagger: 0,
  staggerRandomness: 0,
  endOpacity: 1,
  positionRandomness: 0,
  rotationRandomness: 0,
  scaleRandomness: 0,
  seed: 0,
} as const satisfies Repeater;

/**
 * Derived from the text object itself, so a table entry that names words missing there fails the
 * type check.
 */
type Words = (typeof text)['inspector']['repeater'];
interface Part {
  /**
   * A path into the repeater value, with a dot for nested fields: 'position.x' stands for x within
   * position. It is also the React key, so it has to be unique within its table.
   */
  readonly part: string;
  /**
   * A function instead of finished words, so that the tables below, built once when the module
   * loads, hold no text; each render passes in the current words.
   */
  readonly words: (repeater: Words) => { readonly label: string; readonly name?: string; readonly info: string };
  /** What its slider or dragged name covers. */
  readonly span?: { readonly min: number; readonly max: number };
}

/**
 * The order here is the order of the rows. A part without a span passes none on to its row.
 */
const PARTS: readonly Part[] = [
  { part: 'copies', words: ({ copies }) => copies, span: { min: 1, max: 50 } },
  { part: 'position.x', words: ({ positionX }) => positionX },
  { part: 'position.y', words: ({ positionY }) => positionY },
  { part: 'rotation', words: ({ rotation }) => rotation },
  { part: 'scale', words: ({ scale }) => scale, span: { min: 0, max: 200 } },
  { part: 'anchorPoint.x', words: ({ anchorPointX }) => anchorPointX },
  { part: 'anchorPoint.y', words: ({ anchorPointY }) => anchorPointY },
  { part: 'stagger', words: ({ stagger }) => stagger, span: { min: 0, max: 2 } },
  { part: 'endOpacity', words: ({ endOpacity }) => endOpacity },
];

/**
 * Kept as a table of its own because these rows follow a subtitle.
 */
const RANDOM_PARTS: readonly Part[] = [
  { part: 'positionRandomness', words: ({ positionRandomness }) => positionRandomness, span: { min: 0, max: 500 } },
  { part: 'rotationRandomness', words: ({ rotationRandomness }) => rotationRandomness, span: { min: 0, max: 360 } },
  { part: 'scaleRandomness', words: ({ scaleRandomness }) => scaleRandomness, span: { min: 0, max: 100 } },
  { part: 'staggerRandomness', words: ({ staggerRandomness }) => staggerRandomness, span: { min: 0, max: 2 } },
  { part: 'seed', words: ({ seed }) => seed, span: { min: 0, max: 100 } },
];

/**
 * Sums up the selection for one switch and, once something repeats, lists the rows for its parts.
 * The part rows edit the same 'repeater' property that the switch sets and clears, and they take
 * FRESH as their fresh value, just as the switch does.
 */
export function RepeaterSection() {
  const inspector = useInspector();
  const words = text.inspector.repeater;
  const { ids } = useProperty('repeater');
  // Counts among the objects whose type can have a repeater, and leaves the others out. With three
  // such objects and one repeating, repeats is true and all is false, which makes the switch
  // mixed. With none, all is true because 0 equals 0, but repeats is false and keeps the switch
  // off.
  const { repeats, all, problem, slideId } = useRowFact(({ objects, slide }) => {
    const takers = objects.filter(({ type }) => draws(type, 'repeater'));
    const hierarchy = slide && slideHierarchy(slide);
    // An object without a problem adds an empty list and so vanishes from the result; without a
    // slide there are no problems at all. The first problem found is the one that gets reported.
    const problems = takers.flatMap(({ id }) => (hierarchy && repeaterProblem(hierarchy, id)) ?? []);
    const repeating = takers.filter((object) => ownValue(object, 'repeater') !== undefined).length;
    return {
      repeats: repeating > 0,
      all: repeating === takers.length,
      problem: problems[0],
      slideId: slide?.id,
    };
  });
  const edits = useRowEdits('repeater', ids);
  const row = ({ part, words: wordsOf, span }: Part) => {
    // The optional name becomes the accessible label, and the key is left out entirely when there
    // is none.
    const { label, name, info } = wordsOf(words);
    return (
      <SelectionNumberRow
        key={part}
        property="repeater"
        part={part}
        words={{ label, info, ...(name !== undefined && { ariaLabel: name }) }}
        fresh={FRESH}
        {...(span && { span })}
      />
    );
  };
  // Take two objects of which one repeats. Without a problem the switch is mixed and unchecked, so
  // that pressing it can bring in the other. With a problem it counts as checked, so that pressing
  // it stops the one that repeats. The reason is given just when nothing repeats yet, because
  // otherwise the switch still has something to turn off.
  return (
    <InspectorSection
      title={words.title}
      onPrepare={inspector.onPreparePanelChange}
      toggle={{
        info: words.info,
        // What repeats already can always be stopped, and only that where others can't repeat.
        checked: repeats && (all || problem !== undefined),
        mixed: repeats && !all,
        ...(problem && !repeats && { reason: messageSentence(problem, runtimeNow().snapshot, slideId) }),
        // Turning on keeps a repeater that an object already has and gives FRESH to those without
        // one, so a mixed selection doesn't lose its settings.
        onChange: (isOn) => void (isOn ? edits.update((repeater) => repeater ?? FRESH) : edits.clear()),
      }}
    >
      {repeats && (
        <>
          {PARTS.map(row)}
          <InspectorTitle sub>{words.randomness}</InspectorTitle>
          {RANDOM_PARTS.map(row)}
        </>
      )}
    </InspectorSection>
  );
}
