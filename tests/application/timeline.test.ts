/** What an author does on the timeline below the canvas. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { PATIENTLY } from './open-canvas.ts';
import { openGallery } from './open-gallery.ts';

/**
 * Both lie inside the step's two seconds, with room after "late" to nudge or stretch it.
 */
const KEYFRAMES = { early: { time: 0.5, value: 0.5 }, late: { time: 1, value: 1 } };

/** The gallery, whose first slide has a step in which the rectangle changes its opacity. */
async function openTimeline() {
  // The step is written into the deck before the application opens it. The clicks below then lead
  // to its timeline, and the test gets control once both keyframes are there.
  const open = await openGallery({
    prepare: (folder) =>
      changeDeck(folder, ({ slides }) => {
        const curves = { 'rectangle.opacity': { keyframes: KEYFRAMES } };
        slides.shapes!.steps = [{ id: 'glow', 'min-duration': 2, curves }];
      }),
  });
  const { window, read, painted, folder } = open;
  await painted();
  await window.click('[role=tab][id$="-animate"]');
  await window.click('.scene-step[data-info-title="Step 1"]');
  await window.click('.scene-step-actions > .button:last-child');
  // The place to grab a keyframe, measured anew at each call because edits move it.
  const middle = (keyframe: string) =>
    read(`(() => {
      const { x, y } = document.querySelector('[data-keyframe="${keyframe}"]').getBoundingClientRect();
      return { x: x + 12, y: y + 12 };
    })()`) as Promise<{ readonly x: number; readonly y: number }>;
  // Reads the saved file rather than the window, so a check on keyframes() also proves that the
  // change was written.
  const step = async () => (await savedDeck(folder)).slides.shapes!.steps?.[0];
  const keyframes = async () => (await step())?.curves['rectangle.opacity']?.keyframes;
  await expect.poll(() => read(`document.querySelectorAll('.timeline-keyframe').length`), PATIENTLY).toBe(2);
  return { ...open, middle, keyframes };
}

test('keyframes are dragged together in time, and deleted by a key that leaves their object alone', async () => {
  const { window, read, middle, keyframes, folder } = await openTimeline();
  const track = (await read(`document.querySelector('.timeline-row .timeline-track').clientWidth`)) as number;
  // The track shows 2.2 seconds for a step of 2, so this is the width of one second. On a track of
  // 440 pixels it is 200, and the drag of a quarter second goes 50 pixels, from 0.5 to 0.75.
  const second = track / 2.2;
  const early = await middle('early');
  await window.pull(early, { x: early.x + second / 4, y: early.y });
  // A drag ends on whole pixels, so the time may be off by up to 0.05, and the place below by up
  // to 5 pixels.
  await expect.poll(async () => (await keyframes())?.['early']?.time, PATIENTLY).toBeCloseTo(0.75, 1);
  expect((await middle('early')).x).toBeCloseTo(early.x + second / 4, -1);

  await window.click('[data-keyframe="late"]');
  // Choosing a keyframe also takes the playhead to its time, here 1.
  expect(await read(`document.querySelector('.timeline [aria-label="Playhead time"]').value`)).toBe('1');
  const chosen = () => read(`document.querySelectorAll('.timeline-keyframe[aria-pressed=true]').length`);
  await window.press('Control+a');
  await expect.poll(chosen, PATIENTLY).toBe(2);
  // A plain click narrows the choice to this one again, so the nudges and the deletion below leave
  // "early" alone.
  await window.click('[data-keyframe="late"]');
  // Each press moves the keyframe by 0.01, so three take it from 1 to 1.03, and the playhead goes
  // along.
  for (const _press of [1, 2, 3]) await window.press('ArrowRight');
  await expect.poll(async () => (await keyframes())?.['late']?.time, PATIENTLY).toBe(1.03);
  expect(await read(`document.querySelector('.timeline [aria-label="Playhead time"]').value`)).toBe('1.03');
  await window.press('Control+z'); // nudges that follow each other are one step
  await expect.poll(async () => (await keyframes())?.['late']?.time, PATIENTLY).toBe(1);
  await window.press('Control+c');
  await window.press('Delete');
  await expect.poll(async () => Object.keys((await keyframes()) ?? {}), PATIENTLY).toEqual(['early']);
  // Delete could as well have meant the rectangle that is selected on the slide. It has to take
  // the keyframe only.
  expect((await savedDeck(folder)).slides.shapes!.objects.some(({ id }) => id === 'rectangle')).toBe(true);

  // The panel kept the keyboard, so what was copied lands at the playhead.
  await window.press('Control+v');
  // Counted rather than looked up, as the test doesn't rely on the id that the pasted keyframe
  // gets.
  await expect.poll(async () => Object.values((await keyframes()) ?? {}).length, PATIENTLY).toBe(2);
  expect(await keyframes()).toMatchObject({ early: { value: 0.5 } });
});

