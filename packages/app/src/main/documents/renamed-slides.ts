/**
 * Who searches and replaces in `slides.md` may change the id of a slide along with its words. `presentation.velc` still has
 * the old one, with everything that isn't words. The slide that stood in that place, and said mostly the same, is meant.
 */
import { namedRecord } from '@velmora/core/base/data/plain-data';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { halvesOf } from './half-pairs.ts';
import { wordsOf } from './typed-words.ts';

/**
 * @param shown the slides of the open presentation, in their order
 * @returns the slides as they were, by their new ids
 */
export function renamedSlides(
  reading: CompositeReading,
  shown: ReadonlyMap<string, SlideRecord>,
): ReadonlyMap<string, SlideRecord> {
  const renamed = new Map<string, SlideRecord>();
  const { withoutJson, withoutWords } = halvesOf(reading);
  if (withoutJson.size === 0 || withoutWords.size === 0) return renamed;
  const order = [...shown.values()];
  let next = 0;
  for (const { slideId, textBlocks } of reading.markdown.blocks) {
    const old = order[next];
    if (shown.has(slideId)) next = order.findIndex(({ id }) => id === slideId) + 1;
    else if (old && withoutJson.has(slideId) && withoutWords.has(old.id)) {
      const text = namedRecord(textBlocks.map(({ objectId, value }) => [objectId, value]));
      if (!saysMostly(wordsOf({ text }), wordsOf({ text: old.text }))) continue;
      renamed.set(slideId, old);
      next += 1;
    }
  }
  return renamed;
}

function saysMostly(words: ReadonlySet<string>, before: ReadonlySet<string>): boolean {
  const left = [...before].filter((word) => words.has(word)).length;
  return left > 0 && left * 2 >= before.size;
}
