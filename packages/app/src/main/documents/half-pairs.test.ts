/*
 * Checks that joinHalves fills in a slide missing from the JSON with its last known record, even
 * while another slide can't be read.
 */
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { expect, test } from 'vitest';
import { joinHalves } from './half-pairs.ts';

test('a mistake on one slide keeps nobody from joining the halves of another one', () => {
  const id = '4d36292f-bf99-491a-aabe-defa1f9112dc';
  const filesOf = (slides: object, shown: readonly string[]) =>
    readCompositePresentation({
      root: '/talk',
      jsonText: JSON.stringify({ velmora: '1.0', type: 'presentation', id, theme: 'paper', slides }),
      markdownText: `---\nvelmora: "1.0"\nid: ${id}\n---\n${shown.map((slide) => `\n<!-- slide: ${slide} -->\n`).join('')}`,
    });
  const slide = { layout: 'plain' };
  const known = filesOf({ a: slide, b: slide }, ['a', 'b']).record!.slides;
  const shown = new Map(known.map((each) => [each.id, each]));
  // The JSON lacks `b`, which is taken from `shown`; `mistaken` is in both texts, but its numeric
  // layout keeps it out of the record, so the join drops it.
  const reading = filesOf({ a: slide, mistaken: { layout: 7 } }, ['a', 'b', 'mistaken']);
  expect(joinHalves(reading, (slideId) => shown.get(slideId), shown)?.record.slides.map((each) => each.id)).toEqual([
    'a',
    'b',
  ]);
});
