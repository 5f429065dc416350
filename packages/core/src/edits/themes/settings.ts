/**
 * One setting of a master or a layout changed. Every edit works on the file's own form, which is written and read back
 * in the end: so nothing gets into a theme that its reader would refuse, and the reader's sentence tells why.
 */
import { asRecord, isRecord, namedRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { isThemeFilePath, visualMediaTypeForPath } from '../../base/names/member-paths.ts';
import { caselessKey } from '../../base/text/caseless-names.ts';
import { oneLineName } from '../../base/text/one-line-names.ts';
import { mintId, validStableId } from '../../base/text/stable-ids.ts';
import { authored } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { isPlaceholderType } from '../../objects/object-types.ts';
import type { Background } from '../../objects/records/backgrounds.ts';
import type { ObjectEntry, ObjectFile, ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import { renameObjectReferences } from '../../scene/references.ts';
import { MARK_KEYS, TEXT_STYLE_PROPERTY_KEYS } from '../../themes/file-grammar.ts';
import { isFontRole, selectableFontFamily } from '../../themes/fonts.ts';
import { parseThemeLayout, writeThemeLayout } from '../../themes/layout-file.ts';
import { parseThemeMaster, type ThemeMasterReading, writeThemeMaster } from '../../themes/master-file.ts';
import { defaultTextStyleSource, gridToSource, guidesToSource } from '../../themes/master-settings.ts';
import { humanizeThemeKey } from '../../themes/names.ts';
import { idUnderOwnName } from '../../themes/own-ids.ts';
import {
  type DefaultTextBox,
  type LayoutRecord,
  MARK_NAMES,
  type MasterGuide,
  type MasterRecord,
  type ThemeScene,
} from '../../themes/records.ts';
import type {
  LayoutSetting,
  MasterOperation,
  SetFontFamily,
  SetPlaceholder,
  SetSchemeFile,
  SetTextStyleProperty,
} from './operations.ts';
import { idAsPlaceholder } from './placeholder-ids.ts';

/**
 * The error itself carries no text; what the author is told is the message with its code and
 * values. Use it for each refusal here, so that callers can tell them apart by code.
 */
const refused = (message: AuthorMessage): Error => authored(new TypeError(), message);

// The master

export function applyMasterSetting(master: MasterRecord, operation: MasterOperation): ThemeMasterReading {
  // The edited record is only a draft. What callers get is the reading of its written form, so
  // values may come back normalised, and a value that isn't checked here still has to pass the
  // reader. The theme's key is handed over beside the text.
  const edited = editedMaster(master, operation);
  return parseThemeMaster(writeThemeMaster(edited), { themeKey: master.themeKey });
}

function editedMaster(master: MasterRecord, operation: MasterOperation): MasterRecord {
  const { settings } = master;
  // An undefined value removes the setting, which is how the cases below turn null into no setting
  // at all.
  const withSetting = (key: string, value: unknown): MasterRecord => ({
    ...master,
    settings: withEntry(settings, key, value),
  });
  switch (operation.type) {
    case 'setName': {
      const renamed = withName(master, operation.name);
      // Compares the cleaned names, so `Basic` given with a space around it is no rename and keeps
      // the id. Only a real change of name may lead to another id.
      return renamed.name === master.name ? renamed : { ...renamed, id: idUnderOwnName(master.id) };
    }
    case 'setBackground':
      return withBackground(master, operation.background);
    case 'setLayoutOrder': {
      const { layoutOrder: _order, ...others } = master;
      // The first mention of a key decides its place: `a, c, a` gives `a, c`. An empty list leaves
      // the order out altogether instead of writing an empty one.
      const layoutOrder = [...new Set(operation.keys)];
      return layoutOrder.length > 0 ? { ...others, layoutOrder } : others;
    }
    case 'setFontFamily':
      return { ...master, settings: withFontFamily(settings, operation) };
    case 'setSchemeColor':
      return withSetting('schemes', withSchemeColor(settings.schemes, operation));
    case 'setBrandColor': {
      const brand = recordOf(settings.brand);
      const colors = withEntry(recordOf(brand.colors), operation.name, operation.color);
      // Colour and order are changed in the same brand record and stored once; setting them one
      // after the other from `settings` would lose the first change.
      return withSetting('brand', withNameInOrder({ ...brand, colors }, 'color-order', operation.name));
    }
    case 'setTextStyleProperty': {
      const styles = recordOf(settings['text-styles']);
      // A style that doesn't exist yet starts empty, so its first property creates it. One that
      // loses its last property stays as an empty record, and its name stays in the order.
      const style = withStyleProperty(recordOf(ownEntry(styles, operation.name)), operation);
      const changed = { ...settings, 'text-styles': withEntry(styles, operation.name, style) };
      return { ...master, settings: withNameInOrder(changed, 'text-style-order', operation.name) };
    }
    case 'setGrid':
      return withSetting('grid', operation.grid ? gridToSource(operation.grid) : undefined);
    case 'setGuides':
      // Has to come before the guides are turned into their file form, as the message points at
      // the guide in the given list.
      refuseSameGuides(operation.guides);
      return withSetting('guides', operation.guides.length > 0 ? guidesToSource(operation.guides) : undefined);
    case 'setDefaultStepDuration':
      // Only null removes the duration. A zero is passed on, and the reader decides about it.
      return withSetting('default-animation-duration', operation.defaultStepDuration ?? undefined);
    case 'setDefaultTextStyle':
      return withSetting('default-text-box', defaultTextBoxSource(operation.defaultTextStyle, settings));
    case 'setSchemeFile':
      return { ...master, scene: setSchemePicture(master.scene, operation, schemeNamesOf(master)) };
    default:
      // The types rule this out, but operations come from outside as data, so an unknown type can
      // arrive and has to be refused by name.
      throw refused({ code: 'theme.unknown-master-setting', values: { type: typeOf(operation) } });
  }
}

function withSchemeColor(
  schemes: unknown,
  { scheme: name, role, color }: Extract<MasterOperation, { type: 'setSchemeColor' }>,
): PlainRecord {
  if (!validStableId(role)) throw refused({ code: 'theme.invalid-color-role', values: { role } });
  const all = recordOf(schemes);
  const scheme = ownEntry(all, name);
  // The scheme must be written in the master's settings. `light` and `dark` aren't taken for
  // granted here, as `schemeNamesOf` does, because there would be no colours to add to.
  if (!isRecord(scheme)) throw refused({ code: 'theme.master-scheme-missing', values: { scheme: name } });
  return withEntry(all, name, { ...scheme, colors: withEntry(recordOf(scheme.colors), role, color) });
}

function refuseSameGuides(guides: readonly MasterGuide[]): void {
  const seen = new Set<string>();
  for (const [index, { id }] of guides.entries()) {
    // Points at the later of the two: with the ids `a, b, a` the message is about index 2.
    if (seen.has(id)) throw refused({ code: 'edit.id-taken', values: { at: ['guides', index, 'id'], id } });
    seen.add(id);
  }
}

function defaultTextBoxSource(textBox: DefaultTextBox | null, settings: PlainRecord): PlainRecord | undefined {
  const source = textBox ? defaultTextStyleSource(textBox) : {};
  const style = textBox?.textStyle;
  // The style is looked up in the master's own settings, so a style has to be set before the
  // default text box can name it.
  if (style !== undefined && ownEntry(recordOf(settings['text-styles']), style) === undefined) {
    throw refused({ code: 'scene.text-style-undeclared', values: { style } });
  }
  // Null and a text box that says nothing end alike: the setting is removed.
  return Object.keys(source).length > 0 ? source : undefined;
}

// Fonts

function withFontFamily(settings: PlainRecord, { role, family, files, source }: SetFontFamily): PlainRecord {
  if (!isFontRole(role)) throw refused({ code: 'theme.invalid-font-role', values: { role } });
  // A font of the computer must have been exchanged for files by now. Nothing here can read it, so
  // it is refused rather than dropped.
  if (source !== undefined) throw refused({ code: 'theme.font-source-owned-by-app', values: { family } });
  const isFamily = (name: unknown) => typeof name === 'string' && caselessKey(name) === caselessKey(family);
  let embedded = Object.entries(recordOf(settings['font-files']));
  if (files && files.length > 0) {
    // Replaces the family's entry whatever its case was, so `mine` and `Mine` can't both be
    // embedded. Without new files the old entry stays as it is.
    embedded = [...embedded.filter(([name]) => !isFamily(name)), [family, [...files]]];
  }
  // A family needs files in the theme, given now or embedded earlier, unless it is one that can be
  // selected without them.
  if (!embedded.some(([name]) => isFamily(name)) && !selectableFontFamily(family)) {
    throw refused({ code: 'theme.font-files-required', values: { family } });
  }
  const fonts = { ...recordOf(settings.fonts), [role]: family };
  // Counted after the role has its new family, so files stay as long as some role needs them. If
  // `display` and `body` both use `Mine` and `body` changes to `Inter`, the files of `Mine` stay;
  // once `display` changes too, their entry goes.
  const used = new Set(Object.values(fonts).map((name) => caselessKey(String(name))));
  embedded = embedded.filter(([name]) => used.has(caselessKey(name)));
  const changed = withEntry(settings, 'fonts', fonts);
  return withEntry(changed, 'font-files', embedded.length > 0 ? namedRecord(embedded) : undefined);
}

// Text styles

const MARK_PROPERTY = /^marks\.([a-z]+)\.([a-z-]+)$/;

function withStyleProperty(style: PlainRecord, { property, value }: SetTextStyleProperty): PlainRecord {
  const given = value ?? undefined;
  // A property that doesn't have the form `marks.<mark>.<key>` leaves both undefined and is
  // treated as a plain one. The pattern takes only small letters, and hyphens in the key.
  const [, mark, key] = MARK_PROPERTY.exec(property) ?? [];
  if (mark === undefined || key === undefined) {
    if (!TEXT_STYLE_PROPERTY_KEYS.includes(property)) {
      throw refused({ code: 'theme.invalid-text-style-property', values: { property } });
    }
    return withEntry(style, property, given);
  }
  // The mark has to be known before `marks[mark]` is read below, since that is a plain lookup and
  // the pattern would let `constructor` through.
  if (!MARK_NAMES.some((name) => name === mark)) throw refused({ code: 'theme.invalid-text-mark', values: { mark } });
  if (!MARK_KEYS.includes(key)) throw refused({ code: 'theme.invalid-mark-property', values: { property: key } });
  const marks = recordOf(style.marks);
  const changed = withEntry(recordOf(marks[mark]), key, given);
  // Works from the inside out: a mark without keys becomes undefined and leaves `marks`, and
  // `marks` without entries leaves the style in the same way.
  return withEntry(style, 'marks', filled(withEntry(marks, mark, filled(changed))));
}

// Layouts

/** @param taken further ids that an object must not get */
export function applyLayoutSetting(
  layout: LayoutRecord,
  setting: LayoutSetting,
  master: MasterRecord,
  taken: ReadonlySet<string> = new Set(),
): LayoutRecord {
  // Like the master, the layout is returned as its reader sees it. The key is passed on unchanged,
  // so a new name doesn't give the layout another key.
  return parseThemeLayout(writeThemeLayout(editedLayout(layout, setting, master, taken)), layout.key);
}

function editedLayout(
  layout: LayoutRecord,
  setting: LayoutSetting,
  master: MasterRecord,
  taken: ReadonlySet<string>,
): LayoutRecord {
  switch (setting.type) {
    case 'setName': {
      const { name: _name, ...others } = layout;
      // Compared after cleaning, so a name that says the same as the key isn't written, and an
      // earlier name is dropped with it.
      const isKey = oneLineName(setting.name) === humanizeThemeKey(layout.key);
      return isKey ? others : withName(layout, setting.name);
    }
    case 'setBackground':
      return withBackground(layout, setting.background);
    case 'setScheme': {
      const { scheme: _scheme, ...others } = layout;
      const { scheme } = setting;
      // Checked against the master, because a layout can only choose a scheme and not define one.
      if (scheme !== null) requireScheme(scheme, schemeNamesOf(master));
      return scheme === null || scheme === 'light' ? others : { ...layout, scheme };
    }
    case 'setPlaceholder':
      return { ...layout, scene: withPlaceholder(layout.scene, setting, master, taken) };
    case 'setSchemeFile': {
      const { placeholder } = ownObject(layout.scene, setting.objectId);
      // The picture of a placeholder is only a sample for what slides put there, so it isn't
      // changed one scheme at a time.
      if (placeholder) throw refused({ code: 'theme.placeholder-sample-replace' });
      return { ...layout, scene: setSchemePicture(layout.scene, setting, schemeNamesOf(master)) };
    }
    default:
      throw refused({ code: 'theme.unknown-layout-setting', values: { type: typeOf(setting) } });
  }
}

function ownObject(scene: ThemeScene, id: string): OwnObjectEntry {
  const entry = ownEntry(scene.objects, id);
  // Entries that change or remove an object of the master are refused as well: the layout doesn't
  // own that object.
  if (entry?.type !== 'own') throw refused({ code: 'theme.layout-own-object-missing', values: { id } });
  return entry;
}

/**
 * What was a placeholder gets a new id: slides that filled it keep their words, and would change the object instead. What
 * becomes one is called as in other layouts.
 */
function withPlaceholder(
  scene: ThemeScene,
  { objectId, placeholder: wanted }: SetPlaceholder,
  master: MasterRecord,
  taken: ReadonlySet<string>,
): ThemeScene {
  // Takes the mark off the entry at once, so `entry` is already the plain object and only the way
  // to a placeholder adds it again.
  const { placeholder, ...entry } = ownObject(scene, objectId);
  if (wanted && !isPlaceholderType(entry.object.type)) throw refused({ code: 'theme.placeholder-type' });
  const withObject = (changed: OwnObjectEntry): ThemeScene => ({
    ...scene,
    objects: withEntry(scene.objects, objectId, changed),
  });
  // Ids of the master count too, since an entry under such an id would speak of the master's
  // object. `taken` adds those that only the caller knows.
  const used = new Set([...taken, ...Object.keys(master.scene.objects), ...Object.keys(scene.objects)]);
  if (wanted) {
    // A placeholder has one file for all schemes, and the light one is chosen: `day.png` stays and
    // `night.png` goes.
    const file = typeof entry.file === 'object' ? ownEntry(entry.file, 'light') : entry.file;
    const filled = withObject({ ...entry, placeholder: true, ...(file !== undefined && { file }) });
    // The entry is changed under its old id first and renamed after, so that text, order and
    // references follow in one step. One that already was a placeholder keeps its id, as slides
    // may have filled it.
    return placeholder ? filled : renameLayoutObject(filled, objectId, idAsPlaceholder(entry.object, used));
  }
  if (!placeholder) return scene;
  return renameLayoutObject(withObject(entry), objectId, mintId(entry.object.type, used));
}

/** The scene with an object under another id, wherever it is spoken of. */
function renameLayoutObject(scene: ThemeScene, from: string, to: string): ThemeScene {
  const rename = (id: string) => (id === from ? to : id);
  // Links pass through unchanged; only ids of objects are exchanged.
  const renamed = <Source extends object>(source: Source) => renameObjectReferences(source, rename, (link) => link);
  const objects = Object.entries(scene.objects).map(([id, entry]): [string, ObjectEntry] => {
    if (entry.type === 'removal') return [id, entry];
    // The key belongs to an object of the master and stays, but the properties may refer to the
    // renamed object.
    if (entry.type === 'override') return [id, { ...entry, properties: renamed(entry.properties) }];
    const object = renamed(entry.object);
    // The key and the `id` inside the object have to change together. Mapping the entries in
    // sequence also keeps the object's place in the record.
    return [rename(id), { ...entry, object: id === from ? ({ ...object, id: to } as ObjectRecord) : object }];
  });
  return {
    ...scene,
    objects: namedRecord(objects),
    text: namedRecord(Object.entries(scene.text).map(([id, words]) => [rename(id), words])),
    ...(scene.order && { order: scene.order.map(rename) }),
  };
}

// What both have

/** The picture with another file in one colour scheme. */
function setSchemePicture(
  scene: ThemeScene,
  { objectId: id, scheme, file }: SetSchemeFile,
  schemes: readonly string[],
): ThemeScene {
  const entry = ownEntry(scene.objects, id);
  if (entry?.type !== 'own' || (entry.object.type !== 'image' && entry.object.type !== 'video')) {
    throw refused({ code: 'theme.not-own-picture', values: { id } });
  }
  // The path has to lie within the theme and its ending has to tell a picture or video, so
  // `../logo.png` is refused.
  if (!isThemeFilePath(file) || !visualMediaTypeForPath(file)) throw refused({ code: 'theme.picture-location' });
  requireScheme(scheme, schemes);
  // Only pictures come in several files.
  const changed = { ...entry, file: entry.object.type === 'video' ? file : fileInScheme(entry.file, scheme, file) };
  return { ...scene, objects: withEntry(scene.objects, id, changed) };
}

/** A picture that had one file for all schemes keeps it in the others. */
export function fileInScheme(now: ObjectFile | undefined, scheme: string, file: string): ObjectFile {
  // With `logo.png` for all and `white.png` for dark, light keeps `logo.png`. Where there was no
  // file yet, the new one fills both schemes and ends as a single file again.
  const files = typeof now === 'object' ? now : { light: now ?? file, dark: now ?? file };
  const changed = { ...files, [scheme]: file };
  // Once the schemes agree, one path stands for all: light `a.png` and dark `b.png`, with dark set
  // to `a.png`, gives just `a.png`.
  return Object.values(changed).every((each) => each === file) ? file : changed;
}

function requireScheme(scheme: string, schemes: readonly string[]): void {
  if (!schemes.includes(scheme)) throw refused({ code: 'theme.scheme-missing', values: { scheme } });
}

/** A master that says nothing of its schemes has the two that every master has. */
function schemeNamesOf({ settings }: MasterRecord): readonly string[] {
  // The set keeps a scheme from appearing twice where the master writes `light` or `dark` itself.
  return [...new Set(['light', 'dark', ...Object.keys(recordOf(settings.schemes))])];
}

function withName<Document extends MasterRecord | LayoutRecord>(document: Document, given: string): Document {
  const { name: _name, ...others } = document;
  const name = oneLineName(given);
  // A name of nothing but spaces removes the name instead of storing an empty one.
  return (name === '' ? others : { ...document, name }) as Document;
}

function withBackground<Document extends MasterRecord | LayoutRecord>(
  document: Document,
  background: Background | null,
): Document {
  const { background: _background, ...others } = document;
  return (background ? { ...document, background } : others) as Document;
}

// Records

function recordOf(value: unknown): PlainRecord {
  // Only a missing setting counts as empty. Any other value goes through `asRecord`, so a
  // malformed one isn't silently replaced by an empty record.
  return value === undefined ? {} : asRecord(value, 'A theme setting');
}

/** Nothing takes the entry away. A name may be `constructor`, too. */
function withEntry<Value>(
  record: Readonly<Record<string, Value>>,
  key: string,
  value: Value | undefined,
): Readonly<Record<string, Value>> {
  const entries = Object.entries(record);
  // Searches the record's own entries, so a name that all objects inherit isn't mistaken for one
  // that is there.
  const place = entries.findIndex(([name]) => name === key);
  if (value === undefined) return place < 0 ? record : namedRecord(entries.toSpliced(place, 1));
  // A changed entry keeps its place and a new one comes last, so an edit doesn't reorder the file.
  // The given record is left as it was.
  return namedRecord(place < 0 ? [...entries, [key, value]] : entries.with(place, [key, value]));
}

function filled(record: PlainRecord): PlainRecord | undefined {
  // Undefined is what `withEntry` takes as removal, so wrapping a value in this drops it when it
  // is empty.
  return Object.keys(record).length > 0 ? record : undefined;
}

/** A new name comes last where the author has put the names in order. */
function withNameInOrder(record: PlainRecord, key: string, name: string): PlainRecord {
  const order = record[key];
  // Where no order is written, none is started, and a name already listed keeps its place.
  return Array.isArray(order) && !order.includes(name) ? { ...record, [key]: [...order, name] } : record;
}

function typeOf(operation: unknown): string {
  return String((operation as { readonly type?: unknown }).type);
}
