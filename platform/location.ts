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

export async function locate(): Promise<{ latitude: number; longitude: number }> {
  const { coords } = await getCurrentPositionAsync({ accuracy: LocationAccuracy.Balanced });
  return { latitude: coords.latitude, longitude: coords.longitude };
}
