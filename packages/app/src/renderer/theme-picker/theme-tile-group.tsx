/** Themes to choose one of. They are radio buttons, which arrow keys only select: pressing one can make a presentation. */
import './theme-picker.css';
import { useId, type KeyboardEvent, type MouseEvent, type ReactNode, type Ref } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import { useMenus } from '../kit/controls/menu-service.ts';
import { radioArrowTarget } from '../kit/focus/radio-arrows.ts';
import { takeKey } from '../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../kit/help/info-rows.ts';
import type { ThemeCategoryGroup } from './theme-catalogue.ts';
import { ThemeTileFace } from './theme-tile.tsx';

/** What holds for one theme among the others. */
export interface ThemeTileStanding {
  /** It is in use. */
  readonly current?: boolean;
  /** Why it can't be chosen. */
  readonly refusal?: string | undefined;
  /**
   * Replaces the menu that only offers to delete, and also gives a menu to themes that can't be
   * deleted.
   */
  readonly menu?: (place: MenuPlace) => void;
  /** Shown in place of the theme's picture. */
  readonly picture?: ReactNode;
}

export interface ThemeTileGroupProps {
  /** Begins the names of its classes. */
  readonly prefix: string;
  /**
   * Drawn only when there are fewer than two groups. Otherwise the tiles come from groups.
   */
  readonly themes: readonly NewPresentationTheme[];
  readonly groups?: readonly ThemeCategoryGroup[];
  readonly selectedId: string | null;
  readonly busy: boolean;
  readonly label: string;
  /** A click makes a presentation. Otherwise it takes two. */
  readonly clickCreates?: boolean;
  /**
   * Return on a focused tile activates its theme. Without this the key is left alone.
   */
  readonly returnCreates?: boolean;
  /** The first nine show the number key that makes a presentation with them. */
  readonly keys?: boolean;
  readonly groupRef?: Ref<HTMLDivElement>;
  /**
   * The index counts on across the sections, as the number keys do.
   */
  readonly info: (theme: NewPresentationTheme, index: number) => string;
  /** Shown when there are no themes. */
  readonly empty?: ReactNode;
  readonly onSelect: (id: string) => void;
  readonly onActivate: (theme: NewPresentationTheme) => void;
  /**
   * Asked for each tile as it renders, and for every shown theme again when a key other than a
   * handled Return is pressed.
   */
  readonly standing?: (theme: NewPresentationTheme) => ThemeTileStanding;
  /** Given where themes of the online hub can be deleted. */
  readonly onDelete?: (theme: NewPresentationTheme) => void;
}

export function ThemeTileGroup(props: ThemeTileGroupProps) {
  const { prefix, themes, groups = [], label, groupRef, empty } = props;
  // One name joins the radio buttons of all sections into a single choice, and keeps them apart
  // from another group on the same page.
  const name = useId();
  // Each tile gets all props of the group, since pressKey needs the whole list to find the
  // neighbour.
  const tile = (theme: NewPresentationTheme, index: number) => (
    <ThemeTile key={theme.id} {...props} group={name} theme={theme} index={index} />
  );
  // A single heading would tell nothing apart, so one group is drawn as a plain grid. Only this
  // branch shows empty.
  if (groups.length < 2) {
    return (
      <div ref={groupRef} className={`${prefix}-grid`} role="radiogroup" aria-label={label}>
        {themes.map(tile)}
        {themes.length === 0 && empty}
      </div>
    );
  }
  const all = groups.flatMap((group) => group.themes);
  return (
    <div ref={groupRef} className={`${prefix}-sections`} role="radiogroup" aria-label={label}>
      {groups.map((group) => {
        // Where the section begins in the whole list. After a section of three themes the next
        // begins at 3, so its first tile can show the key 4. This needs groups that aren't empty,
        // as themesByCategory makes them.
        const first = all.indexOf(group.themes[0]!);
        return (
          <section key={group.key} aria-label={group.label}>
            <h3 className={`${prefix}-section-heading`}>{group.label}</h3>
            <div className={`${prefix}-grid`}>{group.themes.map((theme, index) => tile(theme, first + index))}</div>
          </section>
        );
      })}
    </div>
  );
}

interface ThemeTileProps extends ThemeTileGroupProps {
  readonly group: string;
  readonly theme: NewPresentationTheme;
  readonly index: number;
}

