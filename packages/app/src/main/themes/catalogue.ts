/** The themes from which authors choose for a new presentation, and the presentation that is made of one. */
import { basename, dirname } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import { CHROMIUM_LOCALES } from '@velmora/core/interface/text/languages';
import type { Page } from '@velmora/shell/desktop-shell';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import type { SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import { listBundledThemes } from '@velmora/storage/new-presentations/shipped-themes';
import type { AppSettings } from '../../shared/app-settings.ts';
import type { NewPresentationRequest, NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { themePreviewAddress } from './previews.ts';

/** The application's own themes stay as they are while it runs, so their files are read once. */
export class ThemeCatalogue {
  readonly #shippedRoot: string;
  #shipped: Promise<readonly NewPresentationTheme[]> | undefined;

  /** @param shippedRoot the folder of what comes with the application */
  constructor(shippedRoot: string) {
    this.#shippedRoot = shippedRoot;
  }

  themesForNewPresentation(): Promise<readonly NewPresentationTheme[]> {
    this.#shipped ??= this.#read().catch((error: unknown) => {
      this.#shipped = undefined; // whoever asks next may have more luck
      throw error;
    });
    return this.#shipped;
  }

  async #read(): Promise<readonly NewPresentationTheme[]> {
    const themes = await listBundledThemes(this.#shippedRoot);
    return themes.map(({ id, themeKey, ...theme }) => ({
      ...theme,
      id: themeKey,
      themeKey,
      themeId: id,
      fromHub: false,
      preview: themePreviewAddress(themeKey),
    }));
  }
}

export interface NewPresentationServices {
  readonly catalogue: ThemeCatalogue;
  readonly shippedRoot: string;
  readonly questions: Pick<AuthorQuestions, 'saveDialog'>;
  readonly systemFolderOf: SystemFolderLookup;
  /** The language tag of the new presentation's words. */
  readonly locale: () => Promise<string>;
  /** Whether a window shows or opens this folder. */
  readonly isOpen: (root: string) => Promise<boolean>;
  readonly open: (root: string, asking: Page) => Promise<unknown>;
}

/** Gives the folder of the presentation; null when the author gave up. */
export async function newPresentationFromTheme(
  services: NewPresentationServices,
  page: Page,
  { catalogKey, createExampleSlides }: NewPresentationRequest,
): Promise<string | null> {
  const { catalogue, shippedRoot, questions, systemFolderOf } = services;
  const theme = (await catalogue.themesForNewPresentation()).find(({ id }) => id === catalogKey);
  if (!theme) throw new AuthorError(text.files.themeUnavailable);

  const { title, button, defaultName } = text.openDialogs.newPresentation;
  const nameLabel = text.openDialogs.nameField;
  const place = await questions.saveDialog(page, { title, button, nameLabel, defaultPath: defaultName });
  if (place === null) return null;
  if (await services.isOpen(place)) throw new AuthorError(text.files.openPlace(basename(place)));

  const root = await createPresentationFolder(dirname(place), basename(place), shippedRoot, {
    theme: { themeKey: theme.themeKey },
    createExampleSlides: createExampleSlides && theme.exampleSlides > 0,
    locale: await services.locale(),
    systemFolderOf,
  });
  await services.open(root, page);
  return root;
}

/** The author's choice, or else the language that the interface speaks, as it is written where the author lives. */
export function newPresentationLocale(
  { newPresentationLocale: chosen }: Pick<AppSettings, 'newPresentationLocale'>,
  preferredLanguages: readonly string[],
): string {
  const spoken = CHROMIUM_LOCALES[interfaceLanguage()];
  const language = (tag: string) => tag.split('-')[0];
  return chosen ?? preferredLanguages.find((tag) => language(tag) === language(spoken)) ?? spoken;
}
