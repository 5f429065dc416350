/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { spaceAfter, spaceBefore, spaced, quote, valueWithUnit } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Takes the platform's words and returns the eleven sections named in this type, under the same
 * keys. Fixed texts, including those with a platform word inside, are put together while this
 * function runs; entries that need a label, number or color are functions called later. The result
 * therefore belongs to the platform it was built for, and another platform needs another call.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => {
  // Supplies the words for clicking, double-clicking and dragging in the hints below. They differ
  // by platform, so a hint takes them from here instead of spelling them out: on macOS, for
  // instance, the word for dragging is 拖移.
  const verbs = platformVerbs(words.mac);
  // In the hints, inputRow pairs an input with what it does. The input is either one text or a
  // list, as in ['shift', verbs.drag], where a key is held during a pointer action.
  return {
    propertyControls: {
      mixed: '多种',
      // The label may be Chinese or Latin, and a space belongs only beside Latin letters or
      // digits, as in 撤销移动 against 撤消 3D 旋转. The label touches Chinese text on its left here and a
      // full stop on its right, so just the left side goes through the helper.
      chooseInfo: (label) => `选取${spaceBefore(label)}。`,
      // The verb comes first in this entry and the two after it, so the label's left side is the
      // one that needs the spacing decision.
      increase: (label) => `增大${spaceBefore(label)}`,
      decrease: (label) => `减小${spaceBefore(label)}`,
      reset: (label) => `还原${spaceBefore(label)}`,
    },
    numberField: {
      // The label leads here and 滑块 follows, so the spacing moves to the label's right side. Using
      // spaceBefore would leave a Latin label stuck to the Chinese word.
      slider: (label) => `${spaceAfter(label)}滑块`,
      seconds: '秒',
      minutes: '分钟',
      // Joining value and unit is left to one helper, which resetDefault uses as well, so a value
      // reads the same in the field and in the hint about its default.
      withUnit: (written, unit) => valueWithUnit(written, unit),
      // The space before the value is written out because the value follows Chinese text; the
      // joint between the value and its unit is still the helper's business.
      resetDefault: (written, unit) => `使用默认值 ${valueWithUnit(written, unit)}。`,
    },
    colorPicker: {
      default: '默认',
      custom: '自定义',
      // The locale is named here because percentText is shared by the languages and has to be told
      // which one it writes for.
      opacityAfterName: (opacity) => percentText(opacity, 'zh-hans'),
      // The opacity brings its own leading space, so without one nothing trails behind the color.
      // Label 填充, color 红色 and opacity 50% give 填充：红色 50%; an empty or absent opacity gives 填充：红色.
      // The full-width colon needs no space after it.
      buttonName: (label, color, opacity) => `${label}：${color}${opacity ? ` ${opacity}` : ''}`,
      button: {
        // The label opens the sentence, so only its right side meets Chinese text.
        info: (label) => `${spaceAfter(label)}的颜色。`,
        rows: [inputRow(words.secondaryClickStart, `${words.standard.copy}、粘贴或在各处更改`)],
      },
      themeColors: {
        label: '主题颜色',
        info: '随主题变化的颜色。',
        rows: [inputRow(words.secondaryClickStart, '在各处更改某种颜色')],
      },
      // The color's name stands between 更改 and 颜色, with Chinese on both sides, so both sides are
      // handled at once by spaced.
      change: (color) => `更改${spaced(color)}颜色…`,
      themeColor: {
        // The scheme's name comes first and 配色方案 follows it, which leaves the right side to space.
        scheme: (scheme) => `${spaceAfter(scheme)}配色方案`,
        brand: '品牌颜色',
        // The sentence names the scheme before the role, the reverse of the argument order.
        // Swapping the two in a call would still give a fluent sentence, but about the wrong
        // color. Each name has Chinese on both sides, hence spaced for both.
        schemeInfo: (role, scheme) => `更改使用${spaced(scheme)}配色方案的每张幻灯片上的${spaced(role)}颜色。`,
        // A brand color's name is set in quotation marks, which already part it from the Chinese
        // around it, so no spacing helper is used.
        brandInfo: (color) => `更改每个配色方案中的${quote(color)}。`,
      },
      back: { label: (name) => `返回${spaceBefore(name)}`, info: '停止更改主题颜色。' },
      saturation: { label: '饱和度', info: '更鲜艳或更灰。' },
      brightness: { label: '亮度', info: '更亮或更暗。' },
      hue: { label: '色相', info: '颜色在色轮上的位置。' },
      opacity: { label: '不透明度', info: '让颜色变得透明。' },
      hex: { label: '十六进制', info: '六位数；如果还要设定不透明度，则为八位数。', opaqueInfo: '六位数。' },
      percent: { label: '不透明度百分比', info: '不透明度，从 0 到 100。' },
      eyedropper: words.mac
        ? { label: '从屏幕上拾取颜色', info: '使用屏幕上任意一点的颜色。' }
        : { label: '从此窗口中拾取颜色', info: '使用此窗口中任意一点的颜色。' },
      actions: { label: '颜色操作', info: `${words.standard.copy}或粘贴颜色。` },
      copy: `${words.standard.copy}颜色`,
      paste: '粘贴颜色',
      noColor: `无法粘贴颜色。请先${words.standard.copy}颜色或其十六进制代码。`,
      swatches: {
        label: '色板',
        info: '随此演示文稿保存的颜色。',
        rows: [inputRow(verbs.drag, '重新排序'), inputRow(words.secondaryClickStart, '替换或移除它')],
        // The number is printed as given, with nothing added, so the caller passes the number the
        // reader should see and not an index from zero. A number after Chinese takes a plain
        // space: 3 gives 色板 3.
        color: (number) => `色板 ${number}`,
        add: '保存当前颜色',
        addInfo: '把颜色添加到此演示文稿的色板。',
        addReason: '请先选取要保存的颜色。',
        replace: '替换为当前颜色',
        moveLeft: '向左移动',
        moveRight: '向右移动',
        remove: '移除',
      },
      // Same pattern as the slider's name: the label first, then the kind of control, with the
      // space decided on the label's right.
      picker: (label) => `${spaceAfter(label)}选择器`,
    },
    fill: {
      color: { withDefault: (color) => `${color}（默认）` },
      fill: '填充',
      colorLabel: '颜色',
      noOverride: '默认',
      none: '无',
      mode: {
        label: '填充模式',
        info: '一种颜色或渐变。',
        solid: '纯色',
        solidInfo: '一种颜色。',
        gradient: '渐变',
        gradientInfo: '相互混合的颜色。',
      },
      text: { color: '颜色', mode: '文本填充', modeInfo: '一种颜色或渐变。' },
      colorControls: { info: '填充的颜色。' },
      line: {
        length: { label: '长度', info: '渐变的长度。' },
        centerX: { label: '中心 X', info: '水平中心。0% 为左边缘。' },
        centerY: { label: '中心 Y', info: '垂直中心。0% 为上边缘。' },
      },
      gradient: {
        type: {
          label: '渐变类型',
          short: '类型',
          info: '线性或径向。',
          linear: '线性',
          linearInfo: '沿一条线混合的颜色。',
          radial: '径向',
          radialInfo: '从中心向外混合的颜色。',
        },
        angle: { label: '角度', ariaLabel: '角度 °', info: '渐变的方向。' },
        editOnCanvas: {
          label: '在画布上编辑',
          info: `在画布上显示渐变线或渐变中心以便${verbs.drag}。`,
          rows: [
            inputRow(`${verbs.drag}一端`, '转动并拉伸它'),
            inputRow(`${verbs.drag}菱形`, '移动整条线'),
            inputRow(['shift', verbs.drag], '以 45° 为单位转动'),
          ],
          centerRows: [inputRow(`${verbs.drag}中心`, '移动它')],
        },
        form: {
          label: '渐变形状',
          info: '渐变是拉伸来适合对象，还是保持圆形。',
          rows: [inputRow('椭圆', '拉伸来适合对象'), inputRow('圆形', '保持圆形')],
          ellipse: '椭圆',
          circle: '圆形',
        },
        stops: {
          heading: '色标',
          reverse: { label: '反转渐变', info: '反转颜色的顺序。' },
          add: {
            label: '添加色标',
            title: '添加色标',
            info: '在最宽的间隔中间添加一个色标。',
            rows: [inputRow(`${verbs.click}色条`, '在该处添加一个')],
          },
          remove: {
            // Takes the same count as the handle's name, so that 移除色标 2 and 色标 2 speak of one and
            // the same stop. The number is printed unchanged.
            label: (number) => `移除色标 ${number}`,
            title: '移除色标',
            info: '移除所选色标。',
            lastReason: '渐变至少需要两个色标。',
          },
          track: {
            label: '添加色标',
            title: '渐变颜色',
            info: `${verbs.click}可添加色标。`,
            rows: [inputRow(`${verbs.doubleClick}手柄`, '编辑它的颜色')],
          },
          // The base form of a stop's name. The handle's title, the remove button and the position
          // field repeat this wording, so a change here has to be made in those texts too.
          stop: (number) => `色标 ${number}`,
          handle: {
            // Reads exactly like the stop's own name, so the hint over a handle and the name of
            // its stop agree.
            title: (number) => `色标 ${number}`,
            info: `${verbs.drag}可移动。`,
            rows: [inputRow(verbs.doubleClick, '编辑它的颜色')],
          },
          color: '颜色',
          position: {
            label: '位置',
            // The number sits between Chinese words and so has a written space on both sides. The
            // percent sign at the end tells the unit, since the number in the field is read apart
            // from it: stop 2 gives 色标 2 的位置 %.
            ariaLabel: (number) => `色标 ${number} 的位置 %`,
            info: '在渐变上的位置。',
          },
        },
      },
    },
    stroke: {
      lines: {
        label: '线条',
        info: '线条的绘制方式。',
        style: '线条样式',
        styleInfo: '实线、虚线、点线或无。',
        color: '线条颜色',
        colorInfo: '线条的颜色。',
        width: '线条粗细',
        widthInfo: '线条的粗细，以像素为单位。',
      },
      objects: {
        label: '描边',
        info: '围绕对象的线条。',
        style: '描边样式',
        styleInfo: '实线、虚线、点线或无。',
        color: '描边颜色',
        colorInfo: '描边的颜色。',
        width: '描边粗细',
        widthInfo: '描边的粗细，以像素为单位。',
      },
      styles: { none: '无', solid: '实线', dashed: '虚线', dotted: '点线' },
      drawing: {
        color: '描边颜色',
        mode: '描边填充',
        modeInfo: '一种颜色或渐变。',
        colorInfo: '描边的颜色。',
      },
    },
    textStyle: {
      weights: {
        thin: '极细',
        extraLight: '特细',
        light: '细体',
        regular: '常规',
        medium: '中等',
        semibold: '半粗体',
        bold: '粗体',
        extraBold: '特粗',
        black: '黑体',
      },
      cases: { none: '按键入的内容', upper: '全部大写', lower: '全部小写', capitalize: '首字母大写' },
      bullets: { disc: '● 圆点', circle: '○ 圆圈', square: '▪ 方块' },
    },
    imageEffects: {
      shadow: { info: '沿图像边缘的阴影。' },
    },
    shadow: {
      label: '阴影',
      dropInfo: '对象后面的阴影。',
      size: {
        label: '大小',
        ariaLabel: '阴影大小',
        info: '阴影超出边缘的距离。',
        resetInfo: '使用默认值，即字体大小的两倍。',
      },
      spread: {
        label: '扩展',
        ariaLabel: '阴影扩展',
        info: '阴影在变淡之前保持实色的部分。',
      },
      offset: { label: '偏移', ariaLabel: '阴影偏移', info: '阴影的距离。' },
      angle: { label: '角度', ariaLabel: '阴影角度', info: '阴影的方向。270° 为正下方。' },
      color: { label: '颜色', info: '阴影的颜色。' },
      opacity: { label: '不透明度', ariaLabel: '阴影不透明度', info: '阴影的不透明度。' },
    },
    imageAdjust: {
      title: '调整',
      exposure: { label: '曝光', ariaLabel: '曝光 %', info: '变亮或变暗。' },
      contrast: { label: '对比度', ariaLabel: '对比度 %', info: '增大或减小对比度。' },
      saturation: { label: '饱和度', ariaLabel: '饱和度 %', info: '让颜色更浓或更淡。' },
      temperature: { label: '色温', ariaLabel: '色温 %', info: '更暖或更冷。' },
    },
    crop: {
      zoom: {
        label: '缩放',
        info: '图像或视频在裁剪范围内的大小。',
        rows: [
          inputRow(`在裁剪范围内${verbs.drag}`, '移动图像或视频'),
          inputRow(`${verbs.drag}标签`, '以小幅度更改缩放'),
        ],
        // The scale is inserted as it comes, with no rounding, so the caller decides on the
        // decimals: 1.5 gives 1.5 倍, while 1.3333333 would be shown in full.
        valueText: (scale) => `${scale} 倍`,
        resetInfo: '把缩放还原为 1×。',
      },
    },
    interpolation: {
      curve: {
        title: '插值曲线',
        info: '数值进入此关键帧的方式。',
        rows: [inputRow(`${verbs.drag}手柄`, '调整曲线形状')],
      },
      // Both coordinates are inserted unrounded, x before y: 0.25 and 0.1 give 起始手柄 0.25, 0.1. The
      // comma is the plain one with a space, which keeps the pair reading as coordinates and not
      // as a Chinese list.
      startHandleAt: (x, y) => `起始手柄 ${x}, ${y}`,
      // Has the same form as the start handle, and only the first word tells the two apart, so the
      // texts should change together.
      endHandleAt: (x, y) => `结束手柄 ${x}, ${y}`,
      spring: { title: '弹簧', info: '数值进入此关键帧的方式。' },
      choices: {
        hold: '保持',
        linear: '线性',
        easeIn: '缓入',
        easeOut: '缓出',
        easeInOut: '缓入缓出',
        smooth: '平滑',
        anticipate: '预备',
        overshoot: '过冲',
        anticipateOvershoot: '预备并过冲',
        bounce: '弹跳',
        elastic: '弹性',
        spring: '弹簧',
        custom: '自定义曲线',
      },
      rows: [
        inputRow('保持', '在结束时跳变'),
        inputRow('线性', '匀速'),
        inputRow('缓入', '慢速开始'),
        inputRow('缓出', '慢速结束'),
        inputRow('缓入缓出', '慢速开始和结束'),
        inputRow('平滑', '两端慢速，中间匀速'),
        inputRow('预备', '先回拉'),
        inputRow('过冲', '越过后再返回'),
        inputRow('预备并过冲', '先回拉，再越过'),
        inputRow('弹跳', '弹跳至停止'),
        inputRow('弹性', '来回摆动'),
        inputRow('弹簧', '弹动到位'),
      ],
      customRows: [inputRow('自定义曲线', '你自己的曲线')],
    },
  };
};
