/*
 * Wishes for a thousand slides at once, takes 997 of them back, and checks which promises yield
 * null and in what order the rest are painted.
 */
import { expect, test } from 'vitest';
import { SlidePictureWishes } from './slide-picture-wishes.ts';

test('of a thousand slides that were passed, only those are painted that are still looked at', async () => {
  const wishes = new SlidePictureWishes<number>();
  const painted: number[] = [];
  const paint = async (slide: number): Promise<number> => {
    await new Promise((settle) => setTimeout(settle));
    painted.push(slide);
    if (slide === 998) throw new Error('Not this one');
    return slide;
  };
  const looks = Array.from({ length: 1000 }, () => new AbortController());
  const pictures = looks.map(({ signal }, slide) => wishes.picture(() => paint(slide), signal));
  for (const look of looks.slice(0, 997)) look.abort();
  // Slides 995 and 996 were taken back before their turn. The error of 998 became null, and the
  // queue still went on to 997.
  expect((await Promise.all(pictures)).slice(995)).toEqual([null, null, 997, null, 999]);
  expect(painted).toEqual([0, 999, 998, 997]); // the first was under way
});
