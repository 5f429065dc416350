/** Paragraphs that come in one by one, each at its cue, as PowerPoint builds a text. */
import type { ParagraphCue } from '@velmora/core/animation/records';
import { cuedParagraphWaits, textCueParagraphNumber } from '@velmora/core/animation/sampling/paragraph-cues';
import { deliveryOnPath, paragraphDurations } from '@velmora/core/animation/steps/step-reach';
import { groupedBy } from '@velmora/core/base/data/lists';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { motionTextParagraphs } from '@velmora/core/words/rich-text/numbered-paragraphs';
import type { BuildRecord } from './build-record.ts';

export interface PlacedCue extends ParagraphCue {
  readonly clickId: string;
  /** Its place among the clicks. */
  readonly click: number;
  /** In seconds from the click. */
  readonly time: number;
}

export interface ClickBuild {
  readonly clickId: string;
  readonly build: BuildRecord;
}

/**
 * Nothing when PowerPoint can't bring some paragraph in as the slide does.
 *
 * @param others the slide's builds of whole objects
 */
export function paragraphBuilds(
  cues: readonly PlacedCue[],
  { objects, initial = [] }: Pick<ResolvedSlide, 'objects' | 'initial'>,
  others: readonly BuildRecord[],
): readonly ClickBuild[] | undefined {
  const travelOf = paragraphDurations(objects, initial);
  const builds: ClickBuild[] = [];
  for (const [id, own] of groupedBy(cues, ({ object }) => object)) {
    const object = objects.find((each) => each.id === id)!;
    if (deliveryOnPath(object, initial)) continue;
    if (others.some(({ objectId, kind, effect }) => objectId === id && kind === 'enter' && effect === 'pieces')) {
      return undefined;
    }
    const found = objectBuilds(object, own, travelOf(id));
    if (!found) return undefined;
    builds.push(...found);
  }
  return builds;
}

function objectBuilds(
  object: SlideObject,
  cues: readonly PlacedCue[],
  travel: number,
): readonly ClickBuild[] | undefined {
  const byParagraph = new Map<number, PlacedCue>();
  for (const cue of cues) {
    const paragraph = textCueParagraphNumber(cue, object);
    if (paragraph === undefined) continue;
    if (byParagraph.has(paragraph)) return undefined;
    byParagraph.set(paragraph, cue);
  }
  const paragraphs = new Map(motionTextParagraphs(object.text ?? '').map((each) => [each.index, each]));
  const waits = cuedParagraphWaits(object, new Set(byParagraph.keys()));
  const brings = new Map<PlacedCue, number[]>();
  for (const [paragraph, waited] of waits) {
    if (paragraphs.get(paragraph)?.text === '') return undefined; // PowerPoint builds no empty lines
    const last = waited.map((each) => byParagraph.get(each)!).reduce((a, b) => (isLater(a, b) ? a : b));
    brings.set(last, [...(brings.get(last) ?? []), paragraph]);
  }

  const enter = 'enter' in object ? object.enter : undefined;
  if (travel > 0) {
    // An inner item would set off before the one around it has arrived.
    const overlaps = Array.from(byParagraph).some(([paragraph, cue]) =>
      (waits.get(paragraph) ?? []).some((each) => {
        const around = byParagraph.get(each)!;
        return around !== cue && around.click === cue.click && cue.time < wholeMicroseconds(around.time + travel);
      }),
    );
    // Several paragraphs scale and appear as one on the slide, and each for itself in PowerPoint.
    const isWhole = enter !== undefined && (enter.from.scale !== 1 || enter.from.wipe < 1);
    if (overlaps || (isWhole && [...brings.values()].some((each) => each.length > 1))) return undefined;
  }
  return Array.from(brings, ([{ clickId, time }, brought]) => ({
    clickId,
    build: {
      objectId: object.id,
      kind: 'enter',
      effect: travel > 0 && enter ? 'pieces' : 'appear',
      duration: travel,
      time,
      brings: brought,
    },
  }));
}

/** Whether the first comes after the other. */
function isLater(a: PlacedCue, b: PlacedCue): boolean {
  return a.click === b.click ? a.time > b.time : a.click > b.click;
}
