/*
 * Mounts an editable paragraph, a labelled checkbox and a restyled select, then clicks through
 * them as a user would. Each control has to take its new value while the focus ends up back on the
 * paragraph.
 */
import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { installPressGuard } from './press-guard.ts';

test('who uses a control with the pointer goes on writing', async () => {
  const page = document.body.appendChild(document.createElement('div'));
  page.innerHTML = `<style>select, ::picker(select) { appearance: base-select }</style><p contenteditable="true">Words</p>
    <label><input type="checkbox"><span>Shadow</span></label>
    <select><button></button><option>A</option><option>B</option></select>`;
  const remove = installPressGuard(window);
  onTestFinished(() => {
    remove();
    page.remove();
  });
  const [words, select, box] = [page.querySelector('p')!, page.querySelector('select')!, page.querySelector('input')!];
  await userEvent.click(words);
  await userEvent.click(page.querySelector('span')!);
  // Polled, because the guard gives the focus back from a timeout after the click, so the box can
  // be checked a moment before the paragraph is active again.
  await expect.poll(() => [box.checked, document.activeElement]).toEqual([true, words]);
  await userEvent.click(select);
  await userEvent.click(select.options[1]!);
  await expect.poll(() => [select.value, document.activeElement]).toEqual(['B', words]);
});
