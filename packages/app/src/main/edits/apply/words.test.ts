/*
 * These tests run setText and its neighbours on a small presentation opened in memory and then
 * read the slide back. They cover the ways words can land: in an object of the slide, in a
 * placeholder of the layout, or in a placeholder that is filled as a table. They also check what
 * follows from the words, such as overrides, text direction and paragraph cues. Refused edits are
 * checked by comparing the encoded document before and after. Operations within a test build on
 * one another, so their order matters.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { theme } from '@velmora/core/scene/made-slides';
import { parseThemeLayout } from '@velmora/core/themes/layout-file';
import { resolvedTheme } from '@velmora/core/themes/records';
import { expect, test } from 'vitest';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 600, height: 200 };
const note = { id: 'note', type: 'text', frame };
const onObject = (objectId: string) => ({ slideId: 'one', objectId });

test('words are changed where they stand, and keep the spelling of their author while it says the same', () => {
  const { run, slide, handles } = openPresentation({ one: { objects: [note] } }, { one: { note: 'A *red* cat' } });
  const registry = elementRegistry(handles.doc, 'one');
  const deltas: unknown[] = [];
  registry.words(registry.own('note')!).observe(({ delta }) => deltas.push(delta));
  // The value is what the words say, the spelling is how their author wrote it. Both mark the same
  // word here, so the slide reads back with the underscores.
  run({ type: 'setText', ...onObject('note'), value: 'A *red* dog', spelling: 'A _red_ dog' });
  expect(slide('one').text).toEqual({ note: 'A _red_ dog' });
  // Only the stretch that differs may be written to the shared text. If the whole paragraph were
  // replaced, the untouched word would turn up in a delta.
  expect(JSON.stringify(deltas)).not.toContain('red');
  // Neither the words nor the stored spelling would change, so this counts as no change, although
  // the value isn't spelled like the stored text.
  expect(() => run({ type: 'setText', ...onObject('note'), value: 'A *red* dog' })).toThrow(PresentationNoChangeError);
  // The kept spelling says something else than the new words, so it no longer applies and the
  // value itself is read back.
  run({ type: 'setText', ...onObject('note'), value: 'A *blue* dog' });
  expect(slide('one').text).toEqual({ note: 'A *blue* dog' });
});

test('words stand in the order in which people read them, whichever come first', () => {
  const { run, slide } = openPresentation({ one: {} });
  // The table is written first on purpose: the keys must follow the reading order, not the order
  // of the edits.
  run({ type: 'setText', ...onObject('grid'), value: '| a |\n| --- |\n| 1 |' });
  run({ type: 'setText', ...onObject('title'), value: 'Above' });
  expect(Object.keys(slide('one').text)).toEqual(['title', 'grid']);
});

test('a placeholder takes words, and a table where it is held for a picture', () => {
  const { run, slide, bytes } = openPresentation({ one: {} });
  run({ type: 'setText', ...onObject('title'), value: 'Mine' });
  const table = '| a | b |\n| --- | --- |\n| 1 | 2 |';
  // This placeholder needs the fill to become a table, and the override then records that type.
  // The next one is a table in the layout already and takes the same words without a fill.
  run({ type: 'setText', ...onObject('film'), value: table, fill: 'table' });
  run({ type: 'setText', ...onObject('grid'), value: table });
  expect(slide('one')).toMatchObject({
    text: { title: 'Mine', film: table, grid: table },
    objects: {
      film: { type: 'override', properties: { type: 'table' } },
      grid: { type: 'override', properties: { 'column-widths': [300, 300] } }, // of the one that the layout has there
    },
  });
  // Emptying a filled placeholder takes its override away together with the words, so nothing of
  // either table is left on the slide.
  run({ type: 'setText', ...onObject('film'), value: '' });
  run({ type: 'setText', ...onObject('grid'), value: '' });
  expect(slide('one')).toMatchObject({ text: { title: 'Mine' }, objects: {} });

  const before = bytes();
  // The title can't be filled as a table, and the logo takes no words even without a fill; both
  // answer with the same code.
  for (const [operation, code] of [
    [{ ...onObject('title'), value: '```\ncode' }, 'edit.unclosed-fence'],
    [{ ...onObject('title'), value: 'a'.repeat(1_000_000) }, 'edit.text-too-long'],
    [{ ...onObject('title'), value: table, fill: 'table' }, 'edit.no-text'],
    [{ ...onObject('logo'), value: 'Words' }, 'edit.no-text'],
  ] as const) {
    const set = () => run({ type: 'setText', ...operation });
    expect(set).toThrow(expect.objectContaining({ authorMessage: expect.objectContaining({ code }) }));
  }
  // Compared once after all four refusals, so a trace left by any of them would show.
  expect(bytes()).toEqual(before);
});

test('first words in a placeholder are read as the language of the presentation is, and words that stand are left', () => {
  const { run, slide, read } = openPresentation({ one: {}, two: {} }, { two: { title: 'Standing' } });
  // The direction is worked out when first words arrive, so the language has to be set before
  // them.
  run({ type: 'updatePresentationProperties', changes: [{ property: 'locale', value: 'ar' }] });
  // The text begins with Latin letters and still turns right to left, because the direction comes
  // from the locale and not from the words.
  run({ type: 'setText', ...onObject('title'), value: 'VelMora للعروض' });
  run({ type: 'setText', slideId: 'two', objectId: 'title', value: 'Still standing' });
  run({ type: 'insertSlide', layout: 'plain', text: { title: 'جديد' } });
  const turned = { title: { type: 'override', properties: { 'text-direction': 'rtl' } } };
  expect(slide('one').objects).toEqual(turned);
  expect(slide('two').objects).toEqual({});
  expect(read().slides.at(-1)!.objects).toEqual(turned);
  // Both go through the fill, where the direction is judged for a table rather than for the type
  // that the layout gives the placeholder.
  for (const objectId of ['grid', 'film']) {
    run({ type: 'setText', slideId: 'two', objectId, value: '| المدينة |\n| --- |', fill: 'table' });
    expect(slide('two').objects[objectId]).toMatchObject({ properties: { 'text-direction': 'rtl' } });
  }
});

const cue = (paragraph: string) => ({ time: 0, type: 'paragraph', object: 'note', paragraph });
/**
 * Gives a paragraph a fixed id in the Markdown, so that a cue can name it.
 */
