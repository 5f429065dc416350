/*
 * Draws small Mermaid diagrams from code to finished SVG, with the font files that are shipped,
 * and checks what comes out as text. The tests look at which layer a colour lands in, at letters
 * and formulas, at dates under different time zones and at the errors an author gets. Fonts are
 * read from disk once for Inter and shared; the time zone is state of the whole process, so the
 * test that changes it puts it back.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { expect, onTestFinished, test } from 'vitest';
import { mermaidPicture } from './diagram.ts';
import type { DiagramFonts } from './picture-requests.ts';

/**
 * The first family is the one for labels; the others can step in for letters it lacks.
 */
function fontsOf(...families: readonly string[]): DiagramFonts {
  const faces = SERVED_FONT_FACES.filter(({ family }) => families.includes(family));
  return {
    labelFont: families[0]!,
    families,
    faces: faces.map(({ family, weight, style, file }) => {
      // Resolved from the working directory, so the fonts must lie in `.shipped` below where the
      // tests are started.
      const bytes = readFileSync(resolve('.shipped/bundled/fonts', file));
      return { family: sceneFontFamily(family), weight, style, bytes };
    }),
  };
}

const INTER = fontsOf('Inter');

/**
 * Relies on the author's layer being written before the themed one. If either is missing, both
 * come back empty.
 */
const layersOf = (svg: string) => {
  const [, author = '', themed = ''] = /<g id="author">(.*)<g id="themed">(.*)$/s.exec(svg) ?? [];
  return { author, themed };
};

test('what the author coloured keeps its colour, and all else takes inks', async () => {
  const code = `flowchart LR
    A[Styled] --> B[Plain]
    click A "https://example.com"
    style A fill:#FF9966`;
  const { svg } = await mermaidPicture(code, INTER);
  const { author, themed } = layersOf(svg);
  expect(author).toContain('fill="#FF9966"');
  expect(author).toContain('fill="#000000"'); // its words, whatever the scheme
  expect(themed).not.toMatch(/#ff9966/i);
  // A mixture of three inks: the channels add up to one.
  const inks = Array.from(themed.matchAll(/="#(..)(..)(..)"/g), ([, ...channels]) =>
    channels.reduce((sum, channel) => sum + Number.parseInt(channel, 16), 0),
  );
  // Rounding three channels to whole numbers can shift their sum by one.
  expect(inks.every((sum) => Math.abs(sum - 255) <= 1)).toBe(true);
  expect(svg).not.toMatch(/<(?:text|a|image|script)\b|example\.com/);
});

test('a line on the author’s ground can be read in every scheme, and stays a line of the theme elsewhere', async () => {
  // A stands outside the group and C inside, so their line crosses its edge. Navy has a luminance
  // of about 0.016, well below 0.179, hence the white expected below.
  const code = 'flowchart TD\nsubgraph G [Group]\nB --> C\nend\nA --> C\nstyle G fill:navy';
  const { author } = layersOf((await mermaidPicture(code, INTER)).svg);
  expect(author).toMatch(/clip-path="url\(#clip-\d+\)"><path [^>]*stroke="#ffffff"/);
});

test('letters that no font has are told, and drawn with one that has them', async () => {
  const code = 'flowchart LR\nA["שלום (abc)"]';
  // The Latin letters and brackets aren't among those told, as Inter has them.
  await expect(mermaidPicture(code, INTER)).rejects.toMatchObject({ name: 'AuthorError', letters: [...'שלום'] });
  expect((await mermaidPicture(code, fontsOf('Inter', 'Noto Sans Hebrew'))).width).toBeGreaterThan(0);
});

test('formulas in words are set', async () => {
  const [formula, words] = await Promise.all(
    ['$$x^2$$', 'x^2'].map((label) => mermaidPicture(`flowchart LR\nA["${label}"]`, INTER)),
  );
  expect(formula!.svg).not.toBe(words!.svg);
  expect(formula!.svg.match(/<path/g)!.length).toBeGreaterThan(words!.svg.match(/<path/g)!.length);
});

test('days are as long as each other wherever the diagram is drawn', async () => {
  const { TZ } = process.env;
  // An unset variable has to be deleted: assigning undefined to it would leave the text
  // "undefined".
  onTestFinished(() => void (TZ === undefined ? delete process.env.TZ : (process.env.TZ = TZ)));
  // Clocks in New York skip from 2:00 to 3:00 on 10 March 2024, so 02:30 doesn't exist there and
  // that day has 23 hours.
  const code = 'gantt\ndateFormat YYYY-MM-DD HH:mm\nA :2024-03-08 00:00, 4d\nB :2024-03-10 02:30, 36h';
  const drawn = [];
  for (const zone of ['UTC', 'America/New_York']) {
    process.env.TZ = zone;
    // The comment with the zone makes the two codes differ, so nothing kept for the first can
    // answer for the second.
    drawn.push((await mermaidPicture(`${code}\n%% ${zone}`, INTER)).svg);
  }
  expect(drawn[1]).toBe(drawn[0]);
});

test.each([
  ['flowchart LR\nA -->', 'Fix the code on line 2'],
  ['no diagram', 'can’t render the Mermaid code'],
  ['flowchart LR\nA@{ img: "https://example.com/a.png" }', 'uses "img"'],
  ['flowchart LR', 'draws nothing'],
])('%j is refused', async (code, reason) => {
  await expect(mermaidPicture(code, INTER)).rejects.toMatchObject({
    name: 'AuthorError',
    message: expect.stringContaining(reason),
  });
});
