/*
 * Plays the application with a small local server, to see what `askApplication` returns and how
 * `connectionFailure` words each way it can fail. The server listens first and goes on record
 * afterwards, and the client finds it through that record in the test's own scratch folder.
 * Failures before a request leaves tell the reader to start or restart VelMora; after that, the
 * message leaves open what became of the request.
 */
import { mkdir } from 'node:fs/promises';
import { createServer } from 'node:net';
import { join } from 'node:path';
import type { RequestAnswer } from '@velmora/core/automation/envelope';
import { agentEndpointAddress, writeEndpointRecord } from '@velmora/storage/files/agent-endpoint';
import { expect, onTestFinished } from 'vitest';
import { test } from '../../../tests/scratch-folder.ts';
import { askApplication, ConnectionError, connectionFailure } from './app-connection.ts';

/** An application that does with a request what it is told: it answers, says nothing, or hangs up. */
async function listening(
  state: string,
  answer: (id: string) => RequestAnswer | 'nothing' | 'end' | 'babble',
): Promise<void> {
  const address = agentEndpointAddress(state);
  // Not recursive, so it rejects when the folder exists: one state folder can take this helper
  // only once.
  await mkdir(join(state, 'agent'), { mode: 0o700 });
  const server = createServer((socket) => {
    socket.on('data', (line) => {
      const outcome = answer(JSON.parse(String(line)).id);
      if (outcome === 'end') socket.end();
      else if (outcome === 'babble') socket.write('HTTP/1.1 400 Bad Request\r\n');
      else if (outcome !== 'nothing') socket.write(`${JSON.stringify(outcome)}\n`);
    });
  });
  await new Promise<void>((settle) => server.listen(address, settle));
  onTestFinished(() => void server.close());
  await writeEndpointRecord(state, { endpoint: address });
}

const request = { method: 'capabilities', params: {} } as const;

async function failure(asked: Promise<unknown>) {
  // An answer becomes `undefined` here, so a request that unexpectedly succeeds fails the check
  // below.
  const error = await asked.then(() => undefined).catch((thrown: unknown) => thrown);
  expect(error).toBeInstanceOf(ConnectionError);
  return connectionFailure(error as ConnectionError, request);
}

test('a request is answered by the application on record, which is started when there is none', async ({ folder }) => {
  const stateDirectory = folder;
  expect(await failure(askApplication(request, { stateDirectory }))).toMatchObject({
    code: 'not-running',
    message: 'VelMora isn’t running, or can’t be reached. Start it, then try again.',
  });
  // The server sends the id back with its answer; `askApplication` takes it off, which leaves `{
  // result: 'yes' }`.
  const startApp = () => listening(folder, (id) => ({ id, result: 'yes' }));
  expect(await askApplication(request, { stateDirectory, startApp })).toEqual({ result: 'yes' });
  expect(await askApplication(request, { stateDirectory })).toEqual({ result: 'yes' });
  // Nothing listens at this address, as after a crash: the record is there, but connecting to it
  // fails.
  await writeEndpointRecord(folder, { endpoint: join(folder, 'killed.sock') });
  expect(await failure(askApplication(request, { stateDirectory }))).toMatchObject({ code: 'not-running' });
  expect(
    await failure(askApplication(request, { stateDirectory, startApp: () => Promise.reject(new Error('No')) })),
  ).toMatchObject({ message: 'VelMora isn’t running, and velc couldn’t start it. Start it, then try again.' });
  // A recorded failure travels as the cause of the error, and its own message goes before the one
  // for `not-running`.
  await writeEndpointRecord(folder, { failed: 'No' });
  expect(await failure(askApplication(request, { stateDirectory }))).toMatchObject({
    message: 'VelMora couldn’t open its connection for coding agents. Restart VelMora.',
  });
});

test('a request that was given up while the application started never leaves', async ({ folder }) => {
  const stop = new AbortController();
  const asked: string[] = [];
  const startApp = async () => {
    await listening(folder, (id) => (asked.push(id), { id, result: 'yes' }));
    // The abort comes once the server can be reached, so the client does get a connection and has
    // to drop it before writing.
    stop.abort(new Error('Nobody waits'));
  };
  await failure(askApplication(request, { stateDirectory: folder, startApp, signal: stop.signal }));
  expect(await askApplication(request, { stateDirectory: folder })).toEqual({ result: 'yes' });
  // The one id belongs to the second request; had the first been sent too, there would be two.
  expect(asked).toHaveLength(1);
});

test.for(['nothing', 'end', 'babble'] as const)(
  'a request that has left isn’t called failed: %s',
  async (answer, { folder }) => {
    await listening(folder, () => answer);
    const { code, message } = await failure(askApplication(request, { stateDirectory: folder, patience: 200 }));
    // Silence lasts until the 200 ms run out. Hanging up closes the socket, and the HTTP line ends
    // in a newline but isn't JSON, so both count as `closed`.
    expect(code).toBe(answer === 'nothing' ? 'timeout' : 'closed');
    expect(message).toContain(' The request has finished or stopped, is still running, or never arrived. ');
  },
);
