/**
 * The words that a writing tool is working on, or has revised: they are shown beside the text until their author keeps
 * the changes or doesn't. There is one at a time.
 */
import type { SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import type { RevisionKind } from '@velmora/core/ai/text-revision/revision-prompt';
import { createStore } from 'zustand/vanilla';
import type { TextRevision } from '../../../shared/contracts/writing-tools.ts';
import type { PopoverAnchor } from '../../kit/popover/placement.ts';

export interface RevisionPreview {
  readonly sessionId: string;
  readonly slideId: string;
  /** Null for the presenter's notes. */
  readonly objectId: string | null;
  /** Absent for the whole text. */
  readonly words?: SelectedWords;
  readonly kind: RevisionKind;
  /** The one to translate into, once it is chosen. */
  readonly language?: string;
  readonly anchor: PopoverAnchor;
  /** Absent while the model is at work. */
  readonly revision?: TextRevision;
}

export const textRevisions = createStore<{ readonly preview: RevisionPreview | null }>(() => ({ preview: null }));
