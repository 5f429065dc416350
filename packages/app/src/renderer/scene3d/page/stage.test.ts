import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import type { Scene3dFrame } from '@velmora/core/markup/scene-3d';
import { onTestFinished, expect, test } from 'vitest';
import { boxFile, madeModel, madeScene3d } from '../made-frames.ts';
import { Scene3dStage } from './stage.ts';

const SIZE = { width: 480, height: 270 };
const view = { region: { x: -60, y: -30, width: 600, height: 330 }, pixelRatio: 1 };
const box = madeModel(boxFile(), { id: 'box' });

function frameWith(x: number): Scene3dFrame {
  const world = composeMatrix4([x, 135, 0], [0, 0, 0, 1], [40, 40, 40]);
  return madeScene3d([{ ...box, world }]);
}

test('the stage shows a slide once its models are there, and tells where they are', async () => {
  const slide = document.createElement('section');
  const arrived: boolean[] = [];
  const stage = new Scene3dStage(() => arrived.push(true));
  onTestFinished(() => stage.close());
  stage.look(view);
  stage.show({ frame: frameWith(240), slide, openText: null });
  await expect.poll(() => arrived.length, { timeout: 10_000 }).toBe(1);
  expect(stage.canvas.hidden).toBe(false);
  expect([stage.canvas.style.left, stage.canvas.style.width]).toEqual(['-12.5%', '125%']);
  const idAt = (x: number) => stage.queries.hitsAt({ x, y: SIZE.height / 2 }, 0).map(({ id }) => id);
  expect([idAt(240), idAt(400)]).toEqual([['box'], []]);

  stage.show({ frame: frameWith(400), slide, openText: null });
  expect([idAt(240), idAt(400)]).toEqual([[], ['box']]);
  const xs = stage.queries.outlineOf('box')!.map(({ x }) => x);
  expect(Math.min(...xs)).toBeGreaterThan(370);
  stage.show(null);
  expect([stage.canvas.hidden, idAt(400)]).toEqual([true, []]);
});
