/** What authors do with the pages of a theme while these are shown instead of the slides. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import type { ObjectInput } from '@velmora/core/edits/operations';
import type { ThemeTarget } from '@velmora/core/edits/themes/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { Promotion } from '../../../shared/contracts/theme-editing.ts';
import type { PlaceholderLoss } from '../../../shared/contracts/themes.ts';
import { messageSentence } from '../../session/failure-sentences.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { showNotice } from '../../session/notices.ts';
import { navigateTheme, type ThemeNavigation } from '../../session/theme-navigation.ts';
import { type PlaceholderKind, placeholderFrame } from '../plans/new-objects.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { windowSession, runtimeNow, themesBridge } from '../state/editor-page.ts';
import { selectionNow, selectSlides } from '../state/selection.ts';
import { activeSlide, slideSizeOf } from '../state/shown-objects.ts';
import type { CommandHandler } from './command-request.ts';
import { inputAwaitsPage } from './keys/new-on-its-way.ts';
import {
  isThemeShown,
  openTheme,
  shownLayoutOf,
  shownTheme,
  showTheme,
  submitThemeEdit,
} from '../state/theme-editing.ts';

/**
 * Only the way out is wrapped in inputAwaitsPage here, because editTheme does that for itself.
 */
export const toggleThemeEditing = (): Promise<void> =>
  isThemeShown(runtimeNow()) ? inputAwaitsPage(showTheme({ shown: false })) : editTheme();

/** @param target the page that was shown last, or else the layout of the shown slide, when absent */
export const editTheme = (target?: ThemeTarget): Promise<void> => inputAwaitsPage(openTheme(target));

/** @returns whether a theme was shown */
export function leaveTheme(): boolean {
  // The result is known before the switch, which nobody waits for: true means that a theme was
  // shown, not that the slides are back already.
  if (!isThemeShown(runtimeNow())) return false;
  canvasSlot('viewport')?.takeKeys(); // the list of layouts goes
  void inputAwaitsPage(showTheme({ shown: false }));
  return true;
}

/** Shows another page, or selects layouts beside the one that is shown. */
export function navigatePages(action: ThemeNavigation): void {
  const { snapshot } = runtimeNow();
  if (!snapshot?.master) return;
  const { selectedSlideIds } = snapshot.document.selection;
  const { themeKey } = snapshot.master;
  // Only an action with a key can name a layout that has an error. That error becomes the notice,
  // and the page that is shown stays.
  const broken = 'key' in action && snapshot.layouts.find(({ key }) => key === action.key)?.error;
  if (broken) {
    showNotice(broken);
    return;
  }
  // Layouts with an error are left out before anything is worked out: of a, b and c with an error
  // on b, navigateTheme gets a and c.
  const order = snapshot.layouts.filter(({ error }) => error === undefined).map(({ key }) => key);
  const target = shownTheme();
  // Filtering the order, and not the selection, keeps the layouts in the order of the list and
  // drops selected ids that aren't in it. While the master is shown the result is empty.
  const layouts = order.filter((key) => target.kind === 'layout' && selectedSlideIds.includes(key));
  // The step is only worked out here. The page changes with selectSlides below, so returning
  // before that leaves the shown page where it is.
  const step = navigateTheme({ view: { target }, layouts, order }, { themeKey, layouts: order }, themeKey, action);
  if (!step || !editorSessions.prepareForChange()) return; // what is typed in a field is about the page that was shown
  const { editing } = step;
  const shown = editing.view.target;
  // The selection knows the master by the id 'master' and layouts by their keys. Several layouts
  // can be selected while one is shown, so the shown key is passed beside them.
  if (shown.kind === 'master') void selectSlides(['master']);
  else void selectSlides(editing.layouts, shown.key);
}

// What slides hand over

type PromotedObject = Extract<Promotion, { readonly objectId: string }>['action'];

/** Gives the selected object to the layout of its slide. */
export const addToLayout =
  (action: PromotedObject): CommandHandler =>
  () => {
    // Of several selected objects only the first is handed over. Without an active slide or an
    // object nothing is sent.
    const { activeSlideId: slideId, objectIds } = selectionNow() ?? {};
    const [objectId] = objectIds ?? [];
    return slideId && objectId !== undefined && promote({ action, slideId, objectId });
  };

/**
 * Needs just the active slide, whatever is selected on it, and takes the same way through promote
 * as addToLayout.
 */
export function applyBackgroundToAll(): unknown {
  const slideId = selectionNow()?.activeSlideId;
  return slideId && promote({ action: 'applyBackgroundToAll', slideId });
}

/**
 * Sends the promotion with the id of the session that the command runs in. Only a refusal is told
 * here; no answer, or one with another status, ends quietly.
 */
async function promote(promotion: Promotion): Promise<void> {
  windowSession().offsets.reset();
  const answer = await windowSession().runtime.command(({ sessionId }) =>
    themesBridge().promote({ sessionId, promotion }),
  );
  if (answer?.status !== 'refused') return;
  // The message for authors goes first and is put into words with the snapshot as it is after the
  // answer. The plain message stands in when there is none.
  const { authorMessage, message } = answer;
  showNotice(authorMessage ? messageSentence(authorMessage, runtimeNow().snapshot) : message);
}

