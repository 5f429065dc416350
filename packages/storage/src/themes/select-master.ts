/**
 * The master of the theme that a presentation uses: found, read, and told apart from every other state of the themes.
 * This is the one step of discovery that can fail, since without a master no slide can be drawn.
 */
import { lstatSync } from 'node:fs';
import { join } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { domainHash } from '@velmora/core/base/digests';
import { MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { authorMessageOf, readFailureReason } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { DiscoveredThemeMaster } from '@velmora/core/render/files';
import {
  ThemeDiscoveryError,
  type SelectedMaster,
  type SelectedTheme,
  type ThemeDiscoveryIssue,
  type ThemeIssue,
} from '@velmora/core/themes/discovered';
import { masterSourceRevision } from '@velmora/core/themes/envelope';
import { NewerFormatError, themeFileRefusalPlace } from '@velmora/core/themes/file-refusals';
import { masterFilePaths } from '@velmora/core/themes/file-uses';
import {
  resolvedTheme,
  type LayoutReadFailure,
  type LayoutRecord,
  type ThemeFilePlace,
  type ThemeMaster,
} from '@velmora/core/themes/records';
import { isWithinFolder, posixRelativePath } from '../files/folder-paths.ts';
import {
  discoverLayouts,
  readThemeWorkspaceStably,
  type DiscoveryInput,
  type LayoutDiscovery,
  type ThemeDiscovery,
} from './discovery.ts';
import { masterMissing } from './folder.ts';

/**
 * The revision of the workspace is known only when the stable reading is over, so selection works
 * without it and the callers get it afterwards.
 */
type FoundMaster = Omit<SelectedMaster, 'workspaceRevision'>;

/**
 * Selects the master without discovering the layouts. A theme that is refused ends in a
 * `ThemeDiscoveryError`, not in an empty result.
 */
export function discoverSelectedMaster(presentationRoot: string, themeKey: string): Promise<SelectedMaster> {
  return readThemeWorkspaceStably(presentationRoot, (input) => selectThemeMaster(input, themeKey));
}

/** The whole theme: its master, its layouts, and what is wrong with them. */
export async function discoverSelectedResolvedTheme(
  presentationRoot: string,
  themeKey: string,
): Promise<DiscoveredThemeMaster> {
  const { found, layouts, workspaceRevision } = await readThemeWorkspaceStably(presentationRoot, async (input) => {
    // Slides stand on one theme, and a presentation may have many.
    const discovery = await discoverLayouts({
      ...input,
      themes: input.themes.filter((each) => each.themeKey === themeKey),
    });
    const { issues, dependencyPaths } = discovery;
    // The master is selected with the issues and dependencies that came out of discovering the
    // layouts, so that the selected master carries them too.
    return {
      found: selectThemeMaster({ ...input, issues, dependencyPaths }, themeKey),
      layouts: discovery,
      issues,
      dependencyPaths,
    };
  });
  const selected = { ...found, workspaceRevision };
  return { selected, snapshot: selectedTheme(selected, layouts) };
}

export interface ThemeGallery extends ThemeDiscovery {
  /** By theme key: the master, or why it was refused. */
  readonly masters: ReadonlyMap<string, SelectedMaster | ThemeDiscoveryError>;
}

/**
 * Keeps a refused theme as a value in the map, so one broken master doesn't hide the others.
 * `found` is taken out of the result because its entries still lack the workspace revision, which
 * is added below to masters and refusals alike.
 */
export async function discoverThemeGallery(presentationRoot: string): Promise<ThemeGallery> {
  const { found, ...discovery } = await readThemeWorkspaceStably(presentationRoot, async (input) => {
    const layouts = await discoverLayouts(input);
    // Each selection gets the input's own issues and dependencies, not those in the result of
    // `discoverLayouts`.
    const masters = layouts.themes.map(({ themeKey }) => [themeKey, selectionOf(input, themeKey)] as const);
    return { ...layouts, found: masters };
  });
  const { workspaceRevision } = discovery;
  const masters = found.map(([themeKey, selection]): [string, SelectedMaster | ThemeDiscoveryError] => [
    themeKey,
    selection instanceof ThemeDiscoveryError
      ? selection.inWorkspace(workspaceRevision)
      : { ...selection, workspaceRevision },
  ]);
  return { ...discovery, masters: new Map(masters) };
}

function selectionOf(input: DiscoveryInput, themeKey: string): FoundMaster | ThemeDiscoveryError {
  try {
    return selectThemeMaster(input, themeKey);
  } catch (error) {
    // Only refusals become values. Anything else, such as an error without an author message,
    // still fails the whole gallery.
    if (error instanceof ThemeDiscoveryError) return error;
    throw error;
  }
}

// ——— Selecting

/** Links aren't followed, so a theme that one leads to isn't there. */
function linkedFolder(root: string, themeKey: string): AuthorMessage | undefined {
  // The outer folder is asked first, so if both are links the message names the themes folder.
  // `lstatSync` looks at the link itself, and a missing entry gives undefined instead of an error.
  const path = [THEMES_FOLDER, `${THEMES_FOLDER}/${themeKey}`].find((folder) =>
    lstatSync(join(root, folder), { throwIfNoEntry: false })?.isSymbolicLink(),
  );
  return path === undefined ? undefined : { code: 'file.linked', values: { path } };
}

/**
 * Ends in one of three ways: the facts of a master that could be read, a `ThemeDiscoveryError` for
 * a state that an author can mend, or the original error for everything else.
 */
function selectThemeMaster(input: DiscoveryInput, themeKey: string): FoundMaster {
  const { root, themes, issues, dependencyPaths, unread } = input;
  const theme = themes.find((each) => each.themeKey === themeKey);
  // Only builds the error; the callers throw it, which also lets the compiler see that `theme` is
  // defined further down.
  const refuse = (code: string, message: AuthorMessage, masterPlace?: ThemeFilePlace, cause?: unknown) => {
    // The same refusal gives the same revision. The master's bytes count as well, so an edit that
    // leaves the master broken in the same way, with the same message, still gives a new one.
    const state = [themeKey, code, JSON.stringify(message), theme?.master.bytes ?? ''];
    const refusalSnapshot = { selectionRevision: domainHash('velmora-theme-refusal-v1', state) };
    const details = { issues, dependencyPaths, refusalSnapshot, ...(masterPlace && { masterPlace }) };
    return new ThemeDiscoveryError(code, message, details, { cause });
  };
  const invalid = (reason: AuthorMessage | null): AuthorMessage => ({
    code: 'discovery.master-invalid',
    values: { path: [THEMES_FOLDER, themeKey, MASTER_FILE].join('/'), ...(reason && { reason }) },
  });

  if (!theme) {
    // A master missing from `themes` may still have been found but not read. `unread` goes by the
    // full path, so this has to be joined from the same root. Without an entry there, the theme is
    // missing or behind a link.
    const refused = unread.get(join(root, THEMES_FOLDER, themeKey, MASTER_FILE));
    if (!refused) throw refuse('missing-theme-master', linkedFolder(root, themeKey) ?? masterMissing(themeKey));
    // What remains besides code and reason is the place in the file, handed on as `masterPlace`.
    const { code, reason, ...place } = refused;
    throw refuse(code, invalid(reason), place);
  }
  const reading = theme.readMaster();
  if (!('error' in reading)) {
    const { master, root: themeRoot } = theme;
    return masterFacts(reading.master, { themeRoot, masterPath: master.path, themeKey }, master.bytes, input);
  }

  const { error } = reading;
  // An error without a message for authors isn't a fault of the theme, so it is passed on
  // unchanged.
  if (!authorMessageOf(error)) throw error;
  const { code, place } = themeFileRefusalPlace(error);
  // A newer format keeps its own message; wrapped as an invalid master, it would tell the author
  // that the file is broken.
  const message = error instanceof NewerFormatError ? error.authorMessage : invalid(readFailureReason(error));
  throw refuse(code, message, place, error);
}

interface MasterPlace {
  readonly themeRoot: string;
  readonly masterPath: string;
  readonly themeKey: string;
}

function masterFacts(
  master: ThemeMaster,
  { themeRoot, masterPath, themeKey }: MasterPlace,
  bytes: Uint8Array,
  { issues, dependencyPaths }: Pick<DiscoveryInput, 'issues' | 'dependencyPaths'>,
): FoundMaster {
  const sourceRevision = masterSourceRevision(bytes);
  // Only issues at the master's own path enter `discoveryRevision`. One about `title.json` leaves
  // the revision as it is, one about the master changes it; the result still carries all issues.
  const own = JSON.stringify(issues.filter(({ path }) => path === masterPath));
  // The files that the master names become dependencies without a check that they exist. A file
  // named twice, or known already, is listed once, in sorted order.
  const files = masterFilePaths(master).map((file) => join(themeRoot, file));
  return {
    master,
    themeKey,
    path: masterPath,
    themeRoot,
    sourceRevision,
    sourceBytes: bytes,
    discoveryRevision: domainHash('velmora-theme-selection-v1', [themeKey, masterPath, sourceRevision, own]),
    dependencyPaths: [...new Set([...dependencyPaths, ...files])].sort(compareText),
    issues,
  };
}

/**
 * Sorts the theme's layouts into those that were read and those that were refused, and makes the
 * paths of its issues relative to the theme.
 */
function selectedTheme(
  { master, themeRoot, issues, themeKey }: SelectedMaster,
  discovery: LayoutDiscovery,
): SelectedTheme {
  const own = discovery.layouts.filter((layout) => layout.themeKey === themeKey);
  const layouts = own.flatMap(({ key, layout }): [string, LayoutRecord][] => (layout ? [[key, layout]] : []));
  const refused = own.filter(({ layout }) => !layout);
  // A refused layout stays known by its key, with code, place and, where there is one, the reason.
  const failures = refused.map(({ key, error }): [string, LayoutReadFailure] => {
    const { code, place } = themeFileRefusalPlace(error);
    const reason = readFailureReason(error);
    return [key, { code, ...(reason && { reason }), ...place }];
  });
  // Their issues are left out below, since `failures` already tells what is wrong with them.
  const refusedPaths = new Set(refused.map(({ path }) => path));
  const themeIssues = issues.flatMap(({ path, ...issue }: ThemeDiscoveryIssue): ThemeIssue[] => {
    // With the theme root `/t/calm`, an issue at `/t/calm/media/a.png` is kept as `media/a.png`.
    // One at `/t/calm` itself, one of another theme and one without a path are dropped, as none of
    // them names a file in this theme.
    const isOwn =
      path !== undefined && path !== themeRoot && isWithinFolder(themeRoot, path) && !refusedPaths.has(path);
    return isOwn ? [{ ...issue, file: posixRelativePath(themeRoot, path) }] : [];
  });
  return { ...resolvedTheme(master, new Map(layouts), new Map(failures)), issues: themeIssues };
}
