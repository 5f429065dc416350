/** 3D models that Meshy makes: from a description or from the selected picture, step by step. */
import { modelNameFromPrompt } from '@velmora/core/ai/picture-requests/picture-name';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { LibraryAction, ModelSheetAnswer, PaidStep } from '../../../shared/contracts/model-sheet.ts';
import { showNotice } from '../../session/notices.ts';
import { arriving } from '../state/arrivals.ts';
import { modelsBridge, runtimeNow } from '../state/editor-page.ts';
import { mediaAddress } from '../state/media-address.ts';
import {
  changeModelSheet,
  modelSheet,
  type ModelSheet,
  modelSheetNow,
  type SlidePicture,
} from '../state/model-sheet.ts';
import { activeSlide, selectedObjectsOf } from '../state/shown-objects.ts';
import { shownFailure } from '../state/shown-failure.ts';
import { isThemeShown } from '../state/theme-editing.ts';
import type { CommandHandler } from './command-request.ts';
import { mediaTarget, placeMedia } from './place-media.ts';

/**
 * What a sheet holds before anything was asked for. The fields that are missing here, such as the
 * target and the picture, are set by openModelSheet at each opening. The balance stays null until
 * readBalance has its answer.
 */
const NEW_SHEET = {
  description: '',
  isCharacter: false,
  preview: null,
  model: null,
  running: null,
  balance: null,
} satisfies Partial<ModelSheet>;

/** Goes on with what was begun in this presentation. */
export const openModelSheet: CommandHandler = () => {
  const target = mediaTarget();
  if (!target) return;
  const { sessionId, asked } = target;
  const now = modelSheetNow();
  // A sheet of another presentation is not carried over: its preview and its model belong to that
  // session.
  const earlier = now?.target.sessionId === sessionId ? now : null;
  // While a step runs, the sheet keeps the picture it had. Otherwise the picture follows the
  // selection anew, and becomes null unless exactly one image is selected.
  const picture = earlier?.running ? earlier.picture : selectedPicture(asked.objectIds);
  const isOnTheme = isThemeShown(runtimeNow());
  const opened = { isOpen: true, target, isOnTheme, picture, failure: null };
  // The order of the spreads matters. The description, preview, model and running step of before
  // survive, while the target, the picture and the cleared failure of this opening win over the
  // old ones.
  modelSheet.setState({ sheet: { ...(earlier ?? NEW_SHEET), ...opened } });
  // Not awaited, so the sheet is there at once and fills in as the answers come.
  void goOn(sessionId, earlier === null).catch((error: unknown) => {
    changeModelSheet({ failure: shownFailure(error) }, sessionId); // no step would do better, such as without a key
  });
};

/** @param isNew the window may have been opened anew since something was paid for */
async function goOn(sessionId: string, isNew: boolean): Promise<void> {
  if (isNew) {
    // Only a sheet without an earlier state asks what was begun. One that was merely hidden still
    // has its preview and running step in the store.
    const begun = await modelsBridge().modelSheet({ sessionId, step: 'begun' });
    const { preview, running } = begun.step === 'begun' ? begun : {};
    // Read after the wait on purpose: the author may have typed a description meanwhile, and an
    // old preview must not replace it. Without a sheet this is false as well.
    const isUntouched = modelSheetNow()?.description === '';
    if (preview && isUntouched) {
      // The prompt and the character flag go back into the fields of the form, and the rest
      // becomes the preview, so that buildModel finds the same state as right after drawing.
      const { prompt: description, character: isCharacter, ...drawn } = preview;
      changeModelSheet({ preview: drawn, description, isCharacter }, sessionId);
    }
    // Goes through runStep so that progress, result and failure are handled as for a step begun
    // here. It isn't awaited, or the balance would only be read when the step is over.
    if (running) void runStep(running);
  }
  // A failure here reaches the catch in openModelSheet and is shown in the sheet, unlike the
  // reading after a step, whose failure is dropped.
  await readBalance(sessionId);
}

function selectedPicture(objectIds: readonly string[]): SlidePicture | null {
  const [object, ...more] = selectedObjectsOf(activeSlide(), objectIds);
  // Two selected images give null just as none does, since a model is made from a single picture.
  if (object?.type !== 'image' || more.length > 0 || object.file === undefined) return null;
  const address = mediaAddress(object, runtimeNow());
  return address === null ? null : { file: object.file, address, ...(object.scope === 'theme' && { theme: true }) };
}

/** What runs goes on. A model that is saved is no longer the sheet's. */
export function closeModelSheet(): void {
  // A finished model with nothing running lets go of the whole sheet, so the next opening starts
  // afresh. In the other cases the sheet is only hidden, and a preview or a running step is found
  // again on reopening.
  const { model, running } = modelSheetNow() ?? {};
  if (model && !running) modelSheet.setState({ sheet: null });
  else changeModelSheet({ isOpen: false });
}

async function readBalance(sessionId: string): Promise<void> {
  const answer = await modelsBridge().modelSheet({ sessionId, step: 'balance' });
  if (answer.step === 'balance') changeModelSheet({ balance: answer.balance }, sessionId);
}

export async function libraryActions(sessionId: string): Promise<readonly LibraryAction[]> {
  const answer = await modelsBridge().modelSheet({ sessionId, step: 'actions' });
  return answer.step === 'actions' ? answer.actions : [];
}

