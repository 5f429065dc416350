/** Applies updates to a copy of a shared document before the host does. */
import { applyCheckedUpdate, newSharedDocument, type SharedDocument } from '../../../shared/document/crdt.ts';
import { answerRequests } from '../answer-requests.ts';
import type { UpdateTrialWork } from './work.ts';

let copy: SharedDocument | undefined;

answerRequests<UpdateTrialWork>({
  take({ update, state }) {
    if (state) {
      copy = newSharedDocument(false);
      applyCheckedUpdate(copy, state, 'host');
    }
    if (!copy) return 'has-no-copy';
    try {
      applyCheckedUpdate(copy, update, 'trial');
      return 'taken';
    } catch {
      copy = undefined; // may hold half of it
      return 'refused';
    }
  },
});
