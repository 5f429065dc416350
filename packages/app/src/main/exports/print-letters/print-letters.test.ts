import { coverageFont } from '@velmora/core/media/fonts/glyph-coverage';
import { expect, test } from 'vitest';
import { dataOf, pdfObject, pdfStream } from '../pdf-objects.ts';
import { embeddedFonts } from './drawn-fonts.ts';
import { type FontLetter, letterFont } from './letter-font.ts';
import type { PrintedFonts } from './printed-letter.ts';
import { withWholeLines } from './text-lines.ts';

interface Outlines {
  getGlyph(id: number): { readonly path: { readonly commands: readonly { readonly args: readonly number[] }[] } };
}

/** Others read outlines only inside of a font file, which needs nothing else. */
async function opened(outlines: Buffer): Promise<Outlines> {
  const head = Buffer.alloc(28);
  head.write('OTTO');
  head.writeUInt16BE(1, 4);
  head.write('CFF ', 12);
  head.writeUInt32BE(head.length, 20);
  head.writeUInt32BE(outlines.length, 24);
  return (await coverageFont(Buffer.concat([head, outlines]))) as unknown as Outlines;
}

test('other programs find the letters of a font as they were drawn', async () => {
  const blank: FontLetter = { width: 250, outline: [] };
  const zigzag = Array.from({ length: 40 }, (_, step) => ({
    command: 'line' as const,
    places: [step * 10.25, (step % 2) * 300],
  }));
  const drawn: FontLetter = {
    width: 612,
    outline: [
      { command: 'move', places: [10, 700.5] },
      ...zigzag,
      { command: 'curve', places: [0, 1, 200, 900, -50, -200] },
      { command: 'move', places: [500, 0] },
      { command: 'line', places: [600, 0, 600, 100] },
    ],
  };
  const font = await opened(letterFont('AAAAAA+Test', [blank, drawn]));
  expect(font.getGlyph(1).path.commands).toEqual([]);
  const places = font.getGlyph(2).path.commands.flatMap(({ args }) => args.map((each) => each / 4));
  expect(places).toEqual(drawn.outline.flatMap((step) => step.places));
});

test('a letter that is a plain rectangle has one more point, or a reader would make it bolder', async () => {
  const drawing = '600 0 0 -900 300 0 d1\n100 -900 200 900 re\nf\n';
  const font = `/Type /Font
/Subtype /Type3
/FontMatrix [.001 0 0 .001 0 0]
/CharProcs <</g1 2 0 R>>
/Encoding <</Differences [1 /g1]>>
/FontDescriptor 3 0 R`;
  const objects = [pdfObject(1, `<<${font}>>`), pdfStream(2, '', Buffer.from(drawing)), pdfObject(3, '<<>>')];
  const embedded = embeddedFonts(new Map(objects.map((each, index) => [index + 1, each])));
  const outlines = [...embedded.objects.values()].find(({ head }) => head.includes('/Type1C'))!;
  const { commands } = (await opened(dataOf(outlines))).getGlyph(1).path;
  const places = commands.flatMap(({ args }) => args.map((each) => each / 4));
  expect(places).toEqual([100, 900, 200, 900, 300, 900, 300, 0, 100, 0]);
});

/** Font 1 has become font 9, whose letters are wider by a hair; 5 is a blank. Font 2 was copied. */
const fonts: PrintedFonts = {
  digits: (font) => (font === 2 || font === 3 ? 4 : 2),
  silent: (font) => (font === 2 ? 3 : undefined),
  letter: (font, code) =>
    font > 2 ? undefined : { font: font === 1 ? 9 : 2, code, advance: 500.1, width: 500, isBlank: code === 5 },
};

test.each([
  [
    'letters that stood one by one are a line',
    '/F1 10 Tf\n1 0 0 -1 0 27 Tm\n<01> Tj\n5.001 0 Td <02> Tj\n7 0 Td <05> Tj\n<03> Tj\n',
    '/F9 10 Tf\n1 0 0 -1 0 27 Tm\n[<0102>-200<0503>] TJ\n',
  ],
  [
    'a large letter stands where it stood to a tenth of a thousandth',
    '/F1 200 Tf\n1 0 0 -1 0 27 Tm\n<01> Tj\n100.08 0 Td <02> Tj\n',
    '/F9 200 Tf\n1 0 0 -1 0 27 Tm\n[<01>-0.4<02>] TJ\n',
  ],
  [
    'a blank alone is shown twice',
    '/F2 20 Tf\n1 0 0 -1 5 27 Tm\n<0005> Tj\n',
    '/F2 20 Tf\n1 0 0 -1 5 27 Tm\n[<0005>490<0005>] TJ\n',
  ],
  [
    'marks stay around their letters, and the next ones follow',
    '/F1 10 Tf\n1 0 0 -1 0 27 Tm\n/Span<</ActualText (fi) >> BDC\n<01> Tj\nEMC\n<02> Tj\n0 12 Td <02> Tj\n',
    '/Span<</ActualText (fi) >> BDC\n/F9 10 Tf\n1 0 0 -1 0 27 Tm\n[<01>] TJ\nEMC\n[<02>] TJ\n1 0 0 -1 0 15 Tm\n[<02>] TJ\n',
  ],
  [
    'Arabic letters that are drawn as one are named one by one, from left to right',
    '/Span<</ActualText <FEFF06440627> >> BDC\n/F2 10 Tf\n1 0 0 -1 7 27 Tm\n<0001> Tj\nEMC\n',
    `/Span<</ActualText <FEFF0627> >> BDC
/F2 10 Tf\n1 0 0 -1 7 27 Tm\n[<0001>] TJ
/F3 10 Tf\n1 0 0 -1 7 27 Tm\n3 Tr 50 Tz\n<0001> Tj\n0 Tr 100 Tz
EMC\n/Span<</ActualText <FEFF0644> >> BDC
/F3 10 Tf\n1 0 0 -1 9.5005 27 Tm\n3 Tr 50 Tz\n<0001> Tj\n0 Tr 100 Tz\nEMC\n`,
  ],
])('%s', (_, text, expected) => {
  expect(withWholeLines(`q\nBT\n${text}ET\nQ\n`, fonts)).toBe(`q\nBT\n${expected}ET\nQ\n`);
});

test('a text that is written in another way is left to its browser', () => {
  expect(withWholeLines('BT\n/F1 10 Tf\n(words) Tj\nET\n', fonts)).toBeUndefined();
  expect(withWholeLines('BT\n/F7 10 Tf\n<01> Tj\nET\n', fonts)).toBeUndefined();
});
