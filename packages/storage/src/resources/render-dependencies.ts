/**
 * Everything outside the texts of a presentation that one drawing depends on: gathered when it is drawn first, taken
 * over as long as nothing changed, and looked at once more before a drawing is handed out.
 */
import { setMaxListeners } from 'node:events';
import { dirname, join, resolve } from 'node:path';
import { sameStrings } from '@velmora/core/base/data/lists';
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { pendingResources, renderDependencies } from '@velmora/core/render/dependencies';
import {
  DependencyStaleError,
  RenderDependenciesError,
  type DependencyInput,
  type DependencyReadOptions,
  type DependencyReads,
  type DependencyState,
  type HeldRoots,
  type PendingResource,
  type ReadWish,
  type RenderDependencies,
  type ResourceOccurrence,
  type ResourceRecord,
} from '@velmora/core/render/files';
import type { SelectedMaster } from '@velmora/core/themes/discovered';
import { discoverSelectedMaster } from '../themes/select-master.ts';
import { recheckThemeWorkspace, themeWorkspaceRevision } from '../themes/workspace-revision.ts';
import { SharedReads } from './dependency-reads.ts';
import { readAdmittedFonts } from './font-dependencies.ts';
import { checkRoot, DiskLook, verifyRecords } from './probe.ts';
import { isReadable, readResourceRecord, withOccurrences, type ResourceRoots } from './record.ts';

// ——— Building

export async function buildRenderDependencies(
  input: DependencyInput,
  options: DependencyReadOptions = {},
): Promise<RenderDependencies> {
  // Roots and master are checked before any file is read, so a stale theme fails here.
  const gathering = await gather(input);
  const { pending, roots, master, previousRecords, resourceRoots } = gathering;
  const fonts = pending.filter(({ kind }) => kind === 'font');
  const admitted = new Map(input.fontRecords?.map((record) => [record.key, record]));
  // An admitted record may have been made for other uses of the font, so it gets the uses of this
  // input.
  const known = fonts.flatMap((font) => {
    const record = admitted.get(font.key);
    return record ? [withOccurrences(record, font)] : [];
  });
  // Reports need a record for each font. With three fonts and two admitted, `undefined` is passed
  // and `onSettled` isn't called; with no fonts at all, 0 equals 0 and reports are made.
  const records = await readFiles(gathering, options, known.length === fonts.length ? known : undefined);

  const lacking = fonts.filter(({ key }) => !admitted.has(key));
  const late = await readAdmittedFonts(lacking, {
    ...options,
    roots: resourceRoots,
    previous: previousRecords,
    used: known,
  });
  return renderDependencies(roots, master, [...known, ...late, ...records]);
}

export async function readRenderDependenciesAheadOfFonts(
  input: DependencyInput,
  options: DependencyReadOptions = {},
): Promise<void> {
  // An empty list still counts as given, so reports are made, just without fonts. The records
  // themselves are dropped: what remains is what `reads` keeps and what `onSettled` was told.
  await readFiles(await gather(input), options, []);
}

interface Gathering {
  readonly roots: Omit<
    RenderDependencies,
    'records' | 'dependencyPaths' | 'discoveryVerification' | `${string}Revision`
  >;
  readonly resourceRoots: ResourceRoots;
  readonly master: SelectedMaster;
  readonly pending: readonly PendingResource[];
  /** By key; none when the folders were others. */
  readonly previousRecords: ReadonlyMap<string, ResourceRecord>;
  readonly held: HeldRoots;
  readonly rankOf: (pending: PendingResource) => number;
}

/**
 * Settles which folders and which master count. A held root is taken from `previous` without a
 * look at the disk, which is why holding one without `previous` is refused.
 */
