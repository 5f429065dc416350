/**
 * The menus of the application, made of the command catalogue and the state of the window that has the focus. An entry
 * has the id of its command. What no command stands for is a role: an edit that the browser makes in the focused field,
 * or something that every window can do.
 */
import { acceleratorTables, commandShortcut, type KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import { assignAccessKeys, RECENT_ITEM } from '@velmora/core/interface/commands/access-keys';
import {
  APP_COMMANDS,
  COMMAND_IDS,
  commandEnabled,
  commandMenuLabel,
  commandMenuText,
  type MenuPlacement,
  type MenuView,
} from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { MENU_GROUPS, type MenuGroup, type MenuPath } from '@velmora/core/interface/commands/menu-groups';
import { editsPlainText } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import { asWritten } from '@velmora/core/interface/text/menu-casing';
import type { Platform } from '@velmora/core/messages/interface-platform';
import type { EditCommand, MenuEntry } from '@velmora/shell/desktop-shell';
import { devToolsKey } from '../../shared/dev-tools-key.ts';

export interface MenuBuildContext extends MenuView {
  readonly platform: Platform;
  readonly layout: KeyboardLayout;
  readonly recents: readonly MenuRecent[];
  /** A window without a presentation has the focus. */
  readonly nonDocument: boolean;
  /** An installed build: the menu for those who work on the application is left out. */
  readonly installed: boolean;
  /** Whether the application can run the command at all. */
  readonly offers: (id: AppCommandId) => boolean;
}

export interface MenuRecent {
  readonly name: string;
  /** The folder of the presentation, and how its place is written for the author. */
  readonly root: string;
  readonly location: string;
}

export type MenuRole = EditCommand | 'close' | 'quit' | 'minimize' | 'toggleDevTools';

const ROLE = 'role:';

/** What an entry without a command stands for. */
export function menuRoleOf(id: string): MenuRole | undefined {
  return id.startsWith(ROLE) ? (id.slice(ROLE.length) as MenuRole) : undefined;
}

/** The folder of the chosen presentation. The list may be another one by now than the menu showed. */
export function recentRootOf(id: string): string | undefined {
  return id.startsWith(RECENT_ITEM) ? id.slice(id.indexOf(' ') + 1) : undefined;
}

const DELETE_THEME = 'delete-theme:';

/** The theme that the author chose to delete. */
export function deletedThemeOf(id: string): string | undefined {
  return id.startsWith(DELETE_THEME) ? id.slice(DELETE_THEME.length) : undefined;
}

export function applicationMenuTemplate(context: MenuBuildContext): MenuEntry[] {
  const { menus } = text;
  const menu = (path: MenuPath, title: string, extras?: Extras, item?: ItemMaker) =>
    submenu(context, path, title, extras, item);
  const template = [
    ...(context.platform === 'macos' ? [menu('application', 'VelMora', { quit: [[1, role('quit')]] })] : []),
    openRecentMenu(context),
    editMenu(context),
    menu('insert', menus.insert, {
      placeholders: [[1, menu('insert/placeholder', menus.placeholder)]],
      shapes: [[5, menu('insert/line', menus.line)]],
    }),
    menu('slide', menus.slide, { 'go-to': [[1, menu('slide/go-to', menus.goTo)]] }),
    menu('object', menus.object, { shape: [[4, menu('object/combine', menus.combineShapes)]] }),
    menu(
      'format',
      menus.format,
      {
        text: [
          [1, menu('format/lists', menus.lists)],
          [2, menu('format/font', menus.font)],
          [3, menu('format/table', menus.table)],
        ],
      },
      (id, placement) => (id === 'delete-theme' ? deleteThemeItem : commandItem)(context, id, placement),
    ),
    menu('arrange', menus.arrange, {
      align: [
        [1, menu('arrange/align', menus.alignObjects)],
        [2, menu('arrange/distribute', menus.distributeObjects)],
        [3, menu('arrange/match-size', menus.matchSize)],
      ],
    }),
    menu('view', menus.view, {
      aids: [[6, menu('view/zoom', menus.viewZoom)]],
      developer: [[1, { ...role('toggleDevTools'), accelerator: devToolsKey(context.platform) }]],
    }),
    menu('present', menus.present),
    ...(context.installed ? [] : [menu('developer', menus.developer)]),
    menu('window', menus.roleLabels.windowMenu, { window: [[1, role('minimize')]] }),
    menu('help', menus.roleLabels.help),
  ].filter(({ submenu: entries }) => entries?.length !== 0);
  return context.platform === 'macos' ? template : assignAccessKeys(template);
}

/** The File menu, which holds the recent presentations. */
function openRecentMenu(context: MenuBuildContext): MenuEntry {
  const { menus } = text;
  const enabled = commandEnabled('open-recent', context.state);
  const recents = context.recents.map(({ name, root, location }, index) => ({
    id: `${RECENT_ITEM}${index} ${root}`,
    label: asWritten(name),
    sublabel: location,
    enabled,
  }));
  const none = [{ label: menus.noRecentPresentations, enabled: false }];
  const openRecent = { label: commandMenuText('open-recent'), submenu: recents.length > 0 ? recents : none };
  return submenu(context, 'file', menus.file, {
    open: [[4, openRecent]],
    save: [[1, role('close')]],
    output: [[2, submenu(context, 'file/export', menus.exportTo)]],
    ...(context.platform === 'other' && { quit: [[1, role('quit')]] }),
  });
}

/** In a field that knows no commands, the browser's own edits stand in place of ours. */
function editMenu(context: MenuBuildContext): MenuEntry {
  const { menus, writing } = text;
  const { state, nonDocument } = context;
  const writingTools: Extra = [3, submenu(context, 'edit/writing', writing.menu)];
  const extras: Extras = {
    find: [[1, submenu(context, 'edit/find', menus.find)]],
    tools: state.showAiTools ? [writingTools] : [],
  };
  const leavesEdits = nonDocument || editsPlainText(state);
  const editOf = (id: AppCommandId) => (leavesEdits ? FIELD_EDITS[id] : undefined);
  const offering = { ...context, offers: (id: AppCommandId) => editOf(id) !== undefined || context.offers(id) };
  return submenu(offering, 'edit', menus.edit, extras, (id, placement) => {
    const edit = editOf(id);
    if (!edit || (state.fieldHistory && (id === 'undo' || id === 'redo'))) return commandItem(context, id, placement);
    const accelerator = commandShortcut(id, context.platform, context.layout, false)?.accelerator;
    return fieldEdit(edit, accelerator);
  });
}

const FIELD_EDITS: Partial<Record<AppCommandId, EditCommand>> = {
  undo: 'undo',
  redo: 'redo',
  cut: 'cut',
  copy: 'copy',
  paste: 'paste',
  'paste-and-match-style': 'pasteAndMatchStyle',
  delete: 'delete',
  'select-all': 'selectAll',
};

/** The browser hears the key itself: a registered one would never reach the field. */
export function fieldEdit(edit: EditCommand, accelerator?: string): MenuEntry {
  return { ...role(edit), ...(accelerator !== undefined && { accelerator, registerAccelerator: false }) };
}

function role(name: MenuRole): MenuEntry {
  const accelerator = ROLE_KEYS[name];
  return { id: ROLE + name, label: text.menus.roleLabels[name], ...(accelerator !== undefined && { accelerator }) };
}

const ROLE_KEYS: { readonly [Name in MenuRole]?: string } = { close: 'CmdOrCtrl+W', quit: 'CmdOrCtrl+Q' };

// ——— Menus out of the catalogue

/** An entry and its place among those of its group. */
type Extra = readonly [order: number, entry: MenuEntry];
type Extras = { readonly [Group in MenuGroup]?: readonly Extra[] };
type ItemMaker = (id: AppCommandId, placement: MenuPlacement) => MenuEntry;

function submenu(
  context: MenuBuildContext,
  path: MenuPath,
  label: string,
  extras?: Extras,
  item?: ItemMaker,
): MenuEntry {
  return { label, submenu: menuGroupItems(context, path, extras, item) };
}

/** Each group is sorted by the order of its entries; extras come before commands of the same order. */
function menuGroupItems(
  context: MenuBuildContext,
  path: MenuPath,
  extras: Extras = {},
  item: ItemMaker = (id, placement) => commandItem(context, id, placement),
): MenuEntry[] {
  const items: MenuEntry[] = [];
  let separates = false;
  for (const group of MENU_GROUPS[path]) {
    const commands = placementsIn(path, group)
      .filter(({ id, placement }) => context.offers(id) && stands(placement, context))
      .map(({ id, placement }): Extra => [placement.order, item(id, placement)]);
    const usable = (extras[group] ?? []).filter(([, { submenu: entries }]) => entries?.length !== 0);
    const entries = [...usable, ...commands].toSorted(([a], [b]) => a - b).map(([, entry]) => entry);
    const isSeen = entries.some(({ visible }) => visible !== false);
    if (isSeen && separates) items.push({ type: 'separator' });
    separates ||= isSeen;
    items.push(...entries);
  }
  return items;
}

function stands({ platform, shown }: MenuPlacement, context: MenuBuildContext): boolean {
  return (platform === undefined || platform === context.platform) && (shown?.(context.state) ?? true);
}

interface Placed {
  readonly id: AppCommandId;
  readonly placement: MenuPlacement;
}

/** Menus are built anew with every selection, so the catalogue is sorted once. */
const placements = new Map<string, Placed[]>();

function placementsIn(path: MenuPath, group: MenuGroup): readonly Placed[] {
  if (placements.size === 0) {
    for (const id of COMMAND_IDS) {
      for (const placement of APP_COMMANDS[id].menus ?? []) {
        const key = `${placement.menu} ${placement.group}`;
        placements.set(key, [...(placements.get(key) ?? []), { id, placement }]);
      }
    }
  }
  return placements.get(`${path} ${group}`) ?? [];
}

function commandItem(context: MenuBuildContext, id: AppCommandId, placement: MenuPlacement): MenuEntry {
  const { state } = context;
  const { words, mark, hidden } = placement;
  const label = commandMenuLabel(id, state);
  return {
    id,
    label: words?.(context, label) ?? label,
    enabled: commandEnabled(id, state),
    ...(placement.keyShown === false ? {} : shortcutFields(context, id)),
    ...(mark && { type: mark.type, checked: mark.checked(context) }),
    ...(hidden && { visible: false }),
  };
}

/** The theme in use can't be deleted, so the others are offered by their names. */
function deleteThemeItem(context: MenuBuildContext, id: AppCommandId, placement: MenuPlacement): MenuEntry {
  const { id: _itself, ...entry } = commandItem(context, id, placement);
  if (entry.enabled === false) return entry;
  const others = context.state.themes.filter(({ themeKey }) => themeKey !== context.state.selectedThemeKey);
  return {
    ...entry,
    submenu: others.map(({ themeKey, name }) => ({ id: DELETE_THEME + themeKey, label: asWritten(name) })),
  };
}

function shortcutFields({ platform, layout, state }: MenuBuildContext, id: AppCommandId): Partial<MenuEntry> {
  const shortcut = commandShortcut(id, platform, layout, state.spaceObjectSelected);
  if (!shortcut) return {};
  const { accelerator } = shortcut;
  return acceleratorTables(platform, layout).menu.has(id)
    ? { accelerator }
    : { accelerator, registerAccelerator: false };
}
