/*
 * Holds the texts around Google sign-in in each language, and chooses the one that explains a
 * refusal. The components look up `googleSignInCopy[lang]` directly for labels and notes. For
 * errors they call `googleErrorText`, which takes the reason that a flow returned and finds its
 * text here or in the general account texts. Its result may be null, which means that nothing is
 * to be shown.
 */
import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import type { Locale } from '@/contracts/locales';

import type { GoogleRefusal } from './flows';

type GoogleSignInCopy = {
  continue: string;
  /**
   * Stands between the two lines of the divider, which is hidden from screen readers.
   */
  or: string;
  /**
   * Appears below the sign-in button and also in the row of an account that isn't linked yet, so
   * it has to hold for both. It is a promise about data: if the service starts to receive more
   * from Google, this text has to change in each language.
   */
  privacy: string;
  /**
   * Replaces the label of a busy `GoogleButton`, for signing in and for linking alike, so it
   * shouldn't mention either. Unlinking shows only "…" instead.
   */
  busy: string;
  link: string;
  /**
   * Shown below the button while the account isn't linked; `linkedNote` takes its place
   * afterwards.
   */
  linkNote: string;
  linked: string;
  linkedNote: string;
  /**
   * Appears only when the service reports `canUnlink`. If it refuses all the same,
   * `passwordRequired` below gives the reason.
   */
  unlink: string;
  /**
   * Has to agree with `deleteWithGoogle`, which signs out of Google first, so that the user has to
   * choose an account again, and asks for no password.
   */
  deleteNote: string;
  deleteConfirm: string;
  /**
   * The keys differ from the names of the refusals; `errorKeys` connects them. Two are easily
   * mixed up: with `conflict`, this account belongs to a different Google account, and with
   * `taken`, the Google account belongs to a different user account. `failed` also serves as the
   * text for reasons without one of their own.
   */
  errors: Record<
    'unverified' | 'conflict' | 'unavailable' | 'failed' | 'taken' | 'passwordRequired',
    string
  >;
};

/**
 * The `Record` type makes the compiler reject a language or a text that is left out, so a new key
 * has to be added to all five blocks at once. Dutch, German and French address the user
 * informally, with "je", "du" and "tu"; new texts should keep to that.
 */
