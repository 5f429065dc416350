/** The editing session of the window that shows the presentation, and the people who have it open elsewhere. */
import { PresenceBook } from '../collaboration/presence-book.ts';

export interface JoinedSession {
  /**
   * Has the window finish what is being typed and hold further keys, and settles when all of its updates are in the
   * document. The answer lets it go on, once it has every change that was made meanwhile.
   */
  pause(reason: string): Promise<() => void | Promise<void>>;
  /** Another program changed the document. */
  afterExternalChange?(): void;
  /**
   * The host has another document.
   *
   * @param isRelated both go back to the same one
   */
  replaced?(isRelated: boolean): void;
}

export class WindowLink {
  readonly presence = new PresenceBook();
  #session: JoinedSession | null = null;

  get session(): JoinedSession | null {
    return this.#session;
  }

  /** One window shows a presentation, and joins once. */
  join(session: JoinedSession): void {
    if (this.#session) throw new Error('A presentation is shown in one window, which has joined');
    this.#session = session;
  }

  async rest(reason: string): Promise<() => Promise<void>> {
    const resume = await this.#session?.pause(reason);
    return async () => resume?.();
  }

  /** A window that can't be paused, or can't go on, holds up nobody else. */
  async pause(reason: string, report: (error: unknown) => void): Promise<() => Promise<void>> {
    try {
      const resume = await this.rest(reason);
      return () => resume().catch(report);
    } catch (error) {
      report(error);
      return async () => undefined;
    }
  }

  close(): void {
    this.presence.dispose();
    this.#session = null;
  }
}
