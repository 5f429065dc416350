/** "Choose a theme": the way to a new presentation while another one is open. */
import { Dialog } from '@base-ui/react/dialog';
import { useState } from 'react';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import { MessageText } from '../kit/controls/message-text.tsx';
import { DialogActions } from '../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../kit/dialogs/dialog-popup.tsx';
import { useFullKeyboardAccess } from '../kit/focus/full-keyboard-access.ts';
import { ExamplesCheckbox, useExampleSlides } from './examples-checkbox.tsx';
import { ThemeCatalog } from './theme-catalog.tsx';
import { ALL_CATEGORIES, shownCatalogue, type ThemeChoice } from './theme-catalogue.ts';
import { createPresentation, useNewPresentationThemes, type FailureWords, type ThemeHost } from './theme-requests.ts';
import { welcomeStore } from './welcome-store.ts';

export interface ThemeChooserDialogProps {
  readonly host: ThemeHost;
  readonly failureWords: FailureWords;
}

/** Shows itself when the welcome store asks for it. */
export function ThemeChooserDialog({ host, failureWords }: ThemeChooserDialogProps) {
  const chooser = useStore(welcomeStore, (state) => state.chooser);
  const close = () => welcomeStore.setState({ chooser: null });
  return (
    <Dialog.Root open={chooser !== null} onOpenChange={(open) => !open && close()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup browser className="flat-dialog theme-chooser" open={chooser !== null}>
          {chooser && <ThemeChooser host={host} failureWords={failureWords} reveal={chooser.reveal} onClose={close} />}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

interface ThemeChooserProps extends ThemeChooserDialogProps {
  readonly reveal: string | null;
  readonly onClose: () => void;
}

function ThemeChooser({ host, failureWords, reveal, onClose }: ThemeChooserProps) {
  const { title, description, label, theme, loading, unavailable, create, cancel } = text.themes;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const { creating, themesError } = useStore(welcomeStore);
  const themes = useNewPresentationThemes(host, true, failureWords);
  const [choice, setChoice] = useState<ThemeChoice>({ category: ALL_CATEGORIES, selectedId: null });
  const [revealed, setRevealed] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  const [exampleSlides, setExampleSlides] = useExampleSlides();
  const catalog = shownCatalogue(themes ?? [], choice);
  const error = failure ?? themesError;

  const make = async ({ id }: NewPresentationTheme) => {
    setFailure(null);
    try {
      const made = await createPresentation(host, { catalogKey: id, createExampleSlides: exampleSlides });
      if (made !== null) onClose();
    } catch (reason) {
      setFailure(failureWords(reason));
    }
  };
  return (
    <>
      <Dialog.Title>{title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{description}</Dialog.Description>
      <div className="dialog-body">
        <ThemeCatalog
          prefix="theme-chooser"
          label={label}
          themes={themes ?? []}
          catalog={catalog}
          busy={creating}
          returnCreates
          info={({ name }) => theme(name)}
          empty={<p className="muted">{themes || themesError !== null ? unavailable : loading}</p>}
          fullKeyboardAccess={fullKeyboardAccess}
          reveal={revealed ? null : (reveal ?? catalog.selected?.id ?? null)}
          onRevealed={() => setRevealed(true)}
          onChoose={setChoice}
          onActivate={(chosen) => void make(chosen)}
        />
      </div>
      <DialogActions
        leading={
          <ExamplesCheckbox
            checked={exampleSlides}
            disabled={creating}
            unavailable={catalog.selected?.exampleSlides === 0}
            fullKeyboardAccess={fullKeyboardAccess}
            onChange={setExampleSlides}
          />
        }
        status={
          error !== null && (
            <p className="dialog-error quotes-author-words" role="alert">
              <MessageText message={error} />
            </p>
          )
        }
      >
        <button
          type="button"
          className="button"
          data-info-title={text.dialog.cancel}
          data-info={cancel.info}
          onClick={onClose}
        >
          {text.dialog.cancel}
        </button>
        <button
          type="button"
          className="button primary"
          disabled={creating || !catalog.selected}
          data-info-title={create.title}
          data-info={create.info}
          onClick={() => catalog.selected && void make(catalog.selected)}
        >
          {create.label}
        </button>
      </DialogActions>
    </>
  );
}
