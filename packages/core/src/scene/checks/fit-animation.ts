/** The slide's animation as far as its objects can play it, with everything that can't be told. */
import { validatePresentationAnimation, type FittedAnimation } from '../../animation/checks/fit-to-objects.ts';
import type { AnimationIssue } from '../../animation/records.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { SlideInheritance, SlideObject } from '../resolution-types.ts';

export function fitSlideAnimation(context: SlideInheritance, objects: readonly SlideObject[]): FittedAnimation {
  const { slide, overrides } = context;
  const { initial, steps = [] } = slide;
  const fitted = validatePresentationAnimation({ ...(initial && { initial }), steps }, objects);
  const expected = new Set([...overrides.waiting, ...(slide.unreadObjects ?? [])]);
  for (const issue of fitted.issues) {
    const isExpected = issue.code === 'unknown-object' && expected.has(issue.objectId ?? '');
    if (!isExpected) pushAnimationIssue(context, issue);
  }
  return fitted;
}

export function pushAnimationIssue({ issues, path, slide }: SlideInheritance, issue: AnimationIssue): void {
  const { code, message, at, objectId } = issue;
  const target = { slideId: slide.id, ...(objectId !== undefined && { objectId }) };
  pushIssue(issues, 'warning', 'velc', code, message, [...path, ...at], { target });
}
