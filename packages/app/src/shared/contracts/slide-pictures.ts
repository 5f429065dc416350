/** Small pictures of slides, painted while their author rests. They show what a page can't draw in small, such as 3D. */
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export interface SlidePictureRequest extends SessionRequest {
  readonly slideId: string;
  /** Only one that is there already: nothing is painted. */
  readonly kept?: true;
}

export const slidePicturesContract = {
  /** A JPEG of the slide as the window shows it. Null when there is none, or when the slide has changed meanwhile. */
  slidePicture: invoke<(request: SlidePictureRequest) => Uint8Array | null>('slide-picture'),
  /** How the 3D layer of a slide looked: a WebP picture that a page has kept under the digest of what the layer shows. */
  spaceStill: invoke<(key: string) => Uint8Array | null>('space-still'),
  keepSpaceStill: invoke<(key: string, picture: Uint8Array) => void>('keep-space-still'),
};
