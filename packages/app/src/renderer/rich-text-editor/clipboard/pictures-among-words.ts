/** Pictures of a pasted page. A text can't hold them, so they don't come with its words. */

export interface PicturesAmongWords {
  /** Those that the page brings along. */
  readonly brought: readonly Blob[];
  /** How many it only names: they lie elsewhere. */
  readonly named: number;
}

export function picturesAmongWords(html = ''): PicturesAmongWords {
  const page = /<img\s/i.test(html) ? new DOMParser().parseFromString(html, 'text/html') : undefined;
  const sources = [...(page?.images ?? [])].filter(isSeen).map(({ src }) => src);
  const brought = sources.flatMap((source) => pictureIn(source) ?? []);
  return { brought, named: sources.length - brought.length };
}

/** Pages also have pictures for single letters, and some that nobody sees. */
const isSeen = (image: HTMLImageElement): boolean =>
  image.getAttribute('src') !== null &&
  [image.getAttribute('width'), image.getAttribute('height'), image.style.width, image.style.height].every(
    (length) => !(Number.parseFloat(length ?? '') <= LARGEST_SIGN) || /[^\d.px]/.test(length!),
  );

const LARGEST_SIGN = 32;

function pictureIn(source: string): Blob | undefined {
  const [, type, data] = /^data:(image\/(?!svg)[\w.+-]+);base64,([\w+/=\s]+)$/.exec(source) ?? [];
  if (type === undefined || data === undefined) return undefined;
  try {
    return new Blob([Uint8Array.from(atob(data), (character) => character.charCodeAt(0))], { type });
  } catch {
    return undefined;
  }
}
