/** The models that the author's keys and the author's own computer offer. */
import type { ModelCatalogue } from '@velmora/core/ai/model-choices/models';
import type { LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import { event, invoke } from './contract.ts';
import type { KeyProvider } from './settings.ts';

export interface AiModels extends ModelCatalogue {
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

export const aiModelsContract = {
  /** `fresh` asks the providers anew. */
  aiModels: invoke<(request: { readonly fresh: boolean }) => AiModels>('ai-models'),
  localModels: invoke<() => readonly LocalServer[]>('local-models'),
  /** Other keys, other models, or another choice among them. */
  onAiModelsChanged: event<void>('ai-models-changed'),
};