export const googleSignInCopy: Record<Locale, GoogleSignInCopy> = {
  ar: {
    continue: 'المتابعة مع Google',
    or: 'أو',
    privacy: 'من Google بيوصلنا اسمك وإيميلك ورقم حسابك عندهم، ولا شي غير هيك.',
    busy: 'عم نفتح Google…',
    link: 'ربط حسابك مع Google',
    linkNote: 'وبعدها بيصير الدخول بـ Google كمان، بلا كلمة سر.',
    linked: 'مربوط مع Google',
    linkedNote: 'هالحساب بينفتح بـ Google كمان.',
    unlink: 'فك الربط مع Google',
    deleteNote:
      'دخولك بـ Google؟ بعد التأكيد بيطلع اختيار حساب Google، ولازم يكون هو نفسه المربوط بحساب نوفرة اللي رح ينحذف. وبلا كلمة سر.',
    deleteConfirm: 'تأكيد بـ Google وحذف',
    errors: {
      unverified: 'إيميلك عند Google لسا مو مؤكّد. يا بيتأكّد هونيك، يا مندخل بإيميل وكلمة سر.',
      conflict: 'هالحساب مربوط بحساب Google تاني. الدخول بيمشي بحساب Google اللي كان أول مرة.',
      unavailable: 'الدخول بـ Google مو متاح هلّق على هالجهاز. بس بإيميل وكلمة سر بيمشي الحال.',
      failed: 'ما زبط الدخول بـ Google. منجرّب مرة تانية؟',
      taken: 'حساب Google هاد مربوط بحساب نوفرة تاني.',
      passwordRequired: 'ما منقدر نفك الربط: حسابك بلا كلمة سر، وبلا Google ما بيبقى طريق للدخول.',
    },
  },
  en: {
    continue: 'Continue with Google',
    or: 'or',
    privacy: 'Google tells us your name, your email and your Google account ID. Nothing else.',
    busy: 'Opening Google…',
    link: 'Link your account to Google',
    linkNote: 'Then you can sign in with Google too, without a password.',
    linked: 'Linked to Google',
    linkedNote: 'You can sign in to this account with Google.',
    unlink: 'Unlink Google',
    deleteNote:
      'Signed in with Google? After confirming deletion, choose the Google account linked to the Lumora account you want to delete. No password is needed.',
    deleteConfirm: 'Confirm with Google and delete',
    errors: {
      unverified:
        'Your Google account’s email isn’t verified. Verify it with Google, or use email and a password.',
      conflict:
        'This account is linked to a different Google account. Use the Google account you used the first time.',
      unavailable:
        'Google sign-in isn’t available on this device right now. Use email and a password.',
      failed: 'Signing in with Google didn’t work. Try again.',
      taken: 'This Google account is already linked to another Lumora account.',
      passwordRequired:
        'We can’t unlink it: your account has no password, so without Google you couldn’t sign in.',
    },
  },
  nl: {
    continue: 'Doorgaan met Google',
    or: 'of',
    privacy: 'Van Google krijgen we je naam, je e-mailadres en je Google-account-ID. Verder niets.',
    busy: 'Google openen…',
    link: 'Aan Google koppelen',
    linkNote: 'Dan kun je ook met Google inloggen, zonder wachtwoord.',
    linked: 'Gekoppeld aan Google',
    linkedNote: 'Je kunt met Google op dit account inloggen.',
    unlink: 'Google loskoppelen',
    deleteNote:
      'Ingelogd met Google? Kies na het bevestigen het Google-account dat hoort bij het Lumora-account dat je wilt verwijderen. Een wachtwoord is niet nodig.',
    deleteConfirm: 'Bevestigen met Google en verwijderen',
    errors: {
      unverified:
        'Het e-mailadres van je Google-account is niet bevestigd. Bevestig het bij Google, of gebruik e-mail en een wachtwoord.',
      conflict:
        'Dit account is gekoppeld aan een ander Google-account. Gebruik het Google-account van de eerste keer.',
      unavailable:
        'Inloggen met Google kan op dit apparaat nu niet. Gebruik e-mail en een wachtwoord.',
      failed: 'Inloggen met Google is niet gelukt. Probeer het opnieuw.',
      taken: 'Dit Google-account is al gekoppeld aan een ander Lumora-account.',
      passwordRequired:
        'Loskoppelen kan niet: je account heeft geen wachtwoord, dus zonder Google kom je er niet meer in.',
    },
  },
  de: {
    continue: 'Weiter mit Google',
    or: 'oder',
    privacy:
      'Von Google bekommen wir deinen Namen, deine E-Mail und deine Google-Konto-ID. Mehr nicht.',
    busy: 'Google wird geöffnet …',
    link: 'Mit Google verknüpfen',
    linkNote: 'Dann kannst du dich auch mit Google anmelden, ohne Passwort.',
    linked: 'Mit Google verknüpft',
    linkedNote: 'Du kannst dich bei diesem Konto mit Google anmelden.',
    unlink: 'Google trennen',
    deleteNote:
      'Mit Google angemeldet? Wähle nach dem Bestätigen das Google-Konto, das mit dem Lumora-Konto verknüpft ist, das du löschen willst. Ein Passwort brauchst du nicht.',
    deleteConfirm: 'Mit Google bestätigen und löschen',
    errors: {
      unverified:
        'Die E-Mail deines Google-Kontos ist nicht bestätigt. Bestätige sie bei Google, oder nimm E-Mail und Passwort.',
      conflict:
        'Dieses Konto ist mit einem anderen Google-Konto verknüpft. Nimm das Google-Konto vom ersten Mal.',
      unavailable:
        'Die Anmeldung mit Google geht auf diesem Gerät gerade nicht. Nimm E-Mail und Passwort.',
      failed: 'Die Anmeldung mit Google hat nicht geklappt. Versuch es noch einmal.',
      taken: 'Dieses Google-Konto ist schon mit einem anderen Lumora-Konto verknüpft.',
      passwordRequired:
        'Trennen geht nicht: Dein Konto hat kein Passwort, ohne Google kämst du nicht mehr hinein.',
    },
  },
  fr: {
    continue: 'Continuer avec Google',
    or: 'ou',
    privacy:
      'Google nous donne ton nom, ton e-mail et l’identifiant de ton compte Google. Rien d’autre.',
    busy: 'Ouverture de Google…',
    link: 'Associer à Google',
    linkNote: 'Tu pourras aussi te connecter avec Google, sans mot de passe.',
    linked: 'Associé à Google',
    linkedNote: 'Tu peux te connecter à ce compte avec Google.',
    unlink: 'Dissocier Google',
    deleteNote:
      'Tu te connectes avec Google ? Après la confirmation, choisis le compte Google associé au compte Lumora que tu veux supprimer. Pas besoin de mot de passe.',
    deleteConfirm: 'Confirmer avec Google et supprimer',
    errors: {
      unverified:
        'L’e-mail de ton compte Google n’est pas vérifié. Vérifie-le chez Google, ou utilise un e-mail et un mot de passe.',
      conflict:
        'Ce compte est associé à un autre compte Google. Utilise celui de la première fois.',
      unavailable:
        'La connexion avec Google n’est pas possible sur cet appareil pour le moment. Utilise un e-mail et un mot de passe.',
      failed: 'La connexion avec Google n’a pas marché. Réessaie.',
      taken: 'Ce compte Google est déjà associé à un autre compte Lumora.',
      passwordRequired:
        'Impossible de dissocier : ton compte n’a pas de mot de passe, et sans Google tu ne pourrais plus te connecter.',
    },
  },
};

/**
 * `Partial` allows a reason without an entry: `googleConflict` leads to `conflict`, while
 * `network` isn't listed and ends as `failed`. The compiler therefore doesn't warn when a new
 * reason lacks a text; the user just gets the general one.
 */
const errorKeys: Partial<Record<GoogleRefusal, keyof GoogleSignInCopy['errors']>> = {
  unavailable: 'unavailable',
  googleUnverified: 'unverified',
  googleConflict: 'conflict',
  googleTaken: 'taken',
  passwordRequired: 'passwordRequired',
};

/** Returns what to tell the user, or null when the user has cancelled. */
export function googleErrorText(lang: Locale, reason: GoogleRefusal): string | null {
  if (reason === 'cancelled') return null;
  // This reason and the two below have their texts in the general account copy. They have to be
  // handled before the last line, which would otherwise turn them into the general Google failure.
  if (reason === 'storage') return accountScreenCopy[lang].storageError;
  // Both reasons have the same names as the keys in `accountCopy`, so they need no translation
  // through `errorKeys`.
  if (reason === 'tooManyTries' || reason === 'emailTaken') return accountCopy[lang].errors[reason];
  return googleSignInCopy[lang].errors[errorKeys[reason] ?? 'failed'];
}
