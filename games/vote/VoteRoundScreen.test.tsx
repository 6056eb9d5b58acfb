/*
 * Checks that the button which ends the reading phase reports one change of the round in either
 * case, and vibrates only with effects on.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { haptics } from '@/platform/haptics';
import { copy } from '@/words/app/copy';

import { startGame } from './rules';
import { VoteRoundScreen } from './VoteRoundScreen';

/**
 * The mocked hook returns this same object, so changing it before a render changes the setting.
 * Jest hoists `jest.mock`, and lets its factory use outer variables only if their names begin with
 * “mock”.
 */
const mockPreferences = { effects: true };
jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => ({ preferences: mockPreferences }) }));
jest.mock('@/platform/haptics', () => ({ haptics: { selection: jest.fn() } }));

test.each([true, false])(
  'with “Effects & haptics” set to %s, a tap vibrates accordingly',
  (effects) => {
    // Without this, the second case would also count the tap of the first.
    jest.mocked(haptics.selection).mockClear();
    mockPreferences.effects = effects;
    const begun = startGame(['Lina', 'Omar', 'Sara'], 1);
    const onRound = jest.fn();
    render(
      <VoteRoundScreen
        award={null}
        custom={[]}
        lang="en"
        languageSwitch={null}
        onAgain={jest.fn()}
        onExit={jest.fn()}
        onRound={onRound}
        packId="family"
        round={begun}
      />,
    );
    fireEvent.press(screen.getByText(copy.en.voting));
    expect(onRound).toHaveBeenCalledTimes(1);
    expect(haptics.selection).toHaveBeenCalledTimes(effects ? 1 : 0);
  },
);
