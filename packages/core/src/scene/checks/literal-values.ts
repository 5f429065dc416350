/**
 * Values on slides that say what the theme says already: a colour that is one of the scheme's, a size that the text style
 * has. Without them the slide would follow when the theme changes.
 */
import { authoredAnimation } from '../../animation/effects/expansion.ts';
import { canonicalHexColor, isHexColor } from '../../base/colors/colors.ts';
import { dataKey, ownEntry, sameData } from '../../base/data/plain-data.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import { IN_PRESENTATION_FILE, placedSource } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { propertyValueFormat } from '../../objects/catalogue/property-formats.ts';
import { FILL } from '../../objects/catalogue/value-formats.ts';
import { presentationTextSchema } from '../../objects/object-types.ts';
import { hasPresentationWords, holdsWords } from '../../objects/object-words.ts';
import { resolveTextStyleValues } from '../../objects/paint/text-style-values.ts';
import { sourceOfEdit } from '../../objects/records/read-object-key.ts';
import { recordPlace, type FilePlace } from '../../presentation/file/places.ts';
import type { ThemeMaster } from '../../themes/records.ts';
import { schemeColorRoles, selectedScheme } from '../../themes/schemes.ts';
import { masterDefaultScale } from '../../themes/slide-sizes.ts';
import { wordColorMarks } from '../../words/rich-text/marks.ts';
import { drawnTableTree } from '../../words/rich-text/read-table.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { propertyPlace, wordsPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import { animatedValuePlaces } from './animated-values.ts';
import { colorsInValue } from './colors-in-values.ts';
import { animatedColors } from './value-names.ts';

type Slides = readonly ResolvedSlide[];

export interface LiteralValueAdvice {
  /** Of the whole presentation, slide by slide. */
  readonly all: readonly Issue[];
  /** What the slides before didn't have. */
  readonly written: readonly Issue[];
}

/**
 * Collects the advice for every slide and sets apart what is new against `before`, matching slides
 * by id. Without `before`, or for a slide it lacks, all advice counts as written.
 */
export function colorRoleAdvice(slides: Slides, master: ThemeMaster, before?: Slides): LiteralValueAdvice {
  const earlier = new Map(before?.map((slide) => [slide.id, slide]));
  const all: Issue[] = [];
  const written: Issue[] = [];
  for (const slide of slides) {
    const previous = earlier.get(slide.id);
    // The very same slide object can't have gained anything, so its advice goes to `all` without a
    // comparison.
    if (previous === slide) {
      all.push(...adviceOf(slide, master).map(({ issue }) => issue));
      continue;
    }
    const isKnown = previous ? knownBefore(previous) : () => false;
    for (const advice of adviceOf(slide, master)) {
      all.push(advice.issue);
      if (!isKnown(advice)) written.push(advice.issue);
    }
  }
  return { all, written };
}

/**
 * A colour is known again by its key, a size by its object. The optional `color` in the second
 * form lets a test for undefined tell the two apart.
 */
type Advice =
  | { readonly issue: Issue; readonly color: string }
  | { readonly issue: Issue; readonly object: SlideObject; readonly color?: undefined };

