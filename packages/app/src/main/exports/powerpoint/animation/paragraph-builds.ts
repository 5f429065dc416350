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

/** @param others the slide's builds of whole objects */
export function paragraphBuilds(
  cues: readonly PlacedCue[],
  { objects, initial = [] }: Pick<ResolvedSlide, 'objects' | 'initial'>,
  others: readonly BuildRecord[],
): readonly ClickBuild[] {
  const travelOf = paragraphDurations(objects, initial);
  return [...groupedBy(cues, ({ object }) => object)].flatMap(([id, own]) => {
    const object = objects.find((each) => each.id === id)!;
    const comesInPieces = others.some(
      ({ objectId, kind, effect }) => objectId === id && kind === 'enter' && effect === 'pieces',
    );
    return deliveryOnPath(object, initial) ? [] : objectBuilds(object, own, travelOf(id), comesInPieces);
  });
}

function objectBuilds(
  object: SlideObject,
  cues: readonly PlacedCue[],
  travel: number,
  comesInPieces: boolean,
): readonly ClickBuild[] {
  const byParagraph = new Map<number, PlacedCue>();
  for (const cue of cues) {
    const paragraph = textCueParagraphNumber(cue, object);
    if (paragraph !== undefined) byParagraph.set(paragraph, cue);
  }
  const paragraphs = new Map(motionTextParagraphs(object.text ?? '').map((each) => [each.index, each]));
  const waits = cuedParagraphWaits(object, new Set(byParagraph.keys()));
  const brings = new Map<PlacedCue, number[]>();
  for (const [paragraph, waited] of waits) {
    if (paragraphs.get(paragraph)?.text === '') continue; // PowerPoint builds no empty lines
    const last = waited.map((each) => byParagraph.get(each)!).reduce((a, b) => (isLater(a, b) ? a : b));
    brings.set(last, [...(brings.get(last) ?? []), paragraph]);
  }

  const enter = 'enter' in object ? object.enter : undefined;
  // An inner item would set off before the one around it has arrived.
  const overlaps = Array.from(byParagraph).some(([paragraph, cue]) =>
    (waits.get(paragraph) ?? []).some((each) => {
      const around = byParagraph.get(each)!;
      return around !== cue && around.click === cue.click && cue.time < wholeMicroseconds(around.time + travel);
    }),
  );
  // Several paragraphs scale and appear as one on the slide, and each for itself in PowerPoint.
  const isWhole = enter !== undefined && (enter.from.scale !== 1 || enter.from.wipe < 1);
  const isParted = isWhole && [...brings.values()].some((each) => each.length > 1);
  const isSimpler = comesInPieces || (travel > 0 && (overlaps || isParted));
  const moving = isSimpler ? 'fade' : 'pieces';
  return Array.from(brings, ([{ clickId, time }, brought]) => ({
    clickId,
    build: {
      objectId: object.id,
      kind: 'enter',
      effect: travel > 0 && enter ? moving : 'appear',
      duration: travel,
      time,
      brings: brought,
      ...(isSimpler && { isSimpler }),
    },
  }));
}

/** Whether the first comes after the other. */
function isLater(a: PlacedCue, b: PlacedCue): boolean {
  return a.click === b.click ? a.time > b.time : a.click > b.click;
}
