/*
 * Follows slides through a change of theme, a change in the files of their theme, and a paste into
 * another presentation. The setTheme tests hand the new theme to openPresentation as its landing,
 * while others call relayoutSlides directly with the theme before and after. What matters in the
 * results is the kind of entry: an override only changes an object of the layout, while an own
 * entry carries the whole object and no longer needs the layout. Several tests go to another theme
 * and back, and expect what they started with.
 */
import { parseThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { type ResolvedTheme, resolvedTheme, type ThemeMaster } from '@velmora/core/themes/records';
import { theme } from '@velmora/core/scene/made-slides';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type {
  ObjectOf,
  OverrideObjectEntry,
  OwnObjectEntry,
  TextObject,
} from '@velmora/core/objects/records/object-record';
import { expect, test } from 'vitest';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import { openPresentation } from '../edits-fixture.ts';
import { placeholderRefills, relayoutSlides } from '../relayout/relayout-slides.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame };
/**
 * Its end is attached to film, which belongs to the layout and not to the slide, so the reference
 * has to survive when the layout changes.
 */
const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { object: 'film', side: 'left' } };
const overrides = { film: { file: 'media/film.mp4' } };

const { width, height } = theme.master.size;
/**
 * Half the size in both directions, so rescaled lengths come out at half: x 100 becomes 50.
 */
const master: ThemeMaster = { ...theme.master, themeKey: 'other', size: { width: width / 2, height: height / 2 } };
/**
 * The only layout is quote, so a slide with any other layout has to move to it.
 */
const onlyQuote = resolvedTheme(master, new Map([['quote', theme.layouts.get('quote')!]]));

test('slides come into another theme with their words and pictures, in its size', () => {
  const landing = { master, theme: onlyQuote };
  const { run, read, slide } = openPresentation(
    { one: { objects: [card, line], overrides } },
    { one: { title: 'A title' } },
    { landing },
  );
  const rescale = { from: { width, height }, to: master.size };
  // The presentation already has the theme paper, so there is nothing to rescale to. The refusal
  // leaves it usable for the next run.
  expect(() => run({ type: 'setTheme', theme: 'paper', rescale })).toThrow('requires a change of theme');
  run({ type: 'setTheme', theme: 'other', rescale });
  expect(read().theme).toBe('other');
  const { layout, objects, text } = slide('one');
  // The slide moves to the one layout there is, and its title words stay under the same id.
  expect([layout, text]).toEqual(['quote', { title: 'A title' }]);
  // The film was only an override with a file. It becomes an own entry with a frame of its own, so
  // the picture stays and the end of the line still has its object.
  expect(objects).toMatchObject({
    card: { object: { frame: { x: 50, y: 50, width: 100, height: 50 } } },
    film: { type: 'own', file: 'media/film.mp4', object: { frame: { x: 50, y: 50, width: 300, height: 100 } } },
    line: { object: { end: { object: 'film' } } },
  });
});

test('a table fills its place in the other theme as it did before, in whatever size', () => {
  const plain = theme.layouts.get('plain')!;
  const { grid } = plain.scene.objects;
  if (grid?.type !== 'own') throw new Error('The layout has a table');
  // The table of the new layout is 150 wide in all.
  const narrow = { ...grid, object: { ...grid.object, columnWidths: [100, 50] } as ObjectOf<'table'> };
  const objects = { ...plain.scene.objects, grid: narrow };
  const layouts = new Map([['plain', { ...plain, scene: { ...plain.scene, objects } }]]);
  const { run, slide } = openPresentation(
    { one: { overrides: { grid: { 'column-widths': [400, 200] } } } },
    { one: { grid: '| a | b |\n| --- | --- |' } },
    { landing: { master, theme: resolvedTheme(master, layouts) } },
  );
  run({ type: 'setTheme', theme: 'other', rescale: { from: { width, height }, to: master.size } });
  // Halving 400 and 200 for the new size would give 200 and 100. The result fills the 150 of the
  // new table instead and keeps the share of two to one.
  expect(slide('one').objects.grid).toEqual({ type: 'override', properties: { 'column-widths': [100, 50] } });
});

