/**
 * Applies what other people send before the host does. A few kilobytes can be made so that applying them takes minutes,
 * and nothing in them tells.
 */
import { applyCheckedUpdate, documentOfState, type SharedDocument } from '../../../shared/document/crdt.ts';
import { answerRequests } from '../answer-requests.ts';
import type { UpdateTrialWork } from './work.ts';

let copy: SharedDocument | undefined;

answerRequests<UpdateTrialWork>({
  tryUpdate({ update, state }) {
    if (state) copy = documentOfState(state);
    if (!copy) return false;
    applyCheckedUpdate(copy, update, 'room');
    return true;
  },
  follow({ update }) {
    if (copy) applyCheckedUpdate(copy, update, 'host');
  },
});
