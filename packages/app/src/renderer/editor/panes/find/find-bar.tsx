/** The bar over the canvas that finds words, and replaces them. */
import type { HistoryDirection } from '../../../../shared/history-step-names.ts';
import './find.css';
import { commandShortcut } from '@velmora/core/interface/commands/accelerators';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { text } from '@velmora/core/interface/text/current-text';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { ChevronDown, ChevronUp, Search, X } from 'lucide';
import { type KeyboardEvent, type MouseEvent, useEffect, useRef, useState } from 'react';
import type { MenuSection } from '../../../kit/control-props.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { placeBelow, useMenus } from '../../../kit/controls/menu-service.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { keyboardLayout } from '../../../kit/page/page-host.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import {
  changeSearch,
  closeFinder,
  followFoundWords,
  goToMatch,
  replaceAllMatches,
  replaceMatch,
} from '../../commands/find.ts';
import { turnDocument } from '../../commands/history.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useWordFinder, type WordFinder, wordFinder } from '../../state/word-finder.ts';

/** Nobody seeks more, and patterns have an end. */
const LONGEST_QUERY = 1000;

/**
 * The open bar is mounted and unmounted with the open flag, so its effects, its focus and
 * hasReplaced start afresh each time it opens.
 */
export function FindBar() {
  return useWordFinder(({ open }) => open) && <OpenFindBar />;
}

function OpenFindBar() {
  // Takes the whole state, since the count, the note, the menu and the buttons each read other
  // parts of it.
  const finder = useWordFinder((state) => state);
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  const field = useRef<HTMLInputElement>(null);
  const replacing = useRef<HTMLInputElement>(null);
  /** The author's last act was a replacement, which undo takes back then, and not what was typed in a field. */
  const [hasReplaced, setHasReplaced] = useState(false);
  // Without the right to edit, the second field and its buttons are hidden, but the chosen mode
  // stays in the store and shows again once editing is possible.
  const replaces = finder.replaces && !isReadOnly;
  // Handed over as the effect itself: it starts when the bar opens, and what it returns is run
  // when the bar closes.
  useEffect(followFoundWords, []);
  useEffect(() => {
    // What is sought stands there already, so the other words are typed next.
    if (replaces && wordFinder.getState().query !== '') replacing.current?.focus();
  }, [replaces]);
  // Effects run in the order they are written, so on opening this one has the last word and the
  // search field gets the keyboard even in replace mode. Moving it before the effect above would
  // change that.
  useEffect(() => {
    const takeKeys = () => {
      // Selecting the old words lets the next key replace them, while Return can still go on with
      // them.
      field.current?.focus();
      field.current?.select();
    };
    takeKeys();
    // Asking for the bar while it is open changes asked, which brings the keyboard back to the
    // field. Comparing it with the earlier value keeps other changes, such as new matches, from
    // selecting the words during typing. The returned function ends the subscription.
    return wordFinder.subscribe(({ asked }, before) => void (asked !== before.asked && takeKeys()));
  }, []);

  const { query, replacement, matches, visit, failure } = finder;
  // Makes a click handler and runs nothing yet. The flag is set before the replacement starts, so
  // an undo pressed while it still runs already goes to the document.
  const replace = (run: () => Promise<void>) => () => {
    setHasReplaced(true);
    void run();
  };
  // Shared by the default button and by Return in the replacement field, so both do the same.
  const replaceAndFind = replace(() => replaceMatch(true));
  const { title, field: words, replaceWith, previous, next, close } = text.find;
  const note = noteOf(finder);
  return (
    <section
      className="scene-find"
      aria-label={title}
      data-floating=""
      onMouseDown={keepKeysInField}
      onKeyDown={(event) => pressed(event, hasReplaced)}
    >
      <div className="scene-find-row">
        <ModeButton finder={finder} mayReplace={!isReadOnly} />
        <label className="scene-search-field" data-info-title={words.label} data-info={words.info}>
          <input
            ref={field}
            aria-label={words.label}
            placeholder={words.placeholder}
            maxLength={LONGEST_QUERY}
            value={query}
            onChange={({ currentTarget }) => {
              // Typing comes after the replacement now, so the undo key belongs to the field
              // again.
              setHasReplaced(false);
              changeSearch({ query: currentTarget.value });
            }}
            onKeyDown={onReturn(({ shiftKey }) => goToMatch(shiftKey ? -1 : 1)())}
          />
          <span className="unit" role="status">
            {countOf(finder)}
          </span>
        </label>
        {replaces && (
          <input
            ref={replacing}
            className="scene-field"
            aria-label={replaceWith.label}
            placeholder={replaceWith.label}
            data-info-title={replaceWith.label}
            data-info={replaceWith.info}
            value={replacement}
            onChange={({ currentTarget }) => {
              // As in the search field, typing ends the claim of undo on the document. The words
              // go straight into the store, without changeSearch.
              setHasReplaced(false);
              wordFinder.setState({ replacement: currentTarget.value });
            }}
            onKeyDown={onReturn(replaceAndFind)}
          />
        )}
        <IconButton
          label={text.commands['find-previous'].label}
          info={previous.info}
          icon={ChevronUp}
          disabled={matches.length === 0}
          onClick={goToMatch(-1)}
        />
        <IconButton
          label={text.commands['find-next'].label}
          info={next.info}
          icon={ChevronDown}
          disabled={matches.length === 0}
          onClick={goToMatch(1)}
        />
        <IconButton label={close.label} info={close.info} icon={X} onClick={closeFinder} />
      </div>
      {replaces && (
        <div className="scene-find-actions">
          <ActionButton
            words={text.find.replaceAll}
            disabled={matches.length === 0}
            onClick={replace(replaceAllMatches)}
          />
          <ActionButton
            words={text.find.replace}
            disabled={!visit || visit.match.locked}
            onClick={replace(() => replaceMatch(false))}
          />
          <ActionButton
            words={text.find.replaceAndFind}
            isDefault
            disabled={matches.length === 0}
            onClick={replaceAndFind}
          />
        </div>
      )}
      {note !== null && (
        <p className={`scene-find-note${failure === null ? '' : ' is-failure'}`} role="status">
          {note}
        </p>
      )}
    </section>
  );
}

