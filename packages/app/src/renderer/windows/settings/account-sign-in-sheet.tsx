/** Signs in to the maker's account, over the window that asks for it. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { useEffect, useId, useRef, useState } from 'react';
import { useStore } from 'zustand';
import type { MakerAccount } from '../../../shared/contracts/maker-account.ts';
import { AccountAgreement } from '../../account/account-agreement.tsx';
import { createSignIn } from '../../account/sign-in-controller.ts';
import { SignInForm, SignInSubmitButton } from '../../account/sign-in-form.tsx';
import { DialogActions, DialogError } from '../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../kit/dialogs/modal-dialog.tsx';
import { useFullKeyboardAccess } from '../../kit/focus/full-keyboard-access.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import type { MakerAccountHost } from './maker-account-host.ts';

export interface AccountSignInSheetProps {
  readonly host: MakerAccountHost;
  /**
   * Handed to the controller, not called here. The sheet doesn't close itself after a sign-in, so
   * whoever opened it has to do that.
   */
  readonly onSignedIn: (account: MakerAccount) => void;
  readonly onClose: () => void;
}

/**
 * The sheet holds only the frame. The steps and their state live in the controller, which the form
 * and the submit button share, so both are always at the same step.
 */
export function AccountSignInSheet({ host, onSignedIn, onClose }: AccountSignInSheetProps) {
  const { title, signInPrompt, cancel } = text.settings.velmoraAccount;
  // The initializer runs on the first render only, so typing or an error doesn't start the sign-in
  // over. The controller therefore keeps the host and the callback it was given first, even if the
  // props change later.
  const [signIn] = useState(() => createSignIn({ host, words: failureSentence, onSignedIn }));
  // Subscribes to the controller's store. Once the code is sent, the agreement disappears; an
  // error goes beside the buttons.
  const { codeSent, error } = useStore(signIn.view);
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  // Without full keyboard access, -1 takes the buttons out of the Tab order, though they can still
  // be clicked.
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  // The submit button sits among the dialog's actions, outside the form, and is tied to it by this
  // id. `useId` keeps it unique in the document.
  const formId = useId();
  // Shared by the form, which attaches it to its field, and the dialog, which puts the focus there
  // on opening.
  const input = useRef<HTMLInputElement>(null);
  // The effect does nothing but return `stop` as its cleanup, so closing the sheet halfway also
  // ends the sign-in.
  useEffect(() => signIn.stop, [signIn]);
  return (
    <ModalDialog open initialFocus={input} className="flat-dialog account-sign-in-sheet" onClose={onClose}>
      <Dialog.Title>{title}</Dialog.Title>
      <div className="dialog-body is-grouped">
        <SignInForm signIn={signIn} formId={formId} prompt={signInPrompt} inputRef={input} tabIndex={tabIndex} />
        {!codeSent && <AccountAgreement openLink={host.openLink} tabIndex={tabIndex} />}
      </div>
      <DialogActions status={<DialogError message={error} />}>
        <button
          type="button"
          className="button"
          tabIndex={tabIndex}
          data-info-title={text.dialog.cancel}
          data-info={cancel.info}
          onClick={onClose}
        >
          {text.dialog.cancel}
        </button>
        <SignInSubmitButton signIn={signIn} formId={formId} tabIndex={tabIndex} />
      </DialogActions>
    </ModalDialog>
  );
}
