/** Holds what a window is told until its page listens. */

export class WindowCommandQueue<Command> {
  readonly #ready = new Set<number>();
  readonly #stopped = new Set<number>();
  readonly #held = new Map<number, Command[]>();

  /** A new page, with the request that it was opened for. */
  registerWindow(id: number, first: Command | null): void {
    this.forgetWindow(id);
    if (first !== null) this.#held.set(id, [first]);
  }

  /** The page listens. Gives what it must be told now, in order. */
  rendererReady(id: number): readonly Command[] {
    this.#ready.add(id);
    this.#stopped.delete(id);
    const held = this.#held.get(id) ?? [];
    this.#held.delete(id);
    return held;
  }

  rendererLoading(id: number): void {
    this.#ready.delete(id);
    this.#stopped.delete(id);
  }

  /** The page crashed or didn't load. */
  rendererStopped(id: number): void {
    this.#ready.delete(id);
    this.#stopped.add(id);
  }

  willHear(id: number): boolean {
    return !this.#stopped.has(id);
  }

  /** It was told nothing yet that it still has to do. */
  isFree(id: number): boolean {
    return !this.#held.has(id);
  }

  canReuse(id: number): boolean {
    return this.#ready.has(id) && this.isFree(id);
  }

  queue(id: number, command: Command): void {
    const held = this.#held.get(id);
    if (held) held.push(command);
    else this.#held.set(id, [command]);
  }

  forgetWindow(id: number): void {
    this.#ready.delete(id);
    this.#stopped.delete(id);
    this.#held.delete(id);
  }
}
