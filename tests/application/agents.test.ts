/** Other programs work on the open presentation, by `velc`, while its author does the same. */
import { execFile } from 'node:child_process';
import { readdir, readFile, stat, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { METHODS } from '@velmora/core/automation/method-table';
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { Ajv } from 'ajv';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

/**
 * Runs the `velc` launcher as a separate process against an application that has the gallery
 * presentation open, often while the same test presses keys in its window. The state folder joins
 * the two sides: `openGallery` yields `application.state`, and `velcFor` hands it to the tool
 * through the environment. Results are read from the tool's JSON answer, from the page through
 * scripts, and from the files on disk. Page and files follow an edit with some delay, so they are
 * mostly polled, with `PATIENTLY` where this may take long.
 */
const PATIENTLY = { timeout: 20_000 };
const launcher = resolve(import.meta.dirname, '../../native/velc/launcher');

/** The host runs in the test's own process, which must not wait for the tool. */
function velcFor(state: string) {
  // Settles with the parsed JSON as soon as the tool printed something, even if it also ended with
  // an error code. It rejects only on empty output. Node puts the tool's stderr into the message
  // of that error, which is why tests can match refusals with `rejects.toThrow`.
  return (command: string, request: object): Promise<Record<string, unknown>> =>
    new Promise((settle, fail) => {
      // The state folder comes after the spread, so it wins over a value that the test run itself
      // inherited.
      const env = { ...process.env, VELMORA_STATE_DIR: state };
      execFile(launcher, [command, JSON.stringify(request)], { env }, (error, stdout, stderr) => {
        if (stdout === '') fail(error ?? new Error(stderr));
        else settle(JSON.parse(stdout));
      });
    });
}

/**
 * Gives the source of a script, not a text. The script yields null if the shown slide has no such
 * object, but throws if no slide host is there at all. The id stands unquoted in the selector, so
 * it must be a plain CSS identifier like `speech-bubble`.
 */
const typedIn = (id: string) =>
  `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-object=${id}]')?.innerText ?? null`;

/**
 * One replacement in a slide's `md` text. `old` has to be text that stands there at that moment,
 * so edits that build on each other must quote the result of the one before.
 */
const words = (slideId: string, old: string, written: string) => ({ slideId, file: 'md', old, new: written });

test('an agent edits the slide on which its author types: no letter is lost, and each Undo takes back one edit', async () => {
  const { application, window, read, placeOf, folder } = await openGallery();
  const velc = velcFor(application.state);
  const textOf = (id: string) => read(typedIn(id));
  const { slides } = (await velc('files_read', { slideIds: ['shapes'] })) as { slides: { shapes: { md: string } } };
  expect(slides.shapes.md).toContain('Words in a shape');

  // The double click selects the word "Words", so the first letter typed replaces it and " in a
  // shape" stays behind the caret.
  await window.click(await placeOf('Words'), { count: 2 });
  const sentence = 'Every letter of mine stays where I typed it';
  // Started without being awaited: the letters go on while the edits below are under way. Awaiting
  // it here would put all typing before the first edit, and nothing would overlap.
  const typing = (async () => {
    for (const letter of sentence) await window.press(letter);
  })();
  // The elements are awaited in turn, so the second edit is sent after the first was answered. The
  // first changes the very text that is being typed in, the second another object of the same
  // slide.
  const edits = [
    await velc('files_edit', { edits: [words('shapes', 'in a shape', 'in a fine shape')] }),
    await velc('files_edit', { edits: [words('shapes', '“Speak”', '“Listen”')] }),
  ];
  expect(edits).toMatchObject([{ status: 'applied' }, { status: 'applied' }]);
  await typing;
  const all = `${sentence} in a fine shape`;
  await expect.poll(() => textOf('rectangle'), PATIENTLY).toContain(all);
  await expect.poll(() => textOf('speech-bubble')).toContain('Listen');
  await window.press('Escape');
  await window.press('Control+s');
  await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toContain(all);

  const seen = async () => [await textOf('rectangle'), await textOf('speech-bubble')];
  const states = [await seen()];
  // At most eight undos, since the list starts with one state and stops at nine. The loop ends on
  // the rectangle's text alone, so the check behind it also demands that the bubble is back by
  // then.
  while (states.length < 9 && states.at(-1)![0] !== 'Words in a shape') {
    await window.press('Control+z');
    // An undo that changes neither text makes this poll time out, so empty steps in the history
    // fail the test.
    await expect.poll(seen, PATIENTLY).not.toEqual(states.at(-1));
    states.push(await seen());
  }
  expect(states.at(-1)).toEqual(['Words in a shape', '“Speak”']);
  for (const [typed, said] of states) {
    // Holds for every state on the way: "Every letter in a fine shape" passes, since typing may be
    // undone in parts, but a letter that landed behind "in a" or a half-undone "fine" does not.
    expect(typed).toMatch(/^(Words|E.*) in a (fine )?shape$/);
    expect(said).toMatch(/^“(Speak|Listen)”$/);
  }
});

test('an agent deletes the slide on which its author types: his keys do nothing else, and Undo leads him back', async () => {
  const { application, window, read, placeOf } = await openGallery();
  const velc = velcFor(application.state);
  // Count and text are read in one script, so both belong to the same moment.
  const seen = `[document.querySelectorAll('.scene-thumbnail').length, ${typedIn('rectangle')}]`;
  await window.click(await placeOf('Words'), { count: 2 });
  for (const letter of 'Mine') await window.press(letter);
  expect(await velc('files_edit', { edits: [words('texts', 'Gradient letters', 'Letters')] })).toMatchObject({
    status: 'applied',
  });
  await window.press('Control+z'); // his own, though the agent's edit is newer
  await expect.poll(() => read(seen), PATIENTLY).toEqual([14, 'Words in a shape']);
  // These letters must again give "Mine in a shape", as expected further down. That works only if
  // Undo left the text open with "Words" selected; otherwise the letters would be added to the
  // word.
  for (const letter of 'Mine') await window.press(letter);
  expect(await velc('command', { id: 'delete-slide', slideId: 'shapes' })).toMatchObject({ status: 'applied' });
  await expect.poll(() => window.text(), PATIENTLY).toMatch(/slide on which you were writing was deleted. Version 1/);
  // With their text gone, these keys could act on the slide list instead. The count of 13 shows
  // that Backspace deleted no further slide and Enter added none.
  for (const key of ['n', 'b', 'Backspace', 'Enter']) await window.press(key);
  await expect.poll(() => read(seen), PATIENTLY).toEqual([13, null]);
  await window.press('Control+z');
  await expect.poll(() => read(seen), PATIENTLY).toEqual([14, 'Mine in a shape']);
  // Undo brings back more than the slide: the text is open again with the caret at its end, so the
  // mark lands behind "shape" without another click.
  await window.press('!');
  await expect.poll(() => read(seen), PATIENTLY).toEqual([14, 'Mine in a shape!']);
});

test('an agent hears of words that run past their frame, of their cure, and deletes the slide', async () => {
  const { application, read } = await openGallery();
  const velc = velcFor(application.state);
  // The sentence and its space have 21 characters, so thirty of them make 630, and 629 after the
  // trim. The same string serves as `old` in the cure, so it must match what the first edit wrote.
  const long = 'Shapes of all kinds. '.repeat(30).trim();
  const answer = await velc('files_edit', { edits: [words('shapes', 'Shapes', long)] });
  // `toEqual` on the list means exactly one issue: a second warning about another object would
  // fail as well.
  expect(answer.issues).toEqual([
    expect.objectContaining({ code: 'text-overflow', slideId: 'shapes', objectId: 'heading' }),
  ]);
  expect(await velc('files_edit', { edits: [words('shapes', long, 'All shapes')] })).toMatchObject({ issues: [] });
  expect(await velc('command', { id: 'delete-slide', slideId: 'shapes' })).toMatchObject({ status: 'applied' });
  const slides = `document.querySelectorAll('.scene-thumbnail').length`;
  await expect.poll(() => read(slides), PATIENTLY).toBe(13);
});

test('an agent brings a video in, lines objects up, and exports the slides', async () => {
  const { application, read, folder, place } = await openGallery();
  const velc = velcFor(application.state);
  const film = await velc('media_import', { path: join(folder, 'media/film.webm') });
  expect(film).toMatchObject({ type: 'video', file: 'media/film.webm', size: { width: expect.any(Number) } });
  const objectIds = ['rectangle', 'ellipse'];
  expect(await velc('command', { id: 'align-left', slideId: 'shapes', objectIds })).toMatchObject({
    status: 'applied',
  });
  const left = (id: string) =>
    `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-object=${id}]').getBoundingClientRect().left`;
  // A tolerance of one pixel, because the positions are measured on the scaled slide and need not
  // be whole numbers.
  await expect.poll(() => read(`Math.abs(${left('rectangle')} - ${left('ellipse')}) < 1`), PATIENTLY).toBe(true);

  // One slide without delays keeps the movie short.
  const movie = { resolution: 720, 'slide-delay': 0, 'click-delay': 0, slides: { first: 1, last: 1 } };
  for (const [file, request] of [
    ['talk.pdf', { format: 'pdf' }],
    ['talk.mp4', { format: 'movie', movie }],
  ] as const) {
    const output = join(place, file);
    expect(await velc('exports_run', { ...request, output })).toMatchObject({ outputFiles: [output] });
    expect((await stat(output)).size).toBeGreaterThan(1000);
  }
});

test('an agent that looks at a slide hears what its picture lacks', async () => {
  const { application, folder } = await openGallery();
  const velc = velcFor(application.state);
  await writeFile(join(folder, 'media/tree.glb'), 'no model');
  const lacks = { code: 'invalid-media', objectId: 'tree', message: expect.stringContaining('can’t be read') };
  // Without a moment and at click 0: both ways of asking have to report the broken model, once
  // each.
  for (const moment of [{}, { click: 0 }]) {
    const answer = await velc('slides_render', { slideId: 'space', longestEdge: 320, ...moment });
    expect(answer.issues).toEqual([expect.objectContaining(lacks)]);
  }
  // A render without issues leaves the property out, whereas `files_edit` answers with an empty
  // list.
  expect(await velc('slides_render', { slideId: 'shapes', longestEdge: 320 })).not.toHaveProperty('issues');
});

test('an agent that makes words 3D sees them so at once', async () => {
  const { application } = await openGallery();
  const velc = velcFor(application.state);
  const picture = async () => (await velc('slides_render', { slideId: 'space', longestEdge: 320 })).image;
  // Both are pieces of the file's text, not parsed objects, so spacing and key order must match
  // the stored JSON exactly.
  const [old, extruded] = ['{"type":"file","file":"media/up.glb"}', '{"type":"extrusion"}'];
  const edits = [{ slideId: 'space', file: 'velc', old, new: extruded }];
  expect(await velc('files_edit', { edits })).toMatchObject({ status: 'applied' });
  // Taken right after the edit, without polling. If the letters were still being made, this
  // picture would differ from the second one below.
  const first = await picture();
  const letters = await readdir(join(application.state, 'letter-models'));
  expect(letters.filter((name) => name.endsWith('.glb'))).toHaveLength(1);
  expect(await picture()).toEqual(first);
});

/** Feet that slide back for a second each, by 0.8 of the model's units, and swing forward in the next one. */
function walkerFile(): Uint8Array {
  // The triangle is 1.8 units high. `Foot.L` goes from z 0.4 to -0.4 in the first second, then
  // returns with y raised to 0.3 halfway. `Foot.R` does the same a second later, so one foot is on
  // the ground at any time. Channel node 1 takes sampler 0, node 2 takes sampler 1.
  const { json, bin } = filledModel(
    {
      corners: { data: [0, 0, 0, 0, 1.8, 0, 0.2, 1, 0], type: 'VEC3' },
      slideTimes: { data: [0, 1, 1.5, 2] },
      slide: { data: [0, 0, 0.4, 0, 0, -0.4, 0, 0.3, 0, 0, 0, 0.4], type: 'VEC3' },
      swingTimes: { data: [0, 0.5, 1, 2] },
      swing: { data: [0, 0, -0.4, 0, 0.3, 0, 0, 0, 0.4, 0, 0, -0.4], type: 'VEC3' },
    },
    {
      scenes: [{ nodes: [0, 3] }],
      nodes: [{ name: 'Hips', children: [1, 2] }, { name: 'Foot.L' }, { name: 'Foot.R' }, { mesh: 0 }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
      skins: [{ joints: [0, 1, 2] }],
      animations: [
        {
          name: 'Walk',
          samplers: [
            { input: 'slideTimes', output: 'slide' },
            { input: 'swingTimes', output: 'swing' },
          ],
          channels: [1, 2].map((node) => ({ sampler: node - 1, target: { node, path: 'translation' } })),
        },
      ],
    },
  );
  return tinyGlb(json, bin!);
}

/** Walks toward the eye in a second step, half as fast as its feet do. */
async function addWalker(folder: string): Promise<void> {
  await writeFile(join(folder, 'media/walker.glb'), walkerFile());
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  // These are references into `deck`, so pushing to them changes what is written back below.
  const { objects, steps } = deck.slides.space;
  const position = { x: 300, y: 180, z: 0 };
  objects.push({ id: 'walker', type: 'model', file: 'media/walker.glb', position, alt: 'Somebody' });
  // One keyframe is enough: z starts from the object's own 0 and reaches 80 after 2 s, linearly,
  // which is 40 per second.
  steps.push({
    id: 'walk',
    cues: { go: { time: 0, type: 'clip', object: 'walker', action: 'Walk' } },
    curves: { 'walker.position.z': { keyframes: { there: { time: 2, value: 80, interpolation: 'linear' } } } },
  });
  await writeFile(file, JSON.stringify(deck));
}

test('an agent measures the 3D models of a slide, while a step plays and where the show waits', async () => {
  const { application } = await openGallery({ prepare: addWalker });
  const velc = velcFor(application.state);
  // Each answer is checked against the method's published schema before its numbers. The errors
  // belong to the latest check, and the message is built after that check has run.
  const isDescribed = new Ajv().compile(METHODS['slides.measure3D'].resultSchema!);
  const step = await velc('slides_measure_3d', { slideId: 'space', stepId: 'turn', sampleRate: 2 });
  expect(isDescribed(step), JSON.stringify(isDescribed.errors)).toBe(true);
  const tree = { modelId: 'tree', surface: { objectId: 'ground', gap: 0 } };
  // Two samples a second over a step of 1.5 s give four, both ends included. `toMatchObject` wants
  // exactly that many, while `arrayContaining` leaves room for the slide's other models.
  const samples = [0, 0.5, 1, 1.5].map((time) => ({
    time,
    models: expect.arrayContaining([expect.objectContaining(tree)]),
  }));
  expect(step).toMatchObject({ samples });

  const walk = await velc('slides_measure_3d', { slideId: 'space', stepId: 'walk', sampleRate: 1 });
  expect(isDescribed(walk), JSON.stringify(isDescribed.errors)).toBe(true);
  // At 180 high for 1.8 units, one unit is 100 on the slide. The feet go back at 0.8 × 100 = 80
  // per second while the body advances 40, so a planted foot slips by 80 − 40 = 40. The walk's own
  // speed is therefore 80.
  const slip = { modelId: 'walker', modelHeight: 180, bodySpeed: 40, plantedSpeed: expect.closeTo(40, 0) };
  expect(walk).toMatchObject({
    slips: [
      { ...slip, foot: { name: 'Foot.L' } },
      { ...slip, foot: { name: 'Foot.R' } },
    ],
    walks: [{ modelId: 'walker', action: 'Walk', speed: expect.closeTo(80, 0), certain: true }],
  });

  const waits = await velc('slides_measure_3d', { slideId: 'space', waits: true });
  expect(isDescribed(waits), JSON.stringify(isDescribed.errors)).toBe(true);
  const drawnOpacity = { tree: 1, word: 1, heading: 1 };
  // Two steps leave three waits: before the first click, between the two, and after the last,
  // where no click follows and `beforeClickStepId` is null.
  expect(waits).toMatchObject({
    waits: [
      { beforeClickStepId: 'turn', samples: [{ time: 0, drawnOpacity }] },
      { afterClickStepId: 'turn', samples: [{ time: 0, drawnOpacity }] },
      { afterClickStepId: 'walk', beforeClickStepId: null },
    ],
  });
  // A microsecond too far is refused rather than rounded down to the end of the step.
  const late = velc('slides_measure_3d', { slideId: 'space', stepId: 'turn', end: 1.500001 });
  await expect(late).rejects.toThrow('The range reaches 1.500001 s, but its step’s click ends 1.5 s into the step.');
});

test('Escape in a field brings its number back, also when an agent changed something meanwhile', async () => {
  const { application, window, read, placeOf } = await openGallery();
  const velc = velcFor(application.state);
  await window.click(await placeOf('Back'));
  const heading = () => read(`document.querySelector('.scene-inspector h2')?.innerText`);
  await expect.poll(heading, PATIENTLY).toBe('Back');
  const host = `document.querySelector('.materialized-slide-host').shadowRoot`;
  const left = () => read(`${host}.querySelector('[data-vq-object=arrow]').getBoundingClientRect().x`);
  const before = await left();
  await window.click('[role=tab][id$="-arrange"]');
  await window.click('.scene-inspector input[aria-label="X"]');
  await window.press('Control+a');
  await window.type('600');
  // Sent while "600" stands unconfirmed in the field, so the edit and the open draft meet.
  expect(await velc('files_edit', { edits: [words('shapes', 'Speak', 'Listen')] })).toMatchObject({
    status: 'applied',
  });
  await expect.poll(left, PATIENTLY).not.toBe(before); // what stood in the field counts for the agent, too
  await window.press('Escape');
  await expect.poll(left, PATIENTLY).toBe(before);
  // Escape gives up the field's number alone; the agent's words, which arrived in between, remain.
  expect(await read(`${host}.textContent`)).toContain('“Listen”');
});

test('a program hears whose figure is being typed, and its own stands there until that is confirmed', async () => {
  const { application, window, folder, place, placeOf } = await openGallery();
  const velc = velcFor(application.state);
  await window.click('.scene-thumbnail[data-number="8"]');
  await window.click(await placeOf('Jan'));
  await window.click('[data-cell="1 1"]');
  await window.type('48');
  const file = join(folder, 'slides.md');
  // Written straight to the file, not through the tool, while 48 stands unconfirmed in the same
  // cell. The replacement needs the row exactly as `| Jan | 3 |`.
  await writeFile(file, (await readFile(file, 'utf8')).replace('| Jan | 3 |', '| Jan | 512 |'));
  const exported = () =>
    velc('exports_run', { format: 'pdf', output: join(place, 'talk.pdf'), confirmHiddenText: true });
  // The open cell blocks the export even with `confirmHiddenText` set. The file is read again
  // afterwards to show that the refused export did not write 48 over 512.
  await expect(exported()).rejects.toThrow('Slide 8: somebody is typing in a cell of "column"');
  expect(await readFile(file, 'utf8')).toContain('| Jan | 512 |');
  await window.press('Escape');
  await exported();
  expect(await readFile(file, 'utf8')).toContain('| Jan | 512 |');
});
