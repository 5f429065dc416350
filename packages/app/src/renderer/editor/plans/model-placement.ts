/**
 * New models on a slide: how large they are, where they stand, and what the first one gets to stand on and to be seen by.
 *
 * Space has its y axis up, with the lower edge of the slide at 0. A model has units of its own.
 */
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { ObjectInput, OperationRecord } from '@velmora/core/edits/operations';
import type { VertexBox } from '@velmora/core/media/models/posed-vertices';
import { frameAround } from '@velmora/core/geometry/plane';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { CAMERA_ID, type ObjectType, WORLD_OBJECT_ID } from '@velmora/core/objects/object-types';
import type { Frame, Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { projected, spaceView } from '../geometry/manipulator/view.ts';
import { slideCenter } from './slide-units.ts';

export interface NewModel {
  readonly file: string;
  /** The room that it takes, in its own units; null when it draws nothing. */
  readonly box: VertexBox | null;
}

export interface ModelSlide {
  readonly size: SlideSize;
  /** Of the theme: how many units of a model are one of the slide. */
  readonly unitScale: number;
  readonly objects: readonly SlideObject[];
}

export interface ModelRow {
  readonly objects: readonly ObjectInput[];
  /** The point on the ground in their middle. */
  readonly foot: SpacePoint;
  /** How high the tallest one is. */
  readonly tall: number;
}

/** The lengths below are told for a slide that is so high. */
const TOLD_FOR = 1080;
const GAP = 60;

export interface ModelPlace {
  /** Where they were dropped, on the slide. */
  readonly at?: Point | undefined;
  /** How high the models stand that are there already. */
  readonly standing?: number | undefined;
  /** The place of the slide that they fill. */
  readonly frame?: Frame | undefined;
}

/** Side by side around a point on the ground. */
export function modelsInRow(
  models: readonly NewModel[],
  slide: ModelSlide,
  { at, standing, frame }: ModelPlace = {},
): ModelRow {
  const { size, unitScale } = slide;
  const usual = usualFoot(size);
  const dropped = frame ? footIn(frame) : at;
  const foot = dropped
    ? { x: Math.round(dropped.x), y: Math.round(size.height - dropped.y), z: 0 }
    : { ...usual, y: standing ?? usual.y };
  const room = frame ? { frame, foot, height: frame.height } : centralRoom(size);
  const fitted = models.map((model) => {
    const scale = fittingScale(model.box, slide, room);
    return { ...model, scale, units: scale / unitScale };
  });
  const widths = fitted.map(({ box, units }) => (box ? (box.max.x - box.min.x) * units : 0));
  const gap = (GAP * size.height) / TOLD_FOR;
  const whole = widths.reduce((sum, width) => sum + width, gap * (models.length - 1));
  let left = foot.x - whole / 2;
  const objects = fitted.map(({ file, box, scale, units }, index): ObjectInput => {
    const middle = left + widths[index]! / 2;
    left += widths[index]! + gap;
    const base = baseOf(box);
    const position = {
      x: Math.round(middle - base.x * units),
      y: Math.round(foot.y - base.y * units),
      z: Math.round(foot.z - base.z * units),
    };
    return { type: 'model', file, position, scale: { x: scale, y: scale, z: scale } };
  });
  const heights = fitted.map(({ box, units }) => (box ? (box.max.y - box.min.y) * units : 0));
  return { objects, foot, tall: Math.max(...heights) };
}

/** In the middle, where the slide ends below. */
function usualFoot({ width, height }: SlideSize): SpacePoint {
  return { x: Math.round(width / 2), y: Math.round(height / 6), z: 0 };
}

/** The middle of the model's underside: that point of it stands on the ground. */
function baseOf(box: VertexBox | null): SpacePoint {
  if (!box) return { x: 0, y: 0, z: 0 };
  return { x: (box.min.x + box.max.x) / 2, y: box.min.y, z: (box.min.z + box.max.z) / 2 };
}

type PlacedModel = SlideObject & { readonly type: 'model' };

/** New models stand beside such a one. Others hang on something, or follow it. */
export function standsOnGround(object: SlideObject): object is PlacedModel {
  return object.type === 'model' && object.parent === undefined && object.constraints === undefined;
}

/** How high the ground is below a model. */
export function standingHeight(model: PlacedModel, box: VertexBox | null, unitScale: number): number {
  return Math.round(model.position.y + ((box?.min.y ?? 0) * (model.scale?.y ?? 1)) / unitScale);
}

interface ModelRoom {
  /** What the camera sees of a model lies in it. */
  readonly frame: Frame;
  /** Where a model stands to be measured. */
  readonly foot: SpacePoint;
  /** How high a model is that isn't too wide. */
  readonly height: number;
}

/** So much of the slide, around its middle, a model fills at most. */
const CENTRAL = 0.8;

function centralRoom(size: SlideSize): ModelRoom {
  const frame = frameAround(slideCenter(size), CENTRAL * size.width, CENTRAL * size.height);
  return { frame, foot: usualFoot(size), height: size.height / 2 };
}

/** What stands on the ground comes towards the camera, too, and reaches further down there. */
const footIn = ({ x, y, width, height }: Frame): Point => ({ x: x + width / 2, y: y + 0.9 * height });

/** As high as the room wants it, or as large as it has place for. */
function fittingScale(
  box: VertexBox | null,
  { size, unitScale, objects }: ModelSlide,
  { frame, foot, height: wanted }: ModelRoom,
): number {
  const height = box ? box.max.y - box.min.y : 0;
  if (!box) return 1;
  const largest = Math.max(height, 0.01 * Math.max(box.max.x - box.min.x, box.max.z - box.min.z)); // flat ones, too
  if (!(largest > 0)) return 1;
  const start = inShort((wanted / largest) * unitScale);
  const camera = objects.find((object) => object.id === CAMERA_ID && object.type === 'camera');
  const view = spaceView(size, resolveSlideCamera(size, camera?.type === 'camera' ? camera : undefined), 1);
  const base = baseOf(box);
  const fits = (scale: number): boolean =>
    [box.min.x, box.max.x].every((x) =>
      [box.min.y, box.max.y].every((y) =>
        [box.min.z, box.max.z].every((z) => {
          const units = scale / unitScale;
          const corner = [foot.x + (x - base.x) * units, foot.y + (y - base.y) * units, (z - base.z) * units] as const;
          const seen = projected(view, corner);
          if (!seen) return false;
          const [across, down] = [seen.x - frame.x, seen.y - frame.y];
          return across >= 0 && across <= frame.width && down >= 0 && down <= frame.height;
        }),
      ),
    );
  if (fits(start)) return start;
  let [least, most] = [0, start];
  for (let round = 0; round < 40; round++) {
    const middle = (least + most) / 2;
    if (fits(middle)) least = middle;
    else most = middle;
  }
  return least > 0 ? inShort(least) : start;
}

/** Models come in all units, from millimetres to miles: three digits are exact enough for each. */
function inShort(scale: number): number {
  const step = 10 ** (Math.floor(Math.log10(scale)) - 2);
  return Number((Math.floor(scale / step) * step).toPrecision(3));
}

// The first model

const STAGING: ReadonlySet<ObjectType> = new Set(['light', 'floor', 'shadow-catcher']);

/** One from the left and from the front, aimed at the model's middle, one from above, aimed at its foot. */
const KEY_LIGHT = { way: { x: -500, y: 700, z: 900 }, intensity: 0.7 };
const TOP_LIGHT = { way: { x: 0, y: 1200, z: 200 }, intensity: 0.3 };
const LIGHT_ANGLE = 10;
const WORLD_INTENSITY = 0.5;

/** A floor and two lights, unless the slide has something of the kind: then its author has decided. */
export function modelStaging(
  slideId: string,
  objects: readonly SlideObject[],
  { height }: Pick<SlideSize, 'height'>,
  { foot, tall }: Pick<ModelRow, 'foot' | 'tall'>,
): readonly OperationRecord[] {
  if (objects.some(({ type }) => STAGING.has(type))) return [];
  const taken = new Set(objects.map(({ id }) => id));
  const inserted = (prefix: string, object: ObjectInput): OperationRecord => ({
    type: 'insertObject',
    slideId,
    object: { ...object, id: mintId(prefix, taken) },
  });
  const light = (prefix: string, aim: SpacePoint, { way, intensity }: typeof KEY_LIGHT): OperationRecord => {
    const unit = height / TOLD_FOR;
    const position = {
      x: Math.round(aim.x + way.x * unit),
      y: Math.round(aim.y + way.y * unit),
      z: Math.round(way.z * unit),
    };
    return inserted(prefix, {
      type: 'light',
      lightType: 'directional',
      castShadow: true,
      position,
      pointOfInterest: { ...aim, z: 0 },
      intensity,
      lightAngle: LIGHT_ANGLE,
    });
  };
  return [
    inserted('floor', { type: 'floor', position: { y: foot.y } }),
    light('key', { ...foot, y: Math.round(foot.y + tall / 2) }, KEY_LIGHT),
    light('top', foot, TOP_LIGHT),
    ...(worldIntensity(objects) > 0 ? [] : [worldLight(slideId, WORLD_INTENSITY)]),
  ];
}

/** Lights that are copied to a slide without any take the light along that came from all around them. */
export function carriedWorldLight(
  slideId: string,
  objects: readonly SlideObject[],
  intensity: number | undefined,
): readonly OperationRecord[] {
  const isLit = worldIntensity(objects) > 0 || objects.some(({ type }) => STAGING.has(type));
  return isLit || intensity === undefined ? [] : [worldLight(slideId, intensity)];
}

export function worldIntensity(objects: readonly SlideObject[]): number {
  const world = objects.find(({ id }) => id === WORLD_OBJECT_ID);
  return world?.type === 'world' ? (world.intensity ?? 0) : 0;
}

function worldLight(slideId: string, intensity: number): OperationRecord {
  const changes = [{ property: 'intensity', value: intensity }] as const;
  return { type: 'updateObjectProperties', slideId, objectId: WORLD_OBJECT_ID, changes };
}
