/*
 * Checks what deleting one picture and one sound asks of a slide and of the soundtrack. The slide
 * names the picture in its background, an override, an image and a video's poster, so one call has
 * to yield a different repair for each, under either policy. The batch is matched without regard
 * to its order.
 */
import { expect, test } from 'vitest';
import { frame, resolved } from '../scene/made-slides.ts';
import { mediaRemoval } from './media-removal.ts';

/**
 * The override spells its file `media/A.png`, so it is found only if paths are compared without
 * regard to case.
 */
const slide = {
  background: { fill: 'accent', image: { file: 'media/a.png' } },
  overrides: { grid: { file: 'media/A.png' } },
  objects: [
    { id: 'photo', type: 'image', file: 'media/a.png', frame },
    { id: 'sound', type: 'audio', file: 'media/a.mp3', frame: { x: 0, y: 0 } },
    { id: 'film', type: 'video', file: 'media/b.mp4', poster: 'media/a.png', frame },
    { id: 'other', type: 'image', file: 'media/b.png', frame },
  ],
};
const { record } = resolved(slide);
/**
 * The soundtrack is added to the record here; by default it loses one of its two files.
 */
const removal = (policy: 'leave-placeholders' | 'remove-from-slides', files = ['media/a.png', 'media/a.mp3']) =>
  mediaRemoval({ ...record, soundtrack: { files: ['media/a.mp3', 'media/c.mp3'] } }, files, policy);

test('everything that named a deleted file names it no more', () => {
  const { operation, placeholders } = removal('leave-placeholders');
  const on = (objectId: string) => ({ slideId: 'one', objectId });
  // Only `photo` counts: the sound goes altogether, the film loses just its poster, and an
  // override leaves no frame.
  expect(placeholders).toBe(1);
  expect(operation).toEqual({
    type: 'batch',
    operations: expect.arrayContaining([
      { type: 'replaceMedia', ...on('photo'), file: null },
      { type: 'deleteObjects', slideId: 'one', objectIds: ['sound'] },
      { type: 'updateObjectProperties', ...on('film'), changes: [{ property: 'poster', value: null }] },
      { type: 'revertObjects', slideId: 'one', objectIds: ['grid'], properties: ['file'] },
      {
        type: 'updateSlideProperties',
        slideId: 'one',
        changes: [{ property: 'background', value: { fill: expect.anything() } }],
      },
      {
        type: 'updatePresentationProperties',
        changes: [{ property: 'soundtrack', value: { files: ['media/c.mp3'] } }],
      },
    ]),
  });
  expect(removal('remove-from-slides').operation).toMatchObject({
    operations: expect.arrayContaining([{ type: 'deleteObjects', slideId: 'one', objectIds: ['photo'] }]),
  });
  // A file that nothing names gives null, not an empty batch.
  expect(removal('leave-placeholders', ['media/none.png'])).toEqual({ operation: null, placeholders: 0, slides: [] });
});
