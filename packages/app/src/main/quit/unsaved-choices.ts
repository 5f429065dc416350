/**
 * Carrying out what the author chose for a presentation that can't be saved. Its page does it, since only that knows what
 * is still being typed; for a page that no longer listens the host does.
 */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Page } from '@velmora/shell/desktop-shell';
import { endingsContract } from '../../shared/contracts/endings.ts';
import { tellPage } from '../requests/page-events.ts';
import type { OpenPresentations } from '../windows/open-presentations.ts';
import type { Ending, UnsavedChoice } from './unsaved-questions.ts';

export type SendChoice = (page: Page, choice: Exclude<UnsavedChoice, 'salvage'>, ending: Ending['kind']) => void;

export interface ChoiceHost {
  readonly presentations: Pick<OpenPresentations, 'close'>;
  readonly willHear: (page: number) => boolean;
  /** Ends as it was asked: the author is asked anew when there is still something in the way. */
  readonly closeWindow: (page: number) => Promise<void>;
  readonly quit: () => void;
}

export function choiceSender({ presentations, willHear, closeWindow, quit }: ChoiceHost): SendChoice {
  const carryOut = async (page: number, discard: boolean, ending: Ending['kind']) => {
    if (discard) await presentations.close(page, { discard });
    if (ending === 'quit') quit();
    else await closeWindow(page);
  };
  return (page, choice, ending) => {
    if (willHear(page.id)) {
      tellPage(page, endingsContract.onUnsavedChoice, { choice: choice === 'retry' ? 'save' : choice, ending });
    } else {
      carryOut(page.id, choice === 'discard', ending).catch(reportUnexpectedError);
    }
  };
}
