/** Markup that is laid out beside the shown slide, unseen, until its fonts and pictures are there. */
import type { SceneMarkupOutput } from '@velmora/core/markup/types';
import { fontsLoaded } from './fonts.ts';
import { cleanedMarkup } from './sanitize/clean.ts';

/** Longer than this nothing is held back for a font or a picture: they come when they come. */
export const PATIENCE_MS = 300;

export interface Stage {
  readonly element: HTMLElement;
  /** Settles when fonts and pictures are there or can't be had, or patience ends. */
  ready(): Promise<void>;
}

export function newStage(root: ShadowRoot, section: Element): Stage {
  const element = document.createElement('div');
  element.style.cssText = 'position:absolute;left:0;top:0;visibility:hidden;pointer-events:none';
  element.append(section);
  root.append(element);
  return {
    element,
    async ready() {
      const pictures = [...element.querySelectorAll('img')].map((picture) => picture.decode().catch(() => undefined));
      const patience = new Promise((settle) => setTimeout(settle, PATIENCE_MS));
      await Promise.race([Promise.all([fontsLoaded(element), ...pictures]), patience]);
    },
  };
}

type Written = Pick<SceneMarkupOutput, 'open' | 'parts'>;

/** Asks for the fonts of words that are new. Nothing when all of them are there. */
export function fontsForNewWords(root: ShadowRoot, before: Written, next: Written): Promise<void> | undefined {
  const known = new Set(before.parts.map(({ html }) => wordsOf(html)));
  const changed = next.parts.filter(({ key, html, placed }) => {
    return key?.startsWith('object:') && !placed && !known.has(wordsOf(html));
  });
  if (changed.length === 0) return undefined;
  const section = cleanedMarkup(`${next.open}${changed.map(({ html }) => html).join('')}</section>`).firstElementChild!;
  for (const picture of section.querySelectorAll('img')) picture.removeAttribute('src');
  const stage = newStage(root, section);
  stage.element.getBoundingClientRect(); // lays the words out, which asks for their fonts
  if (document.fonts.status === 'loaded') {
    stage.element.remove();
    return undefined;
  }
  return stage.ready().finally(() => stage.element.remove());
}

/** The markup without its first tag, which only tells where the object stands. */
function wordsOf(html: string): string {
  return html.slice(html.indexOf('>') + 1);
}
