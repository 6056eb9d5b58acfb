import {
  enableNetworkProviderAsync,
  getCurrentPositionAsync,
  LocationAccuracy,
  PermissionStatus,
  requestForegroundPermissionsAsync,
} from 'expo-location';

/**
 * Returns whether the app may read the location, and asks the user if necessary. Android also asks
 * to switch location on; `locate` would do so as well, but then its time limit could run out before
 * the user has answered.
 */
export async function requestLocationAccess(): Promise<boolean> {
  const { status } = await requestForegroundPermissionsAsync();
  if (status !== PermissionStatus.GRANTED) return false;
  return enableNetworkProviderAsync().then(
    () => true,
    () => false,
  );
}

/** How many metres the location may be off. People walk to it. */
const MOST_OFF = 500;

/**
 * Fails if the device only knows the area: a phone whose user allows no more than the approximate
 * location, or a computer that is found by its internet address.
 */
export async function locate(): Promise<{ latitude: number; longitude: number }> {
  const { coords } = await getCurrentPositionAsync({ accuracy: LocationAccuracy.Balanced });
  if ((coords.accuracy ?? 0) > MOST_OFF) throw new Error('inaccurate');
  return { latitude: coords.latitude, longitude: coords.longitude };
}
