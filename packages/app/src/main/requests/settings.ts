/** Settings that windows read and change. Each update changes one setting. */
import type { AiChoice } from '@velmora/core/ai/model-choices/choice-updates';
import {
  AI_ROLES,
  AI_TIERS,
  type AiRole,
  CLOUD_PROVIDERS,
  isLocalProvider,
  LOCAL_PROVIDERS,
} from '@velmora/core/ai/model-choices/role-choices';
import type { ShippedLanguage } from '@velmora/core/base/locales/languages';
import { listWords } from '@velmora/core/base/locales/list-words';
import { asRecord } from '@velmora/core/base/data/plain-data';
import type { Page } from '@velmora/shell/desktop-shell';
import { PRESENT_IN, RENDERING_DELAYS, RENDERING_LINES, type AppSettings } from '../../shared/app-settings.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import {
  KEY_PROVIDERS,
  type CredentialStatus,
  type OrganizationPolicy,
  type settingsContract,
  type SettingsUpdate,
} from '../../shared/contracts/settings.ts';
import type { ModelChoiceService } from '../ai/model-choice-service.ts';
import type { AppSettingsStore } from '../stores/app-settings.ts';
import { CREDENTIAL_PROVIDERS, type CredentialStore } from '../stores/credentials.ts';
import { requestRecord, requireFlag, requireIdText, requireString, requireWord } from './argument-checkers.ts';

export interface SettingsServices {
  readonly settings: AppSettingsStore;
  readonly credentials: Pick<CredentialStore, 'load' | 'set' | 'clear'>;
  readonly policy: OrganizationPolicy;
  readonly models: Pick<ModelChoiceService, 'chooseAi' | 'setProviderAddress' | 'keyAdded' | 'keyCleared'>;
  readonly systemLanguage: () => ShippedLanguage;
  readonly appLocale: string;
  readonly openSettings: (pane: string) => Promise<void>;
  readonly removeLocalData: (page: Page) => Promise<boolean>;
  readonly restart: () => void;
}

/**
 * Pairs the checks of a request with the handler that receives their results: each function in
 * `validate` reads one argument after the page. Handlers can therefore rely on the types that the
 * checks return and do not test them again.
 */
export function settingsHandlers(services: SettingsServices): HandlersOf<typeof settingsContract, Page> {
  const { settings, credentials, policy, models, systemLanguage, appLocale } = services;
  // Reads the store anew for each answer and reduces every provider to a flag, so the secrets
  // themselves stay in the main process. A provider whose entry is present but undefined counts as
  // absent: `{ openai: undefined }` gives `openai: false`.
  const credentialStatus = async (): Promise<CredentialStatus> => {
    const saved = await credentials.load();
    return Object.fromEntries(CREDENTIAL_PROVIDERS.map((provider) => [provider, saved[provider] !== undefined]));
  };
  return {
    settingsSnapshot: {
      handle: async () => {
        // Neither load needs the other, so they run together; if one fails, the whole snapshot
        // fails.
        const [appSettings, status] = await Promise.all([settings.load(), credentialStatus()]);
        return { appSettings, credentialStatus: status, systemInterfaceLanguage: systemLanguage(), appLocale };
      },
    },
    organizationPolicy: { handle: () => policy },
    updateAppSettings: {
      validate: [settingsUpdate],
      handle: async (_, update) => {
        // Choices of AI and addresses of providers go to the model service, not straight to the
        // settings store. Both cases must return before the last line, which also narrows the
        // update to the plain kinds that `changedSettings` accepts.
        if ('ai' in update) return models.chooseAi(update.ai.role, update.ai.choice);
        if ('providerAddress' in update) {
          const { provider, address } = update.providerAddress;
          return models.setProviderAddress(provider, address);
        }
        // The store gets a function rather than finished settings, so the change is laid over the
        // settings that the store hands in, not over a copy that was read earlier.
        await settings.update((before) => changedSettings(before, update));
      },
    },
    setCredential: {
      validate: [keyProvider, (key) => requireString(key, 'Key')],
      handle: async (_, provider, key) => {
        // The key is stored before the model service hears of it. If storing fails, nothing is
        // announced, and the status is read only after both steps.
        await credentials.set(provider, key);
        models.keyAdded(provider);
        return credentialStatus();
      },
    },
    clearCredential: {
      validate: [keyProvider],
      handle: async (_, provider) => {
        await credentials.clear(provider);
        models.keyCleared(provider);
        return credentialStatus();
      },
    },
    openSettings: {
      validate: [(pane) => requireIdText(pane, 'Settings pane')],
      handle: (_, pane) => services.openSettings(pane),
    },
    removeLocalData: { handle: (page) => services.removeLocalData(page) },
    restartInInterfaceLanguage: { handle: () => services.restart() },
  };
}

