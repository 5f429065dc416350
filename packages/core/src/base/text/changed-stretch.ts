/** Where two long texts differ that mostly say the same. */

/** So many characters are compared at once, which is far quicker than one by one. */
const STRIDE = 4096;

/** Where in the old text the two differ. */
export function changedStretch(old: string, text: string): { readonly start: number; readonly end: number } {
  const shorter = Math.min(old.length, text.length);
  let start = 0;
  const isAhead = (length: number) => old.slice(start, start + length) === text.slice(start, start + length);
  while (start + STRIDE <= shorter && isAhead(STRIDE)) start += STRIDE;
  while (start < shorter && old[start] === text[start]) start++;

  let tail = 0;
  const isBehind = (length: number) => {
    const [oldEnd, end] = [old.length - tail, text.length - tail];
    return old.slice(oldEnd - length, oldEnd) === text.slice(end - length, end);
  };
  while (tail + STRIDE <= shorter - start && isBehind(STRIDE)) tail += STRIDE;
  while (tail < shorter - start && isBehind(1)) tail++;
  return { start, end: old.length - tail };
}
