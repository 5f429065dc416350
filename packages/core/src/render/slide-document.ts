/** A whole HTML document around slides, for pages that load one by itself. */
import { escapeHtml } from '../markup/write.ts';

export interface SlideDocument {
  readonly title: string;
  readonly style: string;
  /** The id of the `style` element, for pages that change it. */
  readonly styleId?: string;
  /** Markup that ends the head. */
  readonly head?: string;
  readonly bodyAttributes?: Readonly<Record<string, string>>;
  readonly body: string;
}

export function slideDocument(given: SlideDocument): string {
  const { title, style, styleId, head = '', bodyAttributes = {}, body } = given;
  const attributes = Object.entries(bodyAttributes).map(([name, value]) => ` ${name}="${escapeHtml(value)}"`);
  const id = styleId === undefined ? '' : ` id="${escapeHtml(styleId)}"`;
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<title>${escapeHtml(title)}</title>
<style${id}>
${style}
</style>
${head}</head>
<body${attributes.join('')}>
${body}
</body>
</html>
`;
}