test('what stands in space is seen as before, wherever the new theme has its models', () => {
  // Layouts with nothing but a model at the given x, so that two themes differ only in where the
  // robot stands.
  const robotAt = (x: number) => {
    const text = JSON.stringify({
      velmora: '1.0',
      type: 'layout',
      objects: [{ id: 'robot', type: 'model', file: 'robot.glb', position: { x, y: 0, z: 0 } }],
    });
    return new Map([['plain', parseThemeLayout(text, 'plain')]]);
  };
  const light = { id: 'lamp', type: 'light', 'light-type': 'point', intensity: 10 };
  // The lamp belongs to the slide but hangs on the robot of the layout, so it would move along
  // when the new theme puts the robot elsewhere.
  const lamp = { ...light, position: { x: 10, y: 0, z: 0 }, parent: 'robot' };
  const to = { width, height: height / 2 };
  const opened = (size: typeof to) => {
    const next = { ...theme.master, themeKey: 'other', size };
    const landing = { master: next, theme: resolvedTheme(next, robotAt(300)) };
    const given = { theme: resolvedTheme(theme.master, robotAt(100)), landing };
    return openPresentation({ one: { objects: [lamp] } }, {}, given);
  };
  const same = opened({ width, height });
  same.run({ type: 'setTheme', theme: 'other' });
  const { object } = same.slide('one').objects.lamp as OwnObjectEntry;
  const { parent, parentInverse } = object as ObjectOf<'light'>;
  // Elements 12 to 14 of a column-major matrix are its translation. The robot goes from x 100 to
  // 300, so -200 makes up for it: the lamp is seen at 300 - 200 + 10 = 110, as it was at 100 + 10.
  expect([parent, parentInverse?.slice(12, 15)]).toEqual(['robot', [-200, 0, 0]]);
  // Without a change of size the camera needs no override.
  expect(same.slide('one').objects.camera).toBeUndefined();

  const wide = opened(to);
  // Only the height is halved here, and the view is kept by a focal length on the slide's camera.
  wide.run({ type: 'setTheme', theme: 'other', rescale: { from: { width, height }, to } });
  expect(wide.slide('one').objects.camera).toEqual({ type: 'override', properties: { 'focal-length': 25 } });
});

test('slides follow the files of their theme', () => {
  const { handles, slide } = openPresentation({ one: { overrides }, two: { layout: 'quote' } });
  const plain = theme.layouts.get('plain')!;
  // Takes film out of the layout plain and leaves its other objects.
  const { film: _film, ...others } = plain.scene.objects;
  const changed = { ...plain, scene: { ...plain.scene, objects: others } };
  const after = resolvedTheme(theme.master, new Map([...theme.layouts, ['plain', changed]]));
  // The same theme on both sides gives undefined, not an empty list of effects.
  expect(relayoutSlides(handles, { before: theme, after: theme })).toBeUndefined();
  const effects = relayoutSlides(handles, { before: theme, after });
  // Film is reported as created on slide one, since it is now the slide's own. Slide two has the
  // layout quote, which did not change, and is not listed.
  expect(effects?.objects.created).toEqual([{ slideId: 'one', id: 'film' }]);
  expect(slide('one').objects.film).toMatchObject({ type: 'own', file: 'media/film.mp4' });
});

test('pasted slides land in the theme and the size of the presentation', () => {
  const source = openPresentation({ one: { objects: [card], overrides } }, { one: { title: 'A title' } });
  const text = JSON.stringify({
    velmora: '1.0',
    type: 'master',
    id: theme.master.id,
    name: 'Paper',
    size: { width, height },
  });
  const { record } = parseThemeMaster(text, { themeKey: 'paper' });
  const paste = { presentation: source.read(), master: record, layouts: [...theme.layouts.values()] } as never;
  // The receiving presentation has half the size and only the layout quote, so the paste has to
  // change both layout and lengths.
  const { run, read } = openPresentation({ one: { layout: 'quote' } }, {}, { theme: onlyQuote });
  const { ids } = run({ type: 'insertSlidePaste', paste, afterSlideId: 'one' });
  const pasted = read().slides[1]!;
  expect(read().slides.map(({ id }) => id)).toEqual(['one', ...ids.slides.created]);
  // Only the words are compared, not the id they are stored under.
  expect(Object.values(pasted.text)).toEqual(['A title']);
  expect(pasted.objects.card).toMatchObject({ object: { frame: { x: 50, y: 50, width: 100, height: 50 } } });
});

test('a text that was moved on its slide stays there when its layout lets it grow another way', () => {
  const { handles, slide } = openPresentation(
    { one: { overrides: { title: { frame: { x: 300, y: 300 } } } } },
    { one: { title: 'A title' } },
  );
  const plain = theme.layouts.get('plain')!;
  // The two themes differ only in verticalAlign. The title has a height of 0 and grows with its
  // words, so the alignment decides to which side of y it grows.
  const titled = (verticalAlign: 'top' | 'bottom') => {
    const { title } = plain.scene.objects;
    if (title?.type !== 'own') throw new Error('The layout has a title');
    const object = { ...title.object, autoSize: 'height', verticalAlign, frame: { ...frame, height: 0 } } as TextObject;
    const scene = { ...plain.scene, objects: { ...plain.scene.objects, title: { ...title, object } } };
    return resolvedTheme(theme.master, new Map([['plain', { ...plain, scene }]]));
  };
  // Measured heights are handed in, as the frame itself does not say how high the words are.
  const sizes = { title: { box: '', height: 60 } };
  const textSizes = { slides: new Map([['one', sizes]]), layouts: new Map([['plain', sizes]]) };
  relayoutSlides(handles, { before: titled('top'), after: titled('bottom'), textSizes });
  // Growing down from 300, the text covered 300 to 360. Growing up from its lower edge, it needs y
  // 360 to cover the same stretch.
  expect(slide('one').objects.title).toEqual({ type: 'override', properties: { frame: { x: 300, y: 360 } } });
});

