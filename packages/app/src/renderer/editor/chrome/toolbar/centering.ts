/**
 * Keeps the tools over the middle of the canvas, however wide the panes beside it are, and takes their names away where
 * there is no room for them.
 */

/** Stays free behind the name. */
const NAME_GAP = 12;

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
    setLength(middle, '--slide-shift', shift);
    middle.classList.toggle('is-named', isNamed);
    setLength(start, '--name-room', nameRoom(start, middle.firstElementChild ?? end.firstElementChild));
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
    start.style.removeProperty('--name-room');
    middle.classList.remove('is-named');
  };
}

/** The name of the presentation may be as long as there is room before the next control. */
function nameRoom(start: HTMLElement, next: Element | null): number {
  const name = start.lastElementChild;
  if (!name || !next) return 0;
  return Math.max(0, next.getBoundingClientRect().left - name.getBoundingClientRect().left - NAME_GAP);
}

function setLength(element: HTMLElement, name: string, pixels: number): void {
  const length = `${Math.round(pixels)}px`;
  if (element.style.getPropertyValue(name) !== length) element.style.setProperty(name, length);
}

function widthWithNames(middle: HTMLElement): number {
  const had = middle.classList.contains('is-named');
  middle.classList.add('is-named');
  const boxes = [...middle.children].map((child) => child.getBoundingClientRect());
  if (!had) middle.classList.remove('is-named');
  const [first, last] = [boxes[0], boxes.at(-1)];
  return first && last ? last.right - first.left : 0;
}
