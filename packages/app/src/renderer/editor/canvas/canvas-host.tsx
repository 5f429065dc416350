/** The canvas as a component of the page around it. It is made once; another slide is a call, not a new canvas. */
import { useLayoutEffect, useRef } from 'react';
import './canvas.css';
import './overlays/crop.css';
import './overlays/path.css';
import './overlays/space.css';
import './presence/presence.css';
import { createCanvas } from './create-canvas.ts';
import type { CanvasPorts } from './ports.ts';

/** @param props the ports that stand when it is mounted count as long as it is there */
export function CanvasHost(props: CanvasPorts): React.JSX.Element {
  const container = useRef<HTMLDivElement>(null);
  const ports = useRef(props);
  useLayoutEffect(() => {
    const canvas = createCanvas(container.current!, ports.current);
    return () => canvas.dispose();
  }, []);
  return <div ref={container} className="materialized-canvas" data-focus-scope="objects" />;
}
