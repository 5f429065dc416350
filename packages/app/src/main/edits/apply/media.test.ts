/*
 * Runs the media operations on small presentations and checks what the slides then store. Objects
 * of the slide itself are stored as "own" with their file beside the record, while those of the
 * layout show up as overrides that hold only what differs. Several tests lean on earlier steps of
 * their own, such as a file set twice or an override that is then reverted.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const photo = { id: 'photo', type: 'image', frame, file: 'media/a.png', alt: 'A cat', exposure: 0.5, opacity: 0.5 };
/**
 * Words of a table placeholder in markdown, so filling the place has to remove a text and not only
 * set a file.
 */
const grid = '| a | b |\n| --- | --- |\n| 1 | 2 |';
const onObject = (objectId: string) => ({ slideId: 'one', objectId });

test('a picture becomes a video without what only pictures have', () => {
  const { run, slide } = openPresentation({ one: { objects: [photo] } });
  run({ type: 'replaceMedia', ...onObject('photo'), file: 'media/b.mp4' });
  // The words about the cat and the exposure are gone, while frame and opacity, which a video has
  // as well, stay.
  expect(slide('one').objects.photo).toEqual({
    type: 'own',
    file: 'media/b.mp4',
    object: { id: 'photo', type: 'video', frame, opacity: 0.5 },
  });
  // The same file again leaves nothing to write, and that is an error rather than an empty edit.
  const again = () => run({ type: 'replaceMedia', ...onObject('photo'), file: 'media/b.mp4' });
  expect(again).toThrow(PresentationNoChangeError);
});

test('a placeholder takes a picture in place of its table, and is given back', () => {
  const { run, slide } = openPresentation({ one: {} }, { one: { grid, title: 'A title' } });
  run({ type: 'replaceMedia', ...onObject('grid'), file: 'media/a.png' });
  // The table's words are removed with the filling, and the title beside it is left alone.
  const { objects, text } = slide('one');
  expect([objects, text]).toEqual([
    { grid: { type: 'override', properties: { file: 'media/a.png' } } },
    { title: 'A title' },
  ]);
  // Reverting drops the override as a whole, so a second revert finds nothing to give back.
  run({ type: 'revertObjects', slideId: 'one', objectIds: ['grid'] });
  expect(slide('one').objects).toEqual({});
  expect(() => run({ type: 'revertObjects', slideId: 'one', objectIds: ['grid'] })).toThrow(PresentationNoChangeError);
});

test('a video in a place of the layout starts by a click, as long as it stands there', () => {
  const { run, slide } = openPresentation({ one: {} });
  const show = (file: string | null) => run({ type: 'replaceMedia', ...onObject('film'), file });
  show('media/b.mp4');
  // The second video replaces one that is there already, so it must not add another play step.
  show('media/c.mp4');
  const steps = slide('one').steps ?? [];
  expect(steps.map(({ cues = [] }) => cues.map(({ cue }) => cue))).toEqual([[{ type: 'play', object: 'film' }]]);
  // Emptying the place takes the play step along with the video.
  show(null);
  expect(slide('one').steps ?? []).toEqual([]);
});

test('every use of a file is given to another, also on slides of the same batch', () => {
  const background = { image: { file: 'media/a.png' } };
  const { run, slide } = openPresentation({ one: { objects: [photo], background } });
  run({
    type: 'batch',
    operations: [
      { type: 'insertSlide', layout: 'plain', slideId: 'new', file: { film: 'media/a.png' } },
      { type: 'relinkFile', from: 'media/a.png', to: 'media/b.png' },
    ],
  });
  // The three uses are the photo, the background, and the film on the slide that the same batch
  // has just made.
  expect(JSON.stringify([slide('one'), slide('new')]).match(/media\/b\.png/g)).toHaveLength(3);
  expect(() => run({ type: 'relinkFile', from: 'media/a.png', to: 'media/b.mp4' })).toThrow(/same type/);
});

test('a generated picture takes its place in an object and behind a slide', () => {
  const { run, slide } = openPresentation({ one: { objects: [{ ...photo, prompt: 'A cat on a sofa' }] } });
  const file = 'generated/cat.png';
  run({ type: 'placeGeneratedPicture', target: { type: 'image-object', slide: 'one', object: 'photo' }, file });
  // The slide has no background picture yet, so the opacity given here is taken over.
  run({ type: 'placeGeneratedPicture', target: { type: 'slide-background', slide: 'one' }, file, opacity: 0.5 });
  const { objects, background } = slide('one');
  // The prompt outlives the change of file, unlike other words about a picture.
  expect(objects.photo).toMatchObject({ file, object: { prompt: 'A cat on a sofa' } });
  expect(background).toMatchObject({ image: { file, opacity: 0.5 } });
});

test('an object that the slide hides comes back, and single properties are given back', () => {
  const { run, slide } = openPresentation({ one: { overrides: { rule: { opacity: 0.5, frame: { x: 0 } } } } });
  const revert = (id: string, properties?: readonly 'opacity'[]) =>
    run({ type: 'revertObjects', slideId: 'one', objectIds: [id], ...(properties && { properties }) });
  // Only the named property goes back to the layout. The override stays for the frame.
  revert('rule', ['opacity']);
  expect(slide('one').objects.rule).toEqual({ type: 'override', properties: { frame: { x: 0 } } });
  // The rule comes from the layout, so deleting it only hides it on this slide, and reverting
  // shows it again.
  run({ type: 'deleteObjects', slideId: 'one', objectIds: ['rule'] });
  revert('rule');
  expect(slide('one').objects).toEqual({});
});
