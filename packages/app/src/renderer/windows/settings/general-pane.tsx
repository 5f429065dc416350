/*
 * Builds the general settings: language, image editor, 3D rendering, presenting and, on a Mac, the
 * removal of local data. The rows for language, rendering and presenting read from the store and
 * queue their writes, with the update to send and the same change for settings in memory; they are
 * disabled while their value is undefined, which means unread. The image editor goes another way:
 * the host keeps the choice, so its row reads the snapshot again afterwards. A new language shows
 * only after a restart, which the pane leaves to its owner.
 */
import { type MouseEvent, useState } from 'react';
import { useStore } from 'zustand';
import type { ShippedLanguage } from '@velmora/core/base/locales/languages';
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import { INTERFACE_LANGUAGES, languageLabel } from '@velmora/core/interface/text/languages';
import {
  DEFAULT_APP_SETTINGS,
  PRESENT_IN,
  RENDERING_DELAYS,
  RENDERING_LINES,
  type PresentIn,
  type Rendering3d,
} from '../../../shared/app-settings.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { imageEditorContract } from '../../../shared/contracts/image-editor.ts';
import { placeBelow } from '../../kit/controls/menu-service.ts';
import { RadioRow, SelectRow, SwitchRow } from '../../kit/controls/rows.tsx';
import { failureSentence } from '../../session/failure-sentences.ts';
import { type LocalDataHost, LocalDataSection } from './local-data-section.tsx';
import { SettingRow, SettingsError, useSetting } from './setting-row.tsx';
import type { SettingsStore } from './settings-store.ts';

export type ImageEditorHost = Pick<BridgeOf<typeof imageEditorContract>, 'chooseImageEditor'>;

export interface GeneralPaneProps {
  readonly store: SettingsStore;
  readonly host: ImageEditorHost & LocalDataHost;
  /**
   * Called when the author asks for the restart that brings in a new language. The pane itself
   * restarts nothing.
   */
  readonly onRestart: () => void;
}

/**
 * The switches for the presenter display are made from `PRESENT_IN`, the same list that gives the
 * radio row its options, so a mode added there gets both.
 */
export function GeneralPane({ store, host, onRestart }: GeneralPaneProps) {
  return (
    <>
      <section>
        <LanguageRows store={store} onRestart={onRestart} />
      </section>
      <section>
        <h2>{text.settings.pictures}</h2>
        <ImageEditorRow store={store} host={host} />
      </section>
      <section>
        <h2>{text.settings.rendering3d.title}</h2>
        <RenderingRows store={store} />
      </section>
      <section>
        <h2>{text.settings.presenting.title}</h2>
        <PresentInRow store={store} />
        {PRESENT_IN.map((mode) => (
          <PresenterDisplayRow key={mode} store={store} mode={mode} />
        ))}
      </section>
      {text.keys.mac && <LocalDataSection host={host} />}
    </>
  );
}

/**
 * Stands for a stored `null` in the list of strings. It has to differ from every code in
 * `INTERFACE_LANGUAGES`, or the two options couldn't be told apart.
 */
const SYSTEM = 'system';

function LanguageRows({ store, onRestart }: Omit<GeneralPaneProps, 'host'>) {
  const { label, info, system, restart, restartHint } = text.settings.interfaceLanguage;
  // Undefined while unread, `null` to follow the system, otherwise a language. The `??` below
  // treats the first two alike, so the restart hint tests for undefined on its own.
  const chosen = useSetting(store, (settings) => settings.interfaceLanguage);
  // The 'en' serves only until there is a snapshot. The list is disabled in that time.
  const systemLanguage = useStore(store, ({ snapshot }) => snapshot?.systemInterfaceLanguage ?? 'en');
  // The language that the next start brings. With `null` stored and 'en' as the system's language
  // it is 'en', so a window that runs in another language shows the restart hint. Choosing the
  // running language again takes the hint away.
  const next = chosen ?? systemLanguage;
  const options = [
    { value: SYSTEM, label: system(languageLabel(systemLanguage)) },
    ...INTERFACE_LANGUAGES.map((language) => ({ value: language, label: languageLabel(language) })),
  ];
  const choose = (value: string) => {
    // The cast holds because the options are `SYSTEM` and the entries of `INTERFACE_LANGUAGES`,
    // and `SYSTEM` is dealt with before it.
    const language = value === SYSTEM ? null : (value as ShippedLanguage);
    store.queueSettingsWrite({
      at: 'interface-language',
      failed: text.settings.saveInterfaceLanguageFailed,
      update: { interfaceLanguage: language },
      apply: (settings) => ({ ...settings, interfaceLanguage: language }),
    });
  };
  return (
    <SettingRow store={store} at="interface-language">
      <SelectRow
        label={label}
        info={info}
        value={chosen ?? SYSTEM}
        options={options}
        disabled={chosen === undefined}
        onChange={choose}
      />
      {chosen !== undefined && next !== interfaceLanguage() && (
        <div className="settings-hint">
          <p>{restartHint}</p>
          <button
            type="button"
            className="button"
            data-info-title={restart.title}
            data-info={restart.info}
            onClick={onRestart}
          >
            {restart.label}
          </button>
        </div>
      )}
    </SettingRow>
  );
}

