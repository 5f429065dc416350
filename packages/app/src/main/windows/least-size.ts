/**
 * The browser lets its windows shrink to nothing. One that its author has made smaller than its page can bear grows back
 * once the author lets go.
 */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Bounds, Size, Window } from '@velmora/shell/desktop-shell';

/** A window that is dragged tells many sizes in a second. */
const REST = 400;

export function keepLeastSize(window: Window, least: Size): void {
  let timer: NodeJS.Timeout | undefined;
  /** What the window had when it was last made larger. */
  let mended: Size | undefined;
  const mend = async ({ width, height }: Bounds) => {
    if (window.isDestroyed || window.isFullScreen) return;
    // A window manager that lays windows out side by side takes no wishes.
    if (mended?.width === width && mended.height === height) return;
    const display = (await window.page.runScript('({ width: screen.availWidth, height: screen.availHeight })')) as Size;
    const wanted = {
      width: Math.max(width, Math.min(least.width, display.width)),
      height: Math.max(height, Math.min(least.height, display.height)),
    };
    if (wanted.width === width && wanted.height === height) return;
    mended = { width, height };
    await window.setBounds(wanted);
  };
  window.on('resize', (bounds) => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      mend(bounds).catch((error: unknown) => window.isDestroyed || reportUnexpectedError(error));
    }, REST);
  });
  window.on('closed', () => clearTimeout(timer));
}