function adviceOf(slide: ResolvedSlide, master: ThemeMaster): Advice[] {
  const scheme = selectedScheme(master, slide.scheme);
  // Without a scheme there are no roles, so no colour is advised on, but sizes are still judged.
  const roles = scheme ? schemeColorRoles(scheme) : {};
  // A later entry of a map replaces an earlier one, hence the reversal: if the first and the third
  // role have the same colour, the first is set last and is the one advised.
  const roleOf = new Map(
    Object.entries(roles)
      .map(([role, color]) => [canonicalHexColor(color), role] as const)
      .reverse(),
  );
  const advised = new Set<string>();
  const colors = literalColors(slide).flatMap((literal): Advice[] => {
    const value = canonicalHexColor(literal.value);
    const role = roleOf.get(value);
    const color = literalKey(literal);
    // The key holds object and colour, so an object that uses one colour as fill and in a curve is
    // told once, at the place found first. Another object with that colour is told by itself.
    if (role === undefined || advised.has(color)) return [];
    advised.add(color);
    const message: AuthorMessage = { code: 'scene.literal-color-role', values: { value, role } };
    return [{ issue: adviceIssue(slide, 'literal-color-role', message, literal.place, literal.objectId), color }];
  });
  const { initial, steps } = authoredAnimation(slide);
  // Where the text style itself is animated, the size can't be judged against one style, since it
  // may matter under the other.
  const restyled = new Set(
    [...initial, ...steps.flatMap(({ curves }) => curves)].flatMap(({ target }) =>
      target.parameter === 'textStyle' ? [target.objectId] : [],
    ),
  );
  const sizes = slide.objects.flatMap((object): Advice[] => {
    const issue = restyled.has(object.id) ? undefined : literalTextSizeAdvice(slide, object, master, roles);
    return issue ? [{ issue, object }] : [];
  });
  return [...colors, ...sizes];
}

function knownBefore(slide: ResolvedSlide): (advice: Advice) => boolean {
  // Colours of texts with a file model are included here, though they give no advice. Otherwise
  // removing the model would make colours that were there before look newly written.
  const colors = new Set(literalColors(slide, true).map(literalKey));
  const objects = new Map(slide.objects.map((object) => [object.id, object]));
  return (advice) => {
    if (advice.color !== undefined) return colors.has(advice.color);
    // Size and style are compared together, so choosing a style that has the size already set
    // counts as new. An object that wasn't there gives null and differs from any pair.
    return sameData(textSizeOf(advice.object), textSizeOf(objects.get(advice.object.id)));
  };
}

function adviceIssue(
  { id }: ResolvedSlide,
  code: string,
  message: AuthorMessage,
  { at, location }: FilePlace,
  objectId: string | undefined,
): Issue {
  // `pushIssue` adds to a list, so a list of its own serves to get the single issue back.
  const issues: Issue[] = [];
  pushIssue(issues, 'warning', placedSource(location, 'velc'), code, message, at, {
    target: { slideId: id, ...(objectId !== undefined && { objectId }) },
    ...(location !== IN_PRESENTATION_FILE && { location }),
  });
  return issues[0]!;
}

// Colours

export interface LiteralColor {
  /** As it is written. */
  readonly value: string;
  /**
   * For a property, the background or a curve it leads to the colour itself. For a colour in words
   * it is the place of the words as a whole.
   */
  readonly place: FilePlace;
  /** Absent for the background. */
  readonly objectId?: string;
}

/** The same colour of an object counts once, wherever the object has it. */
function literalKey({ value, objectId }: LiteralColor): string {
  // Null keeps the background apart from the objects. The canonical form makes different spellings
  // of one colour equal.
  return dataKey([objectId ?? null, canonicalHexColor(value)]);
}

/** The colours that the slide itself writes. The letters of a model file have the colours that the file gives them. */
function literalColors(slide: ResolvedSlide, withFileModels = false): LiteralColor[] {
  const objects = slide.objects.filter(
    (object) => withFileModels || object.type !== 'text' || object.model?.type !== 'file',
  );
  // Also decides whose curves are read below: an object left out above loses its animated colours
  // too, as do targets that aren't on the slide.
  const types = new Map(objects.map(({ id, type }) => [id, type]));
  // The authored animation replaces the slide's own below, so that colours are sought in what was
  // written and not in curves made from effects.
  const { initial, steps } = authoredAnimation(slide);
  const background = slide.background?.fill;
  const colors: LiteralColor[] = [
    ...objects.flatMap((object) => colorsOfProperties(slide, object)),
    ...objects.flatMap((object) => colorsOfWords(slide, object)),
    ...colorsInValue(FILL, sourceOfEdit('fill', background)).map(({ color, way }) => ({
      value: color,
      place: recordPlace(slide, ['background', 'fill', ...way]),
    })),
    ...animatedValuePlaces({ ...slide, initial, steps }).flatMap(({ target, value, place }) =>
      types.has(target.objectId)
        ? animatedColors(target, value, types.get(target.objectId)).map(({ color, way }) => ({
            value: color,
            place: { ...place, at: [...place.at, ...way] },
            objectId: target.objectId,
          }))
        : [],
    ),
  ];
  // The values gathered so far can also be names of roles, which are just what the advice asks
  // for.
  return colors.filter(({ value }) => isHexColor(value));
}

