/** The sheet in which a 3D model is described, seen, built and rigged. Each button that costs credits says how many. */
import './model-sheet.css';
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { type FormEvent, type KeyboardEvent, useState } from 'react';
import { useStore } from 'zustand';
import { type PaidStep, STEP_CREDITS } from '../../../../shared/contracts/model-sheet.ts';
import { RunningButton } from '../../../kit/controls/running-button.tsx';
import { RadioRow } from '../../../kit/controls/rows.tsx';
import { DialogActions, DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { TextArea } from '../../../kit/fields/text-area.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import {
  buildModel,
  closeModelSheet,
  drawPreview,
  insertModel,
  rigModel,
  stopModelStep,
} from '../../commands/generate-model.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { mediaAddress } from '../../state/media-address.ts';
import { changeModelSheet, modelSheet, type ModelSheet } from '../../state/model-sheet.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { ModelPreview } from '../previews/model-preview.tsx';
import { ModelActions } from './model-actions.tsx';

/**
 * The sheet lives in a store outside React and names the session it belongs to. It shows only
 * while that session is the one in the runtime's snapshot, so switching to another presentation
 * hides it without clearing what the store holds.
 */
export function ModelSheetDialog() {
  const sheet = useStore(modelSheet, (state) => state.sheet);
  const sessionId = useRuntime(({ snapshot }) => snapshot?.sessionId);
  // Without a sheet the first test fails on `undefined`, so a missing sheet and a missing snapshot
  // can't count as the same session.
  const isOpen = sheet?.isOpen === true && sheet.target.sessionId === sessionId;
  return (
    <ModalDialog movable open={isOpen} onClose={closeModelSheet} className="flat-dialog model-sheet-dialog">
      {sheet && <ModelSheetForm sheet={sheet} />}
    </ModalDialog>
  );
}

/**
 * One main button carries the work forward, and its meaning follows from the furthest result there
 * is: a model is inserted, a picture is built into a model, and a bare description is drawn.
 * `submit` and the props of the last `StepButton` choose in that same order, so a change to one
 * needs the same change in the other, or the button would name one step and start another.
 */
function ModelSheetForm({ sheet }: { readonly sheet: ModelSheet }) {
  const words = text.modelSheet;
  // `isCharacter` is what the radio row shows; the rig button goes by `model.isCharacter` instead,
  // which belongs to the model that was built.
  const { description, isCharacter, picture, preview, model, running, failure, balance } = sheet;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  // With -1 a button leaves the Tab order but can still be clicked.
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  // Insertion costs no credits and isn't a step in `running`, so its own flag keeps the main
  // button from starting it twice.
  const [isInserting, setInserting] = useState(false);
  // A description of nothing but spaces counts as empty, both for the first picture and for
  // another one.
  const isNamed = description.trim() !== '';
  // Either source will do: a `picture` in the sheet or a `preview` that was drawn.
  const hasPicture = picture !== null || preview !== null;
  const insert = async () => {
    setInserting(true);
    // A failure is caught here and put into the sheet as words, so the `await` goes on normally
    // and the next line frees the button again after a failure too.
    await insertModel(sheet).catch((error: unknown) => changeModelSheet({ failure: shownFailure(error) }));
    setInserting(false);
  };
  const submit = (event: FormEvent) => {
    event.preventDefault();
    // `requestSubmit` from the description field gets here even when the main button is disabled,
    // so the guard has to be repeated in the handler.
    if (running || isInserting) return;
    // The order matters, as a sheet with a model can still hold the picture it came from. With a
    // model and a preview this inserts; with only a preview it builds; with an empty description
    // and nothing else, no branch runs.
    if (model) void insert();
    else if (hasPicture) void buildModel(sheet);
    else if (isNamed) void drawPreview(sheet);
  };
  return (
    <form className="model-sheet" onSubmit={submit}>
      <Dialog.Title>{words.title}</Dialog.Title>
      <div className="dialog-body scene-inspector-stack">
        <Description sheet={sheet} />
        <RadioRow
          label={words.kind.label}
          info={words.kind.info}
          disabled={running !== null}
          value={isCharacter ? 'character' : 'object'}
          options={[
            { value: 'character', label: words.kind.character, info: words.kind.characterInfo },
            { value: 'object', label: words.kind.object, info: words.kind.objectInfo },
          ]}
          onChange={(kind) => changeModelSheet({ isCharacter: kind === 'character' })}
        />
        <ShownModel sheet={sheet} />
        {(hasPicture || model) && (
          <StepButton
            sheet={sheet}
            step="picture"
            label={preview || model ? words.anotherPicture.label : words.picture.label}
            info={preview || model ? words.anotherPicture.info : words.picture.info}
            disabled={!isNamed}
            onPress={() => void drawPreview(sheet)}
          />
        )}
        {model?.isCharacter && !model.hasRig && (
          <StepButton
            sheet={sheet}
            step="rig"
            {...words.rig}
            reason={sheet.isOnTheme ? words.rig.theme : undefined}
            onPress={() => void rigModel(model.file)}
          />
        )}
        {model?.hasRig && <ModelActions key={sheet.target.sessionId} sheet={sheet} file={model.file} />}
        <Status sheet={sheet} />
      </div>
      <DialogActions
        hint={balance !== null && <p className="dialog-hint model-sheet-balance">{words.balance(balance)}</p>}
        status={<DialogError message={failure} />}
      >
        <button
          type="button"
          className="button"
          tabIndex={tabIndex}
          data-info-title={words.cancel.label}
          data-info={words.cancel.info}
          onClick={closeModelSheet}
        >
          {words.cancel.label}
        </button>
        <StepButton
          sheet={sheet}
          step={model ? undefined : hasPicture ? 'model' : 'picture'}
          {...(model ? words.insert : hasPicture ? words.model : words.picture)}
          type="submit"
          primary
          tabIndex={tabIndex}
          disabled={isInserting || !(model || hasPicture || isNamed)}
        />
      </DialogActions>
    </form>
  );
}

