/**
 * Which model does which work. The only place that hands out keys for models, so it is also the place where an
 * organization keeps everything on the author's computer.
 */
import type { CloudSelection, ModelSelection } from '@velmora/core/ai/chat-records';
import { anthropicCatalogue } from '@velmora/core/ai/model-choices/anthropic-catalogue';
import { type AiChoice, applyAiChoiceUpdate } from '@velmora/core/ai/model-choices/choice-updates';
import { googleCatalogue } from '@velmora/core/ai/model-choices/google-catalogue';
import type { ImageModel, ModelCatalogue, TextModel } from '@velmora/core/ai/model-choices/models';
import { openAiCatalogue } from '@velmora/core/ai/model-choices/openai-catalogue';
import { chosenModel } from '@velmora/core/ai/model-choices/pick-model';
import {
  AI_ROLES,
  type AiRole,
  type AiTier,
  CLOUD_PROVIDERS,
  type CloudChoice,
  type CloudProvider,
  isLocalChoice,
  KEY_OF,
  LOCAL_PROVIDERS,
  type LocalProvider,
  ROLE_PROVIDERS,
  type RoleChoice,
} from '@velmora/core/ai/model-choices/role-choices';
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { AiModels, LocalServer } from '../../shared/contracts/ai-models.ts';
import type { KeyProvider, OrganizationPolicy } from '../../shared/contracts/settings.ts';
import type { AppSettingsStore } from '../stores/app-settings.ts';
import type { CredentialStore } from '../stores/credentials.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { enteredAddress, isThisComputer, localAddress } from './local-servers/addresses.ts';
import { probeLocalServer } from './local-servers/probe.ts';
import { listVendorModels } from './model-listings.ts';
import { providerFailure, Refusal } from './providers/failures.ts';
import type { ProviderHosts } from './providers/provider-hosts.ts';

export interface ModelChoiceServices {
  readonly settings: Pick<AppSettingsStore, 'load' | 'update'>;
  readonly credentials: Pick<CredentialStore, 'load'>;
  readonly policy: Pick<OrganizationPolicy, 'cloudAi'>;
  readonly hosts: ProviderHosts;
  /** Models, keys or choices aren't what they were. */
  readonly changed: () => void;
}

/** Wins over a saved key. No other variable is read. */
const OPENAI_KEY = 'OPENAI_API_KEY';

/** How long what a provider listed stands, in milliseconds. What it refused doesn't stand for long, nor what is looked at. */
const STANDS = { usually: 3_600_000, briefly: 30_000 };

/** What a new key brings to a kind of work that has no model yet. */
const FIRST_TIER: Readonly<Record<AiRole, AiTier>> = { image: 'balanced', writing: 'balanced', agent: 'strong' };

interface Listing {
  readonly key: string;
  /** In the time of `performance.now`. */
  readonly at: number;
  readonly outcome: Promise<ModelCatalogue | Refusal>;
  /** Once it is known. */
  refusal?: Refusal | undefined;
}

/** Who wants to know the models: somebody who looks at the list, or who is about to need a model that wasn't there. */
export type Asking = 'all' | 'failed';

export interface WritingModel {
  readonly selection: ModelSelection;
  readonly reasoning?: string;
}

export interface AgentModel extends WritingModel {
  readonly choice: RoleChoice;
  /** Nothing for a model on the author's computer. */
  readonly key?: string;
}

export interface ListedImageModel {
  readonly model: ImageModel;
  readonly size: string;
  readonly quality?: string;
  readonly key: string;
}

export class ModelChoiceService {
  readonly #services: ModelChoiceServices;
  readonly #listings = new Map<CloudProvider, Listing>();
  /** Providers whose new keys haven't brought models to anything yet. */
  readonly #isNew = new Set<CloudProvider>();

  constructor(services: ModelChoiceServices) {
    this.#services = services;
  }

  // ——— What there is

