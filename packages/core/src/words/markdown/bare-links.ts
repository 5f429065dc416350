/**
 * Addresses that stand bare in the words and are links all the same: `www.example.com`, `https://…`, `a@example.com`.
 *
 * A mail address is known by its `@`, so it is looked for from there backwards. Trying each place where one might
 * begin would read a long name again and again.
 */
import { partitionPoint } from '../../base/data/lists.ts';
import type { TextRange } from '../../base/text/lines.ts';

const MAIL = '[A-Za-z0-9._+-]+@[\\w-]+(?:\\.[\\w-]*[a-zA-Z0-9])+(?![\\w-])';
const WEB_SCHEME = '(?:[hH][tT][tT][pP][sS]?|[fF][tT][pP])://';

/**
 * An open parenthesis belongs to an address that closes it. So far its end is looked for: the next address may begin right
 * behind the parenthesis, and would look through all the rest again.
 */
const LONGEST_IN_PARENTHESES = 4096;

const ADDRESS = new RegExp(
  `^(?:(?:${WEB_SCHEME}|www\\.)(?:[a-zA-Z0-9-]+\\.?)+[^\\s<(]*(?:\\([^\\s<]{0,${LONGEST_IN_PARENTHESES}})?|mailto:${MAIL}|xmpp:${MAIL}(?:/[A-Za-z0-9@.]+)?)`,
);

/** Where such a link may begin, as pattern text. */
export const BARE_LINK_START = `${WEB_SCHEME}|www\\.|(?<![a-zA-Z0-9])(?:mailto|xmpp):`;

const WEB_ADDRESS_START = new RegExp(BARE_LINK_START);

/** Whether it is worth looking for bare addresses in the text. */
export function mayHoldAddress(text: string): boolean {
  return text.includes('@') || WEB_ADDRESS_START.test(text);
}

/** The address that the text begins with, when its beginning shows that it is one. */
export function bareAddress(text: string): string | undefined {
  const [match] = ADDRESS.exec(text) ?? [];
  if (match === undefined) return undefined;
  const whole = withoutOpenEscape(match, text);
  return withoutOpenEscape(whole.slice(0, addressEnd(whole)), text);
}

/** Marks, character references and lone parentheses at the end belong to the sentence around the address. */
function addressEnd(address: string): number {
  const openAfterAll = address.indexOf('(', address.lastIndexOf(')') + 1);
  const lastOpen = address.lastIndexOf('(', openAfterAll < 0 ? undefined : openAfterAll - 1);
  let end = openAfterAll < 0 ? address.length : openAfterAll;
  for (;;) {
    const last = address.charAt(end - 1);
    if (last === ')' ? address.lastIndexOf(')', end - 2) < lastOpen : !/[?!.,:;*_'"~]/.test(last)) return end;
    end--;
    if (last !== ';') continue;
    let name = end;
    while (/[a-zA-Z0-9]/.test(address.charAt(name - 1))) name--;
    if (name < end && address[name - 1] === '&') end = name - 1;
  }
}

/** A backslash at the end of the address may belong to the character after it. */
function withoutOpenEscape(address: string, text: string): string {
  let start = address.length;
  while (address[start - 1] === '\\') start--;
  const isOpen = (address.length - start) % 2 === 1 && /^[!-/:-@[-`{-~]/.test(text.charAt(address.length));
  return isOpen ? address.slice(0, -1) : address;
}

const MAIL_HOST = /@[\w-]+(?:\.[\w-]*[a-zA-Z0-9])+(?![\w-])/g;
const MAIL_NAME_CHARACTER = /[A-Za-z0-9._+-]/;

export interface MailAddress {
  readonly start: number;
  readonly at: number;
  readonly end: number;
}

export class MailAddresses {
  readonly #found: readonly MailAddress[];

  constructor(text: string) {
    this.#found = mailAddresses(text);
  }

  /** The first address, or what is left of it, from the offset on. */
  from(offset: number): TextRange | undefined {
    const found = this.#found;
    const next = found[partitionPoint(0, found.length, (index) => found[index]!.at <= offset)];
    return next && { start: Math.max(next.start, offset), end: next.end };
  }
}

export function mailAddresses(text: string): MailAddress[] {
  const found: MailAddress[] = [];
  if (!text.includes('@')) return found;
  for (const { 0: host, index: at } of text.matchAll(MAIL_HOST)) {
    const end = found.at(-1)?.end ?? 0;
    let start = at;
    while (start > end && MAIL_NAME_CHARACTER.test(text.charAt(start - 1))) start--;
    if (start < at) found.push({ start, at, end: at + host.length });
  }
  return found;
}
