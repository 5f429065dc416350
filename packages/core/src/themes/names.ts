/**
 * What people and programs call themes, their files and what is in them.
 */
import { CONFLICT_MARKS } from '../base/names/conflicted-copies.ts';
import type { FolderNames } from '../base/names/file-names.ts';
import { isLayoutKey, isThemeFilePath, MASTER_FILE } from '../base/names/member-paths.ts';
import { shortName } from '../base/text/one-line-names.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { LayoutRecord, ThemeMaster } from './records.ts';

export const THEME_CATEGORIES = ['essentials', 'business', 'education', 'community', 'personal'] as const;
export type ThemeCategory = (typeof THEME_CATEGORIES)[number];

export function isThemeCategory(value: unknown): value is ThemeCategory {
  return THEME_CATEGORIES.includes(value as ThemeCategory);
}

// Files

const JSON_FILE = /\.json$/;

/**
 * Every JSON file at the top of a theme's folder is its master or one of its layouts, unless a cloud drive made it; only a
 * package has others.
 */
export function isThemeJsonFile(name: string): boolean {
  return JSON_FILE.test(name) && isThemeFilePath(name) && copiedThemeFile(name) === undefined;
}

/**
 * The theme file of which a cloud drive made this one, when two computers wrote it at once. Only names that no layout can
 * have count, so whatever its author calls a layout stays one.
 */
export function copiedThemeFile(name: string): string | undefined {
  if (!JSON_FILE.test(name) || isLayoutKey(themeFileKey(name))) return undefined;
  const key = themeFileKey(name);
  for (let end = key.length - 1; end > 0; end--) {
    const [file, mark] = [key.slice(0, end), key.slice(end)];
    const isCopy = isLayoutKey(file) && Object.values(CONFLICT_MARKS).some((pattern) => pattern.test(mark));
    if (isCopy) return layoutFileName(file);
  }
  return undefined;
}

export function isThemeJsonPath(path: string): boolean {
  return !path.includes('/') && isThemeJsonFile(path);
}

export function layoutFileName(key: string): string {
  return `${key}.json`;
}

/** The key that a theme file has by its name; of the master it is "master". */
export function themeFileKey(name: string): string {
  return name.replace(JSON_FILE, '');
}

export function isMasterFile(name: string): boolean {
  return name === MASTER_FILE;
}

/** What identifies a layout among the layouts of all themes. */
export function themeJsonId(themeKey: string, layoutKey: string): string {
  return `${themeKey}/${layoutKey}`;
}

// Display names

/** `two-columns` reads "Two columns". */
export function humanizeThemeKey(key: string): string {
  const words = key.replaceAll('-', ' ').trim();
  return words.slice(0, 1).toUpperCase() + words.slice(1);
}

const LONGEST_NAME = 200;

/** The name that a theme file gives itself, or else the one it gets. Themes of strangers may not fill a question with it. */
export function themeJsonName(name: unknown, otherwise: string): string {
  return (typeof name === 'string' && shortName(name, LONGEST_NAME)) || otherwise;
}

/** A name that no other has: authors tell themes and layouts apart by it. */
export function freeDisplayName(names: Pick<FolderNames, 'clashes'>, wanted: string): string {
  let name = wanted;
  for (let number = 2; names.clashes(name); number++) name = `${wanted} ${number}`;
  return name;
}

/** Whether a name is what `freeDisplayName` makes of another one. */
export function isNumberedName(name: string, wanted: string): boolean {
  return name.startsWith(wanted) && /^ \d+$/.test(name.slice(wanted.length));
}

// Names in the order of their master

/** Those of `order` first, in its order; names that nothing has are passed over. */
export function orderedThemeNames(names: readonly string[], order: readonly string[] = []): string[] {
  const known = new Set(names);
  return [...new Set([...order.filter((name) => known.has(name)), ...names])];
}

export function masterSchemeNames({ schemes = {}, schemeOrder }: ThemeMaster): string[] {
  return orderedThemeNames(['light', 'dark', ...Object.keys(schemes)], schemeOrder);
}

export function masterTextStyleNames({ textStyles = {}, textStyleOrder }: ThemeMaster): string[] {
  return orderedThemeNames(Object.keys(textStyles), textStyleOrder);
}

export function orderThemeLayouts<Layout extends Pick<LayoutRecord, 'key'>>(
  layouts: readonly Layout[],
  order?: readonly string[],
): Layout[] {
  const byKey = new Map(layouts.map((layout) => [layout.key, layout]));
  return orderedThemeNames([...byKey.keys()], order).map((key) => byKey.get(key)!);
}

// Messages

export function layoutMissing(layout: string): AuthorMessage {
  return { code: 'theme.layout-missing', values: { layout } };
}

export function layoutUnread(layout: string, reason?: AuthorMessage): AuthorMessage {
  return { code: 'theme.layout-unread', values: { layout, ...(reason && { reason }) } };
}
