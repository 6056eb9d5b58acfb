/*
 * Holds the French texts of the challenge, which the screen uses when the locale is fr. Typed as
 * ChallengeWords, the object must have the same keys as the English one, while the wording is
 * free; the label for trying again comes from the shared words.
 */
import { tryAgain } from '@/words/try-again';

import type { ChallengeWords } from './en';

/**
 * Apostrophes are the curved ’, which also lets the texts stand in single quotes without escapes;
 * a straight one would end the string. French sets a space before a colon, semicolon, question
 * mark and exclamation mark, and the texts keep it. “Tu” is the player and “vous” both players
 * together, as in rules and hidden. The privacy texts come as a pair: the screen shows
 * privacyUnsaved instead of privacy when secureStore.forgets is true, so a change to what both say
 * about the name and the answers belongs in both.
 */
export const fr: ChallengeWords = {
  title: 'Défi des proverbes',
  tag: 'Toi et moi, chacun à son rythme',
  rules:
    'Cinq proverbes, un point par bonne réponse. Joue et envoie le lien à un ami ; pas besoin d’être en ligne ensemble. Les réponses et les scores s’affichent quand vous avez fini tous les deux. Le lien dure 24 heures.',
  local: 'Un téléphone sur la table',
  remote: 'Défier un ami par lien',
  name: 'Ton nom',
  face: 'Choisis ton avatar',
  create: 'Créer un défi',
  join: 'Accepter le défi',
  code: 'Lien ou code du défi',
  invalid: 'Saisis un lien de défi Lumora ou un code de 12 caractères.',
  copy: 'Copier le lien du défi',
  copied: 'Lien copié',
  invite: 'Cinq proverbes, toi et moi. Ouvre le défi et joue quand tu veux :',
  turn: 'Proverbe',
  submit: 'Confirmer la réponse',
  done: 'Tes réponses sont arrivées !',
  waiting: 'On attend ton ami. Reviens plus tard à ce défi sur le même appareil.',
  waitingUnsaved:
    'On attend ton ami. Laisse cette page ouverte : ce navigateur ne retient pas le défi.',
  alone: 'Envoie le lien à un ami. La première personne à accepter joue contre toi.',
  progress: 'Réponses enregistrées',
  hidden: 'Les réponses et les scores restent cachés jusqu’à ce que vous ayez fini tous les deux.',
  refresh: 'Actualiser le défi',
  retry: tryAgain.fr,
  restore: 'Reprendre le défi',
  new: 'Nouveau défi',
  result: 'Résultat du défi',
  review: 'Revoir les réponses',
  correct: 'Bonne réponse',
  close: 'Fermer le défi',
  closeAsk: 'Si tu le fermes, aucun de vous deux ne pourra finir. Fermer le défi ?',
  cancel: 'Le laisser ouvert',
  closed: 'Défi fermé',
  error: 'Connexion impossible. Ta progression est enregistrée ; réessaie.',
  expired: 'Ce défi n’existe pas, ou plus.',
  full: 'Les deux places sont prises. Demande un nouveau lien.',
  taken:
    'Ce nom est déjà pris. C’est ton propre défi ? Continue dans l’appli ou le navigateur du début. Sinon, ajoute un surnom.',
  storage:
    'Impossible d’enregistrer ta progression sur cet appareil. Autorise le stockage et réessaie.',
  back: 'Retour aux jeux',
  loading: 'Ton défi se prépare…',
  privacy:
    'Le lien n’est qu’une invitation. Ton accès à ce défi est gardé sur cet appareil : n’efface pas ses données avant la fin. Ton nom et tes réponses sont gardés avec le défi pour que ton ami puisse jouer contre toi.',
  privacyUnsaved:
    'Le lien n’est qu’une invitation. Ce navigateur ne retient pas le défi : si tu fermes l’appli, tu ne pourras plus y revenir. Ton nom et tes réponses sont gardés avec le défi pour que ton ami puisse jouer contre toi.',
  saved: 'Résultat enregistré dans le palmarès de cet appareil.',
  saveResult: 'Enregistrer le résultat',
  pending: 'Ton dernier envoi n’est pas confirmé. Réessaie avant de répondre à nouveau.',
  points: 'points',
  empty: 'Ton ami',
  expires: 'Disponible jusqu’au',
};
