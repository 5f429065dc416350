/**
 * Lets a long piece of work through in parts. The work is done again from its beginning each time, and of all its steps
 * only those run that didn't before, until the time is up.
 */
export class RunAdmission {
  /** There is more to do, from the step after `done`. */
  left = false;
  done: number;
  readonly #until: number;
  #step = 0;
  #ran = false;

  /** @param done so many steps ran before */
  constructor(done: number, slice: number) {
    this.done = done;
    this.#until = performance.now() + slice;
  }

  /** Asked before each step: whether it runs. At least one does. */
  admits(): boolean {
    this.#step += 1;
    if (this.left || this.#step <= this.done) return false;
    if (this.#ran && performance.now() >= this.#until) {
      this.left = true;
      return false;
    }
    this.#ran = true;
    this.done = this.#step;
    return true;
  }
}
