/** The themes from which authors choose for a new presentation, and the presentation that is made of one. */
import { readFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { isThemeKey, THEME_EXAMPLE_DIRECTORY, THEME_PREVIEWS_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { AuthorError } from '@velmora/core/messages/author-message';
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import { CHROMIUM_LOCALES } from '@velmora/core/interface/text/languages';
import type { Page } from '@velmora/shell/desktop-shell';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import type { SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import {
  describedTheme,
  listBundledThemes,
  shippedExampleFolder,
  shippedThemeFolder,
} from '@velmora/storage/new-presentations/shipped-themes';
import { shippedTranslations, themeName, type TableOf } from '@velmora/storage/themes/translations';
import type { AppSettings } from '../../shared/app-settings.ts';
import type { NewPresentationRequest, NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import type { RecentPresentations } from '../stores/recent-presentations.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { isHubId } from './hub/answers.ts';
import type { HubThemeLibrary, LibraryTheme } from './hub/library.ts';
import { themePreviewAddress } from './previews.ts';

/** Where the files of a theme lie that authors can choose. */
export interface ThemeSource {
  readonly themeRoot: string;
  /** The presentation that shows what the theme can do. */
  readonly exampleRoot: string;
  /** Their words in other languages; none for themes of the hub. */
  readonly table?: TableOf;
}

export interface OfferedTheme extends ThemeSource {
  readonly theme: NewPresentationTheme;
}

/** The themes of the application come first, in their own order, and then those of the hub by their names. */
export class ThemeCatalogue {
  readonly #shippedRoot: string;
  readonly #library: Pick<HubThemeLibrary, 'list'>;
  #shipped: Promise<readonly OfferedTheme[]> | undefined;
  /** By release: its files never change. */
  readonly #added = new Map<string, Promise<OfferedTheme | undefined>>();

  /** @param shippedRoot the folder of what comes with the application */
  constructor(shippedRoot: string, library: Pick<HubThemeLibrary, 'list'> = { list: async () => [] }) {
    this.#shippedRoot = shippedRoot;
    this.#library = library;
  }

  async themesForNewPresentation(): Promise<readonly NewPresentationTheme[]> {
    return (await this.offered()).map(({ theme }) => theme);
  }

  /** @param catalogKey the `id` of a theme */
  async sourceOf(catalogKey: string): Promise<OfferedTheme> {
    const found = (await this.offered()).find(({ theme }) => theme.id === catalogKey);
    if (!found) throw new AuthorError(text.files.themeUnavailable);
    return found;
  }

  async offered(): Promise<readonly OfferedTheme[]> {
    this.#shipped ??= this.#readShipped().catch((error: unknown) => {
      this.#shipped = undefined; // whoever asks next may have more luck
      throw error;
    });
    const reading = this.#library.list().then((list) => Promise.all(list.map((theme) => this.#readAdded(theme))));
    const [shipped, added] = await Promise.all([this.#shipped, reading]); // neither may fail while nobody waits for it
    const { compare } = new Intl.Collator(text.language);
    const found = added.filter((theme) => theme !== undefined);
    return [...shipped, ...found.sort((a, b) => compare(a.theme.name, b.theme.name))];
  }

  /** These stay as they are while the application runs, so their files are read once. */
  async #readShipped(): Promise<readonly OfferedTheme[]> {
    const root = this.#shippedRoot;
    const language = interfaceLanguage();
    const table = shippedTranslations(root);
    const [themes, words] = await Promise.all([listBundledThemes(root), table(language)]);
    return themes.map(({ id, ...theme }) => ({
      theme: {
        ...theme,
        name: words ? themeName(theme.name, words) : theme.name,
        id: theme.themeKey,
        themeId: id,
        fromHub: false,
        preview: themePreviewAddress(theme.themeKey, language),
      },
      themeRoot: shippedThemeFolder(root, theme.themeKey),
      exampleRoot: shippedExampleFolder(root, theme.themeKey),
      table,
    }));
  }

  /** One that can't be read is left out: adding it again mends it. */
  #readAdded(added: LibraryTheme): Promise<OfferedTheme | undefined> {
    const key = `${added.hubThemeId}/${added.releaseId}`;
    const reading = this.#added.get(key) ?? readAddedTheme(added).catch(() => void this.#added.delete(key));
    this.#added.set(key, reading);
    return reading;
  }
}

/** What a request for a new presentation calls a theme of the hub. No folder of a theme can be called so. */
export const hubCatalogKey = (hubThemeId: string): string => HUB_PREFIX + hubThemeId;

const HUB_PREFIX = 'hub:';

/** Whether it could be the `id` of a theme that authors are offered. */
export function isCatalogKey(value: unknown): value is string {
  if (typeof value !== 'string') return false;
  return value.startsWith(HUB_PREFIX) ? isHubId(value.slice(HUB_PREFIX.length)) : isThemeKey(value);
}

async function readAddedTheme({ hubThemeId, themeRoot }: LibraryTheme): Promise<OfferedTheme> {
  const exampleRoot = join(themeRoot, THEME_EXAMPLE_DIRECTORY);
  const [{ id, ...theme }, cover] = await Promise.all([
    describedTheme(themeRoot, exampleRoot),
    readFile(join(themeRoot, THEME_PREVIEWS_DIRECTORY, 'cover.jpg')),
  ]);
  const preview = `data:image/jpeg;base64,${cover.toString('base64')}`;
  return {
    theme: { ...theme, id: hubCatalogKey(hubThemeId), themeId: id, fromHub: true, preview },
    themeRoot,
    exampleRoot,
  };
}

export interface NewPresentationServices {
  readonly catalogue: ThemeCatalogue;
  readonly shippedRoot: string;
  readonly questions: Pick<AuthorQuestions, 'saveDialog'>;
  readonly systemFolderOf: SystemFolderLookup;
  readonly recents: Pick<RecentPresentations, 'usualFolder'>;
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
  const { theme, ...themeSource } = await catalogue.sourceOf(catalogKey);

  const { title, button, defaultName } = text.openDialogs.newPresentation;
  const nameLabel = text.openDialogs.nameField;
  const folder = (await services.recents.usualFolder()) ?? systemFolderOf('documents') ?? '';
  const defaultPath = join(folder, defaultName);
  const place = await questions.saveDialog(page, { title, button, nameLabel, defaultPath });
  if (place === null) return null;
  if (await services.isOpen(place)) throw new AuthorError(text.files.openPlace(basename(place)));

  const root = await createPresentationFolder(dirname(place), basename(place), shippedRoot, {
    theme: { themeSource },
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
