/*
 * Holds the wording for accounts in five languages: Arabic, English, Dutch, German and French.
 * There are two tables keyed by `Locale`, a small one with titles, entry points and two general
 * failures, and a larger one with the labels of the forms and the reasons for a refusal. Looking
 * up a language gives finished strings with no placeholders, so a number such as the password
 * length is written out in the sentence itself. `AccountPanel` takes its `accountCopy` from
 * `panel-copy`, which is a different object of the same name.
 */
import type { Locale } from '@/contracts/locales';

/**
 * The keys are spelled out instead of using an open string index, so a key that is missing or
 * misspelt in one language fails type checking and cannot reach a screen as `undefined`.
 */
type AccountScreenCopy = {
  /**
   * The Arabic text writes the name as نوفرة where the other four write Lumora. A search for the
   * Latin spelling therefore misses the Arabic entry, here and in `rowTitle`.
   */
  gateTitleApp: string;
  createAccount: string;
  rowTitle: string;
  /**
   * Names both ways in, signing up first and logging in second, so one label serves people with
   * and without an account.
   */
  rowSignup: string;
  /**
   * Blames the connection and not the user's input, in contrast to the texts in
   * `AccountCopy.errors`.
   */
  networkError: string;
  /**
   * Kept apart from `networkError` because here the device failed to keep the sign-in, so checking
   * the connection would not help the user.
   */
  storageError: string;
};

/**
 * `Record<Locale, …>` ties the table to the list of languages: adding one to `Locale` breaks the
 * build here until its texts exist, and a lookup with a `Locale` needs no fallback.
 */
export const accountScreenCopy: Record<Locale, AccountScreenCopy> = {
  ar: {
    gateTitleApp: 'حسابك بنوفرة',
    createAccount: 'فتح حساب جديد',
    rowTitle: 'حساب نوفرة',
    rowSignup: 'حساب جديد / تسجيل الدخول',
    networkError: 'ما قدرنا نوصل للخدمة. منجرّب مرة تانية؟',
    storageError: 'ما زبط حفظ الدخول على هالجهاز. منجرّب مرة تانية؟',
  },
  en: {
    gateTitleApp: 'Your Lumora account',
    createAccount: 'Create an account',
    rowTitle: 'Lumora account',
    rowSignup: 'Sign up / Log in',
    networkError: "Couldn't reach the service. Try again.",
    storageError: "This device couldn't save your sign-in. Try again.",
  },
  nl: {
    gateTitleApp: 'Je Lumora-account',
    createAccount: 'Maak een account',
    rowTitle: 'Lumora-account',
    rowSignup: 'Aanmelden / Inloggen',
    networkError: 'We konden de dienst niet bereiken. Probeer het opnieuw.',
    storageError:
      'Inloggen is niet gelukt: er kon niets op dit apparaat worden bewaard. Probeer het opnieuw.',
  },
  de: {
    gateTitleApp: 'Dein Lumora-Konto',
    createAccount: 'Konto anlegen',
    rowTitle: 'Lumora-Konto',
    rowSignup: 'Registrieren / Anmelden',
    networkError: 'Wir haben den Dienst nicht erreicht. Versuch es noch einmal.',
    storageError: 'Dieses Gerät konnte deine Anmeldung nicht speichern. Versuch es noch einmal.',
  },
  fr: {
    gateTitleApp: 'Ton compte Lumora',
    createAccount: 'Créer un compte',
    rowTitle: 'Compte Lumora',
    rowSignup: 'S’inscrire / Se connecter',
    networkError: 'Le service ne répond pas. Réessaie.',
    storageError: 'Cet appareil n’a pas pu garder ta connexion. Réessaie.',
  },
};

type AccountCopy = {
  /**
   * Explains the choice between an account and going on as a guest: with an account things follow
   * the user to other devices, as a guest they stay on this one. The sentence makes a promise
   * about stored data, so it has to change in all five languages if that behaviour changes.
   */
  gateBody: string;
  /**
   * The Arabic `errors.emailTaken` quotes this label word for word, so the two must be changed
   * together.
   */
  login: string;
  guestPromptContinue: string;
  email: string;
  password: string;
  /**
   * States the minimum of 10 characters, which `errors.weakPassword` repeats. The number is typed
   * into both texts in all five languages, so a new minimum means ten edits here, besides the
   * check itself.
   */
  passwordHint: string;
  submitSignup: string;
  submitLogin: string;
  /** Shown in front of `login`, on the same button. */
  haveAccount: string;
  /**
   * Unlike `haveAccount`, this one text holds both the question and the invitation to sign up, so
   * it needs no second label beside it.
   */
  noAccount: string;
  logout: string;
  /**
   * A closed set of reasons: a new one must be added to this union and then worded in five
   * languages before the code compiles. `wrongCredentials` leaves open which of the two entries
   * was wrong, while `emailTaken` does say that the address has an account. `tooManyTries` gives
   * the wait as a fixed quarter of an hour, not as a remaining time.
   */
  errors: Record<
    'invalid' | 'emailTaken' | 'wrongCredentials' | 'weakPassword' | 'tooManyTries',
    string
  >;
};

/**
 * Has the same five languages as `accountScreenCopy`, but a separate type, so code that needs one
 * set of texts does not depend on the keys of the other.
 */
