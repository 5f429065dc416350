/*
 * Takes one picture in a shadow root through failure, retry and success, with the browser's own
 * events as the record. They come some time after `src` is set, hence the polling.
 */
import { expect, onTestFinished, test } from 'vitest';
import { reloadUnreadPictures, watchPictures } from './picture-reloads.ts';

const GOOD = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>';

test('a picture that can’t be read stays unseen, is asked for again, and is seen once it comes', async () => {
  const host = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => host.remove());
  const slide = host.attachShadow({ mode: 'open' });
  watchPictures(slide);
  const picture = slide.appendChild(new Image());
  const tries: string[] = [];
  for (const type of ['error', 'load']) picture.addEventListener(type, () => tries.push(type));

  picture.setAttribute('src', 'data:image/png;base64,AAAA');
  await expect.poll(() => tries).toEqual(['error']);
  expect(picture.matches('[data-vq-unread]')).toBe(true);
  reloadUnreadPictures();
  await expect.poll(() => tries).toEqual(['error', 'error']);

  picture.setAttribute('src', GOOD);
  await expect.poll(() => tries).toEqual(['error', 'error', 'load']);
  expect(picture.matches('[data-vq-unread]')).toBe(false);
  reloadUnreadPictures();
  // A reload would show only as a later event, so it gets 50 ms to appear. Still three entries
  // mean that the loaded picture was no longer among the unread ones.
  await new Promise((settle) => setTimeout(settle, 50));
  expect(tries).toHaveLength(3);
});
