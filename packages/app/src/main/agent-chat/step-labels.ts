/** What a step of a turn is called, from the tool that the agent called and what it gave that tool. */
import type { MethodName } from '@velmora/core/automation/method-table';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideNames } from './slide-names.ts';

/**
 * The input is what the model wrote, so a label has to cope with fields that are missing or of
 * another type.
 */
type Label = (input: PlainRecord, names: SlideNames) => string;

/**
 * A function, so the words are looked up when a label is made and not once when the module loads.
 */
const words = () => text.agent.steps;
/**
 * Anything but a string counts as empty.
 */
const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

/**
 * Removes the folders up to the last slash and the ending, in either case of letters:
 * "models/Robot.GLB" becomes "Robot". The `g` flag is needed for both parts to go.
 */
const modelName = (file: unknown): string => textOf(file).replace(/^.*\/|\.glb$/gi, '');

/**
 * Uses the intent that the model gave with its edit, or general words if it is missing or blank.
 */
const changed: Label = ({ intent }) => (textOf(intent) === '' ? words().changed : words().change(textOf(intent)));

/** The others just change the presentation. */
export const STEP_LABELS: { readonly [Name in MethodName]?: Label } = {
  // A label is made when the call begins, before the tool has run, so it can tell only what the
  // input and the current slides show.
  reference: () => words().lookedUp,
  'files.read': ({ theme }) => (theme === true ? words().readTheme : words().readPresentation),
  'files.edit': changed,
  'slides.render': ({ slideId }, names) => words().lookedAt(names.slide(slideId)),
  'slides.measure3D': ({ slideId, stepId, waits }, names) =>
    waits === true
      ? words().measuredWaits(names.slide(slideId))
      : words().measuredStep(names.slide(slideId), names.step(slideId, stepId)),
  'slides.measureContrast': ({ slideId }, names) => words().measuredContrast(names.slide(slideId)),
  'slides.sample': ({ slideId }, names) => words().lookedAt(names.slide(slideId)),
  'media.import': ({ name }) => words().imported(textOf(name)),
  'images.prepare': () => words().preparedImage,
  'images.generate': () => words().generatedImage,
  'models.build': ({ name }) => words().builtModel(textOf(name)),
  'models.inspect': ({ file }) => words().inspectedModel(modelName(file)),
  'models.libraryActions.list': () => words().listedActions,
  'models.generateImage': () => words().generatedMeshyImage,
  'models.generate': ({ name }) => words().generatedModel(textOf(name)),
  'models.rig': ({ file }) => words().riggedModel(modelName(file)),
  'models.animate': ({ file }) => words().animatedModel(modelName(file)),
};
