/** Each kind of work loads what it needs with its first request: the libraries behind it are large. */
import { answerRequests } from '../answer-requests.ts';
import type { ModelWork } from './work.ts';

// Answers the host's requests for work on models, drawings and letters by importing the module
// that does it and passing the request on. Work that makes a new model file also names its bytes
// to `handOver` before it returns.
answerRequests<ModelWork>({
  loadDrawing: async (type) => (await import('./pictures/draw-picture.ts')).loadDrawing(type),
  drawPicture: async (request) => (await import('./pictures/draw-picture.ts')).drawPicture(request),
  async importModel(request, handOver) {
    const imported = await (await import('./import/import-model.ts')).importModel(request);
    handOver(imported.glb);
    return imported;
  },
  // `askHost` is passed on because this work may need the host halfway through: `TimedWorker`
  // answers with the `help` given with that request, whose time goes on meanwhile.
  async cleanUpModel(request, handOver, askHost) {
    const mended = await (await import('./clean-up/clean-up-model.ts')).cleanUpModel(request, askHost);
    handOver(mended.glb);
    return mended;
  },
  async markModel({ glb, record }, handOver) {
    const marked = (await import('@velmora/core/media/models/glb-record')).withGlbRecord(glb, record);
    handOver(marked);
    return marked;
  },
  reportModel: async (glb) => (await import('@velmora/core/media/models/model-report')).glbReport(glb),
  // Same module as for `reportModel`, so whichever comes second finds it loaded.
  modelStrides: async (glb) => (await import('@velmora/core/media/models/model-report')).glbStrides(glb),
  outlineLetters: async ({ runs, faces }) => (await import('./letters/outlines.ts')).letterOutlines(runs, faces),
  async makeLetters(request, handOver) {
    const glb = await (await import('./letters/letter-model.ts')).letterModelFile(request);
    handOver(glb);
    return glb;
  },
  filesBesideModel: async (gltf) => (await import('./import/read-source.ts')).filesBesideText(gltf),
});
