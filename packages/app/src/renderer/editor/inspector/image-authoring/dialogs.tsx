/** The dialog of a picture that its rows have opened. */
import type { AuthoredImage, ImageAuthoring } from './controller.ts';
import { ImageChangeDialog } from './change-dialog.tsx';
import { PromptDialog } from './prompt-dialog.tsx';
import { instructionRestyle } from './restyles.ts';
import { StyleLibraryDialog } from './style-library/library-dialog.tsx';

/** What the dialogs say of the slide and the presentation. */
export interface PictureSurroundings {
  readonly inheritedStyle: string | undefined;
  /** Whether the slide has words. */
  readonly hasWords: boolean;
  /** What lies behind the picture, as CSS. */
  readonly background: string | undefined;
}

interface ImageAuthoringDialogsProps extends PictureSurroundings {
  readonly image: AuthoredImage;
  readonly authoring: ImageAuthoring;
}

/**
 * At most one dialog is mounted, the one named by authoring.dialog, and it is unmounted as soon as
 * close sets that to null. What a dialog keeps in its own state therefore doesn't outlive it.
 */
export function ImageAuthoringDialogs(props: ImageAuthoringDialogsProps) {
  const { image, authoring, inheritedStyle, hasWords, background } = props;
  const { dialog, close, context, applyRestyle } = authoring;
  if (dialog === 'prompt') {
    return (
      <PromptDialog
        image={image}
        authoring={authoring}
        inheritedStyle={inheritedStyle}
        canSuggest={hasWords}
        onClose={close}
      />
    );
  }
  if (dialog === 'instruction') {
    return (
      <ImageChangeDialog
        failureWords={context.failureWords}
        onApply={(change, transparent) => applyRestyle(instructionRestyle(change, transparent))}
        onClose={close}
      />
    );
  }
  if (dialog === 'library') {
    // The source of a restyle comes first: for new.png restyled from old.png the library gets
    // old.png. A picture that wasn't restyled is its own original, and one without a file gives
    // null.
    const file = image.restyledFrom ?? image.file;
    return (
      <StyleLibraryDialog
        context={context}
        background={background}
        original={file === undefined ? null : context.addressOf(file)}
        restyle={image.restyle}
        onChoose={applyRestyle}
        onClose={close}
      />
    );
  }
  return null;
}