test('a double click on a keyframe meets nothing else', async () => {
  const { window, read, keyframes } = await openTimeline();
  // Has to listen before the click comes. It runs in the capture phase, ahead of the handlers
  // further in, and notes what lies under the pointer when the double click arrives.
  await read(`addEventListener('dblclick', ({ clientX, clientY }) => {
    globalThis.doubleClicked = document.elementFromPoint(clientX, clientY).dataset.keyframe;
  }, true)`);
  await window.click('[data-keyframe="late"]', { count: 2 });
  expect(await read('globalThis.doubleClicked')).toBe('late');
  await expect.poll(() => read(`document.querySelector('.timeline-selection') !== null`), PATIENTLY).toBe(true);
  // The double click hasn't added a third keyframe.
  expect(Object.keys((await keyframes()) ?? {})).toHaveLength(2);
});

test('a length that is typed shows before it is written, and the playhead stays at what it shows', async () => {
  const { window, read, keyframes } = await openTimeline();
  await window.click('[data-keyframe="late"]');
  // Reads the time from the keyframe's label and from the playhead's field together, so the two
  // can't be compared at different moments.
  const shown = () =>
    read(`[document.querySelector('[data-keyframe="late"]').getAttribute('aria-label').split(', ')[1],
      document.querySelector('.timeline [aria-label="Playhead time"]').value]`);
  await window.click('.scene-inspector input[aria-label="Duration"]');
  await window.press('Control+a');
  await window.type('4');
  // Keyframes stretch with the step: twice the length, from 2 to 4, takes the one at 1 to 2. So
  // far this is a preview, without Enter.
  await expect.poll(shown, PATIENTLY).toEqual(['2 s', '2']);
  await window.press('Escape');
  await expect.poll(shown, PATIENTLY).toEqual(['1 s', '1']);
  // Read once, without polling: the preview that was given up must not have reached the file.
  expect((await keyframes())?.['late']?.time).toBe(1);

  await window.click('.scene-inspector input[aria-label="Duration"]');
  await window.press('Control+a');
  await window.type('3');
  await window.press('Enter');
  // Enter writes it: 3 seconds instead of 2 make 1.5 out of 1.
  await expect.poll(async () => (await keyframes())?.['late']?.time, PATIENTLY).toBe(1.5);
  expect(await shown()).toEqual(['1.5 s', '1.5']);
});

test('a step that another program takes away during a drag leaves nothing behind', async () => {
  const { window, read, middle, folder } = await openTimeline();
  const early = await middle('early');
  // The button stays down until release() is called, so the step disappears in the middle of the
  // drag.
  const release = await window.hold(early, { x: early.x + 60, y: early.y });
  await changeDeck(folder, ({ slides }) => delete slides.shapes!.steps);
  await expect.poll(() => read(`document.querySelector('.timeline') === null`), PATIENTLY).toBe(true);
  await window.shows('Couldn’t make the change because the step was removed.');
  // Letting go comes after the step is gone, and must not write it back with the moved keyframe.
  await release();
  expect((await savedDeck(folder)).slides.shapes!.steps).toBeUndefined();
});

/**
 * Describes just the parts of the deck that these tests touch. The steps can be written, since
 * changeDeck alters the deck in place.
 */
interface SavedDeck {
  readonly slides: Record<string, { readonly objects: readonly { readonly id: string }[]; steps?: SavedStep[] }>;
}
interface SavedStep {
  readonly id: string;
  readonly 'min-duration'?: number;
  readonly curves: Record<string, { readonly keyframes: Record<string, { readonly time: number }> }>;
}

const savedDeck = async (folder: string) =>
  JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as SavedDeck;

/**
 * Reads, alters and writes the whole deck, and ignores what the callback returns. It serves both
 * to prepare the folder and, while the application runs, as the other program that changes the
 * file.
 */
async function changeDeck(folder: string, change: (deck: SavedDeck) => void): Promise<void> {
  const deck = await savedDeck(folder);
  change(deck);
  await writeFile(join(folder, 'presentation.velc'), JSON.stringify(deck, null, 2));
}
