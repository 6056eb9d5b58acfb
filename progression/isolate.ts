import { leftToRight } from '@/packages/ui/numbers';
/** Keeps the parts of a number in their order within Arabic text. */
export function isolate(text: string | number, rtl: boolean): string {
  return rtl ? leftToRight(text) : String(text);
}
