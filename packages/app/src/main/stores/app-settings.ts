/** The settings file of the application. Reads and changes take turns, so none sees half of another. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { Turns } from '@velmora/core/base/async';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import {
  appSettingsFields,
  DEFAULT_APP_SETTINGS,
  isAppSettings,
  readAppSettings,
  type AppSettings,
} from '../../shared/app-settings.ts';

const TYPE = 'settings';

export interface UpdatedSettings {
  readonly settings: AppSettings;
  readonly changed: boolean;
}

/**
 * Loading and updating share one line of turns. An update keeps its turn from reading to writing,
 * so two updates at once build on each other and neither loses the other's change.
 */
export class AppSettingsStore {
  readonly #path: string;
  readonly #turns = new Turns();

  constructor(path: string) {
    this.#path = path;
  }

  load(): Promise<AppSettings> {
    return this.#turns.take(async () => (await this.#read()).settings);
  }

  update(change: (settings: AppSettings) => AppSettings): Promise<UpdatedSettings> {
    return this.#turns.take(async () => {
      const { settings: before, standing } = await this.#read();
      // A newer file reads as the defaults, so writing here would replace its content with them.
      if (standing === 'newer') throw readOnly();
      // The change gets a copy and may alter it in place; the untouched one is still needed for
      // the comparison below, which skips writing when nothing differs.
      const settings = change(structuredClone(before));
      if (!isAppSettings(settings)) throw new Error('Application settings do not match the current format');
      if (sameData(settings, before)) return { settings: before, changed: false };
      const accepts = (fields: Parameters<typeof readAppSettings>[0]) => readAppSettings(fields) !== undefined;
      if (!(await writeStateFile(this.#path, TYPE, appSettingsFields(settings), { accepts }))) throw readOnly();
      return { settings: structuredClone(settings), changed: true };
    });
  }

  async #read(): Promise<{ readonly settings: AppSettings; readonly standing: string }> {
    const reading = await readStateFile(this.#path, TYPE);
    const settings = reading.standing === 'readable' ? readAppSettings(reading.fields) : undefined;
    // Whatever cannot be read gives the defaults, with the standing beside them so that update can
    // tell why. The copy keeps callers from altering the shared defaults.
    return { settings: structuredClone(settings ?? DEFAULT_APP_SETTINGS), standing: reading.standing };
  }
}

function readOnly(): AuthorError {
  return new AuthorError(text.appWindow.settingsReadOnly);
}
