/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';

/**
 * Supplies the Portuguese wording of the open and save dialogs, from buttons, columns and the
 * names of usual folders to the messages shown when a file or folder cannot be used. It needs no
 * words from outside and returns the same object content on every call. Labels are plain strings,
 * and messages about one file or folder are functions that set the given name in curly quotes. Two
 * of them also take a reason, which they place after a colon and close with a full stop.
 */
export const fileDialogText: Section<'fileDialog'> = () => ({
  fileDialog: {
    open: 'Abrir',
    save: 'Salvar',
    cancel: 'Cancelar',
    name: 'Nome:',
    fileType: 'Tipo de arquivo',
    up: 'Subir uma pasta',
    location: 'Local',
    typeLocation: 'Digite ou cole um caminho',
    newFolder: 'Nova pasta',
    create: 'Criar',
    folderName: 'Nome da pasta:',
    columns: { name: 'Nome', size: 'Tamanho', modified: 'Modificado' },
    places: 'Locais',
    placeNames: {
      home: 'Pasta pessoal',
      desktop: 'Área de trabalho',
      documents: 'Documentos',
      downloads: 'Downloads',
      music: 'Músicas',
      pictures: 'Imagens',
      videos: 'Vídeos',
      computer: 'Computador',
    },
    emptyFolder: 'Esta pasta está vazia.',
    noneOfType: 'Esta pasta não tem arquivos deste tipo.',
    replace: 'Substituir',
    // Asks about the file by name, and replaceFile below explains what is at stake. “Substituí-lo”
    // is masculine because it stands for the file, whatever its name looks like.
    replaceQuestion: (name) => `“${name}” já existe. Deseja substituí-lo?`,
    // Takes the folder and not the file: it says only “este nome”, so it makes sense together with
    // replaceQuestion, which gives the name. It also warns that the old contents are lost, which
    // the question alone does not say.
    replaceFile: (folder) =>
      `Já existe um arquivo com este nome em “${folder}”. Se você o substituir, o conteúdo dele será perdido.`,
    // Speaks of a name that was not found, so it suggests checking the name or looking elsewhere.
    // Use forbidden when the item exists but may not be opened, because this advice would then
    // mislead.
    missing: (name) => `O VelMora não encontrou “${name}”. Verifique o nome ou escolha outra pasta.`,
    // Is about the right to open something; the right to save into a folder has its own text,
    // writeProtected. It offers no way out, as no other name or folder would open this item.
    forbidden: (name) => `Você não tem permissão para abrir “${name}”.`,
    // The full stop is added here, so the detail must come without one: “erro de leitura” gives
    // “…: erro de leitura.”, while a detail that ends in a full stop would show two. After the
    // colon it reads best as a lower-case phrase.
    unreadable: (name, detail) => `O VelMora não pode abrir “${name}”: ${detail}.`,
    // Unlike replaceQuestion it does not offer to overwrite: the only way on is another name. The
    // two begin with the same words, so choose by whether replacing is possible at that point.
    nameTaken: (name) => `“${name}” já existe. Escolha outro nome.`,
    nameRefused: 'Este nome não pode ser usado. Escolha outro nome.',
    nameTooLong: 'Este nome é longo demais. Escolha um nome mais curto.',
    // The argument is the folder, since it is the folder that refuses the file and a new file name
    // would not help. The advice is therefore to choose another folder.
    writeProtected: (folder) => `Você não tem permissão para salvar em “${folder}”. Escolha outra pasta.`,
    // Follows the same rule as unreadable: the detail comes without a closing full stop, because
    // one is added here.
    notCreated: (name, detail) => `O VelMora não pode criar “${name}”: ${detail}.`,
    menuBar: 'Menu do aplicativo',
  },
});
