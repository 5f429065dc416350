/**
 * Looking through the themes of a presentation.
 *
 * Themes are the author's folders: other programs write them, and a cloud drive may bring them in pieces. So one bad
 * file is only an issue, and a reading counts when the folder was in the same state before and after it. Nothing is
 * kept between calls; whoever asks often keeps the revision with what was found.
 */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { compareText } from '@velmora/core/base/data/lists';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { isLayoutKey, isThemeKey, MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import {
  authorMessageOf,
  inFile,
  inFileMessage,
  missingKeyRefusal,
  readFailureReason,
} from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { ThemeDiscoveryError, type ThemeDiscoveryIssue } from '@velmora/core/themes/discovered';
import { themeFileTypeMessage } from '@velmora/core/themes/envelope';
import { themeJsonObject } from '@velmora/core/themes/file-head';
import { ThemeFileRefusal, themeFileRefusalMessage, themeFileRefusalPlace } from '@velmora/core/themes/file-refusals';
import { themeDocumentFilePaths } from '@velmora/core/themes/file-uses';
import { readThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { humanizeThemeKey, isMasterFile, themeFileKey, themeJsonId, themeJsonName } from '@velmora/core/themes/names';
import type { ThemeFilePlace } from '@velmora/core/themes/records';
import { throwForICloudPlaceholders } from '../files/cloud-placeholders.ts';
import { unlessMissing } from '../files/missing-files.ts';
import { ICloudFileUnavailableError } from '../files/read-errors.ts';
import { transientRetryWait } from '../files/retry.ts';
import { readBoundedText } from '../files/stable-reads.ts';
import type { DiscoveredLayout, DiscoveredTheme, MasterReading, ThemeJsonDocument } from './discovered-records.ts';
import { themeFileUseIssues } from './file-use-issues.ts';
import { duplicatesMessage, listedEntries, masterMissing, themeFolderFiles } from './folder.ts';
import { interruptedLayoutMoves } from './interrupted-moves.ts';
import { themeWorkspaceRevision } from './workspace-revision.ts';

/** Why a file wasn't even read as JSON of its kind. */
export interface UnreadThemeFile extends ThemeFilePlace {
  readonly code: string;
  readonly reason: AuthorMessage;
}

/**
 * What one look through the folders hands to the `read` of readThemeWorkspaceStably. A theme whose
 * master has no valid id is still in `themes`, with `id` left out; a folder without a usable
 * master is not, and shows only through `issues`.
 */
export interface DiscoveryInput {
  readonly root: string;
  readonly themes: readonly DiscoveredTheme[];
  readonly issues: readonly ThemeDiscoveryIssue[];
  /**
   * Sorted, without duplicates. Folders and files are noted before they are read, so those that
   * failed are in here as well.
   */
  readonly dependencyPaths: readonly string[];
  /** By absolute path. */
  readonly unread: ReadonlyMap<string, UnreadThemeFile>;
}

export interface ListedTheme {
  readonly themeKey: string;
  readonly id: string;
  readonly name: string;
  readonly themeRoot: string;
  readonly masterPath: string;
}

/**
 * Layouts and themes that can be offered. A theme without a valid id is in neither list, but the
 * issues that came up while its files were read stay in `issues`.
 */
export interface LayoutDiscovery {
  /** By path. */
  readonly layouts: readonly DiscoveredLayout[];
  readonly themes: readonly ListedTheme[];
  readonly dependencyPaths: readonly string[];
  readonly issues: readonly ThemeDiscoveryIssue[];
}

export interface ThemeDiscovery extends LayoutDiscovery {
  /**
   * Was the same before and after the reading, so it belongs to exactly the state that the other
   * members describe.
   */
  readonly workspaceRevision: string;
}

export function discoverThemeLayouts(presentationRoot: string): Promise<ThemeDiscovery> {
  return readThemeWorkspaceStably(presentationRoot, discoverLayouts);
}

// ——— Reading stably

const THEME_DISCOVERY_ATTEMPTS = 6;

/**
 * The least that a reading must bring along, so that the error for unreadable themes can carry it.
 * ThemeDiscoveryError has these members too, which is why a failed reading can supply them as
 * well.
 */
interface WithFindings {
  readonly issues: readonly ThemeDiscoveryIssue[];
  readonly dependencyPaths: readonly string[];
}

/** Reads until the themes were in one state from beginning to end. */
export async function readThemeWorkspaceStably<Result extends WithFindings>(
  presentationRoot: string,
  read: (input: DiscoveryInput) => Promise<Result> | Result,
): Promise<Result & { readonly workspaceRevision: string }> {
  const themes = join(presentationRoot, THEMES_FOLDER);
  // Lives outside of the loop: if the last attempt brings nothing, the final error still carries
  // what the latest attempt with findings had seen.
  let findings: WithFindings = { issues: [], dependencyPaths: [] };
  let failure: unknown;
  let hasChanged = false;
  const unreadable = (message: AuthorMessage, cause?: unknown) =>
    new ThemeDiscoveryError('unreadable-themes', message, findings, { cause });

  for (let attempt = 1; attempt <= THEME_DISCOVERY_ATTEMPTS; attempt++) {
    // Gets the number of attempts that have failed so far, from 1 to 5; the first attempt starts
    // without a wait.
    if (attempt > 1) await transientRetryWait(attempt - 1);
    try {
      const before = await themeWorkspaceRevision(themes);
      // An error is kept as a value here so that the second revision is taken in any case. Only
      // that tells whether the error belongs to a settled folder or came from files that were just
      // being replaced.
      const outcome = await outcomeOf(async () => read(await discoveryInput(presentationRoot)));
      if ('value' in outcome) findings = outcome.value;
      else if (outcome.error instanceof ThemeDiscoveryError) findings = outcome.error;
      const revision = await themeWorkspaceRevision(themes);
      hasChanged = revision !== before;
      // Set anew by each attempt, so that an error from an earlier one isn't given as the reason
      // when a later one read well but the folder changed meanwhile.
      failure = 'error' in outcome ? outcome.error : undefined;
      // Drops the outcome, good or bad, since it may mix two states. After the sixth attempt the
      // loop ends here with `hasChanged` still true, which leads to "themes.unstable".
      if (hasChanged) continue;
      if ('value' in outcome) return { ...outcome.value, workspaceRevision: revision };
      // Lands in the catch right below, which decides whether the error leaves at once or is worth
      // another attempt.
      throw failure instanceof ThemeDiscoveryError ? failure.inWorkspace(revision) : failure;
    } catch (error) {
      // A file that is away in iCloud ends the attempts at once, instead of using up all six with
      // their waits.
      if (error instanceof ICloudFileUnavailableError) throw unreadable(error.authorMessage, error);
      // A verdict of the reading itself, such as one about the contents, wouldn't change by
      // repeating it. Only "unreadable-themes" and errors of other kinds go round again.
      if (error instanceof ThemeDiscoveryError && error.code !== 'unreadable-themes') throw error;
      failure = error;
      // Needed when taking a revision fails: `hasChanged` would otherwise keep the value of the
      // attempt before, and a read failure would be told as an unstable folder.
      hasChanged = false;
    }
  }
  // Already has the right code and message, so it isn't wrapped a second time.
  if (!hasChanged && failure instanceof ThemeDiscoveryError) throw failure;
  // Stays null when the last attempt read well and only the folder had changed. Spreading null
  // adds nothing, so the message then has no `reason`.
  const reason = failure === undefined ? null : readFailureReason(failure);
  const path = themes;
  throw unreadable(
    hasChanged
      ? { code: 'themes.unstable', values: { path, attempts: THEME_DISCOVERY_ATTEMPTS, ...(reason && { reason }) } }
      : { code: 'themes.unread', values: { path, ...(reason && { reason }) } },
    failure,
  );
}

/**
 * Callers ask with `'error' in outcome` and not for the value of the error, so even a thrown
 * undefined counts as a failure. The work starts inside the try, which also catches what it throws
 * before its first await.
 */
async function outcomeOf<Value>(
  work: () => Promise<Value>,
): Promise<{ readonly value: Value } | { readonly error: unknown }> {
  try {
    return { value: await work() };
  } catch (error) {
    return { error };
  }
}

// ——— The folders

/** What a look through the folders notes on its way. */
interface Notes {
  readonly issues: ThemeDiscoveryIssue[];
  readonly dependencyPaths: Set<string>;
  readonly unread: Map<string, UnreadThemeFile>;
}

async function discoveryInput(root: string): Promise<DiscoveryInput> {
  const notes: Notes = { issues: [], dependencyPaths: new Set(), unread: new Map() };
  const themes = await listThemeFolders(root, notes);
  // The sorted list has to come after `...notes`, which would otherwise put the Set back in its
  // place.
  return { root, themes, ...notes, dependencyPaths: [...notes.dependencyPaths].sort(compareText) };
}

async function listThemeFolders(root: string, notes: Notes): Promise<DiscoveredTheme[]> {
  const folder = join(root, THEMES_FOLDER);
  // Looks for the name in the listing instead of opening the path: a disk that ignores letter case
  // would also open a folder that is spelled otherwise.
  const place = (await unlessMissing(() => listedEntries(root)))?.find(({ name }) => name === THEMES_FOLDER);
  // Through a link the themes would lie outside of the presentation, and its copies would have none.
  const entries = place?.isDirectory() ? ((await unlessMissing(() => listedEntries(folder))) ?? []) : [];
  // An entry that is a link isn't a directory for `Dirent`, so linked theme folders are passed
  // over without an issue, like names that aren't theme keys.
  const keys = entries.filter((entry) => entry.isDirectory() && isThemeKey(entry.name)).map(({ name }) => name);
  const themes: DiscoveredTheme[] = [];
  // One theme after the other, because all of them append to the same notes: the issues thus stand
  // in the order of the keys.
  for (const themeKey of keys.sort(compareText)) {
    const theme = await discoverTheme(join(folder, themeKey), themeKey, notes);
    if (theme) themes.push(theme);
  }
  return themes;
}

async function discoverTheme(root: string, themeKey: string, notes: Notes): Promise<DiscoveredTheme | undefined> {
  notes.dependencyPaths.add(root);
  const { documents, refusals, holdsMaster } = await readThemeFolderJson(root, themeKey, notes);
  const master = documents.find(({ type }) => type === 'master');
  if (!master) {
    // `holdsMaster` goes by the listing, `documents` by what could be read. A master that is there
    // but was refused has its issue already and mustn't be called missing too. Either way the
    // folder yields no theme.
    if (!holdsMaster) notes.issues.push({ code: 'missing-theme-master', message: masterMissing(themeKey), path: root });
    return undefined;
  }
  // Filled by the first call of `readMaster` and kept for the life of this object, a failure
  // included. The master's full content is parsed only if somebody asks for it.
  let reading: MasterReading | undefined;
  return {
    root,
    themeKey,
    ...(master.themeId !== undefined && { id: master.themeId }),
    name: master.themeJsonName,
    master,
    documents,
    unread: refusals,
    readMaster: () => (reading ??= readMaster(master.source, themeKey)),
  };
}

/**
 * Gives the error back as a value, so that it can be kept like a success and callers can go on
 * without the master.
 */
function readMaster(source: string, themeKey: string): MasterReading {
  try {
    return parseThemeMaster(source, { themeKey });
  } catch (error) {
    return { error };
  }
}

interface FolderReading {
  readonly documents: readonly ThemeJsonDocument[];
  readonly refusals: readonly AuthorMessage[];
  readonly holdsMaster: boolean;
}

async function readThemeFolderJson(folder: string, themeKey: string, notes: Notes): Promise<FolderReading> {
  const entries = await listedEntries(folder);
  const entryNames = entries.map(({ name }) => name);
  // Has to come before the files are picked. iCloud leaves a placeholder under another name, so a
  // master that is away would look like one that was never there.
  await throwForICloudPlaceholders(entryNames, folder, (name) => name.endsWith('.json'));

  const { names, duplicates } = themeFolderFiles(entries);
  for (const files of duplicates) {
    // The issue points to the first name in sorted order, which needn't be the one that counts: of
    // "Title.json" and "title.json" the second is read, whatever their order.
    notes.issues.push({
      code: 'invalid-theme-file',
      message: duplicatesMessage(files),
      path: join(folder, files[0]!),
    });
  }
  const reads = await sideBySide(names, async (fileName) => {
    const path = join(folder, fileName);
    notes.dependencyPaths.add(path);
    // The outcome is caught for each file by itself; otherwise the first failure would reject the
    // whole batch.
    const outcome = await outcomeOf(() => readBoundedText(path, 'Theme JSON', { containmentRoot: folder }));
    return { fileName, path, outcome };
  });

  const documents: ThemeJsonDocument[] = [];
  const refusals: AuthorMessage[] = [];
  for (const { fileName, path, outcome } of reads) {
    // Notes a refusal in three places: as an issue for the author, under its path so that
    // readDiscoveredLayouts can still list the layout, and among the messages of the theme itself.
    const refuse = (error: unknown, message: AuthorMessage) => {
      const { code, place } = themeFileRefusalPlace(error);
      notes.issues.push({ code, message, path, ...place });
      notes.unread.set(path, { code, reason: message, ...place });
      refusals.push(message);
    };
    if ('error' in outcome) {
      // The one read failure that isn't an issue of a single file: it ends this look, and
      // readThemeWorkspaceStably makes an "unreadable-themes" error of it if the folder held
      // still.
      if (outcome.error instanceof ICloudFileUnavailableError) throw outcome.error;
      refuse(outcome.error, inFile(`${THEMES_FOLDER}/${themeKey}/${fileName}`, outcome.error));
      continue;
    }
    const { text, bytes } = outcome.value;
    try {
      const members = themeJsonObject(text, fileName);
      const role = isMasterFile(fileName) ? 'master' : 'layout';
      // The file name decides the role and `type` may only confirm it. Without `type` a file
      // passes; a "title.json" that says "master" is refused.
      if (members.type !== undefined && members.type !== role) {
        const message = themeFileTypeMessage(role, fileName);
        notes.issues.push({ code: 'invalid-type', message, path, at: ['type'] });
        refusals.push(message);
        continue;
      }
      documents.push({ ...documentFacts(members, fileName, themeKey), source: text, bytes, path, themeRoot: folder });
      // Comes after the push on purpose: a bad id is an issue, but the master remains a document
      // and the theme is still found.
      if (role === 'master') noteThemeId(members, path, notes);
    } catch (error) {
      refuse(error, themeFileRefusalMessage(fileName, error));
    }
  }
  return { documents, refusals, holdsMaster: names.includes(MASTER_FILE) };
}

/**
 * Takes `velmora` over as `format` without checking it. An `id` counts only in the master and only
 * as a canonical lower-case UUID; in a layout it is ignored.
 */
function documentFacts(
  { velmora, name, id }: PlainRecord,
  fileName: string,
  themeKey: string,
): Omit<ThemeJsonDocument, 'source' | 'bytes' | 'path' | 'themeRoot'> {
  const key = themeFileKey(fileName);
  const isMaster = isMasterFile(fileName);
  return {
    fileName,
    documentKey: isMaster ? themeKey : themeJsonId(themeKey, key),
    type: isMaster ? 'master' : 'layout',
    format: velmora,
    themeJsonName: themeJsonName(name, humanizeThemeKey(isMaster ? themeKey : key)),
    ...(isMaster && isLowercaseCanonicalUuid(id) && { themeId: id }),
  };
}

/** Themes are told apart by their ids, so one without any is listed but not offered. */
function noteThemeId({ id }: PlainRecord, path: string, { issues }: Notes): void {
  if (isLowercaseCanonicalUuid(id)) return;
  const at = ['id'];
  // Only an absent id is a missing key. Null, a number or a UUID in capitals is there, but
  // invalid.
  const [code, reason]: [string, AuthorMessage] =
    id === undefined
      ? ['missing-key', missingKeyRefusal([], 'id').authorMessage]
      : ['invalid-uuid', { code: 'file.uuid', values: { at } }];
  issues.push({ code, message: inFileMessage(MASTER_FILE, reason), path, at });
}

// ——— Layouts

export async function discoverLayouts(input: DiscoveryInput): Promise<LayoutDiscovery> {
  // Copies, because this function appends to both and the input belongs to the caller.
  const issues = [...input.issues];
  const dependencyPaths = new Set(input.dependencyPaths);
  const layouts: DiscoveredLayout[] = [];
  // Layouts of the themes left out here aren't read at all. The filter is also what makes `id!`
  // further down hold.
  const themes = input.themes.filter(({ id }) => id !== undefined);
  for (const theme of themes) {
    const found = readDiscoveredLayouts(theme, input.unread, issues);
    layouts.push(...found);
    for (const { layout } of found) {
      for (const file of layout ? themeDocumentFilePaths(layout) : []) dependencyPaths.add(join(theme.root, file));
    }
    // Needs the complete `found`, refused layouts included, to tell which keys of the layout order
    // don't exist.
    issues.push(...(await themeFileUseIssues(theme, found)));
  }
  issues.push(...(await interruptedMoveIssues(input.root)));
  return {
    layouts: layouts.sort((a, b) => compareText(a.path, b.path)),
    themes: themes.map(({ themeKey, id, name, root, master }) => ({
      themeKey,
      id: id!,
      name,
      themeRoot: root,
      masterPath: master.path,
    })),
    dependencyPaths: [...dependencyPaths].sort(compareText),
    issues,
  };
}

function readDiscoveredLayouts(
  theme: DiscoveredTheme,
  unread: ReadonlyMap<string, UnreadThemeFile>,
  issues: ThemeDiscoveryIssue[],
): DiscoveredLayout[] {
  // Returns an entry for each layout, readable or not: one has `layout`, the other `error`. So a
  // broken file stays visible in lists instead of vanishing.
  const { root: themeRoot, themeKey } = theme;
  const read = theme.documents
    .filter(({ type }) => type === 'layout')
    .map(({ fileName, source, path, documentKey: id, themeJsonName: name }): DiscoveredLayout => {
      const key = themeFileKey(fileName);
      const facts = { id, key, name, path, themeRoot, themeKey };
      try {
        const { record, warnings } = readThemeLayout(source, key, fileName);
        issues.push(...warnings.map((warning) => ({ ...warning, path })));
        return { ...facts, layout: record };
      } catch (error) {
        // Only errors with a message for the author become issues. Others end this look, and
        // readThemeWorkspaceStably tries again.
        if (!authorMessageOf(error)) throw error;
        const { code, place } = themeFileRefusalPlace(error);
        issues.push({ code, message: themeFileRefusalMessage(fileName, error), path, ...place });
        return { ...facts, error };
      }
    });

  // `unread` holds the files of all themes, so each path is cut at the length of this root and
  // joined again to see whether it belongs here. With the root "/t/themes/calm",
  // "/t/themes/dusk/title.json" also yields "title.json", but joined again it is a path in "calm"
  // and drops out.
  const refused = [...unread].flatMap(([path, { code, reason, ...place }]): DiscoveredLayout[] => {
    const fileName = path.slice(themeRoot.length + 1);
    const key = themeFileKey(fileName);
    if (path !== join(themeRoot, fileName) || isMasterFile(fileName) || !isLayoutKey(key)) return [];
    const name = humanizeThemeKey(key);
    // Rebuilt from the noted parts. No issue is added, since readThemeFolderJson has already
    // reported this file.
    const error = new ThemeFileRefusal(reason, code, place);
    return [{ id: themeJsonId(themeKey, key), key, name, path, themeRoot, themeKey, error }];
  });
  return [...read, ...refused];
}

async function interruptedMoveIssues(root: string): Promise<ThemeDiscoveryIssue[]> {
  const code = 'interrupted-layout-move';
  try {
    const moves = await interruptedLayoutMoves(root);
    return moves.map(({ sourcePath, message }) => ({ code, message, path: sourcePath }));
  } catch (error) {
    const reason = readFailureReason(error);
    // That the search failed is an issue of its own, so the layouts found before it aren't lost.
    return [
      { code, message: { code: 'discovery.moves-uninspected', values: { path: root, ...(reason && { reason }) } } },
    ];
  }
}
