/** What a slide puts into the placeholders of its layout, and where another layout has room for it. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { overlap } from '../../geometry/plane.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { filledPlaceholderKind, isPictureFile, isWordFillType, orphanTextBlockIds } from '../../scene/word-objects.ts';
import type { LayoutRecord, ResolvedTheme, ThemeMaster } from '../../themes/records.ts';
import { textMeasures } from './estimated-text.ts';

export interface Placeholder {
  readonly id: string;
  readonly type: ObjectType;
  /** The text style of a text. */
  readonly style?: string | undefined;
}

export interface LandingFill extends Placeholder {
  readonly fill: ObjectType;
  readonly words?: string;
  /** The text block of its words, where that has another name. */
  readonly block?: string;
}

export function placeholdersOf(layout: LayoutRecord | undefined): readonly Placeholder[] {
  return Object.entries(layout?.scene.objects ?? {}).flatMap(([id, entry]) => {
    if (entry.type !== 'own' || entry.placeholder !== true) return [];
    const { object } = entry;
    return [{ id, type: object.type, ...(object.type === 'text' && { style: object.textStyle }) }];
  });
}

export function slideFills(
  slide: SlideRecord,
  layout: LayoutRecord | undefined,
  { master, layouts }: ResolvedTheme,
): readonly LandingFill[] {
  const filled = placeholdersOf(layout).flatMap((placeholder): LandingFill[] => {
    const { id, type } = placeholder;
    const entry = ownEntry(slide.objects, id);
    const changes = entry?.type === 'override' ? entry.properties : {};
    const fill = filledPlaceholderKind(type, changes);
    const isFilled =
      fill === 'text' || isWordFillType(fill) ? holdsWords(ownEntry(slide.text, id)) : isPictureFile(changes.file);
    const words = fill === 'text' ? ownEntry(slide.text, id) : undefined;
    return isFilled ? [{ ...placeholder, fill, ...(words !== undefined && { words }) }] : [];
  });
  const left = Array.from(orphanTextBlockIds(slide, layout, master), ([id, block]): LandingFill => {
    const entry = ownEntry(slide.objects, block);
    const earlier = entry?.type === 'override' ? entry.properties['placeholder-layout'] : undefined;
    const place = placeholdersOf(layouts.get(String(earlier))).find((each) => each.id === block);
    return { id, block, type: 'text', fill: 'text', style: place?.style };
  });
  return [...filled, ...left];
}

/** The layouts for which words were written that another one left. */
export function earlierLayouts({ objects }: SlideRecord): readonly string[] {
  return Object.values(objects).flatMap((entry) => {
    const layout = entry.type === 'override' ? entry.properties['placeholder-layout'] : undefined;
    return typeof layout === 'string' ? [layout] : [];
  });
}

/** Words go into texts, everything else into any other placeholder. */
export function placeholderTakes(type: ObjectType, fill: ObjectType): boolean {
  return (type === 'text') === (fill === 'text');
}

/** Roughly whether a text has room for the words: the letters of most fonts are half as wide as high. */
function hasRoom(layout: LayoutRecord, id: string, words: string, master: ThemeMaster): boolean {
  const entry = ownEntry(layout.scene.objects, id);
  if (entry?.type !== 'own' || entry.object.type !== 'text') return true;
  const { frame } = entry.object;
  const measures = textMeasures(entry.object, master);
  if (!measures) return true;
  const { fontSize, columnCount, lineHeight, paragraphSpacing } = measures;
  const lines = columnCount * Math.max(1, Math.round(frame.height / (lineHeight * fontSize)));
  const letters = frame.width / columnCount / (fontSize / 2);
  const paragraphs = words.split('\n').filter((line) => line.trim() !== '');
  const gaps = ((paragraphs.length - columnCount) * paragraphSpacing) / (lineHeight * fontSize);
  const taken = paragraphs.reduce((sum, { length }) => sum + Math.max(1, length / letters), Math.max(0, gaps));
  return taken < 1.25 * lines;
}

/**
 * The placeholder for each fill, by the id of the fill: the one of the same name first, then one made for the same, then
 * any that takes it. A paragraph doesn't go into a label: it would run over what stands below that.
 *
 * @param isSame the slide keeps its layout: words that an earlier one left stay where they are
 */
