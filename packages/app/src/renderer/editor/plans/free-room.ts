/** Where a table, a chart, a picture or a text goes that nobody has placed: beside what the slide shows, if there is room. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { largestFreeRectangle } from '@velmora/core/geometry/free-rectangle';
import { frameCenter } from '@velmora/core/geometry/plane';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { sumOfTracks } from '@velmora/core/objects/tables/tracks';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { freeFrame } from '../../../shared/plans/free-frame.ts';
import { boundsWithCopies } from '../../../shared/plans/object-bounds.ts';
import { areaOf, besideAll, insertFrame, isNarrow, isTitlePlace, overlap } from './new-objects.ts';
import { insetArea, wholeFrameAround } from './slide-units.ts';
import type { WordSizes } from './word-sizes.ts';

const GAP = 20;

/** @param needs the room that the words take, which mostly is less than their boxes have */
export function freeRoom(slide: ResolvedSlide, size: SlideSize, needs: WordSizes = {}): Frame {
  const room = insertFrame(slide, size);
  const taken = shownBoxes(slide, size, needs);
  if (!taken.some((box) => overlap(box, room))) return room;
  const besideLines = () => besideAll(room, shownBoxes(slide, size, needs, 'lines'), size);
  const onOtherSide = () => elsewhere(room, [...taken, ...layoutWordsBeside(room, slide)], size);
  return besideAll(room, taken, size) ?? besideLines() ?? onOtherSide() ?? freeFrame(room, slide, size);
}

/** Pictures can be small: rather so than on the words. */
export function freePictureRoom(slide: ResolvedSlide, size: SlideSize, needs: WordSizes = {}): Frame {
  const room = freeRoom(slide, size, needs);
  const taken = shownBoxes(slide, size, needs, 'lines');
  if (!taken.some((box) => overlap(box, room))) return room;
  const left = [insertFrame(slide, size), insetArea(size)].flatMap((area) => largestFreeRectangle(area, taken) ?? []);
  return left.find((frame) => !isNarrow(frame, size)) ?? room;
}

/** A table that needs more than the usual room takes it, unless something is in the way, or a text of the layout beside it. */
export function freeTableRoom(
  wanted: SlideSize,
  slide: ResolvedSlide,
  size: SlideSize,
  needs: WordSizes = {},
  area = insetArea(size),
): Frame {
  const free = freeRoom(slide, size, needs);
  const room = overlap(free, area) ?? free;
  const width = Math.max(room.width, Math.min(wanted.width, area.width));
  const height = Math.max(room.height, Math.min(wanted.height, area.height));
  const x = clamp(Math.round(room.x + (room.width - width) / 2), area.x, Math.max(area.x, area.x + area.width - width));
  const y = clamp(room.y, area.y, Math.max(area.y, area.y + area.height - height));
  const wide = { ...room, x, width };
  const beside = layoutWordsBeside(room, slide);
  const isClear = (frame: Frame) =>
    !beside.some((words) => overlap(words, frame)) && isFree([frame], slide, size, needs);
  return [{ ...wide, y, height }, wide].find(isClear) ?? room;
}

/** What the layout itself says there, such as the name of the section. Some of it shows only once there is one. */
function layoutWordsBeside(room: Frame, { objects, provenance }: ResolvedSlide): readonly Frame[] {
  return objects.flatMap((object) => {
    const { level = 'slide', placeholder } = ownEntry(provenance.objects, object.id) ?? {};
    if (object.type !== 'text' || level === 'slide' || placeholder || !holdsWords(object.text)) return [];
    const { frame } = object;
    const isLevel = frame.y < room.y + room.height && frame.y + frame.height > room.y;
    return isLevel && !overlap(frame, room) ? [frame] : [];
  });
}

/** A text keeps its size, and begins where the free room does. */
export function freeTextFrame(wanted: Frame, slide: ResolvedSlide, size: SlideSize, needs: WordSizes = {}): Frame {
  const free = untakenFrame(wanted, slide, size, shownBoxes(slide, size, needs));
  if (free) return free;
  const { x, y } = freeRoom(slide, size, needs);
  return { ...wanted, x: Math.round(x), y: Math.round(y) };
}

/** A picture keeps its shape, and stays as large as it was wanted where it hides nothing. */
export function freePictureFrame(wanted: Frame, slide: ResolvedSlide, size: SlideSize, needs: WordSizes = {}): Frame {
  const free = untakenFrame(wanted, slide, size, shownBoxes(slide, size, needs));
  if (free) return free;
  const room = freePictureRoom(slide, size, needs);
  const scale = Math.min(1, room.width / wanted.width, room.height / wanted.height);
  const side = (length: number) => Math.max(1, Math.round(length * scale));
  return wholeFrameAround(frameCenter(room), side(wanted.width), side(wanted.height));
}

