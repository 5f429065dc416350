/*
 * Checks the markup of whole slides, from a scene's nodes to the parts, html, css and issues that
 * come out. Each test makes its nodes, passes them through `written` with the options that matter
 * to it, and looks at strings or at the order of the parts' keys. That order is the order of
 * painting, so it also shows what was left out and where groups open and close.
 */
import { expect, test } from 'vitest';
import { IDENTITY_MATRIX4 } from '../base/numbers/matrices.ts';
import { drained } from '../base/resumable.ts';
import type { GroupLayer, ModelNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { MADE_BASE, madeOptions, madeScene, madeShape, madeText } from './made-scenes.ts';
import { sceneMarkup } from './slide.ts';
import { MATERIALIZED_SCENE_CSS } from './styles/stylesheet.ts';
import type { SceneMarkupOptions } from './types.ts';

/**
 * Works the scene through in one go, so an error is thrown by the call itself, as the test of the
 * missing pose needs. The last argument sets what a scene has besides nodes, such as ghosts.
 */
function written(
  nodes: SlideScene['nodes'],
  options: Partial<SceneMarkupOptions> = {},
  scene: Partial<SlideScene> = {},
) {
  return drained(sceneMarkup(madeScene(nodes, scene), madeOptions(options)));
}

/**
 * Compared letter by letter, so the order of attributes and declarations counts too. The origin of
 * the rotation is the middle of the frame: 200, 100 for 400 by 200. Without words and outside of
 * the editor the element stays empty, and its fill and border are its own.
 */
const BOX = `<div data-vq-object="box" data-vq-type="shape" data-vq-locked="false" data-vq-visible="true" data-vq-frame="100 80 400 200" data-vq-rotation="0" class="vq-scene-object vq-shape-filled" style="${[
  'translate:100px 80px;width:400px;height:200px;transform-origin:200px 100px;transform:rotate(0deg);opacity:1',
  'background-color:#E85D3F;background-image:none;border-width:2px;border-style:solid',
  'border-top-color:#111111;border-right-color:#111111;border-bottom-color:#111111;border-left-color:#111111',
  'border-radius:0px',
].join(';')}"></div>`;

const TITLE = `<div data-vq-object="title" data-vq-type="text" data-vq-locked="false" data-vq-visible="true" data-vq-frame="100 320 400 60" data-vq-rotation="0" class="vq-scene-object vq-scene-text" style="${[
  'translate:100px 320px;width:400px;height:60px;transform-origin:200px 30px;transform:rotate(0deg);opacity:1',
  'font-family:var(--font-body);font-style:normal;font-size:32px;font-weight:400',
  '--vq-text-font:var(--font-body);--vq-text-weight:400',
  'color:var(--color-text);text-align:left;line-height:1.2;letter-spacing:0em;text-transform:none',
  '--vq-padding-top:0px;--vq-padding-bottom:0px;--vq-paragraph-spacing:16px;--vq-list-indent:32px',
  '--vq-quote-rule:4px;--vq-quote-gap:16px;--vq-rule:2px',
  "--vq-bullet-0:'•';--vq-bullet-last:'•'",
].join(';')}"><div class="vq-scene-text-content" style="justify-content:flex-start"><p>Hello</p></div></div>`;

test('a rectangle and a text', () => {
  const { open, parts, html, css, issues } = written([madeShape(), madeText()]);
  expect(open).toMatch(
    /^<section id="slide-intro" class="slide vq-scene-slide theme-light" lang="en-US" data-vq-scheme="light" data-vq-skipped="false" style="width:1920px;height:1080px;--color-background:#FFFFFF;--color-text:#000000;/,
  );
  expect(parts).toEqual([
    { key: 'object:box', html: BOX },
    { key: 'object:title', html: TITLE },
  ]);
  expect(html).toBe(`${open}\n${BOX}\n${TITLE}\n</section>`);
  expect(css).toBe(MATERIALIZED_SCENE_CSS);
  expect(issues).toEqual([]);
});

test('one element lies around the run of a group’s members, in the element of the group around it', () => {
  const group = (id: string): GroupLayer => ({ id, opacity: id === 'inner' ? 0.5 : 1 });
  const [outer, inner] = [group('outer'), group('inner')];
  // The run of `inner` is b and c, and that of `outer` is a to c. Both end before d, so two
  // closing tags follow c, the inner one's first.
  const nodes = [
    madeText({ id: 'a', groups: [outer] }),
    madeText({ id: 'b', groups: [outer, inner] }),
    madeText({ id: 'c', groups: [outer, inner] }),
    madeText({ id: 'd' }),
  ];
  const { parts } = written(nodes);
  // Closing tags are parts without a key, so their html stands in for it.
  expect(parts.map(({ key, html }) => key ?? html)).toEqual([
    'group:outer',
    'object:a',
    'group:inner',
    'object:b',
    'object:c',
    '</div>',
    '</div>',
    'object:d',
  ]);
  expect(parts[2]!.html).toBe('<div class="vq-scene-group" data-vq-group="inner" style="opacity:0.5">');
});

test('a group that moves as one needs its pose', () => {
  const nodes = [madeText({ groups: [{ id: 'card', opacity: 1, carried: 1 }] })];
  expect(() => written(nodes)).toThrow('The pose of carried group "card" is missing from its scene');
});

test('a family’s name can’t end the style that it stands in', () => {
  // One name for two places: the closing tag would end a style element around the font rules, and
  // the quotation mark would end the style attribute of the text.
  const family = '</style><b>" onload="x';
  const style = { ...madeText().style, fontFamily: family };
  const { html, css } = written([madeText({ style })], {
    includeFontFaces: true,
    resources: {
      records: {},
      fonts: [{ family, weight: '400', style: 'normal', url: 'a' }],
      fontIssues: [],
      icons: {},
    },
  });
  expect(css).not.toContain('</style>');
  expect(html).not.toMatch(/<b>|" onload/);
});

test('only the editor sees masks and empty placeholders', () => {
  const placeholders = {
    text: 'Text',
    image: 'Image',
    video: 'Video',
    table: 'Table',
    chart: 'Chart',
    audio: { title: 'Audio', info: '' },
    names: { title: 'Title' },
    numbered: (name: string, number: number) => `${name} ${number}`,
  };
  // The first has the id "title" and is just a mask. The second is empty, and the editor fills it
  // with a prompt: its id gives the name "Title" and the number 2.
  const nodes = [madeText({ clipSource: true }), madeText({ id: 'title-2', content: '' })];
  const editor = written(nodes, { surface: 'editor', placeholders }).html;
  expect(editor).toContain('class="vq-scene-object is-clip-source vq-scene-text"');
  expect(editor).toContain('<p class="vq-ghost-text" data-vq-ghost-for="title-2" aria-hidden="true">Title 2</p>');
  // Too narrow for the prompt at 40 pixels, so that is written at half the size, 20 pixels.
  const narrow = madeText({ id: 'title', content: '', frame: { x: 0, y: 0, width: 58, height: 100 } });
  const large = { ...narrow, style: { ...narrow.style, fontSize: 40 } };
  expect(written([large], { surface: 'editor', placeholders }).html).toContain('style="font-size:0.50em">Title</p>');
  const picture = { ...MADE_BASE, type: 'web-video', id: 'film', url: '', decorative: true, autoplay: false } as const;
  // The text's frame goes from 100 to 500 across. A film at 50 ends at 450 and lies over the start
  // of the prompt, which hides it. One at 400 covers just the last 100 pixels, and the prompt
  // stays.
  const film = (x: number) => ({ ...picture, frame: { x, y: 300, width: 400, height: 400 } });
  const isPrompted = (over: SlideScene['nodes'][number]) =>
    /Title 2/.test(written([nodes[1]!, over], { surface: 'editor', placeholders }).html);
  expect([film(50), film(400)].map(isPrompted)).toEqual([false, true]); // the end of the frame has no words yet
  expect(isPrompted(madeText())).toBe(false); // a copy in the same place
  const { frame } = film(100);
  const chart = { ...madeShape({ frame }), type: 'placeholder', id: 'empty', kind: 'chart' } as const;
  // A ghost goes in before the node at its index: here between the mask and the empty text.
  const scene = { ghosts: [{ node: chart, at: 1 }] };
  const { parts } = written(nodes, { surface: 'editor', placeholders }, scene); // what lies over it hides it
  expect(parts.map(({ key }) => key)).toEqual(['object:title', 'object:empty', 'object:title-2']);
  // The ghost is the lowest here, with the film above it. At 100 the film covers the chart's frame
  // exactly; at 600 it begins beyond the chart's end at 500.
  const iconOver = (x: number) =>
    /ghost-for="empty"/.test(
      written([film(x)], { surface: 'editor', placeholders }, { ghosts: [{ node: chart, at: 0 }] }).html,
    );
  expect([iconOver(100), iconOver(600)]).toEqual([false, true]);
  // Without the editor's surface the mask and the ghost are gone. The empty text keeps its element
  // but loses its prompt, even though the placeholders are still passed in.
  const shown = written(nodes, { placeholders }, scene);
  expect(shown.parts.map(({ key }) => key)).toEqual(['object:title-2']);
  expect(shown.html).not.toContain('Title');
});

test('a text in 3D leaves its letters to the 3D layer, once somebody paints that and the letters are made', () => {
  const file = { path: 'words.glb', url: { scope: 'cache', path: 'words.glb' } } as const;
  const model = { file, colors: {}, size: 32, castShadow: true };
  const style = {
    ...madeText().style,
    dropShadow: { color: '#000000', opacity: 1, size: 4, spread: 0, offset: { x: 4, y: 4 } },
  };
  const text = madeText({ model, style });
  const resources = {
    ...madeOptions().resources,
    records: { 'model:cache:words.glb': { status: 'available', url: 'vq-file:words' } },
  } as const;
  const painted = written([text], { paintsScene3d: true, resources });
  expect(painted.html).toContain('class="vq-scene-object vq-scene-text vq-text-model"');
  expect(painted.html).toContain('<p>Hello</p>');
  expect(painted.html).not.toContain('<filter');
  expect(painted.parts.map(({ key }) => key)).toEqual(['object:title', 'scene-3d']);
  // The layer carries its scene as JSON in an attribute, so the quotation marks have to be turned
  // back before it can be parsed.
  const [, frame] = /data-vq-scene-3d="([^"]*)"/.exec(painted.html)!;
  const [node] = JSON.parse(frame!.replaceAll('&quot;', '"')).nodes;
  expect(node).toMatchObject({ type: 'text-model', id: 'title', file: { url: 'vq-file:words' }, z: 0 });

  // Each of the two lacks one condition: first nobody paints the 3D layer, then the file has no
  // record. Both fall back to flat letters with their shadow, and neither reports an issue.
  for (const flat of [written([text], { resources }), written([text], { paintsScene3d: true })]) {
    expect(flat.html).not.toContain('vq-text-model');
    expect(flat.html).toContain('<filter');
    expect(flat.issues).toEqual([]);
  }
});

