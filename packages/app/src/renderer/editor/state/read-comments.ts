/**
 * Until when the author has read the comments of each presentation, so that what others write later shows as new. It is
 * remembered on this computer: the files of a presentation say nothing about who has read them.
 */
import { keptSetting, rememberKeptSetting } from '../../kit/stored/stored-settings.ts';

const KEY = 'velmora.comments.read';
const MOST_PRESENTATIONS = 100;

/** A time in the form that comments have, or null for a presentation whose comments were never shown here. */
export const commentsReadUntil = (presentationId: string): string | null => timesRead().get(presentationId) ?? null;

export function rememberCommentsRead(presentationId: string, until: string): void {
  const times = timesRead();
  times.delete(presentationId); // the last one read stands last
  times.set(presentationId, until);
  rememberKeptSetting(KEY, JSON.stringify([...times].slice(-MOST_PRESENTATIONS)));
}

function timesRead(): Map<string, string> {
  try {
    const kept: unknown = JSON.parse(keptSetting(KEY) ?? '[]');
    const isTime = (entry: unknown): entry is [string, string] =>
      Array.isArray(entry) && entry.length === 2 && entry.every((part) => typeof part === 'string');
    return new Map(Array.isArray(kept) ? kept.filter(isTime) : []);
  } catch {
    return new Map();
  }
}
