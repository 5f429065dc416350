/**
 * Pages of a theme: the master or one of its layouts as a slide, so that it is drawn and edited like one. Everything on a
 * page is its own, above what a layout takes from its master.
 */
import type { Issue } from '../issues/issue.ts';
import type { PresentationRecord, SlideRecord } from '../presentation/file/records.ts';
import {
  EMPTY_THEME_SCENE,
  type LayoutRecord,
  type ResolvedTheme,
  type ThemeMaster,
  type ThemeScene,
} from '../themes/records.ts';
import type { ResolvedSlide } from './resolution-types.ts';
import { resolveSlide } from './resolve-slide.ts';

export interface ThemePage {
  /** That of its slide. */
  readonly id: string;
  readonly master: ThemeMaster;
  /** Absent for the master's own page. */
  readonly layout?: LayoutRecord;
  /** The scheme in which the page is shown. */
  readonly scheme: string;
}

/** No layout can be called so. */
export const PAGE_LAYOUT = 'theme page';
const THEME_DOCUMENT_ID = '00000000-0000-4000-8000-000000000001';

/** The theme under which the page is a slide. */
export function themeOfPage({ master, layout }: Pick<ThemePage, 'master' | 'layout'>): ResolvedTheme {
  const { scene: _scene, ...bare } = master;
  const empty: LayoutRecord = {
    type: 'layout',
    format: layout?.format ?? master.format,
    key: PAGE_LAYOUT,
    ...(layout?.scheme !== undefined && { scheme: layout.scheme }),
    ...(layout?.background && { background: layout.background }),
    scene: EMPTY_THEME_SCENE,
  };
  return {
    master: layout ? master : bare,
    layouts: new Map([[PAGE_LAYOUT, empty]]),
    themeDocument: layout ? 'layout' : 'master',
  };
}

export function themePageSlide(page: ThemePage): SlideRecord {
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

function sceneOf({ master, layout }: ThemePage): ThemeScene {
  return (layout ? layout.scene : master.scene) ?? EMPTY_THEME_SCENE;
}

/** @param format that of the page's file */
export function themePageRecord(
  page: ThemePage,
  format: string = (page.layout ?? page.master).format,
): PresentationRecord {
  return {
    format,
    type: 'presentation',
    id: THEME_DOCUMENT_ID,
    theme: page.master.themeKey,
    slides: [themePageSlide(page)],
  };
}

export interface MaterializedPage {
  readonly record: SlideRecord;
  readonly slide: ResolvedSlide;
  /** With an error among them there is no page to show. */
  readonly issues: readonly Issue[];
}

export function materializeThemePage(page: ThemePage): MaterializedPage {
  const presentation = themePageRecord(page);
  const record = presentation.slides[0]!;
  const { slide, issues } = resolveSlide(presentation, record, themeOfPage(page));
  return { record, slide, issues };
}
