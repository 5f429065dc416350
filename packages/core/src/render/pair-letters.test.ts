/*
 * Checks when the made letters of a 3D text may still be shown after a change, and when new ones
 * are needed. The first test compares the mark of a changed text with that of the unchanged one.
 * The second looks at the models of extruded texts, whose `shape` can agree while their `file`
 * differs. Both get their fonts through `letterFonts`, with no digests.
 */
import { expect, test } from 'vitest';
import { MADE_STYLE, madeText } from '../scene/made-scenes.ts';
import type { TextNode } from '../scene/node-types.ts';
import { letterModel, textModelMark } from '../scene/nodes/text-model-source.ts';
import { UNRESOLVED_MASTER } from '../themes/records.ts';
import { letterFonts } from './pair-letters.ts';

const { fonts } = UNRESOLVED_MASTER;
const FRAME = { x: 0, y: 0, width: 400, height: 200 };
/**
 * Leaving out `themeFonts` gives the fonts of the unresolved master, so `markOf({})` is the mark
 * that others are compared with.
 */
const markOf = (changes: Partial<TextNode>, themeFonts = fonts) =>
  textModelMark(madeText({ frame: FRAME, content: 'Words', ...changes }), {
    locale: 'en',
    fonts: letterFonts({ fonts: themeFonts }, {}),
  });
/**
 * Scales the type, its spacing and the width of the box together, so that lines can break where
 * they did: 1.1 makes the box 440 wide, 2 makes it 800. The height stays at 200.
 */
const sized = (by: number) => {
  const { fontSize, paragraphSpacing, listIndent } = MADE_STYLE;
  const style = { fontSize: by * fontSize, paragraphSpacing: by * paragraphSpacing, listIndent: by * listIndent };
  return { frame: { ...FRAME, width: by * 400 }, style: { ...MADE_STYLE, ...style } };
};
const other = { family: 'Other', files: [] };

test.each<[string, Partial<TextNode>, isKept: boolean, typeof fonts?]>([
  ['a larger size', sized(1.1), true],
  ['another font of the theme', {}, true, { ...fonts, display: other }],
  ['another font', {}, false, { ...fonts, body: other }],
  ['a narrower box', { frame: { ...FRAME, width: 100 } }, false],
  ['other words', { content: 'Others' }, false],
])('whether the model of a text still shows it after %s', (_, changes, isKept, themeFonts) => {
  expect(markOf(changes, themeFonts) === markOf({})).toBe(isKept);
});

test('letters in another box are known as the same until their own are made', () => {
  const extruded = (changes: Partial<TextNode>) => {
    const model = { extrusion: { depth: 0.2, bevel: 0 }, size: 32, colors: {}, castShadow: true };
    const node = madeText({ frame: FRAME, model, ...changes });
    return letterModel(node, { locale: 'en', fonts: letterFonts({ fonts }, {}) })!;
  };
  const [letters, wider, others] = [{}, sized(2), { content: 'Others' }].map(extruded);
  // Twice the size keeps the shape but asks for a file of its own; other words change even the
  // shape.
  expect([wider!.shape === letters!.shape, wider!.file === letters!.file]).toEqual([true, false]);
  expect(others!.shape).not.toBe(letters!.shape);
});
