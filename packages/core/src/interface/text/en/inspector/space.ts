/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import { inputRow } from '../../entry-shapes.ts';

/**
 * Takes no platform words, so the wording is the same on every platform. The result has one
 * top-level key per group of controls, and the groups repeat inner keys such as `target`,
 * `strength` and `baseOnly` with different wording. A sentence therefore has to be read from its
 * own group: `aim.target` may be a camera, model or light, while `position.target` may be a model
 * or light. Each `baseOnly` lists the controls that wait for “Done animating”, so its list has to
 * change together with them.
 */
export function inspectorSpaceText() {
  // Some words occur twice and have to stay equal. The names in `squashAndStretch.mode.rows`
  // return as `strict`, `uniform` and `singleAxis`, and those in `light.type.rows` return in
  // `light.types`. X, Y and Z have four explanations each, because under a parent a value no
  // longer measures a distance from the slide but moves along a turned direction; `mixedInfo`
  // covers several objects at once. In `aim.axis.choices` the keys use a plain hyphen, as in `-x`,
  // while the labels use a real minus sign, so the two can't be swapped.
  return {
    space: {
      x: {
        label: 'X',
        info: 'Distance from the slide’s left edge.',
        parentedInfo: 'X moves the object along a direction that turns with the parent or parent node.',
        freedInfo: 'X moves the object along a direction set by a parent.',
        mixedInfo:
          'X can move each object in a different direction. Under a parent, that direction turns with the parent or parent node.',
      },
      y: {
        label: 'Y',
        info: 'Distance from the slide’s bottom edge.',
        parentedInfo: 'Y moves the object along a direction that turns with the parent or parent node.',
        freedInfo: 'Y moves the object along a direction set by a parent.',
        mixedInfo:
          'Y can move each object in a different direction. Under a parent, that direction turns with the parent or parent node.',
      },
      z: {
        label: 'Z',
        info: 'Distance from the slide. Positive is toward you.',
        parentedInfo: 'Z moves the object along a direction that turns with the parent or parent node.',
        freedInfo: 'Z moves the object along a direction set by a parent.',
        mixedInfo:
          'Z can move each object in a different direction. Under a parent, that direction turns with the parent or parent node.',
      },
      position: 'Position',
      width: { label: 'Width', info: 'Width of the shadow catcher.' },
      height: { label: 'Height', info: 'Height of the shadow catcher. When it lies flat, its height runs toward you.' },
      orientation: {
        label: 'Orientation',
        info: 'Which way the shadow catcher faces before it’s rotated.',
        y: 'Y',
        z: 'Z',
        rows: [inputRow('Y', 'Lies flat facing up'), inputRow('Z', 'Stands as a wall facing you')],
      },
      rotation: 'Rotation',
      xRotation: { info: 'Turn about the horizontal axis. Positive turns the top toward you.' },
      zRotation: { label: 'Rotation Z', info: 'Turn in the slide’s plane. Positive turns counterclockwise.' },
      scale: 'Scale',
      scaleAxis: {
        x: { label: 'X', info: 'Stretch or squash the model along its width. Negative mirrors it.' },
        y: { label: 'Y', info: 'Stretch or squash the model along its height. Negative mirrors it.' },
        z: { label: 'Z', info: 'Stretch or squash the model along its depth. Negative mirrors it.' },
      },
      relations: 'Relations',
      parent: {
        label: 'Parent',
        info: 'The model or light it moves with. With “None”, it moves on its own.',
        none: 'None',
      },
      parentNode: {
        label: 'Parent node',
        info: 'The node it moves with. With “Whole model”, it moves with the model as a whole.',
        wholeModel: 'Whole model',
      },
      squashAndStretch: {
        label: 'Squash and stretch',
        mode: {
          label: 'Mode',
          info: 'When the model keeps its volume as it scales.',
          rows: [
            inputRow('Strict', 'Always keeps the volume'),
            inputRow('Uniform', 'Keeps the volume while the model scales evenly'),
            inputRow('Single axis', 'Keeps the volume while only the free axis scales'),
          ],
        },
        volume: { label: 'Volume', info: 'The volume to keep. At 1, it is the model’s volume at its own scale.' },
        strength: {
          label: 'Strength',
          info: 'How strongly the model keeps its volume. At 0, the constraint has no effect.',
        },
        remove: { label: 'Remove “Squash and stretch”', info: 'Remove this constraint and its keyframes.' },
        strict: 'Strict',
        uniform: 'Uniform',
        singleAxis: 'Single axis',
        baseOnly: 'Click “Done animating” to change the mode, free axis, and volume.',
      },
      freeAxis: { label: 'Free axis', info: 'The axis you scale. The other two stretch or squash to keep the volume.' },
      castShadow: { label: 'Cast shadow', info: 'Cast shadows on floors, shadow catchers, and models.' },
      shadowColor: { label: 'Shadow color', info: 'Color of the shadows it catches.' },
      reflection: {
        label: 'Reflection',
        info: 'How strongly the floor reflects the 3D objects above it. At 0%, it reflects nothing.',
      },
      roughness: { label: 'Roughness', info: 'Blur of the reflection.' },
      reach: {
        label: 'Reach',
        info: 'How high above the floor 3D objects still show in the reflection. The higher a part, the fainter its reflection.',
      },
      catcher: {
        title: 'Shadow catcher',
        info: 'A plane that shows only the shadows that fall on it. It hides the 3D objects behind it.',
      },
      floor: {
        title: 'Floor',
        info: 'An endless, level plane that shows only the shadows and reflections on it. It hides 3D objects below it.',
      },
      camera: { z: { label: 'Z', info: 'Distance from the slide. Farther makes 3D objects smaller.' } },
      target: {
        title: 'Point of interest',
        x: { label: 'X', info: 'How far across the slide the camera looks.' },
        y: { label: 'Y', info: 'How far up the slide the camera looks.' },
        z: { label: 'Z', info: 'How far in front of the slide the camera looks. Negative is behind it.' },
        add: { label: 'Add point of interest', info: 'Keep the camera aimed at one point as it moves.' },
        remove: {
          label: 'Remove point of interest',
          info: 'Remove the point of interest and its keyframes. The camera goes back to its own rotation.',
        },
        baseOnly: 'Click “Done animating” to add or remove the point of interest.',
      },
    },
    light: {
      type: {
        label: 'Type',
        info: 'How the light shines.',
        rows: [
          inputRow('Point', 'Shines in all directions'),
          inputRow('Directional', 'Shines from one direction across the scene'),
          inputRow('Spot', 'Shines in a cone'),
          inputRow('Area', 'Shines from a flat shape'),
        ],
        baseOnly: 'Click “Done animating” to change the type.',
      },
      types: { point: 'Point', directional: 'Directional', spot: 'Spot', area: 'Area' },
      color: { label: 'Color', info: 'Color of the light.' },
      intensity: {
        label: 'Intensity',
        info: 'How much light it gives, in watts.',
        directionalInfo: 'How bright the light is at any distance.',
      },
      lightRadius: { label: 'Light radius', info: 'Size of the light. A larger light casts softer shadows.' },
      lightAngle: { label: 'Light angle', info: 'Size of the light. A larger light casts softer shadows.' },
      coneAngle: { label: 'Cone angle', info: 'Width of the spot’s cone.' },
      falloffAngle: { label: 'Falloff angle', info: 'Width of the fade inside the cone’s edge.' },
      shape: { label: 'Shape', info: 'Shape of the light.', rectangle: 'Rectangle', disc: 'Disc' },
      sizeX: { label: 'Size X', info: 'Width of the light. A larger light casts softer shadows.' },
      sizeY: { label: 'Size Y', info: 'Height of the light.' },
      target: {
        x: 'How far across the slide the light points.',
        y: 'How far up the slide the light points.',
        z: 'How far in front of the slide the light points. Negative is behind it.',
      },
      addTarget: 'Keep the light aimed at one point as it moves.',
      removeTarget: 'Remove the point of interest and its keyframes. The light goes back to its own rotation.',
    },
    constraints: {
      title: 'Constraints',
      add: {
        label: 'Add constraint',
        info: 'Add a constraint that turns the model toward a target or keeps its volume as it scales.',
      },
      baseOnly: 'Click “Done animating” to add or remove constraints.',
    },
    aim: {
      title: 'Aim',
      remove: { label: 'Remove “Aim”', info: 'Remove this constraint and its keyframes.' },
      node: {
        label: 'Node',
        info: 'The node that turns toward the target. With “Whole model”, the whole model turns.',
        wholeModel: 'Whole model',
      },
      target: {
        label: 'Target',
        info: 'The camera, model, or light to turn toward.',
        missingReason: 'The target isn’t on this slide. Choose another target.',
      },
      targetNode: {
        label: 'Target node',
        info: 'The node of the target to turn toward. With “Whole model”, it turns toward the target as a whole.',
        wholeModel: 'Whole model',
      },
      axis: {
        label: 'Axis',
        info: 'The axis that points at the target. A model faces along Z.',
        choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
      },
      strength: {
        label: 'Strength',
        info: 'How far the node or model turns toward the target. At 0, the constraint has no effect.',
      },
      baseOnly: 'Click “Done animating” to change the node, target, target node, and axis.',
    },
    position: {
      title: 'Position',
      add: {
        info: 'Add a constraint that moves the camera with a model or light.',
        noTarget: 'Add a model or light to the slide first.',
      },
      undoName: 'Position constraint',
      remove: { label: 'Remove “Position”', info: 'Remove this constraint and its keyframes.' },
      target: {
        label: 'Target',
        info: 'The model or light the camera follows.',
        missingReason: 'The target isn’t on this slide. Choose another target.',
      },
      targetNode: {
        label: 'Target node',
        info: 'The node the camera follows. With “Whole model”, it follows the model as a whole.',
        wholeModel: 'Whole model',
      },
      axes: { label: 'Axes', info: 'The axes the camera follows the target on.' },
      offset: {
        label: 'Relative to target',
        info: 'The camera is as far from the target as it’s set from the slide’s center. Off, the camera moves to the target.',
      },
      strength: {
        label: 'Strength',
        info: 'How strongly the camera follows the target. At 0, the constraint has no effect.',
      },
      spring: {
        label: 'Spring',
        info: 'Trail the target’s moves and settle. In a “Scroll” between slides whose cameras follow the same target on a spring, the slides move with the camera.',
      },
      dampingRatio: {
        label: 'Damping',
        info: 'At 100%, the camera settles without going back and forth. With less damping, it overshoots more.',
      },
      response: { label: 'Response', info: 'A shorter time springs faster.' },
      baseOnly: 'Click “Done animating” to change the target, target node, axes, “Relative to target”, and spring.',
    },
    scene: {
      title: '3D scene',
      row: {
        camera: 'Select the camera. Its focal length, position, and motion blur are on the Camera tab.',
        light: 'Select the light. Its color, intensity, and position are on the Light tab.',
      },
      addLight: {
        label: 'Add light',
        info: 'Add a point, directional, spot, or area light. It shines on the slide’s center from 1,000 pixels away.',
      },
      world: {
        title: 'World',
        environment: {
          label: 'Environment',
          info: 'What lights the scene from all around and shows in reflections. With “Color”, one color lights the scene evenly.',
          maps: { studio: 'Studio', 'photo-studio': 'Photo studio', loft: 'Loft', sky: 'Sky', sunset: 'Sunset' },
          atStep: 'Click “Done animating” to change the environment. Here, you can switch to “Color” and back.',
        },
        intensity: {
          label: 'Intensity',
          info: 'How bright the light from all around the scene is. At 0, it adds none.',
        },
        color: { label: 'Color', info: 'Color of the light from all around the scene.' },
        rotation: {
          label: 'Rotation',
          info: 'How far the environment’s light and reflections turn around the scene.',
          colored: 'A color lights the scene evenly from every side. Choose another environment to turn the light.',
        },
      },
    },
  };
}
