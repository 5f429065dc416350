/** The transition between slides that have none of their own. */
import { text } from '@velmora/core/interface/text/current-text';
import { defaultTransition, standardAnimationDuration } from '@velmora/core/objects/motion-defaults';
import type { Transition } from '@velmora/core/presentation/file/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import {
  type TransitionOptions,
  transitionOfType,
  transitionWithOptions,
  transitionWithStart,
} from '../../plans/animation/transitions.ts';
import {
  shownTransition,
  transitionChoices,
  TransitionDurationRow,
  TransitionOptionRows,
  TransitionStartRows,
} from '../animate-tab/transition-rows.tsx';
import { VideosNote } from '../animate-tab/videos-note.tsx';
import { useInspector } from '../frame/context.ts';
import { useColors } from '../rows/paint.tsx';
import { changeSetting, useSetting } from './setting-edits.ts';

/**
 * Two ways lead to the stored setting. The effect row calls changeSetting directly, since picking
 * a type is meant to replace whichever type is there. Duration, options and start go through
 * change, which gives up when the stored type is no longer the rendered one. Suppose the panel
 * shows type A and the setting became B in the meantime: an edited duration of A then yields
 * undefined instead of landing on B.
 */
export function TransitionsSection() {
  const { onPreparePanelChange } = useInspector();
  const colors = useColors();
  const { title, effect, duration } = text.presentationSettings.transitions;
  const transition: Transition = useSetting('transition') ?? defaultTransition;
  // The rows borrowed from the animate tab take a list of transitions, so the single setting is
  // wrapped in a list of one.
  const transitions = [shownTransition(transition)];

  /** Its options are those of the type that was shown: when somebody chose another meanwhile, nothing changes. */
  const change = (update: (current: Transition) => Transition | undefined) =>
    changeSetting('transition', (current = defaultTransition) =>
      current.type === transition.type ? update(current) : undefined,
    );
  // Hands transitionWithOptions the value that is current when the edit is applied, not the one
  // from the render, so the new options aren't put on top of a stale copy.
  const changeOptions = (options: TransitionOptions) => change((current) => transitionWithOptions(current, options));
  // With type 'none' the duration and option rows are left out, while the start rows and the note
  // about videos remain.
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      <SelectRow
        label={effect.label}
        info={effect.info}
        infoKeys={text.inspector.animate.effect.rows}
        value={transition.type}
        options={transitionChoices()}
        onChange={(type) => void changeSetting('transition', (current) => transitionOfType(current, type))}
      />
      {transition.type !== 'none' && (
        <>
          <TransitionDurationRow
            words={duration}
            transitions={transitions}
            defaultValue={standardAnimationDuration}
            onChange={changeOptions}
          />
          <TransitionOptionRows {...colors} transitions={transitions} onChange={changeOptions} />
        </>
      )}
      <TransitionStartRows
        transitions={transitions}
        onChange={(start, delay) => change((current) => transitionWithStart(current, start, delay))}
      />
      <VideosNote of={slidesWithoutOwn} />
    </InspectorSection>
  );
}

/**
 * Picks the slides this setting reaches: those whose provenance doesn't mark the transition as
 * overridden. Without a snapshot the list is empty. It stands at module level so that VideosNote
 * gets the same function on each render.
 */
const slidesWithoutOwn = ({ snapshot }: RuntimeState): readonly ResolvedSlide[] =>
  snapshot?.document.presentation.slides.filter(({ provenance }) => !provenance.transitionOverridden) ?? [];
