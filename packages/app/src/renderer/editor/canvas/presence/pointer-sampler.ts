/**
 * Where the author points on the slide, for the others who have it open: as fractions of the slide, since they see it at
 * another zoom, and only as often as a pointer needs to be followed.
 */
import type { SlidePointer } from '../../../../shared/contracts/presence.ts';

/** In milliseconds. Between two samples the others see the pointer glide. */
export const POINTER_SAMPLE_INTERVAL = 50;

export interface SamplerClock {
  now(): number;
  /** Answers what stops it. */
  after(milliseconds: number, run: () => void): () => void;
}

const PAGE_CLOCK: SamplerClock = {
  now: () => performance.now(),
  after(milliseconds, run) {
    const timer = setTimeout(run, milliseconds);
    return () => clearTimeout(timer);
  },
};

/** Passes samples on at most once in each interval, the latest one last, and none twice. */
export class PointerSampler {
  readonly #emit: (pointer: SlidePointer | null) => void;
  readonly #clock: SamplerClock;
  #emitted: { readonly pointer: SlidePointer | null; readonly at: number } = { pointer: null, at: -Infinity };
  #latest: SlidePointer | null = null;
  #stopWaiting: (() => void) | undefined;

  constructor(emit: (pointer: SlidePointer | null) => void, clock: SamplerClock = PAGE_CLOCK) {
    this.#emit = emit;
    this.#clock = clock;
  }

  /** @param pointer null as soon as it is on no slide */
  sample(pointer: SlidePointer | null): void {
    this.#latest = pointer && { slide: pointer.slide, x: rounded(pointer.x), y: rounded(pointer.y) };
    const left = this.#emitted.at + POINTER_SAMPLE_INTERVAL - this.#clock.now();
    if (!pointer || (left <= 0 && !this.#stopWaiting)) this.#emitLatest();
    else this.#stopWaiting ??= this.#clock.after(Math.max(0, left), () => this.#emitLatest());
  }

  dispose(): void {
    this.sample(null);
  }

  #emitLatest(): void {
    this.#stopWaiting?.();
    this.#stopWaiting = undefined;
    const pointer = this.#latest;
    if (isSamePointer(pointer, this.#emitted.pointer)) return;
    this.#emitted = { pointer, at: this.#clock.now() };
    this.#emit(pointer);
  }
}

export interface SampledSlide {
  /** The pane around the slide. */
  readonly container: HTMLElement;
  readonly slideHost: HTMLElement;
  /** Null while none is shown on which the others could be. */
  readonly slide: () => string | null;
}

/** @returns what ends it, which takes the pointer off the slide */
export function samplePointerOnSlide(
  { container, slideHost, slide }: SampledSlide,
  sample: (pointer: SlidePointer | null) => void,
): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  const leave = (): void => sample(null);
  const move = ({ clientX, clientY }: PointerEvent): void => {
    const box = slideHost.getBoundingClientRect();
    if (box.width === 0 || box.height === 0) return;
    const shown = slide();
    const [x, y] = [(clientX - box.left) / box.width, (clientY - box.top) / box.height];
    const isOnSlide = x >= 0 && x <= 1 && y >= 0 && y <= 1 && isWithin(container, clientX, clientY);
    sample(shown !== null && isOnSlide ? { slide: shown, x, y } : null);
  };
  // A gesture may keep the events of its pointer to itself.
  container.addEventListener('pointermove', move, { capture: true, signal });
  container.addEventListener('pointerleave', leave, { signal });
  window.addEventListener('blur', leave, { signal });
  document.addEventListener('visibilitychange', () => document.hidden && leave(), { signal });
  return () => {
    listening.abort();
    leave();
  };
}

/** While something is dragged, the pane hears of the pointer outside of it, too. */
function isWithin(container: HTMLElement, x: number, y: number): boolean {
  const { left, top, right, bottom } = container.getBoundingClientRect();
  return x >= left && x <= right && y >= top && y <= bottom;
}

const rounded = (fraction: number): number => Math.round(fraction * 10000) / 10000;

function isSamePointer(a: SlidePointer | null, b: SlidePointer | null): boolean {
  return a === b || (a !== null && b !== null && a.slide === b.slide && a.x === b.x && a.y === b.y);
}