/**
 * With 7 matches and the third one visited, indexOf gives 2 and the text is position(3, 7). A
 * visited match that is no longer in the list gives -1, so number is 0 and only the total of 7 is
 * told. The match is compared by identity, so an equal copy isn't found.
 */
function countOf({ query, matches, visit }: WordFinder): string {
  if (query === '') return '';
  const number = visit ? matches.indexOf(visit.match) + 1 : 0;
  return number > 0 ? text.find.position(number, matches.length) : text.find.matches(matches.length);
}

/** What went wrong, or why the match isn't open on the slide. */
function noteOf({ failure, visit }: WordFinder): string | null {
  // A failure comes before all else. Without one and without a visit, the value returned is the
  // null in failure, so no note shows.
  if (failure !== null || !visit) return failure;
  const { locked, visible } = visit.match;
  // Being locked is told first, so a match that is both locked and hidden gives the note for
  // locked.
  return locked ? text.find.location('locked') : visible ? null : text.find.location('hidden');
}

interface ActionButtonProps {
  readonly words: { readonly label: string; readonly info: string };
  readonly isDefault?: boolean;
  readonly disabled: boolean;
  readonly onClick: () => void;
}

/**
 * Being the default changes only the look. Return is handled by the onKeyDown of the replacement
 * field.
 */
function ActionButton({ words: { label, info }, isDefault = false, disabled, onClick }: ActionButtonProps) {
  return (
    <button
      type="button"
      className={`button${isDefault ? ' is-default' : ''}`}
      data-info-title={label}
      data-info={info}
      disabled={disabled}
      onClick={onClick}
    >
      {label}
    </button>
  );
}

/**
 * The first section is a choice of one out of two, the second holds two switches that are
 * independent of each other. The button looks active when either switch is on, so a narrowed
 * search shows while the menu is closed.
 */
