/*
 * Runs the layout gallery, theme samples, saving a slide as a layout and changing a layout's
 * scheme against a real presentation on disk. Each test gets a fresh copy of the gallery fixture
 * in a temporary folder and a runtime that is opened on it. The tests then compare what the
 * runtime shows with what lies in the theme's folder, and use undo to check that files return to
 * what they were. After each test the runtime is closed, the folder deleted, and the report spy
 * must not have been called.
 */
import { appendFile, cp, mkdtemp, readdir, readFile, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { layoutGallery, themeSample } from './layout-gallery.ts';
import { setLayoutScheme } from './layout-scheme.ts';
import { createTheme } from './operations/create.ts';
import { saveSlideAsLayout } from './save-slide-as-layout.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

let home: string;
let runtime: PresentationRuntime;
/**
 * Shared by all tests and cleared before each, so a call is blamed on the test in which it
 * happened.
 */
const report = vi.fn();

beforeEach(async () => {
  // The system's temporary folder can be a link, so its real path is taken before paths are built
  // on it.
  home = await realpath(await mkdtemp(join(tmpdir(), 'layouts-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  vi.clearAllMocks();
  runtime = await openQuietly(join(home, 'talk'), { report });
});
afterEach(async () => {
  // Closed before the folder is deleted, so the runtime doesn't lose its files while it is open.
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  // Stands last, so the folder is gone even when this fails.
  expect(report.mock.calls).toEqual([]);
});

/**
 * These are functions because each test has its own runtime, and because the theme's files and
 * layouts change in the course of a test.
 */
const themeFolder = () => join(home, 'talk/themes', runtime.session.host.core.document.theme);
/**
 * Sorted, as readdir promises no order and the lists are compared whole.
 */
const themeFiles = async () => (await readdir(themeFolder(), { recursive: true })).sort();
const layoutKeys = () => [...runtime.session.host.theme.resolved.layouts.keys()];

test('every layout is shown light and dark, with the words that tell what belongs there', async () => {
  const { previews, master, isWhole } = await layoutGallery(runtime);
  expect(isWhole).toBe(true);
  expect(master!.written.parts.length).toBeGreaterThan(0);
  // Keyed by layout and scheme, such as `image-text dark`, so each layout must appear under
  // exactly two keys.
  const shown = new Map(previews.map(({ layout, scheme, written }) => [`${layout} ${scheme}`, written]));
  expect([...shown.keys()].sort()).toEqual(
    layoutKeys()
      .flatMap((key) => [`${key} dark`, `${key} light`])
      .sort(),
  );
  // Tags are taken out, so the words are found whatever markup stands around them.
  const words = shown
    .get('image-text dark')!
    .parts.map(({ html }) => html.replace(/<[^>]*>/g, ''))
    .join(' ');
  expect(words).toContain('Seen and told');
  expect(words).toContain('Image');

  const again = await layoutGallery(runtime);
  expect(again.previews.map(({ written }) => written.parts)).toEqual(previews.map(({ written }) => written.parts));
  // toBe asks for the very same arrays, not equal ones: the second gallery must reuse the first
  // drawing. The line before would also pass if everything were drawn again.
  again.previews.forEach(({ written }, at) => expect(written.parts).toBe(previews[at]!.written.parts));
});

test('a theme that isn’t in use shows its own colours and words', async () => {
  const stage = resolve(GALLERY, '../../packages/app/bundled/themes/stage');
  // Copied after the presentation was opened, so the sample has to find a theme that wasn't there
  // at that time.
  await cp(stage, join(home, 'talk/themes/stage'), { recursive: true });
  const { preview } = (await themeSample(runtime, 'stage'))!;
  expect(preview.layout).toBe('title');
  expect(preview.written.open).toContain('archivo');
  // The counterpart to the check before: 'archivo' belongs to stage and must not show up in the
  // sample of another theme.
  expect((await themeSample(runtime, 'basic'))!.preview.written.open).not.toContain('archivo');
  expect(await themeSample(runtime, 'gone')).toBeNull();
});

test('a theme is drawn although its files have changed since they were read', async () => {
  // A newline at the end changes the file but not the JSON in it, so the theme means the same
  // while its file differs from the one that was read.
  await appendFile(join(themeFolder(), 'master.json'), '\n');
  expect(await themeSample(runtime, runtime.session.host.core.document.theme)).not.toBeNull();
});

test('a new theme shows how slides will look in it, though it has no layouts yet', async () => {
  const sampleOf = async (themeKey: string) => (await themeSample(runtime, themeKey))!.preview;
  const used = await sampleOf(runtime.session.host.core.document.theme);
  // The new theme borrows the first layout of the theme in use that needs no files, here 'title'.
  // Only the parts are compared with the used theme's sample.
  const made = await sampleOf(await createTheme(runtime.session, 'Mine'));
  expect(made.layout).toBe('title');
  expect(made.written.parts.map(({ html }) => html)).toEqual(used.written.parts.map(({ html }) => html));
});

test('a slide becomes a layout with its pictures, which go when that is undone', async () => {
  const before = await themeFiles();
  const order = await readFile(join(themeFolder(), 'master.json'), 'utf8');
  const saved = await saveSlideAsLayout(runtime.session, { slideId: 'pictures', name: 'Blank' });
  // The theme has a layout called Blank already, so key and name both get a number instead of
  // replacing it.
  expect(saved).toMatchObject({ key: 'blank-2', name: 'Blank 2' });
  expect(layoutKeys()).toContain('blank-2');
  const made = (await themeFiles()).filter((file) => !before.includes(file));
  expect(made).toEqual(['blank-2.json', 'media', 'media/film.webm', 'media/sound.ogg', 'media/window.jpg']);
  expect(runtime.snapshot.history.undoName).toBe('Save Slide as Layout');
  expect((await layoutGallery(runtime)).isWhole).toBe(false); // its movie has no still yet

  await saveSlideAsLayout(runtime.session, { slideId: 'pictures', name: 'Pictures' });
  // The second layout of the same slide adds its own JSON file only: the pictures in media are
  // shared, not copied again.
  expect((await themeFiles()).filter((file) => !before.includes(file))).toEqual([...made, 'pictures.json']);
  const layout = 'pictures';
  await runtime.mutate({ operation: { type: 'insertSlide', layout, slideId: 'new', afterSlideId: 'pictures' } });
  const { objects } = runtime.snapshot.document.presentation.slides.find(({ id }) => id === 'new')!;
  // A slide made from the layout has objects with the same ids, in the same order, as the slide
  // from which the layout was saved.
  expect(objects.map(({ id }) => id)).toEqual(
    runtime.snapshot.document.presentation.slides.find(({ id }) => id === 'pictures')!.objects.map(({ id }) => id),
  );

  // Three steps are undone, newest first: the inserted slide, the layout 'pictures', then
  // 'blank-2'.
  for (const _ of [1, 2, 3]) expect(await runtime.session.undo()).toMatchObject({ status: 'applied' });
  expect(await themeFiles()).toEqual(before);
  // The list of files alone wouldn't show a change inside master.json, so its text is compared as
  // well.
  expect(await readFile(join(themeFolder(), 'master.json'), 'utf8')).toBe(order);
  // One redo brings back the oldest of the three steps, which is 'blank-2'.
  await runtime.session.redo();
  expect(layoutKeys()).toContain('blank-2');
  await expect(saveSlideAsLayout(runtime.session, { slideId: 'background', name: 'X' })).rejects.toThrow(/background/);
});

test('slides of a layout follow its scheme, and the rest of its file stays as it is', async () => {
  const file = join(themeFolder(), 'blank.json');
  const before = await readFile(file, 'utf8');
  const scheme = () => runtime.snapshot.document.presentation.slides[0]!.scheme;
  expect(scheme()).toBe('light');
  await setLayoutScheme(runtime.session, { layout: 'blank', scheme: 'dark' });
  expect(scheme()).toBe('dark');
  const now = await readFile(file, 'utf8');
  // Keeps the lines whose text didn't occur in the old file. The name's line is among them only
  // because a comma now follows it.
  expect(now.split('\n').filter((line) => !before.includes(line))).toEqual([
    '  "name": "Blank",',
    '  "scheme": "dark"',
  ]);
  expect(runtime.snapshot.history.undoName).toBe('Change Scheme');
  await runtime.session.undo();
  // Undo has to restore the text exactly, not just a layout that means the same.
  expect(await readFile(file, 'utf8')).toBe(before);
  await expect(setLayoutScheme(runtime.session, { layout: 'blank', scheme: 'sepia' })).rejects.toThrow(/sepia/);
});
