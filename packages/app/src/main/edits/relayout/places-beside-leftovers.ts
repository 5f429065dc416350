/**
 * Texts of a new layout beside what an earlier one has left: words, pictures and tables without a place in it.
 *
 * Leftovers stay where the earlier layout had them, as the headings over two columns do. Where a text of the new layout
 * would lie over or under them, it takes the place that it had there, too, until nothing is in its way any more. A picture
 * makes room for such a text, but it may lie under leftover words: a large one often does so on purpose.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { estimatedTableHeight } from '@velmora/core/edits/landing/estimated-text';
import { layoutFrame, overlap } from '@velmora/core/edits/landing/fills';
import { grownSides, NO_GROWN_SIDES } from '@velmora/core/objects/catalogue/grown-sides';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';

/** @returns the same record when nothing is in the way */
export function besideLeftovers(
  slide: SlideRecord,
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): SlideRecord {
  const earlier = layoutsOfLeftovers(slide, theme);
  return earlier.length > 0
    ? withHeldPlaces(slide, earlier, resolveSlide(presentation, slide, theme).slide, theme)
    : slide;
}

/**
 * The slide with its texts back where the layout has them; the same record when none made room.
 *
 * @param before the slide with the leftovers that they made room for, where some have gone since
 */
export function withoutHeldPlaces(slide: SlideRecord, theme: ResolvedTheme, before = slide): SlideRecord {
  const earlier = layoutsOfLeftovers(before, theme);
  const isHeld = ([id, entry]: readonly [string, ObjectEntry]): boolean => {
    const frame = entry.type === 'override' && entry.properties.frame;
    return Boolean(frame) && earlier.some((layout) => sameFrame(layoutFrame(layout, id), frame as Partial<Frame>));
  };
  const entries = Object.entries(slide.objects);
  if (!entries.some(isHeld)) return slide;
  const objects = entries.flatMap((given): [string, ObjectEntry][] => {
    const [id, entry] = given;
    if (entry.type !== 'override' || !isHeld(given)) return [given];
    const { frame: _frame, ...properties } = entry.properties;
    return Object.keys(properties).length > 0 ? [[id, { ...entry, properties }]] : [];
  });
  return { ...slide, objects: Object.fromEntries(objects) };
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

function withHeldPlaces(
  slide: SlideRecord,
  earlier: readonly LayoutRecord[],
  { objects, provenance }: ResolvedSlide,
  { master }: ResolvedTheme,
): SlideRecord {
  const originOf = (id: string) => ownEntry(provenance.objects, id);
  // Kept words stand on the slide under the name that they had in their layout.
  const nameOf = ({ id }: SlideObject): string => originOf(id)?.kept?.words ?? id;
  const leftovers = objects.flatMap((object) => {
    const id = nameOf(object);
    const frame = earlierLayout(ownEntry(slide.objects, id)) === undefined ? undefined : frameOf(object);
    if (!frame) return [];
    const height = object.type === 'table' ? estimatedTableHeight(object, master) : frame.height;
    return [{ id, frame: { ...frame, height } }];
  });
  // One that stands where its layout had it is in the way of nothing else there.
  const moved = leftovers.filter(({ id, frame: { x, y } }) =>
    earlier.every((layout) => {
      const home = layoutFrame(layout, id);
      return home?.x !== x || home.y !== y;
    }),
  );
  const earlierPlace = (id: string): Frame | undefined => {
    const places = earlier.flatMap((layout) => layoutFrame(layout, id) ?? []);
    const isFree = (place: Frame, others: typeof leftovers) =>
      !others.some((other) => other.id !== id && overlap(place, other.frame));
    return places.find((place) => isFree(place, leftovers)) ?? places.find((place) => isFree(place, moved));
  };

  const held = new Map<string, ObjectEntry>();
  const taken: Frame[] = [];
  const isInTheWay = (frame: Frame, id: string, isText: boolean): boolean =>
    taken.some((other) => overlap(frame, other)) ||
    (isText && leftovers.some((other) => other.id !== id && overlap(frame, other.frame)));
  const holdPlaces = (waiting: readonly SlideObject[]): void => {
    const others = waiting.filter((object) => {
      const id = nameOf(object);
      const [frame, place] = [frameOf(object), earlierPlace(id)];
      if (!frame || !place || sameFrame(place, frame) || !isInTheWay(frame, id, object.type === 'text')) return true;
      const entry = ownEntry(slide.objects, id);
      const changes = entry?.type === 'override' ? entry.properties : {};
      held.set(id, { type: 'override', properties: { ...changes, frame: frameAt(place, object) } });
      taken.push(place);
      return false;
    });
    if (others.length < waiting.length) holdPlaces(others); // one that gives way can be in the way of the next
  };
  holdPlaces(
    objects.filter(({ id, type, text, file }) => {
      const { placeholder, kept, overridden = [] } = originOf(id) ?? {};
      const isFilled = file !== undefined || holdsWords(text);
      return (placeholder || kept?.layout) && !overridden.includes('frame') && type !== 'table' && isFilled;
    }),
  );
  return held.size > 0 ? { ...slide, objects: { ...slide.objects, ...Object.fromEntries(held) } } : slide;
}

const frameOf = (object: object): Frame | undefined => ('frame' in object ? (object.frame as Frame) : undefined);

/** A side that grows with the words has no length. */
function frameAt({ x, y, width, height }: Frame, object: SlideObject): Partial<Frame> {
  const grows = object.type === 'text' ? grownSides(object) : NO_GROWN_SIDES;
  return { x, y, ...(!grows.width && { width }), ...(!grows.height && { height }) };
}

const sameFrame = (place: Frame | undefined, { x, y, width, height }: Partial<Frame>): boolean =>
  place !== undefined &&
  place.x === x &&
  place.y === y &&
  (width === undefined || width === place.width) &&
  (height === undefined || height === place.height);
