import { useEffect, useState } from 'react';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';

export interface MediaLength {
  /** In seconds. Null while it isn't known, and for files that can't be read. */
  readonly duration: number | null;
  /** The page can't decode the film's picture: the host draws it. */
  readonly pictureless: boolean;
}

const UNKNOWN: MediaLength = { duration: null, pictureless: false };

/** How long a file plays. Of films that the page can't play the host knows the length. */
export function useMediaLength(kind: 'audio' | 'video', source: string | null): MediaLength {
  const [known, setKnown] = useState<MediaLength & { readonly source: string | null }>({ ...UNKNOWN, source: null });
  useEffect(() => {
    if (!source) return undefined;
    return followMediaLength(kind, source, (length) => setKnown({ source, ...length }));
  }, [kind, source]);
  return known.source === source ? known : UNKNOWN;
}

/** @param told again when more of the file is known */
export function followMediaLength(
  kind: 'audio' | 'video',
  source: string,
  told: (length: MediaLength) => void,
): () => void {
  const media = document.createElement(kind);
  let isOver = false;
  const read = () => {
    const { duration } = media;
    if (media.readyState < media.HAVE_METADATA) return;
    if (media instanceof HTMLVideoElement && media.videoWidth === 0) {
      fail();
      return;
    }
    if (Number.isFinite(duration) && duration > 0) told({ duration, pictureless: false });
  };
  const ask = async () => {
    const sessionId = runtimeNow().snapshot?.sessionId;
    if (sessionId === undefined) return;
    const duration = await mediaBridge()
      .movieLength({ sessionId, source })
      .catch(() => null);
    if (!isOver) told({ duration, pictureless: kind === 'video' });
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
}