export const accountCopy: Record<Locale, AccountCopy> = {
  ar: {
    gateBody:
      'بإيميل وكلمة سر، نوفراتك بتلحقك على أي جهاز. وبلا حساب كمان أهلا وسهلا، بس الدعوات اللي بتوصلك بتضل على هالجهاز.',
    login: 'تسجيل الدخول',
    guestPromptContinue: 'بكمّل بلا حساب',
    email: 'الإيميل',
    password: 'كلمة السر',
    passwordHint: '10 أحرف أو أكتر',
    submitSignup: 'منفتح الحساب ومنكمّل',
    submitLogin: 'مندخل ومنكمّل',
    haveAccount: 'عندك حساب؟',
    noAccount: 'لسا بلا حساب؟ من هون منفتح واحد',
    logout: 'تسجيل الخروج',
    errors: {
      invalid: 'في شي مو مزبوط بالمعلومات. نظرة عليها ومنجرّب مرة تانية؟',
      emailTaken: 'هالإيميل إله حساب من قبل، وبيفوت من «تسجيل الدخول».',
      wrongCredentials: 'الإيميل أو كلمة السر غلط.',
      weakPassword: 'كلمة السر قصيرة: بدها 10 أحرف أو أكتر.',
      tooManyTries: 'محاولات كتيرة ورا بعض. منجرّب بعد ربع ساعة.',
    },
  },
  en: {
    gateBody:
      'Sign up with your email and a password and your gatherings follow you to any device. Or continue as a guest and they stay on this one.',
    login: 'Log in',
    guestPromptContinue: 'Continue as guest',
    email: 'Email',
    password: 'Password',
    passwordHint: '10 characters or more',
    submitSignup: 'Create the account and continue',
    submitLogin: 'Log in and continue',
    haveAccount: 'Already have an account?',
    noAccount: 'No account yet? Sign up',
    logout: 'Log out',
    errors: {
      invalid: 'Something’s off in the details. Check them and try again.',
      emailTaken: 'This email is already registered. Try logging in.',
      wrongCredentials: 'The email or the password is wrong.',
      weakPassword: 'The password is too short — 10 characters or more.',
      tooManyTries: 'Too many tries in a row. Wait a quarter of an hour, then try again.',
    },
  },
  nl: {
    gateBody:
      'Meld je aan met je e-mailadres en een wachtwoord, en je avonden gaan mee naar elk apparaat. Of ga verder als gast, dan blijven je uitnodigingen op dit apparaat.',
    login: 'Inloggen',
    guestPromptContinue: 'Verder als gast',
    email: 'E-mailadres',
    password: 'Wachtwoord',
    passwordHint: '10 tekens of meer',
    submitSignup: 'Account maken en verder',
    submitLogin: 'Inloggen en verder',
    haveAccount: 'Heb je al een account?',
    noAccount: 'Nog geen account? Meld je aan',
    logout: 'Uitloggen',
    errors: {
      invalid: 'Er klopt iets niet in je gegevens. Kijk ze na en probeer het opnieuw.',
      emailTaken: 'Er is al een account met dit e-mailadres. Log daarmee in.',
      wrongCredentials: 'Het e-mailadres of het wachtwoord klopt niet.',
      weakPassword: 'Het wachtwoord is te kort: neem 10 tekens of meer.',
      tooManyTries: 'Te veel pogingen achter elkaar. Wacht een kwartier en probeer het opnieuw.',
    },
  },
  de: {
    gateBody:
      'Registriere dich mit E-Mail und Passwort, dann sind deine Treffen auf jedem Gerät dabei. Oder mach als Gast weiter, dann bleiben deine Einladungen auf diesem.',
    login: 'Anmelden',
    guestPromptContinue: 'Als Gast weiter',
    email: 'E-Mail',
    password: 'Passwort',
    passwordHint: '10 Zeichen oder mehr',
    submitSignup: 'Anlegen und weiter',
    submitLogin: 'Anmelden und weiter',
    haveAccount: 'Schon ein Konto?',
    noAccount: 'Noch kein Konto? Registrieren',
    logout: 'Abmelden',
    errors: {
      invalid: 'Irgendwas stimmt an den Angaben nicht. Schau noch einmal drüber.',
      emailTaken: 'Zu dieser E-Mail gibt es schon ein Konto. Melde dich damit an.',
      wrongCredentials: 'Die E-Mail oder das Passwort stimmt nicht.',
      weakPassword: 'Das Passwort ist zu kurz: nimm 10 Zeichen oder mehr.',
      tooManyTries:
        'Zu viele Versuche hintereinander. Warte eine Viertelstunde und versuch es noch einmal.',
    },
  },
  fr: {
    gateBody:
      'Inscris-toi avec ton e-mail et un mot de passe, et tes soirées te suivent sur tous tes appareils. Ou continue en invité, et tes invitations restent sur celui-ci.',
    login: 'Se connecter',
    guestPromptContinue: 'Continuer en invité',
    email: 'E-mail',
    password: 'Mot de passe',
    passwordHint: '10 caractères ou plus',
    submitSignup: 'Créer le compte et continuer',
    submitLogin: 'Se connecter et continuer',
    haveAccount: 'Déjà un compte ?',
    noAccount: 'Pas encore de compte ? Inscris-toi',
    logout: 'Se déconnecter',
    errors: {
      invalid: 'Quelque chose cloche dans les informations. Vérifie-les et réessaie.',
      emailTaken: 'Cet e-mail a déjà un compte. Essaie de te connecter.',
      wrongCredentials: 'E-mail ou mot de passe incorrect.',
      weakPassword: 'Le mot de passe est trop court : 10 caractères ou plus.',
      tooManyTries: 'Trop d’essais à la suite. Attends un quart d’heure et réessaie.',
    },
  },
};
