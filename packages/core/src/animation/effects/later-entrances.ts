/** When effects bring objects in, and which values before the first step are there only because of that. */
import { Memo } from '../../base/caches/carried.ts';
import type { PlayableSlide } from '../records.ts';
import { presentationAnimationTargetKey } from '../targets.ts';

/** The keys of the targets that the first entrance of their object decides, where that is in a step after the index. */
export function laterEntranceInitials(
  { heldAnimation, initial, steps }: Omit<PlayableSlide, 'objects'>,
  stepIndex: number,
): ReadonlySet<string> {
  const own = heldAnimation?.initial;
  if (!own || !initial) return NONE;
  const first = firstEntrances.get(steps, entrancesOf);
  const stated = new Set(own.map(({ target }) => presentationAnimationTargetKey(target)));
  const later = initial.filter(({ target }) => (first.get(target.objectId) ?? -1) > stepIndex);
  return new Set(later.map(({ target }) => presentationAnimationTargetKey(target)).filter((key) => !stated.has(key)));
}

const NONE: ReadonlySet<string> = new Set();
const firstEntrances = new Memo<PlayableSlide['steps'], ReadonlyMap<string, number>>();

function entrancesOf(steps: PlayableSlide['steps']): ReadonlyMap<string, number> {
  const first = new Map<string, number>();
  for (const [index, { effects = [] }] of steps.entries()) {
    for (const { kind, objectId } of effects) if (kind === 'enter' && !first.has(objectId)) first.set(objectId, index);
  }
  return first;
}

/** By the id of the object, the step whose effect brings it in or takes it out first. */
export function firstPassages(steps: PlayableSlide['steps']): ReadonlyMap<string, string> {
  return passages.get(steps, passagesOf);
}

const passages = new Memo<PlayableSlide['steps'], ReadonlyMap<string, string>>();

function passagesOf(steps: PlayableSlide['steps']): ReadonlyMap<string, string> {
  const first = new Map<string, string>();
  for (const { id, effects = [] } of steps) {
    for (const { kind, objectId } of effects) if (kind !== 'emphasis' && !first.has(objectId)) first.set(objectId, id);
  }
  return first;
}
