/**
 * What the files of a theme may hold: `master.json`, and one file for each layout. The readers read by these formats,
 * and the published schemas and the format reference are made from them.
 */
import { COLOR_TEXT, canonicalColor, canonicalHexColor, HEX_COLOR } from '../base/colors/colors.ts';
import { isThemeFilePath } from '../base/names/member-paths.ts';
import { LINE_BREAKS_AND_CONTROLS, nonblankPattern, PATTERN_END } from '../base/text/character-classes.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import { STABLE_ID, STABLE_ID_PATTERN } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authored } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { INHERITED_TEXT_PROPERTIES } from '../objects/catalogue/key-families.ts';
import { anyLength, coordinate, length, seconds } from '../objects/catalogue/number-domains.ts';
import type { ObjectProperty } from '../objects/catalogue/object-properties.ts';
import { propertyValueFormat } from '../objects/catalogue/property-formats.ts';
import { STYLE_NAME } from '../objects/catalogue/value-formats.ts';
import { MAX_STEP_DURATION, MIN_STEP_DURATION } from '../objects/motion-defaults.ts';
import { THEME_BACKGROUND } from '../objects/records/backgrounds.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { FORMAT_VERSION_FIELD } from '../values/format-version.ts';
import {
  FORMAT_BOOLEAN,
  formatNumber,
  formatRecord,
  formatWords,
  numberRecordFormat,
  UUID_VALUE,
  type ListFormat,
  type MapFormat,
  type NumberDomain,
  type RecordField,
  type RecordFields,
  type RecordFormat,
  type TextFormat,
  type ValueFormat,
} from '../values/formats.ts';
import { MARK_NAMES, SCHEME_ROLES } from './records.ts';
import { MASTER_DEFAULT_SCALE_VALUE, MASTER_UNIT_SCALE_VALUE, SLIDE_SIDE } from './slide-sizes.ts';

// Texts

const ONE_LINE: TextFormat = {
  kind: 'text',
  pattern: nonblankPattern(LINE_BREAKS_AND_CONTROLS),
  refused: (at) => ({ code: 'master.one-line', values: { at } }),
};

/**
 * Checks the spelling alone. Whether a scheme of that name exists can't be seen from this format.
 */
const SCHEME_NAME: TextFormat = { kind: 'text', pattern: STABLE_ID, describe: 'describe.scheme-name' };

/**
 * Shared by the values of `fonts` and the keys of `font-files`, so that a family which can be
 * named in one can be named in the other.
 */
const FAMILY_NAME = nonblankPattern(LINE_BREAKS_AND_CONTROLS);
const FONT_FAMILY: TextFormat = {
  kind: 'text',
  pattern: FAMILY_NAME,
  refused: (at) => ({ code: 'master.font-family', values: { at } }),
};
/**
 * The pattern looks only at the ending, in capitals or not; the rest of the path is left to
 * `check`. Both refuse in the same words.
 */
const FONT_FILE: TextFormat = {
  kind: 'text',
  pattern: new RegExp(`\\.[eE][oO][tT]${PATTERN_END}`),
  refused: notFontFile,
  check(path, at) {
    if (isThemeFilePath(path)) return path;
    // The error carries an author message, which `asFileRefusal` needs to make a refusal of the
    // file; without one it would pass on as a fault of the program.
    throw authored(new TypeError(), notFontFile(at));
  },
};

function notFontFile(at: KeyPath): AuthorMessage {
  return { code: 'master.font-file', values: { at } };
}

/**
 * Sets no `unique`, unlike `LAYOUT_ORDER`, and doesn't compare the names with the entries they put
 * in order.
 */
function orderList(item: TextFormat): ListFormat {
  return { kind: 'list', item };
}

/** A record whose keys the author chooses. */
function namedEntries(
  value: ValueFormat,
  refused: (at: KeyPath, key: string) => AuthorMessage,
  fields: RecordFields = {},
  key = STABLE_ID,
): RecordFormat {
  // `fields` are the entries with fixed names, and `named` is the rule for all others. Only
  // `schemes` has fixed ones, `light` and `dark`; only `font-files` replaces the key pattern,
  // since a family name needn't be a stable id.
  return { ...formatRecord(fields), named: { key, refused, value } };
}

// Colours

const BRAND_COLORS = namedEntries(
  {
    kind: 'text',
    pattern: HEX_COLOR,
    refused: (at) => ({ code: 'master.hex', values: { at } }),
    check: (text) => canonicalHexColor(text),
  },
  (at, key) => ({ code: 'master.entry-name', values: { at: [...at, key] } }),
);

/**
 * Looser than the pattern of `SCHEME_COLOR`: any text of at least one sign counts as the name
 * here. It therefore finds the reference but doesn't prove that the name is well formed.
 */
const BRAND_REFERENCE = /^\{brand\.colors\.(.+)\}$/;

