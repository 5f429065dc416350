/** How an author gives objects effects. */
import { cp, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { PATIENTLY } from './open-canvas.ts';
import { openGallery } from './open-gallery.ts';
import type { TestWindow } from './start-application.ts';

test('an effect plays while the pointer rests on it, is added in a step, and changes there', async () => {
  const { window, read, painted, folder } = await openGallery();
  await painted();
  // Reads the rectangle's effects from the file on disk, one entry per step, so the polls below
  // wait for what was written and not for what is shown. A slide without steps gives an empty
  // list, and a step that leaves the rectangle alone gives undefined.
  const saved = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as SavedGallery;
    return (slides.shapes.steps ?? []).map(({ effects }) => effects?.['rectangle']?.effect);
  };
  const row = `document.querySelector('[data-vq-layer=rectangle]')`;
  await expect.poll(() => read(`${row} !== null`), PATIENTLY).toBe(true);
  await read(`${row}.scrollIntoView({ block: 'center' })`);
  // Measured after the scroll, because the click below needs the row's place in the viewport as it
  // is now. toJSON makes a plain object of the rect, whose coordinates are otherwise getters that
  // don't survive the way from the page to the test.
  const { left, top } = (await read(`${row}.getBoundingClientRect().toJSON()`)) as DOMRect;
  await window.click({ x: left + 60, y: top + 10 });
  await expect
    .poll(() => read(`document.querySelector('.scene-inspector h2').innerText`), PATIENTLY)
    .toBe('Words in a shape');
  await window.click('[role=tab][id$="-animate"]');

  // Every place at which the canvas paints the rectangle, from now on.
  await read(`(() => {
    globalThis.places = new Set();
    const root = document.querySelector('.materialized-slide-host').shadowRoot;
    const note = () => places.add(root.querySelector('[data-vq-object="rectangle"]')?.style.translate);
    setInterval(note, 5);
  })()`);
  // A Set can't be sent as a list, so it is spread first. It holds each different translate once,
  // in the order of first sight: a resting object adds one entry however long it is sampled, and a
  // moving one adds many.
  const places = () => read('[...places]') as Promise<readonly string[]>;
  // Opens the menu and waits for the item, but chooses nothing. The test needs this half by itself
  // to look at the preview, and choose() goes on from here.
  const open = async (id: string) => {
    await window.click('button[aria-label="Add effect"]');
    await expect.poll(() => read(`document.querySelector('[data-item="${id}"]') !== null`), PATIENTLY).toBe(true);
  };
  const choose = async (id: string) => {
    await open(id);
    await window.click(`[data-item="${id}"]`);
  };
  await open('enter:rise');
  // Sampling began before the menu was opened, so the earliest entry is the place where the
  // rectangle rests. The preview is measured against it below.
  const [rest] = await places();
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown']) await window.press(key);
  // More than five different places can't come from a jump between two positions, so the rectangle
  // has really been moving while nothing was chosen yet.
  await expect.poll(async () => (await places()).length, PATIENTLY).toBeGreaterThan(5);
  await window.press('Escape');
  // The set never forgets by itself, so it is emptied after Escape. One stray place sampled later
  // would stay in it and keep the next poll from ever matching: the preview has to be over by now,
  // with the rectangle back at rest.
  await read('places.clear()');
  await expect.poll(places, PATIENTLY).toEqual([rest]);
  // Looking at effects wrote no step to the file.
  expect(await saved()).toEqual([]);

  await choose('enter:rise');
  await expect.poll(saved, PATIENTLY).toEqual(['rise']);
  await expect.poll(async () => (await places()).length, PATIENTLY).toBeGreaterThan(5); // it plays once more
  // A second entrance replaces the first: the list stays one entry long and goes from rise to
  // fade. The emphasis chosen next is of another kind and therefore gets a step of its own behind
  // it.
  await choose('enter:fade');
  await expect.poll(saved, PATIENTLY).toEqual(['fade']);
  await choose('emphasis:pulse');
  await expect.poll(saved, PATIENTLY).toEqual(['fade', 'pulse']);
});

