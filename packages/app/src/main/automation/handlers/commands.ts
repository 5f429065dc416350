/** Commands that programs run: the operations of the editor, on the presentation itself whatever its window shows. */
import type {
  AgentCommandId,
  CommandAnswer,
  CommandParams,
  ObjectCommandId,
} from '@velmora/core/automation/methods/command';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { AgentError, operationError } from '@velmora/core/messages/request-errors';
import { pictureSourceOf } from '@velmora/core/objects/paint/picture-freshness';
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import { PictureRefusedError, renderCodePictures, sizeOfFile } from '../../media/code-pictures.ts';
import type { PictureDrawers } from '../../media/picture-drawers.ts';
import type { EditingSession, EditOutcome } from '../../runtime/editing-session/session.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles, unknownSlide } from '../slide-inspection/view.ts';
import type { RequestFollower, WindowContext } from '../window-context.ts';
import { besideAuthor, unsavedReason } from './beside-author.ts';
import { objectPlan, type PictureSizes } from './object-commands.ts';
import {
  changeTheme,
  importTheme,
  promote,
  resizeSlides,
  saveAsLayout,
  takeComputerFont,
  type ThemeCommandServices,
} from './theme-commands.ts';

export interface CommandServices extends ThemeCommandServices {
  readonly codePictures: Pick<PictureDrawers, 'draw'>;
}

/**
 * `Extract` picks the parameters by their `id`, so a handler sees just the fields of its own
 * command.
 */
type Command<Id extends AgentCommandId> = (
  params: Extract<CommandParams, { readonly id: Id }>,
  context: WindowContext,
  services: CommandServices,
) => Promise<CommandAnswer>;

/**
 * The mapped type makes the compiler ask for an entry for each command outside `ObjectCommandId`,
 * and refuse one for those inside. The keys also decide at run time: `isOwn` looks here, and what
 * it doesn’t find goes to `arranged`.
 */
const COMMANDS: { readonly [Id in Exclude<AgentCommandId, ObjectCommandId>]: Command<Id> } = {
  'new-slide': async ({ layout, slideId }, context) => {
    // Without a slide the operation has no `afterSlideId` key at all, and `operated` has no slide
    // to look for.
    const place = slideId === undefined ? {} : { afterSlideId: slideId };
    return operated(context, slideId, { type: 'insertSlide', layout, ...place });
  },
  'delete-slide': ({ slideId }, context) => operated(context, slideId, { type: 'deleteSlides', slideIds: [slideId] }),
  'change-layout': ({ slideId, layout }, context) =>
    operated(context, slideId, { type: 'setSlideLayout', slideIds: [slideId], layout }),
  'reset-slide-to-layout': ({ slideId }, context) =>
    operated(context, slideId, { type: 'resetSlides', slideIds: [slideId] }),
  'group-objects': ({ slideId, objectIds }, context) =>
    operated(context, slideId, { type: 'groupObjects', slideId, objectIds }),
  'ungroup-objects': ({ slideId, objectIds }, context) =>
    operated(context, slideId, { type: 'ungroupObjects', slideId, objectIds }),
  'render-picture': renderPictures,
  'change-theme': changeTheme,
  'import-theme': importTheme,
  'change-slide-size': resizeSlides,
  'save-slide-as-layout': saveAsLayout,
  'add-to-layout-as-artwork': ({ slideId, objectId }, context) =>
    promote({ action: 'addToLayoutAsArtwork', slideId, objectId }, context),
  'add-to-layout-as-placeholder': ({ slideId, objectId }, context) =>
    promote({ action: 'addToLayoutAsPlaceholder', slideId, objectId }, context),
  'apply-background-to-all-slides': ({ slideId }, context) =>
    promote({ action: 'applyBackgroundToAll', slideId }, context),
  'use-computer-font': takeComputerFont,
};

/**
 * Each command ends here, whichever way it took. Saving comes after the handler has settled, so
 * the author’s window is no longer held by `besideAuthor` while the files are written.
 */
export const agentCommandMethods = (services: CommandServices): Pick<MethodHandlers, 'command'> => ({
  command: async (params, context) => {
    // TypeScript can’t see that the handler found under `params.id` fits these very `params`; the
    // cast bridges that, and the table’s type keeps the pairs right.
    const answer = await (isOwn(params)
      ? COMMANDS[params.id](params as never, context, services)
      : arranged(params, context));
    // A change that couldn’t be saved is still "applied", with the reason in `unsaved`. Where
    // nothing changed, nothing is saved.
    return answer.status === 'applied' ? { ...answer, ...(await unsavedReason(context.runtime.session.host)) } : answer;
  },
});

/**
 * `hasOwn` rather than `in`: names that each object inherits, such as "toString", are no commands.
 */
const isOwn = (params: CommandParams): params is CommandParams<keyof typeof COMMANDS> =>
  Object.hasOwn(COMMANDS, params.id);

/**
 * Commands on objects are planned first, from the slide as it is, and the plan yields at most one
 * operation. So a command on many objects is one step to undo.
 */
