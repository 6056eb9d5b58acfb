import { act, renderHook } from '@testing-library/react-native';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { secureStore } from '@/platform/secure-store';
import { scoreCopy } from '@/words/score/score-copy';

import { useKeptText } from './use-kept-text';

test.each([
  ['saved on a device that keeps it', false, null, 'Saved!'],
  ['not saved where a browser keeps nothing', true, null, scoreCopy.en.unsaved],
  ['saved in such a browser, too, if the user is signed in', true, 'token', 'Saved!'],
])('a result is called %s', async (_what, forgets, token, said) => {
  Object.assign(secureStore, { forgets });
  jest.spyOn(mobileWebAccount(), 'accessToken').mockResolvedValue(token);
  const { result } = renderHook(() => useKeptText('en', 'Saved!'));
  await act(async () => {});
  expect(result.current).toBe(said);
});
