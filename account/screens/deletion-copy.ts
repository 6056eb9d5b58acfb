/*
 * Holds the texts for deleting an account, in each language of the app. They follow the user’s way
 * through it: a button opens the form, the form says what is removed and what stays, a password
 * confirms, and a closing message follows. The screen tests find buttons, field and message by
 * these same strings, so a changed wording reaches them without an edit. The confirmation with
 * Google takes its button text from the Google copy, not from here.
 */
import type { Locale } from '@/contracts/locales';

/**
 * All fields are required, so a text added here has to be written in every language before the
 * code compiles again.
 */
type AccountDeletionCopy = {
  /**
   * Names the button that only opens the form; nothing is deleted by pressing it.
   */
  open: string;
  /**
   * Ends with a colon in every language, because the list in `removes` continues the sentence.
   */
  intro: string;
  /**
   * A tuple of exactly four, so a language with a point too few or too many does not compile. The
   * order is the same everywhere: the account, the game history, the replies to others, the user’s
   * own gatherings. The compiler cannot check that order, so move a point in all languages
   * together.
   */
  removes: readonly [string, string, string, string];
  /**
   * Names the two exceptions to the list above: gatherings made without being signed in, and the
   * user’s name in other players’ results. If one of these changes, `removes` and `done` have to
   * be read again with it.
   */
  keeps: string;
  permanent: string;
  /**
   * Serves as the label of the password field, which is how the screen tests find it. The field
   * starts empty, and `submit` is disabled until then.
   */
  passwordOnly: string;
  /**
   * Has to differ from `open` within a language, since both are names of buttons and users must be
   * able to tell the harmless one from the final one. In English the difference is "for good".
   */
  submit: string;
  /**
   * Appears once the service has confirmed the deletion. The row already offers a sign-up by then,
   * so the text cannot refer to the name or address of the account.
   */
  done: string;
  /**
   * Kept apart from `done`, which the tests look up as a complete text of its own.
   */
  doneNote: string;
  /** "{address}" is replaced by the app's contact address. */
  forgot: string;
};

/**
 * `Record` demands an entry for each `Locale`, so a new language does not compile without its
 * texts. Dutch, German and French address the user informally, with "je", "du" and "tu".
 * Apostrophes are curly, as a straight one would end the string.
 */
