import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { expect, onTestFinished, test } from 'vitest';
import { drawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { hitPathWords, objectsUnder } from './hit-test.ts';

test('words on a path are hit where they stand above their box', () => {
  const frame = { x: 100, y: 200, width: 400, height: 40 };
  const text = madeText({ frame, textPath: { geometry: 'M0 0 L1 0', offset: 0 }, content: 'Hello' });
  const { html, css } = drained(sceneMarkup(madeScene([text]), madeOptions()));
  const host = document.createElement('div');
  host.style.cssText = 'position:fixed;inset:0';
  const root = host.attachShadow({ mode: 'open' });
  root.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  onTestFinished(() => host.remove());
  hitPathWords(root);

  const objects = drawnObjects([{ id: text.id, type: 'text', frame }]);
  const scene = { root, objects, selected: [], size: { width: 1920, height: 1080 }, scale: 1 };
  const under = (x: number, y: number) => objectsUnder(scene, { x, y }, { x, y });
  const words = root.querySelector('.vq-path-text-words')!.getBoundingClientRect();
  expect(words.top).toBeLessThan(190);
  expect(under(words.left + 10, 190)).toEqual([text.id]);
  expect(under(words.right + 10, 190)).toEqual([]);
});
