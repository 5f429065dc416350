/** What sentences about animation call steps and effects. */
import { textPieceUnit } from '@velmora/core/animation/text-motion/text-pieces';
import type { PresentationStep, StepEffect } from '@velmora/core/animation/records';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';

/** By its own name, else by its number. */
export function stepName(steps: readonly PresentationStep[], stepId: string): string {
  const place = steps.findIndex(({ id }) => id === stepId);
  return steps[place]?.name ?? text.steps.list.step.title(place + 1);
}

/** The effect that brings words in or takes them out, as it is called by what moves. */
export const PIECE_EFFECTS = { paragraph: 'paragraphs', word: 'words', character: 'typewriter' } as const;

export function effectName(
  { kind, effect }: Pick<StepEffect, 'kind' | 'effect'>,
  object: SlideObject | undefined,
): string {
  const names: Readonly<Record<string, string>> = text.effects[kind];
  const motion =
    kind !== 'emphasis' && object && kind in object ? (object as { enter?: never })[kind as 'enter'] : undefined;
  const name = effect === 'pieces' ? PIECE_EFFECTS[motion ? textPieceUnit(motion) : 'paragraph'] : effect;
  return ownEntry(names, name) ?? name;
}
