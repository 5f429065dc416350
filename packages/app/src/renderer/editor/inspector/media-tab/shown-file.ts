/** The file of the one selected picture, video or sound, and the address under which the page reaches it. */
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { schemeAddress } from '@velmora/shell/addresses';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';

type MediaType = 'image' | 'video' | 'audio';

export interface ShownFile {
  readonly id: string;
  readonly type: MediaType;
  /** As files of the presentation or of its theme are named. */
  readonly file: string | null;
  readonly source: string | null;
}

export function useShownFile(): ShownFile {
  const { scope, ...shown } = useRowFact(({ objects: [object] }) => {
    if (object?.type !== 'image' && object?.type !== 'video' && object?.type !== 'audio') return NOT_SHOWN;
    return { id: object.id, type: object.type, file: object.file ?? null, scope: object.scope };
  });
  return { ...shown, source: useRuntime((state) => fileAddress(state, { file: shown.file, scope })) };
}

interface FiledObject {
  readonly file?: string | null | undefined;
  readonly scope?: string | undefined;
}

/** Null for an object without a file. */
export function fileAddress({ fileKey, snapshot }: RuntimeState, { file, scope }: FiledObject): string | null {
  if (!file || fileKey === null) return null;
  const path = scope === 'theme' ? `${THEMES_FOLDER}/${snapshot?.master?.themeKey}/${file}` : file;
  return schemeAddress('vq-file', fileKey, path);
}
