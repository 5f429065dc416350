/** The one page behind all hidden work with slides: `SlidesPage` says what it does. */
import { lazily } from '@velmora/core/base/caches/carried';
import { SCENE_3D_FRAME_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import { PageConnection } from '../bridge/page-bridge.ts';
import { SLIDES_PAGE_SERVICE, type LostPicture, type SlidesPage } from '../shared/contracts/slides-page.ts';
import { drawPicture } from './print-page/draw-picture.ts';
import { inkPictures } from './print-page/inked-pictures.ts';
import { paintedPart } from './print-page/painted-part.ts';
import { fillTiltedBorders, layOnPages, markTitles, printStyle, splitWideBlurs } from './print-page/prepare-print.ts';
import { keepPhotosSmall } from './print-page/small-photos.ts';
import { layWordsBelowTilted } from './print-page/words-below-tilted.ts';
import { slideCanvases } from './scene3d/page/slide-canvases.ts';
import type { StaticPaintOptions } from './scene3d/page/static-painting.ts';
import { withHiddenLetters } from './scene3d/page/text-overlays/hidden-letters.ts';
import { layWordsOverLetters } from './scene3d/page/text-overlays/words-over-letters.ts';
import { slideReady } from './slide-surface/slide-ready.ts';
import { hidesWords, objectsHidingWords } from './slide-text/hidden-words.ts';
import { clashesOfSections, lettersOfSections, measureSections, unfitWordsOf } from './slide-text/measuring-page.ts';
import type { OverlaidFilm } from './video-encoder/film-over-picture.ts';

const slideStyle = document.head.appendChild(document.createElement('style'));
const pageStyle = document.head.appendChild(document.createElement('style'));
const root = document.body.appendChild(document.createElement('main'));

/** One slide stands at the page's corner; the others are there without being laid out. */
const STANDING = `
html{overflow:hidden}
body{margin:0}
main>section{display:none;position:absolute;left:0;top:0;margin:0;transform-origin:0 0;transform:scale(var(--scale))}
main>section.is-standing{display:block}`;

/** Those that are laid out, also on pages of paper. */
const SLIDES = ':scope>section, :scope>.vq-page>section';

/** Pixels of a 3D layer, and of pictures, for one of the paper's. */
const PRINT_SHARPNESS = 2;

/**
 * Shared by `beginFilm`, which sets it, and `filmOn`, which asks it for what comes next. It is set
 * once the film has begun, so a beginning that fails leaves the former value.
 */
let film: OverlaidFilm | undefined;

const slidesPage: SlidesPage = {
  async measure(style, sections) {
    // No rules for the page are given here, so those of an earlier `load` go away. Otherwise they
    // would hide sections that have to be measured.
    applyStyles(style);
    return measureSections(root, sections);
  },
  async checkWords(style, sections) {
    applyStyles(style);
    // The argument is awaited first: the words are checked before `withHiddenLetters` gets to work
    // on the same root.
    return withHiddenLetters(root, await unfitWordsOf(root, sections));
  },
  async wordClashes(style, sections) {
    applyStyles(style);
    return clashesOfSections(root, sections);
  },
  async letters(style, sections) {
    applyStyles(style);
    return lettersOfSections(root, sections);
  },
  async load(style, body) {
    // The styles come before the markup, and with them the rules that keep each slide hidden until
    // `stand` picks it. Nothing waits here for fonts or pictures; `stand` does that.
    applyStyles(style, STANDING);
    root.innerHTML = body;
  },
  // Needs the slides and rules of `load`. The index is the position among the root's children and
  // has to exist.
  async stand(index, scale) {
    root.style.setProperty('--scale', String(scale));
    root.querySelector('.is-standing')?.classList.remove('is-standing');
    const slide = root.children[index]!;
    slide.classList.add('is-standing');
    await slideReady(slide);
    // The slide is enlarged by a transform, so its 3D layers need as many more pixels: at a scale
    // of 2, two for each pixel of the slide.
    await paintScene3d(slide, { pixelRatio: scale, keep: true });
    return lostPictures(slide);
  },
  async preparePrint({ scale, title, language, slideTitles }) {
    document.title = title;
    document.documentElement.lang = language;
    // Hands the slides' own style back unchanged, which empties the page's style. The slides are
    // then laid out without the scale of `stand`, and the first one can be measured below; while
    // hidden, it would have a size of 0.
    applyStyles(slideStyle.textContent);
    const first = root.querySelector('section');
    if (first) pageStyle.textContent = printStyle(first.getBoundingClientRect(), scale);
    markTitles(root, slideTitles);
    splitWideBlurs(root);
    fillTiltedBorders(root);
    await inkPictures(root);
    // At a scale of 0.75, pictures and 3D layers both get 2 * 0.75 = 1.5 pixels.
    await keepPhotosSmall(root, PRINT_SHARPNESS * scale);
    layOnPages(root);
    // Waits only after the steps above have changed the document, and before 3D is painted and
    // lost pictures are looked for.
    await slideReady(root);
    layWordsBelowTilted(root, scale);
    await paintScene3d(root, { pixelRatio: PRINT_SHARPNESS * scale, print: true });
    return lostPictures(root);
  },
  async hidingWords() {
    const slides = [...root.querySelectorAll<HTMLElement>(SLIDES)];
    for (const { slide, frame } of slideCanvases(root)) layWordsOverLetters(slide, frame);
    // Slides that hide nothing are left out, but the index still counts them: if the first and
    // third hide words, the entries have 0 and 2.
    return slides.flatMap((slide, index) =>
      hidesWords(slide) ? [{ index, objectIds: objectsHidingWords(slide) }] : [],
    );
  },
  drawPicture,
  paintedPart,
  async beginFilm(order) {
    const { OverlaidFilm } = await import('./video-encoder/film-over-picture.ts');
    film = await OverlaidFilm.begin(order);
  },
  // Answers null as long as no film has begun.
  filmOn: async () => film?.next() ?? null,
};

// The methods share their state through this module and not through `this`, so a copy of the
// object works as well.
new PageConnection().offer({ [SLIDES_PAGE_SERVICE]: { ...slidesPage } });

/** The library that draws 3D is as large as all other scripts of the page, and few slides need it. */
const scene3dPainter = lazily(async () => (await import('./scene3d/page/static-painting.ts')).staticPainter());

async function paintScene3d(slides: Element, options: StaticPaintOptions): Promise<void> {
  // Without a canvas for 3D the painter is never asked for, and its library isn't loaded.
  if (slides.querySelector(`canvas[${SCENE_3D_FRAME_ATTRIBUTE}]`)) {
    await (await scene3dPainter()).paintStatic(slides, options);
  }
}

/** The same text again would load all fonts anew. */
function applyStyles(slides: string, page = ''): void {
  if (slideStyle.textContent !== slides) slideStyle.textContent = slides;
  // Set on each call: whoever gives no rules for the page removes those for standing slides or for
  // print.
  pageStyle.textContent = page;
}

/**
 * A picture that is still loading has a natural width of 0 too, so both callers await `slideReady`
 * first. Images without a source are not counted.
 */
function lostPictures(element: Element): LostPicture[] {
  const slides = [...root.querySelectorAll(SLIDES)];
  return [...element.querySelectorAll('img')]
    .filter((picture) => picture.hasAttribute('src') && picture.naturalWidth === 0)
    .map((picture) => {
      // Counted among the slides of the whole root, even when `element` is a single slide; -1 if
      // the picture is in none of them. The selector also finds slides that lie within pages of
      // paper.
      const slide = slides.findIndex((each) => each.contains(picture));
      // The address as the markup has it; the `src` property would give the resolved one.
      return { slide, url: picture.getAttribute('src')!, alt: picture.alt };
    });
}
