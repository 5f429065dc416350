/** Publishes the presentation under a link, and manages that link. Whoever isn't signed in does that first. */
import './view-link.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { pastDayWords } from '@velmora/core/interface/text/day-words';
import { Copy, Ellipsis } from 'lucide';
import { useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import type { ViewLink } from '../../../../shared/contracts/maker-account.ts';
import type { PublicationStatus, PublishedLink } from '../../../../shared/contracts/view-links.ts';
import { AccountAgreement } from '../../../account/account-agreement.tsx';
import { createSignIn } from '../../../account/sign-in-controller.ts';
import { SignInForm, SignInSubmitButton } from '../../../account/sign-in-form.tsx';
import { ViewLinkRows } from '../../../account/view-link-rows.tsx';
import { createViewLinks } from '../../../account/view-links.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { RunningButton } from '../../../kit/controls/running-button.tsx';
import { DialogActions, DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { useOrganizationPolicy } from '../../../kit/stored/organization-policy.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { editorBridge, publishingBridge, windowSession } from '../../state/editor-page.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { namesGiven } from '../../state/typed-names.ts';
import { createViewLink, type ViewLinkController, viewLinkDialog, type ViewLinkView } from '../../state/view-link.ts';

/** After the last time that it was published. */
const LINK_DAYS = 90;
/**
 * Ties the submit button to its form by id, because the button stands among the dialog's actions,
 * outside the form.
 */
const FORM = 'share-account-form';

/**
 * `sessionId` in the store says whose link is shown, and null closes the dialog. The content is
 * keyed by it, so another session gets new controllers and not the state of the one before.
 */
export function ViewLinkDialog() {
  const sessionId = useStore(viewLinkDialog, (state) => state.sessionId);
  const [isHeld, setHeld] = useState(false);
  // Every way of closing comes through here, and while the content holds the dialog it does
  // nothing.
  const close = () => void (isHeld || viewLinkDialog.setState({ sessionId: null }));
  return (
    <ModalDialog open={sessionId !== null} onClose={close} className="flat-dialog share-link-dialog">
      {sessionId !== null && <ViewLinkContent key={sessionId} sessionId={sessionId} onClose={close} onHeld={setHeld} />}
    </ModalDialog>
  );
}

interface ViewLinkContentProps {
  readonly sessionId: string;
  readonly onClose: () => void;
  /** Work is under way that closing would leave behind. */
  readonly onHeld: (held: boolean) => void;
}

/**
 * Brings two controllers together: `link` knows the publication and its status, `signIn` the
 * account form. What is shown follows from the status: null while unknown, without an account the
 * sign-in form, with one the link and its options. A policy that forbids publishing takes away
 * both the form and the publish button.
 */
function ViewLinkContent({ sessionId, onClose, onHeld }: ViewLinkContentProps) {
  const words = text.share;
  const host = publishingBridge();
  // Made once by the lazy initializer, so that its store and any running work outlast each render.
  // `settle` waits for the session and the typed names side by side, and fails if either fails.
  const [link] = useState(() => {
    // Under another name it may need a link of its own.
    const settle = () => Promise.all([windowSession().runtime.settle(), namesGiven()]);
    return createViewLink({ host, sessionId, words: shownFailure, settle });
  });
  // A finished sign-in reads the status again. That brings the account into `status`, and with it
  // the form gives way to the link's body.
  const [signIn] = useState(() => createSignIn({ host, words: shownFailure, onSignedIn: () => link.refresh() }));
  const view = useStore(link.view);
  const isSigningIn = useStore(signIn.view, ({ busy }) => busy);
  const codeSent = useStore(signIn.view, (state) => state.codeSent);
  const signInError = useStore(signIn.view, ({ error }) => error);
  const isAllowed = useOrganizationPolicy(({ publishing }) => publishing);
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const field = useRef<HTMLInputElement>(null);
  const { status, busy, canceling } = view;
  const [hasAccounts] = useState(() => editorBridge().offersMakerAccount());
  // Only these two hold the dialog open. Loading the status doesn't, so it can be closed while it
  // is still checking.
  const isWorking = busy === 'publish' || busy === 'unpublish';
  // An unknown status isn't a missing account: without the null check the form would flash up
  // before the first answer.
  const asksAccount = status !== null && !status.account;
  // All three are needed. Where the app offers no accounts, a sentence stands in place of the
  // form.
  const canSignIn = asksAccount && isAllowed && hasAccounts;
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  useEffect(() => void link.refresh(), [link]);
  // Tells the dialog above when closing must wait, and lets go as soon as the work ends.
  useEffect(() => onHeld(isWorking), [isWorking, onHeld]);
  // Runs once the form is in the page, when an account is first asked for. The field may be
  // absent, as without `canSignIn` no form is rendered. `void` keeps the effect from returning a
  // value that React would take for its cleanup.
  useEffect(() => void (asksAccount && field.current?.focus()), [asksAccount]);

  return (
    <>
      <Dialog.Title>{words.title}</Dialog.Title>
      <Dialog.Description className="dialog-description">
        {isAllowed ? words.description(LINK_DAYS) : text.webPublication.turnedOff}
      </Dialog.Description>
      <div className="dialog-body share-link-body">
        {!status && busy === 'loading' && <p role="status">{words.checking}</p>}
        {status?.account && <SignedInBody link={link} view={view} status={status} isAllowed={isAllowed} />}
        {asksAccount && isAllowed && !hasAccounts && <p>{words.noAccounts}</p>}
        {canSignIn && (
          <SignInForm signIn={signIn} formId={FORM} prompt={words.signInPrompt} inputRef={field} tabIndex={tabIndex} />
        )}
        {status?.cleanupPending && <p className="muted">{words.cleanupPending(status.publication !== null)}</p>}
        {canSignIn && !codeSent && (
          <AccountAgreement openLink={(address) => editorBridge().openLink(address)} tabIndex={tabIndex} />
        )}
      </div>
      <DialogActions
        leading={busy === 'publish' && <PublicationProgressLine {...view} />}
        status={<Failure {...{ link, view, signInError }} />}
      >
        <button
          type="button"
          className="button"
          disabled={isWorking || canceling}
          tabIndex={tabIndex}
          data-info={words.done.info}
          onClick={onClose}
        >
          {asksAccount ? text.dialog.cancel : text.dialog.done}
        </button>
        {canSignIn && <SignInSubmitButton signIn={signIn} formId={FORM} tabIndex={tabIndex} />}
        {isAllowed && status?.account && (
          <PublishButton link={link} view={view} status={status} disabled={isSigningIn} tabIndex={tabIndex} />
        )}
      </DialogActions>
    </>
  );
}

/**
 * For the parts that need a known status: they are rendered only once `status` is no longer null.
 */
interface KnownLinkProps {
  readonly link: ViewLinkController;
  readonly view: ViewLinkView;
  readonly status: PublicationStatus;
}

/**
 * A link that exists is shown even where publishing is turned off, so that it can still be copied
 * or deleted. Everything else here needs `isAllowed`.
 */
function SignedInBody({ link, view, status, isAllowed }: KnownLinkProps & { readonly isAllowed: boolean }) {
  const words = text.share;
  // `account` is asserted below and not checked, so this may be rendered only with a status that
  // has one. An account with an empty name is shown by its email.
  const { account, publication, error } = status;
  const isBusy = view.busy !== null;
  return (
    <>
      {publication && <LinkRow link={link} view={view} publication={publication} />}
      {isAllowed && (
        <>
          <CheckboxRow
            label={words.branding.label}
            infoTitle={words.branding.title}
            info={words.branding.info(text.webPlayer.madeWith)}
            checked={view.branding}
            disabled={isBusy || error !== undefined}
            onChange={link.setBranding}
          />
          <p className="muted">{words.notPublished}</p>
          <div className="share-account muted">
            <span>{words.publishingAs}</span>
            <MenuButton
              authored
              className="share-account-name"
              label={account!.name || account!.email}
              ariaLabel={words.account.label}
              info={words.account.info}
              disabled={isBusy}
              items={[
                { id: 'manage', label: words.manageLinks },
                { id: 'sign-out', label: words.signOut },
              ]}
              onChoose={(id) => void (id === 'manage' ? dispatchCommand('open-settings') : link.signOut())}
            />
          </div>
          {isFull(status) && <OtherLinks link={link} status={status} disabled={isBusy} />}
        </>
      )}
    </>
  );
}

/**
 * Focusing the address selects all of it, ready to be copied by hand. The menu has a single entry,
 * so `onChoose` doesn't look at the id.
 */
function LinkRow({
  link,
  view,
  publication,
}: Pick<KnownLinkProps, 'link' | 'view'> & { readonly publication: PublishedLink }) {
  const words = text.share;
  const { copyLink, options } = words;
  // Any work blocks the buttons, loading included; the address itself stays selectable.
  const isBusy = view.busy !== null;
  return (
    <>
      <div className="share-link-row">
        <input
          className="scene-field"
          readOnly
          value={publication.url}
          aria-label={words.link.label}
          data-info-title={words.link.label}
          data-info={words.link.info}
          onFocus={(event) => event.currentTarget.select()}
        />
        <button
          type="button"
          className="button"
          disabled={isBusy}
          data-info-title={copyLink.title}
          data-info={copyLink.info}
          onClick={() => void link.copy()}
        >
          <Icon of={Copy} />
          {view.copied ? copyLink.copied : copyLink.label}
        </button>
        <MenuButton
          iconOnly
          icon={Ellipsis}
          label={options.label}
          info={options.info}
          disabled={isBusy}
          items={[{ id: 'delete', label: words.deleteLink }]}
          onChoose={() => void link.unpublish()}
        />
      </div>
      <p className="muted">{endWords(publication.publishedAt)}</p>
    </>
  );
}

/** When the link stops working. */
function endWords(publishedAt: string): string {
  const { ends } = text.share;
  const end = new Date(publishedAt);
  // Counts calendar days in local time, and `setDate` carries over into the next months. Published
  // on 10 March at 14:30, a link ends on 8 June at 14:30: 21 days are left in March, 30 follow in
  // April, 31 in May and 8 in June. The clock time stays the same even if summer time begins in
  // between.
  end.setDate(end.getDate() + LINK_DAYS);
  const time = new Intl.DateTimeFormat(text.language, { hour: 'numeric', minute: '2-digit' }).format(end);
  const tomorrow = new Date();
  tomorrow.setDate(tomorrow.getDate() + 1);
  if (pastDayWords(end) === 'today') return ends.today(time);
  // Asks the same question from tomorrow's point of view: a day that is "today" for tomorrow is
  // tomorrow for us.
  if (pastDayWords(end, tomorrow) === 'today') return ends.tomorrow(time);
  // Every other day is named by its date, without a year.
  return ends.on(new Intl.DateTimeFormat(text.language, { month: 'long', day: 'numeric' }).format(end), time);
}

/** The account may publish no further presentation. */
const isFull = ({ error, publication, used, limit }: PublicationStatus): boolean =>
  error === undefined && publication === null && used >= limit;

/**
 * Appears when `isFull` holds: with a limit of 3, for an account that has used 3 and has no link
 * for this presentation. A presentation that already has its link never gets here, as updating it
 * takes no further place.
 */
function OtherLinks({
  link,
  status,
  disabled,
}: Pick<KnownLinkProps, 'link' | 'status'> & { readonly disabled: boolean }) {
  const words = text.settings.velmoraAccount.viewLinks;
  // A controller of its own for the account's list, apart from `link`, which knows only this
  // presentation. Its `refresh` is handed on below as a bare function, so it must work without
  // `this`.
  const [links] = useState(() => createViewLinks(publishingBridge(), shownFailure));
  const { list, busy, error } = useStore(links.view);
  useEffect(() => void links.refresh(true), [links]);
  // Only a removal that succeeded reads the status again. The new count can then end `isFull`,
  // which takes this list away and frees the publish button.
  const removeLink = async (each: ViewLink) => {
    if (await links.remove(each)) await link.refresh();
  };
  return (
    <>
      <p>{text.share.atLimit(status.limit)}</p>
      {!list && busy === 'loading' && <p role="status">{words.checking}</p>}
      {list && (
        <ViewLinkRows
          links={list.links}
          disabled={disabled || busy !== null}
          tabIndex={0}
          onDelete={(each) => void removeLink(each)}
        />
      )}
      {error !== null && (
        <Refreshable message={error} refresh={words.refresh} disabled={busy !== null} onRefresh={links.refresh} />
      )}
    </>
  );
}

/**
 * Without a `value` the bar is indeterminate. That is so while the amount of work is unknown, and
 * also during a cancel, when a fraction would promise an end that isn't coming. Before the first
 * progress the words are those of 'preparing'.
 */
function PublicationProgressLine(view: Pick<ViewLinkView, 'progress' | 'rendered' | 'canceling'>) {
  const words = text.share.progress;
  const { progress, canceling } = view;
  const fraction = publishedShare(view);
  return (
    <div className="share-progress">
      <span role="status">{canceling ? words.canceling : words[progress?.phase ?? 'preparing']}</span>
      <progress
        className="scene-progress"
        aria-label={words.label}
        max={1}
        {...(fraction !== undefined && !canceling && { value: fraction })}
      />
    </div>
  );
}

/** Of the whole work, for the films of 3D objects: they take longer than the upload. */
const FILMING = 0.7;

/** Nothing while nobody knows how much there is to do. */
function publishedShare({ progress, rendered }: Pick<ViewLinkView, 'progress' | 'rendered'>): number | undefined {
  // No progress yet counts as preparing with a total of 0, which gives undefined below.
  const { phase, done, total } = progress ?? { phase: 'preparing', done: 0, total: 0 };
  // Comes before the check of `total`, so the last phase shows a full bar whatever its counts are.
  if (phase === 'publishing') return 1;
  // Also keeps the division below from 0 / 0.
  if (total === 0) return undefined;
  const share = done / total;
  // Rendering fills the first 70 percent: 5 of 10 gives 0.35.
  if (phase === 'rendering') return FILMING * share;
  // What follows the rendering fills the rest: 5 of 10 gives 0.7 + 0.3 × 0.5 = 0.85, so the bar
  // doesn't jump back to the start. If nothing was rendered, the same 5 of 10 is simply 0.5.
  return rendered ? FILMING + (1 - FILMING) * share : share;
}

interface FailureProps extends Pick<KnownLinkProps, 'link' | 'view'> {
  readonly signInError: string | null;
}

/**
 * Shows one message at most. An error of the last action goes before one that came with the
 * status, and a sign-in error appears only if there is neither. That one has no refresh link,
 * since reading the status again wouldn't mend it.
 */
function Failure({ link, view, signInError }: FailureProps) {
  const message = view.error ?? view.status?.error ?? null;
  if (message === null) return <DialogError message={signInError} />;
  const { refresh } = text.share;
  return <Refreshable message={message} refresh={refresh} disabled={view.busy !== null} onRefresh={link.refresh} />;
}

interface RefreshableProps {
  readonly message: string;
  readonly refresh: { readonly label: string; readonly title: string; readonly info: string };
  readonly disabled: boolean;
  /**
   * Called without arguments. The link is disabled by its owner while work is under way, so that
   * two refreshes don't overlap.
   */
  readonly onRefresh: () => Promise<void>;
}

/** What failed may go well the next time. */
function Refreshable({ message, refresh, disabled, onRefresh }: RefreshableProps) {
  return (
    <div className="share-error">
      <DialogError message={message} />
      <button
        type="button"
        className="text-link"
        disabled={disabled}
        data-info-title={refresh.title}
        data-info={refresh.info}
        onClick={() => void onRefresh()}
      >
        {refresh.label}
      </button>
    </div>
  );
}

/**
 * `disabled` adds the caller's reason, a sign-in under way, to those that the button finds in the
 * view and the status.
 */
interface PublishButtonProps extends KnownLinkProps {
  readonly disabled: boolean;
  readonly tabIndex: number;
}

/**
 * Creates or updates, depending on whether the status has a publication; both call the same
 * `publish`. It is disabled while any work runs, when the account is full, and when the status
 * came with an error, since it then isn't known what would be published over.
 */
function PublishButton({ link, view, status, disabled, tabIndex }: PublishButtonProps) {
  const { publish, cancel } = text.share;
  const { busy, canceling, progress } = view;
  const words = status.publication ? publish.update : publish.create;
  // Decides whether the button offers to stop. It does from the start of publishing through
  // rendering and upload, but no longer once a cancel is under way or the phase is 'publishing'.
  // `busy` is still set then, so the button is simply disabled until the work ends.
  const isRunning = busy === 'publish' && !canceling && progress?.phase !== 'publishing';
  return (
    <RunningButton
      className="button primary"
      tabIndex={tabIndex}
      running={isRunning}
      label={words.label}
      info={publish.info}
      data-info-title={words.title}
      stopInfo={cancel.info}
      disabled={disabled || busy !== null || isFull(status) || status.error !== undefined}
      onClick={() => void link.publish()}
      onStop={link.stop}
    />
  );
}
