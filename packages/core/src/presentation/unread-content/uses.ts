/**
 * What a file of a newer minor format holds that this version doesn't know, and what it still has to know about it:
 * which files it names, which objects it keeps back, and that it belongs to a slide that is copied.
 */
import { isRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { isPresentationFilePath } from '../../base/names/member-paths.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import { isKeyedList, itemKey, itemsByKey } from './keyed-lists.ts';

/** Goes with the record of a presentation or a theme file, so that saving loses nothing. */
export interface UnreadContent {
  /** The JSON file as it stood, and as this version would have written what it read of it. */
  readonly source?: PlainRecord;
  readonly read?: PlainRecord;
  readonly markdownBlocks?: readonly UnreadMarkdownBlock[];
}

export interface UnreadMarkdownBlock {
  readonly text: string;
  /** The slide on whose page the block stands. */
  readonly page?: string;
  readonly section?: string;
  readonly after?: string;
}

/** Tells every part of `source` that `read` lacks, each as a whole and with its place. */
export function forEachUnreadPart(
  source: unknown,
  read: unknown,
  report: (part: unknown, at: KeyPath) => void,
  at: KeyPath = [],
): void {
  if (Array.isArray(source)) {
    forEachUnreadItem(source, Array.isArray(read) ? read : [], report, at);
  } else if (isRecord(source)) {
    for (const [key, value] of Object.entries(source)) {
      const known = isRecord(read) ? ownEntry(read, key) : undefined;
      if (known === undefined) report(value, [...at, key]);
      else forEachUnreadPart(value, known, report, [...at, key]);
    }
  }
}

function forEachUnreadItem(
  source: readonly unknown[],
  read: readonly unknown[],
  report: (part: unknown, at: KeyPath) => void,
  at: KeyPath,
): void {
  if (!isKeyedList(source, read)) {
    if (source.length !== read.length) return;
    source.forEach((item, index) => forEachUnreadPart(item, read[index], report, [...at, index]));
    return;
  }
  const known = itemsByKey(read);
  for (const item of source) {
    const key = itemKey(item);
    if (key === undefined) continue;
    if (known.has(key)) forEachUnreadPart(item, known.get(key), report, [...at, key]);
    else report(item, [...at, key]);
  }
}

/** The parts of a presentation's record that decide whether unread content is still in use. */
interface UsingPresentation {
  readonly slides: readonly { readonly id: string; readonly objects: Readonly<Record<string, ObjectEntry>> }[];
  readonly unread?: UnreadContent;
}

export interface UnreadFileUse {
  readonly kind: 'unread';
  /** Null for what belongs to no slide that we know. */
  readonly slideId: string | null;
}

/** The files that unread content names. What was deleted with its slide or its object names none. */
export function unreadFileUses({ slides, unread }: UsingPresentation): [file: string, use: UnreadFileUse][] {
  if (!unread?.source || !unread.read) return [];
  const objects = new Map(slides.map((slide) => [slide.id, slide.objects]));
  const uses: [string, UnreadFileUse][] = [];
  forEachUnreadPart(unread.source, unread.read, (part, [root, slideId, member, objectId, ...rest]) => {
    const isInSlide = root === 'slides' && member !== undefined;
    if (isInSlide) {
      const held = objects.get(String(slideId));
      const isInObject = member === 'objects' && rest.length > 0;
      if (!held || (isInObject && !Object.hasOwn(held, String(objectId)))) return;
    }
    for (const file of filesIn(part))
      uses.push([file, { kind: 'unread', slideId: isInSlide ? String(slideId) : null }]);
  });
  return uses;
}

export function filesIn(value: unknown): string[] {
  if (isPresentationFilePath(value)) return [value];
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(filesIn) : [];
}

/** The ids of a slide's own objects that are kept back because this version doesn't know them. */
export function unreadObjectIds(unread: UnreadContent | undefined, slideId: string): string[] {
  const known = itemsByKey(objectList(unread?.read, slideId));
  const ids = objectList(unread?.source, slideId).flatMap((item) => (isRecord(item) ? (itemKey(item) ?? []) : []));
  return [...new Set(ids)].filter((id) => !known.has(id));
}

function objectList(file: PlainRecord | undefined, slideId: string): readonly unknown[] {
  const slides = file?.slides;
  const slide = isRecord(slides) ? ownEntry(slides, slideId) : undefined;
  return isRecord(slide) && Array.isArray(slide.objects) ? slide.objects : [];
}

/** A slide of which there is a copy now. */
export type CopiedSlide = readonly [source: string, copy: string];

/** The same content where it also belongs to the copies of slides; the very same when it concerns none of them. */
export function duplicatedUnread(
  unread: UnreadContent | undefined,
  copies: readonly CopiedSlide[],
): UnreadContent | undefined {
  if (!unread) return unread;
  const { source, read, markdownBlocks = [] } = unread;
  const files = source && read && { source: withCopiedSlides(source, copies), read: withCopiedSlides(read, copies) };
  const blocks = markdownBlocks.flatMap((block) =>
    copies.flatMap(([page, copy]) => (block.page === page ? [{ ...block, page: copy }] : [])),
  );
  if (blocks.length === 0 && files?.source === source && files?.read === read) return unread;
  return { ...unread, ...files, ...(blocks.length > 0 && { markdownBlocks: [...markdownBlocks, ...blocks] }) };
}

function withCopiedSlides(file: PlainRecord, copies: readonly CopiedSlide[]): PlainRecord {
  const slides = isRecord(file.slides) ? file.slides : {};
  const copied = copies.filter(([id]) => Object.hasOwn(slides, id)).map(([id, copy]) => [copy, slides[id]] as const);
  return copied.length > 0 ? { ...file, slides: Object.fromEntries([...Object.entries(slides), ...copied]) } : file;
}
