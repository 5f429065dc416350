/**
 * What the fields of each slide show. A presentation's table holds it for all slides and stays the same object
 * until one of them would show something else, so slides without a change are not drawn anew.
 */
import { BoundedCache } from '../../base/caches/bounded-cache.ts';
import { DeckTableCache, sameByComparators, sameMapEntries } from '../../base/caches/deck-table-cache.ts';
import { sameData } from '../../base/data/plain-data.ts';
import { DEFAULT_LOCALE, presentationDateText } from './dates.ts';
import { isPresentedSlide, numberedSections, presentedSlideNumbers, type NumberedSlide } from './slide-numbers.ts';

export const PRESENTATION_FIELD_NAMES = [
  'slide-number',
  'slide-count',
  'section-number',
  'section-name',
  'date',
  'footer',
] as const;

export type PresentationFieldName = (typeof PRESENTATION_FIELD_NAMES)[number];

/** Null where the field has no value and shows as it is written. */
export type PresentationFieldValues = Readonly<Record<PresentationFieldName, string | null>>;

export interface FieldSection {
  readonly id: string;
  readonly name: string;
}

/** What a presentation says about all of its slides. */
interface DeckFields {
  readonly sections: readonly FieldSection[];
  readonly footer: string | undefined;
  readonly date: string | undefined;
  readonly locale: string | undefined;
}

export interface FieldPresentation extends Partial<DeckFields> {
  readonly slides: readonly NumberedSlide[];
}

export interface PresentationFieldTable extends DeckFields {
  /** By slide id; skipped slides have none. */
  readonly numbers: ReadonlyMap<string, number>;
  /** By section id. */
  readonly sectionNumbers: ReadonlyMap<string, number>;
  /** Stands for everything that the fields of all slides have in common. */
  readonly shared: string;
}

const NO_SECTIONS: readonly FieldSection[] = Object.freeze([]);

/** Equal keys are one text, so that comparing them takes no time. */
const sharedKeys = new BoundedCache<string, string>(8);

const tables = new DeckTableCache({
  deck: ({ sections = NO_SECTIONS, footer, date, locale }: FieldPresentation): DeckFields => {
    return { sections, footer, date, locale };
  },
  sameDeck: { sections: sameData, footer: Object.is, date: Object.is, locale: Object.is },
  part: (slide: NumberedSlide): NumberedSlide => {
    return { id: slide.id, section: slide.section, skipped: !isPresentedSlide(slide) };
  },
  carry: () => undefined,
  partOfSlideAlone: true,
  readsDeck: () => true,
  build: fieldTable,
  same: (earlier, table) =>
    sameByComparators(
      {
        shared: Object.is,
        numbers: sameMapEntries,
        sectionNumbers: sameMapEntries,
        sections: sameData,
        footer: Object.is,
        date: Object.is,
        locale: Object.is,
      },
      earlier,
      table,
    ),
});

function fieldTable(slides: readonly NumberedSlide[], deck: DeckFields): PresentationFieldTable {
  const { sections, footer = null, date = null } = deck;
  const numbers = presentedSlideNumbers(slides);
  const sectionNumbers = numberedSections(sections, slides);
  const sectionsShown = sections.map(({ id, name }) => [id, name, sectionNumbers.get(id) ?? null]);
  const shared = JSON.stringify([numbers.size, sectionsShown, footer, date]);
  return { ...deck, numbers, sectionNumbers, shared: sharedKeys.get(shared, (key) => key) };
}

export function presentationFieldTable(presentation: FieldPresentation): PresentationFieldTable {
  return tables.of(presentation);
}

export function presentationLocale({ locale }: { readonly locale?: string | undefined }): string {
  return locale ?? DEFAULT_LOCALE;
}

export function presentationFieldValues(
  presentation: FieldPresentation,
  slide: Pick<NumberedSlide, 'id' | 'section'>,
): PresentationFieldValues {
  return deckFieldValues(presentationFieldTable(presentation), slide);
}

/** The values of all fields on the slide. */
export function deckFieldValues(
  table: PresentationFieldTable,
  { id, section }: Pick<NumberedSlide, 'id' | 'section'>,
): PresentationFieldValues {
  const { numbers, sections, sectionNumbers, date, footer = '' } = table;
  return {
    'slide-number': String(numbers.get(id) ?? ''),
    'slide-count': String(numbers.size),
    'section-number': String(sectionNumbers.get(section ?? '') ?? ''),
    'section-name': sections.find((each) => each.id === section)?.name ?? '',
    date: date === undefined ? null : presentationDateText(date, presentationLocale(table)),
    footer,
  };
}

/** The values of the fields that the slide's text uses, by sorted name. */
export type ShownFieldValues = Readonly<Partial<PresentationFieldValues>>;
