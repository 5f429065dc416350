/** Formulas and diagrams: their code is written in a sheet, and the host draws them. */
import { frameCenter } from '@velmora/core/geometry/plane';
import { text } from '@velmora/core/interface/text/current-text';
import { pictureSourceOf } from '@velmora/core/objects/paint/picture-freshness';
import type { PictureSource, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { picturesToRender } from '../plans/code-pictures.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { slideCenter } from '../plans/slide-units.ts';
import { type CodePictureSheet, codePictureSheet } from '../state/code-picture-sheet.ts';
import { issuesOf } from '../state/document-warnings.ts';
import { codePicturesBridge, runtimeNow, windowSession } from '../state/editor-page.ts';
import { setEditorUi } from '../state/editor-ui-store.ts';
import { activeSlide, slideSizeOf } from '../state/shown-objects.ts';
import { isThemeShown } from '../state/theme-editing.ts';
import type { CommandHandler } from './command-request.ts';
import { roomOn } from './insert.ts';
import { tellingFailures } from './place-media.ts';

/** For a new picture, or for one of the slide. Nothing happens with one that has no code, or can't be changed. */
export function openCodePictureSheet(wanted: Pick<PictureSource, 'type'> | { readonly objectId: string }): void {
  // The checks go from cheap to consequential: a sheet opens only with a snapshot, an active
  // slide, editing available and no theme shown. Otherwise the function returns without a notice.
  const slide = activeSlide();
  const { snapshot } = runtimeNow();
  const isClosed = editingUnavailable(runtimeNow()) || isThemeShown(runtimeNow());
  if (!snapshot || !slide || isClosed) return;
  // A new picture starts with empty code and without an objectId. That absence is what later makes
  // saveCodePicture insert a picture instead of drawing an existing one anew.
  const written = 'objectId' in wanted ? codeOf(slide, wanted.objectId) : { ...wanted, code: '' };
  // Open editors are asked last, once it is clear that there is something to show. If they can't
  // make way for a change, the sheet stays closed.
  if (!written || !editorSessions.prepareForChange()) return;
  // The session and the slide are fixed here. Saving goes to this slide, even if another one is
  // active by then.
  codePictureSheet.setState({ sheet: { sessionId: snapshot.sessionId, slideId: slide.id, ...written } });
}

/**
 * Gives null for an object that isn't an image, for an image without a picture source, and for one
 * that the hierarchy reports as locked.
 */
function codeOf(slide: ResolvedSlide, objectId: string): Omit<CodePictureSheet, 'sessionId' | 'slideId'> | null {
  const hierarchy = slideHierarchy(slide);
  const object = hierarchy.get(objectId);
  const source = object?.type === 'image' ? pictureSourceOf(object) : undefined;
  return source && !hierarchy.hasFlag(objectId, 'locked') ? { ...source, objectId } : null;
}

/** @returns why it couldn't be done; null when the slide shows the picture */
export async function saveCodePicture(sheet: CodePictureSheet, source: PictureSource): Promise<string | null> {
  // This type and code are what the sheet started from; what the author wants now comes in
  // `source`.
  const { sessionId, slideId, objectId, type, code } = sheet;
  const answer = await windowSession().runtime.command(() => {
    const to = { sessionId, slideId, source };
    if (objectId === undefined) {
      return codePicturesBridge().insertCodePicture({ ...to, center: freeMiddle(slideId) });
    }
    // The old type and code go along in `replaces`, beside the new source, to say which picture
    // the author meant to change.
    return codePicturesBridge().renderPictures({ ...to, objectIds: [objectId], replaces: { type, code } });
  });
  if (answer?.status === 'refused') return answer.message;
  if (answer?.status === 'stale') {
    // Must come before the return: the next save sends the sheet's code as `replaces`, and with
    // the outdated one it would name a code that the object no longer has.
    takeStoredCode(sheet);
    return text.notices.slideOrThemeChanged;
  }
  // Only an applied change turns the inspector to the picture; a refused or stale one has returned
  // above.
  if (answer?.status === 'applied') setEditorUi({ inspectorMode: 'selection', inspectorTab: 'media' });
  return null;
}

/**
 * The free room is looked for only while the sheet's slide is the active one. After a change of
 * slides the new picture goes to the middle of its slide.
 */
function freeMiddle(slideId: string): Point {
  const slide = activeSlide();
  return slide?.id === slideId ? frameCenter(roomOn(slide)) : slideCenter(slideSizeOf(runtimeNow()));
}

/** Somebody gave the object another code meanwhile. Its author has been told; the next time he means that one. */
function takeStoredCode(sheet: CodePictureSheet): void {
  // Looked up by the sheet's own ids, since the active slide may be another one by now.
  const slide = runtimeNow().snapshot?.document.presentation.slides.find(({ id }) => id === sheet.slideId);
  const object = slide?.objects.find(({ id }) => id === sheet.objectId);
  const stored = object?.type === 'image' ? pictureSourceOf(object) : undefined;
  const open = codePictureSheet.getState().sheet;
  // Compared by identity, so a sheet that was closed or replaced during the wait is left alone. A
  // picture of another type, or no picture at all, changes nothing either. If the sheet began with
  // code A and the object now has B, the sheet gets B.
  if (open !== sheet || stored?.type !== sheet.type || stored.code === sheet.code) return;
  codePictureSheet.setState({ sheet: { ...sheet, code: stored.code } });
}

/** Draws the selected pictures anew that don't show their code. */
export const renderPictures: CommandHandler = () =>
  tellingFailures(async () => {
    // The selection is read from the state that the command receives when it runs, not from the
    // moment of the call.
    const answer = await windowSession().runtime.command(async ({ sessionId, document, master }) => {
      const { activeSlideId, objectIds } = document.selection;
      const slide = document.presentation.slides.find(({ id }) => id === activeSlideId);
      // Without a master there are no fonts to judge the pictures by, so none is drawn.
      const facts = master && { fonts: master.document.fonts, issues: issuesOf(runtimeNow()) };
      const pictures = slide && facts ? picturesToRender(slide, objectIds, facts) : [];
      // With nothing to draw, the host isn't asked.
      if (pictures.length === 0) return null;
      return codePicturesBridge().renderPictures({ sessionId, slideId: slide!.id, objectIds: pictures });
    });
    if (answer?.status === 'refused') showNotice(answer.message, 'transient', { failure: true });
    if (answer?.status === 'stale') showNotice(text.notices.slideOrThemeChanged);
  });