/** Sign-ins are kept in the same place, but no page writes them. */
const keyProvider = (value: unknown) => requireWord(value, KEY_PROVIDERS, 'Provider');

/** The changes for which nobody has to know the models. */
type PlainUpdate = Exclude<SettingsUpdate, { readonly ai: unknown } | { readonly providerAddress: unknown }>;

/**
 * Returns new settings and leaves the old object as it was. Two settings are nested and need a
 * merge of their own. The plain spread at the end would replace the whole `presenterDisplay` with
 * `{ mode, enabled }`, whereas here only the flag named by `mode` changes and the flags of other
 * modes stay.
 */
function changedSettings(settings: AppSettings, update: PlainUpdate): AppSettings {
  if ('presenterDisplay' in update) {
    const { mode, enabled } = update.presenterDisplay;
    return { ...settings, presenterDisplay: { ...settings.presenterDisplay, [mode]: enabled } };
  }
  // The update holds just one of the two fields, so `{ resolution: 1080 }` must keep the
  // `startAfter` that was set before.
  if ('rendering3d' in update) return { ...settings, rendering3d: { ...settings.rendering3d, ...update.rendering3d } };
  return { ...settings, ...update };
}

/** Values that the store judges itself are taken as they are: its format says what fits. */
const UPDATES: { readonly [Name in UpdateName]: (value: unknown) => unknown } = {
  // The role is settled first, because `aiChoice` needs it to refuse a local model for images.
  ai: (value) => {
    const { role, choice } = requestRecord(value, 'AI choice', ['role', 'choice']);
    const known = knownWord(role, AI_ROLES, 'AI role');
    return { role: known, choice: aiChoice(choice, known) };
  },
  providerAddress: (value) => {
    const { provider, address } = requestRecord(value, 'Provider address', ['provider', 'address']);
    return {
      provider: knownWord(provider, LOCAL_PROVIDERS, 'AI provider'),
      address: requireString(address, 'Provider address'),
    };
  },
  showAiTools: (value) => requireFlag(value, 'AI tools setting'),
  presentIn: (value) => requireWord(value, PRESENT_IN, 'Present in'),
  presenterDisplay: (value) => {
    const { mode, enabled } = requestRecord(value, 'Presenter display', ['mode', 'enabled']);
    return {
      mode: requireWord(mode, PRESENT_IN, 'Presenter display mode'),
      enabled: requireFlag(enabled, 'Presenter display'),
    };
  },
  layoutShortcuts: (value) => asRecord(value, 'Layout shortcuts'),
  showFirstParagraphWithTextBox: (value) => requireFlag(value, 'First paragraph setting'),
  backgroundImageOpacity: (value) => value,
  rendering3d: rendering3dSetting,
  interfaceLanguage: (value) => value,
  newPresentationLocale: (value) => value,
};

/**
 * `keyof` on a union gives only the keys that all its members share. Inferring `Update` first lets
 * the condition run over each member by itself, which collects the name of every possible update.
 * `UPDATES` must then have a reader for each, or it does not compile.
 */
type UpdateName = SettingsUpdate extends infer Update ? (Update extends unknown ? keyof Update : never) : never;

