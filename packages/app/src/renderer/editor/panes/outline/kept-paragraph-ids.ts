/**
 * Animations name paragraphs by ids that nobody sees in the outline. One that is taken out and typed again, or emptied
 * and filled anew, is still the same to its author: this remembers the ids over all that one opening of a block writes.
 */
import { dataKey } from '@velmora/core/base/data/plain-data';
import {
  type ParagraphIdBlock,
  readRichText,
  withParagraphIds,
} from '@velmora/core/words/rich-text/paragraph-id-spelling';

interface KnownParagraph {
  readonly words: string;
  /** Its place among the paragraphs. */
  readonly place: number;
}

export class ParagraphIdKeeper {
  /** By id, those that were seen last at the end. */
  readonly #known = new Map<string, KnownParagraph>();

  /**
   * The new words with the ids of paragraphs that come back. Those that are still there keep theirs without being told.
   *
   * @param current the words as they are in the presentation, with ids
   * @param refills the author goes on typing where a paragraph was just emptied
   */
  write(next: string, current: string, refills: boolean): string {
    if (this.#known.size === 0 && !current.includes('<!--')) return next;
    const { blocks } = readRichText(current);
    const present = new Set<string>();
    for (const [place, block] of blocks.entries()) {
      if (block.id === undefined) continue;
      present.add(block.id);
      this.#known.delete(block.id);
      this.#known.set(block.id, { words: wordsOf(block), place });
    }
    const gone = [...this.#known].filter(([id]) => !present.has(id));
    if (gone.length === 0) return next;

    const text = readRichText(next);
    const standing = new Set(blocks.map(wordsOf));
    const isMore = text.blocks.length > blocks.length;
    const lastGone = refills && isMore ? gone.at(-1) : undefined;
    const ids = text.blocks.map((block, place) => {
      const words = wordsOf(block);
      if (block.id !== undefined || !block.holds || standing.has(words)) return block.id;
      const back = gone.findIndex(([, known]) => known.words === words);
      if (back >= 0) return gone.splice(back, 1)[0]![0];
      return lastGone?.[1].place === place ? lastGone[0] : undefined;
    });
    return ids.some((id, place) => id !== text.blocks[place]!.id) ? withParagraphIds(text, ids) : next;
  }
}

const wordsOf = ({ node }: ParagraphIdBlock): string => dataKey(node.content ?? []);
