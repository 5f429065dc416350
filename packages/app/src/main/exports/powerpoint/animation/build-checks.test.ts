import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { nearestEase } from './animation-forms.ts';
import { buildFitsPowerPoint, nearestEffect } from './build-checks.ts';
import type { BuildRecord } from './build-record.ts';

const LOOK = { offset: { x: 0, y: 0 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 };
const enter = (motion: object = {}) => ({ basedOn: 'word', spread: 1, progress: 1, from: LOOK, ...motion });
const object = (type: string, record: object = {}) =>
  ({ id: 'it', type, frame: { x: 0, y: 0, width: 100, height: 100 }, ...record }) as unknown as SlideObject;
const build = (effect: string, kind: BuildRecord['kind'] = 'enter'): BuildRecord => ({
  objectId: 'it',
  kind,
  effect,
  duration: 1,
  time: 0,
});

test('a build fits when PowerPoint can play it as the slide does', () => {
  const surroundings = { waits: new Set<string>(), fields: {}, locale: 'en' };
  const cases: readonly [effect: string, object: SlideObject, fits: boolean][] = [
    ['fade', object('shape'), true],
    ['fade', object('shape', { parent: 'group' }), false],
    ['scale', object('shape', { anchorPoint: { x: 0, y: 0 } }), false],
    ['fade', object('shape', { anchorPoint: { x: 0, y: 0 } }), true],
    ['rise', object('line', { start: { object: 'box', side: 'auto' }, end: { x: 1, y: 1 } }), false],
    ['grow', object('chart', { chartType: 'bar' }), true],
    ['grow', object('chart', { chartType: 'bar', delivery: 'by-element' }), false],
    ['grow', object('chart', { chartType: 'bar', progress: 0 }), false],
    ['pieces', object('text', { text: 'Two words', enter: enter() }), true],
    ['pieces', object('text', { text: '二つの言葉', enter: enter() }), false],
    ['pieces', object('text', { text: 'Cafe\u0301', enter: enter({ basedOn: 'character' }) }), false],
    ['pieces', object('text', { text: 'Words', enter: enter({ order: 'random' }) }), false],
    ['pieces', object('text', { text: 'Words', enter: enter({ basedOn: 'paragraph', order: 'random' }) }), true],
    ['pieces', object('shape', { text: 'Words', enter: enter() }), false],
    ['fade', object('text', { text: 'Words', enter: enter({ progress: 0.5 }) }), false],
  ];
  for (const [effect, given, fits] of cases) {
    expect(buildFitsPowerPoint(build(effect), given, surroundings), `${effect} ${JSON.stringify(given)}`).toBe(fits);
  }
  const waiting = { ...surroundings, waits: new Set(['it']) };
  expect(buildFitsPowerPoint(build('fade'), object('text'), waiting)).toBe(false);
  expect(buildFitsPowerPoint(build('fade', 'exit'), object('text'), waiting)).toBe(true);
  const stretched = object('text', { scale: { x: 2, y: 1 } });
  expect(buildFitsPowerPoint({ ...build('appear'), brings: [0] }, stretched, waiting)).toBe(false);
});

test('authors are told of effects that are only near', () => {
  const tilted = { wipe: { progress: 1, angle: 45, feather: 0 } };
  expect(nearestEffect(build('wipe'), object('shape'))).toBeUndefined();
  expect(nearestEffect(build('wipe'), object('shape', tilted))).toBe('wipe');
  const turning = enter({ from: { ...LOOK, rotation: 90 } });
  expect(nearestEffect(build('pieces'), object('text', { enter: turning }))).toBe('look');
  expect(
    nearestEffect(build('pieces'), object('text', { enter: { ...turning, interpolation: 'hold' } })),
  ).toBeUndefined();
});

test('easings become the acceleration that comes nearest', () => {
  expect(nearestEase('linear')).toEqual({ accel: 0, decel: 0 });
  const [begins, ends] = [nearestEase('ease-in'), nearestEase('ease-out')];
  expect(begins).toEqual({ accel: ends.decel, decel: ends.accel });
  expect(begins.accel).toBeGreaterThan(50_000);
});
