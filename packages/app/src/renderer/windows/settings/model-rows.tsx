/** Which model does which work, and how thoroughly. */
import type { AiChoice } from '@velmora/core/ai/model-choices/choice-updates';
import { chosenModel } from '@velmora/core/ai/model-choices/pick-model';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import {
  type AiRole,
  type CloudChoice,
  isLocalChoice,
  type RoleChoice,
} from '@velmora/core/ai/model-choices/role-choices';
import type { AiModels, LocalServer } from '../../../shared/contracts/ai-models.ts';
import { SelectRow } from '../../kit/controls/rows.tsx';
import { SelectField } from '../../kit/fields/select-field.tsx';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';
import { choiceKey, type ModelGroup, modelOptionGroups } from './model-options.ts';
import { SettingRow, useSetting } from './setting-row.tsx';
import type { SettingsStore } from './settings-store.ts';

export interface ModelRowsProps {
  readonly store: SettingsStore;
  readonly role: AiRole;
  /** Null until they have been asked. */
  readonly models: AiModels | null;
  readonly servers: readonly LocalServer[] | null;
}

/**
 * Lets the groups be built before the models have been asked; `isKnown` then keeps the row from
 * calling that emptiness a result.
 */
const NO_MODELS: AiModels = { text: [], image: [], refusals: {}, environment: [] };

/**
 * Offers the models for one role and writes what is chosen. The model and its effort share one
 * `SettingRow` and one way of writing, so a refusal of either is told in the same place.
 */
export function ModelRows({ store, role, models, servers }: ModelRowsProps) {
  const cloudAi = useOrganizationPolicy((policy) => policy.cloudAi);
  // `undefined` means that the settings haven't been read, null that nothing is chosen for the
  // role. `ModelRow` disables the field for the first only, so the two must stay distinct.
  const choice = useSetting(store, ({ ai }) => ai[role] ?? null);
  // The same name goes to the queued write and to `SettingRow`, which shows a refusal only if the
  // names match.
  const at = `model-${role}`;
  // Where the policy turns cloud AI off, only the groups of local servers remain. A cloud model
  // chosen earlier is then no longer offered and shows as missing.
  const groups = modelOptionGroups(role, models ?? NO_MODELS, servers ?? []).filter(
    ({ provider }) => cloudAi || isLocal(provider),
  );
  // The two forms take different ways: `asked` goes to the host, while `kept` is put into the
  // shown settings at once. `apply` works on the settings it is given, so it keeps the other roles
  // as they are there.
  const write = (asked: AiChoice, kept: RoleChoice) =>
    store.queueSettingsWrite({
      at,
      failed: text.settings.saveModelFailed,
      update: { ai: { role, choice: asked } },
      apply: (settings) => ({ ...settings, ai: { ...settings.ai, [role]: kept } }),
    });
  // The field reports only a key, so the option is looked up again; a key that no group has writes
  // nothing.
  const choose = (key: string) => {
    const option = groups.flatMap(({ entries }) => entries).find((each) => each.key === key);
    if (option) write(option.choice, option.kept);
  };
  // Both lists must be there. With one of them outstanding, a choice could look missing merely
  // because its provider hasn't been heard yet.
  const isKnown = models !== null && servers !== null;
  const emptyReason = isKnown && groups.length === 0 ? emptyWords(role, cloudAi, models.text.length > 0) : undefined;
  const shown = { role, choice, groups, cloudAi, isKnown, emptyReason };
  return (
    <section>
      <h2>{text.settings.models[role].title}</h2>
      <SettingRow store={store} at={at}>
        <ModelRow {...shown} onChoose={choose} />
        {models && choice && !isLocalChoice(choice) && (
          <EffortRows role={role} choice={choice} models={models} onChange={write} />
        )}
      </SettingRow>
    </section>
  );
}

/**
 * Takes a plain string, since the groups hold the provider as one; a further local provider must
 * be added here, or it vanishes where cloud AI is off.
 */
const isLocal = (provider: string): boolean => provider === 'ollama' || provider === 'lmstudio';

interface ModelRowProps {
  readonly role: AiRole;
  /** `undefined` until the settings are read. */
  readonly choice: RoleChoice | null | undefined;
  readonly groups: readonly ModelGroup[];
  readonly cloudAi: boolean;
  /** Everybody who has models has been asked. */
  readonly isKnown: boolean;
  /** Why there is nothing to choose. */
  readonly emptyReason: string | undefined;
  readonly onChoose: (key: string) => void;
}

/**
 * A chosen model that is no longer offered isn't dropped: the field keeps its name, is marked
 * invalid, and the info says why it is missing.
 */
