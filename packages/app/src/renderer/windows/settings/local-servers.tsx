/** Programs that run models on the author's own computer, and where they answer. */
import { text } from '@velmora/core/interface/text/current-text';
import { LOCAL_PROVIDERS, type LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import type { LocalServer } from '../../../shared/contracts/ai-models.ts';
import { localAiModelsPage, SITE_ADDRESS } from '../../../shared/site-addresses.ts';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import { failureUnder } from '../../session/failure-sentences.ts';
import type { AiHost } from './ai-host.ts';
import { useEntryOpener } from './entry-opener.ts';
import { InlineEntry } from './inline-entry.tsx';
import { ButtonRow } from './setting-row.tsx';

export interface LocalServersProps {
  readonly host: AiHost;
  readonly servers: readonly LocalServer[];
  /**
   * Takes the whole list as the host answers it anew, not just the server that changed.
   */
  readonly onChanged: (servers: readonly LocalServer[]) => void;
}

/**
 * Makes the rows from `LOCAL_PROVIDERS`, not from `servers`, so a provider has its row and its
 * button even while the list is empty or doesn't have it.
 */
export function LocalServers({ host, servers, onChanged }: LocalServersProps) {
  const { localGroup, local } = text.settings;
  return (
    <section>
      <h2>{localGroup}</h2>
      {LOCAL_PROVIDERS.map((provider) => (
        <ServerRow
          key={provider}
          provider={provider}
          host={host}
          server={servers.find((each) => each.provider === provider)}
          onChanged={onChanged}
        />
      ))}
      {SITE_ADDRESS !== '' && (
        <div className="settings-hint">
          <button
            type="button"
            className="text-link"
            data-info-title={local.help.title}
            data-info={local.help.info}
            onClick={() => void host.openLink(localAiModelsPage())}
          >
            {local.help.label}
          </button>
        </div>
      )}
    </section>
  );
}

interface ServerRowProps extends Omit<LocalServersProps, 'servers'> {
  readonly provider: LocalProvider;
  /**
   * Undefined until the host has answered. The row then shows no status, and the address field
   * starts empty.
   */
  readonly server: LocalServer | undefined;
}

/**
 * Shows either the row with its status or, in its place, the field for the address. Saving goes
 * through the host, and the new list goes up to the owner, which hands the changed server back
 * down.
 */
function ServerRow({ provider, host, server, onChanged }: ServerRowProps) {
  const cloudAi = useOrganizationPolicy((policy) => policy.cloudAi);
  const { local, providers } = text.settings;
  const name = providers[provider];
  // Kept in the row, which outlasts both the button and the field, so it still knows on the way
  // back that the button is due the focus.
  const entry = useEntryOpener();
  // The field replaces the button entirely. After `close` a new button is mounted, and React hands
  // it to `entry.opener`, which focuses it.
  if (entry.isOpen) {
    return (
      <InlineEntry
        canBeEmpty
        label={name}
        field={{ label: local.input.label(name), title: local.input.title(name), info: local.input.info }}
        save={{ title: local.save.title, info: local.save.info(name) }}
        cancel={local.cancel}
        value={server?.address ?? ''}
        onSave={async (address) => {
          try {
            // The address has to be written before the list is asked for, or the host would still
            // look at the old one.
            await host.updateAppSettings({ providerAddress: { provider, address } });
            // Handed over before the entry is told to close, so the row comes back with the new
            // status. Both calls share one `catch`, so a failure of either keeps the field open
            // with its reason.
            onChanged(await host.localModels());
            return null;
          } catch (error) {
            return failureUnder(local.saveFailed(name), error);
          }
        }}
        onClose={entry.close}
      />
    );
  }
  // A server in another state, or none at all, counts as not running. The status text has just
  // these two forms.
  const isRunning = server?.state === 'running';
  const { title, running, notFound } = local.status;
  const { changeAddress } = local;
  return (
    <ButtonRow
      label={name}
      detail={
        server && (
          <span
            className="settings-detail"
            role="status"
            data-info-title={title}
            data-info={isRunning ? running(name, server.address) : notFound[provider](server.address)}
          >
            {isRunning ? local.running : local.notFound}
          </span>
        )
      }
      button={{ ...changeAddress, info: cloudAi ? changeAddress.info(name) : changeAddress.infoLocal(name) }}
      buttonRef={entry.opener}
      onClick={entry.open}
    />
  );
}
