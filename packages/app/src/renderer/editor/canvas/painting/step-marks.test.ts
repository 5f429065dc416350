/*
 * Checks `StepMarks` by real hit testing: three boxes lie on the same spot, and the page is asked
 * which one the pointer meets as objects fade and come back. One `StepMarks` serves all calls,
 * since each call also undoes marks of the one before.
 */
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import { drained } from '@velmora/core/base/resumable';
import { expect, onTestFinished, test } from 'vitest';
import { SceneDom } from '../../../slide-surface/scene-dom/scene-dom.ts';
import { StepMarks } from './step-marks.ts';

test('the pointer meets what lies behind objects that a step has faded away, alone or with their group', () => {
  const part = (id: string) => ({
    key: `object:${id}`,
    html: `<div data-vq-object="${id}" style="position:absolute;left:0;top:0;width:50px;height:50px"></div>`,
  });
  // Later boxes lie in front, so without marks the point meets `alone`, then `member`, then
  // `behind`. The group has no element of its own.
  const parts = ['behind', 'member', 'alone'].map(part);
  const dom = drained(SceneDom.of({ open: '<section style="position:fixed;left:0;top:0">', parts }));
  document.body.append(dom.section);
  onTestFinished(() => dom.section.remove());
  const met = () => (document.elementFromPoint(20, 20) as HTMLElement).dataset['vqObject'];

  const objects = (faded: readonly string[]) =>
    [
      { id: 'behind', type: 'shape' },
      { id: 'group', type: 'group' },
      { id: 'member', type: 'shape', parent: 'group' },
      { id: 'alone', type: 'shape' },
    ].map((object) => ({
      ...object,
      opacity: faded.includes(object.id) ? 0 : 1,
    })) as unknown as readonly ObjectRecord[];
  const marks = new StepMarks();
  marks.mark(dom, objects(['alone']));
  expect(met()).toBe('member');
  // `member` keeps opacity 1 and is passed over only because its group has 0.
  marks.mark(dom, objects(['alone', 'group']));
  expect(met()).toBe('behind');
  marks.mark(dom, []);
  expect(met()).toBe('alone');
});
