import {
  getCurrentPositionAsync,
  LocationAccuracy,
  PermissionStatus,
  requestForegroundPermissionsAsync,
} from 'expo-location';

/** Returns whether the app may read the location, and asks the user if necessary. */
export async function requestLocationAccess(): Promise<boolean> {
  const { status } = await requestForegroundPermissionsAsync();
  return status === PermissionStatus.GRANTED;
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
