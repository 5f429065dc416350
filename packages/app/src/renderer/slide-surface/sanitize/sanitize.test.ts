/*
 * Holds the sanitizer to both of its sides: markup from the scene writers has to come out
 * unchanged, and foreign markup has to lose just what isn't allowed. Samples first go through the
 * whole cleaning, then values go straight to the checks for transforms, filters, gradients, colour
 * stops and media addresses. The last test covers the text readers that those checks and the style
 * cleaning build on.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeShape, madeText, MADE_STYLE } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { expect, test } from 'vitest';
import { cleanedMarkup } from './clean.ts';
import { cssFunctions, readStartTag, scanMarkup, styleDeclarations } from './scan.ts';
import { allowedColorStop, allowedFilter, allowedGradient, allowedMediaSource, allowedTransform } from './values.ts';

const cleaned = (html: string) => {
  const holder = document.createElement('div');
  holder.append(cleanedMarkup(html));
  return holder.innerHTML;
};

test('what our writers write stays as it is', () => {
  const stops = [
    { color: 'accent', position: 0 },
    { color: '#FF000080', position: 1 },
  ];
  const from = { offset: { x: 1, y: -1 }, scale: 2, rotation: 45, blur: 0.5, opacity: 0, wipe: 0.25 };
  const enter = { basedOn: 'word', from, spread: 2, progress: 0.5, locale: 'en' } as const;
  const shadow = { offset: { x: 4, y: 8 }, color: '#000000', opacity: 0.5, size: 6, spread: 2 };
  const group = { id: 'pair', opacity: 0.5, blur: 3, carried: 1, rotation: 0 };
  const nodes = [
    madeShape({
      rotation: 30,
      scale: { x: -1, y: 2 },
      fill: { image: 'radial-gradient(circle farthest-corner at 50% 20%,#fff 0%,var(--color-accent) 100%)' },
      dropShadow: shadow,
      groups: [group],
    }),
    madeText({
      content: '# A [link](https://example.org "x") and `code`\n\n1. "one" <two>',
      style: { ...MADE_STYLE, fill: { type: 'linear', angle: 45, stops }, dropShadow: { ...shadow, size: 200 } },
      link: 'mailto:a@example.org',
    }),
    madeText({ id: 'moving', content: 'Some moving words', enter }),
    madeText({ id: 'curve', content: 'Some **moving** words', enter, textPath: { geometry: 'M0 0 L1 0', offset: 0 } }),
  ];
  const pose = { id: 'pair', members: new Set(['box']), center: { x: 10, y: 20 }, x: 5, y: -5, angle: 12, k: 1.5 };
  for (const surface of [{ surface: 'editor' }, { surface: 'static' }, { print: true }] as const) {
    const scene = madeScene(nodes, { poses: { pair: pose } });
    const { html } = drained(sceneMarkup(scene, madeOptions(surface)));
    const template = document.createElement('template');
    template.innerHTML = html;
    // The expected side is parsed and written back as well, so a difference in quotes or character
    // references doesn't count, only what cleaning changed.
    expect(cleaned(html)).toBe(template.innerHTML);
  }
});

// An unknown element goes with all its content, a known one loses single attributes or
// declarations. A `style` of which nothing may stay disappears as a whole. The escaped `u\72l(` is
// refused for its backslash; nothing has to recognise it as an address.
test.each([
  ['<p onclick="a()">x</p>', '<p>x</p>'],
  ['<p>a<script>b()</script><iframe src="x"></iframe></p>', '<p>a</p>'],
  ['<a href="javascript:a()">x</a>', '<a>x</a>'],
  ['<img src="https://example.org/a.png" alt="url(x)">', '<img alt="url(x)">'],
  ['<img src="data:text/html;base64,AA==">', '<img>'],
  ['<svg><rect fill="url(https://example.org/a#b)" width="1"></rect></svg>', '<svg><rect width="1"></rect></svg>'],
  ['<svg><foreignObject><p>x</p></foreignObject></svg>', '<svg></svg>'],
  [
    '<p style="color:red;background:url(//example.org/a);position:fixed!important;behavior:none">x</p>',
    '<p style="color:red">x</p>',
  ],
  ['<p style="background:u\\72l(//example.org)">x</p>', '<p>x</p>'],
  ['<p style="filter:url(https://example.org/f.svg#a)">x</p>', '<p>x</p>'],
  ['<p style="--vq-a:url(&quot;//example.org&quot;);width:99999999px">x</p>', '<p>x</p>'],
])('%s', (html, expected) => {
  expect(cleaned(html)).toBe(expected);
});

test.each([
  [allowedTransform, ['perspective(800px) rotateX(10deg) rotateY(-5deg)', 'scale(-1, 1)', 'translateY(-0.5em)']],
  [allowedFilter, ['none', 'brightness(0.5) url(#vq-filter-1x) blur(2px)']],
  [allowedGradient, ['linear-gradient(90deg, #fff 0%, #000 100%)', 'linear-gradient(#fff -900%,var(--color-a))']],
])('%o takes', (allowed, values) => {
  expect(values.filter((value) => !allowed(value))).toEqual([]);
});

// Most of these break a rule about the whole list, not about a number: what may follow
// `perspective`, its place at the front, a name used twice, twelve filters where eleven are the
// limit, or a gradient with one stop left behind its angle.
test.each([
  [
    allowedTransform,
    [
      'perspective(800px) rotate(5deg)',
      'rotateX(10deg) perspective(800px)',
      'translate(10px, 20px)',
      'rotate(1deg) rotate(1deg)',
      'matrix(1,0,0,1,0,0)',
      '',
    ],
  ],
  [allowedFilter, ['brightness(0.4)', 'blur(-1px)', 'opacity(1) '.repeat(12), 'url(#other)']],
  [allowedGradient, ['linear-gradient(90deg, #fff)', 'radial-gradient(#fff -1%,#000)', 'conic-gradient(#fff,#000)']],
  [allowedColorStop, ['rgba(0,0,0,1.5)', 'rgb(0,0)', 'url(a)']],
])('%o refuses', (allowed, values) => {
  // The arrow function matters: `filter` would hand the index on as a second argument, which
  // `allowedTransform` reads as `twoAxisScale` and `allowedColorStop` as `tolerance`.
  expect(values.filter((value) => allowed(value))).toEqual([]);
});

test('pictures load from the presentation or from the markup', () => {
  const still = 'a'.repeat(64);
  expect(allowedMediaSource('vq-file/key/media/a%20b.png?v=12:3', true)).toBe(true);
  // A `still` is accepted for the video but not for the JPEG below, although both addresses are
  // otherwise built alike.
  expect(allowedMediaSource(`vq-file/key/media/a.mp4?v=1&still=${still}`, true)).toBe(true);
  expect(allowedMediaSource(`vq-file/key/media/a.jpg?v=1&still=${still}`, true)).toBe(false);
  expect(allowedMediaSource('vq-model/key/a.png', true)).toBe(false);
  expect(allowedMediaSource('data:image/jpeg;base64,AA==', true)).toBe(false);
});

test('markup is read as text', () => {
  // Four marks give five words, empty ones included, so that both lists can be walked side by
  // side. End tags and comments have a mark but no entry in `tags` or `names`.
  expect(scanMarkup('<p class="a>b">x &amp; y</p><br/><!-- > -->z')).toEqual({
    words: ['', 'x &amp; y', '', '', 'z'],
    tags: ['<p class="a>b">', '<br/>'],
    names: ['p', 'br'],
    marks: ['start', 'end', 'start', 'comment'],
  });
  for (const text of ['a\r', '<!DOCTYPE html>', '<!-- a', 'a < b', '<p class="a>', '</p']) {
    expect([text, scanMarkup(text)]).toEqual([text, null]);
  }
  expect(readStartTag(` <p a="1" b='&quot;' a="2" c d=e>x`)).toEqual({
    tag: ` <p a="1" b='&quot;' a="2" c d=e>`,
    attributes: new Map([
      ['a', '1'],
      ['b', '"'],
      ['c', ''],
      ['d', 'e'],
    ]),
  });
  expect(readStartTag('<p a="1')).toBe(null);
  // Semicolons within parentheses or quotes don't split. The last two pieces are dropped: `:c` has
  // no name, `d` no colon.
  expect(styleDeclarations(`a: url(x;y) ;b:';';:c;d`)).toEqual([
    ['a', 'url(x;y)'],
    ['b', `';'`],
  ]);
  expect(cssFunctions('Blur( min(1em, 2px) ) url(#a)')).toEqual([
    { name: 'blur', args: 'min(1em, 2px)' },
    { name: 'url', args: '#a' },
  ]);
  expect(cssFunctions('blur(1px), a(b)')).toBe(null);
});
