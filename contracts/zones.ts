import { formatDateParts, type Instant } from './date-format';
import type { Locale } from './locales';

/**
 * The cities that hosts type, with the time zone of each row. The first name of a row is the zone's
 * label in Arabic, its first Latin name the label in every other language.
 */
export const cityZones: readonly (readonly [names: readonly string[], zone: string])[] = [
  [
    ['عمّان', 'عمان', 'amman', 'اربد', 'إربد', 'irbid', 'الزرقاء', 'zarqa', 'العقبة', 'aqaba'],
    'Asia/Amman',
  ],
  [
    ['دمشق', 'الشام', 'damascus', 'حلب', 'aleppo', 'حمص', 'homs', 'اللاذقية', 'latakia'],
    'Asia/Damascus',
  ],
  [['بيروت', 'beirut', 'طرابلس لبنان', 'صيدا', 'sidon'], 'Asia/Beirut'],
  [
    [
      'القدس',
      'jerusalem',
      'رام الله',
      'ramallah',
      'نابلس',
      'nablus',
      'الخليل',
      'hebron',
      'بيت لحم',
      'bethlehem',
      'جنين',
      'jenin',
    ],
    'Asia/Hebron',
  ],
  [['غزة', 'gaza'], 'Asia/Gaza'],
  [['بغداد', 'baghdad', 'اربيل', 'أربيل', 'erbil', 'البصرة', 'basra'], 'Asia/Baghdad'],
  [['الرياض', 'riyadh', 'جدة', 'jeddah', 'مكة', 'mecca', 'الدمام', 'dammam'], 'Asia/Riyadh'],
  [['الكويت', 'kuwait'], 'Asia/Kuwait'],
  [['الدوحة', 'doha'], 'Asia/Qatar'],
  [['دبي', 'dubai', 'ابوظبي', 'أبوظبي', 'abu dhabi', 'الشارقة', 'sharjah'], 'Asia/Dubai'],
  [['القاهرة', 'cairo', 'الاسكندرية', 'الإسكندرية', 'alexandria'], 'Africa/Cairo'],
  [['إسطنبول', 'اسطنبول', 'istanbul'], 'Europe/Istanbul'],
  [
    [
      'أمستردام',
      'امستردام',
      'amsterdam',
      'روتردام',
      'rotterdam',
      'اوترخت',
      'أوترخت',
      'utrecht',
      'لاهاي',
      'den haag',
      'the hague',
      'eindhoven',
      'ايندهوفن',
    ],
    'Europe/Amsterdam',
  ],
  [
    [
      'برلين',
      'berlin',
      'هامبورغ',
      'hamburg',
      'ميونخ',
      'münchen',
      'munich',
      'كولن',
      'köln',
      'cologne',
      'فرانكفورت',
      'frankfurt',
      'دوسلدورف',
      'düsseldorf',
    ],
    'Europe/Berlin',
  ],
  [['باريس', 'paris', 'ليون', 'lyon', 'مرسيليا', 'marseille'], 'Europe/Paris'],
  [
    ['بروكسل', 'brussels', 'bruxelles', 'brussel', 'انتويرب', 'antwerpen', 'antwerp'],
    'Europe/Brussels',
  ],
  [['لندن', 'london', 'مانشستر', 'manchester', 'برمنغهام', 'birmingham'], 'Europe/London'],
  [
    ['ستوكهولم', 'stockholm', 'مالمو', 'malmö', 'malmo', 'يوتوبوري', 'göteborg', 'gothenburg'],
    'Europe/Stockholm',
  ],
  [['كوبنهاغن', 'copenhagen', 'københavn'], 'Europe/Copenhagen'],
  [['فيينا', 'wien', 'vienna'], 'Europe/Vienna'],
  [
    ['تورونتو', 'toronto', 'مونتريال', 'montreal', 'montréal', 'أوتاوا', 'ottawa'],
    'America/Toronto',
  ],
  [['نيويورك', 'new york'], 'America/New_York'],
];

const folded = (name: string) =>
  name
    .trim()
    .toLowerCase()
    .replace(/[\u064b-\u0652]/g, '')
    .replace(/\s+/g, ' ');

/** Returns the time zone of a typed city, or undefined if the city is not in the table. */
export function zoneForCity(text: string): string | undefined {
  const city = folded(text);
  return cityZones.find(([names]) => names.some((name) => folded(name) === city))?.[1];
}

/**
 * Returns a name for a zone: its best-known city, or else what the device calls it at that instant,
 * because many zones have another name in summer.
 */
export function zoneLabel(timeZone: string, lang: Locale, when: Instant): string {
  return cityLabel(timeZone, lang) ?? platformLabel(timeZone, lang, when) ?? lastSegment(timeZone);
}

function cityLabel(timeZone: string, lang: Locale): string | undefined {
  const names = cityZones.find(([, zone]) => zone === timeZone)?.[0];
  if (lang === 'ar') return names?.[0];
  return names
    ?.find((name) => /^[a-z]/.test(name))
    ?.replace(/(^| )\S/g, (start) => start.toUpperCase());
}

function platformLabel(timeZone: string, lang: Locale, when: Instant): string | undefined {
  for (const timeZoneName of ['long', 'longGeneric'] as const) {
    try {
      const parts = formatDateParts(when, lang, { timeZone, timeZoneName });
      const name = parts.find(({ type }) => type === 'timeZoneName')?.value;
      // "GMT-07:00" or "غرينتش-07:00" is no name.
      if (name && !/^(GMT|UTC)|\d/.test(name)) return name;
    } catch {
      // Not every device knows every zone and every style.
    }
  }
}

function lastSegment(timeZone: string): string {
  return (timeZone.split('/').at(-1) || timeZone).replaceAll('_', ' ');
}
