/** The models that a kind of work can be given to, by the service that runs them. */
import { text } from '@velmora/core/interface/text/current-text';
import {
  AI_TIERS,
  type AiRole,
  type CloudChoice,
  type CloudProvider,
  isLocalChoice,
  KEY_OF,
  LOCAL_PROVIDERS,
  ROLE_PROVIDERS,
  type RoleChoice,
} from '@velmora/core/ai/model-choices/role-choices';
import type { CloudModel, ImageModel, TextModel } from '@velmora/core/ai/model-choices/models';
import type { AiChoice, AiModels, LocalServer } from '../../../shared/contracts/ai-models.ts';

export interface ModelGroup {
  readonly provider: string;
  readonly label: string;
  readonly entries: readonly ModelOption[];
}

export interface ModelOption {
  /** Tells it from all others. */
  readonly key: string;
  readonly label: string;
  readonly choice: AiChoice;
  /** What the settings hold once it is chosen. */
  readonly kept: RoleChoice;
  readonly disabled?: boolean;
}

export const providerName = (provider: CloudProvider): string => text.settings.providers[KEY_OF[provider]];

export function modelOptionGroups(role: AiRole, models: AiModels, servers: readonly LocalServer[]): ModelGroup[] {
  const usable = roleModels(role, models).filter(({ retiring }) => !retiring);
  const clouds = ROLE_PROVIDERS[role]
    .map((provider) => ({ provider, label: providerName(provider), entries: cloudOptions(provider, usable) }))
    .toSorted((a, b) => a.label.localeCompare(b.label));
  const own = role === 'image' ? [] : LOCAL_PROVIDERS.flatMap((each) => localGroup(role, each, servers));
  return [...clouds, ...own].filter(({ entries }) => entries.length > 0);
}

const roleModels = (role: AiRole, { image, text: written }: AiModels): readonly (TextModel | ImageModel)[] =>
  role === 'image' ? image : role === 'agent' ? written.filter(({ agent }) => agent) : written;

function cloudOptions(provider: CloudProvider, models: readonly CloudModel[]): readonly ModelOption[] {
  return AI_TIERS.flatMap((tier) => {
    const ofTier = models.filter((model) => model.provider === provider && model.tier === tier).toSorted(newestFirst);
    const [newest] = ofTier;
    if (!newest) return [];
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
    return [latest, ...each].map((option) => ({ ...option, key: choiceKey(option.kept) }));
  });
}

function localGroup(role: AiRole, provider: LocalServer['provider'], servers: readonly LocalServer[]): ModelGroup[] {
  const server = servers.find((each) => each.provider === provider && each.state === 'running');
  if (!server) return [];
  const entries = server.models.map(({ model, label, agent }) => {
    const choice = { provider, model, label };
    return { key: choiceKey(choice), label, choice, kept: choice, disabled: role === 'agent' && !agent };
  });
  return [{ provider, label: text.settings.providers[provider], entries }];
}

/** Finished models stand before previews. */
function newestFirst(a: CloudModel, b: CloudModel): number {
  if (a.preview !== b.preview) return a.preview ? 1 : -1;
  const length = Math.max(a.version.length, b.version.length);
  for (let index = 0; index < length; index += 1) {
    const difference = (b.version[index] ?? 0) - (a.version[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}

/** The same for the option and for what the settings hold of it. */
export function choiceKey(choice: RoleChoice): string {
  if (isLocalChoice(choice)) return `${choice.provider} ${choice.model}`;
  return choice.model === undefined ? `${choice.provider} ${choice.tier}` : `model ${choice.model}`;
}

/** The model that a choice stands for now. */
export function chosenModel(role: AiRole, choice: CloudChoice, models: AiModels): TextModel | ImageModel | undefined {
  const found = roleModels(role, models).filter(({ provider, tier, model }) =>
    choice.model === undefined ? provider === choice.provider && tier === choice.tier : model === choice.model,
  );
  return found.toSorted(newestFirst)[0];
}
