/**
 * The settings of a master: its file's own spelling on one side, what slides are built with on the other.
 *
 * In the file a scheme may refer to a colour of the brand, and fonts and their files stand apart. In memory every
 * colour is looked up and every font role has its files.
 */
import { canonicalColor } from '../base/colors/colors.ts';
import { isRecord, namedRecord, ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import { caselessKey } from '../base/text/caseless-names.ts';
import { camelCaseKeys, kebabCaseKeys } from '../base/text/keys.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded, placedRefusal, refusal } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { DEFAULT_UNIT_SCALE } from '../objects/geometry/space-matrices.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { readingKnown, type FormatReading } from '../values/format-reading.ts';
import { withoutDefaults } from '../values/formats.ts';
import { readFormatValue } from '../values/read-value.ts';
import { MASTER_GUIDES_VALUE, MASTER_SETTINGS, referredBrandColor } from './file-grammar.ts';
import { shippedFamily } from './fonts.ts';
import {
  SCHEME_ROLES,
  UNRESOLVED_MASTER,
  type DefaultTextBox,
  type FontRole,
  type MasterGrid,
  type MasterGuide,
  type SchemeAppearance,
  type SchemeColors,
  type SlideSize,
  type ThemeFonts,
  type ThemeMaster,
  type ThemeTextStyle,
} from './records.ts';
import { DEFAULT_SLIDE_SIZE, keptUnitScale } from './slide-sizes.ts';

/**
 * Turns the settings in a master file into the values that slides are built with, and brings
 * settings in the file's spelling into one canonical form. Reading checks each setting against its
 * entry in `MASTER_SETTINGS`, then looks up scheme colours among the brand's, pairs font roles
 * with font files and camel-cases the keys of text styles. The way back is in pieces: text box,
 * guides and grid each have a function that returns file spelling. `canonicalMasterSettings` stays
 * on the file's side, so references to brand colours aren't looked up there. What reading refuses
 * is thrown as an error that says where in the file it is.
 */
export type MasterSettings = Pick<
  ThemeMaster,
  | 'size'
  | 'unitScale'
  | 'defaultScale'
  | 'fonts'
  | 'light'
  | 'dark'
  | 'schemes'
  | 'schemeOrder'
  | 'textStyles'
  | 'textStyleOrder'
  | 'guides'
  | 'grid'
  | 'defaultAnimationDuration'
  | 'defaultTextBox'
>;

/** What a newer minor format may have widened: a value that can't be read counts as absent. */
const MAY_BE_NEWER: ReadonlySet<string> = new Set([
  'size',
  'scheme-order',
  'text-style-order',
  'default-animation-duration',
  'default-text-box',
  'unit-scale',
  'default-scale',
]);

/**
 * Size, the light and dark schemes and the fonts always get a value. The other settings are left
 * out of the result when the file lacks them, so callers test for the key and never meet an
 * explicit `undefined`.
 */
export function readMasterSettings(source: PlainRecord, reading?: FormatReading): MasterSettings {
  // `Value` is only a cast: what the caller names must agree with the entry of that key in
  // `MASTER_SETTINGS`. An absent key returns before its format is read.
  const setting = <Value>(key: string): Value | undefined => {
    if (source[key] === undefined) return undefined;
    const read = () => readFormatValue(MASTER_SETTINGS[key]!.value, source[key], [key], reading) as Value;
    return MAY_BE_NEWER.has(key) ? readingKnown(read, undefined, reading) : read();
  };

  const size = setting<SlideSize>('size') ?? DEFAULT_SLIDE_SIZE;
  const brand = setting<{ colors?: Record<string, string> }>('brand')?.colors;
  // Looks at the raw source and must run before the schemes are read by their format, so that a
  // missing light or dark scheme is refused with its own message.
  requireSchemes(source.schemes);
  const written = setting<Record<string, SchemeSource>>('schemes');
  // Without schemes both defaults are used as they are, and brand colours play no part.
  const schemes = written
    ? readSchemes(written, brand)
    : { light: UNRESOLVED_MASTER.light, dark: UNRESOLVED_MASTER.dark };
  const textStyles = setting<Record<string, TextStyleSource>>('text-styles');
  const schemeOrder = setting<string[]>('scheme-order');
  const textStyleOrder = setting<string[]>('text-style-order');
  const guides = guidesFrom(setting<Record<string, Omit<MasterGuide, 'id'>>>('guides'));
  const grid = setting<MasterGrid>('grid');
  const defaultAnimationDuration = setting<number>('default-animation-duration');
  const defaultTextBox = textBoxFrom(setting<PlainRecord>('default-text-box'), textStyles);
  const unitScale = setting<number>('unit-scale');
  const defaultScale = setting<number>('default-scale');
  const fonts = readFonts(setting<Record<string, string>>('fonts'), setting<Record<string, string[]>>('font-files'));
  // The unit scale is compared after `keptUnitScale`, so one that only becomes the default there
  // is left out too. Empty guides and an empty grid count as absent.
  return {
    size,
    ...(unitScale !== undefined &&
      keptUnitScale(unitScale) !== DEFAULT_UNIT_SCALE && { unitScale: keptUnitScale(unitScale) }),
    ...(defaultScale !== undefined && { defaultScale }),
    fonts,
    ...schemes,
    ...(schemeOrder && { schemeOrder }),
    ...(textStyles && { textStyles: readTextStyles(textStyles) }),
    ...(textStyleOrder && { textStyleOrder }),
    ...(guides.length > 0 && { guides }),
    ...(grid && Object.keys(grid).length > 0 && { grid }),
    ...(defaultAnimationDuration !== undefined && { defaultAnimationDuration }),
    ...(defaultTextBox && { defaultTextBox }),
  };
}

// Schemes

interface SchemeSource {
  readonly appearance: SchemeAppearance;
  /**
   * By role: the five of `SCHEME_ROLES` and any that the scheme adds. A value is a colour or a
   * reference to one of the brand's.
   */
  readonly colors: Readonly<Record<string, string>>;
}

function requireSchemes(schemes: unknown): void {
  if (!isRecord(schemes)) return; // absent, or refused by its format
  // Light is looked for first, so when both are missing the message names light.
  const missing = ['light', 'dark'].find((scheme) => schemes[scheme] === undefined);
  if (missing === undefined) return;
  throw refused({ code: 'master.scheme-required', values: { scheme: missing } }, ['schemes', missing]);
}

/**
 * `light` and `dark` can be asserted because `requireSchemes` has already thrown if either was
 * missing. All other names end up under `schemes`, which is left out when there are none.
 */
function readSchemes(
  { light, dark, ...others }: Readonly<Record<string, SchemeSource>>,
  brand: Readonly<Record<string, string>> | undefined,
): Pick<ThemeMaster, 'light' | 'dark' | 'schemes'> {
  const shipped = {
    light: readScheme('light', ofAppearance('light', light!), brand),
    dark: readScheme('dark', ofAppearance('dark', dark!), brand),
  };
  const custom = Object.entries(others).map(([name, scheme]) => [name, readScheme(name, scheme!, brand)] as const);
  return { ...shipped, ...(custom.length > 0 && { schemes: namedRecord(custom) }) };
}

/**
 * The two required schemes must declare the appearance that they are named after; a custom scheme
 * may have either.
 */
function ofAppearance(name: SchemeAppearance, scheme: SchemeSource): SchemeSource {
  if (scheme.appearance === name) return scheme;
  const at = ['schemes', name, 'appearance'];
  // The path is also set on the error itself, as `at`.
  throw Object.assign(refusal(TypeError, at, { kind: 'words', words: [name] }), { at });
}

function readScheme(
  name: string,
  { appearance, colors }: SchemeSource,
  brand: Readonly<Record<string, string>> | undefined,
): SchemeColors {
  // Looks up one step only: the brand's value is returned as written, even if it looked like a
  // reference itself. A reference that the brand doesn't have is refused at the role that uses it.
  const color = (role: string): string => {
    const written = colors[role]!;
    const reference = referredBrandColor(written);
    if (reference === undefined) return written;
    const value = ownEntry(brand, reference);
    if (value !== undefined) return value;
    const at = ['schemes', name, 'colors', role];
    throw refused({ code: 'master.brand-color-undefined', values: { at, name: reference } }, at);
  };
  // A scheme with the five roles and `warning` gets `custom: { warning: … }`; one with just the
  // five gets no `custom`.
  const custom = Object.keys(colors).filter((role) => !(SCHEME_ROLES as readonly string[]).includes(role));
  return {
    appearance,
    background: color('background'),
    text: color('text'),
    muted: color('muted'),
    accent: color('accent'),
    separator: color('separator'),
    ...(custom.length > 0 && { custom: namedRecord(custom.map((role) => [role, color(role)])) }),
  };
}

// Text styles

interface TextStyleSource extends PlainRecord {
  readonly marks?: PlainRecord;
}

/**
 * `marks` is taken out first because it stands beside `properties` in memory, while in the file it
 * stands among them. An empty `marks` is dropped.
 */
function readTextStyles(styles: Readonly<Record<string, TextStyleSource>>): Record<string, ThemeTextStyle> {
  return namedRecord(
    Object.entries(styles).map(([name, { marks, ...properties }]) => [
      name,
      {
        properties: camelCaseKeys(properties),
        ...(marks && Object.keys(marks).length > 0 && { marks: camelCaseKeys(marks) }),
      } as ThemeTextStyle,
    ]),
  );
}

/** A style that the master doesn't have is left out; what else the text box says stays. */
function textBoxFrom(source: PlainRecord | undefined, styles: PlainRecord | undefined): DefaultTextBox | undefined {
  // With `text-style: quote`, `font-size: 40` and no style `quote`, only `fontSize: 40` remains.
  // If the style was the only entry, there is no default text box at all. `Object.hasOwn` keeps a
  // name such as `constructor` from passing as a style.
  const entries = Object.entries(source ?? {}).filter(
    ([key, value]) => key !== 'text-style' || (isRecord(styles) && Object.hasOwn(styles, String(value))),
  );
  return entries.length > 0 ? (camelCaseKeys(Object.fromEntries(entries)) as DefaultTextBox) : undefined;
}

/**
 * Undoes the renaming in `textBoxFrom`: `textStyle` becomes `text-style` again.
 */
export function defaultTextStyleSource(textBox: DefaultTextBox): PlainRecord {
  return kebabCaseKeys(textBox) as PlainRecord;
}

// Guides and the grid

function guidesFrom(source: Readonly<Record<string, Omit<MasterGuide, 'id'>>> = {}): MasterGuide[] {
  // The id is the key in the file and a field in memory. `locked: false` is dropped as it means
  // the same as no entry, while an empty name is kept.
  return Object.entries(source).map(([id, { axis, offset, name, locked }]) => ({
    id,
    axis,
    offset,
    ...(name !== undefined && { name }),
    ...(locked && { locked }),
  }));
}

/**
 * The reverse of `guidesFrom`: each id becomes a key again, and defaults are taken out.
 */
export function guidesToSource(guides: readonly MasterGuide[]): PlainRecord {
  const source = namedRecord(guides.map(({ id, ...guide }) => [id, guide]));
  return withoutDefaults(MASTER_GUIDES_VALUE, source) as PlainRecord;
}

/**
 * A grid without columns and baseline gives an empty record, which reading treats as no grid.
 */
export function gridToSource({ columns, baseline }: MasterGrid): PlainRecord {
  return { ...(columns && { columns }), ...(baseline && { baseline }) };
}

// Fonts

function readFonts(
  fonts: Readonly<Record<string, string>> = {},
  files: Readonly<Record<string, string[]>> = {},
): ThemeFonts {
  // From the caseless key of a family to its spelling in the list of font files.
  const families = new Map<string, string>();
  for (const family of Object.keys(files)) {
    const first = families.get(caselessKey(family));
    if (first !== undefined) {
      const at = ['font-files'];
      // `Brand Sans` and `brand sans` have one caseless key, so a font role couldn't tell whose
      // files it means.
      throw refused({ code: 'master.same-font-family', values: { at, first, second: family } }, at);
    }
    families.set(caselessKey(family), family);
  }
  const roles = RENDER_FONT_ROLES.map((role): [string, FontRole] => {
    // A role that the file doesn't set falls back to the family of the same role in the unresolved
    // master.
    const family = fonts[role] ?? UNRESOLVED_MASTER.fonts[role].family;
    const filesKey = families.get(caselessKey(family));
    // Only families without files of their own are looked up among the shipped ones, so a theme's
    // own files win over a shipped family of that name. An unknown family keeps its spelling and
    // has no files.
    if (filesKey === undefined) return [role, { family: shippedFamily(family)?.family ?? family, files: [] }];
    // For the role's `brand sans` and the list's `Brand Sans`, `family` keeps the first and
    // `filesKey` the second. The list of files is copied, so the result doesn't share it with the
    // source.
    return [role, { family, files: [...files[filesKey]!], ...(filesKey !== family && { filesKey }) }];
  });
  return Object.fromEntries(roles) as unknown as ThemeFonts;
}

// The form in files

/** The settings that the file has, with numbers and colours in their one spelling. */
export function canonicalMasterSettings(source: PlainRecord, guides: readonly MasterGuide[] = []): PlainRecord {
  // Walks the known settings and not the source, so keys come out in one order and unknown ones
  // are dropped.
  const settings = Object.keys(MASTER_SETTINGS).flatMap((key): [string, unknown][] => {
    const value = source[key];
    if (value === undefined) return [];
    // Doesn't go through the rounding to millionths; `keptUnitScale` alone decides its digits.
    // What isn't a finite number stays as it is.
    if (key === 'unit-scale') return [[key, Number.isFinite(value) ? keptUnitScale(value as number) : value]];
    // The source only decides whether the key is written; the guides themselves come from the
    // argument.
    if (key === 'guides') return [[key, guidesToSource(guides)]];
    return [[key, withCanonicalColors(key, millionthsThroughout(value))]];
  });
  return Object.fromEntries(settings);
}

/** A copy of the value in which every number is a whole number of millionths. */
function millionthsThroughout(value: unknown): unknown {
  if (typeof value === 'number') return millionths(value);
  if (Array.isArray(value)) return value.map(millionthsThroughout);
  return isRecord(value) ? mapEntries(value, millionthsThroughout) : value;
}

/**
 * Values aren't checked against their format here, so whatever has an unexpected shape passes
 * through unchanged.
 */
function withCanonicalColors(key: string, value: unknown): unknown {
  if (!isRecord(value)) return value;
  switch (key) {
    case 'brand':
      return withColors(value);
    case 'schemes': {
      // Light and dark come first whatever their order in the source: `sepia, dark, light` becomes
      // `light, dark, sepia`.
      const { light, dark, ...others } = value;
      return mapEntries(
        { ...(light !== undefined && { light }), ...(dark !== undefined && { dark }), ...others },
        withColors,
      );
    }
    case 'text-styles':
      // A colour can stand on the style itself and on each of its marks, so both levels are
      // rewritten.
      return mapEntries(value, (style) => {
        const painted = withColor(style);
        return isRecord(painted) && isRecord(painted.marks)
          ? { ...painted, marks: mapEntries(painted.marks, withColor) }
          : painted;
      });
    case 'default-text-box':
      return withColor(value);
    default:
      return value;
  }
}

function withColors(holder: unknown): unknown {
  if (!isRecord(holder) || !isRecord(holder.colors)) return holder;
  return { ...holder, colors: mapEntries(holder.colors, colorText) };
}

function withColor(holder: unknown): unknown {
  return isRecord(holder) && holder.color !== undefined ? { ...holder, color: colorText(holder.color) } : holder;
}

function colorText(color: unknown): unknown {
  return typeof color === 'string' ? canonicalColor(color) : color;
}

/** The author chooses the keys, and may choose `constructor` or `__proto__`. */
function mapEntries(record: PlainRecord, change: (value: unknown) => unknown): Record<string, unknown> {
  return namedRecord(Object.entries(record).map(([key, value]) => [key, change(value)]));
}

/**
 * Returns the error and leaves throwing to the caller, so that TypeScript sees where the flow
 * ends.
 */
function refused(message: AuthorMessage, at: KeyPath): Error {
  return placedRefusal(coded(new TypeError(), message), message, at);
}
