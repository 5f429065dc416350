/** The themes that come with the application, each with an example presentation that shows what it can do. */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { isThemeKey, MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { readMarkdownBody } from '@velmora/core/presentation/file/markdown-body';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { orderThemeLayouts, THEME_CATEGORIES } from '@velmora/core/themes/names';
import type { SlideSize } from '@velmora/core/themes/records';
import { pathExists } from '../files/file-identity.ts';
import { readBoundedText } from '../files/stable-reads.ts';
import { presentationFolderState } from '../store/presentation-folders.ts';
import { listedEntries, readTheme, type ThemeSummary } from '../themes/folder.ts';

export const DEFAULT_THEME_KEY = 'basic';

/** The order in which people are shown the themes of one category. */
const SHOWN_FIRST = [DEFAULT_THEME_KEY, 'editorial', 'stage'];

export interface ShippedTheme {
  readonly themeKey: string;
  readonly id: string;
  readonly name: string;
  readonly category?: string;
  /** How many slides its example presentation has. */
  readonly exampleSlides: number;
  readonly canvas: SlideSize;
  /** In the theme's order. */
  readonly layouts: readonly string[];
}

export function shippedThemeFolder(shippedRoot: string, themeKey: string): string {
  return join(shippedRoot, THEMES_FOLDER, themeKey);
}

/**
 * Examples stand beside the themes, not inside them. The theme's key is the name of both folders
 * and joins them.
 */
export function shippedExampleFolder(shippedRoot: string, themeKey: string): string {
  return join(shippedRoot, 'examples', themeKey);
}

export async function listBundledThemes(shippedRoot: string): Promise<ShippedTheme[]> {
  const entries = await listedEntries(join(shippedRoot, THEMES_FOLDER));
  // Loose files and folders whose names can't be theme keys are left out before anything in them
  // is read.
  const keys = entries.filter((entry) => entry.isDirectory() && isThemeKey(entry.name)).map(({ name }) => name);
  const themes = await sideBySide(keys, async (themeKey): Promise<ShippedTheme[]> => {
    const folder = shippedThemeFolder(shippedRoot, themeKey);
    // A folder without a master file isn't listed. The empty array vanishes in `flat()` below.
    if (!(await pathExists(join(folder, MASTER_FILE)))) return [];
    return [await describedTheme(folder, shippedExampleFolder(shippedRoot, themeKey))];
  });
  return themes.flat().sort(inShownOrder);
}

/** What authors are told of a theme that they can choose. */
export async function describedTheme(themeRoot: string, exampleRoot: string): Promise<ShippedTheme> {
  const theme = await readTheme(themeRoot);
  const { themeKey, id, name, category, canvas } = theme;
  // A theme without a category gets no such key at all, rather than one that holds undefined.
  return {
    themeKey,
    id,
    name,
    ...(category !== undefined && { category }),
    exampleSlides: await countSlides(exampleRoot),
    canvas,
    layouts: layoutKeysInOrder(theme),
  };
}

/**
 * The summary has the layouts but not their order, which stands in the master. Its source is
 * therefore parsed here.
 */
export function layoutKeysInOrder({ master, layouts, themeKey }: ThemeSummary): string[] {
  const { layoutOrder } = parseThemeMaster(master.source, { themeKey }).master;
  return orderThemeLayouts(layouts, layoutOrder).map(({ key }) => key);
}

/**
 * Gives 0, not an error, when there is no example, or when its folder isn't a pair with a Markdown
 * file.
 */
async function countSlides(example: string): Promise<number> {
  const state = (await pathExists(example)) ? await presentationFolderState(example) : undefined;
  if (state?.kind !== 'pair' || state.markdown === null) return 0;
  const { text } = await readBoundedText(join(example, state.markdown), 'Example presentation');
  // One slide can have several blocks, so distinct ids are counted: blocks of slides a, a and b
  // make 2.
  return new Set(readMarkdownBody(text, []).blocks.map(({ slideId }) => slideId)).size;
}

/**
 * Each comparison counts only when those before it give 0. Within a category, 'editorial' (place
 * 1) comes before 'stage' (2), and themes outside SHOWN_FIRST share place 3 and go by name. The
 * key settles equal names. The fixed 'en' keeps the order independent of the machine's language.
 */
function inShownOrder(a: ShippedTheme, b: ShippedTheme): number {
  return (
    placeIn(THEME_CATEGORIES, a.category) - placeIn(THEME_CATEGORIES, b.category) ||
    placeIn(SHOWN_FIRST, a.themeKey) - placeIn(SHOWN_FIRST, b.themeKey) ||
    a.name.localeCompare(b.name, 'en') ||
    a.themeKey.localeCompare(b.themeKey, 'en')
  );
}

/** What isn't in the list comes last. */
function placeIn(list: readonly string[], item: string | undefined): number {
  // The -1 of a missing item would sort it before the first one, so it is turned into the list's
  // length, one past the last place. A theme without a category takes the same way.
  const place = item === undefined ? -1 : list.indexOf(item);
  return place < 0 ? list.length : place;
}
