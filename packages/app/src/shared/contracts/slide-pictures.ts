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
};
