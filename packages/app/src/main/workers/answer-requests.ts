/** The worker's half: a worker's script is one call of `answerRequests` with a function for each kind of work. */
import { parentPort, workerData } from 'node:worker_threads';
import { applyInterfaceLanguage } from '@velmora/core/interface/text/languages';
import {
  type AnswerOf,
  errorOf,
  failureOf,
  type HostAnswer,
  type RequestOf,
  wholeBuffers,
  type WorkerReply,
  type WorkerRequest,
  type WorkerWork,
} from './worker-messages.ts';

/** Call it with bytes of the answer that the worker doesn't need any more: they are handed over, not copied. */
export type HandOver = (bytes: Uint8Array) => void;

/** Has the host do something, and waits for that. The bytes are handed over. */
export type AskHost = (name: string, given: Uint8Array) => Promise<Uint8Array>;

export type Workers<Work> = {
  readonly [Name in keyof Work]: (
    request: RequestOf<Work, Name>,
    handOver: HandOver,
    askHost: AskHost,
  ) => AnswerOf<Work, Name> | Promise<AnswerOf<Work, Name>>;
};

/** The host sends the next request only after this one's answer. */
export function answerRequests<Work extends WorkerWork<Work>>(workers: Workers<Work>): void {
  const port = parentPort!;
  // Refusals are sentences for the author. In English they still say what is wrong.
  const speaks = applyInterfaceLanguage(workerData as string).catch(() => undefined);
  const reply = (message: WorkerReply, handedOver: readonly Uint8Array[] = []) =>
    port.postMessage(message, wholeBuffers(handedOver));
  const questions = new Map<number, (answer: HostAnswer) => void>();
  let lastQuestion = 0;
  const askHost: AskHost = async (name, given) => {
    const question = ++lastQuestion;
    const answer = await new Promise<HostAnswer>((resolve) => {
      questions.set(question, resolve);
      reply({ question, name, given }, [given]);
    });
    questions.delete(question);
    if ('failure' in answer) throw errorOf(answer.failure);
    return answer.answer;
  };
  port.on('message', async (message: WorkerRequest | HostAnswer) => {
    if ('question' in message) return questions.get(message.question)?.(message);
    const { id, name, request } = message;
    const handedOver: Uint8Array[] = [];
    await speaks;
    try {
      const answer = await workers[name as keyof Work](request as never, (bytes) => handedOver.push(bytes), askHost);
      reply({ id, answer }, handedOver);
    } catch (error) {
      reply({ id, failure: failureOf(error) });
    }
  });
  void speaks.then(() => reply('ready'));
}
