/** The page in which the pictures of models are mended. It knows no model: it gets lists of numbers, and pictures. */
import { type MapPicture, packed, type RepackRequest, unpacked } from '../../shared/model-pictures.ts';
import { repackIslands } from './repack-islands.ts';
import { rewriteMaps } from './rewrite-maps.ts';

const WORK = {
  repack: (request: unknown) => repackIslands(request as RepackRequest),
  rewriteMaps: (maps: unknown) => rewriteMaps(maps as readonly MapPicture[]),
};

/** The request lies in the file that the page was given. */
async function mendPictures(name: keyof typeof WORK): Promise<Blob> {
  const [file] = document.querySelector('input')!.files!;
  const answer = await WORK[name](unpacked(new Uint8Array(await file!.arrayBuffer())));
  return new Blob([packed(answer) as Uint8Array<ArrayBuffer>]);
}

Object.assign(globalThis, { mendPictures });
