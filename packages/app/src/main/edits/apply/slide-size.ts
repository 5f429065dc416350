/** All slides fitted to another slide size: whatever stands on them is moved and scaled, and nothing is lost. */
import { transformAnimationValue, transformedAnimation } from '@velmora/core/edits/animation-values';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { fitTransform, readRescaleRequest, type Rescaling, rescaledBackground } from '@velmora/core/edits/slide-size';
import { rescaledEntries } from '@velmora/core/edits/theme-slide-size';
import type { KeyPath } from '@velmora/core/messages/author-message';
import { DEFAULT_UNIT_SCALE } from '@velmora/core/objects/geometry/space-matrices';
import { spaceParentType } from '@velmora/core/objects/parents';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { ThemeMaster } from '@velmora/core/themes/records';
import type { Applier, OperationRun } from '../operation-run.ts';
import { slideAsPlanned } from '../slide-edit-context.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';

export const rescaleSlides: Applier<'rescaleSlides'> = ({ rescale }, run) => {
  planRescale(run, rescale, ['rescaleSlides', 'rescale'], run.context.theme.master);
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  return {};
};

/**
 * Plans the new size of all slides.
 *
 * @param master that of the theme under which they are shown afterwards
 */
export function planRescale(run: OperationRun, request: unknown, at: KeyPath, master: ThemeMaster): Rescaling {
  const { from, to, policy } = readRescaleRequest(request, at);
  const fit = fitTransform(from, to, policy);
  const { unitScale = DEFAULT_UNIT_SCALE } = run.context.theme.master;
  const growth = (fit.factor * (master.unitScale ?? DEFAULT_UNIT_SCALE)) / unitScale;
  for (const { id } of run.staged.navigation.slides) {
    const rescaling: Rescaling = { fit, growth, slide: id };
    const view = slideAsPlanned(run, id);
    const { record } = view.projection;
    const inherited = new Map(Array.from(view.inherited, ([shown, object]) => [view.storedName(shown), object]));
    const animation = transformedAnimation({ ...record, steps: record.steps ?? [] }, (target, value) => {
      const object = view.hierarchy.get(view.readName(target.objectId));
      const hangs =
        object !== undefined && spaceParentType(object, (each) => view.hierarchy.get(each)?.type) !== undefined;
      return transformAnimationValue(target, value, object, { scale: rescaling }, hangs);
    });
    const after: SlideRecord = {
      ...record,
      objects: rescaledEntries(record.objects, rescaling, inherited),
      ...(record.background && { background: rescaledBackground(record.background, rescaling) }),
      ...(animation.initial && { initial: animation.initial }),
      ...(record.steps && { steps: animation.steps }),
    };
    stageSlideRecord(run.staged, id, record, after);
  }
  return { fit, growth };
}
