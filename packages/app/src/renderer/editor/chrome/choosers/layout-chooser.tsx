/** "Add slide" and "Change layout": the theme's layouts as they look, to choose one with a click or a key. */
import './layout-chooser.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import { type KeyboardEvent, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import type { AppSettings } from '../../../../shared/app-settings.ts';
import type { LayoutGallery, LayoutPreview } from '../../../../shared/contracts/layouts.ts';
import type { LayoutEntry } from '../../../../shared/contracts/runtime-snapshot.ts';
import { useAsyncAnswer } from '../../../kit/dialogs/async-answer.ts';
import { DialogActions, DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { nextNamed, TypedStart } from '../../../kit/focus/typed-start.ts';
import { failureSentence } from '../../../session/failure-sentences.ts';
import { applyLayout } from '../../commands/layouts.ts';
import { selectedSection } from '../../commands/sections.ts';
import { KEY_DIRECTIONS, nextThumbnailKey } from '../../panes/navigator/thumbnail-keys.ts';
import {
  editorBridge,
  windowSession,
  layoutsBridge,
  runtimeNow,
  useRuntime,
  useRuntimeData,
} from '../../state/editor-page.ts';
import { layoutDialogs, type LayoutPurpose } from '../../state/layout-dialogs.ts';
import { openLayoutMenu } from './layout-tile-menu.ts';
import { LayoutTile } from './layout-tile.tsx';
import { useShiftHeld } from './shift-held.ts';

/**
 * Offers the layouts of the theme in a modal dialog and passes the chosen one to applyLayout, for
 * the purpose that layoutDialogs holds. The inner chooser is mounted only while a purpose is set.
 * It takes the layouts from the runtime snapshot, so tiles can stand there before their pictures;
 * previews, fonts and shortcuts come from an asynchronous reading, or from the module's last one
 * if session and theme are the same. The list keeps the keyboard focus for all tiles and marks one
 * of them as active. A theme change, the retry button or a change made in a tile's menu asks for a
 * new reading.
 */
export function LayoutChooserDialog() {
  const purpose = useStore(layoutDialogs, (state) => state.chooser);
  const close = () => layoutDialogs.setState({ chooser: null });
  return (
    <ModalDialog browser className="flat-dialog layout-chooser" open={purpose !== null} onClose={close}>
      {purpose && <LayoutChooser purpose={purpose} onClose={close} />}
    </ModalDialog>
  );
}

/**
 * The shortcuts map a digit to a layout's key. They travel with the gallery so that tiles, keys
 * and menu go by the same reading.
 */
interface OfferedLayouts extends LayoutGallery {
  readonly shortcuts: AppSettings['layoutShortcuts'];
}

/** What was offered last. It stands there at once when the theme is still the same, until it is drawn anew. */
let last: { readonly theme: string; readonly offered: OfferedLayouts } | undefined;

/**
 * Session and theme form one key, so an equal theme value in another session still counts as a
 * different one.
 */
const themeNow = (): string => {
  const { snapshot } = runtimeNow();
  return `${snapshot?.sessionId} ${snapshot?.document.theme}`;
};

async function readLayouts(): Promise<OfferedLayouts> {
  const { snapshot } = runtimeNow();
  // Without a snapshot there is nothing to ask for: the empty answer counts as whole, and `last`
  // stays as it was.
  if (!snapshot) return { previews: [], fonts: [], isWhole: true, shortcuts: {} };
  const { sessionId } = snapshot;
  // Taken before the wait, so that the answer is stored under the theme it was asked for. If the
  // theme changes meanwhile, `last` no longer matches themeNow() and isn't shown for the new one.
  const theme = themeNow();
  // Both are asked for at the same time. If one fails, the whole reading fails and `last` keeps
  // its earlier value.
  const [gallery, { appSettings }] = await Promise.all([
    layoutsBridge().layoutsGallery({ sessionId }),
    editorBridge().settingsSnapshot(),
  ]);
  const offered = { ...gallery, shortcuts: appSettings.layoutShortcuts };
  last = { theme, offered };
  return offered;
}

const isWhole = (offered: OfferedLayouts): boolean => offered.isWhole;

/**
 * Compares the key at each notice from the runtime, so that edits which leave session and theme
 * alone cause no new drawing. Returns what runtime.subscribe gives back, to end the listening.
 */
function onThemeChange(changed: () => void): () => void {
  const { runtime } = windowSession();
  let theme = themeNow();
  return runtime.subscribe(() => {
    if (theme === themeNow()) return;
    theme = themeNow();
    changed();
  });
}

interface LayoutChooserProps {
  readonly purpose: LayoutPurpose;
  readonly onClose: () => void;
}

function LayoutChooser({ purpose, onClose }: LayoutChooserProps) {
  const words = text.layouts.chooser;
  const layouts = useRuntimeData(({ snapshot }) => snapshot?.layouts ?? []);
  // Only null means a missing theme. With no snapshot the value is undefined, hasTheme is true,
  // and the empty list of layouts leads to the other message.
  const hasTheme = useRuntime(({ snapshot }) => snapshot?.master !== null);
  // Keeps the callback that `heard` receives, so that the retry button and the tile menu can ask
  // for a new reading too. It is undefined until then, hence the optional calls.
  const loadAgain = useRef<() => void>(undefined);
  // The empty dependency list keeps this the same function over all renders, so a changed identity
  // can't be a cause to subscribe again.
  const heard = useCallback((changed: () => void) => {
    loadAgain.current = changed;
    return onThemeChange(changed);
  }, []);
  const { answer, failure } = useAsyncAnswer(readLayouts, { front: false, heard, failed: failureSentence, isWhole });
  // A fresh answer goes first. The remembered one serves only under the same key; otherwise null
  // leaves the tiles without pictures and the list marked as busy.
  const offered = answer ?? (last?.theme === themeNow() ? last.offered : null);
  const current = useRuntime(() => sharedLayout(purpose));

  // Closes first and doesn't wait for the layout to be applied, so a failure in applyLayout can't
  // be shown in this dialog.
  const choose = (layout: string, scheme?: string) => {
    onClose();
    void applyLayout(purpose, layout, scheme);
  };
  const isNew = purpose.kind === 'insert';
  const empty = !hasTheme ? words.missingTheme : layouts.length === 0 ? words.noLayouts : undefined;
  const hint = Object.keys(offered?.shortcuts ?? {}).length > 0 ? words.keysHint : words.shiftHint;
  return (
    <>
      <Dialog.Title>{isNew ? words.insert : words.change}</Dialog.Title>
      <Dialog.Description className="dialog-description">{descriptionOf(purpose)}</Dialog.Description>
      <div className="dialog-body">
        {empty === undefined ? (
          <LayoutList
            label={isNew ? words.slidesToInsert : words.layoutsToApply}
            layouts={layouts}
            offered={offered}
            current={current}
            onChoose={choose}
            onChanged={() => loadAgain.current?.()}
          />
        ) : (
          <p className="muted">{empty}</p>
        )}
      </div>
      <DialogActions
        hint={empty === undefined && <p className="muted">{offered || failure !== null ? hint : words.rendering}</p>}
        status={<DialogError message={failure} />}
      >
        {failure !== null && (
          <button
            type="button"
            className="button"
            data-info-title={words.retry.label}
            data-info={words.retry.info}
            onClick={() => loadAgain.current?.()}
          >
            {words.retry.label}
          </button>
        )}
        <button
          type="button"
          className="button"
          data-info-title={text.dialog.cancel}
          data-info={isNew ? words.cancel.insert : words.cancel.apply}
          onClick={onClose}
        >
          {text.dialog.cancel}
        </button>
      </DialogActions>
    </>
  );
}

/**
 * For new slides a selected section goes before selected slides, and with neither they are said to
 * come at the end. The runtime is read directly here, without subscribing to it.
 */
function descriptionOf(purpose: LayoutPurpose): string {
  const { changeDescription, insertInSection, insertAfterCurrent, insertAtEnd } = text.layouts.chooser;
  if (purpose.kind === 'apply') return changeDescription(purpose.slideIds.length);
  const document = runtimeNow().snapshot?.document;
  if (document && selectedSection(document.presentation)) return insertInSection;
  return document?.selection.selectedSlideIds.length ? insertAfterCurrent : insertAtEnd;
}

/** The layout that all slides have which are to get another one. */
function sharedLayout(purpose: LayoutPurpose): string | undefined {
  // New slides have no layout yet, so no tile is marked as current.
  if (purpose.kind === 'insert') return undefined;
  const chosen = new Set(purpose.slideIds);
  const slides = runtimeNow().snapshot?.document.presentation.slides.filter(({ id }) => chosen.has(id)) ?? [];
  const [first] = slides;
  // Two slides with "title" give "title"; "title" and "quote" give undefined. If no slide is
  // found, every() holds for the empty list and first?.layout is undefined as well.
  return slides.every(({ layout }) => layout === first?.layout) ? first?.layout : undefined;
}

interface LayoutListProps {
  readonly label: string;
  readonly layouts: readonly LayoutEntry[];
  readonly offered: OfferedLayouts | null;
  readonly current: string | undefined;
  readonly onChoose: (layout: string, scheme?: string) => void;
  /** A layout or its number was changed here. */
  readonly onChanged: () => void;
}

function LayoutList({ label, layouts, offered, current, onChoose, onChanged }: LayoutListProps) {
  const list = useRef<HTMLDivElement>(null);
  const isSwapped = useShiftHeld();
  // What the keys or the pointer marked last. The layout may have gone or become unusable since,
  // so `selected` checks it before use.
  const [highlighted, setHighlighted] = useState<string>();
  // The initializer keeps one TypedStart through all renders, so that what it holds from one key
  // to the next isn't lost.
  const [typed] = useState(() => new TypedStart());
  const previews = previewsByLayout(offered);
  // Before the gallery is there, each layout without an error counts, so keys work at once.
  // Afterwards one without any preview drops out.
  const usable = layouts.filter(({ key, error }) => error === undefined && (!offered || previews.has(key)));
  const keys = usable.map(({ key }) => key);
  // With keys a, b, c, current b and a highlight that is gone, b is selected; without a current
  // one it is a. It is undefined only when no layout is usable.
  const selected = [highlighted, current].find((key) => key !== undefined && keys.includes(key)) ?? keys[0];

  // The key handler sits on the list and the tiles can't be tabbed to, so the list needs the focus
  // from the start.
  useEffect(() => list.current?.focus(), []);
  // Runs before the browser paints, so the newly selected tile isn't first seen out of place.
  // "nearest" doesn't move a tile that is fully in sight.
  useLayoutEffect(() => {
    const tile = selected !== undefined && document.getElementById(tileId(selected));
    if (tile) tile.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [selected]);

  // The second preview names the other scheme. If there is none yet, a swapped choice passes
  // undefined, just as a plain one does.
  const choose = (layout: string, swapped: boolean) =>
    onChoose(layout, swapped ? previews.get(layout)?.[1]?.scheme : undefined);
  const menu = async (layout: string, place: MenuPlace) => {
    if (await openLayoutMenu(layout, shortcutOf(layout, offered), place)) onChanged();
  };
  const press = (event: KeyboardEvent) => {
    const { key, code, shiftKey } = event;
    // Checked before typed.take, so that such chords don't count as typing. Shift passes, because
    // it asks for the other scheme.
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    const direction = KEY_DIRECTIONS.get(key);
    // Goes by the place of the key, not its character: Shift+3 may type another sign, but its code
    // is still Digit3. Numpad3 gives "3" too, and 0 doesn't match.
    const digit = /^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1];
    const numbered = digit === undefined ? undefined : offered?.shortcuts[digit];
    // A digit that has a layout is kept from the search by name; one without a layout goes there.
    const start = numbered === undefined ? typed.take(event) : undefined;
    // The order of the branches matters: a space that `typed` answers with a start goes on with
    // the search instead of choosing. A null from nextThumbnailKey clears the highlight, and the
    // selection falls back to the current or first layout.
    if (direction)
      setHighlighted(nextThumbnailKey(placedTiles(list.current!), selected ?? null, direction) ?? undefined);
    else if (start !== undefined) {
      // `keys` has the order of `usable`, so the index fits both; it is -1 when nothing is
      // selected. Without a match the selection stays.
      setHighlighted(nextNamed(usable, keys.indexOf(selected ?? ''), start)?.key ?? selected);
    } else if ((key === 'Enter' || key === ' ') && selected !== undefined) choose(selected, shiftKey);
    else if (numbered !== undefined && keys.includes(numbered)) choose(numbered, shiftKey);
    else if (key === 'Home' || key === 'End') setHighlighted(keys.at(key === 'Home' ? 0 : -1));
    else return;
    // Only keys handled above get here; the others have returned and keep their usual effect.
    event.preventDefault();
    takeKey(event);
  };
  return (
    <div
      ref={list}
      className="layout-tiles"
      role="listbox"
      aria-label={label}
      aria-busy={!offered}
      aria-activedescendant={selected === undefined ? undefined : tileId(selected)}
      tabIndex={0}
      onKeyDown={press}
    >
      {layouts.map((layout) => (
        <LayoutTile
          key={layout.key}
          id={tileId(layout.key)}
          layout={layout}
          previews={previews.get(layout.key)}
          fonts={offered?.fonts}
          swapped={isSwapped}
          shortcut={shortcutOf(layout.key, offered)}
          current={layout.key === current}
          selected={layout.key === selected}
          onPoint={() => setHighlighted(layout.key)}
          onChoose={(swapped) => choose(layout.key, swapped)}
          onMenu={(place) => void menu(layout.key, place)}
        />
      ))}
    </div>
  );
}

/**
 * The tile's id, aria-activedescendant and the scrolling all rely on this one form.
 */
const tileId = (layout: string): string => `layout-tile-${layout}`;

/**
 * Keeps the gallery's order within a layout, because the place has a meaning: 0 is the scheme its
 * slides begin with, 1 the other. Previews of a, a, b become a with two and b with one.
 */
function previewsByLayout(offered: LayoutGallery | null): ReadonlyMap<string, readonly LayoutPreview[]> {
  const byLayout = new Map<string, readonly LayoutPreview[]>();
  for (const preview of offered?.previews ?? []) {
    byLayout.set(preview.layout, [...(byLayout.get(preview.layout) ?? []), preview]);
  }
  return byLayout;
}

/**
 * Searches the digit-to-layout map backwards. If both "2" and "5" stand for one layout, "2" is
 * given, since such keys are listed in ascending order.
 */
function shortcutOf(layout: string, offered: OfferedLayouts | null): string | undefined {
  return Object.entries(offered?.shortcuts ?? {}).find(([, key]) => key === layout)?.[0];
}

/**
 * Measured at each press of a direction key, so that a resized window can't leave old positions
 * behind. Disabled tiles are left out, and the keys pass over them.
 */
function placedTiles(list: Element) {
  return [...list.querySelectorAll<HTMLElement>('[data-layout-tile-key]:not(:disabled)')].map((tile) => {
    const { top, left, width, height } = tile.getBoundingClientRect();
    return { key: tile.dataset.layoutTileKey!, top, left, width, height };
  });
}
