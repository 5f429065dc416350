/**
 * A language to look for faults with, before there is a real one: English between marks, with short texts a third
 * longer. In a copy of the project, name this file in `CATALOGUES` of `interface/text/languages.ts`, as
 * `de: () => import('../../../../../tests/application/marked-language.ts')`, build it, and run `walk-interface.ts de`.
 */
import type { Platform } from '../../packages/core/src/messages/interface-platform.ts';
import { builtOnce } from '../../packages/core/src/interface/text/built-once.ts';
import { englishText, type InterfaceText } from '../../packages/core/src/interface/text/english.ts';

/** They are looked up, or put around the author's words. */
const KEPT = ['keys', 'keyCaps', 'quote', 'list', 'more', 'messageName'] as const;

const LONG = 40;

export const translation: (platform: Platform) => InterfaceText = builtOnce((platform) => {
  const english = englishText(platform);
  const kept = Object.fromEntries(KEPT.map((key) => [key, english[key]]));
  return { ...(marked(english) as InterfaceText), ...kept, language: 'de' };
});

function marked(entry: unknown): unknown {
  if (typeof entry === 'string') return markedWords(entry);
  if (typeof entry === 'function') return (...values: readonly unknown[]) => marked(entry(...values));
  if (Array.isArray(entry)) return entry.map(marked);
  if (typeof entry !== 'object' || entry === null) return entry;
  if ('effect' in entry) return { ...entry, effect: marked(entry.effect) }; // its keys are looked up
  const parts = Object.entries(entry);
  return Object.fromEntries(parts.map(([key, value]) => [key, key === 'accessKeys' ? value : marked(value)]));
}

/** The dots of a command stay outside, where menus look for them. */
function markedWords(words: string): string {
  if (words === '' || /^‹[^‹›]*›…?$/.test(words)) return words;
  const [, told = '', dots = ''] = /^(.*?)(…?)$/s.exec(words)!;
  const longer = words.length > LONG || told.includes('‹') ? told : told.replace(/[a-z]{2,}/gi, stretched);
  return `‹${longer}›${dots}`;
}

const stretched = (word: string): string =>
  word +
  word
    .at(-1)!
    .toLowerCase()
    .repeat(Math.ceil(word.length / 3));
