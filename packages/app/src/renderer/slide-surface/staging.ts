/** Markup that is laid out beside the shown slide, unseen, until its fonts and pictures are there. */
import type { SceneMarkupOutput } from '@velmora/core/markup/types';
import { fontsLoaded, lettersLoaded } from './fonts.ts';
import { cleanedMarkup } from './sanitize/clean.ts';
import { changedText } from './scene-dom/changed-text.ts';

/** Longer than this nothing is held back for a font or a picture, unless words would be boxes: they come when they come. */
const PATIENCE_MS = 300;

const STAGED = 'is-staged';
export const STAGED_CSS = `.vq-scene-slide.${STAGED}{position:absolute;left:0;top:0;visibility:hidden;pointer-events:none}`;

export function stage(root: ShadowRoot, section: Element): void {
  section.classList.add(STAGED);
  root.append(section);
}

/** The section is shown where it was laid out: put anywhere else, it would be laid out again. */
export function leaveStage(section: Element): void {
  section.classList.remove(STAGED);
}

/** Settles when fonts and pictures are there or can't be had, or patience ends. */
export async function stageReady(section: Element): Promise<void> {
  const pictures = [...section.querySelectorAll('img')].map((picture) => picture.decode().catch(() => undefined));
  const patience = new Promise((settle) => setTimeout(settle, PATIENCE_MS));
  await Promise.race([Promise.all([fontsLoaded(section), ...pictures]), patience]);
  await lettersLoaded(section);
}

type Written = Pick<SceneMarkupOutput, 'open' | 'parts'>;

/**
 * Asks for the fonts of words that are new. Nothing when all of them are there.
 *
 * @param edited the part whose words somebody types: an editor shows them already
 */
export function fontsForNewWords(
  root: ShadowRoot,
  before: Written,
  next: Written,
  edited?: string,
): Promise<void> | undefined {
  const known = new Set(before.parts.map(({ html }) => wordsOf(html)));
  const changed = next.parts.filter(({ key, html, placed }) => {
    return key?.startsWith('object:') && key !== edited && !placed && !known.has(wordsOf(html));
  });
  if (changed.length === 0) return undefined;
  const earlier = new Map(before.parts.map(({ key, html }) => [key, html]));
  const words = changed.map(({ key, html }) => newWordsOf(earlier.get(key), html)).join('');
  const section = cleanedMarkup(`${next.open}${words}</section>`).firstElementChild!;
  for (const picture of section.querySelectorAll('img')) picture.removeAttribute('src');
  stage(root, section);
  section.getBoundingClientRect(); // lays the words out, which asks for their fonts
  if (document.fonts.status === 'loaded') {
    section.remove();
    return undefined;
  }
  return stageReady(section).finally(() => section.remove());
}

/** The markup without its first tag, which only tells where the object stands. */
const wordsOf = (html: string): string => html.slice(endOfTag(html));
const endOfTag = (html: string): number => html.indexOf('>') + 1;

/** One run of words that changed stands for the whole object: a long text would be laid out again with each key. */
function newWordsOf(before: string | undefined, html: string): string {
  const change = before === undefined ? undefined : changedText(wordsOf(before), wordsOf(html));
  if (!change) return html;
  const tags = [html.slice(0, endOfTag(html)), ...change.around];
  const ends = tags.map((tag) => `</${/^\s*<([^\s/>]+)/.exec(tag)![1]}>`).toReversed();
  return [...tags, change.next, ...ends].join('');
}
