/**
 * Words that stayed where their author had put them, and lie on others now: another theme has longer letters, another
 * layout other places. Nobody looks at all slides after such a change, so he is told on which ones.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { WordClash } from '../../shared/contracts/slides-page.ts';
import type { BuildPipeline } from './build/pipeline.ts';
import type { MeasuringPage } from './text-sizes/measuring-page.ts';

export interface ClashLook {
  readonly page: Pick<MeasuringPage, 'wordClashes'>;
  readonly addressing: FileAddressing;
  readonly pipeline: Pick<BuildPipeline, 'drawn' | 'asked'>;
  readonly signal: AbortSignal;
}

/** Call it before the change. What it gives looks afterwards, and answers with the numbers of the slides. */
export function clashesSince(look: ClashLook): () => Promise<readonly number[]> {
  const { pipeline, signal } = look;
  const before = pipeline.drawn;
  return async () => {
    const after = await pipeline.asked.slidesNow(signal);
    if (!after) return [];
    const drawn = new Map(before?.slides.map((slide) => [slide.slideId, slide]));
    const changed = after.slides.filter((slide) => {
      const { sceneRevision, resources } = drawn.get(slide.slideId) ?? {};
      return slide.sceneRevision !== sceneRevision || slide.resources !== resources;
    });
    const clashes = await placedClashes(after, changed, look);
    const suspects = [...clashes.keys()].flatMap((id) => drawn.get(id) ?? []);
    const known = before && (await placedClashes(before, suspects, look));
    const isNew = (slideId: string) => {
      const old = known?.get(slideId);
      return Array.from(clashes.get(slideId) ?? []).some((clash) => !old?.has(clash));
    };
    return after.pair.presentation!.slides.flatMap(({ id }, index) => (isNew(id) ? [index + 1] : []));
  };
}

/** How many slides are laid out at once. Others wait for the page meanwhile. */
const TOGETHER = 25;

/** The clashes in which something is that an author has placed, by slide. */
async function placedClashes(
  join: RenderableJoin,
  slides: readonly JoinedSlide[],
  { page, addressing, signal }: ClashLook,
): Promise<ReadonlyMap<string, ReadonlySet<string>>> {
  const placed = new Map(slides.map((slide) => [slide.slideId, placedIds(slide)]));
  const waiting = slides.filter(({ slideId }) => placed.get(slideId)!.size > 0).map(({ slideId }) => slideId);
  const found = new Map<string, ReadonlySet<string>>();
  while (waiting.length > 0) {
    const { css, sections } = await renderSlideSections(drawnDeck(join, addressing, renderFiles), {
      surface: 'static',
      state: 'authored',
      slideIds: new Set(waiting.splice(0, TOGETHER)),
      includeSkipped: true,
      measureOnly: true,
      signal,
    });
    const html = sections.map((section) => section.html);
    const answers = await page.wordClashes(css, html, signal);
    for (const [index, { slideId }] of sections.entries()) {
      const isPlaced = (clash: WordClash) => clash.some((id) => placed.get(slideId)!.has(id!));
      const clashes = answers[index]!.filter(isPlaced).map((clash) => clash.toSorted().join(' '));
      if (clashes.length > 0) found.set(slideId, new Set(clashes));
    }
  }
  return found;
}

function placedIds({ slide: { objects, provenance } }: JoinedSlide): ReadonlySet<string> {
  const isPlaced = (id: string) => {
    const { level = 'slide', overridden = [] } = ownEntry(provenance.objects, id) ?? {};
    return level === 'slide' || overridden.includes('frame');
  };
  return new Set(objects.flatMap(({ id }) => (isPlaced(id) ? [id] : [])));
}
