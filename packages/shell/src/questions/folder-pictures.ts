/**
 * The pictures among the files that a file dialog shows, for the page that draws it: nobody knows his photos by their
 * numbers. Nothing else of the folder is served, and nothing once the dialog has gone.
 */
import { randomUUID } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { stat } from 'node:fs/promises';
import { extname } from 'node:path';
import type { Page, ServedRequest, ServedResponse, Serving } from '../desktop-shell.ts';

const TYPES = new Map([
  ['.avif', 'image/avif'],
  ['.bmp', 'image/bmp'],
  ['.gif', 'image/gif'],
  ['.jpeg', 'image/jpeg'],
  ['.jpg', 'image/jpeg'],
  ['.png', 'image/png'],
  ['.webp', 'image/webp'],
]);

export interface ShownFolder {
  /** Of an entry that the dialog shows. */
  readonly pathOf: (name: string) => string | undefined;
}

export class FolderPictures {
  readonly #serving: Serving;
  readonly #folders = new Map<string, ShownFolder>();

  constructor(serving: Serving) {
    this.#serving = serving;
    serving.serve('vq-folder', (request) => this.#answer(request));
  }

  /** @returns the key of the pictures' addresses, and what ends them */
  open(page: Page, folder: ShownFolder): { readonly key: string; readonly close: () => void } {
    const key = randomUUID();
    this.#folders.set(key, folder);
    const takeBack = this.#serving.grant(page, 'vq-folder', key);
    const close = () => {
      this.#folders.delete(key);
      takeBack();
    };
    return { key, close };
  }

  async #answer({ key, path: name, signal }: ServedRequest): Promise<ServedResponse> {
    const path = this.#folders.get(key)?.pathOf(name);
    const type = TYPES.get(extname(name).toLowerCase());
    if (path === undefined || type === undefined) return { status: 404, headers: {} };
    const { size } = await stat(path);
    const headers = { 'content-type': type, 'content-length': String(size) };
    return { status: 200, headers, body: createReadStream(path, { signal }) };
  }
}
