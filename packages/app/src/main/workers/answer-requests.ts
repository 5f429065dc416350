/** The worker's half: a worker's script is one call of `answerRequests` with a function for each kind of work. */
import { parentPort } from 'node:worker_threads';
import {
  type AnswerOf,
  failureOf,
  type RequestOf,
  wholeBuffers,
  type WorkerReply,
  type WorkerRequest,
  type WorkerWork,
} from './worker-messages.ts';

/** Call it with bytes of the answer that the worker doesn't need any more: they are handed over, not copied. */
export type HandOver = (bytes: Uint8Array) => void;

export type Workers<Work> = {
  readonly [Name in keyof Work]: (
    request: RequestOf<Work, Name>,
    handOver: HandOver,
  ) => AnswerOf<Work, Name> | Promise<AnswerOf<Work, Name>>;
};

/** The host sends the next request only after this one's answer. */
export function answerRequests<Work extends WorkerWork<Work>>(workers: Workers<Work>): void {
  const port = parentPort!;
  const reply = (message: WorkerReply, handedOver: readonly Uint8Array[] = []) =>
    port.postMessage(message, wholeBuffers(handedOver));
  port.on('message', async ({ id, name, request }: WorkerRequest) => {
    const handedOver: Uint8Array[] = [];
    try {
      const answer = await workers[name as keyof Work](request as never, (bytes) => handedOver.push(bytes));
      reply({ id, answer }, handedOver);
    } catch (error) {
      reply({ id, failure: failureOf(error) });
    }
  });
  reply('ready');
}
