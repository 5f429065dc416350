/** HTML in Markdown. Rich text keeps it as the author wrote it. */
import { firstLines } from '../markdown/first-lines.ts';
import { holdsHtmlCloser, MarkdownLine } from '../markdown/markdown-line.ts';

/** Whether the Markdown is comments and nothing else: notes that no reader of the slide sees. */
export function isOnlyComments(markdown: string): boolean {
  const text = markdown.trim();
  let at = 0;
  do {
    const [empty] = /^<!---?>/.exec(text.slice(at, at + 6)) ?? [];
    const closer = text.startsWith('<!--', at) ? text.indexOf('-->', at + 4) : -1;
    if (!empty && closer < 0) return false;
    at = empty ? at + empty.length : closer + 3;
    while (/^\s/.test(text.charAt(at))) at++;
  } while (at < text.length);
  return true;
}

/** The closer that a block of HTML lacks. What is written behind it would be swallowed without it. */
export function missingHtmlCloser(html: string): string | undefined {
  const block = html.trimStart();
  const end = new MarkdownLine(firstLines(block, 1)).htmlAt(0);
  return end !== undefined && end !== 'blank' && !holdsHtmlCloser(block, end) ? end : undefined;
}
