/** What authors do with the themes of their presentation, and with the size of its slides. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideSize } from '@velmora/core/themes/records';
import type {
  RescalePolicy,
  ThemeChoice,
  ThemeOperationAnswer,
  ThemeOperationRequest,
  ThemeRescaleRequest,
} from '../../../shared/contracts/themes.ts';
import { showNotice } from '../../session/notices.ts';
import { windowSession, runtimeNow, themesBridge } from '../state/editor-page.ts';
import { readThemes } from '../state/presentation-themes.ts';
import { slideSizeOf } from '../state/shown-objects.ts';
import { themeDialogs } from '../state/theme-dialogs.ts';
import { zoomToFit } from '../state/zoom-store.ts';
import type { CommandHandler } from './command-request.ts';
import { showPresentationSettings } from './views.ts';

export const openThemeChange = (): void => themeDialogs.setState({ changes: true });

export const newTheme = (): void => themeDialogs.setState({ naming: { kind: 'new' } });

/**
 * The name in use now goes along with the key, so that the dialog can start from it. Without a
 * master there is nothing to rename.
 */
export function renameUsedTheme(): void {
  const master = runtimeNow().snapshot?.master;
  if (!master) return;
  const { themeKey, document } = master;
  themeDialogs.setState({ naming: { kind: 'rename', themeKey, name: document.name } });
}

/** The author chooses the file. */
export const importTheme: CommandHandler = () =>
  runtimeNow().snapshot
    ? runThemeOperation({ operation: 'install' })
    : showNotice(text.themeMessages.install.needsPresentation);

export const exportUsedTheme: CommandHandler = () => {
  const master = runtimeNow().snapshot?.master;
  return master && runThemeOperation({ operation: 'export', themeKey: master.themeKey });
};

/** Without a theme it shows where one can be deleted. */
export const deleteTheme: CommandHandler = ({ words }) =>
  typeof words?.['themeKey'] === 'string'
    ? runThemeOperation({ operation: 'delete', themeKey: words['themeKey'] })
    : openThemeChange();

export interface ChosenTheme {
  readonly theme: ThemeChoice;
  readonly name: string;
  readonly canvas: SlideSize;
}

/** @returns whether the slides have the theme now */
export async function changeTheme({ theme, name, canvas }: ChosenTheme): Promise<boolean> {
  const size = slideSizeOf(runtimeNow());
  // Kept from before the question, because another presentation may be open by the time the author
  // answers.
  const sessionId = runtimeNow().snapshot?.sessionId;
  const isSame = size.width === canvas.width && size.height === canvas.height;
  // Undefined means that no question was needed, as both sizes are the same; null means that the
  // author chose no policy, which ends the change.
  const rescale = isSame ? undefined : await askRescale({ kind: 'theme', themeName: name }, size, canvas);
  if (rescale === null) return false;
  const isSamePresentation = runtimeNow().snapshot?.sessionId === sessionId;
  windowSession().offsets.reset();
  // For another presentation the operation isn't run at all. The null then leads to the same
  // notice as a stale answer.
  const answer = isSamePresentation
    ? await runThemeOperation({ operation: 'change', theme, ...(rescale && { rescale }) })
    : null;
  if (!answer || answer.status === 'stale') showNotice(text.theme.workspace.changedMeanwhile);
  return answer?.status === 'applied';
}

/** Without a size it shows where one is chosen. */
export const changeSlideSize: CommandHandler = async ({ words }) => {
  const { width, height } = words ?? {};
  // Both numbers are needed; with only one of them the settings open as well.
  if (typeof width !== 'number' || typeof height !== 'number') return showPresentationSettings();
  // Session, theme and size are remembered together before the question, to be compared once it is
  // answered.
  const asked = sizedTheme();
  const { themeKey, size: from } = asked;
  const to = { width, height };
  if (themeKey === undefined || sameData(from, to)) return undefined;
  // Multiplying crosswise compares the shapes without the rounding of a division: from 1920 × 1080
  // to 1280 × 720 both products are 1382400, so the shape is the same and 'fit' is taken without a
  // question.
  const isSameShape = from.width * height === from.height * width;
  const policy = isSameShape ? 'fit' : await askRescale({ kind: 'size' }, from, to);
  if (policy === null) return undefined;
  // While the question was open the session, the theme or the size may have changed. The policy
  // was chosen for the old ones, so it is dropped and the author is told.
  if (!sameData(sizedTheme(), asked)) return showNotice(text.notices.slideSizeQuestionStale);
  windowSession().offsets.reset();
  const answer = await runThemeOperation({ operation: 'slideSize', themeKey, from, to, policy });
  if (answer?.status === 'applied') zoomToFit(); // the scale was chosen for another shape
  else if (!answer || answer.status === 'stale') showNotice(text.theme.workspace.changedMeanwhile);
  return answer;
};

/** What a question about the size is asked for. */
const sizedTheme = () => ({
  sessionId: runtimeNow().snapshot?.sessionId,
  themeKey: runtimeNow().snapshot?.master?.themeKey,
  size: slideSizeOf(runtimeNow()),
});

/**
 * Null when no policy was chosen; both callers stop then and change nothing.
 */
function askRescale(
  subject: ThemeRescaleRequest['subject'],
  from: SlideSize,
  to: SlideSize,
): Promise<RescalePolicy | null> {
  return themesBridge().chooseThemeRescale({ subject, from, to });
}

/**
 * The conditional type makes Omit work on each member of the union by itself. A plain Omit on the
 * union would keep only the fields that all requests share, and lose ones such as themeKey.
 */
type Operation<Request = ThemeOperationRequest> = Request extends unknown ? Omit<Request, 'sessionId'> : never;

/** Comes after all that was typed, and ends once the window shows what came of it. */
export async function runThemeOperation(operation: Operation): Promise<ThemeOperationAnswer | null> {
  const answer = await windowSession().runtime.command(({ sessionId }) =>
    themesBridge().themeOperation({ sessionId, ...operation } as ThemeOperationRequest),
  );
  // Runs whatever the answer was, even null, so the lists are read again after a failed operation
  // too.
  themesChanged(answer?.notice);
  return answer;
}

/** Commands know which themes there are, from the opening of the presentation on. */
export function followThemes(): () => void {
  const { runtime } = windowSession();
  const read = () => void readThemes().catch(() => undefined); // the presentation may be closing
  // Session and theme key in one string, so that a single comparison notices a change of either.
  const used = () => [runtimeNow().snapshot?.sessionId, runtimeNow().snapshot?.master?.themeKey].join(' ');
  let known = used();
  read();
  const ends = [
    themeDialogs.subscribe(({ made }, before) => made !== before.made && read()),
    runtime.subscribe(() => {
      // The runtime tells of many changes that have nothing to do with themes; the list is read
      // again only when the session or the theme in use is another.
      const now = used();
      if (now === known) return;
      known = now;
      read();
    }),
  ];
  return () => {
    for (const end of ends) end();
  };
}

/** Lists of the presentation's themes are read anew. */
export function themesChanged(notice?: string): void {
  if (notice !== undefined) showNotice(notice);
  // The count itself means nothing. Each call makes it differ from before, and that is what the
  // subscription in followThemes waits for.
  themeDialogs.setState(({ made }) => ({ made: made + 1 }));
}
