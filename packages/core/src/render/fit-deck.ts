/** The slides of a presentation in the sizes that their words take, as far as a page has measured them. */
import { noteOriginal } from '../base/caches/deck-table-cache.ts';
import { domainHash } from '../base/digests.ts';
import type { Resumable } from '../base/resumable.ts';
import { deckContext } from '../scene/build/slide-context.ts';
import { measuredSlide, type MeasuredSlide } from '../scene/measure/measured-slide.ts';
import type { TextNeed } from '../scene/resolution-types.ts';
import type { SelectedMaster } from '../themes/discovered.ts';
import type { FontDigests } from './dependencies.ts';
import type { ReadPair } from './resolved-pair.ts';

/** What pages measured, by signature. */
export type TextNeedsBySignature = ReadonlyMap<string, TextNeed>;

/** By slide id; only slides that have some. */
export interface DeckTextSizes {
  readonly applied: ReadonlyMap<string, MeasuredSlide['applied']>;
  /** What nobody has measured yet, and what slides have to wait for. */
  readonly unmeasured: ReadonlyMap<string, MeasuredSlide['unmeasured']>;
  readonly awaited: ReadonlyMap<string, MeasuredSlide['awaited']>;
  /** Names the theme with its fonts. Absent while these aren't known: sizes measured then don't last. */
  readonly theme?: string;
}

export interface FittedPair {
  readonly pair: ReadPair;
  readonly textSizes: DeckTextSizes;
}

export interface FittingTheme {
  readonly master: Pick<SelectedMaster, 'sourceRevision'>;
  readonly fontDigests: FontDigests | undefined;
}

/** Pauses after each slide. A slide that keeps its size is the same record. */
export function* fitDeckTextSizes(
  pair: ReadPair,
  { master, fontDigests }: FittingTheme,
  measured: TextNeedsBySignature = new Map(),
): Resumable<FittedPair> {
  const theme = domainHash('velmora-text-size-theme-v1', [master.sourceRevision, JSON.stringify(fontDigests ?? null)]);
  const applied = new Map<string, MeasuredSlide['applied']>();
  const unmeasured = new Map<string, MeasuredSlide['unmeasured']>();
  const awaited = new Map<string, MeasuredSlide['awaited']>();
  const textSizes = { applied, unmeasured, awaited, ...(fontDigests && { theme }) };
  const { record, presentation } = pair;
  if (!record || !presentation) return { pair, textSizes };

  const context = { theme, deck: deckContext(record) };
  const measureOf = (signature: string) => measured.get(signature);
  const slides: (typeof presentation.slides)[number][] = [];
  for (const slide of presentation.slides) {
    const fitted = measuredSlide(slide, measureOf, context);
    if (fitted.applied.size > 0) applied.set(slide.id, fitted.applied);
    if (fitted.unmeasured.size > 0) unmeasured.set(slide.id, fitted.unmeasured);
    if (fitted.awaited.size > 0) awaited.set(slide.id, fitted.awaited);
    slides.push(fitted.slide);
    yield;
  }
  if (slides.every((slide, index) => slide === presentation.slides[index])) return { pair, textSizes };
  const fittedPresentation = { ...presentation, slides };
  noteOriginal(fittedPresentation, presentation);
  return { pair: { ...pair, presentation: fittedPresentation }, textSizes };
}
