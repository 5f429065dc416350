/** The models that the author's keys and the author's own computer offer. */
import type { ImageModel, TextModel } from '@velmora/core/ai/model-choices/models';
import type { AiRole, AiTier, CloudProvider, LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import { invoke } from './contract.ts';
import type { KeyProvider, SettingsUpdate } from './settings.ts';

export interface AiModels {
  readonly text: readonly TextModel[];
  readonly image: readonly ImageModel[];
  /** What a provider said when it refused to list its models. */
  readonly refusals: { readonly [Provider in KeyProvider]?: string };
  /** Those whose key comes from an environment variable now. */
  readonly environment: readonly KeyProvider[];
}

export interface LocalServer {
  readonly provider: LocalProvider;
  readonly address: string;
  /** `failed`: something else answers there. */
  readonly state: 'running' | 'failed' | 'missing';
  readonly models: readonly { readonly model: string; readonly label: string; readonly agent: boolean }[];
}

/** What is asked for: the newest model of a kind, one model, one of the author's own, or how a model works. */
export type AiChoice =
  | { readonly provider: CloudProvider; readonly tier: AiTier }
  | { readonly model: string }
  | { readonly provider: LocalProvider; readonly model: string; readonly label?: string }
  | { readonly setting: 'reasoning' | 'size' | 'quality'; readonly value: string };

/** Changes of the settings that only who knows the models can make. */
export type AiSettingsUpdate =
  | { readonly ai: { readonly role: AiRole; readonly choice: AiChoice } }
  /** An empty address is the usual one. */
  | { readonly providerAddress: { readonly provider: LocalProvider; readonly address: string } };

export const aiModelsContract = {
  /** `fresh` asks the providers anew. */
  aiModels: invoke<(request: { readonly fresh: boolean }) => AiModels>('ai-models'),
  localModels: invoke<() => readonly LocalServer[]>('local-models'),
  /** In place of the settings' own request, which keeps what needs no model. */
  updateAppSettings: invoke<(update: SettingsUpdate | AiSettingsUpdate) => void>('update-app-settings'),
};
