/**
 * Cues that went with their paragraphs. Cut here and pasted there, a paragraph is still the same one to its author and
 * comes in as before, so its cue is remembered for as long as the presentation is open.
 */
import type { PresentationStep, StepCue } from '@velmora/core/animation/records';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';

export interface LostCue {
  readonly cue: StepCue;
  /** The step as it was. It may have gone, too, when nothing else was in it. */
  readonly step: PresentationStep;
  /** The step before that one; null for the first. */
  readonly after: string | null;
}

/** Of one text. */
const MOST_PARAGRAPHS = 200;

const lost = new WeakMap<SharedDocumentHandles['doc'], Map<string, Map<string, LostCue>>>();

/** By paragraph, those that went last at the end. */
export function lostCues({ doc }: SharedDocumentHandles, slideId: string, objectId: string): Map<string, LostCue> {
  const texts = lost.get(doc) ?? new Map<string, Map<string, LostCue>>();
  lost.set(doc, texts);
  const key = JSON.stringify([slideId, objectId]);
  const cues = texts.get(key) ?? new Map<string, LostCue>();
  texts.set(key, cues);
  return cues;
}

export function rememberCues(
  cues: Map<string, LostCue>,
  steps: readonly PresentationStep[],
  gone: ReadonlyMap<string, readonly string[]>,
): void {
  for (const [index, step] of steps.entries()) {
    for (const cue of step.cues ?? []) {
      if (!gone.get(step.id)?.includes(cue.id) || cue.cue.type !== 'paragraph') continue;
      cues.set(cue.cue.paragraph, { cue, step, after: steps[index - 1]?.id ?? null });
    }
  }
  for (const paragraph of cues.keys()) {
    if (cues.size <= MOST_PARAGRAPHS) break;
    cues.delete(paragraph);
  }
}
