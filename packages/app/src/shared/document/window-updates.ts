/**
 * What a window may change by itself: words, and the elements that hold them. Everything else goes through operations,
 * which the host checks. An update is looked through before anything of it is applied.
 */
import { applyCheckedUpdate, lookIntoUpdate, type SharedDocument } from './crdt.ts';
import { NOTES, parseSharedTypeName } from './layout.ts';

/** Throws for an update that is damaged, that changes more than words, or that builds on one that never came. */
export function applyWindowUpdate(doc: SharedDocument, update: Uint8Array, origin: unknown): void {
  const { paths, isComplete } = lookIntoUpdate(doc, update);
  if (!isComplete) throw new TypeError('An update of the window is missing');
  for (const path of paths) {
    if (!holdsWords(path)) throw new TypeError(`A window can't change ${path.join('/')} by itself`);
  }
  applyCheckedUpdate(doc, update, origin);
}

function holdsWords([root, ...inside]: readonly string[]): boolean {
  if (root === 'slides') return inside.length === 2 && inside[1] === NOTES;
  const name = parseSharedTypeName(root!);
  return name !== undefined && name.part !== 'listing';
}
