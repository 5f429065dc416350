/** Finds any command by what it is called or does, and runs it. */
import './command-palette.css';
import { Dialog } from '@base-ui/react/dialog';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { type KeyboardEvent, useId, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import { SearchField } from '../../kit/controls/search-field.tsx';
import { DialogPopup } from '../../kit/dialogs/dialog-popup.tsx';
import { takeKey } from '../../kit/focus/taken-keys.ts';
import { keyboardLayout } from '../../kit/page/page-host.ts';
import { leavePalette, stateBehindPalette } from '../commands/command-panels.ts';
import { dispatchCommand, offersCommand } from '../commands/dispatch.ts';
import { awaitChosenCommand } from '../commands/keys/keys-behind-command.ts';
import { followNew } from '../commands/keys/new-on-its-way.ts';
import { subscribeMenuState } from '../commands/menu-state/menu-state.ts';
import { paletteEntries } from '../plans/palette-entries.ts';
import { commandPanels, type OpenPalette } from '../state/command-panels.ts';

/**
 * Lists the commands that fit the state behind the palette and the typed words, and runs the
 * chosen one after the dialog has finished closing. Between the choice and that moment the command
 * waits in a ref together with its surface, because closing sets the store's palette to null. One
 * marked row serves keyboard and pointer alike, while the focus stays in the search field. Closing
 * without a choice leaves the ref empty, and nothing runs.
 */
interface ChosenCommand extends Pick<OpenPalette, 'surface'> {
  readonly command: AppCommandId;
}

export function CommandPalette() {
  const palette = useStore(commandPanels, (panels) => panels.palette);
  const chosen = useRef<ChosenCommand | null>(null);
  const close = () => commandPanels.setState({ palette: null });
  /** The keyboard is back where it was by now, and commands can run again. */
  const closed = () => {
    const { command, surface } = chosen.current ?? {};
    // Emptied before the command runs, so that a later closing without a choice can't run it
    // again.
    chosen.current = null;
    if (!command) return;
    const run = () => void dispatchCommand(command, { surface });
    // followNew answers whether it has taken the command on. Only if not is it run here, so it
    // isn't dispatched twice.
    if (!followNew(run)) run();
  };
  return (
    <Dialog.Root
      open={palette !== null}
      onOpenChange={(open) => !open && close()}
      onOpenChangeComplete={(open) => !open && closed()}
    >
      <Dialog.Portal>
        <DialogPopup
          className="command-palette"
          open={palette !== null}
          aria-label={text.palette.title}
          onLeave={leavePalette}
        >
          {palette && (
            <PaletteSearch
              onChoose={(command) => {
                // Must be noted before close(), since closed() looks nowhere else for the choice.
                chosen.current = { command, surface: palette.surface };
                awaitChosenCommand();
                close();
              }}
            />
          )}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

interface PaletteSearchProps {
  readonly onChoose: (command: AppCommandId) => void;
}

function PaletteSearch({ onChoose }: PaletteSearchProps) {
  // Renders again when the menu state changes, so commands can come and go while the palette is
  // open. The snapshot function must return the same value as long as nothing has changed, or
  // React would render without end.
  const state = useSyncExternalStore(subscribeMenuState, stateBehindPalette);
  const [query, setQuery] = useState('');
  // The row last asked for, which may lie beyond a list that has become shorter. Use `place` to
  // read an entry.
  const [pointed, setPlace] = useState(0);
  const entries = useMemo(
    () =>
      paletteEntries({ state, offers: offersCommand, layout: keyboardLayout(), platform: interfacePlatform() }, query),
    [state, query],
  );
  const id = useId();
  // With 7 asked for and 3 entries left this is 2. With no entries it is 0, and entries[0] is
  // undefined, which the uses below allow for.
  const place = Math.max(0, Math.min(pointed, entries.length - 1)); // commands come and go meanwhile

  const press = (event: KeyboardEvent) => {
    // While an input method is composing, Enter and the arrows belong to it; here Enter would run
    // a command instead of confirming the text.
    if (event.nativeEvent.isComposing) return;
    const last = entries.length - 1;
    // Arrows go round, page keys stop at the ends. With 12 entries and place 10, ArrowDown gives
    // 11 and then 0, while PageDown gives min(19, 11) = 11. Any other key gives undefined.
    const next = {
      ArrowDown: place === last ? 0 : place + 1,
      ArrowUp: place === 0 ? last : place - 1,
      PageDown: Math.min(place + PAGE, last),
      PageUp: Math.max(place - PAGE, 0),
    }[event.key];
    // Enter in an empty list finds no entry and ends in the plain return. There `last` is -1,
    // which is why the next place is kept from going below 0.
    if (event.key === 'Enter' && entries[place]) onChoose(entries[place].command);
    else if (next !== undefined) setPlace(Math.max(0, next));
    else return;
    // Left and right arrows, letters and other unhandled keys don't get here and go on working in
    // the field.
    takeKey(event);
    event.preventDefault();
  };
  const { search, list: listLabel, empty } = text.palette;
  return (
    <>
      <SearchField
        form="palette"
        label={search.label}
        info={search.info}
        placeholder={search.label}
        role="combobox"
        aria-expanded
        aria-controls={id}
        aria-activedescendant={entries[place] && `${id}-${entries[place].command}`}
        value={query}
        onChange={(typed) => {
          // Other words give another list, in which the old place would mark an unrelated command,
          // so the mark returns to the first row.
          setQuery(typed);
          setPlace(0);
        }}
        onKeyDown={press}
      />
      <div id={id} className="command-palette-list" role="listbox" aria-label={listLabel}>
        {entries.map(({ command, label, detail, keys }, index) => (
          <div
            key={command}
            ref={index === place ? reveal : undefined}
            id={`${id}-${command}`}
            role="option"
            aria-selected={index === place}
            className="command-palette-entry"
            onPointerMove={() => setPlace(index)}
            onClick={() => onChoose(command)}
          >
            <span>{label}</span>
            <small>{detail}</small>
            {keys !== '' && <kbd>{keys}</kbd>}
          </div>
        ))}
        {entries.length === 0 && <p className="muted">{empty}</p>}
      </div>
    </>
  );
}

/**
 * Being one fixed function, it is called when the mark moves to another row and not at each
 * render. React passes null for the row that loses it.
 */
const reveal = (entry: HTMLElement | null): void => entry?.scrollIntoView({ block: 'nearest' });

/** So many rows are in sight. */
const PAGE = 9;
