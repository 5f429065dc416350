/*
 * Gives made-up object intents to the help and compares the sentence and the number of rows that
 * come back. The slide holds a locked shape, a hidden one, two empty frames and three lines, of
 * which two are attached to those shapes.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { expect, test } from 'vitest';
import { drawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { madeSlide } from '../../plans/made-slide.ts';
import { canvasHelp } from './hover-help.ts';
import type { ObjectIntent } from './intent.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const end = { x: 500, y: 0 };
const { objects } = madeSlide([
  { id: 'fixed', type: 'shape', shapeType: 'rectangle', frame, locked: true },
  { id: 'unseen', type: 'shape', shapeType: 'rectangle', frame, visible: false },
  { id: 'empty', type: 'image', frame },
  { id: 'chart', type: 'chart', frame },
  { id: 'held', type: 'line', start: { object: 'fixed', side: 'right' }, end },
  { id: 'lost', type: 'line', start: { object: 'unseen', side: 'right' }, end },
  { id: 'free', type: 'line', start: { x: 0, y: 0 }, end },
]);
const { infoView, canvas, inspector } = text;

// Columns are the pressed object, its info, what the press does, the row count and an object
// behind. A free line shows all 7 rows and one more with something behind it; an attached line
// keeps 1 + 3 = 4.
test.each<[string, string, ObjectIntent['does'], number, string?]>([
  ['free', canvas.object.info, 'move', 7],
  ['free', canvas.object.readOnly, 'select', 3],
  ['free', canvas.object.info, 'move', 8, 'chart'],
  ['fixed', infoView.reasons.locked, 'nothing', 0],
  ['held', infoView.reasons.attachedLocked, 'move', 4],
  ['lost', infoView.reasons.attachedHidden, 'move', 4],
  ['empty', inspector.media.choose.info, 'move', 1],
  ['chart', inspector.media.fillChart, 'move', 0],
])('a pointer over "%s" is told: %s', (id, info, does, rows, behind) => {
  const intent = {
    kind: 'object',
    id,
    hitId: id,
    clicked: behind ?? id,
    clickMet: behind ?? id,
    boxed: false,
    beneath: behind !== undefined,
    toggle: false,
    fills: null,
    does,
  } as const;
  // Only the empty image is selected, which is why it gets a row for filling and the chart gets
  // none.
  const context = {
    page: 'Slide',
    tool: null,
    drawing: false,
    connects: false,
    selected: ['empty'],
    spaceNames: () => '',
    keptWordsIds: new Set<string>(),
    readOnlyReason: null,
  } as const;
  const help = canvasHelp(intent, { ...context, objects: drawnObjects(objects) });
  expect([help.info, help.rows.length]).toEqual([info, rows]);
});
