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
  const word = useRef({ typed: '', at: 0 });
  const settle = (): void => {
    word.current.typed = '';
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

  /** The browser takes the same digit twice for two words, and would lead from 2 to 20 where 22 is meant. */
  const numberedChoice = ({ key, timeStamp, currentTarget }: KeyboardEvent<HTMLSelectElement>) => {
    const { typed: before, at } = word.current;
    const now = timeStamp - at < WITHIN_WORD_MS ? before + key : key;
    word.current = { typed: now, at: timeStamp };
    if (!/^[0-9]+$/.test(now)) return undefined;
    return [...currentTarget.options].find(({ disabled, text }) => !disabled && text.startsWith(now));
  };
  const onKeyDownCapture = (event: KeyboardEvent<HTMLSelectElement>): void => {
    const { key, ctrlKey, metaKey, altKey } = event;
    if (key === 'Shift') return;
    isLetter.current = key.length === 1 && !ctrlKey && !metaKey && !altKey;
    const numbered = isLetter.current ? numberedChoice(event) : undefined;
    if (numbered) {
      event.preventDefault();
      if (event.target === event.currentTarget) setTyped({ choice: numbered.value });
      else numbered.focus();
    } else if (isLetter.current) setTyped((before) => before && { ...before });
    else settle();
  };
  return {
    shown: typed?.choice,
    take: (choice: string): void => (isLetter.current ? setTyped({ choice }) : choose(choice)),
    handlers: { onKeyDownCapture, onPointerDownCapture: () => void (isLetter.current = false), onBlurCapture: settle },
  };
}
