/*
 * Draws real formulas and diagrams through a model worker that is bundled first, with the gallery
 * fixture as the presentation. All tests share one window, so a worker lives on from one draft to
 * the next until the window is ended. They therefore run in order.
 */
import { resolve } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { bundleForNode } from '../../../../../scripts/build.mjs';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { PictureDrawers } from './picture-drawers.ts';

const SCRIPT = '.build/tests/model-worker.mjs';
const WINDOW = 1;

let runtime: PresentationRuntime;
const drawers = new PictureDrawers(resolve(SCRIPT), resolve('.shipped/bundled/fonts'));

beforeAll(async () => {
  await bundleForNode('packages/app/src/main/workers/model-worker/worker.ts', SCRIPT);
  runtime = await openQuietly(resolve('fixtures/gallery'), {});
});
afterAll(async () => {
  drawers.end(WINDOW);
  await runtime.close({ discard: true });
});

/**
 * A refusal becomes its message, so that tests compare plain values.
 */
const draft = (type: 'latex' | 'mermaid', code: string) =>
  drawers.draft(WINDOW, runtime.session.host, { type, code }).catch((error: Error) => error.message);

test('a formula that never ends is refused, and the next one is drawn', async () => {
  expect(await draft('latex', Array(60_000).fill('\\frac{a}{b}').join('+'))).toBe(
    'VelMora can’t render the LaTeX: It takes too long.',
  );
  expect(await draft('latex', 'a+b')).toMatchObject({ height: expect.any(Number) });
});

// The draft registers its worker before it first waits, so end finds and closes it. The draft then
// sees that its window has let go of it, and gives null instead of an error.
test('what is still being drawn when its author is done ends quietly', async () => {
  const late = draft('latex', 'a+b');
  drawers.end(WINDOW);
  expect(await late).toBeNull();
});

test('words that the theme’s font lacks take other fonts of the slides, and what none has is told', async () => {
  expect(await draft('mermaid', 'flowchart LR\nA[计划] --> B[שלום 🙂]')).toMatchObject({ height: expect.any(Number) });
  expect(await draft('mermaid', 'flowchart LR\nA[𓀀]')).toContain('has no “𓀀”');
});
