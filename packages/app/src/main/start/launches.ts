/**
 * What the application is asked to open: by the words of its own start, by further starts, which hand theirs over, and by
 * the system. Everything goes through the work queue, so it is opened in order, once windows can be.
 */
import { resolve } from 'node:path';
import { VELC_START } from '@velmora/cli/app-start';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Application, LaunchRecord } from '@velmora/shell/desktop-shell';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import type { OpenWindowOptions } from '../windows/editor-windows.ts';
import type { LaunchOnDisplay } from './display.ts';
import { AppWorkQueue } from './work-queue.ts';

export type Intent =
  | { readonly kind: 'presentation'; readonly path: string }
  | { readonly kind: 'theme'; readonly path: string }
  | { readonly kind: 'link'; readonly url: string };

/** The application, once its windows can be opened. */
export interface LaunchedHost {
  readonly open: (intent: Intent) => Promise<void>;
  readonly openWindow: (options?: OpenWindowOptions) => Promise<void>;
  /** Brings an editor window forward. */
  readonly reveal: () => Promise<void>;
  readonly windowCount: () => number;
  /** The application is ending: what it was opening is given up. */
  readonly isEnding: () => boolean;
  /** Whether the application comes to the display of this launch, since it has none. What the launch names comes along. */
  readonly comesTo: (launch: LaunchOnDisplay) => boolean;
}

const LINK = /^velmora:/i;

/** Switches are no intents. A path that leads nowhere is opened all the same: the window tells what is wrong. */
async function launchIntents({ arguments: words, folder }: LaunchRecord): Promise<readonly Intent[]> {
  const given = words.filter((word) => !word.startsWith('-'));
  return Promise.all(
    given.map(async (word): Promise<Intent> => {
      if (LINK.test(word)) return { kind: 'link', url: word };
      const path = resolve(folder, word);
      const found = await classifyOpenPath(path).catch(() => undefined);
      if (found && 'package' in found) return { kind: 'theme', path: found.package };
      return { kind: 'presentation', path: found?.presentation ?? path };
    }),
  );
}

/** Made before the instance's lock is taken: others hand over their launch from then on. */
export class Launches {
  readonly queue: AppWorkQueue<OpenWindowOptions>;
  readonly #startedByTool: boolean;
  #host: LaunchedHost | undefined;
  #firstWindow: Promise<void> | undefined;
  /** Came while the application was about to end. Whoever started it has no other window to hope for. */
  readonly #late: LaunchOnDisplay[] = [];
  #passOn: ((launch: LaunchOnDisplay) => void) | undefined;

  constructor(application: Application, words: readonly string[]) {
    this.#startedByTool = words.includes(VELC_START);
    this.queue = new AppWorkQueue<OpenWindowOptions>({
      whenReady: () => Promise.resolve(),
      startupFailed: () => undefined, // whoever starts the queue hears of it
      reportExternalError: (error) => this.#report(error),
      createInitialWindow: (options) => {
        const opened = this.queue.run(() => this.#host!.openWindow(options));
        this.#firstWindow = opened.catch((error: unknown) => {
          this.#report(error);
          if (!this.#host!.isEnding()) throw error;
        });
        this.#firstWindow.catch(() => undefined); // told above; whoever started the application hears of it too
      },
      unsealed: () => {
        for (const launch of this.#late.splice(0)) void this.#take(launch).catch(reportUnexpectedError);
      },
    });
    application.on('secondLaunch', (launch) => void this.#take(launch).catch(reportUnexpectedError));
    application.on(
      'openFile',
      (path) => void this.#take({ arguments: [path], folder: '/' }).catch(reportUnexpectedError),
    );
    application.on('openLink', (url) => {
      if (this.#startedByTool) this.queue.withFirstWindow();
      this.#enqueue({ kind: 'link', url });
    });
    application.on('activated', () => this.#activate());
  }

  /** Settles when this launch's own intents are open, or the first window is. */
  async start(launch: LaunchRecord, startHost: () => Promise<LaunchedHost>): Promise<void> {
    if (this.#startedByTool) this.queue.withoutFirstWindow();
    const intents = await launchIntents(launch);
    const started = this.queue.start(async () => {
      this.#host = await startHost();
    });
    for (const intent of intents) this.#enqueue(intent);
    await started;
    await this.queue.drain();
    await this.#firstWindow;
  }

  /** The application ends for good. What came late, and whatever still comes, is for the next one. */
  passOn(start: (launch: LaunchOnDisplay) => void): void {
    this.#passOn = start;
    for (const launch of this.#late.splice(0)) start(launch);
  }

  #takeLate(launch: LaunchOnDisplay): void {
    if (this.#passOn) this.#passOn(launch);
    else this.#late.push(launch);
  }

  async #take(launch: LaunchOnDisplay): Promise<void> {
    const byTool = launch.arguments.includes(VELC_START);
    if (!byTool && this.#host?.comesTo(launch)) return;
    if (this.#startedByTool && !byTool) this.queue.withFirstWindow();
    const intents = await launchIntents(launch);
    if (!byTool && this.queue.isSealed) return this.#takeLate(launch); // the tool starts it once more by itself
    for (const intent of intents) this.#enqueue(intent);
    // A presentation has its window, and a link leads to one of its own.
    if (!byTool && intents.every(({ kind }) => kind === 'theme')) this.#comeForward();
  }

  #activate(): void {
    if (this.#startedByTool) this.queue.withFirstWindow();
    const host = this.#host;
    if (this.queue.isSealed) return this.#takeLate({ arguments: [], folder: '/' });
    if (!host || host.windowCount() > 0) return;
    if (this.queue.initialWindowAwaitsExternal || this.queue.openInitialWindow({})) return;
    void this.queue.run(() => host.openWindow({})).catch(reportUnexpectedError);
  }

  /** Whoever starts the application again gets a window. Before the first one is there, it is on its way. */
  #comeForward(): void {
    const host = this.#host;
    if (!host) return;
    if (host.windowCount() === 0) this.#activate();
    else void host.reveal().catch(reportUnexpectedError);
  }

  /** A window that is closed while it loads fails too. That is no fault when the application ends. */
  #report(error: unknown): void {
    if (this.#host?.isEnding()) return;
    if (isAuthorError(error)) log(error);
    else reportUnexpectedError(error);
  }

  #enqueue(intent: Intent): void {
    this.queue.enqueueExternal(() => this.#host!.open(intent));
  }
}

function log(error: Error): void {
  process.stderr.write(`[launch] ${error.message}\n`);
}
