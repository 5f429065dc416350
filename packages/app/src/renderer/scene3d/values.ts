/** Numbers that several files of the 3D layer share. Lengths are in slide pixels, times in milliseconds. */

/** What is nearer to the camera than this, or farther away, isn't drawn. */
export const CAMERA_PLANES = { near: 1, far: 1e7 } as const;

/** Colours are measured so often in each pixel of a picture, which smooths its edges. */
export const EDGE_SAMPLES = 4;

/** Of one size and use each. The one that waited longest makes room for another. */
export const MOST_RENDER_TARGETS = 8;

/** The sides of shadow maps, in pixels; those of point lights have six maps of half the side. */
export const SHADOW_MAP_SIZE = { plain: 1024, full: 2048 } as const;

/** Programs are made ready for so long before the page gets its turn. */
export const WARM_UP_SLICE = 6;

/** The GPU counts as busy when it takes longer than this to answer. */
export const BUSY_GPU = 4;

/** Programs are linked by drawing pictures of this size, which nobody sees. */
export const PRIMING_SIZE = { width: 192, height: 108 } as const;

/** So many points at once are reduced to those of their hull. */
export const HULL_CHUNK = 2048;

/** On paper a layer that covers less of its slide is left out. */
export const LEAST_PAINTED_SHARE = 0.001;
