/**
 * Texts and tables that are resized in a step. Their words would have to be laid out anew at every moment, so they keep
 * their sides, and are drawn larger or smaller as a whole.
 */
import { type HeldPlace, unposedObjectChanges } from '@velmora/core/animation/edits/posed-objects';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { FrameTransform } from '@velmora/core/edits/operations';
import { frameAround, frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { scaledFrame } from '@velmora/core/objects/geometry/scaled-records';
import type { ObjectOf } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';

type Worded = ObjectOf<'text' | 'table'>;

const isWorded = (object: { readonly type: string }): object is Worded =>
  object.type === 'text' || object.type === 'table';

/** Nothing when it is something else, or stays as wide as it is drawn. */
export function scaledContentValues(
  { objectId, frame, rotation }: FrameTransform,
  place: HeldPlace,
): readonly TargetValue[] | undefined {
  const { own, shown, translation = { x: 0, y: 0 } } = place;
  if (!isWorded(own) || !isWorded(shown)) return undefined;
  const drawn = scaledFrame(shown.frame, flatScaleOf(shown));
  const ratio = drawn.width === 0 ? 1 : frame.width / drawn.width;
  if (Math.abs(frame.width - drawn.width) < SAME_LENGTH) return undefined;
  const wanted = wholeFrame(frame, drawn, ratio, rotation ?? shown.rotation ?? 0);
  if (Math.abs(wanted.height - drawn.height * ratio) > SAME_PROPORTION * Math.max(1, ratio)) {
    throw new AuthorError(text.animation.keyframe.constant(text.inspector.geometry.width));
  }

  const scaledBy = (scale: Point): Point => ({ x: millionths(scale.x * ratio), y: millionths(scale.y * ratio) });
  const scale = scaledBy(flatScaleOf(own));
  const grown = {
    ...place,
    own: { ...own, scale } as Worded,
    shown: { ...shown, scale: scaledBy(flatScaleOf(shown)) } as Worded,
  };
  const changes = unposedObjectChanges({ frame: wanted, rotation: rotation ?? shown.rotation ?? 0 }, grown);
  const at = changes.frame ?? own.frame;
  const turned = rotation === undefined ? undefined : changes.rotation;
  return [
    ...(['x', 'y'] as const).flatMap((axis): TargetValue[] => [
      { target: { objectId, parameter: `scale.${axis}` }, value: scale[axis] },
      {
        target: { objectId, parameter: `translation.${axis}` },
        value: millionths(translation[axis] + at[axis] - own.frame[axis]),
      },
    ]),
    ...(turned === undefined || Math.abs(turned - (own.rotation ?? 0)) < SAME_LENGTH
      ? []
      : [{ target: { objectId, parameter: 'rotation' }, value: turned }]),
  ];
}

/** Less than this nobody sees. */
const SAME_LENGTH = 0.001;
/** Frames are dragged to whole pixels. */
const SAME_PROPORTION = 1;

/** A frame without a height was placed for the one that it had, and hangs on its upper side. */
function wholeFrame(frame: FrameTransform['frame'], drawn: Frame, ratio: number, rotation: number): Frame {
  if (frame.height !== undefined) return { ...frame, height: frame.height };
  const height = drawn.height * ratio;
  const center = frameCenter({ ...frame, height: drawn.height });
  const down = turnedPoint({ x: 0, y: (height - drawn.height) / 2 }, rotation);
  return frameAround({ x: center.x + down.x, y: center.y + down.y }, frame.width, height);
}
