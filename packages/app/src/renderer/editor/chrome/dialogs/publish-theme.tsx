/** Lists the presentation's theme on the hub, with the presentation as its example. */
import './publish-theme.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { THEME_CATEGORIES } from '@velmora/core/themes/names';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { type HubPublishInfo, LISTING_LIMITS } from '../../../../shared/contracts/theme-publishing.ts';
import { AccountAgreement } from '../../../account/account-agreement.tsx';
import { SignInForm, SignInSubmitButton } from '../../../account/sign-in-form.tsx';
import { DialogActions, DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { SelectField } from '../../../kit/fields/select-field.tsx';
import { TextArea } from '../../../kit/fields/text-area.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { listingProblem, themePublishingDialog, type TypedListing } from '../../state/theme-listing.ts';
import { type PublishingSteps, usePublishingSteps } from './publishing-steps.ts';

/**
 * The submit button stands among the dialog's actions, outside the sign-in form, and is given the
 * same id as the form to belong to it.
 */
const FORM = 'publish-theme-account';

/**
 * The store's `sessionId` opens the dialog, and null closes it. The content is keyed by session,
 * so another presentation starts with fresh steps.
 */
export function PublishThemeDialog() {
  const sessionId = useStore(themePublishingDialog, (state) => state.sessionId);
  // Kept here and not in the content, because `close` must know of it, and the dialog itself calls
  // `close` too.
  const [isBusy, setBusy] = useState(false);
  // While something is under way closing does nothing, whether it comes from the dialog or from a
  // button.
  const close = () => void (isBusy || themePublishingDialog.setState({ sessionId: null }));
  return (
    <ModalDialog open={sessionId !== null} onClose={close} className="flat-dialog publish-theme-dialog">
      {sessionId !== null && (
        <PublishThemeContent key={sessionId} sessionId={sessionId} isBusy={isBusy} setBusy={setBusy} onClose={close} />
      )}
    </ModalDialog>
  );
}

interface PublishThemeContentProps {
  readonly sessionId: string;
  readonly isBusy: boolean;
  /**
   * Passed on to `usePublishingSteps`, which reports through it when work begins and ends.
   */
  readonly setBusy: (busy: boolean) => void;
  readonly onClose: () => void;
}

/**
 * Shows whichever step `usePublishingSteps` is at: loading, signing in, the public name or the
 * listing. Once `published` is set, its two answers take the place of the other buttons. What was
 * typed is held by those steps and not by the fields, so the listing is still there when signing
 * in comes between and its form is unmounted.
 */
function PublishThemeContent({ sessionId, isBusy, setBusy, onClose }: PublishThemeContentProps) {
  const words = text.publishTheme;
  const steps = usePublishingSteps(sessionId, setBusy);
  const { step, info, listing, signIn, isUnanswered, published, refusal } = steps;
  // The sign-in keeps its own store. Its error stands in the same place as a refusal of the
  // publishing, which goes first when there are both.
  const signInError = useStore(signIn.view, ({ error }) => error);
  const codeSent = useStore(signIn.view, (state) => state.codeSent);
  // Asked once on mounting, through the initial state, so the answer can't change in the middle of
  // the steps.
  const [hasAccounts] = useState(() => editorBridge().offersMakerAccount());
  // Where accounts aren't offered, the sign-in step shows only a sentence about that, and
  // cancelling is the only button left.
  const canSignIn = step === 'sign-in' && hasAccounts;
  const field = useRef<HTMLInputElement>(null);
  // Runs after the form is in the page, since the ref is empty before that. It depends on the
  // step, so typing doesn't pull the focus back. Without accounts there is no field, and nothing
  // happens.
  useEffect(() => void (step === 'sign-in' && field.current?.focus()), [step]);
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  // With -1 these controls are left out of the Tab order unless full keyboard access is on.
  const tabIndex = fullKeyboardAccess ? 0 : -1;

  // What still keeps the listing from being published. It shows as a hint only at the listing
  // step, while nothing runs and nothing has failed, so that it never stands beside an error.
  const problem = listingProblem(listing);
  // Covers both sources of errors, the publishing and the sign-in.
  const hasFailed = refusal !== null || signInError !== null;
  return (
    <>
      <Dialog.Title>{words.title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{words.description}</Dialog.Description>
      <div className="dialog-body publish-theme-body">
        {step === 'loading' && !refusal && <p role="status">{words.loading}</p>}
        {step === 'sign-in' && !hasAccounts && <p>{text.share.noAccounts}</p>}
        {canSignIn && (
          <SignInForm
            signIn={signIn}
            formId={FORM}
            prompt={text.share.signInPrompt}
            inputRef={field}
            tabIndex={tabIndex}
          />
        )}
        {canSignIn && !codeSent && (
          <AccountAgreement openLink={(address) => editorBridge().openLink(address)} tabIndex={tabIndex} />
        )}
        {step === 'public-name' && (
          <PublicNameField disabled={isBusy} value={steps.publicName} onChange={steps.setPublicName} />
        )}
        {step === 'listing' && info && (
          <ListingForm info={info} listing={listing} locked={isBusy || isUnanswered} onChange={steps.setListing} />
        )}
        {published && (
          <p role="status" className="quotes-author-words">
            {published.update ? words.updated(listing.name.trim()) : words.published(listing.name.trim())}
          </p>
        )}
        {refusal?.items && refusal.items.length > 0 && (
          <ul className="publish-theme-error">
            {refusal.items.map((item) => (
              <li key={item}>{item}</li>
            ))}
          </ul>
        )}
      </div>
      <DialogActions
        hint={step === 'listing' && !isBusy && !hasFailed && problem && <p className="dialog-hint">{problem}</p>}
        leading={isBusy && <CheckingProgress />}
        status={!isBusy && <DialogError message={refusal?.words ?? signInError} />}
      >
        {published ? (
          <PublishedAnswers page={published.page} tabIndex={tabIndex} onClose={onClose} />
        ) : (
          <>
            <button
              type="button"
              className="button"
              tabIndex={tabIndex}
              disabled={isBusy}
              data-info={isUnanswered ? words.cancel.unanswered : words.cancel.info}
              onClick={onClose}
            >
              {text.dialog.cancel}
            </button>
            {canSignIn && <SignInSubmitButton signIn={signIn} formId={FORM} tabIndex={tabIndex} />}
            {step !== 'sign-in' && <PublishButton steps={steps} isBusy={isBusy} tabIndex={tabIndex} />}
          </>
        )}
      </DialogActions>
    </>
  );
}

interface PublicNameFieldProps {
  readonly disabled: boolean;
  readonly value: string;
  readonly onChange: (name: string) => void;
}

/**
 * The props are spread last and make this a controlled field: the name lives in the publishing
 * steps, where `publish` finds it.
 */
function PublicNameField(props: PublicNameFieldProps) {
  const { label, info, why } = text.publishTheme.publicName;
  return (
    <>
      <TextField
        authored
        autoFocus
        aria-label={label}
        placeholder={label}
        data-info-title={label}
        data-info={info}
        {...props}
      />
      <p className="muted">{why}</p>
    </>
  );
}

/**
 * The bar has no `value` and is therefore indeterminate; the words beside it are a status that
 * screen readers announce.
 */
function CheckingProgress() {
  const { checking } = text.publishTheme;
  return (
    <div className="publish-theme-progress">
      <span role="status">{checking}</span>
      <progress className="scene-progress" aria-label={checking} />
    </div>
  );
}

interface PublishButtonProps {
  readonly steps: PublishingSteps;
  readonly isBusy: boolean;
  readonly tabIndex: number;
}

/**
 * One button serves two steps. At the public name and at the listing it calls the same `publish`,
 * which knows the step; only the words and the condition differ.
 */
function PublishButton({ steps, isBusy, tabIndex }: PublishButtonProps) {
  const { step, listing, publicName, isUnanswered, isUpdate, publish } = steps;
  const words = text.publishTheme;
  const isNaming = step === 'public-name';
  // A public name needs more than spaces, and a listing must have no problem. At any other step,
  // such as loading, this is false and the button stays disabled.
  const isReady = isNaming ? publicName.trim() !== '' : step === 'listing' && listingProblem(listing) === null;
  // A publishing that got no answer goes before an update: the button then offers to try again,
  // with the explanation of a first publishing. Otherwise the words depend on whether the theme is
  // listed already.
  const listingWords = isUnanswered
    ? { ...words.publish, label: words.again }
    : isUpdate
      ? words.update
      : words.publish;
  const { label, info } = isNaming ? words.publicName.save : listingWords;
  return (
    <button
      type="button"
      className="button primary"
      tabIndex={tabIndex}
      disabled={isBusy || !isReady}
      data-info-title={label}
      data-info={info}
      onClick={() => void publish()}
    >
      {label}
    </button>
  );
}

interface PublishedAnswersProps {
  /** The theme's page on the hub. */
  readonly page: string;
  readonly tabIndex: number;
  readonly onClose: () => void;
}

/**
 * Takes the place of cancelling and publishing when the theme is out. The focus goes to the last
 * button, so Return closes the dialog.
 */
function PublishedAnswers({ page, tabIndex, onClose }: PublishedAnswersProps) {
  const { view, done } = text.publishTheme;
  return (
    <>
      <button
        type="button"
        className="button"
        tabIndex={tabIndex}
        data-info={view.info}
        onClick={() => void editorBridge().openLink(page)}
      >
        {view.label}
      </button>
      <button
        type="button"
        className="button primary"
        autoFocus
        tabIndex={tabIndex}
        data-info={done.info}
        onClick={onClose}
      >
        {text.dialog.done}
      </button>
    </>
  );
}

interface ListingFormProps {
  readonly info: HubPublishInfo;
  readonly listing: TypedListing;
  /**
   * Set while publishing runs and also after it got no answer, so that trying again sends the same
   * listing as before.
   */
  readonly locked: boolean;
  readonly onChange: (listing: TypedListing) => void;
}

/**
 * Keeps no state of its own: each field shows a part of `listing` and hands a whole new listing
 * up.
 */
function ListingForm({ info, listing, locked, onChange }: ListingFormProps) {
  const words = text.publishTheme;
  const { name, category, descriptionField, tags } = words;
  // Makes the handler for one field. `change('tags')` called with "calm" passes on the listing
  // with those tags and everything else as it was. The copy is made from the listing of this
  // render.
  const change = (key: keyof TypedListing) => (typed: string) => onChange({ ...listing, [key]: typed });
  return (
    <>
      {info.published && <p className="muted quotes-author-words">{words.updates(info.published.name)}</p>}
      <Over label={name.label} info={name.info}>
        <TextField authored autoFocus disabled={locked} value={listing.name} onChange={change('name')} />
      </Over>
      <Over label={category.label} info={category.info}>
        <SelectField disabled={locked} value={listing.category} onChange={change('category')}>
          <option value="" disabled>
            {category.choose}
          </option>
          {THEME_CATEGORIES.map((each) => (
            <option key={each} value={each}>
              {text.themes.categories.names[each]}
            </option>
          ))}
        </SelectField>
      </Over>
      <Over label={descriptionField.label} info={descriptionField.info(LISTING_LIMITS.description)}>
        <TextArea rows={3} disabled={locked} value={listing.description} onChange={change('description')} />
      </Over>
      <Over label={tags.label} info={tags.info(LISTING_LIMITS.tags)}>
        <TextField disabled={locked} placeholder={tags.placeholder} value={listing.tags} onChange={change('tags')} />
      </Over>
      <p className="muted">{words.example(info.slides, info.skipped)}</p>
      {info.leftOut > 0 && <p className="muted">{words.leftOut(info.leftOut)}</p>}
      <p className="muted">{words.license}</p>
    </>
  );
}

/** A field with its name over it. */
function Over({
  label,
  info,
  children,
}: {
  readonly label: string;
  readonly info: string;
  readonly children: ReactNode;
}) {
  // The field sits inside the `label`, which gives it its name without an id, and a click on the
  // words focuses it. The test of this dialog finds the description by that name.
  return (
    <label className="publish-theme-field" data-info-title={label} data-info={info}>
      <span>{label}</span>
      {children}
    </label>
  );
}
