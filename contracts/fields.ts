import { z } from 'zod';

import { AVATAR_COUNT } from './avatars';

/**
 * Accepts any id of the form 8-4-4-4-12, as older services and apps did not always mark a UUID
 * version in theirs.
 */
export const uuid = z.guid();

/** An instant as it is sent and stored: ISO 8601, in UTC, ending in "Z". */
export const instant = z.iso.datetime();

export const count = z.int().min(0);

export const avatarId = z.int().min(1).max(AVATAR_COUNT);

/** Typed text. Blanks around it are removed before its length is checked. */
export const trimmedText = (min: number, max: number) => z.string().trim().min(min).max(max);

/**
 * Runs a rule about several fields only if each of them is valid by itself: `.refine(rule, {
 * message, when: areFieldsValid })`. Otherwise the rule would also judge a record with, say, a name
 * that is too long.
 */
export const areFieldsValid = ({ issues }: z.core.ParsePayload) => issues.length === 0;
