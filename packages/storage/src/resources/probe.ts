/**
 * What stands at the paths where a presentation's files should be, told without reading them. Every drawing begins with
 * such a look at all of its files, so a path costs a few calls of the file system and no more.
 */
import type { BigIntStats } from 'node:fs';
import { lstat, realpath } from 'node:fs/promises';
import { isAbsolute, resolve, sep } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { domainHash } from '@velmora/core/base/digests';
import type { ResourceScope } from '@velmora/core/base/names/resource-keys';
import { readFailedMessage } from '@velmora/core/messages/author-message';
import { errnoCode, errorMessage } from '@velmora/core/messages/caught-errors';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import {
  DependencyStaleError,
  RenderDependenciesError,
  type InvalidEntryReason,
  type ResourceRecord,
} from '@velmora/core/render/files';
import { iCloudPlaceholderPath, requestICloudDownload } from '../files/cloud-placeholders.ts';
import { entryAt, nsFileFingerprint, pathExists } from '../files/file-identity.ts';
import { posixRelativePath, sameSpelling } from '../files/folder-paths.ts';
import { walkContainedPath, type FolderListings } from '../files/folder-walks.ts';
import { retryTransientIo, transientRetryWait } from '../files/retry.ts';

export interface FileProbe {
  readonly state: 'file';
  readonly path: string;
  readonly fingerprint: string;
  readonly size: number;
  readonly mode: number;
  /** The path below the root as the disk spells it, where that differs from what was asked. */
  readonly listed?: string;
}

export type ResourceProbe =
  | FileProbe
  | {
      readonly state: 'missing';
      readonly nearestExistingParent: string;
      readonly nearestExistingParentFingerprint: string;
    }
  | {
      readonly state: 'invalid';
      readonly reason: InvalidEntryReason;
      readonly path: string;
      /** Equal as long as the same thing stands there. */
      readonly revision: string;
      readonly refusal?: AuthorMessage;
    };

export interface ProbeOptions {
  /** Waits a moment for a file that is missing: another program may be copying or replacing it. */
  readonly patient?: boolean;
  /** Asks the cloud drive for a file that is away. */
  readonly download?: boolean;
}

const LOOKS = 8;

/**
 * Looks that belong together look at each folder once, and those that wait for missing files wait together: a presentation
 * that lost a thousand pictures opens as fast as one that lost a single one.
 */
export class DiskLook {
  readonly #seen: SeenEntries = { listings: new Map(), statuses: new Map() };
  readonly #number: number;
  #next: Promise<DiskLook> | undefined;

  constructor(number = 1) {
    this.#number = number;
  }

