/** An answer that a dialog asks for, and asks for again when the author comes back to the window. */
import { useCallback, useEffect, useRef, useState } from 'react';
import { useLatest } from '../latest.ts';

export interface AsyncAnswerOptions<Answer, Failure> {
  /** Ask anew when the window gets the focus. */
  readonly front?: boolean;
  /** Calls back when something outside has changed. Gives what ends it. */
  readonly heard?: ((changed: () => void) => () => void) | undefined;
  readonly failed?: ((error: unknown) => Failure) | undefined;
  /** False for an answer to which more is coming: it is asked for again, less and less often. */
  readonly isWhole?: ((answer: Answer) => boolean) | undefined;
  /** Called after each outcome that counted. */
  readonly settled?: (() => void) | undefined;
}

export interface AsyncAnswer<Answer, Failure> {
  /** `null` until there is one. A failure keeps the answer before it. */
  readonly answer: Answer | null;
  readonly failure: Failure | null;
  readonly settle: (answer: Answer) => void;
}

/** In milliseconds. */
const FIRST_PAUSE = 150;

/**
 * @param load keep the same function for as long as the question is the same; `null` asks nothing
 */
export function useAsyncAnswer<Answer, Failure = never>(
  load: ((fresh: boolean) => Promise<Answer>) | null,
  { front = true, heard, failed, isWhole, settled }: AsyncAnswerOptions<Answer, Failure> = {},
): AsyncAnswer<Answer, Failure> {
  const [state, setState] = useState<{ readonly answer: Answer | null; readonly failure: Failure | null }>({
    answer: null,
    failure: null,
  });
  const requests = useRef(latestRequests());
  const handlers = useLatest({ failed, isWhole, settled });

  useEffect(() => {
    const latest = requests.current;
    if (!load) return undefined;
    let pause = FIRST_PAUSE;
    let timer: number | undefined;
    const ask = async (fresh: boolean) => {
      const number = latest.next();
      window.clearTimeout(timer);
      try {
        const answer = await load(fresh);
        if (!latest.isLatest(number)) return;
        setState({ answer, failure: null });
        if (handlers.current.isWhole?.(answer) === false)
          timer = window.setTimeout(() => void ask(false), (pause *= 2));
      } catch (error) {
        if (!latest.isLatest(number)) return;
        const { failed: told } = handlers.current;
        if (told) setState(({ answer }) => ({ answer, failure: told(error) }));
      }
      handlers.current.settled?.();
    };
    void ask(true);
    const removals = [front && onWindowFocus(() => void ask(true)), heard?.(() => void ask(false))];
    return () => {
      latest.drop();
      window.clearTimeout(timer);
      for (const remove of removals) if (remove) remove();
    };
  }, [load, front, heard, handlers]);

  const settle = useCallback((answer: Answer) => {
    requests.current.drop();
    setState({ answer, failure: null });
  }, []);
  return { ...state, settle };
}

/** Counts requests, since only the outcome of the last one counts. */
export function latestRequests() {
  let count = 0;
  return {
    next: () => (count += 1),
    isLatest: (number: number) => number === count,
    drop: () => void (count += 1),
  };
}

export function onWindowFocus(listener: () => void): () => void {
  const focus = (event: Event) => {
    if (event.target === window) listener();
  };
  window.addEventListener('focus', focus);
  return () => window.removeEventListener('focus', focus);
}
