/**
 * Objects as they are drawn. A frame says how large an object is before it is scaled, and it turns about an anchor
 * point that can lie anywhere. Whoever draws or measures wants a frame that turns and scales about its own middle.
 */
import { Carried } from '../../base/caches/carried.ts';
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { frameAround, frameCenter, turnedPoint } from '../../geometry/plane.ts';
import { DEFAULT_OBJECT_ANCHOR } from '../catalogue/flat-look.ts';
import { objectScaledNumbers, type ScaledNumber } from '../catalogue/property-formats.ts';
import { isWholeFlatScale, tilts, WHOLE_FLAT_SCALE } from '../catalogue/spatial-values.ts';
import type { ObjectType } from '../object-types.ts';
import type { FramedObject, TextObject } from '../records/object-record.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { objectAnchorPoint } from './anchors.ts';
import { flatScaleOf, framePointOnSlide, type PosedObject } from './poses.ts';

/** A framed object whose frame turns and scales about its middle. */
export type DrawnObject<Framed extends FramedObject = FramedObject> = Framed & {
  /** Its own anchor point, where the frame was moved. */
  readonly anchor?: Point;
};

/**
 * The object with the frame that is drawn. One that stands straight comes back as it is, and drawing a drawn object
 * once more changes nothing: its anchor point now is its middle.
 */
export function drawnObject<Framed extends FramedObject>(object: Framed): DrawnObject<Framed> {
  if (!object.rotation && isWholeFlatScale(object.scale)) return object;
  const anchor = objectAnchorPoint(object);
  if (anchor.x === 0.5 && anchor.y === 0.5) return object;

  let drawn = drawnObjects.get(object);
  if (!drawn) {
    const { width, height } = object.frame;
    const center = framePointOnSlide(object, object.frame, { x: width / 2, y: height / 2 });
    drawn = { ...object, frame: frameAround(center, width, height), anchorPoint: DEFAULT_OBJECT_ANCHOR, anchor };
    drawnObjects.set(object, drawn);
  }
  return drawn as DrawnObject<Framed>;
}

const drawnObjects = new Carried<FramedObject, DrawnObject>();

/** The frame to write so that the object, with the rotation and scale it is to have, is drawn in this one. */
export function storedFrame(object: PosedObject & { readonly anchor?: Point }, drawn: Frame): Frame {
  const { anchor, ...rest } = object;
  const own = anchor ? { ...rest, anchorPoint: anchor } : rest;
  const center = framePointOnSlide(own, drawn, { x: drawn.width / 2, y: drawn.height / 2 });
  const wanted = frameCenter(drawn);
  return { ...drawn, x: drawn.x + wanted.x - center.x, y: drawn.y + wanted.y - center.y };
}

/** The frame as large as it is drawn. */
export function scaledFrame(frame: Frame, { x, y }: Point): Frame {
  return x === 1 && y === 1 ? frame : frameAround(frameCenter(frame), frame.width * x, frame.height * y);
}

export interface DrawnBox {
  readonly frame: Frame;
  readonly rotation?: number;
  readonly scale?: Point;
}

/** Where a fraction of a drawn object's frame lies on the slide. */
export function drawnPoint({ frame, rotation = 0, scale = WHOLE_FLAT_SCALE }: DrawnBox, { x, y }: Point): Point {
  const center = frameCenter(frame);
  const across = (x - 0.5) * frame.width * scale.x;
  const down = (y - 0.5) * frame.height * scale.y;
  return turnedPoint({ x: center.x + across, y: center.y + down }, rotation, center);
}

/** Where a place on the slide lies in a drawn object's frame, from its corner. An axis without size has only one place. */
export function pointInDrawnFrame({ frame, rotation = 0, scale = WHOLE_FLAT_SCALE }: DrawnBox, point: Point): Point {
  const center = frameCenter(frame);
  const { x, y } = turnedPoint(point, -rotation, center);
  return {
    x: frame.width / 2 + (x - center.x) / (scale.x || 1),
    y: frame.height / 2 + (y - center.y) / (scale.y || 1),
  };
}

