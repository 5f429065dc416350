/** The first look at the files of a presentation, which other programs may be writing just now. */
import { join } from 'node:path';
import { PRESENTATION_FILE_DIRECTORIES, VERSIONS_FOLDER } from '@velmora/core/base/names/member-paths';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { removeStagedLeftovers } from '@velmora/storage/files/staged-leftovers';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { PairSnapshot, StoreCallOptions } from '@velmora/storage/store/types';
import { failureSentence } from '../windows/failure-words.ts';
import { encodingProblem, openRefusal } from './open-refusals.ts';

const ATTEMPTS = 40;

/**
 * Another process may be saving just now.
 *
 * @param isShared others may have the presentation open, and clear away second copies of its files
 */
export async function readForOpening(
  disk: PresentationStore,
  root: string,
  call: StoreCallOptions,
  isShared: boolean,
): Promise<PairSnapshot> {
  for (let attempt = 1; ; attempt++) {
    try {
      await disk.recover(root, call);
      return await disk.read(root, call);
    } catch (error) {
      const problem = encodingProblem(error);
      if (problem !== undefined) throw openRefusal(root, problem, error);
      const isUnclear = error instanceof PairDiscoveryError;
      const mayPass = isUnclear ? isShared && error.state.kind === 'many' : isRetryableRead(error);
      if (!mayPass || attempt === ATTEMPTS) throw isUnclear ? openRefusal(root, failureSentence(error), error) : error;
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
  }
}

/** Among the media lie files that may be large: movies, half copied. */
export function removeOldStagedFiles(root: string): Promise<void> {
  const folders = [...PRESENTATION_FILE_DIRECTORIES, VERSIONS_FOLDER];
  return removeStagedLeftovers(root, ...folders.map((name) => join(root, name)));
}
