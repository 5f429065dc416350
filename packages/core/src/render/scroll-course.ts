/**
 * How two slides scroll past each other. Where the cameras of both follow the same object on a spring, the slides move with
 * the camera: it sets out as fast as it was going already, and the spring of the next slide draws it over there.
 */
import type { AnimationMoment } from '../animation/records.ts';
import { presentationAnimationInterpolated } from '../animation/easing.ts';
import { type SpringConstraint, trailingConstraints } from '../animation/schedule/camera-trail.ts';
import { advancedSpring } from '../animation/schedule/spring-motion.ts';
import { type FramedTransition, transitionFrame } from '../animation/transition-frame.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { clamp } from '../base/numbers/rounding.ts';
import { TRANSITION_DEFAULTS } from '../objects/motion-defaults.ts';
import type { Point, SpacePoint } from '../objects/records/property-values.ts';
import type { SlideSize } from '../themes/records.ts';
import type { AnimationScene } from './animation-scene.ts';
import { cameraSpringsAt } from './camera-springs.ts';

type ScrollTransition = Pick<FramedTransition, 'direction' | 'interpolation'> & { readonly duration: number };

export interface ScrollCourse {
  /** From the slide that is left to the next one, with y pointing up. */
  readonly way: Point;
  /** The camera goes from what it follows on the one slide to the same thing on the other. */
  readonly follows: boolean;
  /** How much of the way is gone, from 0 to 1, when so much of the transition's time has passed. */
  readonly partAt: (progress: number) => number;
}

export function scrollCourse(
  { direction, duration, interpolation = TRANSITION_DEFAULTS.interpolation }: ScrollTransition,
  { width, height }: SlideSize,
  left: { readonly scene: AnimationScene | undefined; readonly moment: AnimationMoment },
  next: AnimationScene | undefined,
): ScrollCourse {
  const [x, y] = transitionFrame({ type: 'scroll', direction }, 0).to.translate!;
  const way = { x: x * width, y: -y * height };
  const springs = left.scene && next && handedSpring(left.scene, next, direction);
  if (!springs) {
    return { way, follows: false, partAt: (progress) => presentationAnimationInterpolated(progress, interpolation) };
  }
  const [before, { spring }] = springs;
  const response = Math.min(spring.response, duration * FITTED_RESPONSE);
  const { speed = STILL } = ownEntry(cameraSpringsAt(left.scene!, left.moment), before.id) ?? {};
  const along = (speed.x * way.x + speed.y * way.y) / (way.x ** 2 + way.y ** 2);
  const start = { at: STILL, speed: { ...STILL, x: clamp(along, 0, (2 * Math.PI) / response) } };
  const partAt = (progress: number) => {
    if (progress >= 1) return 1;
    // It never swings: beyond the next slide there is nothing to see.
    return advancedSpring(start, END, { dampingRatio: 1, response }, Math.max(0, progress) * duration).at.x;
  };
  return { way, follows: true, partAt };
}

/** The spring by which both cameras follow the same thing along the way: on the slide that is left, and on the next one. */
export function handedSpring(
  left: AnimationScene,
  next: AnimationScene,
  direction: ScrollTransition['direction'],
): readonly [SpringConstraint, SpringConstraint] | undefined {
  const axis = direction === 'up' || direction === 'down' ? 'y' : 'x';
  const [before, after] = [left, next].map(({ objects, animation }) => {
    return trailingConstraints(objects, animation).filter(({ axes }) => axes.includes(axis));
  });
  for (const each of after!) {
    const other = before!.find(({ target, targetNode }) => target === each.target && targetNode === each.targetNode);
    if (other) return [other, each];
  }
  return undefined;
}

/** A spring that answers no slower than this, in parts of the transition, misses its end by less than a pixel. */
const FITTED_RESPONSE = 0.53;

const STILL: SpacePoint = { x: 0, y: 0, z: 0 };
const END: SpacePoint = { x: 1, y: 0, z: 0 };
