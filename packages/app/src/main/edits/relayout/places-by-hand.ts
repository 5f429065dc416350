/**
 * What an author has placed on a slide stays there when the slide gets another layout or theme.
 *
 * A change on a slide is a difference to its layout. One that says `x` and nothing else would take its width, its height
 * and the side to which its words keep from the next layout, and put them into a box that nobody has made. So it says as
 * much as the next layout needs to show the object in the same box, and no more: under the old layout it is as it was.
 */
import { isRecord, ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { rescaledObject, type Rescaling } from '@velmora/core/edits/slide-size';
import { FRAME_KEYS } from '@velmora/core/objects/catalogue/key-families';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { fileForm } from '@velmora/core/scene/inherit/file-form';
import type { OverrideProperties, ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { withoutHeldPlaces } from './places-beside-leftovers.ts';
import { withoutSharedPlace } from './shared-text-place.ts';
import { textValues } from './text-values.ts';

export interface PlacedBefore {
  readonly presentation: PresentationRecord;
  /** The slide as it was shown, and the theme that it had. */
  readonly shown: ResolvedSlide;
  readonly before: ResolvedTheme;
  readonly after: ResolvedTheme;
  readonly rescaling?: Rescaling | undefined;
}

/** @param slide is made for its new layout already, in the size that it has there */
export function withPlacesByHand(slide: SlideRecord, change: PlacedBefore): SlideRecord {
  const { presentation, shown, before, after, rescaling } = change;
  const placed = Object.entries(slide.objects).filter(([, entry]) => isPlaced(entry));
  if (placed.length === 0) return slide;
  const was = objectsByName(shown);
  const unplaced = { ...slide, objects: { ...slide.objects, ...Object.fromEntries(placed.map(withoutPlace)) } };
  const given = objectsByName(resolveSlide(presentation, unplaced, after).slide);
  const changes = placed.flatMap(([id, entry]): [string, ObjectEntry][] => {
    const [drawn, base] = [was.get(id), given.get(id)];
    if (entry.type !== 'override' || !drawn || !base) return [];
    const object = rescaling ? (rescaledObject(drawn, rescaling) as SlideObject) : drawn;
    const place = changedPlace(placeOf(base, after), placeOf(object, before));
    return [[id, { type: 'override', properties: { ...bareProperties(entry.properties), ...place } }]];
  });
  return { ...slide, objects: { ...slide.objects, ...Object.fromEntries(changes) } };
}

/**
 * The names of what the slide has put somewhere itself: its own objects, and those of its layout that its author has moved.
 * Those that only make room for what an earlier layout has left take other places in the next one.
 */
export function placedByHand(slide: SlideRecord, theme: ResolvedTheme): ReadonlySet<string> {
  const { objects } = withoutMadeRoom(slide, theme);
  const placed = Object.entries(objects).filter(([, entry]) => entry.type === 'own' || isPlaced(entry));
  return new Set(placed.map(([id]) => id));
}

/** The slide with all texts of its layout in their places, as far as its author hasn't moved them. */
export function withoutMadeRoom(slide: SlideRecord, theme: ResolvedTheme): SlideRecord {
  return withoutHeldPlaces(withoutSharedPlace(slide, theme.layouts.get(slide.layout)), theme);
}

/** By the names under which the record of the slide speaks of them. */
export function objectsByName({ objects, provenance }: ResolvedSlide): ReadonlyMap<string, SlideObject> {
  return new Map(objects.map((object) => [ownEntry(provenance.objects, object.id)?.kept?.words ?? object.id, object]));
}

const isPlaced = (entry: ObjectEntry): boolean => entry.type === 'override' && isRecord(entry.properties.frame);

function withoutPlace([id, entry]: readonly [string, ObjectEntry]): [string, ObjectEntry] {
  return [id, entry.type === 'override' ? { ...entry, properties: bareProperties(entry.properties) } : entry];
}

// Places

/** What decides where in a text's box its words stand. */
const WORD_PLACES = [
  'autoSize',
  'minHeight',
  'columnCount',
  'align',
  'verticalAlign',
] as const satisfies readonly ObjectProperty[];
const PLACE_KEYS: ReadonlySet<string> = new Set(['frame', 'rotation', ...WORD_PLACES.map(kebabCaseKey)]);

const bareProperties = (properties: OverrideProperties): OverrideProperties =>
  Object.fromEntries(Object.entries(properties).filter(([key]) => !PLACE_KEYS.has(key)));

interface Place {
  /** As files hold it: without the sides that grow with the words. */
  readonly frame: Partial<Frame>;
  readonly placing: ReadonlyMap<string, unknown>;
}

function placeOf(object: SlideObject, theme: ResolvedTheme): Place {
  const { frame = {}, rotation = 0 } = fileForm(object) as { frame?: Partial<Frame>; rotation?: unknown };
  const turned = ['rotation', rotation] as const;
  if (object.type !== 'text') return { frame, placing: new Map([turned]) };
  return { frame, placing: new Map([turned, ...textValues(object, theme, WORD_PLACES)]) };
}

/** Lengths that were scaled there and back differ by less than anybody sees. */
const isSame = (a: unknown, b: unknown): boolean =>
  typeof a === 'number' && typeof b === 'number' ? Math.abs(a - b) < 0.01 : sameData(a, b);

/** How an object with the one place says that it has the other. */
function changedPlace(from: Place, to: Place): OverrideProperties {
  const placing = Array.from(to.placing).filter(([key, value]) => !isSame(value, from.placing.get(key)));
  const sides = FRAME_KEYS.filter((key) => to.frame[key] !== undefined && !isSame(to.frame[key], from.frame[key]));
  // Without both, words that keep to another side would move the box. And it stays known as one that was placed.
  const needsPoint = placing.length > 0 || sides.length === 0;
  const kept = FRAME_KEYS.filter((key) => sides.includes(key) || (needsPoint && (key === 'x' || key === 'y')));
  return {
    ...Object.fromEntries(placing.map(([key, value]) => [key, value ?? null])),
    frame: Object.fromEntries(kept.map((key) => [key, to.frame[key]])),
  };
}
