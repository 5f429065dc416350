/** Numbers that several files of the 3D layer share. Lengths are in slide pixels, times in milliseconds. */

/** What is nearer to the camera than this, or farther away, isn't drawn. */
export const CAMERA_PLANES = { near: 1, far: 1e7 } as const;

/** Colours are measured so often in each pixel of a picture, which smooths its edges. */
export const EDGE_SAMPLES = 4;

/** The sides of shadow maps, in pixels; those of point lights have six maps of half the side. */
export const SHADOW_MAP_SIZE = 2048;

/** Programs are made ready for so long before the page gets its turn. */
export const WARM_UP_SLICE = 6;

/** Programs are linked by drawing pictures of this size, which nobody sees. */
export const PRIMING_SIZE = { width: 192, height: 108 } as const;

/** On paper a layer that covers less of its slide is left out. */
export const LEAST_PAINTED_SHARE = 0.001;
