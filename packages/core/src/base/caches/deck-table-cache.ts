/**
 * Tables about a whole presentation (its slide numbers, its fields, its colours) that survive an edit.
 *
 * A changed presentation is a new object, but the slides that nobody touched are the same ones. A table is built
 * from a part for each slide; as long as the parts say the same, the next version of the presentation gets the
 * very same table object. So whoever depends on the table sees by identity that nothing changed.
 */
import { sameData } from '../data/plain-data.ts';
import { Carried } from './carried.ts';

export interface DeckTableOptions<Deck, Slide, Values, Part, Handed, Table> {
  /** What the table reads of the presentation beside its slides. */
  readonly deck: (deck: Deck) => Values;
  /** How each of these values is compared. Those without a comparator take no part. */
  readonly sameDeck: Comparators<Values>;
  readonly part: (slide: Slide, handed: Handed, values: Values) => Part;
  /** What a part hands on to the next slide's part. The first slide gets what follows from no part. */
  readonly carry: (previous: Part | undefined) => Handed;
  /** Whether a part depends on nothing but its slide, so that it can be kept with the slide. */
  readonly partOfSlideAlone: boolean;
  /** Whether the table of these parts reads the presentation's values at all. */
  readonly readsDeck: (parts: readonly Part[]) => boolean;
  readonly build: (parts: readonly Part[], values: Values) => Table;
  /** Whether the earlier table may stand for the new one. */
  readonly same: (earlier: Table, table: Table) => boolean;
}

interface DeckState<Values, Part, Table> {
  readonly parts: readonly Part[];
  readonly values: Values;
  readonly table: Table;
  readonly readsDeck: boolean;
}

interface MadePart<Part, Handed> {
  readonly handed: Handed;
  readonly part: Part;
}

type PartMaker<Slide, Part> = (slide: Slide, previous: Part | undefined) => Part;

interface EarlierState<State> {
  readonly earlier: State | undefined;
  /** What of it holds for the new version too. */
  readonly saysTheSame?: 'parts' | 'parts and values';
}

/** The versions of one presentation. The references are weak: an old version goes with its last user. */
interface DeckGroup<Deck extends object> {
  decks: WeakRef<Deck>[];
  /** How many were alive when the list was last cleared of the others. */
  held: number;
}

export class DeckTableCache<
  Deck extends { readonly slides: readonly Slide[] },
  Slide extends object,
  Values extends object,
  Part,
  Handed,
  Table,
