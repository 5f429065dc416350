/** What is asked of those who make models of letters. */
import type { FaceDescriptor } from '@velmora/core/media/fonts/face-matching';
import type { LetterRun } from '../../../../shared/letters/placed-letters.ts';

export interface LettersRequest {
  readonly runs: readonly LetterRun[];
  /** All that the runs may need, of all families that they name. */
  readonly faces: readonly LetterFace[];
  /** The font size of the text, in pixels: one unit of the model. */
  readonly size: number;
  /** In font sizes. */
  readonly depth: number;
  readonly bevel: number;
}

export interface LetterFace extends FaceDescriptor {
  readonly family: string;
  readonly bytes: Uint8Array;
}
