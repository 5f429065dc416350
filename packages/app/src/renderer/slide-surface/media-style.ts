/** How media look while they play on a slide: over their still, below their outline. */
import { STRUCK_CAMERA_PATHS } from '@velmora/core/markup/media-placeholder';

const lines = STRUCK_CAMERA_PATHS.map((path) => `<path d="${path}"/>`).join('');
/**
 * Serves as a mask, of which only the opacity counts: the black of the strokes is never seen, and
 * the colour comes from `currentColor` behind it.
 */
const struckCamera =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="#000" stroke-width="1.75" ' +
  `stroke-linecap="round" stroke-linejoin="round">${lines}</svg>`;

/**
 * The drawing is encoded because its `#` would otherwise end the data address. Videos without flip
 * properties stand unmirrored, by the fallback of 1.
 */
export const MEDIA_CSS = `
.vq-scene-media [hidden]{display:none}
.vq-scene-media .vq-object-stroke{z-index:1}
[data-vq-play-failed] .vq-scene-placeholder svg>*{visibility:hidden}
[data-vq-play-failed] .vq-scene-placeholder svg{background:currentColor;mask:url('data:image/svg+xml,${encodeURIComponent(struckCamera)}') center/contain no-repeat}
.vq-present-video{position:absolute;inset:0;width:100%;height:100%;max-width:none;object-fit:fill;scale:var(--vq-video-flip-x,1) var(--vq-video-flip-y,1)}`;