/** The brand colour that a scheme's colour refers to, such as "coral" in `{brand.colors.coral}`. */
export function referredBrandColor(color: string): string | undefined {
  // A hex colour doesn't match, so `exec` gives null and the result is undefined: callers can tell
  // a plain colour from a reference by that.
  return BRAND_REFERENCE.exec(color)?.[1];
}

/**
 * Either a hex colour or a whole reference. The alternation splits the entire expression, so the
 * `^` and `PATTERN_END` written here hold for the reference only, and `HEX_COLOR` has to bring its
 * own anchors.
 */
const SCHEME_COLOR: TextFormat = {
  kind: 'text',
  pattern: new RegExp(`${HEX_COLOR.source}|^\\{brand\\.colors\\.${STABLE_ID_PATTERN}\\}${PATTERN_END}`, 'u'),
  describe: 'describe.scheme-color',
  // Gets references as well as hex colours, since the pattern lets both through.
  check: (text) => canonicalColor(text),
};

/**
 * Each role of `SCHEME_ROLES` must be there. An author may add roles under other names, and their
 * colours follow the same format.
 */
const SCHEME_COLORS: RecordFormat = {
  ...formatRecord(Object.fromEntries(SCHEME_ROLES.map((role) => [role, { value: SCHEME_COLOR, required: true }]))),
  named: {
    key: STABLE_ID,
    // `none` is kept from being a role even where it fits the key pattern.
    admits: (role) => role !== 'none',
    // For `none` the place is the record of colours, as the message is about that one name; for
    // another bad name the role is added to the place, so that the message can point to it.
    refused: (at, role) =>
      role === 'none'
        ? { code: 'master.none-role', values: { at } }
        : { code: 'master.role-name', values: { at: [...at, role] } },
    value: SCHEME_COLOR,
  },
};

/**
 * Used for `light`, `dark` and the schemes that an author adds. Both members are required in each,
 * so no scheme can leave out its colours and rely on another.
 */
const SCHEME = formatRecord({
  appearance: { value: formatWords(['light', 'dark']), required: true },
  colors: { value: SCHEME_COLORS, required: true },
});

// Text styles

/** A colour role or a hex colour, refused in the words of a master. */
const STYLE_COLOR: TextFormat = {
  kind: 'text',
  pattern: COLOR_TEXT,
  refused: (at) => ({ code: 'master.color', values: { at } }),
  check: (text) => canonicalColor(text),
};

/**
 * Turns property names into the keys of the file, such as `fontFamily` into `font-family`. `color`
 * gets the master's own format for its message. For the others the `!` relies on
 * `propertyValueFormat` knowing the property for a text: one that it doesn't know would end up as
 * a field without a format. No field is required.
 */
function styleFields(properties: readonly ObjectProperty[]): RecordFields {
  return Object.fromEntries(
    properties.map((property): [string, RecordField] => [
      kebabCaseKey(property),
      { value: property === 'color' ? STYLE_COLOR : propertyValueFormat(property, 'text')! },
    ]),
  );
}

/**
 * Text styles, the default text box and `TEXT_STYLE_PROPERTY_KEYS` all build on this, so a
 * property added to the inherited ones becomes a key in all three.
 */
const STYLE_FIELDS = styleFields(INHERITED_TEXT_PROPERTIES);
const MARK_FIELDS = styleFields(['fontFamily', 'fontWeight', 'color', 'tracking', 'case']);

/** The keys of a text style beside its marks, and those of a mark. */
export const TEXT_STYLE_PROPERTY_KEYS: readonly string[] = Object.keys(STYLE_FIELDS);
export const MARK_KEYS: readonly string[] = Object.keys(MARK_FIELDS);

/**
 * Marks sit one level deep: each holds only `MARK_FIELDS`, with no marks of its own, and none has
 * to be given.
 */
const TEXT_STYLE = formatRecord({
  ...STYLE_FIELDS,
  marks: {
    value: formatRecord(Object.fromEntries(MARK_NAMES.map((mark) => [mark, { value: formatRecord(MARK_FIELDS) }]))),
  },
});

/** How a new text begins. */
const DEFAULT_TEXT_STYLE_VALUE = formatRecord({ 'text-style': { value: STYLE_NAME }, ...STYLE_FIELDS });

// Help for the eye

export const MASTER_GRID_DOMAINS = {
  count: { minimum: 1, maximum: 1000, integer: true, unit: 'columns' },
  gutter: anyLength,
  margin: anyLength,
  start: anyLength,
  increment: length(1),
} as const satisfies Readonly<Record<string, NumberDomain>>;

/**
 * Taken out under these names because the shorthand below makes them the keys in the file.
 */
const { count, gutter, margin, start, increment } = MASTER_GRID_DOMAINS;

