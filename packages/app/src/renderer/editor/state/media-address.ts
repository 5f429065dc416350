/** The address under which the page reaches a file that an object shows. */
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { schemeAddress } from '@velmora/shell/addresses';
import type { RuntimeState } from '../../session/runtime-state.ts';

type ShownObject = { readonly file?: string | undefined } & Pick<SlideObject, 'scope'>;

/** Null while there is no file, or no presentation that it could belong to. */
export function mediaAddress(
  { file, scope }: ShownObject,
  { fileKey, snapshot }: Pick<RuntimeState, 'fileKey' | 'snapshot'>,
): string | null {
  if (file === undefined || fileKey === null) return null;
  const path = scope === 'theme' ? `${THEMES_FOLDER}/${snapshot?.master?.themeKey}/${file}` : file;
  return schemeAddress('vq-file', fileKey, path);
}
