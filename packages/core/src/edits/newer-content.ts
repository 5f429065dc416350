/**
 * Content of a newer format that this version keeps without understanding it. A copy would lose it, so what has some
 * can't be copied here.
 */
import { isRecord, ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { PresentationOperationRefusedError } from '../messages/refused-operation.ts';
import type { PresentationRecord, SlideRecord } from '../presentation/file/records.ts';
import { newerSlideSource, slideRecordSource } from '../presentation/file/write-json-member.ts';
import { itemKey } from '../presentation/unread-content/keyed-lists.ts';
import { forEachUnreadPart, type UnreadContent } from '../presentation/unread-content/uses.ts';
import { formatVersionStanding } from '../values/format-version.ts';

export interface NewerContentSource {
  readonly format?: string;
  /** That of the presentation. */
  readonly unread?: UnreadContent | undefined;
  readonly slide?: SlideRecord | undefined;
  /** That of the slide's layout and of the master. */
  readonly theme?: readonly (UnreadContent | undefined)[];
}

/** Those of the objects that hold something newer, be it in their records or in the animation that a copy takes along. */
export function newerObjects(
  slideId: string,
  objectIds: readonly string[],
  { format, unread, slide, theme = [] }: NewerContentSource,
  withAnimation = true,
): readonly string[] {
  const [saved, written] = [unread?.source, unread?.read].map((file) => slideOf(file, slideId));
  const scenes = [[saved, written], sharedSlide(format, slide), ...theme.map((each) => [each?.source, each?.read])];
  const newer = new Set(
    scenes.flatMap(([source, read]) => (source ? objectsWithUnread(source, read, withAnimation) : [])),
  );
  return newer.size === 0 ? [] : objectIds.filter((id) => newer.has(id));
}

export function refuseNewerObjects(
  action: 'copy' | 'duplicate',
  slideId: string,
  objectIds: readonly string[],
  source: NewerContentSource,
): void {
  const ids = newerObjects(slideId, objectIds, source);
  if (ids.length > 0)
    throw new PresentationOperationRefusedError({ code: 'edit.newer-objects', values: { action, ids } });
}

/**
 * Why objects that couldn't be read stand in the way of others with their ids: a newer version wrote them, or somebody
 * made a mistake in the file.
 *
 * @param format that of the presentation
 */
export function unreadObjectsRefusal(
  format: string,
  change: 'promotion' | 'layout' | 'theme',
  ids: readonly string[],
): AuthorMessage {
  const isNewer = formatVersionStanding(format) !== 'readable';
  return { code: isNewer ? 'edit.newer-objects-inherited' : 'edit.unread-objects-inherited', values: { change, ids } };
}

/** The slides that hold something newer, wherever on them. */
export function newerSlides(
  slideIds: readonly string[],
  { format, unread, slides }: Pick<PresentationRecord, 'format' | 'unread' | 'slides'>,
): readonly string[] {
  const pages = new Set(unread?.markdownBlocks?.flatMap(({ page }) => page ?? []));
  return slideIds.filter((id) => {
    if (pages.has(id)) return true;
    const slide = slides.find((each) => each.id === id);
    const scenes = [[slideOf(unread?.source, id), slideOf(unread?.read, id)], sharedSlide(format, slide)];
    let isNewer = false;
    for (const [source, read] of scenes) if (source) forEachUnreadPart(source, read, () => (isNewer = true));
    return isNewer;
  });
}

export function refuseNewerSlides(slideIds: readonly string[], presentation: Parameters<typeof newerSlides>[1]): void {
  const ids = newerSlides(slideIds, presentation);
  if (ids.length > 0) throw new PresentationOperationRefusedError({ code: 'edit.newer-slides', values: { ids } });
}

/** With what a colleague with a newer version wrote, who edits the presentation at the same time, and without it. */
function sharedSlide(format: string | undefined, slide: SlideRecord | undefined): readonly PlainRecord[] {
  if (!slide || formatVersionStanding(format) !== 'newer-minor') return [];
  const known = slideRecordSource(slide);
  return [newerSlideSource(slide, known), known];
}

function slideOf(file: PlainRecord | undefined, slideId: string): PlainRecord | undefined {
  const slides = file?.slides;
  const slide = isRecord(slides) ? ownEntry(slides, slideId) : undefined;
  return isRecord(slide) ? slide : undefined;
}

/** The objects of a slide's or a layout's record that each unread part belongs to. */
function objectsWithUnread(source: PlainRecord, read: unknown, withAnimation: boolean): readonly string[] {
  const ids: string[] = [];
  const note = (part: unknown, at: KeyPath): void => {
    const depth = ownEntry(OWNED_AT, String(at[0])) ?? 0;
    if (at.length < depth) {
      for (const [key, each] of entriesOf(part)) note(each, [...at, key]);
      return;
    }
    const owner = ownerOf(part, at, source, withAnimation);
    if (owner !== undefined) ids.push(owner);
    // Whatever stands in an object that nobody knows has a parent that can't be copied without it.
    if (at[0] === 'objects' && at.length === 2 && isRecord(part) && typeof part.parent === 'string')
      ids.push(part.parent);
  };
  forEachUnreadPart(source, read, note);
  return ids;
}

/** How many keys lead to something that belongs to one object. */
const OWNED_AT: Readonly<Record<string, number>> = { objects: 2, overrides: 2, initial: 2, steps: 4 };

function entriesOf(value: unknown): (readonly [key: string, value: unknown])[] {
  if (Array.isArray(value)) return value.map((item) => [itemKey(item) ?? '', item] as const);
  return isRecord(value) ? Object.entries(value) : [];
}

function ownerOf(part: unknown, at: KeyPath, slide: PlainRecord, withAnimation: boolean): string | undefined {
  const [member, key, group, name] = at.map(String);
  if (member === 'objects' || member === 'overrides') return key;
  if (!withAnimation) return undefined;
  if (member === 'initial') return key && objectOfCurve(key);
  if (member !== 'steps' || name === undefined) return undefined;
  if (group === 'curves') return objectOfCurve(name);
  if (group === 'effects') return name;
  return group === 'cues' ? cuedObject(part, at, slide) : undefined;
}

function objectOfCurve(name: string): string {
  return name.slice(0, Math.max(0, name.indexOf('.')));
}

function cuedObject(part: unknown, at: KeyPath, slide: PlainRecord): string | undefined {
  if (at.length === 4 && isRecord(part)) return typeof part.object === 'string' ? part.object : undefined;
  const steps: unknown = slide.steps;
  const step = Array.isArray(steps) ? steps.find((each: unknown) => isRecord(each) && each.id === at[1]) : undefined;
  const cue: unknown = isRecord(step) && isRecord(step.cues) ? ownEntry(step.cues, String(at[3])) : undefined;
  return isRecord(cue) && typeof cue.object === 'string' ? cue.object : undefined;
}
