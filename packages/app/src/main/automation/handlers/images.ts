/** Pictures that a model makes at the wish of a program. */
import type { GeneratedImage, PreparedImage, PrepareImageRequest } from '@velmora/core/automation/methods/images';
import type { PictureTarget } from '@velmora/core/edits/operations';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { ImageGenerationSessions } from '../../ai/image-generation/sessions.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles, unknownSlide } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';

export interface ImageMethodServices {
  readonly images: Pick<ImageGenerationSessions, 'prepare' | 'generate'>;
}

/**
 * A picture takes two calls. 'images.prepare' finds and checks the target and answers with a
 * token; 'images.generate' gets only that token, so slide and object ids are not looked up again
 * there.
 */
export function agentImageMethods({
  images,
}: ImageMethodServices): Pick<MethodHandlers, 'images.prepare' | 'images.generate'> {
  return {
    'images.prepare': async (request, context): Promise<PreparedImage> => {
      const target = await imageGenerationTarget(request, context);
      // Without `restyled` this value is falsy, and spreading it below adds no `operation` key at
      // all.
      const operation = request.restyled && { operation: 'restyle' as const };
      const prepared = await images.prepare(context.runtime, { target, ...operation, again: true });
      // A plain Error, not an AgentError with a code for the program, because this status counts
      // as a broken assumption here. Once it and 'unavailable' are ruled out, the token and the
      // model's details can be read.
      if (prepared.status === 'overtaken') throw new Error('Only authors press on restyles');
      if (prepared.status === 'unavailable') {
        return { status: 'blocked', reason: prepared.reason, running: prepared.running };
      }
      const { status, token, provider, model, aspectRatio, transparent } = prepared;
      return { status, token, provider, model, aspectRatio, 'transparent-background': transparent };
    },
    'images.generate': async ({ token }, { runtime, signal, follower }): Promise<GeneratedImage> => {
      const { file, outcome } = await images.generate(runtime, token, signal, follower);
      // The file is answered in either case. Any outcome other than 'placed' counts as 'saved':
      // the picture exists but wasn't put on its target.
      return { file, status: outcome === 'placed' ? 'applied' : 'saved' };
    },
  };
}

async function imageGenerationTarget(
  { slideId, objectId }: PrepareImageRequest,
  { runtime: { session } }: WindowContext,
): Promise<PictureTarget> {
  await takeInFiles(session.host); // the prompt may have been written a moment ago
  const slide = session.presentation.slides.find(({ id }) => id === slideId);
  if (!slide) throw unknownSlide(slideId);
  // Leaving out the object is how a program asks for the slide's background. The slide itself must
  // exist even then.
  if (objectId === undefined) return { type: 'slide-background', slide: slideId };
  const object = slide.objects.find(({ id }) => id === objectId);
  if (!object) throw new AgentError('unknown-target', `The slide "${slideId}" has no object "${objectId}".`);
  // The object is there but of the wrong kind, hence 'refused' and not 'unknown-target'.
  if (object.type !== 'image') {
    throw new AgentError('refused', `"objectId" names ${object.type} "${objectId}", not an image.`);
  }
  return { type: 'image-object', slide: slideId, object: objectId };
}
