/**
 * The animation that was copied last, in whichever window. Windows tell each other: on the clipboard it would take the
 * place of copied objects, and nobody could know that it lies there before it is pasted.
 */
import { createStore } from 'zustand/vanilla';
import type { CopiedAnimation } from '../../plans/animation/copying/copy.ts';

interface Copied {
  readonly copy: CopiedAnimation | null;
  /** In milliseconds, to know which of two is the later one. */
  readonly at: number;
}

export const copiedAnimation = createStore<Copied>(() => ({ copy: null, at: 0 }));

let windows: BroadcastChannel | undefined;

// oxlint-disable-next-line unicorn/require-post-message-target-origin -- a channel reaches pages of this origin only
const tell = (copied: Copied): void => windows?.postMessage(copied);

export function keepCopiedAnimation(copy: CopiedAnimation): void {
  const copied = { copy, at: Date.now() };
  copiedAnimation.setState(copied);
  tell(copied);
}

/** A window that opens later asks the others, by telling them that it knows of nothing. */
export function followCopiedAnimation(): void {
  windows = new BroadcastChannel('copied-animation');
  windows.addEventListener('message', ({ data }: MessageEvent<Copied>) => {
    const own = copiedAnimation.getState();
    if (data.at > own.at) copiedAnimation.setState(data);
    else if (data.at < own.at) tell(own);
  });
  tell(copiedAnimation.getState());
}
