/** What the letters of a font say: by their codes, the text of each as hexadecimal UTF-16. */
export type LetterTexts = ReadonlyMap<number, string>;

/**
 * Only pairs and triples of codes in angle brackets are read. Ranges come after single letters, so
 * a range wins where both name the same code.
 */
export function readLetterTexts(map: string): LetterTexts {
  const texts = new Map<number, string>();
  const code = (digits: string | undefined): number => Number.parseInt(digits ?? '', 16);
  for (const [, section = ''] of map.matchAll(/beginbfchar(.*?)endbfchar/gs)) {
    for (const [, letter, text] of section.matchAll(/<(\w+)> <(\w+)>/g)) texts.set(code(letter), text!);
  }
  for (const [, section = ''] of map.matchAll(/beginbfrange(.*?)endbfrange/gs)) {
    for (const [, first, last, text = ''] of section.matchAll(/<(\w+)> <(\w+)> <(\w+)>/g)) {
      // Only the last four digits count up, and what stands before them is kept. From <03> <05>
      // <0041> come 0041, 0042 and 0043 for the codes 3, 4 and 5.
      const [start, same] = [text.slice(-4), text.slice(0, -4)];
      for (let letter = code(first); letter <= code(last); letter += 1) {
        texts.set(letter, same + digits(code(start) + letter - code(first), 4));
      }
    }
  }
  return texts;
}

/** @param length how many digits each code has */
export function writtenLetterTexts(texts: LetterTexts, length = 2): string {
  const lines = [...texts].map(([code, text]) => `<${digits(code, length)}> <${text}>\n`);
  // A CMap allows at most 100 entries in a section, and each section opens with their number: 250
  // letters make sections of 100, 100 and 50. No letters make no section.
  const sections = Array.from({ length: Math.ceil(lines.length / LONGEST_SECTION) }, (_, index) => {
    const section = lines.slice(index * LONGEST_SECTION, (index + 1) * LONGEST_SECTION);
    return `${section.length} beginbfchar\n${section.join('')}endbfchar\n`;
  });
  // The code space spans all codes of this length: <00> to <FF> for two digits.
  return `${OPENING}<${'0'.repeat(length)}> <${'F'.repeat(length)}>\nendcodespacerange\n${sections.join('')}${END}`;
}

export const digits = (value: number, length: number): string => value.toString(16).toUpperCase().padStart(length, '0');

const LONGEST_SECTION = 100;
const OPENING = `/CIDInit /ProcSet findresource begin
12 dict begin
begincmap
/CIDSystemInfo <</Registry (Adobe) /Ordering (UCS) /Supplement 0>> def
/CMapName /Adobe-Identity-UCS def
/CMapType 2 def
1 begincodespacerange
`;
const END = `endcmap
CMapName currentdict /CMap defineresource pop
end
end
`;
