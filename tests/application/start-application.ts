/**
 * The application as an author has it, for tests: the host runs in the test's own process, its windows in a headless
 * browser, and clicks go through that browser's control pipe. The product has no door for tests.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { type Services, startApplication as startServices } from '../../packages/app/src/main/start/application.ts';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import { protectedStorage } from '../../packages/app/src/main/stores/protected-storage.ts';
import { questionFonts } from '../../packages/app/src/main/serving/shipped-assets.ts';
import type { Rendering3d } from '../../packages/app/src/shared/app-settings.ts';
import type { Protocol } from 'devtools-protocol';
import { acceleratorText } from '../../packages/core/src/interface/commands/accelerator-text.ts';
import { interfaceLanguage, text } from '../../packages/core/src/interface/text/current-text.ts';
import { CHROMIUM_LOCALES } from '../../packages/core/src/interface/text/languages.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { createBrowserShell, type BrowserShell, type ShellOptions } from '../../packages/shell/src/create-shell.ts';
import type { Application, ApplicationEvents, LaunchRecord, Window } from '../../packages/shell/src/desktop-shell.ts';
import { Emitter } from '../../packages/shell/src/emitter.ts';
import { APP_SETTINGS_FILE, PRIVATE_STATE_ENV } from '../../packages/storage/src/files/state-folder.ts';
import { PAGE_PERMISSIONS } from '../../packages/app/src/main/requests/page-security.ts';

/** Tests and benchmarks run in the repository's folder. */
const BUILT = resolve('.build');

/** How long an application may take to save what its windows left. */
const END_PATIENCE = 5000;

/** What gives applications their browsers; each starts its own when absent. */
let startBrowser: ShellOptions['startBrowser'];
export const useBrowsers = (start: ShellOptions['startBrowser']): void => void (startBrowser = start);

export interface StartOptions extends Pick<Services, 'providerHosts'> {
  /** The state folder; a fresh one when absent. */
  readonly state?: string;
  /** Displays of the headless browser, such as `{1280x800}{1024x768}`. */
  readonly displays?: string;
  /** The folder of a presentation to open. */
  readonly opens?: string;
  /** The folder of the pages; the built ones when absent. */
  readonly pages?: string;
  /** Seconds of rest before 3D objects are rendered. Other tests have no time for that. */
  readonly rendersAfter?: Rendering3d['startAfter'];
}

export interface StartedApplication extends AsyncDisposable {
  readonly shell: BrowserShell;
  readonly state: string;
  /** How the application ended itself, when it did. */
  readonly ended: Promise<number>;
  windows(): readonly TestWindow[];
  /** Starts the application once more, which hands over what it was asked to open. */
  launch(launch: LaunchRecord): void;
  /** Asks it to end, as the system does when its user goes. */
  quit(): void;
  /** What goes on when the application has ended for its author: its browsers are gone by then. */
  lastWork(): Promise<void>;
  /** Ends everything the application started, also after a failure. */
  stop(): Promise<void>;
}

export async function startApplication({
  state: given,
  displays,
  opens,
  pages = join(BUILT, 'pages'),
  providerHosts = NO_HOSTS,
  rendersAfter = 30,
}: StartOptions = {}): Promise<StartedApplication> {
  const state = given ?? (await mkdtemp(join(tmpdir(), 'velmora-test-')));
  process.env[PRIVATE_STATE_ENV] = state;
  if (given === undefined) {
    await new AppSettingsStore(join(state, APP_SETTINGS_FILE)).update(({ rendering3d, ...settings }) => {
      return { ...settings, rendering3d: { ...rendering3d, startAfter: rendersAfter } };
    });
  }
  const shell = await createBrowserShell({
    stateFolder: state,
    pagesFolder: pages,
    language: CHROMIUM_LOCALES[interfaceLanguage()],
    headless: true,
    startBrowser,
    permissions: PAGE_PERMISSIONS,
    dialogWords: () => text.fileDialog,
    dialogFonts: questionFonts(interfaceLanguage()),
    acceleratorText,
    ...(displays !== undefined && { displays }),
  });
  const application = new TestApplication();
  const stop = async () => {
    await shell.close();
    await Promise.race([application.ended, wait(END_PATIENCE, undefined, { ref: false })]);
    if (given === undefined) await rm(state, { recursive: true, force: true, maxRetries: 5 });
  };
  let quit: () => Promise<void>;
  try {
    ({ quit } = await startServices(
      { application, shell, providerHosts, protectedStorage: memory },
      { arguments: opens === undefined ? [] : [opens], folder: '/' },
    ));
  } catch (error) {
    await stop();
    throw error;
  }
  return {
    shell,
    state,
    ended: application.ended,
    launch: (launch) => application.emit('secondLaunch', launch),
    quit: () => void quit(),
    windows: () => shell.windows.all().map((window) => new TestWindow(window)),
    lastWork: async () => {
      await shell.close();
      await Promise.all(application.lastWork.map((work) => work()));
    },
    stop,
    [Symbol.asyncDispose]: stop,
  };
}

