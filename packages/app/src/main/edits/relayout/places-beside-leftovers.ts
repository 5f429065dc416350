/**
 * Texts of a new layout beside what an earlier one has left: words, pictures and tables without a place in it.
 *
 * Leftovers stay where the earlier layout had them, as the headings over two columns do. Where a text of the new layout
 * would lie over or under them, it takes the place that it had there, too, until nothing is in its way any more.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { estimatedTableHeight } from '@velmora/core/edits/landing/estimated-text';
import { overlap } from '@velmora/core/edits/landing/fills';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';

/**
 * @param record the slide with its new layout, or without some of its leftovers
 * @param before the slide as it was
 */
export function besideLeftovers(
  record: SlideRecord,
  before: SlideRecord,
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): SlideRecord {
  const free = withoutHeldPlaces(record, layoutsOfLeftovers(before, theme));
  const earlier = layoutsOfLeftovers(free, theme);
  return earlier.length > 0
    ? withHeldPlaces(free, earlier, resolveSlide(presentation, free, theme).slide, theme)
    : free;
}

/** The layouts that the leftovers were made for. */
function layoutsOfLeftovers({ objects }: SlideRecord, { layouts }: ResolvedTheme): readonly LayoutRecord[] {
  const keys = Object.values(objects).map((entry) => earlierLayout(entry));
  return [...new Set(keys)].flatMap((key) => (key === undefined ? [] : (layouts.get(key) ?? [])));
}

function earlierLayout(entry: ObjectEntry | undefined): string | undefined {
  const key =
    entry?.type === 'own' ? entry.placeholder : entry?.type === 'override' && entry.properties['placeholder-layout'];
  return typeof key === 'string' ? key : undefined;
}

function withoutHeldPlaces(slide: SlideRecord, earlier: readonly LayoutRecord[]): SlideRecord {
  if (earlier.length === 0) return slide;
  const objects = Object.entries(slide.objects).flatMap(([id, entry]): [string, ObjectEntry][] => {
    if (entry.type !== 'override' || earlierLayout(entry) !== undefined) return [[id, entry]];
    const { frame, ...properties } = entry.properties;
    if (!frame || !earlier.some((layout) => sameFrame(placeIn(layout, id), frame))) return [[id, entry]];
    return Object.keys(properties).length > 0 ? [[id, { ...entry, properties }]] : [];
  });
  return { ...slide, objects: Object.fromEntries(objects) };
}

function withHeldPlaces(
  slide: SlideRecord,
  earlier: readonly LayoutRecord[],
  { objects, provenance }: ResolvedSlide,
  { master }: ResolvedTheme,
): SlideRecord {
  const originOf = (id: string) => ownEntry(provenance.objects, id);
  const taken = objects.flatMap((object) => {
    const isLeft = originOf(object.id)?.kept?.layout ?? earlierLayout(ownEntry(slide.objects, object.id));
    const frame = isLeft ? frameOf(object) : undefined;
    if (frame && object.type === 'table') return [{ ...frame, height: estimatedTableHeight(object, master) }];
    return frame ?? [];
  });
  const isFree = (frame: Frame): boolean => !taken.some((other) => overlap(frame, other));
  const texts = objects.filter(({ id, type, text }) => {
    const { placeholder, kept, overridden = [] } = originOf(id) ?? {};
    return type === 'text' && placeholder && !kept && !overridden.includes('frame') && holdsWords(text);
  });
  const held = new Map<string, ObjectEntry>();
  const holdPlaces = (waiting: readonly SlideObject[]): void => {
    const others = waiting.filter((object) => {
      const { id } = object;
      const frame = frameOf(object);
      const place = earlier.map((layout) => placeIn(layout, id)).find((each) => each && isFree(each));
      if (!frame || !place || isFree(frame)) return true;
      const entry = ownEntry(slide.objects, id);
      const changes = entry?.type === 'override' ? entry.properties : {};
      held.set(id, { type: 'override', properties: { ...changes, frame: { ...place } } });
      taken.push(place);
      return false;
    });
    if (others.length < waiting.length) holdPlaces(others); // one that gives way can be in the way of the next
  };
  holdPlaces(texts);
  return held.size > 0 ? { ...slide, objects: { ...slide.objects, ...Object.fromEntries(held) } } : slide;
}

function placeIn({ scene }: LayoutRecord, id: string): Frame | undefined {
  const given = ownEntry(scene.objects, id);
  return given?.type === 'own' ? frameOf(given.object) : undefined;
}

const frameOf = (object: object): Frame | undefined => ('frame' in object ? (object.frame as Frame) : undefined);

const sameFrame = (place: Frame | undefined, frame: Partial<Frame>): boolean =>
  place !== undefined && SIDES.every((side) => frame[side] === place[side]);

const SIDES = ['x', 'y', 'width', 'height'] as const;
