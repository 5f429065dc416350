/** Menus as the host has them, made ready for the page that draws them. */
import type { MenuEntry } from '../desktop-shell.ts';
import type { DrawnEntry, MenuKey } from './drawn-questions.ts';

/** How an accelerator is written on the screen, such as `Ctrl+Shift+K`. */
export type AcceleratorText = (accelerator: string) => string;

/** The entries to draw, and the id of each by its number. */
export function drawnMenu(
  entries: readonly MenuEntry[],
  acceleratorText: AcceleratorText,
): { readonly entries: readonly DrawnEntry[]; readonly ids: readonly (string | undefined)[] } {
  const ids: (string | undefined)[] = [];
  const draw = (entry: MenuEntry): DrawnEntry => {
    const { type = 'normal', id, accelerator, sublabel, icon, checked = false, enabled = true } = entry;
    const submenu = entry.submenu && drawAll(entry.submenu);
    return {
      ...readLabel(entry.label ?? ''),
      type: type === 'normal' && entry.checked !== undefined ? 'checkbox' : type,
      number: ids.push(id) - 1,
      checked,
      enabled: enabled && type !== 'separator' && type !== 'header' && submenu?.length !== 0,
      sublabel,
      icon,
      keys: accelerator === undefined ? undefined : acceleratorText(accelerator),
      submenu,
    };
  };
  const drawAll = (all: readonly MenuEntry[]) => all.filter(({ visible }) => visible !== false).map(draw);
  return { entries: drawAll(entries), ids };
}

/** The accelerators that a menu registers, of every entry that can be chosen now. */
export function menuKeys(entries: readonly MenuEntry[]): MenuKey[] {
  return entries.flatMap(({ id, accelerator, registerAccelerator, enabled, submenu }): MenuKey[] => {
    if (enabled === false) return [];
    if (submenu) return menuKeys(submenu);
    return id !== undefined && accelerator !== undefined && registerAccelerator !== false ? [[accelerator, id]] : [];
  });
}

function readLabel(text: string): Pick<DrawnEntry, 'label' | 'accessKey'> {
  const marked = text.replace(/&(.?)/gsu, (_, next: string) => (next === '&' || next === '' ? '&' : `\0${next}`));
  return { label: marked.replaceAll('\0', ''), accessKey: marked.indexOf('\0') };
}
