/** How long the show has been running, or how much time is left, and what the clock says. */
import { text } from '@velmora/core/interface/text/current-text';
import { RotateCcw } from 'lucide';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { button, element, icon, titled, write } from './elements.ts';
import type { PresenterVoice, ShowPart } from './show-part.ts';

/** @param now on the clock of the show */
export function presenterTimes({ settings }: ShowDeck, now: () => number, { command }: PresenterVoice): ShowPart {
  // Without a countdown the timer counts up from zero. With one, it counts down in seconds and
  // goes on below zero.
  const { countdown } = settings;
  const { clock, elapsed, remaining, resetTimer } = text.show;
  const reset = button(resetTimer.label, 'scene-icon-button', () => command({ type: 'reset-timer' }), icon(RotateCcw));
  const [timer, time] = [element('dd', { role: 'timer' }), element('dd')];
  const name = countdown === undefined ? elapsed : remaining;
  const timerRow = element('div', {}, element('dt', {}, name, titled(reset, resetTimer)), timer);
  const clockRow = element('div', { class: 'is-clock' }, element('dt', {}, clock), time);
  const clockTime = new Intl.DateTimeFormat(text.language, { timeStyle: 'short' });
  let startedAt: number | undefined;
  const tick = (): void => {
    write(time, clockTime.format(new Date()));
    // Until the host has told when the timer started, only the time of day is written.
    if (startedAt === undefined) return;
    // The estimate of the host's clock may lag a little behind the start, which then counts as
    // zero seconds.
    const seconds = Math.floor(Math.max(0, now() - startedAt) / 1000);
    const shown = countdown === undefined ? seconds : countdown - seconds;
    // With a countdown of 600, 630 seconds give -30, which is written as −0:30 and marked late.
    // Exactly 0 isn't late yet.
    timerRow.classList.toggle('is-late', shown < 0);
    write(timer, timeWords(shown));
  };
  const ticking = setInterval(tick, 250);
  return {
    element: element('dl', { class: 'presenter-times' }, timerRow, clockRow),
    update({ state }) {
      startedAt = state.timerStartedAt;
      // A reset shows at once instead of at the next tick.
      tick();
    },
    close: () => clearInterval(ticking),
  };
}

/** Such as `12:48`, `1:02:48` or `−0:30`. */
export function timeWords(seconds: number): string {
  // The sign is set apart first, as rounding down a negative number would shift the minutes. 3768
  // gives 1 hour, 62 % 60 = 2 minutes and 48 seconds: 1:02:48.
  const whole = Math.abs(seconds);
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  const parts = hours > 0 ? [hours, String(minutes).padStart(2, '0')] : [minutes];
  return `${seconds < 0 ? '−' : ''}${[...parts, String(whole % 60).padStart(2, '0')].join(':')}`;
}