function arranged(
  params: CommandParams<ObjectCommandId>,
  { runtime: { session }, follower }: WindowContext,
): Promise<CommandAnswer> {
  // The slide is looked up inside the callback, after `besideAuthor` has taken in the files.
  // Looked up earlier, it could be one that another program has just rewritten.
  return besideAuthor(session.host, async () => {
    const slide = session.presentation.slides.find(({ id }) => id === params.slideId);
    if (!slide) throw unknownSlide(params.slideId);
    // Handed over as a function, so a file is read just for the commands that ask. Objects that
    // aren’t images, or aren’t there, have no size.
    const pictureSize: PictureSizes = async (objectId) => {
      const object = slide.objects.find(({ id }) => id === objectId);
      return object?.type === 'image' ? sizeOfFile(session.host, object) : undefined;
    };
    const { size } = session.host.theme.resolved.master;
    const { operation, skipped } = await objectPlan(params, slide, size, pictureSize);
    // Spreading `false` adds nothing, so `skipped` is absent rather than empty. With a locked
    // triangle among three shapes to align, the answer has `skipped: ['triangle']`.
    const left = skipped.length > 0 && { skipped };
    // Without an operation there is nothing to do, which is no failure. `left` is spread last, so
    // the plan’s list stands where both name skipped objects.
    return operation ? { ...(await mutated(session, operation, follower)), ...left } : { status: 'unchanged', ...left };
  });
}

/** @param slideId one that has to be there */
function operated(
  { runtime: { session }, follower }: WindowContext,
  slideId: string | undefined,
  operation: OperationRecord,
): Promise<CommandAnswer> {
  // The check waits for its turn in the lane like the change itself, so no other work in that lane
  // can delete the slide between the two.
  return besideAuthor(session.host, async () => {
    const isThere = slideId === undefined || session.presentation.slides.some(({ id }) => id === slideId);
    if (!isThere) throw unknownSlide(slideId);
    return mutated(session, operation, follower);
  });
}

/**
 * Expects to run inside `besideAuthor`, which both callers see to: it neither takes in files nor
 * pauses the window itself.
 */
async function mutated(
  session: EditingSession,
  operation: OperationRecord,
  follower: RequestFollower | undefined,
): Promise<CommandAnswer> {
  // `keepsSelection` leaves the author’s selection as it was, though the change may create
  // objects.
  const edit = { operation, isOutside: true, keepsSelection: true } as const;
  const outcome = await session.mutate(edit).catch((error: unknown) => {
    throw operationError(error);
  });
  return answerTo(outcome, follower);
}

/**
 * Goes without `besideAuthor`, since drawing can take a while and the author isn’t held up for it
 * here. The price is that the slide may change meanwhile, which ends as a "conflict" below.
 */
async function renderPictures(
  { slideId, objectIds }: CommandParams<'render-picture'>,
  { runtime: { session }, signal, follower }: WindowContext,
  { codePictures }: CommandServices,
): Promise<CommandAnswer> {
  await takeInFiles(session.host);
  const slide = session.presentation.slides.find(({ id }) => id === slideId);
  if (!slide) throw unknownSlide(slideId);
  // All objects are checked before the first is drawn, so one wrong id refuses the request as a
  // whole.
  for (const id of objectIds) {
    const object = slide.objects.find((each) => each.id === id);
    if (!object) throw new AgentError('unknown-target', `The slide "${slideId}" has no object "${id}".`);
    if (object.type === 'image' && pictureSourceOf(object)) continue;
    const what = object.type === 'image' ? 'an image with no code' : `an object of type "${object.type}"`;
    const takes = '`render-picture` draws only an image whose `source` has LaTeX or Mermaid code.';
    throw new AgentError('refused', `VelMora can’t render "${id}" because it is ${what}. ${takes}`);
  }
  const draw = (source: PictureSource) => codePictures.draw(session.host, source, { signal });
  const request = { slideId, objectIds };
  // A picture that can’t be drawn is refused by the id of its object, so that the program knows
  // which code to mend. Other errors are translated as for any operation.
  const outcome = await renderCodePictures(session, request, draw, { isOutside: true }).catch((error: unknown) => {
    if (!(error instanceof PictureRefusedError)) throw operationError(error);
    throw new AgentError('refused', `"${error.objectId}": ${error.reason}`);
  });
  // Has to come before `answerTo`, which would report a stale outcome as "unchanged", and the
  // program wouldn’t learn that it should try again.
  if (outcome.status === 'stale') {
    throw new AgentError('conflict', 'The slide changed while its pictures were rendered: render them again.');
  }
  return answerTo(outcome, follower);
}

/**
 * The follower hears of a step after the early returns, so an unchanged presentation reports none.
 * Fields without content are left out of the answer.
 */
function answerTo(outcome: EditOutcome, follower: RequestFollower | undefined): CommandAnswer {
  if (outcome.status === 'stale') return { status: 'unchanged' };
  const locked = outcome.skipped.map(({ objectId }) => objectId);
  const skipped = locked.length > 0 && { skipped: locked };
  if (outcome.status === 'no-change') return { status: 'unchanged', ...skipped };
  if (outcome.step !== undefined) follower?.stepped(outcome.step);
  const { slides, objects } = outcome.ids;
  const [slideId] = slides.created;
  // A new slide brings objects of its own; then the slide’s id is told and theirs aren’t. A new
  // group, made without a slide, is told as `objectIds`.
  const objectIds = slideId === undefined ? objects.created.map(({ id }) => id) : [];
  return {
    status: 'applied',
    ...skipped,
    ...(slideId !== undefined && { slideId }),
    ...(objectIds.length > 0 && { objectIds }),
    ...(objects.moved.length > 0 && { moved: objects.moved }),
  };
}
