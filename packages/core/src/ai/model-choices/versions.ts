/** The versions of models, as their names have them: `4.6`, or `4-6` in an id. */

const VERSION = /^\d{1,3}(?:[.-]\d{1,3})*(?![\d])/;

/** Nothing when the text doesn't begin with one. A date at its end isn't part of it. */
export function versionAt(text: string): readonly number[] | undefined {
  const [version] = VERSION.exec(text) ?? [];
  return version?.split(/[.-]/).map(Number);
}

/** Below 0 when the first one is newer. */
export function newerVersionFirst(a: readonly number[], b: readonly number[]): number {
  const length = Math.max(a.length, b.length);
  for (let index = 0; index < length; index += 1) {
    const difference = (b[index] ?? 0) - (a[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}

export const capitalized = (word: string): string => word.slice(0, 1).toUpperCase() + word.slice(1);
