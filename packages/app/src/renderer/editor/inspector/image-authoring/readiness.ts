/** Whether a picture can be made for a place, and by which model. The host knows; it is asked while the rows are shown. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { useCallback, useEffect, useState } from 'react';
import type {
  GenerationRequest,
  GenerationTarget,
  PreparedGeneration,
  ReadyGeneration,
} from '../../../../shared/contracts/image-generation.ts';
import { latestRequests, onWindowFocus } from '../../../kit/dialogs/async-answer.ts';
import { useLatest } from '../../../kit/latest.ts';
import type { GenerationContext } from './generation-context.ts';
import { isSameTarget, useIsGenerating, useStartedGeneration } from '../../state/image-generations.ts';
import { startImageGeneration } from './start.ts';

/** How long the presentation rests before the host is asked about it again. */
const REST_MS = 300;

interface Readiness {
  /** The last answer; null until there is one. */
  readonly prepared: PreparedGeneration | null;
  /** A start is on its way. */
  readonly submitting: boolean;
}

const UNKNOWN: Readiness = { prepared: null, submitting: false };

export interface ImageGeneration {
  readonly checking: boolean;
  readonly busy: boolean;
  /** It can start now. */
  readonly ready: boolean;
  /** The model that makes the picture, or that would. */
  readonly shown: ReadyGeneration | null;
  /** Why nothing is shown. */
  readonly reason: string | undefined;
  readonly generate: () => Promise<void>;
}

/** @param target always the same place: whoever calls it is keyed by that */
export function useImageGeneration(
  context: GenerationContext,
  target: GenerationTarget,
  disabled: boolean,
): ImageGeneration {
  const { state, change, ask, drop } = useReadiness(context, target);
  const { prepared, submitting } = state;
  const started = useStartedGeneration(context.sessionId, target);
  const isRunning = useIsGenerating(context.sessionId, target);
  const isTaken = prepared?.status === 'unavailable' && prepared.running;
  const busy = submitting || isRunning || isTaken;
  const checking = !prepared && !busy;
  const ready = prepared?.status === 'ready' ? prepared : null;
  const shown = busy ? (started ?? ready) : ready;

  const generate = async () => {
    if (!ready || busy || disabled) return;
    drop();
    change({ submitting: true });
    try {
      if (!context.onPrepareAction()) throw new AuthorError(text.imageGeneration.editNotSaved);
      if (await startImageGeneration(context, { target })) return; // the host's event ends the submitting
    } catch (error) {
      context.onFailure(error);
    }
    change({ submitting: false });
    void ask();
  };
  return { checking, busy, ready: ready !== null && !busy, shown, reason: reasonOf(), generate };

  function reasonOf(): string | undefined {
    if (shown) return undefined;
    if (checking) return text.imageGeneration.checking;
    return prepared?.status === 'unavailable' ? prepared.reason : undefined;
  }
}

/**
 * Asks when the rows appear, when the presentation has changed and rests, and when the host has news. Who comes back to
 * the window may have found the connection again.
 */
function useReadiness(context: GenerationContext, target: GenerationTarget) {
  const { bridge, sessionId, onRevision } = context;
  const [state, setState] = useState(UNKNOWN);
  const [requests] = useState(latestRequests);
  const latest = useLatest({ context, target, prepared: state.prepared });

  const change = useCallback((changed: Partial<Readiness>) => setState((before) => ({ ...before, ...changed })), []);
  const ask = useCallback(
    async (again?: true) => {
      const number = requests.next();
      const { context: asking, target: place } = latest.current;
      const prepared = await askedReadiness(asking, { target: place, ...(again && { again }) }, () =>
        requests.isLatest(number),
      );
      if (!prepared || !requests.isLatest(number)) return;
      change({ prepared });
    },
    [requests, latest, change],
  );

  useEffect(() => {
    const askLater = () => setTimeout(() => void ask(), REST_MS);
    let rest = askLater();
    const end = onRevision(() => {
      clearTimeout(rest);
      rest = askLater();
    });
    return () => {
      clearTimeout(rest);
      end();
    };
  }, [onRevision, ask]);

  useEffect(() => {
    const ends = [
      onWindowFocus(() => void (latest.current.prepared?.status === 'unavailable' && ask(true))),
      bridge.onAiModelsChanged(() => void ask()),
      bridge.onImageGenerationEvent((event) => {
        if (event.sessionId !== sessionId || !isSameTarget(event.target, latest.current.target)) return;
        if (event.status !== 'started') void ask();
        else {
          requests.drop();
          change({ submitting: false });
        }
      }),
    ];
    return () => {
      requests.drop();
      for (const end of ends) end();
    };
  }, [bridge, sessionId, ask, requests, latest, change]);

  return { state, change, ask, drop: requests.drop };
}

/** Nothing when the question isn't wanted any more by its turn. */
async function askedReadiness(
  { bridge, sessionId, settled, failureWords }: GenerationContext,
  request: Omit<GenerationRequest, 'sessionId'>,
  isWanted: () => boolean,
): Promise<PreparedGeneration | null> {
  try {
    await settled();
    return isWanted() ? await bridge.imageGenerationPrepare({ ...request, sessionId }) : null;
  } catch (error) {
    return { status: 'unavailable', reason: failureWords(error), running: false };
  }
}
