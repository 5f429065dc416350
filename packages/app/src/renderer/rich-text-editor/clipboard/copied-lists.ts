/** What other programs get of copied words: real lists, and as plain text lists with markers. */
import {
  type DOMOutputSpec,
  DOMSerializer,
  Fragment,
  type Mark,
  type Node,
  type Schema,
  Slice,
} from '@tiptap/pm/model';
import type { Selection } from '@tiptap/pm/state';
import { withSetDigits } from '@velmora/core/base/text/raised-digits';
import { listItemMarker, takesAlternateMarker } from '@velmora/core/words/markdown/block-separators';
import { listAttributes, type ListPosition, ListTracker } from '@velmora/core/words/rich-text/editor-lists';
import { asRecord, listContainer } from '../lists/list-container.ts';
import { leadsOutside } from '../schema/marks.ts';

export class WordsSerializer extends DOMSerializer {
  constructor(schema: Schema) {
    super(DOMSerializer.nodesFromSchema(schema), { ...DOMSerializer.marksFromSchema(schema), link: linkForOthers });
  }

  /**
   * The base class calls this again for the content of nested nodes, with their element as the
   * target. That is how the last break of each block is seen, and not just that of the whole
   * fragment.
   */
  override serializeFragment(
    fragment: Fragment,
    options?: { document?: Document },
    target?: HTMLElement | DocumentFragment,
  ) {
    const page = super.serializeFragment(fragment, options, target);
    // Pages don't show the last break of a block.
    if (fragment.lastChild?.type.name === 'hardBreak') page.append(document.createElement('br'));
    const elements = [...page.childNodes].slice(-fragment.childCount);
    // Blocks and elements are paired by index afterwards, so their counts must agree. Inline
    // content is left out, as marks can wrap several nodes in one element; so is an empty
    // fragment, which has no first child.
    const isWhole = elements.length === fragment.childCount && fragment.firstChild?.isBlock;
    if (isWhole) nestLists(elements as HTMLElement[], fragment);
    return page;
  }
}

/** A real one: on our own page a click edits. */
function linkForOthers({ attrs: { href, title } }: Mark): DOMOutputSpec {
  // A null href leaves the attribute out, so links that lead nowhere outside are dead for others,
  // while the data attribute keeps the address as written.
  return ['a', { href: leadsOutside(String(href)) ? href : null, title, 'data-vq-link': href }, 0];
}

/** Items that are copied without those above them keep their numbers: other sentences name them. A line alone is only words. */
export function withShownNumbers(slice: Slice, selection: Selection): Slice {
  const { content, openStart, openEnd } = slice;
  // Numbers are looked up by where the selection starts, which holds only if the slice is exactly
  // what is selected.
  if (content.childCount < 2 || !slice.eq(selection.content())) return slice;
  const { $from } = selection;
  const { positions } = listContainer($from.doc, 0);
  const tracker = new ListTracker();
  const blocks = content.content.map((block, index) => {
    const place = listAttributes(asRecord(block));
    const number = positions[$from.index(0) + index]?.number;
    // The tracker counts the blocks as if nothing stood above them. For b and c out of “1. a, 2.
    // b, 3. c” it gives b 1 where the document shows 2, so b is placed again with a start of 2,
    // and c then follows as 3 without one.
    if (!place || tracker.place(place)?.number === number || number === undefined) return block;
    tracker.place({ ...place, listStart: number });
    return block.type.create({ ...block.attrs, listStart: number }, block.content, block.marks);
  });
  return new Slice(Fragment.from(blocks), openStart, openEnd);
}

