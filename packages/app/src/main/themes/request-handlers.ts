/** What a window asks about the themes of its presentation. */
import { dirname, join } from 'node:path';
import { portableNameFrom } from '@velmora/core/base/names/file-names';
import { THEME_PACKAGE_EXTENSION } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { estimatedWordsFrame } from '@velmora/core/edits/landing/estimated-text';
import { likelyPolicy } from '@velmora/core/edits/theme-slide-size';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type {
  RescalePolicy,
  ThemeOperationAnswer,
  ThemeOperationRequest,
  ThemeRescaleRequest,
  themesContract,
} from '../../shared/contracts/themes.ts';
import { objectsByName, placedByHand } from '../edits/relayout/places-by-hand.ts';
import { requireIdText, sessionRequest } from '../requests/argument-checkers.ts';
import type { ScratchFolders } from '../run-folders.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { ThemeCatalogue } from './catalogue.ts';
import { themeSample } from './layout-gallery.ts';
import { createTheme } from './operations/create.ts';
import { deleteTheme } from './operations/delete.ts';
import { moveLayout } from './operations/move-layout.ts';
import { followLanguage } from './operations/follow-language.ts';
import { renameTheme } from './operations/rename.ts';
import { resizeSlides } from './operations/slide-size.ts';
import { changePresentationTheme } from './operations/switch.ts';
import { ownThemes } from './own-themes.ts';
import { exportThemePackage, installThemePackage, themeToExport } from './package-files.ts';
import { lossQuestion } from './placeholder-losses.ts';
import { placeholderLoss, themeOperationRequest, themeRescaleRequest } from './requests.ts';

/**
 * The handlers need only these few methods of the larger services, so a caller can pass any object
 * that has them.
 */
export interface ThemeServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf' | 'runtimeIn'>;
  readonly questions: Pick<AuthorQuestions, 'ask' | 'openDialog' | 'saveDialog'>;
  readonly catalogue: ThemeCatalogue;
  readonly scratch: Pick<ScratchFolders, 'temporary'>;
}

/** Both give null when the author gives up. */
export interface ThemeFileDialogs {
  /**
   * The name of the theme only suggests a file name. What comes back is the path that the author
   * settled on.
   */
  readonly destination: (themeName: string) => Promise<string | null>;
  readonly archive: () => Promise<string | null>;
}

/**
 * An operation gets its session handed in and asks for paths through `files`, so it needs neither
 * a page nor the runtimes. The `themeOperation` handler builds this from its own services and adds
 * the dialogs of the asking page.
 */
export interface ThemeOperationServices extends Pick<ThemeServices, 'catalogue' | 'scratch'> {
  readonly files: ThemeFileDialogs;
}

/**
 * The entries of each `validate` stand in the order of the arguments that follow the page in
 * `handle`. A handler therefore receives requests that have already been read into checked
 * records, and doesn't check them again.
 */
export function themeHandlers(services: ThemeServices): HandlersOf<typeof themesContract, Page> {
  const { runtimes, questions, catalogue } = services;
  return {
    presentationThemes: {
      validate: [sessionRequest],
      handle: async (page, request) => {
        const { root } = runtimes.sessionOf(page, request);
        return ownThemes(root, await catalogue.offered());
      },
    },
    themeSample: {
      validate: [sessionRequest, (themeKey) => requireIdText(themeKey, 'Theme')],
      handle: (page, request, themeKey) => themeSample(runtimes.sessionOf(page, request), themeKey),
    },
    themeOperation: {
      validate: [themeOperationRequest],
      handle: async (page, request) => {
        const runtime = runtimes.sessionOf(page, request);
        // The dialogs are made anew for each request, because they belong to the page that asked
        // and suggest a place near the root of its presentation.
        const files = themeFileDialogs(questions, page, runtime.root);
        const answer = await runThemeOperation(runtime.session, request, { ...services, files });
        // Read only after the operation has ended, so that it is the sequence of the snapshot at
        // that time and not the one before the change. Canceled and stale answers carry it as
        // well.
        return { ...answer, sequence: runtime.snapshot.sequence };
      },
    },
    chooseThemeRescale: {
      validate: [themeRescaleRequest],
      // This request names no session, so the runtime is looked up by the id of the page. There
      // may be none, for which `likelyAnswer` has an answer of its own.
      handle: async (page, request) =>
        askRescale(questions, page, request, await likelyAnswer(runtimes.runtimeIn(page.id), request)),
    },
    confirmThemeEdit: {
      validate: [placeholderLoss],
      handle: async (page, request) => {
        const question = lossQuestion(runtimes.sessionOf(page, request).session.host, request);
        // Where there is no question to ask, the edit counts as confirmed. Otherwise only the
        // first button, response 0, confirms it.
        return !question || (await questions.ask(page, question)).response === 0;
      },
    },
  };
}

