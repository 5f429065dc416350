/**
 * Tells a presentation folder that was moved from one that was copied. A copy carries the id of its original; once both
 * are edited, it needs an id of its own. A file of the application's state remembers where each presentation was.
 *
 * Folders in one cloud drive are a world of their own: the same presentation in two drives is meant to be the same. So
 * are those in one work tree of git: two clones are no copies, and a new id would be a change in every one of them.
 */
import { lstat, realpath } from 'node:fs/promises';
import { join } from 'node:path';
import { Turns } from '@velmora/core/base/async';
import { isRecord, namedRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { folderIdentityName } from '@velmora/storage/store/paths';
import type { FolderIdentity } from '@velmora/storage/store/types';
import { readPresentationId } from './own-presentation-id.ts';
import { workTreeOf } from './work-tree.ts';

const CLAIMS_FILE = 'presentation-folders.json';
const CLAIMS_TYPE = 'presentation-folders';
/** The key of all folders outside of cloud drives and work trees. */
const LOCAL = 'local';

interface ClaimEntry {
  readonly root: string;
  readonly identity?: string;
  /** The identity that the folder had before another one took its place. */
  readonly former?: string;
}

/** By presentation id, then by the top folder of the drive or work tree. */
type Claims = Readonly<Record<string, Readonly<Record<string, ClaimEntry>>>>;

export interface FolderClaimsOptions {
  readonly stateDirectory: string;
  /** Gives the folder's presentation an id of its own; null when it can't. */
  readonly own: (folder: string) => Promise<string | null>;
  /** The top folder of the cloud drive that holds the folder; null outside of all. */
  readonly driveOf?: (folder: string) => Promise<string | null>;
}

export class PresentationFolderClaims {
  readonly #options: FolderClaimsOptions;
  readonly #turns = new Turns();

  constructor(options: FolderClaimsOptions) {
    this.#options = options;
  }

  /** Claims the folder for its presentation, which gets a new id when it is a copy. */
  claim(folder: string): Promise<void> {
    return this.#turns.take(async () => this.#claim(await realpath(folder)));
  }

  /** For each folder, whether a presentation that was opened here still stands in it. */
  async standings(identities: readonly FolderIdentity[]): Promise<('gone' | 'kept')[]> {
    const claims = await this.#turns.take(() => this.#read());
    if (!claims) return identities.map(() => 'kept');
    const roots = Object.values(claims).flatMap((entries) => Object.values(entries).map(({ root }) => root));
    const standing = new Set(roots.map(identityNameAt));
    return identities.map((identity) => (standing.has(folderIdentityName(identity)) ? 'kept' : 'gone'));
  }

  async #claim(root: string): Promise<void> {
    const id = await readPresentationId(root);
    if (id === null) return;
    const key = (await this.#options.driveOf?.(root)) ?? (await workTreeOf(root)) ?? LOCAL;
    const claims = await this.#read();
    if (!claims) return;
    const entry = ownEntry(ownEntry(claims, id), key);
    const identity = identityNameAt(root);
    const write = (presentation: string, former?: string) =>
      this.#write(claims, presentation, key, { root, ...(identity && { identity }), ...(former && { former }) });

    const isSame = (name: string | undefined) => name !== undefined && name === identity;
    if (!entry || entry.root === root || isSame(entry.identity)) return write(id, entry?.former);
    if (isSame(entry.former)) return write(id);
    switch (await recordedFolderState(entry.root, id)) {
      case 'moved':
        return write(id, entry.former ?? entry.identity);
      case 'holds': {
        const own = await this.#options.own(root);
        return own === null ? undefined : write(own);
      }
      case 'unknown':
        return undefined;
    }
  }

  /** Nothing when the file can't be read now or a newer version wrote it: then it must stay as it is. */
  async #read(): Promise<Claims | undefined> {
    const reading = await readStateFile(this.#path, CLAIMS_TYPE);
    if (reading.standing === 'newer' || reading.standing === 'closed') return undefined;
    const presentations = reading.standing === 'readable' ? reading.fields.presentations : undefined;
    return isRecord(presentations) ? (presentations as Claims) : {};
  }

  async #write(claims: Claims, id: string, key: string, entry: ClaimEntry): Promise<void> {
    if (sameEntry(ownEntry(ownEntry(claims, id), key), entry)) return;
    const ofPresentation = namedRecord([...Object.entries(ownEntry(claims, id) ?? {}), [key, entry]]);
    const presentations = namedRecord([...Object.entries(claims), [id, ofPresentation]]);
    await writeStateFile(this.#path, CLAIMS_TYPE, { presentations });
  }

  get #path(): string {
    return join(this.#options.stateDirectory, CLAIMS_FILE);
  }
}

function sameEntry(a: ClaimEntry | undefined, b: ClaimEntry): boolean {
  return a?.root === b.root && a.identity === b.identity && a.former === b.former;
}

function identityNameAt(folder: string): string | undefined {
  try {
    return folderIdentityName(storeFileSystem.directoryIdentitySync(folder));
  } catch {
    return undefined;
  }
}

/** Whether the presentation still is where it was. What can't be settled changes nothing. */
async function recordedFolderState(root: unknown, id: string): Promise<'moved' | 'holds' | 'unknown'> {
  if (typeof root !== 'string') return 'moved';
  try {
    await lstat(root);
    const held = await readPresentationId(root);
    if (held === id) return 'holds';
    return held === null ? 'unknown' : 'moved';
  } catch (error) {
    return isMissingPath(error) ? 'moved' : 'unknown';
  }
}
