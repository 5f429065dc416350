/** The files of presentations as the join asks for them: `velc` and the application draw from the same ones. */
import { join, resolve } from 'node:path';
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { RenderFiles } from '@velmora/core/render/files';
import { discoverSelectedResolvedTheme } from '../themes/select-master.ts';
import { recheckThemeWorkspace } from '../themes/workspace-revision.ts';
import { SharedReads } from './dependency-reads.ts';
import { admitFontRecords } from './font-dependencies.ts';
import {
  buildRenderDependencies,
  readRenderDependenciesAheadOfFonts,
  reuseRenderDependencies,
  verifyRenderDependencies,
} from './render-dependencies.ts';

export const renderFiles: RenderFiles = {
  // A relative folder is resolved against the working directory of the process.
  absoluteRoot: (folder) => resolve(folder),
  discoverTheme: discoverSelectedResolvedTheme,
  // Each call makes a new instance, so two callers share one only by passing it on.
  newReads: () => new SharedReads(),
  admitFontRecords,
  readRenderDependenciesAheadOfFonts,
  reuseRenderDependencies,
  buildRenderDependencies,
  verifyRenderDependencies,
  // The join hands over the root of the presentation, but the check works on the folder of themes,
  // so that name is appended here: `/talk` becomes `/talk/` plus THEMES_FOLDER.
  recheckThemeWorkspace: (root, revision, sentence) =>
    recheckThemeWorkspace(join(root, THEMES_FOLDER), revision, sentence),
};
