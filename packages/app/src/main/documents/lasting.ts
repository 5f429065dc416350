/** For how long the same thing has been the case. A program that is still writing needs time, but not for ever. */
export class Lasting {
  #what: string | undefined;
  #start = 0;

  /**
   * @param what undefined while nothing is the case
   * @returns in milliseconds
   */
  for(what: string | undefined): number {
    if (what !== this.#what) [this.#what, this.#start] = [what, performance.now()];
    return what === undefined ? 0 : performance.now() - this.#start;
  }
}
