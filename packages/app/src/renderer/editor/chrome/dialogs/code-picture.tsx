/** The sheet in which formulas and diagrams are written. Their picture follows while their author types. */
import './code-picture.css';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { colorMatrix, diagramInks, inkMatrix } from '@velmora/core/objects/paint/diagram-inks';
import { inkedDrawing } from '@velmora/core/objects/paint/inked-drawings';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import { schemeColorRoles, selectedScheme } from '@velmora/core/themes/schemes';
import { type KeyboardEvent, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { PictureDraft } from '../../../../shared/contracts/code-pictures.ts';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { TextArea } from '../../../kit/fields/text-area.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { saveCodePicture } from '../../commands/code-pictures.ts';
import { type CodePictureSheet, codePictureSheet, codeTypedIn, keepTypedCode } from '../../state/code-picture-sheet.ts';
import { codePicturesBridge, useRuntimeData } from '../../state/editor-page.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { PictureDrawing } from '../previews/picture-drawing.ts';

/**
 * Opens while codePictureSheet holds a sheet and lets its author write LaTeX or diagram code
 * beside a preview. Typed code goes into the form's state and through keepTypedCode; usePictureOf
 * asks the bridge for a picture of it, and the answer comes back as a drawing or a refusal. The
 * drawing is recoloured to the slide's scheme before it is shown. Saving sends the code, not the
 * preview, and keeps the dialog from being dismissed until it has ended.
 */
export function CodePictureDialog() {
  const sheet = useStore(codePictureSheet, (state) => state.sheet);
  // What is on its way to the slide lands there: the sheet stays until it has.
  const [isSaving, setSaving] = useState(false);
  // The modal's own wish to close is dropped while isSaving holds. The form calls this directly,
  // without that check.
  const close = () => codePictureSheet.setState({ sheet: null });
  return (
    <ModalDialog
      movable
      open={sheet !== null}
      onClose={() => !isSaving && close()}
      className="flat-dialog code-picture-dialog"
    >
      {sheet && (
        <CodePictureForm
          key={`${sheet.type} ${sheet.slideId} ${sheet.objectId}`}
          opened={sheet}
          onSaving={setSaving}
          onClose={close}
        />
      )}
    </ModalDialog>
  );
}

interface CodePictureFormProps {
  readonly opened: CodePictureSheet;
  /**
   * Called with true before a save and with false after it, whether it succeeded or failed.
   */
  readonly onSaving: (saving: boolean) => void;
  readonly onClose: () => void;
}

/**
 * Its key is made of type, slide and object, so a sheet for another object gets a new form and no
 * code, picture or refusal carries over.
 */
function CodePictureForm({ opened, onSaving, onClose }: CodePictureFormProps) {
  const { type, objectId } = opened;
  const words = type === 'latex' ? text.equation : text.diagram;
  const [code, setCode] = useState(() => codeTypedIn(opened));
  const { picture, refusal, drawing } = usePictureOf(opened, code);
  // The colours of the scheme the slide has chosen, or the master's light scheme if that can't be
  // found. Without a slide or a master there are no roles, and the preview has no background of
  // its own.
  const roles = useRuntimeData(({ snapshot }): ColorRoles => {
    const slide = snapshot?.document.presentation.slides.find(({ id }) => id === opened.slideId);
    const master = snapshot?.master?.document;
    return master && slide ? schemeColorRoles(selectedScheme(master, slide.scheme) ?? master.light) : {};
  });

  const write = (next: string) => {
    setCode(next);
    // Kept outside the component as well. Dismissing the modal leaves this copy alone, while end
    // clears it with null.
    keepTypedCode(opened, next);
  };
  const end = () => {
    keepTypedCode(opened, null);
    onClose();
  };
  const save = async () => {
    // The preview's drawing is held for the length of the save. The finally block lets it go on
    // even when the save throws, or typing after a failure would bring no new picture.
    drawing.hold(true);
    onSaving(true);
    try {
      // Asks the store for the sheet as it is now, which may be newer than the one this render
      // saw, and falls back to that one if the store is empty.
      const refused = await saveCodePicture(codePictureSheet.getState().sheet ?? opened, { type, code });
      // A refusal arrives as a value. Thrown, it reaches DialogForm as a rejected save, like any
      // other failure.
      if (refused !== null) throw new AuthorError(refused);
    } finally {
      drawing.hold(false);
      onSaving(false);
    }
  };
  // A formula is one line in most cases; a diagram has many.
  const press = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    // Return confirms a formula and Shift-Return breaks its line. In a diagram Return breaks the
    // line, and Command or Control with it confirms.
    const confirms = type === 'latex' ? !event.shiftKey : event.metaKey || event.ctrlKey;
    // A Return that accepts a word from an input method is still composing and must not submit.
    if (event.key !== 'Enter' || event.nativeEvent.isComposing || !confirms) return;
    event.preventDefault();
    // Unlike submit(), this fires the form's submit event, so the key takes the same path as the
    // confirm button.
    event.currentTarget.form?.requestSubmit();
  };
  return (
    <DialogForm
      title={objectId === undefined ? words.insertTitle : words.title}
      confirm={objectId === undefined ? words.insert : words.update}
      cancelInfo={words.cancelInfo}
      incomplete={code.trim() === '' || refusal?.code === code}
      busyHint={words.saving}
      held
      failureWords={shownFailure}
      onConfirm={save}
      onClose={end}
    >
      <div className="dialog-body scene-inspector-stack">
        <label
          className="scene-text-row"
          data-info-title={words.code.label}
          data-info={words.code.info}
          data-info-keys={encodeInfoRows(words.code.rows)}
        >
          <span>{words.code.label}</span>
          <TextArea
            className="code-picture-field"
            autoFocus
            spellCheck={false}
            autoCapitalize="off"
            dir="ltr"
            value={code}
            onChange={write}
            onKeyDown={press}
          />
        </label>
        <div className="code-picture-preview" style={{ background: roles.background }}>
          {picture && (
            <img
              src={`data:image/svg+xml,${encodeURIComponent(inSlideColors(type, picture.svg, roles))}`}
              alt={words.preview(picture.code)}
              style={{ maxWidth: picture.width, maxHeight: picture.height }}
            />
          )}
        </div>
        <div className="code-picture-refusal">{refusal && <Refusal role="status" message={refusal.message} />}</div>
      </div>
    </DialogForm>
  );
}

