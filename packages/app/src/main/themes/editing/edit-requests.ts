/** What windows ask of the theme that they edit. */
import { asRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isLayoutKey } from '@velmora/core/base/names/member-paths';
import type { MasterOperation, ThemeTarget } from '@velmora/core/edits/themes/operations';
import { readThemeBackgroundRecord } from '@velmora/core/objects/records/backgrounds';
import type { MasterGrid, MasterGuide } from '@velmora/core/themes/records';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../../shared/contracts/contract.ts';
import type { SessionRequest } from '../../../shared/contracts/runtime.ts';
import type {
  Promotion,
  ShowThemeRequest,
  themeEditingContract,
  ThemeEditRequest,
  ThemeSetting,
} from '../../../shared/contracts/theme-editing.ts';
import type { SystemFonts } from '../../fonts/computer-fonts.ts';
import { withComputerFonts } from '../../fonts/theme-font-files.ts';
import {
  requestRecord,
  requireFinite,
  requireFlag,
  requireIdText,
  requireKeys,
  requireList,
  requireSlideObjectId,
  requireString,
  requireWord,
  stableIdAt,
} from '../../requests/argument-checkers.ts';
import { answered } from '../../requests/runtime-edits.ts';
import type { WindowRuntimes } from '../../runtime/window-runtimes.ts';

/**
 * Each handler pairs a reader, which turns an unknown value into a typed request or throws, with a
 * step that runs on the runtime of the page's session. The sequence is read after the awaited
 * work, so the window learns the state that its request led to.
 */
export function themeEditingHandlers(
  runtimes: Pick<WindowRuntimes, 'sessionOf'>,
  fonts: Pick<SystemFonts, 'faces'>,
): HandlersOf<typeof themeEditingContract, Page> {
  return {
    showTheme: {
      validate: [showThemeRequest],
      handle: (page, { shown, ...request }) =>
        answered(runtimes.sessionOf(page, request), async (runtime) => {
          // Going back to the slides needs neither target nor scheme; they are still checked if
          // given, but have no effect then.
          if (shown) await runtime.showTheme(request);
          else runtime.showSlides();
          return { status: 'shown' as const, sequence: runtime.snapshot.sequence };
        }),
    },
    promote: {
      validate: [promotionRequest],
      handle: (page, { promotion, ...request }) =>
        answered(runtimes.sessionOf(page, request), async (runtime) => {
          // A promotion that changes nothing is an ordinary answer, not an error.
          const status = (await runtime.promote(promotion)) ? ('applied' as const) : ('no-change' as const);
          return { status, sequence: runtime.snapshot.sequence };
        }),
    },
    editTheme: {
      validate: [themeEditRequest],
      handle: (page, { coalesceKey: key, ...request }) =>
        answered(runtimes.sessionOf(page, request), async (runtime) => {
          // The callback must use the settings that it is handed, not those of the request: they
          // are spread after `request` and so replace the list that came from the window.
          const outcome = await withComputerFonts(request.settings, runtime.session.host, fonts, (settings) =>
            runtime.changeTheme({ ...request, settings, key }),
          );
          return { ...outcome, sequence: runtime.snapshot.sequence };
        }),
    },
  };
}

/**
 * The action is read before the keys are checked, because it decides which keys belong: a
 * background needs just the slide, while both ways of adding to the layout also need an
 * `objectId`.
 */
function promotionRequest(value: unknown): SessionRequest & { readonly promotion: Promotion } {
  const { sessionId, promotion } = requestRecord(value, 'Promotion request', ['sessionId', 'promotion']);
  const record = asRecord(promotion, 'Promotion');
  const actions = ['applyBackgroundToAll', 'addToLayoutAsArtwork', 'addToLayoutAsPlaceholder'] as const;
  const action = requireWord(record.action, actions, 'Promotion');
  const slideId = requireSlideObjectId(record.slideId, 'Slide id');
  const isBackground = action === 'applyBackgroundToAll';
  requireKeys(record, ['action', 'slideId', ...(isBackground ? [] : ['objectId'])], [], 'Promotion');
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    promotion: isBackground
      ? { action, slideId }
      : { action, slideId, objectId: requireSlideObjectId(record.objectId, 'Object id') },
  };
}

