/**
 * Each slide of a theme goes to each other layout and back, by undo and by choosing the old one. Nothing may be lost,
 * doubled or frozen, and no words covered. One theme is enough for every day: LAYOUT_THEMES names others, or `all`.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { estimatedWordsFrame } from '@velmora/core/edits/landing/estimated-text';
import { layoutFrame, placeholdersOf } from '@velmora/core/edits/landing/fills';
import { EMPTY_SELECTION } from '@velmora/core/edits/selection';
import { overlap } from '@velmora/core/geometry/plane';
import type { OwnObjectEntry, TextObject } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { parseThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { type LayoutRecord, type ResolvedTheme, resolvedTheme } from '@velmora/core/themes/records';
import { expect, test } from 'vitest';
import { SessionHistory } from '../../history/session-history.ts';
import { openPresentation } from '../edits-fixture.ts';
import { relaidSlide } from './relaid-slide.ts';

const THEMES = resolve(import.meta.dirname, '../../../../bundled/themes');
const { LAYOUT_THEMES: wanted = 'basic' } = process.env;
/**
 * Names are separated by commas without spaces, as in `basic,stage`, since they become directory
 * names untrimmed.
 */
const themes = wanted === 'all' ? readdirSync(THEMES) : wanted.split(',');

/**
 * Tables and charts both take their content as text, so one grid serves for either.
 */
const GRID = '| | A | B |\n| --- | --- | --- |\n| X | 1 | 2 |\n| Y | 3 | 4 |';
/**
 * Values that only the slide has, such as a crop or column widths. A change of layout that drops
 * or alters them shows up when the slide is compared with its earlier state.
 */
const OWN = {
  text: {},
  image: { file: 'media/a.png', crop: { scale: 2 } },
  table: { 'column-widths': [100, 200, 300] },
  chart: { 'category-colors': ['#FF0000', '#00FF00'] },
} as const;
/** What a placeholder takes that is made for something else. */
const OTHER = { text: 'text', image: 'chart', table: 'chart', chart: 'table' } as const;
type Fill = keyof typeof OWN;

function shippedTheme(name: string): ResolvedTheme {
  const read = (file: string) => readFileSync(join(THEMES, name, file), 'utf8');
  // The file name without its ending becomes the layout's key: `title.json` gives `title`. Names
  // that begin with `master` don't match and are left out, as are files that aren't JSON.
  const keys = readdirSync(join(THEMES, name)).flatMap((file) => /^(?!master)(.*)\.json$/.exec(file)?.[1] ?? []);
  const layouts = keys.map((key) => [key, parseThemeLayout(read(`${key}.json`), key)] as const);
  return resolvedTheme(parseThemeMaster(read('master.json'), { themeKey: name }).master, new Map(layouts));
}

/** The slide fills every place of its layout, and builds its text. */
function filledSlide(layout: LayoutRecord, fillOf: (type: Fill) => Fill) {
  const places = placeholdersOf(layout).map(({ id, type }) => [id, type as Fill, fillOf(type as Fill)] as const);
  // The type is written only where the fill differs from the placeholder. An image place filled
  // with a chart gets `category-colors` and `type: 'chart'`; one filled with an image gets no
  // type.
  const overrides: Record<string, object> = Object.fromEntries(
    places.map(([id, type, fill]) => [id, { ...OWN[fill], ...(fill !== type && { type: fill }) }]),
  );
  const built = places.find(([id]) => id === 'body')?.[0];
  // This replaces the entry made above for `body` instead of adding to it. The step below animates
  // the progress from this 0 to 1, so the build has to survive the changes of layout as well.
  if (built) overrides[built] = { enter: { 'based-on': 'paragraph', progress: 0 } };
  const curves = { 'body.enter.progress': { keyframes: { in: { time: 1, value: 1 } } } };
  // Images have no words. Texts get their id, as in `The title`, which tells them apart in
  // failures and lets later tests find them by the prefix `The `.
  const words = places.flatMap(([id, , fill]) =>
    fill === 'image' ? [] : [[id, fill === 'text' ? `The ${id}` : GRID]],
  );
  return {
    slide: { layout: layout.key, overrides, ...(built && { steps: [{ id: 'build', curves }] }) },
    words: Object.fromEntries(words) as Record<string, string>,
  };
}

/** The slide's own words as they are shown. */
function shownWords(objects: readonly SlideObject[], slide: SlideRecord): readonly string[] {
  // The set only decides which texts belong to the slide. The result keeps one entry for each
  // object, so a text that is drawn twice appears twice and fails the comparison. Sorting makes
  // the order of painting irrelevant.
  const words = new Set(Object.values(slide.text));
  return objects.flatMap(({ text = '' }) => (words.has(text) ? [text] : [])).toSorted();
}

