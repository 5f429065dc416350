/** Brings the slides of a join to the sizes that their words take. */
import type { RenderFiles } from '@velmora/core/render/files';
import { refitJoin, type RenderableJoin } from '@velmora/core/render/join';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { MeasuredTextSizes, MeasuringNeeds, SizeEntry } from './measured-sizes.ts';
import type { MeasuringPage } from './measuring-page.ts';

export interface JoinMeasuring {
  readonly page: Pick<MeasuringPage, 'measure'>;
  readonly sizes: MeasuredTextSizes;
  readonly addressing: FileAddressing;
  readonly files: RenderFiles;
  readonly signal?: AbortSignal | undefined;
}

/** How many slides are measured at once. Whoever is interrupted finds them measured the next time. */
const SLIDES_TOGETHER = 25;

/** The same join when all sizes were known. What can't be measured keeps the size of its frame. */
export async function measuredJoin(join: RenderableJoin, measuring: JoinMeasuring): Promise<RenderableJoin> {
  const { sizes, signal } = measuring;
  const { unmeasured } = join.textSizes;
  if (unmeasured.size === 0) return join;
  const marker = `${join.pairRevision} ${join.dependencyRevision}`;
  const known = new Map(appliedSizes(join)); // renders that end meanwhile may have no use for them
  await sizes.inTurn(unmeasured, marker, signal, async (waiting) => {
    const slides = [...waiting];
    while (slides.length > 0) {
      const entries = await measuredEntries(join, new Map(slides.splice(0, SLIDES_TOGETHER)), measuring);
      const measured = entries.flatMap(({ signature, measure }) => (measure ? [{ signature, measure }] : []));
      sizes.accept(measured);
      for (const { signature, measure } of measured) known.set(signature, measure);
      sizes.markUnmeasurable(
        entries.filter(({ measure }) => !measure),
        marker,
      );
    }
  });
  signal?.throwIfAborted();
  return refitJoin(join, new Map([...known, ...sizes.snapshot]));
}

/** What the texts and tables of a join stand in, by signature. */
export function* appliedSizes({ textSizes }: Pick<RenderableJoin, 'textSizes'>): Iterable<[string, TextNeed]> {
  for (const applied of textSizes.applied.values()) {
    for (const { signature, measure } of applied.values()) yield [signature, measure];
  }
}

export const appliedSignatures = (join: Pick<RenderableJoin, 'textSizes'>): readonly string[] =>
  Array.from(appliedSizes(join), ([signature]) => signature);

async function measuredEntries(
  join: RenderableJoin,
  needs: MeasuringNeeds,
  { page, addressing, files, signal }: JoinMeasuring,
): Promise<(SizeEntry & { readonly measure: TextNeed | undefined })[]> {
  const { css, sections } = await renderSlideSections(drawnDeck(join, addressing, files), {
    surface: 'static',
    state: 'authored',
    slideIds: new Set(needs.keys()),
    includeSkipped: true,
    measureOnly: true,
    ...(signal && { signal }),
  });
  const slides = sections.map(({ slideId, html }) => ({ html, objectIds: [...needs.get(slideId)!.keys()] }));
  const measures = await page.measure(css, slides, signal);
  return sections.flatMap(({ slideId }, index) =>
    Array.from(needs.get(slideId)!, ([objectId, signature]) => ({
      slideId,
      objectId,
      signature,
      measure: ownEntry<TextNeed>(measures[index], objectId),
    })),
  );
}
