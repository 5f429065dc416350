/** What many samples say together about each text: when a model covers most of it, and when a shadow does. */
import type { TimeSpan } from '../animation/records.ts';
import type {
  AgentSlideWait,
  AgentTextCover,
  AgentTextSummary,
  AgentWaitTextSummary,
  ModelSample,
} from './measure-results.ts';

/** A text counts as covered from this share on. */
const LEAST_COVER = 0.005;

type CoverKind = 'covered' | 'shadowed';

/**
 * The largest share of one kind, with the model and the time it belongs to; both are null when the
 * share is 0.
 */
interface Peak {
  readonly share: number;
  readonly modelId: string | null;
  readonly time: number | null;
}
/**
 * The start of every search for a peak. Since only a larger share replaces it, a text that nothing
 * covers keeps the nulls.
 */
const NO_PEAK: Peak = { share: 0, modelId: null, time: null };

/**
 * Sums up each text over the samples of a range. The samples must come in order of time, because
 * spans grow from one to the next.
 */
export function textCoverageSpans(samples: readonly ModelSample[]): readonly AgentTextSummary[] {
  return textsIn(samples).map((textId) => {
    // One list for each sample, empty ones included: spansOf finds the covers of a sample by its
    // index.
    const covers = samples.map((sample) => coversOf(sample, textId));
    const [cover, shadow] = [peakOf(covers, 'covered'), peakOf(covers, 'shadowed')];
    return {
      textId,
      covered: cover.share,
      modelId: cover.modelId,
      time: cover.time,
      spans: spansOf(covers, samples, 'covered'),
      shadow: {
        shadowed: shadow.share,
        modelId: shadow.modelId,
        time: shadow.time,
        spans: spansOf(covers, samples, 'shadowed'),
      },
    };
  });
}

/** Only what draws can cover, and be covered. */
export function textCoverageMaxima(waits: readonly Pick<AgentSlideWait, 'samples'>[]): readonly AgentWaitTextSummary[] {
  return textsIn(waits.flatMap(({ samples }) => samples)).map((textId) => {
    // One list for each wait, with its samples joined, so that an index here is the index of the
    // wait.
    const covers = waits.map(({ samples }) =>
      samples.flatMap((sample) => {
        // Texts and models are looked up in the same record; an id that is missing there counts as
        // not drawn.
        const draws = (id: string) => (sample.drawnOpacity[id] ?? 0) > 0;
        return draws(textId) ? coversOf(sample, textId).filter(({ modelId }) => draws(modelId)) : [];
      }),
    );
    const [cover, shadow] = [waitPeak(covers, 'covered'), waitPeak(covers, 'shadowed')];
    // The rest holds modelId, time and waitIndex, which go into the result under their own names.
    const { share: covered, ...where } = cover;
    const { share: shadowed, ...shadowWhere } = shadow;
    return { textId, covered, ...where, shadow: { shadowed, ...shadowWhere } };
  });
}

type ModelCover = Pick<AgentTextCover, CoverKind> & { readonly modelId: string; readonly time: number };

/**
 * Each id once, in the order of first appearance, which is also the order of the summaries.
 */
function textsIn(samples: readonly ModelSample[]): readonly string[] {
  return [...new Set(samples.flatMap(({ models }) => models.flatMap(({ texts }) => texts.map((text) => text.textId))))];
}

function coversOf({ time, models }: ModelSample, textId: string): readonly ModelCover[] {
  return models.flatMap(({ modelId, texts }) =>
    texts.filter((text) => text.textId === textId).map((text) => ({ ...text, modelId, time })),
  );
}

/** The first of the largest. */
function peakOf(covers: readonly (readonly ModelCover[])[], kind: CoverKind): Peak {
  // With a strict comparison, a tie stays with the earlier sample, and within a sample with the
  // earlier model.
  return covers.flat().reduce((peak: Peak, { modelId, time, [kind]: share }) => {
    return share > peak.share ? { share, modelId, time } : peak;
  }, NO_PEAK);
}

/**
 * Finds the peak of each wait first, since a time alone doesn't tell which wait it belongs to.
 * Peaks of 0.2, 0.4 and 0 give the share 0.4 and waitIndex 1.
 */
function waitPeak(covers: readonly (readonly ModelCover[])[], kind: CoverKind) {
  const peaks = covers.map((each) => peakOf([each], kind));
  const share = peaks.reduce((most, peak) => Math.max(most, peak.share), 0);
  // Exact equality is enough: the maximum is one of these very numbers. The first wait wins a tie.
  const waitIndex = share > 0 ? peaks.findIndex((peak) => peak.share === share) : null;
  return { ...(waitIndex === null ? NO_PEAK : peaks[waitIndex]!), waitIndex };
}

/**
 * Joins neighbouring covered samples into spans. A span ends at its last covered sample, not at
 * the uncovered one after it, so a single sample gives a span whose start is its end.
 */
function spansOf(
  covers: readonly (readonly ModelCover[])[],
  samples: readonly ModelSample[],
  kind: CoverKind,
): readonly TimeSpan[] {
  const spans: TimeSpan[] = [];
  let start: number | undefined;
  for (const [place, { time }] of samples.entries()) {
    // One model has to reach the share by itself: two with 0.004 each don't add up to a cover.
    if (!covers[place]!.some((cover) => cover[kind] >= LEAST_COVER)) {
      start = undefined;
      continue;
    }
    // Compared with undefined, because 0 is a valid start. Later samples replace the open span
    // with a longer one.
    if (start === undefined) spans.push({ start: (start = time), end: time });
    else spans[spans.length - 1] = { start, end: time };
  }
  return spans;
}
