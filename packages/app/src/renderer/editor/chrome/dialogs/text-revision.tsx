/** What a writing tool would change in a text, beside that text. Nothing is changed until its author says so. */
import './text-revision.css';
import { Popover } from '@base-ui/react/popover';
import { TRANSLATION_LANGUAGES } from '@velmora/core/ai/text-revision/revision-prompt';
import { text } from '@velmora/core/interface/text/current-text';
import { capitalize } from '@velmora/core/messages/english/words';
import { useRef } from 'react';
import { useStore } from 'zustand';
import { PopoverFooter, SelectRow } from '../../../kit/controls/rows.tsx';
import { Spinner } from '../../../kit/controls/spinner.tsx';
import { useSurface } from '../../../kit/dialogs/dialog-stack.ts';
import { placePopover } from '../../../kit/popover/placement.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import { closeRevision, keepRevision, translateInto } from '../../commands/writing-tools.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { type RevisionPreview, textRevisions } from '../../state/text-revisions.ts';
import { ParagraphChanges } from './paragraph-changes.tsx';

/**
 * The store holds one preview for the window, so it is shown only while the session that it was
 * made for is the current one. With another session it is hidden, not closed.
 */
export function TextRevisionPreview() {
  const preview = useStore(textRevisions, (state) => state.preview);
  const sessionId = useRuntime(({ snapshot }) => snapshot?.sessionId);
  return preview && preview.sessionId === sessionId ? <OpenPreview preview={preview} /> : null;
}

/**
 * Passes through up to three states: a translation waits for its language, then the tool works,
 * then the revision is there. Only in the last can the author keep the result; reverting is
 * possible in all of them.
 */
function OpenPreview({ preview }: { readonly preview: RevisionPreview }) {
  const { kind, language, revision, anchor } = preview;
  const popup = useRef<HTMLDivElement>(null);
  // Gets the focus when the popup opens with a revision. Before that the button is disabled, and
  // so `initialFocus` is left out.
  const done = useRef<HTMLButtonElement>(null);
  useSurface();
  const words = text.writing;
  const waitsForLanguage = kind === 'translate' && language === undefined;
  // Why the Done button is disabled; undefined enables it. A translation without a language asks
  // for one, a missing revision says that the work goes on, and a revision leaves no reason.
  const reason = waitsForLanguage ? words.done.chooseLanguage : revision ? undefined : words.done.working;
  // Answers the positioner with a point instead of the real anchor. `placePopover` picks the
  // corner from the popup's size and the window's, and the rectangle of zero size makes the popup
  // start right there. That is also why collision avoidance is off below: it would move the popup
  // away from the chosen place. Before the popup is mounted its size counts as 0 by 0.
  const place = () => {
    const size = { width: popup.current?.offsetWidth ?? 0, height: popup.current?.offsetHeight ?? 0 };
    const { left, top } = placePopover(anchor, size, { width: innerWidth, height: innerHeight });
    return new DOMRect(left, top, 0, 0);
  };
  // `open` is fixed, so nothing closes the popup but the store losing its preview or the session
  // changing. The key changes when the revision arrives, which mounts the popup anew: it is
  // measured again, and the focus goes to the Done button.
  return (
    <Popover.Root
      open
      modal
      onOpenChange={(_, { reason: why }) => {
        // Escape and other reasons close it in any state; a press outside does so only while there
        // is no revision yet.
        if (why !== 'outside-press' || !revision) closeRevision(); // a press beside it loses no answer
      }}
    >
      <Popover.Portal>
        <Popover.Positioner
          // What is shown decides how high it is, and so where it has room.
          key={revision ? 'revised' : 'working'}
          className="popover-layer"
          align="start"
          collisionAvoidance={{ side: 'none', align: 'none' }}
          anchor={() => ({ getBoundingClientRect: place })}
        >
          <Popover.Popup
            ref={popup}
            className="popover text-revision"
            data-floating=""
            aria-label={words.panel.label}
            {...(revision && { initialFocus: done })}
            finalFocus={false}
          >
            <h2>{words.kinds[kind].title}</h2>
            {kind === 'translate' && (
              <SelectRow
                label={words.language.label}
                info={words.language.info}
                value={language ?? ''}
                unnamed={waitsForLanguage ? words.language.placeholder : undefined}
                options={languageOptions()}
                onChange={translateInto}
              />
            )}
            {revision ? (
              <Changes preview={preview} revision={revision} />
            ) : (
              !waitsForLanguage && (
                <p className="text-revision-working">
                  <Spinner label={words.kinds[kind].working} />
                  {words.kinds[kind].working}
                </p>
              )
            )}
            <PopoverFooter
              trailing={
                <span className="text-revision-actions">
                  <button
                    type="button"
                    className="button"
                    data-info-title={words.revert.label}
                    data-info={words.revert.info}
                    onClick={closeRevision}
                  >
                    {words.revert.label}
                  </button>
                  <button
                    ref={done}
                    type="button"
                    className="button is-default"
                    disabled={reason !== undefined}
                    data-info-title={words.done.label}
                    data-info={words.done.info}
                    data-info-reason={reason}
                    onClick={() => void keepRevision()}
                  >
                    {words.done.label}
                  </button>
                </span>
              }
            />
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}

/**
 * Shows the paragraphs, or says that there is nothing to change. With no edits and `left` at 0 the
 * author reads `noChanges`; with no edits and `left` at 2 only `leftAsWas`, since "no changes"
 * would hide that something was passed over. With edits and a `left` above 0, both the paragraphs
 * and that note appear.
 */
function Changes({
  preview,
  revision,
}: { readonly preview: RevisionPreview } & Pick<Required<RevisionPreview>, 'revision'>) {
  const { panel, noChanges, leftAsWas } = text.writing;
  // The slide may have no render entry or no animation scene at the moment; the paragraphs then
  // get an empty set of fields.
  const fields = useRuntime((state) => renderEntryOf(state, preview.slideId)?.section.animationScene?.context.fields);
  // One edit is enough to show all paragraphs, the unedited ones too, so that a change is read in
  // its context.
  const isChanged = revision.paragraphs.some(({ edits }) => edits.length > 0);
  return (
    <>
      {isChanged ? (
        <div className="text-revision-words author-words" data-info-title={panel.label} data-info={panel.info}>
          {revision.paragraphs.map((paragraph) => (
            <ParagraphChanges key={paragraph.index} paragraph={paragraph} fields={fields ?? {}} />
          ))}
        </div>
      ) : (
        revision.left === 0 && <p className="muted">{noChanges}</p>
      )}
      {revision.left > 0 && <p className="muted">{leftAsWas}</p>}
    </>
  );
}

/**
 * The labels are in the language of the interface, and the sorting comes after the labelling
 * because the order depends on them: a code like 'de' stands under G as "German" in English and
 * under D as "Deutsch" in German. Capitals are added since some languages write such names small,
 * as French does with "allemand". A code without a name is shown itself.
 */
function languageOptions() {
  const names = new Intl.DisplayNames(text.language, { type: 'language' });
  return TRANSLATION_LANGUAGES.map((value) => ({ value, label: capitalize(names.of(value) ?? value) })).toSorted(
    (a, b) => a.label.localeCompare(b.label, text.language),
  );
}
