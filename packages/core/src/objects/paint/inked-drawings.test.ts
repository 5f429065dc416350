/*
 * Checks how a matrix recolours the hex fills and strokes of an SVG text, and when it declines to.
 */
import { expect, test } from 'vitest';
import { colorMatrix, inkMatrix } from './diagram-inks.ts';
import { inkedDrawing } from './inked-drawings.ts';

const INKS = { text: '#ffffff', accent: '#ff0000', background: '#000080' };

test('a diagram takes the inks, but for what its author coloured', () => {
  // Both groups hold the same green, but only what follows the start of the themed group changes:
  // green becomes the accent, blue the background.
  const svg =
    '<svg><g id="author"><path fill="#00ff00"/></g><g id="themed"><path fill="#00ff00" stroke="#0000FF"/></g></svg>';
  expect(inkedDrawing(svg, inkMatrix(INKS))).toBe(
    '<svg><g id="author"><path fill="#00ff00"/></g><g id="themed"><path fill="#FF0000" stroke="#000080"/></g></svg>',
  );
});

test('a drawing is coloured only when all its colours can be told', () => {
  const red = colorMatrix('#ff0000')!;
  // The first path names no colour and would be black, so the root gets a fill for it to inherit.
  expect(inkedDrawing('<svg><path d="M0 0"/><path fill="none" stroke="#123"/></svg>', red)).toBe(
    '<svg fill="#FF0000"><path d="M0 0"/><path fill="none" stroke="#FF0000"/></svg>',
  );
  expect(inkedDrawing('<svg><style>path{fill:blue}</style><path/></svg>', red)).toBeUndefined();
  expect(inkedDrawing('<svg><path fill="blue"/></svg>', red)).toBeUndefined();
});
