/**
 * The rules of the dialect where they differ from CommonMark's and GFM's. A method here stands in for the base lexer's
 * rule of that name, and most call it.
 */
import { Lexer, Tokenizer } from 'marked';
import { bareAddress } from './bare-links.ts';
import { FENCED_CODE } from './fence-scanner.ts';
import { firstLines } from './first-lines.ts';
import { drawnTableExtent, tableRowCellCount } from './limits.ts';
import { LINE_BREAK_TAG } from './markdown-line.ts';
import { wordsToken } from './placed-lexer.ts';
import { readQuote } from './quotes.ts';
import { taskListCheckboxes } from './task-boxes.ts';
import type { Rules, Tokens } from 'marked';
import type { PlacedLexer } from './placed-lexer.ts';

export class DialectTokenizer extends Tokenizer {
  declare lexer: PlacedLexer;

  /** The base rule takes the line end behind indented code for an empty line of it, also where it goes on with words. */
  override code(src: string): Tokens.Code | undefined {
    const code = super.code(src);
    return code && { ...code, raw: code.raw.replace(BLANK_END, ''), text: code.text.replace(BLANK_END, '') };
  }

  override list(src: string): Tokens.List | undefined {
    const { inlineQueue } = this.lexer;
    const firstQueued = inlineQueue.length;
    const list = this.lexer.readList(() => super.list(src));
    return list && (taskListCheckboxes(list, inlineQueue, firstQueued) as Tokens.List);
  }