/**
 * Optional fields are left out of the result when they are missing, rather than set to undefined.
 * The other readers here do the same.
 */
function showThemeRequest(value: unknown): ShowThemeRequest {
  const { sessionId, shown, target, scheme } = requestRecord(
    value,
    'Theme page request',
    ['sessionId', 'shown'],
    ['target', 'scheme'],
  );
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    shown: requireFlag(shown, 'Shown'),
    ...(target !== undefined && { target: themeTarget(target) }),
    ...(scheme !== undefined && { scheme: stableIdAt(scheme, 'scheme') }),
  };
}

function themeEditRequest(value: unknown): ThemeEditRequest {
  const choices = ['coalesceKey', 'stepName', 'edit'];
  const record = requestRecord(value, 'Theme edit', ['sessionId', 'target', 'settings'], choices);
  // Read before the settings, since the kind of target decides which settings are accepted.
  const target = themeTarget(record.target);
  const settings = requireList(record.settings, 'Theme edit', (setting) => themeSetting(setting, target));
  if (settings.length === 0) throw new TypeError('A theme edit has at least one step');
  // Creating or deleting layouts has to stand alone: a list with just `createLayout` passes, while
  // `createLayout` followed by `setName` is refused as a whole.
  if (settings.length > 1 && settings.some(({ type }) => type === 'createLayout' || type === 'deleteLayouts')) {
    throw new TypeError('A layout source command is one theme step');
  }
  const { coalesceKey, stepName, edit } = record;
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    target,
    settings,
    ...(coalesceKey !== undefined && { coalesceKey: requireIdText(coalesceKey, 'Coalesce key') }),
    ...(stepName !== undefined && { stepName: requireString(stepName, 'Step name') }),
    ...(edit !== undefined && { edit: requireIdText(edit, 'Edit') }),
  };
}

/**
 * The kind comes first because the keys depend on it: a layout is named by its key, while the
 * master takes no key.
 */
function themeTarget(value: unknown): ThemeTarget {
  const record = asRecord(value, 'Theme target');
  const kind = requireWord(record.kind, ['master', 'layout'] as const, 'Theme target kind');
  requireKeys(record, kind === 'master' ? ['kind'] : ['kind', 'key'], [], 'Theme target');
  return kind === 'master' ? { kind } : { kind, key: layoutKey(record.key) };
}

/**
 * Serves single keys and, handed to `requireList`, each entry of a list.
 */
function layoutKey(value: unknown): string {
  if (!isLayoutKey(value)) throw new TypeError('Layout key is invalid');
  return value;
}

// Settings

type Reader = (record: PlainRecord) => ThemeSetting;

/**
 * Checks just that the value is a string. Roles, font families and colors pass through it too, so
 * the label in its error says 'Name' for those as well.
 */
const name = (value: unknown): string => requireString(value, 'Name');
/**
 * Null is a value of its own here and is passed on; anything else must be read as a background
 * record.
 */
const background = (value: unknown) => (value === null ? null : readThemeBackgroundRecord(value, ['background']).model);