test('paragraphs get a click each, and come in one piece once their text is on a path', async () => {
  const { window, read, folder, placeOf } = await openGallery();
  // Sums up the saved slide in three values: the delivery of the entrance, whether the text is on
  // a path, and the number of steps. An entrance in one piece has no delivery in the file, hence
  // undefined further down.
  const saved = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as SavedGallery;
    const { objects, steps = [] } = slides.motions;
    const { enter, 'text-path': path } = objects.find(({ id }) => id === 'paragraphs')!;
    return [enter?.delivery, path !== undefined, steps.length];
  };
  // Sets the value through the setter of the prototype, past any property of that name on the
  // element itself. A value set by script fires no event, so a change event is sent after it, and
  // it bubbles to reach listeners further up.
  const choose = (row: string, value: string) =>
    read(`(() => {
      const select = document.querySelector('.scene-inspector select[aria-label="${row}"]');
      Object.getOwnPropertyDescriptor(HTMLSelectElement.prototype, 'value').set.call(select, '${value}');
      select.dispatchEvent(new Event('change', { bubbles: true }));
    })()`);
  // Waits until the element exists, which doesn't mean that it is in view. The selector is put
  // between single quotes in the script, so it must not contain any itself.
  const there = (selector: string) =>
    expect.poll(() => read(`document.querySelector('${selector}') !== null`), PATIENTLY).toBe(true);
  await there('[data-vq-slide=motions]');
  await read(`document.querySelector('[data-vq-slide=motions]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=motions]');
  await there('[data-vq-layer=paragraphs]');
  await window.click('[data-vq-layer=paragraphs]');
  await window.click('[role=tab][id$="-animate"]');
  await there('.scene-inspector select[aria-label="Delivery"]');
  await choose('Delivery', 'byParagraph');
  // Delivery by paragraph has spread the entrance over three steps, and the text has no path yet.
  await expect.poll(saved, PATIENTLY).toEqual(['by-paragraph', false, 3]);
  await window.click('[role=tab][id$="-text"]');
  await there('.scene-inspector select[aria-label="Path"]');
  // The words are opened for typing before the path is chosen, to see that the choice also closes
  // them.
  await window.click(await placeOf('First'), { count: 2 });
  await there('[data-typing]');
  await choose('Path', 'arch');
  // Choosing a path changes three things together: the delivery goes, the path comes, and the
  // three steps shrink to one.
  await expect.poll(saved, PATIENTLY).toEqual([undefined, true, 1]);
  const isTyping = () => read(`document.querySelector('[data-typing]') !== null`);
  expect(await isTyping()).toBe(false); // typed words stand in straight lines
  await window.click(await placeOf('First'), { count: 2 });
  await there('[data-typing]');
  await window.click('Edit path');
  await expect.poll(isTyping, PATIENTLY).toBe(false);
  await window.press('Escape');
  // A single undo brings back the delivery and all three steps and takes away the path. So the
  // change was one entry in the history, and opening the words or the path afterwards has put
  // nothing on top of it.
  await window.press('Control+z');
  await expect.poll(saved, PATIENTLY).toEqual(['by-paragraph', false, 3]);
});

test('steps are moved, named and deleted in their list, and each click stays one', async () => {
  const { window, read } = await openGallery();
  const there = (selector: string) =>
    expect.poll(() => read(`document.querySelector('${selector}') !== null`), PATIENTLY).toBe(true);
  // Lists the steps in the order in which they are shown. A plus sign marks one that is joined to
  // the step before it, as in '+second-card'.
  const clicks = () =>
    read(`[...document.querySelectorAll('[data-vq-step]')].map(({ dataset, classList }) =>
      (classList.contains('is-joined') ? '+' : '') + dataset.vqStep)`);
  // Gives a point in the row of a step, with part as a fraction of its height: 0.5 is the middle
  // and 0.2 lies near the upper edge. It is measured anew at each call, since the rows change
  // places during the test.
  const placeIn = async (id: string, part: number) => {
    const { left, top, height } = (await read(
      `document.querySelector('[data-vq-step=${id}]').getBoundingClientRect().toJSON()`,
    )) as DOMRect;
    return { x: left + 60, y: top + height * part };
  };
  await there('[data-vq-slide=steps]');
  await read(`document.querySelector('[data-vq-slide=steps]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=steps]');
  await there('[data-vq-layer=card-1]');
  await window.click('[data-vq-layer=card-1]');
  await window.click('[role=tab][id$="-animate"]');
  await there('[data-vq-step=leave]');
  expect(await clicks()).toEqual(['first-card', '+second-card', 'third-card', 'throw', 'leave']);

  // The selected card waits in the third step; the step itself doesn't.
  await window.click('[data-vq-step=third-card]');
  const times = () =>
    read(`[...document.querySelectorAll('.scene-inspector input[aria-label="Delay"]')].map(({ value }) => value)`);
  await expect.poll(times, PATIENTLY).toEqual(['0.2', '0']);
  // Two fields match here, and the click goes to the first, the one with 0.2. That is why the next
  // poll expects a change from 0.2 to 1 there while the second value stays 0.
  await window.click('.scene-inspector input[aria-label="Delay"]');
  await window.press('Control+a');
  await window.type('1');
  await window.press('Enter');
  await expect.poll(times, PATIENTLY).toEqual(['1', '0']);
  await window.click('[data-vq-step=throw]');
  await window.press('Shift+ArrowDown'); // two steps at once
  // With throw and leave selected together, a single field stands for the delay of both. The value
  // typed into it is taken back by one undo.
  await expect.poll(times, PATIENTLY).toEqual(['0']);
  await window.click('.scene-inspector input[aria-label="Delay"]');
  await window.press('Control+a');
  await window.type('0.5');
  await window.press('Enter');
  await expect.poll(times, PATIENTLY).toEqual(['0.5']);
  await window.press('Control+z');
  await expect.poll(times, PATIENTLY).toEqual(['0']);

  await window.click('[data-vq-step=first-card]');
  await window.press('Alt+ArrowDown');
  // The first card has passed the second, and neither carries a plus sign now: the second was
  // joined to it and has become a click of its own.
  await expect.poll(clicks, PATIENTLY).toEqual(['second-card', 'first-card', 'third-card', 'throw', 'leave']);
  // Dropped in the upper part of the third card's row, the step lands before that card and not
  // behind it.
  await window.drag(await placeIn('leave', 0.5), await placeIn('third-card', 0.2));
  await expect.poll(clicks, PATIENTLY).toEqual(['second-card', 'first-card', 'leave', 'third-card', 'throw']);

  await window.click(await placeIn('throw', 0.5), { count: 2 });
  await there('[data-vq-step=throw] input');
  await window.press('Control+a');
  await window.type('The throw');
  await window.press('Enter');
  await expect
    .poll(() => read(`document.querySelector('[data-vq-step=throw] b')?.innerText`), PATIENTLY)
    .toBe('The throw');
  // The list has the keyboard again: it is the step that goes, and not the selected object.
  await expect.poll(() => read(`document.activeElement.className`), PATIENTLY).toBe('scene-steps');
  await window.press('Delete');
  await expect.poll(clicks, PATIENTLY).toEqual(['second-card', 'first-card', 'leave', 'third-card']);
  // The step has left the list by now, so one look is enough to tell that the selected card was
  // spared.
  expect(await read(`document.querySelector('[data-vq-layer=card-1]') !== null`)).toBe(true);
});

