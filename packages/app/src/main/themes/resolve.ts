/** Reading a theme anew costs little as long as whatever didn't change stays the very same object. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { DiscoveredThemeMaster } from '@velmora/core/render/files';
import { sameOrder } from '@velmora/core/presentation/file/same-scene';
import {
  EMPTY_THEME_SCENE,
  type LayoutRecord,
  type ResolvedTheme,
  type ThemeMaster,
} from '@velmora/core/themes/records';

interface ThemeReading {
  readonly theme: ResolvedTheme;
  readonly found?: DiscoveredThemeMaster;
}

/** The reading with the master and the layouts of the one before, wherever they say the same. */
export function keepUnchangedThemeParts<Reading extends ThemeReading>(before: ThemeReading, now: Reading): Reading {
  if (before.theme.refusal || now.theme.refusal) return now;
  const kept = <Part extends ThemeMaster | LayoutRecord>(part: Part, old: Part | undefined): Part =>
    old !== undefined && sameOrder(sceneOf(old), sceneOf(part)) && sameData(old, part) ? old : part;
  const master = kept(now.theme.master, before.theme.master);
  const layouts = new Map(
    Array.from(now.theme.layouts, ([key, layout]) => [key, kept(layout, before.theme.layouts.get(key))]),
  );
  const parts = { master, layouts };
  const { found } = now;
  if (!found) return { ...now, theme: { ...now.theme, ...parts } };
  const snapshot = { ...found.snapshot, ...parts };
  return { ...now, theme: snapshot, found: { selected: { ...found.selected, master }, snapshot } };
}

const sceneOf = ({ scene = EMPTY_THEME_SCENE }: ThemeMaster | LayoutRecord) => scene;
