/**
 * Asks Meshy for pictures and 3D models. Each is a task: it is posted, paid for, and looked at until it has ended.
 *
 * A task is posted once. When the answer to that got lost, Meshy may be at work all the same: where it lists its tasks,
 * the run goes on with the one that was made since.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { isRecord, type PlainRecord, recordsIn } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import type { LibraryAction } from '../../../shared/contracts/model-sheet.ts';
import { isServerFailure, Refusal, safeCause } from '../providers/failures.ts';
import { cloudFetch, goodResponse, jsonRequest } from '../providers/requests.ts';
import { PaidTasks } from './paid-tasks.ts';
import { resultFile } from './result-files.ts';
import type { RunStop } from './run-stop.ts';
import { meshyFailure, meshyTaskFailure } from './task-failures.ts';

export interface MeshyAccess {
  readonly key: string;
  /** Where it answers. */
  readonly host: string;
}

export interface RunOptions {
  readonly stop: RunStop;
  /** Told how much of the task is done, from 0 to 1. */
  readonly progress: (done: number) => void;
  /** Told once Meshy has taken the task, which costs credits from then on. */
  readonly paying?: () => void;
}

export interface FinishedTask {
  readonly id: string;
  readonly credits: number;
  /** When Meshy deletes it, as ISO text. */
  readonly expires?: string;
  readonly answer: PlainRecord;
}

/** Its author has stopped the run. */
export class StoppedError extends Error {
  /** Whether Meshy had begun, and so refunds nothing. */
  readonly isPaid: boolean;

  constructor(isPaid: boolean) {
    super('The run was stopped');
    this.name = 'StoppedError';
    this.isPaid = isPaid;
  }
}

/** A task has ended well, and yet has nothing to show. */
export class NoResultError extends Error {}

/** Milliseconds: between two looks at a task, for an answer, and for as many looks in a row that fail. */
const LOOK_PAUSE = 3000;
const PATIENCE = { answer: 30_000, upload: 600_000, outage: 900_000 };

const ENDS: readonly unknown[] = ['SUCCEEDED', 'FAILED', 'CANCELED', 'EXPIRED'];

/** Kinds of tasks that Meshy lists. */
const LISTED = ['/openapi/v1/text-to-image', '/openapi/v1/image-to-3d'];
/** In milliseconds: the times in answers are whole seconds. */
const CLOCK_ROOM = 2000;

export class MeshyClient {
  readonly #access: MeshyAccess;
  readonly #tasks: PaidTasks;

  constructor(access: MeshyAccess, tasks: PaidTasks) {
    this.#access = access;
    this.#tasks = tasks;
  }

  async balance(): Promise<number> {
    const { balance } = recordOf(await this.#askFreely('/openapi/v1/balance'));
    return typeof balance === 'number' ? balance : 0;
  }

  async libraryActions(): Promise<readonly LibraryAction[]> {
    const answer = await this.#askFreely('/openapi/v1/animations/library');
    return listedRecords(answer).flatMap(({ action_id: id, name, category, subcategory }) =>
      typeof id === 'number' && typeof name === 'string'
        ? [
            {
              id,
              name,
              ...(typeof category === 'string' && { category }),
              ...(typeof subcategory === 'string' && { subcategory }),
            },
          ]
        : [],
    );
  }

  download(address: unknown): Promise<Uint8Array> {
    return resultFile(address, this.#access.host);
  }

  /**
   * Has a task done. As long as `finish` hasn't brought its result to safety, the same request goes on with the same task.
   *
   * @throws a `StoppedError` when its author has stopped it
   */
  async run<Result>(
    path: string,
    body: PlainRecord,
    finish: (task: FinishedTask) => Promise<Result>,
    options: RunOptions,
  ): Promise<Result> {
    const request = PaidTasks.requestKey(this.#access.key, path, JSON.stringify(body));
    const left = this.#tasks.take(request);
    const id = left ?? this.#tasks.accepted(request, await this.#post(path, body));
    if (left === undefined) options.paying?.();
    try {
      const task = await this.#followed(`${path}/${id}`, options).catch((error: unknown) => {
        // One that only can't be looked at for now goes on.
        if (!(error instanceof ProviderError)) this.#tasks.ended(id);
        throw error;
      });
      const { status, task_error: failure } = task;
      if (status !== 'SUCCEEDED') {
        this.#tasks.ended(id);
        throw meshyTaskFailure(String(status), recordOf(failure));
      }
      const result = await finish(finishedTask(id, task)).catch((error: unknown) => {
        if (error instanceof NoResultError) this.#tasks.ended(id);
        throw error;
      });
      this.#tasks.ended(id);
      return result;
    } finally {
      this.#tasks.left(id);
    }
  }

  // ——— Posting

  async #post(path: string, body: PlainRecord): Promise<string> {
    const posted = performance.now();
    try {
      const { result } = recordOf(await this.#ask(path, { body, patience: PATIENCE.upload }));
      if (typeof result === 'string') return result;
      throw new Refusal();
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      if (!mayHaveArrived(error)) throw meshyFailure(error, this.#access.key);
      const { notAnswering, unreachable } = text.ai.meshy;
      const made = LISTED.includes(path) ? await this.#lostTask(path, posted).catch(() => undefined) : undefined;
      if (typeof made === 'string') return made;
      throw this.#passing(made === null ? unreachable : notAnswering, error);
    }
  }

  /** It may be there only a moment after the connection broke. */
  async #lostTask(path: string, posted: number): Promise<string | null> {
    const made = await this.#madeSince(path, posted);
    if (made !== null) return made;
    await pause(LOOK_PAUSE);
    return this.#madeSince(path, posted);
  }

  /** The newest task of the kind that nobody here has known, or null when there is none. */
  async #madeSince(path: string, posted: number): Promise<string | null> {
    const elapsed = performance.now() - posted;
    const listed = `${path}?page_num=1&page_size=10&sort_by=-created_at`;
    const response = await goodResponse(this.#request(listed, { patience: PATIENCE.answer }), undefined);
    // By its own clock: that of this computer may be wrong.
    const now = Date.parse(response.headers.get('date') ?? '') || Date.now();
    const tasks = listedRecords(await response.json());
    const made = tasks.find(({ id, created_at: created }) => {
      const isNew = typeof created === 'number' && now - created <= elapsed + CLOCK_ROOM;
      return isNew && typeof id === 'string' && !this.#tasks.isKnown(id);
    });
    return made ? (made.id as string) : null;
  }

  // ——— Following

  /** The task once it has ended, however it did. */
  async #followed(place: string, { stop, progress }: RunOptions): Promise<PlainRecord> {
    for (;;) {
      const task = await this.#looked(place, stop);
      const { status, progress: percent } = task;
      if (ENDS.includes(status)) return task;
      if (typeof percent === 'number') progress(Math.min(1, Math.max(0, percent / 100)));
      if (stop.asked) await this.#stopped(place, status === 'PENDING', stop);
      else await Promise.race([pause(LOOK_PAUSE), stop.woken]);
    }
  }

