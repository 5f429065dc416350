/** Pasted words and tables on the slide: in the empty place that is selected for them, else as a new object. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { insertFrame, newToolObject } from '../../plans/new-objects.ts';
import { slideHierarchy } from '../../plans/slide-hierarchy.ts';
import { slideUnits } from '../../plans/slide-units.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { selectedObjectsOf } from '../../state/shown-objects.ts';
import { editTarget, type PasteTarget } from './paste-target.ts';
import type { PastedTable } from './pasted-table.ts';

export function pasteTable({ columns, rows, markdown }: PastedTable, target: PasteTarget): Promise<unknown> {
  return editTarget(target, (slide, size) => {
    const slideId = slide.id;
    const place = target.at ? undefined : emptyPlace(slide, (object) => !TAKES_WORDS.has(object.type));
    if (place) return { type: 'setText', slideId, objectId: place.id, value: markdown, fill: 'table' };
    const room = insertFrame(slide, size);
    const frame = target.at
      ? keptInside({ ...room, ...target.at, height: rows * slideUnits(size).text.height }, size)
      : room;
    const columnWidths = Array.from({ length: columns }, () => Math.max(1, Math.round(room.width / columns)));
    const object = { type: 'table', frame: { x: frame.x, y: frame.y }, columnWidths, text: markdown };
    return { type: 'insertObject', slideId, object };
  });
}

/** As many letters as a text takes that nobody gave a width. */
const SHORT = 60;

export function pasteWords(markdown: string, target: PasteTarget): Promise<unknown> {
  return editTarget(target, (slide, size, locale) => {
    const slideId = slide.id;
    const place = target.at ? undefined : emptyPlace(slide, (object) => object.type === 'text');
    if (place) return { type: 'setText', slideId, objectId: place.id, value: markdown };
    const isShort = markdown.split('\n').every(({ length }) => length <= SHORT);
    const room = insertFrame(slide, size);
    const placed = target.at ?? { x: room.x, y: room.y };
    const frame = { ...placed, width: Math.min(room.width, size.width), height: slideUnits(size).text.height };
    const given = isShort ? target.at && { at: target.at } : { frame };
    return {
      type: 'insertObject',
      slideId,
      object: newToolObject('text', given, { size, locale, objects: slide.objects }, markdown),
    };
  });
}

const TAKES_WORDS: ReadonlySet<string> = new Set(['text', 'shape']);

/** The placeholder that is selected alone and still waits for something. */
function emptyPlace(slide: ResolvedSlide, takes: (object: SlideObject) => boolean): SlideObject | undefined {
  const { selection } = runtimeNow().snapshot!.document;
  const [object, ...more] = selectedObjectsOf(slide, selection.activeSlideId === slide.id ? selection.objectIds : []);
  if (!object || more.length > 0 || object.text || object.file !== undefined || !takes(object)) return undefined;
  const isPlaceholder = ownEntry(slide.provenance.objects, object.id)?.placeholder === true;
  return isPlaceholder && !slideHierarchy(slide).hasFlag(object.id, 'locked') ? object : undefined;
}

function keptInside(frame: Frame, size: SlideSize): Frame {
  const inside = (place: number, room: number, length: number) => Math.max(0, Math.min(place, room - length));
  return {
    ...frame,
    x: Math.round(inside(frame.x, size.width, frame.width)),
    y: Math.round(inside(frame.y, size.height, frame.height)),
  };
}
