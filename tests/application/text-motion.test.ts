/** Words that come in and go out piece by piece, set on the Animate tab. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

/**
 * Handed to each poll below. A change reaches the canvas and the file some time after the click,
 * so the test asks again for up to thirty seconds instead of reading once.
 */
const PATIENTLY = { timeout: 30_000 };

test('words get an entrance and an exit, which the canvas shows and undo takes back', async () => {
  const { window, folder, read } = await openGallery();
  const file = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  // Parses the file anew on each call, so a poll sees what was saved last. It gives undefined when
  // the slide has no object with the id blur.
  const record = async () => {
    const { slides } = JSON.parse(await file()) as Record<
      string,
      Record<string, { readonly objects: readonly object[] }>
    >;
    return slides!['motions']!.objects.find((each) => 'id' in each && each.id === 'blur');
  };
  // The setter is taken from the prototype, which goes past one that a framework may have laid on
  // the element itself to track its value. Setting a value fires no event, so the change event is
  // sent by hand, and it bubbles to reach listeners further up. The arguments are pasted in as
  // they are and must hold no quotes.
  const choose = (section: string, row: string, value: string) =>
    read(`(() => {
      const section = [...document.querySelectorAll('.scene-inspector details')]
        .find((each) => each.querySelector('summary').innerText.trim() === '${section}');
      const select = section.querySelector('select[aria-label="${row}"]');
      Object.getOwnPropertyDescriptor(HTMLSelectElement.prototype, 'value').set.call(select, '${value}');
      select.dispatchEvent(new Event('change', { bubbles: true }));
    })()`);
  const drawn = () =>
    read(`document.querySelector('.materialized-slide-host')?.shadowRoot
      .querySelector('[data-vq-object=blur]')?.innerHTML`);

  await expect.poll(() => read(`document.querySelector('[data-vq-slide=motions]') !== null`), PATIENTLY).toBe(true);
  const before = await file();
  await read(`document.querySelector('[data-vq-slide=motions]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=motions]');
  await expect.poll(() => read(`document.querySelector('[data-vq-layer=blur]') !== null`), PATIENTLY).toBe(true);
  await window.click('[data-vq-layer=blur]');
  await window.click('[role=tab][id$="-animate"]');

  await choose('Exit', 'Effect', 'sink');
  await expect.poll(record, PATIENTLY).toHaveProperty('exit.to', { offset: { y: 1 } });
  // The space before the word belongs to the value. A select that is given a value none of its
  // options has is left with nothing chosen.
  await choose('Exit', 'Based on', ' off');
  await expect.poll(record, PATIENTLY).not.toHaveProperty('exit');
  // Taken with the exit gone and no entrance set yet, so that it can serve twice: a finished
  // entrance must look the same, and one that is half way must not.
  const atRest = await drawn();

  await choose('Enter', 'Based on', 'word');
  await expect.poll(record, PATIENTLY).toHaveProperty('enter', { 'based-on': 'word' });
  await choose('Enter', 'Effect', 'drop');
  await expect.poll(record, PATIENTLY).toHaveProperty('enter.from', { offset: { y: -1 } });
  expect(await drawn()).toBe(atRest); // they have come in
  await window.click('input[aria-label="Enter progress %"]');
  await window.press('Control+a');
  await window.type('50');
  await window.press('Enter');
  await expect.poll(record, PATIENTLY).toHaveProperty('enter.progress', 0.5);
  await expect.poll(drawn, PATIENTLY).not.toBe(atRest);

  // A curve of the author's own begins as the one that was there, and follows its handles.
  await window.click('More entrance settings');
  await choose('Enter', 'Interpolation', 'cubic-bezier');
  await expect.poll(() => read(`document.querySelector('.scene-curve .handle') !== null`), PATIENTLY).toBe(true);
  await read(`document.querySelector('.scene-curve').scrollIntoView({ block: 'center' })`);
  const [start, end] = (await read(`[...document.querySelectorAll('.scene-curve .handle')].map((handle) => {
    const { x, y, width } = handle.getBoundingClientRect();
    return { x: x + width / 2, y: y + width / 2 };
  })`)) as [{ x: number; y: number }, { x: number; y: number }];
  // Only x changes: the first handle goes straight across to below or above the second, so x1
  // nears the 0.58 of x2 while y1 stays 0. Pixels are coarser than the curve, hence closeTo with
  // one digit, which lets x1 be off by less than 0.05.
  await window.pull(start, { x: end.x, y: start.y });
  await expect.poll(record, PATIENTLY).toHaveProperty('enter.interpolation', {
    type: 'cubic-bezier',
    x1: expect.closeTo(0.58, 1),
    y1: 0,
    x2: 0.58,
    y2: 1,
  });

  // The file is compared as text, so undo has to bring back the order of keys and the white space
  // too, not just the values.
  for (let step = 0; step < 6; step += 1) await window.press('Control+z');
  await expect.poll(file, PATIENTLY).toBe(before);
}, 90_000);
