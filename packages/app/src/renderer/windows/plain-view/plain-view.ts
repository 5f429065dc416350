/** The page of the window that only shows a presentation: one slide, and below it what is wrong. */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import { slideView } from '../../slide-surface/show-slide.ts';

export interface PlainDeck {
  /** What could be drawn last; absent as long as nothing could. */
  readonly slides?: PlainSlides;
  readonly issues: readonly PlainIssue[];
}

export interface PlainSlides {
  readonly width: number;
  readonly height: number;
  readonly fonts: readonly PageFontFace[];
  readonly css: string;
  readonly sections: readonly { readonly slideId: string; readonly html: string }[];
}

export interface PlainIssue {
  readonly sentence: string;
  /** The file and the line, where the problem has one. */
  readonly place?: string;
}

/** Where each key leads, from the place of the slide that is shown. */
const MOVES: Readonly<Record<string, (at: number) => number>> = {
  PageDown: (at) => at + 1,
  PageUp: (at) => at - 1,
  Home: () => 0,
  End: () => Infinity,
};

export class PlainView {
  readonly #stage = document.getElementById('stage')!;
  readonly #host = document.getElementById('slide')!;
  readonly #issues = document.getElementById('issues')!;
  readonly #view = slideView(this.#host);
  #slides: PlainSlides | undefined;
  #at = 0;

  constructor() {
    addEventListener('keydown', (event) => this.#move(event));
    new ResizeObserver(() => this.#fit()).observe(this.#stage);
  }

  show({ slides, issues }: PlainDeck): void {
    this.#issues.replaceChildren(...issues.map(issueRow));
    if (!slides) return;
    const shown = this.#slides?.sections[this.#at]?.slideId;
    this.#view.setFonts(slides.fonts);
    this.#slides = slides;
    const place = slides.sections.findIndex(({ slideId }) => slideId === shown);
    this.#showSlide(place < 0 ? this.#at : place);
    this.#fit();
  }

  #showSlide(wanted: number): void {
    const { sections = [], css = '' } = this.#slides ?? {};
    this.#at = Math.max(0, Math.min(wanted, sections.length - 1));
    const section = sections[this.#at];
    if (section) void this.#view.show({ html: section.html, css });
  }

  #move(event: KeyboardEvent): void {
    const move = MOVES[event.key];
    if (!move || event.ctrlKey || event.altKey || event.metaKey) return;
    event.preventDefault();
    this.#showSlide(move(this.#at));
  }

  /** The slide is as large as its room allows. */
  #fit(): void {
    if (!this.#slides) return;
    const { width, height } = this.#slides;
    const scale = Math.min(this.#stage.clientWidth / width, this.#stage.clientHeight / height);
    this.#host.style.cssText = `--width:${width}px;--height:${height}px;--scale:${scale}`;
  }
}

function issueRow({ sentence, place }: PlainIssue): HTMLElement {
  const row = document.createElement('li');
  row.append(sentence);
  if (place === undefined) return row;
  const small = document.createElement('small');
  small.textContent = place;
  row.append(' ', small);
  return row;
}
