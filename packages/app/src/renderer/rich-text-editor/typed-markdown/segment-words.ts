/**
 * The words of a block as Markdown would read them, if only those delimiters counted that the author typed. Everything
 * else that could mean something stands for itself, so a pasted asterisk never begins anything.
 */
import type { Node } from '@tiptap/pm/model';
import { inlineTokens } from '@velmora/core/words/markdown/dialect';
import type { InlineToken } from '@velmora/core/words/markdown/tokens';

export const DELIMITER = /[*_~=`]/;

/** Longer blocks aren't read for each delimiter. */
const LONGEST_BLOCK = 20_000;

/** Words between delimiters; the ends count them in. */
export interface DelimitedStretch {
  /** The name of the editor's mark. */
  readonly mark: string;
  readonly start: number;
  readonly end: number;
  readonly width: number;
}

/** One character for each place in the block, so that offsets are places. */
export function segmentWords(block: Node, isTyped: (offset: number) => boolean): string {
  let words = '';
  block.forEach((node, offset) => {
    if (!node.isText) words += node.type.name === 'hardBreak' ? ' ' : 'x';
    else if (node.marks.some(({ type }) => type.name === 'code')) words += 'x'.repeat(node.nodeSize);
    else {
      words += node.text!.replace(/[\p{P}\p{S}\n]/gu, (character, at: number) => {
        if (character === '\n') return ' ';
        const isOwn = DELIMITER.test(character) && isTyped(offset + at);
        return isOwn ? character : ','.repeat(character.length);
      });
    }
  });
  return words;
}

const MARKS: Readonly<Partial<Record<InlineToken['type'], string>>> = {
  strong: 'bold',
  em: 'italic',
  vq_highlight: 'highlight',
  vq_strike: 'strike',
  codespan: 'code',
};

/** All stretches, outer ones first. */
export function delimitedStretches(words: string): DelimitedStretch[] {
  const stretches: DelimitedStretch[] = [];
  if (words.length > LONGEST_BLOCK || !DELIMITER.test(words)) return stretches;
  const walk = (tokens: readonly InlineToken[], from: number) => {
    let start = from;
    for (const token of tokens) {
      const end = start + token.raw.length;
      const mark = MARKS[token.type];
      if (mark) {
        const width =
          token.type === 'codespan'
            ? /^`*/.exec(token.raw)![0].length
            : (token.raw.length - (token as { text: string }).text.length) / 2;
        stretches.push({ mark, start, end, width });
        if ('tokens' in token && token.tokens) walk(token.tokens, start + width);
      }
      start = end;
    }
  };
  walk(inlineTokens(words), 0);
  return stretches;
}

/**
 * The stretches that a delimiter typed at the offset closes, with all that is in them. Nothing while more typing could
 * still change what they are: `**a*` may become `**a**`, and an open backtick may make all of it code.
 */
export function closedStretches(words: string, caret: number): DelimitedStretch[] {
  const character = words[caret - 1]!;
  let end = caret;
  while (words[end] === character) end++;
  const read = delimitedStretches(words);
  const main = read.find((stretch) => stretch.end === end);
  if (!main || words[main.start - 1] === character) return [];
  const before = words.slice(0, main.end);
  const growths = new Set(Array.from(before.matchAll(/([*_~=`])\1*/g), ([run]) => `x${run}`));
  if (character === '*' || character === '_') growths.add(character);
  const isSettled = [...growths].every((growth) => {
    const at = growth === character ? end : words.length;
    const grown = delimitedStretches(`${words.slice(0, at)}${growth}${words.slice(at)}`);
    return grown.some((each) => each.mark === main.mark && each.start === main.start && each.end === main.end);
  });
  return isSettled ? read.filter((stretch) => stretch.start >= main.start && stretch.end <= main.end) : [];
}
