/** Letters that few formulas have. The typesetter asks for them by name when it meets the first one. */
const LETTERS = new Map<string, () => Promise<unknown>>(
  Object.entries({
    // Each entry is a function, so building the map loads nothing: its import() runs when the
    // entry is called. The paths are spelled out in full, which lets a bundler find every module
    // beforehand; it couldn't trace a path put together at run time.
    PUA: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/PUA.js'),
    'accents-b-i': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/accents-b-i.js'),
    // A key has to equal the file name without ".js", because loadLetters looks up exactly what it
    // cuts out of the asked path. A key that differs by one character makes its letters
    // unreachable, though the file is there.
    accents: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/accents.js'),
    arabic: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/arabic.js'),
    arrows: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/arrows.js'),
    'braille-d': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/braille-d.js'),
    braille: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/braille.js'),
    calligraphic: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/calligraphic.js'),
    cherokee: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/cherokee.js'),
    'cyrillic-ss': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/cyrillic-ss.js'),
    cyrillic: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/cyrillic.js'),
    devanagari: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/devanagari.js'),
    'double-struck': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/double-struck.js'),
    fraktur: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/fraktur.js'),
    'greek-ss': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/greek-ss.js'),
    greek: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/greek.js'),
    hebrew: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/hebrew.js'),
    'latin-b': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/latin-b.js'),
    'latin-bi': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/latin-bi.js'),
    'latin-i': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/latin-i.js'),
    latin: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/latin.js'),
    marrows: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/marrows.js'),
    math: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/math.js'),
    'monospace-ex': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/monospace-ex.js'),
    'monospace-l': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/monospace-l.js'),
    monospace: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/monospace.js'),
    mshapes: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/mshapes.js'),
    'phonetics-ss': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/phonetics-ss.js'),
    phonetics: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/phonetics.js'),
    'sans-serif-b': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/sans-serif-b.js'),
    'sans-serif-bi': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/sans-serif-bi.js'),
    'sans-serif-ex': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/sans-serif-ex.js'),
    'sans-serif-i': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/sans-serif-i.js'),
    'sans-serif-r': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/sans-serif-r.js'),
    'sans-serif': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/sans-serif.js'),
    script: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/script.js'),
    shapes: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/shapes.js'),
    'symbols-b-i': () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/symbols-b-i.js'),
    symbols: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/symbols.js'),
    variants: () => import('@mathjax/mathjax-newcm-font/mjs/svg/dynamic/variants.js'),
  }),
);

/** @param path ends with the folder of such letters and their name */
export async function loadLetters(path: string): Promise<unknown> {
  // "…/svg/dynamic/latin-bi.js" gives "latin-bi", whatever folders stand before it. The name may
  // hold no slash or further dot, so a path into a deeper folder doesn't match and finds no entry.
  const load = LETTERS.get(/svg\/dynamic\/([\w-]+)\.js$/.exec(path)?.[1] ?? '');
  // As the function is async, this arrives as a rejected promise. It is a plain Error, which
  // refusalOf in formula.ts doesn't count as a refusal, so it isn't turned into a sentence about
  // the author's code.
  if (!load) throw new Error(`The application doesn’t carry ${path}`);
  // The promise has to go back to the typesetter, which waits for it before it sets the formula
  // again. Asking twice is harmless: import() gives a module that is already loaded without
  // running it again.
  return load();
}
