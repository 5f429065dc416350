/** The file of the one selected picture, video or sound, and the address under which the page reaches it. */
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { schemeAddress } from '@velmora/shell/addresses';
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
  const fileKey = useRuntime((state) => state.fileKey);
  const themeKey = useRuntime(({ snapshot }) => snapshot?.master?.themeKey);
  const { id, type, file, scope } = useRowFact(({ objects: [object] }) => {
    if (object?.type !== 'image' && object?.type !== 'video' && object?.type !== 'audio') return NOT_SHOWN;
    return { id: object.id, type: object.type, file: object.file ?? null, scope: object.scope };
  });
  const path = scope === 'theme' ? `${THEMES_FOLDER}/${themeKey}/${file}` : file;
  return {
    id,
    type,
    file,
    source: file !== null && fileKey !== null ? schemeAddress('vq-file', fileKey, path!) : null,
  };
}