async function gather(input: DependencyInput): Promise<Gathering> {
  const { previous, held = {}, selectedMaster, rank = () => 0 } = input;
  if ((held.presentation || held.theme) && !previous) {
    throw new TypeError('A held root needs the snapshot it holds');
  }
  // The presentation root is also the theme workspace root, so it can go unchecked only when both
  // are held. If one is held, the other still needs the checked path.
  const checked =
    held.presentation && held.theme
      ? previous!.presentationRoot
      : await checkRoot(input.presentationRoot, 'presentation root');
  const presentationRoot = held.presentation ? previous!.presentationRoot : checked;
  const themeWorkspaceRoot = held.theme ? previous!.themeWorkspaceRoot : checked;
  const themeRoot = held.theme ? previous!.themeRoot : await checkRoot(selectedMaster.themeRoot, 'selected theme root');
  requireThemeOf(themeWorkspaceRoot, themeRoot, selectedMaster.path);
  const master = held.theme ? selectedMaster : await unchangedMaster(themeWorkspaceRoot, selectedMaster);

  const { bundledFontsRoot, textModelsRoot } = optionalRoots(input);
  const roots = { presentationRoot, themeWorkspaceRoot, themeRoot, bundledFontsRoot, textModelsRoot };
  // A key alone doesn't tell which folder a file is in, so records from other folders must not be
  // found by it. The four roots compared are those that `resourceRootsOf` hands out.
  const isSameFolders =
    previous?.presentationRoot === presentationRoot &&
    previous.themeRoot === themeRoot &&
    previous.bundledFontsRoot === bundledFontsRoot &&
    previous.textModelsRoot === textModelsRoot;
  return {
    roots: { ...roots, ...((held.presentation || held.theme) && { held: true }) },
    resourceRoots: resourceRootsOf(roots),
    master,
    pending: pendingResources(master.master, input),
    previousRecords: new Map(isSameFolders ? previous.records.map((record) => [record.key, record]) : []),
    held,
    // A file counts by its most urgent use: on slides ranked 4 and 1 it gets 1. One without any
    // use in a scene gets Infinity.
    rankOf: ({ occurrences }) => Math.min(...occurrences.map((use) => rankOfUse(use, rank))),
  };
}

function rankOfUse(use: ResourceOccurrence, rank: (slideId: string) => number): number {
  return use.source === 'scene' ? rank(use.slideId) : Infinity;
}

/**
 * Both `gather` and `reuseRenderDependencies` take these roots from here, so they compare in the
 * same form: an absolute path, or null when none was given.
 */
function optionalRoots({ bundledFontsRoot, textModelsRoot }: DependencyInput) {
  return {
    bundledFontsRoot: bundledFontsRoot === undefined ? null : resolve(bundledFontsRoot),
    textModelsRoot: textModelsRoot === undefined ? null : resolve(textModelsRoot),
  };
}

type FolderRoots = Pick<RenderDependencies, 'presentationRoot' | 'themeRoot' | 'bundledFontsRoot' | 'textModelsRoot'>;

/**
 * A root that is null makes `readResourceRecord` report the files of that scope as missing.
 */
function resourceRootsOf({ presentationRoot, themeRoot, bundledFontsRoot, textModelsRoot }: FolderRoots) {
  return { presentation: presentationRoot, theme: themeRoot, bundled: bundledFontsRoot, cache: textModelsRoot };
}

/**
 * Compares paths as text only. For the workspace `/deck`, the theme `/deck/themes/basic` with
 * `/deck/themes/basic/master.json` passes if the themes folder is named `themes`; a master one
 * folder deeper doesn't.
 */
function requireThemeOf(workspaceRoot: string, themeRoot: string, masterPath: string): void {
  if (dirname(themeRoot) === join(workspaceRoot, THEMES_FOLDER) && dirname(masterPath) === themeRoot) return;
  const message = 'Selected master paths do not belong to the presentation theme workspace';
  throw new RenderDependenciesError('stale-discovery', message, masterPath);
}

