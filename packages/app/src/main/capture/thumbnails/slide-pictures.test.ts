/*
 * Follows slide pictures through painting, storing and finding them again, with a map in place of
 * the cache and a painter that notes the words it was given. The length of that list shows how
 * many slides were really painted, so each step compares it with the one before. All steps share
 * the one store, and their order matters.
 */
import { expect, test } from 'vitest';
import type { ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';
import { RestGate } from '../../rest-gate.ts';
import { type ShownSlides, SlidePictures } from './slide-pictures.ts';

const slide = (slideId: string, words = slideId): ProjectionSlide =>
  ({ slideId, open: '<section>', parts: [{ html: `<p>${words}</p>` }] }) as unknown as ProjectionSlide;

function shown(slides: readonly ProjectionSlide[], fileKey = 'key'): ShownSlides {
  const size = { width: 1600, height: 900 };
  const render = { status: 'ready', master: { size }, projection: { slides, fonts: [] } };
  return { fileKey, snapshot: { render } } as unknown as ShownSlides;
}

test('after an edit one slide is painted, none when the edit is taken back, and one whose files are away again', async () => {
  const painted: string[] = [];
  let isThere = true;
  const files = new Map<string, Uint8Array>();
  const pictures = new SlidePictures({
    paint: async ({ html }) => {
      // Notes the words between the paragraph tags, which tell the slides apart.
      painted.push(/<p>(.*)<\/p>/.exec(html)![1]!);
      return { picture: new TextEncoder().encode(html), isWhole: isThere };
    },
    // Only s9 ends differently from how it begins, so its painted words are 'the end' and not its
    // id.
    ended: async ({ slideId }) => (slideId === 's9' ? '<p>the end</p>' : undefined),
    kept: {
      read: async (key) => (files.has(key) ? { bytes: files.get(key)!, earlier: false } : null),
      write: async (key, _type, bytes) => Boolean(files.set(key, bytes)),
    },
    gate: new RestGate({ leastRest: 0 }),
    report: (error) => expect.fail(String(error)),
  });
  const ids = Array.from({ length: 200 }, (_, index) => `s${index}`);
  const before = ids.map((id) => slide(id));
  const paintAll = (given: ShownSlides) => Promise.all(ids.map((id) => pictures.picture(given, id)));

  await paintAll(shown(before));
  // All 200 requests are queued before the first is taken, and the queue is emptied from its end,
  // so s199 comes first.
  expect([painted.length, painted[0]]).toEqual([200, 's199']); // whoever asked last is looking there
  expect(painted).toContain('the end');
  const edited = before.with(7, slide('s7', 'edited'));
  // The new words give slide 7 a new key, under which nothing is stored yet.
  expect(await pictures.kept(shown(edited), 's7')).toBeNull();
  await paintAll(shown(edited));
  // The first 200 entries are from the first round; the other 199 slides were found in the store.
  expect(painted.slice(200)).toEqual(['edited']);
  await paintAll(shown(before, 'another window'));
  // The old words lead back to the old key, and another file key doesn't change it, so the count
  // stays at 200 + 1.
  expect(painted).toHaveLength(201);
  expect(await pictures.picture(shown([{ ...slide('new'), arriving: true }]), 'new')).toBeNull();

  isThere = false; // its photos can't be read
  const photos = shown([slide('photos')]);
  expect(await pictures.picture(photos, 'photos')).not.toBeNull();
  // A picture painted without all its files is handed out but not stored, so a later request
  // paints it again.
  expect(await pictures.kept(photos, 'photos')).toBeNull();
});
