/** Menus that pages ask for. A page tells what stands in them; anything that isn't understood is left out. */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { escapedLabel } from '@velmora/core/interface/commands/access-keys';
import { asWritten } from '@velmora/core/interface/text/menu-casing';
import type { MenuEntry, MenuPlace, Page } from '@velmora/shell/desktop-shell';
import { requestRecord, requireFinite, requireList } from '../requests/argument-checkers.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';

/**
 * Copies known fields one at a time, so nothing else that a page sends gets into the menu. An
 * entry without a label is dropped, unless it is a separator. `normalize` reads the submenu and is
 * passed in so that the caller can count the depth.
 */
export function rendererMenuItem(
  value: unknown,
  normalize: (values: unknown) => readonly MenuEntry[] = normalizedItems,
): MenuEntry | undefined {
  if (!isRecord(value)) return undefined;
  const { type, label, id, enabled, checked, accelerator, submenu } = value;
  if (type === 'separator') return { type };
  if (typeof label !== 'string' || label === '') return undefined;
  if (type === 'header') return { type, label: asWritten(label) };
  // A submenu that isn't a list, or of which nothing is left, is omitted, and the entry stays as a
  // plain one.
  const entries = Array.isArray(submenu) ? normalize(submenu) : [];
  return {
    label: asWritten(label),
    ...(typeof id === 'string' && { id }),
    ...(enabled === false && { enabled }),
    ...(typeof checked === 'boolean' && { checked }),
    ...(typeof accelerator === 'string' && { accelerator }),
    ...(entries.length > 0 && { submenu: entries }),
  };
}

/** Beyond this depth nobody reads a menu. */
const DEEPEST = 8;

function normalizedItems(values: unknown, depth = 0): readonly MenuEntry[] {
  // The top level has depth 0, so nine levels are read, 0 to 8. At depth 9 the list is empty, and
  // the entry above it loses its submenu.
  if (depth > DEEPEST) return [];
  return requireList(values, 'Menu items', (value) =>
    rendererMenuItem(value, (inner) => normalizedItems(inner, depth + 1)),
  ).filter((item) => item !== undefined);
}

/**
 * Takes only the value, so callers can't set the depth.
 */
export const menuItems = (value: unknown): readonly MenuEntry[] => normalizedItems(value);

export function menuPlace(value: unknown): MenuPlace {
  const { x, y, fromKeys } = requestRecord(value, 'Menu place', ['x', 'y'], ['fromKeys']);
  return {
    x: requireFinite(x, 'Menu place x'),
    y: requireFinite(y, 'Menu place y'),
    ...(fromKeys === true && { fromKeys }),
  };
}

/** Labels are shown as they are, and accelerators are only shown. */
function popupMenuTemplate(items: readonly MenuEntry[]): MenuEntry[] {
  // Submenus go through the same steps, so the labels and accelerators inside them are treated
  // like those at the top.
  return items.map((item) => ({
    ...item,
    ...(item.label !== undefined && { label: escapedLabel(item.label) }),
    ...(item.accelerator !== undefined && { registerAccelerator: false }),
    ...(item.submenu && { submenu: popupMenuTemplate(item.submenu) }),
  }));
}

/** @returns the id of the chosen item. Nothing when none was, or the page went. */
export async function showPopupMenu(
  questions: AuthorQuestions,
  page: Page,
  items: readonly MenuEntry[] | Promise<readonly MenuEntry[]>,
  place: MenuPlace,
): Promise<string | null> {
  // The items may still be on their way. When none are left, the answer is null at once, without
  // asking for an empty menu.
  const template = popupMenuTemplate(await items);
  return template.length === 0 ? null : questions.popupMenu(page, template, place);
}
