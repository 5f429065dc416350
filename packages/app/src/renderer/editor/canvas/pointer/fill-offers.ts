/** An empty frame offers to be filled: a click on its icon asks for a picture, while the rest of it is dragged as ever. */

/** The icon is never too small for a pointer, however far away the slide is looked at. In pixels of the slide. */
const OFFERS = `
.vq-scene-ghost>svg{
  --vq-fill-reach:max(0px,14px * var(--vq-inverse-scale,1) - 28px);
  box-sizing:content-box;padding:calc(8px + var(--vq-fill-reach));margin:calc(-8px - var(--vq-fill-reach));
  border-radius:12px;position:relative;z-index:1;cursor:pointer}
.vq-scene-ghost>svg:hover{opacity:1;background:rgb(128 128 128 / 24%)}`;

export function offerFills(slide: ShadowRoot): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(OFFERS);
  slide.adoptedStyleSheets = [...slide.adoptedStyleSheets, sheet];
}

/** The object whose icon was pressed. */
export function offeredFill(event: Event): string | undefined {
  const icon = event.composedPath().find((node) => node instanceof SVGSVGElement);
  const ghost = icon?.parentElement;
  return ghost?.matches('.vq-scene-ghost') ? ghost.dataset.vqGhostFor : undefined;
}

/** A picture that is still to be made of its description isn't chosen by hand: its frame offers nothing. */
export function withdrawnFills(slide: ShadowRoot): (objectIds: readonly string[]) => void {
  const sheet = new CSSStyleSheet();
  slide.adoptedStyleSheets = [...slide.adoptedStyleSheets, sheet];
  let known = '';
  return (objectIds) => {
    const ghosts = objectIds.map((id) => `[data-vq-ghost-for="${CSS.escape(id)}"]`).join();
    if (ghosts === known) return;
    known = ghosts;
    sheet.replaceSync(ghosts && `:is(${ghosts}){background:rgb(128 128 128 / 14%)}:is(${ghosts})>*{visibility:hidden}`);
  };
}
