/** The selected picture, as far as a model makes it: rows for the tab that shows it. */
import { text } from '@velmora/core/interface/text/current-text';
import { type ReactNode, useMemo } from 'react';
import type { GenerationTarget } from '../../../../shared/contracts/image-generation.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { useRuntime } from '../../state/editor-page.ts';
import type { ChangeEntry } from '../frame/change-entries.ts';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { type AuthoredImage, type MakingChanges, useImageAuthoring } from './controller.ts';
import { ImageAuthoringDialogs } from './dialogs.tsx';
import { type GenerationContext, useImageGenerationContext } from './generation-context.ts';
import { ImageAuthoringRows } from './prompt.tsx';
import { RestyleSection } from './restyle.tsx';
import { editStyle, usePictureSurroundings } from './surroundings.ts';

/**
 * Both slots may stay empty. Without a generation context or an active slide the render function
 * gets {}, and the prompt slot is false where AI tools are hidden or the picture has no prompt, so
 * whoever places a slot must cope with nothing in it.
 */
export interface AuthoringSlots {
  /** What makes the picture. */
  readonly prompt?: ReactNode;
  /** What draws it anew. */
  readonly restyle?: ReactNode;
}

interface ImageObjectAuthoringProps {
  readonly objectId: string;
  readonly children: (slots: AuthoringSlots) => ReactNode;
}

/** Keyed by the object, so that another one starts fresh. */
export function ImageObjectAuthoring({ objectId, children }: ImageObjectAuthoringProps) {
  const context = useImageGenerationContext();
  const slide = useRuntime(({ snapshot }) => snapshot?.document.selection.activeSlideId);
  // The rows around the slots still have to appear, so the children are rendered without them.
  // AuthoredObject is a component of its own because its hooks need a context and a slide that are
  // surely there.
  if (!context || !slide) return children({});
  return (
    <AuthoredObject key={`${context.sessionId} ${slide}`} context={context} slide={slide} objectId={objectId}>
      {children}
    </AuthoredObject>
  );
}

interface AuthoredObjectProps extends ImageObjectAuthoringProps {
  readonly context: GenerationContext;
  readonly slide: string;
}

function AuthoredObject({ context, slide, objectId, children }: AuthoredObjectProps) {
  const { onUpdate } = useInspector();
  const surroundings = usePictureSurroundings('imageStyle');
  const onEditStyle = editStyle('imageStyle');
  // While the first object is no image or has another id the answer is NOT_SHOWN, so that facts of
  // a different picture are not taken for this one's.
  const image = useRowFact(({ objects: [object] }): AuthoredImage | typeof NOT_SHOWN => {
    if (object?.type !== 'image' || object.id !== objectId) return NOT_SHOWN;
    const { file, scope, prompt, transparentBackground, imageStyle, restyle, restyledFrom } = object;
    // A picture that belongs to the theme counts as having no file of its own. Unless it has a
    // restyledFrom, the restyle rows then give their reason for an empty frame.
    const own = scope === 'theme' ? undefined : file;
    return { file: own, prompt, transparentBackground, imageStyle, restyle, restyledFrom } as AuthoredImage;
  });
  const isLocked = useRowFact(({ editable }) => !editable);
  // Keeps one identity until the slide or the object changes, so that a mere render hands no new
  // target to the hooks below.
  const target = useMemo(
    (): GenerationTarget => ({ type: 'image-object', slide, object: objectId }),
    [slide, objectId],
  );
  // An edit that would change nothing answers true without reaching onUpdate. {restyle: null} on a
  // picture without a restyle stops here; {restyle: null, prompt: 'A cat'} has two keys and goes
  // through.
  const commit = (changes: MakingChanges): CommitAnswer =>
    isNothing(changes, image) || onUpdate([objectId], changeEntries(changes));
  const authoring = useImageAuthoring({ context, target, disabled: isLocked, commit });
  // The dialogs stand beside the children, not in a slot, so they don't depend on where or whether
  // the caller places the slots.
  return (
    <>
      {children({
        prompt: context.showAiTools && image.prompt !== undefined && (
          <div className="scene-inspector-section" role="group" aria-label={text.inspector.media.generatedImage}>
            <div className="scene-inspector-stack">
              <ImageAuthoringRows image={image} authoring={authoring} onEditStyle={onEditStyle} />
            </div>
          </div>
        ),
        restyle: <RestyleSection image={image} authoring={authoring} />,
      })}
      {context.showAiTools && <ImageAuthoringDialogs {...surroundings} image={image} authoring={authoring} />}
    </>
  );
}

/** The original of a picture that was never drawn anew needs no edit to come back. */
export const isNothing = (changes: MakingChanges, image: AuthoredImage): boolean =>
  changes.restyle === null && image.restyle === undefined && Object.keys(changes).length === 1;

/** Without a style of its own a picture has that of the layout or of the presentation; "None" is no restyle at all. */
function changeEntries(changes: MakingChanges): readonly ChangeEntry[] {
  // {prompt: 'A cat', imageStyle: null, restyle: null} becomes three entries: the prompt with its
  // value, imageStyle with reset, restyle with clear. What is unchanged must be left out of the
  // changes, since a key holding undefined would be passed on as a value.
  return Object.entries(changes).map(([name, value]): ChangeEntry => {
    const property = name as keyof MakingChanges;
    if (value !== null) return { property, value };
    return property === 'restyle' ? { property, clear: true } : { property, reset: true };
  });
}
