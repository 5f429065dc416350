import { expect, test } from 'vitest';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { layoutForNewSlide } from './slides.ts';

test('a new slide has the layout of the last one, but no title follows a title', () => {
  const layouts = ['title', 'quote', 'body'].map((key) => ({ key }));
  const body = { type: 'own', placeholder: true, object: { frame: { width: 1600, height: 800 } } };
  const master = { document: {}, layouts: new Map([['body', { scene: { objects: { body } } }]]) };
  const slides = ['quote', 'title', 'quote'].map((layout, index) => ({ id: `${index}`, layout }));
  const after = (activeSlideId: string) => {
    const document = { presentation: { slides }, selection: { activeSlideId } };
    return layoutForNewSlide({ document, layouts, master } as unknown as RuntimeSnapshot);
  };
  expect(['0', '1', '2'].map(after)).toEqual(['body', 'body', 'quote']);
});
