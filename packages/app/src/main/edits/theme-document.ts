/**
 * A theme as a shared document, so that its master and its layouts are edited like slides.
 *
 * Each page of the theme is one slide: it holds the objects of that page's file, their words and their order. What else
 * the file says stands beside it, in the values of the page.
 */
import { namedRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { Resumable } from '@velmora/core/base/resumable';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { sameScene } from '@velmora/core/presentation/file/same-scene';
import { type ThemePage, themeOfPage, themePageRecord, themePageSlide } from '@velmora/core/scene/theme-pages';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { SharedMap } from '../../shared/document/crdt.ts';
import { DELETED, type SharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { pageValues } from '../../shared/document/read-theme-pages.ts';
import { prepareSlideValues } from '../../shared/document/write-slide.ts';
import { stageSlideRecord } from './slide-record-writes.ts';
import { OperationStaging } from './staging.ts';

/** A page with what its file says beside the scene: the format and, of a master, the settings. */
export interface ThemeFilePage extends ThemePage {
  readonly values: PlainRecord;
}

function recordOf(page: ThemeFilePage): PresentationRecord {
  const { format } = page.values;
  return themePageRecord(page, typeof format === 'string' ? format : FORMAT_VERSION);
}

// Building

/**
 * Fills an empty document, page by page.
 *
 * @returns the pages that had to be left out, since they hold a table that can't be read
 */
export function* buildThemeDocument(
  handles: SharedDocumentHandles,
  pages: readonly ThemeFilePage[],
  origin: unknown = ORIGINS.build,
): Resumable<ReadonlyMap<string, MarkdownTableError>> {
  const leftOut = new Map<string, MarkdownTableError>();
  const kept: ThemeFilePage[] = [];
  for (const page of pages) {
    try {
      prepareSlideValues(themePageSlide(page), () => 'rich-text', themeOfPage(page));
      kept.push(page);
    } catch (error) {
      if (!(error instanceof MarkdownTableError)) throw error;
      leftOut.set(page.id, error);
    }
    yield;
  }
  const [first] = kept;
  if (!first) throw new TypeError('A theme document needs a page');
  const record = { ...recordOf(first), slides: kept.map(themePageSlide) };
  const theme: ResolvedTheme = { ...themeOfPage(first), themeDocument: 'master' };
  yield* buildSharedDocument(handles, { record }, { theme, origin });
  handles.doc.transact(() => {
    for (const page of kept) writePageValues(handles, page);
  }, origin);
  return leftOut;
}

/** Adds a page behind all others. */
export function addThemePage(
  handles: SharedDocumentHandles,
  page: ThemeFilePage,
  origin: unknown = ORIGINS.themeEdit,
): void {
  const staged = new OperationStaging(handles);
  if (staged.slide(page.id)) throw new TypeError(`The theme document has a page ${page.id}`);
  const { sections, slides } = staged.navigation;
  const target = { sections, slides: [...slides, { id: page.id }] };
  const deleted = handles.slides.get(page.id);
  if (deleted) {
    // A layout has its key for an id, so a new one may be called like one that was deleted.
    staged.stage([[deleted, DELETED, undefined]]);
    staged.stageNavigation(target);
    stageSlideRecord(staged, page.id, staged.readSlide(page.id).record, themePageSlide(page));
  } else {
    staged.createSlide(
      page.id,
      prepareSlideValues(themePageSlide(page), () => 'rich-text', themeOfPage(page)),
    );
    staged.stageNavigation(target);
  }
  staged.stageEffect(() => writePageValues(handles, page));
  handles.doc.transact(() => staged.commit(), origin);
}

/** Brings a page to what its file says now. Only what differs between the two is written. */
export function replaceThemePage(
  handles: SharedDocumentHandles,
  before: ThemeFilePage,
  after: ThemeFilePage,
  origin: unknown = ORIGINS.themeEdit,
): void {
  if (before.id !== after.id) throw new TypeError('A page takes its own file');
  const staged = new OperationStaging(handles);
  const { record } = staged.readSlide(after.id);
  const [was, is] = [themePageSlide(before), themePageSlide(after)];
  if (!sameScene(was, is)) stageSlideRecord(staged, after.id, record, is);
  staged.stageEffect(() => writePageValues(handles, after));
  handles.doc.transact(() => staged.commit(), origin);
}

// Values of pages

function writePageValues(handles: SharedDocumentHandles, { id, layout, values }: ThemeFilePage): void {
  const pages = pageValues(handles);
  let held = pages.get(id);
  if (!held) pages.set(id, (held = new SharedMap()));
  const next = namedRecord<unknown>([
    ...Object.entries(values),
    ['type', layout ? 'layout' : 'master'],
    ...(layout ? [['key', layout.key] as const] : []),
  ]);
  for (const key of held.keys()) if (!Object.hasOwn(next, key)) held.delete(key);
  for (const [key, value] of Object.entries(next)) if (!sameData(held.get(key), value)) held.set(key, value);
}
