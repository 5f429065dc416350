/**
 * Small files of the application's own state, such as its settings: one record each, which says what it is and in which
 * version of the format.
 *
 * What another version of the application keeps there is never lost: a newer file isn't written over, and one that
 * doesn't read is moved aside first.
 */
import { mkdir, rename } from 'node:fs/promises';
import { dirname, join, parse } from 'node:path';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { readStateRecord, stateRecord, type StateReading } from '@velmora/core/values/format-version';
import { writeJsonDurably } from './durable-writes.ts';
import { pathExists } from './file-identity.ts';
import { readFileIfPresent } from './missing-files.ts';
import { retryRename } from './retry.ts';

export type StateFileReading =
  | StateReading
  | { readonly standing: 'missing' }
  /** It is there and can't be opened: the application may have run as another user once. */
  | { readonly standing: 'closed'; readonly error: unknown };

export async function readStateFile(path: string, type: string): Promise<StateFileReading> {
  try {
    const bytes = await readFileIfPresent(path);
    return bytes ? readStateText(bytes.toString(), type) : { standing: 'missing' };
  } catch (error) {
    return { standing: 'closed', error };
  }
}

/** A state file's whole text, for those few that are read before anything else runs. */
export function readStateText(text: string, type: string): StateReading {
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    return { standing: 'invalid' };
  }
  return readStateRecord(value, type);
}

export interface StateFileWrite {
  /** Whether the fields that stand in the file are such as the caller reads. All are, when absent. */
  readonly accepts?: (fields: PlainRecord) => boolean;
}

/**
 * Fails when the file can't be opened or written.
 *
 * @returns false when a newer version of the application wrote the file, which then stays as it is
 */
export async function writeStateFile(
  path: string,
  type: string,
  fields: PlainRecord,
  { accepts = () => true }: StateFileWrite = {},
): Promise<boolean> {
  const found = await readStateFile(path, type);
  if (found.standing === 'newer') return false;
  if (found.standing === 'closed') throw found.error;
  if (found.standing === 'invalid' || (found.standing === 'readable' && !accepts(found.fields))) await moveAside(path);
  if (found.standing === 'missing') await mkdir(dirname(path), { recursive: true, mode: 0o700 });
  await writeJsonDurably(path, stateRecord(type, fields));
  return true;
}

/** `settings.json` becomes `settings.unreadable.json`, or the next name of that kind that is free. */
async function moveAside(path: string): Promise<void> {
  const { dir, name, ext } = parse(path);
  for (let number = 1; ; number += 1) {
    const aside = join(dir, `${name}.unreadable${number > 1 ? `-${number}` : ''}${ext}`);
    if (await pathExists(aside)) continue;
    await retryRename(() => rename(path, aside));
    return;
  }
}
