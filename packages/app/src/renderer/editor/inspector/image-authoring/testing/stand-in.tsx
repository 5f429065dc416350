/** A picture whose rows ask a host that only pretends: for tests, and to look at them without a provider. */
import { useState } from 'react';
import type {
  GenerationTarget,
  ImageGenerationEvent,
  PreparedGeneration,
  StyleEntry,
} from '../../../../../shared/contracts/image-generation.ts';
import type { ImagesBridge } from '../../../state/editor-page.ts';
import { type AuthoredImage, useImageAuthoring } from '../controller.ts';
import { ImageAuthoringDialogs } from '../dialogs.tsx';
import type { GenerationContext } from '../generation-context.ts';
import { ImageAuthoringRows } from '../prompt.tsx';
import { RestyleSection } from '../restyle.tsx';

/**
 * The default target of `AuthoredPicture` and of the events that `tell` sends, so the two match
 * unless a test changes one.
 */
export const PICTURE: GenerationTarget = { type: 'image-object', slide: 'one', object: 'photo' };

/**
 * The host's answer to each prepare request, which lets a start go straight on to the
 * confirmation.
 */
export const READY: PreparedGeneration = {
  status: 'ready',
  token: 'token',
  provider: 'Studio',
  model: 'Brush 2',
  aspectRatio: '4:3',
  transparent: false,
};

/**
 * Gives the ids `style-0` and `style-1`, with prompts such as "Redraw it as Halftone cutout".
 * Neither has a preview, so their tiles show the icon.
 */
export const STYLES: readonly StyleEntry[] = ['Halftone cutout', 'Paper & ink'].map((name, index) => ({
  id: `style-${index}`,
  definition: { name, previewPrompt: 'A lighthouse', prompt: `Redraw it as ${name}`, transparentBackground: false },
}));

/**
 * Each call has its own listeners and count of presses, so tests don't affect each other.
 * `overrides` are spread last and replace single answers, for instance to let a confirmation be
 * refused.
 */
export function standInHost(overrides: Partial<ImagesBridge> = {}) {
  const listeners = new Set<(event: ImageGenerationEvent) => void>();
  // The press handler returns the count after adding to it: 1 for the first press, 2 for the
  // second.
  let presses = 0;
  const bridge: ImagesBridge = {
    imageGenerationPrepare: async () => READY,
    imageGenerationConfirm: async () => ({ status: 'started', operationId: 'operation' }),
    imageGenerationPress: async () => (presses += 1),
    imagePromptDraft: async () => 'A quiet harbor in the morning',
    // Answers with the same list whatever is asked: saving or deleting changes nothing unless a
    // test overrides this.
    imageStyles: async () => ({ entries: STYLES }),
    onAiModelsChanged: () => () => undefined,
    onImageGenerationEvent: (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    ...overrides,
  };
  // Plays the host's part in sending events. Only `status` is required; the rest is filled in and
  // can be overridden, such as the target, to test an event for another picture.
  const tell = (event: Pick<ImageGenerationEvent, 'status'> & Partial<ImageGenerationEvent>) => {
    const whole = { sessionId: 'session', operationId: 'operation', target: PICTURE, ...event } as ImageGenerationEvent;
    for (const listener of listeners) listener(whole);
  };
  return { bridge, tell };
}

/**
 * Defaults under which nothing stands in the way: enabled, with nothing left to settle and each
 * action allowed. `given` comes last and wins.
 */
export const contextOf = (bridge: ImagesBridge, given: Partial<GenerationContext> = {}): GenerationContext => ({
  bridge,
  sessionId: 'session',
  showAiTools: true,
  onRevision: () => () => undefined,
  disabled: false,
  onPrepareAction: () => true,
  settled: async () => undefined,
  onFailure: () => undefined,
  // Shows the bare message, so tests can look for the very text they threw.
  failureWords: (error) => (error as Error).message,
  addressOf: () => null,
  ...given,
});

interface AuthoredPictureProps {
  readonly context: GenerationContext;
  readonly image: AuthoredImage;
  readonly target?: GenerationTarget;
  /** Hears what is written. */
  readonly onWrite?: (changes: object) => void;
}

/**
 * Wires the real controller, rows and dialogs to a picture held in local state, so that edits show
 * up as they would in the editor.
 */
export function AuthoredPicture({ context, image: first, target = PICTURE, onWrite }: AuthoredPictureProps) {
  // The given image is only the starting point; later values come from `commit`.
  const [image, setImage] = useState(first);
  const authoring = useImageAuthoring({
    context,
    target,
    commit: (changes) => {
      // Hears the changes as they were written, with their nulls, before these are merged.
      onWrite?.(changes);
      // Null means that a field is removed: `{ a: 1, b: 2 }` with the change `{ b: null }` becomes
      // `{ a: 1 }`.
      const made = Object.entries({ ...image, ...changes }).filter(([, value]) => value !== null);
      setImage(Object.fromEntries(made));
      return true;
    },
  });
  return (
    <>
      <div className="scene-inspector-section">
        <div className="scene-inspector-stack">
          <ImageAuthoringRows image={image} authoring={authoring} onEditStyle={() => undefined} />
        </div>
      </div>
      <RestyleSection image={image} authoring={authoring} />
      <ImageAuthoringDialogs
        image={image}
        authoring={authoring}
        inheritedStyle="Flat shapes in two colors"
        hasWords
        background={undefined}
      />
    </>
  );
}