/** The master as it is found now, which must be the one that was given. Other themes may have changed meanwhile. */
async function unchangedMaster(workspaceRoot: string, given: SelectedMaster): Promise<SelectedMaster> {
  const stale = (words: string, cause?: unknown) => {
    const message = `Selected-master discovery ${words}`;
    return new RenderDependenciesError('stale-discovery', message, given.path, { cause });
  };
  const failed = (error: unknown) => {
    throw stale(`failed before its files were read: ${errorMessage(error)}`, error);
  };
  const revision = await themeWorkspaceRevision(join(workspaceRoot, THEMES_FOLDER)).catch(failed);
  // An equal revision spares the discovery.
  if (revision === given.workspaceRevision) return given;

  const found = await discoverSelectedMaster(workspaceRoot, given.themeKey).catch(failed);
  // Only facts of this theme are compared, so a change in a neighbour passes. The found master is
  // returned rather than the given one, because `verifyRenderDependencies` later checks the
  // workspace revision and the given one is outdated by now.
  const isSame = (['discoveryRevision', 'sourceRevision', 'path', 'themeRoot'] as const).every(
    (fact) => found[fact] === given[fact],
  );
  if (!isSame) throw stale('changed before its files were read');
  return found;
}

/** Reads everything but the fonts. `fonts` are their records for reports on the way; without them there are none. */
async function readFiles(
  { pending, roots, resourceRoots, master, previousRecords, held, rankOf }: Gathering,
  { reads = new SharedReads(), signal, onSettled }: DependencyReadOptions,
  fonts: readonly ResourceRecord[] | undefined,
): Promise<ResourceRecord[]> {
  // Only these two scopes can be held; bundled and cached files are still looked at.
  const isHeld = ({ reference: { scope } }: PendingResource) =>
    (scope === 'presentation' && held.presentation) || (scope === 'theme' && held.theme);
  const files = pending.filter(({ kind }) => kind !== 'font');
  const heldRecords = files.filter(isHeld).flatMap((file) => {
    const record = previousRecords.get(file.key);
    return record ? [withOccurrences(record, file)] : [];
  });
  const wanted = files.filter((file) => !isHeld(file));

  const settled = new Map<string, ResourceRecord>();
  // Works out the state when it is called, not when it is reported, so a late call sees all that
  // has settled by then. A file still being read appears with its kept or earlier record and is
  // marked as checking; one with neither is left out.
  const stateOf = (): DependencyState => {
    const checking = wanted.flatMap((file) => {
      if (settled.has(file.key)) return [];
      const record = reads.kept(readKey(file, resourceRoots)) ?? previousRecords.get(file.key);
      return record ? [withOccurrences(record, file)] : [];
    });
    return {
      dependencies: renderDependencies(roots, master, [...fonts!, ...heldRecords, ...settled.values(), ...checking]),
      checking: new Set(checking.map(({ key }) => key)),
    };
  };
  // `stateOf` relies on `fonts` being there, and it is handed out only through this function.
  const report = fonts && onSettled;

  // The first report comes before any read, so earlier records can be shown at once.
  report?.(null, stateOf);
  const look = new DiskLook();
  if (signal) setMaxListeners(0, signal); // each file that is read waits for it
  // Waits for all reads even if one fails, so no report comes after this function has thrown.
  const outcomes = await Promise.allSettled(
    wanted.map(async (file) => {
      const wish = { rank: rankOf(file), signal };
      const record = await readThrough(reads, file, wish, resourceRoots, look, previousRecords.get(file.key));
      // Must come before the report, or `stateOf` would still count this file as being checked.
      settled.set(file.key, record);
      report?.(record, stateOf);
      return record;
    }),
  );
  // An abort is told as such, ahead of the failures it may have caused in single reads.
  signal?.throwIfAborted();
  // With several failures, the first in the order of `wanted` is thrown, not the earliest in time.
  const records = outcomes.map((outcome) => {
    if (outcome.status === 'rejected') throw outcome.reason;
    return outcome.value;
  });
  return [...heldRecords, ...records];
}