test('what stands above is read first, and a group in one go, in whatever order they are painted', () => {
  const at = (id: string, y: number, groups?: readonly string[]) =>
    madeText({
      id,
      frame: { x: 0, y, width: 100, height: 50 },
      ...(groups && { groups: groups.map((group) => ({ id: group, opacity: 1 })) }),
    });
  // By height alone the order would be high, middle, low, foot. The group starts where its highest
  // member does, at 100, and brings "low" along from 700, ahead of "middle" at 500.
  const nodes = [at('foot', 900), at('low', 700, ['card']), at('middle', 500), at('high', 100, ['card'])];
  const readOf = (options?: Parameters<typeof written>[1]) => {
    const { html } = written(nodes, options);
    // The reading order is a list of element ids. This leads them back to the objects' names, and
    // counts on the id standing right before the name in the markup.
    const objects = new Map(
      Array.from(html.matchAll(/id="([^"]*)" data-vq-object="([^"]*)"/g), ([, id, name]) => [id, name]),
    );
    return /aria-owns="([^"]*)"/
      .exec(html)?.[1]!
      .split(' ')
      .map((id) => objects.get(id));
  };
  expect(readOf()).toEqual(['high', 'low', 'middle', 'foot']);
  // An order is worked out just for a static slide without a memo, so the editor's section has no
  // such list.
  expect(readOf({ surface: 'editor' })).toBeUndefined();
});

