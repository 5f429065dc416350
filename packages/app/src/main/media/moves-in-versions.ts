/** Saved versions show the files of the presentation: when these get another name or place, the versions follow them. */
import { dirname } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { writeFileDurably } from '@velmora/storage/files/durable-writes';
import { readBoundedText } from '@velmora/storage/files/stable-reads';
import { readVersions, type SavedVersion } from '@velmora/storage/versions/saved-versions';
import { type MediaMove, pathAfter } from './media-moves.ts';

/** One that can't be read or written stays as it is: the files have moved already. */
export async function moveInVersions(root: string, moves: readonly MediaMove[]): Promise<void> {
  try {
    const { versions } = await readVersions(root);
    await sideBySide(versions, (version) => moveIn(version, moves).catch(reportUnexpectedError));
  } catch (error) {
    reportUnexpectedError(error);
  }
}

async function moveIn({ jsonPath }: SavedVersion, moves: readonly MediaMove[]): Promise<void> {
  const { text } = await readBoundedText(jsonPath, 'Saved version', { containmentRoot: dirname(jsonPath) });
  const moved = withMovedPaths(text, moves);
  if (moved !== text) await writeFileDurably(jsonPath, moved);
}

/** All else stays as it was written, letter by letter. */
function withMovedPaths(json: string, moves: readonly MediaMove[]): string {
  return json.replaceAll(/"(?:[^"\\]|\\.)*"/g, (written) => {
    if (!written.includes('/')) return written;
    const path = JSON.parse(written) as string;
    const now = pathAfter(moves, path);
    return now === path ? written : JSON.stringify(now);
  });
}
