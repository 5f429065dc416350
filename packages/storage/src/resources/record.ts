/**
 * The record of one file that a presentation shows: whether it can be shown, what it is, and how to tell later that it
 * is still the same.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { groupedBy } from '@velmora/core/base/data/lists';
import { sameData } from '@velmora/core/base/data/plain-data';
import { domainHash } from '@velmora/core/base/digests';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import type { ResourceScope } from '@velmora/core/base/names/resource-keys';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { readFailedMessage } from '@velmora/core/messages/author-message';
import { errnoCode, errorMessage, isFileSystemFailure, isMissingPath } from '@velmora/core/messages/caught-errors';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import {
  RenderDependenciesError,
  type PendingResource,
  type ReadTurn,
  type ResourceReason,
  type ResourceRecord,
} from '@velmora/core/render/files';
import { basename, join } from 'node:path';
import { ICloudFileUnavailableError, IncompleteFileReadError } from '../files/read-errors.ts';
import {
  availableRecord,
  invalidRecord,
  readBundledFontRecord,
  readModelRecord,
  readPictureRecord,
  readThemeFontRecord,
  type FaceMaker,
  type ReadContext,
  type UnmarkedRecord,
} from './kind-readers.ts';
import { changeSince, DiskLook } from './probe.ts';

/** The folder of each scope; null for one that has none. */
export type ResourceRoots = Readonly<Record<ResourceScope, string | null>>;

export interface RecordReading {
  readonly roots: ResourceRoots;
  readonly fontRoom: number;
  /** A record of the same key: it saves digests of files that are the same. */
  readonly previous?: ResourceRecord | undefined;
  /** Whether the previous record, if its file is the same, is the very one that is wanted. */
  readonly reuse?: boolean;
  readonly look?: DiskLook;
  /** Waits a moment when the file is missing. */
  readonly patient?: boolean;
  readonly turn?: ReadTurn;
}

export async function readResourceRecord(pending: PendingResource, reading: RecordReading): Promise<ResourceRecord> {
  const { roots, previous, reuse = false, fontRoom, look = new DiskLook(), patient = false } = reading;
  const { scope, path } = pending.reference;
  const nowhere = { ...pending, fontFaces: [], verification: { state: 'invalid-reference' } } as const;
  if (!Object.hasOwn(roots, scope) || !isNormalizedFilePath(path)) {
    return resourceRevision({ ...nowhere, status: 'invalid', reason: 'invalid-reference' });
  }
  const root = roots[scope];
  if (root === null) return resourceRevision({ ...nowhere, status: 'missing', reason: 'missing' });

  const probe = await look.probe(root, path, { patient });
  if (reuse && previous && isReadable(previous) && changeSince(previous, probe) === undefined) {
    if (sameData(previous.reference, pending.reference)) return withOccurrences(previous, pending);
  }
  const absolutePath = join(root, ...path.split('/'));
  if (probe.state === 'missing') {
    const { nearestExistingParent, nearestExistingParentFingerprint } = probe;
    return resourceRevision({
      ...nowhere,
      status: 'missing',
      reason: 'missing',
      absolutePath,
      nearestExistingParent,
      nearestExistingParentFingerprint,
      verification: {
        state: 'missing',
        nearestExistingParent,
        parentFingerprint: nearestExistingParentFingerprint,
      },
    });
  }
  if (probe.state === 'invalid') {
    const { reason, refusal, path: invalidEntryPath, revision } = probe;
    return resourceRevision({
      ...nowhere,
      status: 'invalid',
      reason,
      ...(refusal && { refusal }),
      absolutePath,
      invalidEntryPath,
      verification: { state: 'entry', revision },
    });
  }

  const context: ReadContext = { pending, root, probe, fontRoom, previous };
  const { turn = (read) => read() } = reading;
  const record = await turn(() => readKind(context).catch((error: unknown) => unreadRecord(context, error)));
  return resourceRevision(record);
}