/** Texts of the slide under something that is painted over them. */
function coveredWords(objects: readonly SlideObject[], { text }: SlideRecord): string[] {
  const frameOf = (object: SlideObject) => ('frame' in object ? (object.frame as Frame) : undefined);
  return objects.flatMap((object, index) => {
    const frame = frameOf(object);
    if (object.type !== 'text' || !frame || !Object.values(text).includes(object.text ?? '')) return [];
    // Objects are listed in the order they are painted, so only later ones can cover this text.
    // Charts count once they have data, other objects once they have a file; empty placeholders
    // don't.
    const over = objects
      .slice(index + 1)
      .filter(({ type, text, file }) => (type === 'chart' && text) || file !== undefined);
    return over.flatMap((other) => (overlap(frame, frameOf(other)!) ? [`${other.id} over ${object.id}`] : []));
  });
}

// Each theme gives two runs, one with fitting fills and one where each place takes what `OTHER`
// names for it.
test.each(themes.flatMap((name) => [true, false].map((isUsual) => [name, isUsual] as const)))(
  'slides of “%s” go to any layout and back, with usual fills: %s',
  (name, isUsual) => {
    const theme = shippedTheme(name);
    // Each layout gets one slide, and the layout's key is the slide's id as well. That is why
    // `from` and `to` below can stand for either.
    const made = Array.from(theme.layouts.values(), (layout) => {
      return [layout.key, filledSlide(layout, (type) => (isUsual ? type : OTHER[type]))] as const;
    });
    const slides = Object.fromEntries(made.map(([key, { slide }]) => [key, slide]));
    const words = Object.fromEntries(made.map(([key, each]) => [key, each.words]));
    const { handles, read, slide, run } = openPresentation(slides, words, { theme });
    const history = new SessionHistory({
      doc: handles.doc,
      session: 'session',
      document: read,
      selection: () => EMPTY_SELECTION,
    });
    // Reads the presentation anew at each call, so it has to be called after a change to show its
    // result.
    const drawn = (id: string) => resolveSlide(read(), slide(id), theme).slide.objects;
    for (const from of Object.keys(slides)) {
      // Taken once for all targets. That works because each pass of the inner loop ends with the
      // slide equal to `before`; a pass that didn't would fail there.
      const [before, shown] = [slide(from), drawn(from)];
      // Each change is recorded as a step of its own, so that a single undo takes back exactly one
      // layout.
      const change = (layout: string) =>
        history.record({ name: layout }, () => run({ type: 'setSlideLayout', slideIds: [from], layout }));
      for (const to of Object.keys(slides).filter((key) => key !== from)) {
        const pair = `${from} to ${to}`;
        change(to);
        const there = drawn(from);
        // Equal lists mean that each text of the slide is shown once: none is missing and none is
        // doubled.
        expect(shownWords(there, before), pair).toEqual(Object.values(before.text).toSorted());
        // Compared with what was covered at the start, not with an empty list, since a layout may
        // itself put a picture over its text.
        expect(coveredWords(there, before), pair).toEqual(coveredWords(shown, before));
        history.turn('undo');
        expect(slide(from), `${pair}, undone`).toEqual(before);
        // The second way back chooses the old layout instead of undoing. Anything that the new
        // layout wrote on the slide has to be taken off again for the slides to be equal.
        change(to);
        change(from);
        expect(slide(from), `${pair} and back`).toEqual(before);
      }
      // After all the round trips a table's columns must still be editable. Only fills with
      // `column-widths` are tried. The change names the property `columnWidths`, and the slide
      // stores it under the key with a hyphen.
      for (const [id, entry] of Object.entries(before.objects)) {
        if (entry.type !== 'override' || !('column-widths' in entry.properties)) continue;
        const changes = [{ property: 'columnWidths', value: [50, 60, 70] }] as const;
        run({ type: 'updateObjectProperties', slideId: from, objectId: id, changes });
        expect(slide(from).objects[id]).toMatchObject({ properties: { 'column-widths': [50, 60, 70] } });
      }
    }
  },
  120_000,
);

test('a text that keeps the place of an earlier layout keeps the size of letters that goes into it', () => {
  const theme = shippedTheme('stage');
  const { slide: made, words } = filledSlide(theme.layouts.get('number')!, (type) => type);
  const { slide, run } = openPresentation({ one: made }, { one: words }, { theme });
  const before = slide('one');
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'statement' });
  // Frame and letter size have to be kept together: with the frame alone, the title would take the
  // new layout's size in a place made for the old one.
  expect(slide('one').objects.title).toMatchObject({ properties: { frame: { y: 84 }, 'font-size': 64 } });
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'number' });
  expect(slide('one').objects).toEqual(before.objects);
});

test('texts that an earlier layout has left get room in another theme, too, and nothing of that stays', () => {
  const [before, after] = [shippedTheme('basic'), shippedTheme('stage')];
  const { slide: made, words } = filledSlide(before.layouts.get('table')!, (type) => type);
  const { read, slide, run } = openPresentation({ one: made }, { one: words }, { theme: before });
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'statement' });
  // `relaidSlide` returns a record and leaves the open document alone. The presentation therefore
  // gets this record as its only slide before it is resolved under the other theme.
  const there = relaidSlide(slide('one'), { presentation: read(), before, after })!.record;
  const { objects } = resolveSlide({ ...read(), slides: [there] }, there, after).slide;
  const frames = objects.flatMap((object) =>
    object.type === 'text' && object.text?.startsWith('The ') ? [object.frame as Frame] : [],
  );
  // The count comes first, because the overlap check says nothing if one of the texts isn't shown.
  expect(frames).toHaveLength(2);
  expect(overlap(frames[0]!, frames[1]!)).toBe(false);
  const back = relaidSlide(there, { presentation: read(), before: after, after: before })!.record;
  expect(back.objects).toEqual(slide('one').objects);
});

