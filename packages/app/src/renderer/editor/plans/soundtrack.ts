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

/** Null when that was the last one. */
export function soundtrackWithoutFile(soundtrack: Soundtrack, place: number): Soundtrack | null {
  const files = soundtrack.files.filter((_, index) => index !== place);
  return files.length > 0 ? { ...soundtrack, files } : null;
}

/** @param to the place in front of which the file goes, counted while it is still where it was */
export function soundtrackWithMovedFile(soundtrack: Soundtrack, from: number, to: number): Soundtrack {
  const moved = soundtrack.files[from];
  if (moved === undefined) return soundtrack;
  const files = soundtrack.files.filter((_, index) => index !== from);
  files.splice(to > from ? to - 1 : to, 0, moved);
  return { ...soundtrack, files };
}