  override blockquote(src: string): Tokens.Blockquote | undefined {
    return this.lexer.readQuote(src, () => this.#quote(src)) as Tokens.Blockquote | undefined;
  }

  /** Of a table past the budget only the rows that are drawn are lexed. */
  override table(src: string): Tokens.Table | undefined {
    // The rule reads all rows before it finds that the lines above them don't make a table.
    if (!this.#beginsTable(src)) return undefined;
    if (this.lexer.wholeTables) return super.table(src);
    const { table: rule } = this.rules.block;
    const { down } = drawnTableExtent(tableRowCellCount(firstLines(src, 1)));
    const raw = src.slice(0, tableEnd(src, rule));
    const table = super.table(firstLines(raw, down + 1));
    return table && { ...table, raw };
  }

  /** From each line of a list item the base rule would read on to the end of the words. */
  override lheading(src: string): Tokens.Heading | undefined {
    return this.lexer.isUnderlined(src) ? super.lheading(src) : undefined;
  }

  override html(src: string): Tokens.HTML | undefined {
    return LINE_BREAK_TAG.test(src.trimStart()) ? undefined : super.html(src);
  }

  /** The base rule lets a label or a title run on where the paragraph that begins here would have ended. */
  override def(src: string): Tokens.Def | undefined {
    let definition = super.def(src);
    if (!definition) return undefined;
    const lineAfter = src.indexOf('\n', definition.raw.length + 1);
    const [match = ''] = this.rules.block.paragraph.exec(lineAfter < 0 ? src : src.slice(0, lineAfter)) ?? [];
    const paragraph = withoutLastLineFeeds(match);
    if (definition.raw.length > paragraph.length) definition = super.def(paragraph);
    return definition && { ...definition, tag: this.lexer.definitionKey(definition.tag) };
  }

  /** The base lexer would take the words of a list item line by line, and copy all of them for each. */
  override text(src: string): Tokens.Text {
    let end = lineEnd(src, 0);
    while (end < src.length && !this.#mayBeginBlock(src.slice(end + 1))) end = lineEnd(src, end + 1);
    const raw = src.slice(0, end);
    return { type: 'text', raw, text: raw, tokens: this.lexer.inline(raw) };
  }

  override tag(src: string): Tokens.Tag | undefined {
    if (!src.startsWith('<')) return undefined;
    const at = this.lexer.position(src);
    const end = this.lexer.stretches().atoms.tagEnd(at);
    if (end === undefined) return undefined;
    const raw = src.slice(0, end - at);
    const { state } = this.lexer;
    // Inside a link written as HTML a bare address is no link of its own.
    if (/^<a /i.test(raw)) state.inLink = true;
    else if (/^<\/a>/i.test(raw)) state.inLink = false;
    return { type: 'html', raw, inLink: state.inLink, inRawBlock: false, block: false, text: raw };
  }

  override autolink(src: string): Tokens.Link | undefined {
    if (!src.startsWith('<')) return undefined;
    const at = this.lexer.position(src);
    const end = this.lexer.stretches().atoms.addressEnd(at);
    if (end === undefined) return undefined;
    const address = src.slice(1, end - at - 1);
    return { ...bareLink(address, address.includes(':') ? address : `mailto:${address}`), raw: `<${address}>` };
  }

  override link(src: string): Tokens.Link | Tokens.Image | undefined {
    const at = this.lexer.position(src);
    const end = this.lexer.stretches().inlineLinkEnd(at);
    if (end === undefined) return undefined;
    // The base rule reads an address to the next blank, however far that is.
    const link = src.slice(0, end - at);
    return this.#closesLabel(src, () => this.rules.inline.link.exec(link)) ? super.link(link) : undefined;
  }

  override reflink(src: string, links: Tokens.Generic): ReturnType<Tokenizer['reflink']> {
    const { reflink, nolink } = this.rules.inline;
    return this.#closesLabel(src, () => reflink.exec(src) ?? nolink.exec(src)) ? super.reflink(src, links) : undefined;
  }

  override emStrong(src: string): Tokens.Em | Tokens.Strong | undefined {
    const emphasis = /^[*_]/.test(src) ? this.lexer.emphasisAt(src) : undefined;
    if (!emphasis) return undefined;
    const raw = src.slice(0, emphasis.length);
    const width = emphasis.strong ? 2 : 1;
    const text = raw.slice(width, -width);
    const tokens = this.lexer.emphasisWords(src, raw, text, width) as Tokens.Generic[];
    return { type: emphasis.strong ? 'strong' : 'em', raw, text, tokens };
  }

  /** Indentation after a line end belongs to the paragraph, not to the code. */
  override codespan(src: string): Tokens.Codespan | undefined {
    if (!src.startsWith('`') || !this.lexer.stretches().atoms.codeSpanEnd(this.lexer.position(src))) return undefined;
    const code = super.codespan(src);
    const unindented = code?.raw.includes('\n') ? super.codespan(code.raw.replace(/\n[ \t]+/g, '\n')) : code;
    return code && unindented && { ...unindented, raw: code.raw };
  }

  /** The dialect has a strike of its own. */
  override del(): undefined {
    return undefined;
  }

  override url(src: string): Tokens.Link | undefined {
    const address = bareAddress(src);
    if (address) return bareLink(address, address.startsWith('www.') ? `http://${address}` : address);
    const mail = src.slice(0, this.lexer.mailLength(src) ?? 0);
    return mail ? bareLink(mail, `mailto:${mail}`) : undefined;
  }

  override inlineText(src: string): Tokens.Text {
    return wordsToken(src.slice(0, this.lexer.wordsLength(src)));
  }

  /** The base lexer's own reading of quotes can swallow the text behind them. */
  #quote(src: string): Tokens.Blockquote | undefined {
    const quote = readQuote(src, {
      blocks: (words, before) => this.lexer.continueBlocks(words, before),
      list: (words) => this.list(words),
      quote: (words) => this.blockquote(words),
    });
    return quote && { type: 'blockquote', raw: firstLines(src, quote.count), tokens: quote.tokens, text: quote.text };
  }

  #beginsTable(src: string): boolean {
    const { inlineQueue } = this.lexer;
    const queued = inlineQueue.length;
    const table = super.table(firstLines(src, 2));
    inlineQueue.length = queued;
    return table !== undefined;
  }

  /** Whether the words before may end here. Indented lines belong to them and are no code. */
  #mayBeginBlock(src: string): boolean {
    const { newline, fences, heading, hr, blockquote, list, html, def, table } = this.rules.block;
    const rules = [newline, fences, heading, hr, blockquote, list, html, def];
    return rules.some((rule) => rule.test(src)) || table.test(firstLines(src, 2)) || this.lexer.isUnderlined(src);
  }

