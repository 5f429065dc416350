/** Pictures, videos, and what stands in for them. */
import { IMAGE_LAYERS_CLASS } from '../vocabulary.ts';
import { rules } from './selectors.ts';

/**
 * A masked element lets the pointer through, and its mask takes it back, so only the masked area
 * reacts. A placeholder's icon is a quarter of its box within limits: 200px gives 50px, 80px gives
 * 30px, 400px gives 88px.
 */
export const MEDIA_STYLES = rules(`
.vq-scene-media{background:transparent}
.vq-scene-media{overflow:hidden}
.vq-scene-media.is-masked{pointer-events:none}
.vq-media-mask{position:absolute;inset:0;overflow:hidden;pointer-events:auto}
.${IMAGE_LAYERS_CLASS}{position:absolute;inset:0}
.vq-scene-media img{position:absolute;display:block;max-width:none}
.vq-scene-placeholder{width:100%;height:100%;display:flex;align-items:center;justify-content:center;background:var(--color-background);color:var(--color-muted)}
.vq-scene-placeholder svg{width:25%;height:25%;min-width:30px;min-height:30px;max-width:88px;max-height:88px;fill:none;stroke:currentColor;stroke-width:1.75}
`);
