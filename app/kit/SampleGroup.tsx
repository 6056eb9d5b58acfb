import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { Heading } from '@/packages/ui/kit';

/** A named group of samples. The names are for developers, so they stay English. */
export function SampleGroup({ name, children }: PropsWithChildren<{ name: string }>) {
  return (
    <View style={{ gap: 14 }}>
      <Heading lang="en" small>
        {name}
      </Heading>
      {children}
    </View>
  );
}
