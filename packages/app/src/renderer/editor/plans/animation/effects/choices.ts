/** The ready-made motions that authors choose for an object, and those that the object can take. */
import { EFFECT_NAMES } from '@velmora/core/animation/effect-names';
import type { EffectKind } from '@velmora/core/animation/records';
import { motionPiecesPlan, type PieceUnit } from '@velmora/core/animation/text-motion/text-pieces';
import { text } from '@velmora/core/interface/text/current-text';
import { presentationAnimationParameters } from '@velmora/core/objects/catalogue/animation-parameters';
import type { EnterMotion } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { sharedSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { PIECE_EFFECTS } from '../names.ts';

export interface EffectChoice {
  readonly kind: EffectKind;
  /** As steps store it, but for words: these are chosen by what moves, such as `words`. */
  readonly effect: string;
}

/** In the order in which they are offered. */
export const effectsOfKind = (kind: EffectKind): readonly string[] =>
  EFFECT_NAMES[kind].flatMap((effect): readonly string[] =>
    effect === 'pieces' ? Object.values(PIECE_EFFECTS) : [effect],
  );

export function effectLabel({ kind, effect }: EffectChoice): string {
  const labels: Readonly<Record<string, string>> = text.effects[kind];
  return labels[effect]!;
}

/** What moves by itself in an effect on words; nothing for an effect on the whole object. */
export function pieceUnitOf(effect: string): PieceUnit | undefined {
  return PIECE_UNITS.find((unit) => PIECE_EFFECTS[unit] === effect);
}

const PIECE_UNITS = ['paragraph', 'word', 'character'] as const satisfies readonly PieceUnit[];

/** Whatever steps can show and hide. */
export function takesEffects(object: SlideObject): boolean {
  return presentationAnimationParameters(object).includes('visible');
}

/** One piece alone moves like the whole object. Paragraphs that are called one by one take no turns. */
export function movesInPieces(object: SlideObject, unit: PieceUnit): boolean {
  if ((object.type !== 'text' && object.type !== 'shape') || !object.text) return false;
  const { enter } = object as { readonly enter?: EnterMotion };
  return !enter?.delivery && motionPiecesPlan(sharedSemanticTree(object.text), { basedOn: unit }).total > 1;
}
