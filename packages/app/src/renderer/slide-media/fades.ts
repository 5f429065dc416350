/** The loudness of a sound while it plays: it fades in where the part that plays begins, and out where that ends. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { Fades } from '../../shared/show/played-media.ts';
import { followTime, type MediaPart, partOfMedia } from './media-time.ts';

export interface VolumeKeeper {
  /** Sets the loudness anew, after the base volume has changed. */
  apply(): void;
  release(): void;
}

/** @param volume the loudness without the fades, from 0 to 1 */
export function applyVolumeFades(
  media: HTMLMediaElement,
  { fadeIn = 0, fadeOut = 0 }: Fades,
  trim: MediaPart | undefined,
  volume: () => number,
): VolumeKeeper {
  const apply = (): void => {
    const { start, end } = partOfMedia(media, trim);
    const at = media.currentTime;
    const risen = fadeIn > 0 ? (at - start) / fadeIn : 1;
    const left = fadeOut > 0 && Number.isFinite(end) ? (end - at) / fadeOut : 1;
    media.volume = clamp(volume() * clamp(risen, 0, 1) * clamp(left, 0, 1), 0, 1);
  };
  apply();
  if (fadeIn === 0 && fadeOut === 0) return { apply, release: () => undefined };
  const isFading = (margin: number): boolean => {
    const { start, end } = partOfMedia(media, trim);
    return media.currentTime < start + fadeIn || media.currentTime >= end - fadeOut - margin;
  };
  return { apply, release: followTime(media, { check: apply, isClose: isFading }) };
}
