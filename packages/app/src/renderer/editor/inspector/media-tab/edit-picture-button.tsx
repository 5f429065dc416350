/** Opens the picture in the program that its author chose for that, or asks for one first. */
import { text } from '@velmora/core/interface/text/current-text';
import { type MouseEvent, useEffect, useState } from 'react';
import { placeBelow } from '../../../kit/controls/menu-service.ts';
import { editObjectPicture } from '../../commands/media-library.ts';
import { editorBridge } from '../../state/editor-page.ts';

interface EditPictureButtonProps {
  readonly objectId: string;
  /**
   * Why the picture cannot be edited, shown as help. Undefined is what enables the button.
   */
  readonly reason: string | undefined;
}

/**
 * The name of the chosen program goes into the label and the help. Until one is known, both use
 * general words, and the button works all the same.
 */
export function EditPictureButton({ objectId, reason }: EditPictureButtonProps) {
  const editor = useImageEditorName();
  const { editIn, editInImageEditor } = text.inspector.media;
  const label = editor === null ? editInImageEditor.label : editIn.label(editor);
  const info = editor === null ? editInImageEditor.info : editIn.info(editor);
  const open = (event: MouseEvent): void => {
    // The position is taken from the event at once and handed on as plain numbers, for whatever
    // editObjectPicture has to show beside the button.
    const { x, y } = placeBelow(event);
    void editObjectPicture(objectId, { x, y });
  };
  return (
    <button
      type="button"
      className="button"
      disabled={reason !== undefined}
      data-info-title={label}
      data-info={info}
      data-info-reason={reason}
      onClick={open}
    >
      {label}
    </button>
  );
}

/** It is chosen in this window or in the settings, which the author then comes back from. */
function useImageEditorName(): string | null {
  // Null stands for both "not read yet" and "none chosen".
  const [name, setName] = useState<string | null>(null);
  useEffect(() => {
    let isGone = false;
    // A failed read is swallowed and leaves the last known name standing, as the name serves the
    // wording alone.
    const read = () =>
      void editorBridge()
        .settingsSnapshot()
        .then(
          ({ appSettings }) => !isGone && setName(appSettings.imageEditor?.name ?? null),
          () => undefined,
        );
    // Reads once on mount, then again whenever the window gets the focus back.
    read();
    window.addEventListener('focus', read);
    return () => {
      // An answer can arrive after the button has gone. The flag keeps it from setting state then.
      isGone = true;
      window.removeEventListener('focus', read);
    };
  }, []);
  return name;
}
