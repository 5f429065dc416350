/*
 * Feeds accessibilityFindings a mixed list of issues and checks what is kept, merged and sorted.
 * The issues come in no useful order, so the expected list shows the sorting by kind, then slide,
 * then place on the slide.
 */
import { expect, test } from 'vitest';
import type { Issue } from '../../issues/issue.ts';
import { accessibilityFindings } from './accessibility-findings.ts';

/**
 * The hidden slide still takes a number, which is why findings on slide two expect 3.
 */
const slides = [
  { id: 'one', objects: [{ id: 'a' }, { id: 'b' }] },
  { id: 'hidden', skipped: true, objects: [{ id: 'a' }] },
  { id: 'two', objects: [{ id: 'a' }] },
];
const issue = (code: string, slideId: string, objectId?: string, details: object = {}): Issue => ({
  severity: 'warning',
  source: 'render',
  code,
  message: '',
  disposition: 'show-presentation',
  slideId,
  ...(objectId !== undefined && { objectId }),
  details: { ...details },
});

test('each object is told once for each kind, with its worst contrast, in the order of the slides', () => {
  // With original given, b~1 and b~2 both count as object b, and the lower ratio, 2.4, wins over
  // 3.1.
  const contrast = (slideId: string, objectId: string, ratio: number, original?: string) =>
    issue('low-text-contrast', slideId, objectId, { ratio, requiredRatio: 4.5, ...(original && { original }) });
  const findings = accessibilityFindings(
    [
      issue('image-enlarged', 'one', 'a', { effectiveScale: 2.5 }),
      contrast('two', 'a', 4),
      contrast('one', 'b~1', 3.1, 'b'),
      contrast('one', 'b~2', 2.4, 'b'),
      contrast('one', 'a', 3),
      issue('missing-alt', 'two', 'a', { type: 'chart' }),
      issue('missing-alt', 'hidden', 'a'),
      issue('missing-alt', 'one'),
      issue('text-direction-mismatch', 'one', 'a'),
      { ...issue('missing-alt', 'one', 'a'), source: 'file' },
    ],
    slides,
  );
  // Five of the ten issues leave nothing of their own: the milder contrast of b, the skipped
  // slide, the missing object id, the unlisted kind and the source other than render.
  expect(
    findings.map(({ kind, slideNumber, objectId, ...rest }) => [
      kind,
      slideNumber,
      objectId,
      rest.contrast?.ratio ?? rest.scale ?? rest.chart,
    ]),
  ).toEqual([
    ['missing-alt', 3, 'a', true],
    ['low-text-contrast', 1, 'a', 3],
    ['low-text-contrast', 1, 'b', 2.4],
    ['low-text-contrast', 3, 'a', 4],
    ['image-enlarged', 1, 'a', 2.5],
  ]);
});