/**
 * Runs one checked request and words its outcome. Giving up in a file dialog ends as "canceled",
 * and a change of language or theme that didn't come about as "stale". Whatever an operation
 * throws goes on to the caller. The sequence is left to the handler, which can see the snapshot.
 */
export async function runThemeOperation(
  session: EditingSession,
  request: ThemeOperationRequest,
  services: ThemeOperationServices,
): Promise<Omit<ThemeOperationAnswer, 'sequence'>> {
  const { created, renamed, deleted, moved, duplicated, exported, installed } = text.themeMessages;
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
    case 'export': {
      const { themeKey } = request;
      // Only this lookup takes its turn in the lane. The dialog opens after it has ended, so the
      // lane isn't held while the author chooses a destination. The export then gets the key, not
      // what was read before the dialog.
      const { name } = await session.host.lane.enqueue('theme', () => themeToExport(session, themeKey));
      const destination = await services.files.destination(name);
      if (destination === null) return { status: 'canceled' };
      const notice = exported(await exportThemePackage(session, themeKey, destination, services));
      return { status, themeKey, notice };
    }
    case 'install': {
      const archive = await services.files.archive();
      // Without an archive nothing is installed, and the missing theme leads to "canceled" below.
      const theme = archive === null ? undefined : await installThemePackage(session, archive, services.scratch);
      return theme ? { status, themeKey: theme.themeKey, notice: installed(theme.name) } : { status: 'canceled' };
    }
    case 'move':
    case 'duplicate': {
      // Moving and duplicating are the same operation but for this flag, which also picks the
      // wording of the notice. Neither answer names a theme key.
      const isCopy = request.operation === 'duplicate';
      const { layout, theme } = await moveLayout(session, { ...request, isCopy });
      return { status, notice: (isCopy ? duplicated : moved)(layout, theme) };
    }
    case 'slideSize': {
      const { isShortened } = await resizeSlides(session, request);
      const { sizesLimited } = text.themeMessages;
      // Spreading `false` adds nothing, so the answer has a notice only if something was
      // shortened.
      return { status, themeKey: request.themeKey, ...(isShortened && { notice: sizesLimited }) };
    }
    case 'language':
      return { status: (await followLanguage(session, request.locale, services)) ? status : 'stale' };
    case 'change': {
      const { theme, rescale } = request;
      // A theme of the presentation is used as it stands, while a catalog key must first be turned
      // into its source. The test for `themeKey` suffices, since a checked request holds exactly
      // one of the two keys.
      const choice = 'themeKey' in theme ? theme : await services.catalogue.sourceOf(theme.catalogKey);
      const answer = await changePresentationTheme(session, choice, rescale);
      // The key comes from the answer and not from the request, which may have held only a catalog
      // key.
      return answer.status === 'unanswered' ? { status: 'stale' } : { status, themeKey: answer.themeKey };
    }
  }
}

