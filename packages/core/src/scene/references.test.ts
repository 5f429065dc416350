/*
 * Checks how new ids spread through a slide and through a single object. Both ways replace the ids
 * that name other objects and leave everything else as it was.
 */
import { expect, test } from 'vitest';
import { frame, resolved } from './made-slides.ts';
import { renameObjectReferences, renameSlideObjects } from './references.ts';

test('what names an object follows its new id, but for the key of its entry', () => {
  const { record } = resolved({
    objects: ['rule', { id: 'line', type: 'line', start: { object: 'rule', side: 'auto' }, end: { x: 0, y: 0 } }],
    overrides: { rule: { opacity: 0.5 } },
    initial: { 'rule.opacity': 0 },
    steps: [{ id: 'a', effects: { rule: { type: 'exit', effect: 'fade', duration: 1 } } }],
  });
  const [slide] = record.slides;
  // An empty map returns the very same slide, hence toBe.
  expect(renameSlideObjects(slide!, new Map())).toBe(slide);
  const renamed = renameSlideObjects(slide!, new Map([['rule', 'bar']]));
  // The key rule stays in objects, while the order, the line's start, the initial value and the
  // effect follow to bar.
  expect(renamed).toMatchObject({
    order: ['bar', 'line'],
    objects: { rule: { type: 'override' }, line: { object: { start: { object: 'bar' }, end: { x: 0, y: 0 } } } },
    initial: [{ target: { objectId: 'bar' } }],
    steps: [{ effects: [{ objectId: 'bar' }] }],
  });
});

test('an object’s own references', () => {
  const aim = { id: 'a', type: 'aim', target: 'sun' };
  const source = {
    parent: 'group',
    link: 'slide:one',
    constraints: [aim, { id: 'b', type: 'other', target: 'sun' }],
    frame,
  };
  const up = (text: string) => text.toUpperCase();
  // Of the constraints, only aim and position follow their target, so the second one keeps sun.
  expect(renameObjectReferences(source, up, up)).toEqual({
    parent: 'GROUP',
    link: 'SLIDE:ONE',
    constraints: [{ ...aim, target: 'SUN' }, source.constraints[1]],
    frame,
  });
});
