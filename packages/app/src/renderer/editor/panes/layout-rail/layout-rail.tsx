/** What stands in the sidebar while a theme is edited: its master, and below it the layouts that build on it. */
import './layout-rail.css';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import type { SlideSize } from '@velmora/core/themes/records';
import { Plus } from 'lucide';
import { type CSSProperties, type KeyboardEvent, type MouseEvent, useEffect, useRef, useState } from 'react';
import type { LayoutPreview } from '../../../../shared/contracts/layouts.ts';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { useMenus } from '../../../kit/controls/menu-service.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import type { ThemeNavigation, ThemeTarget } from '../../../session/theme-navigation.ts';
import { LayoutPicture } from '../../controls/layout-picture.tsx';
import { RenamableName } from '../../controls/renamable-name.tsx';

export interface RailLayout {
  readonly key: string;
  readonly name: string;
  /** Absent while it isn't drawn, and for one that can't be shown. */
  readonly preview: LayoutPreview | undefined;
  readonly unavailable: boolean;
}

/**
 * The rail changes no layout itself. It reports each wish through a callback, and the result comes
 * back as new props.
 */
export interface LayoutRailProps {
  readonly master: LayoutPreview | undefined;
  readonly layouts: readonly RailLayout[];
  readonly fonts: readonly PageFontFace[];
  readonly size: SlideSize;
  /** The page on the canvas. */
  readonly shown: ThemeTarget;
  readonly selected: readonly string[];
  /** The theme can be looked at only. */
  readonly locked: boolean;
  readonly onNavigate: (action: ThemeNavigation) => void;
  readonly onAdd: () => void;
  /** False: it can't be renamed now, and the field stays open. */
  readonly onRename: (key: string, name: string) => boolean;
  readonly onArrange: (change: LayoutChange, key: string) => void;
  /** The other themes to which a layout can go, for its menu. */
  readonly themeEntries: (enabled: boolean) => Promise<Readonly<Record<LayoutSending, readonly MenuEntryItem[]>>>;
  readonly onSend: (sending: LayoutSending, key: string, themeKey: string) => void;
}

export type LayoutSending = 'move' | 'duplicate';
export type LayoutChange = 'duplicate' | 'moveUp' | 'moveDown' | 'delete';

/**
 * Draws the master and one `RailEntry` for each layout. Arrow keys and Delete are handled here for
 * all of them, while clicks, menus and names belong to the entries. Only the shown page has a
 * `tabIndex` of 0, so Tab stops once in the list and the arrows do the rest.
 */
export function LayoutRail(props: LayoutRailProps) {
  const { master, layouts, fonts, size, shown, selected, locked, onNavigate, onAdd } = props;
  const words = text.theme.rail;
  // The layout whose name is to be typed, with a count of the requests. Asking twice for the same
  // layout gives 1 and then 2, so the second request is still seen as a change after the field was
  // closed.
  const [naming, setNaming] = useState({ key: '', request: 0 });
  const help = useInfoView();
  const isMasterShown = shown.kind === 'master';
  const rail = useRef<HTMLElement>(null);
  // Null while the master is shown, which is why Delete does nothing there.
  const page = shown.kind === 'layout' ? shown.key : null;
  // Starts with the first page, so the rail doesn't take the keyboard when it appears.
  const followed = useRef(page);
  // Runs after every render, as it has no list of dependencies. The comparison with `followed`
  // makes it act once for each change of page.
  useEffect(() => {
    if (followed.current === page) return;
    followed.current = page;
    const { activeElement } = document;
    // The keyboard follows the page only from within the rail, and not out of a name that is being
    // typed.
    if (activeElement instanceof HTMLInputElement || !rail.current?.contains(activeElement)) return;
    rail.current.querySelector<HTMLElement>('[aria-current]')?.focus({ preventScroll: true });
  });
  const press = (event: KeyboardEvent<HTMLElement>) => {
    // In the field of a name, arrows and Backspace edit the text and must not walk or delete.
    if (event.target instanceof HTMLInputElement) return;
    if (event.key === 'ArrowUp' || event.key === 'ArrowDown') {
      // With Shift the selection grows.
      onNavigate({ type: event.shiftKey ? 'step' : 'walk', toward: event.key === 'ArrowUp' ? 'up' : 'down' });
    } else if ((event.key === 'Delete' || event.key === 'Backspace') && page !== null && !locked) {
      // The `nav` can take the focus because of its `tabIndex` of -1. That keeps the keyboard
      // inside the rail, so the effect above can hand it to the button of the next page. With the
      // focus lost to the body, the effect would return early.
      event.currentTarget.focus({ preventScroll: true }); // the button that has the keyboard goes
      props.onArrange('delete', page);
    } else return;
    // Only keys that were handled come this far; the others keep their usual effect.
    event.preventDefault();
    takeKey(event);
  };
  return (
    <nav ref={rail} className="layout-rail" aria-label={words.label} tabIndex={-1} onKeyDown={press}>
      <div className="scene-pane-head">
        <h2>{words.label}</h2>
        <IconButton label={words.add.label} info={words.add.info} icon={Plus} disabled={locked} onClick={onAdd} />
      </div>
      <div className="layout-rail-list" style={railSize(size)}>
        <div className={entryClass(isMasterShown, isMasterShown)}>
          <button
            type="button"
            className="scene-thumbnail-preview"
            data-takes-focus=""
            aria-label={words.master.name}
            aria-current={isMasterShown || undefined}
            tabIndex={isMasterShown ? 0 : -1}
            data-info-title={words.master.name}
            data-info={locked ? words.master.lockedInfo : words.master.info}
            onClick={() => onNavigate({ type: 'master' })}
          >
            {master && <LayoutPicture preview={master} fonts={fonts} size={size} />}
          </button>
          <span className="layout-rail-name">{words.master.name}</span>
        </div>
        <hr />
        {layouts.map((layout, index) => (
          <RailEntry
            key={layout.key}
            {...props}
            layout={layout}
            number={index + 1}
            active={shown.kind === 'layout' && shown.key === layout.key}
            chosen={selected.includes(layout.key)}
            naming={naming.key === layout.key ? naming.request : 0}
            onName={() => setNaming(({ request }) => ({ key: layout.key, request: request + 1 }))}
          />
        ))}
      </div>
      <InfoViewFooter open={help.open} floating onToggle={help.toggle} />
    </nav>
  );
}

