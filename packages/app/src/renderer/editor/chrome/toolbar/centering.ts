/**
 * Keeps the tools over the middle of the canvas, however wide the panes beside it are, and takes their names away where
 * there is no room for them.
 */

export const TOOLBAR_LAYOUT = 'toolbar-layout';

/** @returns what ends it */
export function centerTools(header: HTMLElement): () => void {
  const [start, middle, end] = [...header.children] as [HTMLElement, HTMLElement, HTMLElement];
  /** The width of the tools with their names, once it was measured. */
  let natural = 0;

  const place = (): void => {
    const style = getComputedStyle(header);
    const excess = (section: HTMLElement, width: string): number =>
      Math.max(0, section.offsetWidth - (parseFloat(style.getPropertyValue(width)) || 0));
    const shift = (excess(end, '--toolbar-end') - excess(start, '--toolbar-start')) / 2;
    if (natural === 0) natural = widthWithNames(middle);
    const { paddingLeft, paddingRight } = getComputedStyle(middle);
    const room = middle.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
    const isNamed = natural > 0 && natural + 2 * Math.abs(shift) <= room;
    const wanted = `${Math.round(shift)}px`;
    if (
      middle.style.getPropertyValue('--slide-shift') === wanted &&
      middle.classList.contains('is-named') === isNamed
    ) {
      return;
    }
    middle.style.setProperty('--slide-shift', wanted);
    middle.classList.toggle('is-named', isNamed);
    header.dispatchEvent(new Event(TOOLBAR_LAYOUT));
  };
  const measureAnew = (): void => {
    natural = 0;
    place();
  };

  const sizes = new ResizeObserver(place);
  for (const section of [start, middle, end]) sizes.observe(section);
  const tools = new MutationObserver(measureAnew);
  tools.observe(middle, { childList: true, subtree: true });
  document.fonts.addEventListener('loadingdone', measureAnew);
  place();
  return () => {
    sizes.disconnect();
    tools.disconnect();
    document.fonts.removeEventListener('loadingdone', measureAnew);
    middle.style.removeProperty('--slide-shift');
    middle.classList.remove('is-named');
  };
}

function widthWithNames(middle: HTMLElement): number {
  const had = middle.classList.contains('is-named');
  middle.classList.add('is-named');
  const boxes = [...middle.children].map((child) => child.getBoundingClientRect());
  if (!had) middle.classList.remove('is-named');
  const [first, last] = [boxes[0], boxes.at(-1)];
  return first && last ? last.right - first.left : 0;
}