function Description({
  sheet: { description, isCharacter, picture, preview, running },
}: {
  readonly sheet: ModelSheet;
}) {
  // While a step runs the text is locked, like the kind above the model. Typing goes straight into
  // the shared sheet, so the buttons of the form see each change at once.
  const words = text.modelSheet.describe;
  // As elsewhere, Return begins a new line, and with Command or Control it goes on.
  const press = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    // A plain Return falls through to the text area's own behaviour.
    if (event.key !== 'Enter' || !(event.metaKey || event.ctrlKey)) return;
    event.preventDefault();
    // `requestSubmit` fires the form's submit event, which `form.submit()` would not, so the
    // choice of step and its guards in `ModelSheetForm` still apply.
    event.currentTarget.form?.requestSubmit();
  };
  return (
    <label
      className="scene-text-row"
      data-info-title={words.label}
      data-info={picture || preview ? words.nextInfo : words.info}
    >
      <span>{words.label}</span>
      <TextArea
        className="model-sheet-description"
        autoFocus
        placeholder={isCharacter ? words.characterPlaceholder : words.placeholder}
        disabled={running !== null}
        value={description}
        onChange={(typed) => changeModelSheet({ description: typed })}
        onKeyDown={press}
      />
    </label>
  );
}

/** The model, or the picture that it will be built from. */
function ShownModel({ sheet: { picture, preview, model } }: { readonly sheet: ModelSheet }) {
  // Shows the furthest result that has an address: the model, then the picture, then nothing.
  const words = text.modelSheet;
  const fileKey = useRuntime((state) => state.fileKey);
  // A model for which no address comes back doesn't end the search; the picture below is shown in
  // its place.
  const url = model && mediaAddress({ file: model.file, scope: 'presentation' }, { fileKey, snapshot: null });
  if (model && url) return <ModelPreview path={model.file} url={url} label={words.preview} />;
  // The drawn picture arrives as base64 data and not as a file, so it becomes a data URL, such as
  // one beginning with `data:image/png;base64,`.
  const drawn = preview && `data:${preview.image.mimeType};base64,${preview.image.data}`;
  // A `picture` goes before a drawn `preview` when the sheet has both.
  const address = picture?.address ?? drawn;
  return address ? <img className="model-sheet-preview" src={address} alt={words.picturePreview} /> : null;
}

/**
 * `type` and `tabIndex` are handed on to `RunningButton` as they are; the other props are worked
 * into its look and state by `StepButton`.
 */
interface StepButtonProps {
  readonly sheet: ModelSheet;
  /** Nothing for what costs no credits. */
  readonly step: Exclude<PaidStep['step'], 'animate'> | undefined;
  readonly label: string;
  readonly info: string;
  readonly type?: 'button' | 'submit';
  readonly primary?: boolean;
  readonly tabIndex?: number;
  readonly disabled?: boolean;
  /**
   * Giving a reason is enough to disable the button, and the same words are set as its
   * `data-info-reason`.
   */
  readonly reason?: string | undefined;
  /**
   * The main button leaves this out: its type is `submit`, so a press goes through the form's
   * `onSubmit`.
   */
  readonly onPress?: () => void;
}

/** While its step runs, it stops it. */
function StepButton(props: StepButtonProps) {
  // Without a `step` there is no cost to look up in `STEP_CREDITS`, and `detail` stays undefined.
  const { sheet, step, label, info, primary, disabled, reason, onPress, ...button } = props;
  const { running } = sheet;
  // A running step is compared by name, so one button turns into the stop button while the others
  // are merely disabled. The insert button has no step and therefore never shows itself as
  // running.
  const isRunning = running !== null && running.step === step;
  return (
    <RunningButton
      {...button}
      className={primary && !isRunning ? 'button primary' : 'button'}
      label={label}
      detail={step && text.modelSheet.cost(STEP_CREDITS[step])}
      info={info}
      stopInfo={text.modelSheet.stop.info}
      data-info-title={label}
      data-info-reason={reason}
      running={isRunning}
      disabled={running !== null || disabled || reason !== undefined}
      onClick={onPress}
      onStop={() => void stopModelStep()}
    />
  );
}

/** How far Meshy is, or that the model is safe. */
function Status({ sheet: { running, model } }: { readonly sheet: ModelSheet }) {
  const words = text.modelSheet;
  // Idle and without a model there is nothing to say, and `model &&` yields null.
  if (!running) return model && <p className="muted model-sheet-status">{words.ready}</p>;
  // Until progress is known it is null, and `value` is then left off altogether: a `progress`
  // element without that attribute shows an indeterminate bar, whereas 0 would show an empty one.
  const { step, progress } = running;
  return (
    <div className="model-sheet-status" role="status">
      <p className="muted">{words.working[step]}</p>
      <progress
        className="scene-progress"
        aria-label={words.progress}
        {...(progress !== null && { value: progress })}
      />
    </div>
  );
}
