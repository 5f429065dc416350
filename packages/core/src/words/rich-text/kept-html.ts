/** HTML in Markdown. Rich text keeps it as the author wrote it. */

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

/** HTML that doesn't end at a blank line, but only at its closer. */
const CLOSED_HTML: readonly (readonly [opener: RegExp, closer: string])[] = [
  [/^\s*<!--(?!-?>)/, '-->'],
  [/^\s*<\?/, '?>'],
  [/^\s*<!\[CDATA\[/, ']]>'],
  [/^\s*<![a-z]/i, '>'],
  ...['script', 'pre', 'style', 'textarea'].map(
    (tag) => [new RegExp(`^\\s*<${tag}(?:[\\s>]|$)`, 'i'), `</${tag}>`] as const,
  ),
];

/** The closer that a block of HTML lacks. What is written behind it would be swallowed without it. */
export function missingHtmlCloser(html: string): string | undefined {
  const closer = CLOSED_HTML.find(([opener]) => opener.test(html))?.[1];
  return closer !== undefined && !html.toLowerCase().includes(closer) ? closer : undefined;
}
