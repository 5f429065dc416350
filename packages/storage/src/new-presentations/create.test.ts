/*
 * Makes real presentations from the shipped themes in a temporary folder and reads them back with
 * the core package's own reader. Each test gets a fresh `place`, which is removed afterwards. The
 * first tests look at the contents: theme, language, direction of writing and the size of titles.
 * The later ones look at how the files arrive: in which order, what happens when something stands
 * there already, and what is left after a failure or a killed program.
 */
import { watch } from 'node:fs';
import { mkdir, mkdtemp, readdir, readFile, realpath, rename, rm, stat, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { createPresentationFolder, presentationThemeOf } from './create.ts';
import { listBundledThemes } from './shipped-themes.ts';

const shipped = fileURLToPath(new URL('../../../app/bundled', import.meta.url));
const options = { systemFolderOf: () => undefined };

let place: string;
// The temporary folder may be reached through a link, as on macOS. With its real path, paths that
// come back can be compared with those built from `place`.
beforeEach(async () => (place = await realpath(await mkdtemp(join(tmpdir(), 'create-')))));
afterEach(() => rm(place, { recursive: true, force: true }));

async function read(folder: string) {
  const [jsonText, markdownText] = await Promise.all(
    ['presentation.velc', 'slides.md'].map((name) => readFile(join(folder, name), 'utf8')),
  );
  return readCompositePresentation({ root: folder, jsonText: jsonText!, markdownText: markdownText! });
}

test('every shipped theme makes a presentation, with its example and without', async () => {
  const themes = await listBundledThemes(shipped);
  expect(themes.map(({ themeKey }) => themeKey)).toEqual([
    'basic',
    'editorial',
    'stage',
    'briefing',
    'lesson',
    'gathering',
    'album',
  ]);
  for (const { themeKey, exampleSlides, name } of themes) {
    const theme = { themeKey };
    const plain = await createPresentationFolder(place, name, shipped, { ...options, theme });
    const { record, issues } = await read(plain);
    expect(issues).toEqual([]);
    // An array in toMatchObject has to match in length too, so this also checks that there is
    // exactly one slide. No locale was given, so en-US is the default.
    expect(record).toMatchObject({ theme: themeKey, locale: 'en-US', slides: [{ layout: expect.any(String) }] });
    expect(record).toHaveProperty('backgroundImageStyle');
    expect(await presentationThemeOf(plain)).toEqual({ themeKey, themeRoot: join(plain, 'themes', themeKey) });

    const full = await createPresentationFolder(place, `${name} example`, shipped, {
      ...options,
      theme,
      createExampleSlides: true,
      locale: 'en-GB',
    });
    const example = await read(full);
    expect(example.issues).toEqual([]);
    expect(example.record).toMatchObject({ locale: 'en-GB', slides: { length: exampleSlides } });
    // The copy needs an id of its own, or it and the example would pass for the same presentation.
    expect(example.record!.id).not.toBe((await read(join(shipped, 'examples', themeKey))).record!.id);
    const original = await readFile(join(shipped, 'examples', themeKey, 'slides.md'), 'utf8');
    // What stands before the first separator may differ from the original; the rest has to be
    // taken over word for word.
    expect(example.markdownText.split('\n---\n').slice(1)).toEqual(original.split('\n---\n').slice(1));
  }
});

test('a new presentation speaks its own language: layouts, their prompts and the example', async () => {
  const theme = { themeKey: 'basic' };
  const more = { ...options, theme, createExampleSlides: true, locale: 'de-AT' };
  const folder = await createPresentationFolder(place, 'Vortrag', shipped, more);
  const { record, issues } = await read(folder);
  expect(issues).toEqual([]);
  const [title, , , , picture] = record!.slides;
  expect([record!.locale, title!.text['title'], title!.notes]).toEqual([
    'de-AT',
    'Offen bis zehn',
    'Warten, bis alle sitzen. Dann fragen, wer schon einmal nach acht in einer Bibliothek war.',
  ]);
  expect(picture!.text['body']).toContain('- Das Café bleibt offen');
  expect(record!.backgroundImageStyle).toContain('Kein Text im Bild');
  // The theme's copy inside the presentation is translated as well, so slides added later from its
  // layouts begin in German too.
  const layout = JSON.parse(await readFile(join(folder, 'themes/basic/chart.json'), 'utf8'));
  expect(layout).toMatchObject({ name: 'Diagramm', text: { source: 'Quelle' } });
});

interface FileObject {
  readonly type: string;
  readonly frame: { readonly x: number; readonly width: number };
  readonly align?: string;
  readonly 'text-direction'?: string;
}

test('slides of a presentation that is read from the right begin there, in every shipped theme', async () => {
  // Reads a single JSON file; inside this test it hides the outer `read`, which reads a whole
  // presentation.
  const read = async (file: string) => JSON.parse(await readFile(file, 'utf8'));
  for (const { themeKey, layouts } of await listBundledThemes(shipped)) {
    const more = { ...options, theme: { themeKey }, locale: 'ar-EG' };
    const folder = await createPresentationFolder(place, themeKey, shipped, more);
    for (const layout of layouts) {
      const file = join('themes', themeKey, `${layout}.json`);
      const [drawn, made] = await Promise.all([read(join(shipped, file)), read(join(folder, file))]);
      const texts = (objects: readonly FileObject[] = []) => objects.filter(({ type }) => type === 'text');
      // Where each text has to begin once the slide, 1920 wide, is mirrored: one at x 120 with a
      // width of 800 moves to 1920 - 120 - 800 = 1000. What was aligned right must then be aligned
      // left, and the other way round.
      const given = texts(drawn.objects).map(({ frame, align }) => [1920 - frame.x - frame.width, align === 'right']);
      expect(texts(made.objects).map(({ frame, align }) => [frame.x, align === 'left'])).toEqual(given);
      expect(texts(made.objects).every((text) => text['text-direction'] === 'rtl')).toBe(true);
    }
  }
  const { objects } = await read(join(place, 'lesson/themes/lesson/title.json'));
  expect(objects[1].geometry).toMatch(/^M0 0 L0.380952 0 /); // the marks of the ruler point to the other side
  const { text } = await read(join(place, 'lesson/themes/lesson/quiz.json'));
  expect([text.sign, text['sign-2'], text['sign-3'], text['sign-4']]).toEqual(['أ', 'ب', 'ج', 'د']);
  expect(await read(join(place, 'lesson/themes/lesson/question.json'))).toMatchObject({ text: { sign: '؟' } });
});

test('titles are smaller in languages whose letters are higher, and stand on the same lines', async () => {
  // Gives size and line height of three letterings: the master's title, the large title of the
  // title slide, and the master's number.
  const stage = async (locale: string) => {
    const folder = await createPresentationFolder(place, locale, shipped, {
      ...options,
      theme: { themeKey: 'stage' },
      locale,
    });
    const read = async (name: string) => JSON.parse(await readFile(join(folder, 'themes/stage', name), 'utf8'));
    const [master, title] = await Promise.all(['master.json', 'title.json'].map(read));
    const large = title.objects.find(({ id }: { id: string }) => id === 'title');
    return [master['text-styles'].title, large, master['text-styles'].number].map((letters) => [
      letters['font-size'],
      letters['line-height'],
    ]);
  };
  expect(await stage('en-GB')).toEqual([
    [64, 1.02],
    [240, 0.9],
    [560, 0.8],
  ]);
  // Size times line height stays nearly the same, which keeps the lines where they were: 64 × 1.02
  // = 65.28 becomes 52 × 1.25 = 65, and 240 × 0.9 = 216 becomes 172 × 1.25 = 215.
  expect(await stage('th-TH')).toEqual([
    [52, 1.25],
    [172, 1.25],
    [560, 0.8],
  ]);
  // Only the large title changes here: 203 × 1.06 = 215.18, against 216 before.
  expect(await stage('ja-JP')).toEqual([
    [64, 1.02],
    [203, 1.06],
    [560, 0.8],
  ]);
});

test('a standing folder becomes the presentation, whole at once and only once', async () => {
  for (const { themeKey } of await listBundledThemes(shipped)) {
    const target = join(place, themeKey);
    await mkdir(target);
    await writeFile(join(target, 'notes.txt'), 'mine');
    const arrived: string[] = [];
    // Notes each visible name when it first appears. The hidden folder in which the presentation
    // is put together begins with a dot and is passed over.
    const watcher = watch(target, (_, name) => {
      if (name !== null && !name.startsWith('.') && !arrived.includes(name)) arrived.push(name);
    });
    const create = () =>
      createPresentationFolder(place, themeKey, shipped, {
        ...options,
        theme: { themeKey },
        createExampleSlides: true,
      });
    const folder = await create();
    // The system may report changes after the call has returned, so the test waits for the last
    // name before it closes the watcher.
    await expect.poll(() => arrived).toContain('presentation.velc');
    watcher.close();
    expect(arrived.at(-1)).toBe('presentation.velc');
    // Nothing else may be there: a hidden folder left behind would show up here, since `arrived`
    // never holds one.
    expect((await readdir(folder)).sort()).toEqual([...arrived, 'notes.txt'].sort());
    expect(await read(folder)).toMatchObject({ issues: [], record: { theme: themeKey } });
    expect((await stat(join(folder, 'presentation.velc'))).mode & 0o777).toBe(0o644);

    await expect(create()).rejects.toMatchObject({ authorMessage: { code: 'file.exists-in' } });
    expect(await readFile(join(folder, 'notes.txt'), 'utf8')).toBe('mine');
  }
});

test('a program that was killed at any moment stands in nobody’s way, and nothing of the author’s is touched', async () => {
  const target = join(place, 'Talk');
  await mkdir(target);
  const create = () =>
    createPresentationFolder(place, 'Talk', shipped, {
      ...options,
      theme: { themeKey: 'album' },
      createExampleSlides: true,
    });
  const later = Date.now() + 60_000;
  onTestFinished(() => void vi.useRealTimers());
  // Everything stands again as it was before the first, second, … file was moved out of the hidden folder.
  for (let moved = 0; moved <= 4; moved++) {
    vi.useRealTimers();
    const whole = await createPresentationFolder(place, `Whole ${moved}`, shipped, options);
    const staged = join(target, `.vq-000000000000000${moved}`);
    await rename(whole, staged);
    // The mark of a move that had begun when the program was killed.
    await writeFile(join(staged, '.moving'), '');
    const members = ['themes', 'slides.md'];
    for (const member of members.slice(0, moved)) await rename(join(staged, member), join(target, member));
    // In the last two rounds an empty `presentation.velc` already stands in the target, while the
    // full one still lies in the hidden folder.
    if (moved > 2) await writeFile(join(target, 'presentation.velc'), '');
    // By the real clock these remains are fresh and could belong to a call that is still running,
    // so they are left alone and the name counts as taken.
    if (moved > 0) await expect(create()).rejects.toMatchObject({ authorMessage: { code: 'file.exists-in' } });

    // Only Date is replaced, so real timers and file operations go on. The clock now stands a
    // minute ahead of the files, and the same remains count as abandoned.
    vi.useFakeTimers({ toFake: ['Date'], now: later });
    if (moved === 4) {
      // Puts more than a second between the move and the author's own file. From then on `themes`
      // holds something that no program left there, so it has to stay, even though the
      // presentation can't be made.
      await new Promise((settle) => setTimeout(settle, 1100));
      await writeFile(join(target, 'themes', 'mine.txt'), 'mine');
      await expect(create()).rejects.toMatchObject({ authorMessage: { code: 'file.exists-in' } });
      expect(await readdir(join(target, 'themes'))).toContain('mine.txt');
      return;
    }
    expect(await read(await create())).toMatchObject({ issues: [] });
    for (const entry of await readdir(target)) await rm(join(target, entry), { recursive: true });
  }
});

test('a theme of another presentation can be taken, and a failure leaves nothing behind', async () => {
  const [old, young] = ['.vq-0123456789abcdef', '.vq-fedcba9876543210'].map((name) => join(place, name));
  for (const left of [old!, young!]) await mkdir(left);
  // Dates one leftover to 1970, far beyond the day that leftovers are spared. The other is new and
  // must survive, as somebody may still be writing it.
  await utimes(old!, 0, 0);
  const first = await createPresentationFolder(place, 'First', shipped, { ...options, theme: { themeKey: 'album' } });
  const { themeRoot } = (await presentationThemeOf(first))!;
  const theme = { themeSource: { themeRoot } };
  const second = await createPresentationFolder(place, 'Second', shipped, { ...options, theme });
  expect((await read(second)).record).toMatchObject({ theme: 'album' });

  // This theme source names no exampleRoot, so asking for its example fails. Neither `Third` nor
  // its hidden folder may remain.
  const example = createPresentationFolder(place, 'Third', shipped, { ...options, theme, createExampleSlides: true });
  await expect(example).rejects.toThrow('Theme album has no example presentation');
  expect((await readdir(place)).sort()).toEqual([basename(young!), 'First', 'Second']);
  expect(await presentationThemeOf(place)).toBeUndefined();
});

test.runIf(process.platform === 'linux')(
  'a folder that the system fills takes no presentation, and is told as read-only',
  async () => {
    // Making a folder in `/proc` fails as if the parent were missing, although it is there.
    const made = createPresentationFolder('/proc', 'Talk', shipped, options);
    await expect(made).rejects.toThrow('The folder “proc” is read-only.');
  },
);
