import { Changa_700Bold } from '@expo-google-fonts/changa/700Bold';
import { ReadexPro_400Regular } from '@expo-google-fonts/readex-pro/400Regular';
import { ReadexPro_600SemiBold } from '@expo-google-fonts/readex-pro/600SemiBold';
import { useFonts } from 'expo-font';

/** True once the app's fonts can be used, or cannot be had: text then falls back to the system's. */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts({ Changa_700Bold, ReadexPro_400Regular, ReadexPro_600SemiBold });
  return loaded || error !== null;
}
