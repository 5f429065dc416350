/** What is copied from the interface is what one reads: without the invisible marks around values. */
import { withoutValueMarks } from '@velmora/core/interface/text/phrases';

/** Editors and fields copy in their own way. */
const COPIES_ITSELF = 'input, textarea, [contenteditable="true"], [data-own-copy]';

export function installCopyCleaning(page: Window): () => void {
  const copy = (event: ClipboardEvent) => {
    const [target] = event.composedPath();
    // Leaves alone a copy that another listener has already handled.
    if (event.defaultPrevented || !event.clipboardData || (target instanceof Element && target.closest(COPIES_ITSELF)))
      return;
    const selection = page.getSelection();
    // The event's target may lie outside of a field that holds the selection, so the ranges are
    // asked too.
    if (!selection || selection.rangeCount === 0 || selectedRanges(selection).some(isInOwnCopy)) return;
    const selected = selection.toString();
    const clean = withoutValueMarks(selected);
    // Taking over gives plain text alone; without marks the browser copies, formatting included.
    if (clean === selected) return;
    event.clipboardData.setData('text/plain', clean);
    // The browser uses the data set above only if its own copying is cancelled.
    event.preventDefault();
  };
  page.addEventListener('copy', copy);
  return () => page.removeEventListener('copy', copy);
}

function selectedRanges(selection: Selection): readonly Range[] {
  return Array.from({ length: selection.rangeCount }, (_, index) => selection.getRangeAt(index));
}

/**
 * A range within a single text node has that node as its container, and only elements have
 * `closest`.
 */
function isInOwnCopy({ commonAncestorContainer: node }: Range): boolean {
  return Boolean((node instanceof Element ? node : node.parentElement)?.closest(COPIES_ITSELF));
}
