/** The order of the files that play under a show. Without files there is no soundtrack. */
import type { Soundtrack } from '@velmora/core/presentation/file/records';

/** @param place in front of the file there; absent for the end */
export function soundtrackWithFiles(
  soundtrack: Soundtrack | undefined,
  added: readonly string[],
  place?: number,
): Soundtrack | undefined {
  if (added.length === 0) return soundtrack;
  const { files = [], ...settings } = soundtrack ?? {};
  const at = place ?? files.length;
  return { ...settings, files: [...files.slice(0, at), ...added, ...files.slice(at)] };
}

/** Null when those were the last ones. */
export function soundtrackWithoutFiles(soundtrack: Soundtrack, places: ReadonlySet<number>): Soundtrack | null {
  const files = soundtrack.files.filter((_, index) => !places.has(index));
  return files.length > 0 ? { ...soundtrack, files } : null;
}

/** @param to the place in front of which the files go, counted while they are still where they were */
export function soundtrackWithMovedFiles(soundtrack: Soundtrack, places: ReadonlySet<number>, to: number): Soundtrack {
  const { files } = soundtrack;
  const before = files.filter((_, index) => index < to && !places.has(index));
  const moved = files.filter((_, index) => places.has(index));
  const behind = files.filter((_, index) => index >= to && !places.has(index));
  return { ...soundtrack, files: [...before, ...moved, ...behind] };
}
