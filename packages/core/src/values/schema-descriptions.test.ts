/*
 * Checks how a field's own sentence and what its value format says are merged into one
 * description. Each row holds the field's text, its format, the format's own description if it has
 * one, and the expected result; the text also names the test.
 */
import { expect, test } from 'vitest';
import { COLOR_VALUE } from './colors.ts';
import { formatNumber, formatRecord, formatWords, type TextFormat, type ValueFormat } from './formats.ts';
import { describedAs, fieldDescription } from './schema-descriptions.ts';

const text = (describe: NonNullable<TextFormat['describe']>): TextFormat => ({ kind: 'text', describe });
/**
 * Alternatives given here are flattened by the code under test, so their words and forms end up in
 * one "It is ..." sentence.
 */
const anyOf = (...of: ValueFormat[]): ValueFormat => ({ kind: 'any-of', of });
const RECORD = formatRecord({});

// "The id of the slide" takes in the ", such as" tail, while a form with angle brackets is quoted
// as code. Plain words add nothing, because the schema lists them itself. "seconds" gets a
// sentence of its own; "of the box" gets none, since it counts as a unit that follows its number.
test.each<[string, ValueFormat, string | undefined, string]>([
  ['The id of the slide.', text('describe.stable-id'), undefined, 'The id of the slide, such as "title-card".'],
  [
    'Its color. Absent: black.',
    text('describe.color'),
    undefined,
    'Its color. Absent: black. It is a color role or a hex color.',
  ],
  ['Where it runs.', text('describe.path-data'), undefined, 'Where it runs. It is SVG path data.'],
  ['It holds SVG path data.', text('describe.path-data'), undefined, 'It holds SVG path data.'],
  ['The path of the model.', text('describe.glb'), undefined, `The path of the model, ${describedAs('describe.glb')}.`],
  [
    'What made it.',
    text('describe.text-model-fingerprint'),
    undefined,
    'What made it. It is written as `velmora/text-model/<rule>:sha256:<hex>`.',
  ],
  [
    'What fills it.',
    anyOf(formatWords(['none']), COLOR_VALUE, RECORD),
    undefined,
    'What fills it. It is "none", a color role or a hex color, or a record.',
  ],
  [
    'The colors.',
    { kind: 'list', item: COLOR_VALUE },
    undefined,
    'The colors. Each entry is a color role or a hex color.',
  ],
  ['Its side.', formatWords(['left', 'right']), undefined, 'Its side.'],
  ['Its frame.', RECORD, 'A frame. It turns.', 'Its frame. A frame. It turns.'],
  ['How long.', formatNumber({}), 'seconds', 'How long. It is in seconds.'],
  ['How much.', formatNumber({}), 'of the box', 'How much.'],
])('%s', (about, format, own, description) => {
  expect(fieldDescription(about, format, own)).toBe(description);
});
