/** All slides fitted to another slide size: whatever stands on them is moved and scaled, and nothing is lost. */
import { transformAnimationValue, transformedAnimation } from '@velmora/core/edits/animation-values';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { fitTransform, readRescaleRequest, type Rescaling, rescaledBackground } from '@velmora/core/edits/slide-size';
import { rescaledEntries } from '@velmora/core/edits/theme-slide-size';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { DEFAULT_UNIT_SCALE } from '@velmora/core/objects/geometry/space-matrices';
import { spaceParentType } from '@velmora/core/objects/parents';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { ThemeMaster } from '@velmora/core/themes/records';
import type { Applier } from '../operation-run.ts';
import { slideAsPlanned } from '../slide-edit-context.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';

/**
 * Works on every slide in the staged order, so slides inserted earlier in a batch are rescaled
 * too.
 */
export const rescaleSlides: Applier<'rescaleSlides'> = ({ rescale }, run) => {
  // Where no other theme is landing, both masters are the same and models grow by the plain
  // factor.
  const { theme, landing = theme } = run.context;
  const rescaling = rescalingOf(rescale, ['rescaleSlides', 'rescale'], theme.master, landing.master);
  for (const { id } of run.staged.navigation.slides) {
    const view = slideAsPlanned(run, id);
    const { record } = view.projection;
    // The scene comes last, so where an inherited object and one of the scene have the same stored
    // name, the map keeps the one of the scene.
    const objects = [...view.inherited.values(), ...view.scene];
    // Keyed by stored name, since the record's entries and animation targets are looked up by it.
    const shown = new Map(objects.map((object) => [view.storedName(object.id), object]));
    stageSlideRecord(run.staged, id, record, rescaledSlide(record, shown, { ...rescaling, slide: id }));
  }
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  return {};
};

/** The way from one size to the other, with what models grow by under another master. */
export function rescalingOf(request: unknown, at: KeyPath, from: ThemeMaster, to: ThemeMaster): Rescaling {
  const { policy, ...sizes } = readRescaleRequest(request, at);
  // One factor serves both directions, so shapes keep their proportions; the policy decides which.
  const fit = fitTransform(sizes.from, sizes.to, policy);
  const { unitScale = DEFAULT_UNIT_SCALE } = from;
  // Growth makes up for a different unit scale. At a factor of 0.8, equal scales give 0.8, while a
  // target master with twice the scale gives 1.6.
  return { fit, growth: (fit.factor * (to.unitScale ?? DEFAULT_UNIT_SCALE)) / unitScale };
}

/**
 * The record on the new slide.
 *
 * @param shown the objects of the slide by the names under which the record speaks of them
 */
export function rescaledSlide(
  record: SlideRecord,
  shown: ReadonlyMap<string, SlideObject>,
  rescaling: Rescaling,
): SlideRecord {
  const typeOf = (id: string): unknown => shown.get(id)?.type;
  // Missing steps are passed as an empty list, and the result is written back below only if the
  // record had steps, so a slide without them doesn't gain an empty list.
  const animation = transformedAnimation({ ...record, steps: record.steps ?? [] }, (target, value) => {
    const object = shown.get(target.objectId);
    // Whether the object has a space parent is passed on with each value. A target that isn't
    // among the shown objects counts as having none.
    const hangs = object !== undefined && spaceParentType(object, typeOf) !== undefined;
    return transformAnimationValue(target, value, object, { scale: rescaling }, hangs);
  });
  // Optional parts are spread in only where they exist, so no key is added with an undefined
  // value. Text and other fields are carried over unchanged.
  return {
    ...record,
    objects: rescaledEntries(record.objects, rescaling, shown),
    ...(record.background && { background: rescaledBackground(record.background, rescaling) }),
    ...(animation.initial && { initial: animation.initial }),
    ...(record.steps && { steps: animation.steps }),
  };
}
