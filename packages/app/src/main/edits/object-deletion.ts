/**
 * Objects taken off a slide, with their words and their animation.
 *
 * An own object is marked as deleted and stays where it is, so that an undo or what somebody else does at the same time
 * finds it. An inherited one is hidden on this slide. Words that the slide kept from an earlier layout go for good.
 */
import { DELETED } from '../../shared/document/layout.ts';
import { generationIn } from '../../shared/document/element-registry.ts';
import { animationKeysOfObjects } from '../../shared/document/read-animation.ts';
import { hidingValue } from '../../shared/document/read-slide.ts';
import { overrideKey, placementKey, removalKey } from '../../shared/document/slide-keys.ts';
import type { SlideEditContext } from './slide-edit-context.ts';
import type { StagedWrite } from './staged-values.ts';
import { keepExitsApart } from './step-removal.ts';

/** @param ids the objects and everything that stands in their groups */
export function stageDeletion(view: SlideEditContext, ids: readonly string[]): void {
  const { staged, slide } = view;
  const names = new Set(ids.map((id) => view.storedName(id)));
  const animation = animationKeysOfObjects(slide, names, staged.reader);
  const emptied = new Set(animation.steps);
  staged.stage([
    ...animation.initial.map((key): StagedWrite => [slide, key, undefined]),
    ...animation.events.map(([step, key]): StagedWrite => [step, key, undefined]),
    ...staged.steps(slide).flatMap(([id, step]): StagedWrite[] => (emptied.has(id) ? [[step, DELETED, true]] : [])),
    ...ids.flatMap((id) => objectWrites(view, id)),
  ]);
  if (emptied.size > 0) keepExitsApart(view);
}

function objectWrites(view: SlideEditContext, id: string): StagedWrite[] {
  const { staged, slide } = view;
  const own = view.ownEntry(id);
  if (own) return [[own, DELETED, true]];
  const name = view.storedName(id);
  const changes = Object.keys(view.overridesOf(id)).map((key): StagedWrite => [
    slide,
    overrideKey(name, key),
    undefined,
  ]);
  const placement: StagedWrite = [slide, placementKey(name), undefined];
  const block = view.textEntry(id);
  if (view.kept.has(id)) return [...(block ? [[block, DELETED, true] as const] : []), ...changes, placement];
  const hidden = block ? hidingValue(generationIn(staged.values(block))) : true;
  return [[slide, removalKey(name), hidden], ...changes, placement];
}
