/** What the presentation is called. Its author can type another name in the same place. */
import { text } from '@velmora/core/interface/text/current-text';
import { useRef, useState } from 'react';
import type { RuntimeSnapshot } from '../../../../shared/contracts/runtime-snapshot.ts';
import { MiddleCutName } from '../../../kit/controls/middle-cut.tsx';
import { NameField } from '../../../kit/fields/name-field.tsx';
import { useFieldSession } from '../../../kit/fields/use-field-session.ts';
import { useGiveFocusBack } from '../../../kit/focus/return-focus.ts';
import { failureSentence } from '../../../session/failure-sentences.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { renamePresentation } from '../../commands/presentation-folder.ts';
import { runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { newestVersion } from '../../state/versions.ts';

/**
 * Shows the name with its version tag, and a field in its place while `renaming` is set and the
 * document can be renamed. A double click only sends the rename command; the editor's UI state
 * decides when the field appears. The field keeps a draft of its own and ends by setting
 * `renaming` back to null, which brings the plain name back. During a rename the name stays
 * rendered beside the field, hidden from screen readers.
 */
export function DocumentNameControl() {
  const name = useRuntime((state) => state.snapshot?.document.name ?? '');
  const tag = useRuntime(({ snapshot }) => snapshot && versionTag(snapshot));
  const isRenamable = useRuntime((state) => state.snapshot?.document.renamable === true);
  const renaming = useEditorUi((ui) => ui.renaming);
  if (renaming === null || !isRenamable) {
    return <DocumentName name={name} tag={tag} onRename={() => void dispatchCommand('rename-presentation')} />;
  }
  // Keyed by `renaming`, so another value of it mounts a fresh field, with draft and refusal
  // reset.
  return (
    <span className="scene-document-rename">
      <span aria-hidden="true">
        <DocumentName name={name} tag={tag} />
      </span>
      <PresentationRenameField key={renaming} name={name} />
    </span>
  );
}

/** The saved version that is shown, or the newest one. */
function versionTag({ shown, document }: RuntimeSnapshot): string | null {
  const { versionTag: newest, versionReadOnlyTag } = text.appWindow;
  if (shown.kind === 'version')
    return shown.number === undefined ? null : versionReadOnlyTag(String(shown.number)).trim();
  // A newest number of 0 is taken as no saved version and gives no tag.
  const number = newestVersion(document.versions);
  return number === 0 ? null : newest(String(number)).trim();
}

export interface DocumentNameProps {
  readonly name: string;
  readonly tag: string | null;
  readonly onRename?: () => void;
}

export function DocumentName({ name, tag, onRename }: DocumentNameProps) {
  // Only the display falls back on the untitled text. The rename field gets the name as it is, so
  // it starts empty for an unnamed document.
  const shown = name || text.app.untitledDocument;
  return (
    <div className="scene-document-name" onDoubleClick={onRename}>
      <span className="scene-document-words" data-name={shown}>
        <MiddleCutName name={shown} />
      </span>
      {tag !== null && <span className="scene-document-version">{tag}</span>}
    </div>
  );
}

const close = (): void => setEditorUi({ renaming: null });

/** Stays with the typed name when it can't be had, and tells why. */
function PresentationRenameField({ name }: { readonly name: string }) {
  const { label, info } = text.toolbar.rename;
  // The name when the field was mounted. It stays fixed, so a name that changes elsewhere neither
  // replaces the draft nor shifts what counts as unchanged.
  const [start] = useState(name);
  const [typed, setTyped] = useState(name);
  const [refusal, setRefusal] = useState<string | null>(null);
  // The ref changes at once and stops a second call before React has rendered again; the state
  // beside it only redraws the field.
  const busy = useRef(false);
  const [isBusy, setBusy] = useState(false);
  const input = useRef<HTMLInputElement>(null);
  const giveFocusBack = useGiveFocusBack();

  const end = (): void => {
    // Has to be read before `close()`, which takes the field away. If the focus has already moved
    // elsewhere, it is left there.
    const hasKeys = input.current === document.activeElement;
    close();
    if (hasKeys) giveFocusBack();
  };
  const rename = async (): Promise<void> => {
    if (busy.current) return;
    if (typed.trim() === '' || typed === start) return end();
    setRefusal(null);
    setBusy((busy.current = true));
    // A thrown error becomes a sentence too, so refusals and failures end up in one place; null
    // means that the name was taken on.
    const message = await renamePresentation(typed).catch((error: unknown) =>
      failureSentence(error, runtimeNow().snapshot),
    );
    setBusy((busy.current = false));
    if (message === null) end();
    else setRefusal(message);
  };
  // While a refusal stands, leaving the field doesn't send the same name again; typing clears the
  // refusal. It answers true at once, without waiting for the rename.
  const commit = (): boolean => {
    if (refusal === null) void rename();
    return true;
  };
  const session = useFieldSession({
    commitDraft: commit,
    flushDraft: (closes) => !closes || commit(),
    cancelDraft: end,
    dirty: () => typed !== start && !busy.current,
  });
  return (
    <NameField
      ref={input}
      form="title"
      value={typed}
      label={label}
      info={info}
      refusal={refusal}
      busy={isBusy}
      readOnly={isBusy}
      onChange={(next) => {
        session.begin();
        setRefusal(null);
        setTyped(next);
      }}
      onFocus={() => session.begin()}
      onBlur={() => session.blur()}
      onKeep={() => {
        // `rename` runs up to its first await before `session.commit()` is reached, so `busy` is
        // already set for a changed name and a second call through `commitDraft` would do nothing.
        void rename();
        session.commit();
      }}
      onLeave={() => {
        session.discard();
        end();
      }}
    />
  );
}
