import { Image } from 'react-native';

/** The app's sign, as the native splash screen shows it. */
export const Sign = ({ size }: { size: number }) => (
  <Image
    source={require('@/packages/ui/assets/brand/splash.png')}
    style={{ width: size, height: size }}
  />
);
