/** The author's accounts: the maker's, and those of cloud drives, in whose shared folders people edit together. */
import { useEffect, useState } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type {
  SyncAction,
  syncAccountsContract,
  SyncAccountStatus,
  SyncProvider,
} from '../../../shared/contracts/sync-accounts.ts';
import type { windowContract } from '../../../shared/contracts/window.ts';
import { AccountAgreement } from '../../account/account-agreement.tsx';
import { RunningButton } from '../../kit/controls/running-button.tsx';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { AccountCard } from './account-card.tsx';
import type { MakerAccountHost } from './maker-account-host.ts';
import { AccountButton, MakerAccountSection } from './maker-account-section.tsx';
import { SettingsError } from './setting-row.tsx';

/**
 * Everything about the drives, and from the window's contract only the opening of links, which the
 * agreement needs.
 */
export type AccountsHost = BridgeOf<typeof syncAccountsContract> & Pick<BridgeOf<typeof windowContract>, 'openLink'>;

export interface AccountPaneProps {
  readonly host: AccountsHost;
  /**
   * Undefined leaves the maker's section out; the drives are shown all the same.
   */
  readonly maker: MakerAccountHost | undefined;
}

/**
 * Each provider has its own section with its own state, so a failure with one drive doesn't show
 * under another.
 */
export function AccountPane({ host, maker }: AccountPaneProps) {
  return (
    <>
      {maker && <MakerAccountSection host={maker} />}
      {host.connectableAccounts().map((provider) => (
        <SyncAccountSection key={provider} host={host} provider={provider} />
      ))}
    </>
  );
}

/**
 * Functions, so that the texts are read when a section renders and not when the module loads.
 * `turnedOff` lives in another group of texts and is merged in here.
 */
const WORDS = {
  dropbox: () => ({ ...text.settings.dropboxAccount, turnedOff: text.dropbox.turnedOff }),
  onedrive: () => ({ ...text.settings.oneDriveAccount, turnedOff: text.oneDrive.turnedOff }),
};
/**
 * The name of the policy that allows each provider: 'dropbox' looks up `dropboxSignIn`.
 */
const POLICY = { dropbox: 'dropboxSignIn', onedrive: 'oneDriveSignIn' } as const;

/**
 * Shows one of four things under its heading: the hint that the policy turned it off, the
 * connected account, the offer to connect, or nothing while no status is known. The policy comes
 * first, so an account that is connected stays hidden while sign-in is turned off.
 */
function SyncAccountSection({ host, provider }: { readonly host: AccountsHost; readonly provider: SyncProvider }) {
  const words = WORDS[provider]();
  const isAllowed = useOrganizationPolicy((policy) => policy[POLICY[provider]]);
  // Null until the host has answered. That keeps the offer to connect from showing briefly to
  // somebody who is connected already.
  const [status, setStatus] = useState<SyncAccountStatus | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  const [isLeaving, setLeaving] = useState(false);

  useEffect(() => {
    // The listener hears of all providers, so those of other sections are passed over. It
    // subscribes before asking, or a change during the question would go unheard.
    const stop = host.onSyncAccount((next) => next.provider === provider && setStatus(next));
    host.syncAccount(provider).then(setStatus, (error: unknown) => setFailure(failureSentence(error)));
    // Ends the subscription when the section goes or gets another host or provider.
    return stop;
  }, [host, provider]);

  // Sets no status itself: the result of an action arrives through the subscription. A rejection
  // turns into a sentence here, so a caller can await this without catching. An earlier failure is
  // cleared first and doesn't outlast a new attempt.
  const act = async (action: SyncAction) => {
    setFailure(null);
    await host.syncAccountAction({ provider, action }).catch((error: unknown) => setFailure(failureSentence(error)));
  };
  // Disables the button while the request runs, against a second click. Since `act` catches the
  // rejection, the last line is reached after a failure too and the button works again.
  const disconnect = async () => {
    setLeaving(true);
    await act('disconnect');
    setLeaving(false);
  };
  return (
    <section>
      <h2>{words.title}</h2>
      {!isAllowed ? (
        <div className="settings-hint" data-turned-off={provider}>
          <p>{words.turnedOff}</p>
        </div>
      ) : status?.account ? (
        <AccountCard {...status.account} words={words.card} data-sync-account={provider}>
          <AccountButton words={words.disconnect} disabled={isLeaving} onClick={() => void disconnect()} />
        </AccountCard>
      ) : (
        status && (
          <>
            <div className="settings-choice">
              <span role="status">{status.connecting ? words.waiting : words.label}</span>
              <RunningButton
                label={words.connect.label}
                info={words.connect.info}
                data-info-title={words.connect.title}
                running={status.connecting}
                stopInfo={words.stop}
                onClick={() => void act('connect')}
                onStop={() => void act('stop')}
              />
            </div>
            <div className="settings-hint">
              <p>{words.intro}</p>
            </div>
            <AccountAgreement openLink={host.openLink} tabIndex={0} />
          </>
        )
      )}
      {failure !== null && <SettingsError message={failure} />}
    </section>
  );
}
