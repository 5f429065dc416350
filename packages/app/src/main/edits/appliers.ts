/** Who plans which operation. A type without an applier is unknown. */
import type { Appliers } from './operation-run.ts';
import { changeComments } from './apply/comments.ts';
import { deleteObjects } from './apply/delete-objects.ts';
import { duplicateObjects, insertObject, pasteObjects } from './apply/insert-objects.ts';
import { placeGeneratedPicture, relinkFile, replaceMedia, replaceWebVideo } from './apply/media.ts';
import {
  setObjectFlags,
  setObjectName,
  updateObjectProperties,
  updatePresentationProperties,
  updateSlideProperties,
} from './apply/object-properties.ts';
import { groupObjects, reorderObjects, reparentObjects, ungroupObjects } from './apply/object-tree.ts';
import { replaceText } from './apply/replace-text.ts';
import { revertObjects } from './apply/revert.ts';
import { changeSections } from './apply/sections.ts';
import { resetSlides, setSlideLayout } from './apply/slide-layouts.ts';
import { insertSlidePaste } from './apply/slide-paste.ts';
import { rescaleSlides } from './apply/slide-size.ts';
import { deleteSlides, duplicateSlides, insertSlide, reorderSlides } from './apply/slides.ts';
import { deleteSteps, insertSteps, reorderSteps, updateInitial, updateStep } from './apply/steps.ts';
import { changeTableTracks, setTableAlignment } from './apply/tables.ts';
import { setTheme } from './apply/theme.ts';
import { transformObjects } from './apply/transform-objects.ts';
import { setNotes, setText } from './apply/words.ts';

/**
 * The table is keyed by the type of an operation, and the Appliers type holds each entry to an
 * applier that takes that operation. Where a name stands alone, the applier has the name of its
 * type. The longer entries send several types to one applier, which tells them apart by
 * operation.type: the seven comment types go to changeComments, rows and columns of tables to
 * changeTableTracks. Mind that moveSlides belongs to changeSections, while reorderSlides has an
 * applier of its own. A batch has no entry here, though it is run like an operation: its type is
 * not planned by one applier.
 */
export const APPLIERS: Appliers = {
  addCommentReply: changeComments,
  addCommentThread: changeComments,
  deleteAllSections: changeSections,
  deleteCommentReply: changeComments,
  deleteCommentThread: changeComments,
  deleteObjects,
  deleteSection: changeSections,
  deleteSlides,
  deleteSteps,
  deleteTableColumns: changeTableTracks,
  deleteTableRows: changeTableTracks,
  duplicateObjects,
  duplicateSlides,
  groupObjects,
  insertObject,
  insertSection: changeSections,
  insertSlide,
  insertSlidePaste,
  insertSteps,
  insertTableColumns: changeTableTracks,
  insertTableRows: changeTableTracks,
  moveCommentThread: changeComments,
  moveSlides: changeSections,
  pasteObjects,
  placeGeneratedPicture,
  relinkFile,
  renameSection: changeSections,
  reorderObjects,
  reorderSections: changeSections,
  reorderSlides,
  reorderSteps,
  reparentObjects,
  replaceMedia,
  replaceText,
  replaceWebVideo,
  rescaleSlides,
  resetSlides,
  revertObjects,
  setCommentResolved: changeComments,
  setCommentText: changeComments,
  setNotes,
  setObjectFlags,
  setObjectName,
  setSlideLayout,
  setTableAlignment,
  setText,
  setTheme,
  transformObjects,
  ungroupObjects,
  updateInitial,
  updateObjectProperties,
  updatePresentationProperties,
  updateSlideProperties,
  updateStep,
};
