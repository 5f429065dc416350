/**
 * Links over objects and in words, and the wheels of counters that roll. Wheels are boxes, which words from right to left
 * would put in their own order: the digits of a number never are.
 */
import { inRoot, rules } from './selectors.ts';

/**
 * On a screen, links in words lie over whatever takes the pointer there. On paper they are drawn where they stand in their
 * text, which is the order in which readers of a PDF find and copy words.
 */
const PRINTED_LINKS = '@media print{.vq-inline-link{position:static}}';

/** Words lie over the link of their object and let the pointer through, except on links of their own. */
const RESTING = '[data-vq-object]:not([data-vq-text-editing])';
const LINKED_WORDS = inRoot(RESTING, '.vq-scene-text-content:has(~.vq-object-link)');

export const LINK_AND_COUNTER_STYLES = rules(`
.vq-wheel-run{white-space:nowrap;direction:ltr;unicode-bidi:isolate}
.vq-wheel{display:inline-block;position:relative;height:1em;overflow:hidden;vertical-align:top}
.vq-wheel-rest{visibility:hidden}
.vq-wheel-strip{position:absolute;left:0;top:0}
.vq-figure-mark{font-variant-numeric:normal}
.vq-object-link{position:absolute;inset:0;pointer-events:auto}
.vq-inline-link{position:relative;z-index:1;color:var(--vq-link-color,var(--color-link,var(--color-text)));text-decoration-line:underline}
${PRINTED_LINKS}
.vq-inline-link:has(.vq-inline-link){text-decoration-line:none}
${LINKED_WORDS}{position:relative;z-index:1;pointer-events:none}
${LINKED_WORDS} .vq-inline-link{pointer-events:auto}
.vq-inline-link *{color:inherit!important}
${inRoot('.vq-scene-text', ':is(.vq-object-fill,.vq-object-stroke)')}{z-index:-1}
`);
