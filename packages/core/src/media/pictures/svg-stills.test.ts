/*
 * Drawings written as text go through staticSvg as bytes, and what comes back is compared as text.
 * The tables cover what is cut out, when there is no still at all, and input with 50,000 repeated
 * parts.
 */
import { expect, test } from 'vitest';
import { staticSvg } from './svg-stills.ts';

const svg = (content: string, attributes = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg"${attributes}>${content}</svg>`;

function stillOf(text: string): string | undefined {
  const still = staticSvg(new TextEncoder().encode(text));
  return still && new TextDecoder().decode(still);
}

test.each([
  ['elements', '<g><set to="1"/><animate/>a<animateTransform><title/></animateTransform></g><p/>', '<g>a</g><p/>'],
  ['rules', '<style>a{fill:red} @keyframes b{to{x:1}}</style>', '<style>a{fill:red}</style>'],
  ['declarations', '<a style="fill:red;-webkit-animation-name:b"/>', '<a style="fill:red"/>'],
  ['a whole style', '<a style="animation:b 1s" id="c"/>', '<a id="c"/>'],
  [
    'only statements',
    '<style><![CDATA[a>b{content:"}animation:c;";animation:c}/*{*/ @media d{@-moz-keyframes c{to{x:1}}e{x:1}}]]></style>',
    '<style>a&gt;b{content:&quot;}animation:c;&quot;}/*{*/ @media d{e{x:1}}</style>',
  ],
])('a still leaves out %s that move', (_name, moving, still) => {
  // Both sides get the same root, so whatever around the cuts isn't kept character by character
  // fails too.
  expect(stillOf(svg(moving))).toBe(svg(still));
});

test.each([
  ['stands still', svg('<style>a { transition: fill 1s }</style><a style=" fill : red "/>')],
  ['only names something that moves', svg('<text>animation</text><set xmlns="http://example.com/"/>')],
  ['has no namespace', '<svg><animate/></svg>'],
  ['is broken', svg('<animate/><g>')],
])('there is no still of an SVG that %s', (_name, text) => {
  // Undefined stands for two outcomes: no edit was needed, or reading threw, as with the `<g>`
  // that is never closed.
  expect(stillOf(text)).toBeUndefined();
});

test('styles that no one can read stay as they are', () => {
  // The `<set/>` is there to force an edit; without one the result would be undefined and show
  // nothing about the style.
  expect(stillOf(svg('<set/><a style="animation:b;}"/>'))).toBe(svg('<a style="animation:b;}"/>'));
});

// Each would hold up a reader for minutes that goes over the text again for what it finds.
test.each([
  ['namespaces', '<g xmlns:a="b">', '</g>'],
  ['style sheets', '<style>.animat{}', '</style>'],
  ['attributes', '<g/>', '', ` ${Array.from({ length: 50_000 }, (_, index) => `a${index}=""`).join(' ')}`],
  ['brackets', '<style>animation((((((((((((</style>', ''],
])('%s without number are read at once', (_name, start, end, attributes = '') => {
  const content = start.repeat(50_000) + end.repeat(50_000);
  // The leading `<animate/>` makes sure that there is a still. Comparing first keeps a failure
  // from printing both huge strings.
  expect(stillOf(svg(`<animate/>${content}`, attributes)) === svg(content, attributes)).toBe(true);
});
