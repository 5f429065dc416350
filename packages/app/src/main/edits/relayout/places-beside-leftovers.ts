/**
 * Texts of a new layout beside what an earlier one has left: words, pictures and tables without a place in it.
 *
 * Leftovers stay where the earlier layout had them, as the headings over two columns do. Where a text of the new layout
 * would lie over or under them, it takes the place that it had there, too, until nothing is in its way any more, with
 * letters as large as that place has room for. A picture makes room for such a text, but it may lie under leftover words: a
 * large one often does so on purpose.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { estimatedTableHeight, estimatedWordsFrame } from '@velmora/core/edits/landing/estimated-text';
import { layoutFrame } from '@velmora/core/edits/landing/fills';
import type { LandedSlide } from '@velmora/core/edits/landing/landed-slides';
import { overlap } from '@velmora/core/geometry/plane';
import { grownSides, NO_GROWN_SIDES } from '@velmora/core/objects/catalogue/grown-sides';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { OverrideProperties, ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import { textValues } from './text-values.ts';

/** @returns the same record when nothing is in the way */
export function besideLeftovers(
  slide: SlideRecord,
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): SlideRecord {
  const earlier = layoutsOfLeftovers(slide, theme);
  if (earlier.length === 0) return slide;
  const shown = resolveSlide(presentation, slide, theme).slide;
  const placesOf = (id: string) =>
    earlier.flatMap((layout): readonly EarlierPlace[] => {
      const frame = layoutFrame(layout, id);
      return frame ? [{ frame, letters: lettersIn(layout, id, theme) }] : [];
    });
  const leftovers = shown.objects.flatMap((object): readonly Leftover[] => {
    const id = nameOf(object, shown);
    const frame = earlierLayout(ownEntry(slide.objects, id)) === undefined ? undefined : frameOf(object);
    if (!frame) return [];
    const height = object.type === 'table' ? estimatedTableHeight(object, theme.master) : frame.height;
    const isMoved = placesOf(id).every(({ frame: home }) => home.x !== frame.x || home.y !== frame.y);
    return [{ id, frame: { ...frame, height }, isMoved }];
  });
  return withHeldPlaces(slide, { leftovers, placesOf, roomOf: frameOf }, shown, theme);
}

export interface SlideElsewhere {
  readonly slide: SlideRecord;
  readonly objects: readonly SlideObject[];
  readonly theme: ResolvedTheme;
}

/**
 * The same for a slide that comes from another theme. What its layout there had places for can be left over here, and the
 * author's own texts stand where they were beside the texts of that layout.
 */
export function besideLandedWords(
  { slide, cameFrom }: LandedSlide,
  before: SlideElsewhere,
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): SlideRecord {
  const shown = resolveSlide({ ...presentation, slides: [slide] }, slide, theme).slide;
  const oldId = (id: string): string => cameFrom.get(id) ?? id;
  // The slide is to look like its new theme. Boxes that touch where neither has words are no reason against it.
  const roomOf = (object: SlideObject) =>
    object.type === 'text' ? estimatedWordsFrame(object, theme.master) : frameOf(object);
  const leftovers = shown.objects.flatMap((object): readonly Leftover[] => {
    const { id, type, text } = object;
    if (ownEntry(slide.objects, id)?.type !== 'own') return [];
    const isLeft = type === 'text' ? holdsWords(text) : ownEntry(before.slide.objects, oldId(id))?.type !== 'own';
    const frame = isLeft ? roomOf(object) : undefined;
    return frame ? [{ id, frame }] : [];
  });
  if (leftovers.length === 0) return slide;
  const drawn = new Map(before.objects.map((object) => [object.id, object]));
  const placesOf = (id: string): readonly EarlierPlace[] => {
    const object = drawn.get(oldId(id));
    const frame = object && frameOf(object);
    const letters = object?.type === 'text' ? textValues(object, before.theme, LETTERS) : new Map<string, unknown>();
    return frame ? [{ frame, letters }] : [];
  };
  return withHeldPlaces(slide, { leftovers, placesOf, roomOf }, shown, theme);
}

/**
 * The slide with its texts back where the layout has them; the same record when none made room.
 *
 * @param before the slide with the leftovers that they made room for, where some have gone since
 */
