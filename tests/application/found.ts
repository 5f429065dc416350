/** Looks for something in a page until it is there. */
import { expect, vi } from 'vitest';

/** Gives what was found at that very look: at another one the slide might just be drawn anew. */
export function found<Found>(look: () => Promise<Found | null>): Promise<Found> {
  const once = async (): Promise<Found> => {
    const seen = await look();
    expect(seen).not.toBeNull();
    return seen!;
  };
  return vi.waitFor(once, { timeout: 20_000 });
}
