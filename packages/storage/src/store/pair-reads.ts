/**
 * Reading the members so that all of them belong to one moment.
 *
 * Other programs write them whenever they like. So each read stands between two statuses of every file, and is done
 * again until they agree. Equal statuses prove little right after a write, when file times may not have moved on yet:
 * then only bytes that the caller knows are taken at once.
 */
import type { BigIntStats } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { domainHash } from '@velmora/core/base/digests';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import type { LongText } from '@velmora/core/base/text/long-text';
import { decodeUtf8KeepingMark } from '@velmora/core/base/text/utf8';
import {
  AuthorError,
  authored,
  authoredDecodeError,
  authorMessageOf,
  readFailedMessage,
} from '@velmora/core/messages/author-message';
import { errnoCode, errorMessage, isMissingPath } from '@velmora/core/messages/caught-errors';
import { isDatalessStats, requireDownloaded } from '../files/cloud-placeholders.ts';
import type { FileBytes } from '../files/file-bytes.ts';
import { fileTimesSettleIn, nsFileFingerprint } from '../files/file-identity.ts';
import { unlessMissing, unlessMissingSync } from '../files/missing-files.ts';
import {
  ICloudFileUnavailableError,
  IncompleteFileReadError,
  isRetryableRead,
  UnstableFileReadError,
} from '../files/read-errors.ts';
import { transientRetryWait, transientRetryWaitSync } from '../files/retry.ts';
import { PairDiscoveryError } from './presentation-folders.ts';
import { fileMaking, isMarkedAsSaved } from './save-marks.ts';
import type {
  KnownBytes,
  KnownMember,
  MemberObservation,
  MemberText,
  MemberView,
  ObservationView,
  PairObservation,
  PairSnapshot,
  PresentationStorePaths,
  StoreCallOptions,
  StoreFileSystem,
} from './types.ts';

/** Five pauses, a third of a second together: a program that renames a file away and back is done by then. */
const ATTEMPTS = 6;

export interface PairReadOptions extends Pick<StoreCallOptions, 'known' | 'memberBytes'> {
  /** Theme files to read with the pair, by their paths below the root. */
  readonly themes?: readonly string[];
}

/** Keeps a reader from taking half of another process's save for the whole. */
export interface SaveWatch {
  /** Finishes or undoes a save that was interrupted. */
  recover(): Promise<unknown>;
  isSaving(): Promise<boolean>;
}

interface Member {
  readonly path: string;
  readonly known: KnownMember | undefined;
  /** The pair is expected to be there and hold something; theme files come and go. */
  readonly expected: boolean;
}

type Status = BigIntStats | undefined;

/**
 * Reads the members, waiting between attempts. A whole save can pass while they are read, its journal with it; so the
 * journal is looked for between the bytes and the second statuses, where a save shows in one or the other.
 */
export async function readPairStably(
  fileSystem: StoreFileSystem,
  paths: PresentationStorePaths,
  options: PairReadOptions = {},
  saves?: SaveWatch,
): Promise<PairObservation> {
  const members = membersToRead(fileSystem, paths, options);
  const statuses = () => Promise.all(members.map(({ path }) => unlessMissing(() => fileSystem.lstat(path))));
  for (let attempt = 1; ; attempt++) {
    await saves?.recover();
    const isLast = attempt === ATTEMPTS;
    try {
      const before = await statuses();
      refuseUnreadable(members, before, options);
      const bytes = await Promise.all(
        members.map(({ path }, index) => before[index] && readWhole(fileSystem, path, before[index])),
      );
      const isSaving = await saves?.isSaving();
      const after = await statuses();
      const observed = isSaving ? undefined : agreedMembers(members, before, bytes, after, isLast);
      if (observed && (isLast || !members.some(({ expected }, index) => expected && !after[index]?.size))) {
        for (const [index, { path }] of members.entries()) if (!after[index]) await requireDownloaded(path);
        return pairObservation(paths, options, observed);
      }
    } catch (error) {
      if (isLast || !(isMissingPath(error) || isRetryableRead(error))) throw pairReadError(paths, error);
    }
    if (isLast) {
      throw new UnstableFileReadError('Presentation pair changed repeatedly while it was being read', paths.json);
    }
    await transientRetryWait(attempt);
  }
}

/** The same without yielding, for the moment before members are changed. A missing file is missing at once. */
export function readPairStablySync(
  fileSystem: StoreFileSystem,
  paths: PresentationStorePaths,
  options: PairReadOptions = {},
): PairObservation {
  const members = membersToRead(fileSystem, paths, options);
  const statuses = () => members.map(({ path }) => unlessMissingSync(() => fileSystem.lstatSync(path)));
  for (let attempt = 1; attempt <= ATTEMPTS; attempt++) {
    const before = statuses();
    refuseUnreadable(members, before, options);
    const bytes = members.map(({ path }, index) =>
      before[index] ? unlessMissingSync(() => fileSystem.readFileSync(path, lastKnown(path)?.bytes)) : undefined,
    );
    const observed = agreedMembers(members, before, bytes, statuses(), attempt === ATTEMPTS);
    if (observed) return pairObservation(paths, options, observed);
    transientRetryWaitSync(attempt);
  }
  throw new UnstableFileReadError('Presentation pair changed repeatedly during save preflight', paths.json);
}

