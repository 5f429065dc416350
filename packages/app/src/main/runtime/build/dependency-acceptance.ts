/**
 * Files that were just looked at are taken as they were, so that a keystroke doesn't touch the disk. Afterwards, once the
 * edits pause, they are looked at in the background: not every change of a file is reported. Edits that never pause read
 * them again now and then.
 */
import { DependencyStaleError, type RenderDependencies } from '@velmora/core/render/files';
import { renderFiles } from '@velmora/storage/resources/render-files';

export interface DependencyAcceptanceHost {
  readonly accepted: () => RenderDependencies | undefined;
  /** The files aren't what they were: everything is drawn again. */
  readonly stale: () => void;
  readonly report: (error: unknown) => void;
}

export interface TakenDependencies {
  readonly epoch: number;
  /** The files needn't be looked at. */
  readonly accepts: boolean;
}

/** How long after the last use the files are looked at, in milliseconds. */
const DELAY = 1000;

/** How long edits that never pause take the files as they were read, in milliseconds. */
const LONGEST = 10_000;

export class DependencyAcceptance {
  readonly #host: DependencyAcceptanceHost;
  /** Rises whenever a file may have changed. */
  #epoch = 0;
  #read: number | undefined;
  /** When the files were first taken as accepted since somebody looked at them. */
  #since: number | undefined;
  #timer: NodeJS.Timeout | undefined;
  #isDisposed = false;

  constructor(host: DependencyAcceptanceHost) {
    this.#host = host;
  }

  bump(): void {
    this.#epoch += 1;
  }

  take(): TakenDependencies {
    if (this.#read !== this.#epoch) return { epoch: this.#epoch, accepts: false };
    this.#since ??= performance.now();
    return { epoch: this.#epoch, accepts: performance.now() - this.#since < LONGEST };
  }

  /** A join stands: it read all files, or took them as accepted. */
  joined({ epoch, accepts }: TakenDependencies): void {
    if (accepts) return this.#lookLater();
    this.#read = epoch;
    this.#since = undefined;
  }

  dispose(): void {
    this.#isDisposed = true;
    clearTimeout(this.#timer);
  }

  #lookLater(): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => void this.#look(), DELAY).unref();
  }

  async #look(): Promise<void> {
    const accepted = this.#host.accepted();
    if (!accepted) return;
    try {
      await renderFiles.verifyRenderDependencies(accepted);
      this.#since = undefined;
    } catch (error) {
      if (this.#isDisposed || accepted !== this.#host.accepted()) return;
      if (!(error instanceof DependencyStaleError)) return this.#host.report(error);
      this.bump();
      this.#host.stale();
    }
  }
}
