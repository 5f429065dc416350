/**
 * Which of the Actions that play on one model show. Each lies over those that started before it, and hides what they
 * move once it is fully there and moves that too.
 */

/** The clips of which anything shows, in their order: that in which they started. */
export function showingClips<Clip>(
  clips: readonly Clip[],
  /** What the Action moves; nothing when that isn't known. */
  movedBy: (clip: Clip) => readonly (number | string)[] | undefined,
  isWhole: (clip: Clip) => boolean,
  /** Whether an Action of which nothing is known hides all before it. */
  unknownHides = false,
): Clip[] {
  const hidden = new Set<number | string>();
  let isAllHidden = false;
  const showing = clips.toReversed().filter((clip) => {
    const moved = movedBy(clip);
    const shows = !isAllHidden && !moved?.every((part) => hidden.has(part));
    if (isWhole(clip)) {
      if (!moved && unknownHides) isAllHidden = true;
      for (const part of moved ?? []) hidden.add(part);
    }
    return shows;
  });
  return showing.reverse();
}
