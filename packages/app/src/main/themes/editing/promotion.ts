/**
 * What slides hand over to their theme: an object that all slides of the layout show from then on, or a background for
 * every slide. The theme's pages and the slides change in one step.
 */
import { randomUUID } from 'node:crypto';
import { namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { unreadObjectsRefusal } from '@velmora/core/edits/newer-content';
import { joinOperations } from '@velmora/core/edits/operations';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { idAsPlaceholder } from '@velmora/core/edits/themes/placeholder-ids';
import { promotionKinds } from '@velmora/core/edits/themes/promotion-kinds';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { KEYS_BEYOND_THEMES } from '@velmora/core/objects/catalogue/key-families';
import { holdsWords } from '@velmora/core/objects/object-words';
import { groupOf } from '@velmora/core/objects/parents';
import type { Background } from '@velmora/core/objects/records/backgrounds';
import { objectModelKey } from '@velmora/core/objects/records/object-key-names';
import type { ObjectEntry, ObjectRecord, OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { renameSlideObjects } from '@velmora/core/scene/references';
import { fileForm } from '@velmora/core/scene/inherit/file-form';
import type { LayoutRecord, MasterRecord } from '@velmora/core/themes/records';
import type { Promotion } from '../../../shared/contracts/theme-editing.ts';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import { layoutPlaceholderFills } from '../../../shared/document/write-slide.ts';
import { stageSlideRecord } from '../../edits/slide-record-writes.ts';
import { OperationStaging } from '../../edits/staging.ts';
import type { FileChange } from '../../history/session-history.ts';
import type { FileEdit } from '../../runtime/editing-session/file-steps.ts';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { bringFiles } from './bring-files.ts';
import { readableLayout } from './page-edits.ts';
import type { PageRecords } from './page-steps.ts';
import type { ThemeEditSession } from './session.ts';

/**
 * Gives the path in the theme for a path that the slide uses.
 */
type Rename = (path: string) => string;
/**
 * Works out the pages from the files as they are when the step is turned, not as they were when it
 * was first made.
 */
type PagesOf = (files: ThemeFiles) => PageRecords;

/** @returns the step, when anything changed */
export function promote(
  session: EditingSession,
  theme: ThemeEditSession,
  promotion: Promotion,
): Promise<string | undefined> {
  return session.changeThemeFiles(async () => {
    // Looked up inside the callback, so it is the slide as it is when the change is made. It may
    // be gone by then.
    const slide = session.host.core.document.slides.find(({ id }) => id === promotion.slideId);
    if (!slide) throw new AuthorError(text.themeMessages.promotion.slideGone);
    if (promotion.action === 'applyBackgroundToAll') return backgroundForAll(session, theme, slide);
    return objectForLayout(session, theme, slide, promotion);
  });
}

/** The part of the step that changes the theme. */
async function changedPages(theme: ThemeEditSession, redo: PagesOf, undo: PagesOf): Promise<FileChange> {
  // One id for all turns of this change, so that undoing and redoing are known to the theme as the
  // same step.
  const step = `promotion-${randomUUID()}`;
  const change: FileChange = {
    turn: async (direction) => theme.rewrite({ step, direction }, direction === 'redo' ? redo : undo),
  };
  // The change is made here for the first time. If it fails, no step is returned, and the slides
  // stay untouched.
  await change.turn('redo');
  return change;
}

// Objects

async function objectForLayout(
  session: EditingSession,
  theme: ThemeEditSession,
  given: SlideRecord,
  { objectId, action }: Extract<Promotion, { readonly objectId: string }>,
): Promise<FileEdit> {
  const isPlaceholder = action === 'addToLayoutAsPlaceholder';
  // Everything that can refuse the object comes before bringFiles, so a refusal brings no files
  // into the theme.
  const { object: promoted } = promotedEntry(session, theme, given, objectId, isPlaceholder);
  const id = idInLayout(session, theme, given, promoted, isPlaceholder);
  // From here on the object goes by its id in the layout. The document still has it under objectId
  // until writeSlide runs, which is why both are needed below.
  const slide = withObjectCalled(given, objectId, id);
  const entry = slide.objects[id] as OwnObjectEntry;
  const { label } = text.commands[isPlaceholder ? 'add-to-layout-as-placeholder' : 'add-to-layout-as-artwork'];
  const words = ownEntry(slide.text, id);
  // Keys that themes don't take are left out of the layout's object. The original entry keeps
  // them, and withInherited puts those that the slide needs into its override.
  const left = new Set(KEYS_BEYOND_THEMES.map((key) => objectModelKey(entry.object.type, key)));
  const object = Object.fromEntries(Object.entries(entry.object).filter(([key]) => !left.has(key)));
  // Used twice: bringFiles is given the function itself, and the entry for the layout is then
  // built with the paths that it settled on.
  const placed = (rename: Rename): OwnObjectEntry => entryInTheme({ ...entry, object: object as never }, rename);
  const files = await bringFiles(placed, theme.folders);
  const inLayout: OwnObjectEntry = { ...placed(files.rename), ...(isPlaceholder && { placeholder: true }) };

  // The objects as the slide shows them, in their order, with the new id in the old place. This
  // keeps the object's position when it comes from the layout.
  const shown = session.presentation.slides
    .find((each) => each.id === slide.id)!
    .objects.map((each) => (each.id === objectId ? id : each.id));
  const change = await changedPages(
    theme,
    (now) => {
      // The layout is read at each turn, so redoing adds the object to what the layout says then
      // and keeps other changes made to it.
      const layout = readableLayout(now, slide.layout);
      // The object goes to the end of the order if the layout has one. Its text is added only
      // where it holds words.
      const { objects, text: texts, order } = layout.scene;
      const scene = {
        objects: namedRecord([...Object.entries(objects), [id, inLayout] as const]),
        text: namedRecord([...Object.entries(texts), ...(holdsWords(words) ? [[id, words!] as const] : [])]),
        ...(order && { order: [...order, id] }),
      };
      return { layouts: [{ ...layout, scene }] };
    },
    (now) => {
      // Undoing takes out just this id instead of restoring the old layout, so whatever else is in
      // it stays.
      const layout = readableLayout(now, slide.layout);
      const { objects, text: texts, order } = layout.scene;
      const scene = {
        objects: without(objects, id),
        text: without(texts, id),
        ...(order && { order: order.filter((each) => each !== id) }),
      };
      return { layouts: [{ ...layout, scene }] };
    },
  );
  return {
    name: label,
    files: change,
    // Deferred until the step is made, after the theme's page already has the object. It is given
    // the old id to find the slide's own object, and the record with the new one to write.
    write: () => writeSlide(session, objectId, withInherited(slide, entry, { isPlaceholder, shown })),
  };
}

/** The slide's own object, if the layout can have it. */
function promotedEntry(
  session: EditingSession,
  theme: ThemeEditSession,
  slide: SlideRecord,
  id: string,
  isPlaceholder: boolean,
): OwnObjectEntry {
  const words = text.themeMessages.promotion;
  const refuse = (reason: string): never => {
    throw new AuthorError(reason);
  };
  // The layout has to have a readable record, on which idInLayout and the turns of the step
  // depend.
  if (!theme.files.layouts.get(slide.layout)?.layout) refuse(words.noLayout);
  const shown = session.presentation.slides
    .find((each) => each.id === slide.id)
    ?.objects.find((each) => each.id === id);
  // Returned and not just called, because TypeScript doesn't narrow the type after a call of a
  // function declared this way. The check of the entry further down does the same.
  if (!shown) return refuse(words.objectGone);
  const { type } = shown;
  const kind = text.layers.kinds[type];
  // Neither a group nor an object inside one can be handed over.
  if (type === 'group' || groupOf(shown) !== undefined) refuse(words.kindStaysOnSlide(kind));
  const kinds = promotionKinds(type);
  if (!kinds.artwork && !kinds.placeholder) refuse(words.layoutKinds(kind));
  // The slide may show the object without owning it. One that comes from the layout or the master,
  // changed on the slide or not, has no own entry and is refused.
  const entry = ownEntry(slide.objects, id);
  if (entry?.type !== 'own') return refuse(words.onlyOwnObjects);
  const others = session.host.core.document.slides.filter((each) => each !== slide && each.layout === slide.layout);
  // Other slides of the layout may have content under this id that couldn't be read. The layout's
  // object would meet it there, so the promotion is refused.
  if (others.some(({ unreadObjects }) => unreadObjects?.includes(id))) {
    throw new AuthorError(unreadObjectsRefusal(session.host.core.document.format, 'promotion', [id]));
  }
  if (entry.retained) refuse(words.sourceExtensions);
  const { 'add-to-layout-as-artwork': artwork, 'add-to-layout-as-placeholder': placeholder } = text.commands;
  if (isPlaceholder && !kinds.placeholder) refuse(words.artworkOnly(artwork.label));
  if (!isPlaceholder && !kinds.artwork) refuse(words.placeholderOnly(kind, placeholder.label));
  // Artwork needs its picture or video at once. A placeholder may be empty, since slides fill it.
  const needsFile = type === 'image' || type === 'video';
  if (!isPlaceholder && needsFile && entry.file === undefined) refuse(words.chooseMedia);
  return entry;
}

/**
 * Placeholders are called as in other layouts. Another id where other slides have objects of this one, too: these would be
 * taken for the layout's.
 */
function idInLayout(
  { host }: EditingSession,
  theme: ThemeEditSession,
  slide: SlideRecord,
  object: ObjectRecord,
  isPlaceholder: boolean,
): string {
  const others = host.core.document.slides.filter((each) => each !== slide && each.layout === slide.layout);
  const { parsed, layouts } = theme.files;
  const scenes = [parsed.record.scene, layouts.get(slide.layout)!.layout!.scene];
  // Ids on other slides of the layout, on the master and on the layout itself can't be had. Those
  // of this slide are only in used, so its object may keep its own id.
  const taken = new Set([...others, ...scenes].flatMap(({ objects }) => Object.keys(objects)));
  const used = new Set([...taken, ...Object.keys(slide.objects), ...Object.keys(slide.text)]);
  const wanted = isPlaceholder ? idAsPlaceholder(object, used) : object.id;
  // An object called logo stays logo if only this slide has one. If another slide of the layout
  // has a logo too, a new id is made from it that avoids all in use.
  return taken.has(wanted) ? mintId(wanted, used) : wanted;
}

function withObjectCalled(slide: SlideRecord, id: string, to: string): SlideRecord {
  if (id === to) return slide;
  // The references come first; the object's key, the id inside its record and the key of its text
  // are then changed here, as all of them have to agree.
  const renamed = renameSlideObjects(slide, new Map([[id, to]]));
  const objects = Object.entries(renamed.objects).map(([key, entry]): [string, ObjectEntry] => {
    if (key !== id || entry.type !== 'own') return [key, entry];
    return [to, { ...entry, object: { ...entry.object, id: to } as ObjectRecord }];
  });
  const words = Object.entries(renamed.text).map(([key, text]) => [key === id ? to : key, text] as const);
  return { ...renamed, objects: namedRecord(objects), text: namedRecord(words) };
}

function entryInTheme({ object, file, webVideo, ...entry }: OwnObjectEntry, rename: Rename): OwnObjectEntry {
  // Paths can stand in three places: the poster in the object, the file of the entry, and the
  // poster of a web video. Each has to be renamed, or the theme would point to a file outside it.
  const { poster } = object as { readonly poster?: unknown };
  return {
    ...entry,
    object: { ...object, ...(typeof poster === 'string' && { poster: rename(poster) }) } as ObjectRecord,
    ...(typeof file === 'string' && { file: rename(file) }),
    ...(webVideo && { webVideo: { ...webVideo, ...(webVideo.poster && { poster: rename(webVideo.poster) }) } }),
  };
}

/** The slide with the layout's object in place of its own. A placeholder goes on showing what the slide has put there. */
function withInherited(
  slide: SlideRecord,
  { object, file }: OwnObjectEntry,
  { isPlaceholder, shown }: { readonly isPlaceholder: boolean; readonly shown: readonly string[] },
): SlideRecord {
  const { id } = object;
  const form: PlainRecord = fileForm({ ...object, ...(typeof file === 'string' && { file }) });
  // A placeholder keeps its file and the keys that themes don't take; for artwork only the model
  // stays on the slide.
  const kept = isPlaceholder ? ['file', ...KEYS_BEYOND_THEMES] : ['model'];
  const properties = Object.fromEntries(kept.flatMap((key) => (form[key] === undefined ? [] : [[key, form[key]]])));
  // With nothing to keep there is no entry at all, and the slide simply shows the layout's object.
  const override: [string, ObjectEntry][] =
    Object.keys(properties).length > 0 ? [[id, { type: 'override', properties }]] : [];
  // The shown order leads, and ids known only to the slide's order follow: shown a, b and order b,
  // c give a, b, c. Text stays for a placeholder and goes for artwork, whose words are in the
  // layout now.
  return {
    ...slide,
    objects: namedRecord([...Object.entries(without(slide.objects, id)), ...override]),
    text: isPlaceholder ? slide.text : without(slide.text, id),
    order: [...new Set([...shown, ...(slide.order ?? [])])],
  };
}

/** The slide's object goes as though it had never been there, or the layout's would count as deleted on this slide. */
function writeSlide({ id: origin, host }: EditingSession, objectId: string, after: SlideRecord): void {
  const { handles, theme } = host;
  const registry = elementRegistry(handles.doc, after.id);
  const own = registry.objects.get(objectId);
  // Has to happen before the staging below reads the slide, so that the old object isn't part of
  // the difference that is written. If it is gone already, nothing is done.
  handles.doc.transact(() => own && registry.unmake(own), origin);
  const staged = new OperationStaging(handles);
  // Placeholders that the record fills are held first, unless the slide holds them already, and
  // the record is staged after them.
  for (const fill of layoutPlaceholderFills(after, theme.resolved)) {
    if (!staged.holdsPlaceholder(after.id, fill)) staged.holdPlaceholder(after.id, fill);
  }
  // Compares the slide as it is without the old object with how it is to be.
  stageSlideRecord(staged, after.id, staged.readSlide(after.id).record, after);
  handles.doc.transact(() => staged.commit(), origin);
}

function without<Value>(record: Readonly<Record<string, Value>>, id: string): Readonly<Record<string, Value>> {
  return namedRecord(Object.entries(record).filter(([key]) => key !== id));
}

// Backgrounds

async function backgroundForAll(
  { host }: EditingSession,
  theme: ThemeEditSession,
  slide: SlideRecord,
): Promise<FileEdit | undefined> {
  const before = theme.files;
  const { record: master } = before.parsed;
  // What the slide shows when it has no background of its own: the layout's, or else the master's.
  const inherited = before.layouts.get(slide.layout)?.layout?.background ?? master.background;
  // An inherited background is in the theme already, so it is used as it is, without renaming or
  // copying.
  const placed = (rename: Rename) => (slide.background ? backgroundInTheme(slide.background, rename) : inherited);
  const files = await bringFiles(placed, theme.folders);
  const background = placed(files.rename);
  // Only layouts with a background of their own are touched. These records also keep the old
  // backgrounds for undoing.
  const layouts = [...before.layouts.values()].flatMap(({ layout }) => (layout?.background ? [layout] : []));
  const own = host.core.document.slides.filter((each) => each.background);
  const isMasterSame = sameData(background, master.background);
  // If the master has this background and nothing covers it on a layout or slide, there is no
  // step.
  if (isMasterSame && layouts.length === 0 && own.length === 0) return undefined;

  const withBackground = <Page extends MasterRecord | LayoutRecord>(
    page: Page,
    shown: Background | undefined,
  ): Page => {
    // The property is taken out and not set to undefined, so a page without a background has no
    // such key.
    const { background: _background, ...others } = page;
    return { ...others, ...(shown && { background: shown }) } as Page;
  };
  // Makes the function for one direction. Redoing gives the master the new background and takes
  // away those of the layouts; undoing gives each its old one. Both change only the background of
  // the pages as they are then.
  const pages =
    (shown: Background | undefined, ofLayout: (layout: LayoutRecord) => Background | undefined): PagesOf =>
    (now) => ({
      master: withBackground(now.parsed.record, shown),
      layouts: layouts.map((layout) => withBackground(readableLayout(now, layout.key), ofLayout(layout))),
    });
  // The operation clears the backgrounds of the slides in the same step. They would go on covering
  // the master's otherwise.
  return {
    name: text.historySteps.applyBackground,
    files: await changedPages(
      theme,
      pages(background, () => undefined),
      pages(master.background, (layout) => layout.background),
    ),
    operation: joinOperations(
      own.map(({ id: slideId }) => ({
        type: 'updateSlideProperties',
        slideId,
        changes: [{ property: 'background', value: null }],
      })),
    ),
  };
}

/** Without what tells how a picture is made: themes have finished ones only. */
function backgroundInTheme({ fill, image }: Background, rename: Rename): Background {
  const making = new Set(KEYS_BEYOND_THEMES.map((key) => objectModelKey('image', key)));
  // The file is handled apart from the look because it is renamed. An image without a file isn't
  // passed on, and a background with only a fill stays just that.
  const { file, ...look } = image ?? {};
  const kept = Object.fromEntries(Object.entries(look).filter(([key]) => !making.has(key)));
  return {
    ...(fill && { fill }),
    ...(typeof file === 'string' && { image: { ...kept, file: rename(file) } }),
  };
}
