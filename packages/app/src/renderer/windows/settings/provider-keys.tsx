/** The author's keys for services with models. A key leaves its field only to be saved; after that, no page sees it. */
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import { useStore } from 'zustand';
import type { AiModels } from '../../../shared/contracts/ai-models.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import { KEY_PROVIDERS, type KeyProvider, type settingsContract } from '../../../shared/contracts/settings.ts';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import { failureUnder } from '../../session/failure-sentences.ts';
import { InlineEntry } from './inline-entry.tsx';
import { useEntryOpener } from './entry-opener.ts';
import { ButtonRow, SettingsError } from './setting-row.tsx';
import type { SettingsStore } from './settings-store.ts';

/**
 * Just saving and clearing: nothing here could read a key back.
 */
export type KeysHost = Pick<BridgeOf<typeof settingsContract>, 'setCredential' | 'clearCredential'>;

export interface ProviderKeysProps {
  readonly store: SettingsStore;
  readonly host: KeysHost;
  /** What the providers say of the keys, where somebody asks them. */
  readonly models: AiModels | null;
}

/**
 * Where the policy turns cloud AI off, no row is rendered, so keys can be neither added nor
 * removed here, and the hint says why.
 */
export function ProviderKeys({ store, host, models }: ProviderKeysProps) {
  const isAllowed = useOrganizationPolicy(({ cloudAi }) => cloudAi);
  return (
    <section>
      <h2>{text.settings.providerGroup}</h2>
      {isAllowed &&
        KEY_PROVIDERS.map((provider) => (
          <KeyRow
            key={provider}
            provider={provider}
            store={store}
            host={host}
            refusal={models?.refusals[provider]}
            isInEnvironment={models?.environment.includes(provider) ?? false}
          />
        ))}
      <div className="settings-hint" data-turned-off={isAllowed ? undefined : 'cloud-ai'}>
        <p>{isAllowed ? text.settings.providerHint : text.ai.turnedOff}</p>
      </div>
    </section>
  );
}

interface KeyRowProps extends Omit<ProviderKeysProps, 'models'> {
  readonly provider: KeyProvider;
  readonly refusal: string | undefined;
  readonly isInEnvironment: boolean;
}

/**
 * Shows either the row with its button or, while the entry is open, the field for a new key.
 * Whether a key is saved comes from the store, not from this component, so both ways of changing
 * it end in `takeCredentials`.
 */
function KeyRow({ provider, store, host, refusal, isInEnvironment }: KeyRowProps) {
  const words = text.settings.credential;
  const name = text.settings.providers[provider];
  // Three values: null until the store knows the credentials, then true or false. The button is
  // disabled for null, because it couldn't tell yet whether to add or to remove.
  const isSaved = useStore(store, ({ credentials }) => credentials && credentials[provider] === true);
  const entry = useEntryOpener();
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);

  // Never rejects: it gives null on success and a sentence on failure, and leaves it to
  // `InlineEntry` to deal with the result.
  const save = async (key: string) => {
    try {
      store.takeCredentials(await host.setCredential(provider, key));
      return null;
    } catch (error) {
      return failureUnder(words.storeFailed(name), error);
    }
  };
  // No entry is open here to take a message, so a failure goes into the row's own state. It is
  // cleared first, so an old one doesn't stand beside a new attempt.
  const remove = async () => {
    setBusy(true);
    setFailure(null);
    try {
      store.takeCredentials(await host.clearCredential(provider));
    } catch (error) {
      setFailure(failureUnder(words.removeFailed(name), error));
    }
    // Runs after success and failure alike, so the button can be pressed again.
    setBusy(false);
  };

  // Takes the place of the whole row, including the messages below it.
  if (entry.isOpen) {
    return (
      <InlineEntry
        secret
        label={name}
        field={{
          label: words.input.label(name),
          placeholder: words.input.placeholder,
          title: words.input.title(name),
          info: words.input.keyInfo,
        }}
        save={{ title: words.save.title, info: words.save.info(name) }}
        cancel={words.cancel}
        onSave={save}
        onClose={entry.close}
      />
    );
  }
  // Null takes the words for adding, but the button is disabled then. One button serves both
  // cases: with a saved key it removes, without one it opens the entry.
  const { label, title, info } = isSaved ? words.remove : words.add;
  // A failed removal hides what the provider says of the key, so at most one message stands below
  // the row. A key in the environment is told beside the name and changes nothing about the
  // button.
  return (
    <>
      <ButtonRow
        label={name}
        detail={
          isInEnvironment && (
            <span
              className="settings-detail"
              data-info-title={words.environment.title}
              data-info={provider === 'openai' ? words.environment.openaiInfo : words.environment.keyInfo}
            >
              {words.environment.label}
            </span>
          )
        }
        button={{ label, title, info: info(name) }}
        disabled={isSaved === null || isBusy}
        buttonRef={entry.opener}
        onClick={isSaved ? () => void remove() : entry.open}
      />
      {failure !== null ? (
        <SettingsError message={failure} />
      ) : (
        refusal !== undefined && <SettingsError message={refusal} />
      )}
    </>
  );
}
