/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import type { Section } from '../english.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { groupedNumber, quotedList } from './phrases.ts';
import { valueInSentence } from '../phrases.ts';

/**
 * Builds the Brazilian Portuguese strings for ten sections from one `words` argument. Plain
 * entries and platform choices on `words.mac` are settled when the function is called, so a
 * different `words` needs a new call; entries that are functions wait for names, counts or files
 * and fill them in later. Nothing is stored between calls. The section names in the union match
 * the keys of the returned object, so a section is added or removed in both places.
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => {
  // Used for the menu command quoted in `deleteStale`, so that its capitals come from the same
  // casing helper as menu labels.
  const { menuCase } = portugueseCasing(words.mac);
  // Supplies the delete verb conjugated for the sentence around it: `delete` is the command form
  // in `mergeConflict`, and `toDelete` is the infinitive in `deleteStale`. Button titles use
  // `words.standard.delete` instead.
  const verbs = platformVerbs(words.mac);

  return {
    folderEditing: {
      viewingTitle: 'Visualizando',
      // The lone "n" before `words.thisComputer` is the contraction of "em". The word must
      // therefore start with a form that can follow it: "este computador" becomes "neste
      // computador". The same join is used wherever `n${words.thisComputer}` appears, so a space
      // or a full "em" there would break the grammar.
      unsupportedVolume: (drive) =>
        `O VelMora não pode editar apresentações em unidades ${drive}. Salve uma cópia n${words.thisComputer} para editar esta.`,
      // States the limit without the remedy that `unsupportedVolume` gives. `drive` follows the
      // plural "unidades" directly, so it has to read as a kind of drive, as in "unidades exFAT".
      unsupportedVolumeInfo: (drive) => `As apresentações em unidades ${drive} são somente leitura aqui.`,
      saveCopy: {
        label: 'Salvar uma cópia…',
        title: 'Salvar uma cópia',
        info: 'Salva uma cópia que você pode editar.',
      },
      themeHeld:
        'O VelMora não pode mudar o tema nem o tamanho do slide enquanto outras pessoas têm esta apresentação aberta com você.',
      closeWaits: 'O VelMora está esperando que um colaborador salve a apresentação antes de fechar esta janela.',
      // The name stands without an article, which keeps the sentence correct whatever the person's
      // gender.
      joining: (person) => `O VelMora pausou a edição enquanto ${person} entra.`,
      // A label rather than a sentence, so it has no closing period, unlike the messages around
      // it.
      awayVersion: (person) => `Salvo por ${person} sem conexão`,
      waitingToMatch: `O VelMora está preparando a apresentação n${words.thisComputer} para a edição com outras pessoas.`,
      // Names the person whose copy has to catch up, and gives two conditions for reopening: that
      // person has synced, and all computers run the same version. `writerSilent` covers the same
      // failed preparation with no person to name, and suggests waiting a minute instead.
      behind: (person) =>
        `O VelMora não conseguiu preparar a apresentação n${words.thisComputer} para a edição com outras pessoas. Reabra a apresentação quando ${person} tiver sincronizado e todos os computadores tiverem a mesma versão do VelMora.`,
      otherVersion:
        'As outras pessoas que editam esta apresentação usam outra versão do VelMora. Atualize o VelMora em todos os computadores para editar em conjunto.',
      writerSilent: `O VelMora não conseguiu preparar a apresentação n${words.thisComputer} para a edição com outras pessoas. Reabra a apresentação em um minuto para tentar novamente.`,
      // The "do" before the service is a fixed masculine article, so `service` must be a name that
      // takes it, as in "do Dropbox" or "do OneDrive".
      accountViews: (service) =>
        `A sua conta do ${service} só pode visualizar esta apresentação. Peça ao proprietário da pasta compartilhada que permita a edição.`,
    },
    roomPeople: {
      title: 'Colaboradores',
      // Noun and verb both change with the count, so each form is a whole sentence: 1 gives "1
      // colaborador está", 3 gives "3 colaboradores estão". Zero would take the plural branch.
      label: (count) =>
        count === 1
          ? '1 colaborador está com esta apresentação aberta'
          : `${count} colaboradores estão com esta apresentação aberta`,
      info: 'Mostra quem mais está com esta apresentação aberta e em que slide cada pessoa está.',
      goInfo: 'Vai para o slide em que a pessoa está.',
    },
    presentationFolder: {
      paused: words.mac
        ? 'O VelMora não pode começar nada novo porque está sendo encerrado.'
        : 'O VelMora não pode começar nada novo porque está sendo fechado.',
      changedTryAgain: 'A apresentação mudou. Tente novamente.',
      keepsChanging: 'A apresentação continua mudando no disco. O VelMora a salva quando as mudanças pararem.',
      // Argument order matters: `written` is the id now found in the .velc file and `own` is the
      // id of the open presentation. Swapped, the message would still read well but would tell the
      // user the opposite.
      anotherPresentation: (written, own) =>
        `O "id" no arquivo .velc agora é ${valueInSentence(written)}. O "id" desta apresentação é ${valueInSentence(own)}. Para continuar salvando, coloque de volta os arquivos desta apresentação.`,
      // `problems` is placed after a finished sentence, so it must be complete text with its own
      // capital and period. The messages under `problem` have that shape, except the place
      // builders `line` and `slide` and the two that end in text to paste.
      invalidFiles: (problems) => `Esperando por arquivos de apresentação válidos. ${problems}`,
      // `reason` is a full sentence of its own, because the first one already ends before it.
      cantOpen: (presentation, reason) => `Não foi possível abrir “${presentation}”. ${reason}`,
      problem: {
        // Puts a place in front of a problem. The place comes without a period, as `line` and
        // `slide` return it, and the problem brings its own: place "…, linha 12" with `notesTwice`
        // gives "…, linha 12: Este slide tem duas marcas de notas."
        located: (place, problem) => `${place}: ${problem}`,
        line: (file, line, column?) =>
          `${valueInSentence(file)}, linha ${line}${column === undefined ? '' : `, coluna ${column}`}`,
        // Locates a problem by id instead of by line, with the object added only when one is
        // given. Ids and keys take straight quotes in these messages, while presentation and
        // folder names take curly ones.
        slide: (file, slide, object?) =>
          `${valueInSentence(file)}, slide "${slide}"${object === undefined ? '' : `, objeto "${object}"`}`,
        // Shows the marker exactly as passed, so the user can search the file for it.
        notMarker: (marker) => `"${marker}" não é uma marca que o VelMora lê.`,
        // Only describes the rule for ids and tests nothing, so a change to the rule has to be
        // made in this wording too. By this text "q3-vendas" is an id, while "3-vendas" starts
        // wrongly, "vendas-" ends wrongly and "q3--vendas" has a double hyphen.
        notId: (text) =>
          `"${text}" não é um id. Um id só tem letras minúsculas de a a z, algarismos de 0 a 9 e hifens simples. Ele começa com uma letra e termina com uma letra ou um algarismo.`,
        markerLineBreak: 'Esta marca precisa de uma quebra de linha depois dela.',
        strayWords: 'Estas palavras não estão em um bloco de texto ou de notas.',
        mergeConflict: `Um conflito de mesclagem começa aqui. Mantenha as linhas que você quer e ${verbs.delete} as linhas <<<<<<<, ======= e >>>>>>>.`,
        markerBeforeSlide: 'Esta marca não está abaixo de uma marca de slide.',
        // Kept apart from `slideTwice` because the article differs: "A seção" is feminine and "O
        // slide" masculine, so one template with the noun filled in would not agree.
        sectionTwice: (section) => `A seção "${section}" aparece duas vezes.`,
        slideTwice: (slide) => `O slide "${slide}" aparece duas vezes.`,
        // Needs the block's name because the complaint is about two text markers for the same
        // block. `notesTwice` takes no argument, since it concerns the slide's notes as a whole.
        textTwice: (block) => `Este slide tem duas marcas de texto para "${block}".`,
        notesTwice: 'Este slide tem duas marcas de notas.',
        // One half of a pair: here the slide is absent from the .velc file, and in
        // `slideNotInMarkdown` the .velc file has the slide but the .md file has no marker for it.
        slideNotInJson: (slide) => `O slide "${slide}" não está no arquivo .velc.`,
        // The reverse mismatch of `slideNotInJson`. The file that needs the change is a different
        // one, so the two must not be exchanged.
        slideNotInMarkdown: (slide) => `O slide "${slide}" do arquivo .velc não tem uma marca no arquivo .md.`,
        // The entry comes last and no period follows it, because the user copies it into the file
        // and a trailing period would be copied along.
        slideNeedsEntry: (slide, entry) =>
          `Para mostrar o slide "${slide}", adicione isto a "slides" no arquivo .velc: ${entry}`,
        // Counterpart of `slideNeedsEntry` for the .md file. The marker also ends the text without
        // a period, so that it can be copied as it is.
        slideNeedsMarker: (slide, marker) =>
          `Para mostrar o slide "${slide}", adicione esta marca ao arquivo .md: ${marker}`,
        // Gives the cure together with the complaint: the slide stands ahead of the first section
        // and has to be moved into one.
        slideOutsideSection: (slide) => `O slide "${slide}" vem antes da primeira seção. Mova-o para uma seção.`,
        sectionName: 'Escreva o nome desta seção em uma linha abaixo da marca dela, como # Nome.',
        idsDiffer: 'Este valor de "id" é diferente do que está no arquivo .velc.',
        frontMatterMissing: 'O arquivo deve começar com o frontmatter entre duas linhas ---.',
        frontMatterOpen: 'O frontmatter não tem a linha --- de fechamento.',
        // Uses the key twice: first quoted as a name, then as the start of a sample line with
        // "valor" as the placeholder. One message covers a key that is absent, repeated or spread
        // over several lines.
        frontMatterKey: (key) => `Escreva "${key}" uma vez, em uma só linha, como ${valueInSentence(key)}: valor.`,
        notJson: 'Este não é um JSON válido.',
        keyTwice: (key) => `A chave "${key}" aparece duas vezes.`,
        // The limit is passed in rather than written here, so the text follows whatever limit the
        // caller applies. The wording is "mais de", meaning that exactly `levels` levels is still
        // within the limit.
        tooDeep: (levels) => `Alguns valores estão aninhados em mais de ${groupedNumber(levels)} níveis.`,
        notTable: 'Este bloco não é uma tabela em Markdown.',
        newerFormat: 'Uma versão mais recente do VelMora escreveu este arquivo. Atualize o VelMora para lê-lo.',
        // The file follows the verb here but opens the sentence in `fileEmpty` and `fileNotText`,
        // so its rendered form has to work in both positions.
        fileMissing: (file) => `Falta ${valueInSentence(file)}.`,
        fileEmpty: (file) => `${valueInSentence(file)} está vazio.`,
        // Names the encoding twice, once as the fault and once as the cure, so the user knows
        // which option to pick when saving.
        fileNotText: (file) => `${valueInSentence(file)} não é texto em UTF-8. Salve-o como UTF-8.`,
        otherFiles: 'O VelMora não consegue ler os arquivos da apresentação.',
      },
      stalled: 'Não é possível salvar a apresentação.',
      driveFull: 'Não é possível salvar a apresentação porque o disco está cheio. Libere espaço.',
      // Concerns the presentation's own folder. `collaboration.folderMissing` has the same name
      // but speaks of the destination chosen for a copy.
      folderMissing: (folder) => `Não foi possível encontrar a pasta “${folder}”.`,
      // `words.trash` joins the contraction "n" directly, so it must begin with its article: "a
      // Lixeira" gives "na Lixeira".
      folderInTrash: (folder) => `A pasta “${folder}” está n${words.trash}.`,
      // Tells the user that saving resumes once the other app closes the file, so it suits a state
      // that is retried, not a final failure.
      fileInUse: (file) =>
        `${valueInSentence(file)} está em uso por outro aplicativo. O VelMora salva a apresentação quando esse aplicativo fechar o arquivo.`,
      rename: {
        // Covers a name already used by either a file or a folder. `openElsewhere` is for a name
        // held by a presentation open in another window.
        taken: (name) => `Já existe um arquivo ou uma pasta com o nome “${name}”. Escolha outro nome.`,
        openElsewhere: (name) =>
          `Uma apresentação com o nome “${name}” está aberta em outra janela. Escolha outro nome.`,
        characters: words.mac
          ? 'Um nome não pode conter dois-pontos (:).'
          : 'Um nome não pode conter estes caracteres:\n\\ / : * ? " < > |',
        unusable: 'Este nome não pode ser usado. Escolha outro nome.',
        // The text names Windows whatever `words.mac` is, unlike `characters` just above, so the
        // caller decides when it applies.
        reserved: (name) => `O Windows reserva o nome “${name}”. Escolha outro nome.`,
        tooLong: 'O nome é longo demais. Escolha um mais curto.',
        permission: 'Você não tem permissão para renomear a pasta.',
        inUse: 'A pasta ou um arquivo dela está em uso por outro aplicativo. Feche-o ali e tente novamente.',
        failed: 'O VelMora não conseguiu renomear a pasta.',
      },
    },
    collaboration: {
      saveCopy: {
        sourceUnavailable:
          'O VelMora não conseguiu salvar a cópia porque a pasta da apresentação não está mais onde estava. Se ela foi movida ou renomeada, tente novamente.',
        // Refuses to overwrite the target, so the user is offered both ways out: another name or
        // another folder.
        exists: (target) =>
          `O VelMora não pode substituir ${valueInSentence(target)}. Escolha outro nome ou outra pasta.`,
        // `version` is inserted bare after "A versão", so it must already be in a form people can
        // read.
        versionUnreadable: (version) =>
          `O VelMora não conseguiu salvar a cópia. A versão ${version} não pode ser lida.`,
        // The cause is temporary, a file not yet downloaded, so the advice is to retry later
        // instead of choosing another destination.
        notDownloaded: (file) =>
          `O VelMora não conseguiu salvar a cópia porque ${valueInSentence(file)} não foi baixado. Tente novamente quando ele tiver sido baixado.`,
      },
      // Sits beside `saveCopy`, not inside it, although its sentence is also about a copy; look
      // for it under `collaboration` itself.
      folderMissing: (folder) =>
        `O VelMora não conseguiu salvar a cópia porque a pasta ${valueInSentence(folder)} não existe. Escolha outra pasta.`,
    },
    credentials: {
      newerReadOnly:
        'Uma versão mais recente do VelMora salvou as suas chaves de API e o seu acesso. Atualize o VelMora para usá-los e alterá-los.',
      secureStorageUnavailable: words.mac
        ? 'O armazenamento seguro está indisponível. Desbloqueie o Mac antes de entrar na conta.'
        : 'O armazenamento seguro está indisponível. Saia do Windows, entre novamente e depois entre na conta aqui.',
      keyringUnavailable: 'O armazenamento seguro está indisponível. Desbloqueie o seu chaveiro e tente novamente.',
    },
    accounts: {
      serviceUnavailable: 'O serviço de contas está indisponível. Tente novamente.',
      waitAMinute: 'Espere um minuto e tente novamente.',
      invalidEmail: 'Digite um endereço de e-mail válido.',
      enterCode: 'Digite o código de seis dígitos.',
      codeExpired: 'Este código expirou. Envie um novo código para continuar.',
      tooManyAttempts: 'Tentativas demais. Envie um novo código para continuar.',
      codeIncorrect: 'Esse código está errado ou expirou. Verifique-o ou envie um novo código.',
      termsRequired: 'Concorde com a Licença para continuar.',
      signInUnavailable: 'Não é possível entrar na conta agora. Tente novamente em um minuto.',
      signInFailed: 'O VelMora não conseguiu entrar na sua conta. Tente novamente.',
      signInReplaced: 'Outra janela começou a entrar na conta.',
      accountChanged: 'A conta do VelMora mudou. Entre novamente.',
      signInCanceled: 'A entrada na conta foi cancelada.',
      connection: {
        unreadable: 'O VelMora perdeu a conexão ao entrar na sua conta. Tente novamente.',
        timedOut: 'O VelMora não recebeu resposta ao entrar na sua conta. Tente novamente.',
        failed: 'O VelMora não conseguiu se conectar para entrar na sua conta. Tente novamente.',
      },
    },
    dropbox: {
      canceled: 'Conexão cancelada.',
      failed: 'Não foi possível conectar a sua conta do Dropbox. Tente novamente.',
      turnedOff: `A sua organização desativou as contas do Dropbox no VelMora n${words.thisComputer}.`,
      page: {
        connected: 'A sua conta do Dropbox está conectada ao VelMora.',
        notConnected: 'A sua conta do Dropbox não está conectada. Tente novamente no VelMora.',
      },
    },
    oneDrive: {
      canceled: 'Conexão cancelada.',
      failed: 'Não foi possível conectar a sua conta do OneDrive. Tente novamente.',
      turnedOff: `A sua organização desativou as contas do OneDrive no VelMora n${words.thisComputer}.`,
      adminApproval:
        'A sua organização ainda não aprovou o VelMora. Peça ao administrador que o aprove e conecte novamente.',
      page: {
        connected: 'A sua conta do OneDrive está conectada ao VelMora.',
        notConnected: 'A sua conta do OneDrive não está conectada. Tente novamente no VelMora.',
      },
    },
    viewLink: {
      signInAgain: 'Entre novamente na conta do VelMora para publicar.',
      accountChanged: 'A conta do VelMora mudou. Escolha “Publicar link de visualização…” novamente e publique.',
      serviceUnavailable: 'O serviço de publicação está indisponível. Tente novamente.',
      preparedChanged: 'O VelMora não conseguiu publicar a apresentação. Publique novamente.',
      uploadFailed: 'Não foi possível concluir o envio da apresentação. Publique novamente.',
      notAccepted:
        'Esta versão do VelMora não pode publicar esta apresentação. Atualize o VelMora e publique novamente.',
      alreadyRunning: 'O VelMora ainda está trabalhando no link de visualização. Tente novamente quando ele terminar.',
      checkStale: 'O VelMora não conseguiu verificar o link de visualização porque a apresentação mudou.',
      publishStale: 'O VelMora não conseguiu publicar porque a apresentação mudou.',
      deleteStale: `O VelMora não conseguiu ${verbs.toDelete} o link porque a apresentação mudou. Escolha “${menuCase('Gerenciar Links de Visualização…')}” para ${verbs.toDelete} esse link.`,
      connection: {
        unreadable: 'Não foi possível ler a resposta do serviço de publicação. Tente novamente.',
        timedOut: 'O serviço de publicação não respondeu a tempo. Tente novamente.',
        failed: 'Não foi possível se conectar ao serviço de publicação. Tente novamente.',
      },
      replaceDialog: {
        // Names the presentation about to be published. The `detail` texts below name the one
        // already behind the link, and the two names can differ.
        message: (presentation) => `Substituir “${presentation}” neste link de visualização?`,
        detail: {
          // "Publicada" is feminine because it agrees with "a apresentação", not with the name
          // shown. The day is a fixed word here and in `yesterday`, so choosing the variant is up
          // to the caller.
          today: (name) => `“${name}” foi publicada hoje.`,
          yesterday: (name) => `“${name}” foi publicada ontem.`,
          // The date arrives already formatted and follows "em", so it must read well there: "3 de
          // maio" gives "foi publicada em 3 de maio."
          on: (name, date) => `“${name}” foi publicada em ${date}.`,
        },
        replace: 'Substituir',
        newLink: 'Publicar como novo link',
        // Joins two finished sentences with one space. `detail` is one of the texts above and
        // already ends in a period, so `reason` must be a sentence too.
        withReason: (detail, reason) => `${detail} ${reason}`,
      },
      deleteDialog: {
        message: `${words.standard.delete} este link de visualização?`,
        detail:
          'O link para de funcionar para todos que o têm. Publicar novamente cria um novo link. Quem visualizou a apresentação mantém os arquivos que baixou.',
        delete: `${words.standard.delete} link`,
      },
    },
    webPublication: {
      turnedOff: `A sua organização desativou a publicação n${words.thisComputer}.`,
      noVisibleSlides: 'Não há nenhum slide para publicar. Adicione um slide ou inclua um slide omitido.',
      tooLarge:
        'Esta apresentação é grande demais para ser publicada. Omita slides ou remova modelos 3D animados e publique.',
      probeMissing:
        'O VelMora não consegue ler a duração do vídeo e do áudio desta apresentação. Reinstale o VelMora e publique.',
      // Number affects the verb, the participle, "cópia" and the advice, so each branch is written
      // out in full instead of swapping single words. One font gives "está incorporada", two give
      // "estão incorporadas". An empty list would fall into the plural branch with no font to
      // name, so this is meant for at least one.
      embeddedFonts: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} está incorporada ao tema desta apresentação. Todos que abrissem o link de visualização receberiam uma cópia da fonte. No mestre, escolha uma fonte que o VelMora inclui e publique.`
          : `${quotedList(fonts)} estão incorporadas ao tema desta apresentação. Todos que abrissem o link de visualização receberiam cópias dessas fontes. No mestre, escolha fontes que o VelMora inclui e publique.`,
    },
  };
};
