/** All themes for a new presentation, with a list of their categories beside them. */
import { useLayoutEffect, useRef, type MouseEvent } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import { useLatest } from '../kit/latest.ts';
import { ALL_CATEGORIES, type ShownCatalogue, type ThemeChoice } from './theme-catalogue.ts';
import { ThemeTileGroup, type ThemeTileGroupProps } from './theme-tile-group.tsx';

/**
 * The tile props left out here are worked out below from catalog, so a caller can't set them
 * against what is shown. The rest goes on to the tiles unchanged.
 */
export interface ThemeCatalogProps extends Omit<
  ThemeTileGroupProps,
  'themes' | 'groups' | 'selectedId' | 'onSelect' | 'groupRef'
> {
  /**
   * Every theme, whatever category is shown. A theme to reveal is looked up here, and the count on
   * the button for all comes from here, while the tiles only get catalog.shown.
   */
  readonly themes: readonly NewPresentationTheme[];
  readonly catalog: ShownCatalogue;
  readonly onChoose: (choice: ThemeChoice) => void;
  /** The theme to bring into view as soon as it is there. */
  readonly reveal?: string | null;
  readonly onRevealed?: () => void;
  readonly fullKeyboardAccess: boolean;
}

export function ThemeCatalog(props: ThemeCatalogProps) {
  const { prefix, themes, catalog, onChoose, reveal = null, onRevealed, fullKeyboardAccess, ...tiles } = props;
  const { all, category, groups, shown, selected } = catalog;
  const group = useRef<HTMLDivElement>(null);
  // The id that a reveal has asked for, kept until the radio button of that theme is the checked
  // one. The choice goes through the caller, so this can take further renders.
  const toFocus = useRef<string | null>(null);
  // Begins with the present category, so that the first render doesn't scroll unless a reveal asks
  // for it.
  const scrolledFor = useRef(category);
  const hadFocus = useRef(false);

  // Stays in the present category if that shows the theme, and otherwise goes to all. With
  // "business" shown, revealing a "personal" theme chooses the category "all", because the present
  // list has no tile to check.
  const choose = useLatest((id: string) => {
    toFocus.current = id;
    onChoose({ category: shown.some((theme) => theme.id === id) ? category : ALL_CATEGORIES, selectedId: id });
    onRevealed?.();
  });

  // Waits for a theme that hasn't been read yet: the effect runs again with each new list of
  // themes. It would also choose the theme again then, so onRevealed is the caller's moment to
  // clear reveal.
  useLayoutEffect(() => {
    if (reveal !== null && themes.some(({ id }) => id === reveal)) choose.current(reveal);
  }, [reveal, themes, choose]);

  // Has no dependencies on purpose: the checked radio button is only known from the page after a
  // render. Without one the refs keep their values for a later run.
  useLayoutEffect(() => {
    const checked = group.current?.querySelector<HTMLInputElement>('input:checked');
    if (!checked) return;
    const isAsked = toFocus.current === checked.value;
    const isOtherCategory = scrolledFor.current !== category;
    // The second case is a category change that removed the focused tile. If that tile is still
    // there, the focus stays where it is.
    if (isAsked || (hadFocus.current && !group.current!.contains(document.activeElement))) {
      checked.focus({ preventScroll: true });
    }
    // Focusing didn't scroll, so this alone moves the list, and only as far as needed. Merely
    // selecting another tile in the same category doesn't scroll here.
    if (isAsked || isOtherCategory) checked.closest('label')!.scrollIntoView({ block: 'nearest' });
    if (isAsked) toFocus.current = null;
    hadFocus.current = false;
    scrolledFor.current = category;
  });

  const isSingle = all.length < 2;
  return (
    <div className={isSingle ? `${prefix}-catalog is-single` : `${prefix}-catalog`}>
      {!isSingle && (
        <ThemeCategoriesNav
          prefix={prefix}
          categories={all.map(({ themes: { length }, ...group }) => ({ ...group, count: length }))}
          total={themes.length}
          selected={category}
          fullKeyboardAccess={fullKeyboardAccess}
          onPick={(key) => {
            // Has to be read before the choice changes the tiles. It is true after a mouse click,
            // since keepFocus left the focus on a tile, and false when the button itself was
            // focused and pressed by key.
            hadFocus.current = group.current?.contains(document.activeElement) ?? false;
            // The selected theme is kept if the new category has it. If not, shownGroups falls
            // back to the first theme there.
            onChoose({ category: key, selectedId: selected?.id ?? null });
          }}
        />
      )}
      <ThemeTileGroup
        {...tiles}
        prefix={prefix}
        themes={shown}
        groups={groups}
        selectedId={selected?.id ?? null}
        groupRef={group}
        onSelect={(selectedId) => onChoose({ category, selectedId })}
      />
    </div>
  );
}

export interface ThemeCategoriesNavProps {
  readonly prefix: string;
  readonly categories: readonly {
    readonly key: string;
    readonly label: string;
    readonly count: number;
    readonly info?: string;
  }[];
  readonly total: number;
  readonly selected: string;
  readonly fullKeyboardAccess: boolean;
  readonly inert?: boolean;
  readonly onPick: (key: string) => void;
}

function ThemeCategoriesNav(props: ThemeCategoriesNavProps) {
  const { prefix, categories, total, selected, fullKeyboardAccess, inert = false, onPick } = props;
  const { label, all, info } = text.themes.categories;
  const buttons = [{ key: ALL_CATEGORIES, label: all.label, count: total, info: all.info }, ...categories];
  return (
    <nav className={`${prefix}-categories`} aria-label={label} inert={inert}>
      {buttons.map((each) => {
        const isSelected = each.key === selected;
        const look = `scene-list-row ${prefix}-category`;
        return (
          <button
            key={each.key}
            type="button"
            className={isSelected ? `${look} is-selected` : look}
            aria-pressed={isSelected}
            tabIndex={fullKeyboardAccess ? 0 : -1}
            data-info-title={each.label}
            data-info={each.info ?? info(each.label)}
            onMouseDown={keepFocus}
            onClick={() => onPick(each.key)}
          >
            {each.label}
            <span className={`${prefix}-category-count`}>{each.count}</span>
          </button>
        );
      })}
    </nav>
  );
}

/**
 * Cancelling the mouse press keeps the focus from moving to the button. The click still follows.
 */
export const keepFocus = (event: MouseEvent): void => event.preventDefault();
