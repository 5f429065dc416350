/** Which model does which work, as the settings keep it. */
import { isRecord } from '../../base/data/plain-data.ts';

export const AI_ROLES = ['image', 'writing', 'agent'] as const;
export type AiRole = (typeof AI_ROLES)[number];

export const CLOUD_PROVIDERS = ['anthropic', 'openai', 'google'] as const;
export type CloudProvider = (typeof CLOUD_PROVIDERS)[number];

/** Programs that run models on the author's own computer. */
export const LOCAL_PROVIDERS = ['ollama', 'lmstudio'] as const;
export type LocalProvider = (typeof LOCAL_PROVIDERS)[number];

/** From the most able models to the quickest ones. */
export const AI_TIERS = ['best', 'strong', 'balanced', 'fast'] as const;
export type AiTier = (typeof AI_TIERS)[number];

export const EFFORT_LEVELS = ['none', 'minimal', 'low', 'medium', 'high', 'xhigh', 'max'] as const;
export type EffortLevel = (typeof EFFORT_LEVELS)[number];

export interface CloudChoice {
  readonly provider: CloudProvider;
  readonly tier: AiTier;
  /** This very model. Without it, the newest one of the tier. */
  readonly model?: string;
  /** What the model was called when it was chosen. */
  readonly label?: string;
  readonly reasoning?: EffortLevel;
  readonly size?: string;
  readonly quality?: string;
}

export interface LocalChoice {
  readonly provider: LocalProvider;
  readonly model: string;
  readonly label?: string;
}

export type RoleChoice = CloudChoice | LocalChoice;
export type RoleChoices = { readonly [Role in AiRole]?: RoleChoice };

/** Where each provider's models can work. Only cloud models draw pictures, and nobody holds conversations with Google's. */
export const ROLE_PROVIDERS: { readonly [Role in AiRole]: readonly CloudProvider[] } = {
  image: ['openai', 'google'],
  writing: CLOUD_PROVIDERS,
  agent: ['anthropic', 'openai'],
};

/** Under which of the author's keys a provider's models are. */
export const KEY_OF = {
  anthropic: 'anthropic',
  openai: 'openai',
  google: 'gemini',
} as const satisfies Readonly<Record<CloudProvider, string>>;

export const isLocalProvider = (provider: string): provider is LocalProvider =>
  LOCAL_PROVIDERS.some((each) => each === provider);

export const isLocalChoice = (choice: RoleChoice): choice is LocalChoice => isLocalProvider(choice.provider);

export function isRoleChoices(value: unknown): value is RoleChoices {
  if (!isRecord(value)) return false;
  return Object.entries(value).every(([key, choice]) => {
    const role = AI_ROLES.find((each) => each === key);
    return role !== undefined && isRoleChoice(choice, role);
  });
}

export function isRoleChoice(value: unknown, role: AiRole): value is RoleChoice {
  if (!isRecord(value) || typeof value.provider !== 'string') return false;
  const isLocal = role !== 'image' && isLocalProvider(value.provider);
  const fits: Readonly<Record<string, (member: unknown) => boolean>> = isLocal
    ? { provider: isName, model: isName, label: isOptionalName }
    : {
        provider: isOneOf(ROLE_PROVIDERS[role]),
        tier: isOneOf(AI_TIERS),
        model: isOptionalName,
        label: isOptionalName,
        ...(role === 'image'
          ? { size: isOptionalName, quality: isOptionalName }
          : { reasoning: (level) => level === undefined || isOneOf(EFFORT_LEVELS)(level) }),
      };
  return (
    Object.keys(value).every((key) => Object.hasOwn(fits, key)) &&
    Object.entries(fits).every(([key, isFit]) => isFit(value[key]))
  );
}

const isName = (value: unknown): boolean => typeof value === 'string' && value.trim() !== '';
const isOptionalName = (value: unknown): boolean => value === undefined || isName(value);
const isOneOf = (words: readonly unknown[]) => (value: unknown) => words.includes(value);
