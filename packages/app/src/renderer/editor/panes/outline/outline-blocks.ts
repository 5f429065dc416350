/** The blocks of words that the outline shows of a slide: those that stand in its page of `slides.md`, and empty ones. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { placeholderName } from '@velmora/core/markup/ghosts';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsInReadingOrder, slideTextEditable, slideTitle } from '@velmora/core/scene/words/plain-text';
import { objectsBesideKeptWords } from '../../plans/kept-words.ts';
import { lockedOrHiddenReason } from '../../plans/lock-reasons.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { hasEditableWords } from '../../state/edit-kind.ts';
import { windowSession } from '../../state/editor-page.ts';

export interface OutlineBlock {
  readonly object: SlideObject;
  readonly isTitle: boolean;
  /** What shows while it is empty. */
  readonly label: string;
  /** Why it can't be changed. */
  readonly lock: string | undefined;
}

const known = new WeakMap<ResolvedSlide, readonly OutlineBlock[]>();

/** @param writtenId the object that the author writes in: a shape would leave the outline with its last letter */
export function outlineBlocks(slide: ResolvedSlide, writtenId?: string): readonly OutlineBlock[] {
  let blocks = known.get(slide);
  if (!blocks) known.set(slide, (blocks = blocksOf(slide)));
  const isThere = writtenId === undefined || blocks.some(({ object }) => object.id === writtenId);
  return isThere ? blocks : blocksOf(slide, writtenId);
}

function blocksOf(slide: ResolvedSlide, writtenId?: string): readonly OutlineBlock[] {
  const objects = inFileOrder(
    slide.id,
    objectsInReadingOrder(slide).filter(
      (object) =>
        hasEditableWords(object) &&
        (object.id === writtenId || slideTextEditable(object, ownEntry(slide.provenance.objects, object.id))),
    ),
  );
  const title = titleOf(slide, objects);
  const locks = {
    hierarchy: slideHierarchy(slide),
    keptWordsIds: objectsBesideKeptWords(slide),
    nameOf: (object: SlideObject) => objectDisplayName(object),
  };
  return objects.map((object) => ({
    object,
    isTitle: object === title,
    label:
      placeholderName(object.id, text.placeholders) ?? text.placeholders[object.type === 'table' ? 'table' : 'text'],
    lock: lockedOrHiddenReason(locks, [object]),
  }));
}

/** Blocks with words stand as in the file, and empty ones where they are read. */
function inFileOrder(slideId: string, objects: readonly SlideObject[]): readonly SlideObject[] {
  const written = Object.keys(windowSession().runtime.mirror.slide(slideId)?.text ?? {});
  const places = new Map(written.map((id, place) => [id, place]));
  const worded = objects
    .filter(({ id }) => places.has(id))
    .toSorted((a, b) => places.get(a.id)! - places.get(b.id)!)
    .values();
  return objects.map((object) => (places.has(object.id) ? worded.next().value! : object));
}

/** Also while it is empty. */
function titleOf(slide: ResolvedSlide, objects: readonly SlideObject[]): SlideObject | undefined {
  return (
    objects.find(({ id }) => id === 'title') ??
    objects.find((object) => object.type === 'text' && object.textStyle === 'title') ??
    slideTitle(slide, {})
  );
}

/** Nobody has put anything on the slide, so it can go without a question. */
export function isBlankSlide(slide: ResolvedSlide): boolean {
  const { objects, provenance, steps, notes = '' } = slide;
  const isUntouched = ({ id }: SlideObject): boolean => {
    const { level, overridden = [] } = ownEntry(provenance.objects, id) ?? {};
    return level !== 'slide' && overridden.length === 0;
  };
  const isWordless = outlineBlocks(slide).every(({ object }) => !object.text?.trim());
  return isWordless && notes.trim() === '' && steps.length === 0 && objects.every(isUntouched);
}
