/** Every command of the editor, wherever an author may be when choosing it. */
import { cp, mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import type { Outcome } from './commands-in-page.ts';
import { writeScriptedPages } from './scripted-pages.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };

let home: string;
/**
 * What writeScriptedPages returns. It is made once and handed to each application that the tests
 * start.
 */
let pages: string;

beforeAll(async () => {
  home = await mkdtemp(join(tmpdir(), 'velmora-every-'));
  pages = await writeScriptedPages(home, 'commands-in-page.ts');
}, 120_000);

/** No file manager opens for a test. */
beforeAll(async () => {
  // Needs the folder that the first hook makes, so the two must run in this order.
  const programs = join(home, 'programs');
  await mkdir(programs);
  for (const name of ['xdg-open', 'dbus-send']) await writeFile(join(programs, name), '#!/bin/sh\n', { mode: 0o755 });
  vi.stubEnv('PATH', `${programs}:${process.env.PATH}`);
});

afterAll(() => rm(home, { recursive: true, force: true }));

/**
 * One place from which all commands are tried. The fields apply in this order: prepare changes the
 * files before the start, enter runs once in the window, and select runs again before isThere is
 * evaluated.
 */
interface Situation {
  readonly where: string;
  /** What the two files of the presentation say. */
  readonly prepare?: (files: { settings: Settings; words: string }) => unknown;
  /** Brings the window there once. */
  readonly enter?: string;
  /** Selects the same again before each command. */
  readonly select?: string;
  /**
   * An expression for the page, evaluated where state holds a fresh commands.state().
   */
  readonly isThere: string;
}

interface Settings {
  slides: Record<string, { objects: { locked?: boolean }[] }>;
}

const SITUATIONS: readonly Situation[] = [
  {
    where: 'an empty presentation',
    prepare: (files) => {
      files.settings.slides = {};
      // The words are cut before the first marker, so no text is left over from slides that the
      // settings no longer have. The change reaches the caller because it is made on the object
      // that was passed in.
      files.words = files.words.slice(0, files.words.indexOf('<!--'));
    },
    isThere: '!state.hasSlides',
  },
  {
    where: 'a slide with mixed objects',
    select: `await commands.select('pictures', ['heading', 'plain', 'sound', 'video']);`,
    isThere: 'state.hasObjectSelection',
  },
  {
    where: 'a locked selection',
    prepare: ({ settings }) => settings.slides.lines!.objects.forEach((object) => (object.locked = true)),
    select: `await commands.select('lines', ['heading', 'path']);`,
    isThere: 'state.objectSelectionAllLocked',
  },
  {
    where: 'a theme page',
    enter: 'await commands.showTheme({ shown: true });',
    select: `await commands.select('master');`,
    isThere: 'state.themeMode',
  },
  { where: 'a read-only window', enter: 'await commands.showSavedVersion();', isThere: 'state.readOnly' },
];

/** Nothing in the window tells that they were run, or everything is so already. */
const QUIET = new Set<string>([
  'save',
  'copy-style',
  'paste-style',
  'reveal-presentation',
  'navigator-view',
  'first-slide',
  'render-all',
]);

/** They open windows of their own, or ask first. */
const PRESENTING = ['present', 'present-current', 'present-full-screen', 'present-in-window', 'rehearse'];
// Quiet commands are still run and must not fail. They are merely excused from having to show an
// effect.
for (const id of PRESENTING) QUIET.add(id);

test.each(SITUATIONS)(
  'with $where no command fails, and those of the palette act or say why not',
  async ({ prepare, enter = '', select = '', isThere }) => {
    const fault = vi.spyOn(console, 'error');
    onTestFinished(() => fault.mockRestore());
    const folder = await mkdtemp(join(home, 'talk-'));
    await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
    const [settings, words] = [join(folder, 'presentation.velc'), join(folder, 'slides.md')];
    // Both files are read before prepare and written back after it, in the copy made for this
    // situation, so the fixture stays as it is for the next one.
    const files = { settings: JSON.parse(await readFile(settings, 'utf8')), words: await readFile(words, 'utf8') };
    prepare?.(files);
    await writeFile(settings, JSON.stringify(files.settings));
    await writeFile(words, files.words);
    // Bound with using, the application is closed when the test ends, also when an expectation
    // fails halfway.
    await using application = await startApplication({ opens: folder, displays: '{1440x900}', pages });
    const window = application.windows()[0]!;
    // The wrapper lets a script use await and return. The user gesture is there because browsers
    // refuse some actions, such as full screen, to scripts that run without one.
    const run = (script: string) =>
      window.window.page.runScript(`(async () => { ${script} })()`, { userGesture: true });
    const is = (what: string) => run(`return ${what}`);
    await expect.poll(() => is('commands.state().hasPresentation'), PATIENTLY).toBe(true);
    await run(enter);
    // Selects first and looks at the state afterwards. Under poll, the selection is repeated at
    // each try, which also covers a window that wasn't ready for the first one.
    const goThere = () => run(`${select} const state = commands.state(); return ${isThere}`);
    await expect.poll(goThere, PATIENTLY).toBe(true);
    await run('commands.keep()');

    const problems: unknown[] = [];
    for (const id of (await is('commands.ids')) as string[]) {
      if (!(await is(`commands.can('${id}')`))) continue;
      // A command has to act if it is in the palette and not quiet. One outside the palette is
      // still run, but just its faults count.
      const mustAct = !QUIET.has(id) && (await is(`commands.isInPalette('${id}')`));
      const { acted, faults } = (await is(`commands.tryCommand('${id}', ${mustAct})`)) as Outcome;
      // Problems are collected, so one run names all commands that fail. A command that had to act
      // and did nothing is listed with its id alone, others with their faults behind it.
      if (faults.length > 0 || (mustAct && !acted)) problems.push([id, ...faults]);
      // Questions may lie on top of each other, so Escape is pressed up to nine times, with a
      // short pause for each to close.
      for (let tries = 0; tries < 9 && (await is('commands.asks()')); tries++) {
        await window.press('Escape');
        await new Promise((settle) => setTimeout(settle, 50));
      }
      // Windows that the command has opened are closed before the next one. For the window under
      // test the expression is just false, which Promise.all lets pass.
      await Promise.all(application.windows().map((each) => each.window !== window.window && each.window.close()));
      await run('await commands.restore()');
      // Each command must leave a way back to the situation, or the following ones would be tried
      // from somewhere else. The message names the one after which that failed.
      await expect.poll(goThere, { ...PATIENTLY, message: `after ${id}` }).toBe(true);
    }
    expect(problems).toEqual([]);
    expect(fault).not.toHaveBeenCalled();
  },
  240_000,
);
