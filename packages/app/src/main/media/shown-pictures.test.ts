import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { expect, vi } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import type { PictureToDraw } from '../../shared/contracts/slides-page.ts';
import { RestGate } from '../rest-gate.ts';
import { RunCache } from '../run-folders.ts';
import { StillWorkQueue } from './movie-stills/work-queue.ts';
import { ShownPictures } from './shown-pictures.ts';

/** Draws nothing: the copy tells its size. */
function drawing(folder: string, run: string) {
  const drawn: string[] = [];
  let open = 0;
  const hiddenPages = {
    open: async () => {
      // Fails as soon as a second page is opened before the first is closed, which is how the
      // tests notice copies being made side by side.
      expect((open += 1)).toBe(1);
      return {
        call: async (_service: string, _method: string, [{ size, bytes }]: readonly [PictureToDraw]) => {
          if (new TextDecoder().decode(bytes) === 'broken') return { error: 'decode' };
          drawn.push(`${size.width}x${size.height}`);
          return { bytes: new TextEncoder().encode(drawn.at(-1)) };
        },
        close: async () => (open -= 1),
      };
    },
  } as unknown as HiddenPages;
  const report = vi.fn<(error: unknown) => void>();
  // Every run of a test shares the folder "kept"; just the run's name differs.
  const cache = new RunCache(join(folder, 'kept'), run, 'test', 1e6);
  const pictures = new ShownPictures({ hiddenPages, cache, queue: new StillWorkQueue(1, new RestGate()), report });
  const picture = (file: string, width: number, height: number) => {
    const absolutePath = join(folder, file);
    return { absolutePath, fingerprint: file, mime: 'image/jpeg', size: { width, height } };
  };
  return { pictures, picture, drawn, report };
}

test('copies of large pictures are made once, one after the other, and kept for later runs', async ({ folder }) => {
  for (const file of ['a.jpg', 'b.jpg']) writeFileSync(join(folder, file), file);
  const { pictures, picture, drawn } = drawing(folder, 'first');
  const arrived = vi.fn<() => void>();
  const wide = picture('a.jpg', 16000, 8000);
  // 0.2 of 4096 is about 819, which is raised to the shortest side of 2048, so 16000x8000 becomes
  // 2048x1024. 0.9 gives about 3686, rounded up to 4096, so 9000x16000 becomes 2304x4096.
  const ask = () => [pictures.peek(wide, 0.2, arrived), pictures.peek(picture('b.jpg', 9000, 16000), 0.9, arrived)];
  expect(ask()).toEqual([undefined, undefined]);
  await vi.waitFor(() => expect(arrived).toHaveBeenCalledTimes(2));
  const [small, large] = ask();
  expect(drawn).toEqual(['2048x1024', '2304x4096']);
  expect(new TextDecoder().decode(await pictures.read(large!))).toBe('2304x4096');
  expect(pictures.peek(wide, 1, arrived)).toBe(small); // until a larger one is there
  await vi.waitFor(() => expect(arrived).toHaveBeenCalledTimes(3));

  const next = drawing(folder, 'second');
  // The name comes from the fingerprint and the size, so the second run asks for the same copy and
  // draws nothing.
  expect(await next.pictures.get(wide, 0.2)).toBe(small);
  expect(next.drawn).toEqual([]);
});

test('the photo of a phone is shown as it is until there is its copy', async ({ folder }) => {
  writeFileSync(join(folder, 'photo.jpg'), 'photo');
  const { pictures, picture } = drawing(folder, 'run');
  const photo = picture('photo.jpg', 4032, 3024);
  const arrived = vi.fn<() => void>();
  // Null means "show the original"; undefined would mean that there is nothing to show yet.
  expect(pictures.peek(photo, 0.3, arrived)).toBe(null);
  await vi.waitFor(() => expect(arrived).toHaveBeenCalledOnce());
  expect(pictures.peek(photo, 0.3, arrived)).toEqual(expect.any(String));
});

test('a picture is shown as it is when a copy saves little or can’t be made', async ({ folder }) => {
  const { pictures, picture, report } = drawing(folder, 'run');
  writeFileSync(join(folder, 'broken.jpg'), 'broken');
  // Part 2 asks for a side of 8192, longer than the picture itself. Neither file is written here,
  // so a try at drawing them would not go unnoticed.
  expect(await pictures.get(picture('a.jpg', 8000, 8000), 2)).toBe(null);
  expect(await pictures.get({ ...picture('a.svg', 8000, 8000), mime: 'image/svg+xml' }, 0.1)).toBe(null);
  expect(report).not.toHaveBeenCalled();
  expect(await pictures.get(picture('broken.jpg', 16000, 16000), 1)).toBe(null);
  expect(report).toHaveBeenCalledOnce();
});
