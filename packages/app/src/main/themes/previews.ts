/** The pictures by which authors choose a theme. They ship with the application, one for each theme. */
import { join } from 'node:path';
import { isThemeKey } from '@velmora/core/base/names/member-paths';
import { schemeAddress } from '@velmora/shell/addresses';
import type { ServedRequest, ServedResponse } from '@velmora/shell/desktop-shell';
import { FILE_NOT_FOUND, shippedFileResponse } from '../serving/shipped-assets.ts';

export const PREVIEWS = 'previews';

const PICTURE = /\.png$/;

export const themePreviewAddress = (themeKey: string): string =>
  schemeAddress('vq-bundled', PREVIEWS, `${themeKey}.png`);

/** @param shippedRoot the folder of what comes with the application */
export function serveThemePreview(request: ServedRequest, shippedRoot: string): Promise<ServedResponse> {
  const isPreview = PICTURE.test(request.path) && isThemeKey(request.path.replace(PICTURE, ''));
  if (!isPreview) return Promise.resolve(FILE_NOT_FOUND);
  return shippedFileResponse(request, join(shippedRoot, PREVIEWS, request.path), 'image/png');
}
