/**
 * Waiting until a presentation's file is the same here and at the service. Only then is it certain that both mean one
 * file: the path alone may lead to another one while either side is still being brought up to date.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { join } from 'node:path';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import { presentationFolderState } from '@velmora/storage/store/presentation-folders';
import type { DriveAccountService } from './drive-requests.ts';
import { type CloudDriveRoots, segmentsBelow } from './drive-roots.ts';

/** The connected account, as its files are looked for. */
export interface DriveFileService extends DriveAccountService {
  locations(): Promise<CloudDriveRoots>;
  readonly fetch?: typeof fetch;
  /** Of the service's interface. */
  readonly api?: string;
  readonly timing?: Partial<LocateTiming>;
}

/** In milliseconds. */
export interface LocateTiming {
  /** Before it is asked the second time; each further wait is twice as long. */
  readonly first: number;
  readonly longest: number;
  readonly patience: number;
}

const TIMING: LocateTiming = { first: 500, longest: 15_000, patience: 120_000 };

export interface ServiceFile {
  readonly id: string;
  /** Whether these bytes are what the service has. */
  holds(bytes: Uint8Array): boolean;
}

/**
 * The id of the presentation's file; null when there is none, or none that is like the one here.
 *
 * @param find asks the service for the file at this way below the top of the drive. Null: nobody
 * else can have it open then.
 */
export async function locateFile(
  folder: string,
  { root, platform }: { readonly root: string; readonly platform: NodeJS.Platform },
  find: (way: readonly string[]) => Promise<ServiceFile | null>,
  signal: AbortSignal,
  timing: Partial<LocateTiming> = {},
): Promise<string | null> {
  const { first, longest, patience } = { ...TIMING, ...timing };
  const end = performance.now() + patience;
  for (let delay = first; !signal.aborted; delay = Math.min(2 * delay, longest)) {
    const members = await presentationFolderState(folder);
    const segments = segmentsBelow(root, folder, platform);
    if (members.kind !== 'pair' || !segments) return null;
    const file = await find([...segments, members.json]);
    if (!file) return null;
    const path = join(folder, members.json);
    const { bytes } = await readStableFileSnapshot(path, MAX_TEXT_FILE_BYTES, 'Presentation file');
    if (file.holds(bytes)) return file.id;
    if (performance.now() + delay > end) break;
    await wait(delay, undefined, { signal });
  }
  return null;
}
