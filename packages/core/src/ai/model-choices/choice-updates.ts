/** What the settings hold after the author chose something else for a kind of work. */
import type { ImageModel, ModelCatalogue, TextModel } from './models.ts';
import { chosenModel, roleModels } from './pick-model.ts';
import {
  type AiRole,
  type AiTier,
  type CloudChoice,
  type CloudProvider,
  isLocalChoice,
  type LocalProvider,
  ROLE_PROVIDERS,
  type RoleChoice,
  type RoleChoices,
} from './role-choices.ts';

/** What is asked for: the newest model of a kind, one model, one of the author's own, or how a model works. */
export type AiChoice =
  | { readonly provider: CloudProvider; readonly tier: AiTier }
  | { readonly model: string }
  | { readonly provider: LocalProvider; readonly model: string; readonly label?: string }
  | { readonly setting: 'reasoning' | 'size' | 'quality'; readonly value: string };

/** The value of a setting that leaves it to the model. */
const AUTO = 'auto';

/** @returns the very same choices when the update doesn't apply, and `null` when its model isn't offered any more */
export function applyAiChoiceUpdate(
  choices: RoleChoices,
  role: AiRole,
  update: AiChoice,
  catalogue: ModelCatalogue,
): RoleChoices | null {
  const before = choices[role];
  const current = before && !isLocalChoice(before) ? before : undefined;
  const chosen = (choice: RoleChoice): RoleChoices => ({ ...choices, [role]: choice });
  if ('setting' in update) {
    const changed = current && withSetting(role, current, update, catalogue);
    return changed ? chosen(changed) : choices;
  }
  if ('tier' in update) {
    const { provider, tier } = update;
    if (!ROLE_PROVIDERS[role].includes(provider)) return choices;
    const model = chosenModel(role, { provider, tier }, catalogue);
    return chosen({ provider, tier, ...(model && { label: model.line }), ...keptSettings(current, model) });
  }
  if ('provider' in update) {
    const { provider, model, label } = update;
    return role === 'image' ? choices : chosen({ provider, model, ...(label !== undefined && { label }) });
  }
  const model = roleModels(role, catalogue).find((each) => each.model === update.model && !each.retiring);
  if (!model) return null;
  const { provider, tier, label } = model;
  return chosen({ provider, tier, model: model.model, label, ...keptSettings(current, model) });
}

function withSetting(
  role: AiRole,
  current: CloudChoice,
  { setting, value }: Extract<AiChoice, { readonly setting: string }>,
  catalogue: ModelCatalogue,
): CloudChoice | undefined {
  const { [setting]: _, ...others } = current;
  if (value === AUTO) return others;
  const isAllowed = settingValues(chosenModel(role, current, catalogue))[setting]?.includes(value);
  return isAllowed ? { ...others, [setting]: value } : undefined;
}

type SettingValues = { readonly [Setting in 'reasoning' | 'size' | 'quality']?: readonly string[] };

function settingValues(model: TextModel | ImageModel | undefined): SettingValues {
  if (!model) return {};
  return 'levels' in model ? { reasoning: model.levels } : { size: model.sizes, quality: model.qualities };
}

/** How the author had the model before work, as far as the new one can work so. */
function keptSettings(
  current: CloudChoice | undefined,
  model: TextModel | ImageModel | undefined,
): Partial<CloudChoice> {
  const values = settingValues(model);
  const kept = (['reasoning', 'size', 'quality'] as const).flatMap((setting) => {
    const value = current?.[setting];
    return value !== undefined && values[setting]?.includes(value) ? [[setting, value]] : [];
  });
  return Object.fromEntries(kept) as Partial<CloudChoice>;
}