/** No test asks a service on the internet. */
const NO_HOSTS = { anthropic: '', openai: '', google: '', meshy: '' };

/** Keys are saved as elsewhere, but the test's own keyring holds what opens them. */
const keyring = { key: null as Uint8Array | null };
const memory = protectedStorage({
  read: async () => keyring.key,
  write: async (key) => void (keyring.key = key),
});

/** Ends by telling, since the test's process goes on. */
class TestApplication extends Emitter<ApplicationEvents> implements Application {
  readonly version = 'test';
  readonly installed = false;
  readonly resourcesFolder = BUILT;
  readonly ended: Promise<number>;
  readonly lastWork: (() => Promise<void>)[] = [];
  #end: (status: number) => void = () => undefined;

  constructor() {
    super();
    this.ended = new Promise((settle) => (this.#end = settle));
  }
  takeInstanceLock = async () => true;
  folder = () => tmpdir();
  preferredLanguages = () => ['en-US'];
  relaunch = () => undefined;
  afterwards = (work: () => Promise<void>) => void this.lastWork.push(work);
  exit(status: number): Promise<never> {
    this.#end(status);
    return new Promise(() => undefined);
  }
}

export interface PagePoint {
  readonly x: number;
  readonly y: number;
}

const KEY_CODES: Readonly<Record<string, number>> = {
  Backspace: 8,
  Tab: 9,
  Enter: 13,
  Escape: 27,
  ' ': 32,
  PageUp: 33,
  PageDown: 34,
  End: 35,
  Home: 36,
  ArrowLeft: 37,
  ArrowUp: 38,
  ArrowRight: 39,
  ArrowDown: 40,
  Delete: 46,
  F2: 113,
  F5: 116,
  F10: 121,
  F11: 122,
};

const MODIFIERS: Readonly<Record<string, number>> = { Alt: 1, Control: 2, Meta: 4, Shift: 8 };

/** One window as a person uses it. */
export class TestWindow {
  readonly window: Window;

  constructor(window: Window) {
    this.window = window;
  }

  get #session() {
    return (this.window.page as ChromiumPage).session;
  }

  /** What a person can read in the window, or in one element of it. */
  async text(selector = 'body'): Promise<string> {
    return (await this.window.page.runScript(
      `document.querySelector(${JSON.stringify(selector)})?.innerText ?? ''`,
    )) as string;
  }

  /** Waits until the window shows the text. */
  async shows(text: string, patience = 10_000): Promise<void> {
    const end = performance.now() + patience;
    while (!(await this.text()).includes(text)) {
      if (performance.now() > end) throw new Error(`The window doesn't show "${text}" but:\n${await this.text()}`);
      await new Promise((wake) => setTimeout(wake, 20));
    }
  }

  /** Clicks a point, the middle of an element by its selector, or the one that bears the words. */
  async click(place: string | { readonly x: number; readonly y: number }, { count = 1 } = {}): Promise<void> {
    const { x, y } = typeof place === 'string' ? await this.restingMiddleOf(place) : place;
    await this.#session.send('Input.dispatchMouseEvent', { type: 'mouseMoved', x, y });
    for (let clickCount = 1; clickCount <= count; clickCount += 1) {
      const press = { x, y, button: 'left', clickCount } as const;
      await this.#session.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...press });
      await this.#session.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...press });
    }
  }

  /** What has just appeared may still move, and people press nothing before it rests, nor drop anything there. */
  async restingMiddleOf(place: string): Promise<PagePoint> {
    let last = await this.#middleOf(place);
    for (;;) {
      await pause(100);
      const now = await this.#middleOf(place);
      if (now.x === last.x && now.y === last.y) return now;
      last = now;
    }
  }

  /** Drags something from one place of the page to another one, as the browser does with what is draggable. */
  async drag(from: PagePoint, to: PagePoint): Promise<void> {
    const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', { x, y }: PagePoint) =>
      this.#session.send('Input.dispatchMouseEvent', { type, x, y, button: 'left', buttons: 1, clickCount: 1 });
    await this.#session.send('Input.setInterceptDrags', { enabled: true });
    const begun = new Promise<Protocol.Input.DragData>((settle) => {
      const stop = this.#session.on('Input.dragIntercepted', ({ data }) => {
        stop();
        settle(data);
      });
    });
    await mouse('mousePressed', from);
    await mouse('mouseMoved', { x: from.x + 4, y: from.y + 4 });
    await mouse('mouseMoved', { x: from.x + 8, y: from.y + 8 });
    const data = await begun;
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await this.#session.send('Input.dispatchDragEvent', { type, ...to, data });
    }
    await mouse('mouseReleased', to);
    await this.#session.send('Input.setInterceptDrags', { enabled: false });
  }

  /** Drags something that follows the pointer by itself. */
  async pull(from: PagePoint, to: PagePoint): Promise<void> {
    const release = await this.hold(from, to);
    await release();
  }

  /** Drags something and doesn't let go of it yet: what comes back does. */
  async hold(from: PagePoint, to: PagePoint): Promise<() => Promise<unknown>> {
    const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', { x, y }: PagePoint) =>
      this.#session.send('Input.dispatchMouseEvent', { type, x, y, button: 'left', buttons: 1, clickCount: 1 });
    await mouse('mousePressed', from);
    await mouse('mouseMoved', { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 });
    await mouse('mouseMoved', to);
    return () => mouse('mouseReleased', to);
  }

  async type(text: string): Promise<void> {
    await this.#session.send('Input.insertText', { text });
  }

  /** Types as one does with an input method: what stands there changes until the last form is taken. */
  async compose(...forms: readonly string[]): Promise<void> {
    for (const text of forms) {
      await this.#session.send('Input.imeSetComposition', {
        text,
        selectionStart: text.length,
        selectionEnd: text.length,
      });
    }
    await this.type(forms.at(-1)!);
  }

  /**
   * Presses keys such as `Control+Shift+k`, `Enter` or `ArrowDown`, one right behind the other. People don't wait for the
   * page within a word either, and letters that come one by one are commands.
   */
  async press(...keys: readonly string[]): Promise<void> {
    await Promise.all(keys.map((key) => this.#press(key)));
  }

  async #press(keys: string): Promise<void> {
    const names = keys === '+' ? ['+'] : keys.split(/\+(?=.)/);
    const key = names.pop() ?? '';
    const modifiers = names.reduce((sum, name) => sum + (MODIFIERS[name] ?? 0), 0);
    const letter = key.length === 1;
    // The codes of other characters are those of keys: "." would delete, and "(" go down.
    const windowsVirtualKeyCode = KEY_CODES[key] ?? (/^[a-z\d]$/i.test(key) ? key.toUpperCase().charCodeAt(0) : 0);
    const code = letter && /[a-z]/i.test(key) ? `Key${key.toUpperCase()}` : key;
    const typed = letter && (modifiers & ~8) === 0 ? key : key === 'Enter' ? '\r' : undefined;
    const event = { key, code, modifiers, windowsVirtualKeyCode };
    await this.#session.send('Input.dispatchKeyEvent', {
      type: typed === undefined ? 'rawKeyDown' : 'keyDown',
      ...event,
      ...(typed !== undefined && { text: typed }),
    });
    await this.#session.send('Input.dispatchKeyEvent', { type: 'keyUp', ...event });
  }

  /** PNG. */
  picture(): Promise<Uint8Array> {
    return this.window.page.capture();
  }

  /** Waits for it like a person would who knows that it is about to appear. */
  async #middleOf(place: string): Promise<{ x: number; y: number }> {
    const end = performance.now() + 15_000;
    for (;;) {
      const found = await this.#shownAt(place);
      if (found) return found;
      if (performance.now() > end) throw new Error(`There is nothing to click that is or says "${place}".`);
      await new Promise((wake) => setTimeout(wake, 20));
    }
  }

  async #shownAt(place: string): Promise<{ x: number; y: number } | null> {
    return (await this.window.page.runScript(`(() => {
      const place = ${JSON.stringify(place)};
      const bySelector = () => { try { return document.querySelector(place); } catch { return null; } };
      const named = (element) => (element.getAttribute('aria-label') ?? element.innerText ?? '').trim() === place;
      const controls = [...document.querySelectorAll('button, a, input, [role], label')];
      const element = controls.find(named) ?? bySelector();
      if (!element) return null;
      element.scrollIntoView({ block: 'nearest', inline: 'nearest' });
      const { x, y, width, height } = element.getBoundingClientRect();
      return { x: x + width / 2, y: y + height / 2 };
    })()`)) as { x: number; y: number } | null;
  }
}
