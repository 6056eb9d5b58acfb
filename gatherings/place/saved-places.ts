import { z } from 'zod';

import { gatheringPlace, type GatheringPlace } from '@/contracts/place';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

export type SavedPlace = { id: string; place: GatheringPlace };

/** "invalid": the place or its id is not valid. "storage": the device could not read or save. */
type PlaceStorageProblem = 'invalid' | 'limit' | 'storage';

export class PlaceStorageError extends Error {
  constructor(readonly kind: PlaceStorageProblem) {
    super(`place:${kind}`);
    this.name = 'PlaceStorageError';
  }
}

const MOST_PLACES = 10;
const INDEX = 'places.v1.index';
const keyOf = (id: string) => `places.v1.${id}`;

const placeId = z.string().regex(/^[A-Za-z0-9-]{1,48}$/);
const placeIds = z
  .array(placeId)
  .max(MOST_PLACES)
  .refine((ids) => new Set(ids).size === ids.length);

/** The places that a host keeps on the device, to use them again. */
export class SavedPlaces {
  private readonly chain = new OperationChain();

  constructor(
    private readonly store: KeyValueStore,
    private readonly uuid: () => string,
  ) {}

  list(): Promise<SavedPlace[]> {
    return this.serialize(async () => {
      const ids = await this.ids();
      return Promise.all(
        ids.map(async (id) => {
          const text = await this.store.get(keyOf(id));
          return { id, place: gatheringPlace.parse(JSON.parse(text ?? '')) };
        }),
      );
    });
  }

  /** Replaces the saved place with that id or, without an id, adds a new one. */
  save(place: GatheringPlace, id?: string): Promise<SavedPlace> {
    return this.serialize(async () => {
      const { data } = gatheringPlace.safeParse(place);
      if (!data) throw new PlaceStorageError('invalid');
      if (this.store.forgets) throw new PlaceStorageError('storage');
      const ids = await this.ids();
      if (id !== undefined && !ids.includes(id)) throw new PlaceStorageError('invalid');
      if (id === undefined && ids.length >= MOST_PLACES) throw new PlaceStorageError('limit');

      const saved = { id: id ?? this.uuid(), place: data };
      const nextIds = id === undefined ? placeIds.parse([...ids, saved.id]) : ids;
      await this.store.set(keyOf(saved.id), JSON.stringify(data));
      if (id === undefined) await this.store.set(INDEX, JSON.stringify(nextIds));
      return saved;
    });
  }

  remove(id: string): Promise<void> {
    return this.serialize(async () => {
      if (!placeId.safeParse(id).success) throw new PlaceStorageError('invalid');
      const ids = await this.ids();
      // The index is written first: if it still named a removed place, the whole list could no
      // longer be read.
      await this.store.set(INDEX, JSON.stringify(ids.filter((other) => other !== id)));
      await this.store.set(keyOf(id), 'null');
    });
  }

  private async ids(): Promise<string[]> {
    const text = await this.store.get(INDEX);
    return text === null ? [] : placeIds.parse(JSON.parse(text));
  }

  private serialize<T>(operation: () => Promise<T>): Promise<T> {
    return this.chain.run(operation).catch((error) => {
      throw error instanceof PlaceStorageError ? error : new PlaceStorageError('storage');
    });
  }
}