/** Of masters and layouts alike. */
const SHARED: Readonly<Record<string, Reader>> = {
  // Like the other readers, this one checks the keys and then builds a new object from the fields
  // it has read, instead of passing on the record it was given.
  setName: (record) => {
    requireKeys(record, ['type', 'name'], [], 'Theme name');
    return { type: 'setName', name: name(record.name) };
  },
  setBackground: (record) => {
    requireKeys(record, ['type', 'background'], [], 'Theme background');
    return { type: 'setBackground', background: background(record.background) };
  },
  setSchemeFile: (record) => {
    requireKeys(record, ['type', 'objectId', 'scheme', 'file'], [], 'Theme picture');
    return {
      type: 'setSchemeFile',
      objectId: stableIdAt(record.objectId, 'objectId'),
      scheme: stableIdAt(record.scheme, 'scheme'),
      file: requireString(record.file, 'Picture file'),
    };
  },
  // Unlike `setSchemeFile`, this accepts null for the scheme, though the key itself must be
  // present. The opacity has to be a finite number; no range is checked at this point.
  setBackgroundFile: (record) => {
    requireKeys(record, ['type', 'scheme', 'file'], ['opacity'], 'Background picture');
    const { scheme, opacity } = record;
    return {
      type: 'setBackgroundFile',
      scheme: scheme === null ? null : stableIdAt(scheme, 'scheme'),
      file: requireString(record.file, 'Picture file'),
      ...(opacity !== undefined && { opacity: requireFinite(opacity, 'Background picture opacity') }),
    };
  },
  createLayout: (record) => {
    requireKeys(record, ['type', 'name'], ['from'], 'Create layout');
    const { from } = record;
    return { type: 'createLayout', name: name(record.name), ...(from !== undefined && { from: layoutKey(from) }) };
  },
  deleteLayouts: (record) => {
    requireKeys(record, ['type', 'keys'], [], 'Delete layouts');
    const keys = requireList(record.keys, 'Delete layouts', layoutKey);
    if (keys.length === 0) throw new TypeError('Delete layouts names at least one layout');
    // A set drops repeats, so the keys a, b, a give a size of 2 against a length of 3 and are
    // refused.
    if (new Set(keys).size < keys.length) throw new TypeError('Delete layouts names each layout once');
    return { type: 'deleteLayouts', keys };
  },
};

/**
 * Consulted just for layout targets; for the master these types count as invalid.
 */
const OF_LAYOUT: Readonly<Record<string, Reader>> = {
  setScheme: (record) => {
    requireKeys(record, ['type', 'scheme'], [], 'Layout setting');
    const { scheme } = record;
    return { type: 'setScheme', scheme: scheme === null ? null : stableIdAt(scheme, 'scheme') };
  },
  insertPlaceholder: (record) => {
    requireKeys(record, ['type', 'kind', 'object'], [], 'Placeholder insertion');
    const object = asRecord(record.object, 'Placeholder object');
    return {
      type: 'insertPlaceholder',
      kind: requireWord(record.kind, ['title', 'body', 'image'] as const, 'Placeholder kind'),
      object: { ...object, type: requireString(object.type, 'Placeholder object type') },
    };
  },
  setPlaceholder: (record) => {
    requireKeys(record, ['type', 'objectId', 'placeholder'], [], 'Layout setting');
    const { placeholder } = record;
    if (typeof placeholder !== 'boolean') throw new TypeError('Placeholder must be true or false');
    return { type: 'setPlaceholder', objectId: stableIdAt(record.objectId, 'objectId'), placeholder };
  },
};

