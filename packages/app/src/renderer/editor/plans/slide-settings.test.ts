/*
 * Checks the plans that change settings of a whole slide or show: transitions, backgrounds, the
 * soundtrack and the way back to the layout. Each plan gets plain records and returns a new value
 * or an operation, which is compared without applying it. Slides are bare records made by one
 * helper, with just the fields that a case needs.
 */
import { batchMembers } from '@velmora/core/edits/operations';
import type { Background } from '@velmora/core/objects/records/backgrounds';
import type { Transition } from '@velmora/core/presentation/file/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { describe, expect, test } from 'vitest';
import { type TransitionEdit, transitionEditOperation } from './animation/transitions.ts';
import { backgroundOperation, changedBackground, resetBackgroundOperation } from './backgrounds.ts';
import { differsFromLayout, resetOperation } from './slide-resets.ts';
import { soundtrackWithFiles, soundtrackWithMovedFiles, soundtrackWithoutFiles } from './soundtrack.ts';

/**
 * The given fields are spread last and replace the defaults whole: a case that passes its own
 * provenance loses the transition flag set here.
 */
const slide = (own: object, transitionOverridden = true): ResolvedSlide =>
  ({ id: 'one', provenance: { transitionOverridden }, ...own }) as unknown as ResolvedSlide;

describe('transitions', () => {
  // Unwraps the new transition from the operation, and hands back anything else as it is. An
  // expected null in the table thus stands for a change to null as well as for no operation.
  const edited = (transition: Transition, edit: TransitionEdit, isOwn = true) => {
    const operation = transitionEditOperation(slide({ transition }, isOwn), edit);
    return operation?.type === 'updateSlideProperties' ? operation.changes[0]!.value : operation;
  };

  const push: Transition = { type: 'push', duration: 2, direction: 'up' };
  const carried: Transition = { type: 'carry-over', duration: 1, match: 'word' };

  // Each row holds its name, the transition before, the edit and the transition after.
  test.each<readonly [string, Transition, TransitionEdit, Partial<Transition> | null]>([
    ['keeps a direction that the new type takes', push, { kind: 'type', type: 'wipe' }, { ...push, type: 'wipe' }],
    ['drops one that it lacks', push, { kind: 'type', type: 'zoom' }, { type: 'zoom', duration: 2 }],
    ['drops what only its type had', carried, { kind: 'type', type: 'scroll' }, { type: 'scroll', duration: 1 }],
    ['begins with the usual length', { type: 'none' }, { kind: 'type', type: 'push' }, { type: 'push', duration: 0.5 }],
    [
      'goes on by itself without an effect',
      { type: 'push', duration: 1, start: 'automatically', delay: 2 },
      { kind: 'type', type: 'none' },
      { type: 'none', start: 'automatically', delay: 2 },
    ],
    ['goes back to the presentation’s', push, { kind: 'type', type: 'default' }, null],
    ['has no options of other types', push, { kind: 'options', options: { color: '#ff0000' } }, null],
  ])('%s', (_, transition, edit, expected) => {
    expect(edited(transition, edit)).toEqual(expected);
  });

  test('a slide that follows the presentation keeps its effect when only its start changes', () => {
    const edit = { kind: 'start', start: 'automatically' } as const;
    // The slide has no transition of its own here, yet the expected value holds type, duration and
    // direction beside the new start.
    expect(edited(push, edit, false)).toEqual({ ...push, start: 'automatically' });
  });
});

