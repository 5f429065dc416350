/*
 * Checks which fields moveFieldFocus visits in a nested scope, and that it answers false outside
 * of any scope.
 */
import { expect, test } from 'vitest';
import { moveFieldFocus } from './field-order.ts';

test('Tab goes round among the fields that can be used', () => {
  const scope = document.createElement('div');
  scope.innerHTML = `<div data-inspector-field-scope><input id="a"><input disabled>
    <details><summary></summary><input></details><input type="checkbox">
    <div data-inspector-field-scope><input id="inner"></div><textarea id="b"></textarea><button id="button"></button></div>`;
  document.body.append(scope);
  const element = (id: string) => scope.querySelector(`#${id}`)!;
  const next = (from: string, backwards = false) =>
    moveFieldFocus(element(from), backwards) && document.activeElement?.id;
  // Only `a` and `b` count here. From `b`, index 1 + 1 wraps to 0. The button isn't in the list,
  // so it enters at the first field, or backwards at the last.
  expect([next('a'), next('b'), next('a', true), next('button'), next('button', true)]).toEqual([
    'b',
    'a',
    'b',
    'a',
    'b',
  ]);
  expect(next('inner')).toBe('inner');
  expect(moveFieldFocus(document.body, false)).toBe(false);
  scope.remove();
});
