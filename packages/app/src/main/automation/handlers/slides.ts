/** Pictures of slides for programs, made as exports are: from the presentation as it stands now, in a hidden page. */
import type { RenderedSlide, RenderRequest } from '@velmora/core/automation/methods/slides';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import { outsidePresentation } from '@velmora/storage/files/output-places';
import { captureSlidePictures, exportPixels } from '../../capture/capture-slides.ts';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import { type DocumentServices, exportDocumentOf } from '../../output/staged-document.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles, unknownSlide } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';

export type SlideMethodServices = HiddenWork & DocumentServices;

const DEFAULT_EDGE = 1280;

export function agentSlideMethods(services: SlideMethodServices): Pick<MethodHandlers, 'slides.render'> {
  return {
    'slides.render': async ({ output, ...request }, context): Promise<RenderedSlide> => {
      const place = output === undefined ? undefined : await outsidePresentation(output, 'file');
      const { png, ...slide } = await renderedSlide(services, request, context);
      if (place === undefined) {
        return { ...slide, image: { mimeType: 'image/png', data: Buffer.from(png).toString('base64') } };
      }
      await writeFileExclusive(place, png, 0o644);
      return { ...slide, outputFiles: [place] };
    },
  };
}

async function renderedSlide(
  services: SlideMethodServices,
  { slideId, longestEdge = DEFAULT_EDGE }: RenderRequest,
  { runtime, signal = new AbortController().signal }: WindowContext,
): Promise<Omit<RenderedSlide, 'image' | 'outputFiles'> & { readonly png: Uint8Array }> {
  const { session, root, snapshot, textSizes } = runtime;
  await takeInFiles(session.host);
  if (!session.presentation.slides.some(({ id }) => id === slideId)) throw unknownSlide(slideId);
  const joined = await runtime.joinNow(signal);
  const presentation = { joined, root, presentationName: snapshot.document.name, textSizes };
  const choice = { slideIds: new Set([slideId]), includeSkipped: true };
  const document = await exportDocumentOf(presentation, services, choice, { signal });
  try {
    const factor = longestEdge / Math.max(document.width, document.height);
    const { width, height } = exportPixels(document, factor);
    const pictures: Uint8Array[] = [];
    await captureSlidePictures(services, document, { factor, signal, onPicture: (png) => pictures.push(png) });
    return { slideId, width, height, png: pictures[0]! };
  } finally {
    await document.cleanup();
  }
}
