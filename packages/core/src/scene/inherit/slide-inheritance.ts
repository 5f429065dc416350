/**
 * A slide meets its theme: what it inherits, with its own words and files in the placeholders and its changes applied.
 *
 * Nothing here throws for what an author wrote. A slide whose theme or layout can't be had stands alone; every other
 * problem leaves the rest of the slide intact.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { MASTER_FILE } from '../../base/names/member-paths.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import { IN_PRESENTATION_FILE, inThemeFile, slideRecordLocation } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { authorReason } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { PresentationRecord, SlideRecord } from '../../presentation/file/records.ts';
import { layoutFileName, layoutMissing, layoutUnread } from '../../themes/names.ts';
import {
  EMPTY_THEME_SCENE,
  type LayoutRecord,
  type ResolvedTheme,
  type ThemeFilePlace,
  type ThemeMaster,
} from '../../themes/records.ts';
import { selectedScheme, shownScheme } from '../../themes/schemes.ts';
import { renameSlideObjects } from '../references.ts';
import type {
  AppliedOverrides,
  HeldNames,
  KeptOverride,
  LayoutInheritance,
  OverrideProperties,
  OverrideWarning,
  SceneLevel,
  SlideInheritance,
  SlideInput,
  SlideOverrides,
} from '../resolution-types.ts';
import { isPictureFile, isWordFillType, orphanTextBlockIds, slideWordObjects } from '../word-objects.ts';
import { inheritedObjects, layoutPlaceholders } from './level-scene.ts';
import { applyObjectOverrides, levelOverrides } from './object-overrides.ts';
import { changesBesideFill, withColumnsForOwnType } from './placeholder-fill.ts';
import { withRoomForWords } from './room-for-words.ts';

/** The slide can't be laid over its theme; the issues say why, unless the theme's own reader does. */
export interface UninheritedSlide {
  /**
   * Empty when the theme as a whole was refused; callers tell the two outcomes apart by
   * `inherited`, not by the number of issues.
   */
  readonly issues: Issue[];
  readonly inherited?: undefined;
}

/** What is shown is a slide, or a page of the theme itself. */
export function scenePage({ themeDocument }: ResolvedTheme): SceneLevel {
  return themeDocument ?? 'slide';
}

/**
 * The order of steps matters. The scheme and the writable names come first, then the slide's
 * changes are split, then the layout is filled, and only then are the remaining changes applied,
 * since these depend on what the fill has used up. Problems gather in one `issues` array, which
 * travels on in the result so that later steps add to it.
 */
export function inheritanceOfSlide(
  record: PresentationRecord,
  source: SlideRecord,
  theme: ResolvedTheme,
  held: HeldNames = new Map(),
): SlideInheritance | UninheritedSlide {
  const issues: Issue[] = [];
  const path = slideRecordLocation(source.id);
  const { master } = theme;
  // Returns without an issue of its own, as the theme's reader tells why the theme was refused.
  if (theme.refusal) return { issues };
  const layout = theme.layouts.get(source.layout ?? '');
  if (!layout) return refusedLayout(source, theme, issues, path);

  const scheme = shownScheme(master, source.scheme, layout.scheme);
  reportUnknownScheme(source, layout, master, scheme, issues, path);
  const writable = slideWordObjects(source, layout);
  const writableText = new Set([...writable.placeholders, ...writable.tablePlaceholders, ...writable.own]);
  // Maps object ids to the names of text blocks that no longer have a place. A theme's page has no
  // earlier layout to keep words from. The ids in `held` are passed along for the choice of names.
  const keptWords = theme.themeDocument
    ? new Map<string, string>()
    : orphanTextBlockIds(source, layout, master, new Set(held.keys()));
  // Pairs whose id equals the name need no renaming and are left out. From here on `slide` is used
  // instead of `source`.
  const slide = renameSlideObjects(
    source,
    new Map([...keptWords].flatMap(([id, name]) => (id === name ? [] : [[name, id]]))),
  );
  // Placeholders made for something other than text. `splitSlideOverrides` needs them to tell
  // whether a file under a kept name is meant for the current layout.
  const others = layoutPlaceholders(layout).flatMap(({ id, type }) => (type === 'text' ? [] : [id]));
  const overrides = splitSlideOverrides(
    slide,
    new Set(keptWords.values()),
    new Set(writable.placeholders),
    new Set(others),
  );
  const input = slideInput(record, slide, writableText, overrides, theme);

  let inherited: LayoutInheritance;
  // Whatever is thrown while the theme's objects are laid out becomes a `render-failed` issue at
  // the slide's `layout` key, and the slide stands alone. Applying the slide's own changes happens
  // after this block.
  try {
    const given = inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout, { input, scheme });
    inherited = withRoomForWords(given, overrides.kept, slide, theme);
  } catch (error) {
    return refused(issues, 'render-failed', authorReason(error), source.id, [...path, 'layout']);
  }
  const applied = applySlideOverrides(record, slide, inherited, theme, overrides);
  const themeScope = theme.themeDocument !== undefined;
  return {
    record,
    slide,
    theme,
    path,
    issues,
    layout,
    scheme,
    themeScope,
    writable,
    writableText,
    keptWords,
    held,
    overrides,
    inherited,
    applied,
  };
}

