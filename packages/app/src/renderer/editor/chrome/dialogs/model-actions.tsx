/** Meshy's library of Actions, out of which a rigged character gets more of them. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, useEffect, useState } from 'react';
import { type LibraryAction, STEP_CREDITS } from '../../../../shared/contracts/model-sheet.ts';
import { RunningButton } from '../../../kit/controls/running-button.tsx';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { SearchField } from '../../../kit/controls/search-field.tsx';
import { DialogError } from '../../../kit/dialogs/dialog-actions.tsx';
import { addActions, libraryActions, stopModelStep } from '../../commands/generate-model.ts';
import type { ModelSheet } from '../../state/model-sheet.ts';
import { shownFailure } from '../../state/shown-failure.ts';

/**
 * Loads the library of actions for a session, lets some be picked and adds them to the model file.
 * Null means loading, and the other two forms are the list or the words of a failure. Setting it
 * back to null is how the retry button starts another load. Picks and search are kept apart, so a
 * picked action stays picked while the search hides it.
 */
type Library = { readonly actions: readonly LibraryAction[] } | { readonly failure: string } | null;

export function ModelActions({ sheet, file }: { readonly sheet: ModelSheet; readonly file: string }) {
  const words = text.modelSheet;
  const { running, target } = sheet;
  const { sessionId } = target;
  const [library, setLibrary] = useState<Library>(null);
  const [sought, setSought] = useState('');
  const [chosen, setChosen] = useState<ReadonlySet<number>>(new Set());
  useEffect(() => {
    if (library) return undefined;
    // Cleared on cleanup, so an answer that comes after unmounting or for an earlier session is
    // dropped.
    let isSeen = true;
    libraryActions(sessionId)
      .then((actions) => isSeen && setLibrary({ actions }))
      .catch((error: unknown) => isSeen && setLibrary({ failure: shownFailure(error) }));
    // The void makes the cleanup return nothing, not the value of the assignment.
    return () => void (isSeen = false);
  }, [library, sessionId]);

  if (!library) return <p className="muted model-sheet-status">{words.working.actions}</p>;
  if ('failure' in library) {
    return (
      <>
        <DialogError message={library.failure} />
        <button type="button" className="button" data-info={words.loadActions.info} onClick={() => setLibrary(null)}>
          {words.loadActions.label}
        </button>
      </>
    );
  }
  // Builds a new set from the latest one, so quick changes in a row all count, and picking an id
  // twice leaves it in once.
  const choose = (id: number, isChosen: boolean) =>
    setChosen((earlier) => new Set(isChosen ? [...earlier, id] : [...earlier].filter((each) => each !== id)));
  const add = async () => {
    // The picks are cleared only after success; otherwise they stay for another try.
    if (await addActions(file, [...chosen])) setChosen(new Set());
  };
  // Any running step locks the boxes and the button, but only the animate step shows as running
  // here. With nothing picked, the button names the count and cost of one action and is disabled.
  const isDisabled = running !== null;
  return (
    <section className="scene-inspector-stack" aria-label={words.actions.label} onKeyDown={keepReturn}>
      <SearchField form="field" label={words.actions.search} value={sought} onChange={setSought} />
      <div className="model-sheet-actions" data-info-title={words.actions.label} data-info={words.actions.info}>
        {matching(library.actions, sought).map(({ id, name }) => (
          <CheckboxRow
            key={id}
            label={name}
            checked={chosen.has(id)}
            disabled={isDisabled}
            onChange={(isChosen) => choose(id, isChosen)}
          />
        ))}
      </div>
      <RunningButton
        label={words.addActions.label(Math.max(1, chosen.size))}
        detail={words.cost(Math.max(1, chosen.size) * STEP_CREDITS.action)}
        info={words.addActions.info}
        stopInfo={words.stop.info}
        running={running?.step === 'animate'}
        disabled={isDisabled || chosen.size === 0}
        onClick={() => void add()}
        onStop={() => void stopModelStep()}
      />
    </section>
  );
}

/** Return in the search or on a check box would place the model on the slide. */
function keepReturn(event: KeyboardEvent): void {
  // Limited to input elements, so Return on the button still presses it.
  if (event.key === 'Enter' && event.target instanceof HTMLInputElement) event.preventDefault();
}

/** By name and category, whatever the case. */
function matching(actions: readonly LibraryAction[], sought: string): readonly LibraryAction[] {
  // An empty search splits into one empty word, which every text includes, so the whole list is
  // shown. A space at the end adds such a word and changes nothing.
  const words = sought.toLowerCase().split(/\s+/);
  return actions.filter(({ name, category = '' }) => {
    const told = `${name} ${category}`.toLowerCase();
    // Each word must occur somewhere, in any order and also inside longer words: "run fa" finds
    // "Fast Run".
    return words.every((word) => told.includes(word));
  });
}
