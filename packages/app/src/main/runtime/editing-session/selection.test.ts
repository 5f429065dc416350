/*
 * Follows one selection through successive slide lists, checking which slide ends up active.
 */
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import { onlySlide } from '@velmora/core/edits/selection';
import { expect, test } from 'vitest';
import { WindowSelection } from './selection.ts';

/**
 * The cast hides that slides carry just an id and no objects.
 */
const withSlides = (...ids: readonly string[]) =>
  ({ slides: ids.map((id) => ({ id, objects: [] })) }) as unknown as ResolvedPresentation;

// Three slides before and after make 'new' at index 1 the successor of 'b'; two slides fail that
// length check.
test('a slide stays selected when another program gives it another id, and its neighbour is when it goes', () => {
  const selection = new WindowSelection(withSlides('a', 'b', 'c'));
  selection.choose(onlySlide('b'));
  selection.follow(withSlides('a', 'new', 'c'));
  expect(selection.current.activeSlideId).toBe('new');
  selection.follow(withSlides('a', 'c'));
  expect(selection.current.activeSlideId).toBe('c');
});
