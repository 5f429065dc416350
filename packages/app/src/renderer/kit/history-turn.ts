/**
 * Steps of the presentation's history that were undone or redone a moment ago. Their changes come like those of others;
 * whoever shows them leads the author there, and what he types meanwhile is meant for what they bring.
 */
import type { HistoryDirection } from '../../shared/history-step-names.ts';

/** How long the changes may take until they show, in milliseconds. */
const SHOWN_WITHIN = 300;

interface Turn {
  readonly direction: HistoryDirection;
}

let turns: readonly Turn[] = [];
const listeners = new Set<() => void>();

export async function turning<Answer>(direction: HistoryDirection, turn: () => Promise<Answer>): Promise<Answer> {
  const own = { direction };
  turns = [...turns, own];
  try {
    return await turn();
  } finally {
    setTimeout(() => end(own), SHOWN_WITHIN);
  }
}

export const isTurning = (): boolean => turns.length > 0;

/** Asked once for each change: what follows is somebody's work. */
export function takeTurn(): HistoryDirection | undefined {
  const [first] = turns;
  if (first) end(first);
  return first?.direction;
}

function end(turn: Turn): void {
  if (!turns.includes(turn)) return;
  turns = turns.filter((each) => each !== turn);
  queueMicrotask(() => listeners.forEach((listener) => listener())); // whoever shows the change is in the middle of it
}

export function followTurns(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
