/** An empty frame offers to be filled: a click on its icon asks for a picture, while the rest of it is dragged as ever. */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { CanvasHits } from './intent.ts';

/** Set on the slide while a press would take up an offer. Icons can't know it: what lies over them may be drawn behind. */
const OFFERED = 'data-vq-fill-offered';

/** The icon is never too small for a pointer, however far away the slide is looked at. In pixels of the slide. */
const OFFERS = `
.vq-scene-ghost>svg{
  --vq-fill-reach:max(0px,14px * var(--vq-inverse-scale,1) - 28px);
  box-sizing:content-box;padding:calc(8px + var(--vq-fill-reach));margin:calc(-8px - var(--vq-fill-reach));
  border-radius:12px;position:relative;z-index:1}
:host([${OFFERED}]) .vq-scene-ghost>svg:hover{cursor:pointer;opacity:1;background:rgb(128 128 128 / 24%)}`;

export function offerFills(slide: ShadowRoot): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(OFFERS);
  slide.adoptedStyleSheets = [...slide.adoptedStyleSheets, sheet];
}

/** The icon under the pointer, when its object is what the pointer meets. */
export function offeredFill(
  slide: ShadowRoot,
  { x, y }: Point,
  { met, space }: CanvasHits,
): Pick<CanvasHits, 'buttonFor'> {
  const icon = slide.elementFromPoint(x, y)?.closest('.vq-scene-ghost>svg');
  const id = icon?.parentElement?.dataset.vqGhostFor;
  return id !== undefined && id === met && !space ? { buttonFor: id } : {};
}

export function showOffered(slide: ShadowRoot, isOffered: boolean): void {
  slide.host.toggleAttribute(OFFERED, isOffered);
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
