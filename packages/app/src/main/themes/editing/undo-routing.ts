/**
 * The slides and their theme have a history each, and the author has one Undo. Each step is stamped when it is made or
 * turned, and the newest one goes first.
 */
import type { HistoryState } from '../../../shared/contracts/runtime-snapshot.ts';
import type { Direction } from '../../history/session-history.ts';

const STAMP = { undo: 'undoStamp', redo: 'redoStamp' } as const;

export function nextHistory(
  direction: Direction,
  slides: HistoryState,
  theme: HistoryState | undefined,
): 'slides' | 'theme' {
  const stamp = STAMP[direction];
  return (theme?.[stamp] ?? 0) > (slides[stamp] ?? 0) ? 'theme' : 'slides';
}

/** What the author sees of both. */
export function sharedHistory(slides: HistoryState, theme: HistoryState | undefined): HistoryState {
  if (!theme) return slides;
  const [undo, redo] = (['undo', 'redo'] as const).map((direction) =>
    nextHistory(direction, slides, theme) === 'theme' ? theme : slides,
  ) as [HistoryState, HistoryState];
  return {
    canUndo: undo.canUndo,
    canRedo: redo.canRedo,
    ...(undo.undoStamp !== undefined && { undoName: undo.undoName!, undoStamp: undo.undoStamp }),
    ...(redo.redoStamp !== undefined && { redoName: redo.redoName!, redoStamp: redo.redoStamp }),
    ...((undo === theme || undo.undoesTheme) && { undoesTheme: true }),
    ...((redo === theme || redo.redoesTheme) && { redoesTheme: true }),
    ...(slides.inWords && { inWords: sharedHistory(slides.inWords, theme) }),
  };
}
