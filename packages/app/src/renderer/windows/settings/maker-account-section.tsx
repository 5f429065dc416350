/** The author's account with the maker: for publishing presentations and themes, and for rating themes. */
import { text } from '@velmora/core/interface/text/current-text';
import { useCallback, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { AccountRequest, MakerAccount } from '../../../shared/contracts/maker-account.ts';
import { ViewLinkRows } from '../../account/view-link-rows.tsx';
import { createViewLinks } from '../../account/view-links.ts';
import { onWindowFocus, useAsyncAnswer } from '../../kit/dialogs/async-answer.ts';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { AccountCard } from './account-card.tsx';
import { AccountSignInSheet } from './account-sign-in-sheet.tsx';
import type { MakerAccountHost } from './maker-account-host.ts';
import { ButtonRow, SettingsError } from './setting-row.tsx';

/**
 * One answer decides what is shown: with an account the card and its two buttons, without one the
 * row for signing in. Loading, the buttons' action and the sign-in sheet all hand their result to
 * `settle`, so a new way to change the account should end there too.
 */
export function MakerAccountSection({ host }: { readonly host: MakerAccountHost }) {
  const words = text.settings.velmoraAccount;
  const publishing = useOrganizationPolicy((policy) => policy.publishing);
  // Stays the same function until `host` changes, so a re-render alone hands `useAsyncAnswer`
  // nothing new to load.
  const load = useCallback(() => host.velmoraAccount({ action: 'profile' }), [host]);
  const { answer, failure, settle } = useAsyncAnswer(load, { failed: failureSentence });
  const [isSigningIn, setSigningIn] = useState(false);
  const [refusal, setRefusal] = useState<string | null>(null);
  const [isLeaving, setLeaving] = useState(false);
  // Null both before an answer is there and when the answer holds no account. The sign-in button
  // tells the two apart by `!answer` and stays disabled in the first case.
  const account = answer?.account ?? null;

  // Takes just the two actions that need no further input. Whatever the host answers becomes the
  // shown account, so signing out needs no second reading of the profile.
  const act = async (action: (AccountRequest & { readonly action: 'manage' | 'sign-out' })['action']) => {
    setRefusal(null);
    // True for `sign-out` alone: while the host opens the managing, the other button stays usable.
    setLeaving(action === 'sign-out');
    try {
      settle(await host.velmoraAccount({ action }));
    } catch (error) {
      setRefusal(failureSentence(error));
    }
    // Reached after a failure as well, because the catch keeps the error. Otherwise a refused
    // sign-out would leave its button disabled.
    setLeaving(false);
  };
  // The sheet hands over a bare account, so it is wrapped into the shape that `load` answers with
  // before the sheet closes.
  const signedIn = (next: MakerAccount) => {
    settle({ account: next });
    setSigningIn(false);
  };
  // The refusal of the last action goes before a failure to load; only one of them is shown at a
  // time.
  const shownFailure = refusal ?? failure;
  // The links need both an account and a policy that lets the author publish. Their key is the
  // account's id, so another account mounts a new section with a store of its own instead of
  // showing the links of the one before.
  return (
    <>
      <section>
        <h2>{words.title}</h2>
        {account ? (
          <AccountCard {...account} words={words.card}>
            <AccountButton words={words.manage} disabled={false} onClick={() => void act('manage')} />
            <AccountButton words={words.signOut} disabled={isLeaving} onClick={() => void act('sign-out')} />
          </AccountCard>
        ) : (
          <>
            <ButtonRow
              label={words.label}
              button={words.signIn}
              disabled={!answer}
              onClick={() => setSigningIn(true)}
            />
            <div className="settings-hint">
              <p>{publishing ? words.intro : words.ratingIntro}</p>
            </div>
          </>
        )}
        {shownFailure !== null && <SettingsError message={shownFailure} />}
      </section>
      {account && publishing && <ViewLinksSection key={account.id} host={host} />}
      {isSigningIn && <AccountSignInSheet host={host} onSignedIn={signedIn} onClose={() => setSigningIn(false)} />}
    </>
  );
}

interface AccountButtonProps {
  readonly words: { readonly label: string; readonly title: string; readonly info: string };
  readonly disabled: boolean;
  readonly onClick: () => void;
}

export function AccountButton({ words, disabled, onClick }: AccountButtonProps) {
  return (
    <button
      type="button"
      className="button"
      disabled={disabled}
      data-info-title={words.title}
      data-info={words.info}
      onClick={onClick}
    >
      {words.label}
    </button>
  );
}

function ViewLinksSection({ host }: { readonly host: MakerAccountHost }) {
  const words = text.settings.velmoraAccount.viewLinks;
  // The initializer runs once per mount, so re-renders keep the same store and the list in it.
  const [links] = useState(() => createViewLinks(host, failureSentence));
  const { list, busy, error } = useStore(links.view);
  // Reads the links at mount and again whenever the window gets the focus. The cleanup stops
  // listening before it leaves the store, so no focus can start a refresh on a store that was
  // left.
  useEffect(() => {
    void links.refresh();
    const stop = onWindowFocus(() => void links.refresh(true));
    return () => {
      stop();
      links.leave();
    };
  }, [links]);
  // The checking line appears only while there is no list yet; a later refresh keeps the rows in
  // place. An error stands below the rows rather than replacing them, and it holds back the words
  // for an empty list.
  return (
    <section>
      <h2>{words.title}</h2>
      {!list && busy === 'loading' && (
        <p className="settings-hint" role="status">
          {words.checking}
        </p>
      )}
      {list && (
        <ViewLinkRows
          links={list.links}
          disabled={busy === 'deleting'}
          tabIndex={0}
          onDelete={(link) => void links.remove(link)}
        />
      )}
      {list?.links.length === 0 && error === null && <p className="settings-hint">{words.empty}</p>}
      {error !== null && (
        <>
          <SettingsError message={error} />
          <button
            type="button"
            className="text-link"
            disabled={busy !== null}
            data-info-title={words.refresh.title}
            data-info={words.refresh.info}
            onClick={() => void links.refresh()}
          >
            {words.refresh.label}
          </button>
        </>
      )}
    </section>
  );
}
