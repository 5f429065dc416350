/** Commands of programs that change what all slides stand on: their theme, its fonts and layouts, and their size. */
import type { CommandAnswer, CommandParams } from '@velmora/core/automation/methods/command';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { SlideSize } from '@velmora/core/themes/records';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import type { Promotion } from '../../../shared/contracts/theme-editing.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import type { SystemFonts } from '../../fonts/computer-fonts.ts';
import { withComputerFonts } from '../../fonts/theme-font-files.ts';
import type { ScratchFolders } from '../../run-folders.ts';
import type { ThemeCatalogue } from '../../themes/catalogue.ts';
import { changeSlideSize, isSameSize } from '../../themes/operations/slide-size.ts';
import { changePresentationTheme } from '../../themes/operations/switch.ts';
import { installThemeOf, installThemePackage } from '../../themes/package-files.ts';
import { saveSlideAsLayout } from '../../themes/save-slide-as-layout.ts';
import { takeInFiles, unknownSlide } from '../slide-inspection/view.ts';
import type { RequestFollower, WindowContext } from '../window-context.ts';
import { chosenTheme } from './theme-choices.ts';

export interface ThemeCommandServices {
  readonly scratch: Pick<ScratchFolders, 'temporary'>;
  readonly catalogue: Pick<ThemeCatalogue, 'offered'>;
  readonly computerFonts: Pick<SystemFonts, 'faces'>;
}

export async function changeTheme(
  { theme: key, rescale }: CommandParams<'change-theme'>,
  { runtime: { session }, follower }: WindowContext,
  { catalogue }: ThemeCommandServices,
): Promise<CommandAnswer> {
  // Each command here awaits this before it reads the session, so its checks and its change go by
  // what the session holds afterwards.
  await takeInFiles(session.host);
  // An unknown key throws here, before anything has changed.
  const choice = await chosenTheme(session.root, catalogue, key);
  const answer = await changePresentationTheme(session, choice, rescale, { isOutside: true });
  // The change needs to know how to fit the slides to another size. The refusal names both sizes
  // and the values that answer it, so the program can send the command again.
  if (answer.status === 'unanswered') {
    const sizes = `"${key}" has ${sizeWords(answer.to)} slides and this presentation’s are ${sizeWords(answer.from)}`;
    const words = 'set "command.rescale" to "fit" to keep everything on the slide, or to "fill" to cover it.';
    throw new AgentError('refused', `${sizes}: ${words}`);
  }
  return stepAnswer(answer.status === 'applied' ? answer.step : undefined, follower);
}

/** A theme's package, or any file of a presentation: that one's theme. */
export async function importTheme(
  { path }: CommandParams<'import-theme'>,
  { runtime: { session }, signal, follower }: WindowContext,
  { scratch }: ThemeCommandServices,
): Promise<CommandAnswer> {
  await takeInFiles(session.host);
  const found = await classifyOpenPath(path);
  const request = { signal, isOutside: true };
  // A path that is neither kind leaves this empty, and so does an installation that gives nothing;
  // both end in the one error below.
  const theme =
    found &&
    ('package' in found
      ? await installThemePackage(session, found.package, scratch, request)
      : await installThemeOf(found.presentation, session, scratch, request));
  if (!theme) throw new AgentError('unknown-target', `"${path}" holds no theme package and no presentation.`);
  // The key goes along whatever the status is, so the program can name the theme in later
  // commands.
  return { ...stepAnswer(theme.step, follower), theme: theme.themeKey };
}