// Placeholders

/** A box where slides have such a thing mostly, or a little below the one that stands there already. */
export const insertPlaceholder = (kind: PlaceholderKind) => (): void => {
  void submitThemeEdit({ type: 'insertPlaceholder', kind, object: newPlaceholder(kind) });
};

/**
 * Needs a snapshot, which is read without a check. An image gets only its type and frame; other
 * kinds become text with sample words, and right-to-left locales set the direction too.
 */
function newPlaceholder(kind: PlaceholderKind): ObjectInput {
  const { master, document } = runtimeNow().snapshot!;
  const frame = placeholderFrame(kind, {
    size: slideSizeOf(runtimeNow()),
    margin: master?.document.grid?.columns?.margin,
    objects: activeSlide()?.objects ?? [],
  });
  if (kind === 'image') return { type: 'image', frame };
  const { title, content } = text.app.placeholderSamples;
  // A title takes the first of these styles that the master has: with display and body but no
  // title it gets display. The other text kinds ask for body alone.
  const style = kind === 'title' ? firstStyle('title', 'display', 'body') : firstStyle('body');
  return {
    type: 'text',
    frame,
    ...(style !== undefined && { textStyle: style }),
    ...(isRightToLeftLocale(document.presentation.locale) && { textDirection: 'rtl' }),
    text: kind === 'title' ? title : content,
  };
}

/**
 * The order of the names is the order of preference. Undefined when none is found, and
 * newPlaceholder then leaves textStyle out altogether.
 */
function firstStyle(...names: readonly string[]): string | undefined {
  const { textStyles } = runtimeNow().snapshot?.master?.document ?? {};
  return names.find((name) => ownEntry(textStyles, name));
}

/** Slides keep what they filled placeholders with, but lose its place. @returns whether the author agrees */
export async function mayLosePlaceholders(
  objectIds: readonly string[],
  loss: PlaceholderLoss['loss'] = 'delete',
): Promise<boolean> {
  // Without a layout, a page or a session there is nothing to ask about, and the caller may go on.
  const [layout, page] = [shownLayoutOf(runtimeNow()), activeSlide()];
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (layout === null || !page || sessionId === undefined) return true;
  // The ids are expanded through the hierarchy of the page before the filter, so the check covers
  // what expand returns and not just the ids given. Only objects that their provenance marks as
  // placeholders are named in the question.
  const placeholders = slideHierarchy(page)
    .expand(objectIds)
    .filter(({ id }) => ownEntry(page.provenance.objects, id)?.placeholder === true)
    .map((object) => ({ id: object.id, name: objectDisplayName(object) }));
  if (placeholders.length === 0) return true;
  return themesBridge().confirmThemeEdit({ sessionId, layout, loss, placeholders });
}

// Layouts

export const addLayout = (): void => {
  void submitThemeEdit({ type: 'createLayout', name: text.app.newLayout });
};

/**
 * True comes back at once, before the edit has an answer, so it doesn't tell whether the name was
 * taken.
 */
export function renameLayout(key: string, name: string): boolean {
  void submitThemeEdit({ type: 'setName', name }, { target: { kind: 'layout', key } });
  return true;
}

export function duplicateShownLayout(): void {
  const key = shownLayoutOf(runtimeNow());
  if (key !== null) arrangeLayout('duplicate', key);
}

/**
 * arrangeLayout handles 'delete' and 'duplicate' by name and takes whatever is left as a move,
 * downwards unless it is 'moveUp'. A new member needs a branch of its own there.
 */
export type LayoutChange = 'duplicate' | 'moveUp' | 'moveDown' | 'delete';

export function arrangeLayout(change: LayoutChange, key: string): void {
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  const order = snapshot.layouts.map((layout) => layout.key);
  const chosen = snapshot.document.selection.selectedSlideIds.filter((id) => order.includes(id));
  if (change === 'delete') {
    // A key within the selection stands for all selected layouts: with b and c selected, deleting
    // b takes both, while deleting a takes only a.
    void submitThemeEdit({ type: 'deleteLayouts', keys: chosen.includes(key) ? chosen : [key] });
  } else if (change === 'duplicate') {
    // A layout without a name is called by its key in the name of the copy.
    const name = snapshot.layouts.find((layout) => layout.key === key)?.name ?? key;
    void submitThemeEdit({ type: 'createLayout', name: text.copyName(name), from: key });
  } else {
    // The place is counted in the list without the key. Moving b down in a, b, c gives 1 + 1 = 2,
    // the others are a and c, and putting b in at 2 makes a, c, b.
    const place = order.indexOf(key) + (change === 'moveUp' ? -1 : 1);
    const others = order.filter((each) => each !== key);
    const master = { kind: 'master' } as const;
    void submitThemeEdit({ type: 'setLayoutOrder', keys: others.toSpliced(place, 0, key) }, { target: master });
  }
}