async function readThrough(
  reads: DependencyReads,
  file: PendingResource,
  wish: ReadWish,
  roots: ResourceRoots,
  look: DiskLook,
  earlier?: ResourceRecord,
): Promise<ResourceRecord> {
  // What `reads` has kept goes before the record of the previous dependencies, which is only the
  // default.
  const record = await reads.read(readKey(file, roots), wish, (kept = earlier, turn) => {
    // Nobody waits again for a file that was missing already.
    const patient = kept?.status !== 'missing';
    return readResourceRecord(file, { roots, fontRoom: 0, previous: kept, reuse: true, look, patient, turn });
  });
  // The read key says nothing of uses, so the record may carry those of another request.
  return withOccurrences(record, file);
}

/**
 * The root is part of the key, so equal paths in two presentations stay apart when they share
 * `reads`.
 */
function readKey({ key, reference }: PendingResource, roots: ResourceRoots): string {
  return JSON.stringify([roots[reference.scope], reference.path, key]);
}

// ——— Taking over

export async function reuseRenderDependencies(
  input: DependencyInput,
  previous: RenderDependencies,
  { verify = true }: { readonly verify?: boolean } = {},
): Promise<RenderDependencies | undefined> {
  // Gives `undefined` as soon as something would have to be read anew; nothing is read into new
  // records here.
  const { selectedMaster } = input;
  if (previous.held || !isSameDiscovery(previous, selectedMaster)) return undefined;
  const { bundledFontsRoot, textModelsRoot } = optionalRoots(input);
  const isSameFolders =
    previous.presentationRoot === resolve(input.presentationRoot) &&
    previous.themeRoot === selectedMaster.themeRoot &&
    previous.bundledFontsRoot === bundledFontsRoot &&
    previous.textModelsRoot === textModelsRoot;
  if (!isSameFolders) return undefined;

  const known = new Map(previous.records.map((record) => [record.key, record]));
  const records: ResourceRecord[] = [];
  for (const pending of pendingResources(selectedMaster.master, input)) {
    const record = known.get(pending.key);
    // Records that the input no longer needs don't matter, but one that is lacking or couldn't be
    // read does.
    if (!record || !isReadable(record)) return undefined;
    records.push(withOccurrences(record, pending));
  }
  try {
    // Checks all previous records, even those no longer used. Without `verify`, changes on disk go
    // unnoticed here.
    if (verify) await verifyRenderDependencies(previous);
  } catch (error) {
    if (error instanceof DependencyStaleError) return undefined;
    throw error;
  }
  // Comparing by identity is enough, since `withOccurrences` returns the same object when the uses
  // are equal. If a slide is dropped and a shared picture loses a use, its record is a new object
  // and the dependencies are put together again.
  const isUnchanged =
    records.length === previous.records.length && records.every((record, index) => record === previous.records[index]);
  return isUnchanged ? previous : renderDependencies(previous, selectedMaster, records);
}

/**
 * The seen paths are compared with a sorted copy, so the order in which the master lists them
 * doesn't count.
 */
function isSameDiscovery({ discoveryVerification: seen }: RenderDependencies, master: SelectedMaster): boolean {
  return (
    seen.themeKey === master.themeKey &&
    seen.masterPath === master.path &&
    seen.themeRoot === master.themeRoot &&
    seen.sourceRevision === master.sourceRevision &&
    seen.discoveryRevision === master.discoveryRevision &&
    seen.workspaceRevision === master.workspaceRevision &&
    sameStrings(seen.dependencyPaths, master.dependencyPaths.toSorted())
  );
}

// ——— Checking

export async function verifyRenderDependencies(dependencies: RenderDependencies): Promise<void> {
  // The workspace goes first, so a changed theme is told before any changed file. Its revision
  // covers neighbouring themes too: a change in one of them also fails here, and the next build
  // accepts it.
  const { themeWorkspaceRoot, discoveryVerification, records } = dependencies;
  await recheckThemeWorkspace(
    join(themeWorkspaceRoot, THEMES_FOLDER),
    discoveryVerification.workspaceRevision,
    'Theme workspace changed after the selected master was discovered',
  );
  await verifyRecords(records, resourceRootsOf(dependencies));
}
