/** "Choose a theme": the way to a new presentation while another one is open. */
import { useState } from 'react';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import type { FailureWords } from '../kit/control-props.ts';
import { DialogError } from '../kit/dialogs/dialog-actions.tsx';
import { ModalDialog } from '../kit/dialogs/modal-dialog.tsx';
import { useFullKeyboardAccess } from '../kit/focus/full-keyboard-access.ts';
import { ExamplesCheckbox, useExampleSlides } from './examples-checkbox.tsx';
import { ALL_CATEGORIES, shownCatalogue, type ThemeChoice } from './theme-catalogue.ts';
import { ThemeDialogPage } from './theme-dialog-page.tsx';
import { createPresentation, themeDeletion, type ThemeHost, useNewPresentationThemes } from './theme-requests.ts';
import { welcomeStore } from './welcome-store.ts';

export interface ThemeChooserDialogProps {
  readonly host: ThemeHost;
  readonly failureWords: FailureWords;
}

/** Shows itself when the welcome store asks for it. */
export function ThemeChooserDialog({ host, failureWords }: ThemeChooserDialogProps) {
  // Null means closed; otherwise it also carries the theme to reveal. The content is rendered only
  // while it is set, so choice, failure and the mark of having revealed start afresh at each
  // opening.
  const chooser = useStore(welcomeStore, (state) => state.chooser);
  const close = () => welcomeStore.setState({ chooser: null });
  return (
    <ModalDialog browser className="flat-dialog theme-chooser" open={chooser !== null} onClose={close}>
      {chooser && <ThemeChooser host={host} failureWords={failureWords} reveal={chooser.reveal} onClose={close} />}
    </ModalDialog>
  );
}

interface ThemeChooserProps extends ThemeChooserDialogProps {
  /**
   * The theme to bring into view first; null leaves that to the selected one.
   */
  readonly reveal: string | null;
  readonly onClose: () => void;
}

function ThemeChooser({ host, failureWords, reveal, onClose }: ThemeChooserProps) {
  const { title, description, label, theme, loading, unavailable, create, cancel } = text.themes;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const { creating, themesError } = useStore(welcomeStore);
  // Has no list until the themes arrive. The empty page then says that they are loading, and after
  // an answer or an error that there are none to be had.
  const themes = useNewPresentationThemes(host, true, failureWords);
  const [choice, setChoice] = useState<ThemeChoice>({ category: ALL_CATEGORIES, selectedId: null });
  // One reveal for each opening: with `reveal` "a" and "b" selected, the page is given "a", and
  // null once it has reported back. Later choices are thus not revealed again.
  const [revealed, setRevealed] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  const [exampleSlides, setExampleSlides] = useExampleSlides();
  // Worked out in each render from the list and the choice, so that neither a new list nor a
  // deleted theme leaves an old selection stored here.
  const catalog = shownCatalogue(themes ?? [], choice);

  // Creates with the checkbox as it stands at that moment. Failures end up in the dialog's status,
  // so the caller doesn't wait for the promise.
  const make = async ({ id }: NewPresentationTheme) => {
    // An earlier failure would otherwise stay in view during the new attempt, and it comes before
    // `themesError` in the status.
    setFailure(null);
    try {
      const made = await createPresentation(host, { catalogKey: id, createExampleSlides: exampleSlides });
      // Null means that nothing was made, without an error: the dialog stays open and the choice
      // is kept.
      if (made !== null) onClose();
    } catch (reason) {
      setFailure(failureWords(reason));
    }
  };
  return (
    <ThemeDialogPage
      title={title}
      description={description}
      cancelInfo={cancel.info}
      confirm={create}
      label={label}
      themes={themes ?? []}
      catalog={catalog}
      busy={creating}
      info={({ name }) => theme(name)}
      {...themeDeletion(host, failureWords)}
      empty={<p className="muted">{themes || themesError !== null ? unavailable : loading}</p>}
      reveal={revealed ? null : (reveal ?? catalog.selected?.id ?? null)}
      leading={
        <ExamplesCheckbox
          checked={exampleSlides}
          disabled={creating}
          unavailable={catalog.selected?.exampleSlides === 0}
          fullKeyboardAccess={fullKeyboardAccess}
          onChange={setExampleSlides}
        />
      }
      status={<DialogError message={failure ?? themesError} />}
      onRevealed={() => setRevealed(true)}
      onChoose={setChoice}
      onChooseTheme={(chosen) => void make(chosen)}
      onClose={onClose}
    />
  );
}
