import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { expect, test } from 'vitest';
import { withHiddenLetters } from './hidden-letters.ts';

test.each([
  [0, []],
  [500, [{ objectId: 'near', overflows: false, over: [], hidden: 'slide' }]],
])('letters %i in front of the slide are hidden by its edge as the camera sees them', (z, hidden) => {
  const file = { path: 'words.glb', url: { scope: 'cache', path: 'words.glb' } } as const;
  const model = { file, colors: {}, size: 32, castShadow: true };
  const frame = { x: 1700, y: 500, width: 200, height: 60 };
  const scene = madeScene([madeText({ id: 'near', frame, z, model, content: 'Near the edge' })]);
  const records = { 'model:cache:words.glb': { status: 'available', url: 'vq-file:words' } } as const;
  const options = madeOptions({ paintsScene3d: true, resources: { ...madeOptions().resources, records } });
  const { html, css } = drained(sceneMarkup(scene, options));
  const root = document.body.appendChild(document.createElement('main'));
  root.innerHTML = html;
  root.firstElementChild!.insertAdjacentHTML('beforeend', `<style>${css}</style>`);
  expect(withHiddenLetters(root, [[]])).toEqual([hidden]);
  root.remove();
});
