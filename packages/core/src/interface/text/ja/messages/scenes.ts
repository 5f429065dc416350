/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { groupedNumber, measure, list, quotedList } from '../phrases.ts';
import { placeWords, tableSubject, SHOW_STOP_SENTENCE } from './words.ts';

/**
 * Builds the Japanese sentence for each warning about a scene, a layout, a link or a repeater,
 * looked up by message key. An entry is a function that receives the message's values and returns
 * finished text; a few also take word, which turns a nested reason into its own sentence before it
 * is joined on. Counts go through groupedNumber, sizes and ratios through measure, and arrays of
 * names through list or quotedList. The word tables at the end of the module are read only when an
 * entry is called, by which time the module has finished loading, so they can be declared below
 * the catalogue.
 */
function fixedObject(type: string): string {
  // Only 'camera' is tested, so any other value is worded as the world. With kept 'camera',
  // 'scene.removal-kept' says the object is the master's カメラ.
  return type === 'camera' ? 'カメラ' : 'ワールド';
}

/**
 * Pick ties the keys to the English catalogue: leaving one out, or adding one that English lacks,
 * is a type error. The English module is imported as a type, so it is not loaded at run time for
 * this check.
 */
export const sceneMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'scene.model-file': ({ id }) => `モデル${id}にモデルファイルがありません。`,
  'scene.audio-file': ({ id }) => `オーディオオブジェクト${id}にオーディオファイルがありません。`,
  'scene.web-video-url': ({ id }) => `Webビデオ${id}にURLがありません。`,
  'scene.missing-text': ({ id, type }) => {
    // Table and shape get their own noun, and every other type is called a text object. The noun
    // is joined straight to the id, so table t1 reads 表t1.
    const object = type === 'table' ? '表' : type === 'shape' ? '図形' : 'テキストオブジェクト';
    return `${object}${id}にテキストがありません。`;
  },
  'scene.text-style-undeclared': ({ style }) => `マスターにテキストスタイル"${style}"がありません。`,
  'scene.field-unknown': ({ name }) => `フィールド"${name}"は存在しないため、書かれたとおりに表示されます。`,
  'scene.field-unresolved': ({ name }) => `フィールド"${name}"には値がないため、書かれたとおりに表示されます。`,
  'scene.markdown-table': ({ id }) =>
    `${id}にあるMarkdownの表は、通常のテキストとして表示されます。行を表オブジェクトに移動してください。`,
  'scene.markdown-task-list': ({ id }) =>
    `${id}にある"[ ]"のようなタスクリストのチェックボックスは、通常のテキストとして表示されます。チェックボックスを削除してください。`,
  'scene.markdown-math': ({ id }) =>
    `${id}にある$記号で囲んだ数式は、通常のテキストとして表示されます。$記号を削除し、数式をLaTeX数式に移動してください。`,
  'scene.extra-table-lengths': ({ count, tracks }) =>
    tracks === 'columns'
      ? `表の列は${groupedNumber(count)}列です。余分な列の幅は無視されます。`
      : `表の行は${groupedNumber(count)}行です。余分な行の最小の高さは無視されます。`,
  'scene.color-needs-svg': ({ id }) => `画像${id}はSVG画像ではないため、カラーは適用されません。`,
  'scene.role-undeclared': ({ role }) => `配色にカラーロール"${role}"がありません。`,
  'scene.literal-color-role': ({ value, role }) =>
    `"${value}"は、この配色の"${role}"のカラーです。テーマに合わせてカラーを変える場合は、"${role}"を使ってください。`,
  'scene.literal-own-text-size': ({ style, size }) =>
    `テキストスタイル"${style}"が、すでにフォントサイズを${measure(size)}に設定しています。テーマに合わせてサイズを変えるには、"font-size"を削除してください。`,
  'scene.3d-parent': ({ id, parent, kind }) =>
    `${id}は${parent}と一緒に動くことができません。ほかのオブジェクトの親にできるのは、${placeWords(kind)}のモデルまたはライトだけです。`,
  'scene.3d-parent-cycle': ({ id, parent }) =>
    `${id}とその親${parent}が互いに一緒に動く関係になっています。${id}は単独で動きます。`,
  'scene.aim-cycle': ({ id, target }) =>
    `${target}はモデル${id}と一緒に動くため、${id}は${target}に向くことができません。`,
  'scene.aim-target': ({ id, target, kind }) =>
    `モデル${id}が向くことができるのは、${placeWords(kind)}のモデル、ライト、カメラだけです。${target}には向けません。`,
  'scene.aim-node': ({ id, node }) =>
    `モデル${id}にノード“${node}”がありません。このノードに設定したエイムは無効です。`,
  'scene.aim-target-node': ({ target, node, id }) =>
    `${target}にノード“${node}”がありません。モデル${id}は${target}全体に向きます。`,
  'scene.position-target': ({ target, kind }) =>
    `カメラが追従できるのは、${placeWords(kind)}のモデルまたはライトだけです。${target}には追従できません。`,
  'scene.position-target-node': ({ target, node }) =>
    `${target}にノード“${node}”がありません。カメラは${target}全体に追従します。`,
  'scene.parent-node': ({ parent, node, id }) =>
    `${parent}にノード“${node}”がありません。${id}は${parent}全体と一緒に動きます。`,
  'scene.override-uninherited': ({ id, kind }) =>
    `${id}は${placeWords(kind)}が継承したオブジェクトではありません。その上書きは残りますが無視されます。`,
  'scene.removal-kept': ({ id, kept }) =>
    `${id}はマスターの${fixedObject(kept)}のため、取り除けません。その上書きは残りますが無視されます。`,
  'scene.override-glb': ({ id }) => `${id}のファイルの上書きは、GLBではないため無視されます。`,
  'scene.override-audio': ({ id }) => `${id}のファイルの上書きは、対応しているオーディオではないため無視されます。`,
  'scene.override-media': ({ id }) =>
    `${id}のファイルの上書きは、対応している画像またはビデオではないため無視されます。`,
  'scene.override-not-media': ({ id }) =>
    `${id}はメディアオブジェクトではないため、そのファイルの上書きは無視されます。`,
  'scene.override-fill-type': ({ id }) =>
    `${id}は画像、ビデオ、グラフ、表のプレースホルダではないため、そのタイプの上書きは無視されます。`,
  'scene.override-web-video': ({ id }) => `${id}の"url"の上書きは、対応しているWebビデオではないため無視されます。`,
  'scene.override-not-web-video': ({ id }) => `${id}はWebビデオではないため、その"url"の上書きは無視されます。`,
  'scene.override-with-url': ({ key, id }) =>
    `Webビデオ${id}の"${key}"は無視されます。"url"と一緒に上書きしてください。`,
  'scene.override-property': ({ key, type, id }) => `${type}${id}に"${key}"というキーはないため、無視されます。`,
  'scene.override-invalid': ({ key, id, reason }, word) => `${id}の"${key}"は無効なため無視されます。${word(reason)}`,
  'scene.retype-failed': ({ id, type, reason }, word) =>
    `${id}を${RETYPE_TARGET_WORDS[type]}に変更できませんでした。${word(reason)}`,
  'scene.in-object': ({ id, reason }, word) => `オブジェクト${id}：${word(reason)}`,
  'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
    // A single row is worded without a number: 1 gives 最初の行, while 3 gives 最初の3行.
    const firstRows = shownRows === 1 ? '最初の行' : `最初の${groupedNumber(shownRows)}行`;
    // Columns are mentioned only when some are cut off. With 1 row and 50 of 200 columns shown,
    // the text is 最初の行の先頭50列だけ; when the columns all fit, the sentence speaks of rows alone.
    const shown =
      shownColumns < columns
        ? `${firstRows}の先頭${groupedNumber(shownColumns)}列だけが表示されます。`
        : `${firstRows}だけが表示されます。`;
    // The count is that of the whole source, not of the part shown: 300 rows by 20 columns are
    // reported as 6000 cells against the maximum. The rest object table still holds type, which
    // goes to tableSubject and also picks グラフ or 表 for the closing advice.
    return `${tableSubject(table)}のセルは${groupedNumber(rows * columns)}個ですが、最大${groupedNumber(maximum)}個までです。${shown}${table.type === 'chart' ? 'グラフ' : '表'}全体を表示するには、行または列を削除してください。`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}は、0と交差する箇所が多すぎるため、${groupedNumber(series)}系列のうち最初の${groupedNumber(shownSeries)}系列だけが表示されます。グラフ全体を表示するには、列を削除してください。`,
  'scene.chart-cell-no-value': ({ words, row, column, others, example, ...chart }) => {
    // The type is written after the spread, so it is 'chart' whatever the remaining values hold.
    // Row and column are printed as received, with no offset added here, so the caller must pass
    // them in the numbering the reader should see.
    const cell = `${tableSubject({ ...chart, type: 'chart' })}の${groupedNumber(row)}行${groupedNumber(column)}列の"${words}"は、数値として使えません。`;
    // The number covers further cells besides the one quoted, so 0 leaves this sentence out and 3
    // says there are three more.
    const alike = others > 0 ? `同じ問題のあるセルがほかに${groupedNumber(others)}個あります。` : '';
    // An absent or empty example selects the general Markdown advice, which carries its own sample
    // number.
    const advice = example
      ? `${example}のように数値を入力し直してください。`
      : 'Markdownでは、1500.3のように、小数点にはピリオドを使い、桁区切りを入れずに数値を書いてください。';
    // Each part ends with its own full stop, so they join without a separator, and an empty middle
    // part leaves no gap.
    return `${cell}${alike}${advice}`;
  },
  'scene.chart-cell-scale': ({ words, row, column, other, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}の${groupedNumber(row)}行${groupedNumber(column)}列の"${words}"は、"${other}"と同じ目盛りで描かれています。すべての数値を同じ書式と単位で書いてください。`,
  'scene.chart-without-numbers': (chart) =>
    `${tableSubject({ ...chart, type: 'chart' })}には数値がありません。データに数値を入力してください。`,
  'scene.chart-cell-loss': ({ words, row, column, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}の${groupedNumber(row)}行${groupedNumber(column)}列の"${words}"には扇形がありません。扇形ではマイナスの値を表せないためです。表示するには、別の種類のグラフを選んでください。`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
    // A missing id is worded as the background image too, because there would be no object to
    // name.
    const thing = place === 'background' || !id ? '背景画像' : `オブジェクト${id}`;
    // A start value is called the initial value. Otherwise the step is named only when place is
    // 'step' and step is neither missing nor 0; step 3 adds ステップ3で in front of the size. Both
    // phrases stop short of a full stop because the returned sentence continues with が.
    const state =
      place === 'start'
        ? `初期値が${measure(value)}です`
        : `${place === 'step' && step ? `ステップ${step}で` : ''}${measure(value)}に設定されています`;
    // The first word names the property that is too large, the second what to reduce. They are the
    // same for blur; any other effect is treated as a shadow, whose size is at issue.
    const [property, smaller] = effect === 'blur' ? ['ぼかし', 'ぼかし'] : ['シャドウのサイズ', 'シャドウ'];
    // The size inside state is the one asked for, and maximum is the one drawn. A background blur
    // of 80 with a maximum of 50 reads as set to 80 but drawn at 50.
    return `このスライドのサイズでは、${thing}の${property}は${state}が、${measure(maximum)}で描かれます。${smaller}を小さくするか、スライドを大きくしてください。`;
  },
  'scene.not-on-slide': ({ id }) => `${id}はこのスライドのオブジェクトではありません。`,
  'scene.object-count-limit': ({ limit }) =>
    `リピーターとグラフのオブジェクトは、1枚のスライドに${groupedNumber(limit)}個までです。この変更ではその数を超えます。`,
  'scene.object-count-left-out': ({ id, limit }) =>
    `リピーターとグラフのオブジェクトは1枚のスライドに${groupedNumber(limit)}個までのため、オブジェクト${id}のコピーは作られません。このスライドのコピーを減らしてください。`,
  'scene.own-collision': ({ id }) =>
    `スライドのオブジェクト"${id}"は、同じIDの継承したオブジェクトがあるため描かれません。`,
  'scene.text-mask': ({ id }) =>
    `図形${id}はテキストがあるため、マスクにできません。マスクにできるのは、パスまたはテキストのない図形です。`,
  'scene.root-mask': ({ id }) =>
    `${id}はグループに入っていないため、何も切り抜きません。マスクは、同じグループで後に続くオブジェクトを切り抜きます。`,
  'scene.text-block-missing': ({ id, slide }) =>
    `.mdファイルに、スライド${slide}の${id}のテキストがありません。このオブジェクトにはテキストが表示されません。`,
  'scene.text-block-theme': ({ id, slide }) =>
    `スライド${slide}のテキストブロック${id}は、テーマ自体のテキストを表示するオブジェクトを指しています。テキストはレイアウトまたはマスターで編集してください。`,
  'scene.text-block-unbound': ({ id, slide, placeholders }) => {
    // The fragment starts with a full stop and ends without one, because the returned template
    // adds the last one. With placeholders this makes two sentences; with none, the empty fragment
    // leaves a single closed sentence.
    const known = placeholders.length > 0 ? `。レイアウトのプレースホルダは${list(placeholders)}です` : '';
    return `テキストブロック"${id}"に当たるテキストオブジェクトがスライド${slide}にないため、このブロックは残りますが無視されます${known}。`;
  },
  'scene.text-in-default-box': ({ id, layout, placeholders }) => {
    // Existing empty placeholders are offered as alternatives, hence 'disjunction'. With none to
    // offer, the advice is a new ID plus a text object that uses it.
    const advice =
      placeholders.length > 0
        ? `${list(placeholders, 'disjunction')}という空のプレースホルダの下に移動してください。`
        : '新しいIDの下に移動し、そのIDのテキストオブジェクトをスライドのvelcの部分に追加してください。';
    return `レイアウト"${layout}"にテキストプレースホルダ"${id}"がないため、"${id}"の下のテキストはマスターのデフォルトのテキストボックスに表示されます。${advice}`;
  },
  'scene.group-order': () => 'グループのオブジェクトを、重なり順の中でひとまとめに移動しました。',
  'scene.group-root': ({ id, reason, depth }) => {
    // The depth value is used only for reason 'depth', where 8 reads as being inside more than 8
    // groups. Any reason besides 'depth' and 'cycle' is worded as an invalid parent.
    const because =
      reason === 'depth'
        ? `${groupedNumber(depth)}個を超えるグループの中にあります`
        : reason === 'cycle'
          ? '互いを含むグループの中にあります'
          : '親が無効です';
    // The outcome is the same for each reason: the object is placed outside all groups.
    return `オブジェクト${id}は${because}。VelMoraはこれをすべてのグループの外に置きます。`;
  },
  'scene.order-unknown': ({ id, kind }) =>
    `"objects"の"${id}"は、${placeWords(kind)}のオブジェクトではないため無視されます。`,
  'scene.line-plane': ({ id, target, tilted }) => {
    // The keys are the values tilted can take, and each names the side that tilts with its group;
    // 'both' means two separate groups. The phrases end in plain verb forms so that ため can follow
    // directly.
    const because = {
      target: `${target}がグループと一緒に傾き、線が傾かない`,
      line: `線がグループと一緒に傾き、${target}が傾かない`,
      both: `線と${target}が別々のグループと一緒に傾く`,
    };
    // With id a, target b and tilted 'line', this says that a is not drawn because the line tilts
    // with its group and b does not.
    return `線${id}は、${because[tilted]}ため描かれません。`;
  },
  'scene.line-target': ({ id, target, kind }) =>
    `線${id}は、${placeWords(kind)}の${target}に接続できないため描かれません。`,
  'scene.link-inactive': ({ reason }, word) => `${word(reason)}リンクは残りますが無効です。`,
  'scene.link-slide-unknown': ({ slide }) =>
    `スライド"${slide}"はこのプレゼンテーションにありません。リンクは残りますが無効です。`,
  'scene.text-motion': ({ id, property }) =>
    `オブジェクト${id}にはテキストがありません。"${property}"を指定できるのは、テキストオブジェクトまたはテキストのある図形だけです。`,
  'scene.path-delivery': ({ id }) =>
    `テキスト${id}はパスに沿った1行のテキストです。“進め方”を“段落ごと”にはできません。`,
  'scene.path-extrusion': ({ id }) => `テキスト${id}はパスに沿っているため、VelMoraは3Dにできません。`,
  'scene.picture-out-of-date': ({ id }) =>
    `画像${id}は最新の状態ではありません。選択して“レンダリング”を選んでください。`,
  'scene.picture-not-rendered': ({ id }) =>
    `画像${id}にはまだ画像ファイルがありません。選択して“レンダリング”を選んでください。`,
  'scene.picture-code-prompt-key': ({ id, key }) => `画像${id}はコードから作られているため、"${key}"を使えません。`,
  'scene.picture-fingerprint-alone': ({ id }) => `画像${id}にはコードがないため、"built-from"を使えません。`,
  'scene.picture-code-backslash': ({ id, commands }) =>
    `画像${id}のコードで、${quotedList(commands)}のバックスラッシュが失われています。“メディア”タブで“編集…”を選び、“アップデート”を選んでください。`,
  'scene.loops-misaligned': ({ ids }) =>
    `${SHOW_STOP_SENTENCE}${list(ids)}のループが揃っていません。いずれかのステップの“ループの開始”を変更してください。`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
    const followed = list(ids);
    // A missing others counts as empty. Empty means the action's own length cannot loop in
    // playback; otherwise the fault is a mismatch with the loops listed.
    const problem = others.length === 0 ? '再生でループできない長さです' : `${list(others)}のループと揃っていません`;
    // The advice names the followed models again, not the others, since it is their clip scale
    // that should change.
    return `${SHOW_STOP_SENTENCE}カメラは${followed}に追従していますが、そのアクションは${problem}。${followed}の“クリップのスケール”を変更してください。`;
  },
  'scene.travel-in-loop': ({ ids }) =>
    `${SHOW_STOP_SENTENCE}${list(ids)}が再生するアクションの速さは、モデルの移動距離で変わります。${list(ids, 'disjunction')}を動かすループのあるステップごとに、“ループの開始”を消去してください。`,
  'scene.camera-spring-unsettled': () =>
    `${SHOW_STOP_SENTENCE}カメラのばねが遅すぎて落ち着きません。ばねの“レスポンス”を短くしてください。`,
  'layout.slide-gone': () => 'このスライドはもうプレゼンテーションにありません。',
  'layout.own-background': () =>
    'レイアウトはテーマの背景を使うため、独自の背景があるスライドはレイアウトにできません。',
  'layout.contrast': ({ id, ratio, required }) =>
    `${id}のテキストのコントラストは${measure(ratio)}:1ですが、${measure(required)}:1が必要です。`,
  'layout.enlarged': ({ id, scale, poster }) =>
    `${id}の${poster ? 'ポスター' : '画像'}は、解像度の${measure(scale)}倍で表示されています。`,
  'layout.alt-text': ({ id, type }) =>
    `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? '3Dモデル'}${id}には代替テキストが必要です。`,
  'layout.values-without-room': ({ id }) =>
    `${id}に入りきらない値があります。グラフを大きくするか、テキストを小さくしてください。`,
  'layout.rows-without-room': ({ id }) =>
    `${id}は行が多すぎて、下のテキストに重なっています。行を削除するか、表を2枚のスライドに分けてください。`,
  'layout.right-to-left-path': ({ id }) =>
    `${id}のテキストはパスに沿っているため、表示リンクをSafariやiPhoneとiPadのブラウザで開くと、右から左に書く文字の順序が乱れます。`,
  'layout.text-direction': ({ id, direction }) =>
    direction === 'rtl'
      ? `${id}のテキストは右から左に書かれていますが、“テキストの方向”が“左から右”になっています。“テキスト”タブで“右から左”にしてください。`
      : `${id}のテキストは左から右に書かれていますが、“テキストの方向”が“右から左”になっています。“テキスト”タブで“左から右”にしてください。`,
  'link.destination': () => 'リンクには、空白や制御文字を含まないリンク先が必要です。',
  'link.slide-id': () => 'スライドへのリンクには、"intro"のようなスライドのIDが必要です。',
  'link.webpage': () => 'Webページへのリンクには、http://またはhttps://で始まる完全なURLが必要です。',
  'link.contact': () => 'メールまたは電話のリンクにはリンク先が必要です。',
  'link.protocol': () => '対応しているリンク先は、http、https、mailto、tel、slideです。',
  'link.scheme': () =>
    'リンクには、"slide:intro"のような"slide:"とスライドのID、または"https://example.com"のような完全なURLが必要です。',
  'link.url': () => 'リンク先が有効なURLではありません。',
  'repeater.shape-text': ({ id }) => `図形${id}はテキストがあるため、リピーターでコピーできません。`,
  'repeater.type': ({ type, id }) =>
    `リピーターは${type}${id}をコピーできません。コピーできるのは、パス、図形、アイコン、画像、グループ、グラフだけです。`,
  'repeater.line-outside': ({ id, target }) =>
    `${id}がグループの外の${target}に接続されています。リピーターを使うグループの線は、グループ内のオブジェクトにだけ接続できます。`,
  'repeater.member': ({ id, type }) => {
    // Shapes may be members as long as they hold no text, so their problem is the text; any other
    // type that reaches this message is refused for its type. That type is printed as received,
    // without translation here.
    const problem =
      type === 'shape'
        ? `図形${id}にはテキストがあります。`
        : `リピーターを使うグループに${type}${id}は入れられません。`;
    // The list is fixed text and must be kept in step with what repeated groups accept. It
    // includes lines, which 'repeater.type' does not list among the objects a repeater can copy
    // directly.
    return `${problem}リピーターを使うグループに入れられるのは、パス、テキストのない図形、アイコン、画像、線、グループ、グラフだけです。`;
  },
};

/**
 * 'scene.retype-failed' indexes this directly with no fallback, so a new retype target needs a
 * word here. The four entries match the placeholder types named by 'scene.override-fill-type'.
 */
const RETYPE_TARGET_WORDS = { image: '画像', video: 'ビデオ', chart: 'グラフ', table: '表' };

/**
 * 'layout.alt-text' words any type without an entry as a 3D model, so another type that needs
 * alternative text must be added here to be named correctly.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: '画像',
  video: 'ビデオ',
  icon: 'アイコン',
  chart: 'グラフ',
};
