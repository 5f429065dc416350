/** A picture on a page of the theme that is about to be changed: it gets a copy of its file, and other pages keep theirs. */
import { join } from 'node:path';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { containedMediaFile } from '../../media/media-files.ts';
import { copyThemeFile } from './bring-files.ts';
import type { ThemeEditSession } from './session.ts';
import { MASTER_PAGE } from './session-files.ts';

/**
 * @param showing the edit by which the picture shows another file in every colour scheme
 * @returns where the copy is
 */
export async function withCopyInTheme(
  theme: ThemeEditSession,
  { id: page, scheme }: ResolvedSlide,
  { id: objectId, fileMap }: SlideObject,
  { file, showing }: { readonly file: string; readonly showing: (copy: string) => OperationRecord },
): Promise<string> {
  const { folders, revision } = theme;
  await containedMediaFile(folders.themeRoot, file); // tells its author what is wrong with it
  const copy = await copyThemeFile(file, folders);
  try {
    const { status } = fileMap
      ? await theme.change({
          target: page === MASTER_PAGE ? { kind: 'master' } : { kind: 'layout', key: page },
          settings: [{ type: 'setSchemeFile', objectId, scheme, file: copy.path, fileScope: 'theme' }],
        })
      : await theme.mutate({ operation: showing(copy.path), unchangedSince: { revision, slides: [page] } }, 'theme');
    if (status !== 'applied') throw new AuthorError(text.presentationRuntime.changed);
  } catch (error) {
    await copy.discard();
    throw error;
  }
  return join(folders.themeRoot, copy.path);
}
