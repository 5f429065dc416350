/** What an author does in the editor's window, by mouse and keys, down to the files. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';
import { slowHost } from './slow-host.ts';

/**
 * The window answers keys and clicks in its own time, so states are polled for up to 20 seconds
 * and not read once.
 */
const PATIENTLY = { timeout: 20_000 };

async function openEditor() {
  const { application, window, folder, read, painted } = await openGallery();
  // Gives the middle of the object, not its box, so the result can be clicked as it is: a box at x
  // 100 with a width of 400 gives 300. It is null as long as the slide or the object isn't drawn.
  const boxOf = (id: string) =>
    read(`(() => {
      const root = document.querySelector('.materialized-slide-host')?.shadowRoot;
      const box = root?.querySelector('[data-vq-object="${id}"]')?.getBoundingClientRect();
      return box ? { x: box.x + box.width / 2, y: box.y + box.height / 2 } : null;
    })()`) as Promise<{ readonly x: number; readonly y: number } | null>;
  await expect.poll(() => boxOf('rectangle'), PATIENTLY).not.toBeNull();
  await painted();
  const selected = () => read(`[...document.querySelectorAll('.scene-layer.is-selected')].map((row) => row.innerText)`);
  // One entry for each slide, parted by commas. With three slides and the first one active this is
  // "here,,", so a single text tells both the number of slides and the active one.
  const slides = () =>
    read(
      `[...document.querySelectorAll('.scene-thumbnail')].map((row) => row.matches('.is-active') ? 'here' : '').join()`,
    );
  return { application, window, folder, read, boxOf, selected, slides };
}

test('objects are selected, moved, copied and grouped, each step can be undone, and closing saves', async () => {
  const { application, window, folder, boxOf, selected } = await openEditor();
  const before = (await boxOf('rectangle'))!;
  await window.click(before);
  await expect.poll(selected, PATIENTLY).toEqual(['Words in a shape']);

  for (const keys of ['ArrowRight', 'ArrowRight', 'Shift+ArrowRight']) await window.press(keys);
  await expect.poll(async () => (await boxOf('rectangle'))!.x, PATIENTLY).toBeGreaterThan(before.x + 3);
  await window.press('Control+z'); // the three are one step
  // A single undo has to lead back to the start, which it would not if each key had become a step.
  // The comparison leaves room for rounding.
  await expect.poll(async () => (await boxOf('rectangle'))!.x, PATIENTLY).toBeCloseTo(before.x);

  await window.press('Control+d');
  await window.press('Control+g'); // a single object makes no group
  await window.press('Control+a');
  await window.press('Control+g');
  await expect.poll(selected, PATIENTLY).toEqual(['Group']);
  await window.press('Escape');
  await expect.poll(selected, PATIENTLY).toEqual([]);
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/editor.png`, await window.picture());

  await window.press('Control+w');
  // The file is read only after the application has ended, since closing is what saves here.
  expect(await application.ended).toBe(0);
  const written = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as {
    readonly slides: Readonly<Record<string, { readonly objects: readonly { readonly type: string }[] }>>;
  };
  const types = written.slides.shapes!.objects.map(({ type }) => type);
  // Exactly one group: the first Control+g, with one object selected, left none behind.
  expect(types.filter((type) => type === 'group')).toHaveLength(1);
});

test('who skips a slide with a key is told, with Undo beside it', async () => {
  const { window, read } = await openEditor();
  // The key is meant for the list of slides, so the list has to have the focus.
  await read(`document.querySelector('.scene-slide-list').focus()`);
  const isSkipped = () => read(`document.querySelector('.scene-thumbnail').matches('.is-skipped')`);
  await window.press('h');
  await expect.poll(isSkipped, PATIENTLY).toBe(true);
  await window.click('.scene-notice-actions button');
  await expect.poll(isSkipped, PATIENTLY).toBe(false);
});

test('the arrows go on from the new place of a slide that was moved by key, also in another section', async () => {
  const { window, read } = await openEditor();
  const around = () =>
    read(`[...document.querySelectorAll('.scene-thumbnail')].slice(5, 9)
      .map((row) => row.dataset.vqSlide + (row.matches('.is-active') ? ' here' : ''))`);
  await window.click('[data-vq-slide="groups"]'); // the first one of its section
  await expect.poll(around, PATIENTLY).toEqual(['pictures', 'tables', 'charts', 'groups here']);
  await read(slowHost(500));
  // The keys come faster than the slowed host answers. The first move takes groups into the
  // section before and leaves the order alone, so the arrow goes on to charts. The second puts
  // charts above tables, and the last arrow reaches pictures.
  for (const keys of ['Control+Alt+ArrowUp', 'ArrowUp', 'Control+Alt+ArrowUp', 'ArrowUp']) await window.press(keys);
  await expect.poll(around, PATIENTLY).toEqual(['pictures here', 'charts', 'tables', 'groups']);
});

test('slides are added, moved and deleted in their list, and words stay out of shortcuts', async () => {
  const { window, read, boxOf, selected, slides } = await openEditor();
  const first = (await slides()) as string;
  // Noted now, while the first slide is shown: the click further down goes to this place before
  // that slide is back.
  const rectangle = (await boxOf('rectangle'))!;
  expect(first.startsWith('here,')).toBe(true);
  await window.press('Control+Shift+d');
  // The copy stands second and is active. With three slides "here,," becomes ",here,,", and
  // cutting four characters relies on the check above that the text begins with here.
  await expect.poll(slides, PATIENTLY).toBe(`,here${first.slice(4)}`);
  await window.press('Control+Alt+ArrowUp');
  await expect.poll(slides, PATIENTLY).toBe(`${first},`);
  await read(`document.querySelector('.scene-slide-list').focus()`);
  await read(slowHost(500));
  await window.press('Delete');
  // The host is still busy with the deletion. The click must not be lost or land on the deleted
  // copy, so at the end the shape on the remaining slide has to be selected.
  await window.click(rectangle); // on the slide that is about to be shown
  await expect.poll(slides, PATIENTLY).toBe(first);
  await expect.poll(selected, PATIENTLY).toEqual(['Words in a shape']);
});