function ModelRow({ role, choice, groups, cloudAi, isKnown, emptyReason, onChoose }: ModelRowProps) {
  const { model, none, latestRows, unavailable } = text.settings.models;
  const key = choice ? choiceKey(choice) : '';
  const isOffered = groups.some(({ entries }) => entries.some((entry) => entry.key === key));
  // Without a choice nothing can be missing, and before everything is known nothing is called
  // missing.
  const isMissing = isKnown && Boolean(choice) && !isOffered;
  const isEmpty = groups.length === 0;
  // `unnamed` is given only when no option carries the key. It falls back from the kept label to
  // the model, then to general words, and with no choice to the words for none.
  return (
    <label
      className={choice === undefined || isEmpty ? 'scene-property-row is-disabled' : 'scene-property-row'}
      data-info-title={isMissing ? unavailable.label : model}
      data-info={isMissing && choice ? missingInfo(choice, groups) : roleInfo(role, choice, cloudAi)}
      data-info-keys={encodeInfoRows(cloudAi ? latestRows : undefined)}
      data-info-reason={emptyReason}
    >
      <span>{model}</span>
      <SelectField
        aria-label={text.settings.models[role].name}
        value={key}
        unnamed={isOffered ? undefined : choice ? (choice.label ?? choice.model ?? unavailable.label) : none}
        invalid={isMissing}
        disabled={choice === undefined || isEmpty}
        onChange={onChoose}
      >
        {groups.map(({ provider, label, entries }) => (
          <optgroup key={provider} label={label}>
            {entries.map((entry) => (
              <option key={entry.key} value={entry.key} disabled={entry.disabled}>
                {entry.label}
              </option>
            ))}
          </optgroup>
        ))}
      </SelectField>
    </label>
  );
}

function roleInfo(role: AiRole, choice: RoleChoice | null | undefined, cloudAi: boolean): string {
  const { image, writing, agent } = text.settings.models;
  // A local choice is explained by the name of its server, whatever the role; only the texts
  // differ by role and policy.
  if (choice && isLocalChoice(choice)) {
    const { agentModel, model, modelLocal } = text.settings.local;
    return (role === 'agent' ? agentModel : cloudAi ? model : modelLocal)(text.settings.providers[choice.provider]);
  }
  return { image: image.model, writing: cloudAi ? writing.model : writing.modelLocal, agent: agent.model }[role];
}

/** @param hasKeys some provider lists models for a key of the author */
function emptyWords(role: AiRole, cloudAi: boolean, hasKeys: boolean): string {
  const { noneListed } = text.settings.models;
  // For images, having a key changes the advice: the key is there but lists no image model. The
  // other roles ask only whether cloud AI is allowed.
  if (role === 'image') return hasKeys ? noneListed.imageNotListed : noneListed.image;
  if (role === 'agent') return cloudAi ? noneListed.agent : noneListed.agentLocal;
  return cloudAi ? noneListed.text : noneListed.local;
}

/** Why the chosen model isn't among those that are offered. */
function missingInfo(choice: RoleChoice, groups: readonly ModelGroup[]): string {
  const { unavailable } = text.settings.models;
  if (isLocalChoice(choice)) return unavailable.appInfo(text.settings.providers[choice.provider]);
  // There is no direct word about keys here, so a group of the same provider counts as proof of
  // one: the provider lists models, just not this one.
  const hasKey = groups.some(({ provider }) => provider === choice.provider);
  return hasKey ? unavailable.notListed(providerName(choice.provider)) : unavailable.info;
}

interface EffortRowsProps {
  readonly role: AiRole;
  readonly choice: CloudChoice;
  readonly models: AiModels;
  readonly onChange: (asked: AiChoice, kept: RoleChoice) => void;
}

const AUTO = 'auto';

/** What else can be said about the chosen model. A model that leaves no choice has no such rows. */
function EffortRows({ role, choice, models, onChange }: EffortRowsProps) {
  const words = text.settings.models;
  // A choice for which no model is found has no rows, as there is nothing to read its levels or
  // sizes from.
  const model = chosenModel(role, choice, models);
  if (!model) return null;
  // A level without words of its own is shown by its raw value.
  const level = (value: string) => ownEntry(words.levels, value) ?? value;
  // Only text models have `levels`; the others are image models with sizes and qualities. For
  // text, `auto` is put first, so it is the value shown while nothing is set.
  const rows =
    'levels' in model
      ? [{ setting: 'reasoning', values: [AUTO, ...model.levels], name: level } as const]
      : ([
          { setting: 'size', values: model.sizes, name: (size: string) => words.sizeValue(size, model.inPixels) },
          { setting: 'quality', values: model.qualities, name: level },
        ] as const);
  return rows.map(({ setting, values, name }) => {
    // A model without levels leaves only `auto`, one value, so no row appears; a single level
    // makes two values and a row.
    if (values.length < 2) return null;
    const { label, info, rows: keys } = words[setting];
    // An unset value shows as the first one, which is also labelled as recommended unless it is
    // `auto`. Choosing `auto` sends that word to the host but keeps `undefined` in the shown
    // settings, which reads as `auto` again through the fallback.
    return (
      <SelectRow
        key={setting}
        label={label}
        info={info}
        infoKeys={keys}
        value={choice[setting] ?? values[0]!}
        options={values.map((value, index) => ({
          value,
          label: index === 0 && value !== AUTO ? words.recommended(name(value)) : name(value),
        }))}
        onChange={(value) => onChange({ setting, value }, { ...choice, [setting]: value === AUTO ? undefined : value })}
      />
    );
  });
}
