/**
 * Objects, groups and wipes. On the editor's canvas only objects take the pointer: what is wrapped around them lets it
 * through. The rules that give it back have no weight, so that an object's own rules win.
 */
import {
  LAYER_ATTRIBUTE,
  POINTER_TARGET_CLASS,
  RASTER_LAYER_CLASS,
  SHADOW_COPY,
  TILTED_CLASS,
  UNSEEN_LAYER_CLASS,
  WIPE_HOLD_CLASS,
  WIPE_PAINT_CLASS,
  WIPE_REGION_CLASS,
} from '../vocabulary.ts';
import { OWN_WINDOW, rules } from './selectors.ts';

const [REGION, HOLD, PAINT] = [`.${WIPE_REGION_CLASS}`, `.${WIPE_HOLD_CLASS}`, `.${WIPE_PAINT_CLASS}`];
const TARGET = `.${POINTER_TARGET_CLASS}`;
const UNSEEN = `.${UNSEEN_LAYER_CLASS}`;
const DRAWING = 'svg:not(.vq-path-text-line)';
const OUTLINED_WORDS =
  '[style*="text-stroke-width"] :is(.vq-scene-text-content,.vq-table-cell-text,.vq-path-text-words)';
/** Lines lose their weight in a PDF when they are seen in perspective. What a filter draws is a picture, which keeps it. */
const TILTED_LINES = `@media print{.${TILTED_CLASS} :is(${DRAWING},${OUTLINED_WORDS}){filter:opacity(1)}}`;

export const OBJECT_STYLES = rules(`
.vq-scene-object{position:absolute;left:0;top:0}
.vq-scene-group{position:absolute;left:0;top:0;width:1px;height:1px}
.vq-scene-wipe{position:absolute;left:0;top:0;pointer-events:none}
:where(.vq-scene-wipe>*){pointer-events:auto}
.vq-wipe-counter{position:absolute;left:0;top:0;pointer-events:none}
:where(.vq-wipe-counter>*){pointer-events:auto}
${REGION},${HOLD}{position:absolute;left:0;top:0;pointer-events:none}
${HOLD}{transform-origin:0 0}
${PAINT}{position:absolute;inset:0;pointer-events:none}
:where(${PAINT}>*){pointer-events:auto}
:where(:is(.vq-scene-media.is-masked,.vq-shape-hits,.vq-scene-path)>${REGION}>${HOLD}>${PAINT}>*){pointer-events:none}
.vq-scene-object:has(>${TARGET}){pointer-events:none}
:is(.vq-scene-wipe,.vq-wipe-counter) ${TARGET}{pointer-events:auto}
.vq-cast-growth{position:absolute;inset:0}
${UNSEEN}{position:absolute;margin:0;pointer-events:none;z-index:-2}
${UNSEEN}>*{position:absolute;inset:0;opacity:0}
${TARGET}{position:absolute;inset:0}
.vq-object-paint,.vq-object-layer{position:absolute;inset:0}
.vq-object-layer{isolation:isolate}
[${LAYER_ATTRIBUTE}="${SHADOW_COPY}"]{z-index:-2}
@media screen{.${RASTER_LAYER_CLASS}{transform:translateZ(0px);will-change:transform}}
${OWN_WINDOW}{position:absolute;inset:0;margin:0;pointer-events:none}
.vq-image-filters,.vq-text-filters{position:absolute}
.vq-text-filters{color:#000}
.is-clip-source{background:transparent!important;background-image:none!important;border-color:transparent!important;box-shadow:none!important;filter:none!important}
.is-clip-source>*{opacity:0}
${TILTED_LINES}
`);
