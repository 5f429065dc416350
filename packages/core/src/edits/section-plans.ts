/** Where slides go when they are inserted or copied, and the operations on sections as they arrive. */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded, refusal } from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import type { SectionRecord } from '../presentation/file/records.ts';
import { flattenSectionSlides, sectionNameOf } from '../presentation/sections.ts';
import { requireStableId } from '../values/ids.ts';
import { presentationOperationKeys, type OperationOf } from './operations.ts';

/** Without sections no slide is in one. */
export interface SlidePlacement {
  readonly id: string;
  readonly section?: string | undefined;
}

/**
 * The planners flatten the slides by section before they look for a place, so positions refer to
 * that order and not to the list as it was passed.
 */
export interface SlideOrder<Slide extends SlidePlacement = SlidePlacement> {
  readonly sections: readonly Pick<SectionRecord, 'id'>[];
  readonly slides: readonly Slide[];
}

export interface InsertionPlace {
  /** Null puts the slide first, absent last. */
  readonly afterSlideId?: string | null | undefined;
  /**
   * Absent lets the neighbouring slide decide. Null means no section, which is refused as soon as
   * there are sections.
   */
  readonly sectionId?: string | null | undefined;
}

/**
 * Returns the new slide and the whole order with it in place. An id that is taken, an unknown
 * anchor or an unknown section throws before anything is planned.
 */
export function planPresentationSlideInsertion(
  { sections, slides }: SlideOrder,
  slideId: unknown,
  { afterSlideId, sectionId }: InsertionPlace = {},
): { readonly slide: SlidePlacement; readonly slides: readonly SlidePlacement[] } {
  requireStableId(slideId, ['slideId']);
  const ordered = flattenSectionSlides(sections, slides);
  if (ordered.some(({ id }) => id === slideId)) throw new RangeError(`Slide "${slideId}" already exists`);
  // Null and absent both leave the anchor undefined; they are told apart again where the section
  // and the place are chosen.
  const anchor = typeof afterSlideId === 'string' ? ordered.find(({ id }) => id === afterSlideId) : undefined;
  if (typeof afterSlideId === 'string' && !anchor) throw new RangeError(`Unknown slide "${afterSlideId}"`);

  const section =
    sectionId === undefined ? nearestSection(sections, ordered, anchor, afterSlideId) : (sectionId ?? undefined);
  // A slide may be without a section only when there are no sections, and a named section has to
  // exist.
  const isKnown = section === undefined ? sections.length === 0 : sections.some(({ id }) => id === section);
  if (!isKnown) throw new RangeError('Unknown destination section');
  // The order goes by sections, so a slide of another section could not stay directly behind its
  // anchor.
  if (anchor && anchor.section !== section) throw coded(new RangeError(), { code: 'slides.anchor-section' });

  const slide: SlidePlacement = { id: slideId, ...(section !== undefined && { section }) };
  const inSection = (each: SlidePlacement) => each.section === section;
  // A section without slides is found nowhere: both searches give -1 and the place becomes 0. That
  // is only provisional, since flattening the spliced list moves the slide to its section. With
  // `a1 a2 b1` and the section `empty`, `x` is put first and ends up last.
  const place = anchor
    ? ordered.indexOf(anchor) + 1
    : afterSlideId === null
      ? Math.max(0, ordered.findIndex(inSection))
      : ordered.findLastIndex(inSection) + 1;
  return { slide, slides: flattenSectionSlides(sections, ordered.toSpliced(place, 0, slide)) };
}

/**
 * The section of a slide for which none was named: that of the anchor, else that of the first or
 * last slide. The sections themselves count only when there are no slides, so an empty section at
 * the end doesn't attract a slide that is appended.
 */
function nearestSection(
  sections: SlideOrder['sections'],
  slides: readonly SlidePlacement[],
  anchor: SlidePlacement | undefined,
  afterSlideId: string | null | undefined,
): string | undefined {
  if (anchor) return anchor.section;
  return afterSlideId === null
    ? (slides[0]?.section ?? sections[0]?.id)
    : (slides.at(-1)?.section ?? sections.at(-1)?.id);
}

export interface SlideCopy {
  readonly sourceId: string;
  readonly copyId: string;
}

