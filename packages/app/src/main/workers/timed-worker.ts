/**
 * A worker of the host, for work that takes long or that a hostile file could keep busy for ever. It starts with its
 * first request and does one at a time. Each has its own time: past it the worker is ended, that request fails with a
 * sentence for the author, and those that wait go to a new worker.
 *
 * So a worker may be another one with each request. What it keeps between them is a help and never a promise: it says
 * when something is missing, and is sent it again.
 */
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { interfaceLanguage } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import {
  type AnswerOf,
  errorOf,
  failureOf,
  type HostAnswer,
  type RequestOf,
  wholeBuffers,
  type WorkerQuestion,
  type WorkerReply,
  type WorkerRequest,
  type WorkerWork,
} from './worker-messages.ts';

/** The script of `workers/NAME/worker.ts` in a build. */
export function workerScript(resourcesFolder: string, name: string): string {
  return join(resourcesFolder, 'host', `${name}.js`);
}

export interface AskOptions {
  /** How long the work may take once the worker has it. */
  readonly seconds?: number;
  /** Bytes of the request that nobody here needs any more: they are handed over, not copied. */
  readonly handOver?: readonly Uint8Array[];
  /** Gives the request up, also while the worker is at it. */
  readonly signal?: AbortSignal;
  /** Does what the worker can't, see `AskHost`. The work's time goes on meanwhile. */
  readonly help?: HostHelp | undefined;
}

export type HostHelp = (name: string, given: Uint8Array) => Promise<Uint8Array>;

const USUAL_SECONDS = 30;

interface Job extends Required<Pick<AskOptions, 'seconds' | 'handOver'>>, Pick<AskOptions, 'help'> {
  readonly message: WorkerRequest;
  readonly resolve: (answer: never) => void;
  readonly reject: (error: unknown) => void;
}

export class TimedWorker<Work extends WorkerWork<Work>> {
  readonly #script: string;
  readonly #waiting: Job[] = [];
  #thread: Worker | undefined;
  #isLoaded = false;
  #running: Job | undefined;
  #clock: NodeJS.Timeout | undefined;
  #lastId = 0;
  #isClosed = false;

  /** @param script see `workerScript` */
  constructor(script: string) {
    this.#script = script;
  }

  /** Fails as the work did. Refusals are `AuthorError`s with all that they carry. */
  async ask<Name extends keyof Work & string>(
    name: Name,
    request: RequestOf<Work, Name>,
    { seconds = USUAL_SECONDS, handOver = [], signal, help }: AskOptions = {},
  ): Promise<AnswerOf<Work, Name>> {
    signal?.throwIfAborted();
    if (this.#isClosed) throw new Error('The worker is closed');
    const id = ++this.#lastId;
    const giveUp = () => this.#giveUp(id, signal!.reason);
    signal?.addEventListener('abort', giveUp);
    try {
      return await new Promise((resolve, reject) => {
        this.#waiting.push({ message: { id, name, request }, seconds, handOver, help, resolve, reject });
        this.#next();
      });
    } finally {
      signal?.removeEventListener('abort', giveUp);
    }
  }

  /** Ends the worker, and with it all requests. */
  close(): void {
    this.#isClosed = true;
    const error = new Error('The worker was closed');
    for (const job of this.#waiting.splice(0)) job.reject(error);
    this.#end(error);
  }

  #next(): void {
    if (this.#running || this.#waiting.length === 0) return;
    const thread = (this.#thread ??= this.#start());
    const job = this.#waiting.shift()!;
    this.#running = job;
    thread.ref();
    try {
      thread.postMessage(job.message, wholeBuffers(job.handOver));
      if (this.#isLoaded) this.#startClock(job);
    } catch (error) {
      this.#settle(({ reject }) => reject(error)); // the request holds what no message can
    }
  }

  #start(): Worker {
    const thread = new Worker(this.#script, { workerData: interfaceLanguage() });
    const whileCurrent =
      <Told>(listener: (told: Told) => void) =>
      (told: Told) => {
        if (thread === this.#thread) listener(told);
      };
    thread.on(
      'message',
      whileCurrent((reply: WorkerReply) => this.#take(reply)),
    );
    thread.on(
      'error',
      whileCurrent((error: Error) => {
        if (!this.#running) reportUnexpectedError(error);
        this.#end(errnoCode(error) === 'ERR_WORKER_OUT_OF_MEMORY' ? tooMuchWork() : error);
      }),
    );
    thread.on(
      'exit',
      whileCurrent((code: number) => this.#end(new Error(`The worker stopped (${code})`))),
    );
    return thread;
  }

  #take(reply: WorkerReply): void {
    if (reply === 'ready') {
      this.#isLoaded = true;
      if (this.#running) this.#startClock(this.#running);
    } else if ('question' in reply) {
      void this.#help(reply);
    } else if (reply.id === this.#running?.message.id) {
      this.#settle(({ resolve, reject }) => {
        if ('answer' in reply) resolve(reply.answer as never);
        else reject(errorOf(reply.failure));
      });
    }
  }

  /** An answer that comes too late goes to a thread that is gone, which does no harm. */
  async #help({ question, name, given }: WorkerQuestion): Promise<void> {
    const thread = this.#thread;
    try {
      const { help } = this.#running!;
      if (!help) throw new Error(`Nobody answers "${name}"`);
      const answer = await help(name, given);
      thread?.postMessage({ question, answer } satisfies HostAnswer, wholeBuffers([answer]));
    } catch (error) {
      thread?.postMessage({ question, failure: failureOf(error) } satisfies HostAnswer, []);
    }
  }

  /** Loading the script doesn't count. */
  #startClock(job: Job): void {
    const end = () => {
      if (job === this.#running) this.#end(tooMuchWork());
    };
    // When the host itself was busy, the answer may be here already: messages are read after timers.
    this.#clock = setTimeout(() => setImmediate(end), job.seconds * 1000);
  }

  #giveUp(id: number, reason: unknown): void {
    if (this.#running?.message.id === id) return this.#end(reason);
    const at = this.#waiting.findIndex(({ message }) => message.id === id);
    if (at >= 0) this.#waiting.splice(at, 1)[0]!.reject(reason);
  }

  /** The worker is gone, or has to go. Whatever waits goes to the next one. */
  #end(error: unknown): void {
    const thread = this.#thread;
    this.#thread = undefined;
    this.#isLoaded = false;
    void thread?.terminate();
    this.#settle(({ reject }) => reject(error));
  }

  #settle(tell: (job: Job) => void): void {
    const job = this.#running;
    clearTimeout(this.#clock);
    this.#running = undefined;
    this.#thread?.unref(); // an idle worker keeps no process alive
    if (job) tell(job);
    this.#next();
  }
}

function tooMuchWork(): AuthorError {
  return new AuthorError({ code: 'work.too-much' });
}