/**
 * The second argument holds the defaults: columns with just a `count` of 12 have a gutter and
 * margin of 0. `count` and `increment` have no default. Columns and baseline can each be given
 * without the other.
 */
const MASTER_GRID_VALUE = formatRecord({
  columns: { value: numberRecordFormat({ count, gutter, margin }, { gutter: 0, margin: 0 }) },
  baseline: { value: numberRecordFormat({ start, increment }, { start: 0 }) },
});

/** A guide may lie outside of the slide. */
export const MASTER_GUIDE_POSITION_DOMAIN = coordinate;

/**
 * A map, as its keys are all the author's, with no fixed entries. A guide needs an axis and an
 * offset; it is unlocked unless the file says otherwise.
 */
export const MASTER_GUIDES_VALUE: MapFormat = {
  kind: 'map',
  key: STABLE_ID,
  describe: 'describe.guide-id',
  value: formatRecord({
    axis: { value: formatWords(['x', 'y']), required: true },
    offset: { value: formatNumber(MASTER_GUIDE_POSITION_DOMAIN), required: true },
    name: { value: ONE_LINE },
    locked: { value: FORMAT_BOOLEAN, default: false },
  }),
};

// The files

/** What a master says beside its scene: what its settings panel shows. In the order in which it is written. */
export const MASTER_SETTINGS: RecordFields = {
  size: { value: numberRecordFormat({ width: SLIDE_SIDE, height: SLIDE_SIDE }) },
  'unit-scale': { value: formatNumber(MASTER_UNIT_SCALE_VALUE) },
  'default-scale': { value: formatNumber(MASTER_DEFAULT_SCALE_VALUE) },
  fonts: { value: formatRecord(Object.fromEntries(RENDER_FONT_ROLES.map((role) => [role, { value: FONT_FAMILY }]))) },
  'font-files': {
    value: namedEntries(
      { kind: 'list', item: FONT_FILE, minimum: 1, unique: true },
      (at, family) => ({ code: 'master.font-family', values: { at: [...at, family] } }),
      {},
      FAMILY_NAME,
    ),
  },
  brand: {
    value: formatRecord({
      colors: { value: BRAND_COLORS },
      'color-order': { value: orderList({ kind: 'text', pattern: STABLE_ID, describe: 'describe.brand-color-name' }) },
    }),
  },
  schemes: {
    value: namedEntries(SCHEME, (_, scheme) => ({ code: 'master.scheme-name', values: { scheme } }), {
      light: { value: SCHEME, required: true },
      dark: { value: SCHEME, required: true },
    }),
  },
  'scheme-order': { value: orderList(SCHEME_NAME) },
  'text-styles': {
    value: namedEntries(TEXT_STYLE, (_, name) => ({ code: 'master.style-name', values: { name } })),
  },
  'text-style-order': { value: orderList(STYLE_NAME) },
  'default-text-box': { value: DEFAULT_TEXT_STYLE_VALUE },
  'default-animation-duration': { value: formatNumber(seconds(MIN_STEP_DURATION, MAX_STEP_DURATION)) },
  grid: { value: MASTER_GRID_VALUE },
  guides: { value: MASTER_GUIDES_VALUE },
};

/** Its members have readers of their own. */
const SCENE: RecordFields = {
  background: { value: THEME_BACKGROUND },
  overrides: { value: { kind: 'json', type: 'object' } },
  objects: { value: { kind: 'json', type: 'array' } },
  text: { value: { kind: 'json', type: 'object' } },
};

/**
 * Names each layout at most once. Whether a layout file belongs to a name isn't checked here.
 */
const LAYOUT_ORDER: ListFormat = {
  kind: 'list',
  item: { kind: 'text', pattern: STABLE_ID },
  unique: true,
  positional: true,
};

/**
 * Later spreads would replace earlier fields of the same name, so head, settings and scene must
 * keep their keys distinct. `category` is any single line here: `readThemeJsonEnvelope` answers an
 * unsuitable one with a warning rather than a refusal.
 */
export const MASTER_FILE_VALUE = formatRecord({
  velmora: FORMAT_VERSION_FIELD,
  type: { value: formatWords(['master']), required: true },
  id: { value: UUID_VALUE, required: true },
  name: { value: ONE_LINE },
  category: { value: ONE_LINE },
  ...MASTER_SETTINGS,
  'layout-order': { value: LAYOUT_ORDER },
  ...SCENE,
});

/**
 * Has no `id`, since a layout's key comes from its file name. It takes no master settings and only
 * names a scheme; the scene is the same as a master's.
 */
export const LAYOUT_FILE_VALUE = formatRecord({
  velmora: FORMAT_VERSION_FIELD,
  type: { value: formatWords(['layout']), required: true },
  name: { value: ONE_LINE },
  scheme: { value: SCHEME_NAME },
  ...SCENE,
});
