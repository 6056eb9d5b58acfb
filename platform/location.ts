import {
  getCurrentPositionAsync,
  LocationAccuracy,
  PermissionStatus,
  requestForegroundPermissionsAsync,
} from 'expo-location';

/** Asks the user where needed. */
export async function requestLocationAccess(): Promise<boolean> {
  const { status } = await requestForegroundPermissionsAsync();
  return status === PermissionStatus.GRANTED;
}

export async function locate(): Promise<{ latitude: number; longitude: number }> {
  const { coords } = await getCurrentPositionAsync({ accuracy: LocationAccuracy.Balanced });
  return { latitude: coords.latitude, longitude: coords.longitude };
}
