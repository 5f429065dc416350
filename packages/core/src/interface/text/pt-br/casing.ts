/*
 * Builds two Portuguese menu casers at load, one for Mac and one for other systems, from the same
 * minor words and protected names; `portugueseCasing` only picks between them.
 */
import { menuCasing, type MenuCasing } from '../menu-casing.ts';

/**
 * Splitting on a single space needs exactly one between words, including the one that ends the
 * first string.
 */
const MINOR_WORDS = new Set(
  (
    'a o as os um uma uns umas e ou nem mas de do da dos das em no na nos nas num numa por pelo pela pelos pelas ' +
    'para com sem ao aos à às como que se'
  ).split(' '),
);

/** Names that keep their capitals wherever they stand. */
export const PROPER_NAMES: readonly string[] = [
  'Markdown',
  'Vimeo',
  'Meshy',
  'Mermaid',
  'Finder',
  'Lucide',
  'Agente',
  'Mídia',
];

const rules = { names: PROPER_NAMES, minorWords: MINOR_WORDS };
const onMac = menuCasing(rules, true);
const elsewhere = menuCasing(rules, false);

export function portugueseCasing(mac: boolean): MenuCasing {
  return mac ? onMac : elsewhere;
}
