/** Where the results of Meshy's tasks lie. That host belongs to somebody else, so nobody may tell it a key. */
import { readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Maker } from './maker.ts';

const MEDIA = resolve(import.meta.dirname, '../../fixtures/gallery/media');
const FILES: Readonly<Record<string, string>> = { '/front.jpg': 'window.jpg', '/tree.glb': 'tree.glb' };

export const results: Maker = {
  refusal: ({ path, headers }) => {
    if (headers.authorization !== undefined) return { status: 400, body: 'Only one auth mechanism allowed' };
    return FILES[path] === undefined ? { status: 404, body: 'Not found' } : null;
  },
  usual: ({ path }) => ({ body: [readFileSync(join(MEDIA, FILES[path]!))] }),
};
