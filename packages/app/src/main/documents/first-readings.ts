/**
 * Whether another program that wrote a file had read the newest one before.
 *
 * Each save makes a new file, and Linux notes that it was read. A descriptor stays open on the newest, since it also tells
 * when another program has replaced that file. Whoever has read it, the one who writes is taken to know it: editors warn
 * before they write over a file that has changed, and agents read again. Where nobody notes readings, what has stood for a
 * while counts as read. Git reads nothing, and whoever checks a file out wants all of it.
 *
 * The client of a cloud drive reads each file, and replaces it by one that was made from an older one. So nothing can be
 * told in its folders.
 */
import { type BigIntStats, closeSync, constants, fstatSync, lstatSync, openSync, statSync } from 'node:fs';
import { homedir } from 'node:os';
import { UNNOTED_READ } from '@velmora/storage/files/file-bytes';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import type { MemberText, PairSnapshot } from '@velmora/storage/store/types';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import { isWrittenByGit } from './git-files.ts';

/** A file that takes the place of another one gets its new time when that one goes. In nanoseconds. */
const AT_THAT_MOMENT = 50_000_000n;
/** After so many milliseconds, whoever works on the files has seen them. */
const LONG = 10_000;

interface NewestFile {
  readonly path: string;
  readonly stats: BigIntStats;
  readonly since: number;
  /** Another program wrote it, and knows what it says. */
  readonly isOfProgram: boolean;
  /** The open file, where readings are noted. */
  readonly file: number | undefined;
}

type Standing = Pick<PairSnapshot, 'jsonPath' | 'markdownPath'> & Partial<Record<PairMember, MemberText>>;

export class FirstReadings {
  readonly #isSynchronised: (root: string) => Promise<boolean>;
  readonly #newest = new Map<PairMember, NewestFile>();
  /** A cloud drive brings each file by itself. */
  #areDelivered = false;
  /** A file was seen to be read: not every drive notes it. */
  #areNoted = false;
  /** A colleague's window saves the same files, which no drive brings. */
  #areShared = false;

  /** @param isSynchronised whether a cloud drive brings other computers' files into the folder */
  constructor(isSynchronised: (root: string) => Promise<boolean>) {
    this.#isSynchronised = isSynchronised;
  }

  /**
   * These files say what the document does.
   *
   * @param isOfProgram another program on this computer wrote what is new in them
   */
  async stand(root: string, { jsonPath, markdownPath, json, markdown }: Standing, isOfProgram = false): Promise<void> {
    this.#areDelivered = await this.#isSynchronised(root);
    if (this.#areDelivered) return this.close();
    this.#stands('json', jsonPath, isOfProgram, json?.fingerprint);
    this.#stands('markdown', markdownPath, isOfProgram, markdown?.fingerprint);
  }

  #stands(member: PairMember, path: string, isOfProgram: boolean, read?: string): void {
    const stats = statusOf(path);
    if (!stats) return;
    const last = this.#newest.get(member);
    const now = nsFileFingerprint(stats);
    // Whoever has written it again meanwhile, did so over the one that is known here.
    if ((last && nsFileFingerprint(last.stats) === now) || (read !== undefined && read !== now)) return;
    if (last) this.#leave(last);
    this.#newest.set(member, { path, stats, since: performance.now(), isOfProgram, file: held(path, stats) });
  }

  get areDelivered(): boolean {
    return this.#areDelivered;
  }

  /** Whether who wrote the file since had read the newest one. */
  knew(member: PairMember): boolean {
    const newest = this.#newest.get(member);
    if (!newest) return false;
    if (isWrittenByGit(newest.path)) return true;
    if (this.#areShared && isReplacedSince(newest)) return false;
    if (newest.isOfProgram || isRead(newest)) return true;
    const areNoted = this.#areNoted && newest.file !== undefined;
    return !areNoted && performance.now() - newest.since > LONG;
  }

  /** A colleague's window has saved the files, and read them for that. */
  savedOver(): void {
    this.#areShared = true;
  }

  /** Git wrote the file, and nobody has looked at what stood there. */
  isCheckedOut(member: PairMember): boolean {
    const newest = this.#newest.get(member);
    return newest !== undefined && isWrittenByGit(newest.path);
  }

  /** A save reads a byte of each file that it replaces, which shows whether that is noted. */
  #leave(newest: NewestFile): void {
    this.#areNoted ||= isRead(newest);
    if (newest.file !== undefined) closeSync(newest.file);
  }

  close(): void {
    for (const newest of this.#newest.values()) this.#leave(newest);
    this.#newest.clear();
  }
}

/**
 * Whether somebody else has put a file in its place before the one that stands there now was written. A colleague's window
 * may have read it for that, which says nothing of the last writer.
 */
function isReplacedSince({ file, path }: NewestFile): boolean {
  if (file === undefined) return false;
  const { nlink, ctimeNs } = fstatSync(file, { bigint: true });
  const now = statusOf(path);
  return nlink === 0n && now !== undefined && now.ctimeNs - ctimeNs > AT_THAT_MOMENT;
}

function isRead({ file, stats }: NewestFile): boolean {
  return file !== undefined && fstatSync(file, { bigint: true }).atimeNs > stats.ctimeNs;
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
