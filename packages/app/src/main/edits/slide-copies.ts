/**
 * Copies of whole slides. What is stored is copied as it stands, so that a copy keeps what this version can't read, and
 * its words keep their paragraphs, rows and columns.
 */
import { isPlainRecord } from '@velmora/core/base/data/plain-data';
import type { OnSlide } from '@velmora/core/edits/operation-results';
import {
  FILL_TYPE,
  GENERATION,
  generationIn,
  LIFE,
  PLACEHOLDER,
  TEXT_ORDER,
} from '../../shared/document/element-registry.ts';
import { DELETED, stepsOf } from '../../shared/document/layout.ts';
import { PLACEMENT } from '../../shared/document/navigation.ts';
import { hidingValue, UNREAD_OBJECTS } from '../../shared/document/read-slide.ts';
import { parseSlideKey } from '../../shared/document/slide-keys.ts';
import type { OperationStaging } from './staging.ts';

/** Plans the copy; where it stands, the caller says. */
export function copySlide(
  staged: OperationStaging,
  sourceId: string,
  slideId: string,
): { readonly objects: readonly OnSlide[]; readonly steps: readonly OnSlide[] } {
  // The caller must make sure that the source exists.
  const source = staged.slide(sourceId)!;
  const registry = staged.registry(sourceId);
  // Words that are no longer live are left out, and a removal below finds no block for them.
  const blocks = new Map(staged.entries(registry.text).filter(([, block]) => staged.isLive(block)));
  const values = Object.entries(staged.values(source)).flatMap(([key, value]): [string, unknown][] => {
    // An object that can't be read stays where it is, and the copy has its words.
    if (key === PLACEMENT || key === LIFE || key === DELETED || key === UNREAD_OBJECTS) return [];
    const name = parseSlideKey(key);
    if (name?.kind !== 'removal' || !isPlainRecord(value)) return [[key, value]];
    const block = blocks.get(name.objectId);
    // A removal hides words up to the generation in `words`: with 3 there, a block of generation 2
    // is hidden and one of 4 is not. Copied blocks lose their generation, so the hiding value
    // starts again at 0. Without a live block the removal becomes plain `true`.
    const isHidden = block && generationIn(staged.values(block)) <= Number(value.words);
    return [[key, isHidden ? hidingValue(0) : true]];
  });
  const slide = staged.createEmptySlide(slideId, Object.fromEntries(values), staged.placeholdersOf(sourceId));

  const own = staged.entries(registry.objects).filter(([, record]) => staged.isLive(record));
  // Objects keep their ids, so overrides and steps copied as they stand still name the right ones.
  for (const [id, record] of own) staged.createObject(slideId, id, withoutGeneration(staged.values(record)));
  for (const [id, block] of blocks) {
    const stored = staged.values(block);
    const copy = staged.blockForWords(slideId, id, () => String(stored[TEXT_ORDER]));
    // These two keys aren't carried over, so the copy's block keeps whatever it was created with.
    const kept = Object.entries(withoutGeneration(stored)).filter(([key]) => key !== PLACEHOLDER && key !== FILL_TYPE);
    staged.stage(kept.map(([key, value]) => [copy, key, value]));
    staged.stageWords(copy, staged.words(block));
  }
  // Steps keep their ids too, and are returned in the order in which the source lists them.
  const steps = staged.steps(source).map(([id, step]) => {
    staged.createEntity(stepsOf(slide)!, id, staged.values(step));
    return id;
  });
  const notes = staged.readSlide(sourceId).record.notes;
  // Notes are staged separately from the slide's values; only `undefined` counts as having none.
  if (notes !== undefined) staged.stageNotes(slide, notes);
  return {
    objects: own.map(([id]) => ({ slideId, id })),
    steps: steps.map((id) => ({ slideId, id })),
  };
}

/**
 * Generations count within one slide's history, so a copy starts without them. The result is a new
 * object and the stored values stay untouched.
 */
function withoutGeneration(values: Readonly<Record<string, unknown>>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(values).filter(([key]) => key !== GENERATION));
}
