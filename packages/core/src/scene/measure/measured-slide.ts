/** A slide in the sizes that its words take: texts grown around them, tables with rows that are high enough. */
import { Carried } from '../../base/caches/carried.ts';
import { namedRecord, ownEntry, sameData } from '../../base/data/plain-data.ts';
import { grownSides } from '../../objects/catalogue/grown-sides.ts';
import { frameHeldAcrossGrowth } from '../../objects/geometry/text-growth.ts';
import { standTable, tableShapeOf } from '../../objects/tables/tracks.ts';
import type { SlideSize } from '../../themes/records.ts';
import type { PresentationFieldTable } from '../../words/fields/field-table.ts';
import type { ResolvedSlide, SlideObject, TextNeed, TextNeeds } from '../resolution-types.ts';
import { hasColumnsOnly, isMeasured, measuringBoxes, type MeasuringBox, textMeasureKey } from './measuring-boxes.ts';

/** Finds what a page measured, by signature. */
export type MeasureLookup = (signature: string) => TextNeed | undefined;

export interface MeasuredSlide {
  readonly slide: ResolvedSlide;
  /** By object id. */
  readonly applied: ReadonlyMap<string, { readonly measure: TextNeed; readonly signature: string }>;
  /** The signatures of what nobody has measured yet, and of those for which the slide has to wait. */
  readonly unmeasured: ReadonlyMap<string, string>;
  readonly awaited: ReadonlyMap<string, string>;
}

interface MeasuringContext {
  /** Stands for the theme and its fonts. */
  readonly theme: string;
  readonly deck: { readonly fields: PresentationFieldTable };
}

interface KeptResult extends MeasuringContext {
  readonly boxes: readonly MeasuringBox[];
  readonly measures: readonly (TextNeed | undefined)[];
  readonly value: MeasuredSlide;
}

const results = new Carried<ResolvedSlide, KeptResult>();
const NOTHING: ReadonlyMap<string, never> = new Map<string, never>();

/** The very same result for the same slide, measures and context. Nothing is made for it: all slides are asked for. */
export function measuredSlide(
  slide: ResolvedSlide,
  measureOf: MeasureLookup,
  { theme, deck }: MeasuringContext,
): MeasuredSlide {
  const last = results.get(slide);
  const isKnown = last?.theme === theme && last.deck === deck;
  const boxes = isKnown ? last.boxes : measuringBoxes(slide, theme, deck.fields);
  const isSame = last && sameBoxes(last.boxes, boxes) && sameMeasures(last, measureOf);
  if (isSame && isKnown) return last.value;
  const measures = isSame ? last.measures : boxes.map((box) => measureOfBox(box, measureOf));
  const value = isSame ? last.value : measuredAnew(slide, boxes, measures);
  results.set(slide, { theme, deck, boxes, measures, value });
  return value;
}

function measureOfBox({ signature, inTracks }: MeasuringBox, measureOf: MeasureLookup): TextNeed | undefined {
  const measure = measureOf(signature);
  return measure && isTracks(measure) === inTracks ? measure : undefined;
}

function sameBoxes(a: readonly MeasuringBox[], b: readonly MeasuringBox[]): boolean {
  return a === b || (a.length === b.length && a.every(({ signature }, at) => signature === b[at]!.signature));
}

function sameMeasures({ boxes, measures }: KeptResult, measureOf: MeasureLookup): boolean {
  return boxes.every((box, at) => {
    const measure = measureOfBox(box, measureOf);
    return measure === measures[at] || sameData(measure, measures[at]);
  });
}

function measuredAnew(
  slide: ResolvedSlide,
  boxes: readonly MeasuringBox[],
  measures: KeptResult['measures'],
): MeasuredSlide {
  if (boxes.length === 0) return { slide, applied: NOTHING, unmeasured: NOTHING, awaited: NOTHING };
  const applied = new Map<string, { measure: TextNeed; signature: string }>();
  const unmeasured = new Map<string, string>();
  const awaited = new Map<string, string>();
  for (const [at, { id, signature, awaited: isAwaited }] of boxes.entries()) {
    const measure = measures[at];
    if (measure) applied.set(id, { measure, signature });
    else unmeasured.set(id, signature);
    if (!measure && isAwaited) awaited.set(id, signature);
  }
  return { slide: applyMeasures(slide, ({ id }) => applied.get(id)?.measure), applied, unmeasured, awaited };
}

