/**
 * Rows of keys and gestures on their way from a control to the info view: written into an attribute of the control and
 * read from there. The same text gives the same rows again, so that nothing renders anew while the pointer moves.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';

const KEYS = 'data-info-keys';
const MORE_KEYS = 'data-info-more-keys';

/** The value of the attribute; nothing for no rows. */
export function encodeInfoRows(...lists: readonly (readonly InfoRow[] | undefined)[]): string | undefined {
  const rows = lists.flatMap((list) => list ?? []);
  return rows.length > 0 ? JSON.stringify(rows) : undefined;
}

/** The rows of a holder of help, then those that it or the control inside it adds. */
export function infoRows(holder: Element, control: Element): readonly InfoRow[] {
  const own = control === holder ? [] : readRows(control.getAttribute(MORE_KEYS));
  return [...readRows(holder.getAttribute(KEYS)), ...readRows(holder.getAttribute(MORE_KEYS)), ...own];
}

const read = new BoundedCache<string, readonly InfoRow[]>(500);

function readRows(text: string | null): readonly InfoRow[] {
  return text ? read.get(text, (rows) => JSON.parse(rows) as readonly InfoRow[]) : [];
}
