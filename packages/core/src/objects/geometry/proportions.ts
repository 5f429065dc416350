/**
 * The proportions of what has no settings of its own. Hosts, pages and exports must draw the same, so these numbers
 * stand here alone.
 */

/** Fractions of the shape's frame, for shapes that point to the right. */
export const CHEVRON = { notch: 0.25, shoulder: 0.75 } as const;
export const ARROW = { head: 0.6, top: 0.25, bottom: 0.75 } as const;
export const DOUBLE_ARROW = { headLength: 0.25, top: 0.25, bottom: 0.75 } as const;
/** How far the inner corners of a star lie from its middle; its tips lie at 0.5. */
export const STAR_INNER_RADIUS = 0.23;
/** Of a speech bubble's edge: half the width of the tail where it leaves the box. */
export const TAIL_HALF_WIDTH = 0.1;

/** Of arrow heads, in stroke weights: from the tip to the base, and across the base. */
export const ARROW_HEAD_LENGTH = 5;
export const ARROW_HEAD_WIDTH = 5;
/** How far a stroke reaches into its arrow head, in pixels, so that no gap shows between them. */
export const ARROW_HEAD_OVERLAP = 0.5;
