/**
 * How high tables stand on the slide. A table grows with its words, past the frame that the document knows, and what is
 * drawn around it for the others has to follow.
 */

export type TableHeights = ReadonlyMap<string, number>;

/**
 * Tells the heights now and whenever they change, in units of the slide. Tables that aren't on the slide are left out.
 *
 * @param slide the root of the slide's markup
 * @returns what ends it
 */
export function measurePresenceTables(
  slide: ShadowRoot,
  ids: readonly string[],
  show: (heights: TableHeights) => void,
): () => void {
  let tables = new Map<string, HTMLElement>();
  const measure = (): void => {
    show(new Map([...tables].flatMap(([id, { offsetHeight }]) => (offsetHeight > 0 ? [[id, offsetHeight]] : []))));
  };
  const sizes = new ResizeObserver(measure);
  const find = (): void => {
    const found = new Map(
      ids.flatMap((id) => {
        const table = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(id)}"]`);
        return table ? [[id, table]] : [];
      }),
    );
    sizes.disconnect();
    tables = found;
    for (const table of tables.values()) sizes.observe(table);
    measure();
  };
  const changes = new MutationObserver(find);
  changes.observe(slide, { childList: true, subtree: true });
  find();
  return () => {
    changes.disconnect();
    sizes.disconnect();
  };
}
