/** Plain text as blocks of the place where it lands: lines pasted into a list are items of that list. */
import { Fragment, type Mark, type Node, type ResolvedPos, type Schema, Slice } from '@tiptap/pm/model';
import { normalizeNewlines } from '@velmora/core/base/text/lines';
import { isMark } from './list-marks.ts';

/** Half a character would be another one for everybody else. */
export function wellFormed(text: string): string {
  return text.replaceAll(/[\ud800-\udbff](?![\udc00-\udfff])|(?<![\ud800-\udbff])[\udc00-\udfff]/g, '\ufffd');
}

/** Word processors have it where a line ends and its paragraph goes on. */
export const WITHIN_PARAGRAPH = '\v';

/** Nothing outside of blocks with words. */
export function parseClipboardText(text: string, $context: ResolvedPos, marks: readonly Mark[]): Slice | null {
  const { parent } = $context;
  if (!parent.isTextblock) return null;
  const { schema } = parent.type;
  const lines = wellFormed(normalizeNewlines(text)).split(/\n+/);
  const isSingle = lines.length === 1;
  const { paragraph } = schema.nodes;
  const blocks = lines.map((line, index) => {
    const words = lineNodes(line, schema, marks);
    if (isSingle || index === 0) return parent.type.create(parent.attrs, words);
    const { list = null, listLevel = null } = parent.attrs;
    return paragraph!.create('list' in parent.attrs ? { list, listLevel } : null, words);
  });
  return new Slice(Fragment.from(blocks), 1, 1);
}

function lineNodes(line: string, schema: Schema, marks: readonly Mark[]): readonly Node[] {
  return line
    .split(WITHIN_PARAGRAPH)
    .flatMap((words, index) => [
      ...(index > 0 ? [schema.nodes.hardBreak!.create()] : []),
      ...(words === '' ? [] : [schema.text(words, marks)]),
    ]);
}

/** Plain text as Markdown. Indented items would be a program there. */
export function pastedSource(text: string): string {
  const lines = wellFormed(normalizeNewlines(text)).replaceAll(WITHIN_PARAGRAPH, '\\\n');
  const [, indent, mark = ''] = /^\n*( {4,}|\t+)(\S+)/.exec(lines) ?? [];
  return indent !== undefined && isMark(mark) ? lines.replaceAll(new RegExp(`^${indent}`, 'gm'), '') : lines;
}
