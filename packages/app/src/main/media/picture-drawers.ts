/**
 * Draws formulas and diagrams. A window whose author types one keeps its worker until he is done, so that no letter has
 * to wait for another to start; everybody else gets one for a single picture.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import type { DocumentHost } from '../documents/document-host.ts';
import type { CodeDrawing } from '../workers/model-worker/pictures/picture-requests.ts';
import type { ModelWork } from '../workers/model-worker/work.ts';
import { TimedWorker } from '../workers/timed-worker.ts';
import { PictureFonts } from './picture-fonts.ts';

/** How long code may take, in seconds: there is code that never ends. */
const DRAFT_SECONDS = 3;
const SECONDS = 30;

export interface DrawOptions {
  /** The window whose worker may draw it. */
  readonly window?: number | undefined;
  readonly signal?: AbortSignal | undefined;
}

interface Kept {
  readonly host: DocumentHost;
  readonly worker: TimedWorker<ModelWork>;
  readonly fonts: PictureFonts;
}

export class PictureDrawers {
  readonly #script: string;
  readonly #shippedFonts: string;
  readonly #windows = new Map<number, Kept>();

  /** @param script that of the model worker */
  constructor(script: string, shippedFonts: string) {
    this.#script = script;
    this.#shippedFonts = shippedFonts;
  }

  /**
   * While its author types. Refusals are short: they stand beside the code.
   *
   * @returns null when he was done before it was drawn
   */
  async draft(window: number, host: DocumentHost, source: PictureSource): Promise<CodeDrawing | null> {
    if (this.#windows.get(window)?.host !== host) this.end(window);
    const kept = this.#windows.get(window) ?? this.#start(host);
    this.#windows.set(window, kept);
    try {
      return await drawWith(kept, source, { live: true });
    } catch (error) {
      if (this.#windows.get(window) !== kept) return null;
      throw error;
    }
  }

  async draw(host: DocumentHost, source: PictureSource, { window, signal }: DrawOptions = {}): Promise<CodeDrawing> {
    const kept = window === undefined ? undefined : this.#windows.get(window);
    if (kept?.host === host) return drawWith(kept, source, { live: false, signal });
    const own = this.#start(host);
    try {
      return await drawWith(own, source, { live: false, signal });
    } finally {
      own.worker.close();
    }
  }

  /** The author is done, or the window is gone. */
  end(window: number): void {
    this.#windows.get(window)?.worker.close();
    this.#windows.delete(window);
  }

  #start(host: DocumentHost): Kept {
    return { host, worker: new TimedWorker(this.#script), fonts: new PictureFonts(host, this.#shippedFonts) };
  }
}

async function drawWith(
  { worker, fonts }: Kept,
  source: PictureSource,
  { live, signal }: { readonly live: boolean; readonly signal?: AbortSignal | undefined },
): Promise<CodeDrawing> {
  const options = { seconds: live ? DRAFT_SECONDS : SECONDS, ...(signal && { signal }) };
  if (live) await worker.ask('loadDrawing', source.type);
  let used = source.type === 'mermaid' ? await fonts.first() : undefined;
  for (;;) {
    try {
      return await worker.ask('drawPicture', { source, live, fonts: used }, options);
    } catch (error) {
      const letters = missingLetters(error);
      const more = used && letters && (await fonts.further(used, letters));
      if (!more) throw refusal(error, source, live);
      used = more;
    }
  }
}

function missingLetters(error: unknown): readonly string[] | undefined {
  return isAuthorError(error) && 'letters' in error ? (error.letters as readonly string[]) : undefined;
}

/** What takes too long is told as any other fault of the code. */
function refusal(error: unknown, { type }: PictureSource, live: boolean): unknown {
  if (authorMessageOf(error)?.code !== 'work.too-much') return error;
  const words = live ? text.pictureRender.preview : text.pictureRender;
  const { tooLong } = text.pictureRender;
  return new AuthorError(type === 'latex' ? words.latexRefused(tooLong) : words.mermaidRefused(tooLong, 0));
}
