/*
 * Looks up keys, list numbers and record ids in one small JSON text and compares the line and
 * column found, both counted from 1.
 */
import { expect, test } from 'vitest';
import { placesInJson } from './json-place.ts';

/**
 * The line breaks and indents matter, since the expected places count them: on the fifth line six
 * spaces put the card's brace at column 7 and its "fill" at 22.
 */
const text = '{\n  "a": 1,\n  "slides": {\n    "x": {"objects": ["logo",\n      {"id": "card", "fill": 1}]}\n  }\n}';

/**
 * The rows share one lookup, so later paths also go through objects and lists that earlier ones
 * have already walked.
 */
const placeIn = placesInJson(text);

// The missing "layout" gives 4:5, the key "x" where the way ends, while "nothing" fails at the
// first step and so has no place at all.
test.each<[path: (string | number)[], place: string | undefined]>([
  [['a'], '2:3'],
  [['slides', 'x', 'objects', 'card', 'fill'], '5:22'],
  [['slides', 'x', 'objects', 1], '5:7'],
  [['slides', 'x', 'objects', 'logo'], '4:23'],
  [['slides', 'x', 'layout'], '4:5'],
  [['nothing'], undefined],
])('%j', (path, place) => {
  const found = placeIn(path);
  expect(found && `${found.line}:${found.column}`).toBe(place);
});
