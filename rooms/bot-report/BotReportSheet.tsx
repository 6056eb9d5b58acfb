import { useState } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { invitationSessionHeaders } from '@/account/session-headers';
import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { Text } from '@/packages/ui/ink';
import { Live } from '@/packages/ui/Live';
import { fonts } from '@/packages/ui/palette';
import { textStyle } from '@/packages/ui/text';
import { WindowFrame } from '@/packages/ui/WindowFrame';
import { botReportCopy } from '@/rooms/copy/bot-report';
import { NIGHT, TABLE } from '@/table/look';

import { type BotReportOutcome, postBotReport, reportableBots } from './bot-report';

type BotReportSheetProps = {
  visible: boolean;
  onClose: () => void;
  lang: Locale;
  room: RoomView;
  endpoint: string;
  /** Of this device's seat. */
  token: string;
};

export function BotReportSheet({ visible, onClose, lang, ...report }: BotReportSheetProps) {
  const { bottom } = useSafeAreaInsets();
  const { close } = botReportCopy[lang];
  return (
    <Modal animationType="fade" onRequestClose={onClose} transparent visible={visible}>
      <WindowFrame>
        <View style={styles.window}>
          <Pressable aria-label={close} onPress={onClose} style={styles.backdrop} />
          <View style={[styles.sheet, { paddingBottom: 20 + bottom }]}>
            {/* Opened again, it has forgotten what was reported before. */}
            {visible && <Report {...report} lang={lang} />}
            <Pressable
              onPress={onClose}
              role="button"
              style={styles.close}
              testID="bot-report-close"
            >
              <Text style={styles.closeText}>{close}</Text>
            </Pressable>
          </View>
        </View>
      </WindowFrame>
    </Modal>
  );
}

type ReportProps = Pick<BotReportSheetProps, 'lang' | 'room' | 'endpoint' | 'token'>;

function Report({ lang, room, endpoint, token }: ReportProps) {
  const [sending, setSending] = useState<number | null>(null);
  const [outcome, setOutcome] = useState<BotReportOutcome | null>(null);
  const words = botReportCopy[lang];
  const align = textStyle(lang);

  const report = async (seat: number) => {
    setSending(seat);
    const { code } = room;
    setOutcome(
      await postBotReport({ endpoint, code, token, seat, headers: invitationSessionHeaders }),
    );
    setSending(null);
  };

  return (
    <>
      <Text role="heading" style={[styles.title, align]}>
        {words.title}
      </Text>
      <Text style={[styles.text, align]}>{words.intro}</Text>
      {reportableBots(room).map(({ seat, name }) => (
        <Pressable
          disabled={sending !== null}
          key={seat}
          onPress={() => void report(seat)}
          role="button"
          style={[styles.player, sending === seat && styles.sending]}
          testID={`bot-report-${seat}`}
        >
          <Text style={[styles.name, align]}>{name}</Text>
        </Pressable>
      ))}
      <Live answer>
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
      </Live>
    </>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: '#05071ACC' },
  sheet: {
    width: '100%',
    maxWidth: 480,
    gap: 12,
    padding: 20,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: TABLE.navy,
  },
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
