/** Links as their editor shows them: a kind, and what the author types for it without the beginning that belongs to the kind. */
import { SLIDE_LINK_PREFIX } from '@velmora/core/scene/link-reader';

export type LinkKind = 'webpage' | 'email' | 'phone' | 'slide';

export interface TypedLink {
  readonly kind: LinkKind;
  readonly typed: string;
}

const PREFIXES = { email: 'mailto:', phone: 'tel:', slide: SLIDE_LINK_PREFIX } as const;

export function typedLink(target = ''): TypedLink {
  for (const kind of ['email', 'phone', 'slide'] as const) {
    const prefix = PREFIXES[kind];
    if (target.toLowerCase().startsWith(prefix)) return { kind, typed: target.slice(prefix.length) };
  }
  return { kind: 'webpage', typed: target };
}

/** A scheme, but not the port behind a name such as `localhost:8080`. */
const HAS_SCHEME = /^[a-z][a-z0-9+.-]*:(?!\d)/i;

/** Null while nothing is typed. Whether the link can be followed is told by whoever reads it. */
export function linkTarget({ kind, typed }: TypedLink): string | null {
  const words = typed.trim();
  if (words === '') return null;
  if (kind === 'webpage') return HAS_SCHEME.test(words) ? words : `https://${words}`;
  if (kind === 'phone') return PREFIXES.phone + words.replace(/^tel:/i, '').replaceAll(/[\s()]/g, '');
  return PREFIXES[kind] + (kind === 'email' ? words.replace(/^mailto:/i, '') : words);
}
