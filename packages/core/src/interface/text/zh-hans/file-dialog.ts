/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';

export const fileDialogText: Section<'fileDialog'> = (words) => ({
  fileDialog: {
    open: '打开',
    save: '保存',
    cancel: '取消',
    name: '名称：',
    fileType: '文件类型',
    up: '上一级文件夹',
    location: '位置',
    typeLocation: '键入或粘贴路径',
    newFolder: '新建文件夹',
    create: '创建',
    folderName: '文件夹名称：',
    columns: { name: '名称', size: '大小', modified: '修改日期' },
    places: '位置',
    placeNames: {
      home: '主文件夹',
      desktop: '桌面',
      documents: words.mac ? '文稿' : '文档',
      downloads: '下载',
      music: '音乐',
      pictures: '图片',
      videos: words.mac ? '影片' : '视频',
      computer: '电脑',
    },
    emptyFolder: '此文件夹是空的。',
    noneOfType: '此文件夹中没有这种类型的文件。',
    replace: '替换',
    replaceQuestion: (name) => `“${name}”已存在。要替换它吗？`,
    replaceFile: (folder) => `“${folder}”中有一个同名文件。如果替换它，其内容将会丢失。`,
    missing: (name) => `VelMora 找不到“${name}”。请检查名称或选取另一个文件夹。`,
    forbidden: (name) => `你没有权限打开“${name}”。`,
    unreadable: (name, detail) => `VelMora 无法打开“${name}”：${detail}。`,
    nameTaken: (name) => `“${name}”已存在。请选取另一个名称。`,
    nameRefused: '不能使用此名称。请选取另一个名称。',
    nameTooLong: '此名称太长。请选取更短的名称。',
    writeProtected: (folder) => `你没有权限在“${folder}”中保存。请选取另一个文件夹。`,
    notCreated: (name, detail) => `VelMora 无法创建“${name}”：${detail}。`,
    menuBar: '应用菜单',
  },
});
