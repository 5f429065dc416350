/** What is hidden of 3D texts: where the camera sees their letters, and not where their words would lie on the slide. */
import { drawsTextModel } from '@velmora/core/markup/scene-3d';
import type { UnfitWords } from '../../../../shared/contracts/slides-page.ts';
import { wordsHider } from '../../../slide-text/hidden-words.ts';
import { slideCanvases } from '../slide-canvases.ts';
import { layWordsOverLetters } from './words-over-letters.ts';

/** @param unfit what doesn't fit on each slide below the root, with all words lying flat */
export function withHiddenLetters(
  root: Element,
  unfit: readonly (readonly UnfitWords[])[],
): readonly (readonly UnfitWords[])[] {
  const found = [...unfit];
  const places = new Map(Array.from(root.children, (slide, place) => [slide, place]));
  for (const { slide, frame } of slideCanvases(root)) {
    layWordsOverLetters(slide, frame);
    const place = places.get(slide)!;
    const texts = new Set(frame.nodes.filter(drawsTextModel).map(({ id }) => id));
    const flat = found[place]!.filter(({ objectId }) => !texts.has(objectId));
    const letters = Array.from(texts).flatMap((objectId): UnfitWords[] => {
      const text = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(objectId)}"]`);
      const hidden = text && wordsHider(text, slide);
      const { hidden: _, ...known } = found[place]!.find((each) => each.objectId === objectId) ?? NOTHING;
      return hidden || known.overflows ? [{ ...known, objectId, ...(hidden && { hidden }) }] : [];
    });
    found[place] = [...flat, ...letters];
  }
  return found;
}

const NOTHING: UnfitWords = { objectId: '', overflows: false, over: [] };
