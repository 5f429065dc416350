/** The slide's animation as far as its objects can play it, with everything that can't be told. */
import { validatePresentationAnimation, type FittedAnimation } from '../../animation/checks/fit-to-objects.ts';
import {
  emptyLoops,
  keyframesAtSameTime,
  orientingPathClashes,
  pointAxisClashes,
} from '../../animation/checks/curve-clashes.ts';
import { exitJoinsEntranceFindings } from '../../animation/effects/entrances.ts';
import { playableAnimation } from '../../animation/effects/expansion.ts';
import type { AnimationIssue, PresentationAnimation } from '../../animation/records.ts';
import { stepSampler } from '../../animation/sampling/step-values.ts';
import { presentationStepSharesClick, repeatCountProblems } from '../../animation/steps/clicks.ts';
import { stepPlace } from '../../animation/targets.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { ResolvedSlide, SlideInheritance, SlideObject } from '../resolution-types.ts';

/**
 * Fits the animation as written to the objects and returns the result, adding a warning for what
 * doesn't fit and for what fits but won't play.
 */
export function fitSlideAnimation(context: SlideInheritance, objects: readonly SlideObject[]): FittedAnimation {
  const { slide, overrides } = context;
  const { initial, steps = [] } = slide;
  const fitted = validatePresentationAnimation({ ...(initial && { initial }), steps }, objects);
  // Objects that overrides still wait for, or that couldn't be read, are known to be absent.
  // Animation aimed at them gives no `unknown-object`, while other problems with it are still
  // told.
  const expected = new Set([...overrides.waiting, ...(slide.unreadObjects ?? [])]);
  for (const issue of fitted.issues) {
    const isExpected = issue.code === 'unknown-object' && expected.has(issue.objectId ?? '');
    if (!isExpected) pushAnimationIssue(context, issue);
  }
  // Judged on the fitted animation, so what has just been dropped isn't told a second time for
  // clashing with something.
  for (const issue of unplayedIssues(fitted.animation, objects)) pushAnimationIssue(context, issue);
  return fitted;
}

/** What is right by itself and yet never plays, because of other things in the animation. */
function unplayedIssues(animation: PresentationAnimation, objects: readonly SlideObject[]): AnimationIssue[] {
  const { steps } = animation;
  // Whether a click is shared depends on the neighbouring steps, so the whole list and the index
  // are passed along.
  const shared = steps.filter(
    ({ repeatCount }, index) => repeatCount !== undefined && presentationStepSharesClick(steps, index),
  );
  return [
    ...keyframesAtSameTime(steps),
    ...pointAxisClashes(steps),
    ...orientingPathClashes(steps),
    ...emptyLoops(steps),
    ...repeatCountProblems(animation, objects).map((problem) => ({ code: 'repeat-count-limit', ...problem })),
    ...shared.map(({ id: stepId }): AnimationIssue => {
      const message = { code: 'animation.repeat-shares-click', values: { step: stepId } } as const;
      return { code: 'repeat-shares-click', stepId, at: stepPlace(stepId, 'repeat-count'), message };
    }),
  ];
}

/** The slide with its effects as curves, so that whoever plays it knows only these. */
export function playableSlide(context: SlideInheritance, slide: ResolvedSlide): ResolvedSlide {
  // A slide with neither effects nor loop starts is returned as the same object, so a comparison
  // by identity sees no change.
  if (slide.steps.every(({ effects, loopStart }) => !effects && loopStart === undefined)) return slide;
  const { master } = context.theme;
  const camera = slide.objects.find((object) => object.type === 'camera');
  // The expansion and the step sampler get the same values. Were they to differ, curves could
  // start from other values than the sampler finds.
  const values = {
    size: master.size,
    defaultScale: slide.defaultScale,
    textStyles: master.textStyles,
    cameraPosition: resolveSlideCamera(master.size, camera).position,
  };
  const { issues, initial, steps, heldAnimation } = playableAnimation(slide, {
    ...values,
    stepSampler: stepSampler(values),
  });
  // The old start values are taken out first. If the expansion returns none, they must not linger
  // in the played slide.
  const { initial: _initial, ...rest } = slide;
  const played = { ...rest, ...(initial && { initial }), steps, ...(heldAnimation && { heldAnimation }) };
  for (const issue of issues) pushAnimationIssue(context, issue);
  // Exits are compared with entrances on the played slide, since the check reads the result of the
  // expansion.
  for (const { issue } of exitJoinsEntranceFindings(played)) pushAnimationIssue(context, issue);
  return played;
}

/**
 * The path in the file and the target can name an object differently: the path uses the name the
 * file has for it, the target keeps the id it has on the slide.
 */
function pushAnimationIssue(context: SlideInheritance, issue: AnimationIssue): void {
  const { issues, path, slide, keptWords } = context;
  const { code, message, at, objectId } = issue;
  const target = { slideId: slide.id, ...(objectId !== undefined && { objectId }) };
  pushIssue(issues, 'warning', 'velc', code, message, [...path, ...wayInFile(at, keptWords)], { target });
}

/** The way to a value with its object as the file calls it: words that were kept go by the name of their block. */
function wayInFile(at: KeyPath, names: ReadonlyMap<string, string>): KeyPath {
  // In `initial`, `logo.opacity` the target is at index 1; in `steps`, `blur`, `curves`,
  // `logo.blur` it is at index 3. A way that ends before that, such as one to a key of the step
  // itself, has no string there and is returned as it is.
  const place = at[0] === 'initial' ? 1 : 3;
  const target = at[place];
  if (names.size === 0 || typeof target !== 'string') return at;
  const [objectId = '', ...parameter] = target.split('.');
  const name = names.get(objectId);
  // Only the part before the first dot is exchanged: if `a` is kept under the name `logo`,
  // `a.blur` becomes `logo.blur`, and a parameter with dots of its own stays whole. `with` copies,
  // so the issue's own way is unchanged.
  return name === undefined ? at : at.with(place, [name, ...parameter].join('.'));
}
