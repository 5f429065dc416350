/** Files that may be missing: that a path leads nowhere is an answer and no failure. */
import { readFile } from 'node:fs/promises';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { retryTransientIo, retryTransientIoSync } from './retry.ts';

export async function unlessMissing<Value>(operation: () => Promise<Value>): Promise<Value | undefined> {
  try {
    return await retryTransientIo(operation);
  } catch (error) {
    if (isMissingPath(error)) return undefined;
    throw error;
  }
}

export function unlessMissingSync<Value>(operation: () => Value): Value | undefined {
  try {
    return retryTransientIoSync(operation);
  } catch (error) {
    if (isMissingPath(error)) return undefined;
    throw error;
  }
}

/** A file of the application's own, such as one that it keeps to save work. The author's files are read stably. */
export function readFileIfPresent(path: string): Promise<Buffer | undefined> {
  return unlessMissing(() => readFile(path));
}