export function withoutHeldPlaces(slide: SlideRecord, theme: ResolvedTheme, before = slide): SlideRecord {
  const earlier = layoutsOfLeftovers(before, theme);
  const holderOf = ([id, entry]: readonly [string, ObjectEntry]): LayoutRecord | undefined => {
    const frame = entry.type === 'override' && entry.properties.frame;
    return frame ? earlier.find((layout) => sameFrame(layoutFrame(layout, id), frame as Partial<Frame>)) : undefined;
  };
  const entries = Object.entries(slide.objects);
  if (!entries.some(holderOf)) return slide;
  const objects = entries.flatMap((given): [string, ObjectEntry][] => {
    const [id, entry] = given;
    const holder = holderOf(given);
    if (entry.type !== 'override' || !holder) return [given];
    const letters = lettersIn(holder, id, theme);
    const properties = Object.entries(entry.properties).filter(
      ([key, value]) => key !== 'frame' && !(letters.has(key) && sameData(letters.get(key), value)),
    );
    return properties.length > 0 ? [[id, { ...entry, properties: Object.fromEntries(properties) }]] : [];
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

interface Earlier {
  readonly leftovers: readonly Leftover[];
  /** Where the object stood beside them. */
  readonly placesOf: (id: string) => readonly EarlierPlace[];
  /** What of the slide the object takes. */
  readonly roomOf: (object: SlideObject) => Frame | undefined;
}

interface Leftover {
  readonly id: string;
  readonly frame: Frame;
  /** One that stands where it stood before is in the way of nothing else there. */
  readonly isMoved?: boolean;
}

interface EarlierPlace {
  readonly frame: Frame;
  readonly letters: ReadonlyMap<string, unknown>;
}

function withHeldPlaces(
  slide: SlideRecord,
  { leftovers, placesOf, roomOf }: Earlier,
  shown: ResolvedSlide,
  theme: ResolvedTheme,
): SlideRecord {
  const moved = leftovers.filter(({ isMoved }) => isMoved);
  const earlierPlace = (id: string): EarlierPlace | undefined => {
    const places = placesOf(id);
    const isFree = ({ frame }: EarlierPlace, others: typeof leftovers) =>
      !others.some((other) => other.id !== id && overlap(frame, other.frame));
    return places.find((place) => isFree(place, leftovers)) ?? places.find((place) => isFree(place, moved));
  };

  const held = new Map<string, ObjectEntry>();
  const taken: Frame[] = [];
  const isInTheWay = (frame: Frame, id: string, isText: boolean): boolean =>
    taken.some((other) => overlap(frame, other)) ||
    (isText && leftovers.some((other) => other.id !== id && overlap(frame, other.frame)));
  const holdPlaces = (waiting: readonly SlideObject[]): void => {
    const others = waiting.filter((object) => {
      const id = nameOf(object, shown);
      const [frame, room, place] = [frameOf(object), roomOf(object), earlierPlace(id)];
      if (!frame || !room || !place || sameFrame(place.frame, frame)) return true;
      if (!isInTheWay(room, id, object.type === 'text')) return true;
      const entry = ownEntry(slide.objects, id);
      const changes = entry?.type === 'override' ? entry.properties : {};
      const letters = object.type === 'text' ? changedLetters(object, place.letters, theme) : {};
      held.set(id, { type: 'override', properties: { ...letters, ...changes, frame: frameAt(place.frame, object) } });
      taken.push(place.frame);
      return false;
    });
    if (others.length < waiting.length) holdPlaces(others); // one that gives way can be in the way of the next
  };
  holdPlaces(
    shown.objects.filter(({ id, type, text, file }) => {
      const { placeholder, kept, overridden = [] } = ownEntry(shown.provenance.objects, id) ?? {};
      const isFilled = file !== undefined || holdsWords(text);
      return (placeholder || kept?.layout) && !overridden.includes('frame') && type !== 'table' && isFilled;
    }),
  );
  return held.size > 0 ? { ...slide, objects: { ...slide.objects, ...Object.fromEntries(held) } } : slide;
}

/** Kept words stand on the slide under the name that they had in their layout. */
const nameOf = ({ id }: SlideObject, { provenance }: ResolvedSlide): string =>
  ownEntry(provenance.objects, id)?.kept?.words ?? id;

/** What decides how much room words take, and where in it they stand. */
const LETTERS = [
  'fontSize',
  'fontWeight',
  'lineHeight',
  'tracking',
  'align',
  'verticalAlign',
] as const satisfies readonly ObjectProperty[];

function lettersIn({ scene }: LayoutRecord, id: string, theme: ResolvedTheme): ReadonlyMap<string, unknown> {
  const entry = ownEntry(scene.objects, id);
  return entry?.type === 'own' && entry.object.type === 'text' ? textValues(entry.object, theme, LETTERS) : new Map();
}

function changedLetters(
  object: Extract<SlideObject, { readonly type: 'text' }>,
  letters: ReadonlyMap<string, unknown>,
  theme: ResolvedTheme,
): OverrideProperties {
  const now = textValues(object, theme, LETTERS);
  return Object.fromEntries(
    Array.from(letters).filter(([key, value]) => value !== undefined && !sameData(now.get(key), value)),
  );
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