  async aiModels({ fresh }: { readonly fresh: boolean }): Promise<AiModels> {
    const lists = await this.#lists(fresh ? 'all' : undefined);
    const refusals = lists.flatMap(([provider, list]) =>
      list instanceof Refusal ? [[KEY_OF[provider], this.#refusalSentence(provider, list)]] : [],
    );
    const environment: readonly KeyProvider[] = this.#environmentKey() === undefined ? [] : ['openai'];
    return { ...joined(lists), refusals: Object.fromEntries(refusals) as AiModels['refusals'], environment };
  }

  /** Beside the key, where it can be mended. */
  #refusalSentence(provider: CloudProvider, refusal: Refusal): string {
    if (refusal.status === 401) return text.settings.credential.rejected(providerName(provider));
    return this.#listingFailure(provider, refusal).message;
  }

  async localModels(): Promise<readonly LocalServer[]> {
    const settings = await this.#services.settings.load();
    const localOnly = !this.#services.policy.cloudAi;
    return Promise.all(
      LOCAL_PROVIDERS.map((provider) => probeLocalServer(provider, localAddress(provider, settings), { localOnly })),
    );
  }

  // ——— What the author changes

  async chooseAi(role: AiRole, update: AiChoice): Promise<void> {
    const isLocal = 'provider' in update && !('tier' in update);
    if (!isLocal && !this.#services.policy.cloudAi) throw new AuthorError(text.ai.turnedOff);
    const catalogue = isLocal ? NO_MODELS : joined(await this.#lists());
    await this.#services.settings.update((settings) => {
      const ai = applyAiChoiceUpdate(settings.ai, role, update, catalogue);
      if (!ai) throw new AuthorError(text.settings.unavailableModel(role, 'model' in update ? update.model : ''));
      return { ...settings, ai };
    });
    this.#services.changed();
  }

  /** An empty address is the usual one. */
  async setProviderAddress(provider: LocalProvider, entered: string): Promise<void> {
    const address = entered.trim() === '' ? '' : enteredAddress(entered.trim());
    if (address === undefined) throw new AuthorError(text.settings.local.invalid);
    const mayBeThere = this.#services.policy.cloudAi || address === '' || isThisComputer(address);
    if (!mayBeThere) throw new AuthorError(text.ai.turnedOff);
    await this.#services.settings.update((settings) => ({ ...settings, [provider]: address }));
    this.#services.changed();
  }

  /** Nobody waits for the provider: its models come in turn. */
  keyAdded(key: KeyProvider): void {
    const provider = CLOUD_PROVIDERS.find((each) => KEY_OF[each] === key);
    if (provider) this.#isNew.add(provider);
    this.#keyChanged(provider);
  }

  keyCleared(key: KeyProvider): void {
    this.#keyChanged(CLOUD_PROVIDERS.find((each) => KEY_OF[each] === key));
  }

  #keyChanged(provider: CloudProvider | undefined): void {
    if (!provider) return this.#services.changed();
    this.#listings.delete(provider);
    void this.#list(provider)
      .then(() => this.#services.changed())
      .catch(reportUnexpectedError);
  }

  // ——— Who does the work

  /** @param asking `failed` when the work begins now */
  async writingModelFor(asking?: Asking): Promise<WritingModel> {
    const choice = (await this.#services.settings.load()).ai.writing;
    const { noModel, noLocalModel } = text.settings;
    if (!choice) throw new AuthorError(this.#services.policy.cloudAi ? noModel('writing') : noLocalModel);
    return this.#resolved('writing', choice, asking);
  }

  /**
   * Or what the author has to set right first, in a sentence.
   *
   * @throws an `AuthorError` for what may have passed by the next request, such as a lost connection
   */
  async agentModelFor(): Promise<AgentModel | { readonly notice: string }> {
    const choice = (await this.#services.settings.load()).ai.agent;
    const { noModel, noLocalModel } = text.agent;
    if (!choice) return { notice: this.#services.policy.cloudAi ? noModel : noLocalModel };
    if (!isLocalChoice(choice) && choice.model === undefined) {
      const list = await this.#list(choice.provider, 'failed');
      if (list instanceof Refusal && list.status !== 401) throw this.#listingFailure(choice.provider, list);
    }
    try {
      const model = await this.#resolved('agent', choice);
      if (isLocalChoice(choice)) return { ...model, choice };
      return { ...model, choice, key: await this.requireAiCredential(choice.provider) };
    } catch (error) {
      if (error instanceof AuthorError) return { notice: failureSentence(error) };
      throw error;
    }
  }

  /** @param asking `failed` when a picture is about to be made */
  async listedImageModel(asking?: Asking): Promise<ListedImageModel> {
    const choice = (await this.#services.settings.load()).ai.image;
    if (!choice || isLocalChoice(choice)) {
      const { image } = joined(await this.#lists(asking));
      const { noModel, noImageModelListed } = text.settings;
      throw new AuthorError(image.length > 0 ? noModel('image') : noImageModelListed);
    }
    const key = await this.requireAiCredential(choice.provider);
    const model = (await this.#listed('image', choice, asking)) as ImageModel;
    const offered = (values: readonly string[], chosen = '') => (values.includes(chosen) ? chosen : values[0]);
    const quality = offered(model.qualities, choice.quality);
    return { model, size: offered(model.sizes, choice.size)!, ...(quality !== undefined && { quality }), key };
  }

  /** The key with which pictures would be made. */
  async imageKey(): Promise<string | undefined> {
    const choice = (await this.#services.settings.load()).ai.image;
    return choice && !isLocalChoice(choice) ? this.#key(choice.provider) : undefined;
  }

  async meshyKey(): Promise<string | undefined> {
    return this.#services.policy.cloudAi ? (await this.#services.credentials.load()).meshy : undefined;
  }

  /** @throws an `AuthorError` that says what is missing */
  async requireAiCredential(provider: CloudProvider): Promise<string> {
    if (!this.#services.policy.cloudAi) throw new AuthorError(text.ai.turnedOff);
    const key = await this.#key(provider);
    if (key === undefined) throw new AuthorError(text.ai.missingKey(providerName(provider)));
    return key;
  }

  /** For 3D models, which no role chooses. */
  async requireMeshyKey(): Promise<string> {
    if (!this.#services.policy.cloudAi) throw new AuthorError(text.ai.turnedOff);
    const meshy = await this.meshyKey();
    if (meshy === undefined) throw new AuthorError(text.ai.meshy.needsKey);
    return meshy;
  }

  async #resolved(role: 'writing' | 'agent', choice: RoleChoice, asking?: Asking): Promise<WritingModel> {
    if (isLocalChoice(choice)) {
      const { provider, model } = choice;
      const address = localAddress(provider, await this.#services.settings.load());
      return { selection: { provider, model, address, localOnly: !this.#services.policy.cloudAi } };
    }
    await this.requireAiCredential(choice.provider);
    const { provider, reasoning } = choice;
    const newest = choice.model === undefined ? ((await this.#listed(role, choice, asking)) as TextModel) : undefined;
    const selection: CloudSelection = { provider, model: newest?.model ?? choice.model! };
    // The tier may have moved on to a model that can't be told to think like this.
    const isKnown = reasoning !== undefined && (!newest || newest.levels.includes(reasoning));
    return { selection, ...(isKnown && { reasoning }) };
  }

  /** The model as its provider lists it now. */
  async #listed(role: AiRole, choice: CloudChoice, asking?: Asking) {
    const list = await this.#list(choice.provider, asking);
    if (list instanceof Refusal) throw this.#listingFailure(choice.provider, list);
    const model = list && chosenModel(role, choice, list);
    if (model) return model;
    throw new AuthorError(text.settings.unavailableModel(role, choice.label ?? choice.model ?? choice.tier));
  }

  #listingFailure(provider: CloudProvider, refusal: Refusal): AuthorError {
    return providerFailure(provider, refusal, this.#listings.get(provider)?.key);
  }

  // ——— Keys and lists

  #environmentKey(): string | undefined {
    return (this.#services.policy.cloudAi && process.env[OPENAI_KEY]?.trim()) || undefined;
  }

  async #key(provider: CloudProvider): Promise<string | undefined> {
    if (!this.#services.policy.cloudAi) return undefined;
    const given = provider === 'openai' ? this.#environmentKey() : undefined;
    return given ?? (await this.#services.credentials.load())[KEY_OF[provider]];
  }

  async #lists(asking?: Asking) {
    return Promise.all(
      CLOUD_PROVIDERS.map(async (provider) => [provider, await this.#list(provider, asking)] as const),
    );
  }

  /** Nothing without a key. Those who ask at once get the same answer. */
  async #list(provider: CloudProvider, asking?: Asking): Promise<ModelCatalogue | Refusal | undefined> {
    const key = await this.#key(provider);
    if (key === undefined) return undefined;
    const known = this.#listings.get(provider);
    if (known?.key === key && stands(known, asking)) return known.outcome;
    const listing: Listing = { key, at: performance.now(), outcome: this.#asked(provider, key) };
    this.#listings.set(provider, listing);
    listing.outcome.catch(() => this.#listings.delete(provider));
    const outcome = await listing.outcome;
    listing.refusal = outcome instanceof Refusal ? outcome : undefined;
    const isCurrent = this.#listings.get(provider) === listing; // its key may have been replaced meanwhile
    if (outcome instanceof Refusal || !isCurrent) return outcome;
    const isNew = this.#isNew.delete(provider);
    if (isNew) await this.#giveFirstModels(provider, outcome);
    if (isNew || known?.refusal) this.#services.changed(); // more can be done than windows know
    return outcome;
  }

  async #asked(provider: CloudProvider, key: string): Promise<ModelCatalogue | Refusal> {
    try {
      const pages = await listVendorModels(provider, key, this.#services.hosts);
      if (provider === 'openai') return openAiCatalogue(pages, Date.now());
      return provider === 'google' ? googleCatalogue(pages) : anthropicCatalogue(pages);
    } catch (error) {
      if (error instanceof Refusal) return error;
      throw error;
    }
  }

  async #giveFirstModels(provider: CloudProvider, catalogue: ModelCatalogue): Promise<void> {
    await this.#services.settings.update((settings) => {
      let { ai } = settings;
      for (const role of AI_ROLES) {
        const choice = { provider, tier: FIRST_TIER[role] };
        const isOffered = ROLE_PROVIDERS[role].includes(provider) && chosenModel(role, choice, catalogue);
        if (!ai[role] && isOffered) ai = applyAiChoiceUpdate(ai, role, choice, catalogue) ?? ai;
      }
      return { ...settings, ai };
    });
  }
}

const NO_MODELS: ModelCatalogue = { text: [], image: [] };

function joined(lists: readonly (readonly [unknown, ModelCatalogue | Refusal | undefined])[]): ModelCatalogue {
  const known = lists.flatMap(([, list]) => (list && !(list instanceof Refusal) ? [list] : []));
  return { text: known.flatMap(({ text: each }) => each), image: known.flatMap(({ image }) => image) };
}

function stands({ at, refusal }: Listing, asking: Asking | undefined): boolean {
  if (asking && refusal && refusal.status === undefined) return false; // the connection may be back
  const isBrief = refusal !== undefined || asking === 'all';
  return performance.now() - at < (isBrief ? STANDS.briefly : STANDS.usually);
}
