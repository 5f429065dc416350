/**
 * Walks through the application in one language: every window, menu, dialog and tab of the inspector, each as small as it
 * may be. It takes pictures for somebody to look at, and lists the words that don't fit. The language stands in
 * `CATALOGUES`, and the application is built:
 *
 * `node scripts/run-script.mjs tests/application/walk-interface.ts LANGUAGE [PART...] [--to FOLDER]`
 */
import { cp, mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { text } from '../../packages/core/src/interface/text/current-text.ts';
import { applyInterfaceLanguage } from '../../packages/core/src/interface/text/languages.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { APP_SETTINGS_FILE, stateFolder } from '../../packages/storage/src/files/state-folder.ts';
import { startAiStandIn } from '../ai-stand-in/server.ts';
import { writeScriptedPages } from './scripted-pages.ts';
import { startApplication, type StartedApplication, type TestWindow } from './start-application.ts';
import { runInQuestions, wordFaults } from './word-faults.ts';

/**
 * The script runs the chosen parts one after the other, each with an application of its own that
 * is stopped at its end. Parts that need a presentation go through `inEditor`, which prepares a
 * copy of the gallery and hands over the window and a way to run scripts in its page. The walks
 * bring up one state after another and pass it to `look`, which checks the words and takes the
 * picture. `look` shares the counter and the set of told faults across the parts, so numbers run
 * on and a fault is told once. A walk that fails ends the script, after the cleaning up.
 */
const PARTS = {
  welcome: walkWelcome,
  menus: () => inEditor(walkMenus),
  inspector: () => inEditor(walkInspector),
  steps: () => inEditor(walkSteps),
  commands: () => inEditor(walkCommands),
  shows: walkShows,
};

/** Shows are walked through apart, and the others end the walk. */
const LEFT_OUT = /^(?:present.*|rehearse|quit|close.*|controls-gallery|toggle-full-screen)$/;

/** What opens over a show, with the keys that open and close it. */
const SHOW_SHEETS = [
  ['keys', '?', '?'],
  ['switcher', '3', 'Escape'],
  ['notes', 'n', 'n'],
] as const;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { to: { type: 'string', default: '.state/walk' } },
});
/**
 * The first word is the language and the rest are parts: `en menus steps` walks through two parts
 * in English. A name that isn't in `PARTS` matches nothing.
 */
const [language = 'en', ...parts] = positionals;
const pictures = resolve(values.to);
// The language must be set before `readGallery`, which looks at one of the interface's texts.
await applyInterfaceLanguage(language);
// Whatever is in the target folder is deleted first, so `--to` must not name a folder with other
// things in it.
await rm(pictures, { recursive: true, force: true });
await mkdir(pictures, { recursive: true });

const home = await mkdtemp(join(tmpdir(), 'velmora-walk-'));
const pages = await writeScriptedPages(home, 'commands-in-page.ts');
const standIn = await startAiStandIn();
/**
 * The slides steer the walks, and the rest goes to the check of words with each look.
 */
const { slides, ...known } = await readGallery();
/** What was told once isn't told again where it stands, too. */
const told = new Set<string>();
let count = 0;

// The walks run from here, while the module is still loading. Constants that they use have to
// stand above this line; functions may stand below.
try {
  // The parts run in the order of `PARTS`, whatever order the command line has.
  for (const [name, walk] of Object.entries(PARTS)) {
    if (parts.length === 0 || parts.includes(name)) await walk();
  }
  process.stdout.write(`${count} pictures in ${pictures}\n`);
} finally {
  await standIn.stop();
  await rm(home, { recursive: true, force: true });
}

interface Gallery {
  readonly slides: Readonly<Record<string, { objects: readonly { readonly id: string; readonly type: string }[] }>>;
}

async function readGallery() {
  // The paths are relative, so the script must be started in the root folder of the repository.
  const [settings, words] = await Promise.all(
    ['presentation.velc', 'slides.md'].map((name) => readFile(join('fixtures/gallery', name), 'utf8')),
  );
  return {
    slides: (JSON.parse(settings!) as Gallery).slides,
    authors: [settings, words, home, 'Talk', 'VelMora'].join('\n'),
    isMarked: text.heldBySurface.startsWith('‹'),
  };
}

