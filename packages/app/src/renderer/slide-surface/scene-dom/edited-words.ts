/**
 * Words that somebody edits on the slide. The element that holds them is marked: what stands in there is the editor's,
 * and everything around it is painted on. When the words are drawn in other elements than before, the editor moves.
 */
import { VOID_ELEMENTS } from '@velmora/core/markup/write';
import { readStartTag } from '../sanitize/scan.ts';

/** On the element that holds the words. */
export const EDITED_WORDS_ATTRIBUTE = 'data-vq-edited-words';
/** On the object, for the styles of slides. */
const EDITING_ATTRIBUTE = 'data-vq-text-editing';

const EDITED = `[${EDITED_WORDS_ATTRIBUTE}]`;

export const editedWordsIn = (element: Element): HTMLElement | null => element.querySelector<HTMLElement>(EDITED);

export const isEditedWords = (node: Node): boolean =>
  node instanceof Element && node.hasAttribute(EDITED_WORDS_ATTRIBUTE);

export const holdsEditedWords = (node: Node): boolean =>
  isEditedWords(node) || (node instanceof Element && editedWordsIn(node) !== null);

/** What holds the words of an object. A table is all words. */
function wordsOf(object: Element): HTMLElement | null {
  return object.matches('.vq-scene-table') ? (object as HTMLElement) : object.querySelector('.vq-scene-text-content');
}

export const holdsWords = (node: Node): boolean =>
  node instanceof Element && (node.matches('.vq-scene-text-content') || wordsOf(node) !== null);

/** Empties the element of the words. Nothing when the object shows none. */
export function openWords(object: HTMLElement): HTMLElement | undefined {
  const words = wordsOf(object);
  if (!words) return undefined;
  object.setAttribute(EDITING_ATTRIBUTE, 'true');
  words.setAttribute(EDITED_WORDS_ATTRIBUTE, '');
  words.replaceChildren();
  return words;
}

/** @param painted the object as its markup says */
export function closeWords(object: HTMLElement, painted: Element): void {
  object.removeAttribute(EDITING_ATTRIBUTE);
  const words = isEditedWords(object) ? object : editedWordsIn(object);
  words?.removeAttribute(EDITED_WORDS_ATTRIBUTE);
  words?.replaceChildren(...(wordsOf(painted)?.childNodes ?? []));
}

const TAG = /<(\/?)([\w:-]+)(?:"[^"]*"|[^">])*>/g;

/** The markup of an object that holds words, with nothing in their element: a long text takes long to parse. */
export function withoutWords(html: string): string {
  const isTable = readStartTag(html)?.attributes.get('class')?.split(' ').includes('vq-scene-table');
  let [begin, depth] = [-1, 0];
  for (const { 0: tag, 1: isEnd, 2: name, index } of html.matchAll(TAG)) {
    if (begin < 0) {
      if (isTable || tag.includes('vq-scene-text-content')) begin = index + tag.length;
    } else if (isEnd && depth === 0) return html.slice(0, begin) + html.slice(index);
    else if (isEnd) depth -= 1;
    else if (!tag.endsWith('/>') && !VOID_ELEMENTS.has(name!)) depth += 1;
  }
  return html;
}

/** Whether the words stand as deep in the new markup, so that everything can be painted around them. */
export function keepsWordsInPlace(live: Element, next: Element): boolean {
  const [words, painted] = [isEditedWords(live) ? live : editedWordsIn(live), wordsOf(next)];
  return !words || (painted !== null && pathTo(words, live) === pathTo(painted, next));
}

function pathTo(element: Element, root: Element): string {
  const path: string[] = [];
  for (let step: Element | null = element; step && step !== root; step = step.parentElement) path.push(step.localName);
  return path.join();
}

/** Puts the new element in the place of the live one, and the editor into it. Moved this way, it keeps the keyboard. */
export function moveEditor(live: Element, next: HTMLElement): void {
  const editor = [...(editedWordsIn(live)?.childNodes ?? [])];
  const selection = (live.getRootNode() as Partial<Document>).getSelection?.();
  const { anchorNode, anchorOffset, focusNode, focusOffset } = selection ?? {};
  live.before(next);
  const words = openWords(next);
  if (words) for (const node of editor) words.moveBefore(node, null);
  live.remove();
  if (!anchorNode || !focusNode || !next.contains(anchorNode)) return;
  selection!.setBaseAndExtent(anchorNode, anchorOffset!, focusNode, focusOffset!);
}
