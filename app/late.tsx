import { type ComponentType, useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { palette } from '@/packages/ui/palette';
import { renewPage } from '@/platform/page';

/** A component whose code a browser fetches when it is first shown, or before by `fetch`. */
export function late<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let here: ComponentType<Props> | undefined;
  const fetch = async () => (here ??= await load());

  /** Each visit tries again what failed before. */
  function Late(props: Props) {
    const [{ Part, error }, setLoaded] = useState<{
      Part?: ComponentType<Props>;
      error?: unknown;
    }>({ Part: here });
    useEffect(() => {
      if (Part) return;
      fetch().then(
        (loaded) => setLoaded({ Part: loaded }),
        async (failure) => {
          if (!(await renewPage())) setLoaded({ error: failure });
        },
      );
    }, [Part]);

    if (error) throw error;
    return Part ? <Part {...props} /> : <ActivityIndicator color={palette.mint} />;
  }
  return Object.assign(Late, { fetch });
}
