/*
 * Writes short pieces of Markdown as PowerPoint paragraphs and checks them in two ways: as bare
 * words and as printed XML. Each call of `written` builds a fresh context with its own
 * `Typefaces`, so the typefaces that one test uses don't show up in another. `wordsOf` reduces a
 * paragraph to its words and breaks, while `printed` gives the attributes that the patterns look
 * for. The layout is checked beside them, since it has to describe the same paragraphs in the same
 * order.
 */
import { MADE_STYLE, madeScene } from '@velmora/core/scene/made-scenes';
import type { PaintedTextStyle } from '@velmora/core/scene/node-types';
import { expect, test } from 'vitest';
import { everyElement, printElement, type XmlElement } from '../package/elements.ts';
import { slideUnits } from '../units.ts';
import { inlineParagraph, writtenText } from './rich-text.ts';
import type { TextContext } from './text-options.ts';
import { Typefaces } from './typefaces.ts';

/**
 * What remains of the scene after the named parts is handed to `slideUnits` as its size.
 */
const { colorRoles: roles, fonts, locale, ...size } = madeScene([]);

/**
 * `changes` is spread last, so a test can replace any part of the context, such as its fields.
 */
function written(markdown: string, style: Partial<PaintedTextStyle> = {}, changes: Partial<TextContext> = {}) {
  const warnings: string[] = [];
  const context: TextContext = {
    style: { ...MADE_STYLE, ...style },
    marks: {},
    fields: undefined,
    roles,
    locale,
    opacity: 1,
    units: slideUnits(size),
    typefaces: new Typefaces(fonts),
    tellsSlideNumber: false,
    linkElement: () => undefined,
    warn: (sentence) => warnings.push(sentence),
    ...changes,
  };
  const { paragraphs, layout } = writtenText(markdown, context);
  // Runs in each test that calls this: a paragraph without its record would shift the records of
  // those after it.
  expect(layout.paragraphs).toHaveLength(paragraphs.length);
  return { context, paragraphs, layout, warnings, lines: paragraphs.map(wordsOf) };
}

/** With `|` for breaks. */
function wordsOf(paragraph: XmlElement): string {
  // Other elements, such as the properties of runs, add nothing to the words.
  const parts = Array.from(everyElement(paragraph), ({ name, children }) =>
    name === 'a:br' ? '|' : name === 'a:t' ? children.join('') : '',
  );
  return parts.join('');
}

function printed(part: XmlElement): string {
  // Relations and shapes get fixed ids, as no package stands around the paragraph here.
  return printElement(part, { relation: () => 'rId1', shape: () => 1 });
}

test('each block is one paragraph, whatever lines it has', () => {
  const { lines, layout, warnings } = written(
    'Two\\\nlines {{footer}}\n\n---\n\n> Said\n\n```js\nconst a = 1;\n\tb();\n```\n\n<!-- a note -->\n\n## End',
    {},
    { fields: { footer: 'and\nmore' } },
  );
  // The value of the field brings a line of its own, and the tab in the code becomes four blanks.
  // The Markdown comment leaves no paragraph behind.
  expect(lines).toEqual(['Two|lines and|more', '────────', 'Said', 'const a = 1;|    b();', 'End']);
  // The rule and the code block are still; the quote counts as words.
  expect(layout.paragraphs.map(({ still = false }) => still)).toEqual([false, true, false, true, false]);
  // One for the rule and one for the quote.
  expect(warnings).toHaveLength(2);
});

test('items of lists stand in by their level, with bullets and numbers of PowerPoint', () => {
  const markdown = '- One\n  - Deeper\n\n    more\n\n3. Three\n4.\n5. Five';
  const { paragraphs, layout } = written(markdown, { bulletStyles: ['disc', 'circle'] });
  // Bullets step in by the list's indent, 32 for each level. Numbers need more: one digit and its
  // dot take 38.4. The second block of an item and the empty item have no mark, so nothing hangs.
  expect(layout).toMatchObject({
    numberFont: 'Inter Display',
    paragraphs: [
      { level: 1, start: 32, hang: 32 },
      { level: 2, start: 64, hang: 32 },
      { level: 2, start: 64, hang: 0, continues: true },
      { level: 1, start: 38.4, hang: 38.4 },
      { level: 1, start: 38.4, hang: 0 },
      { level: 1, start: 38.4, hang: 38.4 },
    ],
  });
  const [one, two, , three, empty, five] = paragraphs.map(printed);
  // 32 × 6350 = 203200. The space after it is the halved one, because an item of an inner list
  // comes next.
  expect(one).toMatch(/^<a:p><a:pPr marL="203200" indent="-203200".*<a:spcAft><a:spcPts val="400"\/>.*char="•"/);
  expect(two).toContain('<a:buSzPct val="60000"/><a:buFont typeface="Arial"/><a:buChar char="○"/>');
  expect(three).toContain('<a:buAutoNum type="arabicPeriod" startAt="3"/>');
  // An empty item shows no number but is still counted, so the next one is 5.
  expect(empty).toContain('<a:buNone/>');
  expect(five).toContain('startAt="5"');
});

