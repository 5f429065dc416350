/** The themes of an open presentation, as its author chooses among them. */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { text } from '@velmora/core/interface/text/current-text';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { type ThemeMaster, UNRESOLVED_MASTER } from '@velmora/core/themes/records';
import { fileSha256 } from '@velmora/storage/files/stable-reads';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { PresentationTheme } from '../../shared/contracts/themes.ts';
import { failureSentence } from '../windows/failure-words.ts';
import type { OfferedTheme } from './catalogue.ts';
import { presentationThemes } from './operations/theme-files.ts';

/** @param offered themes whose pictures serve as long as the presentation's copies are like them */
export async function ownThemes(
  presentationRoot: string,
  offered: readonly OfferedTheme[],
): Promise<readonly PresentationTheme[]> {
  // The themes, their masters and the layouts come from one reading, and the rest joins them by
  // theme key.
  const { themes, masters, layouts } = await presentationThemes(presentationRoot);
  return sideBySide(themes, async ({ themeKey, id, name, themeRoot }): Promise<PresentationTheme> => {
    const own = layouts.filter((layout) => layout.themeKey === themeKey);
    // A layout entry without a `layout` goes to `brokenLayouts`, so its key still reaches the
    // author.
    const keysOf = (isUsable: boolean) =>
      own.filter(({ layout }) => (layout !== undefined) === isUsable).map(({ key }) => key);
    const facts = { themeKey, themeId: id, name, layouts: keysOf(true), brokenLayouts: keysOf(false) };
    const master = masters.get(themeKey);
    if (!master || master instanceof ThemeDiscoveryError) {
      const refusal = master ? failureSentence(master) : text.presentationRuntime.theme.selectedGone;
      const preview = drawnPreview(UNRESOLVED_MASTER);
      return { ...facts, canvas: UNRESOLVED_MASTER.size, preview, hasPicture: true, refusal };
    }
    const original = offered.find(({ theme }) => theme.themeId === id);
    // Undefined when no offered theme has this id, hence the strict comparison with true further
    // down.
    const isOriginal = original && (await isSameTheme(themeRoot, original.themeRoot));
    return {
      ...facts,
      canvas: master.master.size,
      preview: isOriginal ? original.theme.preview : drawnPreview(master.master),
      hasPicture: isOriginal === true,
    };
  });
}

/** Layouts that were added to a theme don't change its picture. */
async function isSameTheme(folder: string, originalFolder: string): Promise<boolean> {
  // The original's files decide what is compared, so a file that exists in the copy alone is never
  // looked at.
  const files = await listThemePayloadFiles(originalFolder);
  // A file that can't be read counts as undefined, which differs from the digest of a file that is
  // there.
  const digestIn = (root: string) => (file: string) => fileSha256(join(root, file)).catch(() => undefined);
  // Both lists follow the order of `files`, which lets the digests be compared by index.
  const [own, original] = await Promise.all([folder, originalFolder].map((root) => sideBySide(files, digestIn(root))));
  return own!.every((digest, index) => digest === original![index]);
}

/** A slide in the theme's colours, for themes that nobody has made a picture of. */
function drawnPreview({ size: { width, height }, light }: ThemeMaster): string {
  // Positions and sizes are shares of the slide: on a canvas of 1000 by 500, the accent bar starts
  // at 80, 80 and measures 100 by 12.5.
  const bar = (color: string, x: number, y: number, w: number, h: number) =>
    `<rect x="${x * width}" y="${y * height}" width="${w * width}" height="${h * height}" fill="${color}"/>`;
  // SVG paints in document order, so the background has to come first. The three muted lines get
  // shorter: 0.36, 0.32 and 0.28 of the width.
  const bars = [
    bar(light.background, 0, 0, 1, 1),
    bar(light.accent, 0.08, 0.16, 0.1, 0.025),
    bar(light.text, 0.08, 0.24, 0.5, 0.09),
    ...[0.46, 0.55, 0.64].map((y, index) => bar(light.muted, 0.08, y, 0.36 - index * 0.04, 0.025)),
    bar(light.separator, 0.56, 0.44, 0.36, 0.4),
  ];
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${bars.join('')}</svg>`;
  // Without the encoding, a `#` in a colour would end the data address there.
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}
