/** What the rows of one picture do: they open its dialogs, write how it is made, and have it made or drawn anew. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ImageObject } from '@velmora/core/objects/records/object-record';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import { useState } from 'react';
import type { GenerationTarget } from '../../../../shared/contracts/image-generation.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import type { GenerationContext } from './generation-context.ts';
import { type AskedRestyle, markRestyle, useAskedRestyle, useIsGenerating } from '../../state/image-generations.ts';
import { startImageGeneration } from './start.ts';

/** A picture and how it was made: an object, or what lies behind a slide. */
export type AuthoredImage = Pick<
  ImageObject,
  'prompt' | 'transparentBackground' | 'imageStyle' | 'restyle' | 'restyledFrom'
> & { readonly file?: string | undefined };

/** Null takes the value away. */
export type MakingChanges = {
  readonly [Property in 'prompt' | 'transparentBackground' | 'imageStyle' | 'restyle']?: AuthoredImage[Property] | null;
};

export type AuthoringDialog = 'prompt' | 'library' | 'instruction';

export interface ImageAuthoring {
  readonly context: GenerationContext;
  readonly target: GenerationTarget;
  readonly disabled: boolean;
  readonly dialog: AuthoringDialog | null;
  readonly open: (dialog: AuthoringDialog) => void;
  readonly close: () => void;
  /** Writes how the picture is made, and has it made. False: an open field is in the way. */
  readonly apply: (changes: MakingChanges) => Promise<boolean>;
  /** Has the original drawn anew; null brings it back. */
  readonly applyRestyle: (restyle: Restyle | null) => Promise<boolean>;
  /** What the author has just asked for. */
  readonly restyling: AskedRestyle | undefined;
  readonly generating: boolean;
}

export interface AuthoringOptions {
  readonly context: GenerationContext;
  readonly target: GenerationTarget;
  /** The picture is locked. */
  readonly disabled?: boolean;
  readonly commit: (changes: MakingChanges) => CommitAnswer;
}

export function useImageAuthoring({ context, target, disabled = false, commit }: AuthoringOptions): ImageAuthoring {
  const { bridge, sessionId, onPrepareAction } = context;
  const [dialog, setDialog] = useState<AuthoringDialog | null>(null);
  const isDisabled = disabled || context.disabled;
  const mayAct = (): boolean => !isDisabled && onPrepareAction();

  const apply = async (changes: MakingChanges): Promise<boolean> => {
    if (!mayAct()) return false;
    if (Object.keys(changes).length > 0 && !(await isWritten(commit(changes)))) {
      throw new AuthorError(text.imageAuthoring.editNotSaved);
    }
    await startImageGeneration(context, { target });
    return true;
  };

  const applyRestyle = async (restyle: Restyle | null): Promise<boolean> => {
    const drop = markRestyle(sessionId, target, restyle);
    try {
      // Asked for before anything else, so that presses are numbered in the order in which they were made.
      const asked = bridge.imageGenerationPress({ sessionId, target, ...(restyle === null && { none: true }) });
      asked.catch(() => undefined);
      if (!mayAct()) return false;
      if (restyle === null) {
        const [isCleared] = await Promise.all([isWritten(commit({ restyle: null })), asked]);
        return isCleared;
      }
      await startImageGeneration(context, { target, operation: 'restyle', restyle, press: await asked });
      return true;
    } finally {
      drop();
    }
  };

  return {
    context,
    target,
    disabled: isDisabled,
    dialog,
    open: (name) => {
      if (mayAct()) setDialog(name);
    },
    close: () => setDialog(null),
    apply,
    applyRestyle,
    restyling: useAskedRestyle(sessionId, target),
    generating: useIsGenerating(sessionId, target),
  };
}

async function isWritten(answer: CommitAnswer): Promise<boolean> {
  if (typeof answer === 'boolean') return answer;
  const result = (await answer) as { readonly status?: string } | null;
  return result?.status === 'applied' || result?.status === 'no-change';
}
