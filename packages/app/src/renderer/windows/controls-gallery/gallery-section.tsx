import type { ReactNode } from 'react';

export interface ControlsGallerySectionProps {
  readonly title: string;
  readonly disabled?: boolean;
  /** The class around the controls; empty for none. */
  readonly stack?: string;
  readonly children: ReactNode;
}

/** Controls as they stand in the inspector, under a title. */
export function ControlsGallerySection({
  title,
  disabled = false,
  stack = 'scene-style-inspector',
  children,
}: ControlsGallerySectionProps) {
  return (
    <section className="controls-gallery-section">
      <h2>{title}</h2>
      <div className="scene-inspector-body controls-gallery-body">
        <fieldset className="scene-inspector-content" disabled={disabled}>
          {stack ? <div className={stack}>{children}</div> : children}
        </fieldset>
      </div>
    </section>
  );
}
