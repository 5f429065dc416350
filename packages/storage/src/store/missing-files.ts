/** Files that may be missing: that a path leads nowhere is an answer and no failure. */
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { retryTransientIo, retryTransientIoSync } from '../files/retry.ts';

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