/** Takes a picture, and tells what is wrong there. @param onlyNews no picture where all is as it was */
async function look(window: TestWindow, place: string, onlyNews = false): Promise<void> {
  // Gives what has just opened a moment to settle.
  await pause(150);
  const news = (await wordFaults(window, known)).filter((fault) => {
    const key = JSON.stringify(fault);
    // `add` returns the set, which counts as true: a new fault passes the filter and is noted in
    // the same step. The key includes the place, so the same words elsewhere are news again.
    return !told.has(key) && told.add(key);
  });
  // Returns before the counter moves, so the numbers of the pictures have no gaps.
  if (onlyNews && news.length === 0) return;
  count += 1;
  // Padding keeps the files in the order of the walk when sorted by name: the seventh picture
  // starts with 007.
  const name = `${String(count).padStart(3, '0')} ${place}.png`;
  await writeFile(join(pictures, name), await window.picture());
  const lines = news.map(({ fault, words, place: at }) => `    ${fault}: ${words.slice(0, 160)}   [${at}]`);
  process.stdout.write(`${[name, ...lines].join('\n')}\n`);
}

async function until(isSo: () => unknown, what: string): Promise<void> {
  // The time is checked only between two questions. A question that never settles would hold the
  // loop beyond its minute, and one that throws ends the waiting at once.
  for (const end = Date.now() + 60_000; Date.now() < end; await pause(50)) if (await isSo()) return;
  throw new Error(`Waited in vain for ${what}`);
}

/** Until the page shows its words or its slide, in their fonts. A page that has just opened is exchanged for another one. */
async function loaded({ window }: TestWindow): Promise<void> {
  const isShown = `document.fonts.status === 'loaded' && (document.body.innerText.trim() !== ''
    || document.querySelector('.show-stage')?.shadowRoot.querySelector('.layer') != null)`;
  // A script may fail while the page is being exchanged, which only means "not yet".
  await until(() => window.page.runScript(isShown).catch(() => false), 'the page of a window');
  await pause(500);
}

/** The windows beside the editor's, once as many are there as will come. */
async function openedWindows(application: StartedApplication): Promise<readonly TestWindow[]> {
  // The editor's window is the first in the list.
  const opened = () => application.windows().slice(1);
  await until(() => opened().length > 0, 'a window');
  await pause(1000);
  for (const window of opened()) await loaded(window);
  // The list is read anew, as it may have changed while the pages loaded.
  return opened();
}

/** A window that is too small grows back to the least size that it may have, once its application knows of it. */
async function shrink(window: TestWindow): Promise<void> {
  // The least width is above 340, and the widths set below are under it, so this tells whether the
  // window has grown back.
  const isBack = () => window.window.page.runScript('innerWidth > 340');
  // Ten widths, 320 down to 311, with up to two seconds for each. A different width makes every
  // attempt a real change of size.
  for (let width = 320; width > 310; width -= 1) {
    await window.window.setBounds({ width, height: 320 });
    for (let waits = 0; waits < 20; waits += 1) {
      await pause(100);
      // The first six looks don't count: until the new size has arrived, the old width would pass
      // for a window that has grown back. The earliest success is after 700 ms.
      if (waits > 5 && (await isBack())) return;
    }
  }
  throw new Error('The window stays too small');
}

async function walkWelcome(): Promise<void> {
  const application = await startApplication({ pages });
  try {
    const window = application.windows()[0]!;
    // More than 50 characters mean that the screen has its words.
    await until(async () => (await window.text()).length > 50, 'the welcome screen');
    await shrink(window);
    await look(window, 'welcome');
  } finally {
    await application.stop();
  }
}

interface OpenEditor {
  readonly application: StartedApplication;
  readonly window: TestWindow;
  /** The body of an asynchronous function in the editor's page, which has its `commands`. */
  readonly run: (script: string) => Promise<unknown>;
}

interface EditorOptions {
  readonly displays?: string;
  /** Objects of this type aren't there. */
  readonly without?: string;
}

