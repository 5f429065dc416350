/*
 * Builds small scenes and checks what is left of them once they are published. Most go through
 * publishScene with an address function that returns what it is given, and the result is searched
 * for the author's own ids and words, which must be gone. Others ask the steps that come before or
 * within it directly: the hiding of parked objects and the rewriting of words. Where the player
 * matters, the published scene is handed to the same render functions that a show uses.
 */
import { drained } from '@velmora/core/base/resumable';
import { glbRig } from '@velmora/core/media/models/model-rig';
import { filledModel } from '@velmora/core/media/models/tiny-models';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { resolveMoment } from '@velmora/core/render/moment';
import { handedSpring } from '@velmora/core/render/scroll-course';
import { expect, test } from 'vitest';
import { madeScene } from '../../shared/show/made-scene.ts';
import { withoutParked } from '../output/parked-objects.ts';
import { publishedSection } from './publish-markup.ts';
import { publishScene } from './publish-scene.ts';
import { PublishedNames } from './published-names.ts';
import { publishedWords } from './published-words.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const box = { type: 'shape', 'shape-type': 'rectangle', frame } as const;
const moved = (id: string) => ({
  [`${id}.translation`]: { keyframes: { first: { time: 1, value: { x: 9, y: 0 } } } },
});

test('what nobody sees is left out, but for the place of what a line holds on to', async () => {
  const scene = await madeScene({
    objects: [
      { ...box, id: 'secret', alt: 'Our prices', visible: false },
      { ...box, id: 'held', alt: 'Our rivals', visible: false },
      { id: 'arrow', type: 'line', start: { x: 5, y: 5 }, end: { object: 'held', side: 'auto' } },
      { ...box, id: 'linked', link: 'slide:skipped' },
      { ...box, id: 'there', link: 'slide:two' },
    ],
    steps: [
      { id: 'hidden-step', curves: moved('secret') },
      { id: 'empty' },
      { id: 'shown-step', curves: moved('linked') },
    ],
  });
  const names = new PublishedNames(['one', 'two']);
  const published = await publishScene(scene, 's1', names, async (address) => address);
  // The 30 characters before a find and the 20 after it are matched too, so that a failure shows
  // where the word slipped through.
  expect(JSON.stringify(published).match(/.{30}(?:secret|held|arrow|linked|Our |gone|-step).{20}/)).toBe(null);
  // The object "held" is hidden but the arrow ends at it, so it stays as an empty shape before the
  // line. Nothing refers to "secret", so it is gone.
  expect(published.objects.slice(-4).map(({ type }) => type)).toEqual(['shape', 'line', 'shape', 'shape']);
  // The first step moved only "secret" and is dropped. The second was empty from the start and
  // stays, and the third keeps its number, so the ids are p2 and p3 rather than p1 and p2.
  expect(published.animation.steps.map(({ id }) => id)).toEqual(['p2', 'p3']);
  expect(published.animation.steps[1]!.curves[0]!.keyframes[0]!.id).toBe('k00000001');
  expect(publishedSection(published)).not.toContain('data-vq-visible="false"');
});

test('what is parked beside the slide is left out, unless something moves it in', async () => {
  const text = (id: string, x: number, more = {}) => {
    return { id, type: 'text', frame: { x, y: 100, width: 300, height: 50 }, ...more };
  };
  const slide = (objects: readonly object[], steps: readonly object[] = []) => {
    const words = Object.fromEntries(objects.map((each) => [(each as { id: string }).id, 'Ask for more']));
    return madeScene({ objects, steps }, words);
  };
  const flying = { id: 'fly', curves: moved('flying') };
  // The frames are 300 wide, so "left" ends at -100, outside, while "near" reaches 10, inside. The
  // shadow of "shadowed" is drawn 20 to the left and reaches 1905, and "long" ends at -50 but has
  // large letters that count as well.
  const scene = await slide(
    [
      text('left', -400),
      text('right', 1920),
      text('shadowed', 1925, { 'drop-shadow': { offset: { x: -20, y: 0 } } }),
      text('near', -290),
      text('long', -350, { 'font-size': 200 }),
      text('flying', 2000),
      text('carried', 2000),
      text('invisible', 100, { opacity: 0 }),
      text('hotspot', 100, { opacity: 0, link: 'https://example.org/' }),
    ],
    [flying],
  );
  // Parked objects stay in the list with visible set to false, so the ids are gathered by that
  // flag and not by absence.
  const leftOut = (carried: readonly AnimationScene[]) =>
    withoutParked(scene, carried).objects.flatMap((each) => ('visible' in each && !each.visible ? each.id : []));
  expect(leftOut([])).toEqual(['left', 'right', 'carried', 'invisible']);
  const next = await slide([text('left', -400), text('carried', 100)]);
  // Because "carried" stands at 100 on the next slide, it must be kept here as well. At -400 on
  // both slides, "left" stays out.
  expect(leftOut([next])).toEqual(['left', 'right', 'invisible']);
});

