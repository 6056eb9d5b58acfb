/*
 * Takes version 4 ids from Expo's own module on a phone.
 */
import { uuid } from 'expo-modules-core';

export const randomUuid = (): string => uuid.v4();
