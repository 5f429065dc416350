/** The picture behind a slide, as far as a model makes it. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { Background } from '@velmora/core/objects/records/backgrounds';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useMemo } from 'react';
import type { GenerationTarget } from '../../../../shared/contracts/image-generation.ts';
import { changedBackground } from '../../plans/backgrounds.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { editSlides } from '../slide-tab/slide-edits.ts';
import { type AuthoredImage, type MakingChanges, useImageAuthoring } from './controller.ts';
import { ImageAuthoringDialogs } from './dialogs.tsx';
import { type GenerationContext, useImageGenerationContext } from './generation-context.ts';
import { isNothing } from './image-object.tsx';
import { ImageAuthoringRows } from './prompt.tsx';
import { RestyleSection } from './restyle.tsx';
import { editStyle, usePictureSurroundings } from './surroundings.ts';

/**
 * The key holds the session and the slide, so changing either mounts the rows anew and a dialog
 * left open for the former slide is gone. Without a context nothing is drawn.
 */
export function BackgroundImageAuthoring({ slide }: { readonly slide: string }) {
  const context = useImageGenerationContext();
  return context && <AuthoredBackground key={`${context.sessionId} ${slide}`} context={context} slide={slide} />;
}

function AuthoredBackground({ context, slide }: { readonly context: GenerationContext; readonly slide: string }) {
  const surroundings = usePictureSurroundings('backgroundImageStyle');
  const image = useRuntimeData(({ snapshot }) =>
    authoredBackground(snapshot?.document.presentation.slides.find(({ id }) => id === slide)),
  );
  const target = useMemo((): GenerationTarget => ({ type: 'slide-background', slide }), [slide]);
  const authoring = useImageAuthoring({
    context,
    target,
    // True without an edit counts as written in the controller, so a picture can be made again
    // although nothing about its making has changed. Otherwise the edit goes to this one slide,
    // whichever is selected.
    commit: (changes) =>
      isNothing(changes, image) ||
      editSlides(([edited]) => (edited ? makingOperation(edited, changes) : null), { slideIds: [slide] }),
  });
  // Restyling depends on a file and not on showAiTools, so a picture that was drawn anew keeps
  // that section when the tools are off. The prompt rows and the dialogs go together, since the
  // rows open them.
  return (
    <>
      {context.showAiTools && (
        <ImageAuthoringRows image={image} authoring={authoring} onEditStyle={editStyle('backgroundImageStyle')} />
      )}
      {image.file !== undefined && <RestyleSection image={image} authoring={authoring} />}
      {context.showAiTools && <ImageAuthoringDialogs {...surroundings} image={image} authoring={authoring} />}
    </>
  );
}

/** Pictures of the theme are finished: nothing is known of how they were made. */
function authoredBackground(slide: ResolvedSlide | undefined): AuthoredImage {
  // The file is taken out and put back only as a string, because AuthoredImage knows no other
  // form. A slide that isn't found, or has no picture, gives an empty record.
  const { file, ...image } = slide?.background?.image ?? {};
  const isOfTheme = 'scope' in image && image.scope === 'theme';
  return isOfTheme ? {} : { ...image, ...(typeof file === 'string' && { file }) };
}

/** Another way of making the picture. The one that is there stays until the new one is. */
export function makingOperation(slide: ResolvedSlide, changes: MakingChanges): OperationRecord | null {
  // Starts from the background as it stands, so the fill and the untouched fields of the picture
  // are written back along with the change.
  const { image, ...background } = changedBackground(slide, {});
  // Null in the changes removes a field: { file, prompt, restyle } with { restyle: null } leaves
  // file and prompt. If nothing is left, the background gets no image at all instead of an empty
  // one.
  const made = Object.entries({ ...image, ...changes }).filter(([, value]) => value !== null && value !== undefined);
  const value: Background = { ...background, ...(made.length > 0 && { image: Object.fromEntries(made) }) };
  // No operation when the slide's own background already says the same, which spares an edit
  // without effect.
  if (sameData(value, slide.background)) return null;
  return { type: 'updateSlideProperties', slideId: slide.id, changes: [{ property: 'background', value }] };
}
