/**
 * The keys of slides and steps that name something: an object, what animates it, a keyframe. Each begins with what it
 * is, so that a key tells by itself what it means.
 */
import { EVENT, OVERRIDE } from './key-kinds.ts';

const REMOVAL = 'removed:';
const PLACEMENT = 'placed:';
const INITIAL = 'initial:';
const LOOP = 'loop:';
const EFFECT = 'effect:';

/** A change to a property of an inherited object, by its file key. */
export function overrideKey(objectId: string, property: string): string {
  return `${OVERRIDE}${objectId}.${property}`;
}

/** That an inherited object is taken off the slide: true, or which words went with it. */
export function removalKey(objectId: string): string {
  return REMOVAL + objectId;
}

/** The order key of an inherited object that has a place among the slide's own. */
export function placementKey(objectId: string): string {
  return PLACEMENT + objectId;
}

/** What a target holds before the first step. The target is spelled as in files: `card.opacity`. */
export function initialValueKey(target: string): string {
  return INITIAL + target;
}

/** A keyframe or cue of a step. */
export function eventKey(id: string): string {
  return EVENT + id;
}

export function curveLoopKey(target: string): string {
  return LOOP + target;
}

export function effectKey(objectId: string): string {
  return EFFECT + objectId;
}

export type SlideKey =
  | { readonly kind: 'override'; readonly objectId: string; readonly property: string }
  | { readonly kind: 'removal' | 'placement' | 'effect'; readonly objectId: string }
  | { readonly kind: 'initial' | 'loop'; readonly objectId: string; readonly target: string }
  | { readonly kind: 'event'; readonly id: string };

const KINDS = { [REMOVAL]: 'removal', [PLACEMENT]: 'placement', [EFFECT]: 'effect' } as const;
const TARGETED = { [INITIAL]: 'initial', [LOOP]: 'loop' } as const;

/** What a key names; none for the key of a plain property. */
export function parseSlideKey(key: string): SlideKey | undefined {
  const colon = key.indexOf(':') + 1;
  if (colon === 0) return undefined;
  const [prefix, name] = [key.slice(0, colon), key.slice(colon)];
  if (prefix === EVENT) return { kind: 'event', id: name };
  if (Object.hasOwn(KINDS, prefix)) return { kind: KINDS[prefix as keyof typeof KINDS], objectId: name };
  const dot = name.indexOf('.');
  if (dot <= 0 || dot === name.length - 1) return undefined;
  const objectId = name.slice(0, dot);
  if (prefix === OVERRIDE) return { kind: 'override', objectId, property: name.slice(dot + 1) };
  if (!Object.hasOwn(TARGETED, prefix)) return undefined;
  return { kind: TARGETED[prefix as keyof typeof TARGETED], objectId, target: name };
}
