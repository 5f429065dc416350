import type { Issue } from '@velmora/core/issues/issue';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { documentWarningNotice } from './document-warnings.ts';

const frame = { x: 0, y: 0, width: 10, height: 10 };
const images = ['sun', 'moon', 'star'].map(
  (id) => ({ id, type: 'image', name: id, frame, source: { type: 'latex', code: 'x' } }) as unknown as SlideObject,
);
/**
 * Only slide one exists here, so an issue that names any other slide points outside the
 * presentation.
 */
const context = {
  slides: [{ id: 'one', objects: images, skipped: false }],
  standIns: new Set<string>(),
  // Echoing the code with a full stop shows which sentences were looked up by code; the rest were
  // composed from the issues.
  sentence: ({ code }: AuthorMessage) => `${code}.`,
};
/**
 * The code given goes into the author's message, while the issue's own code stays x unless rest
 * replaces it.
 */
const warning = (code: string, values: object = {}, rest: Partial<Issue> = {}): Issue => ({
  severity: 'warning',
  source: 'file',
  code: 'x',
  message: '',
  disposition: 'show-presentation',
  authorMessage: { code, values } as AuthorMessage,
  ...rest,
});
/**
 * Without onImage in rest, the missing file belongs to no object and is told by its path, not by a
 * picture's name.
 */
const missing = (path: string, rest: Partial<Issue> = {}) =>
  warning('file.unavailable', { state: 'missing', kind: 'media', path }, rest);
const onImage = (objectId: string) => ({ slideId: 'one', objectId });
const unread = (slideId: string) => warning('file.stable-id', {}, { severity: 'error', source: 'velc', slideId });
const notice = (...issues: readonly Issue[]) => documentWarningNotice(issues, 'one', context);

test('problems of a kind make one sentence, and those of other slides none', () => {
  // In the third case c.png is on slide two and isn't counted: a.png and one other file make two,
  // not three.
  const cases: readonly (readonly [readonly Issue[], string | RegExp | null])[] = [
    [[missing('a.png', onImage('sun'))], /sun.* is missing its picture/],
    [['sun', 'moon', 'star'].map((id) => missing(`${id}.png`, onImage(id))), /sun.*moon.*star.* are missing their/],
    [
      [missing('a.png'), missing('b.png'), missing('c.png', { slideId: 'two' })],
      /a\.png.* and one other file are missing/,
    ],
    [[warning('theme.layout-warning', { layout: 'x', reason: { code: 'scene.markdown-table' } })], null],
    // A cloud drive brings a colleague's theme file by file.
    [[warning('file.in-file', { file: 'master.json', reason: { code: 'theme-file.order-unknown' } })], null],
    [[warning('scene.other'), warning('scene.other')], 'scene.other.'],
    [[warning('table.object-error', {}, { severity: 'error', disposition: 'skip-object' })], 'table.object-error.'],
  ];
  for (const [issues, expected] of cases) {
    const told = notice(...issues);
    if (expected === null) expect(told).toBeNull();
    else expect(told).toEqual({ message: expect.stringMatching(expected), persistent: false });
  }
  expect(notice(warning('file.waiting-icloud', { file: 'a.png' }))?.persistent).toBe(true);
});

test('slides that can’t be read are told for as long as they are missing', () => {
  // Slide one is in the context, so it was read after all.
  expect(notice(unread('one'))).toBeNull(); // only an object of it
  const [one, two] = [/^A slide can’t be read/, /^2 slides can’t be read.* scene\.other\.$/];
  // Two errors about the same slide count as one slide. Below, two different ids make it 2, and
  // the other warning's sentence comes last.
  expect(notice(unread('lost'), unread('lost'))).toEqual({ message: expect.stringMatching(one), persistent: true });
  expect(notice(unread('lost'), unread('gone'), warning('scene.other'))?.message).toMatch(two);
});

test('slides that a show will leave out are told, except for the one that is shown', () => {
  const slides = ['one', 'two', 'three'].map((id) => ({ id, objects: [], skipped: id === 'three' }));
  const message = 'Nothing can be shown on slide 2. Select the slide to see why.';
  // Slide one is being shown and three is skipped anyway, so only two is told, by its position in
  // the list.
  const standIns = new Set(['one', 'two', 'three']);
  expect(documentWarningNotice([], 'one', { ...context, slides, standIns })).toEqual({ message, persistent: true });
  // A key that can't be read leaves the rest of its slide.
  const unreadKey = warning('x', {}, { severity: 'error', disposition: 'refuse-slide', slideId: 'two' });
  expect(documentWarningNotice([unreadKey], 'one', { ...context, slides })).toBeNull();
});

test('one old picture has its own sentence, two share one', () => {
  // Both codes are set: the issue's own and that of the message. For a single picture the
  // message's sentence is used as it is, while two are named together in a composed one.
  const old = (id: string) =>
    warning('scene.picture-out-of-date', { id }, { code: 'picture-out-of-date', ...onImage(id) });
  expect(notice(old('sun'))?.message).toBe('scene.picture-out-of-date.');
  expect(notice(old('sun'), old('moon'))?.message).toMatch(/sun.*moon.* have out-of-date pictures/);
});
