import type { StepProps } from './entry-props';
import { FortyOneStep } from './FortyOneStep';
import { FreeStep } from './FreeStep';
import { TarneebStep } from './TarneebStep';
import { TrixStep } from './trix/TrixStep';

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
