/**
 * Typing changes one run of words. It is found in the markup as it is written: to parse a long text again would take
 * longer than all the rest that a key brings about.
 */
import { VOID_ELEMENTS } from '@velmora/core/markup/write';
import { decodeCharacterReferences } from '@velmora/core/words/markdown/character-references';
import { scanMarkup } from '../sanitize/scan.ts';
import { isEditedWords } from './edited-words.ts';

/** Of both texts: as markup. */
export interface ChangedText {
  readonly before: string;
  readonly next: string;
  /** The start tags around it, from the outside in. */
  readonly around: readonly string[];
  /** Which child leads to it, at each level. */
  readonly path: readonly number[];
}

/** Nothing when more differs than one run of words, or when there were none before or are none now. */
export function changedText(was: string, html: string): ChangedText | undefined {
  let same = 0;
  while (same < was.length && was[same] === html[same]) same += 1;
  const start = was.lastIndexOf('>', same - 1) + 1;
  const [end, nextEnd] = [was, html].map((text) => text.indexOf('<', start)) as [number, number];
  if (end < same || nextEnd < same || was.length - end !== html.length - nextEnd) return undefined;
  const [before, next] = [was.slice(start, end), html.slice(start, nextEnd)];
  if (!before || !next || was.slice(end) !== html.slice(nextEnd)) return undefined;

  const scan = scanMarkup(html.slice(0, start));
  if (!scan) return undefined;
  const { words, tags, names, marks } = scan;
  const around: string[] = [];
  const path = [0];
  let tag = 0;
  for (const [index, mark] of marks.entries()) {
    if (words[index]) path[path.length - 1]! += 1;
    if (mark === 'end') {
      around.pop();
      path.pop();
      if (path.length === 0) return undefined;
      path[path.length - 1]! += 1;
      continue;
    }
    const [opening, name] = mark === 'start' ? [tags[tag]!, names[tag++]!] : ['/>', ''];
    if (opening.endsWith('/>') || VOID_ELEMENTS.has(name)) path[path.length - 1]! += 1;
    else {
      around.push(opening);
      path.push(0);
    }
  }
  return { before, next, around, path };
}

/** False when other words stand there than were written, and nothing was changed. */
export function changeText(live: Element, { before, next, path }: ChangedText): boolean {
  let node: Node | undefined = live;
  for (const index of path) {
    if (isEditedWords(node)) return true; // what stands in there is the editor's
    node = node.childNodes[index];
    if (!node) return false;
  }
  if (!(node instanceof Text) || node.data !== decodeCharacterReferences(before)) return false;
  node.data = decodeCharacterReferences(next);
  return true;
}
