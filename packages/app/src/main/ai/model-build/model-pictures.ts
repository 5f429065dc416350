/**
 * Mends the pictures of models in a hidden page, since only browsers read and write every kind of picture quickly. The
 * host hands the bytes on as they are. Anybody may have made them, so each call has a page of its own, and its time.
 */
import { randomUUID } from 'node:crypto';
import { readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPage, HiddenPages } from '@velmora/shell/desktop-shell';
import type { ScratchFolders } from '../../run-folders.ts';
import { pageWith } from './sandbox.ts';

const SECONDS = 120;
const MOST_BYTES = 2 ** 29;

export class ModelPictures {
  readonly #hiddenPages: HiddenPages;
  readonly #script: string;
  readonly #scratch: Pick<ScratchFolders, 'temporary'>;

  /** @param resourcesFolder where the build has put the script of the page */
  constructor(hiddenPages: HiddenPages, resourcesFolder: string, scratch: Pick<ScratchFolders, 'temporary'>) {
    this.#hiddenPages = hiddenPages;
    this.#script = join(resourcesFolder, 'model-pictures.js');
    this.#scratch = scratch;
  }

  /** @param name of the page's work, see `ModelPictureWork` */
  readonly mend = async (name: string, given: Uint8Array): Promise<Uint8Array> => {
    const html = `${pageWith(await readFile(this.#script, 'utf8'))}<input type="file">`;
    const folder = await this.#scratch.temporary('model-');
    try {
      const file = join(folder, randomUUID());
      await writeFile(file, given, { mode: 0o600 });
      const size = { width: 100, height: 100 };
      const page = await this.#hiddenPages.open({ size, sandbox: true, source: { html } });
      return await inTime(page, async () => {
        await page.giveFiles('input', [file]);
        return page.takeBytes(`mendPictures(${JSON.stringify(name)})`, MOST_BYTES);
      });
    } finally {
      await rm(folder, { recursive: true, force: true });
    }
  };
}

async function inTime<Result>(page: HiddenPage, work: () => Promise<Result>): Promise<Result> {
  let clock: NodeJS.Timeout | undefined;
  const ended = new Promise<never>((_, reject) => {
    const giveUp = () => reject(new AuthorError({ code: 'work.too-much' }));
    clock = setTimeout(giveUp, SECONDS * 1000);
    page.on('gone', giveUp);
  });
  try {
    return await Promise.race([ended, work()]);
  } finally {
    clearTimeout(clock);
    await page.close();
  }
}
