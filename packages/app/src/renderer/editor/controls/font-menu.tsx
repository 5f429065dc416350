/** Chooses a font by its name, each written in its own letters. The one that is pointed at is tried out. */
import './font-menu.css';
import { Combobox } from '@base-ui/react/combobox';
import { holdsWord, searchForm } from '@velmora/core/base/text/word-match';
import { text } from '@velmora/core/interface/text/current-text';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { cssString } from '@velmora/core/markup/write';
import { Check, ChevronDown, Search } from 'lucide';
import { useState } from 'react';
import { Icon } from '../../kit/controls/icon.tsx';
import { useSurface } from '../../kit/dialogs/dialog-stack.ts';
import { useGiveFocusBack } from '../../kit/focus/return-focus.ts';

export interface FontChoice {
  /**
   * Identifies the font: it is compared with the current value, handed to the callbacks and used
   * as the item's key, so it must differ within a group.
   */
  readonly value: string;
  readonly label: string;
  /** The family whose letters the name is written in. */
  readonly family?: string | undefined;
}

export interface FontGroup {
  /**
   * Also the group's key, with a missing title counting as an empty one. Titles must therefore
   * differ, and one group at most can go without.
   */
  readonly title?: string;
  readonly items: readonly FontChoice[];
}

export interface FontMenuProps {
  /** Where there are fonts for several things. */
  readonly label?: string;
  /** What the closed button says. */
  readonly shown: string;
  /** Null while several objects have several fonts. */
  readonly value: string | null;
  readonly groups: readonly FontGroup[];
  /**
   * Called when the choice differs from `value`; picking the current font again calls nothing.
   */
  readonly onChoose: (value: string) => void;
  /** Null: none is tried out any more. */
  readonly onPreview: (value: string | null) => void;
  /** Leads to where there are more fonts. */
  readonly onFindMore?: () => void;
  readonly disabled?: boolean;
}

/**
 * The open state is held here, while the chosen value stays with the caller. Highlighting an item
 * goes out through `onPreview`, choosing one through `onChoose`, and closing ends the preview
 * whatever the reason.
 */
export function FontMenu({ shown, value, groups, onChoose, onPreview, disabled = false, ...props }: FontMenuProps) {
  const words = text.inspector.style.rows.font;
  // The label's default comes from `words`, which isn't known yet in the parameter list, so these
  // two are taken out in a second step.
  const { label = words.label, onFindMore } = props;
  const [open, setOpen] = useState(false);
  const giveFocusBack = useGiveFocusBack();
  useSurface(open);
  // The combobox compares items as objects, so the one from `groups` itself is looked up. If a
  // font stands in several groups, the first counts. A null or unlisted value gives null, which
  // keeps the combobox controlled with nothing checked.
  const current = groups.flatMap(({ items }) => items).find((item) => item.value === value) ?? null;
  return (
    <Combobox.Root<FontChoice>
      open={open}
      autoHighlight
      items={groups}
      value={current}
      filter={isFound}
      onOpenChange={(next, { reason }) => {
        setOpen(next);
        if (next) return;
        // Also covers closing without a choice: the font tried out last must not stay on the
        // objects.
        onPreview(null);
        // Focus goes back after a press on an item or outside the menu. The timeout lets the press
        // finish first, as it may still move the focus itself. Other reasons for closing are not
        // handled here.
        if (reason === 'item-press' || reason === 'outside-press') setTimeout(giveFocusBack, 0);
      }}
      onItemHighlighted={(item, { reason }) => {
        // Reason `none` marks a highlight that came from neither pointer nor keys, such as the one
        // `autoHighlight` sets. Merely opening the menu should not try out a font. When no item is
        // highlighted any more, null ends the preview.
        if (open && reason !== 'none') onPreview(item?.value ?? null);
      }}
      onValueChange={(item) => item && item.value !== value && onChoose(item.value)}
    >
      <Combobox.Trigger className="scene-popup-button" aria-label={text.labelled(label, shown)} disabled={disabled}>
        <span className={value === null ? 'muted' : undefined}>{shown}</span>
        <Icon of={ChevronDown} className="scene-popup-chevron" />
      </Combobox.Trigger>
      <Combobox.Portal>
        <Combobox.Positioner className="menu-layer" align="end" sideOffset={4} collisionPadding={8}>
          <Combobox.Popup className="menu scene-font-menu" data-floating="" aria-label={label}>
            <label className="scene-search-field">
              <Icon of={Search} />
              <Combobox.Input aria-label={words.search} placeholder={words.search} spellCheck={false} />
            </label>
            <Combobox.Empty render={<p />}>
              {words.empty}
              {onFindMore && (
                <button type="button" className="button" onClick={onFindMore}>
                  {words.themeFonts}
                </button>
              )}
            </Combobox.Empty>
            <Combobox.List className="scene-font-list">
              {(group: FontGroup) => (
                <Combobox.Group key={group.title ?? ''} items={group.items}>
                  {group.title !== undefined && (
                    <Combobox.GroupLabel className="menu-heading">{group.title}</Combobox.GroupLabel>
                  )}
                  <Combobox.Collection>{fontItem}</Combobox.Collection>
                </Combobox.Group>
              )}
            </Combobox.List>
          </Combobox.Popup>
        </Combobox.Positioner>
      </Combobox.Portal>
    </Combobox.Root>
  );
}

/**
 * Each word of the query must be found among the words of the name, in whatever order: "Sans Open"
 * finds "Open Sans". Name and query both go through `searchForm`, so they are compared in the same
 * form.
 */
function isFound({ label }: FontChoice, query: string): boolean {
  const words = searchForm(label).split(' ');
  return searchForm(query)
    .split(' ')
    .every((sought) => holdsWord(words, sought));
}

/**
 * Stands outside the component, so the list gets the same function with each render. An item
 * without a family is written in the menu's own letters.
 */
const fontItem = (item: FontChoice) => (
  <Combobox.Item key={item.value} value={item}>
    <Combobox.ItemIndicator className="scene-font-check">
      <Icon of={Check} />
    </Combobox.ItemIndicator>
    <span
      className="scene-font-name"
      style={item.family === undefined ? undefined : { fontFamily: ownLetters(item.family) }}
    >
      {item.label}
    </span>
  </Combobox.Item>
);

/** Fonts of slides are loaded under names of their own; the others are those of the computer. */
const ownLetters = (family: string): string =>
  [cssString(sceneFontFamily(family)), cssString(family), 'var(--family)'].join(', ');
