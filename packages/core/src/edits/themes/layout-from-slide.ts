/**
 * A slide as a layout: whatever the slide shows beyond the master becomes the layout's, so that slides which get the
 * layout look like this one. Texts, pictures and tables become placeholders for what other slides put there.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '../../base/data/plain-data.ts';
import { authored } from '../../messages/author-message.ts';
import { KEYS_BEYOND_THEMES } from '../../objects/catalogue/key-families.ts';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '../../objects/catalogue/object-keys.ts';
import { isFixedObjectType, isPlaceholderType, presentationObjectHolds } from '../../objects/object-types.ts';
import { holdsWords } from '../../objects/object-words.ts';
import { objectModelKey } from '../../objects/records/object-key-names.ts';
import type { ObjectEntry, ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import type { PresentationRecord } from '../../presentation/file/records.ts';
import { fileForm, withoutShownBeside } from '../../scene/inherit/file-form.ts';
import { inheritedObjects } from '../../scene/inherit/level-scene.ts';
import { minimalOverride } from '../../scene/inherit/override-upkeep.ts';
import type { OverrideProperties, ResolvedSlide, SlideObject } from '../../scene/resolution-types.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import { EMPTY_THEME_SCENE, type LayoutRecord, type ResolvedTheme } from '../../themes/records.ts';
import { FORMAT_VERSION } from '../../values/format-version.ts';

export interface NewLayout {
  readonly key: string;
  readonly name: string;
  /** The path that a file of the presentation gets in the theme. */
  readonly themeFile: (path: string) => string;
}

export function layoutFromSlide(
  presentation: PresentationRecord,
  slideId: string,
  theme: ResolvedTheme,
  { key, name, themeFile }: NewLayout,
): LayoutRecord {
  const source = presentation.slides.find(({ id }) => id === slideId);
  if (!source) throw authored(new Error(), { code: 'layout.slide-gone' });
  if (source.background) throw authored(new Error(), { code: 'layout.own-background' });
  const { slide, issues, isFallback } = resolveSlide(presentation, source, theme);
  if (isFallback) {
    const reason = issues.find(({ authorMessage }) => authorMessage)?.authorMessage ?? theme.refusal;
    throw reason ? authored(new Error(), reason) : new Error(`The slide ${slideId} can’t be laid over its theme`);
  }

  const layout = theme.layouts.get(source.layout);
  const isNamed = source.scheme !== undefined || layout?.scheme !== undefined;
  const masters = masterObjects(theme, slide.scheme);
  const levelOf = (id: string) => ownEntry(slide.provenance.objects, id)?.level;
  const shown = new Map(slide.objects.map((object) => [object.id, object]));

  const inherited = masters.flatMap((object): [string, ObjectEntry][] => {
    const now = shown.get(object.id);
    if (!now || levelOf(object.id) !== 'master') return isFixedObjectType(object.type) ? [] : [[object.id, REMOVAL]];
    const properties = changesOf(object, now, layoutFile(layout, slide, now), themeFile);
    return properties ? [[object.id, { type: 'override', properties }]] : [];
  });
  const own = slide.objects.filter(({ id }) => levelOf(id) !== 'master');
  const words = own.flatMap((object): [string, string][] => {
    // An empty placeholder goes on telling what belongs there.
    const text = [object.text, ownEntry(layout?.scene.text, object.id)].find(holdsWords);
    return presentationObjectHolds(object.type) === 'words' && text !== undefined ? [[object.id, text]] : [];
  });
  const order = slide.objects.map(({ id }) => id);
  const usual = [...masters.flatMap(({ id }) => (shown.has(id) ? [id] : [])), ...own.map(({ id }) => id)];
  return {
    type: 'layout',
    format: FORMAT_VERSION,
    key,
    name,
    ...(isNamed && { scheme: slide.scheme }),
    ...(layout?.background && { background: layout.background }),
    scene: {
      objects: namedRecord([
        ...inherited,
        ...own.map((object) => [object.id, ownEntryOf(object, slide, layout, themeFile)] as const),
      ]),
      ...(!sameData(order, usual) && { order }),
      text: namedRecord(words),
    },
  };
}