/** The one factor that stands for a scale, for lengths that have no direction. */
export function axislessScale({ x, y }: Point): number {
  return x === y ? x : Math.sqrt(x * y);
}

/** The object with its scale in its frame, its stroke and its corners. It must be a drawn one. */
export function scaleAppliedRecord<Framed extends FramedObject>(object: DrawnObject<Framed>): Framed {
  const scale = flatScaleOf(object);
  if (isWholeFlatScale(scale)) return object;
  const { scale: _scale, ...unscaled } = object;
  const factor = axislessScale(scale);
  const record = { ...unscaled, frame: scaledFrame(object.frame, scale) } as unknown as Framed;
  return scaledStrokeNumbers(record, (length) => length * factor);
}

/** The stroke of an icon counts in units of the icon, and so grows by itself. */
function scaledStrokeNumbers<Framed extends FramedObject>(object: Framed, scaled: (length: number) => number): Framed {
  const { type, strokeWeight, cornerRadius } = object as Framed & { readonly cornerRadius?: number };
  return {
    ...object,
    ...(strokeWeight !== undefined && type !== 'icon' && { strokeWeight: scaled(strokeWeight) }),
    ...(cornerRadius !== undefined && { cornerRadius: scaled(cornerRadius) }),
  };
}

/** Where an anchor, a fraction of the frame, is drawn. */
export function anchorOnSlide(object: PosedObject & { readonly frame: Frame }, anchor: Point): Point {
  const { width, height } = object.frame;
  return framePointOnSlide(object, object.frame, { x: anchor.x * width, y: anchor.y * height });
}

/** Letters that are made for a path lie on it, and can't be tilted as one. */
export function isTilted3DText(text: Pick<TextObject, 'model' | 'textPath' | 'tilt'>): boolean {
  const { model, textPath, tilt } = text;
  return model !== undefined && !(textPath && model.type === 'extrusion') && tilts(tilt);
}

/** The tilt of a 3D text, with the place on the slide about which it tilts. */
export function textTiltOf(text: DrawnObject<TextObject>): (Point & { readonly about: Point }) | undefined {
  if (!text.tilt || !isTilted3DText(text)) return undefined;
  return { ...text.tilt, about: anchorOnSlide(text, text.anchor ?? objectAnchorPoint(text)) };
}

// Numbers that grow with an object

/** The lengths of a kind that a scale makes longer, its frame aside. */
export function scaleTransformedNumbers(type: ObjectType): readonly ScaledNumber[] {
  let numbers = scaledNumbers.get(type);
  if (!numbers) scaledNumbers.set(type, (numbers = objectScaledNumbers(type)));
  return numbers;
}

const scaledNumbers = new Map<ObjectType, readonly ScaledNumber[]>();

/** The record with each of the numbers that it sets multiplied by the factor, or by the power of it that they take. */
export function scaledProperties<Item extends object>(
  record: Item,
  numbers: readonly ScaledNumber[],
  factor: number,
): Item {
  const changes: Record<string, unknown> = {};
  for (const { property, component, exponent } of numbers) {
    const value = changes[property] ?? (record as PlainRecord)[property];
    if (value === undefined) continue;
    changes[property] = withScaledPart(value, component?.name.split('.') ?? [], factor ** exponent);
  }
  return Object.keys(changes).length > 0 ? { ...record, ...changes } : record;
}

function withScaledPart(value: unknown, [key, ...rest]: readonly string[], factor: number): unknown {
  if (key !== undefined) {
    if (!isRecord(value) || value[key] === undefined) return value;
    return { ...value, [key]: withScaledPart(value[key], rest, factor) };
  }
  if (Array.isArray(value)) return value.map((item: unknown) => withScaledPart(item, [], factor));
  return typeof value === 'number' ? value * factor : value;
}
