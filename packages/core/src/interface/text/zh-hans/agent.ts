/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber, spaceAfter, spaceBefore, spaced, list, seconds } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Simplified Chinese text for Agent: reports that tell a model what went wrong and
 * which step to take next, and the labels, hints and notices of the chat pane. Command names such
 * as undo and settings come from the words passed in, so they read the same here as wherever else
 * those words are used. Inserted values go through spaced, spaceBefore or spaceAfter, chosen by
 * whether Chinese text touches the value on both sides, only before it or only after it. The two
 * functions at the end supply optional endings that are empty when there is nothing to add.
 */
export const agentText: Section<'agent'> = (words) => {
  // The verb for a click depends on the platform, so it is looked up once here and used both in
  // the report on hidden text and in the step that measures 3D models.
  const verbs = platformVerbs(words.mac);
  return {
    agent: {
      textOverflow: {
        page: '文本检查',
        // overlap adds its clause just before the full stop, or nothing. Slide 2, object title and
        // no others give 幻灯片 2："title" 的文字超出了它的框。
        overflowing: (slide, object, others) => `幻灯片 ${slide}："${object}" 的文字超出了它的框${overlap(others)}。`,
        // Speaks of part of the text and of several boxes (它们的), where the message above speaks of
        // one box (它的).
        overflowingCopy: (slide, object, others) =>
          `幻灯片 ${slide}："${object}" 的部分文字超出了它们的框${overlap(others)}。`,
        hidden: {
          // The messages in this group share a pattern: the slide, what hides the text of which
          // object, then what to do about it. The advice differs with the cause, so a new cause
          // needs its own message.
          slide: (slide, object) =>
            `幻灯片 ${slide}：幻灯片的边缘隐藏了 "${object}" 的部分文字。请把该对象或其文字移到幻灯片上。`,
          path: (slide, object) =>
            `幻灯片 ${slide}：文本路径的两端隐藏了 "${object}" 的部分文字。请缩短文本或加长路径。`,
          // The message has no value for the cell, so it sends the model to slides_render to find
          // it in the picture.
          cell: (slide, object) =>
            `幻灯片 ${slide}："${object}" 中有单元格隐藏了部分文字。请用 slides_render 渲染幻灯片来检查表格。`,
          column: (slide, object) =>
            `幻灯片 ${slide}："${object}" 中有一列太窄，使一个单词或数字断成两行。请加宽该列，或减小表格的字体大小。`,
          // None of the presentation's fonts has these letters, so changing to another of them
          // wouldn't help. The advice is therefore to choose new theme fonts or to write the text
          // with other letters.
          letters: (slide, object) =>
            `幻灯片 ${slide}：演示文稿的字体都缺少 "${object}" 中的一些文字，这些文字显示为方框。请为主题选取包含它们的字体，或改用其他文字书写。`,
        },
        unchecked: 'VelMora 无法测量文字是否适合它们的框。请用 slides_render 渲染幻灯片来检查。',
        hiddenAt: (slide, step, objects) => {
          // A null step means there is no moment to name, so the clause is left out. Otherwise it
          // brings its own leading comma and fits between the slide number and the colon: 幻灯片 3：
          // becomes 幻灯片 3，在从步骤 "s1" 开始的…结束时：
          const place = step === null ? '' : `，在从步骤 "${step}" 开始的${verbs.click}结束时`;
          // Each id is quoted before the list is joined, so the quotes surround single names and
          // not the whole list. The list is the subject of the sentence and has to hold at least
          // one object.
          return `幻灯片 ${slide}${place}：${spaceAfter(list(objects.map(quotedId)))}的部分文字被隐藏。`;
        },
      },
      imageDetailsExpired: '生成详情已过期。请用 images_prepare 重新准备。',
      modelBuild: {
        // The braces around model and actions have no dollar sign, so they are printed as they
        // stand and show the model the shape to return. What the sandbox refused follows as a
        // sentence of its own, since it may explain the wrong result.
        notModel: (returned, refused) =>
          `构建返回的是${spaceBefore(returned)}，而不是模型。请让它的默认导出返回 { model, actions }，其中 model 为 Object3D；或返回 GLB 的字节。${sandbox(refused)}`,
        unread: (kinds, refused) =>
          `VelMora 不读取构建返回的${spaceBefore(list(kinds))}。请让它的默认导出返回 { model, actions }，其中 actions 为模型的 AnimationClip。${sandbox(refused)}`,
        // The thrown detail stands in the middle of a sentence that has its own full stop, so it
        // goes through detailInSentence first.
        threw: (detail, refused) =>
          `构建抛出了错误：${detailInSentence(detail)}。请修正模块，然后重新构建。${sandbox(refused)}`,
      },
      meshy: {
        pictureType: (file) =>
          `Meshy 无法根据${spaced(valueInSentence(file))}制作模型。请使用 PNG、JPEG 或 WebP 图像。`,
        notRigged: (file) => `Meshy 尚未为${spaced(valueInSentence(file))}绑定骨骼。请先用 models_rig 绑定。`,
        // Asks for the same tool as the message above, but to rig again (重新), because this model
        // had a rig that was deleted on the given date.
        rigDeleted: (date) => `Meshy 已于${spaced(date)}删除此模型的骨骼。请用 models_rig 重新绑定。`,
      },
      view: {
        label: 'Agent',
        region: 'Agent 聊天',
        toolbar: {
          title: 'Agent',
          info: '让 Agent 更改此演示文稿。',
          rows: [commandRow('agent-view', '显示或隐藏')],
        },
        newChat: {
          label: '新聊天',
          info: '打开一个空聊天。',
          emptyReason: '此聊天已经是空的。',
        },
        chats: { label: '聊天', info: '显示此演示文稿的聊天，最新的在前。' },
        back: { label: '返回聊天', info: '关闭聊天列表。' },
        noChats: '还没有聊天。',
        deleteChat: '删除聊天',
        chat: {
          title: '聊天',
          info: '打开该聊天。',
          rows: [inputRow(words.secondaryClickStart, '删除它')],
        },
        suggestion: { info: '发送此回复。' },
        copy: words.standard.copy,
        placeholder: '请求更改…',
        followUp: '继续提问…',
        input: {
          label: '请求',
          info: '说明要更改的内容。',
          rows: [inputRow(['shift', words.return], '换行'), inputRow('拖放或粘贴图像', '附加它')],
        },
        send: { label: '发送', info: '把请求发送给 Agent。' },
        stop: { label: '停止', info: `停止 Agent，但不${words.standard.undo}它已做的更改。` },
        attach: {
          label: '附加图像',
          info: '随请求向 Agent 展示图像。Agent 可以模仿它的外观，或把它添加到幻灯片。',
        },
        removePicture: (name) => `移除${spaceBefore(name)}`,
        pastedPicture: '粘贴的图像.png',
        pictureInfo: '只有 Agent 使用该图像时才会导入它。',
        chips: {
          slide: '请求所涉及的幻灯片。移除它可就整个演示文稿提问。',
          selection: '请求中“这个”所指的内容。移除它可就整张幻灯片提问。',
          playhead: '播放头的位置。Agent 会在该时刻进行更改。',
          remove: (chip) => `不包括${spaceBefore(chip)}`,
          // One form serves every count, since the Chinese measure word doesn't change between one
          // and many. The other counts in this section work the same way.
          objects: (count) => `${groupedNumber(count)} 个对象`,
          playheadAt: (step, time) => `${spaceAfter(step)}的 ${seconds(time)}处`,
          step: (number) => `步骤 ${number}`,
          start: '开始',
        },
        model: {
          label: 'Agent 模型',
          info: `打开${words.standard.settings}来更改运行 Agent 的模型。`,
        },
        steps: {
          actions: (count) => `${groupedNumber(count)} 个操作`,
          time: (time) => seconds(time),
          expand: '显示操作',
          collapse: '隐藏操作',
          title: '操作',
          info: 'Agent 读取和更改的内容。',
        },
        change: {
          // The label arrives as finished text and Chinese adds nothing to it, so it is returned
          // unchanged. The same holds for command below and for change among the steps.
          slides: (label) => label,
          created: (count) => `${groupedNumber(count)} 张新幻灯片`,
          command: (name) => name,
          select: { label: '选择', info: '在幻灯片上选择此对象。' },
          selectObject: (name) => `选择${spaceBefore(name)}`,
          play: { label: '播放', info: '在画布上播放该步骤。' },
          timeline: { label: '时间线', info: '在时间线中显示该步骤。' },
          hidden: '该步骤的对象已隐藏。请在“图层”中显示它们。',
          show: { label: '显示', info: '前往该幻灯片。' },
          showSlide: (slide) => `前往${spaceBefore(slide)}`,
        },
        undo: { label: words.standard.undo, info: `${words.standard.undo}此请求所做的所有更改。` },
        undone: `已${words.standard.undo}`,
        cost: {
          credits: {
            // Credits are given as an estimate (大约, about), while the allowed amount below is a
            // plain figure, as is the number of images.
            amount: (count) => `大约 ${groupedNumber(count)} 积分`,
            allowed: (count) => `已允许 ${groupedNumber(count)} 积分`,
            allowInfo: '允许 Agent 最多使用这么多 Meshy 积分。',
            declineInfo: 'Agent 不会为此使用 Meshy。',
          },
          images: {
            amount: (count) => `${groupedNumber(count)} 张付费图像`,
            allowed: (count) => `已允许 ${groupedNumber(count)} 张图像`,
            allowInfo: '允许 Agent 用你的密钥最多生成这么多图像。',
            declineInfo: 'Agent 不会为此生成图像。',
          },
          allow: '允许',
          decline: '不允许',
          declined: '未允许',
        },
        retry: { label: '重试', info: '重新发送请求。' },
        continue: {
          label: '继续',
          info: '从 Agent 停止的地方继续。',
          message: '请重新读取演示文稿中你需要的内容，然后从停止的地方继续。',
        },
        settings: {
          label: `打开${words.standard.settings}…`,
          info: `打开${words.standard.settings}来选取运行 Agent 的模型。`,
        },
        working: '正在处理…',
        readOnly: '此演示文稿是只读的。Agent 无法更改它。',
      },
      provider: {
        declined: '模型拒绝了此请求。请换一种说法，或选取另一个模型。',
        tooLong: '回答超出了模型的输出上限。请请求较小的更改。',
      },
      busy: 'Agent 仍在处理上一个请求。请先停止它，或等待。',
      emptyRequest: '请写下要更改的内容。',
      attachmentType: (name) => `“${name}”不是 PNG、JPEG、GIF 或 WebP 图像。`,
      // The limit is printed in front of MB, so it has to be passed in megabytes, not bytes. It is
      // worded as an exclusive bound: the image must be smaller than it.
      attachmentSize: (name, service, limit) =>
        `“${name}”对${spaced(service)}来说太大。请使用小于 ${groupedNumber(limit)} MB 的图像。`,
      anyService: '任何 AI 服务',
      // This limit is for all the images of a request together, so it asks for a smaller total and
      // names no single file.
      attachmentsSize: (service, limit) =>
        `这些图像合起来对${spaced(service)}来说太大。请让它们的总大小小于 ${groupedNumber(limit)} MB。`,
      attachmentGone: (name) => `“${name}”已不在${spaced(words.thisComputer)}上。请把它附加到新的请求。`,
      chatGone: `该聊天已不在${spaced(words.thisComputer)}上。`,
      chatSwitched: '请求未发送，因为先打开了另一个聊天。',
      undoUnavailable: `无法${words.standard.undo}这些更改，因为之后又有其他编辑。请选取“${words.standard.edit} › ${words.standard.undo}”来逐步${words.standard.undo}。`,
      undoPartial: `只能${words.standard.undo}其中的部分更改，因为之后又有其他编辑。请选取“${words.standard.edit} › ${words.standard.undo}”来逐步${words.standard.undo}其余更改。`,
      failed: 'Agent 无法完成此请求。请重试。',
      unkept: '无法保存此聊天。VelMora 会在下一次请求时重试。',
      noModel: `请在“${words.standard.settings} › AI”中为 Agent 添加密钥或选取本地模型。`,
      noLocalModel: `请在 Ollama 或 LM Studio 中运行一个能调用工具并读取图像的模型。然后在“${words.standard.settings} › AI”中为 Agent 选取该模型。`,
      stopped: '已停止。',
      interrupted: 'VelMora 关闭时，Agent 已停止。',
      tooManySteps: 'Agent 执行了许多操作仍未完成，因此已停止。请重试，或请求更改的一小部分。',
      closed: 'Agent 正在处理时，演示文稿已关闭。',
      canvas: {
        label: '询问 Agent',
        placeholder: '让 Agent 更改这个…',
        info: '就所选内容询问 Agent。',
        rows: [
          inputRow(words.return, '发送并打开聊天'),
          inputRow(['shift', words.return], '换行'),
          commandRow('ask-agent', '为所选对象打开此框'),
        ],
        sendInfo: '发送并打开聊天。',
        sendingReason: 'VelMora 正在把请求发送给 Agent。',
      },
      placed: { generated: (slide) => `在${spaced(slide)}上放置了生成的图像` },
      steps: {
        readPresentation: '已读取演示文稿',
        lookedAt: (what) => `已查看${spaceBefore(what)}`,
        // The sentence puts the step before the slide, the reverse of the parameters, so take care
        // when changing the order of either.
        measuredStep: (slide, step) => `已在${spaced(step)}期间测量${spaced(slide)}上的 3D 模型`,
        measuredWaits: (slide) => `已在每次等待${verbs.click}时测量${spaced(slide)}上的 3D 模型`,
        measuredContrast: (slide) => `已测量${spaced(slide)}上文本的对比度`,
        lookedUp: '已查找如何进行更改',
        readTheme: '已读取主题',
        imported: (name) => `已导入${spaceBefore(name)}`,
        preparedImage: '已准备图像',
        generatedImage: '已生成图像',
        inspectedModel: (name) => `已读取 3D 模型“${name}”`,
        builtModel: (name) => `已制作 3D 模型“${name}”`,
        listedActions: '已读取 Meshy 的动作库',
        generatedMeshyImage: '已用 Meshy 生成预览',
        generatedModel: (name) => `已用 Meshy 生成 3D 模型“${name}”`,
        riggedModel: (name) => `已用 Meshy 为“${name}”绑定骨骼`,
        animatedModel: (name) => `已用 Meshy 为“${name}”制作动画`,
        change: (said) => said,
        changed: '已更改演示文稿',
        unknownTool: '尝试了 Agent 没有的操作',
        aSlide: '一张幻灯片',
        aStep: '一个步骤',
      },
    },
  };
};

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // Starts with a comma and has no full stop, because both callers place it just before their own.
  // An empty list returns an empty string and leaves their sentence unchanged.
  return others.length > 0 ? `，并与${spaced(list(others.map(quotedId)))}的文字重叠` : '';
}

/**
 * Returns a whole sentence with its own full stop, unlike overlap, so the build messages append it
 * after theirs. When nothing was refused it is empty and the message ends with its advice.
 */
function sandbox(refused: readonly string[]): string {
  return refused.length > 0 ? `沙盒拒绝了${spaceBefore(list(refused))}。` : '';
}
