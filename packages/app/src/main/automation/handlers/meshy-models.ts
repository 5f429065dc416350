/** 3D models that Meshy makes at the wish of a program. They run as those of the model sheet do. */
import type { PaidStep } from '../../../shared/contracts/model-sheet.ts';
import type { ModelSheetRuns } from '../../ai/model-service/sheet-runs.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';

export interface MeshyMethodServices {
  readonly modelRuns: Pick<ModelSheetRuns, 'run' | 'libraryActions'>;
}

type MeshyMethods =
  | 'models.generateImage'
  | 'models.generate'
  | 'models.rig'
  | 'models.animate'
  | 'models.libraryActions.list';

/**
 * The four making methods only translate their request into a step and hand it to `run`. The
 * library's list needs no presentation and goes to the service directly.
 */
export function agentMeshyMethods({ modelRuns }: MeshyMethodServices): Pick<MethodHandlers, MeshyMethods> {
  const run = async (step: PaidStep, { runtime, signal, follower }: WindowContext): Promise<unknown> => {
    await takeInFiles(runtime.session.host); // its image or model may have been put there a moment ago
    // The service wants a signal, so a caller without one gets a signal that never aborts. `step`
    // is taken out of the answer, because the method's name already tells the program which step
    // ran.
    const { step: _, ...answer } = await modelRuns.run(signal ?? new AbortController().signal, runtime, step, {
      // Passes word of the payment on to whoever follows the request, if anyone does.
      paying: () => follower?.paying(),
    });
    return answer;
  };
  return {
    'models.generateImage': ({ prompt, type }, context) =>
      run({ step: 'picture', prompt, character: type === 'character' }, context),
    'models.generate': ({ name, type, ...source }, context) => {
      // A `file` goes on under the name `image`; any other source keeps its own keys.
      const picture = 'file' in source ? { image: source.file } : source;
      return run({ step: 'model', name, character: type === 'character', ...picture }, context);
    },
    'models.rig': ({ heightMeters: height, ...request }, context) => run({ step: 'rig', height, ...request }, context),
    'models.animate': ({ actions, ...request }, context) => {
      // Looping travels as a second list of ids. If "a" loops and "b" doesn't, the step gets
      // actions ["a", "b"] and loop ["a"]. If none loops, the `loop` key is left out.
      const loop = actions.filter((action) => action.loop).map(({ id }) => id);
      const ids = actions.map(({ id }) => id);
      return run({ step: 'animate', actions: ids, ...(loop.length > 0 && { loop }), ...request }, context);
    },
    'models.libraryActions.list': async () => ({ actions: await modelRuns.libraryActions() }),
  };
}
