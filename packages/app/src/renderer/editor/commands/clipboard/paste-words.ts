/** Pasted words on the slide: in the empty texts that wait for them, else as a new text. */
import { batchOperation } from '@velmora/core/edits/operations';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { insertFrame, newToolObject } from '../../plans/new-objects.ts';
import { freeFrame } from '../../../../shared/plans/free-frame.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { slideUnits } from '../../plans/slide-units.ts';
import { editTarget, emptyPlace, slideNow, type PasteTarget } from './paste-target.ts';

/**
 * @param missingId the empty text that typing would go to
 * @param titleId the empty text that takes a heading at the beginning
 */
export function pasteWords(
  markdown: string,
  target: PasteTarget,
  missingId?: string,
  titleId?: string,
): Promise<unknown> {
  return editTarget(target, (slide, size, locale) => {
    const slideId = slide.id;
    const empty = (wanted?: string) => slide.objects.find(({ id, text }) => id === wanted && !text?.trim());
    const asked = emptyPlace(slide, target, isText);
    const [missing, title] = [empty(missingId), empty(titleId)];
    const [, heading, below] = TITLED.exec(markdown) ?? [];
    const place = asked ?? missing;
    if (place && title && title !== place && heading !== undefined && below !== undefined) {
      return batchOperation([
        { type: 'setText', slideId, objectId: title.id, value: heading },
        { type: 'setText', slideId, objectId: place.id, value: below },
      ]);
    }
    if (place) {
      const value = place.type === 'text' && place.textStyle === 'title' ? markdown.replace(BOLD_LINE, '$1') : markdown;
      return { type: 'setText', slideId, objectId: place.id, value };
    }
    const isShort = markdown.split('\n').every(({ length }) => length <= SHORT);
    const room = insertFrame(slide, size);
    const placed = target.at ?? { x: room.x, y: room.y };
    const frame = { ...placed, width: Math.min(room.width, size.width), height: slideUnits(size).text.height };
    const given = isShort ? target.at && { at: target.at } : { frame };
    const object = newToolObject('text', given, { size, locale, objects: slide.objects }, markdown);
    const lines = markdown.split('\n').filter((line) => line !== '').length;
    const height = Math.round((lines + 0.5) * slideUnits(size).text.height);
    const begun = object.frame as Frame;
    // The box grows downwards: many lines begin higher, so that the last one is on the slide.
    const tall = { ...begun, y: Math.max(0, Math.min(begun.y, size.height - height)), height };
    const { x, y } = target.at ? tall : freeFrame(tall, slide, size);
    return { type: 'insertObject', slideId, object: { ...object, frame: { ...begun, x, y } } };
  });
}

/** As many letters as a text takes that nobody gave a width. */
const SHORT = 60;

/** Titles look alike, wherever their words come from. */
const BOLD_LINE = /^\*\*([^*\n]+)\*\*$/;

/** A heading, and what stands below it. */
const TITLED = /^#{1,6} (.+)\n+([^]+)$/;

/**
 * Words with a table that went to two empty texts without it, and left it no room: its rows stand between the others.
 *
 * @param ids as for `pasteWords`
 */
export function putRowsBetweenWords(
  markdown: string,
  target: PasteTarget,
  ...[bodyId, titleId]: readonly [string, string | undefined]
): Promise<unknown> {
  const below = titleId === undefined || titleId === bodyId ? undefined : TITLED.exec(markdown)?.[2];
  const value = below ?? markdown;
  return editTarget(target, ({ id: slideId }) => ({ type: 'setText', slideId, objectId: bodyId, value }));
}

/**
 * Where several lines go when an empty text was selected: there, or below the title when that was it. With them the title
 * while it waits for words, too.
 */
export function askedTexts(target: PasteTarget): readonly [bodyId: string, titleId?: string] | undefined {
  const slide = slideNow(target);
  const asked = slide && emptyPlace(slide, target, isText);
  if (!asked) return undefined;
  const hierarchy = slideHierarchy(slide);
  const emptyText = (style: string) =>
    slide.objects.find(
      (object) =>
        object.type === 'text' &&
        object.textStyle === style &&
        !object.text?.trim() &&
        !hierarchy.hasFlag(object.id, 'locked'),
    );
  const title = emptyText('title');
  const body = title?.id === asked.id ? emptyText('body') : asked;
  return body && (title ? [body.id, title.id] : [body.id]);
}

const isText = ({ type }: SlideObject): boolean => type === 'text';
