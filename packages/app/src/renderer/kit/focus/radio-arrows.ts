/**
 * Which of several radio buttons an arrow key goes to. Every arrow key has an answer, with or without Shift: left to
 * itself, the browser would move on and press the button that it reaches.
 */
const STEPS: Readonly<Record<string, 1 | -1>> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** @param index of the focused button among `count` that can be pressed; it goes round at the ends */
export function radioArrowTarget(key: string, index: number, count: number): number | undefined {
  const step = Object.hasOwn(STEPS, key) ? STEPS[key] : undefined;
  return step === undefined || count === 0 ? undefined : (index + step + count) % count;
}
