/**
 * Something new that was asked for and isn't there yet: a slide, a copy, a shape and its words, or another page on the
 * canvas. Who asks for it tells here, and whoever has keys or presses for it hears when it has come.
 */
import { canvasSlot } from '../../state/canvas-slots.ts';
import { selectionNow } from '../../state/selection.ts';

const awaited = new Set<symbol>();
/** How many pages are about to be shown. */
let pages = 0;
const followers: (() => void)[] = [];
let release: () => void = () => undefined;

export const isNewAwaited = (): boolean => awaited.size > 0;

export const isPageAwaited = (): boolean => pages > 0;

/**
 * Runs what makes something new and selects it.
 *
 * @param work may let the keys go before it ends, when it turns out to take long
 */
export async function keysAwait<Result>(work: (letKeysGo: () => void) => Result): Promise<Awaited<Result>> {
  const id = Symbol('new');
  awaited.add(id);
  const letKeysGo = (): void => {
    awaited.delete(id);
    setTimeout(letInputGo); // whoever asked for it goes on first
  };
  try {
    return await work(letKeysGo);
  } finally {
    letKeysGo();
  }
}

/** What stands on the canvas goes: keys and presses are meant for the page that comes. */
export function inputAwaitsPage<Result>(shown: Promise<Result>): Promise<Result> {
  void keysAwait(() => pageShown(shown));
  return shown;
}

/** The same for presses alone: a Delete key that is held down would go on deleting after its author has let it go. */
export function pressesAwaitPage<Result>(shown: Promise<Result>): Promise<Result> {
  void pageShown(shown).then(letInputGo);
  return shown;
}

async function pageShown(shown: Promise<unknown>): Promise<void> {
  pages += 1;
  await shown.catch(() => undefined); // told by who asked for it
  await pageDrawn();
  pages -= 1;
}

/** A busy computer may need seconds for a slide. */
export const PATIENCE_MS = 10_000;

/** Settles once the chosen slide is seen, or after a while. */
export async function pageDrawn(): Promise<void> {
  if (isPageDrawn()) return;
  await new Promise<void>((resolve) => {
    const end = (): void => {
      clearTimeout(timer);
      stop?.();
      resolve();
    };
    const timer = setTimeout(end, PATIENCE_MS);
    const stop = canvasSlot('painted')?.subscribe(() => isPageDrawn() && end());
  });
}

/** Another slide may be chosen already than the one that is seen. */
export function isPageDrawn(): boolean {
  const slideId = selectionNow()?.activeSlideId;
  return !slideId || canvasSlot('drawn')?.(slideId) !== null;
}

/** Its author goes on with something else. */
export const awaitNothing = (): void => awaited.clear();

/**
 * For who has keys wait for a field of his own.
 *
 * @param isThere called once nothing is awaited any more
 * @returns false when nothing new is awaited
 */
export function followNew(isThere: () => void): boolean {
  if (awaited.size > 0) followers.push(isThere);
  return awaited.size > 0;
}

/** @param listener called each time when something may have come */
export function whenNewComes(listener: () => void): void {
  release = listener;
}

/** Something may have come. */
export function letInputGo(): void {
  if (awaited.size === 0) for (const isThere of followers.splice(0)) isThere();
  release();
}
