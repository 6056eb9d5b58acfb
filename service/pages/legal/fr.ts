/*
 * Supplies the French legal pages in the structure that LegalCopy prescribes, for the addresses
 * under /fr. The text passes through fill, legalText and layout, and finally through keepMarks,
 * before it is sent. That last step matters most here, because French puts a space before marks
 * such as the colon and the question mark, and a line must not break there. A test reads the
 * finished privacy page and fails if a plain space stands before one of these marks or inside the
 * opening quotation mark. Another one compares the structure with that of the English text.
 */
import type { LegalCopy } from './legal-pages';

/**
 * Each table row has three cells, and legalText repeats the column's heading on each cell as
 * data-head: in the row about challenges, the cell with the two months carries Pourquoi and the
 * one with the two players Qui le voit. Translating head therefore changes both places. In the
 * last source, only the licence in braces turns into the link; the same word before it is ordinary
 * text and stays. The ids remain in English because links point to them. The id levels may occur
 * under both privacy and terms, since these are separate pages. Apostrophes are typographic, as a
 * straight one would end the string.
 */
export const fr: LegalCopy = {
  updated: 'Dernière modification : 31 décembre 2026',
  nav: {
    privacy: 'Confidentialité',
    terms: 'Conditions',
    imprint: 'Mentions légales',
    deleteAccount: 'Supprimer le compte',
  },
  unnamed: {
    publisher: 'Ce service est tenu à titre privé par la personne qui t’en a donné l’adresse.',
    contact: 'Demande à la personne qui t’a donné l’adresse de ce service.',
  },
  privacy: {
    title: 'Confidentialité',
    lead: 'Lumora garde ce qu’il faut pour une soirée ensemble, et n’en vend rien. Il n’y a pas de publicité et personne ne te piste.',
    blocks: [
      {
        heading: 'Ce que le service garde',
        table: {
          head: ['Quoi', 'Pourquoi', 'Qui le voit'],
          rows: [
            [
              'Ton adresse e-mail, et ton mot de passe sous une forme que personne ne peut relire, ou le numéro sous lequel Google te connaît',
              'Pour que tu puisses te connecter',
              'Personne d’autre',
            ],
            [
              'Le nom et le visage de ton compte',
              'Pour que les autres te reconnaissent',
              'Tes invités, tes hôtes et tes amis',
            ],
            [
              'Les soirées : nom, heure, ville, adresse et chemin jusqu’à la porte',
              'Pour l’invitation',
              'Toute personne qui a le lien ; l’adresse, seulement celles qui viennent',
            ],
            [
              'Les réponses et ce que chacun apporte, avec les photos',
              'Pour préparer la soirée',
              'Toute personne qui a le lien',
            ],
            [
              'Les résultats de tes parties, avec les noms des joueurs',
              'Pour les retrouver sur un nouveau téléphone',
              'Toi ; un résultat au tableau d’une soirée, aussi les personnes présentes',
            ],
            [
              'Les tables en ligne : noms, visages, questions, coups et réponses',
              'Pour le jeu, et pour de nouvelles questions à la table suivante de la soirée ; effacés au plus tard dix jours après la soirée ou la dernière visite',
              'Les joueurs de la table',
            ],
            [
              'Les questions que ton téléphone a déjà montrées aux tables en ligne',
              'Pour que tu en aies de nouvelles la prochaine fois ; effacées six mois après la dernière partie du même genre',
              'Personne',
            ],
            [
              'Les défis : noms, visages et réponses',
              'Pour le jeu ; effacés environ deux mois après la dernière réponse',
              'Les deux joueurs',
            ],
            [
              'Un jeu que tu proposes, et le nom sous lequel te remercier',
              'Pour faire le jeu',
              'Les personnes qui font Lumora',
            ],
          ],
        },
      },
      {
        id: 'levels',
        heading: 'Niveaux et amis',
        paragraphs: [
          'Avec un compte, le service compte les soirées où tu étais et les parties que tu as finies. Les personnes avec qui tu as passé une soirée voient ton nom, ton visage, ton niveau et tes XP de la semaine. Tu peux te masquer de leur classement à tout moment.',
        ],
      },
      {
        id: 'online',
        heading: 'Salons en ligne',
        paragraphs: [
          'Les invités d’une soirée en ligne voient ce que tu y dis, l’heure de ton dernier passage au salon, le jeu de la soirée auquel tu joues et le fuseau horaire de ton téléphone. Seuls les 50 derniers messages sont gardés.',
        ],
      },
      {
        id: 'night',
        heading: 'Après la soirée',
        paragraphs: [
          'L’invitation, les réponses et les résultats restent, pour les souvenirs. Ils disparaissent quand l’hôte supprime la soirée ou son compte.',
        ],
      },
      {
        heading: 'Ce qui reste sur ton téléphone',
        paragraphs: [
          'Les parties sur un seul téléphone, leurs réglages et tes lieux enregistrés y restent. Le téléphone retient aussi le nom, l’heure et la ville de tes soirées, pour te prévenir si l’hôte en supprime une. Avec un compte, seul le résultat d’une partie finie en sort : il est gardé dans ton compte, avec les noms des joueurs. Ce que tu écris pour chercher un lieu part, sans ton nom, vers le registre d’adresses néerlandais (PDOK) et vers Photon (komoot), qui cherche dans OpenStreetMap ; le service retient la réponse pendant un jour.',
          'L’appli garde un numéro tiré au hasard, qui permet au service de reconnaître ton appareil, pour que tu retrouves tes réponses et que tu aies de nouvelles questions aux tables en ligne. Le même numéro se trouve dans un cookie, qui expire au plus tard 400 jours après ta dernière visite.',
          'Même quand tu n’utilises pas l’appli, ton téléphone demande au service si une partie a commencé, une fois par quart d’heure au plus. Il ne le fait que pendant une soirée où tu as dit que tu venais, et seulement si l’appli peut t’envoyer des notifications.',
          'Pour que personne ne devine les mots de passe ni ne submerge le service, celui-ci retient quelque temps, dans sa mémoire vive, de quelle adresse réseau vient une demande. Il ne l’écrit nulle part.',
        ],
      },
      {
        id: 'delete',
        heading: 'Supprimer ton compte',
        paragraphs: [
          'Tu peux supprimer ton compte dans les réglages de l’appli. Tout ceci disparaît aussitôt :',
        ],
        items: [
          'ta connexion, ton nom et ton visage,',
          'les soirées que tu organises,',
          'tes réponses aux autres, ce que tu devais apporter et tes photos,',
          'les questions gardées pour le téléphone depuis lequel tu supprimes ton compte,',
          'tes résultats, tes niveaux et tes badges.',
        ],
        after:
          'Un jour plus tard au plus, rien n’en reste dans la copie de secours du service. Le nom et le visage avec lesquels tu as joué restent dans les résultats des autres joueurs et sur les tableaux de leurs soirées. Ils restent aussi aux tables en ligne et dans les défis, mais seulement jusqu’à ce que ceux-ci soient effacés. Un jeu que tu as proposé reste aussi, avec le nom, si tu en as donné un. Une question, ou une réponse sans compte à effacer ? {contact}',
      },
    ],
  },
  terms: {
    title: 'Conditions',
    lead: 'Lumora est là pour les bonnes soirées. Ces quelques règles les aident à le rester.',
    blocks: [
      {
        heading: 'Ton compte',
        paragraphs: [
          'Il t’en faut un pour inviter et pour garder ton niveau. Garde ton mot de passe pour toi : qui l’a peut faire tout ce que tu peux faire.',
        ],
      },
      {
        heading: 'Ce que tu écris et montres',
        paragraphs: ['Cela reste à toi. Merci d’éviter :'],
        items: [
          'ce qui blesse ou menace les autres,',
          'les photos et adresses de personnes qui ne le veulent pas,',
          'tout ce que la loi interdit.',
        ],
        after: 'Les soirées et les comptes utilisés pour cela peuvent être retirés.',
      },
      {
        id: 'levels',
        heading: 'XP, niveaux et badges',
        paragraphs: [
          'Ils sont là pour le plaisir. Ils ne s’achètent pas, ne se vendent pas et ne s’échangent pas contre de l’argent.',
        ],
      },
      {
        heading: 'Sans promesse',
        paragraphs: [
          'Le service est proposé tel quel. Il peut s’arrêter ou changer, et n’est pas l’endroit où garder l’unique exemplaire de quelque chose d’important. Les droits que la loi te donne restent.',
        ],
      },
    ],
  },
  imprint: {
    title: 'Mentions légales',
    lead: 'Qui propose ce service.',
    blocks: [
      { heading: 'Éditeur', paragraphs: ['{publisher}'] },
      { heading: 'Contact', paragraphs: ['{contact}'] },
      {
        heading: 'Sources',
        paragraphs: [
          'Adresses néerlandaises : PDOK / Kadaster. Toutes les autres : © les contributeurs d’OpenStreetMap (openstreetmap.org/copyright), via Photon (komoot).',
          'Certaines icônes et certains emblèmes sont dessinés d’après Fluent Emoji, © Microsoft Corporation, sous licence {licence}.',
        ],
      },
    ],
  },
};
