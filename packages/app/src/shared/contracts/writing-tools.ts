/** What a window asks of the writing model. Nothing is written by it: the page changes the words once its author agrees. */
import type { RevisableBlock, SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import type { RevisionKind } from '@velmora/core/ai/text-revision/revision-prompt';
import type { TextReplacementTarget } from '@velmora/core/edits/operations';
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export interface TextRevisionRequest extends SessionRequest {
  readonly slideId: string;
  /** Null for the presenter's notes. */
  readonly objectId: string | null;
  readonly kind: RevisionKind;
  /** The one to translate into. */
  readonly language?: string;
  /** Without them the whole text is revised. */
  readonly words?: SelectedWords;
}

export interface TextRevision {
  /** The Markdown that was revised. */
  readonly before: string;
  readonly direction?: 'ltr' | 'rtl';
  /** All that was looked at, with what would change. */
  readonly paragraphs: readonly RevisedParagraph[];
  /** How many had to stay as they were. */
  readonly left: number;
}

export type RevisedParagraph = Omit<RevisableBlock, 'start' | 'end'> & {
  readonly edits: TextReplacementTarget['replacements'];
};

export interface Proofreading {
  readonly targets: readonly TextReplacementTarget[];
  /** How many paragraphs had to stay as they were. */
  readonly left: number;
}

export const writingToolsContract = {
  reviseText: invoke<(request: TextRevisionRequest) => TextRevision>('revise-text'),
  /** Notes to be added to those that are there. */
  draftNotes:
    invoke<(request: SessionRequest & { readonly slideId: string }) => { readonly notes: string }>('draft-notes'),
  proofreadPresentation: invoke<(request: SessionRequest) => Proofreading>('proofread-presentation'),
  /** Nobody waits for the window's last revision any more. */
  stopRevision: invoke<() => void>('stop-revision'),
};
