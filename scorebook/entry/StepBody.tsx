import type { StepProps } from './entry-props';
import { FortyOneStep } from './FortyOneStep';
import { FreeStep } from './FreeStep';
import { TarneebStep } from './TarneebStep';
import { TrixStep } from './trix/TrixStep';

/** Shows the current question about a round. Each kind of game has its own component for this. */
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
