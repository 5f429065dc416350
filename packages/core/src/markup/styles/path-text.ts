/** Words along a path. The same words in straight lines lie under them, for whoever types there. */
import { SCENE_BASELINE_SIZE_SCALE } from '../../objects/paint/type-sizes.ts';
import { PATH_COPY_CLASS, PATH_SLANT_CLASS, PATH_TEXT_CLASS } from '../vocabulary.ts';
import { inRoot, rules } from './selectors.ts';
import { CODE_FONT_CSS } from './text-content.ts';

/**
 * The mere presence of the editing attribute decides, not its value, so an element matches either
 * this selector or the next, never both.
 */
const RESTING = `.${PATH_TEXT_CLASS}:not([data-vq-text-editing])`;
const EDITED = `.${PATH_TEXT_CLASS}[data-vq-text-editing]`;
const LINE = '.vq-path-text-line';

/**
 * Resting words are hidden by visibility, which keeps their layout; display:none takes the curved
 * lines away during editing. Order matters among rules of equal weight: the slant class must
 * follow the italic one to undo it, and the print rule must follow display:none to bring the copy
 * back.
 */
export const PATH_TEXT_STYLES = rules(`
${inRoot(RESTING, '.vq-scene-text-content')}{visibility:hidden}
${inRoot(EDITED, LINE)}{display:none}
${LINE}{position:absolute;left:0;top:0;overflow:visible;pointer-events:none;text-rendering:geometricPrecision;text-transform:none}
${LINE} *{text-transform:none!important}
.vq-path-text-words{white-space:pre}
.vq-path-italic{font-style:italic}
.vq-path-strikethrough{text-decoration-line:line-through}
.vq-path-code{${CODE_FONT_CSS}}
.vq-path-superscript{font-size:${SCENE_BASELINE_SIZE_SCALE}em;baseline-shift:super}
.vq-path-subscript{font-size:${SCENE_BASELINE_SIZE_SCALE}em;baseline-shift:sub}
.vq-path-weight{font-weight:var(--vq-word-weight)}
.${PATH_SLANT_CLASS}{font-style:normal}
.${PATH_COPY_CLASS}{display:none}
@media print{.${PATH_COPY_CLASS}{display:inline;fill:currentColor;fill-opacity:.004}}
`);
