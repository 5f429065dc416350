/** The author's accounts of cloud drives, in whose shared folders people edit together. */
import { ExternalLink } from 'lucide';
import { useEffect, useState } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type {
  SyncAction,
  syncAccountsContract,
  SyncAccountStatus,
  SyncProvider,
} from '../../../shared/contracts/sync-accounts.ts';
import { RunningButton } from '../../kit/controls/running-button.tsx';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { SettingsError } from './setting-row.tsx';

export type AccountsHost = BridgeOf<typeof syncAccountsContract>;

export function AccountPane({ host }: { readonly host: AccountsHost }) {
  return host
    .connectableAccounts()
    .map((provider) => <SyncAccountSection key={provider} host={host} provider={provider} />);
}

const WORDS = {
  dropbox: () => ({ ...text.settings.dropboxAccount, turnedOff: text.dropbox.turnedOff }),
  onedrive: () => ({ ...text.settings.oneDriveAccount, turnedOff: text.oneDrive.turnedOff }),
};
const POLICY = { dropbox: 'dropboxSignIn', onedrive: 'oneDriveSignIn' } as const;

function SyncAccountSection({ host, provider }: { readonly host: AccountsHost; readonly provider: SyncProvider }) {
  const words = WORDS[provider]();
  const isAllowed = useOrganizationPolicy((policy) => policy[POLICY[provider]]);
  const [status, setStatus] = useState<SyncAccountStatus | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  const [isLeaving, setLeaving] = useState(false);

  useEffect(() => {
    const stop = host.onSyncAccount((next) => next.provider === provider && setStatus(next));
    host.syncAccount(provider).then(setStatus, (error: unknown) => setFailure(failureSentence(error)));
    return stop;
  }, [host, provider]);

  const act = async (action: SyncAction) => {
    setFailure(null);
    await host.syncAccountAction({ provider, action }).catch((error: unknown) => setFailure(failureSentence(error)));
  };
  const disconnect = async () => {
    setLeaving(true);
    await act('disconnect');
    setLeaving(false);
  };
  return (
    <section>
      <h2>{words.title}</h2>
      {!isAllowed ? (
        <div className="settings-hint">
          <p>{words.turnedOff}</p>
        </div>
      ) : status?.account ? (
        <div className="settings-choice" data-info-title={words.card.title} data-info={words.card.info}>
          <span className="author-words">
            <strong>{status.account.name || status.account.email}</strong>
            {status.account.name && <span className="settings-email">{status.account.email}</span>}
          </span>
          <button
            type="button"
            className="button"
            disabled={isLeaving}
            data-info-title={words.disconnect.title}
            data-info={words.disconnect.info}
            onClick={() => void disconnect()}
          >
            {words.disconnect.label}
          </button>
        </div>
      ) : (
        status && (
          <>
            <div className="settings-choice">
              <span role="status">{status.connecting ? words.waiting : words.label}</span>
              <RunningButton
                label={words.connect.label}
                info={words.connect.info}
                icon={ExternalLink}
                running={status.connecting}
                stopLabel={text.stopTask(words.connect.label)}
                stopInfo={words.stop}
                onClick={() => void act('connect')}
                onStop={() => void act('stop')}
              />
            </div>
            <div className="settings-hint">
              <p>{words.intro}</p>
            </div>
          </>
        )
      )}
      {failure !== null && <SettingsError message={failure} />}
    </section>
  );
}