> {
  readonly #options: DeckTableOptions<Deck, Slide, Values, Part, Handed, Table>;
  readonly #states = new Carried<Deck, DeckState<Values, Part, Table>>();
  readonly #groups = new Carried<Slide, DeckGroup<Deck>>();
  readonly #slideParts = new Carried<Slide, MadePart<Part, Handed>>();

  constructor(options: DeckTableOptions<Deck, Slide, Values, Part, Handed, Table>) {
    this.#options = options;
  }

  /** The table of the presentation. */
  of(given: Deck): Table {
    const deck = originalOf(given);
    const known = this.#states.get(deck);
    if (known) return known.table;

    const values = this.#options.deck(deck);
    const group = this.#groupOf(deck);
    const state = this.#newState(deck, values, group);
    this.#states.set(deck, state);
    this.#join(group, deck);
    return state.table;
  }

  #newState(deck: Deck, values: Values, group: DeckGroup<Deck>): DeckState<Values, Part, Table> {
    const { sameDeck, build, readsDeck, same } = this.#options;
    const partOf = this.#partMaker(values);
    const { earlier, saysTheSame } = this.#earlierState(deck, values, group, partOf);
    if (earlier && saysTheSame === 'parts and values') return earlier;

    const parts = earlier && saysTheSame ? earlier.parts : allParts(deck.slides, partOf);
    const kept = earlier ? withValuesKept(sameDeck, earlier.values, values) : values;
    const table = build(parts, kept);
    return {
      parts,
      values: kept,
      table: earlier && same(earlier.table, table) ? earlier.table : table,
      readsDeck: readsDeck(parts),
    };
  }

  /** The newest version whose parts say the same, or else the newest one. */
  #earlierState(
    deck: Deck,
    values: Values,
    group: DeckGroup<Deck>,
    partOf: PartMaker<Slide, Part>,
  ): EarlierState<DeckState<Values, Part, Table>> {
    const { sameDeck, partOfSlideAlone } = this.#options;
    let newest: DeckState<Values, Part, Table> | undefined;
    let edited = 0; // the slide that told the last version apart will tell most others apart too
    for (const reference of group.decks.toReversed()) {
      const version = reference.deref();
      const earlier = version && this.#states.get(version);
      if (!earlier) continue;
      newest ??= earlier;
      if (version.slides.length !== deck.slides.length) continue;
      const sameValues = !earlier.readsDeck || sameByComparators(sameDeck, earlier.values, values);
      if (!sameValues && !partOfSlideAlone) continue;

      const same = (index: number) =>
        version.slides[index] === deck.slides[index] ||
        sameData(partOf(deck.slides[index]!, earlier.parts[index - 1]), earlier.parts[index]);
      const different = same(edited) ? deck.slides.findIndex((_, index) => !same(index)) : edited;
      if (different === -1) return { earlier, saysTheSame: sameValues ? 'parts and values' : 'parts' };
      edited = different;
    }
    return { earlier: newest };
  }

  /** Makes parts of slides, each once: comparing with earlier versions asks for the same ones again. */
  #partMaker(values: Values): PartMaker<Slide, Part> {
    const { part, carry, partOfSlideAlone } = this.#options;
    const parts = partOfSlideAlone ? this.#slideParts : new Carried<Slide, MadePart<Part, Handed>>();
    return (slide, previous) => {
      const handed = carry(partOfSlideAlone ? undefined : previous);
      const known = parts.get(slide);
      if (known && sameData(known.handed, handed)) return known.part;
      const made = { handed, part: part(slide, handed, values) };
      parts.set(slide, made);
      return made.part;
    };
  }

  #groupOf(deck: Deck): DeckGroup<Deck> {
    for (const slide of deck.slides) {
      const group = this.#groups.get(slide);
      if (group) return group;
    }
    return { decks: [], held: 1 };
  }

  #join(group: DeckGroup<Deck>, deck: Deck): void {
    for (const slide of deck.slides) if (this.#groups.get(slide) !== group) this.#groups.set(slide, group);
    group.decks.push(new WeakRef(deck));
    if (group.decks.length <= 2 * group.held) return;
    group.decks = group.decks.filter((reference) => reference.deref());
    group.held = group.decks.length;
  }
}

function allParts<Slide, Part>(slides: readonly Slide[], partOf: PartMaker<Slide, Part>): readonly Part[] {
  const parts: Part[] = [];
  for (const slide of slides) parts.push(partOf(slide, parts.at(-1)));
  return parts;
}

/** The new values, but for those that are the same as before: they stay the earlier objects. */
function withValuesKept<Values extends object>(comparators: Comparators<Values>, before: Values, values: Values) {
  const kept = { ...values };
  for (const key of Object.keys(comparators) as (keyof Values)[]) {
    if (comparators[key]?.(before[key], values[key])) kept[key] = before[key];
  }
  return kept;
}

/** For members of a record: whether two values of one member are the same. */
export type Comparators<Values> = { readonly [Key in keyof Values]?: (a: Values[Key], b: Values[Key]) => boolean };

/** Whether every comparator takes the two records' values for the same. Members without one may differ. */
export function sameByComparators<Values extends object>(
  comparators: Comparators<Values>,
  a: Values,
  b: Values,
): boolean {
  return a === b || (Object.keys(comparators) as (keyof Values)[]).every((key) => comparators[key]!(a[key], b[key]));
}

/** Whether two maps hold the same keys in the same order, with values that pass the test. */
export function sameMapEntries<Key, Value>(
  a: ReadonlyMap<Key, Value>,
  b: ReadonlyMap<Key, Value>,
  same: (a: Value, b: Value) => boolean = Object.is,
): boolean {
  if (a === b) return true;
  if (a.size !== b.size) return false;
  const others = b.entries();
  for (const [key, value] of a) {
    const [otherKey, other] = others.next().value!;
    if (key !== otherKey || !same(value, other)) return false;
  }
  return true;
}

const originals = new Carried<object, object>();

/**
 * Says that the copy is the source with something worked out and added, such as measured sizes of texts. Tables
 * are then looked up by the original.
 */
export function noteOriginal<Deck extends object>(copy: Deck, source: Deck): void {
  originals.set(copy, originalOf(source));
}

/** The presentation that this one was derived from, or itself. */
function originalOf<Deck extends object>(deck: Deck): Deck {
  return (originals.get(deck) as Deck | undefined) ?? deck;
}
