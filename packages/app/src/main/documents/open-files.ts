/** The first look at the files of a presentation, which other programs may be writing just now. */
import { stat } from 'node:fs/promises';
import { join } from 'node:path';
import {
  PRESENTATION_FILE,
  PRESENTATION_FILE_DIRECTORIES,
  PRESENTATION_MARKDOWN_FILE,
  VERSIONS_FOLDER,
} from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { removeStagedLeftovers } from '@velmora/storage/files/staged-leftovers';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { PairSnapshot, StoreCallOptions } from '@velmora/storage/store/types';
import { failureSentence } from '../windows/failure-words.ts';
import { encodingProblem, openRefusal } from './open-refusals.ts';

const ATTEMPTS = 40;
/** How long its author waits for a file that a cloud drive brings, in milliseconds. It may as well take a minute. */
const WAITS_FOR_FILE = 3000;

/**
 * Another process may be saving just now.
 *
 * @param isShared others may have the presentation open, and clear away second copies of its files
 * @param arrival how long a cloud drive may take from one file to the next, in milliseconds
 */
export async function readForOpening(
  disk: PresentationStore,
  root: string,
  call: StoreCallOptions,
  isShared: boolean,
  arrival = 0,
): Promise<PairSnapshot> {
  const start = performance.now();
  for (let attempt = 1; ; attempt++) {
    try {
      await disk.recover(root, call);
      return await disk.read(root, call);
    } catch (error) {
      const problem = encodingProblem(error);
      if (problem !== undefined) throw openRefusal(root, problem, error);
      const kind = error instanceof PairDiscoveryError ? error.state.kind : undefined;
      const isArriving = (kind === 'missing' || kind === 'pair') && (await hasOneJustCome(root, arrival));
      const mayPass = kind === undefined ? isRetryableRead(error) : isArriving || (isShared && kind === 'many');
      const isOver = attempt === ATTEMPTS || (isArriving && performance.now() - start > WAITS_FOR_FILE);
      if (!mayPass || isOver) {
        if (kind === undefined) throw error;
        throw openRefusal(root, isArriving ? text.presentationRuntime.filesArriving : failureSentence(error), error);
      }
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
  }
}

async function hasOneJustCome(root: string, arrival: number): Promise<boolean> {
  const files = [PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE].map((name) => join(root, name));
  return (await Promise.all(files.map((file) => hasJustCome(file, arrival)))).includes(true);
}

/** Drives keep the time at which a file was written elsewhere, and only its entry tells when it came. */
export async function hasJustCome(file: string, arrival: number): Promise<boolean> {
  const entry = await stat(file).catch(() => undefined);
  return entry !== undefined && Math.abs(Date.now() - entry.ctimeMs) < arrival; // the clock may have been set back
}

/** Among the media lie files that may be large: movies, half copied. */
export function removeOldStagedFiles(root: string): Promise<void> {
  const folders = [...PRESENTATION_FILE_DIRECTORIES, VERSIONS_FOLDER];
  return removeStagedLeftovers(root, ...folders.map((name) => join(root, name)));
}
