/**
 * The fonts of slides, as faces of the page: inside of a shadow root, rules for fonts do nothing.
 *
 * Faces cost nothing until words use them. Then they load, and until they are there the words stand in another font,
 * with other sizes: whoever paints or measures waits with `fontsLoaded`.
 */
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';

/** The fonts of scripts, such as Korean: megabytes each, and a system may have no other one for these letters. */
const SCRIPT_FONTS = sceneFontFamily('Noto Sans');
/** How long a slide is held back for them, in milliseconds. */
const LETTERS_PATIENCE = 10_000;

interface KeptFace {
  readonly face: FontFace;
  /** How many presentations that the page shows use it. */
  users: number;
}

const faces = new Map<string, KeptFace>();
const lists = new Map<string, { readonly fonts: readonly PageFontFace[]; readonly names: readonly string[] }>();

/**
 * Makes these the fonts of what the page shows under the key. Faces that were there before stay as they are, so that
 * words in them don't flicker.
 */
export function useFonts(key: string, fonts: readonly PageFontFace[]): void {
  const earlier = lists.get(key);
  if (earlier?.fonts === fonts) return;
  const names = [...new Set(fonts.map(keptFace))];
  lists.set(key, { fonts, names });
  for (const name of names) faces.get(name)!.users += 1;
  release(earlier?.names);
}

export function dropFonts(key: string): void {
  release(lists.get(key)?.names);
  lists.delete(key);
}

function keptFace({ family, url, weight, style, unicodeRange }: PageFontFace): string {
  const name = JSON.stringify([family, url, weight, style, unicodeRange]);
  if (!faces.has(name)) {
    const descriptors = { weight, style, display: 'swap', ...(unicodeRange && { unicodeRange }) } as const;
    const face = new FontFace(family, `url(${JSON.stringify(url)})`, descriptors);
    document.fonts.add(face);
    faces.set(name, { face, users: 0 });
  }
  return name;
}

function release(names: readonly string[] = []): void {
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

/**
 * Settles when no word of the root would stand there as boxes. Whoever shows a slide though something is missing waits for
 * this all the same: in other fonts, words of other scripts can't be read at all.
 */
export async function lettersLoaded(root: Element): Promise<void> {
  const patience = AbortSignal.timeout(LETTERS_PATIENCE);
  const ended = new Promise((settle) => patience.addEventListener('abort', settle, { once: true }));
  while (!patience.aborted) {
    root.getBoundingClientRect(); // lays the words out, which asks for their fonts
    const coming = [...document.fonts].filter(({ family, status }) => {
      return status === 'loading' && family.includes(SCRIPT_FONTS);
    });
    if (coming.length === 0) return;
    await Promise.race([Promise.allSettled(coming.map(({ loaded }) => loaded)), ended]);
  }
}
