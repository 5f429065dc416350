/** The keys of the application by what they are for, as the shortcuts panel shows them. */
import { holdsWord, searchForm } from '@velmora/core/base/text/word-match';
import { acceleratorText } from '@velmora/core/interface/commands/accelerator-text';
import { commandShortcut } from '@velmora/core/interface/commands/accelerators';
import { APP_COMMANDS, COMMAND_IDS } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { MENU_GROUPS, type MenuPath } from '@velmora/core/interface/commands/menu-groups';
import { text } from '@velmora/core/interface/text/current-text';
import type { PaletteContext } from './palette-entries.ts';

type GroupKey = keyof typeof text.shortcuts.groups;

export interface ShortcutRow {
  readonly label: string;
  readonly keys: string;
}

export interface ShortcutGroup {
  readonly title: string;
  readonly rows: readonly ShortcutRow[];
}

/** Groups without a row that matches are left out. */
export function shortcutGroups(context: PaletteContext, query = ''): readonly ShortcutGroup[] {
  const { groups, canvasKeys } = text.shortcuts;
  const platform = context.platform === 'macos' ? 'macos' : 'other';
  // The groups come out in the order of their keys in the text, since a Map keeps insertion order.
  // Each one gets its list up front, which is what lets the rows below be pushed without asking
  // whether the list exists.
  const rows = new Map(Object.keys(groups).map((key) => [key as GroupKey, [] as ShortcutRow[]]));
  for (const { command, menu } of inMenuOrder(platform)) {
    const keys = shownKeys(command, context);
    if (keys !== undefined) rows.get(groupOf(command, menu))!.push({ label: text.commands[command].label, keys });
  }
  // These rows belong to no command. They come after the commands of the canvas group, with the
  // keys told for the platform.
  for (const { label, [platform]: keys } of Object.values(canvasKeys)) rows.get('canvas')!.push({ label, keys });

  // An empty query has no typed words, so each row passes and just the groups without rows fall
  // away.
  const isFound = rowSearch(query);
  return Array.from(rows, ([key, all]) => ({ title: groups[key], rows: all.filter(isFound) })).filter(
    (group) => group.rows.length > 0,
  );
}

interface PlacedCommand {
  readonly command: AppCommandId;
  readonly menu: MenuPath | undefined;
}

/** As the menus list them; those that stand in none come last. */
function inMenuOrder(platform: 'macos' | 'other'): readonly PlacedCommand[] {
  const menus = Object.keys(MENU_GROUPS);
  const placed = COMMAND_IDS.map((command) => {
    // A place that names no platform counts for both. The first fitting place decides where the
    // command stands, even if it has several.
    const place = APP_COMMANDS[command].menus?.find((each) => (each.platform ?? platform) === platform);
    const groups: readonly string[] = place ? MENU_GROUPS[place.menu] : [];
    // Position of the menu, of the group in it, and of the command in the group. A command without
    // a place gets the number of menus, one more than the last index, so it sorts behind the rest.
    const order = place ? [menus.indexOf(place.menu), groups.indexOf(place.group), place.order] : [menus.length, 0, 0];
    return { command, menu: place?.menu, order };
  });
  return placed.toSorted((a, b) => {
    // The first part that differs decides: [1, 2, 5] against [1, 3, 0] differs at index 1, and 2 -
    // 3 puts the former in front. Equal places keep the order of the command ids.
    const differs = a.order.findIndex((part, index) => part !== b.order[index]);
    return differs < 0 ? 0 : a.order[differs]! - b.order[differs]!;
  });
}

function shownKeys(command: AppCommandId, { state, offers, layout, platform }: PaletteContext): string | undefined {
  const { menus = [] } = APP_COMMANDS[command];
  // A command in no menu counts as shown, and so does a place without a condition. One place that
  // is shown is enough.
  const isShown = menus.length === 0 || menus.some(({ shown }) => shown?.(state) !== false);
  if (!offers(command) || !isShown) return undefined;
  // The shortcut outside the space is tried first; the other one is taken when there is none.
  const shortcut = [false, true].map((inSpace) => commandShortcut(command, platform, layout, inSpace)).find(Boolean);
  return shortcut && acceleratorText(shortcut.accelerator, layout.names);
}

/** By the first part of the menu in which a command stands. */
const GROUPS: Readonly<Record<string, GroupKey>> = {
  application: 'file',
  file: 'file',
  slide: 'slides',
  view: 'view',
  window: 'view',
  help: 'view',
  developer: 'view',
  present: 'presenting',
};

/**
 * The order of the checks matters: the scope of the keys goes before the menu. Commands for
 * objects in the format menu pass on to the table, which has no such entry, and so end up under
 * editing, as do those without a menu.
 */
function groupOf(command: AppCommandId, menu = ''): GroupKey {
  const scope = APP_COMMANDS[command].keys?.scope;
  const [top = ''] = menu.split('/');
  if (scope === 'slides') return 'slides';
  if (scope === 'objects' && top !== 'format') return 'canvas';
  return menu === 'slide/go-to' ? 'navigation' : (GROUPS[top] ?? 'editing');
}

/** Each typed word begins a word of the label, or names one of the keys. */
function rowSearch(query: string): (row: ShortcutRow) => boolean {
  // Splits at spaces and plus signs alike, so that "Ctrl+Z" is sought as "ctrl" and "z", each of
  // which has to match.
  const typed = query
    .toLowerCase()
    .split(/[\s+]+/)
    .filter(Boolean);
  return ({ label, keys }) => {
    const words = searchForm(label).split(' ');
    const caps = keys.toLowerCase().split(/[\s+]+/);
    return typed.every((word) => {
      const sought = searchForm(word);
      // A word of which the search form leaves nothing can still match a key. Keys match by their
      // beginning: "sh" finds "Shift".
      return (sought !== '' && holdsWord(words, sought)) || caps.some((cap) => cap.startsWith(word));
    });
  };
}

/** Each group goes where the least stands yet, so that the columns end at about the same height. */
export function dealtIntoColumns(
  groups: readonly ShortcutGroup[],
  count: number,
): readonly (readonly ShortcutGroup[])[] {
  // At least one column, since reduce without a first value throws on an empty array.
  const columns = Array.from({ length: Math.max(1, count) }, () => ({ height: 0, groups: [] as ShortcutGroup[] }));
  for (const group of groups) {
    // On a tie the earlier column wins. Groups of 5, 2, 3 and 1 rows in two columns weigh 7, 4, 5
    // and 3: the first and the last share one column of 10, the other two one of 9.
    const lowest = columns.reduce((least, column) => (column.height < least.height ? column : least));
    lowest.groups.push(group);
    lowest.height += group.rows.length + 2; // the title, and the room below
  }
  return columns.map((column) => column.groups);
}