/** The values are judged by the reader of the file in which they land. */
const OF_MASTER: Readonly<Record<string, (record: PlainRecord) => MasterOperation>> = {
  setLayoutOrder: (record) => {
    requireKeys(record, ['type', 'keys'], [], 'Master operation');
    return { type: 'setLayoutOrder', keys: requireList(record.keys, 'Layout order', layoutKey) };
  },
  setFontFamily: (record) => {
    requireKeys(record, ['type', 'role', 'family'], ['source'], 'Master operation');
    const { role, family, source } = record;
    // The source may be missing, but if it is given it has to be this one word.
    if (source !== undefined) requireWord(source, ['computer'], 'Font source');
    return { type: 'setFontFamily', role: name(role), family: name(family), ...(source !== undefined && { source }) };
  },
  setSchemeColor: (record) => {
    requireKeys(record, ['type', 'scheme', 'role', 'color'], [], 'Master operation');
    const { scheme, role, color } = record;
    return { type: 'setSchemeColor', scheme: name(scheme), role: name(role), color: name(color) };
  },
  setBrandColor: (record) => {
    requireKeys(record, ['type', 'name', 'color'], [], 'Master operation');
    return { type: 'setBrandColor', name: stableIdAt(record.name, 'name'), color: name(record.color) };
  },
  setTextStyleProperty: (record) => {
    requireKeys(record, ['type', 'name', 'property', 'value'], [], 'Master operation');
    const { property, value } = record;
    // The value goes on unread, whatever its type.
    return { type: 'setTextStyleProperty', name: stableIdAt(record.name, 'name'), property: name(property), value };
  },
  setGrid: (record) => {
    requireKeys(record, ['type', 'grid'], [], 'Master operation');
    // Null and an empty grid are different requests: null is passed on as null, while an empty
    // record becomes a grid with neither columns nor baseline.
    return { type: 'setGrid', grid: record.grid === null ? null : masterGrid(record.grid) };
  },
  setGuides: (record) => {
    requireKeys(record, ['type', 'guides'], [], 'Master operation');
    return { type: 'setGuides', guides: requireList(record.guides, 'Master guides', masterGuide) };
  },
  setDefaultStepDuration: (record) => {
    requireKeys(record, ['type', 'defaultStepDuration'], [], 'Master operation');
    const { defaultStepDuration: duration } = record;
    const seconds = duration === null ? null : requireFinite(duration, 'Default animation duration');
    return { type: 'setDefaultStepDuration', defaultStepDuration: seconds };
  },
  setDefaultTextStyle: (record) => {
    requireKeys(record, ['type', 'defaultTextStyle'], [], 'Master operation');
    // Null has to be caught before the record is read. A record with neither field is accepted and
    // gives an empty style, which is not the same as null.
    if (record.defaultTextStyle === null) return { type: 'setDefaultTextStyle', defaultTextStyle: null };
    const choices = ['textStyle', 'color'];
    const { textStyle, color } = requestRecord(record.defaultTextStyle, 'Default text style', [], choices);
    const defaultTextStyle = {
      ...(textStyle !== undefined && { textStyle: stableIdAt(textStyle, 'textStyle') }),
      ...(color !== undefined && { color: requireString(color, 'Text color') }),
    };
    return { type: 'setDefaultTextStyle', defaultTextStyle };
  },
};

/**
 * Finds the reader by the type, first among the shared ones, then among those of the target's
 * kind. So `setName` works for both, while `setScheme` sent to the master finds no reader and
 * throws.
 */
function themeSetting(value: unknown, target: ThemeTarget): ThemeSetting {
  const record = asRecord(value, 'Theme operation');
  const type = requireString(record.type, 'Theme operation type');
  const own = target.kind === 'layout' ? OF_LAYOUT : OF_MASTER;
  // `Object.hasOwn` keeps a type such as 'toString' from finding a function that plain objects
  // inherit.
  const read = [SHARED, own].find((readers) => Object.hasOwn(readers, type))?.[type];
  if (!read) throw new TypeError(`${target.kind === 'layout' ? 'Layout setting' : 'Master operation'} type is invalid`);
  return read(record);
}

function masterGrid(value: unknown): MasterGrid {
  const { columns, baseline } = requestRecord(value, 'Master grid', [], ['columns', 'baseline']);
  // The same list of keys drives the check and the result, which is what makes the cast hold.
  // Columns with count 12, gutter 20 and margin 40 come back as just these three numbers.
  const numbers = <Key extends string>(given: unknown, label: string, keys: readonly Key[]) => {
    const record = requestRecord(given, label, keys);
    return Object.fromEntries(keys.map((key) => [key, requireFinite(record[key], label)])) as Record<Key, number>;
  };
  return {
    ...(columns !== undefined && { columns: numbers(columns, 'Grid columns', ['count', 'gutter', 'margin']) }),
    ...(baseline !== undefined && { baseline: numbers(baseline, 'Grid baseline', ['start', 'increment']) }),
  };
}

/**
 * Optional fields are compared with undefined, not tested for truth, so a `locked` of false is
 * kept in the guide.
 */
function masterGuide(value: unknown): MasterGuide {
  const record = requestRecord(value, 'Master guide', ['id', 'axis', 'offset'], ['name', 'locked']);
  return {
    id: requireString(record.id, 'Guide id'),
    axis: requireWord(record.axis, ['x', 'y'] as const, 'Guide axis'),
    offset: requireFinite(record.offset, 'Guide position'),
    ...(record.name !== undefined && { name: requireString(record.name, 'Guide name') }),
    ...(record.locked !== undefined && { locked: requireFlag(record.locked, 'Guide locked flag') }),
  };
}
