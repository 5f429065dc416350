/** Where the results of Meshy's tasks lie. That host belongs to somebody else, so nobody may tell it a key. */
import { readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { madeCharacter } from './made-character.ts';
import type { Maker } from './maker.ts';

const MEDIA = resolve(import.meta.dirname, '../../fixtures/gallery/media');
const shipped = (name: string) => () => readFileSync(join(MEDIA, name));
const FILES: Readonly<Record<string, () => Uint8Array>> = {
  '/front.jpg': shipped('window.jpg'),
  '/tree.glb': shipped('tree.glb'),
  '/rigged.glb': () => madeCharacter({ scale: [0.01, 0.01, 0.01], hasPicture: true }),
  '/walking.glb': () => madeCharacter({ scale: [0.01, 0.01, 0.01] }),
  '/running.glb': () => madeCharacter({ scale: [0.01, 0.01, 0.01], lift: [0, 0.2, 0] }),
  '/animated.glb': () => madeCharacter({ scale: [0.01, 0.01, 0.01], action: 'Robot Dance' }),
};

export const results: Maker = {
  refusal: ({ path, headers }) => {
    if (headers.authorization !== undefined) return { status: 400, body: 'Only one auth mechanism allowed' };
    return FILES[path] === undefined ? { status: 404, body: 'Not found' } : null;
  },
  usual: ({ path }) => ({ body: [Buffer.from(FILES[path]!())] }),
};
