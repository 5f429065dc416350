/** A block of the outline as formatted words. Any press or key that means its words opens it. */
import { readingDirection } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import { textContentMarkup } from '@velmora/core/markup/text/content';
import type { TextContentOptions } from '@velmora/core/markup/text/render-options';
import { printMarkup } from '@velmora/core/markup/write';
import { drawnTableTree } from '@velmora/core/words/rich-text/read-table';
import { semanticPlainText } from '@velmora/core/words/rich-text/text-blocks';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import { type KeyboardEvent, type MouseEvent, useEffect, useLayoutEffect, useRef } from 'react';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { typedCharacter } from '../../state/typed-keys.ts';
import type { OpenRequest } from './block-editor.ts';

export interface DrawnBlockProps {
  readonly objectId: string;
  readonly markdown: string;
  readonly fields: FieldTexts | undefined;
  readonly direction: 'ltr' | 'rtl' | 'auto' | undefined;
  readonly language: string | undefined;
  readonly isTable: boolean;
  readonly isTitle: boolean;
  /** Shown while there are no words. */
  readonly label: string;
  /**
   * The reason for the lock, read out instead of the edit hint. Presses and keys still reach
   * `open`, whose answer decides.
   */
  readonly lock: string | undefined;
  readonly current: boolean;
  /** Whether the author was typing here until now. */
  readonly takeKeys: () => boolean;
  /**
   * Tells whether the request was taken. On false the handlers leave the event alone, so the
   * browser's default action stays.
   */
  readonly open: (request: OpenRequest, typed?: string) => boolean;
  readonly onFocus: () => void;
  readonly onStep: (direction: 'previous' | 'next') => void;
}

const AT_END: OpenRequest = { kind: 'edge', edge: 'end' };

export function OutlineDrawnBlock(props: DrawnBlockProps) {
  const { objectId, markdown, fields, direction, language, isTable, isTitle, label, lock, current, takeKeys, open } =
    props;
  const block = useRef<HTMLDivElement>(null);
  const { edit, editInfo } = text.slideList.outline;
  const isEmpty = markdown.trim() === '';
  const isRightToLeft = direction === 'rtl';
  // React renders the div without children, so this effect can replace them all without upsetting
  // it. Words of nothing but spaces are drawn as an empty text.
  useEffect(() => {
    const drawn = isTable
      ? drawnTable(markdown, isRightToLeft)
      : drawnWords(isEmpty ? '' : markdown, { fields, isRightToLeft });
    // The JSX leaves `dir` undefined for `auto`, so later renders don't overwrite the one that is
    // set here.
    if (direction === 'auto') {
      drawn.forEach(readEachParagraph);
      // Lists hang on the side from which most is read. The addresses of links aren't words.
      block.current!.dir = readingDirection(drawn.map(({ textContent }) => textContent).join('\n'));
    }
    if (language) for (const element of drawn) element.lang = language;
    block.current!.replaceChildren(...drawn);
  }, [isTable, isEmpty, direction, isRightToLeft, markdown, fields, language]);
  // Runs before the browser paints, so the focus is back before anybody sees the block. The words
  // are drawn later, but the div itself takes the focus.
  useLayoutEffect(() => {
    if (takeKeys()) block.current!.focus({ preventScroll: true });
  }, [takeKeys]);

  // Serves both mouse down and click, as assistive tools may send a click alone. Preventing the
  // default of a mouse down keeps the browser from moving the focus to this block after `open` has
  // taken the press.
  const press = (event: MouseEvent): void => {
    const { button, altKey, ctrlKey, metaKey, shiftKey } = event;
    if (button !== 0 || altKey || ctrlKey || metaKey || shiftKey) return;
    if (open({ kind: 'words', offset: sourceOffsetAt(block.current!, markdown, event) })) event.preventDefault();
  };
  const keyDown = (event: KeyboardEvent): void => {
    // Space is tested before typed characters, so it opens the block without being passed on as a
    // letter. Backspace and Delete pass on no deletion either. Other characters go along with the
    // request, and whether modifiers rule them out is left to `typedCharacter`.
    const { key, altKey, ctrlKey, metaKey } = event;
    const isPlain = !altKey && !ctrlKey && !metaKey;
    const typed = typedCharacter(event.nativeEvent);
    let isTaken = false;
    if (isPlain && (key === 'Enter' || key === ' ')) isTaken = open(AT_END);
    else if (isPlain && (key === 'ArrowUp' || key === 'ArrowDown')) {
      props.onStep(key === 'ArrowUp' ? 'previous' : 'next');
      isTaken = true;
    } else if (isPlain && (key === 'Backspace' || key === 'Delete' || key === 'F2')) isTaken = open(AT_END);
    else if (typed !== undefined) isTaken = open(AT_END, typed);
    if (!isTaken) return;
    takeKey(event);
    event.preventDefault();
  };
  const look = `${isTitle ? ' is-title' : ''}${isEmpty ? ' is-empty' : ''}${lock ? ' is-locked' : ''}`;
  return (
    <div
      ref={block}
      role="button"
      className={`outline-block outline-drawn author-words${look}`}
      dir={direction === 'auto' ? undefined : direction}
      tabIndex={current ? 0 : -1}
      aria-current={current || undefined}
      aria-disabled={lock ? true : undefined}
      aria-label={isEmpty ? label : undefined}
      aria-description={lock ?? edit}
      data-placeholder={label}
      data-outline-object={objectId}
      data-keeps-keys=""
      data-takes-focus=""
      data-info-title={edit}
      data-info={editInfo}
      data-info-reason={lock}
      onMouseDown={press}
      onClick={press}
      onKeyDown={keyDown}
      onFocus={props.onFocus}
    />
  );
}

