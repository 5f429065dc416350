/** The presentations that the author opened last. Forgetting one leaves its folder where it is. */
import { X } from 'lucide';
import type { KeyboardEvent, MouseEvent, Ref } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import { pastDayWords } from '@velmora/core/interface/text/day-words';
import type { RecentRow as Recent } from '../../../shared/contracts/presentations.ts';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { useMenus } from '../../kit/controls/menu-service.ts';
import { MiddleCutName } from '../../kit/controls/middle-cut.tsx';
import { takeKey } from '../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { keepFocus } from '../../theme-picker/theme-catalog.tsx';

/**
 * The section hands these on unchanged, so one set of handlers serves all rows and each row passes
 * its own root.
 */
interface RecentActions {
  readonly busy: boolean;
  /**
   * The button goes along so that the caller can give it the keyboard back if nothing gets opened.
   */
  readonly onOpen: (root: string, button: HTMLButtonElement) => void;
  readonly onForget: (root: string) => void;
  /** None is left that could have the keyboard. */
  readonly onLastForgotten: () => void;
}

export interface RecentsSectionProps extends RecentActions {
  readonly rows: readonly Recent[];
  readonly firstRef: Ref<HTMLButtonElement>;
}

/**
 * The row at index 0 alone receives firstRef. When that row is forgotten, the next one moves up to
 * index 0 and the ref follows it.
 */
export function RecentsSection({ rows, firstRef, ...actions }: RecentsSectionProps) {
  // Without rows the heading goes too, so no empty section is announced.
  if (rows.length === 0) return null;
  return (
    <section className="welcome-recents" aria-label={text.welcome.recent}>
      <h2>{text.welcome.recent}</h2>
      <div className="welcome-recent-rows">
        {rows.map((recent, index) => (
          <RecentRow
            key={recent.root}
            recent={recent}
            first={index === 0}
            buttonRef={index === 0 ? firstRef : undefined}
            {...actions}
          />
        ))}
      </div>
    </section>
  );
}

interface RecentRowProps extends RecentActions {
  readonly recent: Recent;
  readonly first: boolean;
  readonly buttonRef: Ref<HTMLButtonElement> | undefined;
}

function RecentRow({ recent, first, buttonRef, busy, onOpen, onForget, onLastForgotten }: RecentRowProps) {
  const { root, name, location, openedAt } = recent;
  const { recentInfo, recentRows, forget: words } = text.welcome;
  const menus = useMenus();
  // The keyboard moves on before onForget takes the row out of the list; an element that is
  // removed while focused would leave the keyboard on the body. If the keyboard is outside of the
  // row, it stays where it is.
  const forget = (row: Element) => {
    if (row.contains(document.activeElement)) focusNeighbour(row, onLastForgotten);
    onForget(root);
  };
  // Delete and Backspace count only without modifiers; a combination such as Shift+Backspace
  // passes through untouched.
  const press = (event: KeyboardEvent) => {
    const isForgetting = event.key === 'Delete' || event.key === 'Backspace';
    if (!isForgetting || event.metaKey || event.ctrlKey || event.altKey || event.shiftKey) return;
    event.preventDefault();
    takeKey(event);
    forget(rowOf(event));
  };
  const askMenu = (event: MouseEvent) => {
    event.preventDefault();
    // Looked up now, because currentTarget is cleared once the handler has returned and the menu's
    // choice may come later.
    const row = rowOf(event);
    void menus.menu([{ id: 'forget', label: words.menu }], { x: event.clientX, y: event.clientY }, (id) => {
      if (id === 'forget') forget(row);
    });
  };
  // The cross stays out of the Tab order, since Delete on the main button does the same. While
  // busy, both buttons are disabled and the context menu isn't taken over.
  return (
    <div className="welcome-recent-row" onContextMenu={busy ? undefined : askMenu}>
      <button
        ref={buttonRef}
        type="button"
        className="welcome-recent"
        disabled={busy}
        aria-keyshortcuts="Delete"
        data-info-title={name}
        data-info-authored=""
        data-info={recentInfo}
        data-info-keys={encodeInfoRows(recentRows)}
        onClick={(event) => onOpen(root, event.currentTarget)}
        onKeyDown={press}
      >
        <MiddleCutName
          name={name}
          className={first ? 'welcome-recent-name welcome-recent-point' : 'welcome-recent-name'}
        />
        <span className="welcome-recent-folder">
          <bdi dir="ltr">{location}</bdi>
        </span>
        <span className="welcome-recent-day">{dayLabel(openedAt)}</span>
      </button>
      <IconButton
        className="welcome-recent-forget"
        icon={X}
        label={words.label(name)}
        infoTitle={words.title}
        info={words.info}
        disabled={busy}
        tabIndex={-1}
        onMouseDown={keepFocus}
        onClick={(event) => forget(rowOf(event))}
      />
    </div>
  );
}

/**
 * Starts at the element that holds the handler, not at the one that was hit, so a click on the
 * icon inside of a button works too. The assertion relies on callers sitting in a row or being
 * one.
 */
const rowOf = ({ currentTarget }: { readonly currentTarget: Element }): Element =>
  currentTarget.closest('.welcome-recent-row')!;

/**
 * The next row comes first, then the previous one. Of A, B and C, forgetting B goes to C and
 * forgetting C goes to B; a lone A has no neighbour, so otherwise runs. The first button in a row
 * is the one that opens it.
 */
function focusNeighbour(row: Element, otherwise: () => void): void {
  const neighbour = (row.nextElementSibling ?? row.previousElementSibling)?.querySelector('button');
  if (neighbour) neighbour.focus();
  else otherwise();
}

/**
 * An object brings its words along. Of the plain answers, 'today' has its own text and the other
 * one reads as yesterday.
 */
function dayLabel(openedAt: number): string {
  const day = pastDayWords(new Date(openedAt));
  if (typeof day === 'object') return day.words;
  return day === 'today' ? text.welcome.today : text.welcome.yesterday;
}