  async probe(root: string, path: string, options: ProbeOptions = {}): Promise<ResourceProbe> {
    const found = await probeResourcePath(root, path, options, this.#seen);
    if (found.state !== 'missing' || !options.patient || this.#number === LOOKS) return found;
    this.#next ??= transientRetryWait(this.#number).then(() => new DiskLook(this.#number + 1));
    return (await this.#next).probe(root, path, options);
  }
}

interface SeenEntries {
  readonly listings: FolderListings;
  readonly statuses: Map<string, Promise<BigIntStats>>;
}

async function probeResourcePath(
  root: string,
  path: string,
  { download = true }: ProbeOptions,
  { listings, statuses }: SeenEntries,
): Promise<ResourceProbe> {
  const status = (each: string) => {
    const seen = statuses.get(each) ?? retryTransientIo(() => lstat(each, { bigint: true }));
    statuses.set(each, seen);
    return seen;
  };
  const walk = await walkContainedPath(root, path, status, listings);
  if ('error' in walk) {
    if (errnoCode(walk.error) === 'ENOENT') return missingOrAway(walk.path, walk.parent, download);
    const refusal = readFailedMessage(path.slice(path.lastIndexOf('/') + 1));
    return invalid('unread', walk.path, errorMessage(walk.error), refusal);
  }

  const { stats } = walk;
  const fingerprint = nsFileFingerprint(stats);
  if (stats.isSymbolicLink()) {
    const link = posixRelativePath(root, walk.path);
    return invalid('symlink', walk.path, fingerprint, { code: 'file.linked', values: { path: link } });
  }
  if (!walk.leaf) return invalid('non-directory-component', walk.path, fingerprint);
  if (!stats.isFile()) return invalid(stats.isDirectory() ? 'directory' : 'special-file', walk.path, fingerprint);

  const listed = await listedSpelling(walk.path, path);
  return {
    state: 'file',
    path: walk.path,
    fingerprint,
    size: Number(stats.size),
    mode: Number(stats.mode),
    ...(!sameSpelling(listed, path) && { listed }),
  };
}

async function missingOrAway(path: string, parent: string, download: boolean): Promise<ResourceProbe> {
  const placeholder = iCloudPlaceholderPath(path);
  if (await pathExists(placeholder).catch(() => false)) {
    if (download) await requestICloudDownload(path);
    return invalid('icloud-placeholder', path, placeholder);
  }
  const stats = await entryAt(parent);
  const fingerprint = stats ? nsFileFingerprint(stats) : 'missing';
  if (!stats?.isDirectory()) return invalid('missing-parent-changed', parent, fingerprint);
  return { state: 'missing', nearestExistingParent: parent, nearestExistingParentFingerprint: fingerprint };
}

function invalid(reason: InvalidEntryReason, path: string, detail: string, refusal?: AuthorMessage): ResourceProbe {
  const revision = domainHash('velmora-resource-entry-v1', [reason, path, detail]);
  return { state: 'invalid', reason, path, revision, ...(refusal && { refusal }) };
}

/** A disk that takes no notice of capitals finds the file by any spelling: only its real path tells its own. */
async function listedSpelling(found: string, asked: string): Promise<string> {
  try {
    const real = await retryTransientIo(() => realpath(found));
    return real.split(sep).slice(-asked.split('/').length).join('/').normalize('NFC');
  } catch {
    return asked;
  }
}

/** Why a record no longer tells what stands at its path; nothing while it does. */
export function changeSince(
  { verification, absolutePath }: Pick<ResourceRecord, 'verification' | 'absolutePath'>,
  probe: ResourceProbe,
): string | undefined {
  switch (verification.state) {
    case 'invalid-reference':
      return undefined;
    case 'missing': {
      const isSame =
        probe.state === 'missing' &&
        probe.nearestExistingParent === verification.nearestExistingParent &&
        probe.nearestExistingParentFingerprint === verification.parentFingerprint;
      return isSame ? undefined : 'Missing resource changed state';
    }
    case 'entry': {
      const isSame = probe.state === 'invalid' && probe.revision === verification.revision;
      return isSame ? undefined : 'Invalid resource changed state';
    }
    case 'file':
    case 'file-entry': {
      if (probe.state !== 'file') return 'Resource changed state';
      const isSame =
        probe.fingerprint === verification.fingerprint &&
        probe.path === absolutePath &&
        (verification.state === 'file' ? probe.listed === verification.listed : probe.mode === verification.mode);
      return isSame ? undefined : 'Resource identity changed';
    }
  }
}

/** One look at each file, and nothing read. */
export async function verifyRecords(
  records: readonly ResourceRecord[],
  roots: Readonly<Record<ResourceScope, string | null>>,
): Promise<void> {
  const look = new DiskLook();
  await sideBySide(records, async (record) => {
    const { reference, verification } = record;
    const root = roots[reference.scope];
    if (root === null || verification.state === 'invalid-reference') return;
    const change = changeSince(record, await look.probe(root, reference.path, { download: false }));
    if (change !== undefined) throw new DependencyStaleError(change, record);
  });
}

/**
 * The root itself, once it is sure that it is a plain folder without links on its way: what is read below it then lies
 * where its path says.
 */
export async function checkRoot(root: string, label: string): Promise<string> {
  const refuse = (words: string, cause?: unknown) =>
    new RenderDependenciesError('invalid-root', `${label} ${words}`, root, { cause });
  if (typeof root !== 'string' || !isAbsolute(root) || resolve(root) !== root) {
    throw refuse('must be an absolute canonical path');
  }
  if (!(await entryAt(root))?.isDirectory()) throw refuse('must be a real directory');
  const real = await retryTransientIo(() => realpath(root)).catch((error: unknown) => {
    throw refuse(`could not be resolved: ${errorMessage(error)}`, error);
  });
  if (!sameSpelling(real, root)) throw refuse('must contain no symbolic-link components');
  return root;
}
