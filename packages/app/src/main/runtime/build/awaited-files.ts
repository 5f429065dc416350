/** A cloud drive brings a colleague's slides before their photos. Meanwhile nobody is told that these are missing. */
import type { Issue } from '@velmora/core/issues/issue';
import type { DrawnSurface } from '../../../shared/contracts/runtime-snapshot.ts';

export class AwaitedFiles {
  readonly #arriveWithin: () => Promise<number>;
  readonly #lookAgain: () => void;
  #timer: NodeJS.Timeout | undefined;

  /**
   * @param arriveWithin how long files may still be on their way, in milliseconds
   * @param lookAgain called when the time is up, in case nothing has come
   */
  constructor(arriveWithin: () => Promise<number>, lookAgain: () => void) {
    this.#arriveWithin = arriveWithin;
    this.#lookAgain = lookAgain;
  }

  /** What the drawing tells, but for the files that may still come. */
  async leftOut(surface: DrawnSurface): Promise<DrawnSurface> {
    this.stop();
    const { projection } = surface;
    const issues = projection.issues.filter((issue) => !isMissingFile(issue));
    if (issues.length === projection.issues.length) return surface;
    const left = await this.#arriveWithin();
    if (left <= 0) return surface;
    this.#timer = setTimeout(this.#lookAgain, left).unref();
    return { ...surface, projection: { ...projection, issues } };
  }

  stop(): void {
    clearTimeout(this.#timer);
  }
}

function isMissingFile({ authorMessage: message }: Issue): boolean {
  if (message?.code === 'file.unavailable') return message.values.state === 'missing';
  return message?.code === 'theme-file.file-missing';
}
