/** What an object shows of a property, and what it would show if it didn't set it. */
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import { WORDED } from '@velmora/core/objects/catalogue/kind-lists';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { chartFontWeight } from '@velmora/core/objects/catalogue/type';
import {
  type ResolvedTextStyle,
  resolveTextStyleValues,
  type StyledObject,
} from '@velmora/core/objects/paint/text-style-values';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import type { SlideObject, SlideProvenance } from '@velmora/core/scene/resolution-types';
import { schemeColorRoles, selectedScheme } from '@velmora/core/themes/schemes';
import type { SlideSize, ThemeFonts, ThemeMaster, ThemeTextStyle } from '@velmora/core/themes/records';

/** What the theme gives to the objects of a slide. */
export interface StyleContext {
  /** The names of the scheme's colours, and what each looks like. */
  readonly roles: readonly string[];
  readonly colorValues: ColorRoles;
  readonly textStyles: Readonly<Record<string, ThemeTextStyle>>;
  readonly fonts: ThemeFonts | null;
  readonly defaultScale: number;
  readonly size: SlideSize;
}

export const NO_STYLE: StyleContext = {
  roles: [],
  colorValues: {},
  textStyles: {},
  fonts: null,
  defaultScale: 1,
  size: { width: 1920, height: 1080 },
};

export function styleContext(master: ThemeMaster, scheme: string, defaultScale: number): StyleContext {
  const colorValues = schemeColorRoles(selectedScheme(master, scheme) ?? master.light);
  const { textStyles = {}, fonts, size } = master;
  return { roles: Object.keys(colorValues), colorValues, textStyles, fonts, defaultScale, size };
}

/** As the slide's record has it, with what it inherits. */
export function ownValue(object: SlideObject, property: ObjectProperty): unknown {
  return (object as unknown as Partial<Record<ObjectProperty, unknown>>)[property];
}

export function shownValue(object: SlideObject, property: ObjectProperty, style: StyleContext): unknown {
  const own = ownValue(object, property);
  return own === undefined ? unsetValue(object, property, style) : own;
}

/** What a reset brings back. */
export function fallbackValue(
  object: SlideObject,
  property: ObjectProperty,
  style: StyleContext,
  provenance?: SlideProvenance,
): unknown {
  const { inherited } = ownEntry(provenance?.objects, object.id) ?? {};
  const given = inherited && ownValue(inherited, property);
  return given === undefined ? unsetValue(object, property, style) : given;
}

/** What shows without a value: the object would have an inherited one, unless its author took that away here. */
function unsetValue(object: SlideObject, property: ObjectProperty, style: StyleContext): unknown {
  if (object.type === 'chart' && property === 'fontWeight') return chartFontWeight(object.chartType);
  if (!isStyled(property) || !WORDS.has(object.type)) {
    return descriptorDefault(object.type, property, style.defaultScale);
  }
  const { textStyles, colorValues, defaultScale } = style;
  // What an object leaves open follows from one look, which rows ask for over and over.
  if (ownValue(object, property) === undefined) {
    return looks.get(object, lookOf, textStyles, colorValues, defaultScale)[property];
  }
  const { [property]: _, ...plain } = object as SlideObject & StyledObject;
  return lookOf(plain as SlideObject, textStyles, colorValues, defaultScale)[property];
}

const looks = new Memo<SlideObject, ResolvedTextStyle>();

function lookOf(
  object: SlideObject,
  textStyles: StyleContext['textStyles'],
  colorValues: ColorRoles,
  defaultScale: number,
): ResolvedTextStyle {
  const { textStyle = '' } = object as { readonly textStyle?: string };
  const { properties } = ownEntry(textStyles, textStyle) ?? {};
  return resolveTextStyleValues(properties, object as StyledObject, colorValues, defaultScale);
}

/** Whether the slide sets the property, so that there is something to reset. */
export function isAuthored(object: SlideObject, property: ObjectProperty, provenance?: SlideProvenance): boolean {
  const origin = ownEntry(provenance?.objects, object.id);
  if (origin && origin.level !== 'slide') return origin.overridden.includes(property);
  return ownValue(object, property) !== undefined;
}

const WORDS: ReadonlySet<string> = new Set(WORDED);

/** Properties of words that follow from the text style and from one another. */
const STYLED = [
  'fontFamily',
  'fontStyle',
  'fontSize',
  'fontWeight',
  'color',
  'align',
  'verticalAlign',
  'columnCount',
  'columnGutter',
  'lineHeight',
  'tracking',
  'case',
  'paddingTop',
  'paddingBottom',
  'paragraphSpacing',
  'listIndent',
  'bulletStyles',
] as const satisfies readonly ObjectProperty[];

const isStyled = (property: ObjectProperty): property is (typeof STYLED)[number] =>
  (STYLED as readonly string[]).includes(property);
