/** Scenes and nodes for tests: the worked example, and whatever a test changes of it. */
import type { PaintedTextStyle, ShapeNode, TextNode } from './node-types.ts';
import type { SlideScene } from './types.ts';

/**
 * Serves madeScene twice, as its colour roles and, with an appearance added, as its scheme, so the
 * two agree unless a test replaces one.
 */
const COLORS = { background: '#FFFFFF', text: '#000000', muted: '#666666', accent: '#0A5CFF', separator: '#CCCCCC' };

/**
 * madeText hands out this very object, not a copy. A style in its changes replaces the whole
 * record, so a test that wants one other value spreads this first.
 */
export const MADE_STYLE: PaintedTextStyle = {
  fontFamily: 'body',
  fontStyle: 'normal',
  fontSize: 32,
  fontWeight: 400,
  color: 'text',
  align: 'left',
  verticalAlign: 'top',
  columnCount: 1,
  columnGutter: 48,
  lineHeight: 1.2,
  tracking: 0,
  case: 'none',
  paddingTop: 0,
  paddingBottom: 0,
  paragraphSpacing: 16,
  listIndent: 32,
  bulletStyles: ['disc'],
  quoteRule: 4,
  quoteGap: 16,
  ruleWeight: 2,
};

export const MADE_BASE = { opacity: 1, locked: false, visible: true, rotation: 0 } as const;

/**
 * The emptiness follows the content that was passed: '' gives true, no content gives false beside
 * 'Hello'. Changes are spread last and only one level deep, so an explicit empty wins and a new
 * frame needs all its sides.
 */
export function madeText(changes: Partial<TextNode> = {}): TextNode {
  return {
    ...MADE_BASE,
    type: 'text',
    id: 'title',
    frame: { x: 100, y: 320, width: 400, height: 60 },
    content: 'Hello',
    empty: changes.content === '',
    style: MADE_STYLE,
    marks: {},
    ...changes,
  };
}

/**
 * The opaque mark isn't worked out from the fill: it stays true unless the changes say otherwise.
 */
export function madeShape(changes: Partial<ShapeNode> = {}): ShapeNode {
  return {
    ...MADE_BASE,
    type: 'shape',
    id: 'box',
    shape: 'rectangle',
    frame: { x: 100, y: 80, width: 400, height: 200 },
    fill: { color: '#E85D3F' },
    opaqueFill: true,
    stroke: '#111111',
    strokeWeight: 2,
    strokeStyle: 'solid',
    cornerRadius: 0,
    ...changes,
  };
}

/**
 * The camera stands over the middle, 960 by 540 for 1920 by 1080. It doesn't follow another width
 * or height, so a test that changes the size has to pass a camera too.
 */
export function madeScene(nodes: SlideScene['nodes'], changes: Partial<SlideScene> = {}): SlideScene {
  const font = (family: string) => ({ family, files: [] });
  return {
    width: 1920,
    height: 1080,
    unitScale: 0.01,
    defaultScale: 1,
    schemeName: 'light',
    scheme: { appearance: 'light', ...COLORS },
    colorRoles: COLORS,
    fonts: { display: font('Inter'), body: font('Inter'), mono: font('Source Code Pro') },
    locale: 'en-US',
    skipped: false,
    background: { fill: {} },
    nodes,
    poses: {},
    camera: { position: { x: 960, y: 540, z: 2667 }, focalLength: 50, lensShift: 0 },
    lights: [],
    world: { intensity: 1 },
    ...changes,
  };
}
