/*
 * Draws signing in as one form with two steps, the address and then the code; codeSent in the
 * controller's store decides which one stands there. What is typed or pressed goes to the
 * controller, its changes come back through the store, and the form keeps no state of its own. The
 * submit button is a separate component that reads the same store and is tied to the form by its
 * id.
 */
import './account.css';
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, type RefObject, useEffect } from 'react';
import { useStore } from 'zustand';
import { MessageText } from '../kit/controls/message-text.tsx';
import { RunningButton } from '../kit/controls/running-button.tsx';
import { TextField } from '../kit/fields/text-field.tsx';
import type { SignInController } from './sign-in-controller.ts';

/** As long as an address may be that mail reaches. */
const LONGEST_EMAIL = 254;
/**
 * Shared by the pattern and the cut in onChange, so the two agree. A pasted "123-4567" first loses
 * its dash and then its seventh digit, which leaves "123456".
 */
const CODE_DIGITS = 6;

export interface SignInFormProps {
  readonly signIn: SignInController;
  readonly formId: string;
  /** What signing in is for. */
  readonly prompt: string;
  /**
   * Goes to whichever of the two fields is shown, so one ref reaches the current one.
   */
  readonly inputRef: RefObject<HTMLInputElement | null>;
  readonly tabIndex: number;
}

/** Its submit button stands elsewhere, among the answers of a dialog. */
export function SignInForm({ signIn, formId, prompt, inputRef, tabIndex }: SignInFormProps) {
  const { email, code, codeSent, busy, asks } = useStore(signIn.view);
  const { share } = text;
  useEffect(() => {
    // At 0 nobody has been asked yet, and a fresh form leaves the focus where it is. The
    // controller raises asks in the same update that clears busy, so the field is enabled again by
    // the time this runs; a disabled input can't take the focus.
    if (asks > 0) inputRef.current?.focus();
  }, [asks, inputRef]);
  const submit = (event: FormEvent) => {
    // A native submission would load a page and lose what the store holds.
    event.preventDefault();
    void signIn.submit();
  };
  const words = codeSent ? share.code : share.email;
  // Both fields take these. While a request runs the field is disabled, so what is shown stays
  // what was sent.
  const shared = {
    ref: inputRef,
    required: true,
    disabled: busy,
    'data-info-title': words.label,
    'data-info': words.info,
  };
  return (
    // The account service says what is wrong, in the application's own words and language; the browser would first.
    <form id={formId} className="share-account-form" noValidate onSubmit={submit}>
      <p className="quotes-author-words">
        <MessageText message={codeSent ? share.codeSent(email) : prompt} />
      </p>
      <label>
        <span>{words.label}</span>
        {codeSent ? (
          // No longest length: the browser would cut a pasted code before the dashes in it are left out.
          <TextField
            key="code"
            {...shared}
            type="text"
            autoComplete="one-time-code"
            inputMode="numeric"
            pattern={`[0-9]{${CODE_DIGITS}}`}
            value={code}
            onChange={(typed) => signIn.setCode(typed.replace(/\D/g, '').slice(0, CODE_DIGITS))}
          />
        ) : (
          <TextField
            key="email"
            {...shared}
            authored
            type="email"
            autoComplete="email"
            inputMode="email"
            maxLength={LONGEST_EMAIL}
            value={email}
            onChange={signIn.setEmail}
          />
        )}
      </label>
      {codeSent && (
        <div className="share-account-help">
          <Quiet
            words={share.sendNewCode}
            disabled={busy}
            tabIndex={tabIndex}
            onClick={() => void signIn.run('send-code')}
          />
          <Quiet words={share.changeEmail} disabled={busy} tabIndex={tabIndex} onClick={signIn.changeEmail} />
        </div>
      )}
    </form>
  );
}

interface QuietProps {
  readonly words: { readonly label: string; readonly info: string };
  readonly disabled: boolean;
  readonly tabIndex: number;
  readonly onClick: () => void;
}

/**
 * The button stands inside the form, where a button without a type would submit it; hence the
 * fixed type. The remaining props go to the element as they are.
 */
function Quiet({ words, ...button }: QuietProps) {
  return (
    <button type="button" className="text-link" data-info-title={words.label} data-info={words.info} {...button}>
      {words.label}
    </button>
  );
}

export interface SignInSubmitButtonProps {
  readonly signIn: SignInController;
  /**
   * Has to be the id given to the form, or a press submits nothing.
   */
  readonly formId: string;
  readonly tabIndex: number;
}

/**
 * A press reaches the form's onSubmit through the form attribute, although the button lies outside
 * it. The label follows the step, and stopping goes straight to the controller, which ignores it
 * when nothing runs.
 */
export function SignInSubmitButton({ signIn, formId, tabIndex }: SignInSubmitButtonProps) {
  const { codeSent, busy } = useStore(signIn.view);
  const words = codeSent ? text.share.signIn : text.share.continueWithEmail;
  return (
    <RunningButton
      className="button primary"
      type="submit"
      form={formId}
      tabIndex={tabIndex}
      running={busy}
      label={words.label}
      info={words.info}
      data-info-title={words.label}
      stopInfo={text.share.stopSignIn.info}
      onStop={signIn.stop}
    />
  );
}
