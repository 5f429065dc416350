/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the Chinese inspector texts for 3D from one set of platform words. One call works out the
 * platform's verbs, then returns a single object whose six sections carry labels, hints and choice
 * rows; nothing is kept between calls. Nearly everything is constant text, and the verb for
 * clicking enters only the sentences that ask the reader to finish animating first. Names of
 * choices are repeated where another text needs them: the light types stand in both the rows and
 * `types`, and hints quote choices such as “整个模型”. A renamed choice therefore has to change in
 * each of those places.
 */
export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = (words) => {
  // `words.mac` selects the verbs before the object is built, since the `baseOnly` and `atStep`
  // sentences insert `verbs.click` the moment the literal is evaluated. A finished object
  // therefore keeps the wording of the platform it was made for, and another platform needs a
  // fresh call. The position hints do not branch here: X, Y and Z each carry four ready sentences,
  // for a plain distance, a direction that turns with a parent, a direction the parent has set,
  // and a mixed selection, and the reader of the object picks one.
  const verbs = platformVerbs(words.mac);
  return {
    space: {
      x: {
        label: 'X',
        info: '到幻灯片左边缘的距离。',
        parentedInfo: 'X 会让对象沿一个方向移动，该方向随父级或父节点转动。',
        freedInfo: 'X 会让对象沿父级设定的方向移动。',
        mixedInfo: 'X 可能让每个对象沿不同的方向移动。有父级时，该方向随父级或父节点转动。',
      },
      y: {
        label: 'Y',
        info: '到幻灯片下边缘的距离。',
        parentedInfo: 'Y 会让对象沿一个方向移动，该方向随父级或父节点转动。',
        freedInfo: 'Y 会让对象沿父级设定的方向移动。',
        mixedInfo: 'Y 可能让每个对象沿不同的方向移动。有父级时，该方向随父级或父节点转动。',
      },
      z: {
        label: 'Z',
        info: '到幻灯片的距离。正值朝向你。',
        parentedInfo: 'Z 会让对象沿一个方向移动，该方向随父级或父节点转动。',
        freedInfo: 'Z 会让对象沿父级设定的方向移动。',
        mixedInfo: 'Z 可能让每个对象沿不同的方向移动。有父级时，该方向随父级或父节点转动。',
      },
      position: '位置',
      width: { label: '宽度', info: '阴影捕捉器的宽度。' },
      height: { label: '高度', info: '阴影捕捉器的高度。平放时，它的高度朝你的方向延伸。' },
      orientation: {
        label: '朝向',
        info: '阴影捕捉器在旋转之前所朝的方向。',
        y: 'Y',
        z: 'Z',
        rows: [inputRow('Y', '平放并朝上'), inputRow('Z', '像墙一样竖立并朝向你')],
      },
      rotation: '旋转',
      xRotation: { info: '绕水平轴旋转。正值会让顶部靠近你。' },
      zRotation: { label: '旋转 Z', info: '在幻灯片平面内旋转。正值为逆时针。' },
      scale: '缩放',
      scaleAxis: {
        x: { label: 'X', info: '沿宽度拉伸或压缩模型。负值会产生镜像。' },
        y: { label: 'Y', info: '沿高度拉伸或压缩模型。负值会产生镜像。' },
        z: { label: 'Z', info: '沿深度拉伸或压缩模型。负值会产生镜像。' },
      },
      relations: '关系',
      parent: {
        label: '父级',
        info: '它所跟随移动的模型或灯光。选取“无”时，它会独自移动。',
        none: '无',
      },
      parentNode: {
        label: '父节点',
        info: '它所跟随移动的节点。选取“整个模型”时，它会随整个模型移动。',
        wholeModel: '整个模型',
      },
      squashAndStretch: {
        label: '挤压与拉伸',
        mode: {
          label: '模式',
          info: '模型在缩放时何时保持体积。',
          rows: [
            inputRow('严格', '始终保持体积'),
            inputRow('等比', '模型均匀缩放时保持体积'),
            inputRow('单轴', '仅自由轴缩放时保持体积'),
          ],
        },
        volume: { label: '体积', info: '要保持的体积。为 1 时，是模型在自身缩放下的体积。' },
        strength: {
          label: '强度',
          info: '模型保持体积的强度。为 0 时，此约束没有效果。',
        },
        remove: { label: '移除“挤压与拉伸”', info: '移除此约束及其关键帧。' },
        strict: '严格',
        uniform: '等比',
        singleAxis: '单轴',
        baseOnly: `请先${verbs.click}“完成动画制作”，再更改模式、自由轴和体积。`,
      },
      freeAxis: { label: '自由轴', info: '你所缩放的轴。另外两个轴会拉伸或压缩以保持体积。' },
      castShadow: { label: '投射阴影', info: '在地板、阴影捕捉器和模型上投射阴影。' },
      shadowColor: { label: '阴影颜色', info: '它所捕捉的阴影的颜色。' },
      reflection: {
        label: '反射',
        info: '地板反射其上方 3D 对象的强度。为 0% 时不反射任何内容。',
      },
      roughness: { label: '粗糙度', info: '反射的模糊程度。' },
      reach: {
        label: '范围',
        info: '3D 对象在地板上方多高处仍会显示在反射中。越高的部分，反射越淡。',
      },
      catcher: {
        title: '阴影捕捉器',
        info: '一个只显示落在其上的阴影的平面。它会遮住后面的 3D 对象。',
      },
      floor: {
        title: '地板',
        info: '一个无边无际的水平面，只显示其上的阴影和反射。它会遮住下方的 3D 对象。',
      },
      camera: { z: { label: 'Z', info: '到幻灯片的距离。越远，3D 对象越小。' } },
      target: {
        title: '目标点',
        x: { label: 'X', info: '摄像机看向幻灯片水平方向的哪个位置。' },
        y: { label: 'Y', info: '摄像机看向幻灯片垂直方向的哪个位置。' },
        z: { label: 'Z', info: '摄像机看向幻灯片前方多远处。负值为幻灯片后方。' },
        add: { label: '添加目标点', info: '让摄像机在移动时始终对准一个点。' },
        remove: {
          label: '移除目标点',
          info: '移除目标点及其关键帧。摄像机会恢复自己的旋转。',
        },
        baseOnly: `请先${verbs.click}“完成动画制作”，再添加或移除目标点。`,
      },
    },
    light: {
      type: {
        label: '类型',
        info: '灯光照射的方式。',
        rows: [
          inputRow('点光', '向所有方向照射'),
          inputRow('平行光', '从一个方向照射整个场景'),
          inputRow('聚光', '以锥形照射'),
          inputRow('面光', '从一个平面形状照射'),
        ],
        baseOnly: `请先${verbs.click}“完成动画制作”，再更改类型。`,
      },
      types: { point: '点光', directional: '平行光', spot: '聚光', area: '面光' },
      color: { label: '颜色', info: '灯光的颜色。' },
      intensity: {
        label: '强度',
        info: '灯光发出的光量，以瓦为单位。',
        directionalInfo: '灯光在任何距离处的亮度。',
      },
      lightRadius: { label: '灯光半径', info: '灯光的大小。灯光越大，投射的阴影越柔和。' },
      lightAngle: { label: '灯光角度', info: '灯光的大小。灯光越大，投射的阴影越柔和。' },
      coneAngle: { label: '锥角', info: '聚光锥形的宽度。' },
      falloffAngle: { label: '衰减角度', info: '锥形边缘内侧渐弱部分的宽度。' },
      shape: { label: '形状', info: '灯光的形状。', rectangle: '矩形', disc: '圆盘' },
      sizeX: { label: '大小 X', info: '灯光的宽度。灯光越大，投射的阴影越柔和。' },
      sizeY: { label: '大小 Y', info: '灯光的高度。' },
      target: {
        x: '灯光指向幻灯片水平方向的哪个位置。',
        y: '灯光指向幻灯片垂直方向的哪个位置。',
        z: '灯光指向幻灯片前方多远处。负值为幻灯片后方。',
      },
      addTarget: '让灯光在移动时始终对准一个点。',
      removeTarget: '移除目标点及其关键帧。灯光会恢复自己的旋转。',
    },
    constraints: {
      title: '约束',
      add: {
        label: '添加约束',
        info: '添加一个约束，让模型转向目标或在缩放时保持体积。',
      },
      baseOnly: `请先${verbs.click}“完成动画制作”，再添加或移除约束。`,
    },
    aim: {
      title: '瞄准',
      remove: { label: '移除“瞄准”', info: '移除此约束及其关键帧。' },
      node: {
        label: '节点',
        info: '转向目标的节点。选取“整个模型”时，整个模型都会转向。',
        wholeModel: '整个模型',
      },
      target: {
        label: '目标',
        info: '要转向的摄像机、模型或灯光。',
        missingReason: '该目标不在这张幻灯片上。请选取另一个目标。',
      },
      targetNode: {
        label: '目标节点',
        info: '要转向的目标的节点。选取“整个模型”时，会转向整个目标。',
        wholeModel: '整个模型',
      },
      axis: {
        label: '轴',
        info: '指向目标的轴。模型朝向 Z。',
        choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
      },
      strength: {
        label: '强度',
        info: '节点或模型转向目标的程度。为 0 时，此约束没有效果。',
      },
      baseOnly: `请先${verbs.click}“完成动画制作”，再更改节点、目标、目标节点和轴。`,
    },
    position: {
      title: '位置',
      add: {
        info: '添加一个约束，让摄像机随模型或灯光移动。',
        noTarget: '请先在幻灯片上添加模型或灯光。',
      },
      undoName: '位置约束',
      remove: { label: '移除“位置”', info: '移除此约束及其关键帧。' },
      target: {
        label: '目标',
        info: '摄像机所跟随的模型或灯光。',
        missingReason: '该目标不在这张幻灯片上。请选取另一个目标。',
      },
      targetNode: {
        label: '目标节点',
        info: '摄像机所跟随的节点。选取“整个模型”时，会跟随整个模型。',
        wholeModel: '整个模型',
      },
      axes: { label: '轴向', info: '摄像机在哪些轴上跟随目标。' },
      offset: {
        label: '相对于目标',
        info: '摄像机与目标的距离等于它与幻灯片中心的设定距离。关闭时，摄像机会移到目标处。',
      },
      strength: {
        label: '强度',
        info: '摄像机跟随目标的强度。为 0 时，此约束没有效果。',
      },
      spring: {
        label: '弹簧',
        info: '滞后跟随目标的移动，然后稳定下来。如果两张幻灯片的摄像机都用弹簧跟随同一目标，它们之间的“滚动”过渡会让幻灯片随摄像机移动。',
      },
      dampingRatio: {
        label: '阻尼',
        info: '为 100% 时，摄像机不会来回摆动就稳定下来。阻尼越小，过冲越多。',
      },
      response: { label: '响应', info: '时间越短，弹动越快。' },
      baseOnly: `请先${verbs.click}“完成动画制作”，再更改目标、目标节点、轴向、“相对于目标”和弹簧。`,
    },
    scene: {
      title: '3D 场景',
      row: {
        camera: '选择摄像机。它的焦距、位置和运动模糊在“摄像机”标签上。',
        light: '选择灯光。它的颜色、强度和位置在“灯光”标签上。',
      },
      addLight: {
        label: '添加灯光',
        info: '添加点光、平行光、聚光或面光。它从 1,000 像素外照向幻灯片的中心。',
      },
      world: {
        title: '世界',
        environment: {
          label: '环境',
          info: '从四面八方照亮场景并显示在反射中的内容。选取“颜色”时，由一种颜色均匀照亮场景。',
          maps: { studio: '工作室', 'photo-studio': '摄影棚', loft: '阁楼', sky: '天空', sunset: '日落' },
          atStep: `请先${verbs.click}“完成动画制作”，再更改环境。在这里，你可以切换到“颜色”再切换回来。`,
        },
        intensity: {
          label: '强度',
          info: '来自场景四周的光的亮度。为 0 时不添加任何光。',
        },
        color: { label: '颜色', info: '来自场景四周的光的颜色。' },
        rotation: {
          label: '旋转',
          info: '环境的光和反射绕场景转动的角度。',
          colored: '颜色会从各个方向均匀照亮场景。请选取另一个环境来转动光。',
        },
      },
    },
  };
};