test('slides scroll with the camera as in a show, also where it begins to follow in a step', async () => {
  const follow = {
    id: 'trail',
    type: 'position',
    target: 'sun',
    strength: 0,
    spring: { 'damping-ratio': 1, response: 1 },
  };
  const scene = await madeScene({
    objects: [{ id: 'sun', type: 'light', 'light-type': 'point', intensity: 40, position: { x: 0, y: 0, z: 9 } }],
    overrides: { camera: { constraints: [follow] } },
    steps: [{ id: 'go', curves: { 'camera.constraints.trail': { keyframes: { there: { time: 1, value: 1 } } } } }],
  });
  const published = await publishScene(scene, 's1', new PublishedNames(['one']), async (address) => address);
  // The constraint and the curve of its strength have to get the same new name, or the step would
  // drive a constraint that isn't there.
  expect(handedSpring(published, published, 'left')).toMatchObject([{ id: 'n1' }, { id: 'n1' }]);
  expect(JSON.stringify(published)).not.toContain('trail');
});

test('where the letters of a 3D text have left, its link is not pressed', async () => {
  // One node moves by 9 along x from time 0 to 1, in two clips with the same movement. Only "Fly"
  // is played, so the name "Secret", which both a clip and the node bear, must not come through.
  const rig = glbRig(
    filledModel(
      {
        corners: { data: [0, 0, 0, 1, 1, 0], type: 'VEC3', min: [0, 0, 0], max: [1, 1, 0] },
        times: { data: [0, 1] },
        places: { data: [0, 0, 0, 9, 0, 0], type: 'VEC3' },
      },
      {
        scenes: [{ nodes: [0] }],
        nodes: [{ mesh: 0, name: 'Secret' }],
        meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
        animations: ['Fly', 'Secret'].map((name) => ({
          name,
          samplers: [{ input: 'times', output: 'places' }],
          channels: [{ sampler: 0, target: { node: 0, path: 'translation' } }],
        })),
      },
    ),
  );
  const model = { type: 'file', file: 'media/word.glb' };
  const scene = await madeScene(
    {
      objects: [{ id: 'word', type: 'text', frame, model, link: 'https://example.org' }],
      steps: [{ id: 'go', cues: { a: { time: 0, type: 'clip', object: 'word', action: 'Fly' } } }],
    },
    { word: 'Here' },
  );
  const context = { ...scene.context, rigs: { 'model:presentation:media/word.glb': rig }, textModels: ['word'] };
  const names = new PublishedNames(['one']);
  const published = await publishScene({ ...scene, context }, 's1', names, async (address) => address, new Set([1]));
  // Viewers get the scene as JSON, in which a typed array would not come back as an array. Reading
  // it back proves that the rig's tracks survive.
  const read: AnimationScene = JSON.parse(JSON.stringify(published));
  const awayAt = (time: number) => {
    const { resolved } = drained(resolveMoment(read, { stepId: 'p1', time, running: true }));
    const node = resolved.nodes.at(-1);
    return node?.type === 'text' && node.model?.linksAway;
  };
  // The letters are in place at 0, on their way at 0.5, and still away at 60, long after the clip
  // of one second has ended.
  expect([awayAt(0), awayAt(0.5), awayAt(60)]).toEqual([undefined, true, true]);
  expect(JSON.stringify(published)).not.toContain('Secret');
});

test.each([
  ['{{footer}} <!-- cut this --> stays', 'Ours stays'],
  ['A [page](slide:two) and [another](slide:gone)', 'A [page](slide:s2) and another'],
  ['[Red]{color="accent" draft="of May"}', '[Red]{color=accent}'],
])('%s', (text, words) => {
  const { link } = new PublishedNames(['one', 'two']);
  const published = publishedWords({ type: 'text', text }, { footer: 'Ours' }, { link, paragraph: String });
  // Taking out the comment leaves the spaces on both sides of it, so runs of spaces are made one
  // before comparing.
  expect(published.replace(/ +/g, ' ')).toBe(words);
});