const NUMBERED = 9;

function ThemeTile(props: ThemeTileProps) {
  const { theme, index, group, selectedId, busy, clickCreates = false, keys = false, onActivate, onDelete } = props;
  const menus = useMenus();
  const isSelected = theme.id === selectedId;
  const { current = false, refusal, menu, picture } = props.standing?.(theme) ?? {};
  const isRefused = refusal !== undefined;
  const canDelete = theme.fromHub && onDelete !== undefined;
  const rows = [clickCreates || props.standing ? [] : text.themes.createRows, canDelete ? text.themes.deleteRows : []];
  // Holds back the browser's own menu even while busy. A menu from standing goes first and stops
  // the event, so that a handler around the tiles doesn't answer it too.
  const askDelete = (event: MouseEvent) => {
    event.preventDefault();
    if (busy) return;
    if (menu) {
      event.stopPropagation();
      return menu({ x: event.clientX, y: event.clientY });
    }
    const items = [{ id: 'delete', label: text.themes.delete }];
    // The handler is only attached with a menu or with canDelete, and a menu has returned above,
    // so onDelete is there.
    void menus.menu(items, { x: event.clientX, y: event.clientY }, (id) => {
      if (id === 'delete') onDelete!(theme);
    });
  };
  // The double click is heard on the label, which a disabled radio button inside doesn't silence,
  // so busy and refused themes get no handler at all. With clickCreates the radio button's own
  // click activates instead.
  return (
    <label
      className={clickCreates ? 'theme-tile creates-on-click' : 'theme-tile'}
      data-info-title={theme.name}
      data-info-authored=""
      data-info={text.notices.sentences([props.info(theme, index), ...(canDelete ? [text.themes.deleteHint] : [])])}
      data-info-keys={busy ? undefined : encodeInfoRows(...rows)}
      data-info-reason={refusal}
      onDoubleClick={clickCreates || busy || isRefused ? undefined : () => onActivate(theme)}
      onContextMenu={canDelete || menu ? askDelete : undefined}
    >
      <input
        type="radio"
        name={group}
        value={theme.id}
        checked={isSelected}
        tabIndex={isSelected ? 0 : -1}
        aria-label={current ? text.theme.chooser.theme(theme.name, current) : undefined}
        disabled={busy || isRefused}
        onChange={() => props.onSelect(theme.id)}
        onClick={clickCreates ? () => onActivate(theme) : undefined}
        onKeyDown={(event) => pressKey(event, props)}
      />
      <ThemeTileFace
        shape={theme.canvas}
        name={theme.name}
        current={current}
        badge={keys && index < NUMBERED && <kbd className="key theme-tile-key">{index + 1}</kbd>}
      >
        {picture ?? <img src={theme.preview} alt="" draggable={false} />}
      </ThemeTileFace>
    </label>
  );
}

function pressKey(event: KeyboardEvent<HTMLInputElement>, props: ThemeTileProps): void {
  const { theme, groups = [], busy, returnCreates = false, onSelect, onActivate, standing } = props;
  // The key is taken even if nothing follows, and holding it down doesn't activate the theme
  // again.
  if (event.key === 'Enter' && returnCreates) {
    event.preventDefault();
    takeKey(event);
    if (!event.repeat && !busy) onActivate(theme);
    return;
  }
  const shown = groups.length < 2 ? props.themes : groups.flatMap((group) => group.themes);
  // Leaves out refused themes, whose radio buttons are disabled, so that a position here is also
  // one among the enabled radio buttons below. Of "one", "refused", "two", position 1 is "two" in
  // both.
  const all = shown.filter((each) => standing?.(each).refusal === undefined);
  const target = radioArrowTarget(event.key, all.indexOf(theme), all.length);
  // Other keys pass on untouched.
  if (target === undefined || busy) return;
  // Left to itself, the browser would move to the next radio button and fire a click on it, which
  // would make a presentation where clickCreates is set.
  event.preventDefault();
  takeKey(event);
  onSelect(all[target]!.id);
  const group = event.currentTarget.closest('[role="radiogroup"]')!;
  const radios = group.querySelectorAll<HTMLInputElement>('input:enabled');
  // Focus has to be moved by hand, because the browser's own step was cancelled.
  radios[target]?.focus();
}