// Refusals

function refusedLayout(slide: SlideRecord, theme: ResolvedTheme, issues: Issue[], path: KeyPath): UninheritedSlide {
  // A layout that is simply absent is told as unknown. One that exists but failed to read brings
  // its own code, reason and place, with defaults for the code and the reason.
  const key = slide.layout ?? '';
  const at = [...path, 'layout'];
  const failure = theme.layoutErrors?.get(key);
  if (!failure) return refused(issues, 'unknown-layout', layoutMissing(key), slide.id, at);
  const { code = 'invalid-layout', reason = layoutUnread(key) } = failure;
  return refused(issues, code, reason, slide.id, at, { ...failure, file: layoutFileName(key) });
}

function refused(
  issues: Issue[],
  code: string,
  message: AuthorMessage,
  slideId: string,
  at: KeyPath,
  place?: ThemeFilePlace & { readonly file: string },
): UninheritedSlide {
  // The issue points into the theme's file only when the failure knows a key path or a position
  // there; otherwise it points at the slide's `layout` key in the presentation file. With a
  // position but no path, the slide's path is still used for `at`.
  const isPlaced = place?.at !== undefined || place?.position !== undefined;
  const location = isPlaced ? inThemeFile(place!.file, place!.position) : IN_PRESENTATION_FILE;
  pushIssue(issues, 'error', 'theme', code, message, (isPlaced && place!.at) || at, { target: { slideId }, location });
  return { issues };
}

/**
 * At most one warning is given. A scheme named by the slide hides the layout's, so a stale one in
 * the layout is told only when the slide names none. `shown` is the scheme used instead.
 */
function reportUnknownScheme(
  { id, scheme }: SlideRecord,
  layout: LayoutRecord,
  master: ThemeMaster,
  shown: string,
  issues: Issue[],
  path: KeyPath,
): void {
  const target = { slideId: id };
  if (scheme !== undefined) {
    if (selectedScheme(master, scheme)) return;
    const message: AuthorMessage = { code: 'theme.scheme-stale', values: { scheme, shown } };
    const location = IN_PRESENTATION_FILE;
    pushIssue(issues, 'warning', 'theme', 'unknown-scheme', message, [...path, 'scheme'], { target, location });
  } else if (layout.scheme !== undefined && !selectedScheme(master, layout.scheme)) {
    const values = { layout: layout.key, scheme: layout.scheme };
    const location = inThemeFile(layoutFileName(layout.key));
    const message: AuthorMessage = { code: 'theme.layout-scheme-stale', values };
    pushIssue(issues, 'warning', 'theme', 'unknown-scheme', message, ['scheme'], { target, location });
  }
}

// What the slide says

/** The slide's changes: of what it inherits, of words that an earlier layout left, and those that wait for a layout. */
function splitSlideOverrides(
  { objects }: SlideRecord,
  keptNames: ReadonlySet<string>,
  textPlaceholders: ReadonlySet<string>,
  otherPlaceholders: ReadonlySet<string>,
): SlideOverrides {
  // Entries of type `override` only. An override marked with `placeholder-layout` that has nothing
  // else to say, and whose name is a text placeholder now, lands in none of the three.
  const inherited = new Map<string, OverrideProperties>();
  const kept = new Map<string, KeptOverride>();
  const waiting = new Set<string>();
  for (const [id, entry] of Object.entries(objects)) {
    if (entry.type !== 'override') continue;
    const { 'placeholder-layout': left, ...properties } = entry.properties;
    let changes: OverrideProperties = properties;
    if (keptNames.has(id)) {
      // One name can stand for two things: words kept from an earlier layout and a picture
      // placeholder of the new one. An override with a file and a colour is then divided: the file
      // goes to `inherited`, the colour to `kept`.
      if (otherPlaceholders.has(id) && typeof properties.file === 'string') {
        const { file, ...others } = properties; // the file is for the placeholder that has the name now
        inherited.set(id, { file });
        changes = others;
      }
      kept.set(id, { ...(typeof left === 'string' && { left }), changes });
    } else if (left === undefined) {
      inherited.set(id, changes);
    } else if (!textPlaceholders.has(id)) {
      // The change was made for a layout that the slide has left, and the current one has no text
      // placeholder of that name. It isn't applied, but `orderedSlideObjects` knows the id and
      // doesn't warn of it.
      waiting.add(id);
    } else if (Object.keys(changes).length > 0) {
      inherited.set(id, changes);
    }
  }
  return { inherited, kept, waiting };
}

