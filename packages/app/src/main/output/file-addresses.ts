/** The addresses under which pages reach the files of a presentation. */
import { basename, dirname } from 'node:path';
import { sha256 } from '@velmora/core/base/digests';
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { ResourceRecord } from '@velmora/core/render/files';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import { schemeAddress } from '@velmora/shell/addresses';
import { posixRelativePath } from '@velmora/storage/files/folder-paths';
import { shippedFontAddress } from '../serving/shipped-assets.ts';

/** Files where the author keeps them, in the presentation's folder, which pages reach under the key. */
export function editorFileAddressing(fileKey: string): FileAddressing {
  return {
    fileAddress(record) {
      const { reference, absolutePath, fingerprint, stillHash } = record;
      if (absolutePath === undefined) return undefined;
      const path = reference.scope === 'theme' ? themeRelativePath(absolutePath, reference.path) : reference.path;
      const version = sha256(JSON.stringify([fingerprint, stillHash])).slice(0, 16);
      return schemeAddress('vq-file', fileKey, path, `v=${version}`);
    },
    shippedFontAddress,
  };
}

/** Copies of the files, in the folder where `stageOutputFiles` puts them. */
export function outputFileAddressing(fileKey: string): FileAddressing {
  return {
    fileAddress: (record) => schemeAddress('vq-file', fileKey, stagedPath(record), 'v=copy'),
    shippedFontAddress,
  };
}

/** Another file has another path, and so has the same file after a change. */
export function stagedPath({ reference, fingerprint }: ResourceRecord): string {
  const { scope, path } = reference;
  return `${sha256(JSON.stringify([scope, path, fingerprint])).slice(0, 32)}/${basename(path)}`;
}

/** The path of a theme's file in the presentation's folder. */
export function themeRelativePath(absolutePath: string, path: string): string {
  const steps = path.split('/');
  const theme = steps.reduce((folder) => dirname(folder), absolutePath);
  const isInside = basename(dirname(theme)) === THEMES_FOLDER;
  if (!isInside || posixRelativePath(theme, absolutePath).normalize('NFC') !== path.normalize('NFC')) {
    throw new Error(`Render resource is outside its theme: ${absolutePath}`);
  }
  return [THEMES_FOLDER, basename(theme), path].join('/');
}
