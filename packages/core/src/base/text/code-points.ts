/** How characters are named that can't be shown: "U+0007", and "U+0065 U+0301" for one of several code points. */
export function codePointNotation(character: string): string {
  return Array.from(character, (each) => `U+${each.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}`).join(
    ' ',
  );
}
