/** The slide's animation as far as its objects can play it, with everything that can't be told. */
import { validatePresentationAnimation, type FittedAnimation } from '../../animation/checks/fit-to-objects.ts';
import type { AnimationIssue } from '../../animation/records.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { KeyPath } from '../../messages/author-message.ts';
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

function pushAnimationIssue(context: SlideInheritance, issue: AnimationIssue): void {
  const { issues, path, slide, keptWords } = context;
  const { code, message, at, objectId } = issue;
  const target = { slideId: slide.id, ...(objectId !== undefined && { objectId }) };
  pushIssue(issues, 'warning', 'velc', code, message, [...path, ...wayInFile(at, keptWords)], { target });
}

/** The way to a value with its object as the file calls it: words that were kept go by the name of their block. */
function wayInFile(at: KeyPath, names: ReadonlyMap<string, string>): KeyPath {
  const place = at[0] === 'initial' ? 1 : 3;
  const target = at[place];
  if (names.size === 0 || typeof target !== 'string') return at;
  const [objectId = '', ...parameter] = target.split('.');
  const name = names.get(objectId);
  return name === undefined ? at : at.with(place, [name, ...parameter].join('.'));
}
