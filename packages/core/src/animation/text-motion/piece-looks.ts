/**
 * How one piece of a text looks while it comes in or goes out. A piece that stands in place has no look at all, so that
 * nothing is drawn apart for it.
 */
import { clamp, lerp } from '../../base/numbers/rounding.ts';
import {
  type Easing,
  TEXT_MOTION_DEFAULTS,
  TEXT_MOTION_LOOK_RANGES,
  type TextMotionLook,
} from '../../objects/motion-defaults.ts';
import type { EnterMotion, ExitMotion } from '../../objects/records/property-values.ts';
import type { ParagraphTravel } from '../../scene/node-types.ts';
import type { NumberDomain } from '../../values/formats.ts';
import { presentationAnimationInterpolated } from '../easing.ts';
import { type PieceTurns, textPieceProgress } from './delivery-order.ts';

export interface Look {
  readonly opacity: number;
  /** In font sizes, like the blur. */
  readonly x: number;
  readonly y: number;
  readonly scale: number;
  readonly rotation: number;
  readonly blur: number;
  /** How much of the piece shows. */
  readonly wipe: number;
}

export type PieceMotion =
  | { readonly kind: 'enter'; readonly setting: EnterMotion }
  | { readonly kind: 'exit'; readonly setting: ExitMotion };

const IN_PLACE: Look = { opacity: 1, x: 0, y: 0, scale: 1, rotation: 0, blur: 0, wipe: 1 };

export function textPieceMotionLook(
  { kind, setting }: PieceMotion,
  piece: number,
  total: number,
  turns: PieceTurns,
): Look | undefined {
  const progress = textPieceProgress(setting, piece, total, turns);
  return kind === 'enter' ? enterLook(setting, progress) : exitLook(setting, progress);
}

interface Timing {
  readonly interpolation?: Easing | undefined;
  readonly fade?: number | undefined;
}

/** The fade takes the first part of the way. */
function enterLook(
  { from, interpolation = TEXT_MOTION_DEFAULTS.interpolation, fade }: Timing & Pick<EnterMotion, 'from'>,
  progress: number,
): Look | undefined {
  if (progress >= 1 || (progress > 0 && interpolation === 'hold')) return undefined;
  const moved = eased(progress, interpolation);
  const faded = fade === undefined ? moved : eased(fadeProgress(progress, fade), interpolation);
  return between(lookOf(from), IN_PLACE, moved, faded);
}

/** The fade takes the last part of the way. A piece that has left keeps the look with which it went. */
function exitLook(
  { to, interpolation = TEXT_MOTION_DEFAULTS.interpolation, fade }: Timing & Pick<ExitMotion, 'to'>,
  progress: number,
): Look | undefined {
  if (progress <= 0) return undefined;
  const isOver = progress >= 1 || interpolation === 'hold';
  const moved = isOver ? 1 : eased(progress, interpolation);
  const faded = isOver || fade === undefined ? moved : eased(1 - fadeProgress(1 - progress, fade), interpolation);
  return between(IN_PLACE, lookOf(to), moved, faded);
}

/** A fade that takes no time is over at once. */
function fadeProgress(progress: number, fade: number): number {
  if (fade <= 0) return progress > 0 ? 1 : 0;
  return Math.min(1, progress / fade);
}

function eased(progress: number, interpolation: Easing): number {
  return presentationAnimationInterpolated(progress, interpolation);
}

function lookOf({ offset, ...look }: Partial<TextMotionLook> = {}): Look {
  return { ...IN_PLACE, ...look, x: offset?.x ?? 0, y: offset?.y ?? 0 };
}

function between(from: Look, to: Look, moved: number, faded: number): Look {
  const mixed = (name: keyof Look) => lerp(from[name], to[name], moved);
  return {
    opacity: clamp(lerp(from.opacity, to.opacity, faded), 0, 1),
    x: mixed('x'),
    y: mixed('y'),
    scale: Math.max(0, mixed('scale')),
    rotation: mixed('rotation'),
    blur: Math.max(0, mixed('blur')),
    wipe: clamp(mixed('wipe'), 0, 1),
  };
}

/** A paragraph that comes in by itself, at its cue. */
export function paragraphTravelLook(travel: ParagraphTravel): Look | undefined {
  return enterLook(travel, travel.progress);
}

/** All that acts on one piece at once. */
export function combineEffectLooks(looks: readonly (Look | undefined)[]): Look | undefined {
  const acting = looks.filter((look) => look !== undefined);
  if (acting.length === 0) return undefined;
  const { opacity, x, y, scale, rotation, blur, wipe } = acting.reduce((a, b) => ({
    opacity: a.opacity * b.opacity,
    x: a.x + b.x,
    y: a.y + b.y,
    scale: a.scale * b.scale,
    rotation: a.rotation + b.rotation,
    blur: a.blur + b.blur,
    wipe: Math.min(a.wipe, b.wipe),
  }));
  const ranges = TEXT_MOTION_LOOK_RANGES;
  return {
    opacity,
    x: within(ranges['offset.x'], x),
    y: within(ranges['offset.y'], y),
    scale: within(ranges.scale, scale),
    rotation: within(ranges.rotation, rotation),
    blur: within(ranges.blur, blur),
    wipe,
  };
}

function within({ minimum = -Infinity, maximum = Infinity }: NumberDomain, value: number): number {
  return clamp(value, minimum, maximum);
}

// What a motion does to pieces

/** Whether nothing shows of a piece that looks so. */
export function hidesPiece({ opacity = 1, scale = 1, wipe = 1 }: Partial<TextMotionLook>): boolean {
  return opacity === 0 || scale === 0 || wipe === 0;
}

export interface TextMotionSettings {
  readonly enter?: EnterMotion | undefined;
  readonly exit?: ExitMotion | undefined;
}

/** Whether pieces of the words are on their way: neither all in place nor all gone. */
export function textPiecesInFlight({ enter, exit }: TextMotionSettings): boolean {
  return [enter, exit].some((setting) => setting !== undefined && setting.progress > 0 && setting.progress < 1);
}

/** Whether none of the pieces has come yet, or all have left. */
export function textPiecesGone({ enter, exit }: TextMotionSettings): boolean {
  return (enter !== undefined && enter.progress <= 0) || (exit !== undefined && exit.progress >= 1);
}

export function textPiecesWipe({ enter, exit }: TextMotionSettings): boolean {
  return (enter !== undefined && enter.from.wipe < 1) || (exit !== undefined && exit.to.wipe < 1);
}
