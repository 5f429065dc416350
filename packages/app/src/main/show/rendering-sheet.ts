/**
 * Tells an editor's window how far a show has been prepared. What is ready at once is never told: the window would only
 * flash a dialog.
 */
import { randomUUID } from 'node:crypto';
import type { Page } from '@velmora/shell/desktop-shell';
import { presentingContract, type RenderingProgress } from '../../shared/contracts/presenting.ts';
import { tellPage } from '../requests/page-events.ts';

export class ShowRenderingSheet {
  readonly #owner: Page;
  readonly #sessionId: string;
  readonly #sheet = randomUUID();
  #isTold = false;

  constructor(owner: Page, sessionId: string) {
    this.#owner = owner;
    this.#sessionId = sessionId;
  }

  progress(done: number, total: number): void {
    if (this.#isTold || done < total) this.#tell({ done, total });
  }

  /** The sheet stays until its author has read it. */
  fail(sentence: string): void {
    this.#tell({ failed: sentence });
    this.#isTold = false;
  }

  end(): void {
    if (this.#isTold) this.#tell(null);
    this.#isTold = false;
  }

  #tell(progress: RenderingProgress | null): void {
    this.#isTold = true;
    const [sessionId, sheet] = [this.#sessionId, this.#sheet];
    tellPage(this.#owner, presentingContract.onShowRendering, { sessionId, sheet, progress });
  }
}
