/**
 * Tries what other people send before the host applies it. Applying a few kilobytes can take minutes, if they are made
 * for it, and nothing else tells them from what people type.
 */
import { setMaxListeners } from 'node:events';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { DamagedUpdateError, encodeDocument, type SharedDocument } from '../../../shared/document/crdt.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { TimedWorker } from '../timed-worker.ts';
import type { UpdateTrialWork } from './work.ts';

/** A busy computer needs a small part of it for what people type, and for whole documents. */
const SECONDS = 2;
const SECONDS_FOR_EACH_BYTE = 2e-6;

export class UpdateTrial {
  readonly #worker: TimedWorker<UpdateTrialWork>;
  readonly #doc: SharedDocument;
  /** Aborted for those who sent something that doesn't end: whatever else they sent isn't tried any more. */
  readonly #senders = new Map<string, AbortController>();
  #hasCopy = false;

  /** It ends with the document. */
  constructor(script: string, doc: SharedDocument) {
    this.#worker = new TimedWorker(script);
    this.#doc = doc;
    doc.on('update', this.#follow);
    doc.on('destroy', () => this.#worker.close());
  }

  /** Throws a `DamagedUpdateError` when the update must not be applied. */
  async check(update: Uint8Array, sender: string): Promise<void> {
    const control = this.#senders.get(sender) ?? this.#newSender(sender);
    if (await this.#isTaken(update, control.signal)) return;
    control.abort(new DamagedUpdateError('Somebody sent an update that is damaged or takes too long'));
    control.signal.throwIfAborted();
  }

  #newSender(sender: string): AbortController {
    const control = new AbortController();
    setMaxListeners(0, control.signal); // each letter waits for its own trial
    this.#senders.set(sender, control);
    return control;
  }

  async #isTaken(update: Uint8Array, signal: AbortSignal): Promise<boolean> {
    const options = { seconds: SECONDS + update.length * SECONDS_FOR_EACH_BYTE, signal };
    try {
      const answer = await this.#worker.ask('take', { update }, options);
      if (answer !== 'has-no-copy') return answer === 'taken';
      this.#hasCopy = true;
      return (await this.#worker.ask('take', { update, state: encodeDocument(this.#doc) }, options)) === 'taken';
    } catch (error) {
      if (isAuthorError(error)) return false; // it took too long
      throw error;
    }
  }

  /** The copy needs what was changed here. When it can't take that, the next trial brings it anew. */
  readonly #follow = (update: Uint8Array, origin: unknown): void => {
    if (this.#hasCopy && origin !== ORIGINS.room) this.#worker.ask('take', { update }).catch(() => undefined);
  };
}
