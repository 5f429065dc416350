/**
 * The boxes of tasks: `- [x] words`. A box is a token of its own, and the words of the item begin after it.
 */
import type { BlockToken, InlineToken, ListItemToken, ListToken, TaskBoxToken } from './tokens.ts';

/** Words that begin with a box. */
const TASK_WORDS = /^\[[ xX]\] +\S/;

const BOX = /^\[[ xX]\] +/;

/** Inline text that waits to be lexed, and the list that its tokens go to. */
export interface QueuedText {
  src: string;
  tokens: unknown[];
}

/**
 * Takes the boxes out of the words of a list just read. In a tight list the box becomes the item's first block, in a
 * loose one the first inline token of the item's first paragraph.
 */
export function taskListCheckboxes(list: ListToken, queue: readonly QueuedText[], firstQueued: number): ListToken {
  let queued = firstQueued;
  for (const item of list.items) {
    const words = TASK_WORDS.test(item.text) ? openingWords(item) : undefined;
    if (!words) continue;
    let index = queued;
    while (index < queue.length && queue[index]?.tokens !== words.tokens) index++;
    const entry = queue[index];
    if (!entry) continue;
    queued = index + 1;

    const box: TaskBoxToken = { type: 'checkbox', raw: `${item.text.slice(0, 3)} `, checked: item.text[1] !== ' ' };
    const left = list.loose ? box.raw : '';
    entry.src = entry.src.replace(BOX, '');
    words.raw = words.raw.replace(BOX, left);
    words.text = words.text.replace(BOX, left);
    item.text = item.text.replace(BOX, '');
    item.task = true;
    item.checked = box.checked;
    if (list.loose) words.tokens.unshift(box);
    else item.tokens.unshift(box);
  }
  return list;
}

function openingWords(item: ListItemToken): (BlockToken & { text: string; tokens: InlineToken[] }) | undefined {
  const first = item.tokens[0];
  return first?.type === 'paragraph' || first?.type === 'text' ? first : undefined;
}
