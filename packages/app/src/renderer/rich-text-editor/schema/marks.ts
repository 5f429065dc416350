/**
 * The marks of words, outermost first: the order in which the editor nests their elements is that of slides. Of letters
 * that are code only the author's spelling of weight and slant is kept.
 */
import { Mark } from '@tiptap/core';
import { BASELINE_TAGS } from '@velmora/core/words/markdown/inline-stretches';
import { isMarkdownSpanAttributesMark, isMarkdownWeightMark } from '@velmora/core/words/rich-text/marks';
import { SCENE_MARK_TAGS } from '@velmora/core/markup/text/inline-runs';
import { WORD_SLANT_CLASS } from '@velmora/core/markup/vocabulary';
import { type ColorContext, colorMark } from './color-mark.ts';
import { inner } from './nodes.ts';

/** A mark that is an element and nothing else. Pages also write it with other elements or with a style. */
function plainMark(name: string, tag: string, others: readonly string[] = [], excludes?: string) {
  return Mark.create({
    name,
    ...(excludes && { excludes }),
    parseHTML: () => [tag, ...others].map((rule) => (rule.includes('=') ? { style: rule } : { tag: rule })),
    renderHTML: () => [tag, 0],
  });
}

const BASELINES = 'superscript subscript';

const Link = Mark.create({
  name: 'link',
  inclusive: false,
  addAttributes: () => ({ href: inner(''), title: inner(null) }),
  parseHTML: () => [
    { tag: '[data-vq-link]', getAttrs: (element) => linkOf(element, element.getAttribute('data-vq-link')) },
    { tag: 'a[href]', getAttrs: linkOnPage },
  ],
  // Never a real link: a click in the editor edits, and what is pasted could lead anywhere.
  renderHTML: ({ mark }) => {
    const { href, title } = mark.attrs as { readonly href: string; readonly title: string | null };
    return ['span', { class: 'vq-inline-link', 'data-vq-link': href, 'data-vq-link-title': title }, 0];
  },
});

/** Pages link to places of their own, such as from "[1]" to a note. Those stay behind when words are copied. */
function leadsToNote(element: HTMLElement): boolean {
  const href = element.getAttribute('href') ?? '';
  return href.startsWith('#') || (href.includes('#') && /^\[[^\]]{1,4}\]$/.test(element.textContent.trim()));
}

/** Whether other programs can follow it. */
export const leadsOutside = (href: string): boolean => /^(?:https?|mailto|tel):/i.test(href);

/** False for one that stays behind. */
export const linkOnPage = (element: HTMLElement) =>
  !leadsToNote(element) && linkOf(element, element.getAttribute('href'));

function linkOf(element: HTMLElement, href: string | null) {
  const isUnsafe = !href || /^\s*(?:javascript|data|vbscript)\s*:/i.test(href);
  return isUnsafe
    ? false
    : { href, title: element.getAttribute('data-vq-link-title') ?? element.getAttribute('title') };
}

const Code = Mark.create({
  name: 'code',
  // Letters that are code have the look of code; Markdown holds no other for them.
  excludes: 'code superscript subscript bold italic highlight strike slant weight',
  code: true,
  addAttributes: () => ({ weightWritten: inner(null), slantWritten: inner(null) }),
  parseHTML: () => [{ tag: 'code' }, { tag: 'kbd' }, { tag: 'samp' }, { tag: 'tt' }],
  renderHTML: () => [SCENE_MARK_TAGS.code, 0],
});

const WEIGHT = 'data-vq-weight';

const Weight = Mark.create({
  name: 'weight',
  addAttributes: () => ({ weight: inner(null), written: inner(null) }),
  parseHTML: () => [
    {
      tag: `span[${WEIGHT}]`,
      getAttrs: (element) => {
        const weight = Number(element.getAttribute(WEIGHT));
        return isMarkdownWeightMark({ type: 'weight', weight }) ? { weight } : false;
      },
    },
  ],
  renderHTML: ({ mark }) => {
    const weight = Number(mark.attrs.weight);
    const isDrawn = isMarkdownWeightMark({ type: 'weight', weight });
    const drawn = { class: 'vq-text-weight', [WEIGHT]: weight, style: `--vq-word-weight:${weight}` };
    return ['span', isDrawn ? drawn : {}, 0];
  },
});

const Slant = Mark.create({
  name: 'slant',
  addAttributes: () => ({ slant: inner(null), written: inner(null) }),
  parseHTML: () => [{ tag: `span.${WORD_SLANT_CLASS}`, attrs: { slant: 'normal' } }],
  renderHTML: ({ mark }) => ['span', mark.attrs.slant === 'normal' ? { class: WORD_SLANT_CLASS } : {}, 0],
});

const SPAN = 'data-vq-span';

const SpanAttributes = Mark.create({
  name: 'spanAttributes',
  addAttributes: () => ({ attributes: inner('') }),
  parseHTML: () => [
    {
      tag: `span[${SPAN}]`,
      getAttrs: (element) => {
        const attributes = element.getAttribute(SPAN)!;
        return isMarkdownSpanAttributesMark({ type: 'attributes', attributes }) ? { attributes } : false;
      },
    },
  ],
  renderHTML: ({ mark }) => ['span', { [SPAN]: String(mark.attrs.attributes) }, 0],
});

export const wordMarks = (colors: () => ColorContext) => [
  plainMark('superscript', BASELINE_TAGS.superscript, ['vertical-align=super'], BASELINES),
  plainMark('subscript', BASELINE_TAGS.subscript, ['vertical-align=sub'], BASELINES),
  Link,
  Code,
  Mark.create({
    name: 'bold',
    parseHTML: () => [
      { tag: 'strong' },
      // Some programs wrap all that they copy in one that isn't bold.
      { tag: 'b', getAttrs: (element) => element.style.fontWeight !== 'normal' && null },
      { style: 'font-weight', getAttrs: (weight) => /^(?:bold(?:er)?|[6-9]\d\d)$/.test(weight) && null },
    ],
    renderHTML: () => [SCENE_MARK_TAGS.bold, 0],
  }),
  plainMark('italic', SCENE_MARK_TAGS.italic, ['i', 'font-style=italic']),
  plainMark('highlight', SCENE_MARK_TAGS.highlight),
  plainMark('strike', SCENE_MARK_TAGS.strikethrough, ['del', 'strike', 'text-decoration=line-through']),
  colorMark(colors),
  Slant,
  Weight,
  SpanAttributes,
];
