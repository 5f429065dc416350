import { expect, test } from 'vitest';
import { authorMessageOf } from '../../messages/author-message.ts';
import { frame, resolved, theme } from '../../scene/made-slides.ts';
import { parseThemeLayout, writeThemeLayout } from '../../themes/layout-file.ts';
import { layoutFromSlide } from './layout-from-slide.ts';

const RED = expect.stringMatching(/^#ff0000$/i);

/** The layout as its file gives it back. */
function saved(slide: object, words: Record<string, string> = {}) {
  const { record } = resolved(slide, words);
  const themeFile = (path: string) => path.replace('media/', 'media/theme-');
  return parseThemeLayout(
    writeThemeLayout(layoutFromSlide(record, 'one', theme, { key: 'made', name: 'Made', themeFile })),
    'made',
  );
}

test.each([
  ['what the layout changed on the master', {}, { rule: { fill: RED } }],
  ['what the slide changed there', { rule: { opacity: 0.5 } }, { rule: { fill: RED, opacity: 0.5 } }],
  ['a picture, with a copy of its file', { logo: { file: 'media/a.png' } }, { logo: { file: 'media/theme-a.png' } }],
  ['another place', { logo: { frame: { x: 7 } } }, { logo: { frame: { x: 7 } } }],
  ['what is taken off', { logo: null }, { logo: null }],
])('a slide saved as a layout takes along %s', (_what, overrides, expected) => {
  const { objects } = saved({ overrides }).scene;
  const changes = Object.entries(objects).flatMap(([id, entry]) =>
    entry.type === 'own' ? [] : [[id, entry.type === 'override' ? entry.properties : null]],
  );
  expect(Object.fromEntries(changes)).toEqual({ rule: { fill: RED }, ...expected });
});

test('its objects become the layout’s, and those that can be filled become placeholders', () => {
  const objects = [
    { id: 'note', type: 'text', frame: { x: 5, y: 5, width: 300, height: 100 } },
    { id: 'dot', type: 'shape', 'shape-type': 'ellipse', frame },
    { id: 'photo', type: 'image', frame, file: 'media/a.png', prompt: 'A boat' },
  ];
  const { scheme, scene } = saved({ scheme: 'dark', objects }, { title: 'Mine', note: 'New' });
  expect(scheme).toBe('dark');
  expect(scene.text).toMatchObject({ title: 'Mine', note: 'New' });
  expect(scene.objects.note).toMatchObject({ type: 'own', placeholder: true });
  expect(scene.objects.dot).not.toHaveProperty('placeholder');
  expect(scene.objects.photo).toMatchObject({ placeholder: true, file: 'media/theme-a.png' });
  expect(scene.objects.title).toEqual(theme.layouts.get('plain')!.scene.objects.title);
  expect(saved({}).scene.text).toEqual({ title: 'A title' });
  expect(saved({})).not.toHaveProperty('scheme');
});

test('a slide with a background of its own can’t become one', () => {
  const refusal = () => {
    try {
      return saved({ background: { fill: '#ffffff' } });
    } catch (error) {
      return authorMessageOf(error);
    }
  };
  expect(refusal()).toMatchObject({ code: 'layout.own-background' });
});
