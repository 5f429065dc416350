import { mkdir, mkdtemp, realpath, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { CompositeRender } from '@velmora/core/render/join';
import { leftOutOf } from '@velmora/core/render/left-out';
import type { Page, Question, QuestionAnswer } from '@velmora/shell/desktop-shell';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { checkExportDestination, exportPlaceQuestion } from './export-destination.ts';
import { confirmAccessibleExport, confirmClippedExport, confirmIncompleteExport } from './export-questions.ts';

let folder: string;
beforeAll(async () => {
  folder = await realpath(await mkdtemp(join(tmpdir(), 'destinations-')));
  await mkdir(join(folder, 'Talk slides'));
  await writeFile(join(folder, 'Talk.pdf'), '');
  await symlink(join(folder, 'Talk.pdf'), join(folder, 'link.pdf'));
  await symlink(folder, join(folder, 'here'));
});
afterAll(() => rm(folder, { recursive: true }));

test('an export goes to a real place: a PDF may replace another, pictures replace nothing', async () => {
  const place = (format: 'pdf' | 'png', name: string) => checkExportDestination(format, join(folder, name));
  expect(await place('pdf', 'here/Talk')).toBe(join(folder, 'Talk.pdf'));
  expect(await place('png', 'New')).toBe(join(folder, 'New'));
  await expect(place('pdf', 'link')).rejects.toThrow('isn’t a symbolic link');
  await expect(place('png', 'Talk slides')).rejects.toThrow('Choose a new folder name');
  await expect(checkExportDestination('pdf', 'Talk.pdf')).rejects.toThrow('absolute');
  expect(await exportPlaceQuestion('png', folder, 'Talk')).toMatchObject({
    defaultPath: join(folder, 'Talk slides-2'),
  });
  const movie = { resolution: 720, 'slide-delay': 1, 'click-delay': 1, codec: 'prores4444' } as const;
  expect(await checkExportDestination('movie', join(folder, 'Talk.mp4'), movie)).toBe(join(folder, 'Talk.mp4.mov'));
});

const send = vi.fn();
const page = { send } as unknown as Page;
const answering = (response: number) => ({
  ask: vi.fn<(page: unknown, question: Question) => Promise<QuestionAnswer>>(async () => ({
    response,
    checkboxChecked: false,
  })),
});

test('the author is asked about slides that some can’t read, and exports by Enter', async () => {
  const issue = { source: 'render', code: 'missing-alt', objectId: 'photo' };
  const issues = ['one', 'skipped', 'two', 'two', 'gone'].map((slideId) => ({ ...issue, slideId }));
  const slides = [{ id: 'one' }, { id: 'skipped', skipped: true }, { id: 'two' }];
  const snapshot = (status: string) =>
    ({
      render: { status, projection: { issues } },
      document: { presentation: { slides } },
    }) as unknown as RuntimeSnapshot;
  const questions = answering(0);
  expect(await confirmAccessibleExport(questions, page, snapshot('pending'))).toBe(true);
  expect(questions.ask).not.toHaveBeenCalled();
  expect(await confirmAccessibleExport(questions, page, snapshot('ready'))).toBe(true);
  expect(questions.ask.mock.lastCall?.[1]).toMatchObject({
    detail: 'Images, videos, icons, charts, or 3D models on slides 1 and 3 have no alt text.',
    defaultId: 0,
  });
  const second = { first: 2, last: 2 }; // nothing is wrong with the only slide of this movie
  expect(await confirmAccessibleExport(answering(2), page, snapshot('ready'), second)).toBe(true);
  expect(await confirmAccessibleExport(answering(2), page, snapshot('ready'))).toBe(false);
  expect(send).not.toHaveBeenCalled();
  expect(await confirmAccessibleExport(answering(1), page, snapshot('ready'))).toBe(false);
  expect(send.mock.lastCall?.[1]).toMatchObject({ command: 'check-accessibility' });
});

test('words that are partly hidden aren’t exported by accident', async () => {
  const questions = answering(1);
  expect(await confirmClippedExport(questions, page, [])).toBe(true);
  expect(await confirmClippedExport(questions, page, [2])).toBe(false);
  expect(questions.ask.mock.calls).toHaveLength(1);
  expect(questions.ask.mock.lastCall?.[1]).toMatchObject({ defaultId: 1, cancelId: 1 });
  expect(await confirmClippedExport(questions, page, null)).toBe(false);
  expect(questions.ask.mock.lastCall?.[1]).toMatchObject({ message: 'Export without checking the text?' });
});

test('numbers that a chart misreads aren’t exported by accident, and words without digits are meant so', async () => {
  const cell = (slideId: string, words: string) => ({
    slideId,
    code: 'chart-cell-no-value',
    authorMessage: { code: 'scene.chart-cell-no-value', values: { words } },
  });
  const issues = [{ slideId: 'one', code: 'chart-cell-scale' }, cell('two', 'n/a'), cell('three', '1.2.3')];
  const slides = ['one', 'two', 'three'].map((id) => ({ id }));
  const foundWhere = (staticExportAllowed: boolean) => {
    const readiness = { staticExportAllowed, issues, undrawable: new Set() };
    return leftOutOf({ pair: { presentation: { slides } }, readiness } as unknown as CompositeRender);
  };
  expect(foundWhere(false)).toEqual([]); // nobody is asked about what is refused anyway
  const questions = answering(1);
  const leftOut = foundWhere(true);
  expect(await confirmIncompleteExport(questions, page, leftOut)).toBe(false);
  expect(questions.ask.mock.lastCall?.[1]).toMatchObject({
    message: 'Export with misread numbers?',
    detail: 'On slides 1 and 3, charts show some numbers wrong or not at all. Select the slide to see why.',
  });
});

test('what a chart or a table has no room for is named before an export', async () => {
  const layoutIssues = [
    { slideId: 'one', code: 'values-without-room' },
    { slideId: 'two', code: 'rows-without-room' },
    { slideId: 'two', code: 'image-enlarged' },
  ];
  const leftOut = leftOutOf({
    status: 'renderable',
    pair: { presentation: { slides: [{ id: 'one' }, { id: 'two' }] } },
    readiness: { staticExportAllowed: true, issues: [], undrawable: new Set() },
    slides: [{ layoutIssues }],
  } as unknown as CompositeRender);
  const questions = answering(0);
  expect(await confirmIncompleteExport(questions, page, leftOut)).toBe(true);
  expect(questions.ask.mock.lastCall?.[1]).toMatchObject({
    message: 'Export without some values?',
    detail:
      'On slide 1, charts have no room for some of their values. On slide 2, tables have too many rows and cover other text.',
  });
});
