/** What the sheet of shortcuts tells: what can be done, and with which keys. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyRow, SHOW_KEYS } from './show-keys.ts';

export interface ShowKeyRow {
  readonly label: string;
  /** Its keys, as a sentence names them. */
  readonly keys: string;
}

/** In the order of the sheet. */
export function showKeyRows(): Readonly<Record<KeyRow, ShowKeyRow>> {
  // Collects the key names of a row across the plain, shift and primary maps. The order of the
  // entries in SHOW_KEYS becomes the order of the names in the sentence.
  const written = new Map<KeyRow, string[]>();
  for (const [map, keys] of Object.entries(SHOW_KEYS)) {
    for (const [key, { row, named: isNamed = true }] of keys) {
      const cap = isNamed ? showKeyCap(key) : undefined;
      if (cap === undefined) continue;
      const names = written.get(row) ?? [];
      const name = `${modifierBefore(map as keyof typeof SHOW_KEYS)}${cap}`;
      // Keys that end up with the same name in a row are told once.
      if (!names.includes(name)) names.push(name);
      written.set(row, names);
    }
  }
  const { keys: labels, goToSlideKeys } = text.show;
  const rows = Object.entries(labels).map(([row, label]) => {
    const names = text.list(written.get(row as KeyRow) ?? [], 'disjunction');
    // The row for going to a slide ignores its collected names, which would list ten digits, and
    // uses a sentence of its own. A row without names gets the text of an empty list.
    return [row, { label, keys: row === 'goToSlide' ? goToSlideKeys(text.keys.return) : names }] as const;
  });
  return Object.fromEntries(rows) as Record<KeyRow, ShowKeyRow>;
}

function modifierBefore(map: keyof typeof SHOW_KEYS): string {
  const { mac, keyCaps } = text.keys;
  if (map === 'plain') return '';
  // On a Mac the modifier stands directly before the cap; elsewhere a plus sign joins them.
  return `${map === 'shift' ? keyCaps.shift : keyCaps.command}${mac ? '' : '+'}`;
}

/** Nothing for a key that the keyboards of the platform don't name. */
function showKeyCap(key: string): string | undefined {
  const { mac, keyCaps, return: enter, delete: erase } = text.keys;
  const caps = new Map<string, string | undefined>([
    [' ', keyCaps.space],
    ['PageUp', keyCaps.pageUp],
    ['PageDown', keyCaps.pageDown],
    ['Home', keyCaps.home],
    ['End', keyCaps.end],
    ['Escape', keyCaps.escape],
    ['Enter', enter],
    ['Backspace', mac ? erase : keyCaps.backspace],
    ['Delete', mac ? undefined : keyCaps.delete],
    ['-', '−'],
    ['ArrowRight', '→'],
    ['ArrowDown', '↓'],
    ['ArrowLeft', '←'],
    ['ArrowUp', '↑'],
  ]);
  // Testing with has keeps two cases apart: a key listed with undefined, such as Delete on a Mac,
  // has no cap and is left out, while an unlisted one is its own cap, so 'b' gives 'B'.
  return caps.has(key) ? caps.get(key) : key.toUpperCase();
}
