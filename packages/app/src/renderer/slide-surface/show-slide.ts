/** Shows one slide after the other in an element of a page: the new one takes the place of the old when it is whole. */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import { fontsLoaded, useFonts, dropFonts } from './fonts.ts';
import { cleanedMarkup } from './sanitize/clean.ts';

export interface ShownSlide {
  /** One section, as the editor's canvas or a static output has it. */
  readonly html: string;
  /** The stylesheet of slides. */
  readonly css: string;
}

export interface SlideView {
  /** The fonts of all slides to come. Call it before the first slide, and whenever they changed. */
  setFonts(fonts: readonly PageFontFace[]): void;
  /**
   * Settles when the slide stands there with its fonts and pictures. False when another slide was asked for meanwhile,
   * which is then shown in its place.
   */
  show(slide: ShownSlide): Promise<boolean>;
  close(): void;
}

/** Longer than this a slide isn't held back for a picture or a font: they come when they come. */
const PATIENCE_MS = 1500;

let views = 0;

/** The slide stands at the upper left corner of the host, in its own size: the caller scales the host. */
export function slideView(host: HTMLElement): SlideView {
  const root = host.attachShadow({ mode: 'open' });
  const style = document.createElement('style');
  root.append(style);
  const key = `view ${(views += 1)}`;
  let latest = 0;

  return {
    setFonts: (fonts) => useFonts(key, fonts),
    async show({ html, css }) {
      const turn = (latest += 1);
      if (style.textContent !== css) style.textContent = css;
      const section = cleanedMarkup(html).firstElementChild;
      if (!section) throw new Error('There is no slide in this markup');

      const stage = document.createElement('div');
      stage.style.cssText = 'position:absolute;left:0;top:0;visibility:hidden;pointer-events:none';
      stage.append(section);
      root.append(stage);
      await Promise.race([slideReady(stage), new Promise((settle) => setTimeout(settle, PATIENCE_MS))]);
      if (turn !== latest) {
        stage.remove();
        return false;
      }
      root.replaceChildren(style, section);
      return true;
    },
    close() {
      latest += 1;
      root.replaceChildren();
      dropFonts(key);
    },
  };
}

/** Settles when the fonts and pictures of laid-out slides are there, or can't be had. */
export async function slideReady(root: Element): Promise<void> {
  const pictures = [...root.querySelectorAll('img')].map((picture) => picture.decode().catch(() => undefined));
  await Promise.all([fontsLoaded(root), ...pictures]);
}
