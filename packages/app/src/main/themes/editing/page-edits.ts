/** Edits of a theme's pages: what their files say beside the scene, and which pages there are. */
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { batchMembers, type OperationRecord, type OperationType } from '@velmora/core/edits/operations';
import type { ThemeFileEdit, ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import type { LayoutSetting, MasterOperation, ThemeTarget } from '@velmora/core/edits/themes/operations';
import { applyLayoutSetting, applyMasterSetting, fileInScheme } from '@velmora/core/edits/themes/settings';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Background } from '@velmora/core/objects/records/backgrounds';
import { layoutFileName, layoutMissing, themeFileKey } from '@velmora/core/themes/names';
import type { LayoutRecord } from '@velmora/core/themes/records';
import type { ThemeSetting } from '../../../shared/contracts/theme-editing.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { OperationStaging } from '../../edits/staging.ts';
import { addThemePage, replaceThemePage } from '../../edits/theme-document.ts';
import { freeKey } from '../operations/theme-files.ts';
import { blankLayout, filePage, layoutPage, MASTER_PAGE, masterPage, shownLayouts } from './session-files.ts';

/** What objects on a page take. Pages have no steps, comments or sections, and come and go by edits of the theme. */
const PAGE_OPERATIONS: ReadonlySet<OperationType> = new Set<OperationType>([
  'deleteObjects',
  'deleteTableColumns',
  'deleteTableRows',
  'duplicateObjects',
  'groupObjects',
  'insertObject',
  'insertTableColumns',
  'insertTableRows',
  'pasteObjects',
  'reorderObjects',
  'reparentObjects',
  'replaceMedia',
  'replaceText',
  'replaceWebVideo',
  'revertObjects',
  'setObjectFlags',
  'setObjectName',
  'setTableAlignment',
  'setText',
  'transformObjects',
  'ungroupObjects',
  'updateObjectProperties',
]);

/** The page that the operation edits. */
export function pageOfOperation(operation: OperationRecord): string {
  // A batch counts as one edit as long as all its members name the same page. Two setText members
  // for page a leave one id in the set; one for a and one for b leave two, and the edit is refused
  // below.
  const pages = new Set<string>();
  for (const member of batchMembers(operation)) {
    // The type is checked for each member, so one that pages don't take refuses the whole batch
    // before anything is written.
    if (!PAGE_OPERATIONS.has(member.type) || !('slideId' in member)) {
      throw new TypeError(`A theme document takes no ${member.type}`);
    }
    pages.add(member.slideId);
  }
  // Only the first two ids matter: no first one means an empty batch, and a second one means that
  // several pages are meant. Both throw.
  const [page, another] = pages;
  if (page === undefined || another !== undefined) throw new TypeError('A theme edit is about one page');
  return page;
}

interface PageOrigin {
  readonly handles: SharedDocumentHandles;
  readonly origin: unknown;
}

/**
 * What a write needs besides the files: the document to write into, the origin its transactions
 * carry, and the names that are already spoken for.
 */
export interface PageWrite extends PageOrigin {
  /** Ids that no object may get. */
  readonly taken: ReadonlySet<string>;
  /** Keys of files that no page can show. */
  readonly pageless: Iterable<string>;
}

/**
 * Writes settings of one page, or adds and removes layouts.
 *
 * @returns the page that is there to be shown then, where it is another one
 */
export function writeSettings(
  files: ThemeFiles,
  target: ThemeTarget,
  settings: readonly ThemeSetting[],
  write: PageWrite,
): string | undefined {
  // Adding and removing layouts are requests of their own. They are recognised by the first
  // setting, and neither the target nor further settings play a part then.
  const [only] = settings;
  if (only?.type === 'createLayout') return createLayout(files, only, write);
  if (only?.type === 'deleteLayouts') return deleteLayouts(files, only.keys, write);
  if (target.kind === 'master') {
    // Each setting works on the record that the one before it gave, and the page is replaced once
    // at the end. A name and a background set together are thus one change of the page.
    const master = settings.reduce((parsed, setting) => {
      return applyMasterSetting(parsed.record, withFile(setting, parsed.record.background) as MasterOperation);
    }, files.parsed);
    replaceThemePage(write.handles, masterPage(files), masterPage({ parsed: master }), write.origin);
    return undefined;
  }
  const before = readableLayout(files, target.key);
  const after = settings.reduce((layout, setting) => {
    // A layout without a background of its own shows the master's, so a picture set here builds on
    // that one and takes over its fill and the look of its image.
    const change = withFile(setting, layout.background ?? files.parsed.record.background) as LayoutSetting;
    return applyLayoutSetting(layout, change, files.parsed.record, write.taken);
  }, before);
  replaceThemePage(write.handles, layoutPage(before, files), layoutPage(after, files), write.origin);
  return undefined;
}

/**
 * Tells apart a layout that has no file from one whose file is there but gave no record, so that
 * the author gets the message that fits. Callers rely on it throwing before they write.
 */
export function readableLayout({ layouts }: ThemeFiles, key: string): LayoutRecord {
  const file = layouts.get(key);
  if (!file) throw new AuthorError(layoutMissing(key));
  if (!file.layout) throw new AuthorError(text.themeMessages.duplicateUnreadable(layoutFileName(key)));
  return file.layout;
}

