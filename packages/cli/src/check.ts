/** `velc check`: everything that the application would tell about a presentation before it shows it. */
import { randomUUID } from 'node:crypto';
import { basename, dirname, join, resolve } from 'node:path';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import type { Issue } from '@velmora/core/issues/issue';
import { issueMessage } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { type CompositeRender, joinCompositeRender, JoinStaleError } from '@velmora/core/render/join';
import { leftOutOf } from '@velmora/core/render/left-out';
import { foldRepeatedThemeWarnings } from '@velmora/core/scene/checks/deck-warnings';
import { textInDefaultBoxIssues } from '@velmora/core/scene/word-objects';
import { withCutOffPictures } from '@velmora/storage/resources/cut-off-pictures';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { createPresentationStore } from '@velmora/storage/store/store';
import type { CommandContext } from './context.ts';
import { issueLine } from './issue-lines.ts';
import { filePath, withLines } from './issue-places.ts';
import { readingRefusal } from './reading-refusals.ts';

export async function check({ operands, io, tell }: CommandContext): Promise<number> {
  const given = operands[0]!;
  const { issues, theme, isIncomplete } = await checkCommand(resolve(io.cwd, given), {
    bundledFontsRoot: join(io.bundledRoot, 'fonts'),
    stateDirectory: io.stateDirectory,
  });
  const told = issues.map(agentIssue);
  const lines = told.map((issue) => issueLine(issue, (location) => join(given, filePath(theme, location))));
  tell({ issues: told }, [...new Set(lines)]); // each slide has the errors of its theme
  return isIncomplete || issues.some(({ severity }) => severity === 'error') ? 1 : 0;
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
  /** Exports would lack something, such as a photo whose file is gone. */
  readonly isIncomplete?: boolean;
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
    const join = await withCutOffPictures(
      await joinCompositeRender(pair, randomUUID(), renderFiles, { bundledFontsRoot }),
    );
    const told = [...join.readiness.issues, ...misnamedTexts(join)];
    const issues = foldRepeatedThemeWarnings(told, pair.record?.slides ?? []);
    const theme = pair.record?.theme;
    const lacking = leftOutOf(join).filter(({ what }) => what !== 'told');
    return {
      issues: await withLines(issues, { root, jsonText: json.text, markdownText: markdown.text, theme }),
      theme,
      isIncomplete: lacking.some(({ issue }) => told.includes(issue)),
    };
  } catch (error) {
    const hasChanged = error instanceof JoinStaleError;
    return {
      issues: [unreadable(hasChanged ? { code: 'file.pair-changed' } : readingRefusal(basename(folder), error))],
    };
  }
}

/** Words that show in a default box while a place of the layout is empty: most likely its name was mistyped. */
function misnamedTexts(join: CompositeRender): Issue[] {
  if (join.status === 'refused') return [];
  const { record, presentation } = join.pair;
  if (!record || !presentation) return [];
  const deck = { record, slides: presentation.slides };
  const issues = textInDefaultBoxIssues(
    deck,
    { record, slides: [] },
    record.slides.map(({ id }) => id),
  );
  return issues.filter(({ authorMessage }) => {
    return authorMessage?.code === 'scene.text-in-default-box' && authorMessage.values.placeholders.length > 0;
  });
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
