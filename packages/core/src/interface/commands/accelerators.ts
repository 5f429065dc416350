/**
 * Key combinations such as `CmdOrCtrl+Shift+K`: which ones run the commands on the author's keyboard. They are made of
 * the keys of a US keyboard in `command-keys.ts`.
 */
import type { Platform } from '../../messages/interface-platform.ts';
import { COMMAND_KEYS, type AppCommandId, type CommandKeys } from './command-keys.ts';

export interface KeyboardLayout {
  /** How "/" is typed; null when that isn't known. */
  readonly slash: SlashKey | null;
  /** What the keyboard calls the key of an accelerator, where that differs. */
  readonly names: Readonly<Record<string, string>>;
}

export interface SlashKey {
  /** What the key types without Shift. */
  readonly key: string;
  readonly shift: boolean;
  /** The system's menus go by what is typed, so theirs can stay `CmdOrCtrl+/`. */
  readonly typed?: boolean;
}

export const US_LAYOUT: KeyboardLayout = { slash: { key: '/', shift: false }, names: {} };

type CommandAccelerators = ReadonlyMap<AppCommandId, string>;

export interface AcceleratorTables {
  /** Those that the application's menu registers. */
  readonly menu: CommandAccelerators;
  /** Those that the editor's page handles itself. */
  readonly renderer: CommandAccelerators;
  /** The one of the command palette. */
  readonly palette: string;
}

const tables = new WeakMap<KeyboardLayout, Map<Platform, AcceleratorTables>>();

export function acceleratorTables(platform: Platform, layout: KeyboardLayout): AcceleratorTables {
  const known = tables.get(layout) ?? new Map<Platform, AcceleratorTables>();
  tables.set(layout, known);
  const built = known.get(platform) ?? builtTables(platform, layout);
  known.set(platform, built);
  return built;
}

function builtTables(platform: Platform, { slash }: KeyboardLayout): AcceleratorTables {
  const menu = tableOf((keys) => menuKey(keys, platform));
  const renderer = tableOf((keys) => pageKey(keys, platform));
  if (!slash || (!slash.shift && slash.key === '/')) {
    return { menu, renderer, palette: menu.get('command-palette') ?? '' };
  }
  const moved = `CmdOrCtrl+${slash.shift ? 'Shift+' : ''}${slash.key}`;
  const palette = `${moved}|CmdOrCtrl+/`; // the first one is shown, and a press is known by the second
  const roomyMenu = new Map(withoutKey(menu, moved));
  if (!slash.typed) roomyMenu.set('command-palette', palette);
  return { menu: roomyMenu, renderer: withoutKey(renderer, moved), palette };
}

const tableOf = (read: (keys: CommandKeys) => string | null | undefined): CommandAccelerators =>
  new Map(
    Object.entries(COMMAND_KEYS).flatMap(([id, keys]) => {
      const accelerator = read(keys);
      return accelerator ? [[id as AppCommandId, accelerator] as const] : [];
    }),
  );

const menuKey = ({ menu, windows }: CommandKeys, platform: Platform) =>
  platform === 'macos' || windows?.menu === undefined ? menu : windows.menu;

const pageKey = ({ page, windows }: CommandKeys, platform: Platform) =>
  platform === 'macos' ? page : (windows?.page ?? page);

/** A command that runs by this key only loses it: the palette must be in reach on every keyboard. */
function withoutKey(table: CommandAccelerators, taken: string): CommandAccelerators {
  return new Map(
    [...table].flatMap(([id, accelerator]) => {
      const left = accelerator.split('|').filter((each) => each !== taken);
      return left.length > 0 ? [[id, left.join('|')] as const] : [];
    }),
  );
}

export interface Shortcut {
  readonly accelerator: string;
  /** The menu runs it; otherwise the page does. */
  readonly inMenu: boolean;
}

const SPACE_TOOLS: readonly AppCommandId[] = ['move-tool', 'rotate-tool', 'scale-tool'];

/**
 * The keys to show for a command.
 *
 * @param inSpace a 3D object is selected: the tools of 3D objects take their keys from other commands
 */
export function commandShortcut(
  id: AppCommandId,
  platform: Platform,
  layout: KeyboardLayout,
  inSpace: boolean,
): Shortcut | undefined {
  const { menu, renderer } = acceleratorTables(platform, layout);
  const registered = menu.get(id);
  if (registered !== undefined) return { accelerator: registered, inMenu: true };
  const accelerator = renderer.get(id);
  if (accelerator === undefined) return undefined;
  const rivals = [...renderer].filter(([other, keys]) => other !== id && keys === accelerator).map(([other]) => other);
  const isTool = SPACE_TOOLS.includes(id);
  const losesToTool = inSpace && rivals.some((other) => SPACE_TOOLS.includes(other));
  if (isTool ? !inSpace && rivals.length > 0 : losesToTool) return undefined;
  return { accelerator, inMenu: false };
}
