/** Comments in Markdown: notes of the author that no reader of the slide sees. */

const COMMENT = '<!--(?:-?>|[\\s\\S]*?-->)';
const ONLY_COMMENTS = new RegExp(`^\\s*(?:${COMMENT}\\s*)+$`);

/** Whether the Markdown is comments and nothing else. */
export function isOnlyComments(markdown: string): boolean {
  return ONLY_COMMENTS.test(markdown);
}
