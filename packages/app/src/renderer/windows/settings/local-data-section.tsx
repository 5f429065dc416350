/** Takes away everything that the application keeps on a Mac, where no uninstaller does. */
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { settingsContract } from '../../../shared/contracts/settings.ts';
import { failureUnder } from '../../session/failure-sentences.ts';
import { ButtonRow, SettingsError } from './setting-row.tsx';

export type LocalDataHost = Pick<BridgeOf<typeof settingsContract>, 'removeLocalData'>;

/**
 * The button is held from the click until the host has answered, because the host's question can
 * stay open for a while and a second click would ask again.
 */
export function LocalDataSection({ host }: { readonly host: LocalDataHost }) {
  const words = text.settings.macos.localData;
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  /** The host asks the author first, and quits when it is done. */
  const remove = async () => {
    setBusy(true);
    setFailure(null);
    // The failure is caught right at the call and becomes a message, so the line below runs after
    // it too.
    await host.removeLocalData().catch((error: unknown) => setFailure(failureUnder(words.failed, error)));
    // Matters when the application is still there afterwards, because the author declined or the
    // removal failed: the button can then be used again.
    setBusy(false);
  };
  return (
    <section>
      <h2>{words.title}</h2>
      <ButtonRow
        label={words.label}
        button={{ ...words.remove, info: words.info }}
        disabled={isBusy}
        onClick={() => void remove()}
      />
      <div className="settings-hint">
        <p>{words.hint}</p>
      </div>
      {failure !== null && <SettingsError message={failure} />}
    </section>
  );
}
