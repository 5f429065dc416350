/**
 * Texts of a new layout beside words for which it has no place.
 *
 * Such words stay where the earlier layout had them, as the headings over two columns do. Where a text of the new layout
 * would lie over them, it takes the place that it had there, too, until a layout comes in which nothing is in its way.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { overlap } from '@velmora/core/edits/landing/fills';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';

/**
 * @param record the slide with its new layout
 * @param before the slide with its old one
 */
export function besideKeptWords(
  record: SlideRecord,
  before: SlideRecord,
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): SlideRecord {
  const free = withoutHeldPlaces(record, keptLayouts(before, theme));
  const earlier = keptLayouts(free, theme);
  return earlier.length > 0 ? withHeldPlaces(free, earlier, resolveSlide(presentation, free, theme).slide) : free;
}

/** The layouts that words were written for which the present one has no place for. */
function keptLayouts({ objects }: SlideRecord, { layouts }: ResolvedTheme): readonly LayoutRecord[] {
  const keys = Object.values(objects).map((entry) => keptLayout(entry));
  return [...new Set(keys)].flatMap((key) => (typeof key === 'string' ? (layouts.get(key) ?? []) : []));
}

const keptLayout = (entry: ObjectEntry): unknown =>
  entry.type === 'override' ? entry.properties['placeholder-layout'] : undefined;

function withoutHeldPlaces(slide: SlideRecord, earlier: readonly LayoutRecord[]): SlideRecord {
  if (earlier.length === 0) return slide;
  const objects = Object.entries(slide.objects).flatMap(([id, entry]): [string, ObjectEntry][] => {
    if (entry.type !== 'override' || keptLayout(entry) !== undefined) return [[id, entry]];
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
): SlideRecord {
  const originOf = (id: string) => ownEntry(provenance.objects, id);
  const kept = objects.flatMap((object) => (originOf(object.id)?.kept?.layout ? (frameOf(object) ?? []) : []));
  const isFree = (frame: Frame): boolean => !kept.some((other) => overlap(frame, other));
  const held = objects.flatMap((object): [string, ObjectEntry][] => {
    const { id, type, text } = object;
    const { placeholder, kept: isKept, overridden = [] } = originOf(id) ?? {};
    if (type !== 'text' || !placeholder || isKept || overridden.includes('frame') || !holdsWords(text)) return [];
    const frame = frameOf(object);
    const place = earlier.map((layout) => placeIn(layout, id)).find((each) => each && isFree(each));
    if (!frame || !place || isFree(frame)) return [];
    const entry = ownEntry(slide.objects, id);
    const changes = entry?.type === 'override' ? entry.properties : {};
    return [[id, { type: 'override', properties: { ...changes, frame: { ...place } } }]];
  });
  return held.length > 0 ? { ...slide, objects: { ...slide.objects, ...Object.fromEntries(held) } } : slide;
}

function placeIn({ scene }: LayoutRecord, id: string): Frame | undefined {
  const given = ownEntry(scene.objects, id);
  return given?.type === 'own' ? frameOf(given.object) : undefined;
}

const frameOf = (object: object): Frame | undefined => ('frame' in object ? (object.frame as Frame) : undefined);

const sameFrame = (place: Frame | undefined, frame: Partial<Frame>): boolean =>
  place !== undefined && SIDES.every((side) => frame[side] === place[side]);

const SIDES = ['x', 'y', 'width', 'height'] as const;
