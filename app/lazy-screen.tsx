import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Spinner } from '@/packages/ui/Spinner';
import { reloadOnceIfOutdated } from '@/platform/page';

type Speaking = { language: { lang: Locale } };

/**
 * Returns a component whose code a browser loads when it is first shown, or earlier through
 * `fetch`.
 */
export function lazyScreen<Props extends Speaking>(load: () => Promise<ComponentType<Props>>) {
  let here: ComponentType<Props> | undefined;
  const fetch = async () => (here ??= await load());

  /** Each time it is mounted, it tries again to load code that could not be loaded before. */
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

/**
 * The spinner appears only after this time: usually the code is there sooner, and the spinner would
 * only flash up.
 */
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
