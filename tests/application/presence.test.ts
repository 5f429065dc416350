/** Two other people in the room of a presentation, as a window shows them, and what they hear of its author. */
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { awarenessUpdate, PRESENCE_CLIENT } from '../../packages/app/src/main/collaboration/messages.ts';
import { PresenceBook } from '../../packages/app/src/main/collaboration/presence-book.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { startApplication } from './start-application.ts';

/**
 * Two people are simulated by feeding their states into the application's own PresenceBook, with
 * no network in between. The test gets hold of that book through a spy, then checks both
 * directions: what the window shows of the others, and what the book sends out about its author.
 * Members have to be known before their states are heard, and an empty list of members ends the
 * scene.
 */
const PATIENTLY = { timeout: 20_000 };

test('people see each other’s slides, selections and pointers', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-presence-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  // Spies without replacing the method, so the application works as usual. It has to be set before
  // the start, since its recorded calls are the way to reach the book.
  const stands = vi.spyOn(PresenceBook.prototype, 'stands');
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    stands.mockRestore();
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const page = window.window.page as ChromiumPage;
  // Joins one value per matching element with commas, so an empty string means that nothing
  // matches.
  const shown = (selector: string, read: string) =>
    page.runScript(`Array.from(document.querySelectorAll('${selector}'), (element) => ${read}).join()`);
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  // Once the slide is painted, the method is expected to have been called, and the book can be
  // taken from its last call.
  await expect.poll(() => page.runScript(isPainted), PATIENTLY).toBe(true);
  const book = stands.mock.contexts.at(-1) as PresenceBook;
  // Encodes a state as an update and hands it to the book as if it had come from that person.
  const hear = (peer: string, state: Readonly<Record<string, unknown>>) =>
    book.heard(peer, awarenessUpdate([{ client: PRESENCE_CLIENT, clock: 1, state }]));
  expect(await shown('.scene-collaboration-control', 'element')).toBe('');

  book.members(['Mira', 'Jonas'].map((name) => ({ peer: name, name, readOnly: false })));
  // "gone" is no object of the slide, so only the ellipse gets a mark.
  hear('Mira', { slide: 'shapes', objects: ['ellipse', 'gone'], pointer: { x: 0.5, y: 0.25 } });
  // Jonas is on another slide. His pointer stays out of sight here, though his place is marked on
  // the thumbnail of texts.
  hear('Jonas', { slide: 'texts', objects: ['heading'], pointer: { x: 0.5, y: 0.25 } });
  await expect.poll(() => shown('.materialized-pointer', 'element.textContent'), PATIENTLY).toBe('Mira');
  await expect.poll(() => shown('[data-vq-presence-object]', 'element.dataset.vqPresenceObject')).toBe('ellipse');
  expect(await shown('.scene-thumbnail:has([data-vq-presence-person])', 'element.dataset.vqSlide')).toBe(
    'shapes,texts',
  );

  // Collects every state the book sends from now on; the checks look at the latest.
  const sent: unknown[] = [];
  book.bind((state) => sent.push(state));
  const middle = `(() => {
    const { x, y, width, height } = document.querySelector('[data-vq-presence-object]').getBoundingClientRect();
    return JSON.stringify({ x: x + width / 2, y: y + height / 2 });
  })()`;
  const at = JSON.parse((await page.runScript(middle)) as string) as { readonly x: number; readonly y: number };
  // Resting the mouse on the marked object brings up the name of the person who selected it, and
  // also sends the author's own pointer.
  await page.session.send('Input.dispatchMouseEvent', { type: 'mouseMoved', ...at });
  await expect.poll(() => shown('.is-label-visible', 'element.textContent')).toBe('Mira');
  await expect
    .poll(() => sent.at(-1))
    .toMatchObject({ slide: 'shapes', objects: [], pointer: { x: expect.any(Number) } });

  await window.click('.scene-collaborate-button');
  await window.click('[data-vq-presence-person="Jonas"].collaborate-member-row');
  // A click on Jonas takes the author to his slide. The pointer has left the canvas for the list
  // of people, so null is sent for it.
  await expect.poll(() => sent.at(-1)).toEqual({ slide: 'texts', objects: [], pointer: null });
  // With the slide changed, Jonas's pointer appears and Mira's is gone.
  await expect.poll(() => shown('.materialized-pointer', 'element.textContent')).toBe('Jonas');

  // When the room empties, every trace of the others has to go, including the button that lists
  // them.
  book.members([]);
  const everything =
    '.materialized-pointer, [data-vq-presence-object], [data-vq-presence-person], .scene-collaborate-button';
  await expect.poll(() => shown(everything, 'element.className')).toBe('');
}, 120_000);
