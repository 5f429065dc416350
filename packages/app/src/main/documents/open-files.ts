/** The first look at the files of a presentation, which other programs may be writing just now. */
import { readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { isStagedName } from '@velmora/storage/files/staged-names';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { PairSnapshot } from '@velmora/storage/store/types';
import { openRefusal } from './open-refusals.ts';

const ATTEMPTS = 40;
const DAY = 86_400_000;

/**
 * Another process may be saving just now.
 *
 * @param isShared others may have the presentation open, and clear away second copies of its files
 */
export async function readForOpening(
  disk: PresentationStore,
  root: string,
  key: string | undefined,
  isShared: boolean,
): Promise<PairSnapshot> {
  const call = key === undefined ? {} : { folder: key };
  for (let attempt = 1; ; attempt++) {
    try {
      await disk.recover(root, call);
      return await disk.read(root, call);
    } catch (error) {
      const isUnclear = error instanceof PairDiscoveryError;
      const mayPass = isUnclear ? isShared && error.state.kind === 'many' : isRetryableRead(error);
      if (!mayPass || attempt === ATTEMPTS) throw isUnclear ? openRefusal(root, error.message, error) : error;
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
  }
}

/** Left by a program that was ended while it wrote. Younger ones may still be at work. */
export async function removeOldStagedFiles(root: string): Promise<void> {
  const names = (await readdir(root).catch(() => [])).filter(isStagedName);
  for (const path of names.map((name) => join(root, name))) {
    const stats = await stat(path).catch(() => undefined);
    if (stats && Date.now() - stats.mtimeMs > DAY) await rm(path, { recursive: true, force: true }).catch(() => {});
  }
}
