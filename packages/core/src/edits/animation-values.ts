/**
 * Initial values and keyframes that follow their objects: to another slide size, to another place, into a larger group.
 *
 * A value is looked at as part of a record that holds nothing else, so that the rules for records hold here, too.
 */
import { sameData } from '../base/data/plain-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import type { AnimationKeyframe, AnimationTarget, AnimationValue, AuthoredSlide } from '../animation/records.ts';
import { isPresentationPointParameter, presentationPointComponents } from '../animation/targets.ts';
import { FRAME_SIDE_LENGTH, FRAME_VALUE } from '../objects/catalogue/spatial-values.ts';
import { resolveCanvasObjects } from '../objects/geometry/canvas-objects.ts';
import { restPlacement, type PlaceChange } from '../objects/geometry/group-poses.ts';
import { isAttachedLineEnd } from '../objects/geometry/line-ends.ts';
import { restingObjects } from '../objects/geometry/resting-objects.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import { isPresentationSpaceObject } from '../objects/object-types.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { Point, SpacePoint } from '../objects/records/property-values.ts';
import { checkedRescaledValue, rescaledValues, type Rescaling } from './slide-size.ts';

export interface SizeFactors {
  readonly width?: number;
  readonly height?: number;
}

export interface ValueChange {
  readonly scale?: Rescaling;
  /** Frames and line ends stay: something else moves them. */
  readonly keepFrames?: true;
  /** How far flat objects move, as their records tell it. */
  readonly translate?: Point;
  /** The same for objects in 3D space. */
  readonly move?: SpacePoint;
  readonly sized?: SizeFactors;
}

/**
 * The value after its object was changed. `hangs` tells that the object stands in the space of a model or a light. Null
 * gives the property back to the theme, which changes by itself.
 */
export function transformAnimationValue(
  { parameter }: Pick<AnimationTarget, 'parameter'>,
  value: AnimationValue,
  object: ObjectRecord | undefined,
  change: ValueChange,
  hangs = false,
): AnimationValue {
  if (value === null || !object) return value;
  if (isPresentationPointParameter(parameter)) {
    const parts = value as unknown as Readonly<Record<string, number>>;
    const changed = presentationPointComponents(parameter).map(({ axis, parameter: part }) => [
      axis,
      typeof parts[axis] === 'number' ? changedPart(part, parts[axis], object, change, hangs) : parts[axis],
    ]);
    const point = Object.fromEntries(changed) as AnimationValue;
    return sameData(point, value) ? value : point;
  }
  return changedPart(parameter, value, object, change, hangs);
}

function changedPart(
  parameter: string,
  value: AnimationValue,
  object: ObjectRecord,
  change: ValueChange,
  hangs: boolean,
): AnimationValue {
  const [head, ...rest] = parameter.split('.') as [string, ...string[]];
  if (change.keepFrames && PLACED.has(head)) return value;
  const moved = typeof value === 'number' ? movedNumber(head, rest.join('.'), value, object, change) : value;
  return change.scale ? scaledPart(head, rest, moved, object, change.scale, hangs) : moved;
}

const PLACED: ReadonlySet<string> = new Set(['frame', 'start', 'end']);
const PLACED_IN_SPACE: ReadonlySet<string> = new Set(['position', 'pointOfInterest']);

function movedNumber(
  head: string,
  part: string,
  value: number,
  object: ObjectRecord,
  { translate, move, sized }: ValueChange,
): number {
  const isInSpace = isPresentationSpaceObject(object);
  const by = isInSpace && PLACED_IN_SPACE.has(head) ? move : !isInSpace && PLACED.has(head) ? translate : undefined;
  if (by && (part === 'x' || part === 'y' || part === 'z')) return millionths(value + ((by as SpacePoint)[part] ?? 0));
  if (head !== 'frame' || (part !== 'width' && part !== 'height')) return value;
  return millionths(value * (sized?.[part] ?? 1));
}

/** The value as the only one in a record, scaled and taken out again. */
function scaledPart(
  head: string,
  rest: readonly string[],
  value: AnimationValue,
  object: ObjectRecord,
  scale: Rescaling,
  hangs: boolean,
): AnimationValue {
  const { id, type } = object;
  if (head === 'translation' && typeof value === 'number') {
    const place = { id, slide: scale.slide, key: ['translation', ...rest].join('.') };
    return checkedRescaledValue(millionths(value * scale.fit.factor), FRAME_VALUE, place);
  }
  const lightType = object.type === 'light' ? object.lightType : undefined;
  const record = rest.reduceRight<unknown>((inner, part) => ({ [part]: inner }), value);
  const changed = rescaledValues({ [head]: record }, { id, type, lightType, hangs }, scale);
  if (!Object.hasOwn(changed, head)) return value;
  return rest.reduce<unknown>(
    (inner, part) => (inner as Record<string, unknown>)[part],
    changed[head],
  ) as AnimationValue;
}

