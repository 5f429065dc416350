/**
 * Brings texts and tables to the size of their words, which a hidden page measures. The slide that the author sees comes
 * first and is shown as soon as it is right; the others follow together.
 */
import type { RenderFiles } from '@velmora/core/render/files';
import { refitJoin, type RenderableJoin } from '@velmora/core/render/join';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import { appliedSizes, measuredJoin } from '../text-sizes/measure-join.ts';
import type { MeasuredTextSizes } from '../text-sizes/measured-sizes.ts';
import type { MeasuringPage } from '../text-sizes/measuring-page.ts';

export interface WordMeasuring {
  readonly measuring: Pick<MeasuringPage, 'measure'> | undefined;
  readonly textSizes: MeasuredTextSizes;
  readonly addressing: FileAddressing;
  readonly files: RenderFiles;
  readonly signal: AbortSignal;
  readonly activeSlideId: () => string | null;
  readonly report: (error: unknown) => void;
  /** The slide that is seen is shown before its words are measured, too: its window may be the first to measure them. */
  readonly showsAtOnce: boolean;
  /** False when another drawing is asked for already: it measures what is left. */
  readonly isWanted: () => boolean;
  /** Shows what there is until now. */
  readonly drawn: (join: RenderableJoin) => Promise<void>;
}

export async function measuredInTurn(join: RenderableJoin, measuring: WordMeasuring): Promise<RenderableJoin> {
  const { measuring: page, textSizes, activeSlideId, drawn, showsAtOnce, isWanted, report, signal } = measuring;
  if (!page || join.textSizes.unmeasured.size === 0) return join;
  let measured = join;
  const measure = async (slides: RenderableJoin['textSizes']['unmeasured']) => {
    if (slides.size === 0) return;
    const { addressing, files } = measuring;
    const wanted = { ...measured, textSizes: { ...measured.textSizes, unmeasured: slides } };
    measured = await measuredJoin(wanted, { page, sizes: textSizes, addressing, files, signal });
  };
  try {
    const active = activeSlideId();
    const { unmeasured } = join.textSizes;
    if (showsAtOnce && active !== null && unmeasured.has(active)) await drawn(join);
    await measure(new Map(Array.from(unmeasured).filter(([slideId]) => slideId === active)));
    if (unmeasured.size > 1) await drawn(measured);
    if (isWanted()) await measure(measured.textSizes.unmeasured);
  } catch (error) {
    if (signal.aborted) throw error;
    report(error); // texts keep the size of their frames, but for those that the window has measured
    return refitJoin(measured, new Map([...appliedSizes(measured), ...textSizes.snapshot]));
  }
  return measured;
}
