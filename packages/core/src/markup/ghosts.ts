/** Ghosts: what an empty placeholder shows on the editor's canvas, and nowhere else. */
import { ownEntry } from '../base/data/plain-data.ts';
import type { Rect } from '../base/paths/contours.ts';
import { idStem } from '../base/text/stable-ids.ts';
import type { FramedNode, PaintedTextStyle, SceneNode, TextNode } from '../scene/node-types.ts';
import type { SceneDrawing } from '../scene/types.ts';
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
  const prompt = promptOf(node, texts);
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

const promptOf = ({ id }: TextNode, texts: PlaceholderTexts): string => placeholderName(id, texts) ?? texts.text;

/**
 * The empty places whose prompt or icon would run through something that stands over it: a new table or chart takes the
 * room of the empty body, and a copied table lies over the frame of another one.
 */
export function coveredPrompts(
  { nodes, ghosts = [] }: Pick<SceneDrawing, 'nodes' | 'ghosts'>,
  texts: PlaceholderTexts,
): ReadonlySet<string> {
  const covered = new Set<string>();
  const above: Rect[] = [];
  for (const node of nodes.toReversed()) {
    if (node.type === 'text' && node.empty) {
      const prompt = lineBox(node, promptOf(node, texts));
      if (above.some((box) => meet(box, prompt))) covered.add(node.id);
    } else above.push(...coveringBox(node));
  }
  for (const { node, at } of ghosts) {
    const icon = iconBox(node.frame);
    if (nodes.slice(at).some((over) => coveringBox(over).some((box) => meet(box, icon)))) covered.add(node.id);
  }
  return covered;
}

/** Where a text has its first line, about. */
function lineBox({ frame, style }: TextNode, words: string): Rect {
  const width = Math.min(frame.width, words.length * LETTER_WIDTH * style.fontSize);
  const height = Math.min(frame.height, style.lineHeight * style.fontSize);
  const side = sideClass(style);
  const across = side === undefined ? 0 : side === 'vq-line-center' ? 0.5 : 1;
  const down = { top: 0, center: 0.5, bottom: 1 }[style.verticalAlign];
  return { x: frame.x + across * (frame.width - width), y: frame.y + down * (frame.height - height), width, height };
}

/** In the middle of the frame, with its name below it. */
function iconBox({ x, y, width, height }: Rect): Rect {
  return {
    x: x + width / 2 - ICON_REACH,
    y: y + height / 2 - ICON_REACH,
    width: 2 * ICON_REACH,
    height: 2 * ICON_REACH,
  };
}
const ICON_REACH = 50;

function coveringBox(node: SceneNode): Rect[] {
  if (!node.visible || !('frame' in node)) return [];
  const { frame, chartFrame } = node;
  if (chartFrame) return [{ ...chartFrame, x: frame.x + chartFrame.x, y: frame.y + chartFrame.y }];
  if (isFilled(node)) return [frame];
  return node.type === 'text' ? [lineBox(node, /\S.*/.exec(node.content)?.[0] ?? '')] : [];
}

function isFilled(node: FramedNode): boolean {
  switch (node.type) {
    case 'text':
      return node.fitsWidth === true || node.fitsHeight !== undefined; // of others only the first line is sure
    case 'image':
    case 'video':
      return !node.empty;
    default:
      return node.type === 'table' || node.type === 'web-video';
  }
}

const meet = (a: Rect, b: Rect): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

/** The lines keep to this side of the box, which for the words of some languages isn't the left one. */
function sideClass({ align, direction = 'ltr' }: PaintedTextStyle): string | undefined {
  if (align === 'center') return 'vq-line-center';
  return align === (direction === 'rtl' ? 'left' : 'right') ? 'vq-line-end' : undefined;
}

/** Placeholders are named by what goes in: `title`, `point-2` for the second of its kind, or `title-k3f9a2` by chance. */
export function placeholderName(id: string, { names, numbered }: PlaceholderTexts): string | undefined {
  const whole = ownEntry(names, id) ?? ownEntry(names, idStem(id));
  if (whole) return whole;
  const [, stem = '', number] = /^(.+)-(\d+)$/.exec(id) ?? [];
  const name = ownEntry(names, stem);
  return name && numbered(name, Number(number));
}