/** Puts the blocks into lists. They keep saying where they stand, for an editor like this one. */
function nestLists(elements: readonly HTMLElement[], fragment: Fragment): void {
  const tracker = new ListTracker();
  // The lists around the current block, outermost first, so that the index is the depth.
  const open: HTMLElement[] = [];
  for (const [index, element] of elements.entries()) {
    const position = tracker.place(listAttributes(asRecord(fragment.child(index))));
    if (!position) {
      open.length = 0;
      continue;
    }
    const { depth, opens, item, kind, start = 1 } = position;
    // A block that opens a list closes any at its own depth; another one closes only those that
    // are deeper.
    open.length = Math.min(open.length, opens ? depth : depth + 1);
    if (opens) {
      const list = element.ownerDocument.createElement(kind === 'ordered' ? 'ol' : 'ul');
      if (start !== 1) list.setAttribute('start', String(start));
      const around = open.at(-1);
      // A nested list belongs into the last item of the list around it. An outermost one takes its
      // place before the block moves into it, which keeps the order among other blocks.
      if (around)
        (around.lastElementChild ?? around.appendChild(element.ownerDocument.createElement('li'))).append(list);
      else element.before(list);
      open.push(list);
    }
    const list = open[depth]!;
    // A block that is no item of its own is a further paragraph of the item before it.
    if (item || !list.lastElementChild) list.append(element.ownerDocument.createElement('li'));
    list.lastElementChild!.append(element);
  }
}

/** The plain text of copied words. A single block that wasn't copied from its start is its words alone. */
export function sliceText({ content, openStart }: Slice): string {
  const wordsOf = (block: Node) => plainWords(block.content, '\n\n') || leafText(block);
  const tracker = new ListTracker();
  const markers: string[] = [];
  let last: (ListPosition & { readonly alternate: boolean }) | undefined;
  let text = '';
  content.forEach((block, _, index) => {
    if (!block.isBlock) {
      text += block.text ?? leafText(block);
      return;
    }
    const position = tracker.place(listAttributes(asRecord(block)));
    // One block with an open start gives its words without a marker.
    const isPart = content.childCount === 1 && openStart > 0;
    if (!position || isPart) {
      text += `${index > 0 ? '\n\n' : ''}${wordsOf(block)}`;
      last = undefined;
      return;
    }
    const { depth, kind, opens, item, number = 1 } = position;
    // A list right behind another at the same depth needs a different marker, or the two would
    // read as one: “2. c” is followed by “2) d”.
    const alternate = opens
      ? takesAlternateMarker(kind, last?.depth === depth ? last : undefined)
      : (last?.alternate ?? false);
    if (item) markers[depth] = listItemMarker(kind, number, alternate);
    markers.length = depth + 1;
    // An item is indented by the markers around it, a further paragraph by its item's marker too.
    // Below “1. ” a nested bullet gets three blanks.
    const indent = ' '.repeat(markers.slice(0, item ? depth : depth + 1).join('').length);
    const isNewList = !last || (opens && depth === 0);
    const before = index === 0 ? '' : isNewList || !item ? '\n\n' : '\n';
    text += `${before}${indent}${item ? markers[depth]! : ''}${wordsOf(block).replaceAll('\n', `\n${' '.repeat(markers.join('').length)}`)}`;
    last = { ...position, alternate };
  });
  return text;
}

/** Raised digits stay raised: 10⁴ is no 104. */
export function plainWords(content: Fragment, blockSeparator: string): string {
  // The end is measured on the unchanged content, so raised digits must take as many units as
  // plain ones, or words would be cut off.
  return withRaisedDigits(content).textBetween(0, content.size, blockSeparator, leafText);
}

function withRaisedDigits(content: Fragment): Fragment {
  const nodes = content.content.map((node) => {
    if (!node.isText) return node.isLeaf ? node : node.copy(withRaisedDigits(node.content));
    const name = node.marks.map(({ type }) => type.name).find((each) => each === 'superscript' || each === 'subscript');
    // The new text has no marks, which is enough since only its letters are read.
    return name ? node.type.schema.text(withSetDigits(node.text!, name)) : node;
  });
  return Fragment.fromArray(nodes);
}

function leafText(node: Node): string {
  const { toText } = node.type.spec as { readonly toText?: (leaf: { readonly node: Node }) => string };
  return toText ? toText({ node }) : node.type.name === 'horizontalRule' ? '---' : '';
}
