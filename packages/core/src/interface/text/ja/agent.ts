/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { detailInSentence, valueInSentence } from '../phrases.ts';
import { list, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Returns the Japanese wording for the agent: the chat pane, its refusals and errors, the log of
 * its steps, and the reports on text and models that its tools send back. Reports are put together
 * from a fixed sentence and optional endings made by `overlap` and `sandbox`, which give an empty
 * string when there is nothing to add. Names of tools and exports inside the reports, such as
 * `slides_render` or `actions`, are identifiers and must stay untranslated. Counts need no plural
 * forms in Japanese, so a number is followed by the counter that suits the thing counted.
 */
export const agentText: Section<'agent'> = (words) => {
  // The verbs for undoing depend on the platform, so they are fetched once here and shared by the
  // undo button, its finished state and the two messages about edits that block it. Those texts
  // would disagree with one another if one of them spelled the verb out itself.
  const verbs = platformVerbs(words.mac);
  return {
    agent: {
      textOverflow: {
        page: 'テキストの確認',
        // The closing "。" is written after the call to `overlap`, so it ends whichever sentence
        // turns out to be last. With no other objects it closes the sentence about overflow. With
        // some, it closes the added sentence about overlap.
        overflowing: (slide, object, others) =>
          `スライド${slide}："${object}"のテキストがフレームからはみ出しています${overlap(others)}。`,
        // Differs from `overflowing` in one word, "一部の", which limits the claim to part of the
        // text. The ending works the same way, so a change to `overlap` shows in both.
        overflowingCopy: (slide, object, others) =>
          `スライド${slide}："${object}"の一部のテキストがフレームからはみ出しています${overlap(others)}。`,
        hidden: {
          // This report and the four after it share a pattern: the slide, the object in straight
          // quotes, what is wrong, then what to do about it. The advice differs with the cause,
          // here moving the object or its text back inside the slide.
          slide: (slide, object) =>
            `スライド${slide}：スライドの端で"${object}"のテキストの一部が隠れています。オブジェクトまたはそのテキストをスライドの中に移動してください。`,
          path: (slide, object) =>
            `スライド${slide}："${object}"のテキストのパスの両端で、テキストの一部が隠れています。テキストを短くするか、パスを長くしてください。`,
          // Points to `slides_render` by its exact name, because the reader is expected to call
          // that tool.
          cell: (slide, object) =>
            `スライド${slide}："${object}"のセルでテキストの一部が隠れています。表を確認するには、slides_renderでスライドをレンダリングしてください。`,
          // The cause is a column that is too narrow, so the advice is about its width or the font
          // size and not about the wording.
          column: (slide, object) =>
            `スライド${slide}："${object}"に幅の足りない列があり、単語または数値が途中で2行に分かれています。その列の幅を広げるか、表のフォントサイズを小さくしてください。`,
          letters: (slide, object) =>
            `スライド${slide}：プレゼンテーションのどのフォントにも"${object}"の一部の文字がなく、四角で表示されています。その文字を含むフォントをテーマに追加するか、別の文字で書いてください。`,
        },
        unchecked:
          'テキストがフレームに収まっているかどうかを測定できませんでした。確認するには、slides_renderでスライドをレンダリングしてください。',
        // `step` is null when the finding isn't tied to a step. Several objects share one report,
        // where the entries above name a single object.
        hiddenAt: (slide, step, objects) => {
          // The phrase starts with the particle "で、" so that it can attach directly to the slide
          // number, before the colon. Slide 3 and the step "登場" give
          // `スライド3で、ステップ"登場"から始まるクリックの終わりに：…`, and a null step gives `スライド3：…`. The test is
          // against null, so an empty step name would still be quoted.
          const place = step === null ? '' : `で、ステップ"${step}"から始まるクリックの終わりに`;
          // `quotedId` has to run on each object before `list` joins them. Otherwise a name with a
          // separator in it could be read as two objects.
          return `スライド${slide}${place}：${list(objects.map(quotedId))}のテキストの一部が隠れています。`;
        },
      },
      imageDetailsExpired: '生成の詳細は期限切れです。images_prepareでもう一度準備してください。',
      modelBuild: {
        // `returned` is a description of what came back and fits before "で". The text goes on to
        // state both accepted results, an object with `model` and `actions` or the bytes of a GLB,
        // so that the next build can be corrected from this message alone.
        notModel: (returned, refused) =>
          `ビルドが返したのは${returned}で、モデルではありません。デフォルトエクスポートで、Object3Dをmodelとする{ model, actions }を返すか、GLBのバイト列を返してください。${sandbox(refused)}`,
        // Used when the build returned something that is not read, listed by kind. The advice here
        // names only the form with `actions`.
        unread: (kinds, refused) =>
          `ビルドが返した${list(kinds)}を、VelMoraは読み取りません。デフォルトエクスポートで、モデルのAnimationClipをactionsとする{ model, actions }を返してください。${sandbox(refused)}`,
        // The error's text passes through `detailInSentence` because a "。" follows it here. What
        // the sandbox refused comes last, since it may explain the error.
        threw: (detail, refused) =>
          `ビルドでエラーが発生しました：${detailInSentence(detail)}。モジュールを修正してから、もう一度ビルドしてください。${sandbox(refused)}`,
      },
      meshy: {
        // The file goes through `valueInSentence` because it stands in the middle of a sentence.
        // The accepted types are written out, so a change in what can be sent has to be made here
        // too.
        pictureType: (file) =>
          `Meshyは${valueInSentence(file)}からモデルを作れません。PNG、JPEG、またはWebPの画像を使ってください。`,
        // Names the tool to run first, which sets the order: a model needs its rig before the work
        // that led to this message can go on.
        notRigged: (file) =>
          `Meshyで${valueInSentence(file)}のリグが作られていません。先にmodels_rigでリグを作ってください。`,
        // The date is placed directly before "に", so it has to arrive as finished Japanese text.
        rigDeleted: (date) =>
          `Meshyは${date}にこのモデルのリグを削除しました。models_rigでもう一度リグを作ってください。`,
      },
      view: {
        label: 'エージェント',
        region: 'エージェントのチャット',
        toolbar: {
          title: 'エージェント',
          info: 'このプレゼンテーションの変更をエージェントに頼みます。',
          rows: [commandRow('agent-view', '表示/非表示')],
        },
        newChat: {
          label: '新規チャット',
          info: '空のチャットを開きます。',
          emptyReason: 'このチャットはすでに空です。',
        },
        chats: { label: 'チャット一覧', info: 'このプレゼンテーションのチャットを新しい順に表示します。' },
        back: { label: 'チャットに戻る', info: 'チャットの一覧を閉じます。' },
        noChats: 'チャットはまだありません。',
        deleteChat: 'チャットを削除',
        chat: {
          title: 'チャット',
          info: 'チャットを開きます。',
          rows: [inputRow(words.secondaryClickStart, 'チャットを削除')],
        },
        suggestion: { info: 'この返信を送信します。' },
        copy: 'コピー',
        placeholder: '変更を頼む…',
        followUp: '続けて頼む…',
        input: {
          label: '依頼',
          info: '変更したい内容を書きます。',
          rows: [
            inputRow(['shift', words.return], '改行'),
            inputRow(`画像をドロップまたは${words.standard.paste}`, '画像を添付'),
          ],
        },
        send: { label: '送信', info: '依頼をエージェントに送信します。' },
        stop: { label: '停止', info: 'エージェントを停止します。エージェントが加えた変更は残ります。' },
        attach: {
          label: '画像を添付',
          info: '依頼と一緒に画像をエージェントに見せます。エージェントは画像の雰囲気に合わせたり、画像をスライドに追加したりできます。',
        },
        removePicture: (name) => `${name}を取り除く`,
        pastedPicture: `${words.standard.paste}した画像.png`,
        pictureInfo: '画像は、エージェントが使う場合にだけ読み込まれます。',
        chips: {
          slide: '依頼の対象のスライドです。プレゼンテーション全体について頼むには、取り除いてください。',
          selection: '依頼の“これ”が指すものです。スライド全体について頼むには、取り除いてください。',
          playhead: '再生ヘッドの位置です。エージェントはこの時点に変更を加えます。',
          // `chip` is the text that the chip shows, such as the result of `objects` or `step`
          // below, so the button's name follows whatever the chip says.
          remove: (chip) => `${chip}を含めない`,
          objects: (count) => `${groupedNumber(count)}個のオブジェクト`,
          // Joins a step's label to a time: "ステップ2、1.5秒". The seconds are inserted as they come,
          // so rounding is up to the caller.
          playheadAt: (step, seconds) => `${step}、${seconds}秒`,
          step: (number) => `ステップ${groupedNumber(number)}`,
          start: '先頭',
        },
        model: {
          label: 'エージェントのモデル',
          info: `${words.standard.settings}を開き、エージェントを動かすモデルを変更します。`,
        },
        steps: {
          // The counter "件" is for operations. Slides and pictures take "枚" and objects "個", so
          // the texts can't share one counting phrase.
          actions: (count) => `${groupedNumber(count)}件の操作`,
          time: (seconds) => `${seconds}秒`,
          expand: '操作を表示',
          collapse: '操作を非表示',
          title: '操作',
          info: 'エージェントが読み取ったものと変更したものです。',
        },
        change: {
          // The label already says everything, so it is returned unchanged.
          slides: (label) => label,
          created: (count) => `新規スライド${groupedNumber(count)}枚`,
          // Returned unchanged like the slides' label, so the caller must pass a name fit to show
          // and not a command's internal key.
          command: (name) => name,
          select: { label: '選択', info: 'スライド上のこのオブジェクトを選択します。' },
          selectObject: (name) => `${name}を選択`,
          play: { label: '再生', info: 'ステップをキャンバスで再生します。' },
          timeline: { label: 'タイムライン', info: 'ステップをタイムラインに表示します。' },
          hidden: 'ステップのオブジェクトが非表示になっています。レイヤーで表示してください。',
          show: { label: '表示', info: 'スライドに移動します。' },
          showSlide: (slide) => `${slide}に移動`,
        },
        undo: { label: `${words.standard.undo}`, info: `この依頼で変更したものをすべて${verbs.undoes}。` },
        undone: `${verbs.alreadyUndone}`,
        cost: {
          credits: {
            amount: (count) =>
              count === 1 ? `約${groupedNumber(count)}クレジット` : `約${groupedNumber(count)}クレジット`,
            allowed: (count) =>
              count === 1
                ? `${groupedNumber(count)}クレジットを許可しました`
                : `${groupedNumber(count)}クレジットを許可しました`,
            allowInfo: 'エージェントがこの数までMeshyのクレジットを使えるようにします。',
            declineInfo: 'エージェントはこの依頼にMeshyを使いません。',
          },
          images: {
            // The word "有料" tells that these pictures cost money before the user allows them.
            amount: (count) => `有料の画像${groupedNumber(count)}枚`,
            allowed: (count) =>
              count === 1
                ? `画像${groupedNumber(count)}枚を許可しました`
                : `画像${groupedNumber(count)}枚を許可しました`,
            allowInfo: 'エージェントがこの枚数まで、キーを使って画像を生成できるようにします。',
            declineInfo: 'エージェントはこの依頼で画像を生成しません。',
          },
          allow: '許可',
          decline: '許可しない',
          declined: '許可していません',
        },
        retry: { label: 'もう一度試す', info: '依頼をもう一度送信します。' },
        continue: {
          label: '続ける',
          info: 'エージェントが停止したところから続けます。',
          message: '必要な部分をプレゼンテーションから読み直して、停止したところから続けてください。',
        },
        settings: {
          label: `${words.standard.settings}を開く…`,
          info: `${words.standard.settings}を開き、エージェントを動かすモデルを選びます。`,
        },
        working: '作業中…',
        readOnly: 'このプレゼンテーションは読み出し専用のため、エージェントは変更できません。',
      },
      provider: {
        declined: 'モデルがこの依頼を断りました。言い方を変えるか、別のモデルを選んでください。',
        tooLong: '回答がモデルの出力の上限を超えました。もっと小さな変更を頼んでください。',
      },
      busy: 'エージェントは前の依頼の作業中です。先に停止するか、お待ちください。',
      emptyRequest: '変更したい内容を書いてください。',
      // Messages for the user put names in curly quotes, unlike the reports for the model above,
      // which use straight ones.
      attachmentType: (name) => `“${name}”は、PNG、JPEG、GIF、WebPの画像ではありません。`,
      // The limit is in megabytes and the text says "未満", so a file of exactly that size counts as
      // too large in this wording.
      attachmentSize: (name, service, limit) =>
        `“${name}”は${service}には大きすぎます。${groupedNumber(limit)}MB未満の画像を使ってください。`,
      anyService: 'どのAIサービス',
      // Speaks of the total of the pictures, so it can apply even when no single picture breaks
      // the limit above.
      attachmentsSize: (service, limit) =>
        `これらの画像の合計は${service}には大きすぎます。合計を${groupedNumber(limit)}MB未満にしてください。`,
      // `words.thisComputer` supplies the name of the device, which must fit before the particle
      // "に".
      attachmentGone: (name) => `“${name}”はもう${words.thisComputer}にありません。新しい依頼に添付し直してください。`,
      chatGone: `そのチャットはもう${words.thisComputer}にありません。`,
      chatSwitched: '先に別のチャットが開いたため、依頼は送信されませんでした。',
      undoUnavailable: `後でほかの編集が加えられたため、その変更を${verbs.couldNotUndo}。1つずつ${verbs.undo}には、“${words.standard.edit} › ${words.standard.undo}”を選んでください。`,
      undoPartial: `後でほかの編集が加えられたため、その変更の一部しか${verbs.couldNotUndo}。残りを1つずつ${verbs.undo}には、“${words.standard.edit} › ${words.standard.undo}”を選んでください。`,
      failed: 'エージェントはこの依頼を完了できませんでした。もう一度お試しください。',
      unkept: 'このチャットを保存できませんでした。次の依頼のときに、もう一度保存します。',
      noModel: `“${words.standard.settings} › AI”で、キーを追加するか、エージェントが使うローカルモデルを選んでください。`,
      noLocalModel: `OllamaまたはLM Studioで、ツールの呼び出しと画像の読み取りができるモデルを実行し、“${words.standard.settings} › AI”でエージェントが使うモデルとして選んでください。`,
      stopped: '停止しました。',
      interrupted: 'VelMoraを閉じたため、エージェントが停止しました。',
      tooManySteps:
        'エージェントは、多くの操作をしても終わらなかったため停止しました。もう一度試すか、変更を小さく分けて頼んでください。',
      closed: 'エージェントの作業中にプレゼンテーションが閉じられました。',
      canvas: {
        label: 'エージェントに頼む',
        placeholder: 'これの変更をエージェントに頼む…',
        info: '選択部分についてエージェントに頼みます。',
        rows: [
          inputRow(words.return, '送信してチャットを開く'),
          inputRow(['shift', words.return], '改行'),
          commandRow('ask-agent', '選択したオブジェクトでこの入力欄を開く'),
        ],
        sendInfo: '送信してチャットを開きます。',
        sendingReason: 'VelMoraが依頼をエージェントに送信しています。',
      },
      placed: { generated: (slide) => `${slide}に生成画像を配置` },
      steps: {
        readPresentation: 'プレゼンテーションを読み取り',
        // The entries from here on are lines in the log of what the agent did. They end in a noun
        // such as "確認" and take no full stop, and new ones should follow suit.
        lookedAt: (what) => `${what}を確認`,
        // Names the step, because the measurement is taken partway through it. `measuredWaits` has
        // no step, as it covers the pauses between clicks.
        measuredStep: (slide, step) => `${slide}の3Dモデルを${step}の途中で測定`,
        measuredWaits: (slide) => `${slide}の3Dモデルをクリック待ちごとに測定`,
        measuredContrast: (slide) => `${slide}のテキストのコントラストを測定`,
        lookedUp: '変更の方法を確認',
        readTheme: 'テーマを読み取り',
        imported: (name) => `${name}を読み込み`,
        preparedImage: '画像を準備',
        generatedImage: '画像を生成',
        inspectedModel: (name) => `3Dモデル“${name}”を読み取り`,
        builtModel: (name) => `3Dモデル“${name}”を作成`,
        listedActions: 'Meshyのアクションライブラリを読み取り',
        generatedMeshyImage: 'Meshyでプレビューを生成',
        generatedModel: (name) => `Meshyで3Dモデル“${name}”を生成`,
        riggedModel: (name) => `Meshyで“${name}”のリグを作成`,
        animatedModel: (name) => `Meshyで“${name}”にアニメーションを追加`,
        // The agent's own description of the change is shown as it is. `changed` below is a
        // general line that needs no description.
        change: (said) => said,
        changed: 'プレゼンテーションを変更',
        unknownTool: 'エージェントにない操作を実行しようとしました',
        aSlide: 'スライド',
        aStep: 'ステップ',
      },
    },
  };
};

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // Starts with "。" and ends without one, which fits callers that have left their sentence open
  // and add the final "。" themselves. For the object "本文" the result is `。"本文"のテキストとも重なっています`. A
  // caller that closed its sentence first would get the mark twice.
  return others.length > 0 ? `。${list(others.map(quotedId))}のテキストとも重なっています` : '';
}

/**
 * Tells which requests the sandbox turned down during a build, and is shared by the three reports
 * in `modelBuild`.
 */
function sandbox(refused: readonly string[]): string {
  // Unlike `overlap`, this is a complete sentence with its own "。", so callers append it after
  // their last full stop. An empty list adds nothing, and the report ends where it did.
  return refused.length > 0 ? `サンドボックスが${list(refused)}を拒否しました。` : '';
}