interface RailEntryProps extends LayoutRailProps {
  readonly layout: RailLayout;
  /**
   * Counts from 1, so 1 can't move up and the number of layouts can't move down.
   */
  readonly number: number;
  /**
   * The page on the canvas, at most one layout. `chosen` can hold for several at once.
   */
  readonly active: boolean;
  readonly chosen: boolean;
  /** Another number opens the field of the name. */
  readonly naming: number;
  readonly onName: () => void;
}

/**
 * One layout with its picture, name and menu. A name is made to fit one line before it is handed
 * on, and if nothing is left of it, the old name stands. The field can be opened by the name
 * itself or by the menu, which goes through `onName` and comes back as a new `naming` number.
 */
function RailEntry(props: RailEntryProps) {
  const { layout, number, active, chosen, fonts, size, locked, layouts, naming, onName, onNavigate, onRename } = props;
  const { key, name, preview, unavailable } = layout;
  const { layout: words, layoutName, menu } = text.theme.rail;
  const menus = useMenus();
  const openMenu = async (event: MouseEvent) => {
    // Has to come before the first `await`; later the browser would already have opened its own
    // menu.
    event.preventDefault();
    const place = { x: event.clientX, y: event.clientY };
    // A right-click within a selection leaves it as it is. The menu still passes on only the key
    // of this layout.
    if (!chosen) onNavigate({ type: 'select', key });
    // The menu waits for the themes, so it opens with its submenus complete.
    const themes = await props.themeEntries(!locked && !unavailable);
    const { moveToTheme, duplicateToTheme } = text.layouts.chooser.menu;
    // A layout that can't be shown can still be moved up or down and deleted, but not duplicated
    // or renamed.
    const items = [
      { id: 'duplicate', label: menu.duplicate, enabled: !locked && !unavailable },
      { id: 'rename', label: menu.rename, enabled: !locked && !unavailable },
      { id: 'moveUp', label: menu.moveUp, enabled: !locked && number > 1 },
      { id: 'moveDown', label: menu.moveDown, enabled: !locked && number < layouts.length },
      { id: 'move', label: moveToTheme, submenu: themes.move },
      { id: 'duplicateTo', label: duplicateToTheme, submenu: themes.duplicate },
      { id: 'delete', label: menu.delete, enabled: !locked },
    ];
    void menus.menu(items, place, (id) => {
      // `move:calm` gives `move` and `calm`, and `duplicate:a:b` gives `duplicate` and `a:b`.
      // `moveUp` and a plain `duplicate` have no colon after the word, so they don't match and go
      // on to the branches below.
      const [, send, themeKey = ''] = /^(move|duplicate):(.*)$/.exec(id ?? '') ?? [];
      if (send) props.onSend(send as LayoutSending, key, themeKey);
      else if (id === 'rename') onName();
      else if (id !== null) props.onArrange(id as LayoutChange, key);
    });
  };
  return (
    <div className={entryClass(active, chosen)} onContextMenu={(event) => void openMenu(event)}>
      <button
        type="button"
        className="scene-thumbnail-preview"
        data-takes-focus=""
        aria-label={text.labelled(words.label(number, unavailable), name)}
        aria-current={active || undefined}
        aria-pressed={chosen}
        tabIndex={active ? 0 : -1}
        data-info-title={words.title}
        data-info={locked ? words.lockedInfo : words.info}
        data-info-keys={locked ? undefined : encodeInfoRows(words.rows)}
        onClick={(event) => onNavigate({ type: chooseBy(event), key })}
      >
        {unavailable ? words.unavailable : preview && <LayoutPicture preview={preview} fonts={fonts} size={size} />}
      </button>
      <span className="layout-rail-name" data-info-title={layoutName.label} data-info={layoutName.info}>
        <RenamableName
          name={name}
          shownName={name}
          label={name}
          disabled={locked || unavailable}
          canonical={(typed) => oneLineName(typed) || name}
          onRename={(next) => onRename(key, next)}
          renameRequest={naming}
        >
          {name}
        </RenamableName>
      </span>
    </div>
  );
}

/**
 * A slide of 1920 by 1080 gives a ratio of about 1.78 and a width of 1920 without a unit. The cast
 * is needed because `CSSProperties` doesn't know custom properties.
 */
const railSize = ({ width, height }: SlideSize): CSSProperties =>
  ({ '--slide-ratio': width / height, '--slide-width': width }) as CSSProperties;

const entryClass = (isActive: boolean, isChosen: boolean): string =>
  `layout-rail-entry${isActive ? ' is-active' : ''}${isChosen ? ' is-selected' : ''}`;

/**
 * Shift wins when it is held together with Ctrl or Cmd.
 */
function chooseBy({ shiftKey, ctrlKey, metaKey }: MouseEvent): 'range' | 'toggle' | 'select' {
  if (shiftKey) return 'range';
  return ctrlKey || metaKey ? 'toggle' : 'select';
}