test('what fills a placeholder keeps its look while that is taken out of the layout and comes back', () => {
  const fills = { film: { ...overrides.film, crop: { scale: 2 } }, grid: { 'column-widths': [100, 200] } };
  const words = { grid: '| a | b |\n| --- | --- |\n| 1 | 2 |' };
  const { handles, slide } = openPresentation({ one: { overrides: fills } }, { one: words });
  const plain = theme.layouts.get('plain')!;
  const { title } = plain.scene.objects;
  // Keeps only the title, so film and grid lose the placeholders that they filled.
  const scene = { ...plain.scene, objects: { title: title! } };
  const without = resolvedTheme(theme.master, new Map([['plain', { ...plain, scene }]]));
  const before = slide('one');
  relayoutSlides(handles, { before: theme, after: without });
  // In between, both are whole objects of the slide, which keeps the crop and the widths without a
  // layout.
  expect(slide('one').objects).toMatchObject({ film: { type: 'own' }, grid: { type: 'own' } });
  relayoutSlides(handles, { before: without, after: theme });
  // Full equality shows that the own entries have become overrides again, with nothing left over
  // from the way there.
  expect(slide('one')).toEqual(before);
});

test('words that were read without their theme become the tables that it makes of them', () => {
  const grid = '| a | b |\n| --- | --- |\n| 1 | 2 |';
  // A theme without layouts, so nothing says at opening that the words of grid belong to a table.
  const withoutTheme = resolvedTheme(theme.master, new Map());
  const { handles, slide } = openPresentation({ one: {} }, { one: { grid } }, { theme: withoutTheme });
  // The first call has something to refill and the second finds nothing left, so repeating it does
  // no harm.
  expect([placeholderRefills(handles, theme), placeholderRefills(handles, theme)]).toEqual([true, false]);
  expect(slide('one').text).toEqual({ grid });
  expect(
    elementRegistry(handles.doc, 'one').isFilled(elementRegistry(handles.doc, 'one').themed('grid')!, 'grid'),
  ).toBe(true);
});

// Each case pairs an override with the box it gives over the growing layout. Sides that it does
// not name come from there: a y of 700 keeps x 100 and width 400.
test.each([
  [{ frame: { y: 700 } }, { x: 100, y: 700, width: 400 }],
  [{ frame: { width: 300 } }, { x: 100, y: 100, width: 300 }],
  [
    { frame: { x: 20, y: 30 }, rotation: 3 },
    { x: 20, y: 30, width: 400 },
  ],
])(
  'a text that has %j keeps its box in another theme, in whatever size, and is as before once it is back',
  (team, box) => {
    // A theme whose layout plain holds a single text placeholder, in the size of the given master.
    const themeWith = (master: ThemeMaster, text: object) => {
      const object = { id: 'team', type: 'text', placeholder: true, ...text };
      const layout = JSON.stringify({ velmora: '1.0', type: 'layout', objects: [object] });
      return resolvedTheme(master, new Map([['plain', parseThemeLayout(layout, 'plain')]]));
    };
    const growing = themeWith(theme.master, { frame: { x: 100, y: 100, width: 400 }, 'auto-size': 'height' });
    // Differs from the growing text in every side, in alignment and in having a fixed height, so
    // no kept value can match by chance.
    const place = { frame: { x: 7, y: 9, width: 555, height: 333 }, align: 'center', 'vertical-align': 'bottom' };
    // Takes the slide from one theme to the other and returns both the override that was written
    // and the text as it resolves. A rescale is sent only when the widths differ; otherwise the
    // spread of false adds nothing.
    const moved = (before: ResolvedTheme, after: ResolvedTheme, overrides: object) => {
      const landing = { master: after.master, theme: after };
      const given = openPresentation({ one: { overrides } }, { one: { team: 'We' } }, { theme: before, landing });
      const [from, to] = [before.master.size, after.master.size];
      const rescale = from.width !== to.width && { rescale: { from, to } };
      given.run({ type: 'setTheme', theme: 'other', ...rescale });
      const { slide } = resolveSlide(given.read(), given.slide('one'), after);
      const { properties } = given.slide('one').objects.team as OverrideObjectEntry;
      return { properties, text: slide.objects.find(({ id }) => id === 'team') };
    };
    // Once in the same size and once in half of it, where a width of 400 has to come out as 200.
    for (const [next, part] of [
      [{ ...theme.master, themeKey: 'other' }, 1],
      [master, 1 / 2],
    ] as const) {
      const other = themeWith(next, place);
      const there = moved(growing, other, { team });
      const frame = Object.fromEntries(Object.entries(box).map(([side, length]) => [side, length * part]));
      expect(there.text).toMatchObject({ frame, autoSize: 'height' });
      // The text keeps its own alignment along with its box, so the centring of the new layout
      // must not show.
      expect(there.text).not.toMatchObject({ align: 'center' });
      // The way back starts from the override written on the way there and must end in exactly the
      // first one, without added keys.
      expect(moved(other, growing, { team: there.properties }).properties).toEqual(team);
    }
  },
);
