/**
 * Finds the texts of the slide that don't fit. They have to be measured for that, so it waits until the slide has come to
 * rest: nobody needs to know in the middle of a gesture, or while typing.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { type FoundTexts, overflowingTexts } from '../../../slide-text/overflow.ts';
import { forgetLetters } from '../../../slide-text/missing-letters.ts';
import type { CanvasContext } from '../canvas-context.ts';

const REST_MS = 250;

/** @returns what ends it */
export function watchOverflow({ store, surface, edits }: CanvasContext): () => void {
  let rest: ReturnType<typeof setTimeout> | undefined;
  const known: FoundTexts = new Map();
  const look = (): void => {
    const slide = surface.dom?.section;
    if (store.getState().gesture) return wait();
    const overflowing = slide?.isConnected ? overflowingTexts(slide, edits.text.now(), known) : [];
    if (!sameData(overflowing, store.getState().overflowing)) store.setState({ overflowing });
  };
  const wait = (): void => {
    clearTimeout(rest);
    rest = setTimeout(look, REST_MS);
  };
  const unsubscribe = store.subscribe((state, before) => {
    if (state.objects !== before.objects || state.gesture !== before.gesture) wait();
  });
  const fontsCame = (): void => {
    known.clear();
    forgetLetters();
    wait();
  };
  document.fonts.addEventListener('loadingdone', fontsCame);
  wait();
  return () => {
    clearTimeout(rest);
    unsubscribe();
    document.fonts.removeEventListener('loadingdone', fontsCame);
  };
}
