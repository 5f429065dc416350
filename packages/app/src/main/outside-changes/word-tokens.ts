/** Formatted text as a list of words and what stands between them, which is how two versions of it are compared. */
import { dataKey } from '@velmora/core/base/data/plain-data';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { editorDocToDelta, type TextUnit, unitsOf } from '../../shared/document/words/delta.ts';

/** A word, a blank between words, an embed, or the beginning of a block. */
export interface Token {
  readonly key: string;
  readonly units: readonly TextUnit[];
}

export const BLOCK_START = '\n';

/** Where a line of the file ends amid a paragraph. That says no more than a blank. */
const SOFT_BREAK = dataKey({ type: 'hardBreak', attrs: { raw: '\n' } });

export const keysOf = (tokens: readonly Token[]) => tokens.map(({ key }) => key);
export const isWord = ({ key }: Token) => key.startsWith('embed ') || /[\p{L}\p{N}]/u.test(key.slice(1));

export function tokensOf(markdown: string): Token[] {
  const units = unitsOf(editorDocToDelta(markdownToEditorDocument(markdown)));
  const tokens: Token[] = [];
  for (let start = 0; start < units.length;) {
    const { insert, opens } = units[start]!;
    if (typeof insert !== 'string' || opens) {
      const isWrapped = dataKey(insert) === SOFT_BREAK;
      const key = opens ? BLOCK_START : isWrapped ? 'w ' : `embed ${dataKey(insert)}`;
      tokens.push({ key, units: [units[start++]!] });
      continue;
    }
    let end = start;
    let text = '';
    while (end < units.length && typeof units[end]!.insert === 'string' && !units[end]!.opens) {
      text += units[end++]!.insert as string;
    }
    for (const { segment, index } of segmenter('und', 'word').segment(text)) {
      tokens.push({ key: `w${segment}`, units: units.slice(start + index, start + index + segment.length) });
    }
    start = end;
  }
  return tokens;
}

export const opensBlock = ({ key }: Token) => key === BLOCK_START;
export const isBlank = ({ key }: Token) => /^w\s+$/.test(key);

export function holdsRun(keys: readonly string[], run: readonly string[]): boolean {
  for (let start = 0; start + run.length <= keys.length; start++) {
    if (run.every((key, index) => keys[start + index] === key)) return true;
  }
  return false;
}

// Lines

export type Lines = readonly (readonly Token[])[];

export const lineKey = (line: readonly Token[]) => keysOf(line).join('');

export function linesOf(tokens: readonly Token[]): Lines {
  const starts = tokens.flatMap((token, at) => (opensBlock(token) ? [at] : []));
  return starts.map((start, at) => tokens.slice(start, starts[at + 1]));
}
