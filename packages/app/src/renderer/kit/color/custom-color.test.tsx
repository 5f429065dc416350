/*
 * Drives the colour sliders with real key events to check when a colour gets written.
 */
import { afterEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { show, type Shown } from '../testing/show.ts';
import { CustomColor } from './custom-color.tsx';

let shown: Shown;
afterEach(() => shown.hide());

test('the keyboard passes the sliders without choosing a colour, and takes along what it chose on its way out', async () => {
  const written: string[] = [];
  shown = show(
    <CustomColor hex={null} opaque={false} onPreview={() => undefined} onCommit={(hex) => written.push(hex)} />,
  );
  shown.find('input').focus();
  await userEvent.keyboard('{Tab}{Tab}{Tab}{Tab}');
  expect(written).toEqual([]);

  shown.find('.is-opacity').focus();
  // The arrow is still down when Tab is pressed, so that press has to write the colour: an opacity
  // of 0.99 is 252 of 255, or FC.
  await userEvent.keyboard('{ArrowLeft>}{Tab}{/ArrowLeft}');
  expect(written).toEqual(['#000000FC']);
});
