import { cp, mkdtemp, readdir, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { type DrawPicture, placeCodePicture, renderCodePictures } from './code-pictures.ts';

const CENTER = { x: 960, y: 540 };
const SUM = { type: 'latex', code: 'a+b' } as const;

/** As wide as its code is long. */
const draw: DrawPicture = async ({ code }) => {
  // Twenty units a character: `a+b` is 60 wide and `a+b+c` is 100, so the expected frames can be
  // worked out by hand.
  const size = `width="${code.length * 20}" height="50"`;
  // Only the width differs between two drawings, so codes of equal length give the same bytes and
  // with them the same file name.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" ${size}><path d="M0 0H9V9Z" fill="#000000"/></svg>`;
  return { svg, width: code.length * 20, height: 50 };
};

let home: string;
let runtime: PresentationRuntime;

beforeEach(async () => {
  home = await realpath(await mkdtemp(join(tmpdir(), 'code-pictures-')));
  await cp(resolve('fixtures/gallery'), join(home, 'talk'), { recursive: true });
  runtime = await openQuietly(join(home, 'talk'), {});
});
afterEach(async () => {
  // The runtime closes before its folder is removed from under it.
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

const insert = (source = SUM, by = draw) =>
  placeCodePicture(runtime.session, { slideId: 'shapes', source, center: CENTER }, by);

/**
 * Reads the session anew at each call. The tests count on the slide having no images of its own.
 */
const pictures = () =>
  runtime.session.presentation.slides
    .find(({ id }) => id === 'shapes')!
    .objects.filter((object) => object.type === 'image');

/**
 * The folder needn't exist before the first picture; that counts as no files.
 */
const files = () => readdir(join(home, 'talk/generated')).catch(() => []);

test('the same formula twice is one file and two objects, with the letters in the colour of words', async () => {
  expect([await insert(), await insert()]).toMatchObject([{ status: 'applied' }, { status: 'applied' }]);
  const [one, other] = pictures();
  // Three characters make 60 by 50 around (960, 540): 960 - 30 = 930 and 540 - 25 = 515.
  expect(one).toMatchObject({ source: SUM, color: 'text', frame: { x: 930, y: 515, width: 60, height: 50 } });
  expect(other?.file).toBe(one?.file);
  expect(await files()).toEqual([expect.stringMatching(/^formula-[0-9a-f]{6}\.svg$/)]);
});

test('another code keeps the size of letters, the middle and the description, and is one step', async () => {
  await insert();
  const { id: objectId } = pictures()[0]!;
  const on = { slideId: 'shapes', objectId };
  const described = [{ property: 'alt', value: 'A sum' }] as const;
  // Replacing the file would lose this description if the redraw didn't set it again.
  await runtime.mutate({ operation: { type: 'updateObjectProperties', ...on, changes: described } });
  const source = { type: 'latex', code: 'a+b+c' } as const;
  const request = { slideId: 'shapes', objectIds: [objectId] };
  expect(await renderCodePictures(runtime.session, { ...request, source, replaces: SUM }, draw)).toMatchObject({
    status: 'applied',
  });
  // Five characters make 100, so x is 960 - 50 = 910; the height, and with it y, stays.
  expect(pictures()).toMatchObject([{ source, alt: 'A sum', frame: { x: 910, y: 515, width: 100, height: 50 } }]);
  // Without a source the picture's own code counts, and its file already shows that.
  expect(await renderCodePictures(runtime.session, request, draw)).toMatchObject({ status: 'no-change' });
  expect(await renderCodePictures(runtime.session, { ...request, source, replaces: SUM }, draw)).toEqual({
    status: 'stale', // somebody wrote another code meanwhile
  });
  // A single undo brings back code and frame, since the redraw is one batch.
  await runtime.turnHistory('undo');
  expect(pictures()).toMatchObject([{ source: SUM, frame: { width: 60 } }]);
});

test('nothing stays of a picture whose slide changed while it was drawn, or that can’t be drawn', async () => {
  // Deletes another object of the slide after its revision was noted and before the insertion,
  // which is therefore refused.
  const late: DrawPicture = async (source) => {
    await runtime.mutate({ operation: { type: 'deleteObjects', slideId: 'shapes', objectIds: ['rectangle'] } });
    return draw(source);
  };
  expect(await insert(SUM, late)).toEqual({ status: 'stale' });
  await expect(insert(SUM, () => Promise.reject(new AuthorError('No')))).rejects.toThrow('No');
  expect(await insert()).toMatchObject({ status: 'applied' }); // the next one has its turn
  expect(await files()).toHaveLength(1);
});

test('only images made from code are rendered', async () => {
  const request = { slideId: 'shapes', objectIds: ['rectangle'] };
  await expect(renderCodePictures(runtime.session, request, draw)).rejects.toThrow('not rectangle');
  // With a source given, an object that isn't such a picture counts as changed meanwhile, not as a
  // wrong request.
  expect(await renderCodePictures(runtime.session, { ...request, source: SUM }, draw)).toEqual({ status: 'stale' });
});
