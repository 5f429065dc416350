/**
 * Orders what happens before and around the first window: the host's start, then what reaches the application from
 * outside, one request at a time as they came, then the first window. Quitting seals it and waits until it is empty.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';

export interface WorkQueueHost<WindowOptions> {
  /** Settles when windows can be opened. */
  readonly whenReady: () => Promise<void>;
  readonly startupFailed: (error: unknown) => void;
  readonly reportExternalError: (error: unknown) => unknown;
  readonly createInitialWindow: (options?: WindowOptions) => void;
  /** The application stays after all. */
  readonly unsealed?: () => void;
}

interface ExternalRequest {
  readonly run: () => unknown;
  readonly done: () => void;
}

export class AppWorkQueue<WindowOptions = undefined> {
  readonly #host: WorkQueueHost<WindowOptions>;
  readonly #requests: ExternalRequest[] = [];
  readonly #tracked = new Set<Promise<unknown>>();
  #start: Promise<void> | undefined;
  #isStarted = false;
  #isRunning = false;
  #askedForWindow = false;
  #opensFirstWindow = true;
  #isSealed = false;

  constructor(host: WorkQueueHost<WindowOptions>) {
    this.#host = host;
  }

  start(startHost: () => Promise<void>): Promise<void> {
    this.#start ??= this.#track(this.#run(startHost));
    return this.#start;
  }

  async #run(startHost: () => Promise<void>): Promise<void> {
    try {
      await this.#host.whenReady();
      await startHost();
    } catch (error) {
      this.#host.startupFailed(error);
      throw error;
    }
    this.#isStarted = true;
    this.#pump();
  }

  /** The command-line tool started the application: there is no window until an author asks for one. */
  withoutFirstWindow(): void {
    this.#opensFirstWindow = false;
  }

  withFirstWindow(): void {
    this.#opensFirstWindow = true;
  }

  /** Whether the application runs for an author, and not for the command-line tool alone. */
  get authorsRun(): boolean {
    return this.#opensFirstWindow;
  }

  enqueueExternal(run: () => unknown): void {
    if (this.#isSealed) {
      const refusal = new Error('The application is quitting and no longer accepts external intents');
      void this.#track(Promise.resolve().then(() => this.#report(refusal)));
      return;
    }
    void this.#track(new Promise<void>((done) => this.#requests.push({ run, done })));
    this.#pump();
  }

  seal(): void {
    this.#isSealed = true;
  }

  unseal(): void {
    this.#isSealed = false;
    this.#pump();
    this.#host.unsealed?.();
  }

  get isSealed(): boolean {
    return this.#isSealed;
  }

  /** False when the first window was asked for already: further ones are opened elsewhere. */
  openInitialWindow(options?: WindowOptions): boolean {
    if (this.#askedForWindow) return false;
    this.#askedForWindow = true;
    this.#host.createInitialWindow(options);
    return true;
  }

  /** Work on presentations that quitting waits for. */
  run<Result>(work: () => Promise<Result> | Result): Promise<Result> {
    if (this.#isSealed) {
      return Promise.reject(new AuthorError(text.presentationFolder.paused));
    }
    return this.#track(Promise.resolve().then(work));
  }

  /** Settles when nothing is left to do, also of what was begun meanwhile. */
  async drain(): Promise<void> {
    while (this.#tracked.size > 0) await Promise.allSettled(this.#tracked);
  }

  get initialWindowAwaitsExternal(): boolean {
    return !this.#askedForWindow && (this.#isRunning || this.#requests.length > 0);
  }

  #pump(): void {
    if (!this.#isStarted || this.#isRunning) return;
    const request = this.#requests.shift();
    if (request) void this.#serve(request);
    else if (!this.#isSealed && this.#opensFirstWindow) this.openInitialWindow();
  }

  async #serve({ run, done }: ExternalRequest): Promise<void> {
    this.#isRunning = true;
    try {
      await run();
    } catch (error) {
      await this.#report(error);
    }
    done();
    this.#isRunning = false;
    this.#pump();
  }

  /** Telling may fail too, and then there is nobody left to tell. */
  async #report(error: unknown): Promise<void> {
    try {
      await this.#host.reportExternalError(error);
    } catch {
      // see above
    }
  }

  #track<Result>(promise: Promise<Result>): Promise<Result> {
    this.#tracked.add(promise);
    const forget = () => void this.#tracked.delete(promise);
    promise.then(forget, forget);
    return promise;
  }
}
