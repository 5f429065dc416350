/** Changes of steps that their author tries out: canvas and timeline show them before anything is written. */
import { propertyDraftsOf } from '../property-drafts.ts';
import { windowSession } from '../editor-page.ts';
import { activeSlide } from '../shown-objects.ts';
import { type AnimationChange, commitAnimationChange } from './commits.ts';

const drafts = () => propertyDraftsOf(windowSession().pendingWrites);

/** Null ends the trying. */
export function tryAnimationChange(change: AnimationChange | null): void {
  const slide = activeSlide();
  const edit = slide && change?.(slide);
  if (edit) drafts().change(slide.id, { property: 'transform', edit });
  else drafts().dropDrafts();
}

/** It is painted on until it has landed, whatever is tried out meanwhile. */
export function writeTriedChange(change: AnimationChange): Promise<boolean> {
  return drafts().commit(
    () => true,
    (out) => commitAnimationChange(change, { stays: true, out }),
  );
}
