/*
 * Holds the Arabic texts for bidding, choosing the trump, playing and scoring at the Tarneeb
 * table. The English table sets the keys, and words in braces are places for values.
 */
import type { TarneebWords } from './en';

/**
 * One and two tricks are written without a figure, so those two texts have no {n}. "Few" goes with
 * 3 to 10 and has the plural noun; "Many" goes with numbers such as 11 and has the singular.
 * `countForm` gives "Many" for 0, so `tricksNone` has to be picked before asking it.
 */
export const ar: TarneebWords = {
  bidPrompt: 'على كم لطش الطلب؟',
  bidWaiting: 'الطلب عند {name}',
  pass: 'باس',
  passed: 'باس',
  kabout: 'كبوت',
  kaboutHint: 'الـ13 كلها · {n} إذا زبطت',
  bidHint: '1 يعني 7 لطوش، و7 يعني كبوت',
  dealerMatch: 'التوزيع إلك: الطلب بنفس الرقم مسموح إلك',
  highest: 'أعلى طلب: {n} من {name}',
  noBid: 'لسا ما في طلب',
  wonBid: 'الطلب رسي على {name}: {n}',
  bidPart: 'الطلب {n} ({tricks})',
  declaredBy: 'لـ{name}',
  scoring:
    'إذا زبط الطلب، كل لطش أخدتوه بنقطة. وإذا ما زبط، بتخسروا نقطة عن كل لطش طلبتوه، والفريق التاني بياخد نقطة عن كل لطش أخده. الـ13 كلها بلا ما تطلبوا كبوت بـ{sweep}. الكبوت إذا زبط بـ{kabout}، وإذا ما زبط بتخسروا {lost}.',

  trumpPrompt: 'شو الطرنيب؟',
  trumpWaiting: 'اختيار الطرنيب عند {name}',
  trumpPart: 'الطرنيب {suit}',
  trumpRule:
    'لازم تلعبوا من لون أول ورقة نزلت. ما معكم منه؟ فيكم تلعبوا طرنيب: بيغلب كل الألوان، وأعلى طرنيب بياخد اللطش.',

  yourTurn: 'دورك',
  yourLead: 'دورك — الفتحة إلك',
  follow: 'دورك — لازم {suit}',
  waiting: 'دور {name}',
  lastTrick: 'آخر لطش لـ{name}',
  takenLine: 'اللطوش: نحنا {us} · هنّي {them}',
  partnerTag: 'شريكك',

  tricksNone: 'ولا لطش',
  tricksOne: 'لطش واحد',
  tricksTwo: 'لطشين',
  tricksFew: '{n} لطوش',
  tricksMany: '{n} لطش',

  us: 'نحنا',
  them: 'هنّي',
  to: 'لـ {n}',
  allPassed: 'الكل قال باس — منوزّع من جديد.',
  nextHand: 'توزيع الإيد الجاية',
  tie: 'تعادل — الفريقين وصلوا سوا',

  hidden: 'غطّينا ورقك لما طلعت من التطبيق.',
  show: 'إظهار ورقي',

  rejected: 'هالحركة ما مشيت — نظرة تانية عالطاولة.',
  recovered: 'الطاولة سبقتك، وهون وصلت هلّق.',
};
