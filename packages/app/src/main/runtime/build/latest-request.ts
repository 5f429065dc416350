/** Runs one piece of work at a time. Whatever is asked for meanwhile is done once, afterwards. */
export class LatestRequestRunner {
  readonly #work: () => Promise<void>;
  #isRunning = false;
  #isAsked = false;
  #isStopped = false;

  /** @param work never fails: it tells its failures itself */
  constructor(work: () => Promise<void>) {
    this.#work = work;
  }

  /** Whether something newer waits for the work that runs. */
  get isAsked(): boolean {
    return this.#isAsked;
  }

  get isRunning(): boolean {
    return this.#isRunning;
  }

  request(): void {
    this.#isAsked = true;
    if (!this.#isRunning) void this.#run();
  }

  stop(): void {
    this.#isStopped = true;
  }

  async #run(): Promise<void> {
    this.#isRunning = true;
    while (this.#isAsked && !this.#isStopped) {
      this.#isAsked = false;
      await this.#work();
    }
    this.#isRunning = false;
  }
}
