/**
 * Words with the elements around them, put into one another. Neighbours that share their outer elements stand in one,
 * so that an underline doesn't break between them.
 */
import { printAttributes, type Markup, type MarkupElement } from '../write.ts';

export interface RunItem {
  /** Empty elements, from the outside in. */
  readonly wrappers: readonly MarkupElement[];
  readonly words: Markup;
}

export function nestedRuns(items: readonly RunItem[]): Markup[] {
  const starts = new Map<MarkupElement, string>();
  function startTagOf(wrapper: MarkupElement | undefined): string | undefined {
    if (!wrapper) return undefined;
    const start = starts.get(wrapper) ?? `${wrapper.tag}${printAttributes(wrapper.attributes)}`;
    starts.set(wrapper, start);
    return start;
  }

  /** The items from one index to another, without so many of their outer elements. */
  function nested(from: number, to: number, depth: number): Markup[] {
    const markup: Markup[] = [];
    for (let index = from; index < to;) {
      const { wrappers, words } = items[index]!;
      const wrapper = wrappers[depth];
      const start = startTagOf(wrapper);
      const sharesIt = (item: RunItem) => wrapper !== undefined && startTagOf(item.wrappers[depth]) === start;
      let end = index + 1;
      while (end < to && sharesIt(items[end]!)) end += 1;
      markup.push(wrapper ? { ...wrapper, children: nested(index, end, depth + 1) } : words);
      index = end;
    }
    return markup;
  }
  return nested(0, items.length, 0);
}
