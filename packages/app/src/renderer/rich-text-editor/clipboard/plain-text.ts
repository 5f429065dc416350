/** Plain text as blocks of the place where it lands: lines pasted into a list are items of that list. */
import { Fragment, type Mark, type ResolvedPos, Slice } from '@tiptap/pm/model';
import { normalizeNewlines } from '@velmora/core/base/text/lines';

/** Half a character would be another one for everybody else. */
export function wellFormed(text: string): string {
  return text.replaceAll(/[\ud800-\udbff](?![\udc00-\udfff])|(?<![\ud800-\udbff])[\udc00-\udfff]/g, '\ufffd');
}

/** Nothing outside of blocks with words. */
export function parseClipboardText(text: string, $context: ResolvedPos, marks: readonly Mark[]): Slice | null {
  const { parent } = $context;
  if (!parent.isTextblock) return null;
  const { schema } = parent.type;
  const lines = wellFormed(normalizeNewlines(text)).split(/\n+/);
  const isSingle = lines.length === 1;
  const { paragraph } = schema.nodes;
  const blocks = lines.map((line, index) => {
    const words = line ? schema.text(line, marks) : null;
    if (isSingle || index === 0) return parent.type.create(parent.attrs, words);
    const { list = null, listLevel = null } = parent.attrs;
    return paragraph!.create('list' in parent.attrs ? { list, listLevel } : null, words);
  });
  return new Slice(Fragment.from(blocks), 1, 1);
}
