/** What the command palette lists: the commands that can run now and match what the author types, best match first. */
import { holdsWord, searchForm } from '@velmora/core/base/text/word-match';
import { acceleratorText } from '@velmora/core/interface/commands/accelerator-text';
import { commandShortcut, type KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import { APP_COMMANDS, COMMAND_IDS, commandEnabled } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import type { Platform } from '@velmora/core/messages/interface-platform';

export interface PaletteEntry {
  readonly command: AppCommandId;
  readonly label: string;
  readonly detail: string;
  /** Empty when no key runs the command. */
  readonly keys: string;
}

export interface PaletteContext {
  readonly state: MenuState;
  /** Whether the window can run the command at all. */
  readonly offers: (command: AppCommandId) => boolean;
  readonly layout: KeyboardLayout;
  readonly platform: Platform;
}

export function paletteEntries(context: PaletteContext, query: string): readonly PaletteEntry[] {
  const { state, offers, layout, platform } = context;
  const sought = searchForm(query);
  const words = sought === '' ? [] : sought.split(' ');
  const found = COMMAND_IDS.flatMap((command) => {
    if (!APP_COMMANDS[command].palette || !offers(command) || !commandEnabled(command, state)) return [];
    const { label, detail, keywords } = commandWords(command, state);
    const searched = searchForm(`${label} ${keywords}`).split(' ');
    if (!words.every((word) => holdsWord(searched, word))) return [];
    const shortcut = commandShortcut(command, platform, layout, state.spaceObjectSelected);
    const keys = shortcut ? acceleratorText(shortcut.accelerator, layout.names) : '';
    return [{ rank: rankOf(searchForm(label), sought, words), entry: { command, label, detail, keys } }];
  });
  const { compare } = new Intl.Collator(text.language);
  return found.toSorted((a, b) => a.rank - b.rank || compare(a.entry.label, b.entry.label)).map(({ entry }) => entry);
}

/** From the label that is just what was typed to those that only hold the words somewhere. */
function rankOf(label: string, sought: string, [first = '']: readonly string[]): number {
  if (sought === '' || label === sought) return 0;
  if (label.startsWith(sought)) return 1;
  if (label.split(' ').some((word) => word.startsWith(first))) return 2;
  return label.includes(sought) ? 3 : 4;
}

interface CommandWords {
  readonly label: string;
  readonly detail: string;
  readonly keywords: string;
}

/** Some commands do something else in a theme, or while a section is selected. */
function commandWords(command: AppCommandId, { themeMode, hasSectionSelection }: MenuState): CommandWords {
  const words: Partial<CommandWords> & { readonly label: string } = text.commands[command];
  const known = { detail: '', keywords: '', ...words };
  const { exitTheme, section } = text.palette;
  if (command === 'edit-theme' && themeMode) return { ...known, ...exitTheme };
  if (command === 'new-slide' && hasSectionSelection) return { ...known, detail: section.newSlideDetail };
  if (command === 'add-slide' && hasSectionSelection) return { ...known, detail: section.addSlideDetail };
  return known;
}
