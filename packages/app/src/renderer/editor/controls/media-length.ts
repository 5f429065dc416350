import { useEffect, useState } from 'react';

/** How long a file plays, in seconds. Null while that isn't known, and for files that can't be read. */
export function useMediaLength(kind: 'audio' | 'video', source: string | null): number | null {
  const [known, setKnown] = useState<{ readonly source: string; readonly duration: number } | null>(null);
  useEffect(() => {
    if (!source) return undefined;
    const media = document.createElement(kind);
    const read = () => {
      const { duration } = media;
      if (Number.isFinite(duration) && duration > 0) setKnown({ source, duration });
    };
    media.muted = true;
    media.preload = 'metadata';
    media.addEventListener('loadedmetadata', read);
    media.addEventListener('durationchange', read);
    media.src = source;
    return () => {
      media.removeEventListener('loadedmetadata', read);
      media.removeEventListener('durationchange', read);
      media.removeAttribute('src');
      media.load(); // lets go of the file
    };
  }, [kind, source]);
  return known?.source === source ? known.duration : null;
}
