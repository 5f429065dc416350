/** Texts that would take a lexer long that looks ahead from every place, and a long text as people write it. */
import { velMoraTokens } from './dialect.ts';
import { openMarkdownFence } from './fence-scanner.ts';

const PARAGRAPH =
  'Some *words* with ==marks== and [a link](http://a.bc/d "e"), snake_case, `code`, {{date}} and [colour]{color=accent}. ';
const NOTES = `# Title\n\n${PARAGRAPH}\n${PARAGRAPH}\n\n- one\n- two\n  - three\n\n> quote\n\n\`\`\`js\ncode\n\`\`\`\n\n`;

/**
 * Each text grows to about the asked size. The backtick runs have the lengths 0, 1, 2 and so on,
 * which add up to about half the square of their number: 12,500 gives 158 runs with 12,403
 * backticks and 158 letters. For links with blanks, 0.7 of the size in pieces of five and 0.3 in
 * pieces of two give slightly more closers than openers: 14 and 15 for a size of 100.
 */
const HOSTILE: Readonly<Record<string, (size: number) => string>> = {
  'lone underscores': repeated('_a'),
  'lone stars': repeated('*a'),
  'opening brackets': repeated('['),
  'backtick runs of growing length': (size) =>
    Array.from({ length: Math.floor(Math.sqrt(2 * size)) }, (_, length) => `${'`'.repeat(length)}a`).join(''),
  'open highlights': repeated('==a '),
  'links that one parenthesis closes': (size) => `${repeated('[a](b')(size)})`,
  'links with blanks in their addresses': (size) => repeated('[a](b')(size * 0.7) + repeated(') ')(size * 0.3),
  'open tags in a label': (size) => `[${repeated('<?')(size)}](a)`,
  'an endless name before an at sign': (size) => `${repeated('_a')(size)}@b.cd`,
  'addresses with open parentheses': repeated('http://a.b/('),
  'quotes that go on without marks': repeated('> - a\nb\n'),
  'lines that are nearly tables': repeated('a\n-\na|b\n-|\n'),
  'a list item that goes on without indentation': (size) => `- a\n${repeated('[\n')(size)}`,
};

export const benchmarks = [
  lexing('one paragraph', repeated(PARAGRAPH)),
  lexing('notes', repeated(NOTES)),
  ...Object.entries(HOSTILE).map(([name, text]) => lexing(name, text)),
  {
    name: 'fences of notes',
    sizes: [100_000, 1_000_000],
    prepare(size: number) {
      // The text is built before the returned function runs, so that timing that function leaves
      // the building out.
      const text = repeated(NOTES)(size);
      return () => void openMarkdownFence(text);
    },
  },
];

function lexing(name: string, textOf: (size: number) => string) {
  return {
    name: `Markdown: ${name}`,
    sizes: [12_500, 50_000, 200_000],
    prepare(size: number) {
      const text = textOf(size);
      return () => void velMoraTokens(text);
    },
  };
}

function repeated(piece: string): (size: number) => string {
  // Rounding up keeps the pieces whole, so a text may run past its size: five characters for size
  // 12 give 15.
  return (size) => piece.repeat(Math.ceil(size / piece.length));
}
