/*
 * Ties the text store to the name `shedding` for opening.
 */
import { deviceStoreOpener } from '@/platform/device-store';
import { textStore } from '@/platform/text-store';

export const openSheddingDeviceStore = deviceStoreOpener(textStore, 'shedding');
