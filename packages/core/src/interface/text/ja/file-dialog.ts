/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';

export const fileDialogText: Section<'fileDialog'> = (words) => ({
  fileDialog: {
    open: '開く',
    save: '保存',
    cancel: 'キャンセル',
    name: '名前：',
    fileType: 'ファイルの種類',
    up: '1つ上のフォルダへ',
    location: '場所',
    typeLocation: `パスを入力または${words.standard.paste}`,
    newFolder: '新規フォルダ',
    create: '作成',
    folderName: 'フォルダの名前：',
    columns: { name: '名前', size: 'サイズ', modified: '変更日' },
    places: '場所',
    placeNames: {
      home: 'ホーム',
      desktop: 'デスクトップ',
      documents: '書類',
      downloads: 'ダウンロード',
      music: 'ミュージック',
      pictures: 'ピクチャ',
      videos: 'ビデオ',
      computer: 'コンピュータ',
    },
    emptyFolder: 'このフォルダは空です。',
    noneOfType: 'このフォルダには、この種類のファイルがありません。',
    replace: '置き換える',
    replaceQuestion: (name) => `“${name}”はすでに存在します。置き換えますか？`,
    replaceFile: (folder) => `“${folder}”に同じ名前のファイルがあります。置き換えると、その内容は失われます。`,
    missing: (name) => `“${name}”が見つかりません。名前を確認するか、別のフォルダを選んでください。`,
    forbidden: (name) => `“${name}”を開くアクセス権がありません。`,
    unreadable: (name, detail) => `VelMoraは“${name}”を開けません：${detail}。`,
    nameTaken: (name) => `“${name}”はすでに存在します。別の名前を選んでください。`,
    nameRefused: 'この名前は使えません。別の名前を選んでください。',
    nameTooLong: 'この名前は長すぎます。短い名前を選んでください。',
    writeProtected: (folder) => `“${folder}”に保存するアクセス権がありません。別のフォルダを選んでください。`,
    notCreated: (name, detail) => `VelMoraは“${name}”を作成できません：${detail}。`,
    menuBar: 'アプリケーションメニュー',
  },
});