  /** Whether the label of a link closes where the base rule will close it: that one knows no tags with brackets in them. */
  #closesLabel(src: string, match: () => RegExpExecArray | null): boolean {
    const at = this.lexer.position(src);
    const end = this.lexer.stretches().labelEnd(at);
    if (end === undefined) return false;
    const label = src.slice(src.indexOf('[') + 1, end - at);
    return !label.includes('<') || match()?.[1] === label;
  }
}

const BLANK_END = /\n[ \t]*$/;
const NEVER = /^(?!)/;

/** The base lexer's rules with the dialect's. Those that only serve emphasis and strikes are idle here. */
export const DIALECT_RULES: Rules = withDialectRules(new Lexer({ gfm: true }).options.tokenizer!.rules);

function withDialectRules({ other, block, inline }: Rules): Rules {
  return {
    other: {
      ...other,
      indentCodeCompensation: /^( +)(?:```|~~~)/,
      listIsTask: NEVER,
      // The words of a link are lexed as they are written.
      outputLinkReplace: NEVER,
    },
    block: {
      ...block,
      fences: FENCED_CODE,
      // The base rule wants something behind the name of a tag, and misses a blank line that follows it directly.
      html: new RegExp(
        block.html.source.replace('[\\s>]', '(?:[\\s>]|$)').replace('(?: +|\\n|', '(?= |\\n|$|'),
        block.html.flags,
      ),
      paragraph: new RegExp(
        block.paragraph.source
          // The base rule takes blanks in the last line of a text for words.
          .replace('[ \\t]+\\n)', '[ \\t]+(?:\\n|$))')
          // And before every table it would read all of its rows.
          .replace(block.table.source.slice(1), `${tableStart(block.table.source)}(?:\\n|$)`),
      ),
    },
    inline: {
      ...inline,
      reflinkSearch: NEVER,
      // The base rules for links would look for tags in a label from each angle bracket to the end of the text.
      tag: NEVER,
      autolink: NEVER,
      anyPunctuationOutsideCode: NEVER,
      blockSkip: NEVER,
    },
  };
}

/** The rule of a table up to its rows, without the beginning of the text. */
function tableStart(rule: string): string {
  return rule.slice(1, rule.indexOf('(?:\\n((?:'));
}

function bareLink(raw: string, href: string): Tokens.Link {
  return { type: 'link', raw, text: raw, href, autolink: true, tokens: [{ type: 'text', raw, text: raw }] };
}

/**
 * The end of the table that the text begins with. The rule goes through the rows in pieces, since it remembers each, and
 * there is no room for millions.
 */
function tableEnd(text: string, rule: RegExp): number {
  const header = 'a\n-\n';
  let end = firstLines(text, 2).length;
  while (end < text.length) {
    const rest = text.slice(end + 1);
    const { length } = firstLines(rest, 1000);
    const [match = ''] = rule.exec(header + rest.slice(0, length + 1)) ?? [];
    const read = withoutLastLineFeeds(match).length - header.length;
    if (read > 0) end += 1 + read;
    if (read < length) break;
  }
  return end;
}

function withoutLastLineFeeds(text: string): string {
  let end = text.length;
  while (text[end - 1] === '\n') end--;
  return text.slice(0, end);
}

function lineEnd(text: string, offset: number): number {
  const end = text.indexOf('\n', offset);
  return end < 0 ? text.length : end;
}
