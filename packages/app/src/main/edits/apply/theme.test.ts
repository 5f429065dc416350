import { resolvedTheme, type ThemeMaster } from '@velmora/core/themes/records';
import { theme } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';
import { relayoutSlides } from '../relayout/relayout-slides.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame };
const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { object: 'film', side: 'left' } };
const overrides = { film: { file: 'media/film.mp4' } };

const { width, height } = theme.master.size;
const master: ThemeMaster = { ...theme.master, themeKey: 'other', size: { width: width / 2, height: height / 2 } };
const onlyQuote = resolvedTheme(master, new Map([['quote', theme.layouts.get('quote')!]]));

test('slides come into another theme with their words and pictures, in its size', () => {
  const landing = { master, theme: onlyQuote };
  const { run, read, slide } = openPresentation(
    { one: { objects: [card, line], overrides } },
    { one: { title: 'A title' } },
    { landing },
  );
  const rescale = { from: { width, height }, to: master.size };
  expect(() => run({ type: 'setTheme', theme: 'paper', rescale })).toThrow('requires a change of theme');
  run({ type: 'setTheme', theme: 'other', rescale });
  expect(read().theme).toBe('other');
  const { layout, objects, text } = slide('one');
  expect([layout, text]).toEqual(['quote', { title: 'A title' }]);
  expect(objects).toMatchObject({
    card: { object: { frame: { x: 50, y: 50, width: 100, height: 50 } } },
    film: { type: 'own', file: 'media/film.mp4', object: { frame: { x: 50, y: 50, width: 300, height: 100 } } },
    line: { object: { end: { object: 'film' } } },
  });
});

test('slides follow the files of their theme', () => {
  const { handles, slide } = openPresentation({ one: { overrides }, two: { layout: 'quote' } });
  const plain = theme.layouts.get('plain')!;
  const { film: _film, ...others } = plain.scene.objects;
  const changed = { ...plain, scene: { ...plain.scene, objects: others } };
  const after = resolvedTheme(theme.master, new Map([...theme.layouts, ['plain', changed]]));
  expect(relayoutSlides(handles, { before: theme, after: theme })).toBeUndefined();
  const effects = relayoutSlides(handles, { before: theme, after });
  expect(effects?.objects.created).toEqual([{ slideId: 'one', id: 'film' }]);
  expect(slide('one').objects.film).toMatchObject({ type: 'own', file: 'media/film.mp4' });
});