  /** A connection that fails for a while loses nothing: Meshy goes on. */
  async #looked(place: string, stop: RunStop): Promise<PlainRecord> {
    const since = performance.now();
    for (;;) {
      try {
        const task = recordOf(await this.#ask(place));
        if (typeof task.status === 'string') return task;
        throw new Refusal(); // somebody on the way has answered
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        const { status } = error;
        const isPassing = status === undefined || status === 429 || isServerFailure(status);
        if (!isPassing) throw meshyFailure(error, this.#access.key);
        if (performance.now() - since > PATIENCE.outage) throw this.#passing(text.ai.meshy.notAnswering, error);
        if (stop.asked) await this.#stopped(place, false, stop);
        else await Promise.race([pause(LOOK_PAUSE), stop.woken]);
      }
    }
  }

  /** A task that waits is refunded. One that has begun isn't, so its author is asked. */
  async #stopped(place: string, waits: boolean, stop: RunStop): Promise<void> {
    const isRefunded = waits && (await this.#ask(place, { method: 'DELETE' }).then(yes, no));
    if (!isRefunded && !(await stop.asked!())) return stop.settle('continued');
    stop.settle('stopped');
    throw new StoppedError(!isRefunded);
  }

  // ——— Asking

  async #askFreely(path: string): Promise<unknown> {
    try {
      return await this.#ask(path);
    } catch (error) {
      throw error instanceof Refusal ? meshyFailure(error, this.#access.key) : error;
    }
  }

  async #ask(path: string, options: Asking = {}): Promise<unknown> {
    const response = await goodResponse(this.#request(path, options), undefined);
    if (options.method === 'DELETE') return undefined;
    return response.json().catch((cause: unknown) => {
      throw new Refusal({ cause });
    });
  }

  #passing(sentence: string, cause: Refusal): ProviderError {
    return new ProviderError(sentence, { cause: safeCause(cause, this.#access.key) });
  }

  #request(path: string, { method = 'GET', body, patience = PATIENCE.answer }: Asking): Promise<Response> {
    const { key, host } = this.#access;
    const headers = { authorization: `Bearer ${key}` };
    const signal = AbortSignal.timeout(patience);
    return cloudFetch(`${host}${path}`, { signal, ...(body ? jsonRequest(body, headers) : { method, headers }) });
  }
}

interface Asking {
  readonly method?: 'GET' | 'DELETE';
  /** What is posted. */
  readonly body?: PlainRecord;
  readonly patience?: number;
}

/** Codes of connections that never came about. */
const NEVER_ASKED = [
  'ECONNREFUSED',
  'ENOTFOUND',
  'EAI_AGAIN',
  'ENETUNREACH',
  'EHOSTUNREACH',
  'UND_ERR_CONNECT_TIMEOUT',
];

function mayHaveArrived({ status, cause }: Refusal): boolean {
  if (status !== undefined) return isServerFailure(status) && status !== 503;
  const causes = [cause, cause instanceof Error ? cause.cause : undefined];
  return !causes.some((each) => NEVER_ASKED.includes(errnoCode(each) ?? ''));
}

function finishedTask(id: string, answer: PlainRecord): FinishedTask {
  const { consumed_credits: credits, expires_at: expires } = answer;
  return {
    id,
    credits: typeof credits === 'number' ? credits : 0,
    ...(typeof expires === 'number' && { expires: new Date(expires).toISOString() }),
    answer,
  };
}

export const recordOf = (value: unknown): PlainRecord => (isRecord(value) ? value : {});

/** A list, alone or as the answer's result. */
function listedRecords(answer: unknown): readonly PlainRecord[] {
  return recordsIn(isRecord(answer) ? answer.result : answer);
}

const yes = () => true;
const no = () => false;