// Whole animations

export type SlideAnimation = Pick<AuthoredSlide, 'initial' | 'steps'>;
export type ValueRule = (target: AnimationTarget, value: AnimationValue) => AnimationValue;

/** The animation with each value changed by the rule. Whatever holds none that changes stays the same object. */
export function transformedAnimation<Animation extends SlideAnimation>(
  animation: Animation,
  rule: ValueRule,
): Animation {
  const initial =
    animation.initial && mapped(animation.initial, (each) => withField(each, 'value', rule(each.target, each.value)));
  const steps = mapped(animation.steps, (step) => {
    const curves = mapped(step.curves, (curve) => {
      const keyframes = mapped(curve.keyframes, (keyframe) => transformedKeyframe(keyframe, curve.target, rule));
      return withField(curve, 'keyframes', keyframes);
    });
    return withField(step, 'curves', curves);
  });
  const changed = initial ? withField(animation, 'initial', initial) : animation;
  return withField(changed, 'steps', steps);
}

export function transformedKeyframe(
  keyframe: AnimationKeyframe,
  target: AnimationTarget,
  rule: ValueRule,
): AnimationKeyframe {
  const { interrupted } = keyframe;
  const changed = withField(keyframe, 'value', rule(target, keyframe.value));
  if (!interrupted) return changed;
  return withField(changed, 'interrupted', withField(interrupted, 'value', rule(target, interrupted.value)));
}

function mapped<Item>(items: readonly Item[], change: (item: Item) => Item): readonly Item[] {
  const changed = items.map(change);
  return changed.every((item, index) => item === items[index]) ? items : changed;
}

function withField<Item extends object, Key extends keyof Item>(item: Item, key: Key, value: Item[Key]): Item {
  return item[key] === value ? item : { ...item, [key]: value };
}

// Objects that are moved with their animation

export interface AnimationMove {
  readonly translate: Point;
  readonly sized?: SizeFactors;
}

/** How the animation of each object follows a transform that takes it along, by the id of the object. */
export function animationMoves(
  objects: readonly ObjectRecord[],
  transforms: readonly (PlaceChange & { readonly withAnimation?: true })[],
): ReadonlyMap<string, AnimationMove> {
  const moves = new Map<string, AnimationMove>();
  const followed = transforms.filter(({ withAnimation }) => withAnimation);
  if (followed.length === 0) return moves;

  const hierarchy = new ObjectHierarchy(objects);
  const placement = restPlacement(objects);
  const boxes = new Map(resolveCanvasObjects(restingObjects(objects)).map((object) => [object.id, object]));
  for (const transform of followed) {
    const { objectId, frame } = transform;
    const object = hierarchy.get(objectId);
    // A group's box is told as it is drawn, everything else as the record holds it.
    const was = object?.type === 'group' ? boxes.get(objectId) : object;
    const translate = was && translationOf(was as PlacedObject, transform);
    if (!object || !translate) continue;
    if (object.type === 'group') {
      if (translate.x === 0 && translate.y === 0) continue;
      for (const { id } of hierarchy.subtree(objectId)) {
        moves.set(id, { translate: placement.vector(id, translate, true) });
      }
      continue;
    }
    const sized = frame && sizeFactors(was as PlacedObject, frame);
    if (translate.x !== 0 || translate.y !== 0 || sized) moves.set(objectId, { translate, ...(sized && { sized }) });
  }
  return moves;
}

interface PlacedObject {
  readonly frame?: Point & { readonly width: number; readonly height: number };
  readonly start?: unknown;
  readonly end?: unknown;
}

function translationOf(was: PlacedObject, { frame, start, end }: PlaceChange): Point | undefined {
  if (was.frame && frame) return between(was.frame, frame);
  const moved = [
    [was.start, start],
    [was.end, end],
  ].find((pair) => pair.every(isPlace));
  return moved && between(moved[0] as Point, moved[1] as Point);
}

function isPlace(end: unknown): boolean {
  return typeof end === 'object' && end !== null && !isAttachedLineEnd(end as Point);
}

function between(from: Point, to: Point): Point {
  return { x: millionths(to.x - from.x), y: millionths(to.y - from.y) };
}

function sizeFactors({ frame: was }: PlacedObject, frame: NonNullable<PlaceChange['frame']>): SizeFactors | undefined {
  const factor = (side: 'width' | 'height') => {
    const [before, after] = [was?.[side] ?? 0, frame[side]];
    const changes = after !== undefined && before > (FRAME_SIDE_LENGTH.minimum ?? 0) && after !== before;
    return changes ? { [side]: after / before } : {};
  };
  const factors: SizeFactors = { ...factor('width'), ...factor('height') };
  return Object.keys(factors).length > 0 ? factors : undefined;
}
