/**
 * Tables. Their lines are borders of the cells, unless they are dashed: then each cell holds a drawing of them, which lies
 * over the colours of all cells, because a dash reaches into the next one. Words lie over the borders and aren't moved by
 * them. A drawing of its own for the lines of each cell, placed over it, would look the same and make large tables slow.
 */
import { TABLE_LINES_CLASS } from '../vocabulary.ts';
import { rules } from './selectors.ts';
import { BOLD_BLOCK_WEIGHT_CSS, CODE_FONT_CSS } from './text-content.ts';

const TABLE = '.vq-scene-table';
const CELL = ':is(td,th)';
const WEIGHT = 'var(--vq-table-stroke-weight)';
const LINE = `${WEIGHT} solid var(--vq-table-stroke)`;
const OVERLAY = 'content:"";position:absolute;inset:0;pointer-events:none';
const lined = (gridlines: 'all' | 'horizontal') => `${TABLE}[data-gridlines="${gridlines}"]:not([data-grid-pattern])`;

export const TABLE_STYLES = rules(`
${TABLE}{overflow:hidden;height:auto!important}
${TABLE} table{direction:var(--vq-table-direction,ltr);width:100%;table-layout:fixed;border-collapse:separate;border-spacing:0}
${TABLE} ${CELL}{padding:0;vertical-align:top;font-weight:inherit;text-align:inherit}
.vq-table-cell-content{display:flex;flex-direction:column;justify-content:var(--vq-table-vertical-align);padding:var(--vq-table-inset);overflow:hidden}
.vq-table-cell-text{display:block;flex-shrink:0;white-space:pre-wrap;overflow-wrap:anywhere;direction:var(--vq-table-direction,ltr)}
${lined('all')} ${CELL}{border-right:${LINE};border-bottom:${LINE}}
${lined('horizontal')} ${CELL}{border-bottom:${LINE}}
${lined('all')} .vq-table-cell-content{margin:0 calc(-1*${WEIGHT}) calc(-1*${WEIGHT}) 0}
${lined('horizontal')} .vq-table-cell-content{margin-bottom:calc(-1*${WEIGHT})}
${TABLE}[data-grid-pattern]{isolation:isolate}
${TABLE}[data-grid-pattern] ${CELL}{position:relative}
${lined('all')}::after{${OVERLAY};border-top:${LINE};border-left:${LINE}}
${lined('horizontal')}::after{${OVERLAY};border-top:${LINE}}
.${TABLE_LINES_CLASS}{position:absolute;z-index:1;left:0;top:0;width:100%;height:100%;overflow:visible;pointer-events:none;fill:none;stroke:var(--vq-table-stroke);stroke-width:var(--vq-table-stroke-weight);stroke-linecap:round;stroke-linejoin:miter}
.${TABLE_LINES_CLASS} svg{overflow:visible}
${TABLE}[data-alternating-rows="true"] tr:nth-child(even)>${CELL}{background:color-mix(in srgb,currentColor 5%,transparent)}
${TABLE}[data-header-row="true"] tr:first-child>${CELL},${TABLE}[data-header-column="true"] tr>${CELL}:first-child{font-weight:${BOLD_BLOCK_WEIGHT_CSS};background:color-mix(in srgb,currentColor 10%,transparent)}
.vq-table-cell-text em{font-style:italic}
.vq-table-cell-text mark{background:none}
.vq-table-cell-text code{${CODE_FONT_CSS}}
`);
