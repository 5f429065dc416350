/** The models that a kind of work can be given to, by the service that runs them. */
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import {
  AI_TIERS,
  type AiRole,
  type CloudProvider,
  isLocalChoice,
  LOCAL_PROVIDERS,
  ROLE_PROVIDERS,
  type RoleChoice,
} from '@velmora/core/ai/model-choices/role-choices';
import type { CloudModel } from '@velmora/core/ai/model-choices/models';
import { newestFirst, roleModels } from '@velmora/core/ai/model-choices/pick-model';
import type { AiChoice } from '@velmora/core/ai/model-choices/choice-updates';
import type { AiModels, LocalServer } from '../../../shared/contracts/ai-models.ts';

export interface ModelGroup {
  readonly provider: string;
  readonly label: string;
  readonly entries: readonly ModelOption[];
}

export interface ModelOption {
  /** Tells it from all others. */
  readonly key: string;
  readonly label: string;
  /**
   * What is sent to the host when the option is chosen; `kept` also carries the label, so the
   * choice can be named later without the list.
   */
  readonly choice: AiChoice;
  /** What the settings hold once it is chosen. */
  readonly kept: RoleChoice;
  readonly disabled?: boolean;
}

/**
 * Cloud groups come first, sorted by their shown names, then the local ones in the order of
 * `LOCAL_PROVIDERS`. A provider with nothing to offer gets no group, so an empty result means that
 * there is nothing to choose.
 */
export function modelOptionGroups(role: AiRole, models: AiModels, servers: readonly LocalServer[]): ModelGroup[] {
  // Retiring models go before the tiers are formed, so none of them can become the latest of its
  // tier.
  const usable = roleModels(role, models).filter(({ retiring }) => !retiring);
  const clouds = ROLE_PROVIDERS[role]
    .map((provider) => ({ provider, label: providerName(provider), entries: cloudOptions(provider, usable) }))
    .toSorted((a, b) => a.label.localeCompare(b.label));
  const own = role === 'image' ? [] : LOCAL_PROVIDERS.flatMap((each) => localGroup(role, each, servers));
  return [...clouds, ...own].filter(({ entries }) => entries.length > 0);
}

function cloudOptions(provider: CloudProvider, models: readonly CloudModel[]): readonly ModelOption[] {
  return AI_TIERS.flatMap((tier) => {
    const ofTier = models.filter((model) => model.provider === provider && model.tier === tier).toSorted(newestFirst);
    const [newest] = ofTier;
    if (!newest) return [];
    // Names a tier and no model, so the choice isn't tied to the model that is newest now. The
    // label is the line of that newest model.
    const latest = {
      label: text.settings.models.latest(newest.line),
      choice: { provider, tier },
      kept: { provider, tier, label: newest.line },
    };
    const each = ofTier.map(({ model, label }) => ({
      label,
      choice: { model },
      kept: { provider, tier, model, label },
    }));
    // The key is made from `kept`, not from `choice`, because the chosen option is later found by
    // the key of what the settings hold.
    return [latest, ...each].map((option) => ({ ...option, key: choiceKey(option.kept) }));
  });
}

function localGroup(role: AiRole, provider: LocalServer['provider'], servers: readonly LocalServer[]): ModelGroup[] {
  // A server that isn't running gives no group, even if it lists models.
  const server = servers.find((each) => each.provider === provider && each.state === 'running');
  if (!server) return [];
  const entries = server.models.map(({ model, label, agent }) => {
    const choice = { provider, model, label };
    // A model unfit for the agent stays visible but can't be chosen.
    return { key: choiceKey(choice), label, choice, kept: choice, disabled: role === 'agent' && !agent };
  });
  return [{ provider, label: text.settings.providers[provider], entries }];
}

/** The same for the option and for what the settings hold of it. */
export function choiceKey(choice: RoleChoice): string {
  // Local choices are told by provider and model: `ollama small`.
  if (isLocalChoice(choice)) return `${choice.provider} ${choice.model}`;
  // The latest of a tier gives `google fast`, a fixed model gives `model g-1`. The second form
  // leaves out the provider, so the models of the cloud providers must differ in name among
  // themselves.
  return choice.model === undefined ? `${choice.provider} ${choice.tier}` : `model ${choice.model}`;
}
