/*
 * Checks which layout a new slide gets after each slide of a small deck, with and without words
 * about to be written.
 */
import { expect, test } from 'vitest';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { layoutForNewSlide } from './slides.ts';

test('a new slide has the layout of the last one, but no title follows a title, nor a blank slide one to write on', () => {
  const layouts = ['title', 'quote', 'blank', 'body'].map((key) => ({ key }));
  const placeholder = (height: number) => ({
    type: 'own',
    placeholder: true,
    object: { type: 'text', frame: { width: 1600, height } },
  });
  const scene = (height: number) => ({ scene: { objects: { body: placeholder(height) } } });
  // No size is given, so 1920 by 1080 holds and a fifth of it is 414,720: quote covers 128,000 and
  // fails, body covers 1,280,000 and passes.
  const master = { document: {}, layouts: new Map(Object.entries({ quote: scene(80), body: scene(800) })) };
  const slides = ['quote', 'title', 'quote', 'blank'].map((layout, index) => ({ id: `${index}`, layout }));
  const after = (activeSlideId: string, takesWords: boolean) => {
    const document = { presentation: { slides }, selection: { activeSlideId } };
    return layoutForNewSlide({ document, layouts, master } as unknown as RuntimeSnapshot, takesWords);
  };
  expect(slides.map(({ id }) => after(id, false))).toEqual(['body', 'body', 'quote', 'blank']);
  // Only the last answer changes: blank has no text placeholder, while the small one of quote is
  // enough.
  expect(slides.map(({ id }) => after(id, true))).toEqual(['body', 'body', 'quote', 'body']);
});