/**
 * Carries the code it was drawn from, so the alternative text tells of the picture shown and not
 * of what has been typed since.
 */
type DrawnDraft = Extract<PictureDraft, { readonly status: 'drawn' }> & { readonly code: string };

/** The last picture that could be drawn stays while a refusal stands under it. */
function usePictureOf({ sessionId, type }: CodePictureSheet, code: string) {
  const [picture, setPicture] = useState<DrawnDraft | null>(null);
  const [refusal, setRefusal] = useState<{ readonly code: string; readonly message: string } | null>(null);
  // State without a setter: one PictureDrawing lives as long as the component, and its callbacks
  // keep the session and type of the first render.
  const [drawing] = useState(
    () =>
      new PictureDrawing({
        draw: (asked) => codePicturesBridge().drawPicture({ sessionId, source: { type, code: asked } }),
        deliver: (drawn, draft) => {
          if (draft.status === 'drawn') setPicture({ ...draft, code: drawn });
          // The code is stored with the refusal because the form blocks confirming only while both
          // are equal. One more typed letter lifts the block before the next answer is there.
          setRefusal(draft.status === 'refused' ? { code: drawn, message: draft.message } : null);
        },
        failureWords: shownFailure,
      }),
  );
  useEffect(() => {
    // Undoes the hold of the cleanup below. When React runs the effect a second time on the same
    // instance, as Strict Mode does, drawing would otherwise stay held.
    drawing.hold(false);
    return () => {
      drawing.hold(true);
      void codePicturesBridge().endPictureDrafts();
    };
  }, [drawing]);
  // Blank code is not sent to be drawn. The last picture and refusal stay in state but are hidden
  // by the return below.
  const isEmpty = code.trim() === '';
  useEffect(() => {
    if (!isEmpty) drawing.ask(code);
  }, [drawing, code, isEmpty]);
  return { picture: isEmpty ? null : picture, refusal: isEmpty ? null : refusal, drawing };
}

/**
 * A formula takes one colour, the text role; a diagram has its inks mapped to the slide's roles.
 * Where no matrix or no inked drawing comes of it, the SVG is shown as it was drawn.
 */
function inSlideColors(type: CodePictureSheet['type'], svg: string, roles: ColorRoles): string {
  const matrix = type === 'latex' ? colorMatrix(roles.text ?? '') : inkMatrix(diagramInks(roles));
  return (matrix && inkedDrawing(svg, matrix)) ?? svg;
}
