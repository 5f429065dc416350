/*
 * Runs the commands for programs against a real presentation, a copy of the gallery that is made
 * anew for each test, and reads the results from the session. Calls go straight to the `command`
 * method with a hand-made context, so no socket and no dispatcher take part. A shared `stepped`
 * mock counts the undoable steps that commands report. Changes made through `runtime.mutate` or
 * `turnHistory` go past that follower and aren’t counted, which is why tests use them to set
 * things up.
 */
import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CommandAnswer, CommandParams } from '@velmora/core/automation/methods/command';
import type { ShapeObject } from '@velmora/core/objects/records/object-record';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { ThemeCatalogue } from '../../themes/catalogue.ts';
import { exportThemePackage } from '../../themes/package-files.ts';
import { agentCommandMethods } from './commands.ts';
import { themeChoices } from './theme-choices.ts';

const GALLERY = resolve('fixtures/gallery');
const catalogue = new ThemeCatalogue(resolve('packages/app/bundled'));

let home: string;
let runtime: PresentationRuntime;
const stepped = vi.fn();
/**
 * The services are as small as the tests allow: drawing a picture fails, and the computer has no
 * fonts, so any family that is asked for is missing. Scratch folders lie under `home` and go with
 * it after the test.
 */
const methods = agentCommandMethods({
  codePictures: { draw: () => Promise.reject(new Error('Nothing is drawn')) },
  catalogue,
  computerFonts: { faces: async () => [] },
  scratch: { temporary: () => mkdtemp(join(home, 'scratch-')) },
});
/**
 * `runtime` is read at the time of the call, so each test reaches the presentation that
 * `beforeEach` has just opened.
 */
const run = async (params: CommandParams) => {
  const follower = { stepped, paying: () => undefined };
  return (await methods.command(params, { signal: undefined, window: 1, runtime, follower })) as CommandAnswer;
};

