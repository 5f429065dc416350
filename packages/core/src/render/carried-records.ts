/**
 * An object that two slides have, on its way from the one to the other. Both of its records travel together: each keeps
 * what has nothing between, such as its words, and stands where and looks as the other does in everything else.
 */
import { animationValueKind } from '../animation/target-values.ts';
import type { AnimationValue } from '../animation/records.ts';
import type { SamplingContext } from '../animation/sampling/sample-slide.ts';
import { effectiveValue, writeValue } from '../animation/values/object-values.ts';
import { mixedValue } from '../animation/values/value-mixing.ts';
import { sameData } from '../base/data/plain-data.ts';
import { lerp } from '../base/numbers/rounding.ts';
import { presentationAnimationParameters } from '../objects/catalogue/animation-parameters.ts';
import { flatScaleOf, framePointOnSlide } from '../objects/geometry/poses.ts';
import { type FramedObject, isFramedObject, type ObjectRecord } from '../objects/records/object-record.ts';
import type { Point } from '../objects/records/property-values.ts';
import { spacePlacesBetween } from './carried-space.ts';

/** What belongs to the slide that is left, and what to the one that comes. */
export type Ends<Value> = readonly [left: Value, next: Value];

export function atBoth<Value, Result>(
  [left, next]: Ends<Value>,
  of: (value: Value, end: 0 | 1) => Result,
): Ends<Result> {
  return [of(left, 0), of(next, 1)];
}

/** @returns both records on their way, which leads from 0 to 1 */
export function carriedRecords(
  objects: Ends<ObjectRecord>,
  contexts: Ends<SamplingContext>,
): (way: number) => Ends<ObjectRecord> {
  const looks = mixedLooks(objects, contexts);
  const [left, next] = objects;
  const places = isFramedObject(left) && isFramedObject(next) ? placesBetween([left, next], contexts) : undefined;
  const spaces = spacePlacesBetween(objects, contexts[1].size!);
  return (way) => {
    const values = looks.map(({ parameter, valueAt }) => [parameter, valueAt(way)] as const);
    const placed = places?.(way);
    const inSpace = spaces?.(way);
    return atBoth(objects, (object, end) => {
      const looked = values.reduce((record, value) => writeValue(record, ...value, contexts[end]), object);
      return placed || inSpace ? ({ ...looked, ...placed?.[end], ...inSpace } as ObjectRecord) : looked;
    });
  };
}

/** Texts, tables and films are drawn as their slide has them, and then scaled, and so are formulas and diagrams. */
function scalesAsWhole(object: ObjectRecord): boolean {
  const { type } = object;
  return type === 'text' || type === 'table' || type === 'video' || isDrawnFromCode(object);
}

/** Another formula has other proportions: each stands in the room between both with its own. */
const isDrawnFromCode = (object: ObjectRecord): boolean => object.type === 'image' && object.source !== undefined;

// Looks

/** Where an object stands is mixed as a whole, and when it comes and goes is for its slide to say. */
const OTHERWISE = /^(?:visible|frame|position|translation|rotation|scale|pointOfInterest|constraints|enter|exit)\b/;

/** Words that are laid out anew at every moment jump from line to line. */
const LAYS_WORDS: ReadonlySet<string> = new Set([
  'fontSize',
  'fontWeight',
  'inset',
  'lineHeight',
  'listIndent',
  'minRowHeights',
  'paddingBottom',
  'paddingTop',
  'paragraphSpacing',
  'tracking',
]);

function mixedLooks(objects: Ends<ObjectRecord>, contexts: Ends<SamplingContext>) {
  const [left, next] = objects;
  const [{ colorRoles: roles }, { colorRoles: nextRoles }] = contexts;
  const isOneScheme = sameData(roles, nextRoles);
  const known = new Set(presentationAnimationParameters(next));
  return presentationAnimationParameters(left).flatMap((parameter) => {
    if (!known.has(parameter) || OTHERWISE.test(parameter)) return [];
    if (scalesAsWhole(left) && LAYS_WORDS.has(parameter)) return [];
    const kind = animationValueKind({ parameter }, left.type);
    const isColored = kind === 'color' || kind === 'paint' || kind === 'fill';
    const [from, to] = atBoth(objects, (object, end) => effectiveValue(object, parameter, contexts[end]));
    if (from === undefined || to === undefined || sameData(from, to) || (isColored && !isOneScheme)) return [];
    const valueAt = (way: number): AnimationValue => mixedValue(kind, from, to, way, { roles });
    return sameData(valueAt(0.5), from) ? [] : [{ parameter, valueAt }]; // some have nothing between them
  });
}

