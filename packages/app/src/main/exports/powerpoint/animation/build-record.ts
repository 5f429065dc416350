/** Steps that PowerPoint plays itself, as its "builds": one object comes, leaves or draws attention. */
import type { EffectKind } from '@velmora/core/animation/records';

export interface BuildRecord {
  readonly objectId: string;
  readonly kind: EffectKind;
  /** As authors name it. */
  readonly effect: string;
  /** In seconds. */
  readonly duration: number;
  /** In seconds from the click. */
  readonly time: number;
  /** Present where a cue brings paragraphs of the object, by their numbers. */
  readonly brings?: readonly number[];
  /** PowerPoint can't play what the slide does, but something like it. */
  readonly isSimpler?: true;
}

/** By the id of the step that leads the click. */
export type SlideBuilds = ReadonlyMap<string, readonly BuildRecord[]>;

export const NO_BUILDS: SlideBuilds = new Map();
