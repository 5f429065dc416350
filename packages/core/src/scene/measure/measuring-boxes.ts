/**
 * Objects whose size follows their words. Fonts decide how long words are, so only a page can measure them.
 *
 * What a page measured is kept under the object's signature. Whatever can change the size is part of it, so a measure
 * never has to be forgotten: another font or another slide number asks for another one.
 */
import { Memo } from '../../base/caches/carried.ts';
import { ownEntry, sameData } from '../../base/data/plain-data.ts';
import { sha256HexOfText } from '../../base/digests.ts';
import { canonicalJson } from '../../base/json/write-json.ts';
import { grownSides } from '../../objects/catalogue/grown-sides.ts';
import { chartNamesBox } from '../../objects/charts/name-measures.ts';
import { holdsWords } from '../../objects/object-words.ts';
import { withoutShownValues } from '../../objects/records/shown-values.ts';
import { deckFieldValues, presentationLocale, type PresentationFieldTable } from '../../words/fields/field-table.ts';
import { fieldNamesIn } from '../../words/markdown/field-syntax.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';

export interface MeasuringBox {
  readonly id: string;
  readonly signature: string;
  /** The slide isn't shown before this is known. */
  readonly awaited: boolean;
  /** Its rows or columns are measured, not its words as one. */
  readonly inTracks: boolean;
}

const boxesOfSlides = new Memo<ResolvedSlide, readonly MeasuringBox[]>();

/** The very same list for the same slide, as long as its words show the same. */
export function measuringBoxes(
  slide: ResolvedSlide,
  themeKey: string,
  fields: PresentationFieldTable,
): readonly MeasuringBox[] {
  const reads = [themeKey, fields.shared, fields.numbers.get(slide.id), presentationLocale(fields)] as const;
  return boxesOfSlides.get<typeof reads>(slide, () => newBoxes(slide, themeKey, fields), ...reads);
}

function newBoxes(slide: ResolvedSlide, themeKey: string, fields: PresentationFieldTable): MeasuringBox[] {
  const values = deckFieldValues(fields, slide);
  return slide.objects.filter(isMeasured).map((object) => {
    const { id, type, text = '' } = object;
    const shown = fieldNamesIn(text).map((name) => [name, ownEntry(values, name) ?? null]);
    const facts = [themeKey, presentationLocale(fields), slide.defaultScale, textMeasureKey(object, text), shown];
    return {
      id,
      signature: sha256HexOfText(canonicalJson(facts)),
      awaited: !hasColumnsOnly(object),
      inTracks: type === 'table' || type === 'chart',
    };
  });
}

/** Words in columns don't change their box, but how high they stand decides where a column ends. */
export function hasColumnsOnly(object: SlideObject): boolean {
  return object.type === 'text' && (object.columnCount ?? 1) > 1 && !grownSides(object).height;
}

export function isMeasured(object: SlideObject): boolean {
  if (object.type === 'table') return holdsWords(object.text);
  if (object.type === 'chart') return chartNamesBox(object) !== undefined;
  if (object.type !== 'text') return false;
  const { width, height } = grownSides(object);
  return width || height || hasColumnsOnly(object);
}

/** What changes nothing about the size of words. */
const UNMEASURED = new Set([
  'id',
  'name',
  'frame',
  'locked',
  'visible',
  'parent',
  'parentInverse',
  'rotation',
  'scale',
  'anchorPoint',
  'constrainProportions',
  'opacity',
  'blur',
  'blendMode',
  'wipe',
  'link',
  'alt',
  'decorative',
  'fill',
  'color',
  'stroke',
  'strokeStyle',
  'dropShadow',
  'textStroke',
  'verticalAlign',
  'minHeight',
  'minRowHeights',
  'enter',
  'exit',
  'model',
  'z',
  'tilt',
  'castShadow',
]);

/** Whether the words of an object take as much room as before, as long as its frame is as wide. */
export function takesSameRoom(before: SlideObject, after: SlideObject): boolean {
  const [was, is] = [before, after].map((object) => object as unknown as Readonly<Record<string, unknown>>);
  const fields = new Set([...Object.keys(before), ...Object.keys(after)]);
  return Array.from(fields).every((field) => UNMEASURED.has(field) || sameData(was![field], is![field]));
}

const measureKeys = new Memo<SlideObject, string>();

/** Equal for objects in which these words take the same room, whatever their theme. */
export function textMeasureKey(object: SlideObject, words: string | undefined): string {
  return measureKeys.get<[string | undefined]>(object, newMeasureKey, words);
}

function newMeasureKey(object: SlideObject, words: string | undefined): string {
  if (object.type === 'chart') return sha256HexOfText(canonicalJson({ names: chartNamesBox(object) ?? null }));
  const record = Object.entries(withoutShownValues(object));
  const box = Object.fromEntries(record.filter(([field]) => !UNMEASURED.has(field)));
  const fitsWidth = object.type === 'text' && grownSides(object).width;
  const width = fitsWidth || !('frame' in object) ? null : object.frame.width;
  return sha256HexOfText(canonicalJson({ box, width, words: words ?? null }));
}
