/**
 * The objects of a theme, level by level: the master's own, then what a layout changes, removes and adds.
 *
 * All slides of a layout start from the same objects, so they are made once for each colour scheme. Slides that don't
 * touch an object share its record.
 */
import { Carried } from '../../base/caches/carried.ts';
import { visualMediaTypeForPath } from '../../base/names/member-paths.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { coded } from '../../messages/author-message.ts';
import { fileWords, wordsWithout } from '../../objects/object-words.ts';
import { isPlaceholderType } from '../../objects/object-types.ts';
import type { ObjectFile, ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { fileForScheme } from '../../themes/file-uses.ts';
import { EMPTY_THEME_SCENE, type LayoutRecord, type ThemeMaster, type ThemeScene } from '../../themes/records.ts';
import { selectedScheme, shownScheme } from '../../themes/schemes.ts';
import { FORMAT_VERSION } from '../../values/format-version.ts';
import type {
  LayoutInheritance,
  LayoutPlaceholder,
  OverrideWarning,
  SlideInput,
  SlideObject,
} from '../resolution-types.ts';
import { withFile } from './file-form.ts';
import { applyObjectOverrides, levelOverrides } from './object-overrides.ts';
import { fillPlaceholders } from './placeholder-fill.ts';
import { retypeObject } from './retype-object.ts';

/**
 * Stands for a slide that gives nothing of its own, and is the default input of inheritedObjects.
 * It has no file scope, so the theme objects made with it carry no file map.
 */
export const NO_SLIDE_INPUT: SlideInput = {
  text: new Map(),
  files: new Map(),
  types: new Map(),
  format: FORMAT_VERSION,
};

export interface InheritanceOptions {
  readonly input?: SlideInput;
  readonly scheme?: string;
}

/** What a layout hands a slide that gives it this input. Throws for a scheme that the master doesn't have. */
export function inheritedObjects(
  master: ThemeMaster,
  masterScene: ThemeScene,
  layout: LayoutRecord,
  { input = NO_SLIDE_INPUT, scheme = shownScheme(master, layout.scheme) }: InheritanceOptions = {},
): LayoutInheritance {
  // The scheme is checked before themeObjects runs, so nothing is made or kept for a name that the
  // master doesn't define.
  if (!selectedScheme(master, scheme)) {
    const values = { layout: layout.key, scheme };
    throw coded(new TypeError(), { code: 'theme.layout-scheme-undefined', values });
  }
  // Of the slide's input, just the file scope goes into this step. That lets themeObjects hand the
  // same records to other slides, so nothing after it may write to them. The slide's words, files
  // and types come in with fillPlaceholders.
  const themed = themeObjects({ master, scheme, fileScope: input.fileScope }, masterScene, layout);
  const filled = fillPlaceholders(themed.objects, themed.placeholders, input, master);
  return {
    scheme,
    objects: filled.objects,
    masterObjects: themed.masterObjects,
    levels: themed.levels,
    layoutOverrides: themed.layoutOverrides,
    overrideWarnings: [...themed.warnings, ...filled.warnings],
    placeholders: themed.placeholders,
    slideFilled: filled.slideFilled,
    slideTyped: filled.slideTyped,
  };
}

/** What decides how the objects of a theme look, beside its files. */
export interface ThemeView {
  readonly master: ThemeMaster;
  readonly scheme: string;
  readonly fileScope: SlideInput['fileScope'];
}

type ThemeObjects = Pick<
  LayoutInheritance,
  'objects' | 'masterObjects' | 'levels' | 'layoutOverrides' | 'placeholders'
> & {
  readonly warnings: readonly OverrideWarning[];
};

/**
 * A layout can be shown in several schemes and file scopes, so it holds a list. Each item carries
 * the view and the master scene that it was made from, by which themeObjects decides whether it
 * still applies.
 */
const ofLayouts = new Carried<LayoutRecord, { view: ThemeView; masterScene: ThemeScene; objects: ThemeObjects }[]>();

/** One for each scheme, and none of a theme that is gone. */
function themeObjects(view: ThemeView, masterScene: ThemeScene, layout: LayoutRecord): ThemeObjects {
  // Master and master scene are compared by identity, so a change to either has to arrive as a new
  // record to be noticed. Items of another master are dropped for good when the next new one is
  // stored: with light and dark kept for one master, a call with another master replaces both.
  const kept = (ofLayouts.get(layout) ?? []).filter(
    (each) => each.view.master === view.master && each.masterScene === masterScene,
  );
  const known = kept.find((each) => each.view.scheme === view.scheme && each.view.fileScope === view.fileScope);
  if (known) return known.objects;
  const objects = makeThemeObjects(view, masterScene, layout);
  ofLayouts.set(layout, [...kept, { view, masterScene, objects }]);
  return objects;
}

function makeThemeObjects(view: ThemeView, masterScene: ThemeScene, layout: LayoutRecord): ThemeObjects {
  const { format } = view.master;
  // Nothing lies below the master, so an override or a removal in its scene finds no object and
  // ends as a warning.
  const above = applyLevelScene([], masterScene, { ...view, level: 'master', format });
  const masterIds = new Set(above.objects.map(({ id }) => id));
  const own = Object.entries(layout.scene.objects).filter(([, entry]) => entry.type === 'own');
  // A layout's own object may not take an id from the master scene, even where the master's entry
  // is an override or a removal that yields no object. The inherited object, if there is one,
  // stays; the layout's is left out and told.
  const collided = own.flatMap(([id]) => (masterIds.has(id) || Object.hasOwn(masterScene.objects, id) ? [id] : []));
  const left = new Set(collided);
  const context = { ...view, level: 'layout', format: layout.format } as const;
  const { objects, overridden, warnings } = applyLevelScene(above.objects, layout.scene, context, left);
  // An object counts as the master's when its id came from there, even if the layout has changed
  // it. Placeholders that collided are filtered out as well, or a slide would fill the inherited
  // object of the same id.
  return {
    objects,
    masterObjects: above.objects,
    levels: new Map(objects.map(({ id }) => [id, masterIds.has(id) ? 'master' : 'layout'])),
    layoutOverrides: overridden,
    placeholders: layoutPlaceholders(layout).filter(({ id }) => !left.has(id)),
    warnings: [
      ...above.warnings.map((warning): OverrideWarning => ({ ...warning, level: 'master' })),
      ...warnings.map((warning): OverrideWarning => ({ ...warning, level: 'layout' })),
      ...collided.map((id): OverrideWarning => ({
        objectId: id,
        code: 'inherited-id-collision',
        message: { code: 'theme.layout-collision', values: { id } },
        at: ['objects', id],
        level: 'layout',
      })),
    ],
  };
}

/**
 * Looks at the layout alone, so ids that collide with the master's are still listed here;
 * makeThemeObjects takes them out.
 */
export function layoutPlaceholders({ scene }: LayoutRecord): LayoutPlaceholder[] {
  return Object.entries(scene.objects).flatMap(([id, entry]) =>
    entry.type === 'own' && entry.placeholder === true && isPlaceholderType(entry.object.type)
      ? [{ id, type: entry.object.type }]
      : [],
  );
}

// One level

export interface LevelContext extends ThemeView {
  readonly level: 'master' | 'layout';
  /** The format version of the file that holds the level. */
  readonly format: string;
}

export interface AppliedLevel {
  /** From back to front. */
  readonly objects: readonly SlideObject[];
  readonly overridden: ReadonlyMap<string, ReadonlySet<string>>;
  readonly warnings: readonly OverrideWarning[];
}

/**
 * Changes what is inherited, then appends the level's own objects, then sorts. Own objects are
 * made after the overrides have run, so a level can't override what it adds itself.
 */
function applyLevelScene(
  inherited: readonly SlideObject[],
  scene: ThemeScene = EMPTY_THEME_SCENE,
  context: LevelContext,
  leftOut: ReadonlySet<string> = new Set(),
): AppliedLevel {
  const { level, format } = context;
  const entries = Object.entries(scene.objects);
  // Every entry that isn't an own object becomes a change, with null for a removal. An override of
  // a, a removal of b and an own c give { a: properties, b: null }.
  const changes = levelOverrides(
    entries.flatMap(([id, entry]) =>
      entry.type === 'own' ? [] : [[id, entry.type === 'override' ? entry.properties : null] as const],
    ),
  );
  const applied = applyObjectOverrides(inherited, changes, { page: level, format });
  const ownWarnings: OverrideWarning[] = [];
  const own = entries.flatMap(([id, entry]) =>
    entry.type === 'own' && !leftOut.has(id) ? [levelOwnObject(id, entry, scene, context, ownWarnings)] : [],
  );
  const inheritedIds = new Set(applied.objects.map(({ id }) => id));
  // The order is applied after the removals, so a name in it that this level has just removed is
  // told as unknown.
  const { objects, unknown } = orderedObjects([...applied.objects, ...own], inheritedIds, scene.order);
  return {
    objects,
    overridden: applied.overridden,
    warnings: [
      ...applied.warnings.map((warning) => placed(warning, 'overrides')),
      ...ownWarnings.map((warning) => placed(warning, 'objects')),
      ...unknown.map((id): OverrideWarning => ({
        objectId: id,
        code: 'unknown-object',
        message: { code: 'scene.order-unknown', values: { id, kind: level } },
        at: ['objects'],
      })),
    ],
  };
}

/**
 * Says where in the level the warning belongs. One about the opacity of "card" gets ['overrides',
 * 'card', 'opacity']; one about the whole object ends at its id.
 */
function placed(warning: OverrideWarning, member: 'overrides' | 'objects'): OverrideWarning {
  const { objectId, property } = warning;
  const at: KeyPath = [member, objectId, ...(property === undefined ? [] : [property])];
  return { ...warning, at };
}

/**
 * The objects in the order that a level gives. Those that it doesn't name stay as they are among themselves: inherited
 * ones behind the named ones, which they must not cover, and own ones in front.
 */
export function orderedObjects<Item extends { readonly id: string }>(
  objects: readonly Item[],
  inheritedIds: ReadonlySet<string>,
  order: readonly string[] | undefined,
): { readonly objects: readonly Item[]; readonly unknown: readonly string[] } {
  if (!order) return { objects, unknown: [] };
  const byId = new Map(objects.map((object) => [object.id, object]));
  // A set keeps the first place of a name that is given twice, so no object is drawn twice. With
  // a, b, c inherited, x, y own and the order x, a, the result is b, c, x, a, y.
  const named = new Set(order);
  const others = objects.filter(({ id }) => !named.has(id));
  return {
    objects: [
      ...others.filter(({ id }) => inheritedIds.has(id)),
      ...[...named].flatMap((id) => byId.get(id) ?? []),
      ...others.filter(({ id }) => !inheritedIds.has(id)),
    ],
    unknown: [...named].filter((id) => !byId.has(id)),
  };
}

// The level's own objects

function levelOwnObject(
  id: string,
  entry: OwnObjectEntry,
  scene: ThemeScene,
  context: LevelContext,
  warnings: OverrideWarning[],
): SlideObject {
  const { file, webVideo } = entry;
  // The key of the entry is the id that counts; the record is copied when it says otherwise, and
  // shared when it agrees.
  const object: ObjectRecord = entry.object.id === id ? entry.object : { ...entry.object, id };
  switch (object.type) {
    case 'text':
    case 'table':
    case 'chart':
      // The words of a placeholder only tell authors what belongs there.
      if (entry.placeholder) return { ...object, text: '' };
      return {
        ...object,
        text: fileWords(object.type, ownEntry(scene.text, id)) ?? wordsWithout(object),
        scope: 'theme',
      };
    case 'shape': {
      const text = ownEntry(scene.text, id);
      // A shape without words, or with empty ones, stays the shared record and gets no scope.
      return text ? { ...object, text, scope: 'theme' } : object;
    }
    case 'image':
    case 'video':
    case 'audio':
      // The file of a placeholder isn't shown, so the object is passed on without one and keeps
      // its type.
      return themeMediaObject(object, entry.placeholder ? undefined : file, context, warnings);
    case 'model':
      return file === undefined ? object : withThemeFile(object, file, context);
    case 'web-video':
      return webVideo ? { ...object, webVideo, scope: 'theme' } : object;
    default:
      return object;
  }
}

/** The object with its file of the theme. A picture can have one for each scheme, and one of them may be a movie. */
export function themeMediaObject(
  object: SlideObject,
  file: ObjectFile | undefined,
  view: ThemeView,
  warnings: OverrideWarning[],
): SlideObject {
  // The poster is named by the theme whether or not the video has a file, so its scope is set
  // before the early return.
  const scoped: SlideObject = object.type === 'video' && object.poster ? { ...object, posterScope: 'theme' } : object;
  if (file === undefined) return scoped;
  const shown = themeFile(file, view);
  // The type follows the file that this scheme shows, so one object can be a picture in light and
  // a video in dark. Audio keeps its type, and so does an object with no file for the scheme.
  const kind = object.type === 'audio' || shown === undefined ? undefined : visualMediaTypeForPath(shown);
  return withThemeFile(kind ? retypeObject(scoped, kind, warnings) : scoped, file, view);
}

export function withThemeFile(object: SlideObject, file: ObjectFile, view: ThemeView): SlideObject {
  const filed = withFile(object, themeFile(file, view), 'theme');
  // A reader that works on the theme's own files also needs the files of the other schemes, so the
  // whole map goes along. A plain path has no map to keep.
  return view.fileScope === 'theme' && typeof file === 'object' ? { ...filed, fileMap: file } : filed;
}

function themeFile(file: ObjectFile, { master, scheme }: ThemeView): string | undefined {
  return fileForScheme(file, scheme, selectedScheme(master, scheme)?.appearance ?? 'light');
}