/** What is known after a read, for the next one. */
export function knownBytes({ json, markdown, themes }: PairObservation): KnownBytes {
  const known = (member: MemberObservation) => (member.status === 'present' ? member : undefined);
  return {
    json: known(json),
    markdown: known(markdown),
    themes: new Map([...themes].flatMap(([path, member]) => (member.status === 'present' ? [[path, member]] : []))),
  };
}

export function membersByPath({ paths, json, markdown, themes }: PairObservation): Map<string, MemberObservation> {
  return new Map([
    [paths.json, json],
    [paths.markdown, markdown],
    ...Array.from(themes, ([path, member]) => [join(paths.root, path), member] as const),
  ]);
}

export function statusOf(member: MemberObservation | undefined): BigIntStats | undefined {
  return member?.status === 'present' ? member.stats : undefined;
}

/** Null for a missing member, wherever digests are compared. */
export function memberDigest(member: MemberObservation): string | null {
  return member.status === 'present' ? member.sha256 : null;
}

/** Names the content of the pair: what a save expects to find. */
function revisionToken(json: string | null, markdown: string | null): string {
  return domainHash('velmora-pair-revision', [json ?? '', markdown ?? '']);
}

// ——— What callers get

/** The pair's texts. Both members must be there and hold something. */
export function observedSnapshot({ paths, json, markdown, token }: PairObservation): PairSnapshot {
  if (json.status === 'missing') throw missingMember(paths, paths.json);
  if (markdown.status === 'missing') throw missingMember(paths, paths.markdown);
  return pairSnapshot(paths, json, markdown, token);
}

export function pairSnapshot(
  paths: PresentationStorePaths,
  json: KnownMember,
  markdown: KnownMember,
  token = revisionToken(json.sha256, markdown.sha256),
): PairSnapshot {
  if (json.bytes.length === 0) throw new IncompleteFileReadError(paths.json);
  if (markdown.bytes.length === 0) throw new IncompleteFileReadError(paths.markdown);
  return {
    jsonPath: paths.json,
    markdownPath: paths.markdown,
    json: memberText(paths.json, json),
    markdown: memberText(paths.markdown, markdown),
    token,
  };
}

export function observationView({ paths, json, markdown, token }: PairObservation): ObservationView {
  const view = (path: string, member: MemberObservation): MemberView =>
    member.status === 'present'
      ? Object.assign(memberText(path, member), {
          status: member.status,
          isSaved: isMarkedAsSaved(member.stats),
          making: fileMaking(member.stats),
          fingerprint: nsFileFingerprint(member.stats),
        })
      : member;
  return {
    root: paths.root,
    jsonPath: paths.json,
    markdownPath: paths.markdown,
    json: view(paths.json, json),
    markdown: view(paths.markdown, markdown),
    token,
  };
}

export function missingMember({ root, json }: PresentationStorePaths, path: string): Error {
  const withoutMarkdown = { kind: 'pair', json: basename(json), markdown: null } as const;
  return new PairDiscoveryError(root, path === json ? { kind: 'missing' } : withoutMarkdown);
}

/**
 * Texts of files by their digest. A save, and whoever hears of it, reads the same bytes several times, and compares their
 * text with the one that it has: the very same string costs nothing.
 */
const texts = new BoundedCache<string, string | LongText>(2 ** 23, ({ length }) => length);

/** The bytes with this digest say just this text. */
export function noteMemberText(sha256: string, text: string | LongText): void {
  texts.set(sha256, text);
}

/** Members as they were last, by path: most reads find the same bytes again, which have the same digest. */
const digested = new BoundedCache<string, KnownMember>(2 ** 24, ({ bytes }) => bytes.length);

export function lastKnown(path: string): KnownMember | undefined {
  return digested.peek(path);
}

export function digestedMember(path: string, bytes: FileBytes): KnownMember {
  const last = lastKnown(path);
  return last?.bytes.equals(bytes) ? last : digested.set(path, { bytes, sha256: bytes.sha256 });
}

function memberText(path: string, { bytes, sha256 }: KnownMember): MemberText {
  try {
    const text = texts.get(sha256, () => decodeUtf8KeepingMark(bytes.whole, basename(path)));
    return {
      sha256,
      get text() {
        return String(text);
      },
    };
  } catch (error) {
    throw authoredDecodeError(error, basename(path));
  }
}

