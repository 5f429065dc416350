/*
 * Checks `keepLeastSize` on a made-up window that notes the sizes asked of it and answers with a
 * resize, under fake timers.
 */
import type { Size, Window, WindowEvents } from '@velmora/shell/desktop-shell';
import { Emitter } from '@velmora/shell/emitter';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { keepLeastSize } from './least-size.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** @param obeys whether the window manager lets windows have the size that they want */
function windowOn(display: Size, obeys = true) {
  const sizes: Size[] = [];
  const events = new Emitter<WindowEvents>();
  const resize = (size: Size) => events.emit('resize', { x: 0, y: 0, ...size });
  const window = {
    isDestroyed: false,
    isFullScreen: false,
    page: { runScript: async () => display },
    on: events.on.bind(events),
    setBounds: async (size: Size) => {
      sizes.push(size);
      // A refusal reports 500 by 900 again, the size that was just mended, so no second wish
      // follows.
      resize(obeys ? size : { width: 500, height: 900 });
    },
  } as unknown as Window;
  keepLeastSize(window, { width: 1120, height: 680 });
  return { sizes, resize };
}

// On the 1024 display the width becomes max(500, min(1120, 1024)) = 1024. The height stays 900,
// which is above the least of 680.
test.each([
  ['a window that is too narrow grows back', { width: 1920, height: 1080 }, true, { width: 1120, height: 900 }],
  ['not beyond its display', { width: 1024, height: 768 }, true, { width: 1024, height: 900 }],
  ['and only once where nobody listens', { width: 1920, height: 1080 }, false, { width: 1120, height: 900 }],
])('%s', async (_, display, obeys, wanted) => {
  const { sizes, resize } = windowOn(display, obeys);
  for (const width of [900, 700, 500]) resize({ width, height: 900 });
  // Spans many rests of 400 ms, so a window that kept asking would show more than one size.
  await vi.advanceTimersByTimeAsync(5000);
  expect(sizes).toEqual([wanted]);
});
