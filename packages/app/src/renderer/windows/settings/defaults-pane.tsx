/*
 * Shows the defaults for new presentations and for slides, with one component for each setting. A
 * row reads its value from the shared store and gives a change back through `queueSettingsWrite`,
 * with a message for failure, the update to send and a function that makes the same change to
 * settings in memory. The `at` of a write repeats the `at` of the row around it, which ties the
 * two together. An undefined value means that the settings aren't read yet, and it keeps the
 * control disabled.
 */
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import { languageLabel } from '@velmora/core/interface/text/languages';
import { DEFAULT_APP_SETTINGS } from '../../../shared/app-settings.ts';
import { presentationLanguages } from '../../../shared/presentation-languages.ts';
import { SelectRow, SwitchRow } from '../../kit/controls/rows.tsx';
import { NumberField } from '../../kit/fields/number-field.tsx';
import { SettingRow, useSetting } from './setting-row.tsx';
import type { SettingsStore } from './settings-store.ts';

export function DefaultsPane({ store }: { readonly store: SettingsStore }) {
  const { newPresentations, slides } = text.settings.defaults;
  return (
    <>
      <section>
        <h2>{newPresentations}</h2>
        <PresentationLanguageRow store={store} />
      </section>
      <section>
        <h2>{slides}</h2>
        <FirstParagraphRow store={store} />
        <BackgroundOpacityRow store={store} />
      </section>
    </>
  );
}

/**
 * Stands for a stored `null` in the list, whose values are strings. `onChange` turns it back
 * before anything is written.
 */
const OF_THE_INTERFACE = 'interface';

function PresentationLanguageRow({ store }: { readonly store: SettingsStore }) {
  const { label, info } = text.settings.defaults.language;
  // Undefined while unread, `null` when new presentations follow the interface, and otherwise the
  // tag of a language.
  const locale = useSetting(store, (settings) => settings.newPresentationLocale);
  // Only the first language is marked as separated, which sets the languages off from the entry
  // for the interface that is put before them.
  const languages = presentationLanguages(text.language, locale).map(({ tag, label: name }, index) => ({
    value: tag,
    label: name,
    separated: index === 0,
  }));
  return (
    <SettingRow store={store} at="new-presentation-locale">
      <SelectRow
        label={label}
        info={info}
        value={locale ?? OF_THE_INTERFACE}
        options={[{ value: OF_THE_INTERFACE, label: `VelMora – ${languageLabel(interfaceLanguage())}` }, ...languages]}
        disabled={locale === undefined}
        onChange={(value) => {
          // The entry for the interface is stored as `null`, not as the language of today, so the
          // default follows when the interface changes its language.
          const newPresentationLocale = value === OF_THE_INTERFACE ? null : value;
          store.queueSettingsWrite({
            at: 'new-presentation-locale',
            failed: text.settings.saveNewPresentationLocaleFailed,
            update: { newPresentationLocale },
            apply: (settings) => ({ ...settings, newPresentationLocale }),
          });
        }}
      />
    </SettingRow>
  );
}

function FirstParagraphRow({ store }: { readonly store: SettingsStore }) {
  const { label, use, info } = text.settings.defaults.showFirstParagraphWithTextBox;
  const shown = useSetting(store, (settings) => settings.showFirstParagraphWithTextBox);
  return (
    <SettingRow store={store} at="first-paragraph">
      <SwitchRow
        label={label}
        info={info}
        checked={shown ?? false}
        disabled={shown === undefined}
        onChange={(checked) =>
          store.queueSettingsWrite({
            at: 'first-paragraph',
            failed: text.settings.saveShowFirstParagraphWithTextBoxFailed,
            update: { showFirstParagraphWithTextBox: checked },
            apply: (settings) => ({ ...settings, showFirstParagraphWithTextBox: checked }),
          })
        }
      />
      <p className="settings-hint">{use}</p>
    </SettingRow>
  );
}

/**
 * Opacity is stored as a share from 0 to 1 and shown in whole percent: 0.35 appears as 35, and 35
 * is stored as 0.35.
 */
const PERCENT = 100;

function BackgroundOpacityRow({ store }: { readonly store: SettingsStore }) {
  const { label, ariaLabel, info } = text.settings.defaults.backgroundOpacity;
  const opacity = useSetting(store, (settings) => settings.backgroundImageOpacity);
  // Used three times: as the default of the field, as what an authored value is told apart from,
  // and as what is stored when the field is emptied.
  const usual = DEFAULT_APP_SETTINGS.backgroundImageOpacity;
  return (
    <SettingRow store={store} at="background-opacity">
      <NumberField
        label={label}
        ariaLabel={ariaLabel}
        info={info}
        value={opacity === undefined ? null : Math.round(opacity * PERCENT)}
        defaultValue={usual * PERCENT}
        authored={opacity !== undefined && opacity !== usual}
        min={0}
        max={PERCENT}
        digits={0}
        unit="%"
        slider
        disabled={opacity === undefined}
        onCommit={(value) => {
          // Only `null`, an emptied field, brings the default back. A 0 is a value of its own and
          // is stored as 0.
          const backgroundImageOpacity = value === null ? usual : value / PERCENT;
          // A commit that changes nothing writes nothing. The shares are compared, not the
          // percentages: a stored 0.354 shows as 35, and committing 35 gives 0.35, which differs
          // and is written.
          if (backgroundImageOpacity === opacity) return true;
          store.queueSettingsWrite({
            at: 'background-opacity',
            failed: text.settings.saveBackgroundOpacityFailed,
            update: { backgroundImageOpacity },
            apply: (settings) => ({ ...settings, backgroundImageOpacity }),
          });
          // Answers without waiting for the queued write, which carries its own message in case it
          // fails.
          return true;
        }}
      />
    </SettingRow>
  );
}
