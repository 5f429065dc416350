/** The editor's window by keyboard alone, and what becomes of a name that is being typed when the window closes. */
import { mkdir, readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

async function openEditor() {
  const { application, window, place, read } = await openGallery({ displays: '{1440x900}' });
  const layers = (chosen = '') =>
    read(`[...document.querySelectorAll('.scene-layer${chosen}')].map((row) => row.innerText.trim())`);
  // The layers arrive some time after the window does. Waiting for more than three rows keeps the
  // tests from pressing keys in an editor that is still empty.
  await expect.poll(async () => ((await layers()) as string[]).length, PATIENTLY).toBeGreaterThan(3);
  // The expression runs in the page with the active element under the name `focused`, so callers
  // write for instance `focused.role`.
  const focused = (of = 'focused') => read(`((focused) => ${of})(document.activeElement)`);
  return { application, window, place, read, layers, focused };
}

test('F6 goes round the panes, Escape from a member to its group and on to nothing, and keys do what menus show', async () => {
  const { application, window, layers, focused } = await openEditor();
  const PANES = ['toolbar', 'slide-navigation', 'canvas-viewport', 'inspector', 'layers'];
  // The focused element or one of its ancestors must have a pane's name within its class.
  // Elsewhere the result is the element's own class name, so a failed comparison tells where the
  // focus went.
  const pane = () =>
    focused(`${JSON.stringify(PANES)}.find((name) => focused.closest('[class*="' + name + '"]')) ?? focused.className`);
  // Presses the keys once for each pane and notes where each press led, which makes one full round
  // from wherever the focus is.
  const round = async (keys: string) => {
    const panes: unknown[] = [];
    for (const _ of PANES) {
      await window.press(keys);
      panes.push(await pane());
    }
    return panes;
  };
  const there = await round('F6');
  // Sorting leaves the order open but demands that each pane comes exactly once. The second round
  // then has to repeat the first, which shows that F6 begins again after the last pane.
  expect(there.toSorted()).toEqual(PANES.toSorted());
  expect(await round('F6')).toEqual(there);
  // The focus rests on the last pane of the round, so going back meets the others first. With a,
  // b, c, d, e forwards, the way back is d, c, b, a, e.
  expect(await round('Shift+F6')).toEqual([...there.slice(0, -1).toReversed(), there.at(-1)]);

  await window.click('[data-vq-slide="groups"]');
  await expect.poll(() => layers(), PATIENTLY).toContain('Group');
  // The loops that press keys until something is reached have no limit of their own; the test's 60
  // seconds end them if it never comes.
  while ((await pane()) !== 'layers') await window.press('F6');
  const chosen = () => layers('.is-selected');
  // A list with the single entry `Group` turns into just that word, while two chosen rows would be
  // joined by a comma and not match.
  const isGroup = async () => String(await chosen()) === 'Group';
  while (!(await isGroup())) await window.press('ArrowDown');
  const count = ((await layers()) as string[]).length;
  // The first ArrowRight opens the group, seen by the larger number of rows, and the second one
  // goes to a member. The wait between them makes sure that the members are there to be reached.
  await window.press('ArrowRight');
  await expect.poll(async () => ((await layers()) as string[]).length, PATIENTLY).toBeGreaterThan(count);
  await window.press('ArrowRight');
  await expect.poll(isGroup, PATIENTLY).toBe(false);
  await window.press('Escape');
  await expect.poll(chosen, PATIENTLY).toEqual(['Group']);
  // The lock is seen by its button, which is now called `Unlock Group`. The group must still be
  // the chosen layer for the key to reach it.
  await window.press('l');
  await expect
    .poll(() => focused(`document.querySelector('[aria-label="Unlock Group"]') !== null`), PATIENTLY)
    .toBe(true);
  await window.press('Escape');
  await expect.poll(chosen, PATIENTLY).toEqual([]);

  await window.press('Control+f');
  await expect.poll(() => focused('focused.ariaLabel'), PATIENTLY).toBe('Find text');
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
}, 60_000);

test('Return opens what Tab came to: words get a caret that can be seen, pictures their crop, empty frames a file', async () => {
  const { window, read, focused } = await openEditor();
  const heading = () => focused(`document.querySelector('.scene-spoken').innerText`);
  await window.click('[data-vq-slide="pictures"]');
  await expect.poll(heading, PATIENTLY).toBe('Slide 6');
  // F6 is pressed until the focus is on an element with the role `group`, from where Tab goes to
  // the objects of the slide.
  while ((await focused('focused.role')) !== 'group') await window.press('F6');
  await window.press('Tab');
  await expect.poll(heading, PATIENTLY).toBe('Pictures, videos and sound');
  await window.press('Enter');
  // A caret that exists but isn't laid out would have a width of 0, and a missing one gives
  // `undefined`, so 2 shows that it takes up space.
  await expect.poll(() => focused(`document.querySelector('.materialized-caret')?.offsetWidth`), PATIENTLY).toBe(2);
  await window.press('Escape');
  await window.press('Tab');
  await expect.poll(heading, PATIENTLY).toBe('A window’s light on a wall');
  // Makes the picture look unloaded for half a second. The own properties hide the getters of the
  // image's prototype, and being configurable they can be deleted to bring the real values back
  // before `load` is sent. Enter is pressed meanwhile, so the crop has to cope with a picture that
  // comes late. The outer braces keep the constants out of the page's global scope.
  await read(`{
    const slide = document.querySelector('.materialized-slide-host').shadowRoot;
    const picture = slide.querySelector('[data-vq-object=plain] img'); // it comes a moment later
    Object.defineProperties(picture, {
      naturalWidth: { value: 0, configurable: true },
      complete: { value: false, configurable: true },
    });
    setTimeout(() => {
      delete picture.naturalWidth;
      delete picture.complete;
      picture.dispatchEvent(new Event('load'));
    }, 500);
  }`);
  await window.press('Enter');
  await window.shows('Drag inside the crop to move the image.');
  await window.press('Escape');
  await window.click('.scene-layer:nth-child(4)');
  await expect.poll(heading, PATIENTLY).toBe('Image');
  while ((await focused('focused.role')) !== 'group') await window.press('F6');
  await window.press('Enter');
  // The frame has no picture to crop, so Enter leads to a question, which takes the focus.
  await expect.poll(() => focused('focused.localName'), PATIENTLY).toBe('velmora-questions');
}, 60_000);

test('a name that is being typed is kept when the window closes', async () => {
  const { application, window, place, layers } = await openEditor();
  await window.click('[data-vq-layer=star]');
  await expect.poll(() => layers('.is-selected'), PATIENTLY).toEqual(['7']);
  await window.press('F2');
  // Enter isn't pressed, so closing the window has to take over the name by itself. The file is
  // read once without polling, since the program has ended by then and must have written it.
  await window.type('North');
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  expect(await readFile(join(place, 'Talk/presentation.velc'), 'utf8')).toContain('"North"');
}, 60_000);

test('so is the name of the presentation, and the window stays when another one has it', async () => {
  const { application, window, place, focused } = await openEditor();
  // A folder with this name next to `Talk` is what makes the new name collide.
  await mkdir(join(place, 'Taken'));
  await window.click('.scene-document-name', { count: 2 });
  await expect.poll(() => focused('focused.ariaLabel'), PATIENTLY).toBe('Presentation name');
  await window.press('Control+a');
  await window.type('Taken');
  await window.press('Control+w');
  await window.shows('“Taken” already exists');
  await expect.poll(() => focused('focused.localName'), PATIENTLY).toBe('velmora-questions');
  // Escape takes back the question, and with it the closing. The focus returns to the field with
  // the rejected name still in it, so ` again` makes it `Taken again`.
  await window.press('Escape');
  await expect.poll(() => focused('focused.value'), PATIENTLY).toBe('Taken');
  await window.type(' again');
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  // `Talk` is gone from the list: the presentation's folder was renamed, not copied, and the empty
  // `Taken` was left alone.
  expect((await readdir(place)).toSorted()).toEqual(['Taken', 'Taken again']);
}, 60_000);
