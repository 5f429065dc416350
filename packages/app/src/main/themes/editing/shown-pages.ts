/** The pages of an edited theme as slides: the master first, and the layouts in the order in which authors choose them. */
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { LaidOutPair } from '@velmora/core/render/resolved-pair';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide, type SlideResolution } from '@velmora/core/scene/resolve-slide';
import { themeOfPage } from '@velmora/core/scene/theme-pages';
import type { LayoutRecord, ResolvedTheme, ThemeMaster } from '@velmora/core/themes/records';
import { shownScheme } from '@velmora/core/themes/schemes';
import { MASTER_PAGE, shownLayouts } from './session-files.ts';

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
    const show = (id: string, layout?: LayoutRecord): void => {
      const page = byId.get(id);
      if (page) kept.set(id, this.#page(page, { master, layout, settings, scheme: layout ? layout.scheme : scheme }));
    };
    show(MASTER_PAGE);
    for (const layout of shownLayouts(files)) show(layout.key, layout);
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

  #page(page: SlideRecord, { master, layout, settings, scheme }: PageFacts): KeptPage {
    const given = [page, master, layout, settings.format, scheme];
    const known = this.#kept.get(page.id);
    if (known?.given.every((each, index) => each === given[index])) return known;
    const theme = themeOfPage({ master, ...(layout && { layout }) });
    const record = { ...page, scheme: shownScheme(master, scheme) };
    return { given, theme, record, resolution: resolveSlide({ ...settings, slides: [record] }, record, theme) };
  }
}

interface PageFacts {
  readonly master: ThemeMaster;
  readonly layout: LayoutRecord | undefined;
  readonly settings: PresentationRecord;
  readonly scheme: string | undefined;
}
