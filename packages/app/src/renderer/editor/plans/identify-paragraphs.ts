/** Ids for the paragraphs of a text, without which no animation can name them. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { OperationOf } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { readRichText, withParagraphIds } from '@velmora/core/words/rich-text/paragraph-id-spelling';

export interface IdentifiedParagraphs {
  /** In the order of the paragraphs; nothing for one that can have no id. */
  readonly ids: readonly (string | undefined)[];
  /** Present when some paragraph had none. */
  readonly identify?: OperationOf<'setText'>;
}

/** Nothing for an object without words. Those of a layout stay as they are. */
export function identifyTextParagraphs(
  { id: slideId, objects, provenance }: Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>,
  objectId: string,
): IdentifiedParagraphs | undefined {
  const object = objects.find(({ id }) => id === objectId);
  const hasWords = (object?.type === 'text' || object?.type === 'shape') && object.text;
  if (!hasWords) return undefined;
  const text = readRichText(hasWords);
  const known = text.blocks.map(({ id }) => id);
  const { level, placeholder } = ownEntry(provenance.objects, objectId) ?? {};
  const isOwn = level === undefined || level === 'slide' || placeholder === true;
  if (!isOwn || text.blocks.every(({ id, holds }) => id !== undefined || !holds)) return { ids: known };

  const taken = new Set(known.filter((id) => id !== undefined));
  const ids = text.blocks.map(({ id, holds }) => {
    if (id !== undefined || !holds) return id;
    const minted = mintId('paragraph', taken);
    taken.add(minted);
    return minted;
  });
  return { ids, identify: { type: 'setText', slideId, objectId, value: withParagraphIds(text, ids) } };
}
