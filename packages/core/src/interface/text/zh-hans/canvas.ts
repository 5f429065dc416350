/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, spaceAfter, spaceBefore, spaced, list, morePeople } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the texts for the canvas. Mouse verbs and key names vary by platform, so rows and
 * sentences take them from `verbs` and `words`. Modifiers such as 'command' and 'option' go to
 * inputRow as identifiers, and nothing here turns them into the names of other keys. Labels put
 * the object's name into the sentence, while titles mostly do without it.
 */
export const canvasText: Section<'canvas'> = (words) => {
  // The drag verb is used before “可”, after “无法” and after directions such as “向上”, so a
  // replacement has to fit all of these.
  const verbs = platformVerbs(words.mac);
  return {
    canvas: {
      // `extra` is the number after the plus sign, and `further` counts the people who aren't
      // named. With 5, three names and 2, the text is “+5” and a list of four items, the last one
      // from the imported morePeople, not from this entry. The names are spread into a new array,
      // so the caller's array stays as it was. Nothing here checks that the numbers agree.
      morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, morePeople(further)] : names)}`,
      slide: {
        title: '幻灯片',
        info: `${verbs.drag}可选择对象。`,
        // Without a title, or with an empty one, the colon goes too: slide 3 is “幻灯片 3”, and with
        // a title “幻灯片 3：” and the title.
        label: (number, title) => `幻灯片 ${number}${title ? `：${title}` : ''}`,
        // Uses the number alone, so the label works before a title is known.
        loading: (number) => `幻灯片 ${number}，正在载入`,
      },
      object: {
        info: `${verbs.drag}可移动。`,
        editing: `${verbs.drag}可选择文本。`,
        readOnly: `${verbs.click}可选择。`,
        tilted: `倾斜的群组中的对象无法${verbs.drag}。请用箭头键移动它，或在“排列”标签上设定其位置和大小。`,
      },
      placement: {
        text: {
          info: `${verbs.click}可键入，${verbs.drag}可设定宽度。`,
          rows: [
            inputRow(`${verbs.click}文本框`, '编辑它'),
            inputRow(['option', verbs.drag], '从中心绘制'),
            inputRow(['command', verbs.drag], '忽略参考线'),
            inputRow(words.return, '添加在中心'),
          ],
        },
        shape: {
          info: `${verbs.click}可放置，${verbs.drag}可绘制。`,
          rows: [
            inputRow(['shift', verbs.drag], '宽度和高度相等'),
            inputRow(['option', verbs.drag], '从中心绘制'),
            inputRow(['command', verbs.drag], '忽略参考线'),
            inputRow(words.return, '添加在中心'),
          ],
        },
        icon: {
          info: `${verbs.click}可放置，${verbs.drag}可绘制。`,
          rows: [
            inputRow(['shift', verbs.drag], '不约束比例'),
            inputRow(['option', verbs.drag], '从中心绘制'),
            inputRow(['command', verbs.drag], '忽略参考线'),
            inputRow(words.return, '添加在中心'),
          ],
        },
        line: {
          info: `${verbs.click}可放置，${verbs.drag}可绘制。`,
          rows: [
            inputRow(['shift', verbs.drag], '保持 45° 的倍数'),
            inputRow(['command', verbs.drag], '忽略对齐'),
            inputRow(words.return, '添加在中心'),
          ],
          connectRows: [
            inputRow(['shift', verbs.drag], '保持 45° 的倍数'),
            inputRow(['command', verbs.drag], '忽略对齐'),
            inputRow(words.return, '连接所选对象'),
          ],
        },
      },
      drawing: {
        pen: {
          info: `${verbs.click}可放置点，${verbs.drag}可绘制曲线。`,
          rows: [
            inputRow(`${verbs.click}第一个点`, '闭合路径'),
            inputRow([words.return, words.or, words.keyCaps.escape], '完成但不闭合'),
            inputRow(words.delete, '移除最后一个点'),
          ],
        },
        pencil: {
          info: `${verbs.drag}可手绘。`,
          rows: [inputRow(words.keyCaps.escape, '取消绘制')],
        },
      },
      cameraTools: {
        label: '摄像机',
        move: { title: '移动摄像机', info: `${verbs.drag}可上下或左右移动幻灯片的摄像机。` },
        dolly: { title: '推拉摄像机', info: `${verbs.drag}可前后移动幻灯片的摄像机。` },
        orbit: { title: '环绕摄像机', info: `${verbs.drag}可让幻灯片的摄像机绕它所看的点转动。` },
      },
      objectTools: {
        label: '变换',
        reasons: {
          floor: '地板只能上下移动。',
          target: `要旋转灯光，请${verbs.drag}它的十字准线。`,
          lightSize: '只有面光才有大小。',
        },
        move: { title: '移动工具', info: '在所选内容上显示箭头来移动它。' },
        rotate: { title: '旋转工具', info: '在所选内容上显示圆环来旋转它。' },
        scale: { title: '缩放工具', info: '在所选内容上显示手柄来缩放它。' },
      },
      historyTools: {
        label: `${words.standard.undo}和${words.standard.redo}`,
        undo: {
          info: `${words.standard.undo}你的上一次更改。`,
          rows: [commandRow('undo', words.standard.undo)],
          nothing: `没有可${words.standard.undo}的更改。`,
        },
        redo: {
          info: `${words.standard.redo}你${words.standard.undo}的上一次更改。`,
          rows: [commandRow('redo', words.standard.redo)],
          nothing: `没有可${words.standard.redo}的更改。`,
        },
      },
      space: {
        rows: [inputRow(['shift', verbs.drag], '添加到所选内容'), inputRow([words.keyCaps.space, verbs.drag], '平移')],
        toolRows: [
          commandRow('move-tool', '移动工具'),
          commandRow('rotate-tool', '旋转工具'),
          commandRow('scale-tool', '缩放工具'),
        ],
      },
      manipulator: {
        moveView: { title: '在屏幕上移动', info: `${verbs.drag}可在屏幕上上下或左右移动。` },
        aim: { title: '瞄准灯光', info: `${verbs.drag}可让灯光瞄准 3D 对象或地板。` },
        aimRows: [inputRow(['command', verbs.drag], '移动灯光而不转动它')],
        offView: '此灯光不在视野中。缩小画布可看到它的手柄。',
        behindCamera: '此灯光在摄像机后方。请在检查器中编辑它。',
        moveRows: [inputRow(['shift', verbs.drag], '以 10 像素为单位移动')],
        rotateRows: [inputRow(['shift', verbs.drag], '以 45° 为单位转动')],
        scaleRows: [inputRow(['shift', verbs.drag], '以 10% 为单位缩放')],
        moveAxis: { title: (axis) => `沿 ${axis} 移动`, info: `${verbs.drag}可移动。` },
        moveAxisEndOn: {
          // For an axis that points along the line of sight, where a drag can't follow the arrow
          // on screen. Here dragging down brings the object nearer.
          title: (axis) => `沿 ${axis} 移动`,
          info: `向下${verbs.drag}会让它靠近你，向上${verbs.drag}会让它远离你。`,
        },
        moveAxisEndOnAbove: {
          // The same title as the entry above with the directions exchanged: here dragging up
          // brings the object nearer. Swapping the two entries would give wrong instructions
          // without any error.
          title: (axis) => `沿 ${axis} 移动`,
          info: `向上${verbs.drag}会让它靠近你，向下${verbs.drag}会让它远离你。`,
        },
        movePlane: { title: (plane) => `在 ${plane} 平面内移动`, info: `${verbs.drag}可移动。` },
        rotateAxis: { title: (axis) => `绕 ${axis} 旋转`, info: `${verbs.drag}可旋转。` },
        rotateView: { title: '在屏幕上旋转', info: `${verbs.drag}可绕视线旋转。` },
        rotateFree: { title: '自由旋转', info: `${verbs.drag}可向任何方向旋转。` },
        scaleAxis: { title: (axis) => `沿 ${axis} 缩放`, info: `${verbs.drag}可缩放。` },
        scaleAxisEndOn: {
          // Scaling has a single end-on text, with up for larger and down for smaller, where
          // moving needs two.
          title: (axis) => `沿 ${axis} 缩放`,
          info: `向上${verbs.drag}可放大，向下${verbs.drag}可缩小。`,
        },
        scalePlane: { title: (plane) => `在 ${plane} 平面内缩放`, info: `${verbs.drag}可缩放。` },
        scaleCenter: {
          title: '均匀缩放',
          info: `向右${verbs.drag}可放大，向左${verbs.drag}可缩小。`,
        },
      },
      editText: (object) => `编辑${spaceBefore(object)}`,
      imageStatus: {
        label: '图像尚未生成',
        info: '请选择该图像。它的提示词和“生成”在“媒体”标签上。',
      },
      textModelStatus: {
        label: '3D 模型不同步',
        info: '请选择该文本。只有 Agent 能根据它的文字和字体制作新的 3D 模型。',
      },
      overflow: {
        title: '此文本超出了文本框。',
        fitInfo: '让文本框适合文本。',
        path: '路径的两端隐藏了此文本的一部分。请缩短文本或加长路径。',
        onPath: {
          title: '路径的两端隐藏了此文本的一部分。',
          // The object's name comes last, after a full-width colon, so it needs no spacing helper
          // and a long name can't split the sentence. The other labels of this group are built the
          // same way.
          label: (object) => `显示文本路径设置：${object}`,
        },
        counter: {
          marked: '此数字超出了它的框。',
          title: '字体大小保持不变。',
          label: (object) => `让框适合数字：${object}`,
        },
        // Names the action of the button, while `label` below names the problem, so the two can't
        // stand in for each other.
        fit: (object) => `让文本框适合文本：${object}`,
        label: (object) => `文本放不下：${object}`,
        letters: {
          // States the problem for the marked object; `choose` states the remedy and asks for a
          // font that has the characters.
          title: (object) => `缺少文字：${object}`,
          choose: (object) => `选取包含这些文字的字体：${object}`,
          info: '此演示文稿中没有包含全部这些文字的字体。',
          chooseInfo: '此演示文稿中没有包含全部这些文字的字体。请在主题的字体中选取一种包含它们的字体。',
        },
        hidden: {
          slide: '幻灯片的边缘隐藏了此文本的一部分。请把它移到幻灯片上。',
          tooLarge: '幻灯片的边缘隐藏了此文本的一部分。请减小字体大小，或选择文本较小的布局。',
          cell: '此表格中有单元格隐藏了其文本的一部分。',
          column: '此表格中有一列太窄，使一个单词或数字断成两行。请加宽该列。',
          label: (object) => `文本部分隐藏：${object}`,
        },
      },
      playVideo: {
        play: '播放视频',
        pause: '暂停视频',
        info: '在幻灯片上播放或暂停视频。选择其他内容时，视频会停止。',
      },
      editLink: {
        label: (linkText) => `编辑链接：${linkText}`,
        title: '编辑链接…',
        info: '显示链接的设置，以便更改、移除或打开链接。',
      },
      tableTrack: {
        // The number is printed as given, so it has to count from 1 to match what people see: 3
        // with 'column' gives “调整第 3 列的大小”. A kind other than 'column' is worded as a row.
        label: (kind, number) => `调整第 ${number} ${kind === 'column' ? '列' : '行'}的大小`,
        // A column is measured by its width and a row by its height, so the noun changes along
        // with the measure word.
        title: (kind, number) => (kind === 'column' ? `第 ${number} 列的宽度` : `第 ${number} 行的高度`),
        // Has to be called although it takes nothing, since it is a function and not a string.
        info: () => `${verbs.drag}可调整大小。`,
        columnRows: [inputRow(['shift', verbs.drag], '保持表格的宽度')],
        rowRows: [inputRow(['shift', verbs.drag], '保持表格的高度')],
      },
      spacing: {
        // `paragraph` is text that describes the paragraph, not a bare number: no “第” or measure
        // word is added here.
        label: (paragraph) => `调整${spaced(paragraph)}之前的间距`,
        title: '间距',
        info: `${verbs.drag}可同时更改所有间距。`,
      },
      motionPath: {
        label: '弯曲运动路径',
        title: '运动路径',
        info: '对象移动所沿的路径。',
        rows: [inputRow(`${verbs.drag}圆点`, '弯曲它')],
      },
      handles: {
        nw: '左上角',
        n: '上边缘',
        ne: '右上角',
        e: '右边缘',
        se: '右下角',
        s: '下边缘',
        sw: '左下角',
        w: '左边缘',
      },
      resize: {
        // The handle comes second in the arguments but first in the sentence. It is inserted
        // without spacing, which suits the phrases in `handles` above: “左上角” gives “从左上角调整…的大小”.
        label: (object, handle) => `从${handle}调整${spaced(object)}的大小`,
        title: (isGroup) => (isGroup ? '调整群组大小' : '调整对象大小'),
        info: `${verbs.drag}可调整大小。`,
        rows: [
          inputRow(['shift', verbs.drag], '约束或不约束比例'),
          inputRow(['option', verbs.drag], '从中心调整大小'),
          inputRow(['command', verbs.drag], '忽略参考线'),
        ],
        textRows: [
          inputRow(`${verbs.doubleClick}底边`, '让高度适合文本'),
          inputRow(`${verbs.doubleClick}侧边`, '让宽度适合文本'),
        ],
        generatingInfo: '图像生成期间，比例保持不变。',
        generatingRows: [inputRow(['command', verbs.drag], '忽略参考线')],
        groupInfo: `${verbs.drag}可调整大小。字体大小和描边粗细保持不变。`,
        groupRows: [
          inputRow(['shift', verbs.drag], '保持比例'),
          inputRow(['option', verbs.drag], '从中心调整大小'),
          inputRow(['command', verbs.drag], '忽略参考线'),
        ],
        groupScale: {
          title: '缩放群组',
          info: `${verbs.drag}可缩放。字体大小和描边粗细也会缩放。`,
          rows: [
            inputRow(['shift', verbs.drag], '调整大小但不缩放'),
            inputRow(['option', verbs.drag], '从中心缩放'),
            inputRow(['command', verbs.drag], '忽略参考线'),
          ],
        },
        selection: {
          // A selection of several objects has no single name, so this label takes the handle
          // alone.
          label: (handle) => `从${handle}调整所选内容的大小`,
          title: '调整所选内容大小',
          info: `${verbs.drag}可一起调整这些对象的大小。字体大小和描边粗细保持不变。`,
        },
        objectScale: {
          title: '缩放对象',
          info: `${verbs.drag}可缩放它及其文本。`,
          rows: [inputRow(['option', verbs.drag], '从中心缩放'), inputRow(['command', verbs.drag], '忽略参考线')],
        },
      },
      rotate: {
        label: (object) => `旋转${spaceBefore(object)}`,
        title: (isGroup) => (isGroup ? '旋转群组' : '旋转对象'),
        // The centre is mentioned for a group because its objects turn around the group's centre
        // together, not each around its own.
        info: (isGroup) => (isGroup ? `${verbs.drag}可绕群组的中心旋转。` : `${verbs.drag}可旋转。`),
        rows: [inputRow(['shift', verbs.drag], '以 45° 为单位转动'), inputRow(['command', verbs.drag], '自由转动')],
      },
      anchor: {
        label: (object) => `移动${spaced(object)}的锚点`,
        title: '锚点',
        info: '对象旋转和缩放的中心。',
        rows: [inputRow(['command', verbs.drag], '自由放置')],
      },
      starPoints: {
        label: '调整星形角数',
        title: '星形角数',
        info: '星形的角数，从 3 到 20。',
        rows: [inputRow(`顺时针${verbs.drag}`, '增加角'), inputRow(`逆时针${verbs.drag}`, '减少角')],
      },
      speechBubbleTail: {
        label: '移动对话气泡的尾部',
        title: '对话气泡尾部',
        info: `${verbs.drag}可更改对话气泡的指向。`,
      },
      bend: {
        label: '调整弯曲',
        title: '弯曲',
        info: '线条偏离直线的程度。',
        rows: [inputRow(['command', verbs.drag], '忽略对齐')],
      },
      path: {
        midpoint: {
          // The new point goes between this point and the next one, so the label names the point
          // before the gap: 2 means after the second point.
          label: (point) => `在第 ${point} 个点之后添加一个点`,
          title: '线段中点',
          info: `${verbs.drag}可添加一个平滑点。`,
          rows: [inputRow(['command', verbs.drag], '添加一个角点')],
        },
        handle: {
          // The side is told apart because a point can have two handles, and their labels would
          // otherwise be the same. A side other than 'in' is worded as outgoing.
          label: (side, point) => `移动第 ${point} 个点的${side === 'in' ? '传入' : '传出'}手柄`,
          title: '曲线手柄',
          info: `${verbs.drag}可弯曲曲线。`,
          rows: [inputRow(['option', verbs.drag], '只弯曲这一侧')],
        },
        point: {
          // The contour is named just when it is given, and it comes first although it is the
          // second argument: 4 and 2 give “第 2 条轮廓的第 4 个点”. Without a contour the label is “第 4
          // 个点”.
          label: (point, contour) => `${contour === undefined ? '' : `第 ${contour} 条轮廓的`}第 ${point} 个点`,
          title: '路径点',
          info: `${verbs.drag}可移动。`,
          rows: [inputRow(verbs.doubleClick, '将它变为角点')],
          cornerRows: [inputRow(verbs.doubleClick, '将它变为平滑点'), inputRow(['option', verbs.drag], '拉出曲线手柄')],
        },
      },
      endpoint: {
        // An end other than 'start' is worded as the end point.
        label: (line, end) => `移动${spaced(line)}的${end === 'start' ? '起点' : '终点'}`,
        title: '连接端点',
        info: `${verbs.drag}到对象上可连接，${verbs.drag}开可断开。`,
        rows: [inputRow(['shift', verbs.drag], '保持 45° 的倍数'), inputRow(['command', verbs.drag], '忽略对齐')],
      },
      // This entry is itself the function, not an object with a label, and it returns two
      // sentences: what is being cropped and how the arrow keys act. The keys move the picture or
      // video inside the crop, so the noun follows `kind`.
      crop: (object, kind) => `${spaceAfter(object)}的裁剪。用箭头键可移动${kind === 'video' ? '视频' : '图像'}。`,
      cropTrim: {
        // The object closes the phrase here, so it takes spaceBefore, while the resize label has
        // text after the object and takes spaced.
        label: (object, handle) => `从${handle}裁剪${spaceBefore(object)}`,
        title: '裁剪',
        info: `${verbs.drag}可裁剪。`,
        rows: [inputRow(['shift', verbs.drag], '保持比例'), inputRow(['option', verbs.drag], '从中心裁剪')],
      },
      readout: {
        // Readouts pass their numbers through readoutNumber with this language's code, so that the
        // entries here can't drift apart in their number format. Two spaces keep X and Y apart.
        position: (x, y) => `X ${readoutNumber(x, 'zh-hans')}  Y ${readoutNumber(y, 'zh-hans')}`,
        // A guide has one coordinate, so a single letter is shown; an axis other than 'x' is
        // labelled Y.
        guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'zh-hans')}`,
        size: (width, height) => `${readoutNumber(width, 'zh-hans')} × ${readoutNumber(height, 'zh-hans')}`,
        // The degree sign follows the number without a space, unlike “px” below.
        angle: (degrees) => `${readoutNumber(degrees, 'zh-hans')}°`,
        // A bare number without a unit, unlike `pixels` below, so the two look different for the
        // same distance.
        gap: (distance) => readoutNumber(distance, 'zh-hans'),
        pixels: (distance) => `${readoutNumber(distance, 'zh-hans')} px`,
        // Counts points, as on a path, and isn't a type size. A count goes through groupedNumber,
        // where the measurements above use readoutNumber.
        points: (count) => `${groupedNumber(count)} 个点`,
      },
      objectMenu: { pasteHere: '粘贴到此处' },
      gradient: {
        start: { label: '移动渐变的起点', title: '渐变起点' },
        line: { label: '移动渐变', title: '渐变线' },
        end: { label: '移动渐变的终点', title: '渐变终点' },
        center: { label: '移动渐变的中心', title: '渐变中心' },
        lineInfo: `${verbs.drag}可移动渐变。`,
        endInfo: `${verbs.drag}可移动这一端。`,
        centerInfo: `${verbs.drag}可移动中心。`,
        endRows: [inputRow(['shift', verbs.drag], '以 45° 为单位转动')],
      },
    },
  };
};
