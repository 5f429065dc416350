/**
 * The journal: the one file that says a save is under way. It names every member that the save changes, with the
 * digests of its old and new bytes and the places of both, so that any process can finish the save or undo it.
 *
 * It is read with great care, for recovery writes what it says over the author's files.
 */
import { dirname, isAbsolute, join, posix, resolve } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { isSha256Hex } from '@velmora/core/base/digests';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { isHiddenPath, isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import {
  isThemeFilePath,
  PRESENTATION_FILE,
  PRESENTATION_MARKDOWN_FILE,
  THEMES_FOLDER,
} from '@velmora/core/base/names/member-paths';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import { decodeUtf8 } from '@velmora/core/base/text/utf8';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { readStateRecord, stateRecord } from '@velmora/core/values/format-version';
import { assertExactKeys } from '@velmora/core/values/record-keys';
import {
  JOURNAL_TYPE,
  JSON_ARTIFACT,
  MARKDOWN_ARTIFACT,
  THEME_ARTIFACT_PREFIX,
  TRANSACTION_FOLDER_PREFIX,
} from '../constants.ts';
import type { FileBytes } from '../files/file-bytes.ts';
import { nsFileFingerprint } from '../files/file-identity.ts';
import { unlessMissing, unlessMissingSync } from '../files/missing-files.ts';
import { memberDigest, membersByPath } from './pair-reads.ts';
import { requireRealFolder, transactionFolder } from './paths.ts';
import {
  PresentationStoreError,
  type JournalTarget,
  type MemberObservation,
  type PairObservation,
  type PresentationStorePaths,
  type PublishedJournal,
  type SaveJournal,
  type StoreContext,
  type StoreFileSystem,
} from './types.ts';

// ——— Writing

/** How a member stands and what it shall hold; null where there shall be no file. */
export interface PlannedMember {
  /** Its name for the pair; a theme file's path below the root. */
  readonly path: string;
  readonly current: MemberObservation;
  readonly desired: FileBytes | null;
  /**
   * Null together with `desired`: a member that shall be gone has no bytes and so no digest.
   */
  readonly newSha256: string | null;
}

/**
 * The caller gives only the transaction and its owner's facts. The process id is taken from the
 * running process and the root's identity from `paths`.
 */
export interface JournalInput extends Pick<SaveJournal, 'transaction' | 'ownerId' | 'ownerBorn' | 'endpoint'> {
  readonly paths: PresentationStorePaths;
  readonly members: PlannedMembers;
}

/** The pair, and then theme files. */
export type PlannedMembers = readonly [json: PlannedMember, markdown: PlannedMember, ...themes: PlannedMember[]];

/**
 * Compares digests, not bytes or times, and null stands for a missing file. Old null and new
 * digest is a creation, old digest and new null a deletion; equal values, two nulls included,
 * leave the member alone.
 */
export function isTouched({ current, newSha256 }: PlannedMember): boolean {
  return memberDigest(current) !== newSha256;
}

/**
 * The fields written here must agree with `JOURNAL_KEYS`, for `readJournal` checks the record
 * against that list before recovery may use it.
 */
export function buildJournalRecord({ paths, members, ...owner }: JournalInput): SaveJournal {
  const { transaction, ownerBorn, endpoint, ownerId } = owner;
  const { root, identity } = paths;
  const [json, markdown, ...themes] = members;
  // A theme's place in the list becomes part of its artifact name: the third one gets the prefix
  // and 2. `checkTargets` counts the same way when it reads, so the order must not change between
  // the two.
  const themeTargets = themes.map((member, index) => journalTarget(transaction, THEME_ARTIFACT_PREFIX + index, member));
  // Without theme files the `themes` key is left out altogether, since spreading false adds
  // nothing; `checkTargets` refuses an empty list.
  return {
    transaction,
    root,
    rootVolume: identity.volume,
    rootIno: identity.ino,
    rootBorn: identity.born,
    pid: process.pid,
    ownerBorn,
    endpoint,
    ownerId,
    targets: {
      json: journalTarget(transaction, JSON_ARTIFACT, json),
      markdown: journalTarget(transaction, MARKDOWN_ARTIFACT, markdown),
      ...(themeTargets.length > 0 && { themes: themeTargets }),
    },
  };
}

/**
 * These exact bytes, final newline included, are what the save digests and what `journalStands`
 * later compares with the file. So they must be made once and written as they are, not built anew
 * for each use.
 */
export function writeJournal(journal: SaveJournal): Uint8Array {
  return Buffer.from(`${JSON.stringify(stateRecord(JOURNAL_TYPE, { ...journal }), null, 2)}\n`);
}

/**
 * Describes one member. The field names must agree with `TARGET_KEYS`.
 */
function journalTarget(transaction: string, artifact: string, member: PlannedMember): JournalTarget {
  const { path, current, newSha256 } = member;
  // Worked out before the paths, for `recoveryPaths` decides by these three facts alone.
  // `checkTarget` can therefore derive the same paths again from a journal that it reads.
  const facts = { touched: isTouched(member), oldSha256: memberDigest(current), newSha256 };
  return {
    path,
    ...facts,
    ...recoveryPaths(transaction, artifact, facts),
    oldMode: current.status === 'present' ? current.mode : null,
  };
}

/** Where the member's new and old bytes are kept, below the workspace. */
function recoveryPaths(
  transaction: string,
  artifact: string,
  { touched, oldSha256, newSha256 }: Pick<JournalTarget, 'touched' | 'oldSha256' | 'newSha256'>,
): Pick<JournalTarget, 'stage' | 'backup'> {
  // Joined with a slash on every platform, so that the journal's text doesn't depend on the
  // system; `resolveRecoveryPath` splits it again.
  const path = `${TRANSACTION_FOLDER_PREFIX}${transaction}/${artifact}`;
  // A replaced member has both files, a new one only `.new`, a deleted one only `.old`, and an
  // untouched one neither.
  return {
    stage: touched && newSha256 !== null ? `${path}.new` : null,
    backup: touched && oldSha256 !== null ? `${path}.old` : null,
  };
}

// ——— What it says of the members

/** All members that the journal describes, in the order in which they are changed. */
export function journalTargets({ targets }: SaveJournal): JournalTarget[] {
  // The order is relied on: `publishJournal` matches each target with the planned member at the
  // same index, and `touchedMembers` takes the first two for the pair.
  return [targets.json, targets.markdown, ...(targets.themes ?? [])];
}

/** A member as it was seen last. */
export interface SeenMember {
  readonly path: string;
  readonly member: MemberObservation;
}

/** One that the save changes. */
export interface TargetMember extends SeenMember {
  /**
   * What the journal says of it, beside what was seen on the disk.
   */
  readonly target: JournalTarget;
}

/**
 * Joins the journal with an observation by absolute path. The observation must cover each touched
 * theme file, or the lookup at the end finds no member for it; `touchedThemes` lists those paths.
 */
export function touchedMembers(journal: SaveJournal, seen: PairObservation): TargetMember[] {
  const { json, markdown, root } = seen.paths;
  const members = membersByPath(seen);
  // Paths are given out before the filter, while the index still tells the pair from the themes.
  // If an untouched JSON file were dropped first, the Markdown target would move to index 0 and
  // get the wrong path.
  return journalTargets(journal)
    .map((target, index) => ({ target, path: [json, markdown][index] ?? join(root, target.path) }))
    .filter(({ target }) => target.touched)
    .map((each) => ({ ...each, member: members.get(each.path)! }));
}

/**
 * The paths stay relative to the root, as the journal has them.
 */
export function touchedThemes({ targets }: SaveJournal): string[] {
  return (targets.themes ?? []).filter(({ touched }) => touched).map(({ path }) => path);
}

/** The absolute path of a stage or backup. It lies directly in the transaction's own folder. */
export function resolveRecoveryPath(
  paths: PresentationStorePaths,
  { transaction }: Pick<SaveJournal, 'transaction'>,
  relative: string,
): string {
  const folder = transactionFolder(paths, transaction);
  // Resolving removes any `..`, so the folder check below judges the place that would really be
  // used.
  const path = resolve(paths.workspace, ...relative.split('/'));
  // A backslash is refused because Windows takes it for a separator, which the split at slashes
  // wouldn't see.
  const isPlain =
    relative.startsWith(`${TRANSACTION_FOLDER_PREFIX}${transaction}/`) &&
    !relative.includes('\\') &&
    !posix.isAbsolute(relative);
  // Both tests are needed. A path that starts with the right folder and goes on with `/../other`
  // passes the prefix test, but its parent is then the workspace; one with a further subfolder
  // fails here too.
  if (!isPlain || dirname(path) !== folder) {
    throw new PresentationStoreError('Journal recovery path is outside its transaction directory');
  }
  return path;
}

// ——— Reading

const JOURNAL_KEYS = [
  'transaction',
  'root',
  'rootVolume',
  'rootIno',
  'rootBorn',
  'pid',
  'ownerBorn',
  'endpoint',
  'ownerId',
  'targets',
];
const TARGET_KEYS = ['path', 'touched', 'oldSha256', 'newSha256', 'stage', 'backup', 'oldMode'];

/**
 * Throws at the first thing that is wrong, be it the JSON syntax, the format or a field, and never
 * returns part of a journal. `readJournalFile` wraps these errors for its callers.
 */
export function readJournal(text: string): SaveJournal {
  const reading = readStateRecord(JSON.parse(text), JOURNAL_TYPE);
  // Asked before the general test, so that a journal of a newer format gets its own message
  // instead of being called unsupported.
  demand(reading.standing !== 'newer', 'a newer VelMora wrote the journal');
  demand(reading.standing === 'readable', 'unsupported journal format');
  const journal = reading.fields;
  assertExactKeys(journal, JOURNAL_KEYS, ['journal']);
  const { transaction, root, rootVolume, rootIno, rootBorn, pid, ownerBorn, endpoint, ownerId, targets } = journal;

  demand(isLowercaseCanonicalUuid(transaction), 'journal transaction must be a canonical lowercase UUID');
  demand(typeof root === 'string' && isAbsolute(root), 'journal root must be an absolute path');
  // Kept as strings because file numbers can exceed 2^53, beyond which a JSON number loses digits
  // when parsed.
  demand([rootVolume, rootIno, rootBorn].every(isDecimal), 'journal root identity must be decimal strings');
  demand(isPositiveInteger(pid), 'journal pid must be a positive integer');
  demand(isPositiveInteger(ownerBorn), 'journal ownerBorn must be a positive integer');
  demand(
    typeof endpoint === 'string' && isAbsolute(endpoint), // which the names of Windows pipes are too
    'journal endpoint must be an absolute path or named pipe',
  );
  demand(isLowercaseCanonicalUuid(ownerId), 'journal ownerId must be a canonical lowercase UUID');
  checkTargets(transaction, targets);
  // The cast goes through `unknown`, so the compiler doesn't compare the checks above with the
  // type. A new field of `SaveJournal` needs its own check here.
  return journal as unknown as SaveJournal;
}

function checkTargets(transaction: string, targets: unknown): void {
  demand(isRecord(targets), 'journal targets must be a record');
  const { json, markdown, themes } = targets;
  // Goes by the key, not the value: `themes: null` counts as present and is refused below as no
  // list.
  const hasThemes = 'themes' in targets;
  assertExactKeys(targets, ['json', 'markdown', ...(hasThemes ? ['themes'] : [])], ['journal targets']);
  demand(!hasThemes || (Array.isArray(themes) && themes.length > 0), 'journal themes must list theme targets');
  const themeTargets = (themes ?? []) as readonly unknown[];
  // An entry that is no record yields undefined here, which `requireThemeJsonPath` then refuses.
  const themePaths = themeTargets.map(pathOf);
  for (const path of themePaths) requireThemeJsonPath(path);
  // Two targets for one file would give it two stages and two backups, and the outcome would
  // depend on their order.
  demand(new Set(themePaths).size === themePaths.length, 'journal themes must name each theme JSON file once');
  demand(names(markdown, PRESENTATION_MARKDOWN_FILE), 'markdown target path must name slides.md');
  demand(names(json, PRESENTATION_FILE), 'json target path must name presentation.velc');

  checkTarget(transaction, 'json', JSON_ARTIFACT, json);
  checkTarget(transaction, 'markdown', MARKDOWN_ARTIFACT, markdown);
  for (const [index, theme] of themeTargets.entries()) {
    checkTarget(transaction, 'theme', THEME_ARTIFACT_PREFIX + index, theme);
  }
}

function checkTarget(transaction: string, key: 'json' | 'markdown' | 'theme', artifact: string, target: unknown): void {
  demand(isRecord(target), `${key} target must be a record`);
  assertExactKeys(target, TARGET_KEYS, [`${key} target`]);
  const { touched, oldSha256, newSha256, stage, backup, oldMode } = target;
  demand(typeof touched === 'boolean', `${key} touched must be boolean`);
  // Only a theme may have a null new digest, which means deletion, and then it must have an old
  // one. The pair's files can be created or replaced, but not deleted.
  demand(
    isDigestOrNull(oldSha256) &&
      isDigestOrNull(newSha256) &&
      (newSha256 !== null || (key === 'theme' && oldSha256 !== null)),
    `${key} hashes must be lowercase SHA-256 values, the old one or a theme's new one null`,
  );
  // JSON holds the mode in decimal: 0o644 stands there as 420 and passes, while 33188, the same
  // mode with the bits for a regular file, is above 511 and is refused.
  demand(
    oldSha256 === null
      ? oldMode === null
      : Number.isInteger(oldMode) && Number(oldMode) >= 0 && Number(oldMode) <= 0o777,
    `${key} old mode must be permission bits where the member stood before, else null`,
  );
  // The paths are derived anew and compared, so a journal can't point recovery at any file but the
  // member's own stage and backup.
  const expected = recoveryPaths(transaction, artifact, { touched, oldSha256, newSha256 });
  const hasItsPaths = stage === expected.stage && backup === expected.backup;
  if (touched) demand(hasItsPaths, `${key} recovery paths do not match the transaction`);
  else {
    // For an untouched member the expected paths are both null, so this one comparison also
    // demands that it names none.
    demand(hasItsPaths && oldSha256 === newSha256, `${key} untouched record must have equal hashes and null paths`);
  }
}

/** A JSON file at the top of one of the presentation's themes, by its path below the root. */
export function requireThemeJsonPath(path: unknown): asserts path is string {
  // A path of exactly three parts fills `top`, `theme` and `file`; a fourth lands in `deeper` and
  // is refused. A value that isn't a string leaves all of them undefined and fails at the first
  // comparison.
  const [top, theme, file, ...deeper] = typeof path === 'string' ? path.split('/') : [];
  const isThemeJson =
    top === THEMES_FOLDER &&
    theme !== undefined &&
    file?.endsWith('.json') === true &&
    deeper.length === 0 &&
    isNormalizedFilePath(theme) &&
    !isHiddenPath(theme) &&
    isThemeFilePath(file);
  if (!isThemeJson) throw new TypeError(`${JSON.stringify(path)} is not the path of a theme JSON file`);
}

/**
 * The `asserts` type lets the compiler narrow what was tested, so later lines can use
 * `transaction` as a string without a cast.
 */
function demand(holds: boolean, message: string): asserts holds {
  if (!holds) throw new Error(message);
}

function pathOf(target: unknown): unknown {
  return isRecord(target) ? target.path : undefined;
}

/**
 * Only the path is lowercased, so `file` must be given in lowercase: `Slides.md` matches
 * `slides.md`. A path with a folder before the name doesn't match.
 */
function names(target: unknown, file: string): boolean {
  const path = pathOf(target);
  return typeof path === 'string' && path.toLowerCase() === file;
}

function isDecimal(value: unknown): boolean {
  return typeof value === 'string' && /^\d+$/.test(value);
}

/**
 * A numeric string such as "12" fails the first test, as does a fraction; `Number` is there for
 * the compiler.
 */
function isPositiveInteger(value: unknown): boolean {
  return Number.isSafeInteger(value) && Number(value) > 0;
}

function isDigestOrNull(value: unknown): value is string | null {
  return value === null || isSha256Hex(value);
}

// ——— Its file

/** The presentation's journal, if one stands. */
export async function readJournalFile(
  { fileSystem }: StoreContext,
  { workspace, journal: path }: Pick<PresentationStorePaths, 'workspace' | 'journal'>,
): Promise<Omit<PublishedJournal, 'endpoint'> | undefined> {
  // Stays undefined when either the workspace or the journal is missing.
  let bytes: FileBytes | undefined;
  try {
    // A link would lead to the journal of another presentation.
    const stands = await unlessMissing(() => requireRealFolder(fileSystem, workspace));
    bytes = stands && (await boundedMemberRead(fileSystem, path));
  } catch (error) {
    // A journal that can't be looked at is an error, not an absence: taking it for none would hide
    // a save that may be under way.
    const message = `Presentation journal cannot be inspected safely: ${errorMessage(error)}`;
    throw new PresentationStoreError(message, { cause: error });
  }
  if (!bytes) return undefined;
  try {
    // The digest is that of the bytes as read, so `journalStands` can later tell whether this same
    // journal is still in place.
    return { journal: readJournal(decodeUtf8(bytes.whole, 'presentation journal')), sha256: bytes.sha256 };
  } catch (error) {
    throw new PresentationStoreError(`Presentation journal is invalid: ${errorMessage(error)}`, { cause: error });
  }
}

/** Whether this journal is the one that stands now. */
export function journalStands(
  fileSystem: StoreFileSystem,
  paths: Pick<PresentationStorePaths, 'journal'>,
  published: Pick<PublishedJournal, 'sha256'>,
): boolean {
  // Synchronous, so that `lookAgain` can call it without letting other work of the process run
  // before the members change. A missing journal gives undefined, which equals no digest.
  const bytes = unlessMissingSync(() => fileSystem.readFileSync(paths.journal));
  return bytes?.sha256 === published.sha256;
}

/** Reads a file of the store's own; nothing when there is none. */
export async function boundedMemberRead(
  fileSystem: StoreFileSystem,
  path: string,
  limit = MAX_TEXT_FILE_BYTES,
): Promise<FileBytes | undefined> {
  // `lstat` doesn't follow links, so a link fails the test for a regular file below.
  const status = () => unlessMissing(() => fileSystem.lstat(path));
  const before = await status();
  if (!before) return undefined;
  // A file of exactly `limit` bytes is accepted; the size is tested before anything is read into
  // memory.
  if (!before.isFile() || before.size > limit) throw new Error(`${path} is not a bounded regular file`);
  const bytes = await unlessMissing(() => fileSystem.readFile(path));
  const after = await status();
  // A file that vanished during the read counts as missing, not as changed.
  if (!bytes || !after) return undefined;
  // Equal fingerprints show that the same file stood there before and after, and the size that it
  // was read whole: 8 bytes read from a file of 10 throw. `BigInt` is needed because a bigint is
  // never strictly equal to a number.
  if (nsFileFingerprint(after) !== nsFileFingerprint(before) || after.size !== BigInt(bytes.length)) {
    throw new Error(`${path} changed while it was being read`);
  }
  return bytes;
}
