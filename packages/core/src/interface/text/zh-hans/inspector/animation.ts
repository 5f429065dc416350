/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { groupedNumber, listingWords } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds four inspector sections: explanatory rows for how text is split and ordered, the settings
 * for text entering, the matching settings for text leaving, and the Animate tab. Fixed texts are
 * plain strings, settled when the builder runs. Texts that depend on a count, a name or a state
 * are functions, which the interface calls with the current value. The entering and leaving
 * sections mirror each other closely, so a wording change in one usually needs its counterpart in
 * the other.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = (words) => {
  // Picks the verbs for the pointer from the `mac` flag. In this section they are used just under
  // `enter.delivery`: in the row for paragraph-by-paragraph entry and in the label and info of
  // `firstParagraph`. Those strings are completed here once, so another platform needs another run
  // of the builder.
  const verbs = platformVerbs(words.mac);
  // Several words appear twice and must agree. The labels in `textMotion.order.rows` are the same
  // as those under `enter.order` and `exit.order`, for example 中间到两端 for `center-to-ends`.
  // Likewise each effect row starts with a name from `effects` or with `custom`: nine rows for
  // eight entering effects plus 自定义, eight rows for seven leaving effects plus 自定义. Renaming one
  // side alone would make the explanation describe a choice the user cannot find. The hyphenated
  // keys are identifiers, not text, and stay untranslated.
  return {
    textMotion: {
      basedOn: {
        rows: [
          inputRow('段落', '每个段落或列表项'),
          inputRow('单词', '每个单词'),
          inputRow('字符', '每个字母或表情符号'),
          inputRow('字符和空格', '空格也算在内'),
        ],
      },
      order: {
        rows: [
          inputRow('向前', '从第一个到最后一个'),
          inputRow('向后', '从最后一个到第一个'),
          inputRow('中间到两端', '从中间向外'),
          inputRow('两端到中间', '从两端向内'),
          inputRow('随机', '打乱顺序'),
        ],
      },
    },
    enter: {
      title: '进入',
      info: '让文本逐段、逐词或逐字符进入。',
      more: {
        label: '更多进入设置',
        info: '显示或隐藏每一部分的起始外观及其进入方式的设置。',
      },
      basedOn: { label: '依据', info: '依次进入的单位。', off: '关闭' },
      effect: {
        label: '效果',
        info: '每一部分进入的方式。',
        rows: [
          inputRow('直切', '在原位出现'),
          inputRow('淡化', '淡入'),
          inputRow('上升', '上升到位'),
          inputRow('落下', '落下到位'),
          inputRow('缩放', '由小变大'),
          inputRow('旋转', '旋转到位'),
          inputRow('模糊', '由模糊变清晰'),
          inputRow('划变', '划变显现'),
          inputRow('自定义', '从你设定的外观开始'),
        ],
        custom: '自定义',
        effects: {
          cut: '直切',
          fade: '淡化',
          rise: '上升',
          drop: '落下',
          scale: '缩放',
          rotate: '旋转',
          blur: '模糊',
          wipe: '划变',
        },
      },
      delivery: {
        label: '呈现方式',
        info: '段落进入的方式。',
        rows: [inputRow('一次全部', '在一个步骤中'), inputRow('逐段', `每${verbs.click}一次进入一段`)],
        allAtOnce: '一次全部',
        byParagraph: '逐段',
        duration: { label: '时长', info: '每个段落进入所需的时间。' },
        firstParagraph: {
          label: `第一段无需${verbs.click}`,
          info: `第一段随文本框或形状一起进入。从第二段开始需要${verbs.click}。`,
        },
      },
      offsetX: { label: '偏移 X', info: '每一部分开始时向右偏移的距离，以字体大小为单位。' },
      offsetY: { label: '偏移 Y', info: '每一部分开始时向下偏移的距离，以字体大小为单位。' },
      lookScale: {
        label: '起始缩放',
        info: '每一部分开始时的缩放。为 0 时，每一部分从无到有地放大。',
      },
      lookRotation: { label: '起始旋转', info: '每一部分开始时的角度。' },
      lookBlur: { label: '起始模糊', info: '每一部分开始时的模糊程度，以字体大小为单位。' },
      lookOpacity: { label: '起始不透明度', info: '每一部分开始时的不透明度。' },
      lookWipe: {
        label: '起始划变',
        info: '每一部分开始时显示多少。每一部分都使用对象的“划变角度”和“划变羽化”。',
      },
      ease: { label: '插值', info: '每一部分移动到位的方式。' },
      springDampingRatio: {
        label: '阻尼',
        ariaLabel: '进入插值的阻尼',
        info: '为 100% 时，各部分都不会过冲。阻尼越小，每一部分过冲越多。',
      },
      back: {
        label: '回拉',
        ariaLabel: '进入插值的回拉',
        info: '每一部分回拉或过冲的距离。',
      },
      amplitude: { label: '振幅', ariaLabel: '进入插值的振幅', info: '每一部分摆动的距离。' },
      bounciness: {
        label: '弹性',
        ariaLabel: '进入插值的弹性',
        info: '每一部分弹起的高度。',
      },
      graph: { title: '插值曲线', info: '每一时刻各部分移动到什么程度。' },
      fade: {
        label: '淡化',
        info: '淡化占移动的多少。淡化与移动同时开始，并遵循其插值。',
      },
      order: {
        label: '顺序',
        info: '哪一部分最先进入。',
        forward: '向前',
        backward: '向后',
        'center-to-ends': '中间到两端',
        'ends-to-center': '两端到中间',
        random: '随机',
      },
      seed: { label: '种子', info: '更改它可重新打乱顺序。' },
      spread: { label: '重叠', info: '同时移动的部分的数量。数量越多越柔和。' },
      pause: {
        label: '停顿',
        info: '文本在不同时开始的段落之间等待的时间。1 为一个部分开始到下一个部分开始的时间。',
      },
      progress: { label: '进度', ariaLabel: '进入进度 %', info: '文本进入到什么程度。' },
    },
    exit: {
      title: '退出',
      info: '让文本逐段、逐词或逐字符退出。',
      more: {
        label: '更多退出设置',
        info: '显示或隐藏每一部分的结束外观及其退出方式的设置。',
      },
      basedOn: { label: '依据', info: '依次退出的单位。', off: '关闭' },
      effect: {
        label: '效果',
        info: '每一部分退出的方式。',
        rows: [
          inputRow('直切', '在原位消失'),
          inputRow('淡化', '淡出'),
          inputRow('下沉', '下沉离开'),
          inputRow('上升', '上升离开'),
          inputRow('缩放', '缩小离开'),
          inputRow('旋转', '旋转离开'),
          inputRow('模糊', '由清晰变模糊'),
          inputRow('自定义', '以你设定的外观结束'),
        ],
        custom: '自定义',
        effects: {
          cut: '直切',
          fade: '淡化',
          sink: '下沉',
          rise: '上升',
          scale: '缩放',
          rotate: '旋转',
          blur: '模糊',
        },
      },
      offsetX: { label: '偏移 X', info: '每一部分结束时向右偏移的距离，以字体大小为单位。' },
      offsetY: { label: '偏移 Y', info: '每一部分结束时向下偏移的距离，以字体大小为单位。' },
      lookScale: { label: '结束缩放', info: '每一部分结束时的缩放。为 0 时，每一部分缩小至消失。' },
      lookRotation: { label: '结束旋转', info: '每一部分结束时的角度。' },
      lookBlur: { label: '结束模糊', info: '每一部分结束时的模糊程度，以字体大小为单位。' },
      lookOpacity: { label: '结束不透明度', info: '每一部分结束时的不透明度。' },
      lookWipe: {
        label: '结束划变',
        info: '每一部分结束时显示多少。每一部分都使用对象的“划变角度”和“划变羽化”。',
      },
      ease: { label: '插值', info: '每一部分移开的方式。' },
      springDampingRatio: {
        label: '阻尼',
        ariaLabel: '退出插值的阻尼',
        info: '为 100% 时，各部分都不会过冲。阻尼越小，每一部分过冲越多。',
      },
      back: {
        label: '回拉',
        ariaLabel: '退出插值的回拉',
        info: '每一部分回拉或过冲的距离。',
      },
      amplitude: { label: '振幅', ariaLabel: '退出插值的振幅', info: '每一部分摆动的距离。' },
      bounciness: {
        label: '弹性',
        ariaLabel: '退出插值的弹性',
        info: '每一部分弹起的高度。',
      },
      graph: { title: '插值曲线', info: '每一时刻各部分移动到什么程度。' },
      fade: {
        label: '淡化',
        info: '淡化占移动的多少。淡化与移动同时结束，并遵循其插值。',
      },
      order: {
        label: '顺序',
        info: '哪一部分最先退出。',
        forward: '向前',
        backward: '向后',
        'center-to-ends': '中间到两端',
        'ends-to-center': '两端到中间',
        random: '随机',
      },
      seed: { label: '种子', info: '更改它可重新打乱顺序。' },
      spread: { label: '重叠', info: '同时移动的部分的数量。数量越多越柔和。' },
      pause: {
        label: '停顿',
        info: '文本在不同时开始的段落之间等待的时间。1 为一个部分开始到下一个部分开始的时间。',
      },
      progress: { label: '进度', ariaLabel: '退出进度 %', info: '退出进行到什么程度。' },
    },
    animate: {
      // Chinese nouns do not change with number, so one sentence serves 1 and 20 alike and no
      // singular branch is needed. Zero has no special case either: a count of 0 still yields a
      // full sentence, so a caller with nothing to report should not ask for one.
      skippedLocked: (count) => `已跳过 ${groupedNumber(count)} 个锁定的对象。`,
      // Matches skippedLocked word for word except for 隐藏 in place of 锁定. Keep the two parallel,
      // since both report objects left out of the same kind of action.
      skippedHidden: (count) => `已跳过 ${groupedNumber(count)} 个隐藏的对象。`,
      addEffect: {
        label: '添加效果',
        info: '添加一个步骤，让所选内容进入、受到强调或退出。如果所选步骤中已有所选内容的进入或退出效果，同类的新效果会替换旧效果。',
        rows: {
          pulse: [inputRow('脉冲', '放大再缩回')],
          bounce: [inputRow('弹跳', '跳动')],
          blink: [inputRow('闪烁', '淡出再淡入')],
          spin: [inputRow('旋转', '旋转一圈')],
          preview: [inputRow('指向某个效果', '预览')],
        },
      },
      enter: { label: '进入' },
      emphasis: { label: '强调' },
      exit: { label: '退出' },
      action: {
        label: '添加动作',
        info: '把 3D 模型的一个动作添加到所选步骤中的播放头处。如果未选择步骤，则添加一个播放该动作的步骤。',
        rows: [inputRow('指向某个动作', '预览')],
      },
      clip: {
        action: { label: '动作', info: '片段播放的动作。' },
        start: { label: '片段开始', info: '在步骤开始多少秒后开始动作。' },
        loop: { label: '循环', info: '动作每次结束后重新播放。' },
        blendIn: { label: '融入', info: '动作融入所需的秒数。' },
        clipScale: {
          label: '片段缩放',
          info: '放慢或加快动作。为 2 时以半速播放。',
          stride: '动作的速度取决于模型移动的距离。',
        },
      },
      steps: '步骤',
      preview: {
        label: '预览',
        info: '在画布上播放所选步骤。如果列表中未选择步骤，则播放所选内容的第一个步骤；未选择对象时，播放幻灯片的第一个步骤。',
        stopInfo: '停止播放步骤。',
      },
      timing: { info: '步骤的关键帧显示在画布下方的时间线上。' },
      // Tells two causes apart. With `hasSteps` true, steps exist but none is chosen, so the text
      // asks the user to select one in the list; with false there is nothing to select, and the
      // text says the slide has no steps to play. Swapping the branches would send the user to an
      // empty list.
      noStep: (hasSteps) => (hasSteps ? '请先在列表中选择一个步骤。' : '这张幻灯片上没有步骤播放。'),
      addStep: { label: '添加步骤', info: '在所选步骤之后或末尾添加一个空步骤。' },
      slideTransition: '到下一张幻灯片的过渡',
      transitionPreview: {
        label: '预览过渡',
        info: '在画布上播放过渡。',
        stopInfo: '停止播放过渡。',
        skipped: '演示会跳过这张幻灯片，因此不会播放从它开始的过渡。',
        last: '演示在这张幻灯片之后结束，因此不会播放从它开始的过渡。',
        none: '请选取一个效果来预览到下一张幻灯片的过渡。',
      },
      effect: {
        label: '效果',
        info: '幻灯片切换到下一张的方式。',
        rows: [
          inputRow('延续', '把共有的对象移到新位置'),
          inputRow('推入、移入或揭开', '其中一张或两张幻灯片移过屏幕'),
          inputRow('滚动', '幻灯片移动时，下一张的第一个步骤就会开始'),
          inputRow('划变', '一条边逐渐露出下一张幻灯片'),
          inputRow('缩放', '下一张幻灯片从中心放大'),
          inputRow('颜色淡化', '先淡出到一种颜色，再淡入下一张幻灯片'),
        ],
        // Appends the marker to the effect name as given, so 划变 becomes 划变（默认）. The full-width
        // brackets bring their own spacing, which is why no space is added between name and
        // marker.
        presentationDefault: (effect) => `${effect}（默认）`,
        // The full-width quotation marks are part of the template, so the caller passes the bare
        // effect name. A name that already carried quotes would show them doubled.
        isDefault: (effect) => `此演示文稿的默认过渡是“${effect}”。`,
      },
      duration: { label: '时长', ariaLabel: '时长（秒）', info: '过渡所需的时间，以秒为单位。' },
      carryOver: {
        label: '延续',
        // A count of exactly 1 gives 此对象 and the pronoun 它; any other count, 0 included, gives
        // 这些对象 and 它们. The noun itself does not change, but the demonstrative and the pronoun do,
        // so this text needs two versions where a plain counted sentence needs one.
        info: (count) =>
          count === 1
            ? '从下一张幻灯片一开始就显示此对象。过渡会随之移动它。'
            : '从下一张幻灯片一开始就显示这些对象。过渡会随之移动它们。',
        // Turns a list of object names into one sentence explaining why those objects are gone by
        // the end of the transition: they have an entrance of their own on the next slide. The
        // remedy is worded separately in showFromStart.
        builtIn: (names) => {
          // objectNameList comes from the phrases shared outside this language's folder, so the
          // joining words have to be handed in. Passing this language's listingWords keeps the
          // list in Chinese; the catalogue's top level spreads the same object.
          const objects = objectNameList(names, listingWords);
          // The joined names open the sentence and run straight into 在, without a space written in
          // the template. The rest of the sentence has no plural form, so it reads the same for
          // one name or several.
          return `${objects}在下一张幻灯片上才进入，因此到过渡结束时已看不见。`;
        },
        // Must be called to get its text, unlike the plain strings around it. It reads no
        // argument, so the label is the same whatever the number of objects.
        showFromStart: () => '从一开始就显示',
      },
    },
  };
};
