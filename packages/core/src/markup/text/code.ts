/**
 * Code with its tokens coloured. The highlighter comes from outside: only the kinds of its tokens are taken, never its
 * markup. Its time can grow with the cube of a line's length, so long code stays plain.
 */
import highlighter from 'highlight.js/lib/core';
import bash from 'highlight.js/lib/languages/bash';
import c from 'highlight.js/lib/languages/c';
import cpp from 'highlight.js/lib/languages/cpp';
import csharp from 'highlight.js/lib/languages/csharp';
import css from 'highlight.js/lib/languages/css';
import diff from 'highlight.js/lib/languages/diff';
import go from 'highlight.js/lib/languages/go';
import java from 'highlight.js/lib/languages/java';
import javascript from 'highlight.js/lib/languages/javascript';
import json from 'highlight.js/lib/languages/json';
import kotlin from 'highlight.js/lib/languages/kotlin';
import markdown from 'highlight.js/lib/languages/markdown';
import php from 'highlight.js/lib/languages/php';
import plaintext from 'highlight.js/lib/languages/plaintext';
import python from 'highlight.js/lib/languages/python';
import ruby from 'highlight.js/lib/languages/ruby';
import rust from 'highlight.js/lib/languages/rust';
import sql from 'highlight.js/lib/languages/sql';
import swift from 'highlight.js/lib/languages/swift';
import typescript from 'highlight.js/lib/languages/typescript';
import xml from 'highlight.js/lib/languages/xml';
import yaml from 'highlight.js/lib/languages/yaml';
import { codeFence } from '../../words/markdown/code-fence.ts';
import { element, type Markup } from '../write.ts';
import { nestedRuns, type RunItem } from './nested-runs.ts';

const LANGUAGES = {
  bash,
  c,
  cpp,
  csharp,
  css,
  diff,
  go,
  java,
  javascript,
  json,
  kotlin,
  markdown,
  php,
  plaintext,
  python,
  ruby,
  rust,
  sql,
  swift,
  typescript,
  xml,
  yaml,
};

/** The highlighter learns its languages when it first meets code: most pages show none, and would wait for that. */
function languageOf(name: string) {
  if (highlighter.listLanguages().length === 0) {
    for (const [known, language] of Object.entries(LANGUAGES)) highlighter.registerLanguage(known, language);
  }
  return highlighter.getLanguage(name);
}

const LONGEST_CODE = 10_000;
const LONGEST_LINE = 500;

/** A stretch of code with the classes of the tokens it lies in, from the outside in. */
export interface CodeToken {
  readonly text: string;
  readonly classes: readonly string[];
}

/** The tokens of code behind a fence such as `js {lines:true}`; all in one where its language isn't known. */
export function codeTokens(code: string, info: string): CodeToken[] {
  const { language } = codeFence(info);
  const isShort = code.length <= LONGEST_CODE && code.split('\n').every((line) => line.length <= LONGEST_LINE);
  if (!isShort || !language || !languageOf(language)) return [{ text: code, classes: [] }];
  return tokensOf(highlighter.highlight(code, { language, ignoreIllegals: true }).value);
}

/** The language that a fence means by `js` or `py`; what nobody knows stays as it is, and plain text has no name. */
export function codeLanguage(named: string): string {
  const language = named && languageOf(named);
  if (!language) return named;
  const name = Object.keys(LANGUAGES).find((each) => languageOf(each) === language);
  return name === 'plaintext' ? '' : (name ?? named);
}

/** What stands inside of a `code` element. Numbered lines have an element each. */
export function codeLinesMarkup(code: string, info: string): Markup[] {
  const tokens = codeTokens(code, info);
  if (!codeFence(info).lineNumbers) return nestedRuns(tokens.map(runItem));
  return linesOf(tokens).flatMap((line, index) => [
    index > 0 ? '\n' : undefined,
    element('span', { class: 'vq-code-line' }, ...nestedRuns(line.map(runItem))),
  ]);
}

function runItem({ text, classes }: CodeToken): RunItem {
  return { wrappers: classes.map((name) => element('span', { class: name })), words: text };
}

function linesOf(tokens: readonly CodeToken[]): CodeToken[][] {
  const lines: CodeToken[][] = [[]];
  for (const { text, classes } of tokens) {
    for (const [index, part] of text.split('\n').entries()) {
      if (index > 0) lines.push([]);
      if (part) lines.at(-1)!.push({ text: part, classes });
    }
  }
  return lines;
}

// What the highlighter gives

const TAG_OR_WORDS = /<span class="([^"]*)">|(<\/span>)|([^<]+)/g;
const CHARACTERS: Readonly<Record<string, string>> = { amp: '&', lt: '<', gt: '>', quot: '"', '#x27': "'" };

function tokensOf(highlighted: string): CodeToken[] {
  const tokens: CodeToken[] = [];
  const open: (string | undefined)[] = [];
  for (const [, names, end, words] of highlighted.matchAll(TAG_OR_WORDS)) {
    if (names !== undefined) open.push(names.split(' ').find((name) => /^hljs-[\w-]+$/.test(name)));
    else if (end) open.pop();
    else {
      const text = words!.replace(/&(amp|lt|gt|quot|#x27);/g, (_, name: string) => CHARACTERS[name]!);
      tokens.push({ text, classes: open.filter((name) => name !== undefined) });
    }
  }
  return tokens;
}
