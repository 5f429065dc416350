/** The ready-made motions of whole objects, by what they do to the object, in the order in which they are offered. */
import type { EffectKind } from './records.ts';

export const EFFECT_NAMES = {
  enter: ['appear', 'fade', 'rise', 'scale', 'blur', 'draw', 'wipe', 'grow', 'pieces'],
  exit: ['disappear', 'fade', 'sink', 'scale', 'blur', 'pieces'],
  emphasis: ['pulse', 'bounce', 'blink', 'spin'],
} as const satisfies Record<EffectKind, readonly string[]>;
