/** A script that tells whether the slides of a window are drawn: the second one is to be seen in small. */
export const SLIDES_ARE_DRAWN = `(() => {
  const slide = document.querySelectorAll('.scene-thumbnail-slide')[1];
  return Boolean(slide?.matches('img') || slide?.shadowRoot?.querySelector('section'));
})()`;