/** In each section the copies stand together, after the last slide that was copied there. */
export function planPresentationSlideDuplication<Slide extends SlidePlacement>(
  { sections, slides }: SlideOrder<Slide>,
  copies: readonly SlideCopy[],
): readonly Slide[] {
  const ordered = flattenSectionSlides(sections, slides);
  const used = new Set(ordered.map(({ id }) => id));
  // Taken before the loop, while `used` grows with each copy. So a new copy can't be the source of
  // a later one, but its id is taken for the copies after it.
  const sources = new Set(used);
  const copyOf = new Map<string, string>();
  for (const { sourceId, copyId } of copies) {
    requireStableId(copyId, ['copyId']);
    // Each source can be copied once per call, because `copyOf` holds a single copy id for it.
    if (!sources.has(sourceId) || copyOf.has(sourceId)) {
      throw new RangeError(`Unknown or repeated source slide "${sourceId}"`);
    }
    if (used.has(copyId)) throw new RangeError(`Slide "${copyId}" already exists`);
    used.add(copyId);
    copyOf.set(sourceId, copyId);
  }
  // A later entry of a map replaces an earlier one with the same key, so each section keeps the
  // last of its copied slides. With `a1` and `a2` copied, `a` leads to `a2`.
  const lastCopied = new Map(
    ordered.flatMap((slide) => (copyOf.has(slide.id) ? [[slide.section, slide] as const] : [])),
  );
  // Walks the slides and not the request, so copies follow the order of their sources. A copy
  // keeps all fields of its source, the section included, and changes only the id.
  const copied = (section: string | undefined) =>
    ordered.flatMap((slide) => {
      const id = slide.section === section ? copyOf.get(slide.id) : undefined;
      return id === undefined ? [] : [{ ...slide, id }];
    });
  // The comparison by identity holds because `lastCopied` contains the very objects of `ordered`.
  return ordered.flatMap(
    (slide) => (lastCopied.get(slide.section) === slide ? [slide, ...copied(slide.section)] : [slide]), //
  );
}

// Operations

type NavigationType =
  | 'insertSection'
  | 'renameSection'
  | 'reorderSections'
  | 'deleteSection'
  | 'deleteAllSections'
  | 'moveSlides';
export type NavigationOperation = OperationOf<NavigationType>;

/**
 * One reader for each type of operation; the mapped type makes a forgotten one a type error. They
 * check values only, since `readNavigationOperation` has compared the keys before it calls them.
 */
const READERS: { readonly [Type in NavigationType]: (operation: PlainRecord) => Omit<OperationOf<Type>, 'type'> } = {
  // An absent `sectionId` stays absent instead of becoming a key with the value undefined.
  // `beforeSlideId` may be null but has to be there as a string or null.
  insertSection: ({ sectionId, beforeSlideId, name }) => ({
    ...(sectionId !== undefined && { sectionId: idAt(sectionId, ['insertSection', 'sectionId']) }),
    beforeSlideId: idOrNull(beforeSlideId, ['insertSection', 'beforeSlideId']),
    name: sectionNameOf(name),
  }),
  renameSection: ({ sectionId, name }) => ({
    sectionId: idAt(sectionId, ['renameSection', 'sectionId']),
    name: sectionNameOf(name),
  }),
  reorderSections: ({ order }) => ({ order: idList(order, ['reorderSections', 'order']) }),
  deleteSection({ sectionId, withSlides }) {
    const id = idAt(sectionId, ['deleteSection', 'sectionId']);
    if (typeof withSlides !== 'boolean') throw new TypeError('deleteSection.withSlides must be a boolean');
    return { sectionId: id, withSlides };
  },
  deleteAllSections: () => ({}),
  moveSlides: ({ slideIds, sectionId, beforeSlideId }) => ({
    slideIds: idList(slideIds, ['moveSlides', 'slideIds']),
    sectionId: idOrNull(sectionId, ['moveSlides', 'sectionId']),
    beforeSlideId: idOrNull(beforeSlideId, ['moveSlides', 'beforeSlideId']),
  }),
};

/**
 * Turns an unknown value into an operation: first the type, then the set of keys, then each value
 * through its reader. The result is a new object and never the value that came in.
 */
export function readNavigationOperation(value: unknown): NavigationOperation {
  if (!isRecord(value)) throw refusal(TypeError, [], { kind: 'record' });
  const { type } = value;
  // Only own keys count, so a type such as "toString", which every plain object inherits, isn't
  // taken for an operation.
  const known = typeof type === 'string' && Object.hasOwn(READERS, type) ? (type as NavigationType) : undefined;
  const { allowed, required } = known ? presentationOperationKeys(known) : { allowed: [], required: [] };
  // A required key with the value undefined counts as missing, and a key that isn't allowed is
  // refused even when its value is undefined.
  const isWhole =
    Object.keys(value).every((key) => allowed.includes(key)) && required.every((key) => value[key] !== undefined);
  if (!known || !isWhole) throw new TypeError('Navigation operation has missing or unknown properties');
  return { type: known, ...READERS[known](value) } as NavigationOperation;
}

function idAt(value: unknown, at: KeyPath): string {
  requireStableId(value, at);
  return value;
}

function idOrNull(value: unknown, at: KeyPath): string | null {
  return value === null ? null : idAt(value, at);
}

/** A list of different ids. */
export function idList(value: unknown, at: KeyPath): readonly string[] {
  // An empty list is refused too, so callers get at least one id.
  if (!Array.isArray(value) || value.length === 0)
    throw new RangeError(`${locationText(at)} must contain at least one id`);
  const ids = value.map((id: unknown) => idAt(id, at));
  const seen = new Set<string>();
  for (const id of ids) {
    if (seen.has(id)) throw new TypeError(`${locationText(at)} contains duplicate id "${id}"`);
    seen.add(id);
  }
  return ids;
}
