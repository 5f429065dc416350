/** A vertex follows at most four joints: slides don't look at more, and would tear the model apart. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Document } from '@gltf-transform/core';

const FURTHER = /^(?:JOINTS|WEIGHTS)_[1-9]/;

/** Further joints that move nothing are left out. */
export function checkJoints(document: Document): void {
  const primitives = document
    .getRoot()
    .listMeshes()
    .flatMap((mesh) => mesh.listPrimitives());
  for (const primitive of primitives) {
    for (const name of primitive.listSemantics().filter((each) => FURTHER.test(each))) {
      const values: ArrayLike<number> = primitive.getAttribute(name)?.getArray() ?? [];
      const isInUse = name.startsWith('WEIGHTS') && Array.prototype.some.call(values, Boolean);
      if (isInUse) throw new AuthorError(text.modelImport.jointsBeyondFour);
      primitive.setAttribute(name, null);
    }
  }
}
