/*
 * Checks the words that stand for objects, animated parameters and ids in the interface. The first
 * table runs bare objects through the display name, the second test walks the parameters of each
 * presentation type, and the last one builds a small presentation whose slides reuse an id.
 * Objects are cast because they carry only the fields a case needs.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../messages/any-message.ts';
import { presentationAnimationParameters } from '../../objects/catalogue/animation-parameters.ts';
import { PRESENTATION_OBJECT_TYPES } from '../../objects/object-types.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { objectDisplayName } from './object-names.ts';
import { parameterLabel } from './parameter-labels.ts';
import { referenceRenamer } from './reference-names.ts';

// A given name wins over the kind of object, and blank text or alt falls through to the next
// source. Endings matter: `old_town-3f2a` loses its suffix, while `old_town-1980` keeps the number
// as part of the name.
test.each([
  [{ type: 'icon', name: 'Star', icon: 'heart' }, 'Star'],
  [{ type: 'icon' }, 'Icon'],
  [{ type: 'web-video', alt: 'Launch' }, 'Launch'],
  [{ type: 'web-video', alt: '' }, 'Web video'],
  [{ type: 'text', text: '## Page {{slide-number}}\n\nand *more*' }, 'Page 4 and more'],
  [{ type: 'text', text: ' ' }, 'Text'],
  [{ type: 'text', text: '{{footer}}' }, 'Footer'],
  [{ type: 'text', id: 'body-2' }, 'Body 2'],
  [{ type: 'text', id: 'title-xb2b3b' }, 'Title'],
  [{ type: 'image', alt: ' ', source: { type: 'latex', code: '\nx^2\ny' }, file: 'media/a.svg' }, 'x^2'],
  [{ type: 'image', file: 'media/new.png', restyledFrom: 'media/old_town.v2.png' }, 'Old town.v2'],
  [{ type: 'image', file: 'media/old_town-3f2a.png' }, 'Old town'],
  [{ type: 'image', file: 'media/old_town-1980.png' }, 'Old town 1980'],
  [{ type: 'image', file: 'generated/0123456789abcdef0123.png', prompt: ' A boat ' }, 'A boat'],
  [{ type: 'video', file: 'media/.clip' }, '.clip'],
  [{ type: 'shape', shapeType: 'ellipse', text: ' ' }, 'Ellipse'],
  [{ type: 'shape', shapeType: 'ellipse', text: '**Plan** {{slide-number}}' }, 'Plan 4'],
  [{ type: 'chart', text: '| a |' }, 'Chart'],
  [{ type: 'light', id: 'key-xb2b3b' }, 'Key light'],
])('%o is called %s', (object, name) => {
  // The default id comes before the spread so that a row's own id replaces it. The empty footer
  // value is what makes the `{{footer}}` row fall back to the placeholder's name.
  expect(
    objectDisplayName({ id: 'it', ...object } as unknown as SlideObject, { 'slide-number': '4', footer: '' }),
  ).toBe(name);
});

test('everything that can be animated has a name', () => {
  // Collects the parameters themselves, so a failure lists which ones lack a label.
  const nameless = PRESENTATION_OBJECT_TYPES.flatMap((type) =>
    presentationAnimationParameters({ type } as ObjectRecord).filter((parameter) => !parameterLabel(parameter, type)),
  );
  expect(nameless).toEqual([]);
  // The path holds only the constraint's id, so the object is passed along to tell that `look` is
  // of type `aim`.
  const aim = { type: 'model', constraints: [{ id: 'look', type: 'aim' }] };
  expect(parameterLabel('constraints.look', 'model', aim as never)).toBe('Aim strength');
});

test('ids in sentences are named where they can only mean one thing', () => {
  // The default id puts a `box` on both slides, which makes the id ambiguous without a slide.
  const box = (name: string, id = 'box') => ({ id, type: 'shape', name }) as unknown as SlideObject;
  const step = (id: string, objectId: string, name?: string) =>
    ({ id, name, curves: [{ target: { objectId, parameter: 'opacity' }, keyframes: [] }] }) as never;
  const hidden = { ...box('Ghost', 'ghost'), visible: false } as SlideObject;
  const slides = [
    { id: 'one', objects: [box('Red'), hidden], steps: [step('quiet', 'ghost', 'Hush'), step('in', 'box')] },
    { id: 'two', objects: [box('Blue')] },
  ];
  const name = referenceRenamer({ slides, numbers: new Map([['one', 1200]]) });
  const about = (slide?: string) => ({ code: 'x', values: { id: 'box', slide } }) as unknown as AnyMessage;
  expect(name('object', 'box', about('two'))).toBe('“Blue”');
  // With no slide in the message, `box` could be Red or Blue, so the id stays, in straight quotes;
  // found names get curly ones.
  expect(name('object', 'box', about())).toBe('"box"');
  expect([name('slide', 'one', about()), name('slide', 'two', about())]).toEqual(['1200', '"two"']);
  // `in` stands second in the list but is expected as 1, after a step whose only curve targets the
  // hidden object.
  expect([name('step', 'in', about('one')), name('step', 'quiet', about('one'))]).toEqual(['1', '“Hush”']);
  expect(name('property', 'corner-radius', about('one'))).toBe('Corner radius');
  expect(name('property', 'column-widths', about('one'))).toBe('"column-widths"');
  expect(referenceRenamer()('object', 'box', about())).toBe('"box"');
});
