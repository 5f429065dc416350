/** What can't be pressed while a picture is being made, with a bar that says so. */
import { text } from '@velmora/core/interface/text/current-text';
import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { useGiveFocusBack } from '../../../kit/focus/return-focus.ts';

export function GenerationBusySlot({ busy, children }: { readonly busy: boolean; readonly children: ReactNode }) {
  const slot = useRef<HTMLDivElement>(null);
  const giveFocusBack = useGiveFocusBack();
  useLayoutEffect(() => {
    // A button that is disabled would take the keyboard along.
    if (busy && slot.current!.contains(document.activeElement)) giveFocusBack();
  }, [busy, giveFocusBack]);
  const { progress, progressInfo } = text.imageGeneration;
  return (
    <div ref={slot} className="scene-inspector-stack">
      {children}
      {busy && (
        <progress
          className="scene-progress"
          aria-label={progress}
          data-info-title={progress}
          data-info={progressInfo}
        />
      )}
    </div>
  );
}
