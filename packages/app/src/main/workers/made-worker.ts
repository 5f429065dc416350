/** A worker for the test of the frame. */
import { AuthorError } from '@velmora/core/messages/author-message';
import { interfaceLanguage } from '@velmora/core/interface/text/current-text';
import { answerRequests } from './answer-requests.ts';

export interface MadeWork {
  double(bytes: Uint8Array): Uint8Array;
  refuse(letters: readonly string[]): never;
  language(request: null): string;
  /** Never ends. */
  spin(request: null): never;
  stop(request: null): never;
}

answerRequests<MadeWork>({
  double(bytes, handOver) {
    // Each product is stored as a byte again, so it wraps at 256: 200 gives 400 - 256 = 144. The
    // map makes a new array and leaves the request's bytes as they were.
    const doubled = bytes.map((byte) => byte * 2);
    handOver(doubled);
    return doubled;
  },
  refuse(letters) {
    throw Object.assign(new AuthorError({ code: 'name.empty' }), { letters });
  },
  language: interfaceLanguage,
  spin() {
    // Nothing returns to the event loop here, so this worker can't take another message until its
    // thread is ended from outside.
    for (;;);
  },
  stop() {
    process.exit(7); // ends the worker alone
  },
});
