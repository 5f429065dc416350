/**
 * Words without a place in a new layout that would cover its picture, table or chart, as a second column does.
 *
 * Where the layout has a text with room for them all, they stand in it, one below the other, until the next layout comes.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { estimatedTextHeight } from '@velmora/core/edits/landing/estimated-text';
import { overlap } from '@velmora/core/geometry/plane';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { OverrideProperties } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';

/** Between two texts. */
const GAP = 24;
/** Nobody has measured the words yet. */
const CAUTION = 1.1;
/** Most are narrower than they are taken for. Where room is short, that is counted on. */
const NARROWER_WORDS = 1.08;

/** @returns nothing when no words are in the way, or when there is no room for them */
export function withSharedPlace(
  slide: SlideRecord,
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): SlideRecord | undefined {
  const { objects, provenance } = resolveSlide(presentation, slide, theme).slide;
  // Objects whose frame the slide has already set are passed over, so they are neither moved nor
  // taken as the host. The rest is split below by whether its provenance names a layout that it
  // was kept from.
  const placed = objects.flatMap((object) => {
    const { placeholder, kept, overridden = [] } = ownEntry(provenance.objects, object.id) ?? {};
    if (!placeholder || !('frame' in object) || overridden.includes('frame')) return [];
    return [{ object, frame: object.frame as Frame, ...(kept?.layout !== undefined && { kept }) }];
  });
  const left = placed.filter(({ kept }) => kept);
  const given = placed.filter(({ kept }) => !kept);
  const others = given.filter(({ object }) => object.type !== 'text');
  // Placeholders that are the slide's own objects by now. They aren't moved, so a host that
  // overlaps one of them is ruled out.
  const leftovers = objects.flatMap((object) => {
    const entry = ownEntry(slide.objects, object.id);
    return entry?.type === 'own' && entry.placeholder !== undefined && 'frame' in object ? [object.frame as Frame] : [];
  });
  const isOverOther = ({ frame }: { readonly frame: Frame }) => others.some((other) => overlap(frame, other.frame));
  // One kept object over a picture, table or chart is enough to go on. From there all of `left`
  // move together, even those that cover nothing.
  if (!left.some(isOverOther)) return undefined;

  // The largest area wins: 600 × 300 (180000) goes before 900 × 150 (135000).
  const [host] = given
    .filter((each) => each.object.type === 'text' && each.object.textStyle !== 'title' && !isOverOther(each))
    .filter(({ frame }) => !leftovers.some((other) => overlap(frame, other)))
    .toSorted((a, b) => b.frame.width * b.frame.height - a.frame.width * a.frame.height);
  if (host?.object.type !== 'text') return undefined;
  const { x, width, height: room } = host.frame;
  const words = [...(holdsWords(host.object.text) ? [host] : []), ...left];
  // An object without an estimated height drops out of `texts`. The list is then shorter than
  // `words` and the whole attempt fails, so the words move together or not at all.
  const textsWithin = (most: number) => {
    const texts = words.flatMap(({ object, kept }) => {
      const height = object.type === 'text' && estimatedTextHeight(object.text ?? '', object, most, theme.master);
      return height ? [{ id: kept?.words ?? object.id, height: Math.ceil(height * CAUTION) }] : [];
    });
    // Each text takes a gap with it, though the last needs none, hence the extra GAP at the start.
    // With a room of 300 and heights of 116 and 100, 324 - 140 - 124 leaves 60 to spare.
    const spare = texts.reduce((rest, { height }) => rest - height - GAP, room + GAP);
    return texts.length < words.length || spare < 0 ? undefined : { texts, spare };
  };
  // The second try only estimates with a wider line, 540 for a width of 500. The frames written
  // below keep the host's real width.
  const fit = textsWithin(width) ?? textsWithin(width * NARROWER_WORDS);
  if (!fit) return undefined;
  const { texts, spare } = fit;

  const earlier = left.flatMap(({ kept }) => theme.layouts.get(kept!.layout!) ?? []);
  // Texts follow the key order of the layouts they were kept from. An id that none of these has,
  // as the host's may be, gets -1 and comes first.
  const order = earlier.flatMap(({ scene }) => Object.keys(scene.objects));
  texts.sort((a, b) => order.indexOf(a.id) - order.indexOf(b.id));
  // The spare height goes to one text, so that the frames fill the host exactly. With bottom
  // alignment the first one takes it, and the words stay together at the lower edge; otherwise the
  // last one does.
  const roomy = host.object.verticalAlign === 'bottom' ? texts[0] : texts.at(-1);
  let { y } = host.frame;
  const changes = texts.map((text): [string, ObjectEntry] => {
    const height = text.height + (text === roomy ? spare : 0);
    const frame = { x, y, width, height };
    y += height + GAP;
    return [text.id, { type: 'override', properties: { ...changesOf(slide, text.id), frame } }];
  });
  return { ...slide, objects: { ...slide.objects, ...Object.fromEntries(changes) } };
}

/** The slide without the frames that its texts got to share a place of the layout. */
export function withoutSharedPlace(slide: SlideRecord, layout: LayoutRecord | undefined): SlideRecord {
  const names = Object.keys(slide.objects);
  // A frame inside a text placeholder could also be the user's choice. The group therefore counts
  // as shared only if one of its entries has a `placeholder-layout`; then all of them lose their
  // frames.
  const shared = Object.values(layout?.scene.objects ?? {}).flatMap((given) => {
    if (given.type !== 'own' || given.placeholder !== true || given.object.type !== 'text') return [];
    const { frame } = given.object;
    const within = names.filter((name) => isPartOf(frame, changesOf(slide, name).frame));
    return within.some((name) => changesOf(slide, name)['placeholder-layout'] !== undefined) ? within : [];
  });
  if (shared.length === 0) return slide;
  const objects = Object.entries(slide.objects).flatMap(([id, entry]): [string, ObjectEntry][] => {
    if (!shared.includes(id)) return [[id, entry]];
    const { frame: _frame, ...properties } = changesOf(slide, id);
    // An override that held nothing but the frame goes away entirely, so no empty entry stays on
    // the slide.
    return Object.keys(properties).length > 0 ? [[id, { type: 'override', properties }]] : [];
  });
  return { ...slide, objects: Object.fromEntries(objects) };
}

function changesOf({ objects }: SlideRecord, id: string): OverrideProperties {
  const entry = ownEntry(objects, id);
  return entry?.type === 'override' ? entry.properties : {};
}

/**
 * `x` and `width` have to match exactly, because `withSharedPlace` copies them from the host. Only
 * the vertical extent may be smaller. A missing frame fails at `x`.
 */
function isPartOf(place: Frame, frame: unknown): boolean {
  const { x, y, width, height } = (frame ?? {}) as Partial<Frame>;
  if (x !== place.x || width !== place.width || y === undefined || height === undefined) return false;
  return y >= place.y && y + height <= place.y + place.height;
}