/** A picture for the background is a change of the background that is shown. */
function withFile(setting: ThemeSetting, shown: Background | undefined): ThemeSetting {
  if (setting.type !== 'setBackgroundFile') return setting;
  const { scheme, file, opacity } = setting;
  // The opacity of the setting counts only where no picture is shown yet; otherwise the shown
  // image keeps its own look. An opacity of 1 isn't written: 0.5 gives an image with opacity 0.5,
  // and 1 gives one without the property.
  const { image = { ...(opacity !== undefined && opacity !== 1 && { opacity }) } } = shown ?? {};
  // Without a scheme the file is for all of them. With one, it is combined with the file shown so
  // far.
  const files = scheme === null ? file : fileInScheme(image.file, scheme, file);
  return { type: 'setBackground', background: { ...shown, image: { ...image, file: files } } };
}

// Layouts that come and go

function createLayout(
  files: ThemeFiles,
  { name: given, from }: Extract<ThemeSetting, { readonly type: 'createLayout' }>,
  { handles, origin, pageless }: PageWrite,
): string {
  const name = oneLineName(given);
  if (name === '') throw new AuthorError({ code: 'name.empty' });
  const source = from === undefined ? undefined : readableLayout(files, from);
  // Keys are compared without regard to case, so "Title" and "title" clash. Files that no page can
  // show still hold their names, and the master's page id is included because pages of both kinds
  // share one list.
  const taken = new Set([...files.layouts.keys(), ...pageless, MASTER_PAGE].map(caselessKey));
  const key = freeKey(name, 'layout', { clashes: (candidate) => taken.has(caselessKey(candidate)) });
  addThemePage(handles, layoutPage({ ...(source ?? blankLayout(key)), key, name }, files), origin);
  if (source) {
    // The copy goes directly behind its source: with a, b, c shown and a copy of b, the order
    // becomes a, b, copy, c. A blank layout leaves the order as it is.
    const keys = shownLayouts(files).flatMap((each) => (each.layout === source ? [each.key, key] : [each.key]));
    orderLayouts(files, keys, { handles, origin });
  }
  return key;
}

function deleteLayouts(files: ThemeFiles, keys: readonly string[], { handles, origin }: PageOrigin): string {
  // All keys are checked before the first page goes, so one unknown key leaves everything in
  // place.
  for (const key of keys) if (!files.layouts.has(key)) throw new AuthorError(layoutMissing(key));
  const gone = new Set(keys);
  removePages(gone, { handles, origin });
  const order = files.parsed.master.layoutOrder;
  // The order is written again only if it names a removed layout. A theme without an order doesn't
  // get one here.
  if (order?.some((key) => gone.has(key))) {
    const left = order.filter((key) => !gone.has(key));
    orderLayouts(files, left, { handles, origin });
  }
  // The page to show next is the first remaining one behind the first removed, else the one before
  // it, else the master. Of a, b, c, d, removing b and c leads to d, and removing d leads to c.
  const shown = shownLayouts(files).map(({ key }) => key);
  const place = shown.findIndex((key) => gone.has(key));
  const behind = shown.slice(place).find((key) => !gone.has(key));
  return behind ?? shown.slice(0, place).at(-1) ?? MASTER_PAGE;
}

/**
 * The order of layouts is kept with the master, so changing it replaces the master's page and none
 * of the layouts.
 */
function orderLayouts(files: ThemeFiles, keys: readonly string[], { handles, origin }: PageOrigin): void {
  const parsed = applyMasterSetting(files.parsed.record, { type: 'setLayoutOrder', keys });
  replaceThemePage(handles, masterPage(files), masterPage({ parsed }), origin);
}

// Files that others wrote

/** Brings the pages to what other programs have written into their files. */
export function takeInThemeFiles(
  files: ThemeFiles,
  disk: ThemeFiles,
  changed: readonly ThemeFileEdit[],
  { handles, origin }: PageOrigin,
): ThemeFiles {
  // A copy, so that the files passed in stay as they were; they still serve as the earlier state
  // in the replacements below.
  const layouts = new Map(files.layouts);
  const isMasterNew = changed.some(({ file }) => file === MASTER_FILE);
  if (isMasterNew) replaceThemePage(handles, masterPage(files), masterPage(disk), origin);
  const gone = new Set<string>();
  for (const { file } of changed) {
    if (file === MASTER_FILE) continue;
    const key = themeFileKey(file);
    // Which of the two exist decides: only the later one adds a page, both replace it, and without
    // a later one the page is removed, together with the others, after the loop.
    const [before, after] = [files.layouts.get(key), disk.layouts.get(key)];
    if (!after) gone.add(key);
    else if (before) replaceThemePage(handles, filePage(before, files), filePage(after, disk), origin);
    else addThemePage(handles, filePage(after, disk), origin);
    if (after) layouts.set(key, after);
    else layouts.delete(key);
  }
  removePages(gone, { handles, origin });
  // Text and parsed record come from the same side, so they always belong together. Where the
  // master isn't among the changed files, both stay as they were.
  const master = isMasterNew ? disk : files;
  return { masterText: master.masterText, parsed: master.parsed, layouts };
}

function removePages(gone: ReadonlySet<string>, { handles, origin }: PageOrigin): void {
  const staged = new OperationStaging(handles);
  const { sections, slides } = staged.navigation;
  const left = slides.filter(({ id }) => !gone.has(id));
  // Where no page goes, nothing is staged and no transaction is made.
  if (left.length === slides.length) return;
  staged.stageNavigation({ sections, slides: left });
  handles.doc.transact(() => staged.commit(), origin);
}
