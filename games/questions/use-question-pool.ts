import { useEffect } from 'react';

import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';

import { SeenStore } from './seen-store';

const pool = new SeenStore(() => privateStore('question-pool'));

/** Gives access to the questions shown lately. All games and screens share one record of them. */
export function useQuestionPool(): Pick<SeenStore, 'seen' | 'remember' | 'forgetOwn'> {
  useObservable(pool);
  useEffect(() => void pool.load(), []);
  return pool;
}