describe('backgrounds', () => {
  // Opacity, crop and prompt are all set, so that the cases can tell which of them passes on to
  // another picture.
  const picture = { file: 'media/a.jpg', opacity: 0.4, crop: { scale: 2, focalPoint: { x: 0, y: 1 } }, prompt: 'Sea' };
  const fill = { type: 'solid', color: 'accent' } as const;

  test('a new picture starts as the author’s settings say, another one takes over the look alone', () => {
    const change = { image: { file: 'media/b.jpg' } };
    // There was no picture before, so the opacity comes from the last argument. The inherited fill
    // is written along with it.
    expect(changedBackground({ inheritedBackground: { fill } }, change, 0.5)).toEqual({
      fill,
      image: { file: 'media/b.jpg', opacity: 0.5 },
    });
    // The opacity of 0.4 wins over the 0.5 of the settings, while the crop and the prompt don't
    // pass on to the new file.
    expect(changedBackground({ background: { image: picture } }, change, 0.5)).toEqual({
      image: { file: 'media/b.jpg', opacity: 0.4 },
    });
  });

  test('a picture of the theme stays, unless another one takes its place', () => {
    const theme = { inheritedBackground: { image: { file: 'art.png' } } };
    // A picture taken over from the theme is marked with its scope when it is written into the
    // slide's background.
    expect(changedBackground(theme, { fill })).toEqual({ fill, image: { file: 'art.png', scope: 'theme' } });
    expect(changedBackground(theme, { image: { file: 'media/a.jpg' } })).toEqual({ image: { file: 'media/a.jpg' } });
    expect(changedBackground(theme, { image: null })).toEqual({});
    // The prompt outlives the removed picture. The theme's picture above has none, so nothing of
    // it remains.
    expect(changedBackground({ background: { fill, image: picture } }, { image: null })).toEqual({
      fill,
      image: { prompt: 'Sea' },
    });
  });

  test('only slides that change are written', () => {
    // This slide already has the very fill that is set below, so the operation is for the other
    // one alone. With the reset it is the other way round.
    const own = slide({ background: { fill } });
    const other = slide({ id: 'two' });
    expect(batchMembers(backgroundOperation([own, other], { fill })!)).toMatchObject([{ slideId: 'two' }]);
    expect(resetBackgroundOperation([own, other])).toMatchObject({ slideId: 'one' });
    const pictured = slide({ background: { image: picture } });
    // A change can also be a function of the background that is there.
    const fade = ({ image }: Background) => ({ image: { ...image, opacity: 0.5 } });
    expect(backgroundOperation([pictured, other], fade)).toMatchObject({ slideId: 'one' });
  });
});

test('files of a soundtrack keep their order and its settings, and the last one takes it along', () => {
  const soundtrack = { files: ['a', 'b', 'c'], volume: 0.5 };
  expect(soundtrackWithFiles(soundtrack, ['x', 'y'], 1)).toEqual({ files: ['a', 'x', 'y', 'b', 'c'], volume: 0.5 });
  expect(soundtrackWithFiles(undefined, ['x'])).toEqual({ files: ['x'] });
  // The target is counted before anything moves, so 3 means behind the last of three files.
  expect(soundtrackWithMovedFiles(soundtrack, new Set([0]), 3).files).toEqual(['b', 'c', 'a']);
  // Nothing unmoved stands in front of place 1, so both moved files lead, in their old order, and
  // "b" follows.
  expect(soundtrackWithMovedFiles(soundtrack, new Set([0, 2]), 1).files).toEqual(['a', 'c', 'b']);
  // Files are taken out by place and not by name, so one of two equal entries stays.
  expect(soundtrackWithoutFiles({ files: ['a', 'a'] }, new Set([1]))?.files).toEqual(['a']);
  expect(soundtrackWithoutFiles({ files: ['a', 'a'] }, new Set([0, 1]))).toBeNull();
});

test('going back to the layout keeps the words, the pictures and the animation of a slide', () => {
  const objects = {
    title: { level: 'layout', overridden: ['text', 'enter'], placeholder: true },
    photo: { level: 'layout', overridden: ['file', 'crop', 'frame', 'parent', 'parentNode'], placeholder: true },
  };
  const provenance = { schemeOverridden: false, reordered: false, removed: [], objects };
  const still = { objects: [], steps: [] };
  // The title differs in its words and its entrance alone. Neither counts as a difference from the
  // layout.
  const built = { ...provenance, objects: { title: objects.title } };
  expect(differsFromLayout(slide({ ...still, provenance: built }))).toBe(false);
  // The title has nothing to give back and adds no operation. Of the photo's properties the file
  // and the crop stay, and the rest go back in one plain operation without a batch.
  expect(resetOperation(slide({ ...still, provenance }), ['title', 'photo'])).toEqual({
    type: 'revertObjects',
    slideId: 'one',
    objectIds: ['photo'],
    properties: ['frame', 'parent', 'parentNode'],
  });
});
