/**
 * Whether another program that wrote a file had read the newest one before.
 *
 * Each save makes a new file, and Linux notes when it was first read. A descriptor stays open on the newest, since it also
 * tells when another program has overwritten or replaced that file. A script reads and writes in one go. People and
 * agents take longer: they mostly know what has stood for a while, also where nobody notes readings. Git reads nothing,
 * and whoever checks a file out wants all of it.
 *
 * The client of a cloud drive reads each file, and replaces it by one that was made from an older one. So nothing can be
 * told in its folders.
 */
import { type BigIntStats, closeSync, constants, fstatSync, lstatSync, openSync, statSync } from 'node:fs';
import { homedir } from 'node:os';
import { UNNOTED_READ } from '@velmora/storage/files/file-bytes';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import type { PairSnapshot } from '@velmora/storage/store/types';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import type { Knowledge } from './earlier-pairs.ts';
import { isWrittenByGit } from './git-files.ts';

/** How long a script takes from reading a file to writing it, in nanoseconds. */
const AT_ONCE = 250_000_000n;
/** A file that takes the place of another one gets its new time when that one goes. */
const AT_THAT_MOMENT = 50_000_000n;
/** After so many milliseconds, whoever works on the files has seen them. */
const LONG = 10_000;

interface NewestFile {
  readonly path: string;
  readonly stats: BigIntStats;
  readonly since: number;
  /** The open file, where readings are noted. */
  readonly file: number | undefined;
}

export type FilePaths = Pick<PairSnapshot, 'jsonPath' | 'markdownPath'>;

export class FirstReadings {
  readonly #isSynchronised: (root: string) => Promise<boolean>;
  readonly #newest = new Map<PairMember, NewestFile>();
  #areDelivered = false;
  /** A file was seen to be read: not every drive notes it. */
  #areNoted = false;

  /** @param isSynchronised whether a cloud drive brings other computers' files into the folder */
  constructor(isSynchronised: (root: string) => Promise<boolean>) {
    this.#isSynchronised = isSynchronised;
  }

  /** These files say what the document does. */
  async stand(root: string, { jsonPath, markdownPath }: FilePaths): Promise<void> {
    this.#areDelivered = await this.#isSynchronised(root);
    if (this.#areDelivered) return this.close();
    this.#stands('json', jsonPath);
    this.#stands('markdown', markdownPath);
  }

  #stands(member: PairMember, path: string): void {
    const stats = statusOf(path);
    const last = this.#newest.get(member);
    if (!stats || (last && nsFileFingerprint(last.stats) === nsFileFingerprint(stats))) return;
    if (last) this.#leave(last);
    this.#newest.set(member, { path, stats, since: performance.now(), file: held(path, stats) });
  }

  /** Whether who wrote the file since had read the newest one. */
  knew(member: PairMember): Knowledge {
    if (this.#areDelivered) return 'delivered';
    const newest = this.#newest.get(member);
    if (!newest) return 'no';
    if (isWrittenByGit(newest.path)) return 'surely';
    const read = firstRead(newest);
    const areNoted = newest.file !== undefined && (this.#areNoted || read !== undefined);
    if ((areNoted && !read) || isReplacedSince(newest)) return 'no';
    if (read && read.before >= 0n && read.before <= AT_ONCE) return 'surely';
    return performance.now() - newest.since > LONG ? 'probably' : 'perhaps';
  }

  /** Git wrote the file, and nobody has looked at what stood there. */
  isCheckedOut(member: PairMember): boolean {
    const newest = this.#newest.get(member);
    return newest !== undefined && isWrittenByGit(newest.path);
  }

  /** A save reads a byte of each file that it replaces, which shows whether that is noted. */
  #leave(newest: NewestFile): void {
    this.#areNoted ||= firstRead(newest) !== undefined;
    if (newest.file !== undefined) closeSync(newest.file);
  }

  close(): void {
    for (const newest of this.#newest.values()) this.#leave(newest);
    this.#newest.clear();
  }
}

/**
 * Whether somebody else has put a file in its place before the one that stands there now was written: a colleague's window
 * had read it for that, which says nothing of the last writer.
 */
function isReplacedSince({ file, path }: NewestFile): boolean {
  if (file === undefined) return false;
  const { nlink, ctimeNs } = fstatSync(file, { bigint: true });
  const now = statusOf(path);
  return nlink === 0n && now !== undefined && now.ctimeNs - ctimeNs > AT_THAT_MOMENT;
}

/** How long before its last change the file was first read, in nanoseconds; nothing when nobody has read it. */
function firstRead({ file, stats }: NewestFile): { readonly before: bigint } | undefined {
  if (file === undefined) return undefined;
  const { atimeNs, ctimeNs } = fstatSync(file, { bigint: true });
  return atimeNs > stats.ctimeNs ? { before: ctimeNs - atimeNs } : undefined;
}

/** Nothing for a file that is gone again, or can't be asked: then its readings aren't known. */
function statusOf(path: string): BigIntStats | undefined {
  try {
    return lstatSync(path, { bigint: true });
  } catch {
    return undefined;
  }
}

/** An open file keeps a stick from being ejected, so only those on the drive of the home folder are held. */
function held(path: string, { dev }: BigIntStats): number | undefined {
  if (constants.O_NOATIME === undefined) return undefined; // our own readings would count
  try {
    return statSync(homedir(), { bigint: true }).dev === dev ? openSync(path, UNNOTED_READ) : undefined;
  } catch {
    return undefined;
  }
}
