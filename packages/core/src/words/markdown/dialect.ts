/**
 * The Markdown of slide text: GitHub's, with line-break tags, fields, highlights, attributed spans, baselines and
 * strikes. Everybody who reads such text reads the tokens that these functions give, so the dialect is told once.
 */
import { namedRecord } from '../../base/data/plain-data.ts';
import { normalizeNewlines } from '../../base/text/lines.ts';
import { DIALECT_RULES, DialectTokenizer } from './dialect-tokenizer.ts';
import { matchPresentationField } from './field-syntax.ts';
import { LINE_BREAK_TAG } from './markdown-line.ts';
import { BoundedLexer, PlacedLexer } from './placed-lexer.ts';
import type { TokenizerExtensionFunction, Tokens } from 'marked';
import type { Stretch } from './inline-stretches.ts';
import type { PlacedLexerOptions } from './placed-lexer.ts';
import type { BlockTokens, InlineToken, LinkDefinitions } from './tokens.ts';

export interface DialectOptions extends PlacedLexerOptions {
  /** Definitions that references find besides those of the text. */
  readonly links?: LinkDefinitions;
}

/** The blocks of a text with their words. Every text can be read: what doesn't close is plain words. */
export function velMoraTokens(text: string, { links, ...options }: DialectOptions = {}): BlockTokens {
  const lexer = markdownDialect(options);
  if (links) lexer.tokens.links = Object.create(withoutInherited(links));
  return lexer.lex(normalizeNewlines(text)) as BlockTokens;
}

export function definitionLinks(text: string): LinkDefinitions {
  const lexer = markdownDialect();
  lexer.blockTokens(text, lexer.tokens);
  return lexer.tokens.links as LinkDefinitions;
}

/** The tokens of words that stand in no block, or whose block was read already. */
export function inlineTokens(text: string, links?: LinkDefinitions): InlineToken[] {
  const lexer = markdownDialect();
  if (links) lexer.tokens.links = withoutInherited(links) as typeof lexer.tokens.links;
  return lexer.inlineTokens(text) as InlineToken[];
}

/** The tokens that GitHub's Markdown makes of words, without the dialect. */
export function plainInlineTokens(text: string): InlineToken[] {
  return new BoundedLexer({ gfm: true }).inlineTokens(text) as InlineToken[];
}

/** Definitions may come as an ordinary record, and `constructor` is a valid label. */
function withoutInherited(links: LinkDefinitions): LinkDefinitions {
  return Object.getPrototypeOf(links) === Object.prototype ? namedRecord(Object.entries(links)) : links;
}

/** A lexer for one text. */
function markdownDialect(options?: PlacedLexerOptions): PlacedLexer {
  const tokenizer = new DialectTokenizer();
  const extensions = { renderers: {}, childTokens: {}, block: [beforeBlock], inline: [dialectConstruct] };
  const lexer = new PlacedLexer({ gfm: true, tokenizer, extensions }, options);
  tokenizer.rules = DIALECT_RULES;
  return lexer;
}

const beforeBlock: TokenizerExtensionFunction = function (rest, before) {
  (this.lexer as PlacedLexer).readingBlock(rest, before);
  // The base lexer takes a single last character for a line feed.
  return rest === ' ' || rest === '\t' ? { type: 'space', raw: rest } : undefined;
};

/** The dialect's own constructs, tried wherever words may end. */
const dialectConstruct: TokenizerExtensionFunction = function (rest) {
  const lexer = this.lexer as PlacedLexer;
  const withWords = <Found extends Stretch>(type: string, stretch: Found | undefined): Tokens.Generic | undefined =>
    stretch && { type, ...stretch, tokens: lexer.wordsInside(rest, stretch.raw, stretch.text) as Tokens.Generic[] };

  switch (rest[0]) {
    case '{': {
      const field = matchPresentationField(rest);
      return field ? { type: 'vq_field', raw: field.raw, text: field.name } : undefined;
    }
    case '<': {
      const [raw] = LINE_BREAK.exec(rest) ?? [];
      if (raw !== undefined) return { type: 'vq_line_break', raw };
      return withWords('vq_baseline', lexer.stretches().baseline(lexer.position(rest)));
    }
    case '=':
      return withWords('vq_highlight', lexer.stretches().delimited(lexer.position(rest), '=='));
    case '~':
      return withWords('vq_strike', lexer.stretches().delimited(lexer.position(rest), '~~'));
    case '[':
      return withWords('vq_span', lexer.stretches().span(lexer.position(rest)));
    default:
      return undefined;
  }
};

const LINE_BREAK = new RegExp(`${LINE_BREAK_TAG.source}(?:[ \\t]*\\n[ \\t]*)?`, 'i');
