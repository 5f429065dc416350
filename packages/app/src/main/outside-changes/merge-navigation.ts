/** Sections and the order of slides, when both sides may have changed them. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SectionRecord } from '@velmora/core/presentation/file/records';
import type { NavigationSlide } from '../../shared/document/navigation.ts';
import { mergeOrder } from './merge-order.ts';
import type { SlideMerge } from './merge-slide.ts';
import type { Versions } from './merge-words.ts';

/**
 * Both lists stand in their merged order, and as soon as there is one section, each slide names
 * one of `sections`.
 */
export interface MergedNavigation {
  readonly sections: readonly SectionRecord[];
  readonly slides: readonly NavigationSlide[];
}

/**
 * @param stays the slides that there are after the merge
 * @param unplaced slides whose place whoever wrote the file had never read
 */
export function mergeNavigation(
  sides: Versions<PresentationRecord>,
  stays: ReadonlySet<string>,
  sectionMerge: SlideMerge,
  slideMerge: (slideId: string) => SlideMerge,
  unplaced: ReadonlySet<string> = new Set(),
): MergedNavigation {
  const sections = mergeSections(sides, sectionMerge);
  const known = new Set(sections.map(({ id }) => id));
  // A slide without a section still gets a key, with undefined as its value, which tells it from a
  // slide that the side doesn't have.
  const placeIn = ({ slides }: PresentationRecord) => new Map(slides.map(({ id, section }) => [id, section]));
  const places = { base: placeIn(sides.base), live: placeIn(sides.live), file: placeIn(sides.file) };
  const idsIn = (side: ReadonlyMap<string, unknown>) => [...side.keys()];
  // The file's order can't move an unplaced slide that live has too. One that live lacks must stay
  // in, as only the file's ids bring it into the result.
  const isPlaced = (id: string) => !unplaced.has(id) || !places.live.has(id);
  const order = mergeOrder({
    base: idsIn(places.base),
    live: idsIn(places.live),
    file: idsIn(places.file).filter(isPlaced),
  });
  let neighbour = sections[0]?.id;
  const slides = order.flatMap((id): NavigationSlide[] => {
    if (!stays.has(id)) return [];
    const [live, file] = [places.live.get(id), places.file.get(id)];
    const [hasLive, hasFile] = [places.live.has(id), places.file.has(id)];
    // A side without the slide takes over the other's section, so its absence isn't read as a
    // change: base s1, no live and file s2 give s2, with no overlap.
    const versions = { base: places.base.get(id), live: hasLive ? live : file, file: hasFile ? file : live };
    const wanted = slideMerge(id).value(versions);
    // Where the merged section is unset or gone, the slide joins the one of the last slide that
    // stayed, or the first section at the start.
    const section = wanted !== undefined && known.has(wanted) ? wanted : neighbour;
    neighbour = section;
    return [section === undefined ? { id } : { id, section }];
  });
  return { sections, slides };
}

function mergeSections({ base, live, file }: Versions<PresentationRecord>, merge: SlideMerge): SectionRecord[] {
  const fieldsIn = ({ sections = [] }: PresentationRecord) =>
    new Map(sections.map(({ id, ...fields }) => [id, fields as PlainRecord]));
  const versions = { base: fieldsIn(base), live: fieldsIn(live), file: fieldsIn(file) };
  const merged = merge.entities(versions, (fields) => merge.values(fields));
  const order = mergeOrder({
    base: [...versions.base.keys()],
    live: [...versions.live.keys()],
    file: [...versions.file.keys()],
  });
  // The order also names sections that the merge dropped, such as one that live deleted and the
  // file left alone.
  return order.flatMap((id) => (merged.has(id) ? [{ id, ...merged.get(id) } as unknown as SectionRecord] : []));
}