/** The host offers the programs, and keeps the one that is chosen. */
function ImageEditorRow({ store, host }: { readonly store: SettingsStore; readonly host: ImageEditorHost }) {
  const { label, none, choose, hint } = text.settings.imageEditor;
  // No editor and settings that are still unread look the same here: both show `none`.
  const editor = useSetting(store, (settings) => settings.imageEditor);
  const [failure, setFailure] = useState<string | null>(null);
  const open = async (event: MouseEvent) => {
    // Measured before the first `await`, while the event is still being handled; the browser
    // clears its `currentTarget` after that.
    const { x, y } = placeBelow(event);
    try {
      setFailure(null);
      // The choice doesn't pass through the store's queue, so the new name appears only when the
      // snapshot is read again. That is skipped when the host answers that nothing was chosen. A
      // failure of either step ends in the message under the row.
      if (await host.chooseImageEditor({ x, y })) await store.readSettingsSnapshot();
    } catch (error) {
      setFailure(failureSentence(error));
    }
  };
  return (
    <>
      <div className="scene-property-row" data-info-title={choose.title} data-info={choose.info}>
        <span>{label}</span>
        <div className="settings-choice">
          <span className="author-words">{editor?.name ?? none}</span>
          <button type="button" className="button" aria-label={choose.title} onClick={(event) => void open(event)}>
            {choose.label}
          </button>
        </div>
      </div>
      <div className="settings-hint">
        <p>{hint(editor?.name)}</p>
      </div>
      {failure !== null && <SettingsError message={failure} />}
    </>
  );
}

/**
 * The lists work with strings and the settings with numbers, so a chosen string is looked up again
 * in the array that made the options. That is why the `!` holds: a value from the list has its
 * number there.
 */
function RenderingRows({ store }: { readonly store: SettingsStore }) {
  const { resolution, startAfter } = text.settings.rendering3d;
  const read = useSetting(store, (settings) => settings.rendering3d);
  // The defaults give the lists something to show before the settings are read. Whether they can
  // be used is decided by `read`, as `shown` is there from the start.
  const shown = read ?? DEFAULT_APP_SETTINGS.rendering3d;
  // Both rows change one object, so each sends only the field it changes. The `at` comes from the
  // caller, which gives each row a place of its own.
  const choose = (at: string, change: Partial<Rendering3d>) =>
    store.queueSettingsWrite({
      at,
      failed: text.settings.saveRendering3dFailed,
      update: { rendering3d: change },
      // The inner spread keeps the other field: without it, choosing a resolution would drop
      // `startAfter`.
      apply: (settings) => ({ ...settings, rendering3d: { ...settings.rendering3d, ...change } }),
    });
  return (
    <>
      <SettingRow store={store} at="rendering-resolution">
        <SelectRow
          label={resolution.label}
          infoTitle={resolution.title}
          info={resolution.info}
          value={String(shown.resolution)}
          options={RENDERING_LINES.map((lines) => ({ value: String(lines), label: `${lines}p` }))}
          disabled={!read}
          onChange={(value) =>
            choose('rendering-resolution', { resolution: RENDERING_LINES.find((lines) => String(lines) === value)! })
          }
        />
      </SettingRow>
      <SettingRow store={store} at="rendering-start">
        <SelectRow
          label={startAfter.label}
          info={startAfter.info}
          infoKeys={startAfter.rows}
          value={String(shown.startAfter)}
          options={RENDERING_DELAYS.map((seconds) => ({
            value: String(seconds),
            label: seconds === 0 ? startAfter.immediately : startAfter.after(seconds),
          }))}
          disabled={!read}
          onChange={(value) =>
            choose('rendering-start', { startAfter: RENDERING_DELAYS.find((seconds) => String(seconds) === value)! })
          }
        />
      </SettingRow>
    </>
  );
}

function PresentInRow({ store }: { readonly store: SettingsStore }) {
  // What is left after `label` and `info` are the names of the options, keyed by the values of
  // `PRESENT_IN`. A new mode needs its text under the same key.
  const { label, info, ...names } = text.settings.presenting.presentIn;
  // While this is undefined the row gets `null`, so no option is marked that the author might take
  // for the stored one.
  const presentIn = useSetting(store, (settings) => settings.presentIn);
  return (
    <SettingRow store={store} at="present-in">
      <RadioRow
        label={label}
        info={info}
        value={presentIn ?? null}
        options={PRESENT_IN.map((value) => ({ value, label: names[value] }))}
        disabled={presentIn === undefined}
        onChange={(value) =>
          store.queueSettingsWrite({
            at: 'present-in',
            failed: text.settings.savePresentInFailed,
            update: { presentIn: value },
            apply: (settings) => ({ ...settings, presentIn: value }),
          })
        }
      />
    </SettingRow>
  );
}

/**
 * Reads and writes the switch of a single mode; the pane shows one such row for each mode.
 */
function PresenterDisplayRow({ store, mode }: { readonly store: SettingsStore; readonly mode: PresentIn }) {
  const { label, info } = text.settings.presenting.presenterDisplay[mode];
  const enabled = useSetting(store, (settings) => settings.presenterDisplay[mode]);
  // The mode is part of the place, so the rows don't share one and a write stays tied to the row
  // it came from.
  const at = `presenter-display-${mode}`;
  return (
    <SettingRow store={store} at={at}>
      <SwitchRow
        label={label}
        info={info}
        checked={enabled ?? false}
        disabled={enabled === undefined}
        onChange={(checked) =>
          store.queueSettingsWrite({
            at,
            failed: text.settings.savePresenterDisplayFailed,
            update: { presenterDisplay: { mode, enabled: checked } },
            // The update names one mode and its state, whereas the settings keep a map by mode, so
            // the pair becomes an entry here. The inner spread keeps the switches of the other
            // modes.
            apply: (settings) => ({
              ...settings,
              presenterDisplay: { ...settings.presenterDisplay, [mode]: checked },
            }),
          })
        }
      />
    </SettingRow>
  );
}
