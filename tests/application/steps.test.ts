/** What an author does while a step is edited. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { HELD, openCanvas, PATIENTLY } from './open-canvas.ts';
import { type OpenGallery, openGallery } from './open-gallery.ts';

test('an object that is dragged in a step gets keyframes at the playhead, and undo takes them back', async () => {
  const { run, press, drag, release, middle, object, written } = await openCanvas();
  const slide = 'session.runtime.getState().snapshot.document.presentation.slides[0]';
  // Undefined while the step doesn't exist and an empty list while it exists without curves, so
  // the last poll of this test also tells that the undos left the step itself in place.
  const curves = async () =>
    (await run(`return ${slide}.steps.find(({ id }) => id === 'move')?.curves.map(({ target, keyframes }) =>
      [target.parameter, keyframes.map(({ time }) => time)])`)) as unknown;
  const show = (scope: object) => run(`session.scopes.showScope(${slide}.id, ${JSON.stringify(scope)})`);
  // The step begins without curves, so those found later come from the drags. Its 0.5 seconds are
  // also the time of the first keyframes: shown without a time, the step has its playhead at its
  // end.
  await run(`await session.submitEdit({ type: 'insertSteps', slideId: ${slide}.id,
    steps: [{ id: 'move', minDuration: 0.5, curves: [] }], afterStepId: null })`);
  await show({ kind: 'step', stepId: 'move' });

  const from = await middle('rectangle');
  const before = await object('rectangle');
  await press(from);
  // Both moves are measured from the point of the press, so the object ends 100 to the right, not
  // 110.
  await drag({ x: from.x + 10, y: from.y }, 2);
  await drag({ x: from.x + 100, y: from.y }, 2);
  // A precision of 1 lets the numbers differ by less than 0.05.
  const there = { x: expect.closeTo(from.x + 100, 1), y: expect.closeTo(from.y, 1) };
  // The same place is expected during the drag, right after the release and once the edit is
  // written, so the object may not jump back between preview and saved state.
  expect(await middle('rectangle')).toEqual(there);
  await release({ x: from.x + 100, y: from.y }, 2);
  expect(await middle('rectangle')).toEqual(there);
  await written();
  expect(await middle('rectangle')).toEqual(there);
  // The object itself must be as it was before the drag, since the movement belongs to the step's
  // curves.
  expect(await object('rectangle')).toEqual(before);
  // The drag was purely horizontal, yet both coordinates get a keyframe, because a position is
  // keyed as a pair.
  expect(await curves()).toEqual([
    ['frame.x', [0.5]],
    ['frame.y', [0.5]],
  ]);

  // In the middle of the move it is dragged down; its end stays.
  await show({ kind: 'step', stepId: 'move', time: 0.25 });
  // Time 0.25 is half of 0.5, so the object stands 50 of its 100 to the right. The second drag
  // starts from there and adds a keyframe between the base and the end.
  const halfway = await middle('rectangle');
  expect(halfway).toEqual({ x: expect.closeTo(from.x + 50, 1), y: expect.closeTo(from.y, 1) });
  await press(halfway);
  await drag({ x: halfway.x, y: halfway.y + 10 }, 2);
  await drag({ x: halfway.x, y: halfway.y + 60 }, 2);
  await release({ x: halfway.x, y: halfway.y + 60 }, 2);
  await written();
  expect(await middle('rectangle')).toEqual({ x: expect.closeTo(halfway.x, 1), y: expect.closeTo(halfway.y + 60, 1) });
  // The keyframe at 0.25 must change neither the end of the step nor the slide's base, so both are
  // shown again and compared with the places from before.
  await show({ kind: 'step', stepId: 'move' });
  expect(await middle('rectangle')).toEqual(there);
  await show({ kind: 'base' });
  expect(await middle('rectangle')).toEqual({ x: expect.closeTo(from.x, 1), y: expect.closeTo(from.y, 1) });

  // One undo for each of the two drags. The step was inserted by an edit of its own before them
  // and stays.
  await run('await session.runtime.undo()');
  await run('await session.runtime.undo()');
  await expect.poll(curves, PATIENTLY).toEqual([]);
});

test('a step offers no handle that it would refuse, and keeps the proportions of a group', async () => {
  const { run, press, drag, release, middle, written } = await openCanvas();
  const handles = (selector: string) => run(`return document.querySelectorAll('${selector}').length`);
  // The order matters: the step has to exist before its scope can be shown, and the object is
  // selected last, when slide and scope are already those of the step.
  const show = (slide: string, object: string) =>
    run(`await session.submitEdit({ type: 'insertSteps', slideId: '${slide}',
        steps: [{ id: 'move', minDuration: 0.5, curves: [] }], afterStepId: null });
      await selectSlides(['${slide}']);
      session.scopes.showScope('${slide}', { kind: 'step', stepId: 'move' });
      await selectObjects(['${object}'])`);
  await show('tables', 'plain');
  // The handle of a row is looked up before those of columns are counted, so that the zero is
  // about columns and not about a table whose handles are still to come.
  await middle('.materialized-table-row-handle');
  expect(await handles('.materialized-table-column-handle')).toBe(0);

  await show('groups', 'half');
  const corner = await middle('.materialized-resize-handle.is-se');
  expect(await handles('.materialized-resize-handle')).toBe(4);
  // The pointer goes 60 to the right but 10 down, which would distort a freely resized group. A
  // curve for the one parameter "scale" shows that both sides grew by the same factor.
  const there = { x: corner.x + 60, y: corner.y + 10 };
  await press(corner, HELD.shift);
  await drag(there, HELD.shift);
  await release(there, HELD.shift);
  await written();
  const curves = `session.runtime.getState().snapshot.document.presentation.slides
    .find(({ id }) => id === 'groups').steps.find(({ id }) => id === 'move').curves`;
  expect(await run(`return ${curves}.map(({ target }) => target.parameter)`)).toContain('scale');
});

test('a step is added and chosen in the inspector, whose fields show and write the playhead', async () => {
  const { window, read, painted, folder } = await openGallery();
  await painted();
  // Null when no step is edited, which is what the end of the test waits for.
  const header = () => read(`document.querySelector('.scene-canvas-header.is-step')?.innerText ?? null`);
  const x = () => read(`document.querySelector('.scene-inspector input[aria-label="X"]')?.value`);
  const step = (name: string) => `.scene-step[data-info-title="${name}"]`;
  // Reads the saved file and not the page, so what is found here has really been written. Saving
  // comes some time after the input, hence the polls around it.
  const slide = async () =>
    (JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as SavedGallery).slides.shapes;
  await addStepForRectangle({ window, read });
  await expect.poll(header, PATIENTLY).toContain('Animating step 1');

  await window.click('[role=tab][id$="-arrange"]');
  // Read while the step has no curves yet, so it is the object's own X. It is compared again when
  // the playhead stands before the first step.
  const before = await x();
  await window.click('.scene-inspector input[aria-label="X"]');
  // Selects the old number, so that the typed one replaces it instead of being added to it.
  await window.press('Control+a');
  await window.type('400');
  await window.press('Enter');
  const saved = expect.objectContaining({ keyframes: expect.anything() });
  // In the file, curves are found by object and parameter in one key. Though X alone was typed, Y
  // is expected too, as with a drag.
  await expect
    .poll(async () => (await slide()).steps?.[0]?.curves, PATIENTLY)
    .toMatchObject({
      'rectangle.frame.x': saved,
      'rectangle.frame.y': saved,
    });
  expect(await x()).toBe('400');
  await window.click('[role=tab][id$="-animate"]');
  await window.click(step('Before the first step'));
  await expect.poll(header, PATIENTLY).toContain('Animating before the first step');
  await window.click('[role=tab][id$="-arrange"]');
  expect(await x()).toBe(before);

  // Undo takes the step away, and nobody goes on editing it.
  await window.click('[role=tab][id$="-animate"]');
  await window.click(step('Step 1'));
  // The first undo takes back the typed X, the second the step, whose header then has to go as
  // well.
  await window.press('Control+z');
  await window.press('Control+z');
  await expect.poll(header, PATIENTLY).toBe(null);
});

test('a property is keyed from its row, and a move is bent by its dot', async () => {
  const { window, read, painted, folder } = await openGallery();
  await painted();
  // Gives an empty object while the slide has no step or the step no curves, so that the checks
  // for a property work from the beginning.
  const curves = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as SavedGallery;
    return slides.shapes.steps?.[0]?.curves ?? {};
  };
  await addStepForRectangle({ window, read });
  await expect
    .poll(() => read(`document.querySelector('.scene-canvas-header.is-step') !== null`), PATIENTLY)
    .toBe(true);

  await window.click('[role=tab][id$="-style"]');
  await window.click('[aria-label="Add opacity keyframe"]');
  // The name stands in an array because it contains a dot. As a plain string it would be taken for
  // a path, "opacity" within "rectangle".
  await expect.poll(curves, PATIENTLY).toHaveProperty(['rectangle.opacity']);
  // The button changes its label once there is a keyframe at the playhead, so waiting for this one
  // tells that the page has taken the edit in.
  const removes = '[aria-label="Remove opacity keyframe"]';
  await expect.poll(() => read(`document.querySelector('${removes}') !== null`), PATIENTLY).toBe(true);
  await window.click(removes);
  await expect.poll(curves, PATIENTLY).not.toHaveProperty(['rectangle.opacity']);

  await window.click('[role=tab][id$="-arrange"]');
  await window.click('.scene-inspector input[aria-label="X"]');
  await window.press('Control+a');
  await window.type('1100');
  await window.press('Enter');
  // The rectangle is turned into a plain object to get out of the page. Without a dot the result
  // is undefined, and the poll goes on.
  const dot = () => read(`document.querySelector('.scene-motion-path-bend')?.getBoundingClientRect().toJSON()`);
  await expect.poll(dot, PATIENTLY).toBeTruthy();
  await expect.poll(curves, PATIENTLY).toHaveProperty(['rectangle.frame.x']);
  // A faint copy shows from where the step takes it, and is none of the slide's objects.
  const copies = `document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('[data-vq-step-ghost]>*')`;
  // A copy that still had an object's id would give that id here instead of its words, so this one
  // entry proves both that there is a single copy and that it has no id.
  expect(await read(`[...${copies}].map((copy) => copy.dataset.vqObject ?? copy.innerText)`)).toEqual([
    'Words in a shape',
  ]);
  const { x, y } = (await dot()) as DOMRect;
  // x and y are the dot's top left corner, so 6 is added to take hold of it inside. From 6 to 26
  // and from 6 to 96 makes a move of 20 and 90, which the dot must have followed to within 0.5.
  await window.pull({ x: x + 6, y: y + 6 }, { x: x + 26, y: y + 96 });
  await expect.poll(curves, PATIENTLY).toMatchObject({ 'rectangle.frame.position': expect.anything() });
  expect(JSON.stringify(await curves())).toContain('motion-path');
  expect(await dot()).toMatchObject({ x: expect.closeTo(x + 20, 0), y: expect.closeTo(y + 90, 0) });
});

test('a group is scaled in a step, and its numbers are those that are seen there', async () => {
  const { window, read, painted } = await openGallery();
  await painted();
  // Gives the value together with whether the field is disabled, since the width of a group can be
  // read in a step but not typed.
  const field = (name: string) => {
    const input = `document.querySelector('.scene-inspector input[aria-label="${name}"]')`;
    return read(`[${input}.value, ${input}.matches(':disabled')]`);
  };
  await read(`document.querySelector('[data-vq-slide=groups]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=groups]');
  await addStepFor('half', 'Group', { window, read });
  await window.click('[role=tab][id$="-arrange"]');
  await window.click('.scene-inspector input[aria-label="Scale"]');
  await window.press('Control+a');
  await window.type('150');
  await window.press('Enter');
  // 546 is 1.5 times 364: the disabled width follows the scale of 150 that was typed.
  await expect.poll(() => field('W'), PATIENTLY).toEqual(['546', true]);
  expect(await field('Scale')).toEqual(['150', false]);
});

const addStepForRectangle = (page: StepPage) => addStepFor('rectangle', 'Words in a shape', page);

type StepPage = Pick<OpenGallery, 'window' | 'read'>;

/** Selects the object and adds a step, which is then edited. */
async function addStepFor(objectId: string, name: string, { window, read }: StepPage): Promise<void> {
  // The id stands in the selector without quotes, so it has to be a plain CSS identifier.
  const row = `document.querySelector('[data-vq-layer=${objectId}]')`;
  await expect.poll(() => read(`${row} !== null`), PATIENTLY).toBe(true);
  // Scrolled first and measured then, because the rectangle is relative to the visible part of the
  // page and the click needs a point in it.
  await read(`${row}.scrollIntoView({ block: 'center' })`);
  const { left, top } = (await read(`${row}.getBoundingClientRect().toJSON()`)) as DOMRect;
  await window.click({ x: left + 60, y: top + 10 });
  // The inspector's heading tells that the selection has arrived; a step added sooner could miss
  // the object. Nothing waits for the step itself, so callers poll for what they need of it.
  await expect.poll(() => read(`document.querySelector('.scene-inspector h2').innerText`), PATIENTLY).toBe(name);
  await window.click('[role=tab][id$="-animate"]');
  await window.click('button[aria-label="Add step"]');
}

interface SavedGallery {
  readonly slides: { readonly shapes: { readonly steps?: readonly { readonly curves?: object }[] } };
}
