/*
 * Runs the gradient editor inside a small component that holds the fill, and checks that the focus
 * follows a stop that moves or is deleted. `now` is set at each render, so the test reads the
 * positions as the owner would store them, in fractions.
 */
import type { Gradient } from '@velmora/core/objects/records/property-values';
import { useState } from 'react';
import { afterEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { show, type Shown } from '../testing/show.ts';
import { GradientFill } from './gradient-editor.tsx';

let shown: Shown;
afterEach(() => shown.hide());

test('the keyboard goes with a stop past others, and on to the next when it is taken away', async () => {
  const stops = [0, 0.5, 0.51, 1].map((position) => ({ color: '#112233', position }));
  let now: Gradient = { type: 'linear', angle: 90, stops };
  function Edited() {
    const [fill, setFill] = useState(now);
    now = fill;
    return (
      <GradientFill
        fill={fill}
        roles={[]}
        colorValues={{}}
        onCommit={(change) => {
          // A change may return undefined, which leaves the fill as it was.
          setFill((current) => change(current) ?? current);
          return true;
        }}
      />
    );
  }
  shown = show(<Edited />);
  const places = () => now.stops.map(({ position }) => position);
  shown.find('.gradient-stop:nth-child(2)').focus();
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{ArrowRight}');
  // Three steps of 0.01 lead from 0.5 to 0.53, past the stop at 0.51. The later presses reach the
  // right stop only if the focus went along.
  expect(places()).toEqual([0, 0.51, 0.53, 1]);
  shown.find('.gradient-stop:last-child').focus();
  await userEvent.keyboard('{Delete}{Delete}');
  // The second Delete needs the focus on a stop that is left: first 1 goes, then 0.53.
  expect(places()).toEqual([0, 0.51]);
  expect(document.activeElement).toBe(shown.find('.gradient-stop.is-selected'));

  // Nor is it left on the canvas, where Delete would take the object away.
  await userEvent.click(shown.find('[aria-label="Add stop"]'));
  const bar = shown.find('.gradient-bar');
  await userEvent.click(bar, { position: { x: bar.offsetWidth * 0.75, y: 2 } }); // free of stops
  // Two were left, the button added a third and the click on the bar a fourth.
  expect(places()).toHaveLength(4);
  await userEvent.keyboard('{Delete}{Delete}');
  expect(places()).toHaveLength(2);
});
