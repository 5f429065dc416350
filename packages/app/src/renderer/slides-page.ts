/** The one page behind all hidden work with slides: `SlidesPage` says what it does. */
import { PageConnection } from '../bridge/page-bridge.ts';
import { SLIDES_PAGE_SERVICE, type LostPicture, type SlidesPage } from '../shared/contracts/slides-page.ts';
import { drawPicture } from './print-page/draw-picture.ts';
import { layOnPages, markTitles, printStyle } from './print-page/prepare-print.ts';
import { slideReady } from './slide-surface/show-slide.ts';
import { hidesWords } from './slide-text/hidden-words.ts';
import { measureSections } from './slide-text/measuring-page.ts';

const slideStyle = document.head.appendChild(document.createElement('style'));
const pageStyle = document.head.appendChild(document.createElement('style'));
const root = document.body.appendChild(document.createElement('main'));

/** One slide stands at the page's corner; the others are there without being laid out. */
const STANDING = `
html{overflow:hidden}
main>section{display:none;position:absolute;left:0;top:0;margin:0;transform-origin:0 0;transform:scale(var(--scale))}
main>section.is-standing{display:block}`;

const slidesPage: SlidesPage = {
  async measure(style, sections) {
    applyStyles(style);
    return measureSections(root, sections);
  },
  async load(style, body) {
    applyStyles(style, STANDING);
    root.innerHTML = body;
  },
  async stand(index, scale) {
    root.style.setProperty('--scale', String(scale));
    root.querySelector('.is-standing')?.classList.remove('is-standing');
    const slide = root.children[index]!;
    slide.classList.add('is-standing');
    await slideReady(slide);
    return lostPictures(slide);
  },
  async preparePrint({ scale, title, language, slideTitles }) {
    document.title = title;
    document.documentElement.lang = language;
    applyStyles(slideStyle.textContent);
    const first = root.querySelector('section');
    if (first) pageStyle.textContent = printStyle(first.getBoundingClientRect(), scale);
    markTitles(root, slideTitles);
    layOnPages(root);
    await slideReady(root);
    return lostPictures(root);
  },
  async hidingWords() {
    const slides = [...root.querySelectorAll<HTMLElement>(':scope>section, :scope>.vq-page>section')];
    return slides.flatMap((slide, index) => (hidesWords(slide) ? [index] : []));
  },
  drawPicture,
};

new PageConnection().offer({ [SLIDES_PAGE_SERVICE]: { ...slidesPage } });

/** The same text again would load all fonts anew. */
function applyStyles(slides: string, page = ''): void {
  if (slideStyle.textContent !== slides) slideStyle.textContent = slides;
  pageStyle.textContent = page;
}

function lostPictures(element: Element): LostPicture[] {
  return [...element.querySelectorAll('img')]
    .filter((picture) => picture.hasAttribute('src') && picture.naturalWidth === 0)
    .map((picture) => ({ url: picture.getAttribute('src')!, alt: picture.alt }));
}
