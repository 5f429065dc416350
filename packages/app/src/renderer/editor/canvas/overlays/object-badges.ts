/** Small buttons on objects and beside them: to play a video, to change a link, to find a picture that isn't made yet. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { Box, Image, Link, LoaderCircle, Pause, Play } from 'lucide';
import { linkButtonPlacement } from '../../geometry/link-button.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { CanvasState } from '../canvas-store.ts';
import { rotationOf } from '../rotation-of.ts';
import { paintedObject, seenPlace } from '../seen-places.ts';
import type { Mark } from './marks.ts';

/** Pictures that are described and not made yet. */
export function awaitedImages(drawn: DrawnObjects): readonly DrawnImage[] {
  // An empty prompt still counts as a description, since it is compared with `undefined`, while an
  // empty `file` counts as no file. Objects that carry an `original` and invisible ones are passed
  // over.
  return drawn.objects.filter((object): object is DrawnImage => {
    const isAwaited = object.type === 'image' && object.prompt !== undefined && !(object as SlideObject).file;
    return isAwaited && !('original' in object) && drawn.isVisible(object.id);
  });
}

type DrawnImage = Extract<CanvasObject, { readonly type: 'image' }>;
type DrawnText = Extract<CanvasObject, { readonly type: 'text' }>;

export function imageStatusMarks(images: readonly DrawnImage[], onSelect: (objectId: string) => void): readonly Mark[] {
  const { label, info } = text.canvas.imageStatus;
  // The point (0.5, 0.5) is a share of the frame, so the badge stands at its middle whatever the
  // rotation. `objectId` repeats the id that a click hands to `onSelect`.
  return images.map((image) => ({
    key: `status ${image.id}`,
    className: 'materialized-image-status',
    place: drawnPoint({ frame: image.frame, rotation: rotationOf(image) }, { x: 0.5, y: 0.5 }),
    icon: Image,
    data: { imageStatus: 'empty', objectId: image.id, vqMenuObject: image.id },
    help: { label, title: label, info },
    onClick: () => onSelect(image.id),
  }));
}

/** On 3D texts whose model shows other words than they have. */
export function textModelMarks(
  texts: readonly DrawnText[],
  scale: number,
  onSelect: (objectId: string) => void,
): readonly Mark[] {
  const { label, info } = text.canvas.textModelStatus;
  // The scale is needed here, unlike for the badge on pictures, because this one keeps a distance
  // in pixels from the corner.
  return texts.map((object) => ({
    key: `model ${object.id}`,
    className: 'materialized-image-status materialized-text-model-status',
    place: drawnPoint({ frame: object.frame, rotation: rotationOf(object) }, lowerCorner(object.frame, scale)),
    icon: Box,
    data: { objectId: object.id, vqMenuObject: object.id },
    help: { label, title: label, info },
    onClick: () => onSelect(object.id),
  }));
}

/** Over the frames whose pictures are being made. */
export function generatingMarks(drawn: DrawnObjects, generating: ReadonlySet<string>): readonly Mark[] {
  const { progress: label } = text.imageGeneration;
  // The set may name objects that `drawn` doesn't have, or that are no longer pictures or not
  // visible; these give no mark. The mark covers the whole frame and turns with it, and the
  // spinning icon is a mark nested inside.
  return [...generating].flatMap((id): Mark[] => {
    const object = drawn.get(id);
    if (object?.type !== 'image' || !drawn.isVisible(id)) return [];
    const turning: Mark = { key: 'turning', className: 'materialized-image-turning', icon: LoaderCircle };
    return [
      {
        key: `generating ${id}`,
        className: 'materialized-image-progress',
        place: object.frame,
        rotation: rotationOf(object),
        help: { label, title: label },
        marks: [turning],
      },
    ];
  });
}

const LINK_BUTTON_SIZE = 20;

/**
 * A `link` key that is present but `undefined` counts as no link.
 */
export const hasLink = (object: object): boolean => 'link' in object && object.link !== undefined;

/** Beside the object under the pointer, when a click on it leads somewhere in the show. */
export function linkButtonMarks(
  context: CanvasContext,
  id: string,
  onEdit: (objectId: string) => void,
): readonly Mark[] {
  // Scale is pixels per slide unit, so `1 / scale` is the slide units in one pixel: 2 at a scale
  // of 0.5. It goes to the placement together with the button's size.
  const { scale, slideSize } = context.viewport;
  const object = paintedObject(context, id);
  // The place is looked up only for an object with a link, so a missing object, a missing link and
  // a missing place all end in the same empty result.
  const seen = object && hasLink(object) ? seenPlace(context, id) : undefined;
  if (!object || !seen) return [];
  const { label, title, info } = text.canvas.editLink;
  return [
    {
      key: `link ${object.id}`,
      className: 'materialized-object-link-button',
      place: linkButtonPlacement(seen, 1 / scale, LINK_BUTTON_SIZE, slideSize).center,
      icon: Link,
      data: { vqEditObjectLink: object.id, vqMenuObject: object.id },
      help: { label: label(objectDisplayName(object)), title, info },
      onClick: () => onEdit(object.id),
    },
  ];
}

/** In pixels: in a smaller frame the button would hide the video. */
const LEAST_SIDE = 64;
/**
 * In pixels, from the left side and from the bottom side alike.
 */
const FROM_CORNER = 22;

/** Where a button stands in the lower left corner, as a share of the frame. */
function lowerCorner({ width, height }: Frame, scale: number): Point {
  // The frame is turned into pixels first, so the distance looks the same at any zoom. For a frame
  // of 400 by 200 at a scale of 0.5, that is 200 by 100 pixels, x is 22 / 200 = 0.11 and y is 1 -
  // 22 / 100 = 0.78.
  return { x: FROM_CORNER / (width * scale), y: 1 - FROM_CORNER / (height * scale) };
}

export function playButtonMarks(
  { objects, video }: Pick<CanvasState, 'objects' | 'video'>,
  scale: number,
  onToggle: () => void,
): readonly Mark[] {
  // The state of the video can outlast its object, so the object is looked up anew and its type
  // checked.
  const object = video ? objects.get(video.objectId) : undefined;
  if (!video || object?.type !== 'video') return [];
  const { frame } = object;
  // Size on screen decides, not size on the slide: 160 by 90 at a scale of 0.5 is 80 by 45 pixels,
  // and 45 is below 64, so there is no button until the author zooms in.
  const [width, height] = [frame.width * scale, frame.height * scale];
  if (Math.min(width, height) < LEAST_SIDE) return [];
  const { play, pause, info } = text.canvas.playVideo;
  const label = video.isPlaying ? pause : play;
  return [
    {
      key: 'play',
      className: 'materialized-play-button',
      place: drawnPoint({ frame, rotation: rotationOf(object) }, lowerCorner(frame, scale)),
      icon: video.isPlaying ? Pause : Play,
      data: { vqMenuObject: object.id },
      help: { label, title: label, info },
      onClick: onToggle,
    },
  ];
}

/** Where a file that is dragged over the slide would land. */
export function dropTargetMarks(objects: DrawnObjects, target: string | null): readonly Mark[] {
  // No target, a target that is gone and an object without a frame all show nothing.
  const object = target === null ? undefined : objects.get(target);
  if (!object || !('frame' in object)) return [];
  const data = { vqMediaDropTarget: object.id };
  const className = 'materialized-media-drop-target';
  return [{ key: 'target', className, place: object.frame, rotation: rotationOf(object), data }];
}
