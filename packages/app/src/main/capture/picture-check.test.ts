/*
 * Checks which lost pictures make an output fail, and that the message names the slide and the
 * kind of picture.
 */
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import type { ExportDocument } from '../output/export-document.ts';
import { refuseUnloadedPictures } from './picture-check.ts';

const gallery = resolve('fixtures/gallery');
/**
 * Files under 'own' can't be found, those under 'other' can. The slide at position 0 has index 3,
 * which is the number the messages must show.
 */
const document = {
  fileKey: 'own',
  fileRoot: '/nowhere',
  auxiliaryFileRoots: [{ key: 'other', root: gallery }],
  slides: [{ index: 3 }] as unknown as ExportDocument['slides'],
};
const refusal = (url: string) =>
  refuseUnloadedPictures([{ slide: 0, url: `vq-file/${url}`, alt: 'Our film' }], document);

test('a picture that should be seen and can’t be is named with its slide; one without a file is no surprise', async () => {
  await expect(refusal('own/stills/web.mp4?v=web&still=1a')).rejects.toThrow(
    'Slide 3: Poster “Our film” can’t be read.',
  );
  await expect(refusal('own/stills/film.webm?v=copy&still=1a')).rejects.toThrow('The poster frame of “film.webm”');
  await expect(refusal('other/media/window.jpg?v=copy')).rejects.toThrow('Image “window.jpg” can’t be read.');
  // Passes because there is no such file, and the next one because its key has no root.
  await refusal('own/media/window.jpg?v=copy');
  await refusal('unknown/media/window.jpg?v=copy');
});
