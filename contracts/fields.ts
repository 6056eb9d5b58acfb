import { z } from 'zod';

import { AVATAR_COUNT } from './avatars';

/** Any 8-4-4-4-12 form: older servers and devices did not all mark a version in theirs. */
export const uuid = z.guid();

/** An instant as it travels and is stored: ISO 8601, in UTC, ending in "Z". */
export const instant = z.iso.datetime();

export const count = z.int().min(0);

export const avatarId = z.int().min(1).max(AVATAR_COUNT);

/** What somebody typed, without the blanks around it. */
export const trimmedText = (min: number, max: number) => z.string().trim().min(min).max(max);

/**
 * For rules across fields: `.refine(rule, { message, when: areFieldsValid })`. Otherwise they would also
 * judge a record with, say, a name that is too long.
 */
export const areFieldsValid = ({ issues }: z.core.ParsePayload) => issues.length === 0;
