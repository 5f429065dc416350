/**
 * What the writer puts between blocks, and the markers of its lists, so that every block reads back as one of its own.
 */
export type ListKind = 'bullet' | 'ordered';

/**
 * The block before: the opening paragraph of an item that has no words and isn't written, a list, a paragraph with
 * words, or anything else.
 */
export type PrecedingBlock = 'opening' | 'list' | 'words' | 'other';

export interface FollowingList {
  readonly kind: ListKind;
  readonly start: number;
  /** Its first line holds nothing but a marker. */
  readonly bare: boolean;
}

/** What stands between two blocks; `list` is given when the second one is a list. */
export function markdownBlockSeparator(preceding: PrecedingBlock, list?: FollowingList): string {
  // Bare markers in one line would be a rule: `- - -`.
  if (preceding === 'opening') return list?.bare ? '\n' : '';
  const interrupts = list && !list.bare && (list.kind === 'bullet' || list.start === 1);
  return interrupts && preceding !== 'other' ? '\n' : '\n\n';
}

/** The marker of a list item with the blank behind it. */
export function listItemMarker(kind: ListKind, number: number, alternate: boolean): string {
  if (kind === 'bullet') return alternate ? '* ' : '- ';
  return alternate ? `${number}) ` : `${number}. `;
}

/** Whether a list takes the other marker of its kind: right behind a list with the usual one it would go on with that. */
export function takesAlternateMarker(
  kind: ListKind,
  preceding: { readonly kind: ListKind; readonly alternate: boolean } | undefined,
): boolean {
  return preceding?.kind === kind && !preceding.alternate;
}
