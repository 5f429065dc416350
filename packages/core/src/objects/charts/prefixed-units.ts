/** Units that say how large they are by what stands before them: 850 µs beside 1.2 ms, or milligrams beside grams. */

export interface PrefixedUnit {
  /** Empty for the unit itself. */
  readonly prefix: string;
  /** With all that it is divided by, as in `g/l`. */
  readonly unit: string;
}

/** @param suffix what stands behind a number */
export function prefixedUnit(suffix: string): PrefixedUnit {
  const [word = ''] = /^[^\s,;()]*/.exec(suffix.normalize('NFKC').trim()) ?? [];
  for (const symbol of SYMBOLS) {
    const prefix = symbol.exec(word)?.[1];
    if (prefix !== undefined) return { prefix: SAME_PREFIX[prefix] ?? prefix, unit: word.slice(prefix.length) };
  }
  const [prefix = ''] = NAMES.exec(word) ?? [];
  return { prefix: prefix.toLowerCase(), unit: word.slice(prefix.length).toLowerCase().replace(/[ns]$/, '') };
}

/** Each with the prefixes that it has: a minute is no thousandth of an inch, and a point no part of a ton. */
const SYMBOLS = [
  ['[kKhdcmuμnp]?', 'm|g|[lL]|mol'],
  ['[kKMGmuμnpf]?', 's|[AVWJNFSTHΩ]|Wh|VA|eV|Hz|Pa|bar|Ohm|ohm|Gy|Sv|Bq|cal|Da'],
  ['(?:[kKMGTP]i?)?', 'B|b|bit|Bit|bps|bp|px'],
  ['[kM]?', 't'],
  ['[muμnp]', 'M'],
].map(([prefix, units]) => new RegExp(`^(${prefix})(?:${units})(?!\\p{L})`, 'u'));

const SAME_PREFIX: Readonly<Record<string, string>> = { K: 'k', u: 'μ' };

const NAMES =
  /^(?:nano|mi[ck]ro|mill?i|[cz]enti|de[cz]i|kilo|quilo|m[eé]ga|giga|t[eé]ra|ナノ|マイクロ|ミリ|センチ|キロ|メガ|ギガ|テラ|나노|마이크로|밀리|센티|킬로|메가|기가|테라|[纳微毫厘千兆])(?=\p{L})/iu;
