import type { EntryStep } from '@/scorebook/engine/entry/form';

import { FortyOneStep } from './FortyOneStep';
import { FreeStep } from './FreeStep';
import type { RoundEntryProps } from './RoundEntry';
import { TarneebStep } from './TarneebStep';
import { TrixStep } from './trix/TrixStep';

/** What the questions of all games work with. */
export type StepProps = Pick<
  RoundEntryProps,
  'lang' | 'sheet' | 'entry' | 'onAction' | 'onRedeal' | 'onBids' | 'busy'
> & { step: EntryStep };

/** The question that is asked now. */
export function StepBody(props: StepProps) {
  switch (props.entry.kind) {
    case 'trix':
      return <TrixStep {...props} />;
    case 'tarneeb':
      return <TarneebStep {...props} />;
    case 'fortyone':
      return <FortyOneStep {...props} />;
    case 'free':
      return <FreeStep {...props} />;
  }
}
