import { failureSentence } from '../../session/failure-sentences.ts';
import { runtimeNow } from './editor-page.ts';

/** Why something failed, with the names that things have in the presentation that is shown. */
export const shownFailure = (error: unknown): string => failureSentence(error, runtimeNow().snapshot);