/** What couldn't be read may be readable now, though nothing about its file changed. */
export function isReadable({ verification }: ResourceRecord): boolean {
  return verification.state !== 'file-entry';
}

/** The record for other uses of its file; the same one where they are the same. */
export function withOccurrences(record: ResourceRecord, pending: PendingResource): ResourceRecord {
  return usedRecords.get(pending, usedRecord, record);
}

/** Both mostly stay, and a file may have as many uses as there are slides. */
const usedRecords = new Memo<PendingResource, ResourceRecord>();

function usedRecord({ occurrences }: PendingResource, record: ResourceRecord): ResourceRecord {
  return sameData(record.occurrences, occurrences) ? record : { ...record, occurrences };
}

async function readKind(context: ReadContext): Promise<UnmarkedRecord> {
  const { pending, probe } = context;
  const { kind, reference } = pending;
  const type = mediaFileType(reference.path);
  switch (kind) {
    case 'image':
    case 'poster':
      return readPictureRecord(context, type);
    case 'video':
    case 'audio':
    case 'model':
      if (type?.type !== kind) return invalidRecord(context, `unsupported-${kind}`);
      if (kind === 'model') return readModelRecord(context, type);
      return availableRecord(context, probe, { mime: type.mime });
    case 'font': {
      const { families, faces } = fontFacesOf(pending);
      if (reference.scope === 'bundled') return readBundledFontRecord(context, faces);
      return readThemeFontRecord(context, faces, families[0] ?? '');
    }
  }
}

function fontFacesOf({ occurrences }: PendingResource): {
  readonly families: readonly string[];
  readonly faces: FaceMaker;
} {
  const uses = groupedBy(occurrences, (use) => (use.source === 'font' ? use.family : undefined));
  const families = [...uses.keys()].filter((family) => family !== undefined).sort();
  const names = [...new Set(families.map(sceneFontFamily))];
  return { families, faces: (weight, style) => names.map((family) => ({ family, weight, style })) };
}

/** A file that was there and couldn't be read. It counts as one as long as it stays the same. */
async function unreadRecord(context: ReadContext, error: unknown): Promise<UnmarkedRecord> {
  const { probe, root, pending } = context;
  const record = (reason: ResourceReason, refusal?: AuthorMessage): UnmarkedRecord => ({
    ...invalidRecord(context, reason, refusal && { refusal }),
    verification: { state: 'file-entry', fingerprint: probe.fingerprint, mode: probe.mode },
  });
  // Windows says so too of a file that is being deleted.
  const isUnclear = process.platform === 'win32' && errnoCode(error) === 'EPERM';
  const refusal = isUnclear ? undefined : readRefusal(error, basename(probe.path));
  if (refusal) return record('unread', refusal);

  const again = await new DiskLook().probe(root, pending.reference.path);
  if (again.state === 'file' && again.fingerprint === probe.fingerprint) return record('unreadable-resource');
  const message = `Resource changed or became unavailable while snapshotting ${probe.path}: ${errorMessage(error)}`;
  throw new RenderDependenciesError('unstable-resource', message, probe.path, { cause: error });
}

function readRefusal(error: unknown, file: string): AuthorMessage | undefined {
  if (error instanceof ICloudFileUnavailableError) return { code: 'file.waiting-icloud', values: { file } };
  if (error instanceof IncompleteFileReadError) return error.authorMessage;
  return isFileSystemFailure(error) && !isMissingPath(error) ? readFailedMessage(file) : undefined;
}

/** What the record carries of its file doesn't count: the fingerprint tells of its changes. */
function resourceRevision(record: UnmarkedRecord): ResourceRecord {
  const { status, reason, refusal, mime, fingerprint, byteLength, size } = record;
  const { nearestExistingParent, invalidEntryPath, verification } = record;
  const facts = { status, reason, refusal, mime, fingerprint, byteLength, size };
  const text = JSON.stringify({ ...facts, nearestExistingParent, invalidEntryPath, verification });
  return { ...record, revision: domainHash('velmora-composite-resource-v1', [record.key, text]) };
}
