/*
 * Tests of how a slide is resolved and drawn at one moment of an animation, and how two slides
 * blend into each other. One helper writes a small slide around an object called "bar" and builds
 * it into a scene, and another resolves that scene at a time and draws it for the editor. The
 * tests then compare markup, parts or resolved numbers between moments, surfaces and drafts. Where
 * cameras and 3D are concerned, they put hand-made objects and steps over a built scene instead of
 * writing them as an author would.
 */
import { describe, expect, it } from 'vitest';
import { drained } from '../base/resumable.ts';
import { bindSlideScene, buildSlideScene } from '../scene/build/slide-scene.ts';
import { deckContext } from '../scene/build/slide-context.ts';
import { resolved, theme } from '../scene/made-slides.ts';
import { animationSceneOf, type AnimationScene } from './animation-scene.ts';
import { carriedSlides } from './carried-objects.ts';
import {
  drawMoment,
  newMomentMemo,
  resolveMoment,
  type MomentDraft,
  type MomentMemo,
  type ResolvedMoment,
} from './moment.ts';
import type { RenderResources } from './prepared-resources.ts';

/**
 * No file is ever there: scenes are built and drawn without images, fonts or icons, so the
 * expected markup depends on the slide alone.
 */
const resources: RenderResources = {
  state: () => 'missing',
  image: async () => undefined,
  url: async () => undefined,
  frame: () => undefined,
  webVideoPoster: () => undefined,
  pageFonts: async () => [],
  fontIssues: [],
  icon: () => [],
  urlStrategy: {},
};
const frame = { x: 0, y: 0, width: 100, height: 50 };
/**
 * With a single keyframe the motion starts from where the object stands. The bar goes from 0 to
 * 100 in one second, so it is at 25 after 0.25 s and at 50 after 0.5 s.
 */
const move = { 'bar.translation': { keyframes: { a: { time: 1, value: { x: 100, y: 0 } } } } };

/**
 * The keys of `bar` are spread last, so a case can replace the type, or take the rectangle away
 * with `'shape-type': undefined`. The objects in `around` come before the bar in the list.
 */
async function sceneOf(
  bar: object,
  curves: object = move,
  around: readonly object[] = [],
  words: Record<string, string> = {},
): Promise<AnimationScene> {
  const written = {
    background: { fill: '#123456' },
    objects: [...around, { id: 'bar', type: 'shape', 'shape-type': 'rectangle', frame, ...bar }],
    steps: [{ id: 'go', curves }],
  };
  const made = resolved(written, words);
  // Anything told about the written slide fails the test here, before a slide that was understood
  // differently can lead to a puzzling result further down.
  expect(made.told).toEqual([]);
  const { record, slide } = made;
  const { master } = theme;
  const deck = deckContext(record);
  const built = bindSlideScene(buildSlideScene(deck, slide, master), deck, slide);
  if (built.status !== 'ready') throw new Error('The slide is refused');
  return (await animationSceneOf({ deck, master }, slide, built.scene, resources))!;
}

interface Drawing {
  readonly memo?: MomentMemo;
  readonly drafts?: readonly MomentDraft[];
  readonly running?: true;
}

/**
 * A `time` of null stands for the slide before its first click, which is a moment without a step
 * at time 0. Both generators are run to their end at once, so their pauses play no part here.
 */
function drawn(scene: AnimationScene, time: number | null, { memo, drafts, running }: Drawing = {}) {
  const moment = { stepId: time === null ? null : 'go', time: time ?? 0, ...(running && { running }) };
  const ready = drained(resolveMoment(scene, moment, drafts, memo)) as Parameters<typeof drawMoment>[0];
  return drained(drawMoment(ready, { surface: 'editor' }));
}

