import { z } from 'zod';

import { type Gathering, nuvraPublic } from '@/contracts/gathering';

import type { GatheringRequests } from './gathering-requests';
import { gatheringCode } from './invitation-code';
import { parse } from './records';

/**
 * The codes of all gatherings in a list of the account, and the whole records of those that the
 * service has sent along.
 */
type AccountList = { codes: string[]; events: Gathering[] };

const wholeOf = (records: unknown[]): Gathering[] =>
  records.flatMap((record) => nuvraPublic.safeParse(record).data ?? []);

const hosted = z
  .object({ gatherings: z.array(z.looseObject({ code: gatheringCode })) })
  .transform(({ gatherings }): AccountList => {
    return { codes: gatherings.map(({ code }) => code), events: wholeOf(gatherings) };
  });

const attended = z
  .object({ codes: z.array(gatheringCode), gatherings: z.array(z.unknown()).catch([]) })
  .transform(({ codes, gatherings }): AccountList => {
    return { codes, events: wholeOf(gatherings) };
  });

/** Reads which gatherings the signed-in user hosts. */
export const readHosted = (requests: GatheringRequests) =>
  readList(requests, '/api/account/nuvras', hosted);

/** Reads to which gatherings of others the signed-in user has replied. */
export const readAttended = (requests: GatheringRequests) =>
  readList(requests, '/api/account/attending', attended);

/**
 * The list is empty if the user is not signed in: the service would refuse the request, and browsers
 * write each refusal into their console.
 */
async function readList(
  requests: GatheringRequests,
  path: string,
  schema: z.ZodType<AccountList>,
): Promise<AccountList> {
  if (!(await requests.isSignedIn())) return { codes: [], events: [] };
  return parse(schema, await requests.send(path));
}
