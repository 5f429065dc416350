/** Pieces of texts that come in or go out. */
import {
  TEXT_PIECE_BLOCK_CLASS,
  TEXT_PIECE_COPY_CLASS,
  TEXT_PIECE_LINE_CLASS,
  TEXT_PIECE_UNSEEN_CLASS,
} from '../vocabulary.ts';
import { rules } from './selectors.ts';

const COPY = `.${TEXT_PIECE_COPY_CLASS}`;

// A copy is as high as the line of its letters, whatever stands in it: so its middle is that of its place.
// Browsers that know no anchors leave the pieces where they are.
export const TEXT_MOTION_STYLES = rules(`
.${TEXT_PIECE_LINE_CLASS},.${TEXT_PIECE_UNSEEN_CLASS}{opacity:0}
.${TEXT_PIECE_BLOCK_CLASS}{anchor-scope:all}
${COPY}{position:absolute;left:anchor(left);top:anchor(center);translate:0 -50%;white-space:pre;pointer-events:none;user-select:none}
${COPY},${COPY} *{text-transform:none!important}
${COPY} *{line-height:0}
@supports not (anchor-name:--a){.${TEXT_PIECE_LINE_CLASS}{opacity:1}${COPY}{display:none}}
`);
