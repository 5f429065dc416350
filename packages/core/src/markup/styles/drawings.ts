/** Shapes, paths, lines and icons, and what the pointer finds of them on the editor's canvas. */
import { WIPE_PAINT_CLASS } from '../vocabulary.ts';
import { inRoot, rules } from './selectors.ts';

/** In pixels of the screen. */
export const AUDIO_MARKER_SIZE = 60;
const UNPLAYABLE_SIGN_SIZE = 32;

const HITS = '.vq-shape-hits';
/** What has the fill and the border of a box shape: its element, or a layer of it. */
const BOX = `[data-vq-type="shape"],[data-vq-type="shape"] :is(.vq-object-paint,.${WIPE_PAINT_CLASS})`;
/**
 * The pointer finds these although nobody sees them. Where they were only without paint, the browser went through those
 * of every shape in each frame in which something moves.
 */
const UNSEEN = '.vq-shape-hit>*';
const INVERSE_SCALE = 'var(--vq-inverse-scale,1)';

export const DRAWING_STYLES = rules(`
${inRoot('.vq-scene-icon', 'svg:not(.vq-text-filters)')}{display:block;width:100%;height:100%}
.vq-scene-audio{width:calc(${AUDIO_MARKER_SIZE}px * ${INVERSE_SCALE});height:calc(${AUDIO_MARKER_SIZE}px * ${INVERSE_SCALE});border-radius:50%;background:#55585e;display:flex;align-items:center;justify-content:center}
.vq-scene-audio>svg{display:block;width:58%;height:58%;pointer-events:none}
.vq-scene-unplayable{position:absolute;top:calc(8px * ${INVERSE_SCALE});left:calc(8px * ${INVERSE_SCALE});width:calc(${UNPLAYABLE_SIGN_SIZE}px * ${INVERSE_SCALE});height:calc(${UNPLAYABLE_SIGN_SIZE}px * ${INVERSE_SCALE});border-radius:50%;background:#55585e;color:#fff;display:flex;align-items:center;justify-content:center;pointer-events:none}
.vq-scene-unplayable>svg{width:62%;height:62%;fill:none;stroke:currentColor;stroke-width:1.75}
${BOX}{background-origin:border-box}
.vq-shape-ellipse{border-radius:50%}
.vq-shape-text{position:absolute;inset:min(var(--vq-shape-inset,0px),50%)}
${HITS},${HITS} .vq-shape-fill,${inRoot(HITS, '.vq-object-link')},${HITS} .vq-shape-text-body{pointer-events:none}
.vq-shape-hit{position:absolute;overflow:visible;fill:none;stroke:none;pointer-events:none}
${UNSEEN}{visibility:hidden}
.vq-shape-hit-body{stroke:none;pointer-events:none}
.vq-shape-hit-line{fill:none;stroke-width:calc(var(--vq-hit-stroke,0px) + 8px * ${INVERSE_SCALE});stroke-linejoin:round;pointer-events:stroke}
:is(.vq-shape-filled,[data-vq-hit-body])>.vq-shape-hit>.vq-shape-hit-body{pointer-events:fill}
.vq-shape-worded .vq-shape-text-body,${HITS}[data-vq-text-editing="true"] .vq-shape-text-body{pointer-events:auto}
.vq-scene-path{pointer-events:none}
.vq-path-fill{pointer-events:auto}
.vq-path-stroke{pointer-events:none}
.vq-path-stroke path{pointer-events:stroke}
.vq-scene-line-object{pointer-events:none}
.vq-scene-line{position:absolute;inset:0;width:100%;height:100%;overflow:visible;pointer-events:none}
.vq-scene-line :is(line,path){pointer-events:stroke}
.vq-scene-line polygon{pointer-events:fill}
`);
