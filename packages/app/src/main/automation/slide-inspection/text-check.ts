/** Warnings about words that run past their frames, are hidden or left out, which nobody who only reads the files can see. */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { text } from '@velmora/core/interface/text/current-text';
import type { Issue } from '@velmora/core/issues/issue';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { RenderMemo } from '@velmora/core/render/render-memo';
import { drawnDeck } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import { tellsOfRoom } from '@velmora/core/scene/advice/advice-record';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { UnfitWords } from '../../../shared/contracts/slides-page.ts';
import { editorFileAddressing } from '../../output/file-addresses.ts';
import type { MeasuringPage } from '../../runtime/text-sizes/measuring-page.ts';

/** How many slides are remembered, and how many are laid out together. */
const REMEMBERED = 2000;
const TOGETHER = 25;

/**
 * Lays out the markup of slides on the measuring page and turns words that don't fit into
 * warnings. Answers are kept by markup, so a slide that hasn't changed isn't laid out again on
 * later calls. One instance must live across calls for that to help.
 */
export class TextCheck {
  readonly #page: Pick<MeasuringPage, 'checkWords'>;
  /** By the markup of the slide. */
  readonly #known = new BoundedCache<string, readonly UnfitWords[]>(REMEMBERED);

  readonly #memo = new RenderMemo();

  constructor(page: Pick<MeasuringPage, 'checkWords'>) {
    this.#page = page;
  }

  /** Slides that can't be measured are told of in one warning. */
  async warnings(
    join: RenderableJoin,
    fileKey: string,
    slideIds: ReadonlySet<string>,
    signal?: AbortSignal,
  ): Promise<readonly Issue[]> {
    // Nothing asked means no rendering and no page work.
    if (slideIds.size === 0) return [];
    try {
      const found = await this.#unfitWords(join, fileKey, slideIds, signal);
      // Warnings name slides by their place in the whole presentation, counted from 1, not by
      // their place among the slides checked.
      const numbers = new Map(join.pair.presentation!.slides.map(({ id }, index) => [id, index + 1]));
      return join.slides.flatMap((joined) => {
        const { slideId, scene } = joined;
        if (!slideIds.has(slideId)) return [];
        // Chart labels that overflow are ignored, but hidden ones are still told of.
        const unfit = found.get(slideId)!.filter(({ objectId, hidden }) => hidden || !isLabeled(joined, objectId));
        const originals = new Map(scene.nodes.map(({ id, original }) => [id, original]));
        const warnings = unfit.flatMap((words) => warningsOf(words, slideId, numbers.get(slideId)!, originals));
        // These issues come from the layout itself and need no measuring, yet they are lost with
        // the rest when the measuring fails.
        const withoutRoom = joined.layoutIssues.filter(tellsOfRoom);
        // Each label of a chart is measured by itself.
        return [...new Map([...warnings, ...withoutRoom].map((each) => [each.message, each])).values()];
      });
    } catch (error) {
      // A cancelled check must end as cancelled. Any other failure becomes one general warning, so
      // that the caller still gets an answer.
      if (signal?.aborted) throw error;
      return [wordsUnchecked()];
    }
  }

  /**
   * Renders the slides, takes known answers from the cache and asks the page for the others in
   * groups. The returned map holds an entry for each rendered slide.
   */
  async #unfitWords(
    join: RenderableJoin,
    fileKey: string,
    slideIds: ReadonlySet<string>,
    signal: AbortSignal | undefined,
  ): Promise<ReadonlyMap<string, readonly UnfitWords[]>> {
    const { css, sections } = await renderSlideSections(drawnDeck(join, editorFileAddressing(fileKey), renderFiles), {
      surface: 'static',
      state: 'final',
      slideIds,
      includeSkipped: true,
      measureOnly: true,
      placesLetters: true,
      memo: this.#memo,
      addressing: fileKey,
      ...(signal && { signal }),
    });
    // The revision of the master is part of the key, so the same markup is measured again once the
    // master has changed.
    const keyOf = (html: string) => `${join.selectedMaster.sourceRevision} ${html}`;
    const found = new Map(sections.map(({ slideId, html }) => [slideId, this.#known.peek(keyOf(html))]));
    // An empty list is truthy, so a slide known to have no unfit words is not measured again.
    const unknown = sections.filter(({ slideId }) => !found.get(slideId));
    while (unknown.length > 0) {
      // Splice also shortens the list, which ends the loop: 60 unknown slides go out as 25, 25 and
      // 10.
      const some = unknown.splice(0, TOGETHER);
      const answers = await this.#page.checkWords(
        css,
        some.map(({ html }) => html),
        signal,
      );
      // Answers are matched to slides by position alone, so a missing one would give slides the
      // words of others.
      if (answers.length !== some.length) throw new Error('Not all slides were measured');
      for (const [index, { slideId, html }] of some.entries()) {
        // The answer goes into this call's own map as well as the cache, so the result doesn't
        // depend on what the cache still holds.
        found.set(slideId, this.#known.set(keyOf(html), answers[index]!));
      }
    }
    // Every undefined entry has been filled by now, which the type can't show.
    return found as ReadonlyMap<string, readonly UnfitWords[]>;
  }
}

/** The labels of a chart have no frames that an author gave them. */
function isLabeled({ slide }: JoinedSlide, objectId: string): boolean {
  // A counter is a chart by type but is treated like other objects here, so its overflow is told.
  // An id that isn't among the slide's objects counts as unlabeled.
  const object = slide.objects.find(({ id }) => id === objectId);
  return object?.type === 'chart' && object.chartType !== 'counter';
}

/** Nobody knows whether the words fit. */
export function wordsUnchecked(): Issue {
  return warning('text-unchecked', text.agent.textOverflow.unchecked);
}

function warningsOf(
  { objectId, overflows, over, hidden }: UnfitWords,
  slideId: string,
  slide: number,
  originals: ReadonlyMap<string, string | undefined>,
): readonly Issue[] {
  const { overflowing, overflowingCopy, hidden: hides } = text.agent.textOverflow;
  const original = originals.get(objectId);
  // For a copy, the message names the original, while the target keeps the copy's own id and gives
  // the original in its details.
  const name = original ?? objectId;
  const target = { slideId, objectId, ...(original !== undefined && { details: { original } }) };
  const runsPast = original === undefined ? overflowing : overflowingCopy;
  // One object can give both warnings, or none.
  return [
    ...(overflows ? [warning('text-overflow', runsPast(slide, name, over), target)] : []),
    ...(hidden ? [warning('text-hidden', hides[hidden](slide, name), target)] : []),
  ];
}

function warning(code: string, message: string, target: Partial<Issue> = {}): Issue {
  // The target is spread last, so its fields would win over the defaults.
  return { severity: 'warning', source: 'render', disposition: 'show-presentation', code, message, ...target };
}
