/** What a window asks about the themes of its presentation. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import { shippedThemeFolder } from '@velmora/storage/new-presentations/shipped-themes';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type {
  RescalePolicy,
  ThemeOperationAnswer,
  ThemeOperationRequest,
  ThemeRescaleRequest,
  themesContract,
} from '../../shared/contracts/themes.ts';
import { sessionRequest } from '../requests/argument-checkers.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { ThemeCatalogue } from './catalogue.ts';
import { createTheme } from './operations/create.ts';
import { deleteTheme } from './operations/delete.ts';
import { moveLayout } from './operations/move-layout.ts';
import { renameTheme } from './operations/rename.ts';
import { changeSlideSize } from './operations/slide-size.ts';
import { changePresentationTheme, type ThemeChoice } from './operations/switch.ts';
import { ownThemes } from './own-themes.ts';
import { themeOperationRequest, themeRescaleRequest } from './requests.ts';

export interface ThemeServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
  readonly catalogue: ThemeCatalogue;
  readonly shippedRoot: string;
}

export function themeHandlers(services: ThemeServices): HandlersOf<typeof themesContract, Page> {
  const { runtimes, questions, catalogue, shippedRoot } = services;
  return {
    presentationThemes: {
      validate: [sessionRequest],
      handle: async (page, request) => {
        const { root } = runtimes.sessionOf(page, request);
        return ownThemes(root, await catalogue.themesForNewPresentation(), shippedRoot);
      },
    },
    themeOperation: {
      validate: [themeOperationRequest],
      handle: async (page, request) => {
        const runtime = runtimes.sessionOf(page, request);
        const answer = await runThemeOperation(runtime.session, request, services);
        return { ...answer, sequence: runtime.snapshot.sequence };
      },
    },
    chooseThemeRescale: {
      validate: [themeRescaleRequest],
      handle: (page, request) => askRescale(questions, page, request),
    },
  };
}

export async function runThemeOperation(
  session: EditingSession,
  request: ThemeOperationRequest,
  services: Pick<ThemeServices, 'catalogue' | 'shippedRoot'>,
): Promise<Omit<ThemeOperationAnswer, 'sequence'>> {
  const { created, renamed, deleted, moved, duplicated } = text.themeMessages;
  const status = 'applied';
  switch (request.operation) {
    case 'create':
      return { status, themeKey: await createTheme(session, request.name), notice: created(request.name) };
    case 'rename': {
      const { themeKey, name } = request;
      await renameTheme(session, themeKey, name);
      return { status, themeKey, notice: renamed(name) };
    }
    case 'delete': {
      const { themeKey } = request;
      return { status, themeKey, notice: deleted(await deleteTheme(session, themeKey)) };
    }
    case 'move':
    case 'duplicate': {
      const isCopy = request.operation === 'duplicate';
      const { layout, theme } = await moveLayout(session, { ...request, isCopy });
      return { status, notice: (isCopy ? duplicated : moved)(layout, theme) };
    }
    case 'slideSize':
      await changeSlideSize(session, request);
      return { status, themeKey: request.themeKey };
    case 'change': {
      const choice = await themeChoice(request.theme, services);
      const answer = await changePresentationTheme(session, choice, request.rescale);
      return answer.status === 'unanswered' ? { status: 'stale' } : { status, themeKey: answer.themeKey };
    }
  }
}

async function themeChoice(
  theme: Extract<ThemeOperationRequest, { readonly operation: 'change' }>['theme'],
  { catalogue, shippedRoot }: Pick<ThemeServices, 'catalogue' | 'shippedRoot'>,
): Promise<ThemeChoice> {
  if ('themeKey' in theme) return theme;
  const found = (await catalogue.themesForNewPresentation()).find(({ id }) => id === theme.catalogKey);
  if (!found) throw new AuthorError(text.files.themeUnavailable);
  return { catalogRoot: shippedThemeFolder(shippedRoot, found.themeKey) };
}

/** "Fit" shows everything, "Fill" covers the whole slide. */
async function askRescale(
  questions: Pick<AuthorQuestions, 'ask'>,
  page: Page,
  { subject, from, to }: ThemeRescaleRequest,
): Promise<RescalePolicy | null> {
  const { sizeQuestion, themeQuestion, sizeDetail, themeDetail, fit, fill } = text.presentationRuntime.rescale;
  const { response } = await questions.ask(page, {
    type: 'question',
    message: subject.kind === 'size' ? sizeQuestion(to) : themeQuestion(subject.themeName),
    detail: subject.kind === 'size' ? sizeDetail(from) : themeDetail(to, from),
    buttons: [fit, fill, text.dialog.cancel],
    defaultId: 0,
    cancelId: 2,
  });
  return (['fit', 'fill', null] as const)[response] ?? null;
}
