/** Edits a style: one of the library, or the one that a picture has. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import { useState } from 'react';
import type { StyleDefinition } from '../../../../../shared/contracts/image-generation.ts';
import { CheckboxRow } from '../../../../kit/controls/rows.tsx';
import { DialogForm } from '../../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../../kit/dialogs/modal-dialog.tsx';
import { TextField } from '../../../../kit/fields/text-field.tsx';
import { InstructionField } from '../instruction-dialog.tsx';
import { restyleOf } from '../restyles.ts';

/**
 * `kind` decides where the result goes: back to the dialog as the picture's restyle, or to the
 * library as a definition.
 */
export type EditedStyle =
  | { readonly kind: 'image'; readonly restyle: Restyle }
  /** Without an id it is a new one. */
  | { readonly kind: 'library'; readonly id?: string; readonly definition: StyleDefinition };

/**
 * Both prompts are blank, so the form starts out incomplete and names the first thing to fill in.
 */
export const NEW_STYLE: EditedStyle = {
  kind: 'library',
  definition: { name: '', previewPrompt: '', prompt: '', transparentBackground: false },
};

export interface StyleEditorForProps {
  readonly edited: EditedStyle;
  /**
   * Puts a failed save into words for the form.
   */
  readonly failureWords: (error: unknown) => string;
  readonly onSaveCurrent: (restyle: Restyle) => void;
  /**
   * Rejects when saving fails. An undefined `id` asks for a new style; a given one names the style
   * to overwrite.
   */
  readonly onSaveToLibrary: (definition: StyleDefinition, id: string | undefined) => Promise<void>;
  readonly onClose: () => void;
}

/**
 * Edits both kinds of style as one `StyleDefinition` draft and converts only on saving. For a
 * picture's style the field for the sample's prompt is hidden and not required.
 */
export function StyleEditorFor({ edited, failureWords, onSaveCurrent, onSaveToLibrary, onClose }: StyleEditorForProps) {
  const words = text.imageStyle.editor;
  // Read once, when the editor mounts. A later change of `edited` alone wouldn't reset the draft;
  // the library dialog unmounts the editor between two edits.
  const [style, setStyle] = useState(() =>
    edited.kind === 'image' ? definitionOf(edited.restyle) : edited.definition,
  );
  const change = (changed: Partial<StyleDefinition>) => setStyle({ ...style, ...changed });
  const isOfImage = edited.kind === 'image';
  // Recomputed on each render, so the confirm button and its reason follow the typing.
  const missing = missingWords(style, isOfImage);
  const save = async () => {
    // `restyleOf` drops the sample's prompt, trims the prompt and tidies the name: " Paper  ink "
    // becomes "Paper ink", and a blank name is left out, so the style goes by the first line of
    // its prompt.
    if (isOfImage) onSaveCurrent(restyleOf(style));
    else await onSaveToLibrary({ ...style, name: style.name.trim() }, edited.id);
  };
  return (
    <ModalDialog open onClose={onClose}>
      <DialogForm
        title={titleOf(edited)}
        confirm={{ label: text.dialog.done, info: isOfImage ? words.currentDoneInfo : words.doneInfo }}
        cancelInfo={words.cancelInfo}
        incomplete={missing !== undefined}
        {...(missing !== undefined && { incompleteReason: missing })}
        held
        failureWords={failureWords}
        onConfirm={save}
        onClose={onClose}
      >
        <div className="dialog-body scene-inspector-stack">
          <label className="scene-text-row" data-info-title={words.name.title} data-info={words.name.info}>
            <span>{words.name.label}</span>
            <TextField authored autoFocus value={style.name} onChange={(name) => change({ name })} />
          </label>
          {!isOfImage && (
            <InstructionField
              {...words.previewPrompt}
              lines={2}
              value={style.previewPrompt}
              onChange={(previewPrompt) => change({ previewPrompt })}
            />
          )}
          <InstructionField
            {...words.stylePrompt}
            lines={5}
            value={style.prompt}
            onChange={(prompt) => change({ prompt })}
          />
          <CheckboxRow
            {...words.transparent}
            checked={style.transparentBackground}
            onChange={(transparentBackground) => change({ transparentBackground })}
          />
        </div>
      </DialogForm>
    </ModalDialog>
  );
}

/** The style of a picture has no sample. */
const definitionOf = ({ name = '', prompt, transparentBackground }: Restyle): StyleDefinition => ({
  name,
  previewPrompt: '',
  prompt,
  transparentBackground,
});

/**
 * The kind is tested first because only the library variant has an `id`, whose absence marks a new
 * style.
 */
function titleOf(edited: EditedStyle): string {
  const { editImageStyle, editLibraryStyle, newImageStyle } = text.imageStyle.editor;
  if (edited.kind === 'image') return editImageStyle;
  return edited.id === undefined ? newImageStyle : editLibraryStyle;
}

/**
 * Gives the reason for the first gap in the order of the fields. With both prompts blank in a
 * library style it names the sample's prompt; once that is filled in, the style's own. Mere spaces
 * count as blank. A missing name is no obstacle, since labels have a fallback for it.
 */
function missingWords({ previewPrompt, prompt }: StyleDefinition, isOfImage: boolean): string | undefined {
  const { doneReason } = text.imageStyle.editor;
  if (!isOfImage && previewPrompt.trim() === '') return doneReason.previewPrompt;
  return prompt.trim() === '' ? doneReason.stylePrompt : undefined;
}
