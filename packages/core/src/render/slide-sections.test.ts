/*
 * Draws small made-up decks through renderSlideSections and sectionOf and checks the markup, the
 * shared style and what a RenderMemo takes over. The helpers slide and deck fill in fixed
 * revisions, so a test changes just the scene, the choice or the files it is about. Resources are
 * stubs that answer at once, and verify is a mock that resolves unless a test passes another.
 */
import { expect, test, vi } from 'vitest';
import { madeScene, madeText } from '../markup/made-scenes.ts';
import { MATERIALIZED_SCENE_CSS } from '../markup/styles/stylesheet.ts';
import type { RenderResources } from './prepared-resources.ts';
import { RenderMemo } from './render-memo.ts';
import { renderSlideSections, sectionOf, type DrawnDeck, type DrawnSlide } from './slide-sections.ts';

const resources: RenderResources = {
  state: () => 'missing',
  image: async () => undefined,
  url: async () => undefined,
  frame: () => undefined,
  webVideoPoster: () => undefined,
  pageFonts: async () => [{ family: 'slide inter', weight: '400', style: 'normal', url: 'inter' }],
  fontIssues: [],
  icon: () => [],
  urlStrategy: {},
};

/**
 * Each slide links to slide b, so its markup depends on whether b is among the slides that can be
 * reached.
 */
function slide(slideId: string, changes: Partial<DrawnSlide> = {}, skipped = false): DrawnSlide {
  const scene = madeScene([madeText({ content: `[${slideId}](slide:b)` })], { skipped });
  return { slideId, scene, finalScene: scene, sceneRevision: `${slideId}1`, resources: '', ...changes };
}

function deck(slides: readonly DrawnSlide[], verify = vi.fn(async () => {})): DrawnDeck {
  const size = { width: 1920, height: 1080 };
  return { slides, resources, size, pairRevision: 'p', dependencyRevision: 'd', fontRevision: 'f', verify };
}

const STATIC = { surface: 'static', state: 'authored' } as const;

// Slide c is skipped, so static output has two sections, while the editor surface includes skipped
// slides by default and has three.
test('the sections of a deck have one style, with the fonts once', async () => {
  const slides = [slide('a', { arriving: true }), slide('b'), slide('c', {}, true)];
  const drawn = await renderSlideSections(deck(slides), STATIC);
  expect(drawn.sections.map(({ slideId, arriving }) => [slideId, arriving])).toEqual([
    ['a', true],
    ['b', undefined],
  ]);
  expect(drawn.css.match(/@font-face/g)).toHaveLength(1);
  expect(drawn.css).toContain(MATERIALIZED_SCENE_CSS);
  expect(drawn.html.match(/<section /g)).toHaveLength(2);
  expect((await renderSlideSections(deck(slides), { ...STATIC, surface: 'editor' })).sections).toHaveLength(3);
  // Without slides the style stays at its starting value, and the editor surface adds no static
  // output style to it.
  expect((await renderSlideSections(deck([]), { ...STATIC, surface: 'editor' })).css).toBe(MATERIALIZED_SCENE_CSS);
});

// The memo asks which slide ids can be reached, so the same scene of a is drawn anew once b is
// gone.
test('a section is taken over until one of its links leads nowhere', async () => {
  const memo = new RenderMemo();
  const [a, b] = [slide('a'), slide('b')];
  const draw = async (...slides: DrawnSlide[]) => {
    // Static sections are taken over only if addressing is given; without it the memo would be
    // passed by.
    const { sections } = await renderSlideSections(deck(slides), { ...STATIC, memo, addressing: 'files' });
    return sections[0]!.html;
  };
  const first = await draw(a, b);
  expect(first).toContain('href="#slide-b"');
  expect(await draw(a, b)).toBe(first);
  expect(await draw(a)).not.toContain('href=');
});

test('a slide that is written after an edit is the same as one that is written for the first time', async () => {
  const memo = new RenderMemo();
  const [kept, edited] = [madeText({ id: 'kept', content: 'Sea' }), madeText({ id: 'edited', content: 'Land' })];
  const moved = { ...edited, frame: { ...edited.frame, x: 7 } };
  // One memo lives through all rounds: a node moves, another disappears, then the text changes and
  // the order turns round. Each round must equal a drawing without a memo.
  for (const nodes of [[kept, edited], [kept, moved], [moved], [madeText({ id: 'edited', content: 'Isle' }), kept]]) {
    const drawn = deck([slide('a', { scene: madeScene(nodes) })]);
    const editor = { surface: 'editor', state: 'authored' } as const;
    const draw = (options: object) => sectionOf(drawn.slides[0]!, drawn, new Set(['a']), { ...editor, ...options });
    const [again, first] = [await draw({ memo }), await draw({})];
    expect(again.parts).toEqual(first.parts);
    expect(again.html).toBe(first.html);
  }
});

// Letters stand in the markup as a 3D model when the surface is static and the drawing either
// isn't for measuring or sets placesLetters.
test('letters are left to the 3D layer only where that is painted', async () => {
  const file = { path: 'up.glb', url: { scope: 'presentation', path: 'up.glb' } } as const;
  const model = { file, colors: {}, size: 32, castShadow: true };
  const scene = madeScene([madeText({ model })]);
  const made: RenderResources = { ...resources, state: () => 'available', url: async () => 'vq-file/up.glb' };
  const letters = async (choice: Parameters<typeof renderSlideSections>[1]) => {
    const { html } = await renderSlideSections({ ...deck([slide('a', { scene })]), resources: made }, choice);
    return html.includes('vq-text-model');
  };
  expect(await letters(STATIC)).toBe(true);
  expect(await letters({ ...STATIC, measureOnly: true })).toBe(false);
  expect(await letters({ ...STATIC, measureOnly: true, placesLetters: true })).toBe(true);
  expect(await letters({ ...STATIC, surface: 'editor' })).toBe(false);
});

test('what is drawn of files that have changed meanwhile is refused', async () => {
  const stale = deck(
    [slide('a')],
    vi.fn(async () => Promise.reject(new Error('stale'))),
  );
  await expect(renderSlideSections(stale, STATIC)).rejects.toThrow('stale');
  // Measuring never calls verify, so the rejecting mock does no harm here.
  await expect(renderSlideSections(stale, { ...STATIC, measureOnly: true })).resolves.toBeDefined();
});