/** The same slide when nothing changes. */
export function applyMeasures(
  slide: ResolvedSlide,
  measureOf: (object: SlideObject) => TextNeed | undefined,
): ResolvedSlide {
  const needs = new Map<string, TextNeed>();
  const objects = slide.objects.map((object) => {
    const measure = measureOf(object);
    if (!measure || !isMeasured(object)) return object;
    const sized = sizedObject(object, measure, slide.defaultScale);
    const isNew = !sameData(ownEntry(slide.textNeeds, object.id), measure);
    if (isNew && recordsNeed(sized, measure)) needs.set(object.id, measure);
    return sized;
  });
  const isSame = needs.size === 0 && objects.every((object, at) => object === slide.objects[at]);
  return isSame
    ? slide
    : { ...slide, objects, ...(needs.size > 0 && { textNeeds: withNeeds(slide.textNeeds, needs) }) };
}

function withNeeds(earlier: TextNeeds | undefined, needs: ReadonlyMap<string, TextNeed>): TextNeeds {
  return namedRecord([...Object.entries(earlier ?? {}), ...needs]);
}

function sizedObject(object: SlideObject, measure: TextNeed, defaultScale: number): SlideObject {
  if (object.type === 'table' && isTracks(measure)) {
    return standTable(object, tableShapeOf(object), measure, defaultScale);
  }
  return object.type === 'text' && !isTracks(measure) ? textAtItsWords(object, measure) : object;
}

/** Rows and columns are drawn with what their words need; so is a box that is too narrow for its longest word. */
function recordsNeed(object: SlideObject, measure: TextNeed): boolean {
  if (object.type === 'table' || object.type === 'chart') return isTracks(measure);
  if (object.type !== 'text' || isTracks(measure)) return false;
  return hasColumnsOnly(object) || (grownSides(object).height && measure.width > object.frame.width);
}

/** The text in the size of its words, along the sides that grow. It stays where its growth holds it. */
export function textAtItsWords<Text extends Extract<SlideObject, { readonly type: 'text' }>>(
  text: Text,
  words: SlideSize,
): Text {
  const { frame, minHeight = 0 } = text;
  const grows = grownSides(text);
  const size = {
    width: grows.width ? words.width : frame.width,
    height: grows.height ? Math.max(words.height, minHeight) : frame.height,
  };
  const isSame = size.width === frame.width && size.height === frame.height;
  return isSame ? text : { ...text, frame: { ...frameHeldAcrossGrowth(text, text, frame, size), ...size } };
}

function isTracks(measure: TextNeed): measure is readonly number[] {
  return Array.isArray(measure);
}

// Sizes that travel with an edit

/** What a page measured of one object, with the key of the words and the box it was measured for. */
export interface TextSizeEntry {
  readonly box: string;
  readonly width?: number;
  readonly height?: number;
  /** The heights that a table's rows need. */
  readonly needs?: readonly number[];
}

/** By the id of the object. */
export type SlideTextSizes = Readonly<Record<string, TextSizeEntry>>;

/** By the id of the slide. */
export type TextSizesBySlide = Pick<ReadonlyMap<string, SlideTextSizes>, 'get'>;

/** Those that an edit brings along count before others. */
export function withTextSizes(
  given: Readonly<Record<string, SlideTextSizes>>,
  others?: TextSizesBySlide,
): TextSizesBySlide {
  return { get: (slideId) => ownEntry(given, slideId) ?? others?.get(slideId) };
}

export function textSizeEntry(object: SlideObject, measure: TextNeed): TextSizeEntry {
  const box = textMeasureKey(object, object.text);
  return 'width' in measure ? { box, width: measure.width, height: measure.height } : { box, needs: measure };
}

export function applyMeasuredSizes(slide: ResolvedSlide, entries: SlideTextSizes): ResolvedSlide {
  return applyMeasures(slide, (object) => {
    const { needs, width, height } = ownEntry(entries, object.id) ?? {};
    if (object.type === 'table') return needs;
    if (object.type !== 'text' || (width === undefined && height === undefined)) return undefined;
    return { width: width ?? object.frame.width, height: height ?? object.frame.height };
  });
}
