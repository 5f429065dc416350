/*
 * Lays out a table of three rows under the scene stylesheet in a shadow root and compares the
 * computed background colours of its cells.
 */
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import { afterEach, expect, test } from 'vitest';

afterEach(() => document.body.replaceChildren());

test('the first column of a table looks like one in every row, also where every other row is shaded', () => {
  const host = document.createElement('div');
  const root = host.attachShadow({ mode: 'open' });
  const table = `<table><tbody>${'<tr><th>Day</th><td>1</td></tr>'.repeat(3)}</tbody></table>`;
  root.innerHTML = `<style>${MATERIALIZED_SCENE_CSS}</style>
    <div class="vq-scene-table" data-header-column="true" data-alternating-rows="true">${table}</div>`;
  document.body.append(host);
  const shades = (cells: string) => {
    return Array.from(root.querySelectorAll(cells), (cell) => getComputedStyle(cell).backgroundColor);
  };
  expect(new Set(shades('th')).size).toBe(1);
  const [first, second] = shades('td');
  // Three different colours prove that the shading of rows is on, as the two body cells differ,
  // and that the header column has a shade of its own.
  expect(new Set([first, second, shades('th')[0]]).size).toBe(3);
});
