/** The frame of a movie that stands for it until it plays: the author's choice, else where it begins. */
import type { ResourceReference } from '../base/names/resource-keys.ts';
import type { SceneNode } from './node-types.ts';

export interface MovieFrame {
  readonly target: ResourceReference;
  /** In seconds. */
  readonly time: number;
}

/** Nothing for what isn't a movie, and for movies with a picture of their own. */
export function movieFrameOf(node: SceneNode): MovieFrame | undefined {
  if (node.type !== 'video' || !node.target || node.poster) return undefined;
  return { target: node.target, time: node.posterTime ?? node.mediaTrim?.start ?? 0 };
}
