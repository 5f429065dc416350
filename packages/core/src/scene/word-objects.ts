/**
 * Which objects of a slide hold its words.
 *
 * Words stand in text blocks named after objects. A block that names no object isn't lost: it shows in the master's
 * default text box, as an object of its own. That happens to words whose layout was changed under them.
 */
import { compareText } from '../base/data/lists.ts';
import { ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import { visualMediaTypeForPath } from '../base/names/member-paths.ts';
import { holdsWords } from '../objects/object-words.ts';
import { isPlaceholderType, presentationObjectHolds, type ObjectType } from '../objects/object-types.ts';
import type { SlideRecord } from '../presentation/file/records.ts';
import type { LayoutRecord, ThemeMaster } from '../themes/records.ts';
import type { WritableTexts } from './resolution-types.ts';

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