/**
 * Finds colours by the format of each property. The place is looked up once colours are found,
 * because most properties have none.
 */
function colorsOfProperties(slide: ResolvedSlide, object: SlideObject): LiteralColor[] {
  const { id: objectId, type } = object;
  return Object.entries(object).flatMap(([name, value]) => {
    if (!Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, name)) return [];
    const property = name as ObjectProperty;
    const { sourceKey } = OBJECT_PROPERTY_DESCRIPTORS[property];
    // The format can depend on the type of the object. The value is turned back into the form that
    // files hold, so that `way` fits the keys in the file.
    const colors = colorsInValue(propertyValueFormat(property, type), sourceOfEdit(sourceKey, value));
    const written = colors.length > 0 ? propertyPlace(slide, object, sourceKey) : undefined;
    if (written?.file !== 2) return [];
    const { at, location } = written.place;
    return colors.map(({ color, way }) => ({ value: color, place: { at: [...at, ...way], location }, objectId }));
  });
}

function colorsOfWords(slide: ResolvedSlide, object: SlideObject): LiteralColor[] {
  const { id: objectId, type, text } = object;
  // A hex colour can't be written without `#`, so words that lack it aren't parsed.
  if (!hasPresentationWords(object) || !holdsWords(text) || !text.includes('#')) return [];
  const place = wordsPlace(slide, object);
  // Words that come from the theme aren't the slide's to change.
  if (!place || place.location.fileScope === 'theme') return [];
  const tree = presentationTextSchema(type) === 'table' ? drawnTableTree(text) : drawnSemanticTree(text);
  return wordColorMarks(tree).map((value) => ({ value, place, objectId }));
}

// Sizes

/** Advises to drop a size that the object's text style sets too, when nothing would look different without it. */
function literalTextSizeAdvice(
  slide: ResolvedSlide,
  object: SlideObject,
  master: ThemeMaster,
  roles: Readonly<Record<string, string>>,
): Issue | undefined {
  if (object.type !== 'text' && object.type !== 'table' && object.type !== 'shape') return undefined;
  const { id, fontSize: size, textStyle: name } = object;
  if (size === undefined || name === undefined) return undefined;
  // An object that the slide merely inherits or overrides is left alone, even if its size equals
  // that of the style.
  if (ownEntry(slide.provenance.objects, id)?.level !== 'slide') return undefined;
  const style = ownEntry(master.textStyles, name)?.properties;
  const place = propertyPlace(slide, object, 'font-size')?.place;
  if (!place || style?.fontSize !== size) return undefined;

  const { fontSize: _size, ...unsized } = object;
  const scale = masterDefaultScale(master);
  const looksOf = (each: typeof unsized) => JSON.stringify(resolveTextStyleValues(style, each, roles, scale));
  // Equal sizes aren't enough. Both versions are resolved with the same style, roles and scale and
  // compared as JSON; any difference, even in the order of keys, means no advice. With 24 in both
  // object and style, it is given only if all other resolved values agree too.
  if (looksOf(object) !== looksOf(unsized)) return undefined;
  const message: AuthorMessage = { code: 'scene.literal-own-text-size', values: { size, style: name } };
  return adviceIssue(slide, 'literal-text-style', message, place, id);
}

function textSizeOf(object: SlideObject | undefined): unknown {
  // Null stands for an absent object and for one without a font size. A missing style is null
  // within the pair, so gaining one is a change.
  return object && 'fontSize' in object ? [object.fontSize, 'textStyle' in object ? object.textStyle : null] : null;
}
