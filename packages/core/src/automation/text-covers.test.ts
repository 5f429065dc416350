/*
 * Feeds hand-made samples to both summaries of text covers: one over the times of a range, the
 * other over a slide's waits. The helper gives each model a share of the same text, without any
 * shadow, so the shadow half of each result has to stay empty.
 */
import { expect, test } from 'vitest';
import { textCoverageMaxima, textCoverageSpans } from './text-covers.ts';

function sample(time: number, covers: Readonly<Record<string, number>>) {
  const models = Object.entries(covers).map(([modelId, covered]) => ({
    modelId,
    bounds: null,
    shadowBounds: null,
    surface: null,
    texts: [{ textId: 'title', boundsOverlap: 0, covered, shadowed: 0 }],
  }));
  return { time, models };
}

test('a range tells when a text is covered, and when most of it is', () => {
  // The index serves as the time. 0.004 is just below the least share that counts, and the 0 at
  // time 4 parts the spans.
  const shares = [0.004, 0.005, 0.5, 0.5, 0, 0.1];
  const [title] = textCoverageSpans(shares.map((share, time) => sample(time, { fox: share, cat: share })));
  // Fox and cat tie, as do times 2 and 3: the first of each is told.
  expect(title).toEqual({
    textId: 'title',
    covered: 0.5,
    modelId: 'fox',
    time: 2,
    spans: [
      { start: 1, end: 3 },
      { start: 5, end: 5 },
    ],
    shadow: { shadowed: 0, modelId: null, time: null, spans: [] },
  });
});

test('at waits only what draws is covered', () => {
  const shown = { title: 1, fox: 1, cat: 0 };
  const waits = [
    { samples: [{ ...sample(0, { fox: 0.2, cat: 0.9 }), drawnOpacity: shown }] },
    { samples: [{ ...sample(0.5, { fox: 0.4, cat: 0 }), drawnOpacity: shown }] },
    { samples: [{ ...sample(0, { fox: 1, cat: 1 }), drawnOpacity: { ...shown, title: 0 } }] },
  ];
  expect(textCoverageMaxima(waits)).toMatchObject([
    { covered: 0.4, modelId: 'fox', time: 0.5, waitIndex: 1, shadow: { shadowed: 0, waitIndex: null } },
  ]);
});
