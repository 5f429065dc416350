/*
 * Checks which operations deletionOperation makes for a slide whose objects differ only in how
 * they fill their places, with provenance written by hand to say where each one comes from.
 */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { deletionOperation } from './deletion.ts';
import { madeSlide, SLIDE_ID as slideId } from './made-slide.ts';

const place = { level: 'layout', placeholder: true, overridden: [] };

test('what fills a place of the layout goes first, and the empty place afterwards', () => {
  // Title and photo are filled, so they are only emptied. Body has no words, sample has a file but
  // no override of it, and own belongs to the slide, so these three go.
  const objects = [
    { id: 'title', type: 'text', text: 'Heading' },
    { id: 'body', type: 'text', text: '' },
    { id: 'photo', type: 'image', file: 'media/photo.png' },
    { id: 'sample', type: 'image', file: 'theme/sample.png' },
    { id: 'own', type: 'text', text: 'Words' },
    { id: 'locked', type: 'text', text: 'Words', locked: true },
  ];
  const provenance = {
    objects: {
      title: place,
      body: place,
      photo: { ...place, appliedOverrides: ['file'] },
      sample: place,
      own: { level: 'slide', overridden: [] },
      locked: place,
    },
  };
  const slide = { ...madeSlide(objects), provenance } as unknown as ResolvedSlide;
  const all = objects.map(({ id }) => id);
  expect(deletionOperation(slide, all)).toEqual({
    type: 'batch',
    operations: [
      { type: 'revertObjects', slideId, objectIds: ['title'], properties: ['text'] },
      { type: 'replaceMedia', slideId, objectId: 'photo', file: null },
      { type: 'deleteObjects', slideId, objectIds: ['body', 'sample', 'own'] },
    ],
  });
  // With nothing unlocked left, the locked object is deleted whole: its words are not reverted
  // first.
  expect(deletionOperation(slide, ['locked'])).toEqual({ type: 'deleteObjects', slideId, objectIds: ['locked'] });
});