const REMOVAL: ObjectEntry = { type: 'removal' };

type ThemeFile = NewLayout['themeFile'];

/** The master's objects as they are without any layout. */
function masterObjects({ master }: ResolvedTheme, scheme: string): readonly SlideObject[] {
  const bare: LayoutRecord = { type: 'layout', format: master.format, key: 'bare', scene: EMPTY_THEME_SCENE };
  return inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, bare, { scheme }).objects;
}

// What changes on the master's objects

/** The least that makes the one object of the other; nothing where they are the same. */
function changesOf(
  base: SlideObject,
  shown: SlideObject,
  file: unknown,
  themeFile: ThemeFile,
): OverrideProperties | undefined {
  const [before, after] = [base, shown].map(fileForm) as [PlainRecord, PlainRecord];
  const beside = new Set<string>(['id', 'type', ...KEYS_BEYOND_THEMES]);
  if (base.file === shown.file && base.scope === shown.scope) beside.add('file');
  if (before.url === after.url) beside.add('url');
  if (before.poster === after.poster && base.posterScope === shown.posterScope) beside.add('poster');
  const keys = [...new Set([...Object.keys(after), ...Object.keys(before)])].filter(
    (key) => !beside.has(key) && PRESENTATION_OBJECT_SOURCE_KEYS[shown.type].has(key),
  );
  if (keys.every((key) => sameData(before[key], after[key])) && beside.has('file') && beside.has('poster')) {
    return undefined;
  }
  const changes = minimalOverride(base, Object.fromEntries(keys.map((key) => [key, after[key] ?? null])));
  if (!changes) return undefined;
  const { poster } = changes;
  return {
    ...changes,
    ...(typeof changes.file === 'string' && { file: file ?? pathInTheme(changes.file, shown.scope, themeFile) }),
    ...(typeof poster === 'string' && { poster: pathInTheme(poster, shown.posterScope, themeFile) }),
  };
}

/** The files that the slide's layout gave a picture of the master, one for each scheme. */
function layoutFile(layout: LayoutRecord | undefined, slide: ResolvedSlide, { id }: SlideObject): unknown {
  const isOfSlide = ownEntry(slide.provenance.objects, id)?.appliedOverrides?.includes('file');
  const entry = ownEntry(layout?.scene.objects, id);
  return isOfSlide || entry?.type !== 'override' ? undefined : entry.properties.file;
}

function pathInTheme(path: string, scope: SlideObject['scope'], themeFile: ThemeFile): string {
  return scope === 'theme' ? path : themeFile(path);
}

// What the layout has itself

function ownEntryOf(
  shown: SlideObject,
  slide: ResolvedSlide,
  layout: LayoutRecord | undefined,
  themeFile: ThemeFile,
): OwnObjectEntry {
  const { file, scope, posterScope, webVideo, type } = shown;
  const before = ownEntry(layout?.scene.objects, shown.id);
  const provenance = ownEntry(slide.provenance.objects, shown.id);
  const old = before?.type === 'own' && provenance?.level === 'layout' && !provenance.kept ? before : undefined;
  if (old && provenance?.overridden.every((property) => property === 'text')) return old;

  const isPlaceholder = old ? old.placeholder === true : isPlaceholderType(type);
  const keptFile = file === undefined || scope === 'theme' ? (old?.file ?? file) : themeFile(file);
  const left = new Set(KEYS_BEYOND_THEMES.map((key) => objectModelKey(type, key)));
  const object = Object.fromEntries(
    Object.entries(withoutShownBeside(shown)).flatMap(([key, value]) => {
      if (left.has(key)) return [];
      return [[key, key === 'poster' ? pathInTheme(value as string, posterScope, themeFile) : value]];
    }),
  ) as unknown as ObjectRecord;
  const poster = webVideo?.poster && pathInTheme(webVideo.poster, scope, themeFile);
  return {
    type: 'own',
    object,
    ...(isPlaceholder && { placeholder: true }),
    ...(keptFile !== undefined && { file: keptFile }),
    ...(webVideo && { webVideo: { ...webVideo, ...(poster && { poster }) } }),
  };
}
