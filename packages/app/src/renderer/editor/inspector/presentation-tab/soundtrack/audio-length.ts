/*
 * Lets an audio element load only the metadata of a source and turns the duration into text; if
 * loading fails, a small request tells a file that is gone from one that can't be played.
 */
import { text } from '@velmora/core/interface/text/current-text';

/** How long a file plays, as "3:07". "Missing" when it isn't there, empty when it can't be told. */
export function audioLength(source: string): Promise<string> {
  return new Promise((resolve) => {
    const audio = new Audio();
    audio.preload = 'metadata';
    audio.addEventListener('loadedmetadata', () => resolve(playingTime(audio.duration)));
    audio.addEventListener('error', () => {
      void isThere(source).then((found) => resolve(found ? '' : text.soundtrack.files.missing));
    });
    // Set last, when both listeners are in place.
    audio.src = source;
  });
}

function playingTime(seconds: number): string {
  // A stream without a known end has the duration Infinity.
  if (!Number.isFinite(seconds)) return '';
  const whole = Math.round(seconds);
  // 187 seconds give 3:07, and 3725 give 1:02:05; minutes are padded only behind hours.
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  const parts = hours > 0 ? [hours, twoDigits(minutes)] : [minutes];
  return [...parts, twoDigits(whole % 60)].join(':');
}

const twoDigits = (number: number): string => String(number).padStart(2, '0');

/** Asks for the first byte only. */
async function isThere(source: string): Promise<boolean> {
  try {
    const answer = await fetch(source, { headers: { range: 'bytes=0-0' } });
    // An answer may bring the whole file in spite of the range, so the rest is not read.
    await answer.body?.cancel();
    return answer.ok;
  } catch {
    return false;
  }
}
