import { avatarIndexFromId } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';

import type { RankedEntry } from '../board';
import { Face } from '../kit/Face';
import { levelTitle } from '../words';

/** Who has not given a name goes by their title. */
export function boardName({ name, level }: RankedEntry, lang: Locale): string {
  return name || levelTitle(level, lang);
}

type BoardFaceProps = { lang: Locale; entry: RankedEntry; ring: string; size: number };

export function BoardFace({ lang, entry, ring, size }: BoardFaceProps) {
  const { avatarId } = entry;
  const avatar = avatarId === null ? null : avatarIndexFromId(avatarId);
  return <Face avatar={avatar} name={boardName(entry, lang)} ring={ring} size={size} />;
}
