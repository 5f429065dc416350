/** Ghosts of empty placeholders, and what is read aloud in place of drawings. */
import { CHART_PRESS_CLASS } from '../vocabulary.ts';
import { rules } from './selectors.ts';

/** In slide pixels. */
const GHOST = { gap: 12, fontSize: 24, lineHeight: '30px', icon: 56 } as const;

/**
 * A ghost's width has to be worked out, because it is positioned absolutely and so takes no part
 * in the flow of the text. Over columns it fills the first one: with a width of 400px, insets of
 * 10px, two columns and a gutter of 20px, that is (400 - 20 - 20) / 2 = 180px. The centre and end
 * rules win over flex-start by their second class, not by order. Ghosts of text go away while
 * their text is edited.
 */
export const GHOST_STYLES = rules(`
.vq-scene-ghost{position:absolute;inset:0;box-sizing:border-box;display:flex;flex-direction:column;gap:${GHOST.gap}px;align-items:center;justify-content:center;background:rgb(128 128 128/14%);color:var(--color-muted);font:500 ${GHOST.fontSize}px/${GHOST.lineHeight} var(--font-body);user-select:none}
.vq-scene-ghost svg{width:${GHOST.icon}px;height:${GHOST.icon}px;opacity:.6}
.vq-ghost-text{position:absolute;align-self:flex-start;opacity:.38;user-select:none;pointer-events:auto}
.vq-ghost-text.vq-line-center{align-self:center}
.vq-ghost-text.vq-line-end{align-self:flex-end}
.vq-scene-text-content>[data-vq-ghost-for]{margin:0}
.vq-scene-one-line>[data-vq-ghost-for]{white-space:pre}
.vq-scene-text-content:not(.vq-scene-one-line)>[data-vq-ghost-for]{max-width:calc(100% - 2 * var(--vq-text-inset,0px))}
.vq-scene-columns>[data-vq-ghost-for]{top:calc(var(--vq-padding-top) + var(--vq-text-inset,0px));inset-inline-start:var(--vq-text-inset,0px);width:calc((100% - 2 * var(--vq-text-inset,0px) - (var(--vq-column-count) - 1) * var(--vq-column-gutter)) / var(--vq-column-count))}
[data-vq-text-editing] [data-vq-ghost-for]{display:none}
.vq-description{position:absolute;inset:0;pointer-events:none}
.${CHART_PRESS_CLASS}{position:absolute;pointer-events:auto}
`);