test('on paper a description stands on what is drawn, and takes no words away', () => {
  const described = { description: 'A box' };
  const paper = (...nodes: SlideScene['nodes']) => written(nodes, { print: true, surface: 'static' }).html;
  expect(paper(madeShape(described))).toMatch(/data-vq-object="box"[^>]* role="img" aria-label="A box"/);
  // The role of an image would hide the words inside from a screen reader.
  expect(paper(madeText(described))).not.toContain('role="img"');
});

test('on paper the 3D layer says what its models are', () => {
  const file = { path: 'tree.glb', url: { scope: 'cache', path: 'tree.glb' } } as const;
  const tree = (alt: string): ModelNode => ({
    ...MADE_BASE,
    type: 'model',
    id: alt,
    file,
    alt,
    decorative: alt === 'Moss',
    colors: {},
    world: IDENTITY_MATRIX4,
    castShadow: true,
  });
  const records = { 'model:cache:tree.glb': { status: 'available', url: 'vq-file:tree' } } as const;
  const resources = { ...madeOptions().resources, records };
  // "Moss" is decorative and the third has no description, so the label joins the other two alone.
  const nodes = ['A tree', 'Moss', '', 'Its shade'].map(tree);
  expect(written(nodes, { resources, print: true }).html).toContain('aria-label="A tree; Its shade"');
  // The semicolon occurs in the joined label, so this looks for that and not for a model's name
  // elsewhere.
  expect(written(nodes, { resources }).html).not.toContain('A tree;');
});
