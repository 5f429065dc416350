/*
 * Checks, with a renderer of plain functions, that calls pass from the last layer inwards to the
 * library's own function.
 */
import { expect, test } from 'vitest';
import { RenderHooks, type HookLayer } from './render-hooks.ts';

test('layers lie over each other while their work runs, also when it fails', () => {
  const calls: string[] = [];
  const renderer = {
    render: () => void calls.push('library'),
    renderBufferDirect: () => void calls.push('object'),
    compile: () => new Set<never>(),
  };
  const hooks = new RenderHooks(renderer);
  const named = (name: string): HookLayer => ({
    render: (below, ...words) => (calls.push(name), below(...words)),
  });
  const draw = (): void => (renderer.render as (...words: unknown[]) => void)();

  hooks.within(named('outer'), () => {
    expect(() =>
      hooks.within(named('inner'), () => {
        draw();
        throw new Error('A pass failed');
      }),
    ).toThrow('A pass failed');
    draw();
    renderer.renderBufferDirect();
  });
  draw();
  // The throw takes only the inner layer away. The outer one replaces nothing but render, so the
  // second kind of call goes straight to the object.
  expect(calls).toEqual(['inner', 'outer', 'library', 'outer', 'library', 'object', 'library']);
});
