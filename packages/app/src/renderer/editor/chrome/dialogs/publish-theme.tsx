/** Lists the presentation's theme on the hub, with the presentation as its example. */
import './publish-theme.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { THEME_CATEGORIES } from '@velmora/core/themes/names';
import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import {
  type HubPublishAnswer,
  type HubPublishInfo,
  LISTING_LIMITS,
} from '../../../../shared/contracts/theme-publishing.ts';
import { createSignIn } from '../../../account/sign-in-controller.ts';
import { SignInForm, SignInSubmitButton } from '../../../account/sign-in-form.tsx';
import { DialogActions, DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { SelectField } from '../../../kit/fields/select-field.tsx';
import { TextArea } from '../../../kit/fields/text-area.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { editorBridge, publishingBridge, windowSession } from '../../state/editor-page.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import {
  listingProblem,
  listingTags,
  offeredListing,
  themePublishingDialog,
  type TypedListing,
} from '../../state/theme-listing.ts';

const FORM = 'publish-theme-account';

type Published = Extract<HubPublishAnswer, { readonly status: 'published' }>;

interface Refusal {
  readonly words: string;
  readonly items?: readonly string[];
}

export function PublishThemeDialog() {
  const sessionId = useStore(themePublishingDialog, (state) => state.sessionId);
  const [isBusy, setBusy] = useState(false);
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
  readonly setBusy: (busy: boolean) => void;
  readonly onClose: () => void;
}

function PublishThemeContent({ sessionId, isBusy, setBusy, onClose }: PublishThemeContentProps) {
  const words = text.publishTheme;
  const host = publishingBridge();
  const [info, setInfo] = useState<HubPublishInfo | null>(null);
  const [typed, setTyped] = useState<TypedListing | null>(null);
  const listing = typed ?? offeredListing(info);
  const [hubThemeId, setHubThemeId] = useState<string | null>(null);
  const [isSignedOut, setSignedOut] = useState(false);
  const [asksName, setAsksName] = useState(false);
  const [publicName, setPublicName] = useState('');
  const [isUnanswered, setUnanswered] = useState(false);
  const [published, setPublished] = useState<Published | null>(null);
  const [refusal, setRefusal] = useState<Refusal | null>(null);
  const field = useRef<HTMLInputElement>(null);
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const tabIndex = fullKeyboardAccess ? 0 : -1;

  const read = useCallback(() => {
    const know = (next: HubPublishInfo) => {
      setInfo(next);
      setSignedOut(!next.signedIn);
      setHubThemeId(next.published?.hubThemeId ?? null);
    };
    return host.themesPublishInfo({ sessionId }).then(know, (error) => setRefusal({ words: shownFailure(error) }));
  }, [host, sessionId]);
  useEffect(() => void read(), [read]);
  useEffect(() => void (isSignedOut && field.current?.focus()), [isSignedOut]);
  const [signIn] = useState(() => createSignIn({ host, words: shownFailure, onSignedIn: read }));
  const signInError = useStore(signIn.view, ({ error }) => error);

  const take = (answer: HubPublishAnswer): void => {
    setUnanswered(answer.status === 'unanswered');
    switch (answer.status) {
      case 'published':
        return setPublished(answer);
      case 'signed-out':
        return setSignedOut(true);
      case 'name-required':
        return setAsksName(true);
      case 'already-published':
        setHubThemeId(answer.hubThemeId);
        return setRefusal({ words: text.hubThemes.publish.alreadyPublished });
      case 'rejected':
        return setRefusal({ words: words.rejected, items: answer.reasons });
      case 'refused':
        return setRefusal({ words: answer.message, ...(answer.problems && { items: answer.problems }) });
      case 'unanswered':
        return setRefusal({ words: text.hubThemes.publish.unanswered });
    }
  };
  const publish = async (): Promise<void> => {
    setBusy(true);
    setRefusal(null);
    try {
      if (asksName) {
        await host.themesPublicName(publicName.trim());
        setAsksName(false);
      }
      await windowSession().runtime.settle();
      const { name, category, description } = listing;
      const listed = { name: name.trim(), category, description: description.trim(), tags: listingTags(listing) };
      take(await host.themesPublish({ sessionId, themeId: info!.themeId, ...listed, hubThemeId, retry: isUnanswered }));
    } catch (error) {
      setRefusal({ words: shownFailure(error) });
    } finally {
      setBusy(false);
    }
  };

  const problem = listingProblem(listing);
  const hasFailed = refusal !== null || signInError !== null;
  const isListing = info !== null && !published && !isSignedOut && !asksName;
  const button = isUnanswered ? { ...words.publish, label: words.again } : hubThemeId ? words.update : words.publish;
  return (
    <>
      <Dialog.Title>{words.title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{words.description}</Dialog.Description>
      <div className="dialog-body publish-theme-body">
        {!info && !refusal && <p role="status">{words.loading}</p>}
        {published && (
          <p role="status" className="quotes-author-words">
            {published.update ? words.updated(listing.name.trim()) : words.published(listing.name.trim())}
          </p>
        )}
        {info && isSignedOut && (
          <SignInForm
            signIn={signIn}
            formId={FORM}
            prompt={text.share.signInPrompt}
            inputRef={field}
            tabIndex={tabIndex}
          />
        )}
        {asksName && !isSignedOut && (
          <>
            <TextField
              authored
              autoFocus
              aria-label={words.publicName.label}
              placeholder={words.publicName.label}
              data-info-title={words.publicName.label}
              data-info={words.publicName.info}
              disabled={isBusy}
              value={publicName}
              onChange={setPublicName}
            />
            <p className="muted">{words.publicName.why}</p>
          </>
        )}
        {isListing && <ListingForm info={info} listing={listing} locked={isBusy || isUnanswered} onChange={setTyped} />}
        {refusal?.items && refusal.items.length > 0 && (
          <ul className="publish-theme-error">
            {refusal.items.map((item) => (
              <li key={item}>{item}</li>
            ))}
          </ul>
        )}
      </div>
      <DialogActions
        hint={isListing && !isBusy && !hasFailed && problem && <p className="dialog-hint">{problem}</p>}
        leading={
          isBusy && (
            <div className="publish-theme-progress">
              <span role="status">{words.checking}</span>
              <progress className="scene-progress" aria-label={words.checking} />
            </div>
          )
        }
        status={!isBusy && <DialogError message={refusal?.words ?? signInError} />}
      >
        {published ? (
          <>
            <button
              type="button"
              className="button"
              tabIndex={tabIndex}
              data-info={words.view.info}
              onClick={() => void editorBridge().openLink(published.page)}
            >
              {words.view.label}
            </button>
            <button
              type="button"
              className="button primary"
              autoFocus
              tabIndex={tabIndex}
              data-info={words.done.info}
              onClick={onClose}
            >
              {text.dialog.done}
            </button>
          </>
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
            {isSignedOut ? (
              <SignInSubmitButton signIn={signIn} formId={FORM} tabIndex={tabIndex} />
            ) : (
              <button
                type="button"
                className="button primary"
                tabIndex={tabIndex}
                disabled={isBusy || !info || (asksName ? publicName.trim() === '' : problem !== null)}
                data-info-title={button.label}
                data-info={asksName ? words.publicName.save.info : button.info}
                onClick={() => void publish()}
              >
                {asksName ? words.publicName.save.label : button.label}
              </button>
            )}
          </>
        )}
      </DialogActions>
    </>
  );
}

interface ListingFormProps {
  readonly info: HubPublishInfo;
  readonly listing: TypedListing;
  readonly locked: boolean;
  readonly onChange: (listing: TypedListing) => void;
}

function ListingForm({ info, listing, locked, onChange }: ListingFormProps) {
  const words = text.publishTheme;
  const { name, category, descriptionField, tags } = words;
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
  return (
    <label className="publish-theme-field" data-info-title={label} data-info={info}>
      <span>{label}</span>
      {children}
    </label>
  );
}
