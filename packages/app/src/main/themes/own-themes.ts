/** The themes of an open presentation, as its author chooses among them. */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { text } from '@velmora/core/interface/text/current-text';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { schemeColorRoles } from '@velmora/core/themes/schemes';
import type { ThemeMaster } from '@velmora/core/themes/records';
import { fileSha256 } from '@velmora/storage/files/stable-reads';
import { shippedThemeFolder } from '@velmora/storage/new-presentations/shipped-themes';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import type { PresentationTheme, ThemeLook } from '../../shared/contracts/themes.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { presentationThemes } from './operations/theme-files.ts';

/** @param shippedRoot the folder of what comes with the application */
export async function ownThemes(
  presentationRoot: string,
  catalogue: readonly NewPresentationTheme[],
  shippedRoot: string,
): Promise<readonly PresentationTheme[]> {
  const { themes, masters, layouts } = await presentationThemes(presentationRoot);
  return sideBySide(themes, async ({ themeKey, id, name, themeRoot }): Promise<PresentationTheme> => {
    const own = layouts.filter((layout) => layout.themeKey === themeKey);
    const keysOf = (isUsable: boolean) =>
      own.filter(({ layout }) => (layout !== undefined) === isUsable).map(({ key }) => key);
    const facts = { themeKey, themeId: id, name, layouts: keysOf(true), brokenLayouts: keysOf(false) };
    const master = masters.get(themeKey);
    if (!master || master instanceof ThemeDiscoveryError) {
      const refusal = master ? failureSentence(master) : text.presentationRuntime.theme.selectedGone;
      return { ...facts, canvas: { width: 16, height: 9 }, refusal };
    }
    const shipped = catalogue.find(({ themeId }) => themeId === id);
    const isAsShipped = shipped && (await isSameTheme(themeRoot, shippedThemeFolder(shippedRoot, shipped.themeKey)));
    return {
      ...facts,
      canvas: master.master.size,
      ...(isAsShipped ? { preview: shipped.preview } : { look: lookOf(master.master) }),
    };
  });
}

/** Layouts that were added to a theme don't change its picture. */
async function isSameTheme(folder: string, shipped: string): Promise<boolean> {
  const files = await listThemePayloadFiles(shipped);
  const digestIn = (root: string) => (file: string) => fileSha256(join(root, file)).catch(() => undefined);
  const [own, original] = await Promise.all([folder, shipped].map((root) => sideBySide(files, digestIn(root))));
  return own!.every((digest, index) => digest === original![index]);
}

function lookOf({ light, fonts }: ThemeMaster): ThemeLook {
  const {
    background,
    text: words,
    accent,
  } = schemeColorRoles(light) as Readonly<Record<'background' | 'text' | 'accent', string>>;
  return { background, text: words, accent, fontFamily: fonts.display.family };
}
