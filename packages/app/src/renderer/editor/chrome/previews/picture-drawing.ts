/**
 * Draws what is being typed. One picture is on its way at a time, and what was typed meanwhile waits in its newest form:
 * fast typing never makes a queue, and an old picture never takes the place of a newer one.
 */
import type { PictureDraft } from '../../../../shared/contracts/code-pictures.ts';

export interface PictureDrawingHost {
  readonly draw: (code: string) => Promise<PictureDraft>;
  readonly deliver: (code: string, draft: PictureDraft) => void;
  readonly failureWords: (error: unknown) => string;
}

export class PictureDrawing {
  readonly #host: PictureDrawingHost;
  #next: string | null = null;
  #isBusy = false;
  #isHeld = false;

  constructor(host: PictureDrawingHost) {
    this.#host = host;
  }

  ask(code: string): void {
    this.#next = code;
    if (!this.#isBusy) void this.#drawLatest();
  }

  /** Nobody looks any more, or the picture itself is being made. */
  hold(held: boolean): void {
    this.#isHeld = held;
    if (!held && !this.#isBusy) void this.#drawLatest();
  }

  async #drawLatest(): Promise<void> {
    this.#isBusy = true;
    while (this.#next !== null && !this.#isHeld) {
      const code = this.#next;
      this.#next = null;
      const draft = await this.#host.draw(code).catch((error: unknown): PictureDraft => {
        return { status: 'refused', message: this.#host.failureWords(error) };
      });
      if (this.#isHeld) this.#next ??= code; // it may turn out that somebody still looks
      else if (this.#next === null) this.#host.deliver(code, draft);
    }
    this.#isBusy = false;
  }
}
