/**
 * The one stylesheet of slides. Markup carries only what differs from object to object; whatever is the same for all
 * stands here. The order is behaviour: among rules of equal weight the later one wins.
 */
import { CODE_STYLES } from './code.ts';
import { DRAWING_STYLES } from './drawings.ts';
import { GHOST_STYLES } from './ghosts.ts';
import { LINK_AND_COUNTER_STYLES } from './links-and-counters.ts';
import { MEDIA_STYLES } from './media.ts';
import { OBJECT_STYLES } from './objects.ts';
import { PATH_TEXT_STYLES } from './path-text.ts';
import { SLIDE_STYLES } from './slide.ts';
import { TABLE_STYLES } from './tables.ts';
import { TEXT_CONTENT_STYLES } from './text-content.ts';
import { TEXT_MODEL_STYLES } from './text-models.ts';
import { TEXT_MOTION_STYLES } from './text-motion.ts';

export const MATERIALIZED_SCENE_CSS = [
  SLIDE_STYLES,
  OBJECT_STYLES,
  LINK_AND_COUNTER_STYLES,
  TEXT_MODEL_STYLES,
  TEXT_CONTENT_STYLES,
  TEXT_MOTION_STYLES,
  PATH_TEXT_STYLES,
  CODE_STYLES,
  TABLE_STYLES,
  MEDIA_STYLES,
  DRAWING_STYLES,
  GHOST_STYLES,
].join('\n');
