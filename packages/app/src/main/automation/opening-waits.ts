/**
 * Requests that wait for a window to open a presentation. A window tells that something happened to it; what that means
 * for those who wait is read from how it stands then.
 */
import { AgentError } from '@velmora/core/messages/request-errors';
import type { EditorWindowRecords } from '../windows/window-records.ts';
import type { OpenPresentations } from '../windows/open-presentations.ts';

export interface OpeningWaitsHost {
  readonly records: Pick<EditorWindowRecords, 'get'>;
  readonly presentations: Pick<OpenPresentations, 'rootIn'>;
  readonly isQuitting: () => boolean;
}

interface Wait {
  readonly window: number;
  readonly settle: (root: string) => void;
  readonly fail: (error: AgentError) => void;
}

export class OpeningWaits {
  readonly #host: OpeningWaitsHost;
  readonly #waits = new Set<Wait>();

  constructor(host: OpeningWaitsHost) {
    this.#host = host;
  }

  /** Settles with the folder that the window shows, once its presentation can be read and edited. */
  waitUntilReady(window: number): Promise<string> {
    return new Promise((settle, fail) => {
      const wait = { window, settle, fail };
      this.#waits.add(wait);
      this.#look(wait);
    });
  }

  /** The window opened its presentation, couldn't, or closed. */
  changed(window: number): void {
    for (const wait of this.#waits) if (wait.window === window) this.#look(wait);
  }

  cancelAll(): void {
    for (const wait of this.#waits) this.#look(wait);
  }

  #look(wait: Wait): void {
    const standing = this.#standing(wait);
    if (standing === undefined) return;
    this.#waits.delete(wait);
    if (typeof standing === 'string') wait.settle(standing);
    else wait.fail(standing);
  }

  /** The folder that the window shows or why it shows none; nothing while it is still opening. */
  #standing({ window }: Wait): string | AgentError | undefined {
    const { records, presentations, isQuitting } = this.#host;
    if (isQuitting()) return quittingError();
    const record = records.get(window);
    if (!record) return gone('The presentation window closed before it finished opening.');
    if (record.claim) return undefined;
    if (record.refusedOpen) return new AgentError('refused', record.refusedOpen.message);
    return presentations.rootIn(window) ?? gone('The presentation is no longer open in this window.');
  }
}

export function quittingError(): AgentError {
  return new AgentError('unavailable', 'VelMora is quitting. Try again when it has ended.');
}

const gone = (message: string) => new AgentError('unknown-target', message);
