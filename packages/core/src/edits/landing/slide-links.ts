/** Links between slides that get new ids together. */
import { isRecord } from '../../base/data/plain-data.ts';
import { SLIDE_LINK_PREFIX } from '../../scene/link-reader.ts';
import type { LinkMark, RichTextNode, TextMark } from '../../words/rich-text/record.ts';
import { velMoraSemanticTree, type TextSchema } from '../../words/rich-text/semantic-tree.ts';
import { serializeVelMoraSemanticTree } from '../../words/rich-text/write-blocks.ts';

export interface LinkRewriter {
  relink(link: string): string;
  /** The very same words when none of their links changes. */
  relinkWords(words: string, schema: TextSchema): string;
}

/** @param newId nothing for a slide to which links lead as before */
export function linkRewriter(newId: (id: string) => string | undefined): LinkRewriter {
  // Only the id after the prefix is replaced; addresses without the prefix, and slides without a
  // new id, come back as they were.
  const relink = (link: string) => {
    const id = link.startsWith(SLIDE_LINK_PREFIX) ? newId(link.slice(SLIDE_LINK_PREFIX.length)) : undefined;
    return id === undefined ? link : SLIDE_LINK_PREFIX + id;
  };
  return {
    relink,
    relinkWords(words, schema) {
      // Spares parsing: words without the prefix can't hold a link that would change.
      if (!words.includes(SLIDE_LINK_PREFIX)) return words;
      try {
        const tree = velMoraSemanticTree(words, schema);
        // The same node back means that nothing changed. Then the given words are returned instead
        // of being written anew, which could alter their spelling.
        const relinked = relinkedNode(tree, relink);
        return relinked === tree ? words : serializeVelMoraSemanticTree(relinked, schema);
      } catch {
        return words; // it is no table, and shows none of its links
      }
    },
  };
}

/**
 * Copies only the nodes on the way to a changed link and hands back all others as they are.
 * Callers compare by identity, so a needless copy would count as a change.
 */
function relinkedNode(node: RichTextNode, relink: (link: string) => string): RichTextNode {
  const { content, marks, type, raw } = node;
  const nodes = content?.map((child) => relinkedNode(child, relink));
  const links = marks?.map((mark) => relinkedMark(mark, relink));
  // An opaque inline counts as a link only when its raw text is wholly in angle brackets; the `s`
  // flag lets that text span lines.
  const address = type === 'opaqueInline' ? /^<(.*)>$/s.exec(raw ?? '')?.[1] : undefined;
  // Spreading `false` adds no key, so an empty object here means that children, marks and raw text
  // all stayed the same.
  const changed = {
    ...(nodes?.some((child, index) => child !== content![index]) && { content: nodes }),
    ...(links?.some((mark, index) => mark !== marks![index]) && { marks: links }),
    ...(address !== undefined && relink(address) !== address && { raw: `<${relink(address)}>` }),
  };
  return Object.keys(changed).length > 0 ? { ...node, ...changed } : node;
}

function relinkedMark(mark: TextMark, relink: (link: string) => string): TextMark {
  if (!isRecord(mark) || mark.type !== 'link') return mark;
  const href = relink(String(mark.href));
  return href === mark.href ? mark : { ...(mark as LinkMark), href };
}
