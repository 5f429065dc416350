/** Measures slides that nobody sees. */
import type { TextNeeds } from '@velmora/core/scene/resolution-types';
import type { MeasuredSection, SlideLetterRuns, UnfitWords, WordClash } from '../../shared/contracts/slides-page.ts';
import { fontsLoaded } from '../slide-surface/fonts.ts';
import { overflowingTexts } from './overflow.ts';
import { placedLetters } from './placed-letters.ts';
import { measureTextObjects } from './text-sizes.ts';
import { objectWordRects } from './word-boxes.ts';
import { wordClashes } from './word-clashes.ts';

/**
 * Results are matched by position: the section at index 2 is read from `root.children[2]`, so each
 * html must bring exactly one top-level element. Calls that share a root have to run one after
 * another, since a later one swaps the slides out while an earlier one still waits for fonts.
 */
export async function measureSections(
  root: HTMLElement,
  sections: readonly MeasuredSection[],
): Promise<readonly TextNeeds[]> {
  await layOut(
    root,
    sections.map(({ html }) => html),
  );
  return sections.map(({ objectIds }, index) => measureTextObjects(root.children[index]!, new Set(objectIds)));
}

export async function lettersOfSections(
  root: HTMLElement,
  sections: readonly MeasuredSection[],
): Promise<readonly SlideLetterRuns[]> {
  await layOut(
    root,
    sections.map(({ html }) => html),
  );
  return sections.map(({ objectIds }, index) => placedLetters(root.children[index] as HTMLElement, objectIds));
}

export async function unfitWordsOf(
  root: HTMLElement,
  sections: readonly string[],
): Promise<readonly (readonly UnfitWords[])[]> {
  await layOut(root, sections);
  return Array.from(root.children, (slide) => unfitWords(slide as HTMLElement));
}

export async function clashesOfSections(
  root: HTMLElement,
  sections: readonly string[],
): Promise<readonly (readonly WordClash[])[]> {
  await layOut(root, sections);
  return Array.from(root.children, (slide) => wordClashes(slide as HTMLElement));
}

function unfitWords(slide: HTMLElement): readonly UnfitWords[] {
  const objects = [...slide.querySelectorAll<HTMLElement>('[data-vq-object]')];
  // Word boxes are read when a comparison first asks for them and then kept, as several
  // overflowing texts may be held against the same neighbour.
  const rectsOf = new Map<HTMLElement, readonly DOMRect[]>();
  const rects = (object: HTMLElement) => {
    if (!rectsOf.has(object)) rectsOf.set(object, objectWordRects(object));
    return rectsOf.get(object)!;
  };
  return overflowingTexts(slide).map(({ id, side, hidden }) => {
    const own = objects.find((object) => object.dataset.vqObject === id);
    // An object contains itself, so the first test drops the text's own element along with those
    // nested in it; the second drops those around it.
    const isUnder = (other: HTMLElement) =>
      !own!.contains(other) &&
      !other.contains(own!) &&
      rects(own!).some((a) => rects(other).some((b) => overlap(a, b)));
    // A text that is merely hidden has no `side`, so it comes with `overflows: false` and an empty
    // `over`.
    return {
      objectId: id,
      overflows: side !== undefined,
      over: side && own ? objects.filter(isUnder).map((other) => other.dataset.vqObject!) : [],
      ...(hidden && { hidden }),
    };
  });
}

/** By more than the room that letters leave in their lines. */
function overlap(a: DOMRect, b: DOMRect): boolean {
  const width = Math.min(a.right, b.right) - Math.max(a.left, b.left);
  const height = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
  // Boxes 40 and 20 high overlap only when they share more than 5 of height, a quarter of the
  // lower one, and more than 1 of width. Boxes that stand apart give a negative number and fail.
  return width > 1 && height > Math.min(a.height, b.height) / 4;
}

/** The slides are left in the root until others come: laid out, their fonts stay loaded. */
async function layOut(root: HTMLElement, sections: readonly string[]): Promise<void> {
  // Markup parsed into a template stays inert, so no picture starts to load before its `src` is
  // gone.
  const template = document.createElement('template');
  template.innerHTML = sections.join('');
  // Pictures change nothing about words, and aren't even asked for this way.
  for (const picture of template.content.querySelectorAll('img')) picture.removeAttribute('src');
  root.replaceChildren(template.content);
  // The wait comes after the insertion, because browsers load a font face only once laid-out words
  // use it.
  await fontsLoaded(root);
}
