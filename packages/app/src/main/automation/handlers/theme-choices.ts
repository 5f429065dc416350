/** The themes that programs can give a presentation: its own, and those that come with the application. */
import { AgentError } from '@velmora/core/messages/request-errors';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import type { SlideSize } from '@velmora/core/themes/records';
import type { ThemeCatalogue } from '../../themes/catalogue.ts';
import type { WantedTheme } from '../../themes/operations/switch.ts';
import { presentationThemes } from '../../themes/operations/theme-files.ts';

/** Before the keys of themes that the presentation hasn't got yet. */
const OFFERED = 'catalog:';

export interface ToldTheme {
  /** For `change-theme`. */
  readonly key: string;
  readonly name: string;
  /** Of its slides. */
  readonly size: SlideSize;
}

/**
 * Lists the presentation's own themes first, by their plain keys, then the offered ones with the
 * prefix before theirs. chosenTheme reads the same two forms back.
 */
export async function themeChoices(
  root: string,
  catalogue: Pick<ThemeCatalogue, 'offered'>,
): Promise<readonly ToldTheme[]> {
  const [{ themes, masters }, offered] = await Promise.all([presentationThemes(root), catalogue.offered()]);
  const own = themes.flatMap(({ themeKey: key, name }): ToldTheme[] => {
    const master = masters.get(key);
    // A theme whose master is missing or was found with an error has no size to tell, so it is
    // left out.
    return !master || master instanceof ThemeDiscoveryError ? [] : [{ key, name, size: master.master.size }];
  });
  // Taken from all the presentation's themes, also those left out above, so the catalogue doesn't
  // list a second one under the same id.
  const has = new Set(themes.map(({ id }) => id));
  const others = offered.flatMap(({ theme: { id, themeId, name, canvas } }): ToldTheme[] =>
    has.has(themeId) ? [] : [{ key: `${OFFERED}${id}`, name, size: canvas }],
  );
  return [...own, ...others];
}

export async function chosenTheme(
  root: string,
  catalogue: Pick<ThemeCatalogue, 'offered'>,
  key: string,
): Promise<WantedTheme> {
  if (key.startsWith(OFFERED)) {
    // The prefix is cut off before comparing: "catalog:abc" looks for the id "abc".
    const found = (await catalogue.offered()).find(({ theme }) => theme.id === key.slice(OFFERED.length));
    // An offered key that is no longer found isn't tried among the presentation's own themes; it
    // goes on to the error below.
    if (found) return found;
  } else if ((await presentationThemes(root)).masters.has(key)) {
    return { themeKey: key };
  }
  const words = `Change theme lists no theme by the key "${key}": the deck read’s themes give each one’s key.`;
  throw new AgentError('unknown-target', words);
}
