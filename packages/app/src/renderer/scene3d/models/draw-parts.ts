/**
 * What of a placed model is drawn together, at one opacity. Most models are one part; letters that come and go one by
 * one are many.
 */
import type { Material, Object3D } from 'three';

export interface DrawPart {
  /** Carries the whole model to its place. */
  readonly holder: Object3D;
  /** What the part draws. */
  readonly roots: readonly Object3D[];
  readonly materials: readonly Material[];
  readonly opacity: number;
  /** A wipe shows some of it. */
  readonly isWiped?: boolean;
  /** The standard deviation of its blur, in the units of its file. */
  readonly blur?: number;
}
