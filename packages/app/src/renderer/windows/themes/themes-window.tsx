/** Themes that others have published: their categories on the left, and beside them the list or the page of one theme. */
import './themes.css';
import { text } from '@velmora/core/interface/text/current-text';
import { isThemeCategory, THEME_CATEGORIES } from '@velmora/core/themes/names';
import { type KeyboardEvent, useEffect, useRef } from 'react';
import { useStore } from 'zustand';
import { SearchField } from '../../kit/controls/search-field.tsx';
import { onWindowFocus } from '../../kit/dialogs/async-answer.ts';
import { SelectField } from '../../kit/fields/select-field.tsx';
import { useFullKeyboardAccess } from '../../kit/focus/full-keyboard-access.ts';
import { describeAtFirst } from '../../kit/help/described.ts';
import { InfoViewFooter } from '../../kit/help/info-view.tsx';
import { useInfoView } from '../../kit/stored/info-view-state.ts';
import { HUB_SORTS, type HubSort } from '../../../shared/contracts/theme-hub.ts';
import { keepFocus } from '../../theme-picker/theme-catalog.tsx';
import { categoryName } from '../../theme-picker/theme-catalogue.ts';
import { ThemePage } from './theme-page.tsx';
import { ThemesList } from './themes-list.tsx';
import type { ThemesStore } from './themes-store.ts';

/** What somebody can do who has an account with the maker. */
export interface ThemesAccount {
  /** Shows where one signs in. */
  readonly signIn: () => void;
  /** Offers the theme of an open presentation to the hub. Absent while themes can't be published. */
  readonly publishTheme?: () => void;
}

/**
 * The store holds the open page, the search, the category and the sort order. The window and its
 * parts keep no copy of these in React state; each part reads what it needs with useStore and
 * changes it through the store's methods.
 */
export interface ThemesWindowProps {
  readonly store: ThemesStore;
  /** Absent where there are no accounts: then nothing asks for one. */
  readonly account?: ThemesAccount;
}

export function ThemesWindow({ store, account }: ThemesWindowProps) {
  const infoView = useInfoView();
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  // With -1 a control leaves the Tab order but can still be clicked and focused by script. The
  // value is worked out once here and handed down, so the parts of the window agree.
  const tab = fullKeyboardAccess ? 0 : -1;
  const main = useRef<HTMLElement>(null);
  // The selector picks the page alone, so a change to the search or the sort order doesn't render
  // the whole window again through this subscription.
  const page = useStore(store, (state) => state.page);

  // The selected row is looked up through a function, because the ref is empty while the window
  // renders and is filled by the time effects run. The empty dependency list keeps this to the
  // mount: choosing another category later doesn't repeat it.
  useEffect(() => describeAtFirst(() => main.current?.querySelector('.is-selected')), []);
  // The themes of the hub are requested once for each store, the installed ones again whenever the
  // window gets the focus. What onWindowFocus returns is handed to React as the clean-up, so the
  // listening ends when the window unmounts or another store is passed.
  useEffect(() => {
    void store.listHubThemes();
    void store.readInstalled();
    return onWindowFocus(() => void store.readInstalled()); // other windows delete themes
  }, [store]);

  // This listens in the capture phase, so it runs before the key handlers of the fields and lists
  // inside.
  const pressKey = (event: KeyboardEvent) => {
    // While an input method is composing, Enter and Escape belong to it: Escape there must not
    // close a page or clear the search.
    if (event.nativeEvent.isComposing) return;
    // A held key counts once. Otherwise a held Escape would close the page and then clear the
    // search in one go, and a held Enter would keep pressing the focused button. Where goBack
    // finds nothing to do, Escape keeps its default action.
    if (event.repeat && (event.key === 'Enter' || event.key === 'Escape')) event.preventDefault();
    else if (event.key === 'Escape' && goBack(store)) event.preventDefault();
  };
  return (
    <main ref={main} className="themes-window" onKeyDownCapture={pressKey}>
      <aside className="themes-sidebar">
        <Categories store={store} tab={tab} />
        <InfoViewFooter open={infoView.open} onToggle={infoView.toggle} tabIndex={tab} />
      </aside>
      <ThemesToolbar store={store} tab={tab} onPublish={account?.publishTheme} />
      <div className="themes-body">
        <ThemesList store={store} tab={tab} />
        {page && <ThemePage store={store} page={page} tab={tab} onSignIn={account?.signIn} />}
      </div>
    </main>
  );
}

