/** A picture whose crop is open: brackets at its frame, and around it, dimmed, what the frame cuts off. */
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { text } from '@velmora/core/interface/text/current-text';
import { pathContoursOnFrame } from '@velmora/core/geometry/path-paint';
import { frameAround } from '@velmora/core/geometry/plane';
import { roundedOutlinePath } from '@velmora/core/objects/geometry/shape-outlines';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { wholePicture } from '../../geometry/crop.ts';
import { RESIZE_HANDLES } from '../../geometry/resize.ts';
import type { CropView } from '../canvas-store.ts';
import type { CropPresses } from '../gestures/crop-editor.ts';
import { resizeCursor } from './handles.ts';
import type { Mark } from './marks.ts';

/**
 * The marks go from back to front, and showMarks keeps that order in the page: the whole picture,
 * its frame, and the window that carries the resize handles. The last is no button itself; only
 * the handles in it are.
 */
export function cropMarks(crop: CropView | null, presses: CropPresses): readonly Mark[] {
  if (!crop) return [];
  const { picture, name, type } = crop;
  const { frame, rotation } = picture;
  const { cropTrim } = text.canvas;
  const label = text.canvas.crop(name, type);
  const help = { label, title: cropTrim.title, info: label, rows: text.infoView.rows.canvasCrop };
  const surface = (key: string, place: Frame): Mark => ({
    key,
    className: 'materialized-crop-object',
    place,
    rotation,
    help,
    // Both surfaces pass null for the handle: the press took hold of the picture and not of a side
    // or corner.
    onPress: (event) => presses.drag(null, event),
  });
  return [
    surface('picture', pictureOnSlide(picture)),
    surface('frame', frame),
    {
      key: 'window',
      className: 'materialized-crop-window',
      place: frame,
      rotation,
      marks: RESIZE_HANDLES.toReversed().map((handle) => ({
        key: handle,
        className: `materialized-crop-handle is-${handle}`,
        cursor: resizeCursor(handle, rotation),
        help: { ...cropTrim, label: cropTrim.label(name, text.canvas.handles[handle]) },
        onPress: (event) => presses.drag(handle, event),
      })),
    },
  ];
}

/**
 * The box of the whole picture in units of the slide. Its middle is worked out as a share of the
 * frame, which drawnPoint then carries through scale and rotation. With a frame 400 wide and a box
 * 800 wide that begins at -100, the share across is (-100 + 400) / 400 = 0.75.
 */
function pictureOnSlide(picture: CropView['picture']): Frame {
  const { frame, box } = wholePicture(picture);
  const { scale = { x: 1, y: 1 }, rotation } = picture;
  const middle = { x: (box.x + box.width / 2) / frame.width, y: (box.y + box.height / 2) / frame.height };
  // The box itself stays unturned, since the mark adds the rotation. CSS turns an element about
  // its middle by default, so only the middle has to be in the right place here.
  return frameAround(drawnPoint({ frame, rotation, scale }, middle), box.width * scale.x, box.height * scale.y);
}

/** @param card lies on the slide, in its units */
export function createCropOverflow(card: HTMLElement): (crop: CropView | null) => void {
  const overflow = document.createElement('div');
  overflow.className = 'materialized-crop-overflow';
  overflow.ariaHidden = 'true';
  let shown: CropView | null = null;
  let copies: readonly HTMLElement[] = [];
  return (crop) => {
    // Crops are compared by identity, so a changed crop has to come as a new object to be seen.
    if (crop === shown) return;
    if (!crop) overflow.remove();
    else {
      // The copies are only made anew when the list of images is another one; a crop that merely
      // moves lays out those that are there. After closing, shown is null, so the next crop makes
      // copies and puts the overflow back into the card.
      if (crop.images !== shown?.images) {
        copies = crop.images.map((image) => image.cloneNode() as HTMLElement);
        overflow.replaceChildren(...copies);
        card.append(overflow);
      }
      layOut(overflow, copies, crop);
    }
    shown = crop;
  };
}

/**
 * The box counts from the corner of the frame, so the copies go inside an element that stands at
 * the frame. Turn and scale are set on that element, and the copies and the clip path follow it
 * together.
 */
function layOut(
  overflow: HTMLElement,
  copies: readonly HTMLElement[],
  { picture, mask, cornerRadius }: CropView,
): void {
  const { frame, box } = wholePicture(picture);
  place(overflow, frame);
  overflow.style.rotate = `${picture.rotation}deg`;
  overflow.style.scale = picture.scale ? `${picture.scale.x} ${picture.scale.y}` : '';
  for (const copy of copies) place(copy, box);
  // Everything but the hole in which the slide's own picture is seen.
  const { x, y, width, height } = box;
  // The hole is moved to 0, 0 because a clip path counts from the corner of the element that it
  // clips.
  const outline = pathGeometryContours(mask ?? roundedOutlinePath(frame, cornerRadius));
  const hole = pathContoursOnFrame(outline, { ...frame, x: 0, y: 0 });
  // By the evenodd rule, what lies inside both this rectangle and the hole is cut away, whichever
  // way the outlines run.
  const around = `M${x} ${y}h${width}v${height}h${-width}Z`;
  overflow.style.clipPath = `path(evenodd, '${around} ${writePathData(hole, { precision: 3 })}')`;
}

/**
 * Plain pixels will do here, since the card is laid out in units of the slide.
 */
function place({ style }: HTMLElement, { x, y, width, height }: Frame): void {
  for (const [side, length] of Object.entries({ left: x, top: y, width, height })) {
    style.setProperty(side, `${length}px`);
  }
}
