/** Which objects and words a step changed: who has the caret in one of them means these steps first. */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { TextPlace } from '../../shared/contracts/runtime-edits.ts';

type Slides = Pick<PresentationRecord, 'slides'>;

interface TouchedPlace extends TextPlace {
  /** The slide itself has the object, not its layout. */
  readonly isOwn: boolean;
}

/** By `placeKey`. */
export type Places = ReadonlyMap<string, TouchedPlace>;

export const NO_PLACES: Places = new Map();

export const placeKey = ({ slideId, objectId = '' }: TextPlace): string => `${slideId}\0${objectId}`;

/** Of slides that stood before and after. Those that stayed the same record aren't looked into. */
export function placesBetween(before: Slides, after: Slides): Places {
  if (before === after) return NO_PLACES;
  const old = new Map(before.slides.map((slide) => [slide.id, slide]));
  const places = after.slides.flatMap((slide) => {
    const was = old.get(slide.id);
    return !was || was === slide ? [] : changedIn(was, slide);
  });
  return new Map(places.map((place) => [placeKey(place), place]));
}

function changedIn(was: SlideRecord, is: SlideRecord): TouchedPlace[] {
  const slideId = is.id;
  const objectIds = new Set([...changedKeys(was.objects, is.objects), ...changedKeys(was.text, is.text)]);
  const objects = Array.from(objectIds, (objectId) => ({ slideId, objectId, isOwn: isOwnOf(is, objectId) }));
  const isMore = objects.length === 0 || (was.notes ?? '') !== (is.notes ?? '');
  return isMore ? [...objects, { slideId, isOwn: false }] : objects;
}

function changedKeys<Value>(was: Readonly<Record<string, Value>>, is: Readonly<Record<string, Value>>): string[] {
  return Object.keys({ ...was, ...is }).filter((key) => !sameData(ownEntry(was, key), ownEntry(is, key)));
}

/** Whether somebody has deleted all of them, by themselves or with their slides. */
export function areGone(places: Places, { slides }: Slides): boolean {
  if (places.size === 0) return false;
  const wanted = new Set(Array.from(places.values(), ({ slideId }) => slideId));
  const standing = new Map(slides.flatMap((slide) => (wanted.has(slide.id) ? [[slide.id, slide] as const] : [])));
  return Array.from(places.values()).every(({ slideId, objectId, isOwn }) => {
    const slide = standing.get(slideId);
    return !slide || (isOwn && !isOwnOf(slide, objectId!));
  });
}

const isOwnOf = ({ objects }: SlideRecord, objectId: string): boolean => ownEntry(objects, objectId)?.type === 'own';
