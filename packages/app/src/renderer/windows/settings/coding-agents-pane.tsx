/** What coding agents need on this computer. So far that is the command-line tool. */
import { useCallback, useEffect, useState } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { launcherContract, LauncherStatus } from '../../../shared/contracts/launcher.ts';
import { MessageText } from '../../kit/controls/message-text.tsx';
import { failureSentence, failureUnder } from '../../session/failure-sentences.ts';
import { SettingsError } from './setting-row.tsx';

export type LauncherHost = BridgeOf<typeof launcherContract>;

/** What each host said last: an author who comes back to the pane sees it at once, while it is being asked again. */
const lastStatus = new WeakMap<LauncherHost, LauncherStatus>();

/**
 * Starts with the last known status of this host, asks for it again on mount, and later takes the
 * status that an install or a removal answers. Both ways go through `setStatus`, which keeps the
 * remembered status and the one on show the same.
 */
export function CodingAgentsPane({ host }: { readonly host: LauncherHost }) {
  const words = text.settings.commandLine;
  const [status, showStatus] = useState(lastStatus.get(host) ?? null);
  const [failure, setFailure] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);

  // The state goes away with the pane, the map stays with the module, so both are written. The
  // function is stable for a host because the effect below depends on it and would otherwise ask
  // again after every render.
  const setStatus = useCallback(
    (next: LauncherStatus) => {
      lastStatus.set(host, next);
      showStatus(next);
    },
    [host],
  );

  useEffect(() => {
    // A failed read leaves the remembered status on show and adds the failure to it.
    host.launcherStatus().then(setStatus, (error: unknown) => {
      setFailure(failureUnder(words.readFailed, error));
    });
  }, [host, words, setStatus]);

  // Clears the last failure and holds the button until the host has answered. The answer is the
  // new status, so nothing is read again; when the action fails, the former status stays.
  const act = async (action: () => Promise<LauncherStatus>) => {
    setFailure(null);
    setBusy(true);
    try {
      setStatus(await action());
    } catch (error) {
      setFailure(failureSentence(error));
    } finally {
      setBusy(false);
    }
  };
  // An unknown status counts as not installed, so the button offers to install but is disabled
  // until the host has answered.
  const { label, title } = status?.installed ? words.remove : words.install;
  // Only one problem is shown, and a failure that has just happened goes before a conflict that
  // persists.
  const problem = failure ?? (status?.conflict ? words.conflict(status.linkPath) : null);
  return (
    <section>
      <h2>{words.title}</h2>
      <div className="scene-property-row" data-info-title={title} data-info={words.info}>
        <span>velc</span>
        <div className="settings-choice">
          <span role="status">{standing(status)}</span>
          <button
            type="button"
            className="button"
            aria-label={title}
            disabled={isBusy || !status?.available || status.conflict}
            data-info-reason={status?.unavailableReason}
            onClick={() => void act(status?.installed ? host.removeLauncher : host.installLauncher)}
          >
            {label}
          </button>
        </div>
      </div>
      {problem !== null && <SettingsError message={problem} />}
      <div className="settings-hint">
        <p>
          <MessageText message={status?.unavailableReason ?? words.hint(status ?? undefined)} />
        </p>
        {status?.installed && !status.onPath && <p>{words.pathHint}</p>}
      </div>
    </section>
  );
}

/**
 * The order matters: a missing status means that the host is still being asked, and a conflict
 * counts only where the tool is available at all. An empty text says that nothing is in the way,
 * whether or not the tool is installed; the button tells which.
 */
function standing(status: LauncherStatus | null): string {
  const { checking, unavailable, blocked } = text.settings.commandLine;
  if (!status) return checking;
  if (!status.available) return unavailable;
  return status.conflict ? blocked : '';
}
