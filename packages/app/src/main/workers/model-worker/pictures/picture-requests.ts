/** What is asked of those who draw pictures from code, and what they answer. */
import type { FaceDescriptor } from '@velmora/core/media/fonts/face-matching';
import type { PictureSource } from '@velmora/core/objects/records/property-values';

export interface CodeDrawingRequest {
  readonly source: PictureSource;
  /** Refusals stand beside the code while it is typed: they don't tell what to do. */
  readonly live: boolean;
  /** For diagrams only: formulas have letters of their own. */
  readonly fonts?: DiagramFonts | undefined;
}

export interface DiagramFonts {
  readonly labelFont: string;
  /** All that may be used, in the order in which they are tried. */
  readonly families: readonly string[];
  readonly faces: readonly DiagramFace[];
}

export interface DiagramFace extends FaceDescriptor {
  readonly family: string;
  readonly bytes: Uint8Array;
}

export interface CodeDrawing {
  readonly svg: string;
  /** In pixels, as large as it wants to be. */
  readonly width: number;
  readonly height: number;
}
