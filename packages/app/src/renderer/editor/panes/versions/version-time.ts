/** When a version was saved: the day as authors call it, and the time. */
import { text } from '@velmora/core/interface/text/current-text';
import { pastDayWords } from '@velmora/core/interface/text/day-words';

export function versionTime(created: string, now = new Date()): string {
  const time = new Date(created);
  const day = pastDayWords(time, now, 'long');
  const { today, yesterday } = text.welcome;
  const words = typeof day === 'object' ? day.words : day === 'yesterday' ? yesterday : today;
  return `${words}, ${new Intl.DateTimeFormat(text.language, { hour: 'numeric', minute: '2-digit' }).format(time)}`;
}
