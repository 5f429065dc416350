/*
 * Draws a text along a path, once at rest and once halfway through its entrance, and compares the
 * boxes that `pathTextInkBox` puts around the letters that show.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import { pathTextInkBox } from './path-text.ts';

const host = document.createElement('div');
host.style.cssText = 'position:absolute;left:0;top:0;transform:scale(0.5);transform-origin:0 0';
afterEach(() => host.remove());

/**
 * Each call replaces what the host held, so a drawing from an earlier call is off the page
 * afterwards.
 */
function line(geometry: string, changes: Partial<TextNode> = {}): SVGSVGElement {
  const text = { frame: { x: 100, y: 100, width: 400, height: 400 }, textPath: { geometry, offset: 0 } };
  const { html, css } = drained(sceneMarkup(madeScene([madeText({ ...text, ...changes })]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  return host.querySelector<SVGSVGElement>('.vq-path-text-line')!;
}

test('letters on their way are no part of the line, and its others still have their box', () => {
  const look = { offset: { x: 0, y: 1 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 };
  const enter = {
    basedOn: 'word',
    spread: 1,
    progress: 0.5,
    interpolation: 'linear',
    from: look,
    locale: 'en',
  } as const;
  const words = (drawing: SVGSVGElement) => drawing.querySelector<SVGTextElement>('.vq-path-text-words')!;
  // Measured before the next `line` call takes this drawing away; the box itself holds plain
  // numbers and stays valid.
  const resting = pathTextInkBox(words(line('M0 0 L1 0', { content: 'One two three' })))!;
  const moving = line('M0 0 L1 0', { content: 'One two three', enter });
  const rest = pathTextInkBox(words(moving))!;
  // The first word already shows, so the left edges agree. Words that don't show yet are left out,
  // which makes the box narrower.
  expect(rest.left).toBeCloseTo(resting.left, 1);
  expect(rest.width).toBeLessThan(resting.width * 0.8);
});
