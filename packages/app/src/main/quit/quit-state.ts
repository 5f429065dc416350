/** Whether a quit is under way, whether the windows close for good, and what is to follow. */

export type QuitRequest =
  | { readonly kind: 'removal'; readonly paths: readonly string[] }
  | { readonly kind: 'restart' };

export class QuitState {
  #isQuitting = false;
  #isClosing = false;
  #request: QuitRequest | undefined;
  #mayLoseModel = false;

  /** False when a quit is under way already. */
  begin(): boolean {
    if (this.#isQuitting) return false;
    this.#isQuitting = true;
    return true;
  }

  end(): void {
    this.#isQuitting = false;
  }

  beginClosing(): void {
    this.#isClosing = true;
  }

  endClosing(): void {
    this.#isClosing = false;
  }

  askRemoval(paths: readonly string[]): boolean {
    return this.#ask({ kind: 'removal', paths });
  }

  askRestart(): boolean {
    return this.#ask({ kind: 'restart' });
  }

  /** The quit was given up. */
  forget(): void {
    this.#request = undefined;
    this.#mayLoseModel = false;
  }

  /** The author wants to exit although a model that he paid for isn't there yet. He is asked once for each quit. */
  allowModelLoss(): void {
    this.#mayLoseModel = true;
  }

  get mayLoseModel(): boolean {
    return this.#mayLoseModel;
  }

  get closing(): boolean {
    return this.#isClosing;
  }

  get ending(): boolean {
    return this.#isQuitting || this.#isClosing;
  }

  get idle(): boolean {
    return !this.#isQuitting && !this.#request;
  }

  get removal(): readonly string[] | null {
    return this.#request?.kind === 'removal' ? this.#request.paths : null;
  }

  get restart(): boolean {
    return this.#request?.kind === 'restart';
  }

  #ask(request: QuitRequest): boolean {
    if (!this.idle) return false;
    this.#request = request;
    return true;
  }
}
