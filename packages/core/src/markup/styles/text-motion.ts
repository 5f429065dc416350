/** Pieces of texts that come in or go out. */
import {
  TEXT_PIECE_BLOCK_CLASS,
  TEXT_PIECE_CLASS,
  TEXT_PIECE_COPY_CLASS,
  TEXT_PIECE_LINE_CLASS,
  TEXT_PIECE_UNSEEN_CLASS,
} from '../vocabulary.ts';
import { rules } from './selectors.ts';

const COPY = `.${TEXT_PIECE_COPY_CLASS}`;

// Letters are drawn for the size of what stands around them. In a heading that is another one than its own, so what comes
// between the two must not count.
// A copy is cut to its letters, as its place is. Browsers that can't do so find the middle of both, a pixel off at most.
// What lies over the edge of a column would go to the next one: there copies are no higher than their letters' size.
// Browsers that know no anchors leave the pieces where they are.
export const TEXT_MOTION_STYLES = rules(`
.${TEXT_PIECE_CLASS},.${TEXT_PIECE_LINE_CLASS},.${TEXT_PIECE_UNSEEN_CLASS},${COPY}{font-variation-settings:inherit}
.${TEXT_PIECE_LINE_CLASS}{opacity:0}
.${TEXT_PIECE_UNSEEN_CLASS}{visibility:hidden}
.${TEXT_PIECE_BLOCK_CLASS}{anchor-scope:all}
${COPY}{position:absolute;left:anchor(left);top:anchor(center);translate:0 -50%;white-space:pre;pointer-events:none;user-select:none}
${COPY},${COPY} *{text-transform:none!important}
${COPY} *{line-height:0}
@supports (text-box:trim-both text){${COPY}{top:anchor(top);translate:none;text-box:trim-both text}}
.vq-scene-columns ${COPY}{top:anchor(center);right:anchor(right);height:1em;margin-top:-.5em;line-height:1em;translate:none;text-box:normal;text-align:start;contain:size}
@supports not (anchor-name:--a){.${TEXT_PIECE_LINE_CLASS}{opacity:1}${COPY}{display:none}}
`);
