/**
 * A theme as a shared document, so that its master and its layouts are edited like slides.
 *
 * Each page of the theme is one slide: it holds the objects of that page's file, their words and their order. What else
 * the file says stands beside it, in the values of the page.
 */
import { namedRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { Resumable } from '@velmora/core/base/resumable';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import {
  EMPTY_THEME_SCENE,
  type LayoutRecord,
  type ResolvedTheme,
  type ThemeMaster,
  type ThemeScene,
} from '@velmora/core/themes/records';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { SharedMap } from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { pageValues } from '../../shared/document/read-theme-pages.ts';
import { prepareSlideValues } from '../../shared/document/write-slide.ts';
import { stageSlideRecord } from './slide-record-writes.ts';
import { OperationStaging } from './staging.ts';

export interface ThemePage {
  /** That of its slide. */
  readonly id: string;
  readonly master: ThemeMaster;
  /** Absent for the master's own page. */
  readonly layout?: LayoutRecord;
  /** The scheme in which the page is shown. */
  readonly scheme: string;
  /** What the file says beside its scene: its format and, of a master, its settings. */
  readonly values: PlainRecord;
}

/** No layout can be called so. */
export const PAGE_LAYOUT = 'theme page';
const THEME_DOCUMENT_ID = '00000000-0000-4000-8000-000000000001';

/** The theme under which the page is a slide: everything on it is its own, above what a layout takes from its master. */
export function themeOfPage({ master, layout }: Pick<ThemePage, 'master' | 'layout'>): ResolvedTheme {
  const { scene: _scene, ...bare } = master;
  const empty: LayoutRecord = {
    type: 'layout',
    format: layout?.format ?? master.format,
    key: PAGE_LAYOUT,
    ...(layout?.scheme !== undefined && { scheme: layout.scheme }),
    scene: EMPTY_THEME_SCENE,
  };
  return {
    master: layout ? master : bare,
    layouts: new Map([[PAGE_LAYOUT, empty]]),
    themeDocument: layout ? 'layout' : 'master',
  };
}

function sceneOf({ master, layout }: ThemePage): ThemeScene {
  return (layout ? layout.scene : master.scene) ?? EMPTY_THEME_SCENE;
}

function slideOf(page: ThemePage): SlideRecord {
  const { objects, order, text } = sceneOf(page);
  return {
    id: page.id,
    layout: PAGE_LAYOUT,
    scheme: page.scheme,
    skipped: false,
    objects,
    ...(order && { order }),
    text,
  };
}

export function themePageRecord(page: ThemePage): PresentationRecord {
  const { format } = page.values;
  return {
    format: typeof format === 'string' ? format : FORMAT_VERSION,
    type: 'presentation',
    id: THEME_DOCUMENT_ID,
    theme: page.master.themeKey,
    slides: [slideOf(page)],
  };
}

// Building

/**
 * Fills an empty document, page by page.
 *
 * @returns the pages that had to be left out, since they hold a table that can't be read
 */
export function* buildThemeDocument(
  handles: SharedDocumentHandles,
  pages: readonly ThemePage[],
  origin: unknown = ORIGINS.build,
): Resumable<ReadonlyMap<string, MarkdownTableError>> {
  const leftOut = new Map<string, MarkdownTableError>();
  const kept: ThemePage[] = [];
  for (const page of pages) {
    try {
      prepareSlideValues(slideOf(page), () => 'rich-text', themeOfPage(page));
      kept.push(page);
    } catch (error) {
      if (!(error instanceof MarkdownTableError)) throw error;
      leftOut.set(page.id, error);
    }
    yield;
  }
  const [first] = kept;
  if (!first) throw new TypeError('A theme document needs a page');
  const record = { ...themePageRecord(first), slides: kept.map(slideOf) };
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
  page: ThemePage,
  origin: unknown = ORIGINS.themeEdit,
): void {
  const staged = new OperationStaging(handles);
  if (staged.slide(page.id)) throw new TypeError(`The theme document has a page ${page.id}`);
  const { sections, slides } = staged.navigation;
  staged.createSlide(
    page.id,
    prepareSlideValues(slideOf(page), () => 'rich-text', themeOfPage(page)),
  );
  staged.stageNavigation({ sections, slides: [...slides, { id: page.id }] });
  staged.stageEffect(() => writePageValues(handles, page));
  handles.doc.transact(() => staged.commit(), origin);
}

/** Brings a page to what its file says now. Only what differs between the two is written. */
export function replaceThemePage(
  handles: SharedDocumentHandles,
  before: ThemePage,
  after: ThemePage,
  origin: unknown = ORIGINS.themeEdit,
): void {
  if (before.id !== after.id) throw new TypeError('A page takes its own file');
  const staged = new OperationStaging(handles);
  const { record } = staged.readSlide(after.id);
  const [was, is] = [slideOf(before), slideOf(after)];
  if (!sameData(was, is)) stageSlideRecord(staged, after.id, record, is);
  staged.stageEffect(() => writePageValues(handles, after));
  handles.doc.transact(() => staged.commit(), origin);
}

// Values of pages

function writePageValues(handles: SharedDocumentHandles, { id, layout, values }: ThemePage): void {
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
