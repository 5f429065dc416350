/**
 * The effects that an author picks by name for words that come in or go out piece by piece. Each is a whole look, so that
 * nothing of an earlier choice stays behind; a motion with any other look is the author's own.
 */
import { sameData } from '../../base/data/plain-data.ts';
import { TEXT_MOTION_DEFAULTS, TEXT_MOTION_LOOKS, type TextMotionLook } from '../../objects/motion-defaults.ts';
import type { TextMotionKind, TextMotions } from '../../objects/records/text-motion.ts';

type AnyMotion = TextMotions[TextMotionKind];

/** What differs from a piece that only fades, in the order in which the effects are offered. */
const NAMED_LOOKS: Readonly<Record<TextMotionKind, Readonly<Record<string, Partial<TextMotionLook>>>>> = {
  enter: {
    cut: {},
    fade: {},
    rise: { offset: { x: 0, y: 1 } },
    drop: { offset: { x: 0, y: -1 } },
    scale: { scale: 0 },
    rotate: { rotation: -90 },
    blur: { blur: 0.5 },
    wipe: { opacity: 1, wipe: 0 },
  },
  exit: {
    cut: {},
    fade: {},
    sink: { offset: { x: 0, y: 1 } },
    rise: { offset: { x: 0, y: -1 } },
    scale: { scale: 0 },
    rotate: { rotation: 90 },
    blur: { blur: 0.5 },
  },
};

export const namedLooks = (kind: TextMotionKind): readonly string[] => Object.keys(NAMED_LOOKS[kind]);

/** The name of the motion's effect; nothing for a look of the author's own. */
export function namedLookOf(kind: TextMotionKind, motion: AnyMotion): string | undefined {
  const look = 'from' in motion ? motion.from : motion.to;
  const isCut = motion.interpolation === 'hold';
  return namedLooks(kind).find((name) => (name === 'cut') === isCut && sameData(lookNamed(kind, name), look));
}

/** The motion with another effect. How its pieces move stays, unless they jumped or are to jump. */
export function withNamedLook(kind: TextMotionKind, motion: AnyMotion, name: string): AnyMotion {
  const { interpolation = TEXT_MOTION_DEFAULTS.interpolation } = motion;
  const moves = interpolation === 'hold' ? TEXT_MOTION_DEFAULTS.interpolation : interpolation;
  return {
    ...motion,
    [TEXT_MOTION_LOOKS[kind].look]: lookNamed(kind, name),
    interpolation: name === 'cut' ? 'hold' : moves,
  };
}

function lookNamed(kind: TextMotionKind, name: string): TextMotionLook {
  return { ...TEXT_MOTION_LOOKS[kind].defaults.look, ...NAMED_LOOKS[kind][name] };
}
