/** The canvas in a window, from the pointer to the files. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { HELD, openCanvas, PATIENTLY, type Place } from './open-canvas.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';

test('an object follows the pointer, stays where it is dropped, and is written', async () => {
  const { run, press, drag, release, middle, object, written, window } = await openCanvas();
  // Window pixels for one unit of the slide. It turns the pull of 100 pixels into the distance
  // expected in the document: at a scale of 0.5 that would be 200 units.
  const scale = (await run('return zoomStore.getState().fitScale')) as number;
  const from = await middle('rectangle');
  const { frame } = await object('rectangle');
  const there = { x: from.x + 100, y: from.y + 50 };
  // A precision of 1 allows a twentieth of a pixel, so the object has to follow the pointer
  // practically exactly.
  const isThere = { x: expect.closeTo(there.x, 1), y: expect.closeTo(there.y, 1) };

  const chosen = (): Promise<unknown> =>
    run(`return session.runtime.getState().snapshot.document.selection.selectedSlideIds.length`);
  // All slides are selected beforehand, so that pressing an object has something to narrow down.
  await run(`const { selection, presentation } = session.runtime.getState().snapshot.document;
    await session.runtime.select({ ...selection, selectedSlideIds: presentation.slides.map(({ id }) => id) })`);
  expect(await chosen()).toBeGreaterThan(1);
  await press(from);
  expect(await chosen()).toBe(1); // the next command for slides means this one
  await drag({ x: from.x + 10, y: from.y }, HELD.control); // nothing pulls it
  await drag(there, HELD.control);
  expect(await middle('rectangle')).toEqual(isThere);

  const shift = { key: 'Shift', code: 'ShiftLeft', windowsVirtualKeyCode: 16 } as const;
  const { session } = window.window.page as ChromiumPage;
  // Shift comes as a key event without any move of the mouse, so the drag has to answer to the key
  // itself. Control stays in the modifiers, as it is still held.
  await session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...shift, modifiers: HELD.shift | HELD.control });
  // The pull of (100, 50) is taken to the nearest point of the diagonal: (100 + 50) / 2 = 75 both
  // ways.
  const onDiagonal = { x: expect.closeTo(from.x + 75, 0), y: expect.closeTo(from.y + 75, 0) };
  await expect.poll(() => middle('rectangle')).toEqual(onDiagonal); // the pointer hasn't moved
  // With Shift released the object returns to the pointer, so the drag must have kept the free
  // position.
  await session.send('Input.dispatchKeyEvent', { type: 'keyUp', ...shift, modifiers: HELD.control });
  await expect.poll(() => middle('rectangle')).toEqual(isThere);
  await release(there, HELD.control);
  // Read at once and not polled: a short jump back to the old place between the drop and the edit
  // would fail here.
  expect(await middle('rectangle')).toEqual(isThere);
  const { x } = frame as unknown as { x: number };
  await expect
    .poll(async () => (await object('rectangle')).frame, PATIENTLY)
    .toMatchObject({
      x: expect.closeTo(x + 100 / scale, 3),
    });
  // Looked at once more after writing, when the slide may have been rendered anew from the
  // document.
  await written();
  expect(await middle('rectangle')).toEqual(isThere);
});

test('a turned text grows around its words while it gets narrower, and keeps its upper corner', async () => {
  const { run, press, drag, release, middle, written, window } = await openCanvas();
  // The slide is found by an object on it, so its place in the presentation doesn't matter.
  await run(`const { slides } = session.runtime.getState().snapshot.document.presentation;
    await selectSlides([slides.find(({ objects }) => objects.some(({ id }) => id === 'waves')).id])`);
  await window.click(await middle('tilted'));
  // Measured before the pull, as the point that has to stay. Because the text is turned, keeping
  // it takes a new position along with each new width and height.
  const corner = await middle('.materialized-resize-handle.is-nw');
  const handle = await middle('.materialized-resize-handle.is-e');
  // 120 to the left and 21 down is a pull about ten degrees off the horizontal, not straight along
  // the window.
  const there = { x: handle.x - 120, y: handle.y + 21 };
  // `offsetHeight` is the height in the layout, which turning doesn't change. A bounding rectangle
  // would mix in the width.
  const height = `return Math.round(slideRoot().querySelector('[data-vq-object=tilted]').offsetHeight)`;
  const before = await run(height);

  await press(handle);
  await drag({ x: handle.x - 20, y: handle.y });
  await drag(there);
  const shown = await run(height);
  expect(shown).toBeGreaterThan(before as number);
  // The height shown while pulling has to be the one that remains after writing; a difference
  // would be seen as a jump when the handle is let go.
  await release(there);
  await written();
  expect(await run(height)).toBe(shown);
  expect(await middle('.materialized-resize-handle.is-nw')).toEqual({
    x: expect.closeTo(corner.x, 0),
    y: expect.closeTo(corner.y, 0),
  });
});

test('an object that keeps its proportions is pulled by its corners, and Shift frees it', async () => {
  const { press, drag, release, middle, object, run, written, window } = await openCanvas(async (folder) => {
    const file = join(folder, 'presentation.velc');
    const kept = '"id":"rectangle","constrain-proportions":true';
    // Puts the setting right behind the id. A string as the pattern replaces the first occurrence
    // only.
    await writeFile(file, (await readFile(file, 'utf8')).replace('"id":"rectangle"', kept));
  });
  const ratio = async (): Promise<number> => {
    const { width, height } = (await object('rectangle')).frame as unknown as { width: number; height: number };
    return width / height;
  };
  const before = await ratio();
  await window.click(await middle('rectangle'));
  // The handle is looked up anew for each pull, since the one before has moved it. 90 across and
  // 10 down is uneven on purpose: followed freely, it changes the proportions clearly.
  const pullCorner = async (modifiers: number): Promise<void> => {
    const from = await middle('.materialized-resize-handle.is-se');
    const to = { x: from.x + 90, y: from.y + 10 };
    await press(from, modifiers);
    await drag(to, modifiers);
    await release(to, modifiers);
    await written();
  };
  await pullCorner(HELD.control);
  // A handle at the side would change the width alone, so it isn't offered while the proportions
  // are kept.
  expect(await run(`return document.querySelector('.materialized-resize-handle.is-e')`)).toBe(null);
  expect(await ratio()).toBeCloseTo(before, 4);
  // The same pull with Shift follows the pointer. The width gains far more than the height, so the
  // ratio has to rise by more than a tenth.
  await pullCorner(HELD.control | HELD.shift);
  expect(await ratio()).toBeGreaterThan(before * 1.1);
});

test('a new object can begin where the selected one has a handle', async () => {
  const { run, press, drag, release, middle, window } = await openCanvas();
  const rectangle = await middle('rectangle');
  await window.click(rectangle);
  const handle = await middle('.materialized-resize-handle.is-se');
  // From here on a press is meant for the new ellipse, even where a handle of the selected
  // rectangle lies under it.
  await run(`setEditorUi({ placementTool: 'ellipse' })`);
  const there = { x: handle.x + 60, y: handle.y + 40 };
  await press(handle);
  await drag(there);
  // The draft has to be found while the button is still down; its place doesn't matter.
  await middle('.materialized-placement-draft');
  // Resizing by this corner would have moved the rectangle's middle, so the same middle shows that
  // the handle was left alone.
  expect(await middle('rectangle')).toEqual(rectangle);
  await release(there);
});

test('a selection frame leaves empty texts and the theme’s art alone, unless nothing else stands there', async () => {
  const { run, press, drag, release, middle } = await openCanvas(async (folder) => {
    const file = join(folder, 'presentation.velc');
    const deck = JSON.parse(await readFile(file, 'utf8'));
    // The mark spans 1000 to 1040 across and lies wholly within the empty text, which spans 900 to
    // 1500. A frame around the mark therefore can't avoid the text.
    const [mark, empty] = [
      { id: 'mark', type: 'shape', frame: { x: 1000, y: 1010, width: 40, height: 30 } },
      { id: 'empty', type: 'text', frame: { x: 900, y: 1000, width: 600, height: 60 } },
    ];
    // The order puts the mark above the empty text.
    deck.slides.shapes.objects.push(empty, mark);
    await writeFile(file, JSON.stringify(deck));
    const page = join(folder, 'themes', deck.theme, 'master.json');
    const master = JSON.parse(await readFile(page, 'utf8'));
    const line = { id: 'line-below', type: 'text', locked: true, frame: { x: 200, y: 1000, width: 500, height: 60 } };
    // The logo is the mark's double on the theme's page, moved to 1050 to 1090 across. The locked
    // text lies further left, at 200 to 700.
    master.objects.push({ ...mark, id: 'logo', frame: { ...mark.frame, x: 1050 } }, line);
    await writeFile(page, JSON.stringify(master));
  });
  const frameAround = async (from: Place, to: Place) => {
    await press(from);
    await drag({ x: from.x + 10, y: from.y + 5 });
    await drag(to);
    await release(to);
  };
  const selected = () => run('return session.runtime.getState().snapshot.document.selection.objectIds');
  const scale = (await run('return zoomStore.getState().fitScale')) as number;
  const mark = await middle('mark');
  // Counts in units of the slide from the middle of the mark, which is at (1020, 1025), and gives
  // a place in the window.
  const at = (x: number, y: number): Place => ({ x: mark.x + x * scale, y: mark.y + y * scale });
  // On the slide this frame reaches from (870, 1015) to (1060, 1065). It touches the empty text,
  // the mark and the logo, and just the mark may be selected.
  await frameAround(at(-150, -10), at(40, 40));
  await expect.poll(selected, PATIENTLY).toEqual(['mark']);
  // Ends at 980 across, before the mark begins. Now the empty text is the one object of the slide
  // that it touches, so it is selected after all.
  await frameAround(at(-150, -10), at(-40, 40));
  await expect.poll(selected, PATIENTLY).toEqual(['empty']);
  // This is (420, 1025), on the theme's locked text. A click there counts as one beside everything
  // and empties the selection.
  await press(at(-600, 0));
  await release(at(-600, 0));
  await expect.poll(selected, PATIENTLY).toEqual([]);
});

test('Shift selects what lies between objects with equal gaps, below the handle that changes these', async () => {
  const { run, hover, press, release, middle } = await openCanvas(async (folder) => {
    const file = join(folder, 'presentation.velc');
    const deck = JSON.parse(await readFile(file, 'utf8'));
    const box = (id: string, x: number) => ({
      id,
      type: 'shape',
      frame: { x, y: 960, width: 200, height: 80 },
    });
    // The first three span 100 to 300, 500 to 700 and 900 to 1100, which makes two gaps of 200.
    // The fourth fills the first gap exactly, from 300 to 500, so the handle for the gaps lies on
    // top of it.
    deck.slides.shapes.objects.push(box('one', 100), box('two', 500), box('three', 900), box('between', 300));
    await writeFile(file, JSON.stringify(deck));
  });
  const between = await middle('between');
  await run(`await selectObjects(['one', 'two', 'three'])`);
  // The pointer has to be over the gap for its handle to be looked up next.
  await hover(between);
  const at = await middle('.materialized-spacing-handle');
  // Pressed and released in the same place, so no gap changes. With Shift the click goes to the
  // object below the handle and adds it to the three.
  await press(at, HELD.shift);
  await release(at, HELD.shift);
  const selected = `return session.runtime.getState().snapshot.document.selection.objectIds.join(' ')`;
  await expect.poll(() => run(selected), PATIENTLY).toBe('one two three between');
});

test('what is selected stays in its place while its author zooms by key, and the middle button moves the view', async () => {
  const { run, middle, window } = await openCanvas();
  const from = await middle('rectangle');
  await window.click(from);
  // Zooming has to find the selection in place, so its box is waited for first.
  await middle('.materialized-selection-box');
  await run('zoomTo(4)');
  // Allows about 1.6 pixels. Zooming around the middle of the view would carry the rectangle away
  // from its place unless it happened to lie there.
  expect(await middle('rectangle')).toEqual({ x: expect.closeTo(from.x, -0.5), y: expect.closeTo(from.y, -0.5) });

  const { session } = window.window.page as ChromiumPage;
  // `buttons: 4` says that the middle button is held. The move needs it too, or it would look like
  // one without a button.
  const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', x: number, y: number) =>
    session.send('Input.dispatchMouseEvent', { type, x, y, button: 'middle', buttons: 4 });
  const before = await middle('rectangle');
  await mouse('mousePressed', 300, 300);
  await mouse('mouseMoved', 330, 310);
  await mouse('mouseReleased', 330, 310);
  // The view follows the pointer pixel by pixel: from (300, 300) to (330, 310) is 30 across and 10
  // down.
  expect(await middle('rectangle')).toEqual({ x: before.x + 30, y: before.y + 10 });
});

test('a dropped object never jumps back, however long the host takes', async () => {
  const { run, press, drag, release, middle, written, window } = await openCanvas();
  const at = await middle('ellipse');
  const first = { x: at.x + 60, y: at.y + 30 };
  const second = { x: at.x + 90, y: at.y - 40 };
  // A short move comes before the long one, both with Control, so that nothing nearby draws the
  // object off its way.
  const pull = async (from: Place, to: Place): Promise<void> => {
    await press(from);
    await drag({ x: from.x + 8, y: from.y }, HELD.control);
    await drag(to, HELD.control);
    await release(to, HELD.control);
  };
  const near = ({ x, y }: Place) => ({ x: expect.closeTo(x, 0), y: expect.closeTo(y, 0) });

  // Each answer of the host now takes much longer than a pull. From here on the place of the
  // ellipse is noted in every animation frame, so that even a jump of a single frame is caught.
  await run(`setHostDelay(1500); globalThis.places = [];
    const look = () => { places.push(placeOf('ellipse')); requestAnimationFrame(look); }; look()`);
  await pull(at, first);
  // Begins where the first pull ended. It gets hold of the ellipse only if this is already shown
  // there, ahead of the host.
  await pull(first, second); // before the first edit was answered
  // Forgets the places passed on the way. What is noted from now on falls into the time in which
  // the answers to both edits come in.
  await run('places.length = 0');
  await written();
  const places = (await run('return places')) as Place[];
  // The answer to the first edit must not show the ellipse at `first` again; each place further
  // than 1.5 pixels from `second` counts as a jump.
  expect(places.filter(({ x, y }) => Math.hypot(x - second.x, y - second.y) > 1.5)).toEqual([]);
  expect(await middle('ellipse')).toEqual(near(second));

  await press(second);
  await drag(first);
  // Escape ends the drag while the button is still down. The release that follows must not drop
  // anything, so no write may be pending.
  await window.press('Escape');
  expect(await middle('ellipse')).toEqual(near(second));
  await release(first);
  expect(await run('return session.pendingWrites.getState().length')).toBe(0);
});

test('of slides that are walked through quickly only the last one stays', async () => {
  const { run, middle } = await openCanvas();
  await middle('ellipse');
  // Goes through all slides twice without waiting for one before asking for the next, then gives
  // the last one up to two seconds (100 times 20 ms) to appear. After that an observer watches for
  // 700 ms whether a slide asked for earlier arrives late and takes its place.
  const shown = await run(`
    const ids = session.runtime.getState().snapshot.document.presentation.slides.map(({ id }) => id);
    await Promise.all([...ids, ...ids].map((id) => selectSlides([id])));
    const section = () => slideRoot().querySelector('section')?.id;
    const last = 'slide-' + ids.at(-1);
    for (let tries = 0; section() !== last && tries < 100; tries++) await new Promise((settle) => setTimeout(settle, 20));
    const seen = [];
    new MutationObserver(() => seen.push(section())).observe(slideRoot(), { childList: true });
    await new Promise((settle) => setTimeout(settle, 700));
    return [section() === last, seen.filter((id) => id !== last)]`);
  // The last slide is still there at the end, and no other was put in its place in the meantime.
  expect(shown).toEqual([true, []]);
});

test('zooming to what is selected waits for a slide that isn’t seen yet', async () => {
  const { run, middle } = await openCanvas();
  await middle('ellipse');
  // Neither selection is awaited, so the zoom is asked for while the new slide may not be rendered
  // yet. `fitScale` is taken before zooming and is the scale to compare with.
  const scales = await run(`
    const { slides } = session.runtime.getState().snapshot.document.presentation;
    void selectSlides([slides.find(({ objects }) => objects.some(({ id }) => id === 'waves')).id]);
    void selectObjects(['tilted']);
    const { fitScale } = zoomStore.getState();
    await fitCanvas('selection')({ holds: () => true });
    return [fitScale, zoomStore.getState().choice]`);
  const [fitted, chosen] = scales as [number, number];
  // The selected text is smaller than the slide, so fitting it takes a larger scale. Without
  // waiting there would be nothing to measure.
  expect(chosen).toBeGreaterThan(fitted);
});

test('a path is drawn with the pen, and its frame follows the points that are dragged', async () => {
  const { run, press, drag, release, middle, written, window } = await openCanvas();
  const { x, y } = await middle('rectangle');
  // Places are counted from the middle of the rectangle, in pixels of the window.
  const at = (dx: number, dy: number): Place => ({ x: x + dx, y: y + dy });
  const click = async (place: Place): Promise<void> => {
    await press(place);
    await release(place);
  };
  // The beginning of a script, to which each use adds its own return. `path` is undefined until
  // the drawing has become an object, so the first poll asks with `?.`.
  const drawn = `const path = session.runtime.getState().snapshot.document.presentation.slides[0].objects
    .find(({ type }) => type === 'path');`;

  await run(`setEditorUi({ pathDrawing: 'pen' })`);
  await click(at(0, 0));
  await click(at(120, 0));
  await press(at(60, 90));
  await drag(at(90, 90), HELD.shift); // pulls the handles out
  await release(at(90, 90), HELD.shift);
  // A click on the first point closes the path.
  await click(at(0, 0));
  // The letters tell the kinds of segments: M begins, L goes straight to the second corner, and
  // the two C lead to and from the third point, whose handles were pulled out. Z closes.
  await expect.poll(() => run(`${drawn} return path?.geometry.match(/[A-Z]/g).join('')`), PATIENTLY).toBe('MLCCZ');
  await middle('.materialized-selection-box');

  // (60, 30) lies inside the drawn shape with its corners at (0, 0), (120, 0) and (60, 90). The
  // double click brings up its points.
  await window.click(at(60, 30), { count: 2 });
  const corner = await middle('[data-vq-path-point="0:1"]');
  await press(corner);
  await drag(at(200, -40), HELD.control);
  // Escape during the drag puts the point back, and the release after it must not move it again.
  // The next drag relies on this, as it begins at the old corner.
  await window.press('Escape');
  await release(at(200, -40));
  expect(await middle('[data-vq-path-point="0:1"]')).toEqual(corner);

  // Taken before the drag, in units of the slide, so that the comparison below doesn't need the
  // scale.
  const width = (await run(`${drawn} return path.frame.width`)) as number;
  await press(corner);
  await drag(at(240, 0), HELD.control);
  await release(at(240, 0), HELD.control);
  await written();
  // The corner goes from 120 to 240 while the left end stays at 0, so the frame becomes twice as
  // wide. A precision of -1 allows 5 units.
  expect(await run(`${drawn} return path.frame.width`)).toBeCloseTo(width * 2, -1);
  expect((await middle('[data-vq-path-point="0:1"]')).x).toBeCloseTo(x + 240, 0);

  await window.click(at(240, 0), { count: 2 }); // the corner becomes smooth
  // A smooth corner has handles on both sides, so the straight L that led to it has become a C as
  // well.
  await expect.poll(() => run(`${drawn} return path.geometry.match(/[A-Z]/g).join('')`), PATIENTLY).toBe('MCCCZ');
});

test('a turned and flipped picture stays where it is while it is cropped', async () => {
  const turned = async (folder: string): Promise<void> => {
    const file = join(folder, 'presentation.velc');
    const text = await readFile(file, 'utf8');
    // The turn is written into the copied file before it is opened, so the picture is turned from
    // the first rendering on.
    await writeFile(file, text.replace('"id":"adjusted",', '"id":"adjusted","rotation":20,'));
  };
  const { run, press, drag, release, middle, written, window } = await openCanvas(turned);
  await run(`const { slides } = session.runtime.getState().snapshot.document.presentation;
    await selectSlides([slides.find(({ objects }) => objects.some(({ id }) => id === 'adjusted')).id])`);
  const place = await middle('adjusted');
  // Measures the image and not the object around it: cropping changes the object's frame, while
  // the image has to stay where it is.
  const picture = () =>
    run(`const { x, y, width, height } = slideRoot().querySelector('[data-vq-object=adjusted] img').getBoundingClientRect();
      return [x, y, width, height].map(Math.round)`);
  // An image has a natural width only after it has loaded. Measuring before that could give a
  // place that changes by itself later.
  await expect
    .poll(() => run(`return slideRoot().querySelector('[data-vq-object=adjusted] img')?.naturalWidth`))
    .toBeGreaterThan(0);
  const before = await picture();

  await window.click(place, { count: 2 });
  const handle = await middle('.materialized-crop-handle.is-se');
  await press(handle);
  await drag({ x: handle.x - 50, y: handle.y - 40 });
  await release({ x: handle.x - 50, y: handle.y - 40 });
  // Compared while cropping and again after writing, since the two may be drawn in different ways.
  expect(await picture()).toEqual(before);
  await press({ x: 5, y: 5 }); // beside everything: the crop ends
  await release({ x: 5, y: 5 });
  await written();
  expect(await picture()).toEqual(before);
  const cropped = `session.runtime.getState().snapshot.document.presentation.slides.flatMap(({ objects }) => objects)
    .find(({ id }) => id === 'adjusted')`;
  // Shows that the crop really took place; without it the picture would stay where it is for the
  // simple reason that nothing happened.
  expect(await run(`return ${cropped}.frame.width`)).toBeLessThan(350);
});

test('a text that grows with its words is as high as these in the very frame in which they change', async () => {
  // The host draws the shown slide of these ahead of the others, before it has measured its words.
  const manySlides = (folder: string) => writeRepeatedGallery(folder, { slides: 25 });
  const { run, middle, window } = await openCanvas(manySlides);
  await run(`const { slides } = session.runtime.getState().snapshot.document.presentation;
    await selectSlides([slides.find(({ objects }) => objects.some(({ id }) => id === 'grown')).id])`);
  await window.click(await middle('grown'));
  await middle('.materialized-selection-box');
  // Watches two things during a single edit. The subscription notes whether an early rendering
  // arrives that still lacks the measure of this text, and `look` collects the heights seen in
  // each animation frame. It goes on for 100 ms after the rendering is ready, so that a late
  // correction is seen too.
  const shown = (await run(`
    const { selection, presentation } = session.runtime.getState().snapshot.document;
    const host = [];
    const stop = session.runtime.subscribe(({ earlyRender }) => {
      const { section } = earlyRender?.slides.get(selection.activeSlideId) ?? {};
      if (section?.unmeasured?.grown) host.push('lacks');
    });
    const heights = new Set();
    let looks = true;
    const look = () => {
      heights.add(Math.round(slideRoot().querySelector('[data-vq-object=grown]').offsetHeight));
      if (looks) requestAnimationFrame(look);
    };
    look();
    const value = 'Words enough for many lines. '.repeat(20);
    await session.runtime.mutate(() => ({ type: 'setText', slideId: selection.activeSlideId, objectId: 'grown', value }));
    while (session.runtime.getState().snapshot.render.status !== 'ready') await new Promise(requestAnimationFrame);
    await new Promise((settle) => setTimeout(settle, 100));
    looks = false;
    stop();
    return { asked: host.length > 0, heights: [...heights] }`)) as { asked: boolean; heights: number[] };
  // Makes sure that the hard case came up at all; otherwise the heights below would say little.
  expect(shown.asked).toBe(true);
  // A set keeps each height once, so a frame drawn with a wrong height in between would make it
  // three.
  expect(shown.heights).toHaveLength(2); // before and after

  // Both heights are read in the same turn as the change, with no await between, so the page has
  // to work them out by itself. The draft is dropped before the font size is tried, so both are
  // compared with the same height.
  const [narrowed, grown] = (await run(`
    const { snapshot } = session.runtime.getState();
    const slideId = snapshot.document.selection.activeSlideId;
    const height = () => slideRoot().querySelector('[data-vq-object=grown]').offsetHeight;
    const before = height();
    const { frame } = snapshot.document.presentation.slides.find(({ id }) => id === slideId).objects.find(({ id }) => id === 'grown');
    const drafts = propertyDraftsOf(session.pendingWrites);
    const value = { frame: { ...frame, width: frame.width / 2 }, rotation: 0 };
    drafts.change(slideId, { property: 'transform', objectId: 'grown', value });
    const narrowed = height() / before;
    drafts.dropDrafts();
    const changes = [{ property: 'fontSize', value: 64 }];
    session.pendingWrites.open(slideId, { type: 'updateObjectProperties', slideId, objectId: 'grown', changes });
    return [narrowed, height() / before]`)) as [number, number];
  // Half the width takes about twice as many lines. The limit is a little below 2, as words don't
  // break evenly.
  expect(narrowed).toBeGreaterThan(1.8); // the host knows nothing of it
  // Larger letters count twice: fewer fit in a line, and each line is higher.
  expect(grown).toBeGreaterThan(2);
});

test('every letter arrives where it is typed while others move and recolour what stands around', async () => {
  const { run, middle, object, written, window } = await openCanvas();
  await window.click(await middle('rectangle'), { count: 2 });
  // The focus is inside the shadow root, so its own `activeElement` is asked. Keys pressed before
  // the text can be edited would be taken as commands for the canvas.
  await expect.poll(() => run(`return slideRoot().activeElement?.isContentEditable`), PATIENTLY).toBe(true);
  // Puts the caret behind the existing words, so that the letters are expected at the end.
  await window.press('End');
  const from = await middle('ellipse');
  // The promise is kept in a global and not awaited, so the edits run while the letters are typed.
  // Each of the eight steps makes two edits, one for the colour and one for the place. The frame
  // is read anew every time, so the moves add up to 80 units.
  await run(`
    const slideId = session.runtime.getState().snapshot.document.selection.activeSlideId;
    const ellipse = () => session.runtime.getState().snapshot.document.presentation.slides[0].objects
      .find(({ id }) => id === 'ellipse');
    globalThis.edited = (async () => {
      for (let step = 1; step <= 8; step++) {
        const fill = { type: 'solid', color: step % 2 ? '#ff0000' : '#00ff00' };
        const changes = [{ property: 'fill', value: fill }];
        const frame = { ...ellipse().frame, x: ellipse().frame.x + 10 };
        const transforms = [{ objectId: 'ellipse', frame }];
        await session.runtime.mutate(() => ({ type: 'updateObjectProperties', slideId, objectId: 'ellipse', changes }));
        await session.runtime.mutate(() => ({ type: 'transformObjects', slideId, transforms }));
      }
    })()`);
  const letters = 'abcdefghijklmnopqrstuvwxyz';
  for (const letter of letters) await window.press(letter);
  await run('await edited');
  // One more letter after the last edit shows that the text still has the focus and the caret is
  // still at its end.
  await window.press('z');
  await written();
  // All letters have to be there once and in order: the old words, the alphabet, then the second
  // z.
  await expect.poll(async () => (await object('rectangle')).text, PATIENTLY).toBe(`Words in a shape${letters}z`);
  // Shows that the other edits arrived as well, and weren't lost to the typing.
  expect((await middle('ellipse')).x).toBeGreaterThan(from.x + 20);
});