function themeFileDialogs(questions: ThemeServices['questions'], page: Page, root: string): ThemeFileDialogs {
  const { exportTheme, installTheme, themeFiles, nameField } = text.openDialogs;
  // File filters name extensions without the dot, as with "zip" below.
  const extension = THEME_PACKAGE_EXTENSION.slice(1);
  return {
    destination(themeName) {
      const name = portableNameFrom(themeName, { extension: THEME_PACKAGE_EXTENSION, fallback: 'VelMora' });
      const filters = [{ name: themeFiles, extensions: [extension] }];
      // The package is suggested beside the folder of the presentation, not inside it: for a root
      // of /talks/demo, the dialog starts in /talks.
      const defaultPath = join(dirname(root), name);
      return questions.saveDialog(page, { ...exportTheme, nameLabel: nameField, defaultPath, filters });
    },
    async archive() {
      const filters = [{ name: themeFiles, extensions: [extension, 'zip'] }];
      // A closed dialog and an empty list both become null. Of several paths only the first would
      // count.
      return (await questions.openDialog(page, { ...installTheme, filters }))?.[0] ?? null;
    },
  };
}

/**
 * The order must match the first two buttons of `askRescale`, because positions in this list serve
 * both as the default button and for reading the response.
 */
const POLICIES = ['fit', 'fill'] as const satisfies readonly RescalePolicy[];

/** "Fit" shows everything, "Fill" covers the whole slide. */
async function askRescale(
  questions: Pick<AuthorQuestions, 'ask'>,
  page: Page,
  { subject, from, to }: ThemeRescaleRequest,
  likely: RescalePolicy,
): Promise<RescalePolicy | null> {
  const { sizeQuestion, themeQuestion, sizeDetail, themeDetail, fit, fill } = text.presentationRuntime.rescale;
  // The likely policy is only preselected. The author still decides, and may cancel.
  const { response } = await questions.ask(page, {
    type: 'question',
    message: subject.kind === 'size' ? sizeQuestion(to) : themeQuestion(subject.themeName),
    detail: subject.kind === 'size' ? sizeDetail(from) : themeDetail(to, from),
    buttons: [fit, fill, text.dialog.cancel],
    defaultId: POLICIES.indexOf(likely),
    cancelId: 2,
  });
  // Response 0 gives "fit" and 1 gives "fill". Cancel is 2, which lies past the end of the list,
  // so it becomes null.
  return POLICIES[response] ?? null;
}

/**
 * Guesses which policy the author will want, from the estimated frames of the texts that the
 * rescaling would touch, the current master, the new size and what is already known of how the
 * slides fit.
 */
async function likelyAnswer(
  runtime: PresentationRuntime | undefined,
  { subject, from, to }: ThemeRescaleRequest,
): Promise<RescalePolicy> {
  if (!runtime) return 'fit';
  const { presentation, host } = runtime.session;
  const theme = host.theme.resolved;
  const { master } = theme;
  // The slides of the session's presentation and the records of the document are matched by id,
  // not by position.
  const records = new Map(host.core.document.slides.map((slide) => [slide.id, slide]));
  const texts = presentation.slides.flatMap((slide) => {
    // Stays undefined when only the size changes, or when a slide has no record. All texts of the
    // slide count then.
    const record = records.get(slide.id);
    // All others take their places from the new theme.
    const placed = subject.kind === 'theme' && record ? placedByHand(record, theme) : undefined;
    return Array.from(objectsByName(slide)).flatMap(([name, object]) => {
      // With only "title" placed by hand, `has` gives false for "body", which is left out. `??
      // true` applies only where `placed` is undefined, so a slide with nothing placed by hand
      // adds no texts to a change of theme.
      const isText = object.type === 'text' && holdsWords(object.text) && (placed?.has(name) ?? true);
      return isText ? [estimatedWordsFrame(object, master)] : [];
    });
  });
  return likelyPolicy(master, to, texts, await host.slideFits.known(from, to));
}
