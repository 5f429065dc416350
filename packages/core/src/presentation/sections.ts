/**
 * Sections group the slides of a presentation. Once there is one, every slide stands in a section, and the slides of a
 * section stand together.
 */
import { groupedBy } from '../base/data/lists.ts';
import { isRecord } from '../base/data/plain-data.ts';
import { LINE_BREAKS_AND_CONTROLS } from '../base/text/character-classes.ts';
import { wellFormedText } from '../base/text/utf8.ts';
import { refusal } from '../messages/author-message.ts';
import { requireStableId } from '../values/ids.ts';
import type { SectionRecord } from './file/records.ts';

const NOT_ON_ONE_LINE = new RegExp(`[${LINE_BREAKS_AND_CONTROLS}]`, 'u');

/** The name of a section as it is kept: one line that says something. */
export function sectionNameOf(value: unknown): string {
  const name = typeof value === 'string' ? value.replaceAll('\t', ' ').trim() : '';
  if (name === '' || NOT_ON_ONE_LINE.test(name) || !wellFormedText(name)) {
    throw new TypeError('The name of a section must be one line of text');
  }
  return name;
}

/** Section lists from outside. No value stands for no sections. */
export function parsePresentationSections(value: unknown): SectionRecord[] {
  if (value === undefined) return [];
  if (!Array.isArray(value)) throw new TypeError('sections must be an array of section records');
  const ids = new Set<string>();
  return value.map((section: unknown, index) => {
    if (!isRecord(section)) throw refusal(TypeError, ['sections', index], { kind: 'record' });
    const { id, name, ...others } = section;
    requireStableId(id, ['sections', index, 'id']);
    if (ids.has(id)) throw new TypeError(`Section id "${id}" appears more than once`);
    if (Object.keys(others).length > 0) throw new TypeError(`Section ${id} has unknown properties`);
    ids.add(id);
    return { id, name: sectionNameOf(name) };
  });
}

interface SectionedSlide {
  readonly id: string;
  readonly section?: string | undefined;
}

/** The slides in the order of their sections, each section's slides in the order given. */
export function flattenSectionSlides<Slide extends SectionedSlide>(
  sections: readonly Pick<SectionRecord, 'id'>[],
  slides: readonly Slide[],
): Slide[] {
  const known = new Set(sections.map(({ id }) => id));
  for (const { id, section } of slides) {
    if (known.size === 0 && section !== undefined) {
      throw new RangeError(`Slide ${id} refers to a section in an unsectioned presentation`);
    }
    if (known.size > 0 && (section === undefined || !known.has(section))) {
      throw new RangeError(`Slide ${id} must belong to an existing section`);
    }
  }
  return known.size > 0 ? [...slidesBySection(sections, slides).values()].flat() : [...slides];
}

/**
 * The slides of each section. People who edit at the same time can leave a slide in a section that is gone: it is
 * shown in the first one.
 */
export function slidesBySection<Slide extends SectionedSlide>(
  sections: readonly Pick<SectionRecord, 'id'>[],
  slides: readonly Slide[],
): ReadonlyMap<string, readonly Slide[]> {
  const known = new Set(sections.map(({ id }) => id));
  const groups = groupedBy(slides, ({ section }) =>
    section !== undefined && known.has(section) ? section : sections[0]?.id,
  );
  return new Map(sections.map(({ id }) => [id, groups.get(id) ?? []]));
}
