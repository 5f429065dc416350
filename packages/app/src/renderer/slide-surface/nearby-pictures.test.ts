/*
 * Runs the picture cache against a faked `decode` that notes the name of each picture it is asked
 * for. That one list shows the order, the repeats and the skipped addresses.
 */
import { expect, test, vi } from 'vitest';
import { PictureCache } from './nearby-pictures.ts';

const slide = (...names: string[]) => ({
  parts: names.map((name) => ({
    key: `object:${name}`,
    html: `<div><img alt="a > b" src="vq-file/key/${name}.png?v=1&amp;still=${'0'.repeat(64)}"><img src="https://example.org/x.png"></div>`,
  })),
});

test('pictures of near slides are read one after the other, once, and only from the presentation', async () => {
  const asked: string[] = [];
  const decode = vi.spyOn(HTMLImageElement.prototype, 'decode').mockImplementation(async function (this: Element) {
    asked.push(/\w+(?=\.png)/.exec(this.getAttribute('src')!)![0]);
  });
  const pictures = new PictureCache();
  const going = new AbortController();
  const [first, second] = [slide('one', 'two'), slide('two', 'three')];
  pictures.keep([first, second]);
  expect(await pictures.ready(first, going.signal)).toBe(true);
  expect(await pictures.ready(second, going.signal)).toBe(true);
  expect(asked).toEqual(['one', 'two', 'three']);

  // This drops the element for 'one', so asking for the first slide again decodes 'one' anew,
  // while 'two' is still held for the second slide.
  pictures.keep([second]);
  await pictures.ready(first, going.signal);
  expect(asked.slice(3)).toEqual(['one']);
  going.abort();
  expect(await pictures.ready(slide('four'), going.signal)).toBe(false);
  expect(asked).toHaveLength(4);
  decode.mockRestore();
});
