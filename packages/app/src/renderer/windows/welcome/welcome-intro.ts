/**
 * The first moments of the greeting: its Markdown is there first, then the set line, while the picture is drawn. Nothing
 * waits for it, and with reduced motion everything stands at once.
 */
import { useLayoutEffect, type RefObject } from 'react';
import { prefersReducedMotion, REDUCED_MOTION_QUERY } from '../../kit/style/motion.ts';
import type { GreetingLine } from './greeting.ts';

/**
 * Both curves are whole cubic-bezier() strings that go straight into the animations as their
 * easing.
 */
export interface BrandMotion {
  readonly flight: string;
  readonly settle: string;
  readonly snapDampingRatio: number;
}

interface IntroStep {
  /** A selector inside of the stage. */
  readonly target: string;
  readonly keyframes: Keyframe[];
  readonly delay: number;
  readonly duration: number;
  readonly easing: string;
}

/** Null when the page lacks them, or has something else under their names. */
function brandMotionTokens(style: Pick<CSSStyleDeclaration, 'getPropertyValue'>): BrandMotion | null {
  // A custom property that isn't set reads as an empty string, which the checks below turn down.
  const value = (name: string) => style.getPropertyValue(`--brand-${name}`).trim();
  const [flight, settle] = [value('ease-flight'), value('ease-settle')];
  const ratio = value('snap-damping-ratio');
  // The ratio needs its own test for emptiness, because Number('') is 0 and would pass as finite.
  if (!isBezier(flight) || !isBezier(settle) || ratio === '' || !Number.isFinite(Number(ratio))) return null;
  return { flight, settle, snapDampingRatio: Number(ratio) };
}

/**
 * Wants exactly four numeric parts: 'cubic-bezier(0.2, 0, 0, 1)' passes, 'ease' yields no parts at
 * all, and a blank between two commas fails although Number would read it as 0.
 */
function isBezier(value: string): boolean {
  const numbers = /^cubic-bezier\(([^)]*)\)$/.exec(value)?.[1]?.split(',') ?? [];
  return numbers.length === 4 && numbers.every((each) => each.trim() !== '' && Number.isFinite(Number(each)));
}

export function useWelcomeIntro(stage: RefObject<HTMLElement | null>, line: GreetingLine, ready: boolean): void {
  // A layout effect starts the animations before the browser paints, so the finished greeting
  // doesn't flash up first.
  useLayoutEffect(() => {
    const element = stage.current;
    const tokens = element && brandMotionTokens(getComputedStyle(element));
    // Leaving here starts nothing, and the elements stand as the stylesheet has them.
    if (!ready || !tokens || prefersReducedMotion()) return undefined;

    // The backwards fill holds the first keyframe during the delay, which keeps the headline
    // invisible until its turn. A selector without a match, such as the note of a later greeting,
    // simply adds no animation.
    const animations = introSteps(tokens, line.id === 'first').flatMap(
      ({ target, keyframes, delay, duration, easing }) =>
        [...element.querySelectorAll(target)].map((each) =>
          each.animate(keyframes, { delay, duration, easing, fill: 'backwards' }),
        ),
    );
    // Finished animations must be left out, because play() would start them again from the
    // beginning.
    const unfinished = () => animations.filter(({ playState }) => playState !== 'finished');
    const followVisibility = () => {
      for (const animation of unfinished()) {
        if (document.hidden) animation.pause();
        else animation.play();
      }
    };
    const reduced = matchMedia(REDUCED_MOTION_QUERY);
    // The event fires in both directions, so only a change towards reduced motion jumps to the
    // end.
    const finish = () => {
      if (reduced.matches) for (const animation of unfinished()) animation.finish();
    };
    // The event reports changes only; this call pauses the intro if the page is hidden from the
    // start.
    followVisibility();
    document.addEventListener('visibilitychange', followVisibility);
    reduced.addEventListener('change', finish);
    return () => {
      document.removeEventListener('visibilitychange', followVisibility);
      reduced.removeEventListener('change', finish);
      for (const animation of animations) animation.cancel();
    };
  }, [stage, line, ready]);
}

/** @param isFirst whoever reads the very first line has more time for its source */
function introSteps({ flight, settle, snapDampingRatio }: BrandMotion, isFirst: boolean): readonly IntroStep[] {
  // The source length sets the timeline. At 900 the source fades from 720 to 900 while the
  // headline comes in at 765, the point at 900 and the note's delay would be 1100; at 1500 the
  // headline starts at 1275.
  const source = isFirst ? 1500 : 900;
  // The exponential is the overshoot of a damped spring, enlarged four times. A ratio of 0.5 gives
  // about 0.163, so the point grows to about 1.65 before it settles at 1; a ratio of 0.8 gives
  // about 1.06.
  const overshoot = 1 + Math.exp((-Math.PI * snapDampingRatio) / Math.sqrt(1 - snapDampingRatio ** 2)) * 4;
  return [
    {
      target: '.welcome-source',
      keyframes: [{ opacity: 1 }, { opacity: 1, offset: 0.8 }, { opacity: 0 }],
      delay: 0,
      duration: source,
      easing: 'linear',
    },
    {
      target: '.welcome-headline',
      keyframes: [{ opacity: 0 }, { opacity: 1 }],
      delay: source * 0.85,
      duration: 260,
      easing: settle,
    },
    {
      target: '.welcome-point',
      keyframes: [{ scale: 0 }, { scale: overshoot, offset: 0.6 }, { scale: 1 }],
      delay: source,
      duration: 420,
      easing: settle,
    },
    {
      target: '.welcome-note',
      keyframes: [{ opacity: 0 }, { opacity: 1 }],
      delay: source + 200,
      duration: 300,
      easing: settle,
    },
    {
      target: '.welcome-drawn',
      keyframes: [{ strokeDashoffset: 1 }, { strokeDashoffset: 0 }],
      delay: 120,
      duration: 1400,
      easing: flight,
    },
  ];
}
