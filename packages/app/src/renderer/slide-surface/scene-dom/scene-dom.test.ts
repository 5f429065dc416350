/*
 * Paints slides into a `SceneDom` that stands in the page, and holds the result against the same
 * markup parsed in one go, or against nodes kept from an earlier paint. The helpers build parts as
 * strings, from which slides are put together. Each paint is compared with the one before it, so
 * within a test the steps depend on their order.
 */
import { drained } from '@velmora/core/base/resumable';
import { afterEach, expect, test } from 'vitest';
import { SceneDom, type WrittenSlide } from './scene-dom.ts';

type Part = WrittenSlide['parts'][number];

const OPEN = '<section class="slide vq-scene-slide">';
const box = (id: string, left = 0, words = id, more = ''): Part => ({
  key: `object:${id}`,
  html: `<div class="vq-scene-object" data-vq-object="${id}" style="left:${left}px"${more}><p>${words}</p><em></em></div>`,
});
/**
 * The last part has no key and starts with `</`, which is how `partOrder` knows that a group ends.
 * Members may be groups themselves.
 */
const group = (id: string, ...members: Part[]): Part[] => [
  { key: `group:${id}`, html: `<div class="vq-scene-group" data-vq-group="${id}">` },
  ...members,
  { html: '</div>' },
];
const slide = (...parts: Part[]): WrittenSlide => ({ open: OPEN, parts });

/**
 * The section has to be in the document: only there can an editor take the keyboard, and only
 * there does `put` move nodes instead of inserting them.
 */
function shown(...parts: Part[]) {
  const dom = drained(SceneDom.of(slide(...parts)));
  document.body.append(dom.section);
  return dom;
}

/** As the browser reads the markup as a whole. */
function asOneText({ open, parts }: WrittenSlide): string {
  const template = document.createElement('template');
  template.innerHTML = `${open}${parts.map(({ html }) => html).join('')}</section>`;
  return template.innerHTML;
}

afterEach(() => document.body.replaceChildren());

test('whatever was shown before, a slide looks as its markup says', () => {
  const [a, b, c] = [box('a'), box('b'), box('c')];
  const slides = [
    slide(a, b, c),
    slide(c, a, b),
    slide(...group('g', a, b), c),
    slide(...group('g', b, ...group('inner', a)), c),
    slide(a, ...group('g', b), c, ...group('g', box('d'))),
    slide({ html: '<div class="vq-scene-fill"></div>' }, box('b', 40, 'other <em>words</em>'), c),
    slide(box('b', 40, 'one<br>two &amp; <em>three</em>')),
    slide(box('b', 9, 'one<br>two &lt; <em>three</em>')),
    slide(),
    slide(box('c', 1, 'c', ' data-vq-scale="2 2"'), b),
  ];
  // Ten slides, each as the start of a run through all ten, make 100 paints. Within a run each
  // slide follows its neighbour in the list; the start adds a jump to the first one.
  for (const first of slides) {
    const dom = shown(...first.parts);
    for (const next of slides) {
      dom.paint(next);
      // A style set on a live element is serialized as `left: 40px;`, while one that was parsed
      // keeps its `left:40px`.
      expect(dom.section.outerHTML.replace(/left: (\d+px);/g, 'left:$1')).toBe(asOneText(next));
    }
  }
});

test('elements stay, with what others set on them and what somebody types', () => {
  const content = (words: string): string => `<div class="vq-scene-text-content"><p>${words}</p></div>`;
  const text = (left: number, inner: string): Part => ({
    key: 'object:b',
    html: `<div class="vq-scene-object" data-vq-object="b" style="left:${left}px">${inner}</div>`,
  });
  const writing = {};
  const dom = shown({ ...box('a'), writing }, ...group('g', text(0, content('b'))), box('c'));
  const [a, b, c] = ['a', 'b', 'c'].map((id) => dom.element(`object:${id}`)!);
  a!.style.outlineWidth = '3px';
  const editor = document.createElement('div');
  dom.openWords('object:b')!.append(editor);
  editor.contentEditable = 'true';
  editor.focus();
  editor.textContent = 'typed';

  const moved = box('a', 70);
  // `from` must be the very object `a` was written with: `changed` compares identity, and then
  // places the element without reading its markup.
  const placed = { from: writing, attributes: [], declarations: [['left', '70px']] } as const;
  dom.paint(slide(box('c', 5), text(9, `<i></i>${content('from the host')}`), { ...moved, placed }));
  expect([a!.style.left, a!.style.outlineWidth, b!.style.left]).toEqual(['70px', '3px', '9px']);
  expect(b!.textContent).toBe('typed');
  expect([...dom.section.children]).toEqual([c, b, a]);
  expect(document.activeElement).toBe(editor);

  // A shadow wraps the words in a layer.
  dom.paint(slide(text(9, `<div>${content('last')}</div>`)));
  // The words now lie two elements deep instead of one, so `keepsWordsInPlace` fails and
  // `moveEditor` carries the focused node into a new element.
  expect(dom.section.textContent).toBe('typed');
  expect(document.activeElement).toBe(editor);
  dom.closeWords('object:b');
  expect(dom.section.outerHTML.replace('left: 9px;', 'left:9px')).toBe(
    asOneText(slide(text(9, `<div>${content('last')}</div>`))),
  );
});

test('typing changes one text node, and leaves alone what an editor shows', () => {
  const list = (words: string, left = 0): Part => ({
    key: 'object:l',
    html:
      `<div data-vq-object="l" style="left:${left}px"><svg><path d="M0 0"/></svg><div class="vq-scene-text-content">` +
      `<ul><li><p>a<br>b</p></li><li><p><em>${words}</em></p></li></ul></div></div>`,
  });
  const dom = shown(list('c &amp; d'));
  const words = dom.section.querySelector('em')!.firstChild as Text;
  // The changed run is reached by child indexes 1, 0, 1, 0, 0, 0: past the svg into the words, the
  // list, its second item, the paragraph, the `em` and its text.
  dom.paint(slide(list('c &gt; d', 7)));
  expect([words.data, words.isConnected, dom.element('object:l')!.style.left]).toEqual(['c > d', true, '7px']);

  dom.openWords('object:l')!.append('typed');
  dom.paint(slide(list('e')));
  expect(dom.section.textContent).toBe('typed');
  dom.closeWords('object:l');
  // `e` was never seen, but the part was recorded with it, and closing the words filled them from
  // there. So the text node holds `e` when this paint looks for it.
  dom.paint(slide(list('f')));
  expect(dom.section.textContent).toBe('abf');
});

test('another picture comes once it is there, whatever else changes meanwhile', async () => {
  const picture = (pixel: string, more: string): Part => {
    const source = `data:image/gif;base64,R0lGODlhAQABAIAAA${pixel}AAACwAAAAAAQABAAACAkQBADs=`;
    return { key: 'object:p', html: `<div data-vq-object="p"><img src="${source}"${more}><i></i></div>` };
  };
  const dom = shown(picture('AAAAP///y', ' alt="A house"'));
  const image = dom.section.querySelector('img')!;
  const before = image.src;
  dom.paint(slide(picture('P///wAAAC', ' alt="A house"')));
  expect(image.src).toBe(before);
  // Both writings name the same picture now, so only `alt` differs. The address still being
  // decoded must outlast this paint.
  dom.paint(slide(picture('P///wAAAC', '')));
  await expect.poll(() => image.src).not.toBe(before);
  expect(image.alt).toBe('');
});
