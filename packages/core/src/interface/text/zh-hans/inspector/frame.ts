/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { groupedNumber, spaceAfter, quote, spaced, spaceBefore } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the parts of the inspector that do not belong to one medium: heading, tab descriptions,
 * arranging, geometry, slide settings, texts for a mixed selection and the names of properties.
 * The builder receives the platform words, derives verbs from them and returns one object whose
 * keys are exactly those listed in the type. Most entries are fixed strings; the functions insert
 * a count, title, label or name at the moment of display. Which spacing helper a function uses
 * depends on which side of the inserted word touches Chinese text.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = (words) => {
  // The verbs fill in the hints about connecting a line's end, finishing an animation before
  // changing motion blur, and moving the anchor point. These are ordinary strings, completed while
  // the section is built, so the platform cannot change afterwards within the same object.
  const verbs = platformVerbs(words.mac);
  // `section` holds functions that build texts from any title, while `sections` holds the titles
  // themselves; the two keys are easy to confuse. Some reasons quote a label found elsewhere in
  // this object: `fitToSlideReasons.constrained` names “约束比例”, which is the label of
  // `constrainProportions`. Change such a label and its quotation together, or the reason will
  // point at a control the user cannot see. Keys such as `top-left` or `shadow-catcher` are
  // identifiers and are not translated.
  return {
    heading: {
      slide: '幻灯片',
      // One form covers every count, because 对象 has no plural and the measure word 个 stays the
      // same: a count of 3 reads 3 个对象. The space before 个 is written in the template and
      // separates the digits from the Chinese text.
      objects: (count) => `${groupedNumber(count)} 个对象`,
      // The name stands first, so just its end meets Chinese text; that is why the helper for the
      // following side is used and not `spaced`.
      properties: (name) => `${spaceAfter(name)}的属性`,
      slideProperties: '幻灯片属性',
      objectActions: {
        label: '对象操作',
        info: '把对象还原为主题的值。',
        addInfo: '把对象添加到其布局。',
      },
      // Chooses the heading for an inspector with nothing selected. Permission to add is tested
      // first, so `noSlides` matters only when `canAdd` is true: (true, true) asks to add a slide,
      // (true, false) offers adding or selecting, and (false, true) and (false, false) both give
      // the same neutral statement.
      noSelection: (canAdd, noSlides) => {
        // Comes before the other texts because both of them suggest adding a slide, which would be
        // pointless advice to someone who cannot add one.
        if (!canAdd) return '没有可显示的幻灯片。';
        // With no slides at all there is nothing to select, so the text drops 选择 and leaves adding
        // as the single way forward.
        return noSlides ? '添加一张幻灯片。' : '添加或选择一张幻灯片。';
      },
      issues: '问题',
    },
    noCanvas: '请先在画布上显示幻灯片。',
    tabs: {
      style: { label: '样式', info: '填充、描边、效果和不透明度。' },
      text: { label: '文本', info: '字体、大小、颜色和间距。' },
      media: { label: '媒体', info: '文件、裁剪和缩放模式。' },
      audio: { label: '音频', info: '音量、淡入淡出、循环和修剪。' },
      'web-video': { label: '网络视频', info: '视频及其载入时间。' },
      animate: { label: '动画', info: '过渡和步骤。' },
      arrange: { label: '排列', info: '位置、大小、旋转和顺序。' },
      space: {
        model: {
          style: '不透明度、阴影和替代文本。',
          arrange: '位置、旋转、缩放、关系和约束。',
        },
        'shadow-catcher': { style: '阴影颜色和不透明度。', arrange: '位置、旋转、大小和朝向。' },
        floor: { style: '阴影颜色、不透明度和反射。', arrange: '位置。' },
      },
      codePicture: { media: '代码、颜色和替代文本。' },
      spaces: {
        style: '不透明度；如果你能更改的每个对象都有，还有“投射阴影”或“阴影颜色”。',
        arrange: '位置；如果你能更改的每个对象都有，还有旋转和缩放。',
      },
      slide: { label: '幻灯片', info: '布局和背景。' },
      camera: { label: '摄像机', info: '焦距、位置、目标点、运动模糊和渲染效果。' },
      light: { label: '灯光', info: '类型、颜色、强度、形状、位置、目标点和关系。' },
      presentation: { label: '演示文稿', info: '主题、幻灯片大小、音轨和默认值。' },
    },
    section: {
      // The title is put through `quote` here, which sets it apart as the name of a section inside
      // a running sentence. Pass the bare title, without quotation marks.
      toggleInfo: (title) => `显示或隐藏${quote(title)}设置。`,
      // Here the title sits between 更多 and 设置, so it meets Chinese text on both sides and goes
      // through `spaced`. It is not quoted, unlike in toggleInfo, because this is a short label
      // and not a sentence.
      more: (title) => `更多${spaced(title)}设置`,
    },
    sections: { text: '文本', code: '代码', effects: '效果', background: '背景' },
    words: { mixed: '多种', none: '无', useDefault: '使用默认值' },
    arrange: {
      constrainProportions: {
        label: '约束比例',
        info: '调整大小时保持比例。',
        generatingReason: '群组中有图像正在生成时，不能更改群组的比例。',
        forcedReason: '带有旋转对象或曲线的群组不能更改比例。',
      },
      fitToSlideInfo: '填满幻灯片。',
      fitToSlideReasons: {
        constrained: '“约束比例”打开时，群组不能拉伸来填满幻灯片。',
        generating: '图像在生成期间不能拉伸来填满幻灯片，包含它的群组也不能。',
        members: '带有旋转对象或曲线的群组不能拉伸来填满幻灯片。',
        fills: '所选内容已填满幻灯片。',
        line: '线条不能填满幻灯片。',
        audio: '音频不能填满幻灯片。',
      },
      fitFrameToText: { label: '让文本框适合文本', info: '让文本框与其文本一样高。' },
      connection: {
        label: '连接线',
        info: '把线条设为直线、曲线或肘形连接线。',
        rows: [inputRow(`把端点${verbs.drag}到对象上`, '连接到该对象')],
        straight: '直线',
        curved: '曲线',
        elbow: '肘形',
        startObject: { label: '起点连接到', info: '对象移动时，线条的起点始终连在该对象上。' },
        endObject: { label: '终点连接到', info: '对象移动时，线条的终点始终连在该对象上。' },
      },
      align: {
        title: '对齐',
        label: '对齐和分布',
        info: '单个对象与幻灯片对齐，多个对象相互对齐。',
        rows: [inputRow('分布', '让三个或更多对象均匀分布'), inputRow('…', '匹配主要对象的大小')],
      },
      matchSize: { label: '匹配大小', alreadyMatching: '大小已经匹配。' },
      // Distinguishes two minimums: 2 gives 两, and any other value gives 三. So a least of 2 reads
      // 请先选择两个或更多对象。 and a least of 3, the number the distribute row asks for, reads 请先选择三个或更多对象。
      // Before the measure word 个 Chinese uses 两, not 二, so the number cannot simply be inserted
      // as a digit name. A further minimum would need a word of its own here.
      tooFew: (least) => `请先选择${least === 2 ? '两' : '三'}个或更多对象。`,
      alreadyThere: '所选内容已在那里。',
      layer: '图层',
      order: { label: '顺序', info: '把所选内容移到其他对象的前面或后面。' },
      objectState: '对象状态',
      lock: '锁定',
      unlock: '解锁',
      show: '显示',
      hide: '隐藏',
      hiddenInfo: '在动画的此刻，隐藏的对象不会显示在画布上，演示和导出时也不显示。',
    },
    geometry: {
      x: 'X',
      y: 'Y',
      edgeInfo: {
        x: '幻灯片左边缘到对象外框左边缘的距离。对象可能经过旋转，或绘制在该外框以外。',
        y: '幻灯片上边缘到对象外框上边缘的距离。对象可能经过旋转，或绘制在该外框以外。',
      },
      width: '宽',
      height: '高',
      sizeInfo: { width: '对象外框的宽度。', height: '对象外框的高度。' },
      startX: 'X1',
      startY: 'Y1',
      endX: 'X2',
      endY: 'Y2',
      endInfo: {
        startX: '幻灯片左边缘到线条起点的距离。线条可能绘制在该点以外。',
        startY: '幻灯片上边缘到线条起点的距离。线条可能绘制在该点以外。',
        endX: '幻灯片左边缘到线条终点的距离。线条可能绘制在该点以外。',
        endY: '幻灯片上边缘到线条终点的距离。线条可能绘制在该点以外。',
      },
      transform: '变换',
      threeD: '3D',
      angle: {
        label: '旋转',
        info: '在幻灯片平面内旋转。正值为顺时针。',
      },
      scale: {
        label: '缩放',
        info: '缩放，但不重新排列文本。',
        x: { label: '缩放 X', info: '沿宽度拉伸或压缩，但不重新排列文本。' },
        y: { label: '缩放 Y', info: '沿高度拉伸或压缩，但不重新排列文本。' },
        constrain: { label: '约束比例', info: '缩放时保持比例。' },
      },
      flip: { label: '翻转', info: '镜像所选内容。文字仍可正常阅读。' },
      tiltX: { label: '倾斜 X', info: '绕水平轴旋转。正值会让顶部远离你。' },
      tiltY: { label: '倾斜 Y', info: '向侧面旋转。正值会让左侧靠近你。' },
      rotationX: { label: '旋转 X' },
      rotationY: { label: '旋转 Y', info: '向侧面旋转。正值会让左侧靠近你。' },
      focalLength: {
        label: '焦距',
        info: '在设定摄像机的 Z 之前，焦距越短，3D 对象的透视越夸张。设定 Z 之后，焦距越短，对象越小。',
      },
      lensShift: { label: '镜头偏移', info: '摄像机镜头向上偏移的距离。' },
      motionBlur: {
        title: '运动模糊',
        on: {
          info: '仅在导出的影片中让移动的 3D 对象变模糊。',
          baseOnly: `请先${verbs.click}“完成动画制作”，再打开或关闭运动模糊。`,
        },
        shutter: { label: '快门', info: '快门保持打开的时间，以帧为单位。时间越长越模糊。' },
        shutterPosition: {
          label: '快门位置',
          info: '每一帧落在快门打开期间的哪个位置。',
          choices: { start: '从帧开始', center: '以帧为中心', end: '到帧结束' },
        },
        samples: {
          label: '采样',
          info: '每一帧绘制 3D 对象的次数。采样越多，模糊越平滑，导出越慢。',
        },
      },
      renderEffects: {
        title: '渲染效果',
        globalIllumination: {
          label: '全局光照',
          info: '让被照亮的 3D 表面把光反射到附近的表面上。',
        },
        ambientOcclusion: {
          label: '环境光遮蔽',
          info: '在 3D 表面彼此靠近的地方减弱世界的光，并让地板或阴影捕捉器在有物体立于其上的地方变暗。',
        },
        distance: { label: '距离', info: '表面之间相距多远时仍会影响彼此的光。' },
      },
      anchorPoint: {
        title: '锚点',
        x: { label: '锚点 X', info: '旋转和缩放的中心。0% 为左边缘。' },
        y: { label: '锚点 Y', info: '旋转和缩放的中心。0% 为上边缘。' },
        edit: { label: '编辑锚点', info: `在幻灯片上显示锚点以便${verbs.drag}。` },
        done: { label: '完成', info: '停止编辑锚点。' },
      },
    },
    slide: {
      settings: '幻灯片设置',
      changeLayout: '更改布局…',
      resetToLayoutUnavailable: '所选幻灯片都没有自己的配色方案，也没有对其布局对象的更改。',
      editLayout: { label: '编辑布局', info: '为使用此布局的每张幻灯片编辑布局。' },
      scheme: '配色方案',
      schemeInfo: '每张所选幻灯片使用主题的哪个配色方案。',
      skip: {
        label: '演示或导出时跳过',
        title: '跳过幻灯片',
        info: '在演示和导出中略过每张所选幻灯片。',
      },
      background: {
        image: '图像',
        chooseImage: {
          title: '选取图像',
          info: '用图像填充背景。',
          choose: '选取…',
          replace: { label: '替换…', title: '替换' },
        },
        removeThemeImage: '移除图像。填充会保留。',
        opacity: {
          label: '图像不透明度',
          ariaLabel: '图像不透明度 %',
          info: '让图像淡入背景颜色。',
        },
        position: {
          label: '焦点',
          ariaLabel: '背景图像的焦点',
          info: '图像的哪一部分保持可见。',
          positions: {
            center: '居中',
            top: '上',
            bottom: '下',
            left: '左',
            right: '右',
            'top-left': '左上',
            'top-right': '右上',
            'bottom-left': '左下',
            'bottom-right': '右下',
          },
          custom: '自定义',
        },
        applyToAll: { info: '在每张幻灯片上使用此背景。', multipleInfo: '请先选择一张幻灯片。' },
        resetBackground: {
          label: '还原背景',
          info: '在每张所选幻灯片上使用布局的背景。',
          unavailable: '所选幻灯片都没有自己的背景。',
        },
      },
    },
    selection: {
      // The label follows 的 and is closed by a full stop, so its front is the one side that meets
      // a Chinese word, hence spaceBefore. With the label 宽度 the sentence says that the field
      // shows the width of each selected object.
      numberInfo: (label) => `每个所选对象的${spaceBefore(label)}。`,
      resetInfo: '使用每个对象的默认值。',
      // Gives the same sentence as numberInfo for the same label. They are separate entries, so a
      // change of wording has to be made in both if they are to stay alike.
      selectInfo: (label) => `每个所选对象的${spaceBefore(label)}。`,
      shadowApart: 'VelMora 无法同时更改所选对象的阴影。请只选择平面文本、只选择 3D 文本，或只选择其他对象。',
      colorInfo: '每个所选对象的颜色。',
      fillInfo: '每个所选对象的填充。',
    },
    placeholder: {
      use: { label: '用作占位符', info: '使用此布局的每张幻灯片都会在此框中显示自己的内容。' },
    },
    textModel: {
      stale: '3D 模型与文字或字体已不相符。',
      askAgentInfo: '让 Agent 制作与文字和字体相符的新 3D 模型。',
    },
    kind: {
      shape: { label: '形状', ariaLabel: '形状种类', info: '它是哪种形状。' },
      icon: {
        label: '图标',
        // The icon name is inserted unchanged, without translation or a spacing helper. The
        // full-width colon already sets it off: a name of star reads 图标：star.
        named: (iconName) => `图标：${iconName}`,
        info: '用图标库中的图标替换此图标。新图标没有替代文本。',
        keyedInfo: '用图标库中的图标替换此图标。',
      },
    },
    propertyNames: {
      width: '宽度',
      height: '高度',
      positionX: '位置 X',
      positionY: '位置 Y',
      positionZ: '位置 Z',
      scaleX: '缩放 X',
      scaleY: '缩放 Y',
      scaleZ: '缩放 Z',
      tilt: '倾斜',
      squashAndStretch: '挤压与拉伸',
      aim: '瞄准',
      aimStrength: '瞄准强度',
      squashAndStretchStrength: '挤压与拉伸强度',
      positionStrength: '位置强度',
      squashAndStretchVolume: '挤压与拉伸体积',
      parentInverse: '父级逆矩阵',
      castShadow: '投射阴影',
      lightType: '灯光类型',
      intensity: '强度',
      coneAngle: '锥角',
      falloffAngle: '衰减角度',
      lightRadius: '灯光半径',
      lightAngle: '灯光角度',
      size: '灯光大小',
      sizeX: '灯光大小 X',
      sizeY: '灯光大小 Y',
      shadowColor: '阴影颜色',
      target: '目标点',
      targetX: '目标点 X',
      targetY: '目标点 Y',
      targetZ: '目标点 Z',
      textModel: '3D 模型',
      latex: 'LaTeX',
      mermaid: 'Mermaid',
      offsetX: '偏移 X',
      offsetY: '偏移 Y',
      offset: '偏移',
      visible: '可见性',
      verticalAlign: '垂直对齐',
      pathOffset: '路径偏移',
      textColor: '文本颜色',
      textStrokeColor: '文本描边颜色',
      textStrokeWeight: '文本描边粗细',
      cropZoom: '裁剪缩放',
      cropX: '焦点 X',
      cropY: '焦点 Y',
      arrowDirection: '箭头方向',
      tailX: '尾部 X',
      tailY: '尾部 Y',
      path: '路径',
      repeaterPositionX: '重复器位置 X',
      repeaterPositionY: '重复器位置 Y',
      repeaterRotation: '重复器旋转',
      repeaterScale: '重复器缩放',
      enterProgress: '进入进度',
      exitProgress: '退出进度',
      columnWidths: '列宽',
      rowHeights: '最小行高',
      chartType: '图表类型',
      generatedImage: '生成的图像',
      poster: '封面',
    },
  };
};
