/**
 * The fonts that ship with the application, and the places whose light falls on 3D objects, for every page. An address names a file by its digest, so what a page has
 * once loaded stays right for as long as it likes.
 */
import { realpath, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { schemeAddress } from '@velmora/shell/addresses';
import type { QuestionFont } from '@velmora/shell/create-shell';
import type { ServedRequest, ServedResponse } from '@velmora/shell/desktop-shell';
import { lazily } from '@velmora/core/base/caches/carried';
import { ENVIRONMENT_PICTURES } from '@velmora/core/media/models/environment-pictures';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import type { ServedFontFace } from '@velmora/core/media/fonts/shipped-fonts';
import { retryTransientIo } from '@velmora/storage/files/retry';
import { ENVIRONMENTS } from '../../shared/environment-addresses.ts';
import { INTERFACE_FONT_FACES, interfaceFontDisplay } from '../../shared/interface-fonts.ts';
import { FILE_NOT_FOUND, fileRangeResponse } from './file-response.ts';

/** As it is called in addresses, and its folder among the files that ship with the application. */
const FONTS = 'fonts';

const CACHED_FOR_GOOD = { 'access-control-allow-origin': '*', 'cache-control': 'max-age=31536000, immutable' };

export function shippedFontAddress({ sha256, file }: Pick<ServedFontFace, 'sha256' | 'file'>): string {
  return schemeAddress('vq-bundled', FONTS, `${sha256}/${file}`);
}

/** What the shell writes its own questions in. */
export const questionFonts = (language: string): readonly QuestionFont[] =>
  INTERFACE_FONT_FACES.filter(({ style }) => style === 'normal').map((face) => {
    const { family, weight, unicodeRange } = face;
    const display = interfaceFontDisplay(family, language);
    return { family, weight, unicodeRange, display, address: shippedFontAddress(face) };
  });

/** @param bundledRoot where the files lie that ship with the application */
export async function serveBundledAsset(request: ServedRequest, bundledRoot: string): Promise<ServedResponse> {
  const asset = shippedFiles().get(request.key)?.get(request.path);
  if (!asset) return FILE_NOT_FOUND;
  const answer = await shippedFileResponse(request, join(bundledRoot, request.key, asset.file), asset.contentType);
  return answer === FILE_NOT_FOUND ? answer : { ...answer, headers: { ...answer.headers, ...CACHED_FOR_GOOD } };
}

/** @param given a file that came with the application */
export async function shippedFileResponse(
  request: ServedRequest,
  given: string,
  contentType: string,
): Promise<ServedResponse> {
  try {
    // In a checkout the folder is a link, and files are only read where they really lie.
    const path = await realpath(given);
    const identity = await retryTransientIo(() => stat(path, { bigint: true }));
    return fileRangeResponse({
      method: request.method,
      rangeHeader: request.range,
      size: Number(identity.size),
      modifiedAt: Number(identity.mtimeMs),
      contentType,
      locate: () => path,
      identity,
      signal: request.signal,
    });
  } catch {
    return FILE_NOT_FOUND;
  }
}

/** By the key of their addresses, then by the rest. */
const shippedFiles = lazily(
  () =>
    new Map([
      [FONTS, byAddress(SERVED_FONT_FACES, (file) => (file.endsWith('.otf') ? 'font/otf' : 'font/ttf'))],
      [ENVIRONMENTS, byAddress(Object.values(ENVIRONMENT_PICTURES), () => 'image/vnd.radiance')],
    ]),
);

interface ShippedFile {
  readonly file: string;
  readonly contentType: string;
}

function byAddress(
  files: readonly Pick<ServedFontFace, 'sha256' | 'file'>[],
  contentTypeOf: (file: string) => string,
): Map<string, ShippedFile> {
  return new Map(files.map(({ file, sha256 }) => [`${sha256}/${file}`, { file, contentType: contentTypeOf(file) }]));
}
