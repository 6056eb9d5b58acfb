import type { Locale } from '@/contracts/locales';
import { Action } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { copy } from '@/words/app/copy';

export type CreateActionProps = {
  lang: Locale;
  busy: boolean;
  /** Whether the user has a gathering today: the button that leads there is then the brightest. */
  quiet: boolean;
  onCreate: () => void;
};

/** The button to plan a gathering. */
export function CreateAction({ lang, busy, quiet, onCreate }: CreateActionProps) {
  const Button = quiet ? QuietAction : Action;
  return (
    <Button disabled={busy} icon="tpl-nuvra" lang={lang} onPress={onCreate}>
      {copy[lang].create}
    </Button>
  );
}
