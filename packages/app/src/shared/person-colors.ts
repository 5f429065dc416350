/** A colour for each person: beside comments, and on the slide where somebody works. */

/** White letters can be read on all of them. None is a colour that means something in this application. */
const COLORS = ['#7a5cff', '#0b7f86', '#a8457f', '#7a6420', '#4f6b8f', '#557a35'];

/**
 * The same for a person everywhere, unless somebody beside him has it already.
 *
 * @param key his id or his name
 */
export function personColor(key: string, taken: ReadonlySet<string> = new Set()): string {
  let sum = 0;
  for (const unit of key) sum = (sum * 31 + unit.codePointAt(0)!) % 65521;
  const first = sum % COLORS.length;
  const inTurn = [...COLORS.slice(first), ...COLORS.slice(0, first)];
  return inTurn.find((color) => !taken.has(color)) ?? COLORS[first]!;
}
