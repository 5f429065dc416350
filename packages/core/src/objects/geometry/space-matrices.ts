/**
 * Places in space: slides measure in canvas units, 3D models in meters.
 */

/** Meters per canvas unit where the master doesn't say it: a slide is 19.2 meters wide. */
export const DEFAULT_UNIT_SCALE = 0.01;