function ModeButton({ finder, mayReplace }: { readonly finder: WordFinder; readonly mayReplace: boolean }) {
  const menus = useMenus();
  const { label, info, find, replace, wholeWords, matchCase } = text.find.mode;
  const sections: readonly MenuSection[] = [
    {
      items: [
        { id: 'find', label: find, checked: !finder.replaces },
        { id: 'replace', label: replace, checked: finder.replaces, enabled: mayReplace },
      ],
    },
    {
      items: [
        { id: 'wholeWords', label: wholeWords, checked: finder.wholeWords },
        { id: 'matchCase', label: matchCase, checked: finder.matchCase },
      ],
    },
  ];
  const choose = (id: string | null): void => {
    if (id === 'find' || id === 'replace') changeSearch({ replaces: id === 'replace' });
    // The ids of these two items are also the names of their fields in the state, so [id] both
    // reads and flips the right one. Renaming either side alone would break the switch. A null id
    // matches no case.
    if (id === 'wholeWords' || id === 'matchCase') changeSearch({ [id]: !finder[id] });
  };
  return (
    <button
      type="button"
      className={`scene-icon-button${finder.wholeWords || finder.matchCase ? ' is-active' : ''}`}
      aria-label={label}
      aria-haspopup="menu"
      data-info-title={label}
      data-info={info}
      onClick={(event) => void menus.menu(sections, placeBelow(event), choose)}
    >
      <Icon of={Search} />
      <Icon of={ChevronDown} className="scene-popup-chevron" />
    </button>
  );
}

/** A pressed button leaves the keyboard in the field, so that Return goes on. */
function keepKeysInField(event: MouseEvent): void {
  // Preventing mousedown stops the focus from moving, yet the click still comes. Outside the
  // buttons nothing is prevented, so the author can place the caret in a field. The search with
  // closest also covers a press on the icon within a button.
  if (event.target instanceof Element && event.target.closest('button')) event.preventDefault();
}

/**
 * Wraps an action so that it runs on Return alone. The event isn't stopped here, so it still rises
 * to pressed on the section.
 */
const onReturn =
  (run: (event: KeyboardEvent) => void) =>
  (event: KeyboardEvent): void => {
    // A Return that confirms a composed character belongs to the input method and must not jump to
    // a match.
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
    event.preventDefault();
    run(event);
  };

/** What is typed here stays here, also while the words of a match are about to open. Shortcuts go on to the window. */
function pressed(event: KeyboardEvent, hasReplaced: boolean): void {
  // The history keys are looked at only after a replacement. Otherwise turn stays undefined and
  // undo is treated like other shortcuts below.
  const turn = hasReplaced ? historyKey(event) : undefined;
  if (event.key === 'Escape' && !event.nativeEvent.isComposing) closeFinder();
  else if (turn) void turnDocument(turn);
  else {
    // Keys with Ctrl or Command and function keys stay untaken. The pattern asks for a digit after
    // the F, so F3 goes on while a typed capital F is kept.
    if (!event.ctrlKey && !event.metaKey && !/^F\d/.test(event.key)) takeKey(event);
    // Leaves before preventDefault, since a letter taken here still has to be typed into the
    // field.
    return;
  }
  // Reached only after Escape closed the bar or a history key turned the document. Preventing the
  // default keeps the field from undoing its own typing as well.
  takeKey(event);
  event.preventDefault();
}

/**
 * Tries undo, then redo, each with the shortcut for this platform and keyboard layout. A direction
 * without a shortcut is skipped, and undefined means the key is neither.
 */
function historyKey({ nativeEvent }: KeyboardEvent): HistoryDirection | undefined {
  const platform = interfacePlatform();
  return (['undo', 'redo'] as const).find((direction) => {
    const shortcut = commandShortcut(direction, platform, keyboardLayout(), false);
    return shortcut && matchesAccelerator(nativeEvent, shortcut.accelerator, platform, { inField: true });
  });
}
