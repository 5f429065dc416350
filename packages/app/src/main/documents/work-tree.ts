/** The work tree of git that holds a folder: what was checked out together, from one clone. */
import { lstat } from 'node:fs/promises';
import { dirname, join } from 'node:path';

/** Null outside of all. */
export async function workTreeOf(folder: string): Promise<string | null> {
  for (let place = folder; ; place = dirname(place)) {
    // A further work tree of a clone has a file there, not a folder.
    const isTop = await lstat(join(place, '.git')).then(
      () => true,
      () => false,
    );
    if (isTop) return place;
    if (dirname(place) === place) return null;
  }
}
