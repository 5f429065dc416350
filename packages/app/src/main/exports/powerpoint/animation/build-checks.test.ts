import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { nearestEase } from './animation-forms.ts';
import { nearestEffect, playedBuild } from './build-checks.ts';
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

test('a build plays as on the slide where PowerPoint can do that, and else more simply', () => {
  const surroundings = { waits: new Map(), opened: new Set(['group']), fields: {}, locale: 'en' };
  const cases: readonly [effect: string, object: SlideObject, played: string | undefined][] = [
    ['fade', object('shape', { parent: 'group' }), 'fade'],
    ['scale', object('shape', { anchorPoint: { x: 0, y: 0 } }), 'simpler fade'],
    ['fade', object('shape', { anchorPoint: { x: 0, y: 0 } }), 'fade'],
    ['scale', { ...object('group'), id: 'group' }, 'simpler fade'],
    ['rise', object('line', { start: { object: 'box', side: 'auto' }, end: { x: 1, y: 1 } }), 'simpler fade'],
    ['grow', object('chart', { chartType: 'bar' }), 'grow'],
    ['grow', object('chart', { chartType: 'bar', delivery: 'by-element' }), 'simpler grow'],
    ['grow', object('chart', { chartType: 'bar', progress: 0 }), 'simpler fade'],
    ['pieces', object('text', { text: 'Two words', enter: enter() }), 'pieces'],
    ['pieces', object('text', { text: '二つの言葉', enter: enter() }), 'simpler fade'],
    ['pieces', object('text', { text: 'Cafe\u0301', enter: enter({ basedOn: 'character' }) }), 'simpler fade'],
    ['pieces', object('text', { text: 'Words', enter: enter({ order: 'random' }) }), 'simpler fade'],
    ['pieces', object('text', { text: 'Words', enter: enter({ basedOn: 'paragraph', order: 'random' }) }), 'pieces'],
    ['pieces', object('shape', { text: 'Words', enter: enter() }), 'simpler fade'],
    ['fade', object('shape', { useAsMask: true }), undefined],
  ];
  for (const [effect, given, expected] of cases) {
    const played = playedBuild(build(effect), given, surroundings);
    const found = played && `${played.isSimpler ? 'simpler ' : ''}${played.effect}`;
    expect(found, `${effect} ${JSON.stringify(given)}`).toBe(expected);
  }
  const waiting = { ...surroundings, waits: new Map([['it', new Map([[2, [2]]])]]) };
  const text = object('text', { text: 'Comes with its text\n\nComes later' });
  expect(playedBuild(build('fade'), text, waiting)).toMatchObject({ brings: [1], isSimpler: true });
  expect(playedBuild(build('fade', 'exit'), text, waiting)).toEqual(build('fade', 'exit'));
  const stretched = object('text', { scale: { x: 2, y: 1 } });
  expect(playedBuild({ ...build('appear'), brings: [1] }, stretched, waiting)).toBeUndefined();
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
