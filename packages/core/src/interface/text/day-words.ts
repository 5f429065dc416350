/**
 * How a day near today is called. Days are those of the calendar where the author is: a minute before midnight is
 * yesterday soon after it. Callers put "today" and its like into words of their own.
 */
import { text } from './current-text.ts';

export type RelativeDay = 'today' | 'yesterday' | 'tomorrow' | { readonly words: string };

/** `short` and `long` name the weekday, where the day is less than a week away. */
export type WeekdayStyle = 'short' | 'long';

export function pastDayWords(time: Date, now = new Date(), style: WeekdayStyle = 'short'): RelativeDay {
  const days = daysBetween(time, now);
  if (days <= 0) return 'today';
  return days === 1 ? 'yesterday' : { words: dayWords(time, now, days < 7 ? style : undefined) };
}

export function futureDayWords(time: Date, now = new Date()): RelativeDay {
  const days = daysBetween(now, time);
  if (days <= 0) return 'today';
  return days === 1 ? 'tomorrow' : { words: dayWords(time, now, days < 7 ? 'long' : undefined) };
}

function dayWords(time: Date, now: Date, weekday: WeekdayStyle | undefined): string {
  if (weekday) return new Intl.DateTimeFormat(text.language, { weekday }).format(time);
  const isThisYear = time.getFullYear() === now.getFullYear();
  const day = { day: 'numeric', month: 'long' } as const;
  return new Intl.DateTimeFormat(text.language, isThisYear ? day : { ...day, year: 'numeric' }).format(time);
}

/** Noon to noon, since a day in which clocks are changed is an hour longer or shorter. */
function daysBetween(from: Date, to: Date): number {
  const noon = (time: Date) => new Date(time.getFullYear(), time.getMonth(), time.getDate(), 12).getTime();
  return Math.round((noon(to) - noon(from)) / 86_400_000);
}
