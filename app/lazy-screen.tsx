import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Spinner } from '@/packages/ui/Spinner';
import { reloadOnceIfOutdated } from '@/platform/page';

type Speaking = { language: { lang: Locale } };

/** A component whose code a browser fetches when it is first shown, or before by `fetch`. */
export function lazyScreen<Props extends Speaking>(load: () => Promise<ComponentType<Props>>) {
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
          if (!(await reloadOnceIfOutdated())) setLoaded({ error: failure });
        },
      );
    }, [Part]);

    if (error) throw error;
    return Part ? <Part {...props} /> : <Waiting lang={props.language.lang} />;
  }
  return Object.assign(Late, { fetch });
}

/** As a rule the code is there at once: a wheel that only flashes up would be no help. */
const QUIET_MS = 300;

function Waiting({ lang }: { lang: Locale }) {
  const [long, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), QUIET_MS);
    return () => clearTimeout(timer);
  }, []);
  return <View style={styles.waiting}>{long && <Spinner lang={lang} />}</View>;
}

const styles = StyleSheet.create({
  waiting: { flex: 1, minHeight: 240, alignItems: 'center', justifyContent: 'center' },
});