test('numbers that PowerPoint can’t count to are words', () => {
  const { lines, paragraphs } = written('0. Zero\n1. One');
  expect(lines).toEqual(['0. Zero', '1. One']);
  // The list starts at 0, so its second item is spelled too, although PowerPoint could count to 1.
  expect(paragraphs.map(printed).join('')).not.toContain('buAutoNum');
});

test('numbers of code lines stand to the right of their room, before one stop', () => {
  const code = Array.from({ length: 100 }, () => 'x').join('\n');
  const { lines, paragraphs } = written(`\`\`\`js {lines:true}\n${code}\n\`\`\``);
  // Numbers are filled up with blanks to the three digits of 100. The whole block is one
  // paragraph, with a break between its lines.
  expect(lines[0]).toMatch(/^ {2}1\tx\| {2}2\tx\|.*\|100\tx$/);
  // Three digits and a gap of two, each 0.6 of the code's size.
  expect(printed(paragraphs[0]!)).toContain(`<a:tab pos="${5 * 0.6 * 28 * 6350}" algn="l"/>`);
});

test('marks, letter case and typefaces are those of the slide', () => {
  const { paragraphs, lines } = written('straße **bold** `code` x<sup>2</sup> ==marked==', {
    case: 'upper',
    fontWeight: 500,
  });
  expect(lines).toEqual(['STRASSE BOLD CODE X2 MARKED']);
  const text = printed(paragraphs[0]!);
  // The lookaheads keep a match within one run, so that the typeface of a later run can't satisfy
  // the pattern.
  expect(text).toMatch(/b="0"[^>]*>(?:(?!<a:t>).)*typeface="Inter Display Medium"(?:(?!<a:t>).)*<a:t>STRASSE /);
  expect(text).toMatch(/b="1"[^>]*>(?:(?!<a:t>).)*typeface="Inter Display"(?:(?!<a:t>).)*<a:t>BOLD/);
  // The raised 2 has the size before it was made smaller, because `baseline` makes it smaller in
  // PowerPoint.
  expect(text).toMatch(/sz="1600"[^>]*baseline="30000"[^>]*>(?:(?!<a:t>).)*<a:t>2</);
  expect(text).toMatch(/0A5CFF(?:(?!<a:t>).)*<a:t>MARKED/);
});

test('cells of a table are read in the direction of their words', () => {
  const { context } = written('', { direction: 'rtl' });
  // The alignment is handed in and stays the same; only the direction follows the words, even
  // where a Latin word comes first.
  const cell = (words: string) => printed(inlineParagraph([{ type: 'text', text: words }], false, 'right', context));
  expect(cell('-2.1%')).toContain('algn="r" rtl="0"');
  expect(cell('Python لغة سهلة!')).toContain('algn="r" rtl="1"');
  expect(cell('برلين!')).toContain('algn="r" rtl="1"');
});

test('among words from right to left, code and words without such letters keep their order', () => {
  const { lines, paragraphs } = written('Horizon شركة!\n\n- +25%\n\n```js\n"ليلى" // اسم\n```', { direction: 'rtl' });
  // The first line holds letters from right to left and needs no marks around it. "+25%" has none,
  // so a mark stands on both sides.
  expect(lines).toEqual(['Horizon شركة!', '\u200E+25%\u200E', '"ليلى"\u200E // اسم\u200E']);
  expect(paragraphs.map((each) => /rtl="(\d)"/.exec(printed(each))?.[1])).toEqual(['1', '1', '0']);
});

test('letters that the typeface lacks are bold where the slide has them heavier than usual', () => {
  const face = (words: string) =>
    /b="(\d)".*?<a:latin typeface="([^"]*)"/
      .exec(printed(written(words, { fontWeight: 600 }).paragraphs[0]!))!
      .slice(1);
  expect(face('VelMora, café')).toEqual(['1', 'Inter Display SemiBold']);
  // One Arabic word changes the whole run, its Latin word included.
  expect(face('VelMora للعروض')).toEqual(['1', 'Inter Display']);
});

test('the file carries a heavy cut as the bold that its words ask for', () => {
  const { context } = written('Title', { fontWeight: 600, fontStyle: 'italic' });
  // The cut has files for two faces, but `faces` names just the one that the words use, and
  // `carriedFonts` reads no other.
  expect(context.typefaces.used.filter(({ name }) => name.endsWith('SemiBold'))).toEqual([
    expect.objectContaining({
      styles: { bold: 'InterDisplay-SemiBold.ttf', boldItalic: 'InterDisplay-SemiBoldItalic.ttf' },
      faces: new Set(['boldItalic']),
    }),
  ]);
});

test('a computer without the font of code takes one whose letters are as wide as each other', () => {
  const { paragraphs } = written('a `b`');
  const fonts = [
    ...paragraphs
      .map(printed)
      .join('')
      .matchAll(/<a:latin ([^>]*)\/>/g),
  ].map(([, font]) => font);
  // The first two are the plain run and the code; those behind them belong to the rest of the
  // paragraph.
  expect(fonts.slice(0, 2)).toEqual([expect.not.stringContaining('pitchFamily'), expect.stringContaining('"49"')]);
});
