/**
 * The files of a theme and the pages of its shared document: each of them says the same. While a theme is edited, its
 * document leads and the files follow. What didn't change keeps its spelling, down to the last byte.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import {
  type LayoutFile,
  readLayoutFile,
  type ThemeFileEdit,
  type ThemeFiles,
} from '@velmora/core/edits/themes/file-checks';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import { layoutFileName, orderThemeLayouts, themeFileKey } from '@velmora/core/themes/names';
import { EMPTY_THEME_SCENE, type LayoutRecord, type MasterRecord, type ThemeScene } from '@velmora/core/themes/records';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import { editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import { prepareWords } from '../../../shared/document/block-words.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { pageValues, readThemePage } from '../../../shared/document/read-theme-pages.ts';
import { tableMarkdown } from '../../../shared/document/tables/table-words.ts';
import type { ThemeFilePage } from '../../edits/theme-document.ts';
import { rewritten } from '../operations/theme-files.ts';

/** The id of the master's page. Those of the layouts are called by their keys, and no layout has this one. */
export const MASTER_PAGE = 'master';

// From files to pages

export function masterPage({ parsed: { record, master } }: Pick<ThemeFiles, 'parsed'>): ThemeFilePage {
  return { id: MASTER_PAGE, master, scheme: 'light', values: valuesOf(record) };
}

export function layoutPage(layout: LayoutRecord, { parsed: { master } }: Pick<ThemeFiles, 'parsed'>): ThemeFilePage {
  return { id: layout.key, master, layout, scheme: layout.scheme ?? 'light', values: valuesOf(layout) };
}

/** Stands beside the scene of a layout that can't be read: all that its file says. */
const UNREAD_TEXT = 'unread-text';

/** The page of a layout that can't be read is empty, and keeps its text. */
export function filePage({ key, text, layout }: LayoutFile, files: Pick<ThemeFiles, 'parsed'>): ThemeFilePage {
  if (layout) return layoutPage(layout, files);
  const page = layoutPage(blankLayout(key), files);
  return { ...page, values: { ...page.values, [UNREAD_TEXT]: text } };
}

export function blankLayout(key: string): LayoutRecord {
  return { type: 'layout', format: FORMAT_VERSION, key, scene: EMPTY_THEME_SCENE };
}

export function themePages(files: ThemeFiles): readonly ThemeFilePage[] {
  return [masterPage(files), ...shownLayouts(files).map((file) => filePage(file, files))];
}

/** In the order in which authors choose them. */
export function shownLayouts({ parsed, layouts }: ThemeFiles): readonly LayoutFile[] {
  const byKey = [...layouts.values()].sort((a, b) => (a.key < b.key ? -1 : 1));
  return orderThemeLayouts(byKey, parsed.master.layoutOrder);
}

function valuesOf({ type: _type, scene: _scene, ...values }: MasterRecord | LayoutRecord): PlainRecord {
  return values;
}

// From pages to files

/** What was read of each page when its file was written last, to tell whether it has to be written anew. */
export type PageReadings = ReadonlyMap<string, readonly [slide: unknown, values: PlainRecord]>;

export interface FilesOfPages {
  readonly files: ThemeFiles;
  readonly readings: PageReadings;
}

/** The pages as they are while the files say the same. */
export function pageReadings(handles: SharedDocumentHandles, slides: readonly { readonly id: string }[]): PageReadings {
  return new Map(slides.map((slide) => [slide.id, [slide, heldValues(handles, slide.id)]]));
}

function heldValues(handles: SharedDocumentHandles, id: string): PlainRecord {
  return Object.fromEntries(pageValues(handles).get(id)?.entries() ?? []);
}

/**
 * The files as the document has them now: the very same ones while they say the same.
 *
 * @param known as they were before
 * @param disk the files whose spelling is kept
 * @param slides the pages as records: the very same ones where nothing has changed
 * @param earlier the text of a page's file when it said the same
 */
