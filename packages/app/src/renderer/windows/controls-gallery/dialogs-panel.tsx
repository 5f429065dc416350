/** Dialogs over the page: a choice from a list, a question that deletes, a name that is refused. */
import { Dialog } from '@base-ui/react/dialog';
import { useState, type ReactNode } from 'react';
import { Refusal } from '../../kit/controls/refusal.tsx';
import { SearchField } from '../../kit/controls/search-field.tsx';
import { InspectorSection } from '../../kit/controls/section.tsx';
import { DialogActions } from '../../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../../kit/dialogs/dialog-popup.tsx';
import { TextField } from '../../kit/fields/text-field.tsx';

/**
 * Three uses of the same frame, which differ in what they pass to it. Dialog.Close works in their
 * children because Shown renders these inside its Dialog.Root. Choose and Delete do no more than
 * close: no theme or placeholder stands behind them.
 */
export function DialogsPanel() {
  return (
    <fieldset className="controls-gallery-panel scene-inspector">
      <InspectorSection title="Dialogs">
        <Shown
          label="Choose a theme…"
          title="Change theme"
          description="The slides get the look of the theme you choose."
          browser
        >
          <ThemeList />
          <DialogActions>
            <Dialog.Close className="button">Cancel</Dialog.Close>
            <Dialog.Close className="button primary">Choose</Dialog.Close>
          </DialogActions>
        </Shown>
        <Shown
          label="Delete…"
          title="Delete the placeholder “Portrait”?"
          description="4 slides fill “Portrait”. Each still has its image."
        >
          <DialogActions>
            <Dialog.Close className="button loses">Delete</Dialog.Close>
            <Dialog.Close className="button is-default">Cancel</Dialog.Close>
          </DialogActions>
        </Shown>
        <Shown label="Name…" title="New folder">
          <FolderName />
        </Shown>
      </InspectorSection>
    </fieldset>
  );
}

/**
 * A button and the dialog that it opens. The state is held per use, so opening one dialog leaves
 * the others as they are.
 */
function Shown(props: {
  readonly label: string;
  readonly title: string;
  /**
   * Without it the description element is left out, as in the dialog for a new folder.
   */
  readonly description?: string;
  readonly browser?: boolean;
  readonly children: ReactNode;
}) {
  // Dialog.Root reports through setOpen when the trigger or a close button is pressed. The popup
  // gets the same value, so the two can't disagree.
  const [open, setOpen] = useState(false);
  return (
    <Dialog.Root open={open} onOpenChange={setOpen}>
      <Dialog.Trigger className="button">{props.label}</Dialog.Trigger>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={open} browser={props.browser}>
          <Dialog.Title>{props.title}</Dialog.Title>
          {props.description && (
            <Dialog.Description className="dialog-description">{props.description}</Dialog.Description>
          )}
          {props.children}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

/**
 * Each name is also the key of its row, so a name may stand here once only.
 */
const THEMES = ['Basic', 'Editorial', 'Stage', 'Briefing', 'Lesson', 'Album'];

/**
 * Both sides are put in lower case before they are compared, and a match may lie anywhere in the
 * name: “B” leaves Basic, Briefing and Album. An empty search leaves all six.
 */
function ThemeList() {
  const [search, setSearch] = useState('');
  return (
    <div className="dialog-body">
      <SearchField form="field" label="Search themes" value={search} onChange={setSearch} />
      {THEMES.filter((theme) => theme.toLowerCase().includes(search.toLowerCase())).map((theme) => (
        <div key={theme} className="scene-list-row">
          {theme}
        </div>
      ))}
    </div>
  );
}

function FolderName() {
  // Starts with the name that is taken, so the refusal shows without any typing.
  const [name, setName] = useState('Photos');
  // Compared exactly: “photos” or “Photos ” with a space is not taken. An empty name isn't either;
  // it disables Create but shows no refusal.
  const isTaken = name === 'Photos';
  return (
    <>
      <div className="dialog-form">
        <TextField aria-label="Folder name:" value={name} invalid={isTaken} onChange={setName} />
        {isTaken && <Refusal message={`“${name}” already exists. Choose another name.`} />}
      </div>
      <DialogActions>
        <Dialog.Close className="button">Cancel</Dialog.Close>
        <button type="button" className="button primary" disabled={isTaken || !name}>
          Create
        </button>
      </DialogActions>
    </>
  );
}
