/**
 * Menus that the shell draws, so that they may reach beyond the window's panes and look like all others. They tell what
 * was chosen and nothing before.
 */
import { useContext, createContext } from 'react';
import type { MenuEntry, MenuPlace } from '@velmora/shell/desktop-shell';
import type { MenuEntryItem, MenuSection } from '../control-props.ts';
import { announceAnsweredMenu } from '../focus/chosen-menus.ts';
import { madeByKeys } from '../focus/press-handling.ts';
import { pageHost } from '../page/page-host.ts';

export interface MenuService {
  /** Prepares something, then goes on with what came of it. */
  after<Answer>(prepare: () => Answer | Promise<Answer>, then: (answer: Answer) => unknown): Promise<void>;
  /** Shows a menu. `chosen` hears the item's id, or `null` when the author chose none. */
  menu(
    items: readonly MenuEntryItem[] | readonly MenuSection[],
    place: MenuPlace,
    chosen: (id: string | null) => void,
  ): Promise<void>;
}

export const shellMenus: MenuService = {
  async after(prepare, then) {
    await then(await prepare());
  },
  async menu(items, place, chosen) {
    chosen(await pageHost().popupContextMenu(menuEntries(items), place));
    announceAnsweredMenu();
  },
};

/** Tests and pages without a shell put another one here. */
export const MenuServiceContext = createContext<MenuService>(shellMenus);

export const useMenus = (): MenuService => useContext(MenuServiceContext);

/** No menu of the shell is narrower. */
const LEAST_MENU_WIDTH = 168;

/** Below a button that was pressed. A menu without room to its right ends where the button ends. */
export function placeBelow(event: {
  readonly currentTarget: Element;
  readonly type: string;
  readonly detail?: number;
}): MenuPlace {
  const { left, right, bottom } = event.currentTarget.getBoundingClientRect();
  const x = left + LEAST_MENU_WIDTH > innerWidth ? right : left;
  return { x: Math.round(x), y: Math.round(bottom + 4), fromKeys: madeByKeys(event) };
}

function menuEntries(items: readonly MenuEntryItem[] | readonly MenuSection[]): readonly MenuEntry[] {
  return items.flatMap((item, index): readonly MenuEntry[] => {
    if (!('items' in item)) return [menuEntry(item)];
    const title = item.title === undefined ? [] : [{ type: 'header', label: item.title } as const];
    const line = index > 0 ? [{ type: 'separator' } as const] : [];
    return [...line, ...title, ...item.items.map(menuEntry)];
  });
}

function menuEntry(item: MenuEntryItem): MenuEntry {
  if (item.type === 'separator') return { type: 'separator' };
  const { id, label, enabled = true, checked, accelerator, submenu } = item;
  return {
    id,
    label,
    enabled,
    ...(checked !== undefined && { type: 'checkbox', checked }),
    ...(accelerator !== undefined && { accelerator }),
    ...(submenu && { submenu: submenu.map(menuEntry) }),
  };
}