test('texts without a place in the theme of the presentation stand on no others after their slide was pasted', () => {
  const source = shippedTheme('briefing');
  const title = source.layouts.get('title')!;
  const byline = title.scene.objects.byline as OwnObjectEntry;
  const place = { x: 112, y: 690, width: 1004, height: 48 };
  // A second byline under another id, which gives the source layout one more text than it ships
  // with. It ends at 738, well above the slide's own caption at 930.
  const more = { ...byline, object: { ...byline.object, id: 'more', frame: place } } as OwnObjectEntry;
  const layout = { ...title, scene: { ...title.scene, objects: { ...title.scene.objects, more } } };
  const { slide: made, words } = filledSlide(layout, (type) => type);
  const own = { id: 'own', type: 'text', frame: { ...place, y: 930, height: 36 }, 'text-style': 'caption' };
  const slides = { one: { ...made, objects: [own] } };
  const theme = resolvedTheme(source.master, new Map([['title', layout]]));
  // The slide's own text also begins with `The `, so it is counted among the six below.
  const { read } = openPresentation(slides, { one: { ...words, own: 'The venue' } }, { theme });
  const { record: master } = parseThemeMaster(readFileSync(join(THEMES, 'briefing/master.json'), 'utf8'), {
    themeKey: 'briefing',
  });
  const basic = shippedTheme('basic');
  const there = openPresentation({ first: { layout: 'title' } }, {}, { theme: basic });
  const paste = { presentation: read(), master, layouts: [layout] } as never;
  const [id] = there.run({ type: 'insertSlidePaste', paste }).ids.slides.created;
  const { objects } = resolveSlide(there.read(), there.slide(id!), basic).slide;
  const texts = objects.filter((object) => object.type === 'text' && object.text?.startsWith('The '));
  // Measures where the words are estimated to stand, not the whole frames. Frames may overlap in
  // their empty parts without any words touching.
  const frames = texts.map((object) => estimatedWordsFrame(object as TextObject, basic.master));
  expect(frames).toHaveLength(6);
  expect(texts.find(({ id }) => id === 'body')).toMatchObject({
    frame: layoutFrame(basic.layouts.get('title')!, 'body'),
  });
  // Frames are compared by identity first, as each one overlaps itself.
  expect(frames.filter((frame) => frames.some((other) => other !== frame && overlap(frame, other)))).toEqual([]);
});

test('a text that loses its place in a theme is seen on the new slide, and keeps nothing of that when it comes back', () => {
  const theme = shippedTheme('briefing');
  const title = theme.layouts.get('title')!;
  // The same layout without its eyebrow, under another master, so the slide's text for it has no
  // placeholder to go to.
  const { eyebrow: _gone, ...objects } = title.scene.objects;
  const other = shippedTheme('basic');
  const lacking = resolvedTheme(
    other.master,
    new Map([['title', { ...title, background: {}, scene: { objects, text: {} } }]]),
  );
  const { slide: made, words } = filledSlide(title, (type) => type);
  const { read, slide } = openPresentation({ one: made }, { one: words }, { theme });
  const change = (given: SlideRecord, before: ResolvedTheme, after: ResolvedTheme) =>
    relaidSlide(given, { presentation: read(), before, after })!.record;
  const away = change(slide('one'), theme, lacking);
  // The lost text now has a colour and a frame written on the slide, as no layout supplies them.
  // The way back has to remove both.
  expect(away.objects.eyebrow).toMatchObject({ properties: { color: 'text', frame: { x: 88, y: 84 } } });
  expect(change(away, lacking, theme)).toEqual(slide('one'));
});

test('words without a place keep the room that their layout made for them, as long as they stand there', () => {
  const theme = shippedTheme('briefing');
  const { slide: made, words } = filledSlide(theme.layouts.get('title')!, (type) => type);
  const { read, slide, run } = openPresentation({ one: made }, { one: words }, { theme });
  // Ids of the master's name and number fields that are drawn at the moment.
  const fields = () => {
    const { objects } = resolveSlide(read(), slide('one'), theme).slide;
    return objects.flatMap(({ id }) => (/^base-.*(name|number)$/.test(id) ? [id] : []));
  };
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'body' });
  // The eyebrow still stands where its old layout had it, and the section name stays away.
  expect(fields()).toEqual(['base-slide-number']);
  const transforms = [{ objectId: 'eyebrow', frame: { x: 900, y: 700, width: 264, height: 132 } }];
  run({ type: 'transformObjects', slideId: 'one', transforms });
  // Once the eyebrow is moved elsewhere, the section name is drawn again.
  expect(fields()).toEqual(['base-section-name', 'base-slide-number']);
});
