/** A slide in small, drawn while it can be seen. */
import { type CSSProperties, useEffect, useRef, useState } from 'react';
import { useRuntime } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import { ThumbnailPicture } from '../navigator/thumbnail-picture.tsx';

/**
 * Shows the thumbnail of a slide only while the document has that slide and its frame is in view.
 * The outer component looks the id up in the snapshot, so the picture goes once the slide is
 * deleted. The inner one watches its frame.
 */
export function AgentSlidePicture({ slideId }: { readonly slideId: string }) {
  const exists = useRuntime(({ snapshot }) =>
    Boolean(snapshot?.document.presentation.slides.some(({ id }) => id === slideId)),
  );
  return exists && <Picture slideId={slideId} />;
}

function Picture({ slideId }: { readonly slideId: string }) {
  const width = useRuntime((state) => slideSizeOf(state).width);
  const height = useRuntime((state) => slideSizeOf(state).height);
  const preview = useRef<HTMLSpanElement>(null);
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    // Several changes can arrive in one call, oldest first, so the last entry tells how it stands
    // now.
    const observer = new IntersectionObserver((entries) => setSeen(entries.at(-1)!.isIntersecting));
    observer.observe(preview.current!);
    return () => observer.disconnect();
  }, []);
  // The cast is needed because CSSProperties knows no custom properties. A slide of 1920 by 1080
  // gives a ratio of about 1.78.
  const size = { '--slide-ratio': width / height, '--slide-width': width } as CSSProperties;
  return (
    <span ref={preview} className="scene-thumbnail-preview" style={size}>
      {isSeen && <ThumbnailPicture slideId={slideId} />}
    </span>
  );
}
