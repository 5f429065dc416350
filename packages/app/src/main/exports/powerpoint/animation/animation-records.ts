/** What PowerPoint plays for each build: one effect for each shape, and for each paragraph of words that come one by one. */
import type { EffectKind } from '@velmora/core/animation/records';
import { paragraphTurns, textPieceTurn } from '@velmora/core/animation/text-motion/delivery-order';
import { headingScale, paragraphLettersEm } from '@velmora/core/animation/text-motion/text-pieces';
import { derivedSegments } from '@velmora/core/objects/derived-ids';
import { TEXT_MOTION_DEFAULTS } from '@velmora/core/objects/motion-defaults';
import type { EnterMotion, ExitMotion } from '@velmora/core/objects/records/property-values';
import type { SceneNode } from '@velmora/core/scene/node-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { motionTextParagraphs, type NumberedParagraph } from '@velmora/core/words/rich-text/numbered-paragraphs';
import { everyElement, type XmlElement } from '../package/elements.ts';
import type { ParagraphIndent } from '../slide-records.ts';
import {
  type AnimationForm,
  type Ease,
  type EasedForm,
  effectForm,
  EVEN,
  nearestEase,
  pieceForm,
} from './animation-forms.ts';
import { pieceMotion } from './build-checks.ts';
import type { BuildRecord } from './build-record.ts';

/**
 * Turns one build into the effects that play for its shapes. For each shape it first settles which
 * parts play for themselves: the whole shape, some paragraphs, or words and letters that
 * PowerPoint cuts itself. Each part then gets a form and an ease, and its own timing replaces that
 * of the build. The group numbers are counted in an object that the caller passes in, so the
 * builds of one slide have to share it.
 */
export interface AnimationRecord {
  readonly shape: symbol;
  readonly kind: EffectKind;
  /** In seconds from the click. */
  readonly delay: number;
  readonly duration: number;
  /** Effects of one shape that belong together, such as those of its paragraphs. */
  readonly group: number;
  readonly form: AnimationForm;
  readonly ease: Ease;
  /** The place of the one paragraph that it plays for. */
  readonly paragraph?: number;
  /**
   * The interval is the time from the start of one piece to the start of the next, while the
   * record's duration is that of a single piece.
   */
  readonly pieces?: { readonly by: 'wd' | 'lt'; readonly interval: number; readonly backwards: boolean };
}

/** A shape that the build's object became. */
export interface AnimatedShape {
  readonly shape: symbol;
  /** Absent for a group. */
  readonly element?: XmlElement;
  readonly node?: SceneNode;
  readonly paragraphs: readonly ParagraphIndent[];
}

/** Counts the groups of effects of each shape on one slide. */
export class BuildGroups {
  readonly #next = new Map<symbol, number>();
  readonly #paragraphs = new Map<symbol, number>();

  /** All paragraphs that come at their cues share a group. */
  of(shape: symbol, isParagraph: boolean): number {
    // If a shape plays as a whole, then by paragraph twice, then as a whole again, it gets the
    // groups 0, 1, 1 and 2.
    const shared = isParagraph ? this.#paragraphs.get(shape) : undefined;
    if (shared !== undefined) return shared;
    const group = this.#next.get(shape) ?? 0;
    this.#next.set(shape, group + 1);
    if (isParagraph) this.#paragraphs.set(shape, group);
    return group;
  }
}

export function animationRecords(
  build: BuildRecord,
  object: SlideObject,
  shapes: readonly AnimatedShape[],
  slide: SlideSize,
  groups: BuildGroups,
): readonly AnimationRecord[] {
  const { kind, time: delay, duration, effect, brings } = build;
  const isGrowingChart = effect === 'grow' && object.type === 'chart';
  // Only the parts that show values grow. A shape without a node can't be told apart and is left
  // out too.
  const animated = isGrowingChart ? shapes.filter(({ node }) => node && growsWithChart(node.id)) : shapes;
  return animated.flatMap((target) => {
    const { shape, node } = target;
    // The group is taken once for each shape and build, so all parts made from it below share one
    // number.
    const base = { shape, kind, delay, duration, group: groups.of(shape, brings !== undefined) };
    return playedParts(build, object, target).map(({ words, ...part }) => {
      const { form, easing } = playedForm(build, object, node, slide, words);
      // These two have no course between start and end that could speed up or slow down.
      const ease = form.name === 'appear' || form.name === 'blink' ? EVEN : nearestEase(easing);
      // The part comes last so that its delay and duration win over those of the base. Its words
      // were taken out above, as they only help to find the form.
      return { ...base, form, ease, ...part };
    });
  });
}

function playedForm(
  build: BuildRecord,
  object: SlideObject,
  node: SceneNode | undefined,
  slide: SlideSize,
  words: NumberedParagraph | undefined,
): EasedForm {
  const motion = pieceMotion(build, object);
  if (!motion) return effectForm(build, object, node, slide);
  const style = node?.type === 'text' ? node.style : node?.type === 'shape' ? node.text?.style : undefined;
  // Headings and paragraphs with letters of another size move by their own size: a font size of 40
  // and a factor of 1.5 make offsets count in 60. Without a text style the size is 0, and so is
  // any offset.
  const em = words ? headingScale(words.node) * paragraphLettersEm(words.node) : 1;
  const rotation = node && 'rotation' in node ? node.rotation : 0;
  return pieceForm(motion, object, (style?.fontSize ?? 0) * em, rotation, slide);
}

