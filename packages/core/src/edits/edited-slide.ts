/**
 * What an operation does to a slide is said once, as a function from records to records. A preview shows the outcome,
 * and the host writes what differs from before: so nothing jumps when the edit has arrived.
 *
 * `transform-objects.ts` is the first that is made like this, and new ones follow it.
 */
import type { SlideObject } from '../scene/resolution-types.ts';
import type { SceneContext } from '../scene/types.ts';
import type { SlideAnimation } from './animation-values.ts';

/** A slide as its author sees it. */
export interface EditedSlide extends Pick<SceneContext, 'defaultScale' | 'textStyles' | 'textNeeds'> {
  /** Absent for the pages of a theme, which refusals call by other names. */
  readonly slideId?: string;
  readonly objects: readonly SlideObject[];
  /** As it is written. Most edits don't ask for it. */
  readonly animation: () => SlideAnimation;
}

export interface SlideOutcome {
  /** Those that nothing happened to are the very same ones. */
  readonly objects: readonly SlideObject[];
  /** Absent while it stays as it is. */
  readonly animation?: SlideAnimation;
}
