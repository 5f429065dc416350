/*
 * Checks what a typed listing is refused for and how its line of tags is split. Each case lays its
 * change over a listing that passes unchanged, so an expected problem comes from the changed
 * field.
 */
import { expect, test } from 'vitest';
import { LISTING_LIMITS } from '../../../shared/contracts/theme-publishing.ts';
import { listingProblem, listingTags } from './theme-listing.ts';

const listing = { name: 'Shade', category: 'business', description: '', tags: 'Quarterly, dark blue, quarterly,' };

test.each([
  [{}, null],
  [{ name: ' ' }, 'Give the theme a name.'],
  [{ category: '' }, 'Choose a category.'],
  [{ description: 'x'.repeat(LISTING_LIMITS.description + 1) }, 'Shorten the description to 500 characters.'],
  [{ tags: 'a1,a2,a3,a4,a5,a6,a7,a8,a9' }, 'Use up to 8 tags.'],
  [{ tags: 'x' }, expect.stringContaining('2 to 24 characters')],
  [{ tags: 'größe' }, expect.stringContaining('letters a to z')],
])('%j', (change, problem) => {
  expect(listingProblem({ ...listing, ...change })).toEqual(problem);
});

test('tags are told once, in small letters', () => {
  // Four pieces come out of the commas: the last is empty and drops out, and the third equals the
  // first once both are in small letters.
  expect(listingTags(listing)).toEqual(['quarterly', 'dark blue']);
});
