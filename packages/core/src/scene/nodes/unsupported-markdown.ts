/** Markdown that slides show as plain text: tables among other words, boxes of tasks, math between dollar signs. */
import { velMoraTokens } from '../../words/markdown/dialect.ts';
import type { BlockToken, InlineToken } from '../../words/markdown/tokens.ts';
import { pushWarning, type NodeFrame, type ShownObject, type UnsupportedWords } from './node-input.ts';

type Kind = UnsupportedWords['kinds'][number];

/** Problems in words are mended in the Markdown member, wherever the object itself is written. */
export const IN_WORDS = { source: 'md', words: true } as const;

export function unsupportedMarkdownIssues(object: ShownObject, text: string, frame: NodeFrame): void {
  if (object.original !== undefined) return; // told at the original
  for (const kind of knownKinds(object.id, text, frame)) {
    const message = { code: `scene.markdown-${kind}`, values: { id: object.id } } as const;
    pushWarning(frame, 'unsupported-markdown', message, { object }, IN_WORDS);
  }
}

function knownKinds(id: string, text: string, { unsupported }: NodeFrame): readonly Kind[] {
  const known = unsupported?.get(id);
  if (known?.text === text) return known.kinds;
  const kinds = unsupportedKinds(text);
  unsupported?.set(id, { text, kinds });
  return kinds;
}

const KINDS = ['table', 'task-list', 'math'] as const;
/** Without these characters there is nothing to look for. */
const SUSPICIOUS = /\||\[[ xX]\]|\$[^$]*\$/;

export function unsupportedKinds(text: string): Kind[] {
  if (!SUSPICIOUS.test(text)) return [];
  const found = new Set<Kind>();
  const ahead: (BlockToken | InlineToken)[] = [...velMoraTokens(text)];
  for (let token = ahead.pop(); token; token = ahead.pop()) {
    if (token.type === 'table') found.add('table');
    else if (token.type === 'checkbox') found.add('task-list');
    else if (token.type === 'list') for (const item of token.items) for (const block of item.tokens) ahead.push(block);
    else if (token.type === 'blockquote') for (const block of token.tokens) ahead.push(block);
    else if (token.type === 'paragraph' || token.type === 'text' || token.type === 'heading') {
      const words: readonly InlineToken[] = ('tokens' in token && token.tokens) || [];
      for (const word of words) ahead.push(word);
      if (token.raw.includes('$') && holdsMath(plainWords(words))) found.add('math');
    }
  }
  return KINDS.filter((kind) => found.has(kind));
}

/** An amount of money closes nothing: a digit follows its sign, or a blank stands before it. */
const BETWEEN_SIGNS = /\$\$?(?=\S)([^$\n]+)(?<=\S)(?=\$(?!\d))/g;
const MATH = /^[a-zA-Z]$|[\\^_={}+]/;
/** A formula of its own has two signs on either side, and mostly they stand on lines of their own. */
const BETWEEN_TWO_SIGNS = /\$\$([^$]+)(?=\$\$)/g;
const DISPLAYED_MATH = /^[ \t]*\n|[\\^_{}]/;

function holdsMath(words: string): boolean {
  const isHeld = (between: RegExp, math: RegExp) =>
    Array.from(words.matchAll(between)).some(([, inside]) => math.test(inside!));
  return isHeld(BETWEEN_SIGNS, MATH) || isHeld(BETWEEN_TWO_SIGNS, DISPLAYED_MATH);
}

/** The words with what can't be math blanked out. */
function plainWords(tokens: readonly InlineToken[]): string {
  return tokens.map(({ type, raw }) => (OPAQUE.has(type) ? ' ' : raw)).join('');
}

const OPAQUE: ReadonlySet<string> = new Set(['codespan', 'escape', 'html', 'link', 'image', 'vq_field']);
