/**
 * `master.json`: the file that makes a folder a theme. Its settings decide how all slides look, and its scene stands
 * behind every layout.
 */
import { isRecord, ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import type { JsonLayout } from '../base/json/write-json.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import { caselessKey } from '../base/text/caseless-names.ts';
import { isLowercaseCanonicalUuid } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { inFileMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { canonicalThemeBackground, readThemeBackgroundRecord } from '../objects/records/backgrounds.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { readsNewerMinor, type FormatReading } from '../values/format-reading.ts';
import { savedFormatVersion } from '../values/format-version.ts';
import { readFormatValue } from '../values/read-value.ts';
import { MASTER_FILE_VALUE, MASTER_SETTINGS } from './file-grammar.ts';
import { readThemeFile, writtenThemeFile } from './file-head.ts';
import { refusedAt, type ThemeFileWarning } from './file-refusals.ts';
import { canonicalMasterSettings, readMasterSettings } from './master-settings.ts';
import { humanizeThemeKey, isThemeCategory, themeJsonName } from './names.ts';
import type { MasterRecord, ThemeMaster } from './records.ts';
import { readThemeScene, themeSceneSource } from './scene-file.ts';

/**
 * Two views of one file: `record` keeps to what the file says and is what gets written again,
 * while `master` has its settings read and always has a name to show.
 */
export interface ThemeMasterReading {
  readonly record: MasterRecord;
  readonly master: ThemeMaster;
  readonly warnings?: readonly ThemeFileWarning[];
}

export interface MasterFileNames {
  readonly themeKey: string;
  /** How messages call the file. */
  readonly label?: string;
}

export function parseThemeMaster(text: string, { themeKey, label = MASTER_FILE }: MasterFileNames): ThemeMasterReading {
  // `readThemeFile` returns only the record and the warnings, so the reader below leaves the
  // master in this variable. The assertion at the end relies on the reader having run by then.
  let master: ThemeMaster | undefined;
  const { record, warnings } = readThemeFile<MasterRecord>(
    text,
    'master',
    label,
    MASTER_FILE_VALUE,
    (source, reading) => {
      const read = readMaster(source, themeKey, label, reading);
      master = read.master;
      return read;
    },
    masterSource,
  );
  // Without warnings the member is missing, not an empty list.
  return { record, master: master!, ...(warnings.length > 0 && { warnings }) };
}

/**
 * Makes the record and the master from one source in a single pass. A bad id or layout order
 * throws; names that lead to nothing only add warnings.
 */
function readMaster(
  source: PlainRecord,
  themeKey: string,
  file: string,
  reading: FormatReading,
): { record: MasterRecord; master: ThemeMaster; warnings: readonly ThemeFileWarning[] } {
  const { id, velmora } = source;
  const format = velmora as string;
  // Another spelling of the same UUID, such as one with capitals, is refused and not converted.
  if (!isLowercaseCanonicalUuid(id)) {
    throw refusedAt(file, { code: 'file.uuid', values: { at: ['id'] } }, 'invalid-uuid', ['id']);
  }
  const name = readMember(source, 'name', reading);
  const category = readMember(source, 'category', reading);
  const settings = readMasterSettings(source, reading);
  const layoutOrder = readLayoutOrder(source, file, reading);
  const { scene, warnings } = readThemeScene(source, 'master', file, reading);
  const background =
    source.background === undefined
      ? undefined
      : canonicalThemeBackground(source.background, ['background'], reading).model;

  // Both results get these same objects. An absent order or background leaves no member behind.
  const shared = { ...(layoutOrder && { layoutOrder }), ...(background && { background }) };
  // Holds the name and category only if the file gives them, so that writing doesn't add a name
  // made from the folder's.
  const record: MasterRecord = {
    type: 'master',
    format,
    themeKey,
    id,
    ...(name !== undefined && { name }),
    ...(category !== undefined && { category }),
    settings: canonicalMasterSettings(source, settings.guides),
    ...shared,
    scene,
  };
  // The name made from the theme's key goes only into the master, never into the record.
  const displayName = themeJsonName(name, humanizeThemeKey(themeKey));
  const master: ThemeMaster = {
    type: 'master',
    format,
    themeKey,
    id,
    name: displayName,
    ...settings,
    ...shared,
    scene,
  };
  return { record, master, warnings: [...warnings, ...masterWarnings(source, master, file, reading)] };
}

/**
 * The key must be one that `MASTER_FILE_VALUE` declares: the assertion would fail on another as
 * soon as the source has a value for it.
 */
function readMember(source: PlainRecord, key: string, reading: FormatReading): string | undefined {
  if (source[key] === undefined) return undefined;
  return readFormatValue(MASTER_FILE_VALUE.fields[key]!.value, source[key], [key], reading) as string;
}

/**
 * Whatever is wrong with the order, the refusal is the same and points at the whole list; the
 * reason that the grammar gave is dropped.
 */
function readLayoutOrder(source: PlainRecord, file: string, reading: FormatReading): string[] | undefined {
  const at = ['layout-order'];
  try {
    const order = source['layout-order'];
    if (order === undefined) return undefined;
    return readFormatValue(MASTER_FILE_VALUE.fields['layout-order']!.value, order, at, reading) as string[];
  } catch {
    throw refusedAt(file, { code: 'theme-file.layout-order', values: { at } }, 'invalid-value', at);
  }
}

// Warnings

/** The names in the file that lead to nothing. */
function masterWarnings(
  source: PlainRecord,
  { fonts }: ThemeMaster,
  file: string,
  reading: FormatReading,
): ThemeFileWarning[] {
  const warnings: ThemeFileWarning[] = [];
  const warn = (code: string, message: AuthorMessage, at: KeyPath) =>
    warnings.push({ code, message: inFileMessage(file, message), at });

  // Taken from the fonts as read, not from the source, and compared without regard to case: files
  // listed for `inter` count as used when a role has the family `Inter`.
  const used = new Set(RENDER_FONT_ROLES.map((role) => caselessKey(fonts[role].family)));
  for (const family of keysOf(source['font-files'])) {
    const at = ['font-files', family];
    if (!used.has(caselessKey(family))) warn('ignored-key', { code: 'master.font-unused', values: { at } }, at);
  }

  const textBox = source['default-text-box'];
  const style = isRecord(textBox) ? textBox['text-style'] : undefined;
  // Unlike font families, text styles must match exactly, letter case included. Without any
  // declared styles, every name given here is unknown.
  if (typeof style === 'string' && !keysOf(source['text-styles']).includes(style)) {
    const at = ['default-text-box', 'text-style'];
    warn('unknown-text-style', { code: 'scene.text-style-undeclared', values: { style } }, at);
  }

  const category = themeCategoryWarning(source.category, file, readsNewerMinor(reading));
  if (category) warnings.push(category);

  // If `brand` is missing or isn't a record, both its order and its names are undefined, and the
  // loop below passes over it.
  const brand = isRecord(source.brand) ? source.brand : {};
  // Each row sets a list that orders names beside the record that declares them, so one loop can
  // check all three.
  const orders = [
    { code: 'unknown-scheme', at: ['scheme-order'], order: source['scheme-order'], names: source.schemes },
    {
      code: 'unknown-text-style',
      at: ['text-style-order'],
      order: source['text-style-order'],
      names: source['text-styles'],
    },
    { code: 'unknown-brand-color', at: ['brand', 'color-order'], order: brand['color-order'], names: brand.colors },
  ];
  for (const { code, at, order, names } of orders) {
    const known = new Set(keysOf(names));
    // With the order `light`, `dusk` and only `light` declared, there is one warning, for `dusk`.
    // It points at the list, not at the place within it, and a name that stands there twice is
    // told twice.
    for (const name of Array.isArray(order) ? order : []) {
      if (typeof name !== 'string' || known.has(name)) continue;
      warn(code, { code: 'theme-file.order-unknown', values: { at, name } }, at);
    }
  }
  return warnings;
}

/** A newer version may have more categories, so only a file of this one is told. */
export function themeCategoryWarning(
  category: unknown,
  file: string,
  isNewerMinor: boolean,
): ThemeFileWarning | undefined {
  // A category that isn't text gets no warning here: checking its type is left to the grammar.
  if (typeof category !== 'string' || isThemeCategory(category) || isNewerMinor) return undefined;
  const at = ['category'];
  const message: AuthorMessage = { code: 'theme-file.category-unknown', values: { at, category } };
  return { code: 'unknown-category', message: inFileMessage(file, message), at };
}

/**
 * Gives no names for a missing or malformed member, so callers needn't check the raw source first.
 */
function keysOf(value: unknown): readonly string[] {
  return isRecord(value) ? Object.keys(value) : [];
}

// Writing

const MASTER_LAYOUT: JsonLayout = {
  brand: true,
  schemes: { '*': true },
  'text-styles': true,
  guides: true,
  overrides: true,
  objects: true,
  text: true,
};

/** `previous` is the text that the file has now: what didn't change keeps its spelling. */
export function writeThemeMaster(record: MasterRecord, previous?: string): string {
  // The file doesn't hold the theme's key, so it is taken from the record to read the text back.
  const { themeKey } = record;
  return writtenThemeFile(
    record,
    {
      format: MASTER_FILE_VALUE,
      layout: MASTER_LAYOUT,
      source: masterSource,
      read: (text) => parseThemeMaster(text, { themeKey }).record,
    },
    previous,
  );
}

function masterSource(record: MasterRecord): PlainRecord {
  const { type, format, id, name, category, settings, background, layoutOrder, scene } = record;
  // Goes by the keys of `MASTER_SETTINGS`, not those of the record. This fixes the order in which
  // settings are written, and a key that isn't among them is left out. Settings without a value
  // are skipped.
  const known = Object.keys(MASTER_SETTINGS).flatMap((key): [string, unknown][] => {
    const value = ownEntry(settings, key);
    return value === undefined ? [] : [[key, value]];
  });
  // The order here is that of the members in the source: identity first, then settings, layout
  // order, background and scene. The theme's key isn't among them, since the folder gives it.
  return {
    velmora: savedFormatVersion(format),
    type,
    id,
    ...(name !== undefined && { name }),
    ...(category !== undefined && { category }),
    ...Object.fromEntries(known),
    ...(layoutOrder && { 'layout-order': layoutOrder }),
    ...(background && { background: readThemeBackgroundRecord(background, ['background']).value }),
    ...themeSceneSource(scene),
  };
}
