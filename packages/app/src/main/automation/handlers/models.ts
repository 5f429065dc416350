/** 3D models that programs make for a presentation, and what they are told of those that it has. */
import type { BuildModelRequest } from '@velmora/core/automation/methods/models';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { AgentError } from '@velmora/core/messages/request-errors';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { buildModel, type ModelBuilding, type ModelToBuild } from '../../ai/model-build/build-model.ts';
import type { LetterModels } from '../../ai/text-models/letter-models.ts';
import { containedMediaFile } from '../../media/media-files.ts';
import type { ModelImports } from '../../media/model-imports.ts';
import { editorFileAddressing } from '../../output/file-addresses.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles, unknownSlide } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';

export interface ModelMethodServices {
  /**
   * `buildModel` gets this whole object, while `letters` and `imports` serve only the methods
   * here: one finds the words for a build, the other reports on a file.
   */
  readonly modelBuilding: ModelBuilding & {
    readonly letters: Pick<LetterModels, 'words'>;
    readonly imports: Pick<ModelImports, 'reportFile'>;
  };
}

export function agentModelMethods({
  modelBuilding,
}: ModelMethodServices): Pick<MethodHandlers, 'models.build' | 'models.inspect'> {
  return {
    'models.build': async (request, context) => {
      // Has to finish before the build starts, since the words become part of the data that the
      // model is built from.
      const asked = await withWords(request, context, modelBuilding.letters);
      return buildModel(context.runtime.session.host, asked, modelBuilding, context.signal);
    },
    'models.inspect': async ({ file }, { runtime }) => {
      const { host } = runtime.session;
      // The folder's root is read on the next line, after this wait, so a moved folder is looked
      // for at its new place.
      await host.refreshExternalFromDisk(); // its folder may have been moved
      return modelBuilding.imports.reportFile(await containedMediaFile(host.folder.root, file));
    },
  };
}

/** The letters of the text that is named join the data. */
async function withWords(
  { slideId, objectId, ...request }: BuildModelRequest,
  { runtime, signal = new AbortController().signal }: WindowContext,
  letters: Pick<LetterModels, 'words'>,
): Promise<ModelToBuild> {
  // A text is named by slide and object together. With either one missing, the request goes on
  // without both ids, and the result has neither words nor `builtFrom`.
  if (slideId === undefined || objectId === undefined) return request;
  await takeInFiles(runtime.session.host); // the text may have been written a moment ago
  // The letters are taken from the slides as joined for output, which is why the stored
  // presentation isn't searched directly.
  const deck = await runtime.joinForOutput(signal);
  // The status is tested first because a refused deck can't be searched for slides. Either case is
  // answered as an unknown slide.
  if (deck.status === 'refused' || !deck.slides.some((slide) => slide.slideId === slideId)) throw unknownSlide(slideId);
  const addressing = editorFileAddressing(runtime.fileKey);
  const found = await letters.words(deck, slideId, objectId, { addressing, files: renderFiles, signal });
  // Reached only when the slide exists, so the error can blame the object.
  if (!found) throw new AgentError('unknown-target', `The slide "${slideId}" has no text "${objectId}".`);
  // `words` comes last and wins over a key of that name from the program. Data of { depth: 2 }
  // becomes { depth: 2, words }, while data that is no record is dropped and leaves `words` alone.
  const data = { ...(isRecord(request.data) && request.data), words: found.words };
  return { ...request, data, builtFrom: found.mark };
}
