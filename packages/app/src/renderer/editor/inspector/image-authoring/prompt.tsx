/** The prompt of a picture, the model that draws it, and the button that has it drawn. */
import './image-authoring.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { ReactNode } from 'react';
import { TextButton } from '../rows/text-button.tsx';
import { GenerationBusySlot } from './busy-slot.tsx';
import type { AuthoredImage, ImageAuthoring } from './controller.ts';
import { type ImageGeneration, useImageGeneration } from './readiness.ts';

/**
 * The rows here hold no state of the picture: they read image and act through authoring, which
 * also carries the target and the lock.
 */
interface PromptProps {
  readonly image: AuthoredImage;
  readonly authoring: ImageAuthoring;
}

interface ImageAuthoringRowsProps extends PromptProps {
  /** Shows the style that all pictures have without one of their own. */
  readonly onEditStyle?: (() => void) | undefined;
}

/**
 * onEditStyle is split off because PromptRow has no use for it. Without it the style button is
 * left out.
 */
export function ImageAuthoringRows({ onEditStyle, ...props }: ImageAuthoringRowsProps) {
  const isBackground = props.authoring.target.type === 'slide-background';
  const words = text.imageAuthoring.editStyle[isBackground ? 'background' : 'image'];
  return (
    <>
      <PromptRow {...props} />
      {onEditStyle && <TextButton {...words} onPress={onEditStyle} />}
    </>
  );
}

function PromptRow({ image, authoring }: PromptProps) {
  const { title, info, create, empty, edit } = text.imageAuthoring.prompt;
  const help = info(authoring.target.type === 'image-object');
  const { disabled } = authoring;
  const open = () => authoring.open('prompt');
  // An absent prompt differs from an empty one. Without any, only the button that opens the prompt
  // dialog appears, and as GenerationSection isn't mounted, the host isn't asked about readiness.
  if (image.prompt === undefined) {
    return <TextButton label={create} title={title} info={help} disabled={disabled} onPress={open} />;
  }
  // Changes only the words shown. A prompt of spaces still gets the generation section, with the
  // placeholder in place of the text.
  const isEmpty = image.prompt.trim() === '';
  return (
    <GenerationSection image={image} authoring={authoring}>
      <button
        type="button"
        className="button image-prompt"
        disabled={disabled}
        data-info-title={title}
        data-info={help}
        onClick={open}
      >
        {isEmpty ? <span>{empty}</span> : <span className="author-words">{image.prompt}</span>}
        <span className="muted">{edit}</span>
      </button>
    </GenerationSection>
  );
}

interface GenerationSectionProps extends PromptProps {
  /** The prompt. */
  readonly children: ReactNode;
}

function GenerationSection({ image, authoring, children }: GenerationSectionProps) {
  const { context, target, disabled } = authoring;
  // Called once and shared by the disclosure and the button, so both speak of the same answer. The
  // hook asks the host for as long as this section is mounted.
  const generation = useImageGeneration(context, target, disabled);
  const { generateImage, generate, info } = text.imageGeneration;
  // The button is primary only without a restyle on the picture. It is off while busy too, because
  // ready is false then. For a locked picture the reason is withheld, since the readiness of the
  // model isn't what stops it.
  return (
    <section className="scene-inspector-stack" aria-label={generateImage}>
      {children}
      <GenerationDisclosure generation={generation} />
      <GenerationBusySlot busy={generation.busy}>
        <button
          type="button"
          className={image.restyle ? 'button' : 'button primary'}
          disabled={disabled || !generation.ready}
          data-info-title={generateImage}
          data-info={info(target.type === 'image-object')}
          data-info-reason={disabled ? undefined : generation.reason}
          onClick={() => void generation.generate()}
        >
          {generate}
        </button>
      </GenerationBusySlot>
    </section>
  );
}

/** Who will make the picture, or why nobody can. */
function GenerationDisclosure({ generation: { shown, reason, busy } }: { readonly generation: ImageGeneration }) {
  // While a picture is being made this can be the model that was started with, even if another one
  // would be ready now, so the line names the one at work.
  if (shown) {
    const { provider, model, namingModel, aspectRatio } = shown;
    return (
      <p className="image-model" aria-busy={busy || undefined}>
        <span>{text.imageGeneration.disclosure.model(provider, model, namingModel)}</span>
        <span className="muted">{aspectRatio}</span>
      </p>
    );
  }
  // Both can be missing: with a start under way and no answer from the host yet there is neither a
  // model nor a reason, and the line is left out.
  return reason === undefined ? null : (
    <p className="muted" role="status">
      {reason}
    </p>
  );
}