// Places

type Place = Required<Pick<FramedObject, 'frame' | 'rotation' | 'scale' | 'anchorPoint'>>;

/** Nothing for an object that stays where it is. */
function placesBetween(
  objects: Ends<FramedObject>,
  contexts: Ends<SamplingContext>,
): ((way: number) => Ends<Place>) | undefined {
  const sizes = atBoth(objects, (object, end) => drawnSize(object, contexts[end]));
  const [stands, willStand] = atBoth(objects, ({ frame, rotation = 0, scale, anchorPoint }) => {
    return [frame, rotation, scale, anchorPoint];
  });
  if (sameData(stands, willStand) && sameData(...sizes)) return undefined;

  const anchorPoint = heldPoint(objects, contexts);
  const points = atBoth(objects, (object) => {
    const { width, height } = object.frame;
    return framePointOnSlide(object, object.frame, { x: anchorPoint.x * width, y: anchorPoint.y * height });
  });
  const scales = atBoth(objects, flatScaleOf);
  const [from, to] = atBoth(objects, ({ rotation = 0 }) => rotation);
  const turn = ((((to - from + 180) % 360) + 360) % 360) - 180; // the short way round

  return (way) => {
    const [point, size, scale] = [points, sizes, scales].map((ends) => between(ends, way)) as [Point, Point, Point];
    return atBoth(objects, (object, end) => {
      const isRigid = scalesAsWhole(object);
      const own = sizes[end];
      const { width, height } = isRigid ? object.frame : { width: size.x, height: size.y };
      const grown = { x: size.x / own.x, y: size.y / own.y };
      const least = Math.min(grown.x, grown.y);
      const { x, y } = isDrawnFromCode(object) ? { x: least, y: least } : grown;
      return {
        frame: { x: point.x - anchorPoint.x * width, y: point.y - anchorPoint.y * height, width, height },
        rotation: from + turn * way,
        scale: isRigid ? { x: scale.x * x, y: scale.y * y } : scale,
        anchorPoint,
      };
    });
  };
}

/** Words are as large as their font. */
function drawnSize(object: FramedObject, context: SamplingContext): Point {
  const { width, height } = object.frame;
  if (object.type !== 'text' && object.type !== 'table') return { x: width, y: height };
  const size = Number(effectiveValue(object, 'fontSize', context) ?? 1);
  return { x: size, y: size };
}

const MIDDLE: Point = { x: 0.5, y: 0.5 };
const ACROSS: Readonly<Record<string, number>> = { left: 0, right: 1 };
const DOWN: Readonly<Record<string, number>> = { top: 0, bottom: 1 };

/** Where lines begin on both slides they begin on the way, too, however long they are. */
function heldPoint(objects: Ends<FramedObject>, contexts: Ends<SamplingContext>): Point {
  if (objects[0].type !== 'text') return MIDDLE;
  const [left, next] = atBoth(objects, (text, end) => {
    const [align = 'left', verticalAlign = 'top'] = ['align', 'verticalAlign'].map((name) =>
      effectiveValue(text, name, contexts[end]),
    );
    return { x: ACROSS[String(align)] ?? 0.5, y: DOWN[String(verticalAlign)] ?? 0.5 };
  });
  return { x: left.x === next.x ? left.x : 0.5, y: left.y === next.y ? left.y : 0.5 };
}

function between([from, to]: Ends<Point>, way: number): Point {
  return { x: lerp(from.x, to.x, way), y: lerp(from.y, to.y, way) };
}
