/** 3D models that programs make for a presentation. */
import { buildModel, type ModelBuilding } from '../../ai/model-build/build-model.ts';
import type { MethodHandlers } from '../dispatcher.ts';

export interface ModelMethodServices {
  readonly modelBuilding: ModelBuilding;
}

export function agentModelMethods({ modelBuilding }: ModelMethodServices): Pick<MethodHandlers, 'models.build'> {
  return {
    'models.build': (request, { runtime, signal }) => buildModel(runtime.session.host, request, modelBuilding, signal),
  };
}