export function matchFills(
  fills: readonly LandingFill[],
  layout: LayoutRecord,
  master: ThemeMaster,
  isSame = false,
): ReadonlyMap<string, string> {
  const free = new Map(placeholdersOf(layout).map((placeholder) => [placeholder.id, placeholder]));
  const assigned = new Map<string, string>();
  const assign = (fill: LandingFill, placeholder: Placeholder | undefined): void => {
    if (!placeholder || assigned.has(fill.id)) return;
    assigned.set(fill.id, placeholder.id);
    free.delete(placeholder.id);
  };
  const pass = (isMade: (placeholder: Placeholder, fill: LandingFill) => boolean): void => {
    for (const fill of fills) {
      if (assigned.has(fill.id) || (isSame && fill.block !== undefined)) continue;
      assign(
        fill,
        [...free.values()].find((placeholder) => isMade(placeholder, fill)),
      );
    }
  };
  for (const fill of fills) {
    const same = free.get(fill.block ?? fill.id);
    if (same && placeholderTakes(same.type, fill.fill)) assign(fill, same);
  }
  pass(({ id, type, style }, fill) => {
    if (type !== fill.fill) return false;
    return type !== 'text' || (style === fill.style && hasRoom(layout, id, fill.words ?? '', master));
  });
  pass(({ type }, { fill }) => fill !== 'text' && placeholderTakes(type, fill));
  return assigned;
}

/** The layout of the same name, or else the one that suits the slide best. */
export function chooseLayout(
  slide: SlideRecord,
  source: ResolvedTheme,
  destination: ResolvedTheme,
): LayoutRecord | undefined {
  return destination.layouts.get(slide.layout) ?? closestLayout(slide, source, destination);
}

/**
 * The layout of the destination that suits the slide best; nothing when the theme has none. One in which words would
 * lie over others, for want of a place or because it is too small, suits it worse than one that has fewer places.
 */
export function closestLayout(
  slide: SlideRecord,
  source: ResolvedTheme,
  destination: ResolvedTheme,
): LayoutRecord | undefined {
  const layouts = [...destination.layouts.values()];
  const blank = destination.layouts.get('blank');
  const old = source.layouts.get(slide.layout);
  if (!old) return namedAlike(slide, layouts) ?? blank ?? layouts[0];

  const fills = slideFills(slide, old, source);
  const kinds = new Map(fills.map((fill) => [fill.id, fill.fill]));
  const rated = layouts.map((layout) => {
    const placeholders = new Map(placeholdersOf(layout).map(({ id, type }) => [id, type]));
    const assigned = matchFills(fills, layout, destination.master);
    const exact = Array.from(assigned).filter(([fill, id]) => placeholders.get(id) === kinds.get(fill)).length;
    const left = fills.flatMap(({ id }) => (assigned.has(id) ? [] : (drawnFrame(slide, old, id) ?? [])));
    const places = [...placeholders.keys(), ...Object.keys(layout.scene.text)].map((id) => layoutFrame(layout, id));
    const isCrowded =
      left.some((frame) => places.some((place) => place && overlap(frame, place))) ||
      fills.some(({ id, words }) => words && !hasRoom(layout, assigned.get(id) ?? '', words, destination.master));
    const [covered, empty] = [assigned.size, placeholders.size - assigned.size];
    return { layout, isCrowded, covered, exact, empty, size: placeholders.size };
  });
  const [best] = rated.toSorted(
    (a, b) =>
      Number(a.isCrowded) - Number(b.isCrowded) || b.covered - a.covered || b.exact - a.exact || a.empty - b.empty,
  );
  if (best && (best.covered > 0 || fills.length === 0)) return best.layout;
  return blank ?? rated.toSorted((a, b) => a.size - b.size)[0]?.layout;
}

/** Where nobody knows the old layout any more, the names tell: the layout that has most of those that the slide fills. */
function namedAlike(slide: SlideRecord, layouts: readonly LayoutRecord[]): LayoutRecord | undefined {
  const isFilled = (id: string): boolean => {
    const entry = ownEntry(slide.objects, id);
    const file = entry?.type === 'override' ? entry.properties.file : undefined;
    return entry?.type !== 'own' && (holdsWords(ownEntry(slide.text, id)) || isPictureFile(file));
  };
  const rated = layouts.map((layout) => {
    const ids = placeholdersOf(layout).map(({ id }) => id);
    const filled = ids.filter(isFilled).length;
    return { layout, filled, empty: ids.length - filled };
  });
  const [best] = rated.toSorted((a, b) => b.filled - a.filled || a.empty - b.empty);
  return best && best.filled > 0 ? best.layout : undefined;
}

/** Where the layout has an object of its own. */
export function layoutFrame({ scene }: LayoutRecord, id: string): Frame | undefined {
  const entry = ownEntry(scene.objects, id);
  return entry?.type === 'own' && 'frame' in entry.object ? entry.object.frame : undefined;
}

/** Where something stays that finds no place. */
function drawnFrame(slide: SlideRecord, layout: LayoutRecord, id: string): Frame | undefined {
  const frame = layoutFrame(layout, id);
  const entry = ownEntry(slide.objects, id);
  return frame && { ...frame, ...(entry?.type === 'override' && (entry.properties.frame as Partial<Frame>)) };
}
