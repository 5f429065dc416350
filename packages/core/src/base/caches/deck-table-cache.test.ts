/*
 * Tries the table cache on small decks, through two caches set up in opposite ways: slide numbers,
 * where each part follows from the one before, and footers, where a part needs its slide alone but
 * the table reads a value of the deck. Identity of tables shows what was reused, and the mocked
 * part functions count what was worked out anew.
 */
import { expect, test, vi } from 'vitest';
import { DeckTableCache, noteOriginal, sameMapEntries } from './deck-table-cache.ts';

interface Slide {
  readonly title: string;
  readonly skipped?: boolean;
}
interface Deck {
  readonly slides: readonly Slide[];
  readonly footer?: { readonly text: string };
  readonly author?: string;
}

/** The number that each slide shows: it depends on the slides before. */
function slideNumbers() {
  // A skipped slide repeats the number before it, and so hands the count on unchanged.
  const part = vi.fn((slide: Slide, before: number) => (slide.skipped ? before : before + 1));
  const cache = new DeckTableCache({
    deck: (deck: Deck) => ({ footer: deck.footer }),
    sameDeck: { footer: (a, b) => a?.text === b?.text },
    part,
    // Nothing comes before the first slide, so its count starts at 0 and it shows 1.
    carry: (previous: number | undefined) => previous ?? 0,
    partOfSlideAlone: false,
    // The footer is therefore not compared, and a new one alone leaves the table as it is.
    readsDeck: () => false,
    build: (parts) => ({ numbers: [...parts] }),
    // Rules out reuse by comparing finished tables: where these tests get the same table, it is
    // because the parts agreed.
    same: () => false,
  });
  return { cache, part };
}

/** The footers with each slide's title: a part needs its slide alone. */
function footers(readsDeck: boolean) {
  const part = vi.fn((slide: Slide) => slide.title.toUpperCase());
  const cache = new DeckTableCache({
    deck: (deck: Deck) => ({ footer: deck.footer }),
    sameDeck: { footer: (a, b) => a?.text === b?.text },
    part,
    carry: () => undefined,
    partOfSlideAlone: true,
    readsDeck: () => readsDeck,
    build: (titles, { footer }) => ({ footer, texts: titles.map((title) => `${footer?.text} ${title}`) }),
    // The texts contain the footer's text, so a changed footer makes the tables differ.
    same: (a, b) => a.texts.join() === b.texts.join(),
  });
  return { cache, part };
}

const slides: readonly Slide[] = ['a', 'b', 'c', 'd'].map((title) => ({ title }));

test('a version whose parts say the same gets the very same table', () => {
  const { cache, part } = slideNumbers();
  const table = cache.of({ slides });
  expect(table.numbers).toEqual([1, 2, 3, 4]);
  expect(cache.of({ slides, footer: { text: 'new' } })).toBe(table);
  part.mockClear();
  expect(cache.of({ slides: slides.with(2, { title: 'renamed' }) })).toBe(table);
  // Only the renamed slide needs a part: given 2, it makes 3 as before, and the untouched slide
  // after it is recognised by identity.
  expect(part).toHaveBeenCalledTimes(1);
});

test('a changed part changes those that follow from it, and going back finds the earlier table', () => {
  const { cache } = slideNumbers();
  const deck = { slides };
  const table = cache.of(deck);
  const skipped: Deck = { slides: slides.with(1, { title: 'b', skipped: true }) };
  expect(cache.of(skipped).numbers).toEqual([1, 1, 2, 3]);
  // A new deck object with the first version's slides. The newest version differs at the second
  // slide, so the search goes on to the one before it.
  expect(cache.of({ slides: [...slides] })).toBe(table);
  // Versions with another number of slides are passed over, so these parts are counted from 0
  // again.
  expect(cache.of({ slides: slides.slice(1) }).numbers).toEqual([1, 2, 3]);
  expect(cache.of(deck)).toBe(table);
});

test('values of the presentation matter where the table reads them', () => {
  const { cache, part } = footers(true);
  const footer = { text: 'one' };
  const table = cache.of({ slides, footer });
  expect(cache.of({ slides, footer: { text: 'one' } })).toBe(table);
  const changed = cache.of({ slides, footer: { text: 'two' } });
  expect(changed.texts[0]).toBe('two A');
  // Still the four calls of the first table: a new footer rebuilds the table from the parts
  // already kept.
  expect(part).toHaveBeenCalledTimes(4);

  // Read anew beside a changed slide, an equal value stays the earlier object.
  const edited = cache.of({ slides: slides.with(0, { title: 'x' }), footer: { text: 'two' } });
  expect(edited.texts[0]).toBe('two X');
  expect(edited.footer).toBe(changed.footer);
  expect(part).toHaveBeenCalledTimes(5);
});

test('a derived presentation stands for its original', () => {
  const { cache } = footers(false);
  const deck = { slides };
  // These slides are all new objects with another title; looked up by themselves, they would give
  // other texts.
  const measured = { slides: slides.map((slide) => ({ ...slide, title: 'measured' })) };
  const again = { slides: [] };
  noteOriginal(measured, deck);
  // Notes a copy of a copy: it is linked straight to the first deck, so its empty list of slides
  // plays no part.
  noteOriginal(again, measured);
  expect(cache.of(measured)).toBe(cache.of(deck));
  expect(cache.of(again)).toBe(cache.of(deck));
});

test('maps are the same when their entries follow each other alike', () => {
  const map = new Map([
    ['a', 1],
    ['b', 2],
  ]);
  expect(sameMapEntries(map, new Map(map))).toBe(true);
  // The same entries in another order don't pass, as the maps are walked side by side.
  expect(sameMapEntries(map, new Map([...map].reverse()))).toBe(false);
  expect(sameMapEntries(map, new Map(map).set('b', 3))).toBe(false);
  // With a test that accepts any values, only the keys and their order count.
  expect(sameMapEntries(map, new Map(map).set('b', 3), () => true)).toBe(true);
});
