/*
 * Shows a sheet on which the player taps a computer player to report it and then reads what came
 * of it. `BotReportSheet` is only the frame; the request under way and its outcome are state of
 * `Report`, which exists only while the sheet is visible. A tap sends one report through
 * `postBotReport`, locks the list until the answer is there and then shows the text for it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { invitationSessionHeaders } from '@/account/web-account/session-headers';
import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { BottomSheet } from '@/packages/ui/BottomSheet';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { botReportCopy } from '@/rooms/copy/bot-report';
import { NIGHT, TABLE } from '@/table/look';

import { type BotReportOutcome, postBotReport, reportableBots } from './bot-report';

type BotReportSheetProps = {
  visible: boolean;
  onClose: () => void;
  lang: Locale;
  /**
   * Supplies both the players to choose from and the code of the table that the report goes to.
   */
  room: RoomView;
  /**
   * If this is empty, nothing is sent and the outcome is 'failed'.
   */
  endpoint: string;
  /** The secret of this device's seat. */
  token: string;
};

export function BotReportSheet({ visible, onClose, lang, ...report }: BotReportSheetProps) {
  const { title, close } = botReportCopy[lang];
  return (
    <BottomSheet
      closeLabel={close}
      name={title}
      onClose={onClose}
      style={styles.sheet}
      visible={visible}
    >
      {/* Mounted anew each time the sheet opens, so that it does not show the outcome of an
          earlier report. */}
      {visible && <Report {...report} lang={lang} />}
      <Press onPress={onClose} role="button" style={styles.close} testID="bot-report-close">
        <Text style={styles.closeText}>{close}</Text>
      </Press>
    </BottomSheet>
  );
}

type ReportProps = Pick<BotReportSheetProps, 'lang' | 'room' | 'endpoint' | 'token'>;

function Report({ lang, room, endpoint, token }: ReportProps) {
  // The seat whose report is under way. Seat 0 is a possible value, so compare with null instead
  // of testing for truth.
  const [sending, setSending] = useState<number | null>(null);
  const [outcome, setOutcome] = useState<BotReportOutcome | null>(null);
  const words = botReportCopy[lang];
  const align = textStyle(lang);

  // Needs no `try`, because `postBotReport` turns a failed request into an outcome instead of
  // rejecting. If it did reject, `sending` would never be reset and the buttons would stay
  // disabled. An earlier outcome remains on screen until the new one replaces it.
  const report = async (seat: number) => {
    setSending(seat);
    const { code } = room;
    setOutcome(
      await postBotReport({ endpoint, code, token, seat, headers: invitationSessionHeaders }),
    );
    setSending(null);
  };

  // While a report runs, all buttons are disabled, but only the tapped one is highlighted. The
  // live region is there before it has any text, since screen readers often announce only changes
  // within a region they already know. An outcome is also the key of its text, so a new outcome
  // needs words in every language.
  return (
    <>
      <Text role="heading" style={[styles.title, align]}>
        {words.title}
      </Text>
      <Text style={[styles.text, align]}>{words.intro}</Text>
      {reportableBots(room).map(({ seat, name }) => (
        <Press
          disabled={sending !== null}
          key={seat}
          onPress={() => void report(seat)}
          role="button"
          style={[styles.player, sending === seat && styles.sending]}
          testID={`bot-report-${seat}`}
        >
          <Text style={[styles.name, align]}>{name}</Text>
        </Press>
      ))}
      <LiveRegion answer>
        {outcome && (
          <Text
            style={[
              styles.text,
              align,
              {
                color: outcome === 'sent' || outcome === 'already' ? TABLE.mint : TABLE.coralSoft,
              },
            ]}
          >
            {words[outcome]}
          </Text>
        )}
      </LiveRegion>
    </>
  );
}

/**
 * The digits added to `TABLE.gold` are its opacity in hex: 66 is 40 percent, 33 is 20 percent.
 * This works only while the colour itself is written with six hex digits.
 */
const styles = StyleSheet.create({
  sheet: { backgroundColor: TABLE.navy },
  title: { fontFamily: fonts.bold, fontSize: 19, lineHeight: 28, color: TABLE.cream },
  text: { fontFamily: fonts.text, fontSize: 13, lineHeight: 22, color: TABLE.muted },
  player: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: `${TABLE.gold}66`,
    borderRadius: 14,
    backgroundColor: NIGHT,
  },
  sending: { borderColor: TABLE.gold, backgroundColor: `${TABLE.gold}33` },
  name: { fontFamily: fonts.label, fontSize: 14, lineHeight: 23, color: TABLE.cream },
  close: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  closeText: { fontFamily: fonts.label, fontSize: 14, lineHeight: 23, color: TABLE.cream },
});
