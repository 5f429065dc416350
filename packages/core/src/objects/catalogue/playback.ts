/** How videos and sounds play. */
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { formatNumber, formatRecord } from '../../values/formats.ts';
import type { PropertyGroup } from './descriptor.ts';
import { fraction, seconds } from './number-domains.ts';
import { PICTURE_FILE, THEME_PICTURE_FILE } from './value-formats.ts';

/**
 * One range for all four fades, from 0 to 60 seconds with both ends allowed. Number formats are
 * kept by range, so the four also share one format.
 */
const fade = seconds(0, 60);

/**
 * Videos and sounds have separate fade properties, and files spell them differently:
 * "audio-fade-in" for a video, "fade-in" for audio. A trim starts at 0 unless it says otherwise,
 * but its end has no default and must be above 0. "startOn" and "loop" take one word each and have
 * no default, so leaving the key out is the only other choice. Volume alone can be animated.
 */
export const playback = {
  poster: {
    types: ['video'], // a web video has one too: it is kept beside its address
    value: PICTURE_FILE,
    themeValue: THEME_PICTURE_FILE,
    animation: false,
  },
  posterTime: {
    types: ['video'],
    numeric: seconds(),
    animation: false,
  },
  mediaTrim: {
    types: ['video', 'audio'],
    value: formatRecord({
      start: { value: formatNumber(seconds()), default: 0 },
      end: { value: formatNumber(seconds(LEAST_POSITIVE)) },
    }),
    animation: false,
  },
  startOn: {
    types: ['video', 'audio', 'web-video'],
    values: ['slide'],
    animation: false,
  },
  loop: {
    types: ['video', 'audio'],
    values: ['repeat'],
    animation: false,
  },
  volume: {
    types: ['video', 'audio'],
    numeric: fraction,
    defaultValue: 1,
    animation: 'number',
  },
  audioFadeIn: {
    types: ['video'],
    numeric: fade,
    defaultValue: 0,
    animation: false,
  },
  audioFadeOut: {
    types: ['video'],
    numeric: fade,
    defaultValue: 0,
    animation: false,
  },
  fadeIn: {
    types: ['audio'],
    numeric: fade,
    defaultValue: 0,
    animation: false,
  },
  fadeOut: {
    types: ['audio'],
    numeric: fade,
    defaultValue: 0,
    animation: false,
  },
} as const satisfies PropertyGroup;
