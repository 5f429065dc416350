/** The models that the author's keys and the author's own computer offer. */
import type { AiRole, AiTier, CloudProvider, EffortLevel, LocalProvider } from '../ai-choices.ts';
import { invoke } from './contract.ts';
import type { KeyProvider, SettingsUpdate } from './settings.ts';

export interface CloudModel {
  readonly provider: CloudProvider;
  readonly model: string;
  readonly label: string;
  /** Its name without a version: what the newest of its kind is called. */
  readonly line: string;
  readonly tier: AiTier;
  /** Compared number by number. */
  readonly version: readonly number[];
  readonly preview: boolean;
  /** Its provider is about to withdraw it. */
  readonly retiring?: boolean;
}

export interface TextModel extends CloudModel {
  /** How long it can be told to think. */
  readonly levels: readonly EffortLevel[];
  /** It can call tools and read pictures. */
  readonly agent: boolean;
}

export interface ImageModel extends CloudModel {
  readonly sizes: readonly string[];
  /** The sizes are numbers of pixels. */
  readonly inPixels: boolean;
  readonly qualities: readonly string[];
}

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
