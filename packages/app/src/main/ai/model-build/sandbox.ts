/**
 * Runs code that builds a model. An agent wrote it, or anybody: it gets a page of its own that reaches no network, no
 * file and no other page, and that is gone after the call. It has its time, and its share of the memory.
 */
import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import type { BuildAnswer, BuildRequest } from '../../../shared/model-build.ts';

export interface BuildRun extends BuildAnswer {
  readonly glb?: Uint8Array;
  /** What it looks like: a PNG in Base64. Absent when the page can't draw it. */
  readonly picture?: string;
}

export interface SandboxOptions {
  readonly seconds?: number;
  readonly signal?: AbortSignal | undefined;
}

const SECONDS = 60;
const MOST_BYTES = 2 ** 29;

export class ModelSandbox {
  readonly #hiddenPages: HiddenPages;
  readonly #kit: string;
  #script: Promise<string> | undefined;

  /** @param resourcesFolder where the build has put the script of the page */
  constructor(hiddenPages: HiddenPages, resourcesFolder: string) {
    this.#hiddenPages = hiddenPages;
    this.#kit = join(resourcesFolder, 'model-kit.js');
  }

  async run(request: BuildRequest, { seconds = SECONDS, signal }: SandboxOptions = {}): Promise<BuildRun> {
    this.#script ??= readFile(this.#kit, 'utf8');
    const html = pageWith(await this.#script);
    const page = await this.#hiddenPages.open({
      size: { width: 1024, height: 1024 },
      sandbox: true,
      source: { html },
    });
    const ended = new AbortController();
    const over = AbortSignal.any([ended.signal, ...(signal ? [signal] : [])]);
    const clock = setTimeout(
      () => ended.abort(new AuthorError(`The model build ran past ${seconds} s`)),
      seconds * 1000,
    );
    page.on('gone', () => ended.abort(new AuthorError('The model build took too much memory')));
    const stopped = new Promise<never>((_, reject) => {
      over.addEventListener('abort', () => reject(over.reason as Error));
    });
    try {
      over.throwIfAborted(); // nobody hears an abort that came while the page opened
      return await Promise.race([stopped, runIn(page, request)]);
    } finally {
      clearTimeout(clock);
      await page.close();
    }
  }
}

async function runIn(page: Awaited<ReturnType<HiddenPages['open']>>, request: BuildRequest): Promise<BuildRun> {
  const answer = (await page.runScript(`buildModel(${JSON.stringify(request)})`)) as BuildAnswer;
  if (!answer.isBuilt) return answer;
  const glb = await page.takeBytes('builtModel', MOST_BYTES);
  const picture = await page.runScript('picturedModel()').catch(() => undefined);
  return { ...answer, glb, ...(typeof picture === 'string' && { picture }) };
}

/** Only the script runs, and modules that it makes of texts. Blobs are the page's own memory. */
export function pageWith(kit: string): string {
  const nonce = randomUUID();
  const policy = [
    "default-src 'none'",
    `script-src 'nonce-${nonce}' blob:`,
    'connect-src blob:',
    'img-src blob: data:',
  ].join('; ');
  const script = kit.replaceAll('</script', '<\\/script');
  return `<!doctype html><meta charset="utf-8"><meta http-equiv="Content-Security-Policy" content="${policy}"><script nonce="${nonce}">${script}</script>`;
}
