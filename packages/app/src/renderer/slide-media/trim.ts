/** Plays a part of a sound or a video: from where the part begins, and at its end it stops or begins again. */
import { followTime, type MediaPart, partOfMedia } from './media-time.ts';

/** @returns what ends it */
export function applyTrim(media: HTMLMediaElement, trim: MediaPart | undefined, loops: boolean): () => void {
  if (!trim) return () => undefined;
  const toStart = (): void => void (media.currentTime = partOfMedia(media, trim).start);
  const check = (): void => {
    const { start, end } = partOfMedia(media, trim);
    const length = end - start;
    if (length <= 0) media.pause();
    else if (media.currentTime < start) toStart();
    else if (media.currentTime >= end) {
      if (loops) media.currentTime = start + ((media.currentTime - end) % length);
      else {
        if (media.currentTime > end) media.currentTime = end;
        media.pause();
      }
    }
  };
  const begin = (): void => {
    const { start, end } = partOfMedia(media, trim);
    if (end <= start) media.pause();
    else if (media.currentTime < start || media.currentTime >= end) toStart();
  };
  const again = (): void => {
    const { start, end } = partOfMedia(media, trim);
    if (!loops || end <= start) return;
    toStart();
    media.play().catch(() => undefined); // the browser may want a press first
  };
  // The element would begin again at the start of its file.
  media.loop = false;
  toStart();
  media.addEventListener('play', begin);
  media.addEventListener('ended', again);
  const stop = followTime(media, {
    check,
    isClose: (margin) => media.currentTime >= partOfMedia(media, trim).end - margin,
  });
  return () => {
    stop();
    media.removeEventListener('play', begin);
    media.removeEventListener('ended', again);
    media.loop = loops;
  };
}
