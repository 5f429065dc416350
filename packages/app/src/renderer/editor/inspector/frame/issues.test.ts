/*
 * Checks how `inspectorIssues` sorts problems into errors, rows and the rest, for one object, for
 * several and for none. One list of made-up issues is sorted three times, and only the selected
 * ids differ.
 */
import type { Issue } from '@velmora/core/issues/issue';
import { expect, test } from 'vitest';
import { inspectorIssues } from './issues.ts';

/**
 * By default a warning on object `text` of slide `one`; `more` is spread last and overrides that.
 */
const issue = (code: string, message: string, more: object = {}): Issue =>
  ({
    severity: 'warning',
    source: 'slide',
    code,
    message,
    slideId: 'one',
    objectId: 'text',
    authorMessage: { code, values: { place: 'object', direction: 'rtl', row: 2, column: 3 } },
    ...more,
  }) as unknown as Issue;

test('a problem stands at the row that mends it, and above the rows where none does', () => {
  const issues = [
    issue('scene.effect-size-limit', 'Too blurred'),
    issue('scene.chart-cell-no-value', 'No number'),
    issue('link.broken', 'Leads nowhere'),
    issue('link.broken', 'Of another object', { objectId: 'other' }),
    issue('missing-alt', 'Not described', { source: 'render' }),
    issue('slide.broken', 'Can’t be shown', { severity: 'error', objectId: 'other' }),
    issue('slide.odd', 'Odd slide', { objectId: undefined }),
    issue('slide.odd', 'Of another slide', { slideId: 'two' }),
  ];
  const told = (objectIds: readonly string[]) =>
    inspectorIssues(issues, { slideId: 'one', objectIds }, ({ message }) => message);
  // The error is of another object and still listed, since errors skip the check of the selection.
  // Row 2 and column 3 count from one, so they become `cell 1 2`.
  const { atRows, ...above } = told(['text']);
  expect(above).toEqual({ errors: ['Can’t be shown'], others: ['Leads nowhere'] });
  expect([...atRows]).toEqual([
    ['blur', 'Too blurred'],
    ['cell 1 2', 'No number'],
  ]);
  // Several objects have no rows that speak of one of them.
  expect(told(['text', 'other']).others).toEqual(['Too blurred', 'No number', 'Leads nowhere', 'Of another object']);
  expect(told([]).others).toEqual(['Odd slide']);
});