// ——— One attempt

function membersToRead(
  fileSystem: StoreFileSystem,
  { root, json, markdown }: PresentationStorePaths,
  { known, themes = [] }: PairReadOptions,
): Member[] {
  for (const folder of new Set(themes.flatMap(foldersOnTheWay))) refuseLink(fileSystem, root, folder);
  return [
    { path: json, known: known?.json, expected: true },
    { path: markdown, known: known?.markdown, expected: true },
    ...themes.map((path) => ({ path: join(root, path), known: known?.themes?.get(path), expected: false })),
  ];
}

/** "themes" and "themes/calm" for "themes/calm/master.json". */
function foldersOnTheWay(path: string): string[] {
  const segments = path.split('/').slice(0, -1);
  return segments.map((_, index) => segments.slice(0, index + 1).join('/'));
}

/** A theme's folder may be a link into another presentation, whose files a save must not change. */
function refuseLink(fileSystem: StoreFileSystem, root: string, path: string): void {
  const stats = unlessMissingSync(() => fileSystem.lstatSync(join(root, path)));
  if (stats?.isSymbolicLink()) throw new AuthorError({ code: 'file.linked', values: { path } });
}

function refuseUnreadable(members: readonly Member[], statuses: readonly Status[], options: PairReadOptions): void {
  const { memberBytes = MAX_TEXT_FILE_BYTES } = options;
  for (const [index, { path }] of members.entries()) {
    const stats = statuses[index];
    if (stats?.isSymbolicLink()) throw new AuthorError({ code: 'file.linked', values: { path: basename(path) } });
    if (stats && !stats.isFile()) throw refused(`Presentation member is not a regular file: ${path}`, path);
    if (stats && stats.size > memberBytes) throw memberTooLarge(path, memberBytes);
  }
}

export function memberTooLarge(path: string, limit: number): Error {
  return refused(`Presentation member exceeds the ${limit}-byte limit: ${path}`, path);
}

/** The text is for the log; the author reads the message. */
function refused(text: string, path: string): Error {
  return authored(Object.assign(new Error(text), { authorMessage: readFailedMessage(basename(path)) }));
}

/** The members as they were, if both statuses of each agree. */
function agreedMembers(
  members: readonly Member[],
  before: readonly Status[],
  bytes: readonly (FileBytes | undefined)[],
  after: readonly Status[],
  isLast: boolean,
): MemberObservation[] | undefined {
  const observed: MemberObservation[] = [];
  for (const [index, { path, known }] of members.entries()) {
    const [first, content, stats] = [before[index], bytes[index], after[index]];
    if (!stats && !first) {
      observed.push({ status: 'missing' });
      continue;
    }
    if (!stats || !first || !content || nsFileFingerprint(first) !== nsFileFingerprint(stats)) return undefined;
    const isKnown = known?.bytes.equals(content) === true;
    if (!isKnown && !isLast && fileTimesSettleIn(stats) > 0) return undefined;
    const { bytes: held, sha256: digest } = isKnown ? known : digestedMember(path, content);
    observed.push({ status: 'present', bytes: held, sha256: digest, mode: Number(stats.mode) & 0o777, stats });
  }
  return observed;
}

function pairObservation(
  paths: PresentationStorePaths,
  { themes = [] }: PairReadOptions,
  members: readonly MemberObservation[],
): PairObservation {
  const [json, markdown, ...others] = members as [MemberObservation, MemberObservation, ...MemberObservation[]];
  const token = revisionToken(memberDigest(json), memberDigest(markdown));
  return { paths, json, markdown, token, themes: new Map(themes.map((path, index) => [path, others[index]!])) };
}

async function readWhole(fileSystem: StoreFileSystem, path: string, stats: BigIntStats): Promise<FileBytes> {
  try {
    return await fileSystem.readFile(path, lastKnown(path)?.bytes);
  } catch (error) {
    if (isMissingPath(error) || !isDatalessStats(stats)) throw error;
    throw new ICloudFileUnavailableError(path, { cause: error });
  }
}

// ——— Refusals

/** Says which member wasn't read. The system's code stays, since it tells whether another try helps. */
export function pairReadError(paths: PresentationStorePaths, failure: unknown): unknown {
  if (authorMessageOf(failure)) return failure;
  const code = errnoCode(failure);
  const message = errorMessage(failure);
  const failed = failure instanceof Error && 'path' in failure ? resolve(String(failure.path)) : undefined;
  const members = [paths.json, paths.markdown];
  const member = members.find((path) => path === failed) ?? members.find((path) => message.includes(path));
  const error = new AuthorError(
    member === undefined
      ? { code: 'file.pair-read-failed', values: { file: basename(paths.json) } }
      : readFailedMessage(basename(member)),
    { cause: failure },
  );
  return code === undefined ? error : Object.assign(error, { code });
}
