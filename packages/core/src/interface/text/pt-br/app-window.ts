/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { portugueseCasing } from './casing.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the texts for one system: `words.mac` is read while the object is made, so the result
 * fits that system alone. Where the wording differs, whole sentences are chosen, since macOS says
 * “encerrar” and the others “sair”. In `n${words.trash}` and `n${words.fileManager}` the “n”
 * contracts with the article that must open the value: “a Lixeira” becomes “na Lixeira”.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => {
  // Two rules tie these words to the sentences below. `theSettings` must agree with “esses
  // ajustes” on a Mac and “essas configurações” elsewhere, which `settingsReadOnly` adds itself.
  // `Uncompress` opens a sentence and is followed by “-o”, so it must be a verb form that takes
  // this pronoun; `compress` stands in mid-sentence.
  const verbs = platformVerbs(words.mac);

  // Applied to the update command quoted in `notInstalledDetail`, so that the quotation has the
  // capitals of a menu item on the system in use. The command's name is chosen by the same flag.
  const { menuCase } = portugueseCasing(words.mac);

  return {
    appWindow: {
      ok: 'OK',
      settings: words.standard.settings,
      whatsNew: 'Novidades',
      gettingStarted: 'Primeiros passos',
      // Starts with a space because it is a suffix to be attached directly to other text: “2.1”
      // gives “ (v2.1)”. The “v” is added here, so the version comes without one.
      versionTag: (version) => ` (v${version})`,
      // Puts both remarks into a single pair of brackets, so it replaces `versionTag` and isn't
      // added after it.
      versionReadOnlyTag: (version) => ` (v${version}, somente leitura)`,
      settingsReadOnly: `Uma versão mais recente do VelMora salvou ${verbs.theSettings}. Atualize o VelMora para usar e alterar ${words.mac ? 'esses ajustes' : 'essas configurações'}.`,
      closeRefused: 'O VelMora não conseguiu fechar a apresentação.',
      folderMissing: {
        detail: 'Esta janela tem a única cópia da apresentação. Salve-a em uma nova pasta.',
        closeDetail: 'Esta janela tem a única cópia da apresentação. Se você não a salvar, ela será perdida.',
        trashDetail: words.mac
          ? 'Coloque a pasta de volta para continuar salvando ou salve a apresentação em uma nova pasta.'
          : 'Restaure a pasta para continuar salvando ou salve a apresentação em uma nova pasta.',
        trashCloseDetail:
          'Se você não salvar a apresentação em uma nova pasta, as alterações feitas desde a última vez que ela foi salva serão perdidas.',
        media: 'Os arquivos de mídia da apresentação estavam na pasta antiga. Uma nova pasta não os terá.',
        trashMedia: `Os arquivos de mídia da apresentação ficam na pasta que está n${words.trash}. Uma nova pasta não os terá.`,
        save: `${words.standard.save}…`,
      },
      quit: {
        // The subject changes with the system: on a Mac the application couldn't be closed,
        // elsewhere the sentence is impersonal. “Salva” is feminine to agree with “apresentação”,
        // whatever the presentation is called.
        notSaved: (presentation) =>
          words.mac
            ? `O VelMora não pôde ser encerrado porque não foi possível salvar “${presentation}”.`
            : `Não foi possível sair do VelMora porque “${presentation}” não pôde ser salva.`,
        saveOrClose: words.mac ? 'Salve-a ou feche-a e encerre novamente.' : 'Salve-a ou feche-a e saia novamente.',
        failed: words.mac ? 'O VelMora não pôde ser encerrado.' : 'Não foi possível sair do VelMora.',
        stopped: words.mac ? 'Encerramento interrompido' : 'Saída interrompida',
        meshy: {
          message: 'O VelMora ainda não terminou uma pré-visualização ou um modelo 3D do Meshy.',
          detail: words.mac
            ? 'Se você encerrar, o trabalho do Meshy e os créditos gastos nele serão perdidos.'
            : 'Se você sair, o trabalho do Meshy e os créditos gastos nele serão perdidos.',
          quitAnyway: words.mac ? 'Encerrar mesmo assim' : 'Sair mesmo assim',
          cancel: 'Cancelar',
        },
      },
      crashed: {
        message: 'A janela parou de funcionar.',
        again: 'A janela parou de funcionar novamente.',
        detail: 'Todas as alterações concluídas são mantidas. As que ainda estavam sendo feitas são perdidas.',
        reopen: 'Reabrir',
        close: 'Fechar',
      },
      startFailed: {
        message: 'Não foi possível iniciar o VelMora.',
        detail: 'Reinstale o VelMora e abra-o novamente.',
      },
      about: {
        title: 'Sobre o VelMora',
        version: (version) => `Versão ${version}`,
        notices: 'Avisos de terceiros',
        noticesInfo: 'Abre um arquivo de texto com as licenças do software de código aberto incluído no VelMora.',
      },
      updates: {
        ready: 'Uma nova versão do VelMora está pronta para ser instalada!',
        // The version follows the application's name directly, so it is the bare number, with no
        // “v” in front.
        readyDetail: (version) =>
          `O VelMora ${version} foi baixado e está pronto para uso. Deseja instalá-lo e reiniciar o VelMora agora?`,
        installAndRestart: 'Instalar e reiniciar',
        installOnQuit: words.mac ? 'Instalar ao encerrar' : 'Instalar ao sair',
        skip: 'Ignorar esta versão',
        automatic: 'Instalar atualizações automaticamente no futuro',
        upToDate: 'O VelMora está atualizado.',
        upToDateDetail: (version) => `O VelMora ${version} é a versão mais recente.`,
        failed: 'O VelMora não conseguiu verificar se há atualizações.',
        failedDetail: 'Verifique a conexão com a internet e tente novamente.',
        notInstalled: 'O VelMora não conseguiu instalar a atualização.',
        notInstalledDetail: `Escolha “${menuCase(words.mac ? 'Buscar Atualizações…' : 'Verificar se Há Atualizações…')}” para tentar novamente ou baixe a nova versão no site do VelMora.`,
        unavailable: 'O VelMora não pode atualizar esta cópia porque ela não foi baixada do site do VelMora.',
      },
    },
    openDialogs: {
      nameField: 'Nome:',
      newPresentation: { title: 'Nova apresentação', button: 'Criar', defaultName: 'Apresentação sem título' },
      saveCopy: { title: 'Salvar uma cópia', button: 'Salvar' },
      exportTheme: { title: 'Exportar tema', button: 'Exportar' },
      installTheme: { title: 'Importar tema', button: 'Importar' },
      themeFiles: 'Tema do VelMora',
      imageStyles: {
        importTitle: 'Importar estilos',
        exportTitle: 'Exportar estilos',
        files: 'Estilos do VelMora',
        defaultName: 'Estilos',
      },
      chooseMedia: 'Escolher mídia',
      // Names the group of files for the file dialog. “visual” stands for images and videos
      // together; a kind that isn't in the table gets the label covering images, videos and audio.
      mediaFiles: (kind) =>
        ownEntry({ image: 'Imagens', video: 'Vídeos', audio: 'Áudio', visual: 'Imagens e vídeos' }, kind) ??
        'Imagens, vídeos e áudio',
      exportButton: 'Exportar',
      exportPdf: 'Exportar PDF',
      exportPngs: 'Exportar slides como PNG',
      exportPowerPoint: 'Exportar PowerPoint',
      exportMovie: 'Exportar filme',
      folderName: 'Nome da pasta:',
      // No quotation marks around the presentation's name, because the result is itself the name
      // of a folder: “Vendas” gives “Slides de Vendas”.
      pngFolder: (presentation) => `Slides de ${presentation}`,
      pdfFiles: 'PDF',
      powerPointFiles: 'Apresentação do PowerPoint',
      quickTimeMovies: 'Filme QuickTime',
      mp4Movies: 'Filme MP4',
    },
    files: {
      themeUnavailable: 'O VelMora não consegue encontrar o tema escolhido. Escolha outro tema.',
      // The cause is that the existing file is in use, so the advice is to save under another name
      // or in another folder.
      openPlace: (name) =>
        `O VelMora não pode substituir “${name}” porque está em uso. Escolha outro nome ou outra pasta.`,
      notExternal: 'Este link não pode ser aberto fora da apresentação.',
      // A ZIP file without ZIP64 records sizes in 32 bits, and 4 GB, or 4,294,967,296 bytes, no
      // longer fits. That is why exactly 4 GB is already refused, and why `packageTooLarge` and
      // `zip64` state the same bound.
      tooLargeToPack: (name) => `“${name}” tem 4 GB ou mais. Um arquivo de um pacote de tema deve ter menos de 4 GB.`,
      packageTooLarge: 'O pacote de tema teria 4 GB ou mais. Ele deve ter menos de 4 GB.',
      unreadableZip: {
        password: `O VelMora não pode importar este pacote de tema porque ele tem uma senha. ${verbs.Uncompress}-o com a senha, ${verbs.compress} a pasta do tema como arquivo ZIP n${words.fileManager} e escolha “Importar tema…” na paleta de comandos para importar esse arquivo.`,
        method: `O VelMora não pode importar este pacote de tema porque ele usa um método de compactação diferente de Deflate. ${verbs.Uncompress}-o, ${verbs.compress} a pasta do tema como arquivo ZIP n${words.fileManager} e escolha “Importar tema…” na paleta de comandos para importar esse arquivo.`,
        zip64:
          'O VelMora não pode importar este pacote de tema porque é um arquivo ZIP64. Um pacote de tema deve ter menos de 4 GB e ser compactado sem ZIP64.',
        split: `O VelMora não pode importar este pacote de tema porque ele está dividido em vários arquivos. ${verbs.Uncompress}-o, ${verbs.compress} a pasta do tema como arquivo ZIP n${words.fileManager} e escolha “Importar tema…” na paleta de comandos para importar esse arquivo.`,
      },
      oneName: {
        // Shows both names, since the user can see how they differ. Renaming one breaks the places
        // that used the old name, so the text also asks for those files to be chosen again.
        spelled: (first, second) =>
          `“${first}” e “${second}” contam como um só nome em um pacote de tema. Renomeie um deles e escolha novamente cada arquivo onde o nome antigo era usado.`,
        // Shows one name, because both would look the same on screen. This can happen when “é” is
        // stored once as a single character and once as “e” with a combining accent. The last
        // sentence mentions folders too, as renaming one changes the path of the files in it.
        encoded: (name) =>
          `Dois nomes no pacote de tema parecem “${name}”, mas são escritos com caracteres diferentes. Renomeie um dos dois. Onde quiser usar o arquivo renomeado ou um arquivo da pasta renomeada, escolha esse arquivo novamente.`,
      },
      // Expects the space needed in whole megabytes, not bytes; the unit is part of the sentence.
      noSpace: (megabytes) =>
        `O tema precisa de ${groupedNumber(megabytes)} MB de espaço livre no disco. Libere espaço e tente novamente.`,
      notInside: 'O arquivo não está dentro da pasta da apresentação.',
      linkOnTheWay: 'O arquivo está em uma pasta que é um link. Substitua o link pela própria pasta.',
      fileMissing: 'O arquivo não está na pasta da apresentação.',
      notAFile: 'Há um link ou uma pasta onde deveria estar o arquivo. Substitua-o pelo próprio arquivo.',
    },
  };
};
