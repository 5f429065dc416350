/** A frame as it is drawn while things move: without everything that takes long and is only missed at rest. */
import type { PageFrame } from './page-frame.ts';

export function movingForm({ shutter: _shutter, ...frame }: PageFrame): PageFrame {
  const { renderEffects: _effects, ...camera } = frame.camera;
  const nodes = frame.nodes.map((node) =>
    node.type === 'floor' && node.reflection.strength > 0
      ? { ...node, reflection: { ...node.reflection, strength: 0 } }
      : node,
  );
  return { ...frame, camera, nodes };
}
