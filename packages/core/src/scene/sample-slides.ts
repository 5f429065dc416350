/**
 * What the layouts of a theme look like: each as a page of its own, with the words and pictures that tell its authors what
 * belongs where.
 */
import { Memo } from '../base/caches/carried.ts';
import type { LayoutRecord, ThemeMaster } from '../themes/records.ts';
import { selectedScheme, shownScheme } from '../themes/schemes.ts';
import { materializeThemePage, type MaterializedPage } from './theme-pages.ts';

export interface LayoutSample extends MaterializedPage {
  readonly layout: string;
  readonly scheme: string;
}

const samples = new Memo<LayoutRecord, readonly LayoutSample[]>();
const masters = new Memo<ThemeMaster, LayoutSample>();

/** The master as layouts find it. Its key is that of its file, which no layout has. */
export function masterSample(master: ThemeMaster): LayoutSample {
  return masters.get(master, () => {
    const [layout, scheme] = ['master', 'light'];
    return { ...materializeThemePage({ id: `layout-${layout}`, master, scheme }), layout, scheme };
  });
}

/** The layout as its slides begin, then in colours of the other appearance. The very same for the same layout. */
export function layoutSamples(layout: LayoutRecord, master: ThemeMaster): readonly LayoutSample[] {
  return samples.get(layout, samplesOf, master);
}

function samplesOf(layout: LayoutRecord, master: ThemeMaster): readonly LayoutSample[] {
  const scheme = shownScheme(master, layout.scheme);
  const other = selectedScheme(master, scheme)?.appearance === 'dark' ? 'light' : 'dark';
  return [scheme, other].map((each) => {
    const page = { id: `layout-${layout.key}-${each}`, master, layout, scheme: each };
    return { ...materializeThemePage(page), layout: layout.key, scheme: each };
  });
}
