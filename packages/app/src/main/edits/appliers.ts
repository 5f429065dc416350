/** Who plans which operation. A type without an applier is unknown. */
import type { Appliers } from './operation-run.ts';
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
import { revertObjects } from './apply/revert.ts';
import { changeSections } from './apply/sections.ts';
import { resetSlides, setSlideLayout } from './apply/slide-layouts.ts';
import { insertSlidePaste } from './apply/slide-paste.ts';
import { rescaleSlides } from './apply/slide-size.ts';
import { deleteSlides, duplicateSlides, insertSlide, reorderSlides } from './apply/slides.ts';
import { setTheme } from './apply/theme.ts';
import { transformObjects } from './apply/transform-objects.ts';

export const APPLIERS: Appliers = {
  deleteAllSections: changeSections,
  deleteObjects,
  deleteSection: changeSections,
  deleteSlides,
  duplicateObjects,
  duplicateSlides,
  groupObjects,
  insertObject,
  insertSection: changeSections,
  insertSlide,
  insertSlidePaste,
  moveSlides: changeSections,
  pasteObjects,
  placeGeneratedPicture,
  relinkFile,
  renameSection: changeSections,
  reorderObjects,
  reorderSections: changeSections,
  reorderSlides,
  reparentObjects,
  replaceMedia,
  replaceWebVideo,
  rescaleSlides,
  resetSlides,
  revertObjects,
  setObjectFlags,
  setObjectName,
  setSlideLayout,
  setTheme,
  transformObjects,
  ungroupObjects,
  updateObjectProperties,
  updatePresentationProperties,
  updateSlideProperties,
};
