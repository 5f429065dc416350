/** A dialog that tells a model what to draw. It stays until the drawing has begun, and says why when it can't. */
import './image-authoring.css';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { type CSSProperties, type KeyboardEvent, type ReactNode, useState } from 'react';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { TextArea } from '../../../kit/fields/text-area.tsx';

export interface InstructionDialogProps {
  readonly title: string;
  readonly description: string;
  readonly confirmInfo: string;
  readonly cancelInfo: string;
  /** What has to be entered first. */
  readonly missing: string | undefined;
  /**
   * Puts into words whatever onGenerate throws, and also the error that stands for its answer
   * false.
   */
  readonly failureWords: (error: unknown) => string;
  /** False: an open field of the editor is in the way. */
  readonly onGenerate: () => Promise<boolean>;
  readonly onClose: () => void;
  readonly children: ReactNode;
}

export function InstructionDialog(props: InstructionDialogProps) {
  const { title, description, confirmInfo, cancelInfo, missing, failureWords, onGenerate, onClose, children } = props;
  // True from the confirmation until onGenerate has settled. Meanwhile the fields are disabled and
  // the modal's own request to close is ignored.
  const [isSaving, setSaving] = useState(false);
  // Nothing is caught here: a failure has to reach DialogForm through onConfirm, which is given
  // failureWords to explain it.
  const generate = async () => {
    setSaving(true);
    try {
      // A plain false would look like success to the form, so it is turned into an error with
      // words for the author.
      if (!(await onGenerate())) throw new AuthorError(text.imageGeneration.editNotSaved);
    } finally {
      // Runs after a failure too; otherwise the fields would stay locked and the text couldn't be
      // corrected for another try.
      setSaving(false);
    }
  };
  return (
    <ModalDialog open onClose={() => !isSaving && onClose()}>
      <DialogForm
        title={title}
        description={description}
        confirm={{ label: text.imageGeneration.generate, info: confirmInfo }}
        cancelInfo={cancelInfo}
        incomplete={missing !== undefined}
        {...(missing !== undefined && { incompleteReason: missing })}
        held
        failureWords={failureWords}
        onConfirm={generate}
        onClose={onClose}
      >
        <fieldset className="dialog-body scene-inspector-stack image-instruction" disabled={isSaving}>
          {children}
        </fieldset>
      </DialogForm>
    </ModalDialog>
  );
}

/**
 * The field keeps no text itself: value comes from the dialog and each change goes back through
 * onChange. The title falls back to the label.
 */
export interface InstructionFieldProps {
  readonly label: string;
  readonly title?: string;
  readonly info: string;
  readonly lines: number;
  readonly autoFocus?: boolean;
  readonly placeholder?: string;
  readonly value: string;
  readonly onChange: (typed: string) => void;
}

/** Return begins a new line; with Command or Control it confirms the dialog. */
export function InstructionField({ label, title = label, info, lines, ...field }: InstructionFieldProps) {
  const press = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    // A bare Return leaves here untouched, so the text area inserts its line break as usual.
    if (event.key !== 'Enter' || !(event.metaKey || event.ctrlKey)) return;
    event.preventDefault();
    // requestSubmit fires the submit event as a press on the submit button does, whereas submit()
    // would skip it and with it the form's handler. Outside a form nothing happens.
    event.currentTarget.form?.requestSubmit();
  };
  // The line count travels as the custom property --lines, which CSSProperties doesn't know; hence
  // the cast.
  return (
    <label className="scene-text-row" data-info-title={title} data-info={info}>
      <span>{label}</span>
      <TextArea
        {...field}
        className="image-instruction-field"
        style={{ '--lines': lines } as CSSProperties}
        onKeyDown={press}
      />
    </label>
  );
}