export const accountDeletionCopy: Record<Locale, AccountDeletionCopy> = {
  ar: {
    open: 'حذف حسابي',
    intro: 'إذا انحذف حسابك، هدول بيروحوا عن جد:',
    removes: [
      'حسابك: الإيميل وكلمة السر والاسم والوجه',
      'سجل الألعاب المحفوظ بحسابك',
      'أجوبتك على دعوات غيرك، وأي غرض كان عليك: بيرجع على قائمتهم',
      'النوفرات اللي انعملت من حسابك، بالتطبيق أو عالموقع، مع أجوبة الضيوف وقائمة الأغراض',
    ],
    keeps:
      'النوفرات اللي انعملت بلا حساب بتضل: مفتاحها رابط المضيف اللي على تلفونك، ومن هونيك فيها تنحذف. واسمك بيضل كمان بنتائج اللي لعبت معهم.',
    permanent: 'الحذف نهائي، وما في رجعة عنه.',
    passwordOnly: 'كلمة السر، لنتأكد إنه الحساب إلك',
    submit: 'حذف حسابي نهائيًا',
    done: 'انحذف حسابك وكل شي مربوط فيه.',
    doneNote: 'شكرًا على السهرات معنا. الباب مفتوح لحساب جديد بأي وقت.',
    forgot: 'ضاعت كلمة السر؟ رسالة من إيميل الحساب على {address} بتكفي، ونحنا منحذفه.',
  },
  en: {
    open: 'Delete my account',
    intro: 'When you delete your account, this is removed for good:',
    removes: [
      'Your account: email, password, name and face',
      'The game history saved with your account',
      'Your replies to other people’s invitations, and anything you said you’d bring — it goes back on their list',
      'Gatherings you created while signed in — in the app or on the website — with their guests’ replies and bring list',
    ],
    keeps:
      'Gatherings you made without being signed in stay. They belong to the host link on your phone, and you can delete them from there. Your name also stays in other players’ results.',
    permanent: 'Deleting is permanent and can’t be undone.',
    passwordOnly: 'Enter your password so we know it’s you.',
    submit: 'Delete my account for good',
    done: 'Your account and everything linked to it has been deleted.',
    doneNote: 'Thanks for being with us. You’re always welcome to make a new account.',
    forgot:
      'Forgot your password? Write to {address} from your account’s email and we’ll delete the account for you.',
  },
  nl: {
    open: 'Mijn account verwijderen',
    intro: 'Als je je account verwijdert, is dit voorgoed weg:',
    removes: [
      'Je account: e-mailadres, wachtwoord, naam en gezicht',
      'De spelgeschiedenis die bij je account is bewaard',
      'Je antwoorden op uitnodigingen van anderen, en wat je zou meebrengen: dat komt terug op hun lijst',
      'Avonden die je ingelogd hebt gepland, in de app of op de website, met de antwoorden van de gasten en de meebrenglijst',
    ],
    keeps:
      'Avonden die je zonder account hebt gepland, blijven. Ze horen bij de beheerlink op je telefoon, en daar kun je ze verwijderen. Je naam blijft ook staan in de uitslagen van andere spelers.',
    permanent: 'Verwijderen is definitief en kan niet ongedaan worden gemaakt.',
    passwordOnly: 'Vul je wachtwoord in, dan weten we dat jij het bent.',
    submit: 'Mijn account voorgoed verwijderen',
    done: 'Je account en alles wat erbij hoort is verwijderd.',
    doneNote: 'Fijn dat je er was. Je kunt altijd weer een nieuw account maken.',
    forgot:
      'Wachtwoord vergeten? Mail vanaf het adres van je account naar {address}, dan verwijderen wij het voor je.',
  },
  de: {
    open: 'Mein Konto löschen',
    intro: 'Wenn du dein Konto löschst, ist das hier endgültig weg:',
    removes: [
      'Dein Konto: E-Mail, Passwort, Name und Gesicht',
      'Der Spielverlauf, der mit deinem Konto gespeichert ist',
      'Deine Antworten auf Einladungen von anderen und alles, was du mitbringen wolltest: Es kommt zurück auf ihre Liste',
      'Treffen, die du angemeldet geplant hast, in der App oder auf der Website, mit den Antworten der Gäste und der Mitbringliste',
    ],
    keeps:
      'Treffen, die du ohne Anmeldung geplant hast, bleiben. Sie gehören zum Gastgeber-Link auf deinem Handy, und dort kannst du sie löschen. Dein Name bleibt auch in den Ergebnissen anderer Spieler.',
    permanent: 'Das Löschen ist endgültig und lässt sich nicht rückgängig machen.',
    passwordOnly: 'Gib dein Passwort ein, damit wir wissen, dass du es bist.',
    submit: 'Mein Konto endgültig löschen',
    done: 'Dein Konto und alles, was dazugehört, ist gelöscht.',
    doneNote: 'Schön, dass du dabei warst. Ein neues Konto kannst du jederzeit anlegen.',
    forgot:
      'Passwort vergessen? Schreib von der Adresse deines Kontos an {address}, dann löschen wir es für dich.',
  },
  fr: {
    open: 'Supprimer mon compte',
    intro: 'Si tu supprimes ton compte, voici ce qui disparaît pour de bon :',
    removes: [
      'Ton compte : e-mail, mot de passe, nom et visage',
      'L’historique des parties enregistré avec ton compte',
      'Tes réponses aux invitations des autres, et ce que tu devais apporter : tout revient sur leur liste',
      'Les soirées que tu as créées avec ton compte, dans l’appli ou sur le site, avec les réponses des invités et la liste des choses à apporter',
    ],
    keeps:
      'Les soirées créées sans compte restent. Elles dépendent du lien d’hôte sur ton téléphone, et c’est là que tu peux les supprimer. Ton nom reste aussi dans les résultats des autres joueurs.',
    permanent: 'La suppression est définitive et ne peut pas être annulée.',
    passwordOnly: 'Tape ton mot de passe, pour qu’on sache que c’est bien toi.',
    submit: 'Supprimer mon compte pour de bon',
    done: 'Ton compte et tout ce qui y était lié sont supprimés.',
    doneNote: 'Merci d’avoir été des nôtres. Tu peux créer un nouveau compte quand tu veux.',
    forgot:
      'Mot de passe oublié ? Écris à {address} depuis l’e-mail de ton compte, et on le supprime pour toi.',
  },
};
