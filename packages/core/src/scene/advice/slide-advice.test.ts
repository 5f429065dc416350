/*
 * Takes made slides through the whole way from authored objects to advice: resolve, build the
 * scene, bind it, then ask slideAdvice. The helper told returns pairs of a shortened id and a
 * message, and the tests compare mostly the ids. Their expected order is part of what is checked.
 */
import { expect, test } from 'vitest';
import { deckContext } from '../build/slide-context.ts';
import { bindSlideScene, buildSlideScene } from '../build/slide-scene.ts';
import { frame, resolved, theme } from '../made-slides.ts';
import { slideAdvice } from './slide-advice.ts';

/** What is told of a slide whose pictures have 300 pixels. */
function told(slide: object, words: Record<string, string> = {}) {
  const { slide: record } = resolved(slide, words);
  const deck = deckContext({ slides: [{ id: 'one' }] });
  const bound = bindSlideScene(buildSlideScene(deck, record, theme.master), deck, record);
  if (bound.status === 'refused') throw new Error('refused');
  // Every lookup gets this same record, whatever file is asked for, so only the frame of an object
  // decides its enlargement.
  const picture = { status: 'available', mime: 'image/png', size: { width: 300, height: 100 } };
  // Advice on the objects logo and title is dropped, so that a test sees only what it is about.
  return slideAdvice(record, bound.scene, () => picture as never)
    .filter(({ objectId }) => objectId !== 'logo' && objectId !== 'title')
    .map(({ id, message }) => [id.replace('layout:', ''), message]);
}

test('pictures without a description and with too few pixels are told, charts once for all of their parts', () => {
  const photo = (id: string, more: object) => ({ id, type: 'image', frame, file: 'media/a.png', ...more });
  const sales = '| | A |\n| --- | --- |\n| One | 3 |\n| Two | 4 |';
  const chart = { id: 'sales', type: 'chart', frame: { ...frame, y: 400 } };
  // A description of blanks counts as none. The photos told and mute have frames of 300 by 100,
  // the very size of the picture, so their scale is 1 and they aren't enlarged.
  const ids = told(
    {
      objects: [
        photo('bare', { alt: '  ' }),
        photo('told', { alt: 'A harbour', frame: { ...frame, width: 300, height: 100 } }),
        photo('mute', { decorative: true, frame: { ...frame, width: 300, height: 100 } }),
        { id: 'empty', type: 'image', frame },
        { id: 'star', type: 'icon', frame: { ...frame, width: 50, height: 50 }, icon: 'star' },
        chart,
      ],
    },
    { sales },
  );
  // Descriptions come before enlargements because slideAdvice joins its checks in that order.
  // Within one kind the advice is sorted: sales precedes star, though star is authored first.
  expect([...new Set(ids.map(([id]) => id))]).toEqual([
    'missing-alt:one:bare',
    'missing-alt:one:sales',
    'missing-alt:one:star',
    'image-enlarged:one:bare:content',
  ]);
  expect(ids.at(-1)![1]).toBe('Image "bare" is shown at 2× its resolution.');
});

test('a chart without room for some of its values is told, unless nobody ever sees it', () => {
  // In a stacked column of 9010 the value 10 takes about a thousandth of the height, too little
  // for its label.
  const words = { sales: '| | A | B |\n| --- | --- | --- |\n| May | 9000 | 10 |' };
  const kinds = (more: object) => {
    const chart = {
      id: 'sales',
      type: 'chart',
      'chart-type': 'stacked-column',
      alt: 'Sales',
      frame: { ...frame, y: 400 },
      ...more,
    };
    return told({ objects: [chart] }, words).map(([id]) => id);
  };
  expect(kinds({})).toEqual(['values-without-room:one:sales']);
  for (const more of [{ 'value-labels': 'none' }, { visible: false }]) expect(kinds(more)).toEqual([]);
});

test('words are told that run against the direction of their text, unless nobody ever sees them', () => {
  const text = (id: string, more: object = {}) => ({ id, type: 'text', frame: { ...frame, y: 700 }, ...more });
  const visible = (value: boolean) => ({ 'arabic.visible': value });
  const words = { arabic: 'مرحبا بالعالم', latin: 'Hello', mixed: 'Hello\n\nمرحبا', curve: 'مرحبا' };
  // The text mixed has a paragraph in each direction and must not be told, whichever way it runs.
  const objects = [
    text('arabic'),
    text('latin', { 'text-direction': 'rtl' }),
    text('mixed'),
    text('curve', { 'text-direction': 'rtl', 'text-path': 'M0 0.5 L1 0.5' }),
  ];
  const kinds = (slide: object) => told(slide, words).map(([id]) => id);
  const others = ['text-direction-mismatch:one:latin'];
  expect(kinds({ objects })).toEqual([
    'right-to-left-on-path:one:curve',
    'text-direction-mismatch:one:arabic',
    ...others,
  ]);
  // No step shows the Arabic text later, so hiding it at the start means that it is never seen.
  expect(kinds({ objects, initial: visible(false) })).toEqual(['right-to-left-on-path:one:curve', ...others]);
});