export async function resizeSlides(
  { size: to, rescale }: CommandParams<'change-slide-size'>,
  { runtime: { session }, follower }: WindowContext,
): Promise<CommandAnswer> {
  await takeInFiles(session.host);
  const { size: from, themeKey } = session.host.theme.resolved.master;
  // Comes before the question of proportions, so asking for the present size is never refused, and
  // a given "rescale" then has no effect.
  if (isSameSize(from, to)) return { status: 'unchanged' };
  // Multiplied crosswise to compare proportions without dividing. From 1920 × 1080 to 1280 × 720,
  // both products are 1,382,400 and no answer is needed; to 1024 × 768 they are 1,474,560 and
  // 1,105,920, so "rescale" must be set.
  if (rescale === undefined && from.width * to.height !== from.height * to.width) {
    const sizes = `The slides are ${sizeWords(from)}; ${sizeWords(to)} changes their proportions`;
    const words =
      'set "command.rescale" to "fit" to keep everything on the slide, or to "fill" to cover the whole slide.';
    throw new AgentError('refused', `${sizes}, so ${words}`);
  }
  // The default is only reached when the proportions stay the same, and there fitting and covering
  // come to the same scale.
  const change = { themeKey, from, to, policy: rescale ?? 'fit', isOutside: true };
  return stepAnswer(await changeSlideSize(session, change), follower);
}

export async function saveAsLayout(
  { slideId, name }: CommandParams<'save-slide-as-layout'>,
  { runtime: { session }, follower }: WindowContext,
): Promise<CommandAnswer> {
  await takeInFiles(session.host);
  // Checked before the layout is saved, so an unknown slide leaves the theme as it was.
  if (!session.presentation.slides.some(({ id }) => id === slideId)) throw unknownSlide(slideId);
  const { key, step } = await saveSlideAsLayout(session, { slideId, name, isOutside: true });
  return { ...stepAnswer(step, follower), layout: key };
}

/** Slides hand something over to their theme. */
export async function promote(promotion: Promotion, { runtime, follower }: WindowContext): Promise<CommandAnswer> {
  const { session } = runtime;
  await takeInFiles(session.host);
  const slide = session.presentation.slides.find(({ id }) => id === promotion.slideId);
  if (!slide) throw unknownSlide(promotion.slideId);
  // Only some promotions name an object. The others need no more than the slide, which was found
  // above.
  if ('objectId' in promotion) {
    const { objectId } = promotion;
    const hierarchy = slideHierarchy(slide);
    if (!hierarchy.get(objectId)) {
      throw new AgentError('unknown-target', `The slide "${slide.id}" has no object "${objectId}".`);
    }
    // Asked after the object is known to exist, so a wrong id is told as an unknown target and a
    // locked object as a refusal.
    if (hierarchy.hasFlag(objectId, 'locked')) {
      const words = `Object "${objectId}" on slide "${slide.id}" is locked. Only the author can unlock it.`;
      throw new AgentError('refused', words);
    }
  }
  return stepAnswer(await runtime.promote(promotion), follower);
}

export async function takeComputerFont(
  { role, family }: CommandParams<'use-computer-font'>,
  { runtime, follower }: WindowContext,
  { computerFonts }: ThemeCommandServices,
): Promise<CommandAnswer> {
  const { host } = runtime.session;
  await takeInFiles(host);
  const setting = { type: 'setFontFamily', role, family, source: 'computer' } as const;
  // The callback applies the settings that it is handed, not the one above, since
  // withComputerFonts stands between the request and the theme.
  const outcome = await withComputerFonts([setting], host, computerFonts, (settings) =>
    runtime.changeTheme({ target: { kind: 'master' }, settings, isOutside: true }),
  );
  // Told as a conflict and not as "unchanged": the font was not set, and the program has to read
  // the theme again before it retries.
  if (outcome.status === 'stale') {
    throw new AgentError('conflict', 'The theme changed while its font was set: read it again.');
  }
  // The status is passed on explicitly, so stepAnswer doesn't work it out from the step.
  return stepAnswer(outcome.status === 'applied' ? outcome.step : undefined, follower, outcome.status);
}

const sizeWords = ({ width, height }: SlideSize): string => `${width} × ${height}`;

/**
 * Turns the outcome of a change into the answer for the program. Without a given status, a step
 * means "applied" and none means "unchanged"; any given status other than "applied" is also told
 * as "unchanged".
 */
function stepAnswer(
  step: string | undefined,
  follower: RequestFollower | undefined,
  status = step === undefined ? 'unchanged' : 'applied',
): CommandAnswer {
  // The follower, where there is one, hears of the step before the answer goes back, and hears
  // nothing when no step was made.
  if (step !== undefined) follower?.stepped(step);
  return { status: status === 'applied' ? 'applied' : 'unchanged' };
}
