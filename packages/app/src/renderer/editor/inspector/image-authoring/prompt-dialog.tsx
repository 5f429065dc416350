/** Writes the prompt of a picture and its style, and has it made. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { useState } from 'react';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import type { AuthoredImage, ImageAuthoring, MakingChanges } from './controller.ts';
import { InstructionDialog, InstructionField } from './instruction-dialog.tsx';

export interface PromptDialogProps {
  readonly image: AuthoredImage;
  readonly authoring: ImageAuthoring;
  /** That of the presentation, for pictures without one of their own. */
  readonly inheritedStyle: string | undefined;
  /** Absent where the slide has no words to suggest a prompt from. */
  readonly canSuggest: boolean;
  readonly onClose: () => void;
}

export function PromptDialog({ image, authoring, inheritedStyle, canSuggest, onClose }: PromptDialogProps) {
  const words = text.imageGeneration.promptEditor;
  const { context, target, apply } = authoring;
  // The three states take their start from the picture when the dialog is mounted. If the picture
  // changes while it is open, what was typed stays, and the comparison on confirming is made with
  // the picture as it is then.
  const [typed, setTyped] = useState(image.prompt ?? '');
  const [transparent, setTransparent] = useState(image.transparentBackground === true);
  const [style, setStyle] = useState(image.imageStyle ?? '');
  const isBackground = target.type === 'slide-background';
  // A prompt of nothing but spaces counts as missing and keeps the dialog incomplete. On
  // confirming, apply gets just the differences; with none it is still called, with {}, so the
  // same prompt can be drawn again.
  return (
    <InstructionDialog
      title={words.title}
      description={words.description}
      confirmInfo={words.doneInfo}
      cancelInfo={words.cancelInfo}
      missing={typed.trim() === '' ? words.emptyReason : undefined}
      failureWords={context.failureWords}
      onGenerate={() => apply(makingChanges(image, { prompt: typed, transparent, style }))}
      onClose={onClose}
    >
      <InstructionField label={words.prompt} {...words.field} lines={5} autoFocus value={typed} onChange={setTyped} />
      <SuggestionButtons authoring={authoring} canSuggest={canSuggest} typed={typed} onPrompt={setTyped} />
      <InstructionField
        {...words.style[isBackground ? 'background' : 'image']}
        lines={2}
        placeholder={inheritedStyle === undefined ? words.style.none : words.style.inherited(inheritedStyle)}
        value={style}
        onChange={setStyle}
      />
      <CheckboxRow {...words.transparent} checked={transparent} onChange={setTransparent} />
    </InstructionDialog>
  );
}

/**
 * The fields as they stand, untrimmed. Here an empty string means an empty field, while in the
 * changes an emptied style is null.
 */
interface Typed {
  readonly prompt: string;
  readonly transparent: boolean;
  readonly style: string;
}

/** What differs from how the picture is made now. An emptied style gives way to that of the presentation. */
function makingChanges(image: AuthoredImage, { prompt, transparent, style }: Typed): MakingChanges {
  // Only the style is trimmed. The prompt is compared and kept exactly as typed, so an added space
  // at its end counts as a change.
  const ownStyle = style.trim();
  // A key is present only where something differs. With the style "ink" on the picture, "ink "
  // yields no imageStyle key, while a blank field yields imageStyle: null. A picture without a
  // style and a blank field compare '' with '' and yield nothing. An absent transparentBackground
  // equals false.
  return {
    ...(prompt !== (image.prompt ?? '') && { prompt }),
    ...(transparent !== (image.transparentBackground === true) && { transparentBackground: transparent }),
    ...(ownStyle !== (image.imageStyle ?? '') && { imageStyle: ownStyle || null }),
  };
}

interface SuggestionProps extends Pick<PromptDialogProps, 'authoring' | 'canSuggest'> {
  readonly typed: string;
  readonly onPrompt: (prompt: string) => void;
}

/** A suggestion takes the place of what was typed, which can be brought back. */
function SuggestionButtons({ authoring: { context, target }, canSuggest, typed, onPrompt }: SuggestionProps) {
  const { suggest, restore } = text.imageGeneration.promptEditor;
  // The author's own words from before the first suggestion; null while there is nothing to bring
  // back.
  const [own, setOwn] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  const ask = async () => {
    const { bridge, sessionId, settled, onPrepareAction } = context;
    setFailure(null);
    setBusy(true);
    try {
      // Thrown into the catch below, so the words appear under the buttons and the dialog's own
      // confirmation isn't involved.
      if (!onPrepareAction()) throw new AuthorError(text.imageGeneration.editNotSaved);
      await settled();
      // Only ids are sent, none of the words typed here. It waits for settled first, as the
      // question about readiness does.
      const prompt = await bridge.imagePromptDraft({ sessionId, slideId: target.slide });
      // Keeps the oldest text over several suggestions. From "cat" the first suggestion A stores
      // "cat"; asking again for B leaves "cat" in place, so restoring skips A.
      setOwn((kept) => kept ?? typed);
      onPrompt(prompt);
    } catch (error) {
      setFailure(context.failureWords(error));
    }
    // Reached after success and failure alike, since the catch rethrows nothing.
    setBusy(false);
  };
  // Restoring is offered only while the field differs from the kept words; with equal texts the
  // button would do nothing.
  return (
    <>
      <div className="scene-pair">
        <button
          type="button"
          className="button"
          disabled={!canSuggest || isBusy}
          data-info-title={suggest.label}
          data-info={suggest.info}
          data-info-reason={canSuggest ? undefined : text.imageAuthoring.suggestionUnavailable}
          onClick={() => void ask()}
        >
          {isBusy ? suggest.busy : suggest.label}
        </button>
        {own !== null && own !== typed && (
          <button
            type="button"
            className="button"
            disabled={isBusy}
            data-info-title={restore.label}
            data-info={restore.info}
            onClick={() => {
              onPrompt(own);
              // Forgets the kept words, so that the next suggestion stores the text of its own
              // time. Otherwise the button would come back with the next letter typed.
              setOwn(null);
            }}
          >
            {restore.label}
          </button>
        )}
      </div>
      <DialogError message={failure} />
    </>
  );
}
