/** Lets a model play one of the Actions in its file. An Action plays while the pointer rests on it. */
import type { ActionLengths } from '@velmora/core/animation/records';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { renderEntryOf } from '../../../session/render-state.ts';
import { editingUnavailable, type RuntimeState } from '../../../session/runtime-state.ts';
import { addedClip, type ClipPlace } from '../../plans/animation/steps/added-cues.ts';
import { auditionEffect } from '../../state/animation/auditions.ts';
import { chooseTimelineItem } from '../../state/animation/chosen-item.ts';
import { effectPlannerOf, listedStep, placeOfNewStep } from '../../state/animation/chosen-effects.ts';
import { commitAnimationChange } from '../../state/animation/commits.ts';
import { runtimeNow, useRuntime, useRuntimeData, windowSession } from '../../state/editor-page.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { useRowFact } from '../moment/row-facts.ts';

const NONE: readonly string[] = [];

export function AddActionMenu() {
  const { label, info, rows } = text.inspector.animate.action;
  // Actions belong to a single model, so no selection and a selection of several both give null
  // and hide the menu.
  const objectId = useRowFact(({ selection }) => (selection.length === 1 ? selection[0]!.id : null));
  const slideId = useRowFact(({ slide }) => slide?.id ?? null);
  // The names come from the render entry of the slide, not from the document, so the menu appears
  // only once the lengths of the Actions are known there.
  const names = useRuntimeData((state) => actionNames(lengthsOf(state, slideId), objectId));
  const isReadOnly = useRuntime(editingUnavailable);
  const reason = useRowFact(({ slide, selection: [object] }) => (slide && object ? heldReason(object.id) : undefined));
  if (objectId === null || names.length === 0) return null;
  return (
    <div className="scene-step-effects">
      <MenuButton
        label={label}
        info={info}
        infoKeys={rows}
        reason={reason}
        disabled={isReadOnly}
        loadSections={() => [{ items: names.map((name) => ({ id: name, label: name })) }]}
        onPreview={(action) => audition(objectId, action)}
        onChoose={(action) => void addAction(objectId, action)}
      />
    </div>
  );
}

/** What the slide's models can play, once their files were read. */
function lengthsOf(state: RuntimeState, slideId: string | null): ActionLengths | undefined {
  return slideId === null ? undefined : renderEntryOf(state, slideId)?.section.animationScene?.actions;
}

/**
 * An object without an entry of its own among the lengths has no Actions, and the menu is left
 * out.
 */
function actionNames(actions: ActionLengths | undefined, objectId: string | null): readonly string[] {
  const own = actions && objectId !== null && ownEntry(actions.lengths, objectId);
  return own ? Object.keys(own) : NONE;
}

/**
 * Asked without a step, so the reason doesn't depend on which one is listed.
 */
function heldReason(objectId: string): string | undefined {
  const slide = activeSlide();
  return slide ? effectPlannerOf(slide, { objectIds: [objectId], stepId: null })?.heldReason() : undefined;
}

/** The clip that its author points at. When he takes it, it's the one that he has seen. */
let pointed: { readonly action: string; readonly cueId: string } | null = null;

/**
 * Keeps one cueId for as long as the same Action is pointed at, so that the clip played and the
 * clip added are the same. Going from one Action to another mints a new id.
 */
function clipOf(objectId: string, action: string) {
  if (pointed?.action !== action) pointed = { action, cueId: mintId('clip', new Set()) };
  return { objectId, ...pointed };
}

/**
 * With null, when no Action is pointed at, or without an active slide, the running audition ends.
 */
function audition(objectId: string, action: string | null): void {
  const slide = activeSlide();
  auditionEffect(action === null || !slide ? null : planned(slide, clipOf(objectId, action)));
}

async function addAction(objectId: string, action: string): Promise<void> {
  auditionEffect(null);
  // The clip is taken before pointed is cleared, so that it keeps the id of the audition. Clearing
  // it gives the next clip a new id even when the same Action is added twice; otherwise both would
  // share one.
  const clip = clipOf(objectId, action);
  pointed = null;
  const slide = activeSlide();
  const stepId = slide && listedStep(slide.id);
  // Without a listed step the clip gets a new step, which is played after the commit. With one,
  // the clip goes into that step and is then chosen in the timeline.
  if (!slide || !stepId) {
    await commitAnimationChange((now) => planned(now, clip), { preview: true, step: 'addAction' });
    return;
  }
  const isAdded = await commitAnimationChange((now) => planned(now, clip), { stays: true, step: 'addAction' });
  // Only after a commit that went through: otherwise the cueId would name a clip that isn't in the
  // step.
  if (isAdded) chooseTimelineItem({ kind: 'clip', slideId: slide.id, stepId, objectId, cueId: clip.cueId });
}

/**
 * Plans against the slide it is given, with the lengths as they are at that moment, so the
 * audition and the commit can share it. Without lengths there is no plan.
 */
function planned(slide: ResolvedSlide, clip: ReturnType<typeof clipOf>) {
  const actions = lengthsOf(runtimeNow(), slide.id);
  return actions ? addedClip(slide, clip, placeOfClip(slide), actions) : null;
}

/** In the selected step where its playhead stands. A step that isn't timed has none: the clip begins with it. */
function placeOfClip(slide: ResolvedSlide): ClipPlace {
  const stepId = listedStep(slide.id);
  if (stepId === null) return { behind: placeOfNewStep(slide) };
  const { scope } = windowSession().scopes.getState().editing;
  // The playhead counts only if the step being edited is the listed one. If it stands at 1.5 in
  // another step, the comparison is false and the time becomes 0, as it does when the scope has no
  // time.
  return { stepId, time: (scope.kind === 'step' && scope.stepId === stepId && scope.time) || 0 };
}
