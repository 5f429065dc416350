/** What can be done with a layout where one is chosen: its scheme, its number, and another theme for it. */
import { isUnnamedScheme, schemeName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { masterSchemeNames } from '@velmora/core/themes/names';
import { shownScheme } from '@velmora/core/themes/schemes';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { shellMenus } from '../../../kit/controls/menu-service.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { sendLayout, setLayoutScheme, setLayoutShortcut, themeEntries } from '../../commands/layouts.ts';
import { runtimeNow } from '../../state/editor-page.ts';

/** @returns whether anything was changed */
export async function openLayoutMenu(layout: string, shortcut: string | undefined, place: MenuPlace): Promise<boolean> {
  const { snapshot } = runtimeNow();
  // Without a master there are no schemes to list, so no menu opens and the caller has nothing to
  // read again.
  if (!snapshot?.master) return false;
  const { master } = snapshot;
  // Goes to the schemes and to themeEntries. The digits do without it, so a number can be set
  // while the presentation is read-only.
  const enabled = !isRuntimeReadOnly(runtimeNow());
  const themes = await themeEntries(enabled);
  const scheme = shownScheme(master.document, master.layouts.get(layout)?.scheme);
  const words = text.layouts.chooser.menu;
  const items: readonly MenuEntryItem[] = [
    {
      id: 'scheme',
      label: words.scheme,
      submenu: masterSchemeNames(master.document).map((name) => ({
        id: `scheme:${name}`,
        label: schemeName(name),
        authored: isUnnamedScheme(name),
        checked: name === scheme,
        enabled,
      })),
    },
    {
      id: 'shortcut',
      label: words.shortcut,
      submenu: [
        ...DIGITS.map((digit) => ({ id: `shortcut:${digit}`, label: digit, checked: digit === shortcut })),
        { type: 'separator' },
        { id: 'shortcut:', label: words.none, checked: shortcut === undefined },
      ],
    },
    { id: 'move', label: words.moveToTheme, submenu: themes.move },
    { id: 'duplicate', label: words.duplicateToTheme, submenu: themes.duplicate },
  ];
  const chosen = await new Promise<string | null>((settle) => void shellMenus.menu(items, place, settle));
  // The id holds action and value: "shortcut:3" gives "shortcut" and "3", while "shortcut:" gives
  // an empty value, which becomes null below and takes the number away. Only the first colon
  // divides, so a value may contain more. A null choice matches nothing and leaves the action
  // undefined.
  const [, action, value = ''] = /^(scheme|shortcut|move|duplicate):(.*)$/.exec(chosen ?? '') ?? [];
  if (action === 'scheme') await setLayoutScheme(layout, value);
  else if (action === 'shortcut') await setLayoutShortcut(layout, value || null);
  else if (action === 'move' || action === 'duplicate') await sendLayout(action, layout, value);
  // True once an action was chosen and its command has ended, even if the ticked entry was chosen
  // again.
  return action !== undefined;
}

/**
 * Strings, because they are compared with the keys of the shortcut settings. They must cover the
 * same 1 to 9 that the chooser's key handler accepts.
 */
const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8', '9'] as const;
