/*
 * Checks the colour logic without rendering anything: how a stored text and its default become a
 * choice with a name, how hex digits survive the way through the sliders, and how gradient stops
 * are added, moved, reversed and removed. The helpers build gradients with numbered colours, so a
 * result tells where its stops came from.
 */
import type { LinearGradient } from '@velmora/core/objects/records/property-values';
import { expect, test } from 'vitest';
import { DEFAULT_OPTION } from '../fields/select-field.tsx';
import { colorChoiceModel, describeColorChoice } from './color-choice.ts';
import { addGradientStop, moveGradientStop, removeGradientStop, reverseGradient } from './gradient-stops.ts';
import { hexOf, pickedHex } from './hsv.ts';

const scheme = { roles: ['text', 'accent'], colorValues: { text: '#111111', accent: '#2E8B57' } };

test('an opaque default is one of the colours; any other one is a choice of its own', () => {
  expect(colorChoiceModel({ ...scheme, value: '', defaultValue: 'text' })).toEqual({
    value: { type: 'role', role: 'text' },
    specials: [],
    defaultRole: 'text',
  });
  // Half opacity makes the default differ from the role it is painted with, so no role counts as
  // the default.
  const faint = colorChoiceModel({ ...scheme, value: '', defaultValue: 'text', defaultOpacity: 0.5 });
  expect(faint).toMatchObject({
    value: { type: 'special', id: DEFAULT_OPTION },
    specials: [{ paint: '#111111' }],
    defaultRole: null,
  });
});

test.each([
  [{ type: 'role', role: 'text' }, 'text', 'Text (default)', null],
  [{ type: 'hex', hex: '#FFFFFF' }, '#fff', 'Default', null],
  [{ type: 'hex', hex: '#FF000080' }, null, 'Custom', '50%'],
  [{ type: 'mixed' }, null, 'Mixed', null],
] as const)('%j with the default %j is called %s', (choice, defaultRole, name, detail) => {
  expect(describeColorChoice(choice, [], defaultRole)).toMatchObject({ name, detail });
});

test('the sliders give a colour back as it was, and keep the hue of a grey', () => {
  for (const hex of ['#2E8B57', '#FF000080', '#000000', '#0102FE']) expect(hexOf(pickedHex(hex)!)).toBe(hex);
  // A grey has no hue, so the 240 comes from the blue given as second argument.
  expect(pickedHex('#808080', pickedHex('#0000FF'))).toMatchObject({ hue: 240, saturation: 0 });
});

const gradient = (...positions: (number | undefined)[]): LinearGradient => ({
  type: 'linear',
  angle: 90,
  stops: positions.map((position, index) => ({
    color: `c${index}`,
    ...(position !== undefined && { position }),
  })),
});
const told = ({ stops }: LinearGradient) => stops.map(({ color, position }) => `${color} ${position}`);

test('a new stop takes the middle of the widest gap and the colour before it', () => {
  // The gaps are 20 and 80 wide, so the new stop lands at 20 + 80 / 2 = 60.
  const { fill, index } = addGradientStop(gradient(0, 20, 100));
  expect([told(fill), index]).toEqual([['c0 0', 'c1 20', 'c1 60', 'c2 100'], 2]);
  // Stops without positions count as spread evenly, here 0, 50 and 100. A position that is given,
  // 10, goes before the widest gap.
  expect(told(addGradientStop(gradient(undefined, undefined, undefined), 10).fill)).toEqual([
    'c0 0',
    'c0 10',
    'c1 50',
    'c2 100',
  ]);
});

test('a stop may pass others, and two always stay', () => {
  const moved = moveGradientStop(gradient(0, 50, 100), 0, 70);
  expect([told(moved.fill), moved.index]).toEqual([['c1 50', 'c0 70', 'c2 100'], 1]);
  expect(told(reverseGradient(gradient(0, 20, 100)))).toEqual(['c2 0', 'c1 80', 'c0 100']);
  // Compared by identity: a refused removal gives back the same object.
  const least = gradient(0, 100);
  expect(removeGradientStop(least, 0)).toBe(least);
});
