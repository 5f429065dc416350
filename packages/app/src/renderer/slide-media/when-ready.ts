/** Settles once a medium has a picture or a tone to show, or never will have one: nobody waits for a broken file. */
const EVENTS = ['loadeddata', 'seeked', 'error', 'emptied', 'suspend'] as const;

/** @param waiters whoever takes the element back calls them */
export function whenMediaReady(media: HTMLMediaElement, waiters: Set<() => void>): Promise<void> {
  return new Promise((settle) => {
    const end = (): void => {
      waiters.delete(end);
      for (const name of EVENTS) media.removeEventListener(name, look);
      settle();
    };
    const look = (): void => {
      if (isReady(media)) end();
    };
    waiters.add(end);
    for (const name of EVENTS) media.addEventListener(name, look);
    look();
  });
}

function isReady(media: HTMLMediaElement): boolean {
  const { error, readyState, seeking, networkState, currentTime, buffered } = media;
  if (error || !media.hasAttribute('src')) return true;
  if (readyState >= HTMLMediaElement.HAVE_CURRENT_DATA && !seeking) return true;
  const isIdle = networkState === HTMLMediaElement.NETWORK_IDLE;
  const isLoaded = Array.from({ length: buffered.length }, (_, at) => at).some(
    (at) => buffered.start(at) <= currentTime && currentTime <= buffered.end(at),
  );
  return isIdle && !isLoaded;
}
