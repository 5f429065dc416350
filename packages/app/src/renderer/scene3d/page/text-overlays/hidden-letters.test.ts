/*
 * Renders a scene with one 3D text to real markup and styles, and checks what withHiddenLetters
 * reports and does to the links. The text lies near the slide's right edge, so its depth alone
 * decides whether the camera sees it cut off.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextModelRecord, TextNode } from '@velmora/core/scene/node-types';
import { expect, test } from 'vitest';
import { withHiddenLetters } from './hidden-letters.ts';

test.each([
  [0, []],
  [500, [{ objectId: 'near', overflows: false, over: [], hidden: 'slide' }]],
])('letters %i in front of the slide are hidden by its edge as the camera sees them', (z, hidden) => {
  const root = drawnText({ z });
  // One empty list for the one slide: nothing overflows while lying flat, so an entry can only
  // come from where the letters are seen.
  expect(withHiddenLetters(root, [[]])).toEqual([hidden]);
  root.remove();
});

test('a link is followed where its letters stand, and no longer once they have left', () => {
  const pressed = [false, true].map((linksAway) => {
    const root = drawnText({ link: 'https://example.org' }, linksAway ? { linksAway: true } : {});
    withHiddenLetters(root, [[]]);
    // Must be read before the root is removed, as a detached element has no computed style.
    const events = getComputedStyle(root.querySelector('.vq-object-link')!).pointerEvents;
    root.remove();
    return events;
  });
  expect(pressed).toEqual(['auto', 'none']);
});

function drawnText(more: Partial<TextNode>, modelled: Partial<TextModelRecord> = {}): HTMLElement {
  const file = { path: 'words.glb', url: { scope: 'cache', path: 'words.glb' } } as const;
  const model = { file, colors: {}, size: 32, castShadow: true, ...modelled };
  const frame = { x: 1700, y: 500, width: 200, height: 60 };
  const scene = madeScene([madeText({ id: 'near', frame, model, content: 'Near the edge', ...more })]);
  const records = { 'model:cache:words.glb': { status: 'available', url: 'vq-file:words' } } as const;
  const options = madeOptions({ paintsScene3d: true, resources: { ...madeOptions().resources, records } });
  const { html, css } = drained(sceneMarkup(scene, options));
  const root = document.body.appendChild(document.createElement('main'));
  root.innerHTML = html;
  // The styles go inside the slide, because withHiddenLetters counts the root's children to match
  // slides with their lists.
  root.firstElementChild!.insertAdjacentHTML('beforeend', `<style>${css}</style>`);
  return root;
}
