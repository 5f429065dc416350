/** The models of a presentation's 3D texts: which ones show the words as they are, and which are still to be made. */
import { KeptList } from '../base/caches/kept-list.ts';
import { canonicalJson } from '../base/json/write-json.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { sha256HexOfText } from '../base/digests.ts';
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import {
  type LetterFonts,
  type LetterModel,
  modelledTexts,
  type ShownLetters,
  slideLetters,
} from '../scene/nodes/text-model-source.ts';
import type { SlideScene } from '../scene/types.ts';
import { themeFontSpec } from '../themes/fonts.ts';
import type { ThemeMaster } from '../themes/records.ts';
import { type FontDigests, fontFiles } from './dependencies.ts';
import type { ReadyReadiness, SlideReadiness } from './readiness.ts';
import type { RenderMemo } from './render-memo.ts';
import type { ReadPair } from './resolved-pair.ts';

/**
 * The pair with its lettered slides put in, and the models still to be made. A slide that lacks
 * none has no entry in `wanted`.
 */
export interface PairLetters {
  readonly pair: ReadPair;
  /** By slide. */
  readonly wanted: ReadonlyMap<string, readonly LetterModel[]>;
}

interface LetterFacts {
  readonly master: ThemeMaster;
  /** Absent until the fonts have been read: letters can't be told before. */
  readonly fontDigests: FontDigests | undefined;
  /**
   * Without it `pairWithLetters` gives nothing, just as without digests.
   */
  readonly shownLetters: ShownLetters | undefined;
  /**
   * Without it the search for 3D texts starts afresh at each call.
   */
  readonly memo: RenderMemo | undefined;
}

/** Nothing for a presentation without 3D texts. */
export function pairWithLetters(
  pair: ReadPair,
  readiness: ReadyReadiness,
  { master, fontDigests, shownLetters, memo }: LetterFacts,
): PairLetters | undefined {
  const { presentation } = pair;
  if (!presentation || !fontDigests || !shownLetters) return undefined;
  // Made at the first slide that has 3D texts, so that other presentations are spared the hashing.
  let fonts: LetterFonts | undefined;
  const wanted = new Map<string, readonly LetterModel[]>();
  const lettered = new Map<string, PresentationSlide>();
  // What is kept for a slide may depend on its readiness alone. Fonts and shown letters can change
  // while the readiness stays, so they are applied in the loop and not in `modelledSlide`.
  const known = memo?.list<SlideReadiness, ModelledSlide | undefined>('3D texts') ?? new KeptList();
  for (const modelled of known.of(readiness.slides, modelledSlide)) {
    if (!modelled) continue;
    const { slideId, slide, scene } = modelled;
    fonts ??= letterFonts(master, fontDigests);
    const letters = slideLetters(slide, scene, { locale: scene.locale, fonts }, shownLetters);
    if (!letters) continue;
    // Entered even when nothing is wanted: a slide whose letters are all there must be replaced
    // too.
    lettered.set(slideId, letters.slide);
    if (letters.wanted.length > 0) wanted.set(slideId, letters.wanted);
  }
  if (lettered.size === 0) return undefined;
  // Goes through the presentation's own slides, which keeps their order and leaves those without
  // letters the same objects. The given pair isn't changed; its copy carries the new list.
  const slides = presentation.slides.map((slide) => lettered.get(slide.id) ?? slide);
  return { pair: { ...pair, presentation: { ...presentation, slides } }, wanted };
}

interface ModelledSlide extends Pick<SlideReadiness, 'slideId' | 'slide'> {
  readonly scene: SlideScene;
}

/**
 * A slide whose resolution isn't ready has no scene to look through and counts as one without 3D
 * texts.
 */
function modelledSlide({ slideId, slide, resolution }: SlideReadiness): ModelledSlide | undefined {
  const isModelled = resolution.status === 'ready' && modelledTexts(resolution.scene).length > 0;
  return isModelled ? { slideId, slide, scene: resolution.scene } : undefined;
}

/**
 * Tells fonts apart in two ways: `key` stands for all fonts of the theme with all digests, `of`
 * for a single font. A change to one font thus changes `key`, but `of` only for the names that
 * lead to that font.
 */
export function letterFonts({ fonts }: Pick<ThemeMaster, 'fonts'>, digests: FontDigests): LetterFonts {
  return {
    key: sha256HexOfText(canonicalJson([fonts, digests])),
    of: (name) => {
      const font = themeFontSpec(fonts, name);
      // The digests tell files with new contents under an old name. A file without a digest still
      // takes its position in the list, so the result changes once its digest is known.
      const files = fontFiles(font).map((file) => ownEntry(digests, preparedResourceKey(file, 'font'))?.sha256 ?? '');
      return [font.family, ...files].join(' ');
    },
  };
}

type PresentationSlide = NonNullable<ReadPair['presentation']>['slides'][number];
