/**
 * The blocks and inline nodes of a text. Lists aren't nested: each block says of itself in which kind of list it stands
 * and how deep, so an edit of one item touches nothing around it.
 *
 * The editor's page shows the same elements as a slide. What a page on the clipboard says of itself is checked, since
 * any page can write our attributes.
 */
import { type Attribute, mergeAttributes, Node } from '@tiptap/core';
import type { Node as ProseMirrorNode } from '@tiptap/pm/model';
import { validStableId } from '@velmora/core/base/text/stable-ids';
import { text } from '@velmora/core/interface/text/current-text';
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { isMarkdownCommentNode } from '@velmora/core/words/rich-text/text-blocks';

type Attributes = Readonly<Record<string, Attribute>>;

/** An attribute that no page writes or reads. */
export const inner = (otherwise: unknown): Attribute => ({
  default: otherwise,
  rendered: false,
  parseHTML: () => null,
});

/** An attribute that travels with the block through the clipboard. */
function carried(name: string, attribute: string, read: (written: string) => unknown): Attributes {
  return {
    [name]: {
      default: null,
      parseHTML: (element) => {
        const written = element.getAttribute(attribute);
        return written === null ? null : read(written);
      },
      renderHTML: ({ [name]: value }) => (value == null ? {} : { [attribute]: String(value) }),
    },
  };
}

/** What blocks say of their lists on a page. */
export const LIST_DATA = {
  list: 'data-vq-list',
  listLevel: 'data-vq-list-level',
  listItem: 'data-vq-list-item',
  listStart: 'data-vq-list-start',
} as const;

const PARAGRAPH_ID_DATA = 'data-vq-paragraph-id';

const wholeNumber = (written: string) => (/^\d{1,9}$/.test(written) ? Number(written) : null);

const listAttributes: Attributes = {
  ...carried('list', LIST_DATA.list, (written) => (['bullet', 'ordered'].includes(written) ? written : null)),
  ...carried('listLevel', LIST_DATA.listLevel, (written) => wholeNumber(written) || null),
  ...carried('listItem', LIST_DATA.listItem, (written) => (written === 'false' ? false : null)),
  ...carried('listStart', LIST_DATA.listStart, wholeNumber),
};

const paragraphId = carried('id', PARAGRAPH_ID_DATA, (written) => (validStableId(written) ? written : null));

export const WordsDocument = Node.create({ name: 'doc', topNode: true, content: 'block+' });

export const Text = Node.create({ name: 'text', group: 'inline' });

export const Paragraph = Node.create({
  name: 'paragraph',
  priority: 1000, // the block that the editor makes when it may choose
  group: 'block',
  content: 'inline*',
  addAttributes: () => ({ ...paragraphId, ...listAttributes }),
  parseHTML: () => [{ tag: 'p' }],
  renderHTML: ({ HTMLAttributes }) => ['p', HTMLAttributes, 0],
});

const HEADING_LEVELS = [1, 2, 3, 4, 5, 6] as const;

export const Heading = Node.create({
  name: 'heading',
  group: 'block',
  content: 'inline*',
  defining: true,
  addAttributes: () => ({ level: inner(1), ...paragraphId, ...listAttributes }),
  parseHTML: () => HEADING_LEVELS.map((level) => ({ tag: `h${level}`, attrs: { level } })),
  renderHTML: ({ node, HTMLAttributes }) => [
    `h${Math.min(6, Math.max(1, Number(node.attrs.level) || 1))}`,
    HTMLAttributes,
    0,
  ],
});

export const CodeBlock = Node.create({
  name: 'codeBlock',
  group: 'block',
  content: 'text*',
  marks: '',
  code: true,
  defining: true,
  addAttributes: () => ({
    language: {
      default: null,
      parseHTML: (element) =>
        /(?:^|\s)language-(\S+)/.exec(element.querySelector('code')?.className ?? '')?.[1] ?? null,
      renderHTML: () => ({}),
    },
    ...listAttributes,
  }),
  parseHTML: () => [{ tag: 'pre', preserveWhitespace: 'full' }],
  renderHTML: ({ node, HTMLAttributes }) => {
    const [language] = String(node.attrs.language ?? '').split(/\s/);
    return ['pre', HTMLAttributes, ['code', language ? { class: `language-${language}` } : {}, 0]];
  },
});

export const Blockquote = Node.create({
  name: 'blockquote',
  group: 'block',
  content: 'block+',
  defining: true,
  addAttributes: () => ({ ...listAttributes }),
  parseHTML: () => [{ tag: 'blockquote' }],
  renderHTML: ({ HTMLAttributes }) => ['blockquote', HTMLAttributes, 0],
});

export const HorizontalRule = Node.create({
  name: 'horizontalRule',
  group: 'block',
  atom: true,
  addAttributes: () => ({ ...listAttributes }),
  parseHTML: () => [{ tag: 'hr' }],
  renderHTML: ({ HTMLAttributes }) => ['hr', HTMLAttributes],
});

export const HardBreak = Node.create({
  name: 'hardBreak',
  group: 'inline',
  inline: true,
  selectable: false,
  linebreakReplacement: true,
  addAttributes: () => ({ raw: inner('<br>') }),
  parseHTML: () => [{ tag: 'br' }],
  renderHTML: () => ['br'],
  renderText: () => '\n',
});

// Markdown that is kept as written

const KEPT = 'data-vq-kept';

/** What a page says is kept Markdown, when it would be kept; anything else is words. */
function readKept(element: HTMLElement, type: 'opaque' | 'opaqueInline') {
  const raw = element.textContent ?? '';
  const isInline = type === 'opaqueInline';
  // By itself a comment is a block.
  const { content: [block, ...more] = [] } = markdownToEditorDocument(isInline ? `a ${raw}` : raw);
  const only = isInline ? block?.content?.[1] : block;
  return more.length === 0 && only?.type === type && only.attrs?.raw === raw ? { raw } : false;
}

/** `[words][name]`, and the address behind that name. */
const APART_LINK = /^(?:\[[^\]]*\]\[[^\]]*\]$| {0,3}\[[^\]]+\]:)/;

function keptElement({ type, attrs }: ProseMirrorNode, HTMLAttributes: Record<string, unknown> = {}) {
  const raw = String(attrs.raw);
  const isComment = isMarkdownCommentNode({ type: type.name as 'opaque', raw });
  const { comment, link, ...other } = text.keptMarkdown;
  const { title, info } = isComment ? comment : APART_LINK.test(raw) ? link : other;
  const kept = isComment ? 'comment' : '';
  return [mergeAttributes(HTMLAttributes, { [KEPT]: kept, 'data-info-title': title, 'data-info': info }), raw] as const;
}

export const Opaque = Node.create({
  name: 'opaque',
  group: 'block',
  atom: true,
  addAttributes: () => ({ raw: inner(''), ...listAttributes }),
  parseHTML: () => [{ tag: `p[${KEPT}]`, priority: 60, getAttrs: (element) => readKept(element, 'opaque') }],
  renderHTML: ({ node, HTMLAttributes }) => ['p', ...keptElement(node, HTMLAttributes)],
  renderText: ({ node }) => String(node.attrs.raw),
});

export const OpaqueInline = Node.create({
  name: 'opaqueInline',
  group: 'inline',
  inline: true,
  atom: true,
  addAttributes: () => ({ raw: inner('') }),
  parseHTML: () => [{ tag: `span[${KEPT}]`, priority: 60, getAttrs: (element) => readKept(element, 'opaqueInline') }],
  renderHTML: ({ node }) => ['span', ...keptElement(node)],
  renderText: ({ node }) => String(node.attrs.raw),
});
