/** Which values before the first step are there only because an object enters later. */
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
