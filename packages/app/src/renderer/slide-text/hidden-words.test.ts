import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import { hidesWords } from './hidden-words.ts';

const host = document.createElement('div');
host.style.cssText = 'position:absolute;transform:scale(0.3)';
afterEach(() => host.remove());

const at = (x: number, y: number) => ({ frame: { x, y, width: 400, height: 60 } });

test.each<[string, Partial<TextNode>, boolean]>([
  ['stands on the slide', at(100, 100), false],
  ['ends with the slide', at(0, 0), false],
  ['begins beside the slide', at(-30, 100), true],
  ['stands higher than the slide with the upper part of its line', at(100, -6), false],
  ['stands higher than the slide with its letters', at(100, -12), true],
  ['ends with blanks beside the slide', { ...at(1860, 100), content: 'I\u2003\u2003\u2003\u2003' }, false],
  ['leaves the slide only with the corner of its box', { ...at(0, 0), content: 'o', rotation: 45 }, false],
  ['runs off the slide', { ...at(100, 1000), content: 'Many words '.repeat(20) }, true],
  ['is one word that hardly ends', { ...at(100, 100), content: 'x'.repeat(100_000) }, true],
  ['lies beside the slide as a whole', at(-500, 100), false],
  ['fits on its path', { textPath: { geometry: 'M0 0 L1 0', offset: 0 } }, false],
  [
    'runs off the slide on its path',
    { ...at(1800, 100), textPath: { geometry: 'M0 0 L1 0', offset: 0 }, content: 'Many words here' },
    true,
  ],
  ['begins before its path', { textPath: { geometry: 'M0 0 L1 0', offset: -0.1 } }, true],
  [
    'is longer than its path',
    { content: 'Many words '.repeat(9), textPath: { geometry: 'M0 0 L1 0 L1 1 Z', offset: 0 } },
    true,
  ],
  ['is invisible', { ...at(-30, 100), opacity: 0 }, false],
])('a text that %s', (_, changes, hidden) => {
  const { html, css } = drained(sceneMarkup(madeScene([madeText(changes)]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  expect(hidesWords(host.querySelector('section')!)).toBe(hidden);
});