/**
 * Gathers what `fillPlaceholders` needs. Blocks that aren't writable are left out, and a null file
 * isn't a fill: it stays in the changes and is applied later. A type is passed on only when no
 * picture file stands beside it, as the picture decides what is shown.
 */
function slideInput(
  { format }: PresentationRecord,
  { text }: SlideRecord,
  writableText: ReadonlySet<string>,
  { inherited }: SlideOverrides,
  { themeDocument }: ResolvedTheme,
): SlideInput {
  const changes = [...inherited];
  return {
    text: new Map(Object.entries(text).filter(([name]) => writableText.has(name))),
    files: new Map(changes.flatMap(([id, { file }]) => (typeof file === 'string' ? [[id, file]] : []))),
    types: new Map(
      changes.flatMap(([id, { type, frame, file }]) =>
        isWordFillType(type) && !isPictureFile(file) ? [[id, { type, ...(frame ? { frame } : {}) }]] : [],
      ),
    ),
    format,
    ...(themeDocument && { fileScope: 'theme' }),
  };
}

/**
 * Turns entries into changes by id, where null means removal. Removing an id that isn't inherited
 * is dropped silently. Overrides of kept words and waiting ones aren't in `inherited`, so they
 * don't reach the inherited objects.
 */
function applySlideOverrides(
  { format }: PresentationRecord,
  { objects }: SlideRecord,
  { objects: inheritedList, slideFilled, slideTyped }: LayoutInheritance,
  theme: ResolvedTheme,
  { inherited }: SlideOverrides,
): AppliedOverrides {
  const ids = new Set(inheritedList.map(({ id }) => id));
  const changes = Object.entries(objects).flatMap(([id, entry]): [string, OverrideProperties | null][] => {
    if (entry.type === 'removal') return ids.has(id) ? [[id, null]] : [];
    const properties = inherited.get(id);
    // What the fill has used must not be applied twice. For a placeholder typed as a table, for
    // example, a frame of x, y, width and height is cut down to x and y, as the size already lies
    // in its columns and rows.
    return properties ? [[id, changesBesideFill(properties, slideTyped.has(id))]] : [];
  });
  const options = { format, page: scenePage(theme), filesGiven: slideFilled };
  // Columns are divided last, because that step reads which properties the slide has overridden.
  return withColumnsForOwnType(applyObjectOverrides(inheritedList, levelOverrides(changes), options), theme.master);
}

// Telling

export function pushOverrideWarnings({ issues, slide, path, layout, inherited, applied }: SlideInheritance): void {
  // Each warning is told in the file that caused it. Those of the slide get its path in front;
  // those of the master or the layout keep a path within the theme's file.
  for (const warning of inherited.overrideWarnings) {
    const { objectId, code, message, at = [], level } = warning;
    const target = { slideId: slide.id, objectId };
    if (level === 'slide') {
      pushIssue(issues, 'warning', 'velc', code, message, [...path, ...at], { target });
    } else if (code === 'inherited-id-collision') {
      const location = inThemeFile(layoutFileName(layout.key));
      pushIssue(issues, 'error', 'theme', code, message, at, { target, location, disposition: 'skip-object' });
    } else {
      const isOfMaster = level === 'master';
      const location = inThemeFile(isOfMaster ? MASTER_FILE : layoutFileName(layout.key));
      // A layout's message is wrapped so that it names the layout.
      const told: AuthorMessage = isOfMaster
        ? message
        : { code: 'theme.layout-warning', values: { layout: layout.key, reason: message } };
      pushIssue(issues, 'warning', 'theme', code, told, at, { target, location });
    }
  }
  for (const warning of applied.warnings) pushChangeWarning(issues, path, slide.id, warning);
}

/** `name` is what the file calls the object, where that isn't its id. */
export function pushChangeWarning(
  issues: Issue[],
  path: KeyPath,
  slideId: string,
  { objectId, code, message, property }: OverrideWarning,
  name = objectId,
): void {
  // A change of `color` on `title` is told at the slide's path followed by `overrides`, `title`,
  // `color`; without a property the path ends at the name.
  const at = [...path, 'overrides', name, ...(property === undefined ? [] : [property])];
  pushIssue(issues, 'warning', 'velc', code, message, at, { target: { slideId, objectId } });
}

/**
 * Undefined means that there is no such block, which differs from an empty one: `objectWords`
 * picks the file to blame by it.
 */
export function slideText({ text }: SlideRecord, name: string): string | undefined {
  return ownEntry(text, name);
}