test('the animation of an object is copied to another one, also in a window that opens later', async () => {
  const { application, window, folder, place } = await openGallery();
  // Selects a slide and then an object in the given window, and returns when the canvas is ready
  // for keys. Each row is awaited and scrolled into view before its click, since the object's row
  // may appear only after its slide was chosen.
  const select = async (on: TestWindow, slide: string, object: string, heading: string) => {
    const read = (script: string) => on.window.page.runScript(script);
    for (const selector of [`[data-vq-slide=${slide}]`, `[data-vq-layer=${object}]`]) {
      await expect.poll(() => read(`document.querySelector('${selector}') !== null`), PATIENTLY).toBe(true);
      await read(`document.querySelector('${selector}').scrollIntoView({ block: 'center' })`);
      await on.click(selector);
    }
    await expect.poll(() => read(`document.querySelector('.scene-inspector h2').innerText`), PATIENTLY).toBe(heading);
    const isDrawn = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
    await expect.poll(() => read(isDrawn), PATIENTLY).toBe(true); // before, nobody knows how it moves
    // The click left the focus in the list of layers. Without this, the shortcuts that follow
    // would go there.
    await read('document.activeElement.blur()'); // the canvas has these keys
  };
  await select(window, 'steps', 'card-1', 'Fades in, then beats');
  await window.press('Alt+Shift+C');
  // The second window gets a folder of its own. What is pasted there can be read from that file
  // alone, without the steps of the first presentation getting in the way.
  await cp(folder, join(place, 'Second'), { recursive: true });
  // The argument is a relative path that is meant from the given folder. The launch adds a window
  // to the running application, which the count of two below confirms.
  application.launch({ arguments: ['Second'], folder: place });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const later = application.windows().find((each) => each.window !== window.window)!;
  await select(later, 'shapes', 'rectangle', 'Words in a shape');
  await later.press('Alt+Shift+V');
  const saved = async () => {
    const { slides } = JSON.parse(await readFile(join(place, 'Second/presentation.velc'), 'utf8')) as SavedGallery;
    return (slides.shapes.steps ?? []).map(({ effects }) => effects?.['rectangle']?.effect);
  };
  // The two steps of the card arrive in their order, under the rectangle's name in place of the
  // card's.
  await expect.poll(saved, PATIENTLY).toEqual(['fade', 'pulse']);
});

/**
 * Just the parts of presentation.velc that these tests read. JSON.parse is cast to it without any
 * check, so a changed file format shows up as a failing expectation or a missing property, and not
 * as a type error.
 */
interface SavedGallery {
  readonly slides: {
    readonly shapes: {
      /**
       * Effects are kept by the id of their object, and both levels may be absent: a slide without
       * steps, or a step without effects.
       */
      readonly steps?: readonly { readonly effects?: Readonly<Record<string, { readonly effect: string }>> }[];
    };
    readonly motions: {
      readonly steps?: readonly object[];
      readonly objects: readonly {
        readonly id: string;
        readonly enter?: { readonly delivery?: string };
        readonly 'text-path'?: string;
      }[];
    };
  };
}
