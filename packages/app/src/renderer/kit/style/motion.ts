/**
 * A media query, and a function that asks it anew at each call.
 */
export const REDUCED_MOTION_QUERY = '(prefers-reduced-motion: reduce)';
export const prefersReducedMotion = (): boolean => matchMedia(REDUCED_MOTION_QUERY).matches;
