/** The times of movements that code makes. Style sheets have the same as `--time-pane` and `--ease`. */
export const STANDARD_MOTION = { duration: 220, easing: 'cubic-bezier(0.2, 0, 0.2, 1)' } as const;

export const REDUCED_MOTION_QUERY = '(prefers-reduced-motion: reduce)';
export const FULL_MOTION_QUERY = '(prefers-reduced-motion: no-preference)';

export const prefersReducedMotion = (): boolean => matchMedia(REDUCED_MOTION_QUERY).matches;
