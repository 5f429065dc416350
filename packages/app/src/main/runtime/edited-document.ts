/** What a window can do to whatever it shows: its slides, or the pages of their theme. */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { DocumentState } from '../../shared/contracts/runtime.ts';
import type { DocumentUpdate } from '../../shared/contracts/runtime-edits.ts';
import type { HistoryOutcome } from '../history/session-history.ts';
import type { EditOutcome, EditRequest } from './editing-session/session.ts';

export interface EditedDocument {
  readonly documentState: DocumentState;
  mutate(request: EditRequest): Promise<EditOutcome>;
  /** @returns the last update that was dealt with */
  applyDocumentUpdate(update: Omit<DocumentUpdate, 'sessionId' | 'theme'>): Promise<number>;
  select(selection: CompositeSelection): void;
  cancelEdit(edit: string): Promise<HistoryOutcome>;
  /** Publishes all that was typed. */
  showTyping(): void;
  /** The window edits words in this document from now on. */
  replaceCopy(above: number): void;
}
