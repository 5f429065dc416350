/** Every command that has a key, and the keys of the canvas. */
import './shortcuts-panel.css';
import { text } from '@velmora/core/interface/text/current-text';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { X } from 'lucide';
import { type KeyboardEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { SearchField } from '../../kit/controls/search-field.tsx';
import { useSurface } from '../../kit/dialogs/dialog-stack.ts';
import { takeKey } from '../../kit/focus/taken-keys.ts';
import { keyboardLayout } from '../../kit/page/page-host.ts';
import { useOutsidePress } from '../../kit/popover/outside-press.ts';
import { giveKeysToWork } from '../commands/command-panels.ts';
import { offersCommand } from '../commands/dispatch.ts';
import { useMenuState } from '../commands/menu-state/menu-state.ts';
import { dealtIntoColumns, shortcutGroups } from '../plans/shortcut-groups.ts';
import { commandPanels } from '../state/command-panels.ts';

export function ShortcutsPanelHost() {
  // While closed the panel isn't mounted at all, so each opening starts with an empty query and a
  // fresh measurement of the columns.
  const isOpen = useStore(commandPanels, (panels) => panels.shortcuts);
  return isOpen && <ShortcutsPanel onClose={() => commandPanels.setState({ shortcuts: false })} />;
}

/** A column is at least as wide, so that labels and keys stand side by side. */
const COLUMN_WIDTH = 280;

/**
 * The query and the menu state give the groups, the width of the list gives the number of columns,
 * and the groups are dealt into these on each render. Whether it is open is kept outside, in the
 * command panels' store, so closing goes through onClose.
 */
function ShortcutsPanel({ onClose }: { readonly onClose: () => void }) {
  const [query, setQuery] = useState('');
  const panel = useRef<HTMLElement>(null);
  const list = useRef<HTMLDivElement>(null);
  const columns = useColumns(list);
  const state = useMenuState((menu) => menu);
  // The groups are worked out again when the menu state or the query changes, but not when only
  // the number of columns does.
  const groups = useMemo(() => {
    const context = { state, offers: offersCommand, layout: keyboardLayout(), platform: interfacePlatform() };
    return shortcutGroups(context, query);
  }, [state, query]);
  useSurface();
  // Used by Escape and the close button. The keyboard is inside the panel then and would be left
  // on a removed element, so it is handed on to the work.
  const close = () => {
    onClose();
    giveKeysToWork();
  };
  // A press outside closes without handing the keyboard on: onClose is passed here, not close.
  useOutsidePress(true, panel, onClose);

  const press = (event: KeyboardEvent) => {
    // While an input method is composing, Escape belongs to the composition and must not close the
    // panel.
    if (event.key === 'Escape' && !event.nativeEvent.isComposing) close();
    // Runs for every key that reaches the panel, Escape included, not just for those it acts on.
    takeKey(event);
  };
  const { title, search, close: closing, empty } = text.shortcuts;
  return (
    <section
      ref={panel}
      className="keyboard-shortcuts-panel"
      role="dialog"
      aria-modal={false}
      aria-label={title}
      data-floating=""
      onKeyDown={press}
    >
      <header className="keyboard-shortcuts-header">
        <h2>{title}</h2>
        <SearchField
          form="field"
          autoFocus
          label={search.label}
          placeholder={search.placeholder}
          info={search.info}
          value={query}
          onChange={setQuery}
        />
        <IconButton
          className="keyboard-shortcuts-close"
          label={closing.label}
          info={closing.info}
          icon={X}
          onClick={close}
        />
      </header>
      <div ref={list} className="keyboard-shortcuts-list" style={{ '--columns': columns }}>
        {dealtIntoColumns(groups, columns).map((column, index) => (
          <div key={index} className="keyboard-shortcuts-column">
            {column.map(({ title: name, rows }) => (
              <section key={name} className="keyboard-shortcuts-group" aria-label={name}>
                <h3>{name}</h3>
                {rows.map(({ label, keys }) => (
                  <div key={`${label} ${keys}`} className="keyboard-shortcuts-row">
                    <span>{label}</span>
                    <kbd className="key">{keys}</kbd>
                  </div>
                ))}
              </section>
            ))}
          </div>
        ))}
        {groups.length === 0 && <p className="keyboard-shortcuts-empty">{empty}</p>}
      </div>
    </section>
  );
}

/** How many columns the list has room for. */
function useColumns(list: { readonly current: HTMLElement | null }): number {
  // One column until the list has been measured, which is also the least there can be.
  const [columns, setColumns] = useState(1);
  // A layout effect measures before the browser paints, so the panel doesn't flash up with a
  // single column first.
  useLayoutEffect(() => {
    const element = list.current!;
    // Only whole columns count: 700 pixels give 700 / 280 = 2.5, so 2. At 200 pixels the result
    // would be 0, which is raised to 1. Setting the same number again while the panel is being
    // resized doesn't change the layout.
    const measure = () => setColumns(Math.max(1, Math.floor(element.clientWidth / COLUMN_WIDTH)));
    measure();
    const watcher = new ResizeObserver(measure);
    watcher.observe(element);
    // The observer must end with the panel, or it would go on setting state for a list that is
    // gone.
    return () => watcher.disconnect();
  }, [list]);
  return columns;
}
