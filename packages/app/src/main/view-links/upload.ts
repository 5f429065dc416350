/**
 * Requests to the publishing service. They carry the author's sign-in and whole films, so they go to the very address that
 * was checked, follow no redirects, read nothing whole into memory and end when the line falls silent.
 */
import { once } from 'node:events';
import { type ClientRequest, type IncomingMessage, request as plainRequest } from 'node:http';
import { request as secureRequest } from 'node:https';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';

export interface UploadOptions {
  readonly signal: AbortSignal;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string | AsyncIterable<Uint8Array>;
  /** How long nothing may come or go, in milliseconds. */
  readonly quiet?: number;
  /** Gets the size of each piece that goes out. */
  readonly progress?: (bytes: number) => void;
}

export interface ServiceAnswer {
  readonly status: number;
  readonly body: string;
}

/**
 * Sends the body and waits for the answer at the same time, and resolves with any status, refusals
 * included. It throws when the connection fails, when the answer can't be read, or when a success
 * arrives although the body didn't get through.
 */
export async function uploadPublication(
  address: string,
  { signal, headers, body, quiet = 60_000, progress }: UploadOptions,
): Promise<ServiceAnswer> {
  signal.throwIfAborted();
  const url = new URL(address);
  // Plain HTTP is for this machine only, and only for this spelling of its address.
  const isLocal = url.protocol === 'http:' && url.hostname === '127.0.0.1';
  if (url.protocol !== 'https:' && !isLocal) throw new Error('Invalid publication destination');
  const { connection, uploadFailed } = text.viewLink;
  const request = (isLocal ? plainRequest : secureRequest)(url, { method: 'POST', headers, timeout: quiet });
  // Node only reports the silence; the request has to be ended by hand.
  request.on('timeout', () => request.destroy(new AuthorError(connection.timedOut)));
  const stop = () => request.destroy(signal.reason as Error);
  signal.addEventListener('abort', stop, { once: true });
  const sending = send(request, body, progress);
  // Marks a failure as handled, since it may come long before anybody awaits `sending`.
  sending.catch(() => undefined); // the answer tells more
  try {
    const [response] = (await once(request, 'response')) as [IncomingMessage];
    const answer = { status: response.statusCode ?? 503, body: await readAnswer(response) };
    // A refusal counts even if the body was cut short by it. A success counts only once everything
    // has gone out.
    if (answer.status >= 200 && answer.status < 300) {
      await sending.catch((cause: unknown) => {
        throw new AuthorError(uploadFailed, { cause });
      });
    }
    return answer;
  } catch (cause) {
    // Destroying the request also makes other errors, so the abort is looked at first and its own
    // reason is thrown.
    signal.throwIfAborted();
    if (cause instanceof AuthorError) throw cause;
    throw new AuthorError(connection.failed, { cause });
  } finally {
    signal.removeEventListener('abort', stop);
    request.destroy();
    // Waits until the body has been closed, so no file is still being read when the caller removes
    // its folder.
    await sending.catch(() => undefined);
  }
}

function send(request: ClientRequest, body: UploadOptions['body'], progress: UploadOptions['progress']): Promise<void> {
  const counted = async function* (): AsyncGenerator<Uint8Array> {
    for await (const chunk of typeof body === 'string' ? [Buffer.from(body)] : body) {
      // Counted when the stream takes the piece, which is somewhat before it arrives.
      progress?.(chunk.length);
      yield chunk;
    }
  };
  return pipeline(Readable.from(counted(), { objectMode: false }), request);
}

async function readAnswer(response: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  let length = 0;
  try {
    for await (const chunk of response as AsyncIterable<Buffer>) {
      length += chunk.length;
      // Stops at the piece that crosses the limit. The catch below turns this into the sentence
      // about an unreadable answer.
      if (length > MAX_TEXT_FILE_BYTES) throw new Error('Publication response is too large');
      chunks.push(chunk);
    }
  } catch (cause) {
    throw new AuthorError(text.viewLink.connection.unreadable, { cause });
  }
  // Joined before decoding, because a character of several bytes may be split between two pieces.
  return Buffer.concat(chunks).toString();
}