/** The elements of the words. A press means the words, so their links lead nowhere. */
function drawnWords(markdown: string, options?: TextContentOptions): HTMLElement[] {
  // What is parsed in a template stays inert: images don't load until the elements are moved into
  // the page.
  const drawn = document.createElement('template');
  drawn.innerHTML = printMarkup(textContentMarkup(markdown, options));
  for (const link of drawn.content.querySelectorAll('[href]')) link.removeAttribute('href');
  return [...drawn.content.children] as HTMLElement[];
}

function readEachParagraph(block: HTMLElement): void {
  // The block comes first because `querySelectorAll` finds only what is inside of it. The test of
  // the tag then skips lists and other containers, which follow the direction of the whole.
  for (const paragraph of [block, ...block.querySelectorAll<HTMLElement>('p,h1,h2,h3,h4,h5,h6')]) {
    if (/^(P|H\d)$/.test(paragraph.tagName)) paragraph.dir = readingDirection(paragraph.textContent);
  }
}

/** A table with its plain words: there is no room for more. Typed words that make no table yet show as they are. */
function drawnTable(markdown: string, isRightToLeft: boolean): HTMLElement[] {
  const [read] = drawnTableTree(markdown).content ?? [];
  if (!read) return drawnWords(markdown);
  const table = document.createElement('table');
  for (const { content: cells = [] } of read?.content ?? []) {
    const row = table.insertRow();
    for (const { content = [] } of cells) {
      const cell = row.insertCell();
      cell.textContent = semanticPlainText(content);
      // A cell holds bare text, so `readEachParagraph` finds no paragraph in it and this direction
      // stays.
      cell.dir = readingDirection(cell.textContent, isRightToLeft);
    }
  }
  return [table];
}

/** The place in the Markdown that shows under the pointer. */
function sourceOffsetAt(block: HTMLElement, markdown: string, { clientX, clientY }: MouseEvent): number {
  // Everything drawn before the pointer is read as plain text and then looked up in the Markdown.
  // A point outside of the words means the end.
  const caret = document.caretPositionFromPoint(clientX, clientY);
  if (!caret || !block.contains(caret.offsetNode)) return markdown.length;
  const before = document.createRange();
  before.setStart(block, 0);
  before.setEnd(caret.offsetNode, caret.offset);
  return sourceOffset(markdown, before.toString());
}

/** Behind the last of these letters in the Markdown. What stands between them there isn't shown. */
function sourceOffset(markdown: string, shown: string): number {
  // For `Two *fine* words` and a press behind `Two fi`, the letters lead to 1, 2, 3, then over the
  // asterisk to 6 and 7, between `i` and `n`. Spaces are left out, since drawn ones needn't match
  // those written. A letter that isn't found moves nothing, and with none shown the offset is 0.
  let offset = 0;
  for (const letter of shown.replace(/\s+/g, '')) {
    const next = markdown.indexOf(letter, offset);
    if (next >= 0) offset = next + letter.length;
  }
  return offset;
}