export function filesOfPages(
  handles: SharedDocumentHandles,
  slides: readonly { readonly id: string }[],
  known: FilesOfPages,
  disk: ThemeFiles,
  earlier: (page: string, record: MasterRecord | LayoutRecord) => string | undefined = () => undefined,
): FilesOfPages {
  const readings = new Map<string, readonly [unknown, PlainRecord]>();
  const layouts = new Map<string, LayoutFile>(known.files.layouts);
  for (const id of known.readings.keys()) layouts.delete(id); // those that never had a page stay as they are
  let { masterText, parsed } = known.files;
  for (const slide of slides) {
    const { id } = slide;
    const values = heldValues(handles, id);
    const before = known.readings.get(id);
    const isKnown = before !== undefined && before[0] === slide && sameData(before[1], values);
    readings.set(id, isKnown ? before : [slide, values]);
    const file = known.files.layouts.get(id);
    if (isKnown && (id === MASTER_PAGE || file)) {
      if (file) layouts.set(id, file);
      continue;
    }
    const unread = values[UNREAD_TEXT];
    if (typeof unread === 'string') {
      const isKept = file?.text === unread;
      layouts.set(id, isKept ? file : { ...readLayoutFile(withoutByteOrderMark(unread), id), text: unread });
      continue;
    }
    const page = readThemePage(handles, id);
    if (!page) continue;
    const spelled = id === MASTER_PAGE ? disk.parsed.record.scene : disk.layouts.get(id)?.layout?.scene;
    const scene = spelled ? withSpelling(page.scene, spelled) : page.scene;
    const record: unknown = { type: page.type, ...page.values, scene };
    const back = earlier(id, { type: page.type, ...page.values, scene: page.scene } as MasterRecord | LayoutRecord);
    if (id === MASTER_PAGE) {
      const text = back ?? rewritten(disk.masterText, (source) => writeThemeMaster(record as MasterRecord, source));
      if (text === masterText) continue;
      parsed = parseThemeMaster(withoutByteOrderMark(text), { themeKey: parsed.record.themeKey });
      masterText = text;
    } else {
      const source = disk.layouts.get(id)?.text;
      const write = (previous?: string) => writeThemeLayout(record as LayoutRecord, previous);
      const text = back ?? (source === undefined ? write() : rewritten(source, write));
      const isKept = file?.text === text;
      layouts.set(id, isKept ? file : { key: id, text, layout: parseThemeLayout(withoutByteOrderMark(text), id) });
    }
  }
  const { files } = known;
  const isSame =
    layouts.size === files.layouts.size && [...layouts].every(([key, file]) => files.layouts.get(key) === file);
  return { files: isSame && masterText === files.masterText ? files : { masterText, parsed, layouts }, readings };
}

/** The same words are written in the way in which their author wrote them. */
function withSpelling(scene: ThemeScene, { text: spelled }: ThemeScene): ThemeScene {
  const text = Object.entries(scene.text).map(([id, words]): [string, string] => {
    const own = ownEntry(spelled, id);
    if (own === undefined || own === words) return [id, words];
    return [id, plainWords(scene, id, own) === words ? own : words];
  });
  return { ...scene, text: namedRecord(text) };
}

/** The record with its words as pages have them. */
export function withPlainWords<FileRecord extends MasterRecord | LayoutRecord>(record: FileRecord): FileRecord {
  const { scene } = record;
  const text = Object.entries(scene.text).map(([id, words]) => [id, plainWords(scene, id, words)] as const);
  return { ...record, scene: { ...scene, text: namedRecord(text) } };
}

function plainWords({ objects }: ThemeScene, id: string, words: string): string {
  const entry = ownEntry(objects, id);
  const isTable = entry?.type === 'own' && presentationTextSchema(entry.object.type) === 'table';
  const content = prepareWords(words, isTable ? 'table' : 'rich-text');
  return content.schema === 'table' ? tableMarkdown(content.table) : editorDocumentToMarkdown(content.editor);
}

/** What has to be written so that the files on disk say what the edited ones say. */
export function differingFiles(disk: ThemeFiles, edited: ThemeFiles): readonly ThemeFileEdit[] {
  const master = disk.masterText === edited.masterText ? [] : [{ file: MASTER_FILE, text: edited.masterText }];
  const keys = new Set([...disk.layouts.keys(), ...edited.layouts.keys()]);
  const layouts = Array.from(keys).flatMap((key): ThemeFileEdit[] => {
    const text = edited.layouts.get(key)?.text ?? null;
    return (disk.layouts.get(key)?.text ?? null) === text ? [] : [{ file: layoutFileName(key), text }];
  });
  return [...master, ...layouts];
}

export function fileText({ masterText, layouts }: ThemeFiles, file: string): string | null {
  if (file === MASTER_FILE) return masterText;
  return layouts.get(themeFileKey(file))?.text ?? null;
}
