/** Looks for something in a page until it is there. */
import { expect, vi } from 'vitest';
import type { PagePoint, TestWindow } from './start-application.ts';

/** Gives what was found at that very look: at another one the slide might just be drawn anew. */
export function found<Found>(look: () => Promise<Found | null>): Promise<Found> {
  const once = async (): Promise<Found> => {
    const seen = await look();
    expect(seen).not.toBeNull();
    return seen!;
  };
  return vi.waitFor(once, { timeout: 20_000 });
}

/**
 * The middle of an element of the page.
 *
 * @param element a script that gives it
 */
export function middleOf({ window }: TestWindow, element: string): Promise<PagePoint> {
  const find = `(() => {
    const box = (${element})?.getBoundingClientRect();
    return box ? { x: box.x + box.width / 2, y: box.y + box.height / 2 } : null;
  })()`;
  return found(() => window.page.runScript(find) as Promise<PagePoint | null>);
}