const spoken = (id: string, text: string) => `${text} <!-- id: ${id} -->`;

test('new paragraphs of a text that comes in by paragraph get cues, and those of gone ones go', () => {
  const steps = [
    { id: 'one', cues: { a: cue('first') } },
    { id: 'two', cues: { a: cue('second') } },
  ];
  const words = `${spoken('first', 'One')}\n\n${spoken('second', 'Two')}`;
  const { run, slide } = openPresentation({ one: { objects: [note], steps } }, { one: { note: words } });
  const cuedParagraphs = () => slide('one').steps!.map(({ cues = [] }) => cues.map((each) => each.cue));
  expect(cuedParagraphs()).toHaveLength(2);

  // The value carries no ids. The paragraphs that still stand are matched with their old ids and
  // keep their cues, and only the middle one gets a new id and a step of its own.
  const { ids } = run({ type: 'setText', ...onObject('note'), value: 'One\n\nOne and a half\n\nTwo' });
  expect(ids.steps.created).toHaveLength(1);
  expect(cuedParagraphs()).toMatchObject([
    [{ paragraph: 'first' }],
    [{ paragraph: expect.stringMatching(/^paragraph-/) }],
    [{ paragraph: 'second' }],
  ]);
  // Two of three paragraphs go, and their steps go with them, since those held no other cue.
  run({ type: 'setText', ...onObject('note'), value: 'One' });
  expect(cuedParagraphs()).toMatchObject([[{ paragraph: 'first' }]]);
});

test('a table that is drawn smaller for its words takes the size of its layout again, and keeps none in another layout', () => {
  const place = {
    id: 'sums',
    type: 'table',
    placeholder: true,
    frame: { x: 0, y: 0 },
    'column-widths': [600],
    'font-size': 40,
  };
  const layout = parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', objects: [place] }), 'sums');
  const given = { theme: resolvedTheme(theme.master, new Map([...theme.layouts, ['sums', layout]])) };
  // Four amounts side by side at size 40 have to share a table that is 600 wide, which is too
  // little for them at that size.
  const amounts = Array<string>(4).fill('3,970,229').join(' | ');
  const sums = `| ${amounts} |\n| --- | --- | --- | --- |`;
  const { run, slide } = openPresentation({ one: { layout: 'sums' } }, { one: { sums } }, given);
  const before = slide('one');
  // Going to another layout and back must leave no size or column widths behind as overrides, or
  // the slide would differ from what it was.
  for (const next of ['quote', 'sums']) run({ type: 'setSlideLayout', slideIds: ['one'], layout: next });
  expect(slide('one')).toEqual(before);

  const changes = [{ property: 'fontSize', value: 40 }] as const;
  // The layout says 40 as well, yet the edit counts as a change and is stored, with no column
  // widths beside it.
  run({ type: 'updateObjectProperties', ...onObject('sums'), changes });
  expect(slide('one').objects.sums).toEqual({ type: 'override', properties: { 'font-size': 40 } });
});
