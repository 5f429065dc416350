/**
 * How a day near today is called. Days are those of the calendar where the author is: a minute before midnight is
 * yesterday soon after it. Callers put "today" and its like into words of their own.
 */
import { text } from './current-text.ts';

export type RelativeDay = 'today' | 'yesterday' | 'tomorrow' | { readonly words: string };

/** How weekdays and months are named: days less than a week away are called by their weekday. */
export type NameStyle = 'short' | 'long';

export function pastDayWords(time: Date, now = new Date(), style: NameStyle = 'short'): RelativeDay {
  const days = daysBetween(time, now);
  if (days === 0) return 'today';
  // A clock that was ahead wrote a day to come: its date tells that, its weekday would mean the last one.
  return days === 1 ? 'yesterday' : { words: dayWords(time, now, days < 0 ? Infinity : days, style) };
}

function dayWords(time: Date, now: Date, days: number, style: NameStyle): string {
  if (days < 7) return new Intl.DateTimeFormat(text.language, { weekday: style }).format(time);
  const isThisYear = time.getFullYear() === now.getFullYear();
  const day = { day: 'numeric', month: style } as const;
  return new Intl.DateTimeFormat(text.language, isThisYear ? day : { ...day, year: 'numeric' }).format(time);
}

/** Noon to noon, since a day in which clocks are changed is an hour longer or shorter. */
function daysBetween(from: Date, to: Date): number {
  const noon = (time: Date) => new Date(time.getFullYear(), time.getMonth(), time.getDate(), 12).getTime();
  return Math.round((noon(to) - noon(from)) / 86_400_000);
}