/** From a theme to the list, and from what was searched for to everything. */
function goBack(store: ThemesStore): boolean {
  // One call goes back one step. With a page open and "blue" searched for, the first Escape closes
  // the page and leaves the search, the second clears the search, and the third returns false. The
  // state is read at the time of the key press, not taken from a render.
  const { page, search } = store.getState();
  if (page) store.closePage();
  else if (search !== '') store.search('');
  else return false;
  return true;
}

interface CategoriesProps {
  readonly store: ThemesStore;
  readonly tab: number;
}

function Categories({ store, tab }: CategoriesProps) {
  // Null stands for all categories; it equals the key of the first row, which is then the selected
  // one.
  const chosen = useStore(store, ({ category }) => category);
  const { label, all, info } = text.themes.categories;
  const categories = THEME_CATEGORIES.map((key) => ({ key, name: categoryName(key) }));
  return (
    <nav className="themes-categories" aria-label={label}>
      {[{ key: null, name: all.label }, ...categories].map(({ key, name }) => (
        <button
          key={name}
          type="button"
          className={key === chosen ? 'scene-list-row is-selected' : 'scene-list-row'}
          aria-pressed={key === chosen}
          tabIndex={tab}
          data-info-title={name}
          data-info={key === null ? all.info : info(name)}
          onMouseDown={keepFocus}
          onClick={() => {
            // Choosing a category, typing a search and choosing a sort order each close the open
            // page first, so the change leads back to the list.
            store.closePage();
            // The check also narrows the type: the row for everything has the key null, fails the
            // check and is passed on as null.
            store.choose({ category: isThemeCategory(key) ? key : null });
          }}
        >
          {name}
        </button>
      ))}
    </nav>
  );
}

interface ThemesToolbarProps {
  readonly store: ThemesStore;
  readonly tab: number;
  /**
   * Undefined both when there is no account and when the account can't publish; the button is left
   * out in either case.
   */
  readonly onPublish: (() => void) | undefined;
}

function ThemesToolbar({ store, tab, onPublish }: ThemesToolbarProps) {
  const { fromThemes } = text.publishTheme;
  const { title, search, sort } = text.themesWindow;
  // The field shows the store's search, not a text of its own, so it empties too when Escape
  // clears the search.
  const typed = useStore(store, (state) => state.search);
  const order = useStore(store, (state) => state.sort);
  return (
    <header className="themes-toolbar">
      <h1>{title}</h1>
      <SearchField
        form="field"
        label={search.label}
        info={search.info}
        placeholder={search.placeholder}
        value={typed}
        onChange={(words) => {
          store.closePage();
          store.search(words);
        }}
      />
      {onPublish && (
        <button
          type="button"
          className="button themes-publish"
          tabIndex={tab}
          data-info-title={fromThemes.label}
          data-info={fromThemes.info}
          onClick={onPublish}
        >
          {fromThemes.label}
        </button>
      )}
      <label className="themes-sort" data-info-title={sort.label} data-info={sort.info}>
        <span className="muted">{sort.label}</span>
        <SelectField
          value={order}
          onChange={(next) => {
            store.closePage();
            // The cast holds because the options below are made from HUB_SORTS and nothing else.
            store.choose({ sort: next as HubSort });
          }}
        >
          {HUB_SORTS.map((key) => (
            <option key={key} value={key}>
              {sort.names[key]}
            </option>
          ))}
        </SelectField>
      </label>
    </header>
  );
}
