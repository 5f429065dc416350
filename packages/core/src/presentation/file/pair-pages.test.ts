/*
 * Cuts a presentation's two texts into a deck part and slide parts, joins them again, and checks
 * that nothing changes on the way. The first three tests share the pair built at the top and vary
 * it by replacing text. The later ones give their own small texts to the functions that look for
 * markers, blocks and stray words in a part. The last runs the report on respelled Markdown over
 * rows of before and after.
 */
import { expect, test } from 'vitest';
import type { Issue } from '../../issues/issue.ts';
import { markdownPartsOf } from './markdown-pages.ts';
import {
  firstPageMarker,
  firstSlideLine,
  joinPairPages,
  readDeckMarkers,
  slidePartBlocks,
  splitPairPages,
} from './pair-pages.ts';
import { reportRespelledMarkdown } from './respelled-markdown.ts';

const FRONT = '---\nvelmora: "1.0"\nid: "0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10"\n---\n';
const markdownText = `${FRONT}
<!-- section: opening -->
# Opening

<!-- slide: welcome -->

<!-- text: title -->
Hello, **everyone**
<!-- notes -->
Wait.
<!-- slide: empty -->

<!-- slide: agenda -->

<!-- text: points -->
- One`;
const slide = (id: string) => `    "${id}": {\n      "layout": "blank"\n    }`;
/**
 * The slides stand in the order of their ids, because joining sorts them so. In any other order
 * the round trip in the first test would not give this text back.
 */
const jsonText = `{
  "velmora": "1.0",
  "type": "presentation",
  "id": "0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10",
  "theme": "basic",
  "slides": {
${['agenda', 'empty', 'welcome'].map(slide).join(',\n')}
  }
}
`;
const pair = { jsonText, markdownText };

test('a pair is cut into its deck and its slides, and put together again', () => {
  const { deck, pages } = splitPairPages(pair);
  // Each slide's words are gone, and so is the line break before the next marker: between `empty`
  // and `agenda` stands a single one, which leaves `empty` with no words at all. Joining puts that
  // break back.
  expect(deck.md).toBe(
    `${FRONT}\n<!-- section: opening -->\n# Opening\n\n<!-- slide: welcome -->\n<!-- slide: empty -->\n<!-- slide: agenda -->\n`,
  );
  expect(Object.keys(JSON.parse(deck.velc))).toEqual(['velmora', 'type', 'id', 'theme']);
  expect([...pages].map(([id, { md }]) => [id, md])).toEqual([
    ['welcome', '\n<!-- text: title -->\nHello, **everyone**\n<!-- notes -->\nWait.'],
    ['empty', ''],
    ['agenda', '\n<!-- text: points -->\n- One'],
  ]);
  expect(joinPairPages({ deck, pages })).toEqual(pair);
  // A cut made beforehand has to lead to the same offsets as scanning the text.
  expect(splitPairPages(pair, markdownPartsOf(markdownText))).toEqual({ deck, pages });
});

test('slides that only one file has lack the other part', () => {
  // Now `agenda` is only in the Markdown and `lost` only in the JSON.
  const { deck, pages } = splitPairPages({ jsonText: jsonText.replace('"agenda"', '"lost"'), markdownText });
  expect(pages.get('agenda')?.velc).toBe('');
  expect(pages.get('lost')?.md).toBe('');
  expect(JSON.parse(joinPairPages({ deck, pages }).jsonText).slides).not.toHaveProperty('agenda');
  // A deck part that is no whole JSON object comes back as it stands, without slides.
  expect(joinPairPages({ deck: { ...deck, velc: '{ broken' }, pages }).jsonText).toBe('{ broken');
});

test('code that the last slide leaves open ends with it when another follows', () => {
  const { deck, pages } = splitPairPages({ jsonText, markdownText: `${markdownText}\n\`\`\`\ncode` });
  // Moves the last slide to the front; `$&` puts the matched start of the `welcome` marker back
  // behind it.
  const md = deck.md.replace('<!-- slide: agenda -->\n', '').replace('<!-- slide: wel', '<!-- slide: agenda -->\n$&');
  const joined = joinPairPages({ deck: { ...deck, md }, pages });
  // Were the code of `agenda` still open, the markers after it would count as code, and their
  // slides would be missing here.
  expect(readDeckMarkers(joined.markdownText)).toMatchObject({ pages: ['agenda', 'welcome', 'empty'], errors: [] });
});

test('parts tell what they hold, and what belongs elsewhere', () => {
  expect(readDeckMarkers(`${FRONT}<!-- slide: a -->\n<!-- slide: a -->\n`).errors.map(({ code }) => code)).toEqual([
    'duplicate-slide-marker',
  ]);
  expect(firstPageMarker('\n<!-- text: a -->\nWords\n<!-- section: b -->')).toEqual({
    marker: '<!-- section: b -->',
    id: 'b',
    section: true,
  });
  // Inside a code block a marker is only text.
  expect(firstPageMarker('\n<!-- text: a -->\n```\n<!-- slide: b -->\n```')).toBeUndefined();
  expect(firstSlideLine(`${FRONT}<!-- slide: a -->\n\n<!-- slide: b -->\n\n  Words \n`)).toEqual({
    slideId: 'b',
    marker: '<!-- slide: b -->',
    line: 'Words',
  });
  expect([...slidePartBlocks('a', '<!-- text: t -->\nOne\n<!-- notes -->\nTwo')]).toMatchObject([
    ['text:t', { words: 'One', objectId: 't' }],
    ['notes', { words: 'Two' }],
  ]);
});

// Each row holds the text before, the text after, whether it is a chart, and the issues expected.
// A chart table that only gets other spacing is not worth telling.
test.each([
  ['a\n__b__\nc', 'a\n**b**\nc', false, [['file.respelled-markdown', '__b__', '**b**']]],
  ['|  | A |\n|---|---|', '| | A |\n| --- | --- |', true, []],
  ['| a | 1,500 |', '| a | 1500 |', true, [['file.respelled-chart-number', '| a | 1,500 |', '| a | 1500 |']]],
  ['same', 'same', true, []],
])('the next edit has to quote what is written now: %j', (written, rewritten, isChart, told) => {
  const issues: Issue[] = [];
  reportRespelledMarkdown(written, rewritten, ['slides', 'a'], issues, isChart);
  expect(issues.map(({ authorMessage }) => authorMessage)).toEqual(
    told.map(([code, before, after]) => ({ code, values: { written: before, rewritten: after } })),
  );
});
