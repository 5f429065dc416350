/** When slides that are laid out may be shown or painted. */
import { fontsLoaded } from './fonts.ts';

/** Settles when their fonts and pictures are there, or can't be had. */
export async function slideReady(root: Element): Promise<void> {
  const pictures = [...root.querySelectorAll('img')].map((picture) => picture.decode().catch(() => undefined));
  await Promise.all([fontsLoaded(root), ...pictures]);
}
