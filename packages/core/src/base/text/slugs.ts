/** Names for files and keys, made from the author's words and numbered until one is free. */

/**
 * The lowercase ASCII words of the text, joined by hyphens: "Crème Brûlée 2" gives `creme-brulee-2`. A text of
 * another script gives nothing, and a slug may begin with a digit, so it isn't always a stable id.
 */
export function slug(text: string): string {
  const plain = text.normalize('NFKD').replace(/\p{M}/gu, '').toLowerCase();
  return plain
    .split(/[^a-z0-9]+/)
    .filter(Boolean)
    .join('-');
}

/**
 * The candidate of that number, from 1, for a name of at most `budget` UTF-16 code units. The first has no suffix;
 * the base gives way to the suffix of the others, which is never cut: candidates must differ.
 */
export function numberedName(base: string, candidate: number, budget: number): string {
  const suffix = candidate === 1 ? '' : `-${candidate}`;
  const cut = base.slice(0, Math.max(0, budget - suffix.length));
  return withoutLastHalf(cut).replace(/-+$/, '') + suffix;
}

/** A cut between the two halves of a character leaves none of it. */
function withoutLastHalf(text: string): string {
  return text.replace(/[\ud800-\udbff]$/, '');
}