// The copy keeps the fixtures themselves unchanged. `realpath` matters where the temporary folder
// is a symbolic link, as on macOS: paths would otherwise differ from resolved ones. The mock is
// shared by the tests, so its count starts again at zero.
beforeEach(async () => {
  home = await realpath(await mkdtemp(join(tmpdir(), 'agent-commands-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  runtime = await openQuietly(join(home, 'talk'));
  stepped.mockClear();
});
// The runtime closes before its folder is removed, and drops its changes instead of saving them.
afterEach(async () => {
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

/**
 * Looks the slide up anew on each call, because a change can replace the records: a slide kept
 * from before a command may show the old state.
 */
const slide = (id: string) => runtime.session.presentation.slides.find((each) => each.id === id)!;

test('slides and groups are made, and what was made is told', async () => {
  const { selection } = runtime.snapshot.document;
  const { slideId = '' } = await run({ id: 'new-slide', layout: 'blank', slideId: 'shapes' });
  // "shapes" is the first slide, at index 0, so a slide inserted after it has index 1.
  expect(runtime.session.presentation.slides.map(({ id }) => id).indexOf(slideId)).toBe(1);
  const objects = { slideId: 'shapes', objectIds: ['rectangle', 'ellipse'] };
  const { objectIds = [] } = await run({ id: 'group-objects', ...objects });
  // Grouping answers with the id of the new group, and the grouped objects name that id as their
  // `parent`.
  expect(slide('shapes').objects.find(({ id }) => id === 'ellipse')).toMatchObject({ parent: objectIds[0] });
  expect(await run({ id: 'ungroup-objects', slideId: 'shapes', objectIds })).toMatchObject({ status: 'applied' });
  // One step each for the new slide, the group and the ungrouping. The author’s selection is the
  // same after all three.
  expect(stepped).toHaveBeenCalledTimes(3);
  expect(runtime.snapshot.document.selection).toEqual(selection);
});

test('a theme is chosen by the key that reading tells, and says when slides have to be fitted', async () => {
  const choices = await themeChoices(runtime.root, catalogue);
  expect(choices[0]).toMatchObject({ key: 'basic' });
  // Themes that aren’t in the presentation yet have keys with the prefix "catalog:". The document
  // keeps the name without it, so the check further down cuts the prefix off.
  const { key } = choices.find((each) => each.key.startsWith('catalog:'))!;
  expect(await run({ id: 'change-theme', theme: 'basic' })).toEqual({ status: 'unchanged' });
  expect(await run({ id: 'change-theme', theme: key, rescale: 'fit' })).toEqual({ status: 'applied' });
  expect(runtime.session.host.core.document.theme).toBe(key.slice('catalog:'.length));
  // Choosing the theme that is already in use answered "unchanged" and made no step, so only the
  // second choice counts. One undo is enough to take that back.
  expect(stepped).toHaveBeenCalledTimes(1);
  await runtime.turnHistory('undo');
  expect(runtime.session.host.core.document.theme).toBe('basic');
  await expect(run({ id: 'change-theme', theme: 'none' })).rejects.toMatchObject({ code: 'unknown-target' });
});

test('the theme of another presentation comes in, also out of a package', async () => {
  const other = join(home, 'other');
  await cp(resolve('packages/app/bundled/examples/lesson'), other, { recursive: true });
  await cp(resolve('packages/app/bundled/themes/lesson'), join(other, 'themes/lesson'), { recursive: true });
  const imported = { status: 'applied', theme: 'lesson' };
  expect(await run({ id: 'import-theme', path: join(other, 'slides.md') })).toEqual(imported);
  // The package is written while the imported theme is still in the presentation. Importing it
  // then fails because the name is taken; after the undo the same package comes in.
  const path = join(home, 'Lesson.vlqtheme');
  await exportThemePackage(runtime.session, 'lesson', path, {
    scratch: { temporary: () => mkdtemp(join(home, 'export-')) },
    catalogue,
  });
  await expect(run({ id: 'import-theme', path })).rejects.toThrow('already has the theme');
  await runtime.turnHistory('undo');
  expect(await run({ id: 'import-theme', path })).toEqual(imported);
  // Two imports succeeded. Neither the refused one nor the undo in between adds a step.
  expect(stepped).toHaveBeenCalledTimes(2);
  const nothing = run({ id: 'import-theme', path: join(home, 'gone') });
  await expect(nothing).rejects.toMatchObject({ code: 'unknown-target' });
});

test('slides of other proportions need to be told how', async () => {
  // 1920 × 1080 is 16:9 and 1000 × 1000 is 1:1, so the command can’t go on without `rescale`.
  // Asking for the present size needs none, since nothing would change.
  const square = { id: 'change-slide-size', size: { width: 1000, height: 1000 } } as const;
  await expect(run(square)).rejects.toThrow(
    'The slides are 1920 × 1080; 1000 × 1000 changes their proportions, so set',
  );
  expect(await run({ ...square, size: { width: 1920, height: 1080 } })).toEqual({ status: 'unchanged' });
  expect(await run({ ...square, rescale: 'fill' })).toEqual({ status: 'applied' });
  expect(runtime.session.host.theme.resolved.master.size).toEqual(square.size);
});

test('slides without anything of their own take another size, too', async () => {
  // The ids are collected before the blank slide is added, so deleting them leaves just that one.
  const others = runtime.session.presentation.slides.map(({ id }) => id);
  await run({ id: 'new-slide', layout: 'blank' });
  await runtime.mutate({ operation: { type: 'deleteSlides', slideIds: others } });
  // 1600 × 900 is 16:9 like 1920 × 1080, so no `rescale` has to be given.
  const size = { width: 1600, height: 900 };
  expect(await run({ id: 'change-slide-size', size })).toEqual({ status: 'applied' });
  expect(runtime.session.host.theme.resolved.master.size).toEqual(size);
  await runtime.turnHistory('undo');
  expect(runtime.session.host.theme.resolved.master.size).toEqual({ width: 1920, height: 1080 });
});

test('a slide becomes a layout, and a font or a layout that isn’t there is refused', async () => {
  const { layout } = await run({ id: 'save-slide-as-layout', slideId: 'shapes', name: 'Many Shapes' });
  expect(await run({ id: 'change-layout', slideId: 'texts', layout: layout! })).toMatchObject({ status: 'applied' });
  // Here "shapes" takes the layout that was made from it. Objects can get other ids on the way,
  // and `moved` pairs the old `id` with the new `to`, under which the ellipse is then found on the
  // slide.
  const { moved = [] } = await run({ id: 'change-layout', slideId: 'shapes', layout: layout! });
  expect(slide('shapes').objects.map(({ id }) => id)).toContain(moved.find(({ id }) => id === 'ellipse')?.to);
  await expect(run({ id: 'use-computer-font', role: 'body', family: 'Nowhere' })).rejects.toThrow('Nowhere');
  const unknown = run({ id: 'change-layout', slideId: 'texts', layout: 'nowhere' });
  await expect(unknown).rejects.toThrow('The layout isn’t in the presentation’s theme.');
});

test('objects are arranged as the editor does it, and locked ones stay', async () => {
  const three = { slideId: 'shapes', objectIds: ['rectangle', 'ellipse', 'triangle'] };
  const frameOf = (id: string) => (slide('shapes').objects.find((each) => each.id === id) as ShapeObject).frame;
  const lock = { type: 'setObjectFlags', slideId: 'shapes', objectIds: ['triangle'], locked: true } as const;
  // The lock is set through the runtime, as the author’s own change, and not by a command.
  await runtime.mutate({ operation: lock });
  expect(await run({ id: 'align-left', ...three })).toEqual({ status: 'applied', skipped: ['triangle'] });
  // The two free shapes end with their left edges at 96, while the locked triangle keeps its 806
  // and is named in `skipped`.
  expect([frameOf('rectangle').x, frameOf('ellipse').x, frameOf('triangle').x]).toEqual([96, 96, 806]);
  await expect(run({ id: 'distribute-horizontally', slideId: 'shapes', objectIds: ['ellipse'] })).rejects.toThrow(
    '"distribute-horizontally" takes 3 objects or more.',
  );
  expect(await run({ id: 'bring-to-front', slideId: 'shapes', objectIds: ['ellipse'] })).toEqual({ status: 'applied' });
  // Objects are drawn in the order of the list, so the front one is the last.
  expect(slide('shapes').objects.at(-1)!.id).toBe('ellipse');
  // Aligning passed over the locked triangle, but flipping the same three objects is refused as a
  // whole.
  await expect(run({ id: 'flip-vertically', ...three })).rejects.toThrow('Only the author can unlock them.');
  await expect(run({ id: 'use-as-mask', ...three })).rejects.toThrow('can’t act on these objects');
  await expect(run({ id: 'mask-with-selection', ...three })).rejects.toThrow('takes a picture and a shape.');
});

test('an object goes to the layout, but not a locked one', async () => {
  const ellipse = { slideId: 'shapes', objectId: 'ellipse' };
  const lock = { type: 'setObjectFlags', slideId: 'shapes', objectIds: ['triangle'], locked: true } as const;
  await runtime.mutate({ operation: lock });
  const locked = run({ id: 'add-to-layout-as-artwork', slideId: 'shapes', objectId: 'triangle' });
  await expect(locked).rejects.toThrow(/lock/i);
  // One locked object is enough to refuse the group, although the rectangle is free.
  const both = { slideId: 'shapes', objectIds: ['triangle', 'rectangle'] };
  await expect(run({ id: 'group-objects', ...both })).rejects.toThrow('Object "triangle" is locked.');
  expect(await run({ id: 'add-to-layout-as-artwork', ...ellipse })).toEqual({ status: 'applied' });
  // The slide "lines" shows the ellipse as well, because the artwork now belongs to a layout and
  // not to "shapes" alone.
  expect(runtime.session.presentation.slides.find(({ id }) => id === 'lines')!.objects).toContainEqual(
    expect.objectContaining({ shapeType: 'ellipse' }),
  );
  // The two refused commands and the lock made no step that the follower hears of.
  expect(stepped).toHaveBeenCalledTimes(1);
});

test('shapes become one path', async () => {
  const shapes = { slideId: 'shapes', objectIds: ['ellipse', 'diamond'] };
  // The union is a new object with an id of its own, and both sources are gone from the slide.
  const { objectIds = [] } = await run({ id: 'unite-shapes', ...shapes });
  expect(slide('shapes').objects.find(({ id }) => id === objectIds[0])).toMatchObject({ type: 'path' });
  expect(slide('shapes').objects.some(({ id }) => shapes.objectIds.includes(id))).toBe(false);
});
