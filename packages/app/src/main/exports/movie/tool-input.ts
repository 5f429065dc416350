/** Hands bytes to a program while it works. It reads them as fast as it can, and its failure is told in its own words. */
import { once } from 'node:events';
import { requireDone, startTool } from '../../media-tools/run-tool.ts';

export class FedTool {
  readonly #input;
  readonly #ended: Promise<void>;

  constructor(program: string, words: readonly string[], signal: AbortSignal) {
    const { child, ended } = startTool(program, words, signal, 'pipe');
    this.#input = child.stdin!.on('error', () => undefined); // the program's end says more
    this.#ended = ended.then(requireDone);
    this.#ended.catch(() => undefined); // whoever writes next hears of it
    child.stdout!.resume();
  }

  /** Settles when the program can take more. */
  async write(bytes: Uint8Array): Promise<void> {
    if (this.#input.destroyed) await this.#endedEarly();
    if (!this.#input.write(bytes)) await Promise.race([once(this.#input, 'drain'), this.#endedEarly()]);
  }

  /** Settles when the program has done its work. */
  async finish(): Promise<void> {
    this.#input.end();
    await this.#ended;
  }

  async #endedEarly(): Promise<never> {
    await this.#ended;
    throw new Error('The movie encoder ended before its input did');
  }
}
