/*
 * Measures how reading and saving a presentation grow with its size, on generated decks and on
 * Markdown made to be awkward. Each `prepare` builds its input first and returns the function to
 * be run, so the building stays out of that function.
 */
import { drained } from '../../base/resumable.ts';
import { retainMarkdownSpelling } from './keep-markdown-spelling.ts';
import { readMarkdownBody } from './markdown-body.ts';
import { readPresentationJsonStage } from './read-json-member.ts';
import { readPresentationMarkdownStage } from './read-pair.ts';

const FRONT = '---\nvelmora: "1.0"\nid: "0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10"\n---\n';
const WORDS = 'Some **bold** words, *more* of them, `code` and a [link](https://example.com).\n\n- One\n- Two';

/** Slides of eight kilobytes; the words go to the middle one. */
function deckMarkdown(slides: number, words = ''): string {
  const page = (index: number) => {
    const texts = Array.from({ length: 60 }, (_, text) => `\n<!-- text: t${text} -->\n${WORDS}`).join('');
    // The shift binds tighter than the comparison: of 50 slides, the one with index 25 gets the
    // words.
    return `\n<!-- slide: s${index} -->\n${texts}\n<!-- notes -->\n${index === slides >> 1 ? words : ''}Notes`;
  };
  return FRONT + Array.from({ length: slides }, (_, index) => page(index)).join('');
}

function deckJson(slides: number): string {
  const frame = { x: 160, y: 240.5, width: 1600, height: 600 };
  // Only `t0` to `t29` have an object here, while the Markdown gives each slide 60 texts.
  const objects = Array.from({ length: 30 }, (_, index) => ({ id: `t${index}`, type: 'text', frame }));
  const values = Array.from({ length: slides }, (_, index) => [`s${index}`, { layout: 'blank', objects }]);
  const id = '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10';
  return JSON.stringify({
    velmora: '1.0',
    type: 'presentation',
    id,
    theme: 'basic',
    slides: Object.fromEntries(values),
  });
}

export const benchmarks = [
  {
    name: 'Presentation: the JSON file read',
    sizes: [50, 200, 800],
    unit: 'slides',
    prepare(size: number) {
      const jsonText = deckJson(size);
      return () => drained(readPresentationJsonStage({ root: '/deck', jsonText }));
    },
  },
  {
    name: 'Presentation: the Markdown read and joined',
    sizes: [50, 200, 800],
    unit: 'slides',
    prepare(size: number) {
      const stage = drained(readPresentationJsonStage({ root: '/deck', jsonText: deckJson(size) }));
      const markdownText = deckMarkdown(size);
      return () => drained(readPresentationMarkdownStage(stage, { markdownText }));
    },
  },
  {
    name: 'Presentation: one edit saved in the spelling of the file',
    sizes: [50, 200, 800],
    unit: 'slides',
    prepare(size: number) {
      const saved = deckMarkdown(size);
      // The file on disk spells bold in the other way throughout, so the keeper has a spelling to
      // retain all over the text.
      const disk = saved.replaceAll('**', '__');
      const keeper = retainMarkdownSpelling(disk, saved);
      const edits = [deckMarkdown(size, 'a'), deckMarkdown(size, 'b')];
      let count = 0;
      // The two edits take turns, so no call gets the same text as the one before it.
      return () => keeper.retain(edits[count++ % 2]!);
    },
  },
  ...Object.entries({
    'comments that never end': '<!-- notes\n',
    'code blocks': '<!-- notes -->\n```\n<!-- slide: a -->\n```\n',
    'repeated slides': '<!-- slide: a -->\n<!-- poll -->\n<!-- text: t -->\nx\n',
    'blank lines': '\n \n',
    'broken markers': '<!-- Slide: a -->\nwords\n',
  }).map(([what, lines]) => ({
    name: `Presentation: Markdown of nothing but ${what}`,
    sizes: [50, 200, 800],
    unit: 'KB',
    prepare(size: number) {
      // The format becomes a newer minor one, 1.1. `repeat` drops the fraction of its count: 50 KB
      // of an 11 character line makes 4545 lines.
      const text = FRONT.replace('1.0', '1.1') + lines.repeat((size * 1000) / lines.length);
      return () => readMarkdownBody(text, []);
    },
  })),
];