describe('a slide at a moment', () => {
  it('is drawn as it stands, and tells a page only what moved since the frame before', async () => {
    const scene = await sceneOf({});
    const memo = newMomentMemo();
    const first = drawn(scene, 0.25, { memo });
    expect(first.html).toContain('data-vq-frame="25 0 100 50"');
    const { parts } = drawn(scene, 0.5, { memo });
    // Parts are compared by position, so both frames must list them in the same order. The first
    // frame is read again after the second was drawn with the same memo, which therefore must not
    // alter parts it has already handed out.
    const changed = parts.filter(({ html }, index) => html !== first.parts[index]!.html);
    expect(changed).toMatchObject([{ key: 'object:bar', placed: { attributes: [['data-vq-frame', '50 0 100 50']] } }]);
  });

  it('shows what its author tries out', async () => {
    const scene = await sceneOf({});
    // Drafts apply in order. The scheme has to come first, because a color only counts if its
    // scheme is the one shown by then. The light accent comes after the dark one and would win if
    // it weren't skipped. The last two find nothing to change: the background has no image to
    // adjust, and no text style is called "gone".
    const drafts: MomentDraft[] = [
      { property: 'scheme', value: 'dark' },
      { property: 'schemeColor', value: { scheme: 'dark', role: 'accent', color: '#123456' } },
      { property: 'schemeColor', value: { scheme: 'light', role: 'accent', color: '#ffffff' } },
      { property: 'themeFont', value: { role: 'display', family: 'Fraunces' } },
      { property: 'fill', value: { type: 'solid', color: '#654321' } },
      { property: 'contrast', value: 1 },
      { property: 'textStyle', value: { name: 'gone', property: 'color', value: null } },
    ];
    const { html, scene: shown } = drawn(scene, null, { drafts });
    expect(html).toContain('data-vq-scheme="dark"');
    expect(html).toContain('--color-accent:#123456');
    expect(html).toContain('--font-display:&quot;slide fraunces&quot;');
    // The exact match also shows that the contrast draft added no image or adjustments to the
    // background.
    expect(shown.background).toEqual({ fill: { color: '#654321' } });
  });

  it('blends dashes over a click while it plays, and not while an author looks at it', async () => {
    const stroke = { stroke: '#000000', 'stroke-weight': 4, 'stroke-style': 'dashed' };
    const width = { 'bar.frame.width': { keyframes: { a: { time: 1, value: 400 } } } };
    const scene = await sceneOf(stroke, width);
    // Both drawings are of the same moment and differ only in `running`. At time 1 the width has
    // arrived, so there is nothing left to blend and they must agree.
    expect(drawn(scene, 0.5, { running: true }).html).not.toBe(drawn(scene, 0.5).html);
    expect(drawn(scene, 1, { running: true }).html).toBe(drawn(scene, 1).html);
  });

  it('lets nobody who watches a show follow the links of what has left, or hear its words', async () => {
    const linked = { link: 'https://example.org/' };
    const to = (value: number) => ({ keyframes: { a: { time: 1, value } } });
    const words = {
      type: 'text',
      'shape-type': undefined,
      exit: { 'based-on': 'word', to: { opacity: 0 }, progress: 0 },
    };
    // An object has left when the motion took it out of sight: by its own opacity, or by an exit
    // that is played to its end. Half opacity isn't enough, and an object that is transparent from
    // the start and only moves keeps its link.
    const cases: readonly (readonly [bar: object, curves: object, leaves: boolean])[] = [
      [linked, { 'bar.opacity': to(0) }, true],
      [linked, { 'bar.opacity': to(0.5) }, false],
      [{ ...linked, opacity: 0 }, move, false], // a link over a picture
      [words, { 'bar.exit.progress': to(1) }, true],
      [{ type: 'icon', 'shape-type': undefined, icon: 'anchor', alt: 'A harbour' }, { 'bar.opacity': to(0) }, true],
      [
        { type: 'image', 'shape-type': undefined, file: 'media/a.png', alt: 'A harbour' },
        { 'bar.opacity': to(0) },
        true,
      ],
    ];
    for (const [bar, curves, leaves] of cases) {
      const scene = await sceneOf(bar, curves, [], 'alt' in bar ? {} : { bar: 'Words' });
      const isHidden = (time: number, surface: 'static' | 'editor') => {
        const ready = drained(resolveMoment(scene, { stepId: 'go', time }));
        // `[^>]*` stays within the opening tag of the bar, so a hidden element inside it doesn't
        // count.
        return /data-vq-object="bar"[^>]*visibility:hidden/.test(drained(drawMoment(ready, { surface })).html);
      };
      // Halfway the object is still partly there, so it isn't hidden. The editor never hides it,
      // not even at the end.
      expect([isHidden(0.5, 'static'), isHidden(1, 'static'), isHidden(1, 'editor')]).toEqual([false, leaves, false]);
    }
  });

  it('has a camera that trails what it follows on a spring', async () => {
    const scene = await sceneOf({});
    const follow = { id: 'follow', type: 'position', target: 'car', axes: ['x', 'y', 'z'], relativeToTarget: true };
    // A damping ratio of 1 lets the camera close in without swinging past the car.
    const spring = { dampingRatio: 1, response: 1 };
    const objects = [
      { id: 'car', type: 'model', file: 'car.glb', position: { x: 960, y: 540, z: 0 } },
      { id: 'camera', type: 'camera', constraints: [{ ...follow, strength: 1, spring }] },
    ] as unknown as AnimationScene['objects'];
    const target = { objectId: 'car', parameter: 'position.x' };
    const drive = { target, keyframes: [{ id: 'k', time: 1, value: 1960 }] };
    const go = { id: 'go', minDuration: 0, curves: [drive] };
    const drives: AnimationScene = { ...scene, objects, animation: { steps: [go] } };
    // The result is how far the camera has come from its start at 960, while the car travels 1000.
    // Passing `more` replaces `running: true` rather than adding to it. `drawn` is a scene here
    // and hides the function of that name.
    const cameraAt = (time: number, stepId: string | null = 'go', more: object = { running: true }, drawn = drives) => {
      const { resolved: drawing } = drained(resolveMoment(drawn, { stepId, time, ...more })) as ResolvedMoment;
      return drawing.camera.position.x - 960;
    };
    expect(cameraAt(0, null)).toBe(0);
    expect(cameraAt(0.5)).toBeGreaterThan(100);
    expect(cameraAt(0.5)).toBeLessThan(450);
    expect(cameraAt(5)).toBeCloseTo(1000, 1);
    // The car has arrived at 1000 by now, but the camera is still on its way and only catches up
    // later in the same step.
    expect(cameraAt(1)).toBeLessThan(900);
    expect(cameraAt(1, 'go', {})).toBeCloseTo(1000, 0); // an author sees how the click ends

    // The second step follows within the same click and puts the car at 0 at once, which is -960
    // as `cameraAt` counts. A result above 600 shows that the camera is still where it trailed the
    // first motion.
    const back = { target, keyframes: [{ id: 'k', time: 0, value: 0 }] };
    const jump = { id: 'jump', start: 'after-previous', minDuration: 0, curves: [back] } as const;
    const jumps = { ...drives, animation: { steps: [go, jump] } };
    expect(cameraAt(1, 'go', { ended: true }, jumps)).toBeGreaterThan(600); // it hasn't followed the jump yet
  });

  it('is exposed several times for a movie whose camera blurs what moves in 3D', async () => {
    const scene = await sceneOf({});
    const objects = [
      { id: 'glass', type: 'floor', position: { x: 0, y: 0, z: 0 } },
      { id: 'camera', type: 'camera', motionBlur: { shutter: 1, shutterPosition: 'center', samples: 2 } },
    ] as unknown as AnimationScene['objects'];
    const target = { objectId: 'camera', parameter: 'focalLength' };
    const zoom = { target, keyframes: [{ id: 'k', time: 1, value: 100 }] };
    // The step lasts two seconds but the zoom only one, so there is a time when the step still
    // runs and nothing moves.
    const zooms = { ...scene, objects, animation: { steps: [{ id: 'go', minDuration: 2, curves: [zoom] }] } };
    const frameAt = (time: number) => {
      const ready = drained(resolveMoment(zooms, { stepId: 'go', time, running: true })) as ResolvedMoment;
      const { html } = drained(drawMoment(ready, {}, { frameRate: 10 }));
      // The 3D scene is JSON in an attribute, so its quotes have to be turned back before it can
      // be parsed.
      return JSON.parse(/data-vq-scene-3d="([^"]*)"/.exec(html)![1]!.replaceAll('&quot;', '"'));
    };
    const { camera, shutter } = frameAt(0.5);
    // At 10 frames a second a frame lasts 0.1 s, and a shutter of 1 is open for all of it: from
    // -0.05 to 0.05 around the moment. Two samples sit in the middle of each half, at -0.025 and
    // 0.025.
    expect(shutter.map(({ at }: { at: number }) => at)).toEqual([-0.025, 0.025]);
    expect(shutter[0].camera.focalLength).toBeLessThan(camera.focalLength);
    expect(shutter[1].camera.focalLength).toBeGreaterThan(camera.focalLength);
    // The zoom ended at 1 s, so every exposure would be the same and none is written.
    expect(frameAt(1.5).shutter).toBeUndefined();
  });
});

it('an object stays solid on its way into a group that the other slide has', async () => {
  const moment = { stepId: null, time: 0 };
  const loose = await sceneOf({});
  const grouped = await sceneOf({ parent: 'pair', opacity: 0.5 }, move, [{ id: 'pair', type: 'group' }]);
  const { parts } = drained(carriedSlides({ scene: loose, moment }, { scene: grouped, moment })(0.5));
  // The pattern also lets the group through, so a box for "pair" or a second copy of the bar would
  // show up in the list.
  const own = parts.flatMap(({ key }) => (key && /pair|bar/.test(key) ? [key] : []));
  expect(own).toEqual(['object:bar']); // once, and in no box that fades
});
