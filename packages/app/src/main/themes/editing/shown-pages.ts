/** The pages of an edited theme as slides: the master first, and the layouts in the order in which authors choose them. */
import type { LayoutFile, ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { LaidOutPair } from '@velmora/core/render/resolved-pair';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide, type SlideResolution } from '@velmora/core/scene/resolve-slide';
import { PAGE_LAYOUT, themeOfPage } from '@velmora/core/scene/theme-pages';
import { layoutUnread } from '@velmora/core/themes/names';
import type { ResolvedTheme, ThemeMaster } from '@velmora/core/themes/records';
import { shownScheme } from '@velmora/core/themes/schemes';
import { blankLayout, MASTER_PAGE, shownLayouts } from './session-files.ts';

export interface PagesInput {
  readonly root: string;
  readonly files: ThemeFiles;
  /** The pages as they stand in the theme's document. */
  readonly pages: readonly SlideRecord[];
  /** Whose fields the pages show. */
  readonly presentation: PresentationRecord;
  /** The scheme that the master is shown in. */
  readonly scheme: string | undefined;
}

interface KeptPage {
  readonly given: readonly unknown[];
  readonly theme: ResolvedTheme;
  readonly record: SlideRecord;
  readonly resolution: SlideResolution;
}

export class ShownPages {
  #kept = new Map<string, KeptPage>();

  /** The theme under which a page is a slide: the very same one until the page or its master changes. */
  themeOf(page: string): ResolvedTheme | undefined {
    return this.#kept.get(page)?.theme;
  }

  /** From back to front; none when there is no such page. */
  objectsOf(page: string): readonly SlideObject[] {
    return this.#kept.get(page)?.resolution.slide.objects ?? [];
  }

  schemeOf(page: string): string | undefined {
    return this.#kept.get(page)?.record.scheme;
  }

  /** Pages that didn't change stay the very same slides. */
  resolved({ root, files, pages, presentation, scheme }: PagesInput): LaidOutPair {
    const { soundtrack: _soundtrack, sections: _sections, comments: _comments, ...settings } = presentation;
    const { master } = files.parsed;
    const byId = new Map(pages.map((page) => [page.id, page]));
    const kept = new Map<string, KeptPage>();
    const show = (id: string, file?: LayoutFile): void => {
      const page = byId.get(id);
      if (page) kept.set(id, this.#page(page, { master, file, settings, scheme: file ? file.layout?.scheme : scheme }));
    };
    show(MASTER_PAGE);
    for (const file of shownLayouts(files)) show(file.key, file);
    this.#kept = kept;
    const shown = [...kept.values()];
    return {
      root,
      record: { ...settings, slides: shown.map(({ record }) => record) },
      issues: shown.flatMap(({ resolution }) => resolution.issues),
      presentation: {
        ...settings,
        slides: shown.map(({ resolution }) => resolution.slide),
        standIns: new Set(shown.flatMap(({ resolution }) => (resolution.isFallback ? [resolution.slide.id] : []))),
      },
    };
  }

  #page(page: SlideRecord, { master, file, settings, scheme }: PageFacts): KeptPage {
    const given = [page, master, file, settings.format, scheme];
    const known = this.#kept.get(page.id);
    if (known?.given.every((each, index) => each === given[index])) return known;
    const layout = file?.layout;
    const theme = file && !layout ? unreadTheme(master, file) : themeOfPage({ master, ...(layout && { layout }) });
    const record = { ...page, scheme: shownScheme(master, scheme) };
    return { given, theme, record, resolution: resolveSlide({ ...settings, slides: [record] }, record, theme) };
  }
}

/** The page shows why there is nothing to see, as a slide of the layout does. */
function unreadTheme(master: ThemeMaster, { key, unread }: LayoutFile): ResolvedTheme {
  const reason = authorMessageOf(unread) ?? layoutUnread(key);
  const theme = themeOfPage({ master, layout: blankLayout(key) });
  return { ...theme, layouts: new Map(), layoutErrors: new Map([[PAGE_LAYOUT, { reason }]]) };
}

interface PageFacts {
  readonly master: ThemeMaster;
  /** Absent for the master itself. */
  readonly file: LayoutFile | undefined;
  readonly settings: PresentationRecord;
  readonly scheme: string | undefined;
}
