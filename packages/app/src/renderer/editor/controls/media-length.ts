import { useEffect, useState } from 'react';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';

/**
 * How long a file plays, in seconds. Null while that isn't known, and for files that can't be read. Of films that the page
 * can't play the host knows the length.
 */
export function useMediaLength(kind: 'audio' | 'video', source: string | null): number | null {
  const [known, setKnown] = useState<{ readonly source: string; readonly duration: number } | null>(null);
  useEffect(() => {
    if (!source) return undefined;
    const media = document.createElement(kind);
    let isOver = false;
    const read = () => {
      const { duration } = media;
      if (Number.isFinite(duration) && duration > 0) setKnown({ source, duration });
    };
    const ask = async () => {
      const sessionId = runtimeNow().snapshot?.sessionId;
      if (sessionId === undefined) return;
      const duration = await mediaBridge()
        .movieLength({ sessionId, source })
        .catch(() => null);
      if (duration !== null && !isOver) setKnown({ source, duration });
    };
    const fail = () => void ask();
    media.muted = true;
    media.preload = 'metadata';
    media.addEventListener('loadedmetadata', read);
    media.addEventListener('durationchange', read);
    media.addEventListener('error', fail);
    media.src = source;
    return () => {
      isOver = true;
      media.removeEventListener('error', fail);
      media.removeEventListener('loadedmetadata', read);
      media.removeEventListener('durationchange', read);
      media.removeAttribute('src');
      media.load(); // lets go of the file
    };
  }, [kind, source]);
  return known?.source === source ? known.duration : null;
}
