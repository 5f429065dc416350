/** The files of an open presentation, as other programs read and edit them while its author works on it. */
import type {
  EditFilesRequest,
  ReadFilesRequest,
  SlideFileEdit,
  ThemeFileQuote,
} from '@velmora/core/automation/methods/files';
import { shortName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { withoutValueMarks } from '@velmora/core/interface/text/phrases';
import { type AgentIssue, agentIssue } from '@velmora/core/issues/agent-issue';
import { issuesNotIn } from '@velmora/core/issues/issue-list';
import type { Issue } from '@velmora/core/issues/issue';
import type { PairPart } from '@velmora/core/presentation/file/pair-pages';
import { foldRepeatedThemeWarnings } from '@velmora/core/scene/checks/deck-warnings';
import { colorRoleAdvice } from '@velmora/core/scene/checks/literal-values';
import type { CommentIdentity } from '../../../shared/contracts/comment-identity.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { presentationParts, type TakenPair, takeWrittenPair } from '../../runtime/editing-session/written-pair.ts';
import type { MeasuringPage } from '../../runtime/text-sizes/measuring-page.ts';
import type { ThemeCatalogue } from '../../themes/catalogue.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { drawingIssues, editedDrawingIssues } from '../slide-inspection/drawing-issues.ts';
import { type SlideFacts, slideFacts } from '../slide-inspection/facts.ts';
import { TextCheck, wordsUnchecked } from '../slide-inspection/text-check.ts';
import { drawnNow, takeInFiles, unknownSlide, unreadFiles, type UnreadFiles } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';
import { besideAuthor, unsavedReason } from './beside-author.ts';
import { themeChoices, type ToldTheme } from './theme-choices.ts';
import { editTheme, readTheme, type ThemeAnswer } from './theme-files.ts';
import { lostLines, respelledWords, type WrittenAnew } from './written-anew.ts';

export interface FileMethodServices {
  readonly measuringPage: Pick<MeasuringPage, 'measure' | 'checkWords'>;
  readonly catalogue: Pick<ThemeCatalogue, 'offered'>;
  /** Under which name comments of programs are written. */
  readonly commentIdentity: (root: string) => Promise<CommentIdentity>;
}

export interface ReadFilesAnswer {
  /**
   * When slides are asked for by id, these are narrowed to what concerns them; without ids they
   * cover the whole presentation.
   */
  readonly issues: readonly AgentIssue[];
  /** Why the files on disk aren't what is given here. */
  readonly unreadFiles?: { readonly message: string; readonly issues?: readonly AgentIssue[] };
  readonly deck?: PairPart;
  /** Beside the deck: those that it can change to. */
  readonly themes?: readonly ToldTheme[];
  /**
   * The facts are partial because they come from the drawing. A slide that couldn't be drawn still
   * has its two file parts.
   */
  readonly slides?: Readonly<Record<string, PairPart & Partial<SlideFacts>>>;
  readonly theme?: ThemeAnswer;
}

export interface EditFilesAnswer {
  readonly status: 'applied' | 'unchanged';
  /** What is wrong now and wasn't before. */
  readonly issues: readonly AgentIssue[];
  /**
   * The reverse of issues: what was wrong before the edit and no longer is. Left out when there is
   * nothing to tell.
   */
  readonly cleared?: readonly AgentIssue[];
  /** The slides that changed. */
  readonly slideIds?: readonly string[];
  /** Parts that stand there otherwise than they were written. */
  readonly parts?: WrittenAnew;
  /** Why the edits aren't in the files yet. */
  readonly unsaved?: string;
}

/**
 * One TextCheck serves both methods for as long as they live. An edit call gets the name of its
 * step first and then goes one of two ways, as slides and theme files are changed by different
 * code.
 */
export function agentFileMethods(services: FileMethodServices): Pick<MethodHandlers, 'files.read' | 'files.edit'> {
  const words = new TextCheck(services.measuringPage);
  return {
    'files.read': (request, context) => readFiles(request, context, services, words),
    'files.edit': ({ edits, intent }, context) => {
      const name = stepName(intent);
      return isThemeEdit(edits)
        ? editThemeFiles(edits, name, context, services)
        : editFiles(edits, name, context, services, words);
    },
  };
}

/** What the author undoes: in the program's words, where it says what the edits are for. */
function stepName(intent = ''): string {
  // An intent that is missing, or of which nothing remains after shortening, gives the general
  // name.
  const words = shortName(intent);
  return words === '' ? text.historySteps.agentChanges : text.historySteps.agentChange(words);
}

function isThemeEdit(edits: EditFilesRequest['edits']): edits is readonly ThemeFileQuote[] {
  // The first edit speaks for the whole list. An empty list counts as edits of slides.
  return edits.length > 0 && 'themeFile' in edits[0]!;
}

// Reading

const never = new AbortController().signal;

/**
 * Gathers the file parts from memory and adds what the drawing tells about them. Files that can't
 * be read and a refused drawing don't stop the answer; an unknown slide id does.
 */
async function readFiles(
  { slideIds, theme }: ReadFilesRequest,
  { runtime, signal = never }: WindowContext,
  { measuringPage, catalogue }: FileMethodServices,
  words: TextCheck,
): Promise<ReadFilesAnswer> {
  const { host } = runtime.session;
  const unread = await unreadFiles(host);
  const join = await drawnNow(runtime, measuringPage, signal);
  const { deck, pages } = presentationParts(host);
  const unknown = slideIds?.find((id) => !pages.has(id));
  if (unknown !== undefined) throw unknownSlide(unknown);

  const asked = new Set(slideIds ?? pages.keys());
  // Without ids everything concerns the request. With ids, an issue passes if it refuses the whole
  // presentation, belongs to an asked slide, or comes from the theme when the theme was asked for
  // too.
  const concerns = ({ disposition, slideId, source }: Issue) =>
    !slideIds ||
    disposition === 'refuse-presentation' ||
    (slideId !== undefined && asked.has(slideId)) ||
    (theme && source === 'theme');
  // A refused drawing has no slides whose words could be checked. Its own issues still reach the
  // answer through the readiness below.
  const unfit = join.status === 'refused' ? [] : await words.warnings(join, runtime.fileKey, asked, signal);
  const answer = {
    issues: foldRepeatedThemeWarnings(
      [...join.readiness.issues.filter(concerns), ...unfit],
      host.core.document.slides,
    ).map(agentIssue),
    ...(unread && { unreadFiles: toldUnread(unread) }),
    ...(theme && { theme: await readTheme(runtime.session) }),
  };
  // Only a missing list leads here. An empty list is still a list, and gets an answer with no deck
  // and no slides in it.
  if (!slideIds) return { ...answer, deck, themes: await themeChoices(host.folder.root, catalogue) };
  const joined = new Map(join.status === 'refused' ? [] : join.slides.map((slide) => [slide.slideId, slide]));
  const slides = slideIds.map((id) => {
    const drawn = joined.get(id);
    return [id, { ...pages.get(id)!, ...(drawn && slideFacts(drawn)) }] as const;
  });
  // Keyed by id, so an id that was asked for twice stands in the answer once.
  return { ...answer, slides: Object.fromEntries(slides) };
}

function toldUnread({ message, issues }: UnreadFiles): NonNullable<ReadFilesAnswer['unreadFiles']> {
  return { message: withoutValueMarks(message), ...(issues && { issues: issues.map(agentIssue) }) };
}

// Editing

async function editFiles(
  edits: readonly SlideFileEdit[],
  name: string,
  { runtime, follower }: WindowContext,
  { commentIdentity, measuringPage }: FileMethodServices,
  words: TextCheck,
): Promise<EditFilesAnswer> {
  const { session } = runtime;
  const { host } = session;
  // Settled before the turn beside the author, so that the callback has a ready value to sign
  // comments with.
  const signer = await commentIdentity(session.root);
  // The parts are taken inside the same turn as the step. Taken later, they could already hold a
  // change by the author or another program, and the comparison with what was written would blame
  // this edit for it.
  const { plan, step, now } = await besideAuthor(host, async () => {
    const taken = await session.takeWritten(name, () => takeWrittenPair(host, edits, { signer, origin: session.id }));
    return { ...taken, now: presentationParts(host) };
  });
  if (step !== undefined) follower?.stepped(step);
  // What was applied stays applied. So nothing from here on may fail or be stopped: whoever asks again gets this answer.
  const parts = lostLines(plan.written, now);
  // Without a step there is nothing to draw or save, but lines that got lost are still told, as
  // they explain why nothing changed.
  if (step === undefined) return { status: 'unchanged', issues: [], ...(parts && { parts }) };
  // Started here and awaited only at the end, so that saving and drawing run side by side.
  const saving = unsavedReason(host);
  const slideIds = plan.slides.map(({ after }) => after.record.id);
  // Uses the signal that is never aborted instead of the caller's. If the drawing rejects, one
  // issue says that the words weren't checked, and the edit stays applied.
  const drawn = drawnNow(runtime, measuringPage, never).then(
    async (join) => {
      if (join.status === 'refused') return [];
      const unfit = await words.warnings(join, runtime.fileKey, new Set(slideIds));
      return [...editedDrawingIssues(plan, join), ...unfit];
    },
    () => [wordsUnchecked()],
  );
  const issues = [
    ...plan.issues,
    ...respelledWords(plan.written, now, chartsOf(plan)),
    ...literalValues(plan, runtime),
    ...(await drawn),
  ];
  return {
    status: 'applied',
    issues: issues.map(agentIssue),
    ...(plan.cleared.length > 0 && { cleared: plan.cleared.map(agentIssue) }),
    slideIds,
    ...(parts && { parts }),
    ...(await saving),
  };
}

async function editThemeFiles(
  edits: readonly ThemeFileQuote[],
  name: string,
  { runtime, follower }: WindowContext,
  { measuringPage }: FileMethodServices,
): Promise<EditFilesAnswer> {
  const { session } = runtime;
  // Comes before the first look at the issues. Otherwise a change that another program made on
  // disk would count as brought in by this edit.
  await takeInFiles(session.host);
  /** Such as a style that the master hasn't got. Unknown while nothing can be drawn, which is no reason to refuse the edit. */
  const shownOnSlides = async (): Promise<readonly Issue[] | undefined> => {
    const join = await drawnNow(runtime, measuringPage, never).catch(() => undefined);
    const isDrawn = join !== undefined && join.status !== 'refused';
    // Undefined means that nothing could be drawn, an empty list that the slides were drawn
    // without a theme issue. The two calls below treat the difference each in its own way.
    return isDrawn ? drawingIssues(join).filter(({ source }) => source === 'theme') : undefined;
  };
  const shown = (await shownOnSlides()) ?? [];
  const before = [...session.pair.issues, ...shown];
  const step = await editTheme(session, edits, name);
  if (step === undefined) return { status: 'unchanged', issues: [] };
  follower?.stepped(step);
  // If the slides can't be drawn after the edit, the earlier findings stand in. With one warning
  // before and no drawing now, the warning is on both sides and is told neither as new nor as
  // cleared; an empty list here would report it as cleared.
  const now = [...session.pair.issues, ...((await shownOnSlides()) ?? shown)];
  const { slides } = session.host.core.document;
  // Folding comes after the comparison, so that single issues are compared and not their
  // summaries.
  const told = (some: readonly Issue[]) => foldRepeatedThemeWarnings(some, slides).map(agentIssue);
  const cleared = told(issuesNotIn(before, now));
  return {
    status: 'applied',
    issues: told(issuesNotIn(now, before)),
    ...(cleared.length > 0 && { cleared }),
    ...(await unsavedReason(session.host)),
  };
}

/** Tells the charts on the edited slides. */
function chartsOf({ slides }: TakenPair): (slideId: string, objectId: string) => boolean {
  // Built from the state after the edit. A slide that the edit didn't touch isn't in the map, and
  // its objects count as no charts.
  const shown = new Map(slides.map(({ after }) => [after.record.id, after.shown.objects]));
  return (slideId, objectId) =>
    shown.get(slideId)?.some(({ id, type }) => id === objectId && type === 'chart') ?? false;
}

/** Colours and sizes that the theme has a name for. */
function literalValues({ slides }: TakenPair, { session }: PresentationRuntime): readonly Issue[] {
  // A slide that came in with this edit has no earlier state and adds nothing here, so this list
  // can be shorter than that of the edited slides.
  const before = slides.flatMap(({ before: was }) => (was ? [was.shown] : []));
  const { master } = session.host.theme.resolved;
  return colorRoleAdvice(
    slides.map(({ after }) => after.shown),
    master,
    before,
  ).written;
}
