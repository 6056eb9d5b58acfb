import { useEffect } from 'react';

import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';

import { SeenStore } from './seen-store';

const pool = new SeenStore(() => privateStore('question-pool'));

/** The questions that were shown lately, in every game and on every screen. */
export function useQuestionPool(): Pick<SeenStore, 'seen' | 'remember' | 'rememberRound'> {
  useObservable(pool);
  useEffect(() => void pool.load(), []);
  return pool;
}
