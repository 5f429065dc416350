/*
 * Measures how long rich text takes to write, and in the last case to read and write. Each prepare
 * builds its input once for a given size and returns the function that does the work, so building
 * the input stays out of it. Runs are counted as nodes, KB as thousands of characters.
 */
import { velMoraSemanticTree } from './semantic-tree.ts';
import { canonicalizeVelMora, serializeVelMoraSemanticTree } from './write-blocks.ts';
import type { RichTextNode, TextMark } from './record.ts';

const MARKS: readonly TextMark[] = [
  'bold',
  'italic',
  'highlight',
  'strikethrough',
  'code',
  'superscript',
  { type: 'link', href: 'https://example.com' },
  { type: 'color', color: 'accent' },
  { type: 'weight', weight: 700 },
];

/** Runs of which each has other marks than the one before. */
function markedRuns(count: number, between: string): RichTextNode {
  const content = Array.from({ length: count }, (_, index): RichTextNode => {
    // Run 0 gets bold, italic, superscript and the link, run 1 strikethrough, code and the weight.
    // The pattern repeats after five runs, and no two neighbours match.
    const marks = MARKS.filter((_mark, place) => (index * 37 + place * 11) % 5 < 2);
    return { type: 'text', text: `run${index}${between}`, marks };
  });
  return { type: 'doc', content: [{ type: 'paragraph', content }] };
}

const SENTENCE = 'The *quick* brown fox (of 1.5 years) jumps over **the lazy** dog & a [link](https://example.com). ';

export const benchmarks = [
  {
    name: 'Rich text: runs with every mark written',
    sizes: [250, 1000, 4000],
    unit: 'runs',
    prepare(size: number) {
      const tree = markedRuns(size, ' ');
      return () => serializeVelMoraSemanticTree(tree);
    },
  },
  {
    name: 'Rich text: runs without blanks between them written',
    sizes: [250, 1000, 4000],
    unit: 'runs',
    prepare(size: number) {
      const tree = markedRuns(size, '');
      return () => serializeVelMoraSemanticTree(tree);
    },
  },
  {
    name: 'Rich text: a paragraph written after each typed character',
    sizes: [2, 10, 50],
    unit: 'KB',
    prepare(size: number) {
      // A broken count is rounded down by repeat: 2 KB gives 20 sentences of 98 characters. The
      // tree has to be a fresh one, as a shared tree is frozen.
      const tree = velMoraSemanticTree(SENTENCE.repeat((size * 1000) / SENTENCE.length));
      const words = tree.content![0]!.content!;
      return () => {
        // The first run is the plain "The ", so a node without marks loses nothing. The text grows
        // by one character with each call.
        words[0] = { type: 'text', text: `${words[0]?.text}x` };
        return serializeVelMoraSemanticTree(tree);
      };
    },
  },
  {
    name: 'Rich text: notes of many paragraphs read and written',
    sizes: [10, 100, 1000],
    unit: 'KB',
    prepare(size: number) {
      // The 6 stands for the dash, its blank and the four line breaks around the two sentences.
      const text = `- ${SENTENCE}\n\n${SENTENCE}\n\n`.repeat((size * 1000) / (2 * SENTENCE.length + 6));
      return () => canonicalizeVelMora(text);
    },
  },
];
