/**
 * The look of a shape on a path that takes its place. The path stands straight at its full size, so whatever turned or
 * stretched the shape has to go into its lengths, its shadow and its gradients.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { millionths, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { turnedPoint } from '@velmora/core/geometry/plane';
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import {
  axislessScale,
  scaledProperties,
  scaleTransformedNumbers,
} from '@velmora/core/objects/geometry/scaled-records';
import type { MaskObject } from '@velmora/core/objects/paint/mask-clips';
import type { PathObject } from '@velmora/core/objects/records/object-record';
import type { DropShadow, Frame, LinearGradient, Point } from '@velmora/core/objects/records/property-values';
import { gradientLineEnds } from './gradient-line.ts';

/**
 * The list also makes the type PathStyle, and `satisfies` has the compiler refuse a name that
 * isn't both an object property and a field of a path.
 */
const STYLE = [
  'opacity',
  'blur',
  'blendMode',
  'fill',
  'stroke',
  'strokeWeight',
  'strokeStyle',
  'dropShadow',
] as const satisfies readonly (ObjectProperty & keyof PathObject)[];

export type PathStyle = Pick<PathObject, (typeof STYLE)[number]>;

/** @param source as it is drawn, with its scale beside its frame */
export function transferredStyle(source: MaskObject, frame: Frame): PathStyle {
  const scale = flatScaleOf(source);
  // `styleOf` reads the scaled properties, so a length such as the stroke weight is compared with
  // a path's default at the size it is drawn.
  const own = styleOf(scaledProperties(source, scaleTransformedNumbers(source.type), axislessScale(scale)));
  const pose: Pose = { rotation: source.rotation ?? 0, scale };
  // An even scale without rotation changes no direction, so the shadow from `own` can stay as it
  // is. A shadow that `styleOf` left out isn't brought back either, since `own.dropShadow` is
  // checked as well.
  const isBent = pose.rotation !== 0 || scale.x !== scale.y;
  const { fill, stroke } = own;
  return {
    ...own,
    ...(isBent && source.dropShadow && own.dropShadow && { dropShadow: turnedShadow(own.dropShadow, source, pose) }),
    ...(fill?.type === 'linear' && { fill: turnedGradient(fill, source, pose, frame) }),
    ...(typeof stroke === 'object' &&
      stroke.type === 'linear' && { stroke: turnedGradient(stroke, source, pose, frame) }),
  };
}

/**
 * The shape is stretched along its own axes first and turned afterwards; `rotation` is in degrees.
 */
interface Pose {
  readonly rotation: number;
  readonly scale: Point;
}

/** What the shape shows without saying so has to be said where a path would show something else. */
function styleOf(source: MaskObject): PathStyle {
  return Object.fromEntries(
    STYLE.flatMap((property) => {
      // The default is that of the source's own type, so a look that a shape has without naming it
      // is written down where a path's default differs. For a path that names nothing, nothing is
      // written.
      const value = source[property] ?? descriptorDefault(source.type, property);
      const isPlain = source[property] === undefined && source.type === 'path';
      return isPlain || value === undefined || sameData(value, descriptorDefault('path', property))
        ? []
        : [[property, value]];
    }),
  );
}

function turnedShadow(shadow: DropShadow, { dropShadow }: MaskObject, { rotation, scale }: Pose): DropShadow {
  // The offset is read from the source itself, because it is stretched here; the other fields come
  // from the shadow that was scaled already. An offset of 10 by 0 with a scale of 2 by 1 becomes
  // 20 by 0 before it is turned.
  const { x, y } = dropShadow!.offset;
  const offset = turnedPoint({ x: x * scale.x, y: y * scale.y }, rotation);
  return { ...shadow, offset: { x: millionths(offset.x), y: millionths(offset.y) } };
}

function turnedGradient(fill: LinearGradient, source: MaskObject, pose: Pose, frame: Frame): LinearGradient {
  const { rotation, scale } = pose;
  const isBent = rotation !== 0 || scale.x !== scale.y;
  if (!isBent && !fill.line) return fill;
  const angle = isBent ? turnedAngle(fill.angle, pose) : fill.angle;
  if (!fill.line) return { ...fill, angle };

  const { width, height } = source.frame;
  // The frame is stretched about its centre. With x 50, width 100 and scale 2 it starts at 0 and
  // is 200 wide, so the centre stays at 100.
  const { start, end } = gradientLineEnds(fill, {
    frame: {
      x: source.frame.x + (width * (1 - scale.x)) / 2,
      y: source.frame.y + (height * (1 - scale.y)) / 2,
      width: width * scale.x,
      height: height * scale.y,
    },
    rotation,
    scale,
  });
  const radians = angle * RADIANS_PER_DEGREE;
  // Only the part of the line that runs along the new angle counts. At 90 degrees, ends that lie
  // 30 across and 40 down from each other give 30, not 50.
  const length = Math.abs((end.x - start.x) * Math.sin(radians) - (end.y - start.y) * Math.cos(radians));
  // The middle is told as a share of the path's frame and the length as a share of its diagonal:
  // 250 in a frame of 300 by 400 is 0.5.
  const line = {
    x: millionths(((start.x + end.x) / 2 - frame.x) / frame.width),
    y: millionths(((start.y + end.y) / 2 - frame.y) / frame.height),
    length: millionths(length / Math.hypot(frame.width, frame.height)),
  };
  return { ...fill, angle, line };
}

/** The stripes of equal colour are stretched, and the gradient runs across them. */
function turnedAngle(angle: number, { rotation, scale }: Pose): number {
  const radians = angle * RADIANS_PER_DEGREE;
  // The factors are crossed because the direction across the stripes is wanted, not a stretched
  // arrow. An angle of 45 with a scale of 2 by 1 becomes about 26.6, as the stripes get steeper.
  const stretched = Math.atan2(Math.sin(radians) * scale.y, Math.cos(radians) * scale.x) / RADIANS_PER_DEGREE;
  // The second remainder brings negative angles into the circle: -30 becomes 330.
  return millionths((((stretched + rotation) % 360) + 360) % 360);
}
