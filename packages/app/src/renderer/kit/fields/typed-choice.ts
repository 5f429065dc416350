/**
 * Letters that are typed on a closed menu lead from one choice to the next, as from "Icelandic" to "Italian". Only the one
 * that they end at is meant, and it is a single step of the history.
 */
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react';

/** So long the browser takes letters for one word. */
const WITHIN_WORD_MS = 1000;

export function useTypedChoice(choose: (choice: string) => void) {
  /** What the letters have led to so far. A record for each letter, since the browser waits anew. */
  const [typed, setTyped] = useState<{ readonly choice: string } | null>(null);
  const isLetter = useRef(false);
  const settle = (): void => {
    setTyped(null);
    if (typed) choose(typed.choice);
  };
  const settleNow = useEffectEvent(settle);
  useEffect(() => {
    if (!typed) return undefined;
    const end = () => settleNow();
    const timer = setTimeout(end, WITHIN_WORD_MS);
    window.addEventListener('pointerdown', end, { capture: true });
    return () => {
      clearTimeout(timer);
      window.removeEventListener('pointerdown', end, { capture: true });
    };
  }, [typed]);

  const onKeyDownCapture = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): void => {
    if (key === 'Shift') return;
    isLetter.current = key.length === 1 && !ctrlKey && !metaKey && !altKey;
    if (isLetter.current) setTyped((before) => before && { ...before });
    else settle();
  };
  return {
    shown: typed?.choice,
    take: (choice: string): void => (isLetter.current ? setTyped({ choice }) : choose(choice)),
    handlers: { onKeyDownCapture, onPointerDownCapture: () => void (isLetter.current = false), onBlurCapture: settle },
  };
}
