/** The layers that cameras see and objects lie on, by the library's numbers for them. */
export const LAYERS = {
  /** Models and letters. Lights, too, unless told otherwise. */
  drawn: 0,
  /** Floors and shadow catchers, which are drawn apart. */
  catchers: 1,
  /** Only lights: a camera that sees nothing else still brings shadow maps up to date. */
  lights: 2,
  /** Meshes that another one draws along. They are still there to be picked and measured. */
  repeats: 3,
  /** What sits out a pass. No camera sees it. */
  hidden: 4,
} as const;

/** A light counts in a pass only when it lies on a layer that the pass's camera sees. */
export const LIT_LAYERS = [LAYERS.drawn, LAYERS.catchers, LAYERS.lights] as const;
