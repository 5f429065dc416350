/** A slide's animation, changed as a whole and written piece by piece: only what differs is staged. */
import type { InitialValue, PresentationStep } from '@velmora/core/animation/records';
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { SlideAnimation } from '@velmora/core/edits/animation-values';
import { renameStepReferences } from '@velmora/core/scene/references';
import { initialValueSource, stepValues } from '../../shared/document/stored-values.ts';
import type { SlideEditContext } from './slide-edit-context.ts';
import type { StagedWrite } from './staged-values.ts';

/** The animation as its author wrote it, with objects named as they are shown. */
export function writtenAnimation({ record: { initial, steps = [] } }: SlideEditContext): SlideAnimation {
  return { ...(initial && { initial }), steps };
}

/**
 * The writes that bring the slide from one animation to the next. Steps that both have are compared piece by piece;
 * steps that come or go are made and deleted elsewhere.
 */
export function animationWrites(view: SlideEditContext, before: SlideAnimation, after: SlideAnimation): StagedWrite[] {
  const writes: StagedWrite[] = [];
  const stored = new Map([...view.kept].filter(([id, name]) => id !== name));
  const diff = (
    entity: StagedWrite[0],
    was: Readonly<Record<string, unknown>>,
    is: Readonly<Record<string, unknown>>,
  ): void => {
    for (const key of new Set([...Object.keys(was), ...Object.keys(is)])) {
      const value = ownEntry(is, key);
      if (!sameData(ownEntry(was, key), value)) writes.push([entity, key, value]);
    }
  };
  if (before.initial !== after.initial) {
    const valuesOf = (initial: readonly InitialValue[] = []): Record<string, unknown> =>
      Object.fromEntries(
        initial.map(({ target, value }) =>
          initialValueSource({ target: { ...target, objectId: view.storedName(target.objectId) }, value }),
        ),
      );
    diff(view.slide, valuesOf(before.initial), valuesOf(after.initial));
  }
  const earlier = new Map(before.steps.map((step) => [step.id, step]));
  const valuesOf = (step: PresentationStep): Record<string, unknown> =>
    stepValues(stored.size > 0 ? renameStepReferences(step, stored) : step);
  const entities = new Map(view.staged.steps(view.slide).map(([id, entity]) => [id, entity]));
  for (const step of after.steps) {
    const was = earlier.get(step.id);
    const entity = entities.get(step.id);
    if (was && entity && was !== step) diff(entity, valuesOf(was), valuesOf(step));
  }
  return writes;
}
