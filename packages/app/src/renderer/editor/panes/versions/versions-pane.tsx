/** The saved versions, in the place of the inspector. The one that is selected is shown instead of the presentation. */
import './versions.css';
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, type MouseEvent, useRef } from 'react';
import type { VersionRow } from '../../../../shared/contracts/runtime-snapshot.ts';
import { shellMenus } from '../../../kit/controls/menu-service.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { isViewedOnly } from '../../../../shared/folder-editing-notice.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { canDeleteVersions, deleteSelectedVersions, restoreVersion, selectVersions } from '../../commands/versions.ts';
import { runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { useVersions, versionsNow } from '../../state/versions.ts';
import { versionTime } from './version-time.ts';

/**
 * One shared array, so that `rows` keeps its identity from render to render while there is no
 * document.
 */
const NO_ROWS: readonly VersionRow[] = [];

/**
 * The footer stands only where there are versions and the folder isn't merely viewed. It holds one
 * button: saving a copy when the shown version is marked `elsewhere`, otherwise restoring, which
 * is disabled with a reason until a version is shown.
 */
export function VersionsPane() {
  const rows = useRuntime(({ snapshot }) => snapshot?.document.versions) ?? NO_ROWS;
  const shown = useRuntime(({ snapshot }) => snapshot?.document.version);
  // Undefined means that the presentation itself is shown and no version of it.
  const isShown = shown !== undefined;
  const isViewed = useRuntime(({ folderEditing }) => isViewedOnly(folderEditing));
  const { title, doneInfo, restore, empty } = text.versionHistory;
  const { saveCopy } = text.folderEditing;
  const { done } = text.dialog;
  return (
    <section className="scene-versions" aria-label={title}>
      <header className="scene-pane-head">
        <h2>{title}</h2>
        <button
          type="button"
          className="button"
          data-info-title={done}
          data-info={doneInfo}
          onClick={() => void dispatchCommand('toggle-version-history')}
        >
          {done}
        </button>
      </header>
      {rows.length === 0 ? <p className="scene-versions-empty">{empty}</p> : <VersionList rows={rows} />}
      {rows.length > 0 && !isViewed && (
        <footer className="scene-versions-foot">
          {rows.some(({ id, elsewhere }) => elsewhere && id === shown) ? (
            <button
              type="button"
              className="button primary"
              data-info-title={saveCopy.title}
              data-info={saveCopy.info}
              onClick={() => void dispatchCommand('save-copy')}
            >
              {saveCopy.label}
            </button>
          ) : (
            <button
              type="button"
              className="button primary"
              disabled={!isShown}
              data-info-title={restore.label}
              data-info={restore.info}
              data-info-reason={isShown ? undefined : restore.choose}
              onClick={() => void restoreVersion()}
            >
              {restore.label}
            </button>
          )}
        </footer>
      )}
    </section>
  );
}

/**
 * The list handles clicks, menus and keys for all its rows and finds the row meant by its
 * `data-vq-version`. The selection lives in the versions state, not here: handlers send changes
 * through `selectVersions`, and the new state comes back through `useVersions`.
 */
function VersionList({ rows }: { readonly rows: readonly VersionRow[] }) {
  const { selected, cursor } = useVersions((state) => state.selection);
  const list = useRef<HTMLDivElement>(null);
  // Exactly this row gets `tabIndex` 0, so Tab enters the list once and arrows do the rest. Before
  // anything has been chosen it is the first row.
  const stop = cursor ?? rows[0]?.id;
  const press = (event: MouseEvent): void => {
    const id = idAt(event.target);
    // A click on the space beside the rows leaves the selection as it is.
    if (id === undefined) return;
    // Shift wins over Ctrl and Cmd when both are held.
    selectVersions({ type: event.shiftKey ? 'range' : event.ctrlKey || event.metaKey ? 'toggle' : 'select', id });
  };
  const openMenu = (event: MouseEvent): void => {
    event.preventDefault();
    const id = idAt(event.target);
    if (id === undefined) return;
    // Has to come before the menu opens, since its label and its deletion go by the selection. A
    // row that is already selected keeps the others selected with it, so several can be deleted at
    // once.
    if (!versionsNow().selection.selected.has(id)) selectVersions({ type: 'select', id });
    const { clientX: x, clientY: y } = event;
    // Button 2 is the right mouse button; a menu event with another one is treated as coming from
    // the keyboard.
    void openVersionMenu({ x, y, fromKeys: event.button !== 2 });
  };
  const walk = (event: KeyboardEvent): void => {
    const { key, shiftKey } = event;
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const from = rows.findIndex(({ id }) => id === stop);
    // With five rows and the stop on the second, `from` is 1: Up gives 0, Down 2, Home 0 and End
    // 4. Other keys find nothing and pass through.
    const to = { ArrowUp: from - 1, ArrowDown: from + 1, Home: 0, End: rows.length - 1 }[key];
    if (to === undefined) return;
    // Taken before the bounds are checked, so that Up on the first row or Down on the last doesn't
    // scroll the pane instead.
    takeKey(event);
    event.preventDefault();
    const next = rows[to];
    if (!next) return;
    // With Shift, an arrow sends 'step' for the neighbouring row, while Home and End send 'range',
    // as a click with Shift does.
    selectVersions({ type: !shiftKey ? 'select' : key.startsWith('Arrow') ? 'step' : 'range', id: next.id });
    // Rows have a `tabIndex` of -1 at least, so the next one can take the focus before it is
    // rendered as the stop.
    list.current?.querySelector<HTMLElement>(`[data-vq-version="${next.id}"]`)?.focus();
  };
  return (
    <div
      ref={list}
      className="scene-versions-list"
      role="listbox"
      aria-label={text.versionHistory.title}
      aria-multiselectable="true"
      data-focus-scope="versions"
      onClick={press}
      onContextMenu={openMenu}
      onKeyDown={walk}
    >
      {rows.map((row) => (
        <Version key={row.id} row={row} selected={selected.has(row.id)} stop={row.id === stop} />
      ))}
    </div>
  );
}

interface VersionProps {
  readonly row: VersionRow;
  readonly selected: boolean;
  /** The row that Tab comes to. */
  readonly stop: boolean;
}

/**
 * The id in `data-vq-version` is what `idAt` and the focus in `walk` look for, so both fail
 * without it. A version that can't be read says so in place of its name.
 */
function Version({ row, selected, stop }: VersionProps) {
  const { id, created, number, name, unreadable } = row;
  // Renamed because the row has fields of the same names: these are the words, those the values.
  const { number: numbered, unreadable: cantBeRead, row: help } = text.versionHistory;
  const time = versionTime(created);
  return (
    <div
      className={`scene-version${selected ? ' is-selected' : ''}${unreadable ? ' is-unreadable' : ''}`}
      role="option"
      aria-selected={selected}
      tabIndex={stop ? 0 : -1}
      data-vq-version={id}
      data-info-title={time}
      data-info={help.info}
      data-info-keys={encodeInfoRows(help.rows)}
    >
      <time dateTime={created}>{time}</time>
      {number !== undefined && <span>{numbered(number)}</span>}
      {unreadable ? <small>{cantBeRead}</small> : name !== undefined && <small className="author-words">{name}</small>}
    </div>
  );
}

/**
 * Climbs from whatever was hit, such as the time inside a row, to the row itself. Undefined when
 * no row encloses it.
 */
const idAt = (target: EventTarget): string | undefined =>
  (target as Element).closest<HTMLElement>('[data-vq-version]')?.dataset.vqVersion;

async function openVersionMenu(place: Parameters<typeof shellMenus.menu>[1]): Promise<void> {
  // Counted when the menu opens, so the selection must be settled by then.
  const label = text.versionHistory.deleteMenu(versionsNow().selection.selected.size);
  const entry = { id: 'delete', label, enabled: canDeleteVersions(runtimeNow()) };
  // The menu answers null when it is closed without a choice, and then nothing is deleted.
  await shellMenus.menu([entry], place, (id) => id !== null && void deleteSelectedVersions());
}
