/*
 * Small written-out examples run the cutting, ordering, timing and styling of text pieces from end
 * to end, with expected values that can be worked out by hand. The later groups build on the
 * earlier ones: cuts give piece counts, counts give turns, and turns give each piece its progress
 * and look. The word-based linear motions at the top are shared, and tests spread their own
 * changes over them.
 */
import { describe, expect, it } from 'vitest';
import type { EnterMotion, ExitMotion } from '../../objects/records/property-values.ts';
import { velMoraSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { deliveryRanks, seededPieceShuffle, textPieceProgress } from './delivery-order.ts';
import { capitalizedWords, caseTransformedText, spanCases } from './letter-case.ts';
import { pathLine } from './path-line.ts';
import { combineEffectLooks, textPieceMotionLook } from './piece-looks.ts';
import { motionPiecesPlan, textPieceRanges } from './text-pieces.ts';

const faded = { offset: { x: 0, y: 0 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 };
const enter: EnterMotion = { basedOn: 'word', spread: 1, progress: 0, interpolation: 'linear', from: faded };
const exit: ExitMotion = { basedOn: 'word', spread: 1, progress: 0, interpolation: 'linear', to: faded };

describe('pieces', () => {
  // Punctuation joins the word it touches, giving “Hello,” and “world!”. The text has 13
  // characters, 12 without its space.
  it.each([
    ['word', 2],
    ['character', 12],
    ['character-and-space', 13],
  ] as const)('cut a text by %s', (basedOn, count) => {
    expect(textPieceRanges('Hello, world!', basedOn, 'en')).toHaveLength(count);
  });

  it('begin anew with each word, and leave line breaks out', () => {
    // The opening quote starts a piece that has no word yet, so “One” joins it; white space closes
    // the piece.
    const text = '“One” two\nthree';
    const words = textPieceRanges(text, 'word', 'en').map(({ start, end }) => text.slice(start, end));
    expect(words).toEqual(['“One”', 'two', 'three']);
    expect(textPieceRanges('a\nb', 'character-and-space', 'en')).toHaveLength(2);
  });

  it('are numbered through the text, with the size of their letters', () => {
    // The pieces are One, two, three and four. Only “two” is wholly code, so it alone gets a size;
    // “three” mixes two sizes and is left out.
    const tree = velMoraSemanticTree('One `two` th`ree`\n\n**four**');
    const { total, ems, turns } = motionPiecesPlan(tree, { ...enter, order: 'backward' });
    expect([total, ems, turns.ranks]).toEqual([4, new Map([[1, 0.875]]), [3, 2, 1, 0]]);
  });
});

describe('turns', () => {
  // Each row has the pieces per paragraph, the seed and the rank of each piece. With [2, 3] the
  // ranks start again at 0 in the second paragraph.
  it.each([
    [[3], 0, [0, 1, 2]],
    [[5], 1, [2, 3, 1, 4, 0]],
    [[2, 3], 0, [1, 0, 1, 2, 0]],
    [[4], 7, [2, 1, 0, 3]],
  ])('are shuffled the same for ever: %j with seed %i', (counts, seed, ranks) => {
    expect(seededPieceShuffle(counts, seed)).toEqual(ranks);
  });

  // Here ranks run on through both paragraphs. Backward, the second paragraph goes first, so the
  // first one's pieces have 1 paragraph before them.
  it.each([
    ['forward', [0, 1, 2, 3, 4], [0, 0, 1, 1, 1]],
    ['backward', [4, 3, 2, 1, 0], [1, 1, 0, 0, 0]],
    ['center-to-ends', [0, 1, 3, 2, 4], [0, 0, 1, 1, 1]],
    ['ends-to-center', [0, 1, 2, 4, 3], [0, 0, 1, 1, 1]],
  ] as const)('go %s within paragraphs', (order, ranks, before) => {
    expect(deliveryRanks(order, 0, [2, 3])).toEqual({ ranks, before, count: 1 });
  });

  it('end with the motion, pauses and all', () => {
    const turns = deliveryRanks('forward', 0, [1, 1]);
    const setting = { spread: 2, pause: 3 };
    // The values fit a motion of 6 steps: a piece takes 2, and the second begins at 1 + 3 = 4. At
    // 5/6 it is (5 - 4) / 2 = 0.5 done.
    const at = (progress: number) =>
      [0, 1].map((piece) => textPieceProgress({ ...setting, progress }, piece, 2, turns));
    expect([at(0), at(1 / 3), at(5 / 6), at(1)]).toEqual([
      [0, 0],
      [1, 0],
      [1, 0.5],
      [1, 1],
    ]);
  });
});

describe('looks', () => {
  const turns = deliveryRanks('forward', 0, [1]);
  const enters = (progress: number, more: Partial<EnterMotion> = {}) =>
    textPieceMotionLook({ kind: 'enter', setting: { ...enter, progress, ...more } }, 0, 1, turns);
  const exits = (progress: number, more: Partial<ExitMotion> = {}) =>
    textPieceMotionLook({ kind: 'exit', setting: { ...exit, progress, ...more } }, 0, 1, turns);

  it('lead in and out, with the fade at the far end', () => {
    const from = { ...faded, offset: { x: 0, y: 2 } };
    // A quarter of the way in, 2 × 0.75 = 1.5 of the offset is left, while a fade over half the
    // motion is already at 0.25 / 0.5.
    expect(enters(0.25, { from, fade: 0.5 })).toMatchObject({ opacity: 0.5, y: 1.5 });
    // A piece at rest has no look at all, and an entrance on hold is at rest as soon as it has
    // begun.
    expect([enters(1), enters(0.01, { interpolation: 'hold' }), exits(0)]).toEqual([undefined, undefined, undefined]);
    expect([exits(0.5, { fade: 0.5 })?.opacity, exits(0.75, { fade: 0.5 })?.opacity, exits(1)?.opacity]).toEqual([
      1, 0.5, 0,
    ]);
    expect([enters(0, { fade: 0 })?.opacity, enters(0.1, { fade: 0 })?.opacity]).toEqual([0, 1]);
  });

  it('add up', () => {
    // Opacities and scales multiply, rotations add up and the smaller wipe wins. The shifts would
    // make 160, but 100 is expected, so they are limited.
    const look = { opacity: 0.5, x: 80, y: 0, scale: 2, rotation: 10, blur: 0, wipe: 0.3 };
    expect(combineEffectLooks([look, undefined, { ...look, wipe: 0.8 }])).toEqual({
      opacity: 0.25,
      x: 100,
      y: 0,
      scale: 4,
      rotation: 20,
      blur: 0,
      wipe: 0.3,
    });
    expect(combineEffectLooks([undefined])).toBeUndefined();
  });
});

describe('letter cases', () => {
  it('raise the first letter of words', () => {
    // The ß stays because its capital form would be two letters, and a word that begins with a
    // digit has no letter to raise.
    expect(capitalizedWords('don’t l’arbre ßo 2nd', 'fr')).toBe('Don’t L’arbre ßo 2nd');
    expect(capitalizedWords('ijs en bijl', 'nl')).toBe('IJs En Bijl');
  });

  it('keep every length', () => {
    expect(caseTransformedText('straße ﬁn', 'upper')).toBe('STRAßE ﬁN');
    expect(spanCases(['one t', '', 'wo'], ['upper', 'none', 'none'], 'en')).toEqual(['ONE T', '', 'wo']);
    // The second span goes on with the word “two” that the first began, so its w isn't the start
    // of a word.
    expect(spanCases(['one t', 'wo'], ['capitalize', 'capitalize'], 'en')).toEqual(['One T', 'wo']);
  });
});

describe('pathLine', () => {
  it('joins paragraphs to one line, in spans that look alike and move together', () => {
    expect(pathLine('a\n\nb').spans).toEqual([{ text: 'a b', marks: [] }]);
    // Bold splits “two” into two spans, yet both carry piece 1 and so move together. Spaces belong
    // to no piece, and those at the ends are dropped.
    const { spans, motions } = pathLine(' One  **tw**o\n\nthree ', {
      motions: [{ kind: 'enter', setting: enter }],
      cases: { text: 'none', marks: { bold: { case: 'upper' } } },
    });
    expect(spans).toEqual([
      { text: 'One', marks: [], pieces: [0] },
      { text: ' ', marks: [] },
      { text: 'TW', marks: ['bold'], pieces: [1] },
      { text: 'o', marks: [], pieces: [1] },
      { text: ' ', marks: [] },
      { text: 'three', marks: [], pieces: [2] },
    ]);
    expect(motions).toMatchObject([{ total: 3 }]);
  });
});
