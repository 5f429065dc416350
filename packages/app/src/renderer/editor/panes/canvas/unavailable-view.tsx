/** Stands in place of a slide that can't be drawn, and says why. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Issue } from '@velmora/core/issues/issue';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { isThemeAwaited, type RuntimeState } from '../../../session/runtime-state.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { isThemeShown, shownLayoutOf } from '../../state/theme-editing.ts';

/** A slide whose layout can't be read is drawn empty, as if its author had nothing on it. Null for any other. */
export function issuesOfUnshownSlide({ snapshot, surfaceRender }: RuntimeState): readonly Issue[] | null {
  // The fallback to an empty object lets the lines below work without a document: the slide id is
  // then undefined and the answer null.
  const { presentation, selection, issues = [] } = snapshot?.document ?? {};
  const slideId = selection?.activeSlideId;
  if (slideId == null || !presentation?.standIns.has(slideId)) return null;
  // Issues of the document and of the rendering are joined, then narrowed to this slide. The same
  // trouble may come from both, so the list can hold repeats.
  return [...issues, ...(surfaceRender?.projection.issues ?? [])].filter((issue) => issue.slideId === slideId);
}

/**
 * The three answers choose the wording of the title, and only 'slide' allows the button for
 * changing the theme.
 */
function shownPage(): 'slide' | 'layout' | 'master' {
  const state = runtimeNow();
  if (!isThemeShown(state)) return 'slide';
  return shownLayoutOf(state) === null ? 'master' : 'layout';
}

export function UnavailableView({ issues }: { readonly issues: readonly Issue[] }) {
  const errors = issues.filter(({ severity }) => severity === 'error');
  const state = runtimeNow();
  const { snapshot } = state;
  // A set, so that several errors with the same sentence are told once; this also makes the
  // sentence fit as the key of a list item. Issues without an author message fall back to their
  // plain one.
  const messages = new Set(
    errors.map(({ authorMessage, message }) => (authorMessage ? messageSentence(authorMessage, snapshot) : message)),
  );
  // Splitting off the first tells the cases apart: one message becomes a paragraph, two or more
  // become a list of them all, and with none there is neither.
  const [only, ...more] = messages;
  const { label } = text.commands['change-theme'];
  const shown = shownPage();
  return (
    <div className="scene-master-unavailable">
      {!isThemeAwaited(state) && <h2>{text.app.canvasUnavailable.title(shown)}</h2>}
      {only !== undefined && more.length === 0 && <p>{only}</p>}
      {more.length > 0 && (
        <ul>
          {[...messages].map((message) => (
            <li key={message}>{message}</li>
          ))}
        </ul>
      )}
      {shown === 'slide' && errors.some(({ source }) => source === 'theme') && (
        <button
          type="button"
          className="button"
          data-info-title={label}
          data-info={text.commands['change-theme'].detail}
          onClick={() => void dispatchCommand('change-theme')}
        >
          {label}
        </button>
      )}
    </div>
  );
}
