/**
 * The fonts of slides, as faces of the page: inside of a shadow root, rules for fonts do nothing.
 *
 * Faces cost nothing until words use them. Then they load, and until they are there the words stand in another font,
 * with other sizes: whoever paints or measures waits with `fontsLoaded`.
 */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';

interface KeptFace {
  readonly face: FontFace;
  /** How many presentations that the page shows use it. */
  users: number;
}

const faces = new Map<string, KeptFace>();
const lists = new Map<string, readonly string[]>();

/**
 * Makes these the fonts of what the page shows under the key. Faces that were there before stay as they are, so that
 * words in them don't flicker.
 */
export function useFonts(key: string, fonts: readonly PageFontFace[]): void {
  const wanted = [...new Set(fonts.map(keptFace))];
  const earlier = lists.get(key) ?? [];
  lists.set(key, wanted);
  for (const name of wanted) faces.get(name)!.users += 1;
  release(earlier);
}

export function dropFonts(key: string): void {
  release(lists.get(key) ?? []);
  lists.delete(key);
}

function keptFace({ family, url, weight, style, unicodeRange }: PageFontFace): string {
  const name = JSON.stringify([family, url, weight, style, unicodeRange]);
  if (!faces.has(name)) {
    // Where the system has no font for the letters of a script, it would show boxes in the meantime.
    const display = family.includes('noto sans') ? 'block' : 'swap';
    const descriptors = { weight, style, display, ...(unicodeRange && { unicodeRange }) } as const;
    const face = new FontFace(family, `url(${JSON.stringify(url)})`, descriptors);
    document.fonts.add(face);
    faces.set(name, { face, users: 0 });
  }
  return name;
}

function release(names: readonly string[]): void {
  for (const name of names) {
    const kept = faces.get(name)!;
    kept.users -= 1;
    if (kept.users > 0) continue;
    document.fonts.delete(kept.face);
    faces.delete(name);
  }
}

/**
 * Settles when every font that the laid-out words of the root use is there, or can't be had. Words in a new font can
 * call for another one, so it looks again until nothing loads.
 */
export async function fontsLoaded(root: Element): Promise<void> {
  for (;;) {
    root.getBoundingClientRect(); // lays the words out, which asks for their fonts
    if (document.fonts.status === 'loaded') return;
    await document.fonts.ready;
  }
}
