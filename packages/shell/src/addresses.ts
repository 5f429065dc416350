/**
 * Addresses of files that the host serves to its pages, such as a picture of a presentation. No other code spells
 * them. They are relative to the page that shows them, so one and the same markup is right in every page, and no
 * address works outside the page it was made for.
 *
 * Free of Node.js and of the browser: host and pages both write and read them.
 */

/**
 * Files under a presentation's roots, shipped fonts, published exports, models, pictures from outside, and those in the
 * folder of a file dialog.
 */
export const SCHEMES = [
  'vq-file',
  'vq-bundled',
  'vq-movie',
  'vq-model',
  'vq-release',
  'vq-theme',
  'vq-folder',
] as const;

export type Scheme = (typeof SCHEMES)[number];

export interface SchemePlace {
  /** Names the root that the path starts from. */
  readonly key: string;
  /** Relative to that root, with forward slashes. */
  readonly path: string;
}

/** The groups of a diagram's picture: one drawn in the theme's colours, one in the author's own. */
const DIAGRAM_LAYERS = ['themed', 'author'] as const;

export function schemeAddress(scheme: Scheme, key: string, path: string, query = ''): string {
  const steps = [key, ...path.split('/')].map(encodeURIComponent);
  return `${scheme}/${steps.join('/')}${query && `?${query}`}`;
}

/** The place that an address names, or nothing when it isn't one of these schemes or not written as we write it. */
export function parseSchemeUrl(address: string, schemes: readonly Scheme[] = SCHEMES): SchemePlace | undefined {
  const match =
    /^(?:(?:https?:)?\/\/[^/@?#]+\/[^/?#]+\/|\.\/)?(vq-[a-z]+)\/([^/?#]+)\/([^?#]*)(?:\?[^#]*)?(#.*)?$/.exec(address);
  if (!match) return undefined;
  const [, scheme, key = '', path = '', fragment = ''] = match;
  if (!schemes.some((each) => each === scheme)) return undefined;
  if (withoutDiagramLayer(fragment) !== '') return undefined;
  const place = { key: decoded(key), path: decoded(path) };
  return place.key && place.path && !place.path.includes('\0') ? { key: place.key, path: place.path } : undefined;
}

/** An address, or only its fragment, without the mark of the diagram layer that it shows. */
export function withoutDiagramLayer(address: string): string {
  const start = address.indexOf('#');
  const layer = address.slice(start + 1);
  return start >= 0 && DIAGRAM_LAYERS.some((each) => each === layer) ? address.slice(0, start) : address;
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return '';
  }
}
