/*
 * Checks the matrix that places letters against the browser's own CSS matrices, by sending three
 * points of the model through both.
 */
import { expect, test } from 'vitest';
import { madeLetters } from '../made-frames.ts';
import { textModelWorld } from './text-places.ts';

test('letters stand where CSS puts their text, and a tilted text keeps its depth', () => {
  const text = madeLetters({
    frame: { x: 40, y: 20, width: 200, height: 100 },
    rotation: 30,
    scale: { x: 2, y: 0.5 },
    tilt: { x: 50, y: -20, about: { x: 90, y: 60 } },
    z: 70,
  });
  // The slide is 270 high, and 12 and 80 are where the baseline begins.
  const world = new DOMMatrix([...textModelWorld(text, { x: 12, y: 80 }, 270)]);
  const css = new DOMMatrix(
    'translate3d(90px,60px,70px) rotateX(50deg) rotateY(-20deg) translate(-90px,-60px)',
  ).multiply(new DOMMatrix('translate(140px,70px) rotate(30deg) scale(2,0.5) translate(-100px,-50px)'));

  for (const [x, y] of [
    [0, 0],
    [1, 0],
    [0.5, 0.7],
  ] as const) {
    const letter = world.transformPoint({ x, y });
    // The model counts in font sizes with y up, CSS in slide units with y down, hence the factor,
    // the minus and `270 - letter.y` below.
    const word = css.transformPoint({ x: 12 + x * text.size, y: 80 - y * text.size });
    expect([letter.x, 270 - letter.y, letter.z].map((at) => at.toFixed(4))).toEqual(
      [word.x, word.y, word.z].map((at) => at.toFixed(4)),
    );
  }
});
