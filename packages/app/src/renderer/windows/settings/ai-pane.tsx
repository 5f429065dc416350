/**
 * What models can do for the author: whether their tools show, which model does which work, and the keys and programs
 * that models come from. Without somebody who knows the models, only the keys are there.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { useCallback, useEffect } from 'react';
import { AI_ROLES } from '@velmora/core/ai/model-choices/role-choices';
import { SwitchRow } from '../../kit/controls/rows.tsx';
import { useAsyncAnswer } from '../../kit/dialogs/async-answer.ts';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import type { AiHost } from './ai-host.ts';
import { LocalServers } from './local-servers.tsx';
import { ModelRows } from './model-rows.tsx';
import { type KeysHost, ProviderKeys } from './provider-keys.tsx';
import { SettingRow, useSetting } from './setting-row.tsx';
import type { SettingsStore } from './settings-store.ts';

export interface AiPaneProps {
  readonly store: SettingsStore;
  readonly host: KeysHost;
  readonly ai: AiHost | undefined;
}

/**
 * Chooses between two components instead of branching inside one: hooks can't be called
 * conditionally, and those of `ModelsPane` need an `ai` that is there.
 */
export function AiPane({ store, host, ai }: AiPaneProps) {
  return ai ? (
    <ModelsPane store={store} host={host} ai={ai} />
  ) : (
    <ProviderKeys store={store} host={host} models={null} />
  );
}

function ModelsPane({ store, host, ai }: AiPaneProps & { readonly ai: AiHost }) {
  const cloudAi = useOrganizationPolicy((policy) => policy.cloudAi);
  // Keeps its identity while `ai` stays the same, so a render alone gives no reason to load again.
  const loadModels = useCallback((fresh: boolean) => ai.aiModels({ fresh }), [ai]);
  const heard = useCallback(
    (changed: () => void) => {
      // Two things call for a new load: saved keys that really differ, and the host's own signal.
      // Credentials are compared by content, so a snapshot that brings equal ones in a new object
      // doesn't count as a change.
      const ends = [
        store.subscribe(({ credentials }, before) => void (sameData(credentials, before.credentials) || changed())),
        ai.onAiModelsChanged(changed),
      ];
      // Ends both subscriptions together; one left open would go on calling `changed` for a pane
      // that is gone.
      return () => ends.forEach((end) => end());
    },
    [store, ai],
  );
  // A new key may have brought models to what had none.
  useEffect(() => ai.onAiModelsChanged(() => void store.readSettingsSnapshot()), [store, ai]);
  const loadServers = useCallback(() => ai.localModels(), [ai]);
  const { answer: models } = useAsyncAnswer(loadModels, { heard });
  // `takeServers` puts in a list from outside: a server row that has saved an address hands over
  // the fresh one, and the model rows see it at once.
  const { answer: servers, settle: takeServers } = useAsyncAnswer(loadServers);
  // Where the organization's policy rules out cloud models, images get no row.
  const roles = AI_ROLES.filter((role) => cloudAi || role !== 'image');
  // True as soon as one of the roles on show has no choice. Before the settings are read there is
  // no answer, so the hint waits.
  const lacksModel = useSetting(store, (settings) => roles.some((role) => !settings.ai[role]));
  return (
    <>
      <section>
        <AiToolsRow store={store} cloudAi={cloudAi} />
      </section>
      {roles.map((role) => (
        <ModelRows key={role} store={store} role={role} models={models} servers={servers} />
      ))}
      {cloudAi && lacksModel && (
        <div className="settings-hint">
          <p>{text.settings.models.firstKeyHint}</p>
        </div>
      )}
      <ProviderKeys store={store} host={host} models={models} />
      <LocalServers host={ai} servers={servers ?? []} onChanged={takeServers} />
    </>
  );
}

/**
 * Until the settings are read the switch looks off but is disabled, so that nobody can overwrite a
 * value that hasn't been seen. The hint depends on whether the policy allows cloud models.
 */
function AiToolsRow({ store, cloudAi }: { readonly store: SettingsStore; readonly cloudAi: boolean }) {
  const { label, info, use: everything, useLocal: withoutClouds } = text.settings.showAiTools;
  const shown = useSetting(store, (settings) => settings.showAiTools);
  return (
    <SettingRow store={store} at="show-ai-tools">
      <SwitchRow
        label={label}
        info={info}
        checked={shown ?? false}
        disabled={shown === undefined}
        onChange={(showAiTools) =>
          store.queueSettingsWrite({
            at: 'show-ai-tools',
            failed: text.settings.saveShowAiToolsFailed,
            update: { showAiTools },
            // Builds on the settings it is given, not on those of this render, so a change made in
            // between isn't lost.
            apply: (settings) => ({ ...settings, showAiTools }),
          })
        }
      />
      <p className="settings-hint">{cloudAi ? everything : withoutClouds}</p>
    </SettingRow>
  );
}