/** With a copy of the gallery, and models that are there but never answer. */
async function inEditor(
  walk: (editor: OpenEditor) => Promise<void>,
  { displays = '{1280x800}', without }: EditorOptions = {},
): Promise<void> {
  // A fresh copy and state for each call, so that what one walk changes can't reach the next.
  const place = await mkdtemp(join(home, 'editor-'));
  const [folder, state] = [join(place, 'Talk'), join(place, 'state')];
  await cp('fixtures/gallery', folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8')) as Gallery;
  // Without a type to leave out, the comparison is with undefined, and the objects all stay.
  for (const slide of Object.values(deck.slides)) slide.objects = slide.objects.filter(({ type }) => type !== without);
  await writeFile(file, JSON.stringify(deck));
  await mkdir(state);
  // The key and the settings must be in place before the application starts below.
  process.env['OPENAI_API_KEY'] = standIn.keys.openai;
  const model = { provider: 'openai', model: 'gpt-6-terra', tier: 'balanced' } as const;
  await new AppSettingsStore(stateFolder(state, APP_SETTINGS_FILE)).update((settings) => ({
    ...settings,
    showAiTools: true,
    ai: { writing: model, agent: model, image: { provider: 'openai', tier: 'balanced' } },
  }));
  const application = await startApplication({ opens: folder, displays, pages, state, providerHosts: standIn.hosts });
  try {
    const window = application.windows()[0]!;
    // The wrapping lets a script use `await` and `return`, and its result comes back as the
    // promise's value. The page treats it as an act of the user, which browsers demand for some
    // calls.
    const run = (script: string) =>
      window.window.page.runScript(`(async () => { ${script} })()`, { userGesture: true });
    await until(() => run('return commands.state().hasPresentation'), 'the presentation');
    await shrink(window);
    await pause(2000);
    // Belongs before the walk: `walkCommands` calls `commands.restore()` after each command.
    await run('commands.keep()');
    await walk({ application, window, run });
  } finally {
    await application.stop();
  }
}

/** The menus of the application, with those that open out of them. */
async function walkMenus({ window }: OpenEditor): Promise<void> {
  const { session } = window.window.page as ChromiumPage;
  const point = (x: number, y: number) => session.send('Input.dispatchMouseEvent', { type: 'mouseMoved', x, y });
  // `toJSON` turns the rectangles into plain objects, which can leave the page.
  const submenus = `function () {
    return Array.from(this.querySelectorAll('[role=menu] [aria-haspopup]'), (row) => row.getBoundingClientRect().toJSON());
  }`;
  const titles = `function () { return this.querySelectorAll('[role=menubar] [role=menuitem]').length; }`;
  // The number of menus is known only once the bar has been asked, so `all` starts at 1 to let the
  // first round run. With five titles the rounds go from 0 to 4.
  for (let [menu, all] = [0, 1]; menu < all; menu += 1) {
    await window.press('F10');
    await pause(150);
    // The question is put in several places and gives a list of counts; the largest is that of the
    // place with the menu bar.
    all = Math.max(...((await runInQuestions(window, titles)) as readonly number[]));
    for (let step = 0; step < menu; step += 1) await window.press('ArrowRight');
    await window.press('ArrowDown');
    await look(window, `menu ${menu + 1}`);
    // Measured before a submenu is open, so these are the rows of the first level only.
    const rows = (await runInQuestions(window, submenus)).flat() as readonly DOMRect[];
    for (const [index, { left, top, width, height }] of rows.entries()) {
      // Two moves, so that the pointer enters the row near its left edge and then travels within
      // it.
      await point(left + 8, top + height / 2);
      await point(left + width / 2, top + height / 2);
      await pause(400);
      await look(window, `menu ${menu + 1}.${index + 1}`);
    }
    // Enough to close a submenu, its menu and the bar, so that the next F10 starts from the same
    // place.
    for (let tries = 0; tries < 3; tries += 1) await window.press('Escape');
  }
}

/** Each tab for each kind of object, down to its end. */
async function walkInspector({ window, run }: OpenEditor): Promise<void> {
  // Types, not objects: the second rectangle would show the same tabs as the first.
  const seen = new Set<string>();
  for (const [slide, { objects }] of Object.entries(slides)) {
    await run(`await commands.select('${slide}')`);
    // Until an object has been seen, the tabs of a bare slide are pictured in full. Later slides
    // get a picture only where there is a new fault.
    await walkTabs({ window, run }, `slide ${slide}`, seen.size > 0);
    for (const { id, type } of objects) {
      if (seen.has(type)) continue;
      seen.add(type);
      await run(`await commands.select('${slide}', ['${id}'])`);
      await walkTabs({ window, run }, type);
    }
  }
}

async function walkTabs({ window, run }: Pick<OpenEditor, 'window' | 'run'>, name: string, onlyNews = false) {
  const tabs = `document.querySelectorAll('.scene-inspector [role=tab]')`;
  const body = `document.querySelector('.scene-inspector-body')`;
  // The tabs are counted anew in each round, as a click may change them.
  for (let tab = 0; tab < Number(await run(`return ${tabs}.length`)); tab += 1) {
    await run(`${tabs}[${tab}].click()`);
    await pause(150);
    // Folded parts are opened before the scrolling, because they add to the height.
    await run(`for (const more of document.querySelectorAll('.scene-section-more[aria-expanded=false]')) more.click()`);
    // Goes on as long as scrolling still moves the body, with 40 pixels shown twice so that no
    // line is cut at both edges. A body 240 high with 500 of content stops at 0, 200 and 260; the
    // next attempt stays at 260 and ends the loop after three pictures.
    for (let [screen, top, before] = [1, 0, -1]; top > before; screen += 1) {
      await run(`${body}.scrollTop = ${top}`);
      await look(window, `inspector ${name} ${tab + 1}.${screen}`, onlyNews);
      before = top;
      top = Number(await run(`${body}.scrollBy(0, ${body}.clientHeight - 40); return ${body}.scrollTop`));
    }
  }
}

/** The steps of a slide one after the other, with the timeline. */
async function walkSteps({ window, run }: OpenEditor): Promise<void> {
  for (const slide of ['steps', 'travels']) {
    await run(`await commands.select('${slide}'); document.querySelectorAll('.scene-inspector [role=tab]')[1].click()`);
    await pause(300);
    const steps = `document.querySelectorAll('.scene-step:not(.is-start)')`;
    for (let step = 0; step < Number(await run(`return ${steps}.length`)); step += 1) {
      // The click takes effect over time, so the script waits in the page before the picture.
      await run(`${steps}[${step}].click(); await new Promise((end) => setTimeout(end, 300))`);
      if (step === 0) await run(`await commands.tryCommand('toggle-timing', false)`);
      await look(window, `step ${slide} ${step + 1}`);
    }
  }
}

/** Whatever commands open. */
async function walkCommands({ application, window, run }: OpenEditor): Promise<void> {
  const [text] = slides['texts']!.objects;
  for (const id of (await run('return commands.all')) as string[]) {
    // Selected again for each command, since the one before may have changed the selection and
    // `can` depends on it.
    await run(`await commands.select('texts', ['${text!.id}'])`);
    if (LEFT_OUT.test(id) || !(await run(`return commands.can('${id}')`))) continue;
    // A command that opens a dialog may not settle until somebody answers, so two seconds are the
    // limit.
    await run(`await Promise.race([commands.tryCommand('${id}', false), new Promise((end) => setTimeout(end, 2000))])`);
    // An edit that asks nothing looks much like the editor before, and gets a picture only for a
    // new fault.
    await look(window, `command ${id}`, Boolean(await run(`return commands.isEdit('${id}') && !commands.asks()`)));
    for (const opened of application.windows().slice(1)) {
      await loaded(opened);
      await walkWindow(opened, id);
      await opened.window.close();
      // The next command would otherwise find the closing window and walk through it again.
      await until(() => !application.windows().some(({ window: each }) => each === opened.window), 'its end');
    }
    // One Escape may only lead back from an inner question to an outer one. The limit keeps a
    // dialog that won't close from stopping the walk.
    for (let tries = 0; tries < 6 && (await run('return commands.asks()')); tries += 1) {
      await window.press('Escape');
      await pause(60);
    }
    await run('await commands.restore()');
  }
}

async function walkWindow(window: TestWindow, name: string): Promise<void> {
  await shrink(window);
  await look(window, `window ${name}`);
  const tabs = `document.querySelectorAll('[role=tab]')`;
  // Starts at the second tab: the picture above already shows the first.
  for (let tab = 1; tab < Number(await window.window.page.runScript(`${tabs}.length`)); tab += 1) {
    await window.window.page.runScript(`${tabs}[${tab}].click()`);
    await pause(300);
    await look(window, `window ${name} ${tab + 1}`);
  }
}

/** With a display for the presenter, and without one. Videos of the web would bring up a question first. */
async function walkShows(): Promise<void> {
  for (const displays of ['{1280x800}{1024x768}', '{1280x800}']) {
    await inEditor(walkShow, { displays, without: 'web-video' });
  }
}

async function walkShow({ application, run }: OpenEditor): Promise<void> {
  for (const command of ['present', 'rehearse']) {
    // After the first show the editor may need a moment before the next one is possible.
    await until(() => run(`return commands.can('${command}')`), command);
    // Not awaited, because the walk has to go on while the show is running.
    await run(`void commands.tryCommand('${command}', false)`);
    const shown = await openedWindows(application);
    for (const [index, window] of shown.entries()) {
      // The number of windows is part of the name: with two of them the pictures are called
      // `present 2.1` and `present 2.2`.
      const place = `${command} ${shown.length}.${index + 1}`;
      await look(window, place);
      for (const [name, opens, closes] of SHOW_SHEETS) {
        await window.press(opens);
        await pause(500);
        await look(window, `${place} ${name}`);
        // Closed again before the next one opens, so that no picture shows two of them.
        await window.press(closes);
      }
    }
    // End leads to the last slide, and the arrows go through the steps that it may still have, to
    // what comes after it.
    for (const key of ['End', ...Array<string>(5).fill('ArrowRight')]) await shown[0]!.press(key);
    await pause(700);
    for (const [index, window] of shown.entries()) await look(window, `${command} ${shown.length}.${index + 1} end`);
    // The answer to the key may fail or never come, so neither may hold up the walk.
    await Promise.race([shown[0]!.press('q').catch(() => undefined), pause(2000)]); // its page goes at once
    await until(() => application.windows().length === 1, 'the end of the show');
  }
}
