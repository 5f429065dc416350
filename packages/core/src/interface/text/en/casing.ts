/*
 * Builds the English menu casing for both platform styles once, when the module loads, so each
 * call only picks one of two shared results.
 */
import { menuCasing, PROTECTED_NAMES, type MenuCasing } from '../menu-casing.ts';

const MINOR_WORDS = new Set([
  'a',
  'an',
  'the',
  'and',
  'or',
  'of',
  'in',
  'to',
  'for',
  'from',
  'by',
  'with',
  'at',
  'as',
  'but',
]);

const rules = { names: PROTECTED_NAMES, minorWords: MINOR_WORDS };
const onMac = menuCasing(rules, true);
const elsewhere = menuCasing(rules, false);

export function englishCasing(mac: boolean): MenuCasing {
  return mac ? onMac : elsewhere;
}
