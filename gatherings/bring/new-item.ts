import type { BringItem, CreateBringInput } from '@/contracts/bring';
import type { Locale } from '@/contracts/locales';

import { type BringOption, otherOption, suggestBringOption } from './options';

/** An item while the user is still writing it down. */
type NewItem = {
  label: string;
  look: BringOption;
  mode: BringItem['mode'];
  /** The label is the user's own words, not the name of the chosen look. */
  typed: boolean;
  /** The look was chosen by hand: typing no longer changes it. */
  chosen: boolean;
};

export const NEW_ITEM: NewItem = {
  label: '',
  look: otherOption,
  mode: 'single',
  typed: false,
  chosen: false,
};

export function typeLabel(item: NewItem, label: string): NewItem {
  const look = item.chosen ? item.look : (suggestBringOption(label) ?? otherOption);
  return { ...item, label, look, typed: label.trim() !== '' };
}

export function chooseLook(item: NewItem, look: BringOption, lang: Locale): NewItem {
  return { ...item, look, chosen: true, label: item.typed ? item.label : look.names[lang] };
}

/** Whether the item is on the list just as `input` describes it. */
export const isListed = (item: BringItem | undefined, input: CreateBringInput): boolean =>
  item?.label === input.label.trim() &&
  item.mode === input.mode &&
  (item.appearance ?? undefined) === input.appearance;

export function itemInput({ label, look, mode }: NewItem): CreateBringInput {
  return { label, mode, icon: look.icon, appearance: look.id };
}
