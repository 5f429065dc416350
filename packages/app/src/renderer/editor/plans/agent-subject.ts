/** What a request to the agent is about: the slide, what is selected there, and the playhead, each as long as its chip stands. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { AgentContext, AgentContextLabels, AgentPlayhead } from '../../../shared/contracts/agent-chat.ts';

/**
 * The type below is derived from this list, so a new chip is added here and then needs its case in
 * `withoutChips`.
 */
export const SUBJECT_CHIPS = ['slide', 'selection', 'playhead'] as const;
export type SubjectChip = (typeof SUBJECT_CHIPS)[number];

export interface AgentSubject extends AgentContext {
  readonly labels: AgentContextLabels;
}

/**
 * It has no `at` key at all, rather than an undefined one, as for a slide at rest.
 */
export const NO_SUBJECT: AgentSubject = {
  slideId: null,
  objectIds: [],
  labels: { slide: null, selection: null, selectionNamed: false, playhead: null },
};

/** @param at absent while the slide is shown at rest */
export function subjectOn(
  slide: ResolvedSlide,
  number: number,
  objectIds: readonly string[],
  at: AgentPlayhead | undefined,
): AgentSubject {
  const { chips } = text.agent.view;
  // Only objects found on the slide count for the label, while `objectIds` is passed on as given.
  const [only, ...others] = slide.objects.filter(({ id }) => objectIds.includes(id));
  // One object is called by its name. With three, `others` holds two and the label counts 2 + 1 =
  // 3. With none it is null.
  const selection = !only ? null : others.length > 0 ? chips.objects(others.length + 1) : objectDisplayName(only);
  return {
    slideId: slide.id,
    objectIds,
    ...(at && { at }),
    labels: {
      slide: text.canvas.slide.label(number),
      selection,
      selectionNamed: only !== undefined && others.length === 0,
      playhead: at ? playheadLabel(slide, at) : null,
    },
  };
}

function playheadLabel({ steps }: ResolvedSlide, { stepId, time }: AgentPlayhead): string {
  const { chips } = text.agent.view;
  // A null `stepId` is the state before the first step, whatever the time.
  if (stepId === null) return chips.start;
  // Steps are counted from 1 for the author: the one at index 2 is step 3.
  const step = chips.step(steps.findIndex(({ id }) => id === stepId) + 1);
  // Rounded to tenths: 1.26 becomes 12.6, then 13, then 1.3. At time 0 the step is named alone.
  return time > 0 ? chips.playheadAt(step, Math.round(time * 10) / 10) : step;
}

/** Without its slide, nothing on it is meant either. */
export function withoutChips(subject: AgentSubject, removed: ReadonlySet<SubjectChip>): AgentSubject {
  if (removed.has('slide')) return NO_SUBJECT;
  const { slideId, objectIds, at, labels } = subject;
  const hasSelection = !removed.has('selection');
  // Governs both `at` and its label, so that what the chips say and what is sent stay in
  // agreement.
  const hasPlayhead = !removed.has('playhead');
  return {
    slideId,
    objectIds: hasSelection ? objectIds : [],
    ...(at && hasPlayhead && { at }),
    labels: {
      slide: labels.slide,
      selection: hasSelection ? labels.selection : null,
      selectionNamed: hasSelection && labels.selectionNamed,
      playhead: hasPlayhead ? labels.playhead : null,
    },
  };
}