/** What plays for itself of a shape, and how that differs from the shape as a whole. */
interface PlayedPart extends Partial<Pick<AnimationRecord, 'delay' | 'duration' | 'paragraph' | 'pieces'>> {
  readonly words?: NumberedParagraph | undefined;
}

/**
 * One empty part means that the shape plays once with the build's own values. An empty list would
 * mean no effect at all.
 */
const WHOLE: readonly PlayedPart[] = [{}];

function playedParts(build: BuildRecord, object: SlideObject, target: AnimatedShape): readonly PlayedPart[] {
  const { brings, duration } = build;
  const { element, paragraphs } = target;
  if (brings) {
    const numbered = motionTextParagraphs(object.text ?? '');
    // Two counts meet here: the number of a paragraph in the object's text, and its place in the
    // shape, counted from 0. If the places 0, 1 and 2 hold the numbers 1, 2 and 3 and the build
    // brings 3, the record names place 2.
    return paragraphs.flatMap(({ paragraph: number }, paragraph) => {
      const words = numbered.find(({ index }) => index === number);
      return words && brings.includes(words.index) ? [{ paragraph, words }] : [];
    });
  }
  const motion = pieceMotion(build, object);
  // Only a p:sp element with paragraphs can play its text in pieces; the rest plays whole.
  if (!motion || element?.name !== 'p:sp' || paragraphs.length === 0) return WHOLE;
  return motion.basedOn === 'paragraph'
    ? paragraphsInTurn(motion, build, object, paragraphs)
    : [lettersInTurn(motion, duration, element)];
}

function paragraphsInTurn(
  motion: EnterMotion | ExitMotion,
  { time, duration }: BuildRecord,
  object: SlideObject,
  paragraphs: readonly ParagraphIndent[],
): readonly PlayedPart[] {
  const leading = motionTextParagraphs(object.text ?? '').filter(({ depth }) => depth === 0);
  const blocks = paragraphBlocks(paragraphs);
  // Blocks and leading paragraphs are matched by place alone, so with unequal counts the words
  // could belong to the wrong block. The shape then plays as one.
  if (blocks.length !== leading.length) return WHOLE;
  const { order, seed = TEXT_MOTION_DEFAULTS.seed, spread } = motion;
  // The seed goes in with the order, so that a shuffled order can be that of the slide.
  const turns = paragraphTurns(order, seed, blocks.length);
  return blocks.flatMap((block, place) => {
    // With time 3, duration 2, rank 1, nothing held, 4 intervals and a spread of 1, the block
    // starts at 3 + 2 / 4 = 3.5 and takes 0.5.
    const { rank, held, intervals } = textPieceTurn(motion, place, blocks.length, turns);
    const turn = {
      delay: time + (duration * (rank + held)) / intervals,
      duration: (duration * spread) / intervals,
      words: leading[place],
    };
    // Each paragraph of a block needs its own record; equal timing makes them come together.
    return block.map((paragraph) => ({ ...turn, paragraph }));
  });
}

/** The parts that show numbers. Names, keys and labels are there before them. */
function growsWithChart(nodeId: string): boolean {
  return /^(?:bar|slice|series)-/.test(derivedSegments(nodeId).at(-1)!);
}

/** The paragraphs that come together: an item of a list with all that it holds. What comes with nothing isn't there. */
function paragraphBlocks(paragraphs: readonly ParagraphIndent[]): readonly (readonly number[])[] {
  const blocks: number[][] = [];
  for (const [index, { level, continues, still, paragraph }] of paragraphs.entries()) {
    // The levels 1, 2, 2, 1 give the blocks [0, 1, 2] and [3]. A paragraph that would join but has
    // none before it opens a block itself.
    const joins = level > 1 || continues === true;
    if (joins && blocks.length > 0) blocks.at(-1)!.push(index);
    else if (joins || (!still && paragraph !== undefined)) blocks.push([index]);
  }
  return blocks;
}

/** PowerPoint itself cuts the text into words or letters. */
function lettersInTurn(motion: EnterMotion | ExitMotion, duration: number, shape: XmlElement): PlayedPart {
  const words = wordsOf(shape);
  const isByWord = motion.basedOn === 'word';
  // Letters are counted by code point without blanks, so a character outside the basic plane
  // counts once.
  const count = isByWord ? words.split(/\s+/).filter(Boolean).length : Array.from(words.replace(/\s/g, '')).length;
  const turns = { ranks: [], before: [], count: 0 };
  // A text without any pieces must not lead to a division by zero below.
  const intervals = Math.max(1, textPieceTurn(motion, 0, count, turns).intervals);
  // With a duration of 2, 4 intervals and a spread of 2, each piece takes 1 and the next starts
  // after 0.5.
  return {
    duration: (duration * motion.spread) / intervals,
    pieces: { by: isByWord ? 'wd' : 'lt', interval: duration / intervals, backwards: motion.order === 'backward' },
  };
}

function wordsOf(shape: XmlElement): string {
  let words = '';
  for (const { name, children } of everyElement(shape)) {
    // The blank keeps the last word of one line apart from the first of the next. Runs within a
    // line are joined without one, so a word in two styles still counts once.
    if (name === 'a:p' || name === 'a:br') words += ' ';
    if (name === 'a:t') words += children.join('');
  }
  return words;
}
