/*
 * Checks `wordClashes` against real layout: each case renders two texts and a thin rule into the
 * document, then compares the pairs of ids that are found. The first text stays at 100,100 and the
 * second is moved by the case, so a result depends on that one change. The host has to be in the
 * document before the call, since the boxes come from the browser's layout.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import type { WordClash } from '../../shared/contracts/slides-page.ts';
import { wordClashes } from './word-clashes.ts';

const host = document.createElement('div');
afterEach(() => host.remove());

const at = (x: number, y: number, width = 600, height = 200) => ({ frame: { x, y, width, height } });

test.each<[string, Partial<TextNode>, readonly WordClash[]]>([
  ['stands beside the other', at(800, 100), []],
  ['overlaps its box, and not its words', at(100, 220), []],
  ['lies on its words', at(120, 110), [['one', 'two']]],
  ['is crossed by a rule', at(100, 780), [['two', 'rule']]],
  ['runs off the slide', at(1850, 400), [['two']]],
  ['is turned, so that nobody knows', { ...at(100, 110), rotation: 45 }, []],
])('a text that %s', (_, changes, found) => {
  const words = { content: 'Some words' };
  const texts = [madeText({ id: 'one', ...at(100, 100), ...words }), madeText({ id: 'two', ...words, ...changes })];
  // Without words and 4 pixels high, under the limit of 14, this object counts as a rule and not
  // as a text.
  const rule = madeText({ id: 'rule', ...at(0, 800, 1900, 4), content: '' });
  const { html, css } = drained(sceneMarkup(madeScene([rule, ...texts]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  expect(wordClashes(host.querySelector('section')!)).toEqual(found);
});