/**
 * Reads the first key of the record, accepts it only if `UPDATES` has a reader of that name, and
 * runs that reader on the value. `{ showAiTools: true }` takes the flag reader and comes back as
 * the same single entry. An empty record has no first key, so the name is undefined and matches no
 * word.
 */
function settingsUpdate(value: unknown): SettingsUpdate {
  const [name] = Object.keys(asRecord(value, 'Settings update'));
  const known = requireWord(name, Object.keys(UPDATES) as UpdateName[], 'Settings update');
  const update = requestRecord(value, 'Settings update', [known]);
  return { [known]: UPDATES[known](update[known]) } as unknown as SettingsUpdate;
}

/**
 * Tells four shapes apart by the fields that are there: a local model, a provider with a tier, a
 * bare model, and a setting with its value. The order matters: a local choice also has a
 * `provider`, so in the second case its name would be looked up among the cloud providers and
 * refused.
 */
function aiChoice(value: unknown, role: AiRole): AiChoice {
  const choice = asRecord(value, 'AI choice');
  if (typeof choice.provider === 'string' && isLocalProvider(choice.provider)) {
    const { provider } = choice;
    const { model, label } = requestRecord(choice, 'Local model choice', ['provider', 'model'], ['label']);
    if (role === 'image') throw new TypeError('A local model does not draw images');
    // Without a label the field is left out altogether rather than set to undefined.
    const named = label === undefined ? {} : { label: requireIdText(label, 'AI model') };
    return { provider, model: requireIdText(model, 'AI model'), ...named };
  }
  // A `provider` that is not a string lands here as well and fails in `knownWord`.
  if ('provider' in choice) {
    const { provider, tier } = requestRecord(choice, 'AI line choice', ['provider', 'tier']);
    return {
      provider: knownWord(provider, CLOUD_PROVIDERS, 'AI provider'),
      tier: knownWord(tier, AI_TIERS, 'AI tier'),
    };
  }
  if ('model' in choice) {
    return { model: requireString(requestRecord(choice, 'AI model choice', ['model']).model, 'AI model') };
  }
  const { setting, value: chosen } = requestRecord(choice, 'AI setting choice', ['setting', 'value']);
  return { setting: knownWord(setting, AI_SETTINGS, 'AI setting'), value: requireString(chosen, 'AI setting') };
}

/**
 * Returns the entry from the list and not the value that came in, which gives the narrow type
 * without a cast. The comparison is strict, so nothing is converted to make it fit.
 */
function knownWord<Word extends string>(value: unknown, words: readonly Word[], label: string): Word {
  const found = words.find((word) => word === value);
  if (found === undefined) throw new TypeError(`${label} is unknown`);
  return found;
}

/**
 * Read only when a request is checked, long after the module has loaded, so it may stand below the
 * function that uses it.
 */
const AI_SETTINGS = ['reasoning', 'size', 'quality'] as const;

/**
 * Reads exactly one of the two fields. If `resolution` is present it decides the case, otherwise
 * `startAfter` is expected. Both are compared strictly with the allowed numbers: 1080 passes, the
 * string '1080' does not.
 */
function rendering3dSetting(value: unknown): Partial<AppSettings['rendering3d']> {
  const hasResolution = 'resolution' in asRecord(value, '3D rendering');
  const setting = requestRecord(value, '3D rendering', [hasResolution ? 'resolution' : 'startAfter']);
  if (hasResolution) {
    const resolution = RENDERING_LINES.find((lines) => lines === setting.resolution);
    // This text spells out the numbers, while the check takes them from `RENDERING_LINES`; the two
    // have to be changed together.
    if (resolution === undefined) throw new TypeError('3D movies render at 1080 or 2160 lines');
    return { resolution };
  }
  const startAfter = RENDERING_DELAYS.find((seconds) => seconds === setting.startAfter);
  if (startAfter === undefined) {
    throw new TypeError(`3D movies start after ${listWords(RENDERING_DELAYS, 'en', 'disjunction')} seconds`);
  }
  return { startAfter };
}
