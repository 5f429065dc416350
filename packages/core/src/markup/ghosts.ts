/** Ghosts: what an empty placeholder shows on the editor's canvas, and nowhere else. */
import { ownEntry } from '../base/data/plain-data.ts';
import type { PaintedTextStyle, TextNode } from '../scene/node-types.ts';
import type { PlaceholderTexts } from './types.ts';
import { classes, element, type MarkupElement } from './write.ts';

const DRAWINGS = {
  image: ['M4 5h16v14H4z', 'M4 16l4.5-4.5 3.5 3.5 2-2 6 5', 'M9 9h.01'],
  video: ['M4 6h16v12H4z', 'M10 9l5 3-5 3z'],
  table: ['M4 5h16v14H4z', 'M4 10h16', 'M4 14.5h16', 'M10 5v14'],
  chart: ['M4 4v16h16', 'M8 16v-4', 'M12 16V8', 'M16 16v-6'],
} as const;
export type GhostKind = keyof typeof DRAWINGS;

/** For what takes a file or data: an icon and its name. */
export function ghost(objectId: string, kind: GhostKind, texts: PlaceholderTexts): MarkupElement {
  return element(
    'div',
    { class: 'vq-scene-ghost', 'data-vq-ghost-for': objectId, 'aria-hidden': 'true' },
    element(
      'svg',
      { viewBox: '0 0 24 24', fill: 'none', stroke: 'currentColor', 'stroke-width': 1.5, 'stroke-linejoin': 'round' },
      ...DRAWINGS[kind].map((d) => element('path', { d, 'stroke-linecap': 'round' })),
    ),
    element('span', {}, placeholderName(objectId, texts) ?? texts[kind]),
  );
}

/** For what takes words: a prompt where they would begin. It is smaller than they would be where it has no room. */
export function textGhost(node: TextNode, texts: PlaceholderTexts): MarkupElement {
  const { id, style, frame, fitsWidth } = node;
  const prompt = placeholderName(id, texts) ?? texts.text;
  const longest = Math.max(...prompt.split(' ').map(({ length }) => length));
  const room = frame.width / (longest * LETTER_WIDTH * style.fontSize);
  return element(
    'p',
    {
      class: classes('vq-ghost-text', sideClass(style)),
      'data-vq-ghost-for': id,
      'aria-hidden': 'true',
      ...(room < 1 && !fitsWidth && { style: { 'font-size': `${room.toFixed(2)}em` } }),
    },
    prompt,
  );
}

/** Of bold ones, as a part of their size. */
const LETTER_WIDTH = 0.58;

/** The lines keep to this side of the box, which for the words of some languages isn't the left one. */
function sideClass({ align, direction = 'ltr' }: PaintedTextStyle): string | undefined {
  if (align === 'center') return 'vq-line-center';
  return align === (direction === 'rtl' ? 'left' : 'right') ? 'vq-line-end' : undefined;
}

/** Themes name their placeholders by what goes in: `title`, or `point-2` for the second of its kind. */
export function placeholderName(id: string, { names, numbered }: PlaceholderTexts): string | undefined {
  const whole = ownEntry(names, id);
  if (whole) return whole;
  const [, stem = '', number] = /^(.+)-(\d+)$/.exec(id) ?? [];
  const name = ownEntry(names, stem);
  return name && numbered(name, Number(number));
}
