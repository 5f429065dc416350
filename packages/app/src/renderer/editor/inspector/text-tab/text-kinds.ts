/** What the selected objects have in common, as far as the rows of the Text tab depend on it. */
import { useRowFact } from '../moment/row-facts.ts';

export function useTextKinds() {
  return useRowFact(({ objects }) => ({
    isOne: objects.length === 1,
    hasTables: objects.some(({ type }) => type === 'table'),
    areBoxes: objects.every(({ type }) => type === 'text'),
    isOnPath: objects.some((object) => object.type === 'text' && Boolean(object.textPath)),
  }));
}
