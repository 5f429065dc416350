/*
 * These tests run real fonts through the whole path from placed letters to outlines, extruded
 * geometry and finished GLB, and check each stage by what can be measured on it. Most build their
 * request from the same run of letters, 70 pixels apart, and one shared look. The fonts are read
 * from a folder relative to the working directory, so they must lie there before the tests start.
 */
import { readFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { type BufferAttribute, Triangle, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { textModelLetters } from '@velmora/core/animation/text-motion/text-model-letters';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbReport } from '@velmora/core/media/models/model-report';
import { extrudedLetter } from '../../../../shared/letters/extrude.ts';
import type { LetterRun } from '../../../../shared/letters/placed-letters.ts';
import { letterModelFile } from './letter-model.ts';
import { letterOutlines } from './outlines.ts';

async function latinFace(name = 'Inter') {
  // Whatever font is read, it goes by the family that the runs name, so the Thai face is found in
  // the same way as the Latin one.
  const face = SERVED_FONT_FACES.find(({ family, style }) => family === name && style === 'normal')!;
  const bytes = new Uint8Array(await readFile(join(resolve('.shipped/bundled/fonts'), face.file)));
  return { family: 'slide inter', weight: face.weight, style: face.style, bytes };
}

/**
 * Each character is a letter of its own in paragraph 0: the i of "Ag i" is the fourth, stands at x
 * 210 and has the characters [0, 3, 4].
 */
const run = (words: string): LetterRun => ({
  families: ['slide inter'],
  weight: 600,
  italic: false,
  size: 100,
  hasKerning: true,
  hasLigatures: true,
  tabular: false,
  rtl: false,
  color: 'accent',
  letters: Array.from(words, (text, index) => ({ text, x: index * 70, y: 0, characters: [0, index, index + 1] })),
});

const LOOK = { size: 100, depth: 0.2, bevel: 0.02 };

test('letters become a model with their holes and their places in the words, twice the same', async () => {
  const request = { runs: [run('Ag i')], faces: [await latinFace()], ...LOOK };
  const glb = await letterModelFile(request);
  // A second run must give equal bytes, not just an equal model.
  expect(await letterModelFile(request)).toEqual(glb);

  const { bounds, nodeCount, colorRoles } = glbReport(glb);
  // Four nodes are the parent and the three visible letters: the blank gets none.
  expect({ nodeCount, colorRoles }).toEqual({ nodeCount: 4, colorRoles: ['accent'] });
  // A depth of 0.2 is centred on zero, so it reaches from -0.1 to 0.1.
  expect(bounds!.min.z).toBeCloseTo(-0.1);
  expect(bounds!.max.z).toBeCloseTo(0.1);
  expect(bounds!.min.y).toBeLessThan(-0.15); // the g reaches below its line
  expect(bounds!.max.y).toBeCloseTo(0.73, 1);
  const { letters } = textModelLetters(readGlb(glb).json)!;
  // The blank held place 2, so the i keeps 3 to 4 instead of moving up.
  expect(letters.map(({ characters }) => characters)).toEqual([[[0, 0, 1]], [[0, 1, 2]], [[0, 3, 4]]]);
});

test('letters are flat in front, up to where their rounded sides begin', async () => {
  const [outline] = await letterOutlines([run('g')], [await latinFace()]);
  const { position, normal } = (await extrudedLetter(outline!, LOOK))!.attributes;
  // Takes the vertices on the foremost plane, at z 0.1 with a little tolerance, where each normal
  // must point straight ahead.
  const facing = Array.from({ length: position!.count }, (_, at) => at)
    .filter((at) => position!.getZ(at) > LOOK.depth / 2 - 1e-5)
    .map((at) => normal!.getZ(at));
  expect(new Set(facing)).toEqual(new Set([1]));
});

test('vowels stand at their letter, whatever other letters a font has drawn before', async () => {
  const letters = ['า', 'น้ำ'].map((text, index) => ({
    text,
    x: index * 70,
    y: 0,
    characters: [0, index, index] as const,
  }));
  // The first letter is the vowel alone, the second a consonant with its marks and that same
  // vowel. Both are cut in one call, so they share the opened font.
  const [alone, whole] = await letterOutlines([{ ...run(''), letters }], [await latinFace('Noto Sans Thai')]);
  expect(alone!.pieces).toHaveLength(1);
  const [consonant, , , vowel] = whole!.pieces;
  expect(whole!.pieces).toHaveLength(4);
  // The second letter has index 1 and so stands at 70, and its last piece has the same path as the
  // vowel alone.
  expect([consonant!.x, vowel!.path]).toEqual([70, alone!.pieces[0]!.path]);
});

test('brackets turn with the words around them, not with the whole text', async () => {
  const faces = [await latinFace()];
  const pathsOf = async (words: string, rtl: boolean) =>
    (await letterOutlines([{ ...run(words), rtl }], faces)).map(({ pieces }) => pieces[0]!.path);
  const [open, , close] = await pathsOf('(a)', false);
  // Around a number the brackets follow the text from right to left, so the opening one is drawn
  // with the form of the closing one.
  expect(await pathsOf('(1)', true)).toEqual([close, expect.anything(), open]);
  // Between Latin words they keep their forms. The blank has no outline, so leaving out the first
  // entry leaves just the bracketed part.
  expect((await pathsOf('a (a)', true)).slice(1)).toEqual([open, expect.anything(), close]);
});

test('thin strokes keep the holes beside them open', async () => {
  const [outline] = await letterOutlines([{ ...run('O'), weight: 100 }], [await latinFace()]);
  const { attributes, index } = (await extrudedLetter(outline!, LOOK))!;
  const { position } = attributes as { position: BufferAttribute };
  const triangles = Array.from({ length: index!.count / 3 }, (_, triangle) =>
    [0, 1, 2].map((corner) => new Vector3().fromBufferAttribute(position, index!.getX(triangle * 3 + corner))),
  );
  // Only triangles with all three corners on the front plane count, which leaves out the sides and
  // the back.
  const front = triangles.filter((corners) => corners.every(({ z }) => z > LOOK.depth / 2 - 1e-5));
  const area = front.reduce((sum, [a, b, c]) => sum + new Triangle(a, b, c).getArea(), 0);
  // A front that closed over the hole would cover the inside of the O as well, far more than its
  // thin stroke.
  expect(area).toBeLessThan(0.1);
});

test('letters that no font has are named', async () => {
  const request = { runs: [run('A字')], faces: [await latinFace()], ...LOOK };
  // The A is found in the font, so only the second letter is named.
  await expect(letterModelFile(request)).rejects.toMatchObject({ letters: ['字'] });
});

test('a line below words leaves out where a letter reaches through it', async () => {
  const line = { x: 0, y: -15, width: 200, height: 10, color: 'link', opacity: 1, characters: [0, 0, 1] } as const;
  const partsOf = async (kind: 'below' | 'through') => {
    const runs = [{ ...run('ngn'), lines: [{ ...line, kind }] }];
    const outlines = await letterOutlines(runs, [await latinFace()]);
    // Each part of the line is one closed path, so counting the Z counts the parts.
    return outlines.at(-1)!.pieces[0]!.path.split('Z').length - 1;
  };
  // The g cuts the line below into two parts, while a line through the words stays whole.
  expect([await partsOf('below'), await partsOf('through')]).toEqual([2, 1]);
});
