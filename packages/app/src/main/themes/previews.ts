/** The pictures by which authors choose a theme. They ship with the application, one for each theme and language. */
import { join } from 'node:path';
import { SHIPPED_LANGUAGES, type ShippedLanguage } from '@velmora/core/base/locales/languages';
import { isThemeKey } from '@velmora/core/base/names/member-paths';
import { schemeAddress } from '@velmora/shell/addresses';
import type { ServedRequest, ServedResponse } from '@velmora/shell/desktop-shell';
import { FILE_NOT_FOUND } from '../serving/file-response.ts';
import { shippedFileResponse } from '../serving/shipped-assets.ts';

export const PREVIEWS = 'previews';

const PICTURE = /^([^/]+)\/([^/]+)\.png$/;

/** In the folder of all such pictures. */
export const themePreviewFile = (themeKey: string, language: ShippedLanguage): string => `${language}/${themeKey}.png`;

export const themePreviewAddress = (themeKey: string, language: ShippedLanguage): string =>
  schemeAddress('vq-bundled', PREVIEWS, themePreviewFile(themeKey, language));

/** @param shippedRoot the folder of what comes with the application */
export function serveThemePreview(request: ServedRequest, shippedRoot: string): Promise<ServedResponse> {
  const [, language, themeKey] = PICTURE.exec(request.path) ?? [];
  const isPreview = SHIPPED_LANGUAGES.some((each) => each === language) && isThemeKey(themeKey);
  if (!isPreview) return Promise.resolve(FILE_NOT_FOUND);
  return shippedFileResponse(request, join(shippedRoot, PREVIEWS, request.path), 'image/png');
}
