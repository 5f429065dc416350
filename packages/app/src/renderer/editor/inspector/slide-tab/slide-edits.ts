/** The slides that the settings of the inspector act on, and the one way in which they change them. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { MomentDraft } from '@velmora/core/render/moment';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { editingUnavailable, type RuntimeState } from '../../../session/runtime-state.ts';
import { windowSession, runtimeNow, useRuntimeData } from '../../state/editor-page.ts';
import { type PropertyDraft, propertyDraftsOf } from '../../state/property-drafts.ts';

/** Those that are selected in the list of slides, in the order of the presentation. */
export function chosenSlides({ snapshot }: Pick<RuntimeState, 'snapshot'>): readonly ResolvedSlide[] {
  if (!snapshot) return [];
  const { presentation, selection } = snapshot.document;
  const chosen = new Set([selection.activeSlideId, ...selection.selectedSlideIds]);
  return presentation.slides.filter(({ id }) => chosen.has(id));
}

/** Something that each of them has, as plain data. */
export function useChosenSlides<Value>(read: (slide: ResolvedSlide) => Value): readonly Value[] {
  return useRuntimeData((state) => chosenSlides(state).map(read));
}

/** A value of several slides. */
export interface Shared<Value> {
  /** That of the first one where they differ. */
  readonly value: Value;
  readonly mixed: boolean;
}

/** @param values one at least */
export function shared<Value>(values: readonly Value[]): Shared<Value> {
  const [value] = values as readonly [Value];
  return { value, mixed: values.some((each) => !sameData(each, value)) };
}

export interface SlidesEditOptions {
  /** Instead of those that are selected now. */
  readonly slideIds?: readonly string[];
  /** What was tried out and is now being written. */
  readonly drafted?: PropertyDraft['property'];
}

/** Plans the edit from the slides as they are at its turn. It is dropped when one of them is gone by then. */
export function editSlides(
  plan: (slides: readonly ResolvedSlide[]) => OperationRecord | null,
  { slideIds = chosenSlides(runtimeNow()).map(({ id }) => id), drafted }: SlidesEditOptions = {},
): CommitAnswer {
  if (editingUnavailable(runtimeNow())) return false;
  const { pendingWrites, submitEdit } = windowSession();
  const isDrafted = ({ slideId, objectId, property }: PropertyDraft): boolean =>
    objectId === null && property === drafted && slideIds.includes(slideId);
  return propertyDraftsOf(pendingWrites).commit(isDrafted, (out) =>
    submitEdit(
      ({ document }) => {
        const chosen = new Set(slideIds);
        const slides = document.presentation.slides.filter(({ id }) => chosen.has(id));
        return slides.length === chosen.size ? plan(slides) : null;
      },
      undefined,
      undefined,
      out && { out },
    ),
  );
}

type DraftValue<Property, Draft = MomentDraft> = Draft extends {
  readonly property: infer Names;
  readonly value: infer V;
}
  ? Property extends Names
    ? V
    : never
  : never;

/** Shows a value on the canvas while it is tried out. Only the shown slide is there to show it. */
export function previewSlide<Property extends MomentDraft['property']>(
  property: Property,
  value: DraftValue<Property> | null,
): void {
  const [slide, another] = chosenSlides(runtimeNow());
  if (!slide || another) return;
  propertyDraftsOf(windowSession().pendingWrites).change(slide.id, { property, value });
}
