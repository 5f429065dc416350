import { useLayoutEffect, useRef } from 'react';

/** What the last rendering gave, for functions that live longer than one rendering. Not to be read while rendering. */
export function useLatest<Value>(value: Value): { readonly current: Value } {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
