/** Chooses a shape or an icon: by its category, by its name or by a word that describes it. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, useDeferredValue, useMemo, useRef, useState } from 'react';
import { SearchField } from '../../../kit/controls/search-field.tsx';
import { SegmentedControl } from '../../../kit/controls/segmented-control.tsx';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { SelectField } from '../../../kit/fields/select-field.tsx';
import { Icon, type IconNode } from '../../../kit/controls/icon.tsx';
import { useIconDrawings } from '../icon-drawings.ts';
import { type LibraryItem, type LibraryNoun, libraryCategories, libraryItems, type ShapeKey } from './library-items.ts';
import { PrimitiveGlyph } from './primitive-glyph.tsx';

export interface PrimitiveLibraryPickerProps {
  readonly noun: LibraryNoun;
  /** Absent where something is replaced by another of its kind. */
  readonly onNoun?: (noun: LibraryNoun) => void;
  readonly onChoose: (item: LibraryItem) => void;
  /** Pen and pencil can be used. */
  readonly draws?: boolean;
}

/** So many are shown at first, and as many more at the end of the list. */
const PORTION = 180;

export function PrimitiveLibraryPicker({ noun, onNoun, onChoose, draws = false }: PrimitiveLibraryPickerProps) {
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<string | null>(null);
  const [shown, setShown] = useState(PORTION);
  // The field shows the query at once, while the list, its label and the item that Enter takes
  // follow this later value, so that typing doesn't wait for a long list to be drawn.
  const sought = useDeferredValue(query);
  const items = useMemo(() => libraryItems(noun, sought, category, draws), [noun, sought, category, draws]);
  const drawingOf = useIconDrawings(noun === 'icon');
  const list = useRef<HTMLDivElement>(null);
  const { kinds, searchResults, [noun]: words } = text.objectLibrary;

  // The search, the category and the switch of kinds go through here. Without the reset, a new
  // list would open scrolled down, at the length to which the old one had grown.
  const begin = (change: () => void) => {
    change();
    setShown(PORTION);
    list.current?.scrollTo(0, 0);
  };
  return (
    <div className="scene-library" onKeyDown={typeIntoSearch}>
      {onNoun && (
        <SegmentedControl<LibraryNoun>
          label={kinds.label}
          radio
          options={[
            { value: 'shape', label: kinds.shapes, active: noun === 'shape', info: kinds.info },
            { value: 'icon', label: kinds.icons, active: noun === 'icon', info: kinds.info },
          ]}
          onSelect={(next) => {
            // Categories are listed per noun, so the old one is dropped before the noun changes.
            // The query stays and is sought among the other kind.
            begin(() => setCategory(null));
            onNoun(next);
          }}
        />
      )}
      <div className="scene-pair">
        <SearchField
          form="field"
          label={words.search}
          info={words.searchInfo}
          value={query}
          onChange={(next) => begin(() => setQuery(next))}
          onKeyDown={(event) => {
            // Enter with nothing found goes on to the last branch and isn't taken. ArrowDown
            // enters the grid at its first button, from where walk takes over.
            if (event.key === 'Enter' && items[0]) onChoose(items[0]);
            else if (event.key === 'ArrowDown') list.current?.querySelector('button')?.focus();
            else return;
            takeKey(event);
            event.preventDefault();
          }}
        />
        <SelectField
          aria-label={words.categories}
          data-info-title={words.categories}
          data-info={words.browse()}
          value={category ?? ''}
          onChange={(next) => begin(() => setCategory(next || null))}
        >
          <option value="">{words.all}</option>
          {libraryCategories(noun).map(({ id, label }) => (
            <option key={id} value={id}>
              {label}
            </option>
          ))}
        </SelectField>
      </div>
      <div
        ref={list}
        className="scene-library-items"
        role="group"
        aria-label={sought.trim() === '' ? words.title : searchResults}
        onKeyDown={walk}
        onScroll={({ currentTarget: { scrollTop, clientHeight, scrollHeight } }) => {
          // More items come once less than one height of the list is left below what is seen: with
          // a height of 300 and a content of 2000, past a scrollTop of 1400. For 400 items the
          // count goes 180, 360, 400.
          if (scrollTop + 2 * clientHeight > scrollHeight) setShown((count) => Math.min(count + PORTION, items.length));
        }}
      >
        {items.slice(0, shown).map((item) => (
          <button
            key={item.id}
            type="button"
            className="scene-library-item"
            aria-label={item.label}
            data-info-title={item.label}
            data-info={itemInfo(noun, item, onNoun === undefined)}
            onClick={() => onChoose(item)}
          >
            {noun === 'shape' ? (
              <PrimitiveGlyph kind={item.id as ShapeKey} />
            ) : (
              <Icon of={(drawingOf?.(item.id) ?? []) as IconNode} />
            )}
          </button>
        ))}
        {items.length === 0 && <p className="muted">{words.empty}</p>}
      </div>
    </div>
  );
}

/** Whoever types anywhere in the library looks for something. */
function typeIntoSearch(event: KeyboardEvent<HTMLElement>): void {
  const { target, currentTarget, key, ctrlKey, metaKey, altKey } = event;
  // A key that writes something is named by that one character, others by a word such as Enter.
  // Array.from counts code points, so a character of two UTF-16 units passes too. Space is left
  // out because it presses a focused button.
  const isTyped = Array.from(key).length === 1 && key !== ' ' && !ctrlKey && !metaKey && !altKey;
  if (!isTyped || (target as Element).matches('input, select')) return;
  currentTarget.querySelector('input')?.focus(); // the browser writes the letter there
  // preventDefault isn't called here, as it is in walk: the letter would then not be written.
  takeKey(event);
}

function itemInfo(noun: LibraryNoun, { id, label }: LibraryItem, replaces: boolean): string {
  const { shape, icon } = text.objectLibrary;
  if (replaces) return text.objectLibrary[noun].replace(label);
  if (noun === 'icon') return icon.add(label);
  return id === 'pen' || id === 'pencil' ? shape[id] : shape.add(label);
}

/** The arrow keys go through the rows of the grid. */
function walk(event: KeyboardEvent<HTMLElement>): void {
  const items = [...event.currentTarget.querySelectorAll('button')];
  const place = items.indexOf(event.target as HTMLButtonElement);
  if (place < 0) return;
  const top = items[0]!.offsetTop;
  // The first button that lies lower than the first row tells the row's length: at index 6, there
  // are 6 columns. With a single row findIndex gives -1, and the 1 makes up and down step like
  // left and right.
  const columns = Math.max(
    1,
    items.findIndex(({ offsetTop }) => offsetTop > top),
  );
  const step = { ArrowRight: 1, ArrowLeft: -1, ArrowDown: columns, ArrowUp: -columns }[event.key];
  if (step === undefined) return;
  takeKey(event);
  event.preventDefault();
  // Past either end there is no button, and the focus stays: with 10 items in rows of 4, ArrowDown
  // from index 7 would need 11. Focusing scrolls the button into view, which can bring in the next
  // portion.
  items[place + step]?.focus();
}
