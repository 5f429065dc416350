/** `velc check`: everything that the application would tell about a presentation before it shows it. */
import { randomUUID } from 'node:crypto';
import { basename, dirname, join, resolve } from 'node:path';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import type { Issue } from '@velmora/core/issues/issue';
import { issueMessage } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { joinCompositeRender, JoinStaleError } from '@velmora/core/render/join';
import { foldRepeatedThemeWarnings } from '@velmora/core/scene/checks/deck-warnings';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { createPresentationStore } from '@velmora/storage/store/store';
import type { CommandContext } from './context.ts';
import { issueLine } from './issue-lines.ts';
import { filePath, withLines } from './issue-places.ts';
import { readingRefusal } from './reading-refusals.ts';

export async function check({ operands, io, tell }: CommandContext): Promise<number> {
  const given = operands[0]!;
  const { issues, theme } = await checkCommand(resolve(io.cwd, given), {
    bundledFontsRoot: join(io.bundledRoot, 'fonts'),
    stateDirectory: io.stateDirectory,
  });
  const told = issues.map(agentIssue);
  const lines = told.map((issue) => issueLine(issue, (location) => join(given, filePath(theme, location))));
  tell({ issues: told }, [...new Set(lines)]); // each slide has the errors of its theme
  return issues.some(({ severity }) => severity === 'error') ? 1 : 0;
}

export interface CheckOptions {
  /** The fonts that ship with the application. */
  readonly bundledFontsRoot: string;
  readonly stateDirectory?: string | undefined;
}

export interface CheckedPresentation {
  readonly issues: readonly Issue[];
  /** The folder of its theme among the presentation's themes. */
  readonly theme?: string | undefined;
}

/** Reads the presentation as it stands, also when a save was interrupted: finishing that is left to others. */
export async function checkCommand(
  folder: string,
  { bundledFontsRoot, stateDirectory }: CheckOptions,
): Promise<CheckedPresentation> {
  const store = createPresentationStore(storeFileSystem, {
    ...(stateDirectory !== undefined && { stateDirectory }),
    mayRecover: () => false,
  });
  try {
    const { jsonPath, markdownPath, json, markdown } = await store.read(folder);
    const root = dirname(jsonPath);
    const pair = readCompositePresentation({
      root,
      jsonPath,
      markdownPath,
      jsonText: json.text,
      markdownText: markdown.text,
    });
    const { readiness } = await joinCompositeRender(pair, randomUUID(), renderFiles, { bundledFontsRoot });
    const issues = foldRepeatedThemeWarnings(readiness.issues, pair.record?.slides ?? []);
    const theme = pair.record?.theme;
    return { issues: await withLines(issues, { root, jsonText: json.text, theme }), theme };
  } catch (error) {
    const hasChanged = error instanceof JoinStaleError;
    return {
      issues: [unreadable(hasChanged ? { code: 'file.pair-changed' } : readingRefusal(basename(folder), error))],
    };
  }
}

function unreadable(message: AuthorMessage): Issue {
  return {
    severity: 'error',
    source: 'folder',
    code: 'unreadable-files',
    disposition: 'refuse-presentation',
    ...issueMessage(message),
  };
}
