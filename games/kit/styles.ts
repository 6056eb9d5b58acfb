/*
 * Holds the text, field and row styles that game views share, so that the same kind of text looks
 * alike wherever it appears. The components in `./ui` put them first in their style lists and add
 * their own changes after them.
 */
import { StyleSheet } from 'react-native';

import { ui } from '@/packages/ui/kit';
import { fonts, hues } from '@/packages/ui/palette';

/**
 * Entries such as `right` and `lowResult` are only additions and need `result` before them in the
 * list. The border of `result` is there but transparent, so marking a row as right changes its
 * colour without moving its content.
 */
export const gameStyles = StyleSheet.create({
  page: { ...ui.column, gap: 18, paddingBottom: 24 },
  title: { fontFamily: fonts.bold, fontSize: 25, lineHeight: 36, color: hues.ivory },
  body: { fontFamily: fonts.text, fontSize: 13, lineHeight: 23, color: '#C5CAEB' },
  label: {
    fontFamily: fonts.bold,
    fontSize: 18,
    lineHeight: 27,
    color: hues.ivory,
    textAlign: 'center',
  },
  input: {
    fontFamily: fonts.text,
    fontSize: 16,
    color: hues.ivory,
    backgroundColor: hues.midnight,
    minHeight: 52,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '#5A6296',
  },
  panel: { padding: 18, borderRadius: 22, borderWidth: 1, borderColor: '#FFFFFF26', gap: 12 },
  /** A row in a list of results; `right` marks an answer that earned points. */
  result: {
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: 'transparent',
    backgroundColor: hues.dusk,
  },
  right: { borderColor: hues.jade },
  /** Added to `result` when there are many players, to make the rows lower. */
  lowResult: { paddingVertical: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  chipLabel: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 22, color: hues.ivory },
  rowTitle: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 28, color: hues.ivory },
  small: { fontFamily: fonts.text, fontSize: 11, lineHeight: 19, color: '#A9AECB' },
  tiny: { fontFamily: fonts.text, fontSize: 10, lineHeight: 16, color: hues.haze },
  error: { fontFamily: fonts.text, fontSize: 13, lineHeight: 22, color: '#FFABA2' },
});

/**
 * `GameInput` uses this for fields that take numbers.
 */
export const numberKeyboard = 'numeric';
