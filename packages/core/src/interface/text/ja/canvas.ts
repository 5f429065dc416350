/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { list, morePeople, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Most entries come in a pattern: a short title or label, an `info` sentence, and rows that pair a
 * gesture with its result. Labels often take the object's name, because several objects can carry
 * the same handle and a screen reader needs to tell them apart. Modifier keys in the rows are
 * given as names such as 'shift' or 'command', not as the symbols a user sees, while keys such as
 * Return come from `words`.
 */
export const canvasText: Section<'canvas'> = (words) => {
  // The undo and redo texts need several forms of one verb, which a single command name can't
  // supply.
  const verbs = platformVerbs(words.mac);
  return {
    canvas: {
      // `extra` is the number on the badge, and `further` counts the people left over after
      // `names`. With 3, two names and 1 further, the text is “+3 ” followed by a list of both
      // names and the remainder. The inner `morePeople` is the imported function; the property of
      // the same name is not in scope as a variable. The spread builds a new array, so the
      // caller's `names` stays unchanged.
      morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, morePeople(further)] : names)}`,
      slide: {
        title: 'スライド',
        info: 'ドラッグしてオブジェクトを選択します。',
        // An empty or absent title drops the colon as well: slide 3 with the title 概要 gives
        // “スライド3：概要”, without a title “スライド3”. The number is printed as given, so it must already
        // count from 1.
        label: (number, title) => `スライド${groupedNumber(number)}${title ? `：${title}` : ''}`,
        // Leaves the title out, since this is the label for a slide whose content is still
        // loading.
        loading: (number) => `スライド${groupedNumber(number)}、読み込み中`,
      },
      object: {
        info: 'ドラッグして移動します。',
        editing: 'ドラッグしてテキストを選択します。',
        readOnly: 'クリックして選択します。',
        tilted:
          '傾いたグループの中のオブジェクトはドラッグできません。矢印キーで移動するか、“配置”タブで位置とサイズを設定してください。',
      },
      placement: {
        text: {
          info: 'クリックして入力するか、ドラッグして幅を決めます。',
          rows: [
            inputRow('テキストボックスをクリック', 'テキストを編集'),
            inputRow(['option', 'ドラッグ'], '中心から描く'),
            inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
            inputRow(words.return, '中央に追加'),
          ],
        },
        shape: {
          info: 'クリックして配置するか、ドラッグして描きます。',
          rows: [
            inputRow(['shift', 'ドラッグ'], '幅と高さを同じにする'),
            inputRow(['option', 'ドラッグ'], '中心から描く'),
            inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
            inputRow(words.return, '中央に追加'),
          ],
        },
        icon: {
          info: 'クリックして配置するか、ドラッグして描きます。',
          rows: [
            inputRow(['shift', 'ドラッグ'], '縦横比を自由にする'),
            inputRow(['option', 'ドラッグ'], '中心から描く'),
            inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
            inputRow(words.return, '中央に追加'),
          ],
        },
        line: {
          info: 'クリックして配置するか、ドラッグして描きます。',
          rows: [
            inputRow(['shift', 'ドラッグ'], '45°単位に制限'),
            inputRow(['command', 'ドラッグ'], 'スナップを無視'),
            inputRow(words.return, '中央に追加'),
          ],
          connectRows: [
            inputRow(['shift', 'ドラッグ'], '45°単位に制限'),
            inputRow(['command', 'ドラッグ'], 'スナップを無視'),
            inputRow(words.return, '選択したオブジェクトを接続'),
          ],
        },
      },
      drawing: {
        pen: {
          info: 'クリックしてポイントを置き、ドラッグして曲線にします。',
          rows: [
            inputRow('最初のポイントをクリック', 'パスを閉じる'),
            inputRow([words.return, words.or, words.keyCaps.escape], '閉じずに終える'),
            inputRow(words.delete, '最後のポイントを取り除く'),
          ],
        },
        pencil: {
          info: 'ドラッグしてフリーハンドで描きます。',
          rows: [inputRow(words.keyCaps.escape, '描画をキャンセル')],
        },
      },
      cameraTools: {
        label: 'カメラ',
        move: { title: 'カメラを移動', info: 'ドラッグして、スライドのカメラを上下左右に移動します。' },
        dolly: { title: 'カメラを前後に移動', info: 'ドラッグして、スライドのカメラを前後に移動します。' },
        orbit: { title: 'カメラを周回', info: 'ドラッグして、スライドのカメラを見ている点の周りで回転します。' },
      },
      objectTools: {
        label: '変形',
        reasons: {
          floor: '床は上下にだけ動きます。',
          target: 'ライトを回転するには、照準をドラッグしてください。',
          lightSize: 'サイズがあるのは面光源だけです。',
        },
        move: { title: '移動ツール', info: '選択部分に、移動のための矢印を表示します。' },
        rotate: { title: '回転ツール', info: '選択部分に、回転のためのリングを表示します。' },
        scale: { title: 'スケールツール', info: '選択部分に、スケール変更のためのハンドルを表示します。' },
      },
      historyTools: {
        label: `${words.standard.undo}/${words.standard.redo}`,
        undo: {
          info: `最後の変更を${verbs.undoes}。`,
          rows: [commandRow('undo', words.standard.undo)],
          nothing: `${verbs.undoable}操作はありません。`,
        },
        redo: {
          info: `最後に${verbs.undone}変更をやり直します。`,
          rows: [commandRow('redo', words.standard.redo)],
          nothing: 'やり直せる操作はありません。',
        },
      },
      space: {
        rows: [
          inputRow(['shift', 'ドラッグ'], '選択に追加'),
          inputRow([words.keyCaps.space, 'ドラッグ'], '表示範囲を移動'),
        ],
        toolRows: [
          commandRow('move-tool', '移動ツール'),
          commandRow('rotate-tool', '回転ツール'),
          commandRow('scale-tool', 'スケールツール'),
        ],
      },
      manipulator: {
        moveView: { title: '画面上で移動', info: 'ドラッグして、画面の上下左右に移動します。' },
        aim: { title: 'ライトを向ける', info: 'ドラッグして、ライトを3Dオブジェクトまたは床に向けます。' },
        aimRows: [inputRow(['command', 'ドラッグ'], 'ライトの向きを変えずに移動')],
        offView: 'このライトは表示範囲の外にあります。ハンドルを使うには縮小してください。',
        behindCamera: 'このライトはカメラの後ろにあります。インスペクタで編集してください。',
        moveRows: [inputRow(['shift', 'ドラッグ'], '10ピクセル単位で移動')],
        rotateRows: [inputRow(['shift', 'ドラッグ'], '45°単位で回転')],
        scaleRows: [inputRow(['shift', 'ドラッグ'], '10%単位でスケールを変更')],
        moveAxis: { title: (axis) => `${axis}に沿って移動`, info: 'ドラッグして移動します。' },
        moveAxisEndOn: {
          // Shares its title with `moveAxis`, but a drag along the axis has no clear direction on
          // screen here, so the text ties down to nearer and up to farther.
          title: (axis) => `${axis}に沿って移動`,
          info: '下にドラッグすると手前に、上にドラッグすると奥に移動します。',
        },
        moveAxisEndOnAbove: {
          // The reverse of the entry before it: up brings the object nearer. The choice between
          // the two must follow the way the drag really works, or the hint would tell the user the
          // opposite.
          title: (axis) => `${axis}に沿って移動`,
          info: '上にドラッグすると手前に、下にドラッグすると奥に移動します。',
        },
        movePlane: { title: (plane) => `${plane}の面で移動`, info: 'ドラッグして移動します。' },
        rotateAxis: { title: (axis) => `${axis}を軸に回転`, info: 'ドラッグして回転します。' },
        rotateView: { title: '画面上で回転', info: 'ドラッグして、視線を軸に回転します。' },
        rotateFree: { title: '自由に回転', info: 'ドラッグして、好きな方向に回転します。' },
        scaleAxis: { title: (axis) => `${axis}に沿ってスケールを変更`, info: 'ドラッグしてスケールを変更します。' },
        scaleAxisEndOn: {
          // Needs its own hint for the same reason as the end-on move, but in one version: up
          // makes larger, down makes smaller.
          title: (axis) => `${axis}に沿ってスケールを変更`,
          info: '上にドラッグすると大きく、下にドラッグすると小さくなります。',
        },
        scalePlane: { title: (plane) => `${plane}の面でスケールを変更`, info: 'ドラッグしてスケールを変更します。' },
        scaleCenter: {
          title: '均等にスケールを変更',
          info: '右にドラッグすると大きく、左にドラッグすると小さくなります。',
        },
      },
      editText: (object) => `${object}を編集`,
      imageStatus: {
        label: '画像が生成されていません',
        info: '画像を選択してください。プロンプトと“生成”は“メディア”タブにあります。',
      },
      textModelStatus: {
        label: '3Dモデルがテキストと一致していません',
        info: 'テキストを選択してください。そのテキストとフォントから新しい3Dモデルを作れるのは、エージェントだけです。',
      },
      overflow: {
        title: 'テキストがフレームからはみ出しています。',
        fitInfo: 'ボックスをテキストに合わせます。',
        path: 'パスの両端でテキストの一部が隠れています。テキストを短くするか、パスを長くしてください。',
        onPath: {
          title: 'パスの両端でテキストの一部が隠れています。',
          // The object's name follows a colon at the end, as in the other labels of `overflow`, so
          // the action is read before the name.
          label: (object) => `テキストのパスの設定を表示：${object}`,
        },
        counter: {
          marked: '数字がフレームからはみ出しています。',
          title: 'フォントサイズは変わりません。',
          // Counters have their own label because the box is fitted to a number; `fit` below says
          // the same about text.
          label: (object) => `ボックスを数字に合わせる：${object}`,
        },
        fit: (object) => `ボックスをテキストに合わせる：${object}`,
        label: (object) => `テキストが収まっていません：${object}`,
        letters: {
          // States the problem, while `choose` names the action that solves it. The two infos
          // differ in the same way: `chooseInfo` adds the advice to pick a font with these
          // letters.
          title: (object) => `表示できない文字があります：${object}`,
          choose: (object) => `この文字を含むフォントを選択：${object}`,
          info: 'このプレゼンテーションには、これらの文字をすべて含むフォントがありません。',
          chooseInfo:
            'このプレゼンテーションには、これらの文字をすべて含むフォントがありません。テーマのフォントで、これらの文字を含むものを選んでください。',
        },
        hidden: {
          slide: 'スライドの端でテキストの一部が隠れています。スライドの中に移動してください。',
          tooLarge:
            'スライドの端でテキストの一部が隠れています。フォントサイズを小さくするか、文字の小さいレイアウトを選択してください。',
          cell: 'この表のセルで、テキストの一部が隠れています。',
          column: 'この表には幅の足りない列があり、単語または数値が途中で2行に分かれています。列の幅を広げてください。',
          // One label serves the four causes in this group; the sentences above carry the
          // difference between slide edge, cell and column.
          label: (object) => `テキストの一部が隠れています：${object}`,
        },
      },
      playVideo: {
        play: 'ビデオを再生',
        pause: 'ビデオを一時停止',
        info: 'スライド上のビデオを再生または一時停止します。ほかのものを選択すると停止します。',
      },
      editLink: {
        label: (linkText) => `リンクを編集：${linkText}`,
        title: 'リンクを編集…',
        info: 'リンクの設定を表示し、変更、削除、または開けるようにします。',
      },
      tableTrack: {
        // A kind other than 'column' is read as a row. The number is printed without adding 1, so
        // the caller passes the position as the user counts it: column 2 gives “列2のサイズを変更”.
        label: (kind, number) => `${kind === 'column' ? '列' : '行'}${groupedNumber(number)}のサイズを変更`,
        // Names the dimension that the drag changes, width for a column and height for a row,
        // where the label just speaks of size.
        title: (kind, number) =>
          kind === 'column' ? `列${groupedNumber(number)}の幅` : `行${groupedNumber(number)}の高さ`,
        // The kind is accepted but has no influence, as one sentence fits columns and rows alike.
        info: (_kind) => 'ドラッグしてサイズを変更します。',
        columnRows: [inputRow(['shift', 'ドラッグ'], '表の幅を保つ')],
        rowRows: [inputRow(['shift', 'ドラッグ'], '表の高さを保つ')],
      },
      spacing: {
        // `paragraph` is inserted without quotation marks and followed by の前, so it should be a
        // phrase that can stand in the middle of a sentence.
        label: (paragraph) => `${paragraph}の前の間隔を調整`,
        title: '間隔',
        info: 'ドラッグして、すべての間隔をまとめて変更します。',
      },
      motionPath: {
        label: 'モーションパスを曲げる',
        title: 'モーションパス',
        info: 'オブジェクトが動く道筋です。',
        rows: [inputRow('点をドラッグ', '曲げる')],
      },
      handles: {
        nw: '左上の角',
        n: '上端',
        ne: '右上の角',
        e: '右端',
        se: '右下の角',
        s: '下端',
        sw: '左下の角',
        w: '左端',
      },
      resize: {
        // `handle` goes into the sentence unchanged, so it must be a phrase like those in
        // `handles`, not a key such as 'nw'. With 円 and 左上の角 the label reads “円の左上の角でサイズを変更”.
        label: (object, handle) => `${object}の${handle}でサイズを変更`,
        title: (isGroup) => (isGroup ? 'グループのサイズを変更' : 'オブジェクトのサイズを変更'),
        info: 'ドラッグしてサイズを変更します。',
        rows: [
          inputRow(['shift', 'ドラッグ'], '縦横比を固定または解除'),
          inputRow(['option', 'ドラッグ'], '中心からサイズを変更'),
          inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
        ],
        textRows: [
          inputRow('下端をダブルクリック', '高さをテキストに合わせる'),
          inputRow('横の端をダブルクリック', '幅をテキストに合わせる'),
        ],
        generatingInfo: '画像の生成中は、縦横比が固定されます。',
        generatingRows: [inputRow(['command', 'ドラッグ'], 'ガイドを無視')],
        groupInfo: 'ドラッグしてサイズを変更します。フォントサイズと線の太さは変わりません。',
        groupRows: [
          inputRow(['shift', 'ドラッグ'], '縦横比を保つ'),
          inputRow(['option', 'ドラッグ'], '中心からサイズを変更'),
          inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
        ],
        groupScale: {
          title: 'グループのスケールを変更',
          info: 'ドラッグしてスケールを変更します。フォントサイズと線の太さも変わります。',
          rows: [
            inputRow(['shift', 'ドラッグ'], 'スケールを変えずにサイズを変更'),
            inputRow(['option', 'ドラッグ'], '中心からスケールを変更'),
            inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
          ],
        },
        selection: {
          // Several objects are resized together, so the fixed word 選択部分 takes the place of an
          // object's name. The `handle` phrase works as in the label for a single object.
          label: (handle) => `選択部分の${handle}でサイズを変更`,
          title: '選択部分のサイズを変更',
          info: 'ドラッグして、オブジェクトのサイズをまとめて変更します。フォントサイズと線の太さは変わりません。',
        },
        objectScale: {
          title: 'オブジェクトのスケールを変更',
          info: 'ドラッグして、オブジェクトとそのテキストのスケールを変更します。',
          rows: [
            inputRow(['option', 'ドラッグ'], '中心からスケールを変更'),
            inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
          ],
        },
      },
      rotate: {
        label: (object) => `${object}を回転`,
        title: (isGroup) => (isGroup ? 'グループを回転' : 'オブジェクトを回転'),
        // The group text names the centre of rotation, which for several members is less obvious
        // than for one object.
        info: (isGroup) => (isGroup ? 'ドラッグして、グループの中心を軸に回転します。' : 'ドラッグして回転します。'),
        rows: [inputRow(['shift', 'ドラッグ'], '45°単位で回転'), inputRow(['command', 'ドラッグ'], '自由に回転')],
      },
      anchor: {
        // The anchor point is the centre for rotating and scaling, so moving it changes how later
        // turns behave and not where the object stands now.
        label: (object) => `${object}のアンカーポイントを移動`,
        title: 'アンカーポイント',
        info: 'オブジェクトの回転とスケールの中心です。',
        rows: [inputRow(['command', 'ドラッグ'], '自由に配置')],
      },
      starPoints: {
        label: '星の角の数を調整',
        title: '星の角',
        info: '星の角の数（3〜20）です。',
        rows: [inputRow('時計回りにドラッグ', '角を増やす'), inputRow('反時計回りにドラッグ', '角を減らす')],
      },
      speechBubbleTail: {
        label: '吹き出しの先を移動',
        title: '吹き出しの先',
        info: 'ドラッグして、吹き出しの先を向けます。',
      },
      bend: {
        label: '曲がりを調整',
        title: '曲がり',
        info: '線の曲がり具合です。',
        rows: [inputRow(['command', 'ドラッグ'], 'スナップを無視')],
      },
      path: {
        midpoint: {
          // The new point comes after `point` in the path, so the number names the start of the
          // segment whose midpoint is dragged.
          label: (point) => `ポイント${groupedNumber(point)}の後にポイントを追加`,
          title: 'セグメントの中点',
          info: 'ドラッグして、滑らかなポイントを追加します。',
          rows: [inputRow(['command', 'ドラッグ'], '角のポイントを追加')],
        },
        handle: {
          // A smooth point has one handle on each side. 'in' names the side where the curve
          // arrives, and the other value the side where it leaves. For 'in' and point 3 the label
          // is “ポイント3の入る側のハンドルを移動”.
          label: (side, point) =>
            `ポイント${groupedNumber(point)}の${side === 'in' ? '入る側' : '出る側'}のハンドルを移動`,
          title: '曲線のハンドル',
          info: 'ドラッグして曲線を曲げます。',
          rows: [inputRow(['option', 'ドラッグ'], 'この側だけを曲げる')],
        },
        point: {
          // The contour is named when one is passed, which matters when a path has several and
          // point numbers alone would be ambiguous. The point comes first among the parameters but
          // last in the text: 4 and 2 give “輪郭2のポイント4”, 4 alone gives “ポイント4”. The test is against
          // `undefined`, so a contour of 0 would be printed.
          label: (point, contour) =>
            `${contour === undefined ? '' : `輪郭${groupedNumber(contour)}の`}ポイント${groupedNumber(point)}`,
          title: 'パスのポイント',
          info: 'ドラッグして移動します。',
          rows: [inputRow('ダブルクリック', '角にする')],
          cornerRows: [
            inputRow('ダブルクリック', '滑らかにする'),
            inputRow(['option', 'ドラッグ'], '曲線のハンドルを引き出す'),
          ],
        },
      },
      endpoint: {
        // `end` is a phrase for one end of the line and is inserted as it comes, like `handle` in
        // the resize labels.
        label: (line, end) => `${line}の${end}を移動`,
        title: '接続の端',
        info: 'オブジェクトの上にドラッグすると接続し、離すと接続を解除します。',
        rows: [inputRow(['shift', 'ドラッグ'], '45°単位に制限'), inputRow(['command', 'ドラッグ'], 'スナップを無視')],
      },
      // Tells keyboard users that the arrow keys move the picture inside its frame. A kind other
      // than 'video' is described as an image.
      crop: (object, kind) =>
        `${object}のトリミングです。矢印キーで${kind === 'video' ? 'ビデオ' : '画像'}を動かせます。`,
      cropTrim: {
        // Uses the same handle phrases as resizing, but with トリミング, so that a crop handle and a
        // resize handle at the same corner sound different.
        label: (object, handle) => `${object}を${handle}でトリミング`,
        title: 'トリミング',
        info: 'ドラッグしてトリミングします。',
        rows: [inputRow(['shift', 'ドラッグ'], '縦横比を保つ'), inputRow(['option', 'ドラッグ'], '中心からトリミング')],
      },
      readout: {
        // The readouts pass 'ja' to `readoutNumber`, so the numbers shown during a drag follow one
        // format. Two spaces separate X from Y, which keeps the pairs apart without punctuation.
        position: (x, y) => `X ${readoutNumber(x, 'ja')}  Y ${readoutNumber(y, 'ja')}`,
        // A guide lies on one axis, so a single coordinate is shown; a value other than 'x' counts
        // as Y.
        guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'ja')}`,
        size: (width, height) => `${readoutNumber(width, 'ja')} × ${readoutNumber(height, 'ja')}`,
        // The degree sign follows the number directly, while `pixels` puts a space before its
        // unit.
        angle: (degrees) => `${readoutNumber(degrees, 'ja')}°`,
        // Gives the bare number, since it is shown as a distance between objects; `pixels` is the
        // variant that spells out the unit.
        gap: (distance) => readoutNumber(distance, 'ja'),
        pixels: (distance) => `${readoutNumber(distance, 'ja')} px`,
        // Counts whole corners, so it uses `groupedNumber` and not the format for measured values.
        // The text of `starPoints` gives the range as 3 to 20.
        points: (count) => `${groupedNumber(count)}個の角`,
      },
      objectMenu: { pasteHere: `ここに${words.standard.paste}` },
      gradient: {
        start: { label: 'グラデーションの開始点を移動', title: 'グラデーションの開始点' },
        line: { label: 'グラデーションを移動', title: 'グラデーションの線' },
        end: { label: 'グラデーションの終了点を移動', title: 'グラデーションの終了点' },
        center: { label: 'グラデーションの中心を移動', title: 'グラデーションの中心' },
        lineInfo: 'ドラッグしてグラデーションを移動します。',
        endInfo: 'ドラッグしてこの端を移動します。',
        centerInfo: 'ドラッグして中心を移動します。',
        endRows: [inputRow(['shift', 'ドラッグ'], '45°単位で回転')],
      },
    },
  };
};