/**
 * A picture that was dropped in a free place leaves free what it would hide in its own size. Dropped on something it stays
 * as it is.
 */
export function droppedPictureFrame(
  wanted: Frame,
  at: Point,
  slide: ResolvedSlide,
  size: SlideSize,
  needs: WordSizes = {},
): Frame {
  const isOnSomething = !isFree([{ ...at, width: 1, height: 1 }], slide, size, needs);
  if (isOnSomething || isFree([wanted], slide, size, needs)) return wanted;
  const inRoom = freePictureFrame(wanted, slide, size, needs);
  const [area, { width, height }] = [insetArea(size), inRoom];
  const x = Math.round(clamp(at.x - width / 2, area.x, area.x + area.width - width));
  const y = Math.round(clamp(at.y - height / 2, area.y, area.y + area.height - height));
  const there = { x, y, width, height };
  return isFree([there], slide, size, needs) ? there : inRoom;
}

/** Whether nothing lies under the frames that the slide shows. */
export function isFree(frames: readonly Frame[], slide: ResolvedSlide, size: SlideSize, needs?: WordSizes): boolean {
  const taken = shownBoxes(slide, size, needs ?? {});
  return !frames.some((frame) => taken.some((box) => overlap(box, frame)));
}

function untakenFrame(
  wanted: Frame,
  slide: ResolvedSlide,
  size: SlideSize,
  taken: readonly Frame[],
): Frame | undefined {
  return [wanted, freeFrame(wanted, slide, size)].find((frame) => !taken.some((box) => overlap(box, frame)));
}

/** As much of the largest free place as the room had. */
function elsewhere(room: Frame, taken: readonly Frame[], size: SlideSize): Frame | undefined {
  const free = largestFreeRectangle(insetArea(size), taken);
  if (!free) return undefined;
  const [width, height] = [Math.min(free.width, room.width), Math.min(free.height, room.height)];
  const x = Math.min(Math.max(room.x, free.x), free.x + free.width - width);
  const y = Math.min(Math.max(room.y, free.y), free.y + free.height - height);
  const found = { x, y, width, height };
  return areaOf(found) >= areaOf(room) / 4 && !isNarrow(found, size) ? found : undefined;
}

/**
 * What the author has put there, and the places of the layout that are filled or will be.
 *
 * @param texts whether they take the whole width of their boxes, or what their longest line does
 */
function shownBoxes(
  { objects, provenance }: ResolvedSlide,
  size: SlideSize,
  needs: WordSizes,
  texts: 'boxes' | 'lines' = 'boxes',
): readonly Frame[] {
  const drawn = drawnObjects(objects);
  return objects.flatMap((object) => {
    const { level, placeholder } = ownEntry(provenance.objects, object.id) ?? {};
    const isAwaited = isTitlePlace(object.id); // every slide gets one
    const isKept = placeholder === true && (isAwaited || holdsWords(object.text) || object.file !== undefined);
    const shown = drawn.get(object.id);
    if (!(level === 'slide' || isKept) || !shown || object.type === 'group' || !drawn.isVisible(object.id)) return [];
    const box = 'frame' in object ? boundsWithCopies(drawn, shown) : undefined;
    if (!box || (box.width >= size.width && box.height >= size.height)) return [];
    const need = ownEntry(needs, object.id);
    const height = shownHeight(object, box, need);
    const y = box.y + (box.height - height) * shareAbove(object);
    const { x, width } = texts === 'lines' ? shownLines(object, box, need) : box;
    return [{ x: x - GAP, y: y - GAP, width: width + 2 * GAP, height: height + 2 * GAP }];
  });
}

/** As high as what the object shows. Records of tables don't tell how high they are. */
function shownHeight(
  object: SlideObject,
  { height }: Pick<Frame, 'height'>,
  need: WordSizes[string] | undefined,
): number {
  if (!need || ('rotation' in object && object.rotation)) return height;
  if (!('height' in need)) return object.type === 'table' ? Math.max(height, sumOfTracks(need)) : height;
  return object.type === 'text' ? Math.min(height, need.height) : height;
}

/** From where to where the lines of a text go. */
function shownLines(object: SlideObject, box: Frame, need: WordSizes[string] | undefined): Pick<Frame, 'x' | 'width'> {
  const isUpright = object.type === 'text' && !object.rotation;
  return isUpright && need && 'ink' in need ? { x: box.x + need.ink.x, width: need.ink.width } : box;
}

/** How much of the room that its words leave a text has above them. */
function shareAbove(object: SlideObject): number {
  const { verticalAlign = 'top' } = object.type === 'text' ? object : {};
  return { top: 0, center: 0.5, bottom: 1 }[verticalAlign];
}
