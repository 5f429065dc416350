/** What an editor of themes does to the pages that stand on what it changes. */
import type { PresentationIdEffects } from '@velmora/core/edits/operation-results';
import { themeOfPage } from '@velmora/core/scene/theme-pages';
import type { LayoutRecord, ThemeMaster } from '@velmora/core/themes/records';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { removalKey } from '../../../shared/document/slide-keys.ts';
import { objectOrderWrites } from '../object-order.ts';
import type { OperationContext } from '../operation-run.ts';
import { slideAsPlanned } from '../slide-edit-context.ts';
import { OperationStaging } from '../staging.ts';
import { idEffects } from '../operation-run.ts';
import { relaySlide } from './relayout-slides.ts';

export interface MasterChange {
  readonly layout: LayoutRecord;
  readonly before: ThemeMaster;
  readonly after: ThemeMaster;
  readonly origin?: unknown;
}

/** Lets the page of a layout follow a change of its master. Nothing when the page stays as it is. */
export function relayoutSlideForMaster(
  handles: SharedDocumentHandles,
  slideId: string,
  { layout, before, after, origin = ORIGINS.themeEdit }: MasterChange,
): PresentationIdEffects | undefined {
  const staged = new OperationStaging(handles);
  if (!staged.slide(slideId)) return undefined;
  const effects = idEffects({});
  const [was, is] = [before, after].map((master) => themeOfPage({ master, layout }));
  relaySlide(staged, slideId, { before: was!, after: is! }, effects);
  if (staged.netEmpty()) return undefined;
  handles.doc.transact(() => staged.commit(), origin);
  return effects;
}

export interface ObjectReplacement {
  readonly from: string;
  readonly to: string;
  /** The new object doesn't show on the slide. */
  readonly hide?: boolean;
}

/**
 * Gives a slide's changes of one inherited object to another that stands for it in the layout, and puts that one over
 * it. The context's theme has both.
 *
 * @returns whether the slide had anything to give
 */
export function moveObjectOverrides(
  handles: SharedDocumentHandles,
  slideId: string,
  { from, to, hide = false }: ObjectReplacement,
  context: OperationContext,
): boolean {
  const staged = new OperationStaging(handles);
  if (!staged.slide(slideId)) return false;
  const run = { handles, context, staged };
  const view = slideAsPlanned(run, slideId);
  if (hide || view.overrides.removed.has(from)) staged.stage([[view.slide, removalKey(to), true]]);
  if (!hide) {
    const changes = Object.entries(view.overridesOf(from)).filter(([key]) => key !== 'placeholder-layout');
    staged.stage(changes.map(([key, value]) => view.overrideWrite(to, key, value)));
    const planned = slideAsPlanned(run, slideId);
    const painted = planned.scene.map(({ id }) => id);
    if (view.overrides.placed.has(from) && painted.includes(from) && painted.includes(to)) {
      const others = painted.filter((id) => id !== to);
      staged.stage(objectOrderWrites(planned, others.toSpliced(others.indexOf(from) + 1, 0, to)));
    }
  }
  if (staged.netEmpty()) return false;
  handles.doc.transact(() => staged.commit(), context.origin);
  return true;
}
