/**
 * Which objects of a slide hold its words.
 *
 * Words stand in text blocks named after objects. A block that names no object isn't lost: it shows in the master's
 * default text box, as an object of its own. That happens to words whose layout was changed under them.
 */
import { compareText } from '../base/data/lists.ts';
import { ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import { visualMediaTypeForPath } from '../base/names/member-paths.ts';
import { pushIssue } from '../issues/issue-list.ts';
import { IN_MARKDOWN_FILE, markdownBlockLocation, slideRecordLocation } from '../issues/issue-places.ts';
import type { Issue } from '../issues/issue.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import { holdsWords } from '../objects/object-words.ts';
import { isPlaceholderType, presentationObjectHolds, type ObjectType } from '../objects/object-types.ts';
import type { PresentationRecord, SlideRecord } from '../presentation/file/records.ts';
import type { LayoutRecord, ThemeMaster } from '../themes/records.ts';
import { unsupportedKinds } from './nodes/unsupported-markdown.ts';
import type { ResolvedSlide, WritableTexts } from './resolution-types.ts';

export function slideWordObjects({ objects }: SlideRecord, layout: LayoutRecord | undefined): WritableTexts {
  const placeholders: string[] = [];
  const tablePlaceholders: string[] = [];
  for (const [id, entry] of Object.entries(layout?.scene.objects ?? {})) {
    if (entry.type !== 'own' || entry.placeholder !== true) continue;
    const { type } = entry.object;
    const change = ownEntry(objects, id);
    if (type === 'text') placeholders.push(id);
    else if (isPlaceholderType(type)) {
      const filled = filledPlaceholderKind(type, change?.type === 'override' ? change.properties : undefined);
      if (presentationObjectHolds(filled) === 'words') tablePlaceholders.push(id);
    }
  }
  const own = Object.entries(objects).flatMap(([id, entry]) =>
    entry.type === 'own' && presentationObjectHolds(entry.object.type) === 'words' ? [id] : [],
  );
  return { placeholders, tablePlaceholders, own };
}

// Placeholders and what fills them

/** Whether a placeholder becomes this kind when it is filled with words. */
export function isWordFillType(type: unknown): type is 'table' | 'chart' {
  return type === 'table' || type === 'chart';
}

export function isPictureFile(file: unknown): file is string {
  return typeof file === 'string' && visualMediaTypeForPath(file) !== undefined;
}

/** What a placeholder is on a slide that changes it so. */
export function filledPlaceholderKind(type: ObjectType, { type: filling, file }: PlainRecord = {}): ObjectType {
  if (type === 'text') return type;
  if (isPictureFile(file)) return visualMediaTypeForPath(file)!;
  return isWordFillType(filling) ? filling : type;
}

// Words without an object

/** The text blocks that show in default boxes, each by the id of the object that it becomes. */
export function orphanTextBlockIds(
  slide: SlideRecord,
  layout: LayoutRecord | undefined,
  master: ThemeMaster,
  /** Blocks that an author is just emptying: their boxes stay for as long. */
  extraNames: ReadonlySet<string> = new Set(),
): ReadonlyMap<string, string> {
  const { objects, text, unreadObjects = [] } = slide;
  const inherited = [layout?.scene.objects, master.scene?.objects];
  const isInherited = (id: string) => inherited.some((entries) => ownEntry(entries, id) !== undefined);
  const { placeholders, tablePlaceholders, own } = slideWordObjects(slide, layout);
  const taken = new Set([...placeholders, ...tablePlaceholders, ...own, ...unreadObjects]);
  const isOrphan = (name: string) => {
    const entry = ownEntry(objects, name);
    if (taken.has(name) || entry?.type === 'own') return false;
    if (holdsWords(ownEntry(text, name))) return true;
    return extraNames.has(name) && (entry?.type !== 'removal' || isInherited(name));
  };

  const names = [...new Set([...Object.keys(text), ...extraNames])].filter(isOrphan).sort(compareText);
  if (names.length === 0) return new Map();
  const used = new Set([
    ...inherited.flatMap((entries) => Object.keys(entries ?? {})),
    ...Object.keys(objects),
    ...unreadObjects,
    ...names,
  ]);
  return new Map(
    names.map((name) => {
      const id = isInherited(name) ? freeId(name, used) : name;
      used.add(id);
      return [id, name];
    }),
  );
}

function freeId(name: string, used: ReadonlySet<string>): string {
  let number = 2;
  while (used.has(`${name}-${number}`)) number += 1;
  return `${name}-${number}`;
}

/** A presentation with what its slides became. */
export interface ResolvedDeck {
  readonly record: PresentationRecord;
  readonly slides: readonly ResolvedSlide[];
}

/** Warns of words that an edit has put into default boxes, and names the empty placeholders where they could stand. */
export function textInDefaultBoxIssues(
  after: ResolvedDeck,
  before: ResolvedDeck,
  slideIds: readonly string[],
): Issue[] {
  const issues: Issue[] = [];
  const [resolved, earlier] = [after, before].map(({ slides }) => new Map(slides.map((slide) => [slide.id, slide])));
  const records = new Map(after.record.slides.map((slide) => [slide.id, slide]));
  for (const slideId of slideIds) {
    const [slide, record] = [resolved!.get(slideId), records.get(slideId)];
    if (slide?.layout === undefined || !record) continue;
    const known = new Set(textsInDefaultBoxes(earlier!.get(slideId)).map(({ name }) => name));
    const added = textsInDefaultBoxes(slide).filter(({ name }) => !known.has(name));
    if (added.length === 0) continue;
    for (const { objectId, name: id } of added) {
      const placeholders = freePlaceholders(slide, record, ownEntry(record.text, id) ?? '');
      const message = {
        code: 'scene.text-in-default-box',
        values: { id, layout: slide.layout, placeholders },
      } as const;
      const at = markdownBlockLocation(slideRecordLocation(slideId), id);
      const target = { slideId, objectId };
      pushIssue(issues, 'warning', 'md', 'text-in-default-box', message, at, { target, location: IN_MARKDOWN_FILE });
    }
  }
  return issues;
}

/** The objects that stand in for words without a place, and the names of their text blocks. */
function textsInDefaultBoxes(slide: ResolvedSlide | undefined): { readonly objectId: string; readonly name: string }[] {
  return Object.entries(slide?.provenance.objects ?? {}).flatMap(([objectId, { kept }]) =>
    kept && kept.layout === undefined ? [{ objectId, name: kept.words }] : [],
  );
}

/** Those where the words could stand: a table shows in a table or a chart only. */
function freePlaceholders({ objects, provenance }: ResolvedSlide, { text }: SlideRecord, words: string): string[] {
  const hierarchy = new ObjectHierarchy(objects);
  const isTable = unsupportedKinds(words).includes('table');
  return provenance.placeholders.filter(
    (id) =>
      (isTable ? isWordFillType(hierarchy.get(id)?.type) : hierarchy.get(id)?.type === 'text') &&
      !holdsWords(ownEntry(text, id)) &&
      !hierarchy.hasFlag(id, 'locked') &&
      hierarchy.isVisible(id),
  );
}