// ——— What costs credits

export const drawPreview = ({ description: prompt, isCharacter: character }: ModelSheet): Promise<boolean> =>
  runStep({ step: 'picture', prompt, character });

/**
 * The selected picture goes before the drawn preview, and with neither nothing is run. Drawing a
 * preview clears the picture (see madeBy), so the preview is what gets built right after it was
 * drawn.
 */
export async function buildModel({ description, isCharacter, picture, preview }: ModelSheet): Promise<void> {
  const model = { step: 'model', character: isCharacter } as const;
  if (picture) {
    const { file, theme } = picture;
    // Drops the folders and the last ending only: "media/robot.v2.png" becomes "robot.v2".
    const name = file.replace(/^.*\//, '').replace(/\.[^.]*$/, '');
    await runStep({ ...model, name, image: file, ...(theme && { theme }) });
  } else if (preview) {
    const name = modelNameFromPrompt(description) ?? text.modelSheet.preview;
    await runStep({ ...model, name, imageId: preview.imageId });
  }
}

export const rigModel = (file: string): Promise<boolean> => runStep({ step: 'rig', file });
export const addActions = (file: string, actions: readonly number[]): Promise<boolean> =>
  runStep({ step: 'animate', file, actions });

/** Whether it was done. */
async function runStep(step: PaidStep): Promise<boolean> {
  const sheet = modelSheetNow();
  // One paid step at a time. The running mark is set below before anything is awaited, so a second
  // press already finds it and returns false without a request.
  if (!sheet || sheet.running) return false;
  const { sessionId } = sheet.target;
  const change = (next: Partial<ModelSheet>) => changeModelSheet(next, sessionId);
  /** The window may show another presentation by now. */
  const own = () => (modelSheetNow()?.target.sessionId === sessionId ? modelSheetNow() : null);
  const bridge = modelsBridge();
  change({ running: { step: step.step, progress: null }, failure: null });
  // Subscribed before the request is sent, so that early progress isn't missed. Progress of other
  // presentations arrives here too and is told apart by its session.
  const unsubscribe = bridge.onModelSheetProgress(({ progress, ...request }) => {
    if (request.sessionId === sessionId) change({ running: { step: step.step, progress } });
  });
  try {
    const answer = await bridge.modelSheet({ sessionId, ...step });
    // Uses the sheet as it was when the step began: changing the character switch meanwhile
    // doesn't change what this model counts as.
    const made = madeBy(answer, sheet);
    change(made);
    // True both when the sheet is hidden and when the window shows another presentation. The
    // notice appears in either case, but the sheet is only dropped if it is still the one of this
    // session. A preview that is finished while hidden just stays in the sheet.
    if (made.model && !own()?.isOpen) {
      showNotice(text.modelSheet.ready);
      if (own()) modelSheet.setState({ sheet: null });
    }
    return !('canceled' in answer);
  } catch (error) {
    const failure = shownFailure(error);
    // The failure stands in the sheet if the author can see it there, and otherwise in a notice,
    // so that it doesn't go unnoticed.
    if (own()?.isOpen) change({ failure });
    else showNotice(failure, 'transient', { failure: true });
    return false;
  } finally {
    unsubscribe();
    // Runs after success, failure and cancellation alike. Without it the check at the top would
    // refuse every later step of this sheet.
    change({ running: null });
    void readBalance(sessionId).catch(() => undefined); // what it was is close enough
  }
}

/**
 * Turns an answer into the fields it changes. A new preview clears the picture and the former
 * model, an answer with a file sets the model, and one with neither changes nothing.
 */
function madeBy(answer: ModelSheetAnswer, { isCharacter }: ModelSheet): Partial<ModelSheet> {
  if ('imageId' in answer) return { preview: answer, picture: null, model: null };
  if (!('file' in answer)) return {};
  // A freshly built model has no rig and is a character if the sheet said so. A file that comes
  // from rigging or animating is a character with a rig, whatever the switch says.
  const isNew = answer.step === 'model';
  // Only characters get a rig.
  return { model: { file: answer.file, isCharacter: !isNew || isCharacter, hasRig: !isNew } };
}

/** The host asks before credits are lost. */
export async function stopModelStep(): Promise<void> {
  // Only passes the wish on. The running mark goes away when the pending request in runStep
  // settles, not here.
  const sheet = modelSheetNow();
  if (sheet) await modelsBridge().modelSheetStop({ sessionId: sheet.target.sessionId });
}

// ——— On the slide

export async function insertModel({ model, target }: ModelSheet): Promise<void> {
  if (!model) return;
  const { snapshot } = runtimeNow();
  // The target was fixed when the sheet was opened, and its slide may have been deleted since.
  // This is checked before anything is placed, and the error is left to the caller.
  if (!snapshot?.document.presentation.slides.some(({ id }) => id === target.slideId)) {
    throw new AuthorError(text.modelSheet.slideGone);
  }
  const placed = await arriving(() => placeMedia([{ file: model.file, created: false, type: 'model' }], target));
  // The sheet is kept unless the edit was applied, so the model can still be inserted with another
  // try.
  if (placed?.status === 'applied') modelSheet.setState({ sheet: null });
}
