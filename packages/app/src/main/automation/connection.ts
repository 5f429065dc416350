/**
 * One connection: any number of lines come in, and each is answered by one line as soon as its answer is there. When the
 * connection closes, the work that its requests began is given up.
 */
import type { Socket } from 'node:net';
import { ENVELOPE_MAX_BYTES, type RequestAnswer } from '@velmora/core/automation/envelope';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { AgentError } from '@velmora/core/messages/request-errors';

export type AnswerLine = (line: string, signal: AbortSignal) => Promise<RequestAnswer>;

const LINE_FEED = 10;

export function serveEnvelopeConnection(answerLine: AnswerLine, open: Set<Socket>, socket: Socket): void {
  const closed = new AbortController();
  open.add(socket);
  socket.on('error', () => open.delete(socket));
  socket.on('close', () => {
    open.delete(socket);
    closed.abort(new AgentError('unavailable', 'The request’s connection closed')); // that is no fault of ours
  });

  const write = (answer: RequestAnswer) => {
    if (!socket.destroyed) socket.write(`${JSON.stringify(answer)}\n`);
  };
  const answer = async (line: string) => {
    try {
      write(await answerLine(line, closed.signal));
    } catch (error) {
      reportUnexpectedError(error);
      write({ id: 0, error: { code: 'internal', message: 'The request failed inside the endpoint.' } });
    }
  };
  const lines = new LineReader((line) => void answer(line));
  const read = (chunk: Buffer) => {
    if (lines.take(chunk)) return;
    socket.off('data', read);
    write({ id: 0, error: { code: 'too-large', message: `An envelope exceeds ${ENVELOPE_MAX_BYTES} bytes.` } });
    socket.destroySoon();
  };
  socket.on('data', read);
}

/** Bytes are only counted until their line ends: nobody can make us read more than one line may hold. */
class LineReader {
  readonly #tell: (line: string) => void;
  #pending: Buffer[] = [];
  #size = 0;

  constructor(tell: (line: string) => void) {
    this.#tell = tell;
  }

  /** False when a line is too long. */
  take(chunk: Buffer): boolean {
    if (!chunk.includes(LINE_FEED)) return this.#keep(chunk);
    const bytes = Buffer.concat([...this.#pending, chunk]);
    this.#pending = [];
    this.#size = 0;
    let start = 0;
    for (let end = bytes.indexOf(LINE_FEED); end >= 0; end = bytes.indexOf(LINE_FEED, start)) {
      if (end - start > ENVELOPE_MAX_BYTES) return false;
      const line = bytes.toString('utf8', start, end).trim();
      if (line !== '') this.#tell(line);
      start = end + 1;
    }
    return this.#keep(bytes.subarray(start));
  }

  #keep(rest: Buffer): boolean {
    if (rest.length > 0) this.#pending.push(rest);
    this.#size += rest.length;
    return this.#size <= ENVELOPE_MAX_BYTES;
  }
}
