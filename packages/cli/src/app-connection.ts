/**
 * Asks the running application: one connection, one request, one answer. Whoever hears of a failure learns from it what
 * may safely be done next: once a request has left, nobody knows what became of it.
 */
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { connect, Socket } from 'node:net';
import { dirname } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { ENVELOPE_MAX_BYTES, type RequestAnswer, type RequestOutcome } from '@velmora/core/automation/envelope';
import { METHODS } from '@velmora/core/automation/method-table';
import type { ToolRequest } from '@velmora/core/automation/tool-requests';
import { LONGEST_TIMER_WAIT } from '@velmora/core/base/limits';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readEndpointRecord, requireOwnFolder } from '@velmora/storage/files/agent-endpoint';
import type { CommandIo, Failure } from './context.ts';

/** How long an answer may take, in milliseconds. */
const PATIENCE = 600_000;

/** How long a program that listens may take to let us in, in milliseconds. */
const CONNECT_PATIENCE = 10_000;

/** How long the application may take to listen once it was started, and how often the tool looks, in milliseconds. */
const START_PATIENCE = 30_000;
const LOOK_AGAIN = 50;
/** When it is started once more, in milliseconds. */
const START_AGAIN = 6000;
/** A failure that is on record may be one of an earlier run, until the application has had the time to remove it. */
const STALE_FAILURE = 5000;

type ConnectionCode = 'not-running' | 'not-started' | 'timeout' | 'closed';

export class ConnectionError extends Error {
  readonly code: ConnectionCode;
  readonly phase: 'before-write' | 'written';

  constructor(code: ConnectionCode, phase: ConnectionError['phase'], cause?: unknown) {
    super(`VelMora can’t be reached (${code})`, { cause });
    this.code = code;
    this.phase = phase;
  }
}

export type AppAccess = Pick<CommandIo, 'patience' | 'stateDirectory' | 'startApp'> & {
  /** Another address than the one on record. */
  readonly endpoint?: string | undefined;
  /** Gives up, also on an answer that is on its way. */
  readonly signal?: AbortSignal;
};

/** Starts the application when nothing listens and there is a way to start it. */
export async function askApplication(request: ToolRequest, access: AppAccess): Promise<RequestOutcome> {
  const { startApp, endpoint, stateDirectory, signal, patience: given = PATIENCE } = access;
  const line = `${JSON.stringify({ id: randomUUID(), ...request })}\n`;
  if (Buffer.byteLength(line) > ENVELOPE_MAX_BYTES) {
    const message = `The request exceeds ${ENVELOPE_MAX_BYTES} bytes. Name larger files by their path.`;
    return { error: { code: 'too-large', message } };
  }
  const socket = await (endpoint === undefined ? reachRecorded(stateDirectory, startApp) : reach(endpoint));
  if (signal?.aborted) {
    socket.destroy(); // the application may have taken long to start, and nothing has left yet
    throw new ConnectionError('closed', 'before-write', signal.reason);
  }
  const patience = METHODS[request.method].unhurried ? undefined : Math.min(given, LONGEST_TIMER_WAIT);
  const { id: _id, ...outcome } = await exchange(socket, line, patience, signal);
  return outcome;
}

async function reachRecorded(stateDirectory: string, startApp: AppAccess['startApp']): Promise<Socket> {
  const standing = await lookFor(stateDirectory);
  if (standing instanceof Socket) return standing;
  if (!startApp) throw new ConnectionError('not-running', 'before-write', standing);
  const begun = performance.now();
  for (let started = 0; ; await wait(LOOK_AGAIN)) {
    const waited = performance.now() - begun;
    // One that was quitting takes a start for its own, and ends all the same.
    if (waited >= started * START_AGAIN) {
      started += 1;
      await startApp().catch((error: unknown) => {
        throw new ConnectionError('not-started', 'before-write', error);
      });
    }
    const found = await lookFor(stateDirectory);
    if (found instanceof Socket) return found;
    if (waited > START_PATIENCE || (found instanceof AuthorError && waited > STALE_FAILURE)) {
      throw new ConnectionError('not-started', 'before-write', found);
    }
  }
}

/** A connection to the application that uses the state folder, or why there is none. */
async function lookFor(stateDirectory: string): Promise<Socket | Error | undefined> {
  const record = await readEndpointRecord(stateDirectory);
  if (!record) return undefined;
  if ('failed' in record) return new AuthorError({ code: 'agent.endpoint-failed' });
  try {
    if (process.platform !== 'win32') await requireOwnFolder(dirname(record.endpoint));
    return await reach(record.endpoint);
  } catch (error) {
    return error as Error; // the address may be that of an application that was killed
  }
}

async function reach(address: string): Promise<Socket> {
  const socket = connect(address);
  try {
    await once(socket, 'connect', { signal: AbortSignal.timeout(CONNECT_PATIENCE) });
    return socket;
  } catch (error) {
    socket.destroy();
    const isLate = error instanceof Error && error.name === 'AbortError';
    throw new ConnectionError(isLate ? 'timeout' : 'not-running', 'before-write', error);
  }
}

/** The one answer. */
function exchange(
  socket: Socket,
  line: string,
  patience: number | undefined,
  signal: AbortSignal | undefined,
): Promise<RequestAnswer> {
  const giveUp = () => socket.destroy();
  signal?.addEventListener('abort', giveUp);
  return new Promise<RequestAnswer>((settle, fail) => {
    const chunks: Buffer[] = [];
    const failed = (code: ConnectionCode, cause?: unknown) => fail(new ConnectionError(code, 'written', cause));
    const timer = patience === undefined ? undefined : setTimeout(() => failed('timeout'), patience);
    socket.on('error', (error) => failed('closed', error));
    socket.on('close', () => {
      clearTimeout(timer);
      failed('closed');
    });
    socket.on('data', (chunk) => {
      chunks.push(chunk);
      if (!chunk.includes('\n')) return;
      try {
        settle(JSON.parse(Buffer.concat(chunks).toString('utf8')));
      } catch (error) {
        failed('closed', error); // another program listens there
      }
    });
    socket.write(line);
  }).finally(() => {
    signal?.removeEventListener('abort', giveUp);
    socket.destroy();
  });
}

/** What to tell of a failure to reach the application. */
export function connectionFailure({ code, phase, cause }: ConnectionError, { method }: ToolRequest): Failure {
  if (cause instanceof AuthorError) return { code, message: cause.message };
  if (code === 'not-started') {
    return { code, message: 'VelMora isn’t running, and velc couldn’t start it. Start it, then try again.' };
  }
  if (phase === 'before-write') {
    const message =
      code === 'timeout'
        ? 'VelMora didn’t answer in time. Check that it’s running, then try again.'
        : 'VelMora isn’t running, or can’t be reached. Start it, then try again.';
    return { code, message };
  }
  const opening =
    code === 'timeout' ? 'VelMora didn’t answer in time' : 'The connection to VelMora closed before it answered';
  return { code, message: `${opening}. ${METHODS[method].afterLostAnswer ?? LOST_ANSWER}` };
}

const LOST_ANSWER =
  'The request has finished or stopped, is still running, or never arrived. Read the presentation again before you retry a change.';
