/*
 * Runs serveEnvelopeConnection over a real local socket and reads what comes back as a client
 * would. Each test supplies its own answerLine, so only the splitting into lines, the limit on
 * their length and the end of a connection are tested. Answers arrive in their own time, so the
 * tests poll for them.
 */
import { once } from 'node:events';
import { connect, createServer, type Socket } from 'node:net';
import { join } from 'node:path';
import { ENVELOPE_MAX_BYTES, type RequestAnswer } from '@velmora/core/automation/envelope';
import { expect, onTestFinished } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { type AnswerLine, serveEnvelopeConnection } from './connection.ts';

async function connected(folder: string, answerLine: AnswerLine) {
  // The same set that the server side keeps, so tests can see that a closed connection was taken
  // out.
  const open = new Set<Socket>();
  const server = createServer((socket) => serveEnvelopeConnection(answerLine, open, socket));
  const path = join(folder, 'test.sock');
  await new Promise<void>((settle) => server.listen(path, settle));
  onTestFinished(() => void server.close());
  const client = connect(path);
  const told: string[] = [];
  client.on('data', (chunk) => told.push(String(chunk)));
  await once(client, 'connect');
  return {
    client,
    open,
    // The piece after the last line feed is empty or half an answer, so it is left out before
    // parsing.
    answers: () =>
      told
        .join('')
        .split('\n')
        .slice(0, -1)
        .map((line) => JSON.parse(line)),
  };
}

/**
 * The id tells the length of the line, so even the longest one can be checked without sending it
 * back whole.
 */
const echo: AnswerLine = async (line) => ({ id: line.length, result: line.slice(0, 9) });

test('lines are answered however they arrive, and blank ones are not', async ({ folder }) => {
  const { client, answers } = await connected(folder, echo);
  // The third line is only white space and gets no answer. "thr" has no end yet and waits for the
  // two writes below.
  client.write('one\ntwo\n \r\nthr');
  await expect.poll(answers).toHaveLength(2);
  client.write('e');
  client.write('e\n');
  await expect.poll(answers).toEqual(['one', 'two', 'three'].map((line) => ({ id: line.length, result: line })));
  client.destroy();
});

test('a line may be as long as it is told, and not a byte longer', async ({ folder }) => {
  const { client, open, answers } = await connected(folder, echo);
  const longest = Buffer.alloc(ENVELOPE_MAX_BYTES, 'a');
  client.write(longest);
  // The line feed doesn't count towards the limit.
  client.write('\n');
  await expect.poll(answers, { timeout: 10_000 }).toEqual([{ id: ENVELOPE_MAX_BYTES, result: 'aaaaaaaaa' }]);
  client.on('error', () => undefined); // it still writes while the other side leaves
  client.write(longest);
  // One byte too many is enough: the refusal comes without waiting for a line feed.
  client.write('a');
  await once(client, 'close');
  expect(answers()[1]).toEqual({
    id: 0,
    error: { code: 'too-large', message: expect.stringContaining('33554432 bytes.') },
  });
  expect(open.size).toBe(0);
});

test('whoever leaves has no work done any more, and hears nothing', async ({ folder }) => {
  let asked: AbortSignal | undefined;
  let answer: ((answer: RequestAnswer) => void) | undefined;
  const { client, open } = await connected(folder, (_, signal) => {
    asked = signal;
    return new Promise((settle) => (answer = settle));
  });
  client.write('{}\n');
  // Undefined until the request has arrived, so this also waits for the work to begin before the
  // client leaves.
  await expect.poll(() => asked?.aborted).toBe(false);
  client.destroy();
  await expect.poll(() => asked?.aborted).toBe(true);
  expect(asked?.reason.message).toBe('The request’s connection closed');
  expect(open.size).toBe(0);
  // Settles the work after the socket is gone; the answer is dropped instead of written.
  answer!({ id: 1, result: null });
});
